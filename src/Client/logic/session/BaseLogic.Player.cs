/*
 * Turns the packet that completes a login into a playable state. OnNewPlayer copies it into the
 * main player, registers that player as a scene object, fills LocalSave from it and asks for ranks
 * and mail. A reconnect logs in again and brings the packet again, so the steps have to bear being
 * repeated.
 */
using ClientLogic.NetPacket;
using TableTool;

namespace ClientLogic.Logic;

// The player arrives with everything the server keeps for it.
public sealed partial class BaseLogic
{
    void OnNewPlayer(PDNewPlayer input)
    {
        var player = GetMainPlayer();
        // Both answers must be taken before LoadData and RegisterClientObj, after which they would
        // describe the new player.
        var is_first = !player.IsValid();
        var is_known = GetObjBox().GetClientPlayer(input.ModelInfo.CharGUID) != null;

        player.LoadData(input);
        player.GetCurrencyBox().CopyFrom(input.CurrencyBox);
        player.GetKeyValueListData().CopyFrom(input.CustomData);
        var run = player.GetGameRunData();
        run.CopyFrom(input.GameRunData);
        run.BuildList.CopyFrom(input.BuildList); // they travel beside the run data
        player.SetName(input.ModelInfo.CharName.GetString());
        player.SetOrgName(player.GetName());
        GetObjBox().RegisterClientObj(player);

        var save = LocalSave.Instance;
        // The save gets its owner before this player's values are put into it.
        save.BelongTo(input.ModelInfo.CharGUID);
        if (is_first) GetGraphicInterface().OnMainPlayerFirstEnterScene();
        save.Init_equiplist();
        Mvc.Send(MainUI_UpdatePage);
        save.SetIsFirstLogin(false);
        // Leaving a scene cleans the object box, so a player who logs in again counts as unknown
        // and gets a new model. A repeated packet within the same scene does not make a second
        // one.
        if (!is_known)
        {
            GetGraphicInterface().OnNewMainPlayerModel(player);
            player.OnEnterSceneComplete();
        }

        var model = player.GetModelInfo();
        save.InitCharName(model.CharName.GetString());
        save.InitCharGUID(model.CharGUID);
        save.InitCustomData(player.GetSetting().CustomData);
        GameLogic.Hold.Guide.Init();        // how far the guides are stands there
        GameLogic.Hold.Guide.RsetGuideBattle();
        save.InitCurrencyData(player.GetCurrencyBox().Amount, -1);
        save.SetLevel(model.Level, false, false);
        save.SetExp(model.Exp);
        save.InitVigorTime(run.UpdateAddVigorTime);
        save.InitLotteryTime1(run.LotteryType1FreeTime);
        save.InitLotteryTime2(run.LotteryType2FreeTime);
        save.Rank_Request();
        save.RequestRankReward();
        save.Mail_Request();
        save.Mail.SendMail();
        save.InitBabyList(run.BabyList);
        save.InitCombatBabyList(run.BabyCombatList);
        save.InitTalentData(run);
        save.InitBuildData(run.BuildList);
        save.InitForgeInfo(run.ProcessBox.ProcessList);
        save.InitCard();
        // The stage number comes from the week info of the mode being played, elite or not.
        save.mStage.InitMaxLevel(run.GetCurWeeksInfo(run.GetRunIsElite()).StageNum, 0, false);
        save.Achieve_CountWonChapters();
        save.InitSpecialShopData();
        save.Game_TellAgain();

        Music_SelectMusic(run.MusicData.ProcessID);
        save.SetMusicSignTimer();
        save.IsCanShowNetDoing = save.EquipCanClickUp = true;       // what the last connection was asked for is never answered
        LocalModelManager.Instance.Stage_Level_chapter1.Init(run.GetRunIsElite());
        // The waiting sign goes only now, when the player and the save are filled.
        HideNetDoing();
        CInstance<BoardUIManager>.Instance.Clear();     // what the server said as it stopped
        AskForTables();
    }
}
