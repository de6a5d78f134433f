using System;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using ClientNet.Common;
using TableTool;
using static ClientLogic.NetPacket.PDWorldClientToClientSC.CMD_DEFINE;

namespace ClientLogic.Logic;

// What the server answers and tells. Each reply has a number of its own; nothing ties it to a request.
public sealed partial class BaseLogic
{
    readonly Action<PDWorldClientToClientSC>?[] replies = new Action<PDWorldClientToClientSC>?[(int)Enum.GetValues<PDWorldClientToClientSC.CMD_DEFINE>()[^1] + 1];
    readonly Throttle redDots = new(1, () => LocalSave.Instance.RedChangeAction());
    readonly Throttle slotLevels = new(0.5f, () =>
    {
        Mvc.Send("Update_Equip_Level_Info");
        LocalSave.Instance.RedChangeAction();
        Mvc.Send("MainUI_EquipRedCountUpdate");
    });
    readonly Throttle slotStars = new(1, TellStars);
    int m_FristOpenTime = -1, m_OfflineTime;
    byte m_RefundFlag;

    public int GetFirstOpenTime() => m_FristOpenTime;
    public void SetFirstOpenTime(int time) => m_FristOpenTime = time;
    public float GetOfflineTime() => m_OfflineTime;
    public void SetOfflineTime(int seconds, uint login) => (m_OfflineTime, m_LoginTime) = (seconds, login);
    public byte GetRefundFlag() => m_RefundFlag;

    /// <summary>Names the handler of a reply number. One without is a notification of that name, which a window can hear.</summary>
    void Reply(PDWorldClientToClientSC.CMD_DEFINE cmd, Action<PDWorldClientToClientSC> handler) => replies[(int)cmd] = handler;

    void WorldClientToClient_OnResult(PDWorldClientToClientSC input)
    {
        if ((uint)input.Cmd >= (uint)replies.Length) return;
        if (replies[input.Cmd] is { } handler) handler(input);
        else Mvc.Send(((PDWorldClientToClientSC.CMD_DEFINE)input.Cmd).ToString(), input);
    }

    DPlayerGameRunData Run => GetMainPlayer().GetGameRunData();
    ItemLogic Items => m_CurLogicClient.GetLogicBox().GetLogic<ItemLogic>(ItemLogic.GetLogicType());
    DItemBox EquipBox => Items.GetPlayerEquipBox().EquipBoxInfo;

    void RegisterPlayerReplies()
    {
        Reply(CMD_GAME_OPTION, OnGameOption);
        Reply(CMD_AI_BEHAVIOR, input => GameLogic.Release.Entity.DoServerAIEvent(input));
        Reply(CMD_UPDATE_CUSTOM_DATA, UpdateCustomDataResult);
        Reply(CMD_RE_CHAR_NAME, OnReCharName);
        Reply(CMD_UPDATE_MONEY, OnUpdateMoney);
        Reply(CMD_UPDATE_PLAYER_LEVEL, b => SetLevel(b.GetArg(0), false));
        Reply(CMD_UPDATE_PLAEYR_EXP, OnUpdateExp);
        Reply(CMD_UPDATE_COMMON_FLAG, b => GetMainPlayer().GetSetting().CommonFlag[b.GetArg(0)] = b.GetArg(1) == 1);
        Reply(CMD_UPDATE_USER_GUIDE_LIST, OnUpdateUserGuide);
        Reply(CMD_UPDATE_PLAEYR_KEY_VALUELIST_DATA, OnUpdateKeyValue);
        Reply(CMD_UPDATE_OPEN_TIME, b => SetFirstOpenTime(b.GetArg(0)));
        Reply(CMD_UPDATE_OFFLINE_TIME, b => SetOfflineTime(b.GetArg(0), (uint)b.GetArg(1)));
        Reply(CMD_GET_OFFLINE_REWARD, b =>
        {
            m_OfflineTime = b.GetArg(0);
            OffLineUICtrl.Found(Items.GetNoticeItem(0).ClientItemList);
        });
        Reply(CMD_AUTO_ADD_VIGOR, b => LocalSave.Instance.InitVigorTime(Run.UpdateAddVigorTime = b.GetArg_Time(0)));
        Reply(CMD_UPDATE_GIVE_RANK_REWARD, OnRankReward);
        Reply(CMD_EQUIP_STAGE_UP, b => Mvc.Send("Equip_Combine_OnCall", b.GetArg(2)));
        Reply(CMD_ACHIEVE_REWARD, b => LocalSave.Instance.Achieve_SetGot(b.GetArg(0)));
        Reply(CMD_CHALLENGE_REWARD, b => LocalSave.Instance.Challenge_OnReward(b.GetArg(0)));
        Reply(CMD_DAILY_GAME_REWARD, b => LocalSave.Instance.SetActiveCount(b.GetArg(0), b.GetArg(1)));
        Reply(CMD_SEASON_TASK_REWARD, b => AdventureTaskMgr.Told(b.GetArg(0), b.GetArg(1)));
        Reply(CMD_WATCH_SHOW, OnWatchShow);
        Reply(CMD_QUERY_REFUND, b => SetRefund((byte)b.GetArg(0)));
        Reply(CMD_GET_REFUND_REWARD, _ => SetRefund(1));
        Reply(CMD_CHARGE_RESULT, b => GetGraphicInterface().OnChargeResult(b));
    }

