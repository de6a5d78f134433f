/// <summary>What a turntable gives.</summary>
public enum TurnTableType
{
    eInvalid, ExpBig, ExpSmall, PlayerSkill, EventSkill, HPAdd, Empty, BigEquip, SmallEquip, Boss, Hitted, Gold, Diamond, Get,
    Reward_Gold2, Reward_Gold3, Reward_Item2, Reward_Item3, Reward_All2, Reward_All3,
}

public static class TurnTableTypes
{
    /// <summary>What a prize of the drum repeats, "Gold", "Item" or "All", and how many times one has it then.</summary>
    public static (string What, int Times) Factor(this TurnTableType prize) => prize.ToString() is var name ? (name["Reward_".Length..^1], name[^1] - '0') : default;
}

/// <summary>A prize: an amount, or the id of a skill or a thing.</summary>
public sealed record TurnTableData(TurnTableType type, int value = 0, int quality = 1)
{
    /// <summary>Its number on this wheel, by which the server pays it once.</summary>
    public int id;
    /// <summary>A thing that stays wrapped until it is drawn.</summary>
    public bool Wrapped { get; init; }
}
