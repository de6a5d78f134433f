/// <summary>The hero's: also shows the marker at its feet and tells those who listen to its moves.</summary>
public class MoveControlHero : MoveControl
{
    GameObject? footDirection;
    EntityHero Hero => (EntityHero)m_Entity;

    protected override void OnInit()
    {
        footDirection = m_Entity is EntityHero { FootDirection: { } foot } ? foot.Transform.Find("Direction")?.GameObject : null;
        Show(false);
    }

    void Show(bool on) { if (footDirection) footDirection.Active = on; }

    protected override void MoveStartVirtual()
    {
        Show(true);
        GameLogic.Release.Mode.RoomGenerate?.PlayerMove();
        Hero.DoMoveStart();
    }

    protected override void MovingVirtual(JoyData data)
    {
        if (footDirection)
            footDirection.Transform.LocalPosition = new Vector3(data.direction.X, 0, data.direction.Z / GameLogic.RoomScaleZ) * (data.length / 60);
        Hero.DoMoving(data);
    }

    protected override void MoveEndVirtual()
    {
        Show(false);
        Hero.DoMoveEnd();
    }
}
