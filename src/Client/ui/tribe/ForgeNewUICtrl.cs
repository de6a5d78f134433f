using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientNet.Common.Base;

/// <summary>The furnaces: fire seeds in, something to wear out.</summary>
public sealed class ForgeNewUICtrl : TribeBaseCtrl
{
    public const int FireSeedsAsMoney = 15;
    public const int FireSeeds = 40002;
    const int Opened = 10008058, Forging = 10008044;
    const float ForgeTime = 2;

    public Text BluePrintNum;
    public ButtonCtrl TipsBtn, TipClose;
    public GameObject RuleParent;
    public ForgeResultCtrl mSuccParent;
    /// <summary>Keeps touches away while the hammer falls.</summary>
    public GameObject meffectTran;
    public List<ForgeItemNew> mForgeItemList;

    Tween? mSuccSeq;

    protected override void OnInit()
    {
        for (int i = 0; i < mForgeItemList.Count; i++) mForgeItemList[i].mIndex = i;
        TipsBtn.onClick = () => RuleParent.Active = true;
        TipClose.onClick = () => RuleParent.Active = false;
    }

    protected override void OnOpen()
    {
        RuleParent.Active = mSuccParent.GameObject.Active = meffectTran.Active = false;
        UpdateSoltList();
        ShowMade();      // who looked elsewhere while the hammer fell sees it now
    }

    protected override void OnClose() => mSuccSeq?.Kill();

    void UpdateSoltList()
    {
        BluePrintNum.Value = Tell("拥有货币数量", FireSeedsAsMoney, Save.GetPropByID(FireSeeds)?.Count ?? 0)
            + "   " + Tell("拥有货币数量", Slot.ForgeKeys, Save.CurrencyData[Slot.ForgeKeys]);
        foreach (var furnace in mForgeItemList) furnace.Show();
    }

    void Forge()
    {
        meffectTran.Active = true;
        GameLogic.PlayUIEffect(Forging, meffectTran.Transform, null);
        mSuccSeq = new Tween().Wait(ForgeTime).Call(ShowMade);
    }

    void ShowMade()
    {
        if (Save.Forged is not [_, int item, int count, int box, int place]) return;
        Save.Forged = null;
        meffectTran.Active = false;
        mSuccParent.Show(item, count, box, place);
    }

    public override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            case Forge_Start_OnCall:
                UpdateSoltList();
                Forge();
                break;
            case Forge_UpdateSlot_OnCall:
                UpdateSoltList();
                if (notification.Body is int furnace) GameLogic.PlayUIEffect(Opened, mForgeItemList[furnace].Transform, null);
                break;
            case Get_Item_OnCall or PUB_UI_UPDATE_CURRENCY: UpdateSoltList(); break;
        }
    }

    protected override void OnLanguageChange() => UpdateSoltList();
}

/// <summary>A furnace: what it takes, or what opens it.</summary>
public sealed class ForgeItemNew : Component
{
    const int Lesson = 3, LessonStep = 7, FireSeedsAsMoney = ForgeNewUICtrl.FireSeedsAsMoney;

    public Image IconImage;
    public Text Text_Name, ranliaoNum, UnLockNeedLevel, UnLockNeedGold;
    public ButtonCtrl ForgeBtn, UnLockbtn;
    public GameObject UnLockObj;

    public int mIndex { get; set; }
    /// <summary>Leads to the anvil, where finished work waits.</summary>
    public Action? onDone { get; set; }

    static LocalSave Save => LocalSave.Instance;
    TableTool.Smith_smith Row => TableTool.LocalModelManager.Instance.Smith_smith.GetBeanById(mIndex);
    KeyValuePair<int, int> Cost => Row.MatCondSET.First();
    string ForgeName => Tell("锻造炉名称_" + mIndex);
    /// <summary>Its lock, when set, means open.</summary>
    bool IsOpen => Save.ForgeDataList.GetValueOrDefault(mIndex) is { IsLock: true };
    bool CanForge => Save.GetPropByID(Cost.Key)?.Count >= Cost.Value;
    /// <summary>The anvil works in it.</summary>
    SmithProcessData? Work => Save.ForgeDataList.GetValueOrDefault(mIndex) is { UID: > 0 } work ? work : null;

