using System;
using System.Collections.Generic;
using System.IO;

namespace ClientLogic.Common.ConfigBase;

#nullable disable

/// <summary>Writes a table, or a map of numbers to texts, as one object stream. What several cells share is written once.</summary>
sealed class ObjectWriter
{
    const string Space = "ClientLogic.Common.ConfigBase.";
    public const string Row = Space + "RowData", Element = Space + "DBCKeyValue";
    const string Header = Space + "ValueInfo", Table = Space + "ConfigTable", HeaderType = Space + "ConfigDataType";
    const string Core = "System.Collections.Generic.", Int = "System.Int32", Text = "System.String";
    const int LibraryId = 2;

    /// <summary>A member's name and type: a number's code, or a class name.</summary>
    readonly record struct Member(string Name, byte Type, byte Primitive = 0, string Class = null);

    readonly MemoryStream stream = new();
    readonly BinaryWriter file;
    readonly Dictionary<object, int> ids = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<string, int> classes = new();
    readonly Queue<object> waiting = new();
    int last = LibraryId;

    ObjectWriter() => file = new BinaryWriter(stream);

    /// <summary>A list that is still to be written, with the name of what it holds.</summary>
    sealed record Items(Array Array, string Of);
    sealed record ListOf(Items Items, int Count);

    public static byte[] Write(object root)
    {
        var writer = new ObjectWriter();
        writer.WriteAll(root);
        return writer.stream.ToArray();
    }

    void WriteAll(object root)
    {
        file.Write((byte)0);
        foreach (int n in new[] { 1, -1, 1, 0 }) file.Write(n);
        file.Write((byte)12);
        file.Write(LibraryId);
        file.Write("Client");
        ids[root] = 1;
        waiting.Enqueue(root);
        while (waiting.TryDequeue(out object next)) WriteObject(next, ids[next]);
        file.Write((byte)11);
    }

