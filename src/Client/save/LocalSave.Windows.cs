using System.Collections.Generic;

public sealed partial class LocalSave
{
    public long GetGold() => Later(0L);
    public long GetDiamond() => Later(0L);
    public bool IsShowCharge() => Later(false);

    /// <summary>The colours of the qualities 0 to 9, for texts and lights.</summary>
    public static readonly Color[] QualityColors =
    {
        Color.Hex("#E2E2E2"), Color.Hex("#E2E2E2"), Color.Hex("#69D963"), Color.Hex("#3ABFE3"), Color.Hex("#D76CFF"),
        Color.Hex("#FEE411"), Color.Hex("#FDA31E"), Color.Hex("#FFEB0E"), Color.Hex("#FFEB0E"), Color.Hex("#FFEB0E"),
    };

    /// <summary>The client's number of a currency that the server counts in this slot.</summary>
    public static int GetCurrencyID(int slot) => slot switch
    {
        1 => 3, 2 => 2, 3 => 1, 4 => 21, 5 => 22, 6 => 11, 7 => 10, 8 => 6, 9 => 7, 10 => 8, 11 => 11, 12 => 12, 14 => 5, 16 => 13, _ => slot,
    };
}
