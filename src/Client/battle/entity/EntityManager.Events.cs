// Events that come back from the relay, applied to the entity that they name.
public sealed partial class EntityManager
{
    public void ServerMove(uint obj_id, int kind, JoyData data)
    {
        if (GetTargetEntityBase(obj_id) is not { m_MoveCtrl: { } ctrl }) return;
        if (kind == 1) ctrl.OnServerMoveStart(data);
        else if (kind == 2) ctrl.OnServerMoving(data);
        else if (kind == 3) ctrl.OnServerMoveEnd(data);
    }

    public void ServerCallOne(uint obj_id, int callid, Vector3 pos, bool showcalleffect)
    {
        if (GetTargetEntityBase(obj_id) is not { } owner) return;
        GameLogic.Release.MapCreatorCtrl.CreateEntityCall(callid, pos.X, pos.Z, made =>
        {
            if (showcalleffect) GameLogic.PlayEffect(3500023, new(pos.X, 0, pos.Z), null, true);
            if (made is EntityCallBase call) call.SetParent(owner);
        }, false);
    }
}
