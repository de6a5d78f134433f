using System;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.ObjClient;

/// <summary>Records that do more than travel.</summary>
public sealed class RecordTests : IDisposable
{
    readonly Errors errors = new();
    public void Dispose() => errors.Dispose();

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
        Assert.Equal((255, 0, uint.MaxValue, false, ""), (none.GetBoxType(), none.GetEquipSlot(), none.GetItemID(), none.IsStack(), none.GetName()));
        Assert.Equal((3, false), (new ClientItem(new DItem { ItemGUID = 1, StackCount = 3 }).GetStackNum(), new ClientItem(new DItem()).IsValid()));
        var cape = GameTables.Registry.GetRow("Equip_equip", 1030102);
        bool Fits(byte quality, int level) => ClientItem.IsMatchItem(cape, cape.GetByte("Type", 255), 255, 255, quality, 255, level, 255);
        Assert.Equal((true, true, false, false), (Fits(255, -1), Fits(2, -1), Fits(3, -1), Fits(2, 1)));
    }
}
