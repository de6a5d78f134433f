/*
 * Turns a ConfigTable or a map of numbers to texts into the byte stream that ObjectReader reads.
 * Write queues the root; WriteAll then takes objects from the queue, and WriteObject writes each
 * one's fields. Refer writes only a reference and queues an object it meets for the first time, so
 * nesting stays shallow and shared objects appear once. Texts, column types and map pairs are
 * written in place instead. Ids come from one counter, and values must follow the order of the
 * members passed to Begin.
 */
using System;
using System.Collections.Generic;
using System.IO;
using static ClientLogic.Common.ConfigBase.ObjectRecords;

namespace ClientLogic.Common.ConfigBase;

#nullable disable

/// <summary>What begins the records of an object stream, and the types of members and numbers.</summary>
static class ObjectRecords
{
    /// <summary>
    /// ObjectReader and ObjectWriter share these numbers, and they are what stands in the files:
    /// with a changed value, files written before can no longer be read.
    /// </summary>
    public const byte Header = 0, ClassWithId = 1, SystemClass = 4, Class = 5, BinaryString = 6, BinaryArray = 7, Reference = 9,
        Null = 10, End = 11, Library = 12, Nulls256 = 13, Nulls = 14, PrimitiveArray = 15, ObjectArray = 16, StringArray = 17;
    public const byte PrimitiveType = 0, StringType = 1, SystemClassType = 3, ClassType = 4, ObjectArrayType = 5, StringArrayType = 6, PrimitiveArrayType = 7;
    public const byte BoolCode = 1, ByteCode = 2, Int32Code = 8, UInt16Code = 14;
}

/// <summary>Writes a table, or a map of numbers to texts, as one object stream. What several cells share is written once.</summary>
sealed class ObjectWriter
{
    const string Space = "ClientLogic.Common.ConfigBase.";
    /// <summary>
    /// ObjectReader compares class names with these two to decide whether to make a RowData or a
    /// DBCKeyValue, so writer and reader must agree on them.
    /// </summary>
    public const string Row = Space + "RowData", Element = Space + "DBCKeyValue";
    const string Column = Space + "ValueInfo", Table = Space + "ConfigTable", ColumnType = Space + "ConfigDataType";
    const string Core = "System.Collections.Generic.", Int = "System.Int32", Text = "System.String";
    /// <summary>
    /// Id 1 belongs to the root and 2 to the library, so the counter starts here and the first id
    /// it gives out is 3.
    /// </summary>
    const int LibraryId = 2;

    /// <summary>A member's name and type: a number's code, or a class name.</summary>
    readonly record struct Member(string Name, byte Type, byte Primitive = 0, string Class = null);

    static Member Number(string name, byte of = Int32Code) => new(name, PrimitiveType, of);
    static Member Numbers(string name) => new(name, PrimitiveArrayType, Int32Code);
    static Member Word(string name) => new(name, StringType);
    /// <summary>
    /// The type also decides whether a library id follows the class name, so it must agree with
    /// IsOurs.
    /// </summary>
    static Member Object(string name, string of) => new(name, IsOurs(of) ? ClassType : SystemClassType, 0, of);
    static Member List(string name, string of) => Object(name, $"{Core}List`1[[{of}]]");

    /// <summary>
    /// Only the start of the name counts: a generic list of our rows is still a system class and
    /// gets no library id.
    /// </summary>
    static bool IsOurs(string name) => !name.StartsWith(Core);

    readonly MemoryStream stream = new();
    readonly BinaryWriter file;
    /// <summary>
    /// Compares by reference: two arrays with equal contents stay two objects, while one array used
    /// by several cells is written once.
    /// </summary>
    readonly Dictionary<object, int> ids = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// From a class name to the id of the object that described it.
    /// </summary>
    readonly Dictionary<string, int> classes = new();
    /// <summary>
    /// Objects that have an id, and have been referred to, but are not written yet. The root is the
    /// exception: it waits here without a reference.
    /// </summary>
    readonly Queue<object> waiting = new();
    int last = LibraryId;

    ObjectWriter() => file = new BinaryWriter(stream);

    /// <summary>A list that is still to be written, with the name of what it holds.</summary>
    sealed record Items(Array Array, string Of);
    /// <summary>
    /// Pairs the array with its element count, which becomes the list's _size.
    /// </summary>
    sealed record ListOf(Items Items, int Count);

    public static byte[] Write(object root)
    {
        var writer = new ObjectWriter();
        writer.WriteAll(root);
        return writer.stream.ToArray();
    }

