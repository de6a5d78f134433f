using ClientLogic.NetPacket;
using ClientNet.Common;
using TableTool;
using static ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;
using Answer = ClientLogic.NetPacket.PDWorldClientToClientSC.CMD_DEFINE;

namespace ClientLogic.Logic;

// Prayers, gifts and charges.
public sealed partial class BaseLogic
{
    public void Charge_Exchange(int exchange_id) => Command(CMD_CHARGE_EXCHANGE, exchange_id);
    public void Charge_Wishing(int lottery_type, int lottery_child_type, int lottery_times) =>
        Command(CMD_CHARGE_WISHING, lottery_type, lottery_child_type, lottery_times);
    public void Charge_AddVigor(int cur_vigor, int cur_time) => Command(CMD_AUTO_ADD_VIGOR, cur_vigor, cur_time);
    public void ChargeFirst_GetReward(int select_index) => Command(CMD_GET_CHARGE_FIRST_REWARD, select_index);
    public void ChargeFirst_GetAccMoneyTotalReward(int charge_id) => Command(CMD_GET_CHARGET_MONEY_TOTAL, charge_id);
    public void InvateCode_Use(string code) => Command(CMD_USE_INVATE_CODE, code, []);
    public void Sign_Card(int card_type) => Command(CMD_SIGN_MONTH_CARD_DAY, card_type);
    public void PayGift_Check(int reset_type, int gift_id) => Command(CMD_PAY_GIFT_CHECK, reset_type, gift_id);
    /// <summary>Asks for the offer of a chapter that was won.</summary>
    public void PreciseGift_Ask() => Command(CMD_GET_PRECISE_GIFT_DATA);
    public void PreciseGift_Opt(int opt_type, int gift_id) => Command(CMD_PRECISE_GIFT_OPT, opt_type, gift_id);
    public void Achieve_GetReward(int achieveid) => Command(CMD_ACHIEVE_REWARD, achieveid);
    public void Season_GetTaskReward(int task) => Command(CMD_SEASON_TASK_REWARD, task);
    public void Game_GetPrize(int id) => Command(CMD_DAILY_GAME_REWARD, id);
    public void Challenge_GetReward(int challengeid) => Command(CMD_CHALLENGE_REWARD, challengeid);
    public void Refund_QueryRefund() => Command(CMD_QUERY_REFUND);
    public void Refund_GetRefundReward() => Command(CMD_GET_REFUND_REWARD);

    void RegisterShopReplies()
    {
        Reply(Answer.CMD_CHARGE_WISHING, OnWishing);
        Reply(Answer.CMD_PAY_GIFT_COUNT_UPDATA, OnGiftCount);
        Reply(Answer.CMD_GET_CHARGE_FIRST_REWARD, OnFirstChargeReward);
        Reply(Answer.CMD_UPDATE_CHARGE_FIRST_TIME, b =>
        {
            m_VipBox.FirstCharge.FirstChargeTime = (uint)b.GetArg(0);
            Mvc.Send(FirstCharge_Update_OnCall);
        });
        Reply(Answer.CMD_GET_PRECISE_GIFT_DATA, b => LocalSave.Instance.StageDiscount_Init(b.GetArg(0), b.GetArg(1)));
        Reply(Answer.CMD_PRECISE_GIFT_OPT, _ => LocalSave.Instance.StageDiscount_Init(0, 0));
        Reply(Answer.CMD_UPDATE_CHARGE_MONEY, b => m_VipBox.AccMoney.AccMoneyCount = b.GetArg(0));
        Reply(Answer.CMD_GET_CHARGET_MONEY_TOTAL, b => m_VipBox.AccMoney.FlagList[b.GetArg(0)] = true);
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
        if (Mvc.Told<BoxOpenSingleProxy.Transfer>() is not { } opening) return;
        opening.equipID = equip_id;
        if (LocalModelManager.Instance.Equip_equip.GetBeanById(equip_id) != null) Mvc.Send(Wishing_Change_OnCall);
    }

    void OnGiftCount(PDWorldClientToClientSC input)
    {
        int reset_type = input.GetArg(0), gift = input.GetArg(1);
        if (reset_type < Run.PayGiftData.GiftTypeList.GetSize())
            Run.PayGiftData.GiftTypeList[reset_type].FlagList[gift] = input.GetArg_BYTE(2);
        Mvc.Send(Update_BuyDiscountGift_OnCall, LocalModelManager.Instance.PayGift.GetPayGiftInfo(reset_type, gift).ID);
    }

    void OnFirstChargeReward(PDWorldClientToClientSC input)
    {
        var first = m_VipBox.FirstCharge;
        first.LastFirstChargeRewardIndex = (uint)input.GetArg(0);
        first.LastFirstChargeRewardTime = (uint)input.GetArg(1);
        if (ValueHelper.IS_INVALID_ID(first.FirstDaySelectIndex)) first.FirstDaySelectIndex = input.GetArg_BYTE(2);
        Mvc.Send(FirstCharge_Update_OnCall);
    }
}
