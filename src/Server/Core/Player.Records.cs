using ClientLogic.NetPacket;

namespace Server;

// What the client gets of its player at a login.
sealed partial class Player
{
    public string Name => Character.Name.GetString();

    public void TellRecords(Frames to)
    {
        to.Add<PDGetBagResult>(PacketId.PE_GET_BAG_RESULT_SC, b => b.Bag.CopyFrom(Bag));
        to.Add<PDGetEquipBoxResult>(PacketId.PE_GET_EQUIP_BOX_RESULT_SC, b => b.EquipBox.CopyFrom(Worn));
        to.Add<PDShopItemBox>(PacketId.PE_SHOP_ITEM_BOX_SC, b => b.Box.CopyFrom(Shop));
        to.Add<PDGetVipBoxResult>(PacketId.PE_GET_VIP_BOX_RESULT_SC, b => b.VipBox.CopyFrom(Offers));
        to.Add<PDCarnivalStatusList>(PacketId.PE_CARNIVAL_STATUS_LIST_SC, b => Seasons.Fill(World, b));
        to.Answer(Reply.CMD_UPDATE_OPEN_TIME, [World.OpeningTime]);
        to.Answer(Reply.CMD_UPDATE_OFFLINE_TIME, [Times.Offline, Times.Login]);
        to.Add<PDSmithListBox>(PacketId.PE_GET_SMITH_FORMULA_SC, b => Server.Anvil.FillKept(this, b));
        to.Add<PDSmithListBox>(PacketId.PE_GET_SMITH_FORMULA_SC, b => Server.Anvil.FillAll(this, b));
        to.Answer(Reply.CMD_SEASON_TASK_REWARD, [0, SeasonTask.Day]);
        foreach (var (type, left) in DailyGames.Plays(this)) to.Answer(Reply.CMD_DAILY_GAME_REWARD, [type, left]);
        to.Add<PDNewPlayer>(PacketId.PE_NEW_PLAYER_SC, b =>
        {
            var model = b.ModelInfo;
            (model.CharGUID, model.AccountAuth, model.Level, model.Exp) = (Character.CharGUID, Character.AccountAuth, Character.Level, Character.Exp);
            model.CharName.SetString(Name);
            model.CreateUpdateFlag();
            b.CurrencyBox.CopyFrom(Money);
            b.GameRunData.CopyFrom(Progress);
            b.BuildList.CopyFrom(Buildings);
        });
        // these go into his save, which the client opens when he has come
        to.Answer(Reply.CMD_HARVEST, [Basket.Start, Basket.Gold, Basket.Threads]);
        Chests.Tell(this, to);
        Talents.TellTree(this, to);
        Server.Shows.Tell(this, to);
        // for a machine that has not seen him yet
        for (int i = 0; i < Challenges.Won; i++) to.Answer(Reply.CMD_CHALLENGE_REWARD, [TableTool.Stage_Level_activityModel.FirstChallenge + i]);
        for (int i = 0; i < Achievements.Taken.GetSize(); i++) to.Answer(Reply.CMD_ACHIEVE_REWARD, [Achievements.Taken[i]]);
    }
}
