/*
 * Decodes a byte span into a ConfigTable or a Dictionary of numbers to texts. Read runs ReadAll,
 * which walks the records up to the end mark; ReadRecord calls itself through ReadMembers and
 * ReadItems for nested objects, and Keep files each finished object under its id. A reference to
 * an object not yet read goes into the wanted list and is filled in after the last record. Only
 * then does ReadAll turn the root into a table or a map. The position, depth and remaining room
 * are shared by the whole pass, so one reader serves one stream.
 */
using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using static ClientLogic.Common.ConfigBase.ObjectRecords;

namespace ClientLogic.Common.ConfigBase;

#nullable disable

/// <summary>
/// Reads one object stream: a table, or a map of numbers to texts. It makes these and nothing else, whatever types the
/// stream names, and never more than the stream's length allows.
/// </summary>
ref struct ObjectReader
{
    // Files are read once, when the game starts: there is no second time for which to compile better.
    const MethodImplOptions Once = MethodImplOptions.AggressiveOptimization;

    /// <summary>A class as the stream describes it.</summary>
    sealed class Shape
    {
        public string Name;
        public string[] Members;
        /// <summary>
        /// Both run parallel to Members. A primitive code counts only where the type is
        /// PrimitiveType or PrimitiveArrayType; elsewhere it is 0.
        /// </summary>
        public byte[] Types, Primitives;
        /// <summary>
        /// Worked out once per class in ReadShape, so that ReadMembers need not compare names for
        /// each object.
        /// </summary>
        public bool IsRow, IsElement;
    }

    /// <summary>An object whose class has no type of its own here: lists, maps, headers, the table itself.</summary>
    sealed class Record(Shape shape)
    {
        public readonly object[] Values = new object[shape.Members.Length];
        /// <summary>
        /// A member that the class lacks and one that is null both give null, so callers cannot
        /// tell them apart.
        /// </summary>
        public object this[string member] => Array.IndexOf(shape.Members, member) is >= 0 and var i ? Values[i] : null;
        /// <summary>
        /// Gives 0 for a missing member and for a value that is not a boxed int, such as a byte or
        /// a bool.
        /// </summary>
        public int Int(string member) => this[member] as int? ?? 0;
    }

    /// <summary>A place that waits for an object which stands further on.</summary>
    readonly record struct Wanted(object Owner, int Member, int Id);

    readonly ReadOnlySpan<byte> data;
    /// <summary>
    /// Indexed by the stream's ids. A null slot means that the object has not been read.
    /// </summary>
    object[] objects;
    /// <summary>
    /// Keyed by the id of the object that first described the class, because later objects point to
    /// that id and not to a name.
    /// </summary>
    readonly Dictionary<int, Shape> shapes;
    readonly List<Wanted> wanted;
    /// <summary>
    /// The next unread byte, and how many ReadRecord calls are open.
    /// </summary>
    int at, depth;
    /// <summary>
    /// How many array slots and described members may still be allocated for the whole stream;
    /// Count takes from it.
    /// </summary>
    long room;

    ObjectReader(ReadOnlySpan<byte> data)
    {
        this.data = data;
        objects = new object[64];
        shapes = new();
        wanted = new();
        // A run of nulls is short in the stream and long in memory; lists may be padded to twice their length.
        room = 4096 + 2L * data.Length;
    }

    public static object Read(ReadOnlySpan<byte> data)
    {
        var reader = new ObjectReader(data);
        return reader.ReadAll();
    }

    [MethodImpl(Once)]
    object ReadAll()
    {
        if (Next() != Header) throw Bad("no object stream");
        int root = ReadInt();
        // Passes over the three header numbers after the root's id, which are not used.
        at += 12;
        while (at < data.Length && data[at] != End) ReadRecord(out _, out _);
        // This has to wait until the last record, since a reference may point to anything further
        // on. Owners are already in place, so filling their slots completes the graph.
        foreach (var (owner, member, id) in wanted)
            if (Find(id) is { } value) Set(owner, member, value);
            else throw Bad("object is missing");
        // A map also has HashSize, so its pairs are tested first; with HashSize alone it is an
        // empty map.
        return Find(root) switch
        {
            Record r when r["KeyValuePairs"] is { } pairs => Texts(pairs),
            Record r when r["HashSize"] != null => new Dictionary<int, string>(),
            Record r when r["ColHeader"] != null => Table(r),
            _ => throw Bad("neither a table nor a map of texts"),
        };
    }

    static Dictionary<int, string> Texts(object pairs)
    {
        // Pairs come as plain records, since no pair type is made here. When a key is repeated,
        // the last text wins.
        var map = new Dictionary<int, string>();
        foreach (object pair in (object[])pairs)
            if (pair is Record r) map[r.Int("key")] = (string)r["value"];
        return map;
    }

    static ConfigTable Table(Record r)
    {
        // Members are fetched by name, so their order in the stream does not matter. Missing ones
        // become null, false, 0 or an empty list.
        var table = new ConfigTable
        {
            name = (string)r["name"],
            keyName = (string)r["keyName"],
            flag = (string)r["flag"],
            isIntKey = r["isIntKey"] is true,
            dataKeyStr = List<string>(r["dataKeyStr"]),
            dataKeyInt = List<int>(r["dataKeyInt"]),
            data = List<RowData[]>(r["data"]),
            valueKey = List<string>(r["valueKey"]),
            valueIntKey = List<int>(r["valueIntKey"]),
            valueIndex = List<int>(r["valueIndex"]),
        };
        foreach (var header in List<Record>(r["ColHeader"]))
            table.ColHeader.Add(new ValueInfo
            {
                valueName = (string)header["valueName"],
                valueHash = header.Int("valueHash"),
                valueIndex = header.Int("valueIndex"),
                valueType = (ConfigDataType)((header["valueType"] as Record)?.Int("value__") ?? 0),
            });
        return table;
    }

    static List<T> List<T>(object value)
    {
        // An absent list becomes an empty one, but a list object without a fitting array is
        // refused below.
        if (value is not Record r) return new();
        // The array may be longer than the list: with 4 slots and a size of 3, only the first
        // three are taken.
        int size = r.Int("_size");
        return r["_items"] switch
        {
            T[] items when size >= 0 && size <= items.Length => new(items.AsSpan(0, size).ToArray()),
            object[] items when size >= 0 && size <= items.Length => new(Array.ConvertAll(items[..size], i => i is T item ? item : default)),
            _ => throw Bad("a list is damaged"),
        };
    }

    /// <summary>Reads a record. A reference gives no value but an id; records that are no values give neither.</summary>
    [MethodImpl(Once)]
    void ReadRecord(out object value, out int reference)
    {
        value = null;
        reference = 0;
        // Each nested object costs several stack frames, so the 17th level is refused before the
        // stack can run out.
        if (++depth > 16) throw Bad("nested too deep");
        byte kind = Next();
        switch (kind)
        {
            case Library:
                // The library's id and name are read only to get past them; classes are recognised
                // by their names alone.
                ReadInt();
                ReadText();
                break;
            case Null:
                break;
            case Reference:
                reference = ReadInt();
                break;
            case BinaryString:
                int id = ReadInt();
                // Objects are filed only once their contents are read. An object that refers to
                // itself from inside therefore goes through the wanted list.
                Keep(id, value = ReadText());
                break;
            case PrimitiveArray:
                id = ReadInt();
                Keep(id, value = ReadPrimitives(ReadInt(), Next()));
                break;
            case ObjectArray or StringArray:
                id = ReadInt();
                // Count runs before the array is allocated, so a false length fails without taking
                // the memory. The array type decides what its items may be.
                Keep(id, value = ReadItems(kind == StringArray ? new string[Count(ReadInt())] : new object[Count(ReadInt())]));
                break;
            case BinaryArray:
                id = ReadInt();
                Keep(id, value = ReadArray());
                break;
            case SystemClass or Class:
                id = ReadInt();
                // The shape is stored before the members are read, because a nested object of the
                // same class may already point to it.
                Keep(id, value = ReadMembers(shapes[id] = ReadShape(kind == Class)));
                break;
            case ClassWithId:
                id = ReadInt();
                // The second number is the id of the object that described this class, which must
                // stand earlier in the stream.
                if (!shapes.TryGetValue(ReadInt(), out var shape)) throw Bad("unknown class");
                Keep(id, value = ReadMembers(shape));
                break;
            default:
                throw Bad($"unknown record {kind}");
        }
        // Not reached after an exception, which does no harm because the reader is then given up.
        depth--;
    }

    /// <summary>
    /// Null covers both an impossible id and an object not read yet; ReadInto counts on this to put
    /// the reference off.
    /// </summary>
    object Find(int id) => id > 0 && id < objects.Length ? objects[id] : null;

    /// <summary>Ids count the stream's objects, so they stay below its length.</summary>
    [MethodImpl(Once)]
    void Keep(int id, object value)
    {
        if (id <= 0 || id > data.Length) throw Bad("an id is out of range");
        // Doubling keeps growth rare, and id + 1 covers a jump: from 64 slots, id 70 gives 128 and
        // id 200 gives 201.
        if (id >= objects.Length) Array.Resize(ref objects, Math.Max(id + 1, objects.Length * 2));
        objects[id] = value;
    }

    Shape ReadShape(bool library)
    {
        var shape = new Shape { Name = ReadText() };
        int count = Count(ReadInt());
        if (count > 64) throw Bad("too many members");
        shape.Members = new string[count];
        shape.Types = new byte[count];
        shape.Primitives = new byte[count];
        // Names, types and type details lie in three separate runs, so these loops cannot be
        // merged.
        for (int i = 0; i < count; i++) shape.Members[i] = ReadText();
        for (int i = 0; i < count; i++) shape.Types[i] = Next();
        for (int i = 0; i < count; i++) shape.Primitives[i] = ReadTypeDetails(shape.Types[i], out _);
        // Only classes with a library are followed by its id.
        if (library) ReadInt();
        shape.IsRow = shape.Name == ObjectWriter.Row && shape.Members is ["ushortValues", "objectValues"];
        // Names, order and types must match exactly, because ReadMembers then reads the fields in
        // a fixed order without looking at the shape. Any other layout is read as a plain Record.
        shape.IsElement = shape.Name == ObjectWriter.Element && shape.Members is ["KeyInt", "KeyStrIndex", "IntValue", "StrValueIndex", "IsPecent", "IntArray"]
            && shape.Types.AsSpan().SequenceEqual<byte>([PrimitiveType, PrimitiveType, PrimitiveType, PrimitiveType, PrimitiveType, PrimitiveArrayType])
            && shape.Primitives.AsSpan().SequenceEqual<byte>([Int32Code, Int32Code, Int32Code, Int32Code, ByteCode, Int32Code]);
        return shape;
    }

    byte ReadTypeDetails(byte type, out string name)
    {
        // What follows depends on the type: a name, a name and a library id, one code byte, or
        // nothing. One byte too many or too few would shift the rest of the stream.
        name = type is SystemClassType or ClassType ? ReadText() : null;
        if (type == ClassType) ReadInt();
        return type is PrimitiveType or PrimitiveArrayType ? Next() : (byte)0;
    }

    [MethodImpl(Once)]
    object ReadMembers(Shape shape)
    {
        if (shape.IsElement)
        {
            var element = new DBCKeyValue { KeyInt = ReadInt(), KeyStrIndex = ReadInt(), IntValue = ReadInt(), StrValueIndex = ReadInt() };
            // Steps over the IsPecent byte, which is not kept; the int array that follows is
            // member 5.
            Next();
            ReadInto(element, 5);
            return element;
        }
        object owner = shape.IsRow ? new RowData() : new Record(shape);
        // Primitive members stand in the stream as bare values, while the others begin with a
        // record byte of their own.
        for (int i = 0; i < shape.Members.Length; i++)
            if (shape.Types[i] != PrimitiveType) ReadInto(owner, i);
            else Set(owner, i, shape.Primitives[i] switch
            {
                BoolCode => Next() != 0,
                ByteCode => Next(),
                Int32Code => ReadInt(),
                _ => throw Bad("unknown number"),
            });
        return owner;
    }

    [MethodImpl(Once)]
    void ReadInto(object owner, int member)
    {
        ReadRecord(out object value, out int id);
        // Null leaves the slot at its default. A reference whose object is still unknown is noted
        // with its owner and slot, and ReadAll fills it in.
        if (id != 0 && (value = Find(id)) == null) wanted.Add(new(owner, member, id));
        else if (value != null) Set(owner, member, value);
    }

    [MethodImpl(Once)]
    static void Set(object owner, int member, object value)
    {
        // The casts and the array store throw when the stream puts an object of the wrong type
        // here.
        switch (owner)
        {
            case RowData row when member == 0: row.ushortValues = (int[])value; break;
            case RowData row: row.objectValues = (object[])value; break;
            case DBCKeyValue element: element.IntArray = (int[])value; break;
            case Record record: record.Values[member] = value; break;
            case object[] items: items[member] = value; break;
        }
    }

    object ReadArray()
    {
        byte kind = Next();
        if (ReadInt() != 1 || kind > 1) throw Bad("only plain lists are read");
        int length = ReadInt();
        byte type = Next(), primitive = ReadTypeDetails(type, out string name);
        // Needs no Count, since ReadPrimitives checks the length against the bytes that are left.
        if (type == PrimitiveType) return ReadPrimitives(length, primitive);
        Count(length);
        // The exact array types matter: GetTableDBCKey looks for DBCKeyValue[] cells, and the
        // table's data needs RowData[] items. Other names give object[], which List converts item
        // by item.
        return ReadItems((name, kind) switch
        {
            (ObjectWriter.Row, 0) => new RowData[length],
            (ObjectWriter.Row + "[]", 1) => new RowData[length][],
            (ObjectWriter.Element, 0) => new DBCKeyValue[length],
            _ => new object[length],
        });
    }

    [MethodImpl(Once)]
    object[] ReadItems(object[] items)
    {
        for (int i = 0; i < items.Length; i++)
        {
            // Only looks at the byte, because ReadInto must read it again as the record's kind.
            // Past the end it sees End, and ReadInto then fails.
            byte kind = at < data.Length ? data[at] : End;
            if (kind is Nulls256 or Nulls)
            {
                at++;
                int nulls = kind == Nulls256 ? Next() : ReadInt();
                if (nulls < 1 || nulls > items.Length - i) throw Bad("too many nulls");
                // The loop adds the last step itself: a run of 3 at index 1 leaves 1 to 3 null,
                // sets i to 3 and goes on at 4.
                i += nulls - 1;
            }
            else ReadInto(items, i);
        }
        return items;
    }

    [MethodImpl(Once)]
    object ReadPrimitives(int length, byte type)
    {
        int size = type switch { ByteCode => 1, UInt16Code => 2, Int32Code => 4, _ => throw Bad("unknown numbers") };
        // Dividing avoids the overflow that length * size could have. With 10 bytes left, at most
        // 2 ints are accepted.
        if (length < 0 || length > (data.Length - at) / size) throw Bad("numbers are missing");
        var bytes = data.Slice(at, length * size);
        at += bytes.Length;
        // Each branch copies, so the result does not depend on the caller's span.
        return type switch
        {
            ByteCode => bytes.ToArray(),
            UInt16Code => MemoryMarshal.Cast<byte, ushort>(bytes).ToArray(),
            _ => MemoryMarshal.Cast<byte, int>(bytes).ToArray(),
        };
    }

    int Count(int length)
    {
        // Subtracts before anything is allocated, and room is a long, so even the greatest int
        // cannot wrap it.
        if (length < 0 || (room -= length) < 0) throw Bad("too long");
        return length;
    }

    byte Next() => at < data.Length ? data[at++] : throw Bad("it ends too early");

    int ReadInt()
    {
        if (data.Length - at < 4) throw Bad("it ends too early");
        int value = BinaryPrimitives.ReadInt32LittleEndian(data[at..]);
        at += 4;
        return value;
    }

    [MethodImpl(Once)]
    string ReadText()
    {
        int length = 0;
        for (int shift = 0; ; shift += 7)
        {
            byte b = Next();
            // Each byte gives 7 bits, lowest first, and a high bit means that more follow: 172
            // then 2 gives 44 + 2 * 128 = 300.
            length |= (b & 127) << shift;
            if (b < 128) break;
            if (shift >= 28) throw Bad("a text is too long");
        }
        // A fifth byte can set the sign bit, hence the test for a negative length.
        if (length < 0 || length > data.Length - at) throw Bad("a text is too long");
        at += length;
        return Encoding.UTF8.GetString(data.Slice(at - length, length));
    }

    /// <summary>
    /// Returns the exception instead of throwing it, so callers can write throw inside an
    /// expression.
    /// </summary>
    static InvalidDataException Bad(string what) => new("object stream: " + what);
}
