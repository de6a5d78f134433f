using System;

namespace ClientLogic.Common.ConfigBase;

#nullable disable

/// <summary>One row: numbers, flags and text keys in one array, lists in the other. Cells are shared between rows, so readers never change them.</summary>
public sealed class RowData
{
    public int[] ushortValues;
    public object[] objectValues;

    ConfigTable table;

    public int Key { get; private set; }
    public bool DataInited => table != null;
    public int FirstInt => ushortValues is { Length: > 0 } ? ushortValues[0] : 0;
    public string FirstString => ushortValues is { Length: > 0 } ? Text(ushortValues[0]) : null;

    public void Init(int key, ConfigTable table) => (Key, this.table) = (key, table);

    /// <summary>The column's slot, or -1.</summary>
    public int GetIndex(string column) => table?.GetSlot(column) ?? -1;
    int GetIndex(int column) => table?.GetSlot(column) ?? -1;

    public int GetInt(string column, int defaultValue) => Int(GetIndex(column), defaultValue);
    public int GetInt(int column, int defaultValue) => Int(GetIndex(column), defaultValue);
    public float GetFloat(string column, float defaultValue) => Float(GetIndex(column), defaultValue);
    public float GetFloat(int column, float defaultValue) => Float(GetIndex(column), defaultValue);
    public bool GetBool(string column, bool defaultValue) => Int(GetIndex(column), defaultValue ? 1 : 0) == 1;
    public bool GetBool(int column, bool defaultValue) => Int(GetIndex(column), defaultValue ? 1 : 0) == 1;
    public byte GetByte(string column, byte defaultValue) => (byte)Int(GetIndex(column), defaultValue);
    public byte GetByte(int column, byte defaultValue) => (byte)Int(GetIndex(column), defaultValue);
    public string GetString(string column) => Text(Int(GetIndex(column), 0));
    public string GetString(int column) => Text(Int(GetIndex(column), 0));
    public T GetObject<T>(string column) where T : class => Object(GetIndex(column)) as T;
    public T GetObject<T>(int column) where T : class => Object(GetIndex(column)) as T;
    public DBCKeyValue[] GetDBCList(string column) => GetObject<DBCKeyValue[]>(column);
    public DBCKeyValue[] GetDBCList(int column) => GetObject<DBCKeyValue[]>(column);

    /// <summary>The values of a set's elements in a new array; nothing when the cell is missing.</summary>
    public int[] GetDBCIntValueList(string column) =>
        GetDBCList(column) is { } list ? Array.ConvertAll(list, e => e.IntValue) : null;

    public DBCKeyValue GetSubFirstDBC(string column) => GetDBCList(column) is { Length: > 0 } list ? list[0] : null;
    public DBCKeyValue GetSubDBC(string column, string subKey) => Find(column, e => e.KeyStr == subKey);
    public DBCKeyValue GetSubDBC(string column, int subKey) => Find(column, e => e.KeyInt == subKey);
    public DBCKeyValue GetSubDBC(string column, int subKey, string value) => Find(column, e => e.KeyInt == subKey && e.StrValue == value);
    public DBCKeyValue GetSubDBCByValue(string column, int value) => Find(column, e => e.IntValue == value);
    public DBCKeyValue GetSubDBCByValue(string column, string value) => Find(column, e => e.StrValue == value);
    public int GetSubInt(string column, string subKey, int defaultValue) => GetSubDBC(column, subKey)?.IntValue ?? defaultValue;
    public int GetSubInt(string column, int subKey, int defaultValue) => GetSubDBC(column, subKey)?.IntValue ?? defaultValue;
    public uint GetSubUINT(string column, string subKey, uint defaultValue) => (uint?)GetSubDBC(column, subKey)?.IntValue ?? defaultValue;
    public int GetSubDBC_Int(string column, string subKey, int defaultValue) => GetSubInt(column, subKey, defaultValue);
    public bool GetSubDBC_BOOL(string column, string subKey, bool defaultValue) => GetSubInt(column, subKey, defaultValue ? 1 : 0) == 1;
    public int[] GetSubIntArray(string column, string subKey) => GetSubDBC(column, subKey)?.IntArray;

    /// <summary>Replaces one integer cell; an unknown column changes nothing.</summary>
    public void UpdateUshortValue(string column, int value)
    {
        int slot = GetIndex(column);
        if (slot >= 0 && slot < ushortValues?.Length) ushortValues[slot] = value;
    }

    /// <summary>Replaces one list cell; an unknown column changes nothing.</summary>
    public void UpdateObjectValues(string column, object value)
    {
        int slot = GetIndex(column);
        if (slot >= 0 && slot < objectValues?.Length) objectValues[slot] = value;
    }

    DBCKeyValue Find(string column, Predicate<DBCKeyValue> match) =>
        GetDBCList(column) is { } list ? Array.Find(list, match) : null;

    // By slot, for those who read whole tables.
    internal int Int(int slot, int missing) => slot >= 0 && slot < ushortValues?.Length ? ushortValues[slot] : missing;
    internal float Float(int slot, float missing) => slot >= 0 && slot < ushortValues?.Length ? BitConverter.Int32BitsToSingle(ushortValues[slot]) : missing;
    internal object Object(int slot) => slot >= 0 && slot < objectValues?.Length ? objectValues[slot] : null;
    internal string TextAt(int slot) => Text(Int(slot, 0));
    static string Text(int key) => key == 0 ? null : LogicClientConfig.Instance.GetString(key);
}

/// <summary>One element of a set cell: key = value (arguments).</summary>
public sealed class DBCKeyValue
{
    public int KeyInt, KeyStrIndex, IntValue, StrValueIndex;
    public int[] IntArray;

    public string KeyStr => KeyStrIndex == 0 ? null : LogicClientConfig.Instance.GetString(KeyStrIndex);
    public string StrValue => StrValueIndex == 0 ? null : LogicClientConfig.Instance.GetString(StrValueIndex);
    public int GetArg(byte index, int defaultValue) => index < IntArray?.Length && IntArray[index] != -1 ? IntArray[index] : defaultValue;
}
