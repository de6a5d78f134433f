using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Threading;
using Assets.Scripts.Utility;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.ObjClient;
using GameFormatters;
using Jix.Collections;
using Jix.Util;
using Utility;
using Timer = Jix.Util.Timer;

/// <summary>Queues, timers by key, geometry, texts, records and files of the library.</summary>
public sealed class ToolTests : IDisposable
{
    readonly Errors errors = new();
    readonly string folder = Directory.CreateTempSubdirectory("tools").FullName;

    public ToolTests() => Host.Reset();

    public void Dispose()
    {
        Host.Reset();
        errors.Dispose();
        Directory.Delete(folder, true);
    }

    // ---- queues and timers

    [Fact]
    public void QueuesAgreeWithASortedList()
    {
        var random = new Random(5);
        var queue = new KeyedPriorityQueue<int, string, int>();
        var heap = new BinaryHeap<int>();
        var list = new List<(int Priority, int Key)>();
        for (int key = 0; key < 2000; key++)
        {
            int priority = random.Next(50);
            if (random.Next(3) > 0 || list.Count == 0)
            {
                queue.Enqueue(key, "v" + key, priority);
                heap.Add(priority);
                list.Add((priority, key));
            }
            else if (random.Next(2) == 0)
            {
                var gone = list[random.Next(list.Count)];
                list.Remove(gone);
                Assert.True(queue.RemoveFromQueue(gone.Key) && heap.Remove(gone.Priority) && !queue.Contains(gone.Key));
            }
            else
            {
                queue.Dequeue(out int first, out int lowest);
                Assert.Equal((list.Min(one => one.Priority), lowest), (lowest, heap.Remove()));
                Assert.True(list.Remove((lowest, first)));
            }
            Assert.True(heap.Validate() && queue.Count == list.Count);
        }
        Assert.Equal(list.Select(one => one.Priority).Order(), heap);
        Assert.Equal((4, 8), (new BinaryHeap<int>().Capacity, new BinaryHeap<int> { 1, 2, 3, 4, 5 }.Capacity));
        Assert.Equal((0, 0), (new BinaryHeap<int>().Peek(), new BinaryHeap<int>().Remove()));
        Assert.Throws<InvalidOperationException>(() => new KeyedPriorityQueue<int, int, int>().Dequeue());
    }

    [Fact]
    public void AQueueTellsWhoLeads()
    {
        var queue = new KeyedPriorityQueue<string, string, int>();
        string heard = "";
        queue.onHeadChanged += (_, before, now) => heard += $"{before}>{now} ";
        queue.Enqueue("a", "A", 5);
        queue.Enqueue("b", "B", 3);
        queue.Enqueue("c", "C", 3);     // the same is not before
        queue.RemoveFromQueue("b");
        queue.Dequeue();
        queue.RemoveFromQueue("a");
        Assert.Equal(">A A>B B>C A> ", heard);
        queue.Enqueue("a", "A", 1);
        Assert.Throws<ArgumentException>(() => queue.Enqueue("a", "A", 1));
    }

    [Fact]
    public void TimersByKeyMakeUpWhatTheyMissed()
    {
        var heard = new List<string>();
        void Frames(int count, float scale = 1)
        {
            Time.Scale = scale;
            Host.Step(count);
            Time.Scale = 1;
        }
        TimerUI.Register("hut", 1, () => heard.Add("old"), () => heard.Add("replaced"));
        TimerUI.Register("hut", .5f, .25f, () => heard.Add("hut"), times: 3);
        ulong once = TimerUI.Register(.1f, late => heard.Add($"late {late:0.0}"));
        Assert.Equal((1UL, 2, "replaced"), (once, TimerUI.GetTimers(), string.Join(' ', heard)));
        bool runs = GameLogic.InGame;      // another test's battle
        Timer.Register(.1f, () => heard.Add("battle"));
        heard.Clear();
        Frames(1, 60 * 1.1f);       // one frame as long as all of them
        Assert.Equal("late 1.0 hut hut hut" + (runs ? " battle" : ""), string.Join(' ', heard));
        Assert.Equal((0, runs ? 0 : 1), (TimerUI.GetTimers(), Timer.GetTimers()));
        Timer.Unregister();
        Assert.Equal((0, false), (Timer.GetTimers(), TimerUI.Unregister("hut")));
        Assert.Throws<ArgumentOutOfRangeException>(() => TimerUI.Register(0f, () => { }, times: 0));
    }

