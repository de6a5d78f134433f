using System;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using TableTool;

namespace Server;

/// <summary>Somebody who comes twice a day for two months, wins every third run of a new chapter, and uses what the camp offers.</summary>
public sealed class LifeTests : IDisposable
{
    const int Places = 8, RunsAVisit = 2, Room = 100, SeasonFire = 9;
    readonly Table table = new();
    Guest guest = null!;
    int tries;
    long spent;

    public void Dispose() => table.Dispose();

    static LocalModelManager Tables => LocalModelManager.Instance;
    Player Me => guest.Player;
    int Gold => Me.Money.GetAmount(Slot.Gold);

    void Ask(string commands)
    {
        int before = Gold;
        string answers = guest.Ask(commands);
        if (Gold < before) spent += before - Gold;
        Hear(commands, answers);
    }

    /// <summary>Nothing that is offered is refused.</summary>
    static void Hear(string asked, string answers) => Assert.False(answers.Split("; ").Any(answer => answer.StartsWith("527")), $"{asked}: {answers}");

    [Fact]
    public void TwoMonthsLeaveRoomInTheBagAndAUseForGold()
    {
        bool isLong = Environment.GetEnvironmentVariable("VODRA_TEST") == "long";
        int days = isLong ? 60 : 3;
        guest = table.Login();
        Ask("2 1 60; 2 3 100; 2 2 100; 3 0 1 0");
        guest.Leave();
        for (int day = 1; day <= days; day++)
        {
            uint morning = (table.World.Clock.Now / 86400 + 1) * 86400 + 8 * 3600;
            spent = 0;
            int found = 0;
            foreach (uint visit in (uint[])[morning, morning + 10 * 3600])
            {
                while (table.World.Clock.Now < visit) table.Wait(Math.Min(86400, visit - table.World.Clock.Now));
                guest = table.Login();
                int before = Gold;
                Camp();
                for (int run = 0; run < RunsAVisit && Me.Money.GetAmount(Slot.Keys) >= 3; run++)
                {
                    Run();
                    Camp();
                }
                found += Gold - before;
                guest.Leave();
            }
            Assert.True(Me.Bag.GetIdleNum() >= Room, $"day {day}: {Me.Bag.GetIdleNum()} free places");
            Assert.True(spent > 0 && Gold < 3 * (spent + found), $"day {day}: {spent} gold spent, {Gold} left");
        }
        if (isLong) Assert.Equal(1, Me.Progress.MaxWeeks);      // he has won the first journey
    }

    void Run()
    {
        var round = Me.Progress.GetCurWeeksInfo(false);
        int last = Tables.CarnivalWeeks.GetBeanById(Me.Progress.CurWeeks)!.MaxStage, chapter = Math.Min(round.CurStage, last), rooms = Runs.Rooms(chapter);
        bool wins = round.CurStage > last || ++tries % 3 == 0;
        int Picture(int room) => Tables.Level_main.GetAllBeans().Find(row => row.StageID == chapter && row.ChildID == room)!.ID;
        Ask($"16 7 1 -1; 16 0 1 {Picture(0)} -1 -1 0 0 {chapter}; 16 1 1 0 1");
        for (int room = 1; room <= (wins ? rooms : rooms * 2 / 3); room++) Ask($"16 0 0 {Picture(room)} 2001 1 0 0 {chapter}; wait 25; 16 1 1 {room}");
        if (wins) Ask($"16 19 1; 16 6 1; 24 {chapter + 1} 0");
        else Ask($"16 0 0 {Picture(rooms * 2 / 3 + 1)} 2001 1 0 0 {chapter}; wait 20; 16 1 0 {rooms * 2 / 3 + 1}; 16 6 1");
        if (Me.Progress.MaxWeeks > Me.Progress.CurWeeks) Ask($"44 {Me.Progress.MaxWeeks} 0");
    }

