using System;
using System.Collections.Generic;

/// <summary>How long somebody has played, and when he first met each thing: creatures, cards, pieces, houses, talents, pets.</summary>
static class Diary
{
    /// <summary>What things take besides the fights, in seconds: to see how a run went and look round the camp, to find what one wants to do and touch it,
    /// to do the same once more, to read about a card, a piece or a house that one has never seen.</summary>
    const float Arrival = 20, Deed = 5, Again = 2, Reading = 5;

    public const string Creature = "creature";
    public sealed record First(string Kind, string Name, float At);

    static readonly HashSet<(string, int)> known = new();
    static string last = "";

    public static readonly List<First> Firsts = new();
    /// <summary>Seconds with everything, and those of the camp and of reading.</summary>
    public static float Played, Aside;

    public static void ComeHome() => Spend(Arrival);

    public static void Do(string deed)
    {
        Spend(deed == last ? Again : Deed);
        last = deed;
    }

    /// <summary>Three things are offered: he reads and thinks.</summary>
    public static void Choose() => Spend(Deed);

    static void Spend(float seconds)
    {
        Played += seconds;
        Aside += seconds;
    }

    public static void See(string kind, int id, Func<int, string> name)
    {
        if (!known.Add((kind, id)) || name(id) is not { } text || text.EndsWith($"{id}")) return;      // what has no name is a part of something else
        Firsts.Add(new(kind, text, Played));
        if (kind != Creature) Spend(Reading);
    }

    /// <summary>What he owns by now.</summary>
    public static void LookRound()
    {
        var save = LocalSave.Instance;
        foreach (var house in save.BuildDataList.Values) if (house.Level > 0) See("house", house.BuildType, id => Tell("Tribe_" + id));
        foreach (var talent in save.TalentDataList.Values) if (talent.Point > 0) See("talent", talent.GroupID, id => Tell("天赋名称" + id));
        foreach (var piece in save.GetHaveEquips(false)) if (piece.Position >= 0) See("piece", (int)piece.EquipID / 100, id => Tell($"装备名称{id}01"));
        var pets = save.GetGameRunData().BabyList;
        for (int i = 0; i < pets.GetSize(); i++) See("pet", pets[i].BabyID, id => Tell(TableTool.LocalModelManager.Instance.Character_Baby.GetCharBabyList().Find(row => row.BabyID == id)?.Name ?? ""));
    }

    static string Tell(string text) => LanguageManager.GetLanguageByTID(text);
}