    [Fact]
    public void AWorkerTellsTheMainThread()
    {
        var worker = new COrvexSyncThread();
        var heard = new List<string>();
        int passes = 0;
        worker.onChangeValue = (key, value) => heard.Add(key + value);
        worker.Start("x", _ => { Interlocked.Increment(ref passes); Thread.Sleep(1); }, parameter => heard.Add("end " + parameter), bLoopUpdate: true);
        Assert.True(SpinWait.SpinUntil(() => passes > 2, 10_000));
        worker.SetValue("a", 1, true);
        worker.SetValue("b", 2, true);
        worker.SetValue("c", 3, false);
        Host.Step(2);
        worker.Stop();
        worker.SetValue("a", 4, true);
        Host.Step(2);
        Assert.Equal(["b2", "a1", "end x"], heard);
        worker.Start(null, null, _ => heard.Add("nothing to do"), false);
        Assert.Equal(("nothing to do", COrvexSyncThread.State.Stop), (heard[^1], worker.ThreadState));
    }

    // ---- geometry

    static string Round(params IEnumerable<Vector3> places) => string.Join(' ', places.Select(v => $"{v.X:0.##},{v.Y:0.##},{v.Z:0.##}".Replace("-0,", "0,").Replace(",-0", ",0")));

    [Fact]
    public void Turns()
    {
        var (up, right, forward) = (Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ);
        Assert.Equal("0,0,-1 0,0,1", Round(OrvexExpand.GetRotateVector(right, up, 90), OrvexExpand.RotateVectorByAxe(90, up, right)));
        Assert.Equal("1,0,0 0,1,0 0,0,0", Round(OrvexExpand.GetAplombVector(up), OrvexExpand.GetAplombVector(forward), OrvexExpand.GetAplombVector(default)));
        Assert.Equal("0,0,1 0.38,0,0.92 0.71,0,0.71 0.92,0,0.38 1,0,0", Round(OrvexExpand.GetSectorPoint(default, forward, right, 20)));
        Assert.Equal("0,0,1 1,0,0", Round(OrvexExpand.GetSectorPoint(default, forward, right, 50)));
        Assert.Equal("1,0,0 2,0,0", Round(OrvexExpand.GetEndPointInDistance(default, right * 3, 2), OrvexExpand.GetEndPointInDistance(right * 2, right * 3, 2)));
        Assert.Equal((5, 4), (OrvexExpand.GetDisFromPointToLineXZ(new(3, 9, -4), default, forward), MathF.Round(OrvexExpand.GetDisFromPointToLineXZ(new(4, 0, 7), default, forward), 3)));
        Assert.Equal("1,0,2", Round(OrvexExpand.GetCrossLinePoint(new(1, 0, 0), new(1, 0, 9), new(0, 0, 2), new(5, 0, 2))));
        Assert.Equal((1, 2.54f), (OrvexExpand.Convert(96, OrvexExpand.DistanceUnit.Pixels, OrvexExpand.DistanceUnit.Inches), OrvexExpand.Convert(1, OrvexExpand.DistanceUnit.Inches, OrvexExpand.DistanceUnit.Centimeters)));
        Assert.All(OrvexExpand.GetRandomDirectionPoint(forward, 60, 2, 8), way => Assert.True(MathF.Abs(way.Length() - 2) < .001f && way.Z > 1.7f));
        var disc = new List<Vector3>();
        OrvexMathExpand.GetRandomPointInCycleArea(disc, right, forward, 2, 50);
        Assert.All(disc, place => Assert.True(MathF.Abs(place.Z) < .001f && Vector3.Distance(place, right) <= 2.001f));
    }

    [Fact]
    public void Curves()
    {
        var (a, b, c) = (new Vector3(0, 0, 0), new Vector3(4, 0, 0), new Vector3(4, 0, 4));
        Assert.Equal("0,0,0 2,0,0 4,0,0", Round(OrvexMathExpand.PointOnPath([a, b], 0), OrvexMathExpand.PointOnPath([a, b], .5f), OrvexMathExpand.PointOnPath([a, b], 1)));
        Assert.Equal(Round(c, a, b, c, a, b), Round(OrvexMathExpand.PathControlPointGenerator([a, b, c, a])));
        Assert.Equal((4, 1, -1), (MathF.Round(OrvexMathExpand.PathLength([a, b]), 3), OrvexMathExpand.SimpleSin(.5f), OrvexMathExpand.SimpleSin(-.5f)));
    }

