using System.Collections.Generic;
using TableTool;

/// <summary>What a run drops.</summary>
public sealed partial class DropManager
{
    public sealed class DropData { public int EquipProb; }

    public void Reset() => Later();
}
