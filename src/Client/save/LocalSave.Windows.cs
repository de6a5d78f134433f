public sealed partial class LocalSave
{
    public long GetGold() => Later(0L);
    public long GetDiamond() => Later(0L);
    public bool IsShowCharge() => Later(false);

    /// <summary>The client's number of a currency that the server counts in this slot.</summary>
    public static int GetCurrencyID(int slot) => slot switch
    {
        1 => 3, 2 => 2, 3 => 1, 4 => 21, 5 => 22, 6 => 11, 7 => 10, 8 => 6, 9 => 7, 10 => 8, 11 => 11, 12 => 12, 14 => 5, 16 => 13, _ => slot,
    };
}
