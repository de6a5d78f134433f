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
        if (GameLogic.Self) GameLogic.Self!.AddServerSkill(skill_id, level, new_skill_id);
    }

    /// <summary>Summons a creature for its owner.</summary>
    public static void AI_AICreateSummon(uint owner_obj_id, int callid, Vector3 pos, bool showcalleffect) =>
        GameLogic.Release.Entity.ServerCallOne(owner_obj_id, callid, pos, showcalleffect);
}
