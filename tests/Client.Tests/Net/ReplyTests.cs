using System;
using ClientLogic;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.Logic;
using ClientLogic.NetPacket;
using ClientNet.Network;
using static ClientLogic.NetPacket.GAME_PACKET_LIST;
using static ClientLogic.NetPacket.PDWorldClientToClientSC.CMD_DEFINE;

/// <summary>What the server says changes the player's records here.</summary>
public sealed class ReplyTests : IDisposable
{
    readonly Errors errors = new();
    readonly LogicClient client = LogicClient.GetSingleton();
    DPlayerGameRunData Run => client.GetMainPlayer().GetGameRunData();
    ItemLogic Items => client.GetLogicBox().GetLogic<ItemLogic>(2);

    public ReplyTests()
    {
        Host.Reset();
        new GameObject("Hold").AddComponent<HoldManager>();
        client.OnLeaveScene(1);
        Run.CleanUp();
    }

    public void Dispose()
    {
        Host.Reset();
        errors.Dispose();
    }

    void Receive<T>(GAME_PACKET_LIST id, Action<T> fill) where T : IPacket
    {
        var packet = PacketPool.GetSingleton().NewPacket((ushort)id)!;
        fill((T)packet.Data);
        Assert.Equal(0, client.GetLogicBox().DoEvent((uint)id, packet, null));
        packet.QuickDispose();
    }

    void Reply(PDWorldClientToClientSC.CMD_DEFINE cmd, params long[] args) => Receive<PDWorldClientToClientSC>(PE_WORLD_CLIENT_TO_CLIENT_SC, b =>
    {
        b.Cmd = (int)cmd;
        for (byte i = 0; i < args.Length; i++) b.SetArg_INT64(i, args[i]);
    });

    [Fact]
    public void CommandsChangeThePlayer()
    {
        Reply(CMD_UPDATE_MONEY, 3, 900);
        Assert.Equal(900, client.GetMainPlayer().GetCurrencyBox().GetAmount(3));

        Run.BuildList.Add(new BuildListInfo { BuildType = 4, Level = 1 });
        Reply(CMD_BUILD_LIST_OPTION, 0, 4, 0, 0, 0, 0, 777); // a level-up begins
        Assert.Equal(777u, Run.BuildList[0].LevelUpTime);
        Reply(CMD_BUILD_LIST_OPTION, 19, 4, 0, 0, 0, 0, 2, 800); // and ends
        Assert.Equal((2, 0u, 800u), (Run.BuildList[0].Level, Run.BuildList[0].LevelUpTime, Run.BuildList[0].UpdateTime));
        Reply(CMD_BUILD_AUTO_PRODUCT, 4, 900, 12);
        Assert.Equal(12, LocalSave.Instance.GetBuildData(4).ValueList[0]);

        Reply(CMD_BUILD_TALENT_LOCK, 2, 205);
        Reply(CMD_USE_TALENT_POINT, 0, 3, 7, 205, 8);
        Assert.Equal((3, 7, 8), (Run.TalentData[0].Point, Run.UseTalentPoint, Run.UseTalentPoint2));

        Reply(CMD_GAME_OPTION, 0, 0, 0, 0, 0, 0, 0, 0, 5); // a run's first room
        Reply(CMD_GAME_OPTION, 19, 123);
        Assert.Equal(123, Run.GetCurWeeksInfo(false).TimeList[5]);

        Reply((PDWorldClientToClientSC.CMD_DEFINE)8);
        Reply((PDWorldClientToClientSC.CMD_DEFINE)9999);
    }

    [Fact]
    public void ItemsMoveWhenTheServerSaysSo()
    {
        BOX_POS bag = new(ITEM_BOX_TYPE.IB_BAG, 4), worn = new(ITEM_BOX_TYPE.IB_EQUIP, 0);
        Receive<PDAddItem>(PE_ITEM_ADD_SC, b =>
        {
            b.BoxPos = bag;
            (b.Item.ItemGUID, b.Item.ItemID, b.Item.StackCount) = (9, 1010101, 1);
        });
        Assert.Equal(4, Items.GetItemFirstSlot((byte)ITEM_BOX_TYPE.IB_BAG, 1010101));

        Receive<PDSwapItemResult>(PE_ITEM_SWAP_RESULT_SC, b => (b.Source, b.Target) = (bag, worn));
        Assert.Null(Items.GetItem(bag));
        Assert.Equal(9ul, Items.GetItem(worn)!.ItemGUID);

        Reply(CMD_EQUIP_STAR_UP, 1, 0, 50, 2);
        Assert.Equal((50, 2), (Items.GetItem(worn)!.Exp, Items.GetItem(worn)!.Star));

        Receive<PDDeleteItemResult>(PE_ITEM_DELETE_RESULT_SC, b => b.BoxPos = worn);
        Assert.Null(Items.GetItem(worn));
        Receive<PDAddItem>(PE_ITEM_ADD_SC, b => b.BoxPos = new(7, 1)); // no such box
    }

    [Fact]
    public void MailsAndRankingsAreKept()
    {
        var mails = client.GetLogicBox().GetLogic<MailLogic>(3);
        Receive<PDMailList>(PE_MAIL_LIST_SC, b =>
        {
            b.Opt = (byte)PDMailList.OPT_LIST.INS_COMPLETE;
            b.MailList.Add(new DMailInfo { MailID = 5, ReceiverID = 1 });
        });
        Receive<PDMailList>(PE_MAIL_LIST_SC, b => (b.Opt, b.MailID) = ((byte)PDMailList.OPT_LIST.OPT_RECV_ATTACHMENT, 5));
        Assert.True(mails.AllMailInfo[5].MailFlag[(int)MAIL_FLAG_TYPE.MFT_RECEIVE_ITEM]);
        Receive<PDMailList>(PE_MAIL_LIST_SC, b => (b.Opt, b.MailID) = ((byte)PDMailList.OPT_LIST.OPT_DEL_MAIL, 5));
        Assert.Empty(mails.AllMailInfo);

        var ranks = client.GetLogicBox().GetLogic<RankLogic>(5);
        var entry = new PlayerRankClientDataBase { Level = 3 };
        entry.RankData.UniqueID = 77;
        Receive<PDPlayerRankResult>(PE_PLAYER_RANK_RESULT_SC, b =>
        {
            b.RankType = 1;
            for (int i = 0; i < 101; i++) b.RankData.Add(entry);
        });
        Assert.Equal((3, 100), (ranks.FindRankData(1, 77)!.Level, ranks.GetRank(1)!.GetSize()));
        Assert.Null(ranks.FindRankData(2, 77));
    }
}
