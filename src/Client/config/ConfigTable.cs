using System.Collections.Generic;

namespace ClientLogic.Common.ConfigBase;

#nullable disable

/// <summary>What a column's cells hold. There is no 9.</summary>
public enum ConfigDataType
{
    NONE = 0, INT = 1, FLOAT = 2, BOOL = 3, BYTE = 4, FLOAT3 = 5, INT64 = 6, CONST = 7, UINT16 = 8,
    STRING = 10, ARRAYINT = 11, SET = 12, ARRAYBYTE = 13, ARRAYUINT16 = 14,
}

/// <summary>One column header.</summary>
public sealed class ValueInfo
{
    public string valueName;
    public int valueHash;
    /// <summary>The column's slot among the integer cells or among the object cells.</summary>
    public int valueIndex;
    public ConfigDataType valueType;

    /// <summary>Texts, numbers and flags take an integer cell each; arrays and sets an object cell.</summary>
    public bool IsObject => valueType >= ConfigDataType.ARRAYINT;
}

/// <summary>One table: rows grouped by key, columns found by name or by the hash of their name.</summary>
public sealed class ConfigTable
{
    public string name, keyName, flag;
    public bool isIntKey;
    public List<string> dataKeyStr = new();
    public List<int> dataKeyInt = new();
    public List<RowData[]> data = new();
    public List<string> valueKey = new();
    public List<int> valueIntKey = new();
    public List<int> valueIndex = new();
    public List<ValueInfo> ColHeader = new();

    Dictionary<string, int> valueIndexDic;
    Dictionary<int, int> valueIndexIntKeyDic;
    Dictionary<int, RowData[]> dataDic;
    Dictionary<string, RowData[]> dataStrKeyDic;
    List<RowData> dataLst;

    public int Count => data?.Count ?? 0;

    /// <summary>Every row, in table order.</summary>
    public List<RowData> AllData
    {
        get
        {
            if (dataLst != null) return dataLst;
            dataLst = new List<RowData>(data.Count);
            for (int i = 0; i < data.Count; i++)
                foreach (var row in data[i] ?? [])
                    dataLst.Add(Prepare(row, isIntKey && i < dataKeyInt.Count ? dataKeyInt[i] : 0));
            return dataLst;
        }
    }

    public RowData GetRow(int key) => GetRows(key) is { Length: > 0 } rows ? rows[0] : null;
    public RowData GetRow(string key) => GetRows(key) is { Length: > 0 } rows ? rows[0] : null;

    public RowData[] GetRows(int key)
    {
        if (!isIntKey) return null;
        dataDic ??= Map(dataKeyInt, data);
        return dataDic.TryGetValue(key, out var rows) ? Prepare(rows, key) : null;
    }

    public RowData[] GetRows(string key)
    {
        if (isIntKey || key == null) return null;
        dataStrKeyDic ??= Map(dataKeyStr, data);
        return dataStrKeyDic.TryGetValue(key, out var rows) ? Prepare(rows, 0) : null;
    }

    /// <summary>A column's slot by its name or by the hash of it, -1 when there is none.</summary>
    public int GetSlot(string column) => (valueIndexDic ??= Map(valueKey, valueIndex)).TryGetValue(column, out int slot) ? slot : -1;
    public int GetSlot(int column) => (valueIndexIntKeyDic ??= Map(valueIntKey, valueIndex)).TryGetValue(column, out int slot) ? slot : -1;

    /// <summary>Takes over headers and rows that are already grouped by key.</summary>
    public void Fill(List<ValueInfo> headers)
    {
        ColHeader = headers;
        foreach (var header in headers)
        {
            valueKey.Add(header.valueName);
            valueIntKey.Add(header.valueHash);
            valueIndex.Add(header.valueIndex);
        }
    }

    /// <summary>Values by their keys; none when the lists do not belong together.</summary>
    static Dictionary<K, V> Map<K, V>(List<K> keys, List<V> values)
    {
        var map = new Dictionary<K, V>();
        if (keys?.Count == values.Count)
            for (int i = 0; i < keys.Count; i++)
                if (keys[i] != null) map.TryAdd(keys[i], values[i]);
        return map;
    }

    RowData[] Prepare(RowData[] rows, int key)
    {
        foreach (var row in rows ?? []) Prepare(row, key);
        return rows;
    }

    RowData Prepare(RowData row, int key)
    {
        if (!row.DataInited) row.Init(key, this);
        return row;
    }
}
