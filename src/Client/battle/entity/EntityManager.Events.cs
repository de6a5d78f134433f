using ClientLogic.NetPacket;

// Events that come back from the relay, applied to the entity that they name.
public sealed partial class EntityManager
{
    /// <summary>An event from the server. Numbers with a fraction travel times a thousand.</summary>
    public void DoServerAIEvent(PDWorldClientToClientSC input)
    {
        uint obj_id = (uint)input.GetArg(0);
        float F(byte i) => input.GetArg(i) / 1000f;
        switch (input.GetArg(1))
        {
            case 0:
                if (GetTargetEntityBase(obj_id) is { } actor) actor.m_AniCtrl.ServerSendEvent(Text(input.StrArg), input.GetArg(2) == 1);
                break;
            case 1 or 2 or 3:
                ServerMove(obj_id, input.GetArg(1), new()
                {
                    name = Text(input.StrArg), action = Text(input.StrArg2),
                    direction = new(F(2), F(3), F(4)), _moveDirection = new(F(5), F(6), F(7)),
                    angle = F(8), length = F(9), type = input.GetArg(10) / 1000
                });
                break;
            case 4:
                if (GetTargetEntityBase(obj_id) is { } turned) turned.m_AttackCtrl.ServerRotateHero(F(2));
                break;
            case 5:
                GameLogic.Release.MapCreatorCtrl.ServerCreateOneGoods(input.GetArg(2), input.GetArg(3), input.GetArg(4));
                break;
            case 6:
                ServerCallOne(obj_id, input.GetArg(2), new(F(3), F(4), F(5)), input.GetArg(6) == 1);
                break;
            case 7:
                GameLogic.Release.MapCreatorCtrl.ServerCreateEntityOneWorld(new()
                {
                    entityid = input.GetArg(2), v = new(input.GetArg(3) / 1000, input.GetArg(4) / 1000), x = F(5), y = F(6),
                    m_bElite = input.GetArg(7) == 1, bDivide = input.GetArg(8) == 1, bCall = input.GetArg(9) == 1, CallBackIndex = input.GetArg(10)
                });
                break;
            case 9:
                if (GameLogic.Self) GameLogic.Self.AddServerSkill(input.GetArg(2), input.GetArg(3), input.GetArg(4));
                break;
        }
    }

    static string Text(ClientNet.Common.Collection.FixedString<byte> text) => text.GetString().Replace("\0", "");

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
            if (showcalleffect) GameLogic.PlayEffect(ConstString.Effect.CallID, new(pos.X, 0, pos.Z), null, true);
            if (made is EntityCallBase call) call.SetParent(owner);
        }, false);
    }
}
