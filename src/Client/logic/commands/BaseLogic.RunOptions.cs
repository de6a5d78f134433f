using System;
using System.Collections.Generic;
using ClientLogic.NetPacket;
using static ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;

namespace ClientLogic.Logic;

/// <summary>What a run tells the server.</summary>
public enum GAME_BEHAVIOR_TYPE
{
    GAME_BEHAVIOR_START_GAME, GAME_BEHAVIOR_END_GAME, GAME_BEHAVIOR_ANGEL, GAME_BEHAVIOR_DEMON, GAME_BEHAVIOR_RELIVE,
    GAME_BEHAVIOR_LUCK_TURNTABLE, GAME_BEHAVIOR_GET_REWARD, GAME_BEHAVIOR_PRE_STAR_GAME, GAME_BEHAVIOR_END_GAME_FINAL,
    GAME_BEHAVIOR_GET_REWARD_PICKUP, GAME_BEHAVIOR_RANDOM_DOOR, GAME_BEHAVIOR_RAND_GOD, GAME_BEHAVIOR_ENTER_DOOR,
    GAME_BEHAVIOR_OBLATION, GAME_BEHAVIOR_MYSTIC_SHOP_ITEM_ID, GAME_BEHAVIOR_MYSTIC_SHOP_BUY_ITEM,
    GAME_BEHAVIOR_OBLATION_DEDUCTION, GAME_BEHAVIOR_NOT_GET_OBLATION, GAME_BEHAVIOR_GOD_SPRING_OBLATION, GAME_BEHAVIOR_STAGE_END_TIME,
    GAME_BEHAVIOR_FIRST_SHOP, GAME_BEHAVIOR_REWARD_TURN,
}

// The course of a run. The server answers with the same option; a run begins only with the answer to its pre-start.
public sealed partial class BaseLogic
{
    /// <summary>What the server was asked to sell, until it answers: the line may break meanwhile.</summary>
    readonly List<long[]> asked = new();
    static bool IsSale(GAME_BEHAVIOR_TYPE option) => option is GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_MYSTIC_SHOP_BUY_ITEM or GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_OBLATION_DEDUCTION
        or GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_GOD_SPRING_OBLATION or GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_FIRST_SHOP or GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_RELIVE;
    /// <summary>It may be paid for; the price is taken once.</summary>
    public void Game_AskAgain() { foreach (var sale in asked) Command(CMD_GAME_OPTION, sale); }
    public void Game_ForgetAsked() => asked.Clear();

    /// <summary>Sends an option with seven numbers, and perhaps one more; those not given are -1.</summary>
    void Option(GAME_BEHAVIOR_TYPE option, params ReadOnlySpan<long> args)
    {
        Span<long> all = stackalloc long[Math.Max(8, args.Length + 1)];
        all.Fill(-1);
        all[0] = (int)option;
        args.CopyTo(all[1..]);
        if (IsSale(option)) asked.Add(all.ToArray());
        Command(CMD_GAME_OPTION, all);
    }

    public void GamePreStartGame(bool is_modifyKey, long target_guid) =>
        Command(CMD_GAME_OPTION, (int)GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_PRE_STAR_GAME, Flag(is_modifyKey), target_guid);