    void WriteAll(object root)
    {
        file.Write(Header);
        // The first number is the root's id, matching ids[root] below; ObjectReader skips the
        // other three.
        foreach (int n in new[] { 1, -1, 1, 0 }) file.Write(n);
        file.Write(Library);
        file.Write(LibraryId);
        file.Write("Client");
        ids[root] = 1;
        waiting.Enqueue(root);
        while (waiting.TryDequeue(out object next)) WriteObject(next, ids[next]);
        file.Write(End);
    }

    void WriteObject(object value, int id)
    {
        switch (value)
        {
            case ConfigTable table: WriteTable(table, id); break;
            case Dictionary<int, string> map: WriteMap(map, id); break;
            case ValueInfo column: WriteColumn(column, id); break;
            case RowData row:
                // The two calls that follow must keep this order, since the stream holds values
                // without names.
                Begin(id, Row, Numbers("ushortValues"), new("objectValues", ObjectArrayType));
                Refer(row.ushortValues);
                Refer(row.objectValues);
                break;
            case DBCKeyValue e:
                // ObjectReader makes a DBCKeyValue only from exactly these members in this order.
                // KeyStr itself is not written, only its index.
                Begin(id, Element, Number("KeyInt"), Number("KeyStrIndex"), Number("IntValue"), Number("StrValueIndex"), Number("IsPecent", ByteCode), Numbers("IntArray"));
                foreach (int n in new[] { e.KeyInt, e.KeyStrIndex, e.IntValue, e.StrValueIndex }) file.Write(n);
                file.Write((byte)0);
                Refer(e.IntArray);
                break;
            case ListOf list: WriteList(list, id); break;
            case Items items: WriteItems(items, id); break;
            // This case and the next stand before object[], which would match these arrays too and
            // lose their element type.
            case RowData[] rows: WriteItems(new(rows, Row), id); break;
            case DBCKeyValue[] set: WriteItems(new(set, Element), id); break;
            case object[] cells:
                Begin(ObjectArray, id, cells.Length);
                // A null cell costs one byte here; runs of nulls are not packed together.
                foreach (object cell in cells) Refer(cell);
                break;
            case byte[] bytes:
                Begin(PrimitiveArray, id, bytes.Length, ByteCode);
                file.Write(bytes);
                break;
            case int[] ints:
                Begin(PrimitiveArray, id, ints.Length, Int32Code);
                foreach (int n in ints) file.Write(n);
                break;
            case ushort[] shorts:
                Begin(PrimitiveArray, id, shorts.Length, UInt16Code);
                foreach (ushort n in shorts) file.Write(n);
                break;
            default:
                // A string that comes through Refer ends here too, because texts are written only
                // by String.
                throw new NotSupportedException($"{value.GetType()} has no place in a table file");
        }
    }

    void WriteTable(ConfigTable t, int id)
    {
        // The calls below give the values in this same order; a new member needs its value at the
        // matching place.
        Begin(id, Table, Word("name"), Word("keyName"), List("dataKeyStr", Text), List("dataKeyInt", Int), List("data", Row + "[]"),
            List("valueKey", Text), List("valueIntKey", Int), List("valueIndex", Int), Number("isIntKey", BoolCode), Word("flag"), List("ColHeader", Column));
        String(t.name);
        String(t.keyName);
        Refer(t.dataKeyStr, Text);
        Refer(t.dataKeyInt, Int);
        Refer(t.data, Row + "[]");
        Refer(t.valueKey, Text);
        Refer(t.valueIntKey, Int);
        Refer(t.valueIndex, Int);
        file.Write(t.isIntKey);
        String(t.flag);
        Refer(t.ColHeader, Column);
    }

    void WriteColumn(ValueInfo info, int id)
    {
        Begin(id, Column, Word("valueName"), Number("valueHash"), Number("valueIndex"), Object("valueType", ColumnType), Number("IsPrimaryKey"));
        String(info.valueName);
        file.Write(info.valueHash);
        file.Write(info.valueIndex);
        // The enum is an object with an id of its own, written in place between valueIndex and
        // IsPrimaryKey. The closing 0 is the value of IsPrimaryKey.
        Begin(++last, ColumnType, Number("value__"));
        file.Write((int)info.valueType);
        file.Write(0);
    }

    void WriteMap(Dictionary<int, string> map, int id)
    {
        const string comparer = Core + "GenericEqualityComparer`1[[" + Int + "]]", pair = Core + "KeyValuePair`2[[" + Int + "],[" + Text + "]]";
        // An empty map still gets an array, of length 0, which ObjectReader turns back into an
        // empty map.
        var pairs = new KeyValuePair<int, string>[map.Count];
        ((ICollection<KeyValuePair<int, string>>)map).CopyTo(pairs, 0);
        Begin(id, $"{Core}Dictionary`2[[{Int}],[{Text}]]", Number("Version"), Object("Comparer", comparer), Number("HashSize"), Object("KeyValuePairs", pair + "[]"));
        file.Write(0);
        // No comparer is stored, though the member has to be there.
        Refer(null);
        file.Write(map.Count);
        Refer(new Items(pairs, pair));
    }