    void OnReCharName(PDWorldClientToClientSC input)
    {
        var player = GetMainPlayer();
        var name = input.StrArg.GetString().Trim('\0');
        player.SetName(name);
        player.SetOrgName(name);
        player.GetModelInfo().CharName.SetString(name);
        LocalSave.Instance.InitCharName(name);
        Mvc.Send("Update_CharName_Change_Success");
        GetGraphicInterface().OnUpdateMainPlayerCharName();
    }

    void OnUpdateMoney(PDWorldClientToClientSC input)
    {
        var type = input.GetArg(0);
        var box = GetMainPlayer().GetCurrencyBox();
        box.SetAmount(type, input.GetArg(1));
        LocalSave.Instance.InitCurrencyData(box.Amount, type);
        redDots.Ask();
        Mvc.Send("CurrencyNum_Change_OnCall", type);
    }

    void SetLevel(int level, bool showLevelUp)
    {
        GetMainPlayer().GetModelInfo().Level = level;
        LocalSave.Instance.SetLevel(level, false, showLevelUp);
    }

    void OnUpdateExp(PDWorldClientToClientSC input)
    {
        int exp = input.GetArg(0), level = input.GetArg(1);
        GetMainPlayer().GetModelInfo().Exp = exp;
        SetLevel(level, true);
        LocalSave.Instance.SetExp(exp);
        Run.TotalTalentPoint = input.GetArg(2);
        Mvc.Send("PUB_UI_UPDATE_CURRENCY");
        Mvc.Send("Player_ExpNum_Change_OnCall");
        GetGraphicInterface().OnLevelUp(level);
    }

    void OnUpdateUserGuide(PDWorldClientToClientSC input)
    {
        var list = GetMainPlayer().GetSetting().UserGuideList;
        var entry = new DKeyValue { Key = input.GetArg(0), Value = input.GetArg(1) };
        var index = list.Find(entry);
        if (index < 0) list.Add(entry);
        else list[index].Value = entry.Value;
    }

    void OnUpdateKeyValue(PDWorldClientToClientSC input)
    {
        var keys = GetMainPlayer().GetKeyValueListData().DataList[input.GetArg(0)].KeyList;
        var index = input.GetArg(4);
        if ((uint)index >= (uint)keys.GetMaxNum()) return;
        keys[index].Key = input.GetArg(1);
        keys[index].ValueList.Set((byte)input.GetArg(2), input.GetArg(3));
    }

    void OnRankReward(PDWorldClientToClientSC input)
    {
        LocalSave.Instance.SetMRankIdx(input.GetArg(1));
        LocalSave.Instance.RequestRankReward();
        Mvc.Send("Get_Rank_Reward");
    }

    void SetRefund(byte flag)
    {
        m_RefundFlag = flag;
        Mvc.Send("Update_ReturnReward_Flag_OnCall", (int)flag);
    }

    // ---- chapters and carnivals