    void Camp()
    {
        var run = Me.Progress;
        var round = run.GetCurWeeksInfo(false);
        foreach (var box in Tables.Box_ChapterBox.GetCurrentList(run.CurWeeks).Where(b => b.Chapter > round.GetStageNum && b.Chapter <= round.CurStage * 100 + round.StageNum).OrderBy(b => b.Chapter).ToArray())
            Ask($"17 {box.ID} {run.CurWeeks}");
        if (Me.Now - Me.ChestGifts.Wooden >= 86400) Ask("72 0 0");
        if (Me.Now >= run.LotteryType1FreeTime + PrayerBox.Of(0, run).Time * 60L) Ask("19 0 0 0");
        foreach (var letter in Me.Mail.All.Where(m => m.HasGift && !m.MailFlag[(int)MAIL_FLAG_TYPE.MFT_RECEIVE_ITEM]).Select(m => m.MailID).ToArray())
            Hear("letter", guest.Send<PDMailOperate>(PacketId.PE_MAIL_OPERATE_CS, b => (b.MailID, b.OperateType) = (letter, 3)));
        foreach (var chest in Me.Bag.GetItemList().Where(i => i.IsValid() && Player.Kind((int)i.ItemID).PropType == 5).Select(i => (i.ItemGUID, i.StackCount)).ToArray())
            Ask($"45 {chest.ItemGUID} {Math.Min(10, chest.StackCount)} 0");
        Build();
        Wear();
        while (Merge()) { }
        Grow();
    }

    void Build()
    {
        foreach (int type in Tables.BuildList.GetAllBeans().Select(row => row.BuildType).Distinct())
        {
            var house = Me.BuildingOf(type);
            if (house.LevelUpTime > 0 && house.LevelUpTime <= Me.Now) Ask($"35 19 {type}");
            var rows = Tables.BuildList.GetBuildDictByType(type);
            if (house.LevelUpTime == 0 && rows.ContainsKey(house.Level + 1) && rows.TryGetValue(house.Level, out var row) && Me.Character.Level >= rows[0].PlayerLevel
                && row.BuildLevelUpCond.All(c => Me.BuildingLevel(c.Key) >= c.Value) && row.LevelUpConsumeSet.All(c => Me.Money.GetAmount(c.Key) >= c.Value)
                && (type != SeasonFire || Me.Progress.MaxWeeks > 0 || Me.Progress.GetWeeksMaxInfo(false).CurStage > 1)) Ask($"35 0 {type}");
        }
    }

    int[] Spare(int place) => [.. Enumerable.Range(0, Me.Bag.GetItemList().Length).Where(i => Me.Bag.Get(i) is { } item && item.IsValid() && Kind(i) is { PropType: 0, Overlying: 0 } kind && kind.Position == place)];
    Equip_equip Kind(int index) => Player.Kind((int)Me.Bag.Get(index)!.ItemID);

    void Wear()
    {
        for (int place = 0; place < Places; place++)
            foreach (int i in Spare(place))
                if (Me.Worn.EquipBoxInfo.Get(place) is var worn && (!worn!.IsValid() || Player.Kind((int)worn.ItemID).Quality < Kind(i).Quality))
                    Hear("wear", guest.Send<PDSwapItem>(PacketId.PE_ITEM_SWAP_CS, b => (b.Source, b.Target) = (new(ItemBox.Bag, (uint)i), new(ItemBox.Worn, (uint)place))));
    }

    /// <summary>Spare pieces go into one that can still become finer, as the window offers it.</summary>
    bool Merge()
    {
        if (Me.Bag.GetIdleNum() >= 2 * Room) return false;
        for (int place = 0; place < Places; place++)
        {
            var spare = Spare(place);
            foreach (int main in spare.Where(i => Kind(i).BreakNeedExp > 0))
            {
                var food = spare.Where(i => i != main && (Kind(i).Quality <= Kind(main).Quality || Kind(i).BreakNeedExp <= 0)).OrderByDescending(i => Kind(i).ExpNum).Take(4).ToArray();
                if (food.Sum(i => Kind(i).ExpNum) < Kind(main).BreakNeedExp) continue;
                Ask($"68 2 {main} {string.Join(' ', food)}");
                return true;
            }
        }
        return false;
    }

    /// <summary>The lowest place first, as long as gold and thread last.</summary>
    void Grow()
    {
        var worn = Me.Worn.EquipBoxInfo;
        while (Enumerable.Range(0, Places).Where(p => worn.Get(p)!.IsValid() && worn.GetLevel(p) < Player.Kind((int)worn.Get(p)!.ItemID).MaxLevel).OrderBy(worn.GetLevel).Select(p => (int?)p).FirstOrDefault() is { } place)
        {
            var price = Tables.Equip_Upgrade.GetBeanById(Math.Max(1, worn.GetLevel(place)))!;
            if (Gold < price.UpCoins || Me.Bag.GetItemCount((uint)Player.Kind((int)worn.Get(place)!.ItemID).UpgradeNeed) < price.UpMaterials) return;
            Ask($"31 {place} 2");
        }
    }
}
