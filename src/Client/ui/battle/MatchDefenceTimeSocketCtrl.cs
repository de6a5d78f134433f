public enum MatchMessageType { eInvalid, eGameStart = 10, eGameEnd, eUserComeIn, eUserLeave, eLearnSkill = 21, eDead, eReborn, eScoreUpdate }

/// <summary>The line to the other player of a match; without one nothing is sent.</summary>
public static partial class MatchDefenceTimeSocketCtrl
{
    public static void Send(MatchMessageType type, int argint) { }
    public static void Close() { }
}