    void RegisterChapterReplies()
    {
        Reply(CMD_REPORT_STAGE_SUCCESS, OnStageSuccess);
        Reply(CMD_HALLGREAT_SECTION_REWARD, OnSectionReward);
        Reply(CMD_CARNIVAL_GAME_REWARD, OnSeasonReward);
        Reply(CMD_CARNIVAL_GAME_UPDATE, OnNewSeason);
        Reply(CMD_CARNIVAL_WEEKS_SWITCH, OnWeekSwitch);
    }

    void OnSectionReward(PDWorldClientToClientSC input)
    {
        Run.GetWeeksInfo(Run.GetRunIsElite(), input.GetArg(1)).GetStageNum = input.GetArg(2);
        LocalSave.Instance.Stage_GetNextEnd();
        Mvc.Send("MainUI_LayerUpdate");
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
            Mvc.Send("Tribe_RedNode_Update_OnCall");
            if (new_week == 1 && !is_elite) WindowUI.ShowInTurn(WindowID.WindowID_Asleep);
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
        Mvc.Send("Get_SeasonReward_OnCall");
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
        Mvc.Send("Get_SeasonReward_OnCall");
    }

    void OnWeekSwitch(PDWorldClientToClientSC input)
    {
        var is_elite = input.GetArg(1) == 1;
        Run.SetCurWeeks(is_elite, input.GetArg(0));
        LocalSave.Instance.InitCustomData(GetMainPlayer().GetSetting().CustomData);
        LocalSave.Instance.mStage.FirstIn = false;
        LocalSave.Instance.mStage.InitMaxLevel(Run.GetCurWeeksInfo(is_elite).StageNum, 0, false);
        LocalModelManager.Instance.Stage_Level_chapter1.Init(is_elite);
        Mvc.Send("MainUI_InitStageItem");
        Mvc.Send("Change_ZhouMu_OnCall");
    }

    // ---- equipment

    void RegisterEquipmentReplies()
    {
        Reply(CMD_UPDATE_EQUIP_BOX_STAR, b => { EquipBox.SetStar(b.GetArg(0), b.GetArg(1)); Mvc.Send("Update_Equip_Star_Info"); });
        Reply(CMD_UPDATE_EQUIP_BOX_EXP, b => EquipBox.SetExp(b.GetArg(0), b.GetArg(1)));
        Reply(CMD_UPDATE_EQUIP_BOX_STAGE, b => EquipBox.SetStage(b.GetArg(0), b.GetArg(1)));
        Reply(CMD_UPDATE_EQUIP_BOX_LEVEL, b => { EquipBox.SetLevel(b.GetArg(0), b.GetArg(1)); Mvc.Send("Update_Equip_Level_Info"); });
        Reply(CMD_EQUIP_SLOT_UP_LEVELUP, b => { EquipBox.SetLevel(b.GetArg(0), b.GetArg(1)); slotLevels.Ask(); });
        Reply(CMD_EQUIP_SLOT_UP_STAR, OnSlotStar);
        Reply(CMD_UPDATE_EQUIP_NEW_FLAG, b => Change(b, item => item.IsNew = false));
        Reply(CMD_EQUIP_SLOT_RESET_SLOT, b => Change(b, item => item.ItemSlots.OpenSlotNum = b.GetArg(2)));
        Reply(CMD_EQUIP_STAR_UP, b => Change(b, item => (item.Exp, item.Star) = (b.GetArg(2), b.GetArg(3))));
        Reply(CMD_EQUIP_ATTR_ENCHANTMENT, b => Change(b, item =>
        {
            item.CommonProp.EnchantmentIndex = b.GetArg_BYTE(2);
            item.CommonProp.ValList[b.GetArg(2)] = b.GetArg(3);
        }));
        Reply(CMD_ITEM_COMPOUND, _ => { LocalSave.Instance.Init_equiplist(); Gems?.Comback?.Invoke(); });
        Reply(CMD_ITEM_SLOT_INSET, b => SetGem(b, (uint)b.GetArg(5)));
        Reply(CMD_ITEM_SLOT_UNINSET, b => SetGem(b, ValueHelper.INVALID_ID<uint>()));
    }

    static GemUIModuleProxy.Transfer? Gems => Mvc.GetProxy(nameof(GemUIModuleProxy))?.Data as GemUIModuleProxy.Transfer;

