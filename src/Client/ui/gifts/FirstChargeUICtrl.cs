using System.Collections.Generic;
using TableTool;

/// <summary>The gift that comes with a day's first payment: eight in turn.</summary>
[Window(Layer.eFront)]
public sealed class FirstChargeUICtrl : MediatorCtrlBase
{
    const int SlotTaken = (int)ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE.MyChargeDayNum, SlotSeen = (int)ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE.IsGetChargeReward, Gifts = 8;

    public Text Rechard_Content, Text_Charge;
    public ButtonCtrl Button_Charge, Button_Close;
    public List<PropOneEquip> mList;

    static LocalSave Save => LocalSave.Instance;
    static int Today => Save.GetOpenDayNum();
    public static bool IsTaken => Save.CustomData[SlotTaken] == Today;

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        Button_Charge.onClick = () =>
        {
            Leave();
            Mvc.Send(MainUI_GotoShop, "ShopOneDiamond");
        };
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
        string[] gifts = LocalModelManager.Instance.Charge_First.GetDrop(Today % Gifts + 1) ?? [];
        for (int i = 0; i < mList.Count; i++)
        {
            mList[i].GameObject.Active = i < gifts.Length;
            if (i >= gifts.Length) continue;
            var gift = Drop_DropModel.GetDropData(gifts[i]);
            mList[i].Init(new() { type = (int)gift.type, id = gift.id, count = gift.count });
        }
        Button_Charge.GameObject.Active = !IsTaken;
        if (IsTaken && Save.CustomData[SlotSeen] != Today) Save.base_lg.UpdateCustomData(SlotSeen, Today, false);
    }

    protected override void OnLanguageChange()
    {
        Rechard_Content.Value = Tell(IsTaken ? "已领取" : "充值任意金额即送");
        Text_Charge.Value = Tell("前往");
    }
}
