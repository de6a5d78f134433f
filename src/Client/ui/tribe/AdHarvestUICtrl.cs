using System;
using Jix.Util;
using TableTool;
using static TableTool.Drop_DropModel;

/// <summary>The basket at the gate: what friends have brought while the hero was away.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
[Hears(MainUI_HarvestUpdate)]
public sealed class AdHarvestUICtrl : MediatorCtrlBase
{
    const int Takes = 1060009;

    public Text Text_Gold, Text_Thread, Text_Time, Text_Take, Text_Info;
    public Transform Basket, Content;
    public ButtonCtrl Button_Take, Button_Close;

    RewardCells cells;
    bool taken;

    static LocalSave Save => LocalSave.Instance;
    static LocalSave.HarvestData Harvest => Save.mHarvest;

    protected override void OnInit()
    {
        cells = new(Transform);
        Button_Close.onClick = Leave;
        Button_Take.SetDepondNet(true);
        Button_Take.onClick = Take;
    }

    protected override void OnOpen()
    {
        taken = false;
        SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
        Basket.LocalRotation = Quaternion.Identity;
        if (LocalModelManager.Instance.Drop_harvest.GetBeanById(Math.Max(1, Save.Card_GetHarvestLevel())) is { } row)
        {
            Text_Gold.Value = $"+{row.GetGold(Drop_harvest.Hour)}/{Tell("adharvest_minute")}";
            Text_Thread.Value = Tell("adharvest_equipexp_drop", (int)MathF.Round(10000f / row.EquipExp / Drop_harvest.Hour));
        }
        Harvest.refresh_rewards();
        ShowPile();
        Count();
        Repeat(Count);
    }

    protected override void OnClose() => StopRepeats();

    void ShowPile()
    {
        cells.Clear();
        foreach (var one in Harvest.GetList()) cells.Add(Content).InitProp(one);
    }

    void Count()
    {
        if (taken) return;
        if (Harvest.refresh_rewards()) ShowPile();
        bool net = Jix.Net.NetManager.IsNetConnect, ready = net && Harvest.get_can_reward();
        Text_Time.Value = Utils.GetSecond3String(Harvest.get_harvest_time());
        if (!Save.Card_GetHarvestAvailable())
        {
            (Text_Time.Value, Text_Info.Value, Text_Take.Value) = (Utils.GetSecond3String(0), Tell("谢礼篮_未学", Tell("天赋名称" + Drop_harvest.Card)), Tell("Tribe_" + Building.Tree));
            Button_Take.SetEnable(true);
            return;
        }
        Text_Info.Value = Harvest.IsFull ? Tell("谢礼篮_满") : ready ? "" : Tell("adharvest_reward2");
        long wait = Math.Max(0, Drop_harvest.LeastMinutes * 60 - Harvest.get_harvest_time());
        Text_Take.Value = !net ? Tell("谢礼篮_断网") : ready ? Tell("adharvest_button") : Tell("adharvest_reward1", $"{wait / 60}:{wait % 60:00}");
        Button_Take.SetEnable(ready, Tell(net ? "adharvest_reward2" : "谢礼篮_断网"));
    }

    void Take()
    {
        if (!Save.Card_GetHarvestAvailable())
        {
            Leave();
            WindowUI.ShowWindow(WindowID.WindowID_TribeInfo, new TribeWindowProxy(new() { mBuildType = Building.Tree }));
            return;
        }
        if (taken || !Harvest.get_can_reward()) return;
        Harvest.Get_to_pack(Content.Position);
    }

    /// <summary>The server has emptied it: here, or because a card has changed.</summary>
    public static void Told(int gold, int threads)
    {
        if (WindowUI.IsWindowOpened(WindowID.WindowID_AdHarvest)) Mvc.Send(MainUI_HarvestUpdate, true);
        else WindowUI.ShowRewardSimple([new(PropType.eCurrency, (int)CurrencyType.Gold, gold), .. threads > 0 ? [new DropData(PropType.eEquip, Drop_harvest.Thread, threads)] : Array.Empty<DropData>()]);
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification is not { Name: MainUI_HarvestUpdate, Body: true }) return;
        taken = true;
        SoundManager.PlayUI(Takes);
        Button_Take.SetEnable(false);
        Basket.RotateTo(new(0, 0, -50), .4f).Ease(Ease.OutBack).Wait(.3f).Call(Leave).Real();
    }

    protected override void OnLanguageChange() { if (bOpened) Count(); }
}