    void Change(PDWorldClientToClientSC input, Action<DItem> change)
    {
        if (Items.GetItem(input.GetArg(0), (uint)input.GetArg(1)) is { } item) change(item);
    }

    void SetGem(PDWorldClientToClientSC input, uint gem)
    {
        Change(input, item => item.ItemSlots.ItemIDList[input.GetArg(2)] = gem);
        LocalSave.Instance.Init_equiplist();
        Gems?.Callback?.Invoke();
        LocalSave.Instance.RedChangeAction();
    }

    // Several pieces are fed at once: the last answer shows the result, and a second after the first one if it never comes.
    void OnSlotStar(PDWorldClientToClientSC input)
    {
        EquipBox.SetExp(input.GetArg(0), input.GetArg(1));
        EquipBox.SetStar(input.GetArg(0), input.GetArg(2));
        if (++LocalSave.Instance.equipcostidx < LocalSave.Instance.equipcostnum) slotStars.Ask();
        else
        {
            slotStars.Forget();
            TellStars();
        }
    }

    static void TellStars()
    {
        Mvc.Send("Update_Equip_Star_Info");
        Mvc.Send("Equip_StarUp_CallBack");
        Mvc.Send("MainUI_EquipRedCountUpdate");
        LocalSave.Instance.RedChangeAction();
    }

    // ---- talents and pets

    void RegisterGrowthReplies()
    {
        Reply(CMD_RESET_TALENT, OnResetTalent);
        Reply(CMD_USE_TALENT_POINT, OnUseTalentPoint);
        Reply(CMD_BUILD_TALENT_LOCK, OnNewTalent);
        Reply(CMD_DRAW_TALENT, b =>
        {
            LocalSave.Instance.InitTalentDraws(b.GetArg(1), b.GetArg(2));
            if (b.GetArg(0) > 0) Mvc.Send("Talent_Draw_OnCall", b.GetArg(0));
        });
        Reply(CMD_BABY_LEVEL_UN_LOCK, OnNewPet);
        Reply(CMD_BABY_LEVEL_UP, b => ChangePet(b, pet => pet.Level = b.GetArg(1), "Baby_Level_OnCall"));
        Reply(CMD_BABY_LEVEL_STAR, b => ChangePet(b, pet => (pet.Level, pet.Star) = (b.GetArg(1), b.GetArg(2)), "Baby_Level_OnCall", 1));
        Reply(CMD_BABY_SKILL_ACTIVE, b => ChangePet(b, pet => pet.SkillList[b.GetArg(1)] = true, "Update_BabyInfo_List"));
        Reply(CMD_BABY_COMBAT_UPDATE, OnPetCombat);
    }

    void OnResetTalent(PDWorldClientToClientSC input)
    {
        Run.UseTalentPoint = Run.UseTalentPoint2 = 0;
        foreach (var talent in Run.TalentData.ToArray()) talent.Point = 0;
        LocalSave.Instance.InitTalentData(Run);
        Mvc.Send("Reset_Talent_OnCall");
    }

    void OnUseTalentPoint(PDWorldClientToClientSC input)
    {
        Run.UseTalentPoint = input.GetArg(2);
        Run.UseTalentPoint2 = input.GetArg(4);
        var id = input.GetArg(3);
        var index = Run.TalentData.Find(new DPlayerTalentInfo { TalentID = id });
        if (index < 0) return;
        Run.TalentData[index].Point = input.GetArg(1);
        if (++LocalSave.Instance.Talent_Idx >= LocalSave.Instance.m_Talent_Num) LocalSave.Instance.InitTalentData(Run);
        LocalSave.Instance.RedChangeAction();
        Mvc.Send("Add_Talent_Point_OnCall", id);
    }

    void OnNewTalent(PDWorldClientToClientSC input)
    {
        var talent = new DPlayerTalentInfo { TalentID = input.GetArg(1), GroupID = input.GetArg(0) };
        if (Run.TalentData.Find(talent) < 0) Run.TalentData.Add(talent);
        LocalSave.Instance.InitTalentData(Run);
        Mvc.Send("Add_Talent_Point_OnCall", talent.TalentID);
    }