    void WriteList(ListOf list, int id)
    {
        var (items, of) = (list.Items, list.Items.Of);
        // The type declared for _items depends on the elements: int lists use a primitive array,
        // text lists a string array, others an array of a named class.
        Begin(id, $"{Core}List`1[[{of}]]", of == Int ? Numbers("_items") : of == Text ? new("_items", StringArrayType) : Object("_items", of + "[]"), Number("_size"), Number("_version"));
        // An int array goes out bare so that WriteObject takes its int[] case. Others stay
        // wrapped, because WriteItems needs the element name.
        Refer(of == Int ? items.Array : items);
        file.Write(list.Count);
        file.Write(0);
    }

    void WriteItems(Items items, int id)
    {
        var (array, of) = items;
        if (of == Text)
        {
            // The texts follow in place, each with an id of its own, so an array of 3 texts uses 4
            // ids.
            Begin(StringArray, id, array.Length);
            foreach (string text in array) String(text);
            return;
        }
        file.Write(BinaryArray);
        file.Write(id);
        file.Write((byte)(of.EndsWith("[]") ? 1 : 0));      // lists in a list
        // The number of dimensions; ObjectReader accepts only 1.
        file.Write(1);
        file.Write(array.Length);
        file.Write(IsOurs(of) ? ClassType : SystemClassType);
        file.Write(of);
        if (IsOurs(of)) file.Write(LibraryId);
        foreach (object item in array)
            if (item is KeyValuePair<int, string> pair) WritePair(pair, of);
            else Refer(item);
    }

    void WritePair(KeyValuePair<int, string> pair, string name)
    {
        Begin(++last, name, Number("key"), Word("value"));
        file.Write(pair.Key);
        String(pair.Value);
    }

    // ---- parts of records

    /// <summary>Begins an object: the first of a class describes it, the others point there.</summary>
    void Begin(int id, string name, params ReadOnlySpan<Member> members)
    {
        // For a class already described, the members passed in are ignored, so each call for one
        // name must pass the same ones.
        if (classes.TryGetValue(name, out int first))
        {
            file.Write(ClassWithId);
            file.Write(id);
            file.Write(first);
            return;
        }
        classes[name] = id;
        file.Write(IsOurs(name) ? Class : SystemClass);
        file.Write(id);
        file.Write(name);
        file.Write(members.Length);
        // Names, types and details go out in separate runs, because ObjectReader.ReadShape reads
        // them that way.
        foreach (var m in members) file.Write(m.Name);
        foreach (var m in members) file.Write(m.Type);
        foreach (var m in members)
        {
            if (m.Type is PrimitiveType or PrimitiveArrayType) file.Write(m.Primitive);
            if (m.Class != null) file.Write(m.Class);
            if (m.Type == ClassType) file.Write(LibraryId);
        }
        if (IsOurs(name)) file.Write(LibraryId);
    }

    void Begin(byte record, int id, int length, byte? number = null)
    {
        file.Write(record);
        file.Write(id);
        file.Write(length);
        // Only primitive arrays carry an element code; object and string arrays end with the
        // length.
        if (number is { } of) file.Write(of);
    }

    void String(string text)
    {
        if (text == null) file.Write(Null);
        else
        {
            file.Write(BinaryString);
            // The id is used up but not remembered, so equal texts are written again each time.
            file.Write(++last);
            // BinaryWriter puts the byte length first, in groups of 7 bits, which
            // ObjectReader.ReadText takes apart.
            file.Write(text);
        }
    }

    /// <summary>
    /// Makes a new wrapper on each call, so a list is never shared between members. ToArray leaves
    /// out spare capacity, and the list must not be null.
    /// </summary>
    void Refer<T>(List<T> list, string of) => Refer(new ListOf(new(list.ToArray(), of), list.Count));

    void Refer(object value)
    {
        if (value == null)
        {
            file.Write(Null);
            return;
        }
        if (!ids.TryGetValue(value, out int id))
        {
            // The id is fixed before the object is written, so loops end and sharing works: if two
            // rows hold one array, the first call gives it, say, id 7 and queues it, and the
            // second only writes a reference to 7.
            ids[value] = id = ++last;
            waiting.Enqueue(value);
        }
        file.Write(Reference);
        file.Write(id);
    }
}
