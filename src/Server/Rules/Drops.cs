using System;
using System.Collections.Generic;
using TableTool;

namespace Server;

/// <summary>Draws from the drop lists, on the server's own random source.</summary>
static class Drops
{
    const int MostRolls = 100;

    /// <summary>Everything that one roll of a list gives; currencies in the client's numbers.</summary>
    public static List<Drop_DropModel.DropData> Roll(Random draws, int list)
    {
        var result = new List<Drop_DropModel.DropData>();
        if (LocalModelManager.Instance.Drop_Drop.GetBeanById(list) is not { } row) return result;
        if (row.DropType == 2)
            foreach (string entry in row.Fixed ?? []) result.Add(Amount(draws, Drop_DropModel.GetDropOne(entry)));
        string[][] groups = [row.Rand1, row.Rand2, row.Rand3, row.Rand4, row.Rand5];
        for (int i = 0; row.DropType == 1 && i < Math.Min(groups.Length, row.Prob?.Length ?? 0); i++)
            if (draws.Next(10000) < Drop_DropModel.GetPercent(row.Prob![i]) && Pick(draws, groups[i]) is { } one) result.Add(Amount(draws, one));
        return result;
    }

    /// <summary>Whether a list may give this thing.</summary>
    public static bool Holds(int list, int item) =>
        Array.Exists(LocalModelManager.Instance.Drop_Drop.GetBeanById(list)?.Rand1 ?? [], text => Drop_DropModel.GetDropOne(text) is { type: (int)PropType.eEquip } one && one.id == item);

    static Drop_DropModel.DropSaveOneData? Pick(Random draws, string[]? texts)
    {
        var entries = Array.ConvertAll(texts ?? [], Drop_DropModel.GetDropOne);
        int all = 0;
        foreach (var entry in entries) all += entry.weight;
        int draw = all > 0 ? draws.Next(all) : 0;
        foreach (var entry in entries)
            if ((draw -= entry.weight) < 0) return entry;
        return null;
    }

    static Drop_DropModel.DropData Amount(Random draws, Drop_DropModel.DropSaveOneData one) =>
        new((PropType)one.type, one.id, draws.Next(one.min, Math.Max(one.min, one.max) + 1));

    /// <summary>One item of a list; it is rolled again until it is one. Nothing from a list without items.</summary>
    public static Drop_DropModel.DropData? Item(Random draws, int list, Func<int, bool>? fits = null)
    {
        for (int i = 0; i < MostRolls; i++)
            if (Roll(draws, list).Find(d => d.type == PropType.eEquip && fits?.Invoke(d.id) != false) is { } item) return item;
        return null;
    }
}