    void OnNewPet(PDWorldClientToClientSC input)
    {
        var id = input.GetArg(0);
        Run.BabyList.Add(new DPlayerBabyInfo { BabyID = id, Level = input.GetArg(2), Star = input.GetArg(3) });
        LocalSave.Instance.InitBabyList(Run.BabyList);
        Mvc.Send("Baby_UnLock_OnCall", id);
    }

    void ChangePet(PDWorldClientToClientSC input, Action<DPlayerBabyInfo> change, string notification, int extra = 0)
    {
        var id = input.GetArg(0);
        var index = Run.BabyList.Find(new DPlayerBabyInfo { BabyID = id });
        if (index >= 0) change(Run.BabyList[index]);
        LocalSave.Instance.InitBabyList(Run.BabyList);
        Mvc.Send(notification, id, skillLevel: extra);
    }

    void OnPetCombat(PDWorldClientToClientSC input)
    {
        Run.BabyCombatList[input.GetArg(0)] = input.GetArg(1);
        LocalSave.Instance.InitCombatBabyList(Run.BabyCombatList);
        Mvc.Send("Baby_Combat_OnCall", input.GetArg(1));
    }

    // ---- prayers, gifts and charges

    void RegisterShopReplies()
    {
        Reply(CMD_CHARGE_WISHING, OnWishing);
        Reply(CMD_PAY_GIFT_COUNT_UPDATA, OnGiftCount);
        Reply(CMD_GET_CHARGE_FIRST_REWARD, OnFirstChargeReward);
        Reply(CMD_UPDATE_CHARGE_FIRST_TIME, b =>
        {
            m_VipBox.FirstCharge.FirstChargeTime = (uint)b.GetArg(0);
            Mvc.Send("FirstCharge_Update_OnCall");
        });
        Reply(CMD_GET_PRECISE_GIFT_DATA, b => LocalSave.Instance.StageDiscount_Init(b.GetArg(0), b.GetArg(1)));
        Reply(CMD_PRECISE_GIFT_OPT, _ => LocalSave.Instance.StageDiscount_Init(0, 0));
        Reply(CMD_UPDATE_CHARGE_MONEY, b => m_VipBox.AccMoney.AccMoneyCount = b.GetArg(0));
        Reply(CMD_GET_CHARGET_MONEY_TOTAL, b => m_VipBox.AccMoney.FlagList[b.GetArg(0)] = true);
    }

    // Kind 0 was a free draw, kind 2 a paid one.
    void OnWishing(PDWorldClientToClientSC input)
    {
        int box = input.GetArg(0), kind = input.GetArg(1), equip_id = input.GetArg(2);
        uint time = input.GetArg_Time(4);
        Run.WishingingLotteryBigCount1 = input.GetArg_BYTE(5);
        Run.WishingingLotteryBigCount2 = input.GetArg_BYTE(6);
        switch (box, kind)
        {
            case (0, 2): Run.WishingingLottery1++; break;
            case (1, 2): Run.WishingingLottery2++; break;
            case (0, 0): LocalSave.Instance.InitLotteryTime1(Run.LotteryType1FreeTime = time); break;
            case (1, 0): LocalSave.Instance.InitLotteryTime2(Run.LotteryType2FreeTime = time); break;
        }
        if (Mvc.GetProxy(nameof(BoxOpenSingleProxy))?.Data is not BoxOpenSingleProxy.Transfer opening) return;
        opening.equipID = equip_id;
        if (LocalModelManager.Instance.Equip_equip.GetBeanById(equip_id) != null) Mvc.Send("Wishing_Change_OnCall");
    }

    void OnGiftCount(PDWorldClientToClientSC input)
    {
        int reset_type = input.GetArg(0), gift = input.GetArg(1);
        if (reset_type < Run.PayGiftData.GiftTypeList.GetSize())
            Run.PayGiftData.GiftTypeList[reset_type].FlagList[gift] = input.GetArg_BYTE(2);
        Mvc.Send("Update_BuyDiscountGift_OnCall", LocalModelManager.Instance.PayGift.GetPayGiftInfo(reset_type, gift).ID);
    }

