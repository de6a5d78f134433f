using System;
using ClientLogic.NetPacket;
using ClientNet.Common.Base;

namespace ClientLogic.Logic;

/// <summary>What the hero decides goes out as an event and is carried out when it comes back. Alone, it comes back within the call.</summary>
public partial class BaseLogic
{
    /// <summary>Kind 1 starts a move, 2 steers it, 3 ends it. Numbers keep three decimals on the way.</summary>
    public static void AI_AIMove(uint obj_id, int move_type, JoyData joy)
    {
        joy.direction = Cut(joy.direction);
        joy._moveDirection = Cut(joy._moveDirection);
        (joy.angle, joy.length) = (Cut(joy.angle), Cut(joy.length));
        GameLogic.Release.Entity.ServerMove(obj_id, move_type, joy);
    }

    static float Cut(float v) => (int)(v * 1000) / 1000f;
    static Vector3 Cut(Vector3 v) => new(Cut(v.X), Cut(v.Y), Cut(v.Z));

    /// <summary>Whoever of the hero's family learns a skill, the hero gets it.</summary>
    public static void AI_AILearningSkill(uint owner_obj_id, int skill_id, int level, int new_skill_id)
    {
        if (GameLogic.Self) GameLogic.Self.AddServerSkill(skill_id, level, new_skill_id);
    }

    /// <summary>Tells an entity of an event of its animation.</summary>
    public static void AI_AIBehavior(uint obj_id, int type, string eventName, int param0, int param1) =>
        Relay(obj_id, type, eventName, param0, param1, TimeAPI.GetTick());
    public static void AI_AIRotateHero(uint obj_id, int move_type, float angle) => Relay(obj_id, move_type, "", (int)(angle * 1000));
    public static void AI_AICreateOneGoods(int GoodsID, int x, int y) => Relay(-1, 5, "", GoodsID, x, y);
    public static void AI_AICreateMonster(MapCreator.CreateData data) => Relay(-1, 7, "", data.entityid, data.v.x * 1000, data.v.y * 1000,
        (int)(data.x * 1000), (int)(data.y * 1000), Flag(data.m_bElite), Flag(data.bDivide), Flag(data.bCall), data.CallBackIndex);

    // The rare ones take the form that a server's messages have.
    static void Relay(long obj_id, int type, string text, params ReadOnlySpan<long> args)
    {
        var message = PDWorldClientToClientSC.GetIns();
        message.CleanUp();
        message.Cmd = (int)PDWorldClientToClientSC.CMD_DEFINE.CMD_AI_BEHAVIOR;
        message.StrArg.SetString(text);
        message.Args.Set(0, obj_id);
        message.Args.Set(1, type);
        for (int i = 0; i < args.Length; i++) message.Args.Set((byte)(i + 2), args[i]);
        GameLogic.Release.Entity.DoServerAIEvent(message);
    }

    /// <summary>What a server gathered in one of its frames.</summary>
    static void OnFrameListSC(PDGameFrameListSC input)
    {
        for (int i = 0; i < input.FrameList.GetSize(); i++) GameLogic.Release.Entity.DoServerAIEvent(input.FrameList[i]);
    }

    /// <summary>Summons a creature for its owner.</summary>
    public static void AI_AICreateSummon(uint owner_obj_id, int callid, Vector3 pos, bool showcalleffect) =>
        GameLogic.Release.Entity.ServerCallOne(owner_obj_id, callid, pos, showcalleffect);
}