    public void Game_StartGame(int is_first, int scene_id, int room_id, int room_config_key, int elite, int skill_reward_factor, int stage_id) =>
        Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_START_GAME, is_first, scene_id, room_id, room_config_key, elite, skill_reward_factor, stage_id);

    /// <summary>Ends a room. The hero's gains count for what the server gives, and the time that he has played for his records.</summary>
    public void Game_EndGame(int is_win, int stage_num, int init_map)
    {
        var hero = GameLogic.Self ? GameLogic.Self.m_EntityData.attribute : null;
        Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_END_GAME, is_win, stage_num, init_map, Share(hero?.GainStonePercent.Value),
            Share(hero?.GainTalentPercent.Value), Share(hero?.GainAnimalPercent.Value), Share(hero?.GainOblationPercent.Value), GameLogic.Hold.BattleData.GetGameTime());
    }

    static long Share(float? value) => (long)((value ?? 0) * 10000);

    /// <summary>Asks for another life. By its number the server knows one that is paid for, but whose answer was lost.</summary>
    public void Game_Relive(int section, int child_section) => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_RELIVE, section, child_section, GameLogic.Hold.BattleData.Memory.revives + 1);
    /// <summary>What an event of the room has brought. The server knows what it may bring.</summary>
    public void Game_LuckTurntable(TurnTableType prize, int number, int value) => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_LUCK_TURNTABLE, (int)prize, number, value);
    /// <summary>Asks where a wheel will stop.</summary>
    public void Game_SpinTurntable() => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_LUCK_TURNTABLE);
    public void Game_EndGameGetReward(int map_id) => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_GET_REWARD, map_id);
    public void Game_GameLeaveGame() => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_END_GAME_FINAL);
    public void Game_ReRandomDoor(int door_param0, int doop_param1) => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_RANDOM_DOOR, door_param0, doop_param1);
    public void Game_GameBuyMysticShopID(int elite, int cur_stage, int shop_id1, int shop_id2, int shop_id3) =>
        Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_MYSTIC_SHOP_ITEM_ID, elite, cur_stage, shop_id1, shop_id2, shop_id3);
    /// <summary>Tells the server with a price that what it confirms twice is given once.</summary>
    public const int GivesOnce = 1;
    public void Game_GameBuyMysticShop(int shop_id) => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_MYSTIC_SHOP_BUY_ITEM, shop_id, -1, GivesOnce);
    public void Game_OblationDeduct(int deduct_id, int deduct_money) => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_OBLATION_DEDUCTION, deduct_id, deduct_money, GivesOnce);
    public void Game_IsAllowGetOblation(bool is_get) => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_NOT_GET_OBLATION, Flag(is_get));
    public void Game_SpringBuyItem(int deduct_id, int sub_price_id) => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_GOD_SPRING_OBLATION, deduct_id, sub_price_id, GivesOnce);
    public void Game_FirstShopBuy(int id) => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_FIRST_SHOP, id, -1, GivesOnce);
    /// <summary>Asks what the drum behind the boss brings, and pays for it.</summary>
    public void Game_RewardTurn() => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_REWARD_TURN);
    public void Game_GameStageEndTime(int time) => Option(GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_STAGE_END_TIME, time);

    void OnGameOption(PDWorldClientToClientSC input)
    {
        var run = GetMainPlayer().GetGameRunData();
        switch ((GAME_BEHAVIOR_TYPE)input.GetArg(0))
        {
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_START_GAME:
                run.RunIsElite = input.GetArg(5);
                if (run.GetCurWeeks(run.GetRunIsElite()) == 0) run.AddWeeksInfo(run.GetRunIsElite(), 0);
                run.RunStage = input.GetArg(8);
                if (input.GetArg(9) <= 0) break;
                GetMainPlayer().GetSetting().CustomData[(int)GameCommon.CUSTOM_DATA_LIST_DEFINE.Run_Number] = input.GetArg(9);
                LocalSave.Instance.BattleIn_SetNumber(input.GetArg(9));
                break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_END_GAME: OnEndGame(input); break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_RELIVE: Mvc.Send(BattleReborn_Reborn_OnCall); break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_PRE_STAR_GAME:
                GameLogic.nRandom.setSeed(RunLuck.Seed = input.GetArg(8));
                LocalSave.Instance.BattleIn_PaidRevives = Math.Max(0, input.GetArg(2));
                m_LockStepLogic.StartLogic();
                GameLogic.PlayBattle_Main(input.GetArg(1) == 1);
                break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_END_GAME_FINAL: run.RunIsElite = 0; break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_LUCK_TURNTABLE: WheelCtrl.StopAt(input.GetArg(1), input.GetArg(2)); break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_REWARD_TURN: WheelCtrl.StopAt(Array.IndexOf(EventRewardTurnUICtrl.types, (TurnTableType)input.GetArg(1)), 0); break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_GET_REWARD:
                LocalSave.Instance.Game_HeardResult();
                Mvc.Send(GameOverModuleMediator.Earned, new long[] { input.GetArg(1), input.GetArg(2), input.GetArg(3) });
                break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_RANDOM_DOOR: Mvc.Send(BattleRefreshDoor_OnCall); break;
            // what was paid for comes, whether its window is still open or not
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_MYSTIC_SHOP_BUY_ITEM:
                BlackItemOnectrl.Grant(input.GetArg(1));
                Mvc.Send(Shop_Buy_OnCall);
                break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_OBLATION_DEDUCTION:
                GodWishItemctrl.Grant(input.GetArg(1));
                SkillItemCtrl.Paid(input.GetArg(1));
                Mvc.Send(BattleRefreshOblationGodWish_OnCall, input.GetArg(1));
                break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_GOD_SPRING_OBLATION:
                GodSpringItemctrl.Grant(input.GetArg(1), input.GetArg(2));
                Mvc.Send(GodSpringBuy_OnCall, input.GetArg(1), skillLevel: input.GetArg(2));
                break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_FIRST_SHOP: FirstItemOnectrl.Buy(input.GetArg(1)); break;
            case GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_STAGE_END_TIME:
                var times = run.GetCurWeeksInfo(run.GetRunIsElite()).TimeList;
                LocalSave.Instance.ShowNewRecord = times[run.RunStage] > 0;
                LocalSave.Instance.LastRecordTime = times[run.RunStage] = input.GetArg(1);
                break;
        }
        if (!IsSale((GAME_BEHAVIOR_TYPE)input.GetArg(0))) return;
        Game_ForgetAsked();
        LocalSave.Instance.Write(LocalSave.EThreadWriteType.eBattle);       // the server sells it once
    }

    void OnEndGame(PDWorldClientToClientSC input)
    {
        var run = GetMainPlayer().GetGameRunData();
        int stage_num = input.GetArg(8), temp_stage_num = input.GetArg(9);
        run.PreRewardData.CleanUp();
        run.TempStageNum = temp_stage_num;
        run.FirstDurationTime = input.GetArg(11);
        if (GetMainPlayer().GetSetting().CustomData[(int)GameCommon.CUSTOM_DATA_LIST_DEFINE.GameIsWin] == 1 && run.FirstDurationTime > 0)
            Game_GameStageEndTime(run.FirstDurationTime);
        if (input.GetArg(1) != 1 || temp_stage_num <= 0) return;
        // no answer carries the season's progress
        if (input.GetArg(10) == 1 && TableTool.LocalModelManager.Instance.Stage_Level_stagechapter.GetBeanByChapter(run.RunStage) is { } chapter
            && temp_stage_num >= chapter.ArgsOpen) run.CurEliteStage = Math.Max(run.CurEliteStage, run.RunStage + 1);
        if (stage_num < 0) return;
        run.GetCurWeeksInfo(input.GetArg(10) == 1).StageNum = stage_num;
        LocalSave.Instance.mStage.InitMaxLevel(stage_num, 0, false);
    }
}
