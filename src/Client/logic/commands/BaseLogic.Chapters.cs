using System;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using TableTool;
using static ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;
using Answer = ClientLogic.NetPacket.PDWorldClientToClientSC.CMD_DEFINE;

namespace ClientLogic.Logic;

// Chapters and the season.
public sealed partial class BaseLogic
{
    public void HallGreat_GetSectionReward(int get_reward_id, int week_id) => Command(CMD_HALLGREAT_SECTION_REWARD, get_reward_id, week_id);
    public void Item_ReportStageSuccess(int new_stage, bool is_elite) => Command(CMD_REPORT_STAGE_SUCCESS, new_stage, Flag(is_elite));
    public void Canrival_CarnivalGameReward(int index) => Command(CMD_CARNIVAL_GAME_REWARD, index);
    public void Canrival_CarnivalWeeksSwitch(int week_id, bool is_elite) => Command(CMD_CARNIVAL_WEEKS_SWITCH, week_id, Flag(is_elite));

    void RegisterChapterReplies()
    {
        Reply(Answer.CMD_REPORT_STAGE_SUCCESS, OnStageSuccess);
        Reply(Answer.CMD_HALLGREAT_SECTION_REWARD, OnSectionReward);
        Reply(Answer.CMD_CARNIVAL_GAME_REWARD, OnSeasonReward);
        Reply(Answer.CMD_CARNIVAL_GAME_UPDATE, OnNewSeason);
        Reply(Answer.CMD_CARNIVAL_WEEKS_SWITCH, OnWeekSwitch);
    }

    void OnSectionReward(PDWorldClientToClientSC input)
    {
        Run.GetWeeksInfo(false, input.GetArg(1)).GetStageNum = input.GetArg(2);
        LocalSave.Instance.Stage_GetNextEnd();
        Mvc.Send(MainUI_LayerUpdate);
    }

    void OnStageSuccess(PDWorldClientToClientSC input)
    {
        int stage = input.GetArg(0), new_week = input.GetArg(2);
        var is_elite = input.GetArg(1) == 1;
        var week = Run.GetCurWeeksInfo(is_elite);
        week.CurStage = stage;
        week.StageNum = 0;
        if (new_week > 0)
        {
            Run.AddWeeksInfo(is_elite, new_week);
            var next = Run.GetWeeksInfo(is_elite, new_week);
            next.CurStage = input.GetArg(3);
            next.GetStageNum = input.GetArg(4);
            Run.SetMaxWeeks(is_elite, new_week);
            Mvc.Send(Tribe_RedNode_Update_OnCall);
        }

        var highest = LocalModelManager.Instance.Stage_Level_stagechapter.GetMaxChapter(is_elite);
        if (is_elite)
        {
            UpdateCustomData((int)CUSTOM_DATA_LIST_DEFINE.Cur_elite_StageNum, Math.Min(highest, stage) - 1, false);
            return;
        }
        LocalSave.Instance.Stage_SetStage(stage);
        if (highest >= stage) LocalSave.Instance.mStage.FirstIn = true;
        GameLogic.Hold.BattleData.Level_CurrentStage = stage;
    }

    void OnSeasonReward(PDWorldClientToClientSC input)
    {
        Run.CarnivalGameRewardFlag[input.GetArg(0)] = true;
        Mvc.Send(Get_SeasonReward_OnCall);
        LocalSave.Instance.RedChangeAction();
        SoundManager.PlayUI(1060025);
    }

    void OnNewSeason(PDWorldClientToClientSC input)
    {
        Run.CanivalRoundNum = input.GetArg(1);
        Run.CurEliteStage = 1;
        Run.EliteStageNum = Run.GetEliteStageNum = 0;
        Run.CarnivalGameRewardFlag.CleanUp();
        Run.Caninval.CarnivalID = (ulong)input.GetArg_INT64(0);
        Run.EliteWeeks = Run.MaxWeeks;
        Mvc.Send(Get_SeasonReward_OnCall);
    }

    void OnWeekSwitch(PDWorldClientToClientSC input)
    {
        var is_elite = input.GetArg(1) == 1;
        Run.SetCurWeeks(is_elite, input.GetArg(0));
        LocalSave.Instance.InitCustomData(GetMainPlayer().GetSetting().CustomData);
        LocalSave.Instance.mStage.FirstIn = false;
        LocalSave.Instance.mStage.InitMaxLevel(Run.GetCurWeeksInfo(is_elite).StageNum, 0, false);
        LocalModelManager.Instance.Stage_Level_chapter1.Init(is_elite);
        Mvc.Send(MainUI_InitStageItem);
        Mvc.Send(Change_ZhouMu_OnCall);
    }
}
