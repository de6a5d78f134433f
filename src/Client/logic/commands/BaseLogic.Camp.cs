using ClientLogic.NetPacket;
using static ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;
using Answer = ClientLogic.NetPacket.PDWorldClientToClientSC.CMD_DEFINE;

namespace ClientLogic.Logic;

// What the camp has ready for those who come home: the basket, chests, and gold for those who lack it.
public sealed partial class BaseLogic
{
    public void Harvest_Ask(bool take) => Command(CMD_HARVEST, Flag(take));

    /// <summary>Gold that is missing, for diamonds.</summary>
    public void Charge_MissingGold(long gold) => Command(CMD_CHARGE_EXCHANGE, TableTool.Shop_GoldModel.Missing, gold);
    public void Charge_GoldPurse() => Command(CMD_CHARGE_EXCHANGE, TableTool.Shop_GoldModel.Purse);

    public void Chest_Get(int chest, bool buy) => Command(CMD_GET_CHEST, chest, Flag(buy));

    void RegisterCampReplies()
    {
        Reply(Answer.CMD_GET_CHEST, b => ChestKeeper.Came(b.GetArg(0), b.GetArg_Time(2)));
        Reply(Answer.CMD_USE_ITEM_BOX_DROP_ID, _ => ChestKeeper.Opened());
        Reply(Answer.CMD_HARVEST, OnHarvest);
        Reply(Answer.CMD_CHARGE_EXCHANGE, b =>
        {
            if (b.GetArg(1) == 1) WindowUI.ShowWindow(WindowID.WindowID_PurchaseOK);
            else Mvc.Send(Charge_Exchange_OnCall, b.GetArg(0));
        });
    }

    void OnHarvest(PDWorldClientToClientSC input)
    {
        var harvest = LocalSave.Instance.mHarvest;
        long before = harvest.startservertime, start = input.GetArg_Time(0);
        harvest.init_last_time(start);
        if (start > before && input.GetArg(1) > 0 && WindowUI.IsWindowOpened(WindowID.WindowID_Main)) AdHarvestUICtrl.Told(input.GetArg(1), input.GetArg(2));
    }
}
