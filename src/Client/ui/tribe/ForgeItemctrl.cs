using System;
using System.Collections.Generic;
using ClientLogic.Data;
using ClientNet.Common.Base;

/// <summary>A slot of the anvil: locked, not lit, idle, at work or done. It is a furnace as well, and does one thing at a time.</summary>
public sealed class ForgeItemctrl : Component
{
    /// <summary>So many furnaces have an anvil, and one lock for both.</summary>
    public const int Count = 6;
    const int FirstBought = 4, Lit2 = 324, Lit3 = 325;
    const int Opened = 10008058, Finished = 10008045, Burns = 10008056, DoneSound = 1060017;

    public Text NameText, FurnaceText, LockTips, AddForgeTime;
    public Image Icon, progress;
    public GameObject LockObj, Bar;
    public ButtonCtrl ForgeBtn, AddForgeBtn, GetBtn, UnclockBtn;
    public Text UnclockText;
    public RedNodeCtrl mRedNode;

    int mIndex, mUnlockGoldNum, unlockMoney;
    SmithProcessData mSmithData = new();
    int effect;

    public Action<int>? clickaction { get; set; }
    public Action<int>? onGetaction { get; set; }
    public Action<ForgeItemctrl>? addaction { get; set; }

    static LocalSave Save => LocalSave.Instance;
    static TableTool.BuildListModel Levels => TableTool.LocalModelManager.Instance.BuildList;

    /// <summary>Seconds until it is done.</summary>
    public int ForgeAddTime => TimeAPI.Until((uint)(mSmithData.CreateTime + mSmithData.Duration));
    bool Works => mSmithData.UID > 0;
    /// <summary>Two of them wait for a hand that lights them.</summary>
    int Lighter => mIndex switch { 2 => Lit2, 3 => Lit3, _ => -1 };
    bool IsLit => Lighter < 0 || Save.CustomData[Lighter] != 0;

    protected override void Awake()
    {
        ForgeBtn.onClick = () => clickaction?.Invoke(mIndex);
        GetBtn.onClick = () => onGetaction?.Invoke(mIndex);
        AddForgeBtn.onClick = () => addaction?.Invoke(this);
        UnclockBtn.onClick = Unlock;
        GetBtn.SetDepondNet(true);
    }

    public void Init(int index, SmithProcessData SmithData)
    {
        (mIndex, mSmithData) = (index, SmithData);
        NameText.Value = Tell("几号铁砧", index + 1);
        RefrshState();
    }

    void RefrshState()
    {
        bool open = mSmithData.IsLock, ready = open && IsLit, done = ready && Works && ForgeAddTime <= 0;
        StopRepeats();
        mUnlockGoldNum = -1;
        LockTips.Value = "";
        LockObj.Active = !open;
        Icon.Sprite = SpriteManager.GetCharUI(Works ? "anvil_hot" : "anvil");
        Icon.Material = ready ? null : ResourceManager.GetGrayMaterial();
        ForgeBtn.GameObject.Active = ready && !Works;
        ForgeBtn.SetGray(ForgeUICtrl.HasSeeds);
        GetBtn.GameObject.Active = done;
        AddForgeBtn.GameObject.Active = Bar.Active = ready && Works && !done;
        UnclockBtn.GameObject.Active = open && !IsLit;
        UnclockText.Value = Tell("锻造_点火");
        FurnaceText.Value = Tell(UnclockBtn.GameObject.Active ? "锻造_点火免费" : "铁砧_打造");
        mRedNode.Warn(done);
        if (!open) ShowLock();
        FurnaceText.GameObject.Active = !Bar.Active && LockTips.Value == "";
        if (Bar.Active)
        {
            Repeat(RefrshAddTime);
            RefrshAddTime();
        }
        if (effect > 0) GameLogic.PlayUIEffect(effect, Icon.Transform, null);
        else if (done) GameLogic.PlayUIEffect2(Finished, Icon.Transform, null);
        effect = 0;
    }

    /// <summary>It opens with the Forge, or can be bought.</summary>
    void ShowLock()
    {
        int level = Math.Min(Save.GetBuildData(Building.Forge).Level, Levels.GetBuildMaxLevel(Building.Forge));
        if (Levels.GetSoltOpenLevel().TryGetValue(mIndex, out int needed))
        {
            LockTips.Value = Tell("铁砧_等级", needed);
            return;
        }
        if (mIndex < FirstBought || Levels.GetBuildDictByType(Building.Forge).GetValueOrDefault(level) is not { } row || mIndex - FirstBought >= row.ForgeSoltBuy.Count) return;
        (mUnlockGoldNum, unlockMoney) = (row.ForgeSoltBuy[mIndex - FirstBought], row.ForgeCoinsType);
        UnclockBtn.GameObject.Active = true;
        UnclockText.Value = Tell("消耗货币", unlockMoney, CurrencyUICtrl.Price(unlockMoney, mUnlockGoldNum));
        FurnaceText.Value = Tell("铁砧_还有一座");
    }

    void RefrshAddTime()
    {
        int left = ForgeAddTime;
        if (left <= 0)
        {
            SoundManager.PlayUI(DoneSound);
            RefrshState();
            return;
        }
        AddForgeTime.Value = LocalSave.UpdateTimeText(left);
        progress.FillAmount = 1 - (float)left / Math.Max(1, mSmithData.Duration);
    }

    void Unlock()
    {
        if (mUnlockGoldNum > 0)
        {
            WindowUI.AskPrice(Tell("是否解锁铁砧？", NameText.Value, Tell("锻造炉名称_" + mIndex)), unlockMoney, mUnlockGoldNum, Buy);
            return;
        }
        effect = Opened;
        if (Lighter > 0) Save.base_lg.UpdateCustomData(Lighter, 1, false);
    }

    void Buy()
    {
        effect = Opened;
        Save.base_lg.Item_BuildSmithBuySlot(mIndex);
    }

    public void ClickAddForge()
    {
        if (!Works || ForgeAddTime <= 0) return;
        if (ForgeUICtrl.Owned(ForgeUICtrl.Coal) < 1)
        {
            CInstance<TipsUIManager>.Instance.ShowByTID("燃料不足");
            return;
        }
        effect = Burns;
        Save.base_lg.Item_BuildSmithSpeedFinal(mIndex);
    }

    protected override void OnApplicationFocus(bool focused)
    {
        if (focused && GameObject.ActiveInHierarchy) RefrshState();
    }
}
