/// <summary>What a monster does, and the base of the numbered scripts.</summary>
public partial class AIBase
{
    public void SetEntity(EntityBase entity) => Later();
    public void SetActionInfo(string info) => Later();
    public void Init(bool enable = true) => Later();
    public void DeInit() => Later();
    public void RemoveMove() => Later();
    public void DeadBefore() => Later();
}
