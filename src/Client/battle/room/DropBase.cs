using System.Collections.Generic;
using TableTool;

/// <summary>What a mode's monsters drop while they are hurt.</summary>
public abstract partial class DropBase
{
    public virtual void Init(Soldier_soldier row, long hp) { }
    public virtual List<BattleDropData>? GetHittedList(long hit) => null;
}

public partial class DropDefault : DropBase;
public partial class DropChallenge101 : DropBase;

/// <summary>Spreads a monster's gold over the hit points that it loses.</summary>
public partial class DropGold : DropBase;