    void OnFirstChargeReward(PDWorldClientToClientSC input)
    {
        var first = m_VipBox.FirstCharge;
        first.LastFirstChargeRewardIndex = (uint)input.GetArg(0);
        first.LastFirstChargeRewardTime = (uint)input.GetArg(1);
        if (ValueHelper.IS_INVALID_ID(first.FirstDaySelectIndex)) first.FirstDaySelectIndex = input.GetArg_BYTE(2);
        Mvc.Send("FirstCharge_Update_OnCall");
    }

    // ---- the music event

    void RegisterMusicReplies()
    {
        Reply(CMD_MUSIC_DAILY_SIGN, OnMusicSign);
        Reply(CMD_MUSIC_ANSWER, b =>
        {
            Run.MusicData.MusicList[b.GetArg(0)] = true;
            WindowUI.ShowWindow(WindowID.WindowID_MusicSuccess);
            TellMusic();
        });
        Reply(CMD_MUSIC_GET_REWARD, b => { Run.MusicData.StoriesRewardList[b.GetArg(2)] = true; TellMusic(); });
        Reply(CMD_MUSIC_GET_BIG_REWARD, b => { Run.MusicData.BigRewardList[b.GetArg(0)] = true; TellMusic(); });
        Reply(CMD_MUSIC_SELECT_MUSIC, b => { Run.MusicData.CurMusicID = b.GetArg(0); Mvc.Send("GodMusic_Update_OnCall"); });
        Reply(CMD_MUSIC_UPDATE_MUSIC_ID, b => Music_SelectMusic(Run.MusicData.ProcessID = b.GetArg(0)));
    }

    static void TellMusic(object? body = null)
    {
        Mvc.Send("GodMusic_Update_OnCall", body);
        LocalSave.Instance.RedChangeAction();
    }

    void OnMusicSign(PDWorldClientToClientSC input)
    {
        int note = input.GetArg(1), music = input.GetArg(2), story = input.GetArg(3);
        Run.MusicData.LastDaily = (uint)input.GetArg(0);
        Run.MusicData.StoriesList[story] = true;
        Run.MusicData.ProcessID = music;
        // without the window nobody would take the reward
        if (!WindowUI.IsWindowOpened(WindowID.WindowID_GodMusicPanel)) Music_GetReward(music, note);
        TellMusic(story);
    }

    // ---- packets of their own

    void OnServerError(PDError input)
    {
        const int None = 1, GiftCodeSound = 1060060;
        if (input.Error == None) return;
        var error = (GameError)input.Error;
        switch (error)
        {
            // the window that asked has words of its own
            case GameError.ERR_CHAR_EXIST_SAME: Mvc.Send("Update_CharName_Exist_Same"); break;
            case GameError.ERR_CHAR_NAME_INVALID2: Mvc.Send("Update_CharName_INVALID2"); break;
            case >= GameError.ERR_BILLING_INVITE_CODE_SUCCESS and < GameError.ERR_BILLING_INVITE_CODE_END:
                CInstance<TipsUIManager>.Instance.Show(Tell("礼品码提示_" + input.Error));
                if (error == GameError.ERR_BILLING_INVITE_CODE_SUCCESS) SoundManager.PlayUI(GiftCodeSound);
                break;
            case GameError.ERR_BILLING_INVITE_CODE_END: break;
            default: TellError(input.Error, input.Arg1, input.Arg2); break;
        }
        GetGraphicInterface().OnServerError(input);
    }

    /// <summary>Tells the player why the server refused something, where the texts have words for it.</summary>
    internal static void TellError(int code, params object?[] args)
    {
        string text_id = "error_" + code;
        if (LanguageManager.Instance.ContainsTID(text_id)) CInstance<TipsUIManager>.Instance.Show(Tell(text_id, args));
    }

    void OnPropertyUpdate(PDPlayerToClientSC input)
    {
        if (input.Type == (byte)PDPlayerToClientSC.UPDATE_TYPE.UT_TYPE10) Items.Shop_CleanUpShopItem(input.PropID, input.Val);
    }

    void ClientSetting_OnResult(PDClientSettingResult input)
    {
        GetMainPlayer().GetSetting().CopyFrom(input.Data);
        LocalSave.Instance.InitCustomData(GetMainPlayer().GetSetting().CustomData);
    }

    void ClientDataFlag_OnResult(PDClientDataFlagResult input) => GetMainPlayer().GetSetting().CommonFlag[input.FlagIndex] = input.Value;
}
