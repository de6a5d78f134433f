using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Common.ConfigBase;

namespace ClientLogic;

#nullable disable

/// <summary>A text file of a table: its path and its lines with their numbers. The first three are types, names and notes.</summary>
public sealed record TextTable(string Path, List<(int Number, string Text)> Lines);

/// <summary>What was found while text tables were read: the mistakes, and where each row stands.</summary>
public sealed class TextNotes
{
    /// <summary>Something wrong in a text table. Column 0 stands for the whole line.</summary>
    public sealed record Mistake(string Path, int Line, int Column, string Text);

    /// <summary>A row's line, and for each column of the table its place in the line.</summary>
    public readonly record struct Place(string Path, int Line, int[] Columns);

    public readonly List<Mistake> Mistakes = new();
    public readonly Dictionary<RowData, Place> Places = new();
    /// <summary>Where a table's first line of names stands.</summary>
    public readonly Dictionary<ConfigTable, Place> Heads = new();

    public void Add(string path, int line, int column, string text) => Mistakes.Add(new(path, line, column, text));
    public void Add(RowData row, int column, string text)
    {
        var place = Places[row];
        Add(place.Path, place.Line, place.Columns[column] + 1, text);
    }
}

// Text tables: the form in which designers write them.
public sealed partial class LogicClientConfig
{
    /// <summary>Builds a table from its files, one header for each; nothing when there is no usable header. Every mistake is added to the notes.</summary>
    /// <param name="lineKey">The column that holds the rows' keys; the first one when it is empty.</param>
    /// <param name="repeatKey">Rows that follow each other may share a key.</param>
    public ConfigTable LoadTable(string tableName, IEnumerable<TextTable> files, Dictionary<string, KeyNameValues> names, TextNotes notes, string lineKey = "", bool repeatKey = false)
    {
        var table = new ConfigTable { name = tableName };
        var rows = new Dictionary<object, TextNotes.Place>();
        ValueInfo keyColumn = null;
        object last = null;
        foreach (var file in files)
        {
            if (file.Lines.Count < 3)
            {
                notes.Add(file.Path, 1, 0, "a table begins with a line of types, one of names and one of notes");
                continue;
            }
            if (CreatValueInfo(file, out int[] columns, notes) is not { } headers) continue;
            if (table.ColHeader.Count == 0)
            {
                keyColumn = lineKey == "" ? headers[0] : headers.Find(h => h.valueName == lineKey && !h.IsObject);
                if (keyColumn == null)
                {
                    notes.Add(file.Path, file.Lines[1].Number, 0, $"{lineKey} cannot be the key: there is no such column");
                    return null;
                }
                table.isIntKey = keyColumn.valueType != ConfigDataType.STRING;
                table.Fill(headers);
                notes.Heads[table] = new(file.Path, file.Lines[1].Number, columns);
            }
            else if (!headers.Select(h => (h.valueName, h.valueType)).SequenceEqual(table.ColHeader.Select(h => (h.valueName, h.valueType))))
            {
                notes.Add(file.Path, file.Lines[1].Number, 0, "the columns are not those of the table's first file");
                continue;
            }
            var refrence = new TableSetRefrenceData();
            for (int i = 3; i < file.Lines.Count; i++)
            {
                var (line, text) = file.Lines[i];
                if (ReadRow(file.Path, line, i, text, headers, columns, names, refrence, notes) is not { } row) continue;
                int cell = row.ushortValues[keyColumn.valueIndex];
                object key = table.isIntKey ? cell : GetString(cell);
                if (key == null) notes.Add(file.Path, line, 1, "the key is missing");
                else if (repeatKey && key.Equals(last))
                {
                    notes.Places[row] = new(file.Path, line, columns);
                    table.data[^1] = [.. table.data[^1], row];
                }
                else if (rows.TryGetValue(key, out var first)) notes.Add(file.Path, line, 1, $"key {key} is already in {first.Path}:{first.Line}{Free(key)}");
                else
                {
                    rows.Add(key, notes.Places[row] = new(file.Path, line, columns));
                    if (key is int number) table.dataKeyInt.Add(number);
                    else table.dataKeyStr.Add((string)key);
                    table.data.Add([row]);
                    last = key;
                }
            }
        }
        return table.ColHeader.Count > 0 ? table : null;

        string Free(object taken)
        {
            if (taken is not int number || lineKey != "") return "";
            do number++;
            while (files.Any(file => file.Lines.Any(line => line.Text.StartsWith($"{number}\t"))));
            return $"; {number} is free";
        }
    }