    void WriteObject(object value, int id)
    {
        switch (value)
        {
            case ConfigTable t:
                Class(id, Table, true, [new("name", 1), new("keyName", 1), List("dataKeyStr", Text), List("dataKeyInt", Int), List("data", Row + "[]"),
                    List("valueKey", Text), List("valueIntKey", Int), List("valueIndex", Int), new("isIntKey", 0, 1), new("flag", 1), List("ColHeader", Header)]);
                String(t.name);
                String(t.keyName);
                Refer(new ListOf(new(t.dataKeyStr.ToArray(), Text), t.dataKeyStr.Count));
                Refer(new ListOf(new(t.dataKeyInt.ToArray(), Int), t.dataKeyInt.Count));
                Refer(new ListOf(new(t.data.ToArray(), Row + "[]"), t.data.Count));
                Refer(new ListOf(new(t.valueKey.ToArray(), Text), t.valueKey.Count));
                Refer(new ListOf(new(t.valueIntKey.ToArray(), Int), t.valueIntKey.Count));
                Refer(new ListOf(new(t.valueIndex.ToArray(), Int), t.valueIndex.Count));
                file.Write(t.isIntKey);
                String(t.flag);
                Refer(new ListOf(new(t.ColHeader.ToArray(), Header), t.ColHeader.Count));
                break;
            case ListOf list:
                bool numbers = list.Items.Of == Int;
                Class(id, $"{Core}List`1[[{list.Items.Of}]]", false, [numbers ? new("_items", 7, 8) : list.Items.Of == Text ? new("_items", 6) : new("_items", 4, 0, list.Items.Of + "[]"),
                    new("_size", 0, 8), new("_version", 0, 8)]);
                Refer(numbers ? list.Items.Array : list.Items);
                file.Write(list.Count);
                file.Write(0);
                break;
            case Items { Of: Text } texts:
                file.Write((byte)17);
                file.Write(id);
                file.Write(texts.Array.Length);
                foreach (string text in texts.Array) String(text);
                break;
            case Items { Array: var array, Of: var of }:
                file.Write((byte)7);
                file.Write(id);
                file.Write((byte)(of == Row + "[]" ? 1 : 0));
                file.Write(1);
                file.Write(array.Length);
                bool ours = !of.StartsWith(Core);
                file.Write((byte)(ours ? 4 : 3));
                file.Write(of);
                if (ours) file.Write(LibraryId);
                foreach (object item in array)
                    if (item is KeyValuePair<int, string> pair) Pair(pair);
                    else Refer(item);
                break;
            case RowData[] rows:
                WriteObject(new Items(rows, Row), id);
                break;
            case DBCKeyValue[] set:
                WriteObject(new Items(set, Element), id);
                break;
            case RowData row:
                Class(id, Row, true, [new("ushortValues", 7, 8), new("objectValues", 5)]);
                Refer(row.ushortValues);
                Refer(row.objectValues);
                break;
            case DBCKeyValue e:
                Class(id, Element, true, [new("KeyInt", 0, 8), new("KeyStrIndex", 0, 8), new("IntValue", 0, 8), new("StrValueIndex", 0, 8), new("IsPecent", 0, 2), new("IntArray", 7, 8)]);
                foreach (int n in new[] { e.KeyInt, e.KeyStrIndex, e.IntValue, e.StrValueIndex }) file.Write(n);
                file.Write((byte)0);
                Refer(e.IntArray);
                break;
            case ValueInfo info:
                Class(id, Header, true, [new("valueName", 1), new("valueHash", 0, 8), new("valueIndex", 0, 8), new("valueType", 4, 0, HeaderType), new("IsPrimaryKey", 0, 8)]);
                String(info.valueName);
                file.Write(info.valueHash);
                file.Write(info.valueIndex);
                Class(++last, HeaderType, true, [new("value__", 0, 8)]);
                file.Write((int)info.valueType);
                file.Write(0);
                break;
            case Dictionary<int, string> map:
                var pairs = new KeyValuePair<int, string>[map.Count];
                ((ICollection<KeyValuePair<int, string>>)map).CopyTo(pairs, 0);
                const string comparer = Core + "GenericEqualityComparer`1[[" + Int + "]]", pairType = Core + "KeyValuePair`2[[" + Int + "],[" + Text + "]]";
                Class(id, $"{Core}Dictionary`2[[{Int}],[{Text}]]", false, [new("Version", 0, 8), new("Comparer", 3, 0, comparer), new("HashSize", 0, 8), new("KeyValuePairs", 3, 0, pairType + "[]")]);
                file.Write(0);
                Refer(null);
                file.Write(map.Count);
                Refer(new Items(pairs, pairType));
                break;
            case int[] ints:
                file.Write((byte)15);
                file.Write(id);
                file.Write(ints.Length);
                file.Write((byte)8);
                foreach (int n in ints) file.Write(n);
                break;
            case byte[] bytes:
                file.Write((byte)15);
                file.Write(id);
                file.Write(bytes.Length);
                file.Write((byte)2);
                file.Write(bytes);
                break;
            case ushort[] shorts:
                file.Write((byte)15);
                file.Write(id);
                file.Write(shorts.Length);
                file.Write((byte)14);
                foreach (ushort n in shorts) file.Write(n);
                break;
            case object[] cells:
                file.Write((byte)16);
                file.Write(id);
                file.Write(cells.Length);
                foreach (object cell in cells) Refer(cell);
                break;
            default:
                throw new NotSupportedException($"{value.GetType()} has no place in a table file");
        }
    }

    static Member List(string name, string of) => new(name, 3, 0, $"{Core}List`1[[{of}]]");

    void Pair(KeyValuePair<int, string> pair)
    {
        Class(++last, $"{Core}KeyValuePair`2[[{Int}],[{Text}]]", false, [new("key", 0, 8), new("value", 1)]);
        file.Write(pair.Key);
        String(pair.Value);
    }

    /// <summary>Begins an object: the first of a class describes it, the others point there.</summary>
    void Class(int id, string name, bool ours, Member[] members)
    {
        if (classes.TryGetValue(name, out int first))
        {
            file.Write((byte)1);
            file.Write(id);
            file.Write(first);
            return;
        }
        classes[name] = id;
        file.Write((byte)(ours ? 5 : 4));
        file.Write(id);
        file.Write(name);
        file.Write(members.Length);
        foreach (var m in members) file.Write(m.Name);
        foreach (var m in members) file.Write(m.Type);
        foreach (var m in members)
        {
            if (m.Type is 0 or 7) file.Write(m.Primitive);
            if (m.Class != null) file.Write(m.Class);
            if (m.Type == 4) file.Write(LibraryId);
        }
        if (ours) file.Write(LibraryId);
    }

    void String(string text)
    {
        if (text == null) file.Write((byte)10);
        else
        {
            file.Write((byte)6);
            file.Write(++last);
            file.Write(text);
        }
    }

    void Refer(object value)
    {
        if (value == null)
        {
            file.Write((byte)10);
            return;
        }
        if (!ids.TryGetValue(value, out int id))
        {
            ids[value] = id = ++last;
            waiting.Enqueue(value);
        }
        file.Write((byte)9);
        file.Write(id);
    }
}