    [Fact]
    public void WhatTouchesWhatOnTheGround()
    {
        var square = new Vector3[] { new(0, 0, 0), new(1, 0, 0), new(1, 0, 1), new(0, 0, 1) };
        bool In(float x, float z, float r) => r == 0 ? OrvexMathExpand.IsInRect(new(x, 9, z), square[0], square[1], square[2], square[3])
            : OrvexMathExpand.CycleInRect(new(x, 0, z), r, square[0], square[1], square[2], square[3]);
        Assert.Equal([true, true, false, true, false, true], [In(.5f, .5f, 0), In(1, .5f, 0), In(1.5f, .5f, 0), In(1.5f, .5f, .6f), In(1.5f, 1.5f, .6f), In(1.4f, 1.4f, .6f)]);

        // a sector of 60 degrees to the front: by the middle, by the tangents, by the sides
        (float X, float Z, float Angle, string Touches)[] cases = [(0, 5, 60, "yes yes yes"), (5, 0, 60, "no no no"), (5, 0, 360, "yes yes yes"), (2, 2.6f, 60, "no yes yes"), (0, 6, 60, "no no no"), (0, -3, 60, "no no no")];
        foreach (var (x, z, angle, touches) in cases)
            Assert.Equal(touches, string.Join(' ', new[]
            {
                OrvexMathExpand.CycleInSectorAreaXZSimple(new(x, 0, z), 1, default, Vector3.UnitZ, 4.5f, angle), OrvexMathExpand.CycleInSectorAreaXZ(new(x, 0, z), 1, default, Vector3.UnitZ, 4.5f, angle),
                TransformTool.CycleInSector(new(x, 0, z), 1, default, Vector3.UnitZ, 4.5f, angle),
            }.Select(yes => yes ? "yes" : "no")));
        Assert.True(OrvexMathExpand.CheckPosInRect(new(0, 0, 1), default, Quaternion.Identity, 2, 0, 0) && !OrvexMathExpand.CheckPosInRect(new(0, 0, 1), default, Quaternion.Identity, 2, 2, 0));
        Assert.True(TransformTool.TwoCycleIsCross(0, 0, 1, 2, 0, 1) && !TransformTool.PosCompare(default, new(.2f, 0, 0)) && TransformTool.PosCompare(default, new(.05f, 0, 0)));
    }

    // ---- texts and files

    [Fact]
    public void TextsAreCut()
    {
        Assert.Equal(["a#b", "d"], StringToolkit.Split("a#b,#c,d", StringToolkit.separator2));
        Assert.Equal(["a"], StringToolkit.Split("a,,b", StringToolkit.separator2));
        Assert.Equal(["x\r", "y"], StringToolkit.SplitByLine("x\r\ny"));
        Assert.Equal("k=w", string.Join(' ', StringToolkit.SplitDictionary(" k = v\nk=w\n#c=d")!.Select(one => one.Key + "=" + one.Value)));
        Assert.Equal(["a", ""], StringToolkit.SplitArray("a,//b,,#c", StringToolkit.separator2)!);
        Assert.Equal(["a b", "c"], StringToolkit.SplitConfigs("a\t\tb\n#x\nc")!.Select(row => string.Join(' ', row)));
        Assert.Equal([("B", "bold"), ("I", "so")], StringToolkit.ParseSymbol("x[B]bold[/]y[?][I]so[/]", ["B", "I"]));
        Assert.Equal([("", "plain [B]")], StringToolkit.ParseSymbol("plain [B]", ["B"]));
        (string Text, bool Letter, bool GB, bool GBK, bool Big5)[] cases = [("中", true, true, true, true), ("a", false, false, false, false), ("鎔", true, false, true, true), ("ß", false, false, false, false)];
        foreach (var one in cases) Assert.Equal(one, (one.Text, StringToolkit.IsChineseLetter(one.Text, 0), StringToolkit.IsGBCode(one.Text), StringToolkit.IsGBKCode(one.Text), StringToolkit.IsBig5Code(one.Text)));
        Assert.True(StringToolkit.IsOnlyContainsChinese("中文") && !StringToolkit.IsOnlyContainsChinese("中x") && StringToolkit.WordsIScn("x中") && !StringToolkit.IsChina("x"));

        string file = Path.Combine(folder, "table.txt");
        File.WriteAllText(file, "id\tname\r\n#note\r\n\r\n1\t中\r\n", System.Text.Encoding.Unicode);
        TxtBuilder.Load(file, true);
        TxtBuilder.Export();
        Assert.Equal("id\tname\t|1\t中\t|", File.ReadAllText(file).ReplaceLineEndings("|"));
        Assert.Equal(0xFF, File.ReadAllBytes(file)[0]);
    }

