/// <summary>A bomb that falls in an arc to a place that is marked before.</summary>
public partial class BulletBombDodge : BulletBase
{
    public void SetEndPos(Vector3 pos) => Later();
    public void AddWarnEffect(float scale, bool show) => Later();
}
