using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using ClientLogic.Common.ConfigBase;
using Jix.Util;

namespace TableTool;

#nullable disable

/// <summary>The table a row class reads when it is not named after the class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TableAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>How a row's field is read where its name and type do not say it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ColumnAttribute(string name = null) : Attribute
{
    public string Name => name;
    /// <summary>The value when the table has no such column. Only columns that have one may be left out.</summary>
    public object Absent;
    /// <summary>The integers stand in a set cell, not in a list text.</summary>
    public bool Set;
    /// <summary>Only the set's elements with this tag count, by their first two arguments.</summary>
    public string Tag;
    /// <summary>One column for each number from From to To, the number written after the name.</summary>
    public int From, To = -1;
    /// <summary>The row class whose keys the cells name.</summary>
    public Type Of;
    /// <summary>The template that a cell names, "{0}" in its path; an empty cell names none.</summary>
    public string Template;
    /// <summary>Players read the attributes that it changes: each needs a name and a row of EquipAttr_Fight.</summary>
    public bool Shown;
    /// <summary>No cell is empty, so that 0 is a number like others; elsewhere it would be taken for the -1 of an empty one.</summary>
    public bool Filled;
    /// <summary>Nothing reads it, so no row need fill it: a designer's note, or what something else has come to decide.</summary>
    public bool Unread;
}

/// <summary>The columns of a row class, read from its fields.</summary>
public sealed class Columns
{
    static readonly Dictionary<Type, Columns> all = new();

    public readonly string Table;
    public readonly List<Column> List = new();
    /// <summary>The first column, by which rows are found.</summary>
    public readonly FieldInfo Key;

    Columns(Type row)
    {
        Table = row.GetCustomAttribute<TableAttribute>()?.Name ?? row.Name;
        for (var type = row; type != typeof(LocalBean); type = type.BaseType)
        {
            int at = 0;
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (field.IsPublic || field.IsDefined(typeof(ColumnAttribute)))
                    List.Insert(at++, new Column(field));
        }
        Key = List[0].Field;
    }

    public static Columns Of(Type row)
    {
        if (!all.TryGetValue(row, out var columns)) all[row] = columns = new Columns(row);
        return columns;
    }
}

/// <summary>One field of a row class and the cell or cells that fill it.</summary>
public sealed class Column
{
    public readonly FieldInfo Field;
    public readonly ColumnAttribute Info;
    /// <summary>The names of its columns in the table: one, or one for each number.</summary>
    public readonly string[] Names;
    public readonly ConfigDataType Type;

    readonly Func<RowData, int, object> read;

    public Column(FieldInfo field)
    {
        Field = field;
        Info = field.GetCustomAttribute<ColumnAttribute>() ?? new ColumnAttribute();
        string name = Info.Name ?? field.Name;
        Names = [name];
        var cell = field.FieldType;
        if (Info.To >= Info.From)
        {
            Names = new string[Info.To - Info.From + 1];
            for (int i = 0; i < Names.Length; i++) Names[i] = name + (Info.From + i);
            cell = cell.GetGenericArguments()[^1];
        }
        (Type, read) = Reader(cell);
    }

    /// <summary>Where its cells stand in a table's rows.</summary>
    public int[] Slots(ConfigTable table) => Array.ConvertAll(Names, table.GetSlot);

    public void Fill(LocalBean row, RowData data, int[] slots) => Field.SetValue(row, slots.Length == 1 ? read(data, slots[0]) : ReadAll(data, slots));

    object ReadAll(RowData data, int[] slots)
    {
        if (Field.FieldType == typeof(List<int>))
        {
            // Numbered columns stand side by side.
            if (slots[0] >= 0 && slots[^1] == slots[0] + slots.Length - 1) return new List<int>(new ArraySegment<int>(data.ushortValues, slots[0], slots.Length));
            return new List<int>(Array.ConvertAll(slots, slot => data.Int(slot, -1)));
        }
        var numbered = (System.Collections.IDictionary)Activator.CreateInstance(Field.FieldType);
        for (int i = 0; i < slots.Length; i++) numbered[Info.From + i] = read(data, slots[i]);
        return numbered;
    }