    /// <summary>The headers of a file, and where in its lines their cells stand. A type that begins with # leaves its column out.</summary>
    static List<ValueInfo> CreatValueInfo(TextTable file, out int[] columns, TextNotes notes)
    {
        var (line, text) = file.Lines[0];
        string[] types = text.Split('\t'), names = file.Lines[1].Text.Split('\t');
        var headers = new List<ValueInfo>();
        var places = new List<int>();
        columns = null;
        if (types.Length != names.Length)
        {
            notes.Add(file.Path, file.Lines[1].Number, 0, $"{types.Length} types, but {names.Length} names");
            return null;
        }
        int numbers = 0, objects = 0;
        for (int i = 0; i < types.Length; i++)
        {
            if (types[i].StartsWith('#')) continue;
            string name = names[i].Trim();
            if (!Enum.TryParse(types[i].Trim(), out ConfigDataType type) || !char.IsLetter(types[i].Trim()[0]) || type is ConfigDataType.NONE or ConfigDataType.FLOAT3 or ConfigDataType.INT64 or ConfigDataType.UINT16)
                notes.Add(file.Path, line, i + 1, $"{types[i]} is no type of a column");
            else if (name == "" || headers.Exists(h => h.valueName == name))
                notes.Add(file.Path, file.Lines[1].Number, i + 1, name == "" ? "the column has no name" : $"there are two columns {name}");
            else
            {
                var header = new ValueInfo { valueName = name, valueHash = LocalStringConvert(name) };
                header.valueType = type switch { ConfigDataType.CONST => ConfigDataType.INT, ConfigDataType.BOOL => ConfigDataType.BYTE, _ => type };
                header.valueIndex = header.IsObject ? objects++ : numbers++;
                if (headers.Find(h => h.valueHash == header.valueHash) is { } same)
                    notes.Add(file.Path, file.Lines[1].Number, i + 1, $"{name} and {same.valueName} have the same hash: rename one");
                headers.Add(header);
                places.Add(i);
            }
        }
        columns = places.ToArray();
        return headers.Count > 0 ? headers : null;
    }

    RowData ReadRow(string path, int line, int index, string text, List<ValueInfo> headers, int[] columns, Dictionary<string, KeyNameValues> names,
        TableSetRefrenceData refrence, TextNotes notes)
    {
        string[] cells = text.Split('\t');
        if (cells.Length <= columns[^1])
        {
            notes.Add(path, line, cells.Length, $"{cells.Length} cells, but {columns[^1] + 1} columns");
            return null;
        }
        var numbers = new List<int>();
        var objects = new List<object>();
        for (int i = 0; i < columns.Length; i++)
        {
            string cell = cells[columns[i]].Replace("\\n", "\n");
            var type = headers[i].valueType;
            if (type != ConfigDataType.STRING) cell = TableConverter.RemoveInvalidString(cell);
            if (!OnParseString(type, i, index, cell, numbers, names, objects, refrence))
                notes.Add(path, line, columns[i] + 1, $"{headers[i].valueName}: \"{cell}\" is no {type}");
        }
        return new RowData { ushortValues = numbers.Count > 0 ? numbers.ToArray() : null, objectValues = objects.Count > 0 ? objects.ToArray() : null };
    }

