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
            InitDic();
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
        InitDic();
        return isIntKey && dataDic.TryGetValue(key, out var rows) ? Prepare(rows, key) : null;
    }

    public RowData[] GetRows(string key)
    {
        InitDic();
        return !isIntKey && key != null && dataStrKeyDic.TryGetValue(key, out var rows) ? Prepare(rows, 0) : null;
    }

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

    void InitDic()
    {
        if (valueIndexDic != null) return;
        valueIndexDic = new Dictionary<string, int>();
        valueIndexIntKeyDic = new Dictionary<int, int>();
        if (valueKey != null && valueKey.Count == valueIndex.Count)
            for (int i = 0; i < valueKey.Count; i++) valueIndexDic.TryAdd(valueKey[i], valueIndex[i]);
        if (valueIntKey != null && valueIntKey.Count == valueIndex.Count)
            for (int i = 0; i < valueIntKey.Count; i++) valueIndexIntKeyDic.TryAdd(valueIntKey[i], valueIndex[i]);
        dataDic = new Dictionary<int, RowData[]>();
        dataStrKeyDic = new Dictionary<string, RowData[]>();
        if (isIntKey && dataKeyInt.Count == data.Count)
            for (int i = 0; i < data.Count; i++) dataDic.TryAdd(dataKeyInt[i], data[i]);
        if (!isIntKey && dataKeyStr.Count == data.Count)
            for (int i = 0; i < data.Count; i++) dataStrKeyDic.TryAdd(dataKeyStr[i] ?? "", data[i]);
    }

    RowData[] Prepare(RowData[] rows, int key)
    {
        if (rows is { Length: > 0 } && !rows[0].DataInited)
            foreach (var row in rows) Prepare(row, key);
        return rows;
    }

    RowData Prepare(RowData row, int key)
    {
        if (!row.DataInited) row.Init(key, valueIndexDic, valueIndexIntKeyDic);
        return row;
    }
}