    (ConfigDataType, Func<RowData, int, object>) Reader(Type type)
    {
        var absent = Info.Absent;
        if (type == typeof(int)) { int no = absent as int? ?? -1; return (ConfigDataType.INT, (d, at) => d.Int(at, no)); }
        if (type == typeof(long)) return (ConfigDataType.INT, (d, at) => (long)d.Int(at, -1));
        if (type == typeof(short)) return (ConfigDataType.INT, (d, at) => (short)d.Int(at, -1));
        if (type == typeof(float)) { float no = absent as float? ?? 0; return (ConfigDataType.FLOAT, (d, at) => d.Float(at, no)); }
        if (type == typeof(double)) return (ConfigDataType.FLOAT, (d, at) => (double)d.Float(at, 0));
        if (type == typeof(bool)) return (ConfigDataType.BYTE, (d, at) => d.Int(at, 0) == 1);
        if (type == typeof(byte)) return (ConfigDataType.BYTE, (d, at) => (byte)d.Int(at, 255));
        if (type == typeof(string)) return (ConfigDataType.STRING, (d, at) => d.TextAt(at));
        if (type == typeof(int[]) && !Info.Set) return (ConfigDataType.STRING, (d, at) => Utils.ParseStringToInt(d.TextAt(at)));
        if (type == typeof(float[])) return (ConfigDataType.STRING, (d, at) => Utils.ParseStringToFloat(d.TextAt(at)));
        if (type == typeof(string[])) return (ConfigDataType.STRING, (d, at) => Utils.ParseStringToString(d.TextAt(at)));
        if (type == typeof(short[])) return (ConfigDataType.STRING, (d, at) => Utils.ParseStringToShort(d.TextAt(at)));
        if (type == typeof(long[])) return (ConfigDataType.STRING, (d, at) => Utils.ParseStringToLong(d.TextAt(at)));
        if (type == typeof(double[])) return (ConfigDataType.STRING, (d, at) => Utils.ParseStringToDouble(d.TextAt(at)));
        if (type == typeof(bool[])) return (ConfigDataType.STRING, (d, at) => Utils.ParseStringToBool(d.TextAt(at)));
        return (ConfigDataType.SET, SetReader(type));
    }

    Func<RowData, int, object> SetReader(Type type)
    {
        string tag = Info.Tag;
        if (type == typeof(DBCKeyValue[])) return (d, at) => d.Object(at) as DBCKeyValue[];
        if (type == typeof(int[])) return (d, at) => Sets.Ids(d.Object(at));
        if (type == typeof(List<int>)) return (d, at) => new List<int>(Sets.Ids(d.Object(at)));
        if (type == typeof(List<LocalSave.RewardData>)) return (d, at) => Sets.Rewards(d.Object(at) as DBCKeyValue[]);
        if (type == typeof(Dictionary<int, int>) && tag != null) return (d, at) => Sets.Amounts(d.Object(at) as DBCKeyValue[], tag);
        if (type == typeof(Dictionary<int, int>)) return (d, at) => Sets.Map(d.Object(at) as DBCKeyValue[], e => e.IntValue);
        if (type == typeof(Dictionary<int, string>)) return (d, at) => Sets.Map(d.Object(at) as DBCKeyValue[], e => e.StrValue);
        if (type == typeof(Dictionary<int, string[]>))
            return (d, at) => Sets.Map(d.Object(at) as DBCKeyValue[], e => Utils.ParseStringToString(e.StrValue), whenNoKey: 1);
        throw new NotSupportedException($"no column can fill {Field.DeclaringType}.{Field.Name}");
    }
}

/// <summary>What several tables read out of a set cell.</summary>
public static class Sets
{
    public const string RewardMoney = "[奖励货币]", RewardItem = "[奖励物品]", CostMoney = "[消耗货币]", CostItem = "[消耗物品]";

    public static int[] Ids(object set) => set is DBCKeyValue[] list ? Array.ConvertAll(list, e => e.IntValue) : [];

    public static List<LocalSave.RewardData> Rewards(DBCKeyValue[] set)
    {
        var rewards = new List<LocalSave.RewardData>();
        foreach (var (type, id, count) in Tagged(set)) rewards.Add(new LocalSave.RewardData { type = type, id = id, count = count });
        return rewards;
    }

    /// <summary>The reward elements as (1 currency or 3 item, id, count).</summary>
    public static IEnumerable<(int Type, int Id, int Count)> Tagged(DBCKeyValue[] set)
    {
        foreach (var e in set ?? [])
        {
            int type = e.StrValue switch { RewardMoney => 1, RewardItem => 3, _ => 0 };
            if (type != 0 && e.IntArray?.Length >= 2) yield return (type, e.IntArray[0], e.IntArray[1]);
        }
    }

    /// <summary>Id to amount of the elements with a tag; amounts of one id add up.</summary>
    public static Dictionary<int, int> Amounts(DBCKeyValue[] set, string tag)
    {
        var amounts = new Dictionary<int, int>();
        foreach (var e in set ?? [])
            if (e.IntArray?.Length >= 2 && e.StrValue == tag)
                amounts[e.IntArray[0]] = amounts.GetValueOrDefault(e.IntArray[0]) + e.IntArray[1];
        return amounts;
    }

    /// <summary>Values by the elements' keys; the first element of a key counts.</summary>
    public static Dictionary<int, T> Map<T>(DBCKeyValue[] set, Func<DBCKeyValue, T> value, int whenNoKey = 0)
    {
        var map = new Dictionary<int, T>();
        foreach (var e in set ?? []) map.TryAdd(e.KeyInt == 0 ? whenNoKey : e.KeyInt, value(e));
        return map;
    }

    /// <summary>The value of a level, else of the nearest level below it down to a lowest one, else the first of all.</summary>
    public static T AtLevel<T>(Dictionary<int, T> map, DBCKeyValue[] set, int level, int lowest)
    {
        if (map.TryGetValue(level, out var value)) return value;
        level = Math.Min(level, map.Keys.DefaultIfEmpty().Max() + 1);       // a level may be anything that a server says
        while (--level >= lowest)
            if (map.TryGetValue(level, out value)) return value;
        return set is { Length: > 0 } ? map[set[0].KeyInt] : default;
    }
}
