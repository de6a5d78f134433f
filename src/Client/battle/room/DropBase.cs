using System.Collections.Generic;
using TableTool;

/// <summary>What a monster drops as it loses hit points; by mode.</summary>
public partial class DropBase
{
    public void Init(Soldier_soldier data, long hp) => Later();
    public List<BattleDropData> GetHittedList(long hit) => Later(new List<BattleDropData>());
}
