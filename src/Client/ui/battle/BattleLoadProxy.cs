/// <summary>What the battle loading window does behind its curtain.</summary>
public partial class BattleLoadProxy
{
    public enum LoadingType { eMiss, eFirstBattle }
}