    /// <summary>Turns a text into the cell of a column and adds it to the numbers or to the objects. False: the text does not fit, and the cell is 0 or nothing.</summary>
    public bool OnParseString(ConfigDataType dataType, int j, int i, string text, List<int> ushortValueLst, Dictionary<string, KeyNameValues> keyName,
        List<object> objectValueLst, TableSetRefrenceData refrenceData)
    {
        bool empty = string.IsNullOrEmpty(text), fits = true;
        int number = 0;
        object list = null;
        KeyNameValues name;
        switch (dataType)
        {
            case ConfigDataType.INT or ConfigDataType.CONST:
                if (empty) number = j == 0 ? i : -1;
                else if (TableConverter.TryConvertChinese(keyName, text, out name)) number = name.IntValue;
                else fits = TableConverter.TryInt(text, out number);
                break;
            case ConfigDataType.FLOAT when !empty:
                fits = TableConverter.TryFloat(text, out float value);
                number = BitConverter.SingleToInt32Bits(value);
                break;
            case ConfigDataType.BOOL when !empty:
                number = text.Equals("true", StringComparison.OrdinalIgnoreCase) ? 1 : 0;
                break;
            case ConfigDataType.BYTE when !empty:
                if (TableConverter.TryConvertChinese(keyName, text, out name)) number = (byte)name.IntValue;
                else if (text == "-1") number = 255;
                else
                {
                    fits = byte.TryParse(text, out byte small);
                    number = small;
                }
                break;
            case ConfigDataType.STRING when !empty:
                number = TryAddStringData(text);
                break;
            case ConfigDataType.ARRAYINT when !empty:
                fits = TableConverter.TryConvertIntArray(text, out int[] ints);
                list = ints;
                break;
            case ConfigDataType.ARRAYBYTE when !empty:
                fits = TableConverter.TryConvertByteArray(text, out byte[] bytes);
                list = bytes;
                break;
            case ConfigDataType.ARRAYUINT16 when !empty:
                fits = TableConverter.TryConvertUInt16Array(text, out ushort[] shorts);
                list = shorts;
                break;
            case ConfigDataType.SET when !empty:
                if (!refrenceData.set.TryGetValue(text, out var set))
                {
                    fits = TableConverter.TryConvertSet(text, keyName, out set, TryAddStringData, refrenceData);
                    refrenceData.set.Add(text, set);
                }
                list = set;
                break;
        }
        if (dataType >= ConfigDataType.ARRAYINT) objectValueLst.Add(list);
        else ushortValueLst.Add(number);
        return fits;
    }

    /// <summary>What cells held before a server changed them.</summary>
    readonly Dictionary<(string Table, int Row, string Column), object> changedCells = new();

    /// <summary>Changes one cell as the server wants it. False: there is no such cell, or the text does not fit, and nothing changes.</summary>
    public bool UpdateTableData(string tableName, int RowIndex, string col_index_name, string col_value)
    {
        var table = GetTable(tableName);
        var row = table?.GetRow(RowIndex);
        var column = table?.ColHeader?.Find(h => h.valueName == col_index_name);
        if (row == null || column == null) return false;
        var numbers = new List<int>();
        var objects = new List<object>();
        if (!OnParseString(column.valueType, table.ColHeader.IndexOf(column), RowIndex, col_value, numbers, null, objects, new TableSetRefrenceData()))
        {
            Debug.LogWarning($"{tableName}.{col_index_name}: the server's value does not fit: {col_value}");
            return false;
        }
        changedCells.TryAdd((tableName, RowIndex, col_index_name), column.IsObject ? row.GetObject<object>(col_index_name) : row.GetInt(col_index_name, 0));
        Put(row, col_index_name, column.IsObject ? objects[0] : numbers[0]);
        return true;
    }

    /// <summary>Takes back what a server has changed, and answers in which tables.</summary>
    public List<string> UndoTableData()
    {
        foreach (var (cell, value) in changedCells)
            if (GetRow(cell.Table, cell.Row) is { } row) Put(row, cell.Column, value);
        var tables = changedCells.Keys.Select(cell => cell.Table).Distinct().ToList();
        changedCells.Clear();
        return tables;
    }

    static void Put(RowData row, string column, object cell)
    {
        if (cell is int number) row.UpdateUshortValue(column, number);
        else row.UpdateObjectValues(column, cell);
    }
}
