namespace Com.Manager;

/// <summary>How a table that is written out for scripts is split into files: by the values of one column.</summary>
public sealed class ParseSpecialParam
{
    public string TableName, NewTableName;
    public bool IsSplitParam;
    public int SpicalColValue, CurIdx, MaxIdx;
    public int[]? SplitList;

    public ParseSpecialParam() => CleanUp();

    public void CleanUp()
    {
        (TableName, NewTableName, IsSplitParam, SplitList) = ("", "", false, null);
        (SpicalColValue, CurIdx, MaxIdx) = (-1, 0, 1);
    }
}
