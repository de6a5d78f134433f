using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientLogic.Data;

/// <summary>What a player owns as he comes to a chapter, as a line of text: "level 9 slots 12 10 12 wears 1010102 1020102 talents 109 4 110 3". Pets: id, level, star.</summary>
sealed class Belongings
{
    const int Places = 8;
    /// <summary>The chapters of a round. Those of the second one follow as 13 to 24.</summary>
    public const int Round = 12;

    static readonly string road = Path.Combine(Project.Source, "../tests/Play.Tests/road.txt");
    static LocalSave Save => LocalSave.Instance;

    readonly Dictionary<string, int[]> parts = new();

    public int[] this[string part] => parts.GetValueOrDefault(part) ?? [];
    public int Levels => this["slots"].Sum() + this["stars"].Sum();
    public override string ToString() => string.Join(' ', parts.Where(part => part.Value.Length > 0).Select(part => $"{part.Key} {string.Join(' ', part.Value)}"));

    public static Belongings Read(string text)
    {
        var read = new Belongings();
        string part = "";
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (int.TryParse(word, out int number)) read.parts[part] = [.. read[part], number];
            else read.parts[part = word] = [];
        return read;
    }

    static Dictionary<int, string> Road => File.ReadLines(road).Select(line => line.Split('\t')).ToDictionary(line => int.Parse(line[0]), line => line[1]);

    /// <summary>What careful players owned when they came to a chapter, or as far before it as any did. Nothing for the first one.</summary>
    public static Belongings? On(int chapter) => Road.Where(door => door.Key <= chapter).OrderBy(door => door.Key).Select(door => Read(door.Value)).LastOrDefault();

    public static void WriteRoad(IReadOnlyDictionary<int, string> met)
    {
        var doors = Road;
        foreach (var (chapter, text) in met) doors[chapter] = text;
        File.WriteAllLines(road, doors.OrderBy(door => door.Key).Select(door => $"{door.Key}\t{door.Value}"));
    }

    /// <summary>Everything that counts in a fight, and what is left to spend.</summary>
    public static Belongings Look()
    {
        var have = new Belongings();
        var run = Save.GetGameRunData();
        var pets = Enumerable.Range(0, run.BabyList.GetSize()).Select(i => run.BabyList[i]);
        have.parts["level"] = [Save.GetLevel()];
        have.parts["slots"] = [.. Enumerable.Range(0, Places).Select(Save.GetEquipSlotLevel)];
        have.parts["stars"] = [.. Enumerable.Range(0, Places).Select(Save.GetEquipStarLevel)];
        have.parts["wears"] = [.. Save.mEquip.GetWearEquips().Select(e => e.EquipID)];
        have.parts["gems"] = [.. Save.mEquip.GetWearEquips().SelectMany(e => Enumerable.Range(0, e.OpenSoltNum).Select(i => (int)e.GemList[i])).Where(gem => gem > 0)];
        have.parts["talents"] = [.. Save.TalentDataList.Values.Where(t => t.Point > 0).SelectMany(t => new[] { t.GroupID, t.Point })];
        have.parts["buildings"] = [.. Save.BuildDataList.Values.Where(b => b.Level > 0).SelectMany(b => new[] { b.BuildType, b.Level })];
        have.parts["pets"] = [.. pets.SelectMany(pet => new[] { pet.BabyID, pet.Level, pet.Star })];
        have.parts["purse"] = [.. ((int[])[2, 3, 6, 7, 8, 9, 10]).SelectMany(slot => new[] { slot, Save.CurrencyData[slot] })];
        return have;
    }

    /// <summary>Makes an account that has just been opened the one of somebody who owns this and stands before a chapter. He still has to put on what he wears.</summary>
    public void Move(Visitor visitor, int chapter, int round, int season)
    {
        visitor.Change<Server.CharacterRecord>("Character", character => (character.Level, character.HadCape, character.HadLessons) = (this["level"][0], true, true));
        visitor.Change<PlayerEquipBoxAll>("Worn", worn =>
        {
            for (int i = 0; i < Places; i++)
            {
                worn.EquipBoxInfo.SetLevel(i, this["slots"].ElementAtOrDefault(i));
                worn.EquipBoxInfo.SetStar(i, this["stars"].ElementAtOrDefault(i));
            }
        });
        visitor.Change<DPlayerCurrencyBox>("Money", money =>
        {
            foreach (var slot in this["purse"].Chunk(2)) money.SetAmount(slot[0], slot[1]);
        });
        visitor.Change("Buildings", new ClientNet.Common.Collection.CustomArray<BuildListInfo>(16), buildings =>
        {
            foreach (var house in this["buildings"].Chunk(2)) buildings[house[0]].Level = house[1];
        });
        visitor.Change<DPlayerGameRunData>("Progress", run =>
        {
            if (round > 1)
            {
                run.AddWeeksInfo(false, round - 1);
                (run.MaxWeeks, run.CurWeeks) = (round - 1, round - 1);
            }
            var week = run.GetCurWeeksInfo(false);
            (week.CurStage, week.GetStageNum) = (chapter, chapter * 100);
            run.GetCurWeeksInfo(true).CurStage = season;
            run.TalentData.CleanUp();
            foreach (var talent in this["talents"].Chunk(2)) run.TalentData.Add(new() { TalentID = talent[0], GroupID = talent[0], Point = talent[1] });
            run.UseTalentPoint = this["talents"].Chunk(2).Sum(talent => talent[1]);
            foreach (var pet in this["pets"].Chunk(3)) run.BabyList.Add(new() { BabyID = pet[0], Level = pet[1], Star = pet[2] });
            for (int i = 0; i < 2; i++) run.BabyCombatList[i] = this["pets"].Chunk(3).ElementAtOrDefault(i)?[0] ?? -1;
        });
        visitor.Change<Server.BasketRecord>("Basket", basket => basket.Start = (uint)visitor.Now);
    }

    public string Gifts => string.Join(' ', this["wears"].Concat(this["gems"]).Select(item => $"item:{item}:1"));
}