    protected override void Awake()
    {
        ForgeBtn.onClick = Forge;
        UnLockbtn.onClick = Open;
    }

    public void Show()
    {
        IconImage.Sprite = SpriteManager.GetCharUI("forge_type_" + mIndex);
        IconImage.Material = IsOpen ? null : ResourceManager.GetGrayMaterial();
        Text_Name.Value = ForgeName;
        bool high = Save.GetBuildData(Building.Forge).Level >= Row.LockBuildLv && Row.UseMoney.Count > 0;
        ForgeBtn.GameObject.Active = IsOpen;
        UnLockObj.Active = !IsOpen;
        UnLockbtn.GameObject.Active = !IsOpen && high;
        UnLockNeedLevel.Value = IsOpen || high ? "" : Tell("建筑%s1级可购买", Row.LockBuildLv);
        StopRepeats();
        ForgeBtn.SetEnable(Work == null, Tell("锻造炉_占用"));
        ForgeBtn.SetGray(Work == null && CanForge);
        if (Work != null)
        {
            Repeat(ShowBusy);
            ShowBusy();
            return;
        }
        ranliaoNum.Value = Tell("消耗货币", FireSeedsAsMoney, Cost.Value);
        ranliaoNum.Color = CanForge ? Color.White : GoldTextCtrl.redColor;
        if (!IsOpen && high)
        {
            var (slot, price) = Row.UseMoney.First();
            UnLockNeedGold.Value = Tell("消耗货币", slot, price);
            UnLockNeedGold.Color = Save.CurrencyData[slot] >= price ? Color.White : GoldTextCtrl.redColor;
            UnLockbtn.SetGray(Save.CurrencyData[slot] >= price);
        }
        if (mIndex == Lesson && IsOpen && Save.GetForgeGuide() < 1) Teach();
    }

    void ShowBusy()
    {
        if (Work is not { } work) return;
        int left = TimeAPI.Until((uint)(work.CreateTime + work.Duration));
        ranliaoNum.Color = Color.White;
        ranliaoNum.Value = left > 0 ? LocalSave.UpdateTimeText(left) : Tell("锻造_完工");
        if (left <= 0) ForgeBtn.SetEnable(true);
    }

    void Forge()
    {
        if (Work != null)
        {
            onDone?.Invoke();
            return;
        }
        if (!CanForge)
        {
            WindowUI.ShowPopWindowUI(Tell("UICommon_Tip"), Tell("火种不足"), null, false);
            return;
        }
        WindowUI.ShowPopWindowUI(new PopWindowProxy.Transfer
        {
            title = Tell("UICommon_Tip"), content = Tell("是否使用锻造炉？", Tell("消耗货币", FireSeedsAsMoney, Cost.Value), ForgeName), IsNeedGuide = mIndex == Lesson,
            callback = () => { if (CanForge) Save.base_lg.Item_BuildSmithMakeStart(mIndex, false); },
        });
    }

    void Open()
    {
        var (slot, price) = Row.UseMoney.First();
        string question = mIndex < ForgeItemctrl.Count ? Tell("是否解锁铁砧？", ForgeName, Tell("几号铁砧", mIndex + 1)) : Tell("是否解锁锻造炉？", ForgeName);
        WindowUI.AskPrice(question, slot, price, () => Save.base_lg.Item_BuildSmithOpenSlot(mIndex));
    }

    /// <summary>The first fire is lit by the hand.</summary>
    void Teach()
    {
        var guide = GameLogic.Hold.Guide.mTribe;
        guide.CurrentOver(LessonStep);
        guide.AddNext(LessonStep, ForgeBtn.Transform, null, WindowID.WindowID_TribeInfo, WindowID.WindowID_Main);
        guide.StartGuide();
        guide.CheckGuide();
        guide.TryGoNext(LessonStep);
    }
}
