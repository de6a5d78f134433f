using System;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using static ClientLogic.NetPacket.PDWorldClientToClientSC.CMD_DEFINE;

namespace ClientLogic.Logic;

// What the server answers and tells. Each reply has a number of its own; nothing ties it to a request. Here are those about the player.
public sealed partial class BaseLogic
{
    readonly Action<PDWorldClientToClientSC>?[] replies = new Action<PDWorldClientToClientSC>?[(int)Enum.GetValues<PDWorldClientToClientSC.CMD_DEFINE>()[^1] + 1];
    readonly Throttle redDots = new(1, () => LocalSave.Instance.RedChangeAction());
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
        Reply(CMD_EQUIP_STAGE_UP, b => Mvc.Send(Equip_Combine_OnCall, b.GetArg(2)));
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
        Mvc.Send(Update_CharName_Change_Success);
        GetGraphicInterface().OnUpdateMainPlayerCharName();
    }

    void OnUpdateMoney(PDWorldClientToClientSC input)
    {
        var type = input.GetArg(0);
        var box = GetMainPlayer().GetCurrencyBox();
        box.SetAmount(type, input.GetArg(1));
        LocalSave.Instance.InitCurrencyData(box.Amount, type);
        redDots.Ask();
        Mvc.Send(CurrencyNum_Change_OnCall, type);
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
        Mvc.Send(PUB_UI_UPDATE_CURRENCY);
        Mvc.Send(Player_ExpNum_Change_OnCall);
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
        Mvc.Send(Get_Rank_Reward);
    }

    void SetRefund(byte flag)
    {
        m_RefundFlag = flag;
        Mvc.Send(Update_ReturnReward_Flag_OnCall, (int)flag);
    }

    void OnServerError(PDError input)
    {
        const int None = 1, GiftCodeSound = 1060060;
        if (input.Error == None) return;
        var error = (GameError)input.Error;
        switch (error)
        {
            // the window that asked has words of its own
            case GameError.ERR_CHAR_EXIST_SAME: Mvc.Send(Update_CharName_Exist_Same); break;
            case GameError.ERR_CHAR_NAME_INVALID2: Mvc.Send(Update_CharName_INVALID2); break;
            case >= GameError.ERR_BILLING_INVITE_CODE_SUCCESS and < GameError.ERR_BILLING_INVITE_CODE_END:
                CInstance<TipsUIManager>.Instance.Show(Tell("礼品码提示_" + input.Error));
                bool right = error == GameError.ERR_BILLING_INVITE_CODE_SUCCESS;
                if (right) SoundManager.PlayUI(GiftCodeSound);
                WelfareGiftCode.Unpack(right);
                break;
            case GameError.ERR_BILLING_INVITE_CODE_END: break;
            case GameError.ERR_ACCOUNT_KICKED_BY_OTHER:
                Com.Core.Facade.GameMgr.ReturnToLogin();
                Com.Core.Facade.PanelMgr.UpdateTips.ShowFail(Tell("error_306"), () => { }, goesOn: true);
                break;
            case GameError.ERR_NOTENOUGH_CURRENCY when input.Arg1 > 0: HouseUICtrl.TellShort((int)input.Arg1); break;
            default: TellError(input.Error, input.Arg1, input.Arg2); break;
        }
        LocalSave.Instance.mEquip.ForgetAsked();
        Game_ForgetAsked();
        GetGraphicInterface().OnServerError(input);
    }

    /// <summary>Tells the player why the server refused something, where the texts have words for it.</summary>
    internal static void TellError(int code, params object?[] args)
    {
        string text_id = "error_" + code;
        if (LanguageManager.Instance.ContainsTID(text_id)) CInstance<TipsUIManager>.Instance.Say(Tell(text_id, args));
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
