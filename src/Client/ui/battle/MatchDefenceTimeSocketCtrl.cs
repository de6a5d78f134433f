public enum MatchMessageType { eGameStart = 10, eGameEnd = 11, eUserLeave = 12, eLearnSkill = 21, eDead = 22, eReborn = 23, eScoreUpdate = 24 }

/// <summary>The line to the other player of a match; without one nothing is sent.</summary>
public static partial class MatchDefenceTimeSocketCtrl
{
    public static void Send(MatchMessageType type, int argint) { }
}