    public sealed class Hut : XmlDataItem { public string Name = ""; }

    [Fact]
    public void ObjectsGoIntoTextsAndFiles()
    {
        string file = Path.Combine(folder, "huts.xml");
        List<Hut> huts = [new() { ID = 1, Name = "wood" }, new() { ID = 2, Name = "stone" }], read = [new()];
        XmlSaveLoad.LoadXmlList(file, read);
        Assert.Empty(read);
        XmlSaveLoad.SaveXmlList(file, huts, hut => hut.ID != 2);
        Assert.False(File.Exists(file));
        XmlSaveLoad.SaveXmlList(file, huts);
        XmlSaveLoad.SaveXmlList(file, [new Hut { ID = 2, Name = "brick" }]);
        XmlSaveLoad.LoadXmlList(file, read);
        Assert.Equal("wood brick", string.Join(' ', read.Select(hut => hut.Name)));
        File.WriteAllText(file, "<cut");
        XmlSaveLoad.SaveXmlList(file, huts);
        Assert.Equal("<cut", File.ReadAllText(file + ".bad"));
        Assert.Equal("wood", XmlSaveLoad.ConvertTo([huts[0], huts[1], new() { ID = 1 }])[1].Name);

        Assert.Equal("stone", SDerializeToolkit.DeserializeStringToObject<Hut>(SDerializeToolkit.SerializeToString(huts[1]))!.Name);
        SDerializeToolkit.SerializeToFile(file, huts[0]);
        Assert.Equal("wood", SDerializeToolkit.DeserializeToObject<Hut>(file)!.Name);
        Assert.Equal("SerializeToFile error : none", Assert.Throws<ArgumentException>(() => SDerializeToolkit.DeserializeToObject<Hut>("none")).Message);

        var map = new SerializableDictionaryInt { { 1, 10 }, { 2, 20 } };
        map.Insert(0, 5, 50);
        map[7] = 70;
        Assert.Equal((1, 0, 0), (map.Remove(1), map[1], map[7]));
        Assert.Equal("5:50 2:20", string.Join(' ', map.Select(one => $"{one.Key}:{one.Value}")));
        Assert.Equal("5 is contains!", Assert.Throws<ArgumentException>(() => map.Add(5, 1)).Message);
    }

    // ---- records

    [Fact]
    public void AGuildKnowsItsOfficers()
    {
        var guild = new DGuild();
        var member = new GUILD_MEMBER { CharGUID = 7, Position = (byte)GUILD_POSITION.GUILD_MANAGE2 };
        guild.OnCreate(1, 3, "Bells", 5, member);
        Assert.Equal((7UL, (byte)1, null), (guild.GetMember(7)!.CharGUID, guild.MemberNum, guild.GetMember(ulong.MaxValue)));
        guild.UpdateOfficer(member);
        Assert.Equal(7UL, guild.Manager2);
        member.Position = (byte)GUILD_POSITION.GUILD_MANAGE5;
        guild.UpdateOfficer(member);
        Assert.Equal((ulong.MaxValue, 7UL, 7UL, ulong.MaxValue), (guild.Manager2, guild.Manager5, guild.GetOfficer(7), guild.GetOfficer(4)));
        guild.AddBuildExp(0, -5);
        guild.AddBuildExp(4, 5);
        Assert.Equal((0, (ushort)1), (guild.GetBuildData(0).Exp, guild.GetGuildLevel()));
        Assert.True(new RedPacketInfo().Equals(new RedPacketInfo()) && !new RedPacketInfo { CharGUID = 1, Num = 1, Price = 1 }.Equals(new RedPacketInfo()));
    }

    [Fact]
    public void QuestsAreCounted()
    {
        var quest = new DBQuest { QuestID = 12 };
        quest.Flag[2] = 3;
        Assert.Equal((true, 8), (quest.UpdateFlag(2, 5, -1, false), quest.Flag[2]));
        Assert.Equal((false, true, false, 5), (quest.UpdateFlag(2, 5, 4, true), quest.UpdateFlag(2, 5, 8, true), quest.UpdateFlag(7, 1, -1, true), quest.Flag[2]));

        var box = new DPlayerQuestBox();
        for (ushort id = 1; id <= 50; id++) box.AcceptQuest(new() { QuestID = id });
        Assert.Equal((false, false), (box.CanAccept(12), box.CanAccept(60)));
        box.AbandonQuest(quest, false, true);
        box.AbandonQuest(quest, false, true);
        Assert.Equal((true, 2, null), (box.CanAccept(60), box.GetDaysQuestDayTimes(12), box.GetDoingQuest(12)));
        box.SetDoneFlag(6144, true);
        box.SubmitQuest(3);
        Assert.Equal((false, true), (box.IsDone(6144), box.IsDone(3)));
        var update = new QuestUpdateInfo { QuestID = 3, DoneFlag = 0 };
        update.Doing.QuestID = 60;
        box.RemoveQuestDoneFlag(4);
        box.QuestUpdateInfo_Update(update);
        Assert.False(box.IsDone(3));
        box.UpdateRepeatTimes(0, 12, 4, 9);
        box.ResetRepeatTimes(0);
        box.ResetRepeatTimes(1);
        Assert.Equal("12 1 9,65535 0 0", $"{box.GetRepeatQuest(0)},{box.GetRepeatQuest(1)}");
    }

    [Fact]
    public void ValuesFollowTheirChanges()
    {
        const int Life = (int)PropertyType.MAX_HP;
        var (values, box) = (new PropertyLogicBox(), new PropertyUpdaterBox());
        box.Create(values);
        box.GetUpdater(Life).RegisterProperty(Life, 100);
        int Now()
        {
            box.SetUpdateFlag(Life);
            box.FlushAll();
            return values.GetPropValue(Life);
        }
        Assert.Equal(100, Now());
        box.RegisterUpdate(Life, 50, OPT_SIGN.OS_ADD_RATE, PROPERTY_UPDATE_SRC_TYPE.PUST_EQIUP, 1, 0);
        int place = box.RegisterUpdate(Life, 20, OPT_SIGN.OS_ADD, PROPERTY_UPDATE_SRC_TYPE.PUST_SKILL, 2, 0, duration_tick: 1000);
        Assert.Equal((1, 180), (place, Now()));       // additions come first
        box.HeartBeat(uint.MaxValue);
        Assert.Equal(150, Now());
        Assert.Equal(1, box.RegisterUpdate(Life, (_, value) => -value, OPT_SIGN.OS_FUNC0, PROPERTY_UPDATE_SRC_TYPE.PUST_APPEND, 3, 0));
        Assert.Equal(0, Now());
        box.UnRegisterPropertyUpdate(PROPERTY_UPDATE_SRC_TYPE.PUST_APPEND, 3);
        Assert.Equal(150, Now());
    }

    [Fact]
    public void AnItemAnswersFromItsRow()
    {
        var none = new ClientItem();
        Assert.Equal((255, 0, uint.MaxValue, false, ""), (none.GetItemType(), none.GetEquipSlot(), none.GetItemID(), none.IsStack(), none.GetName()));
        Assert.Equal((3, false), (new ClientItem(new DItem { ItemGUID = 1, StackCount = 3 }).GetStackNum(), new ClientItem(new DItem()).IsValid()));
        var cape = GameTables.Registry.GetRow("Equip_equip", 1030102);
        bool Fits(byte quality, int level) => ClientItem.IsMatchItem(cape, cape.GetByte("Type", 255), 255, 255, quality, 255, level, 255);
        Assert.Equal((true, true, false, false), (Fits(255, -1), Fits(2, -1), Fits(3, -1), Fits(2, 1)));
    }
}
