using System;
using System.Collections.Generic;
using ClientLogic.Data;
using TableTool;

/// <summary>A gift in three days, once the server has opened it: on the first one chooses, on the others it is laid out.</summary>
[Window(Layer.eFront, Template = "firstrechargenewpanel", Purse = Purse.Shown)]
[Hears(FirstCharge_Update_OnCall, OnReset_Daily_OnCall)]
public sealed class FirstChargeNewUICtrl : MediatorCtrlBase
{
    const int LastDay = 2;

    public ButtonCtrl mCloseBtn;
    /// <summary>The way to the payment that opens it.</summary>
    public ButtonCtrl ChargeBtn;
    /// <summary>That one chooses, below the packs.</summary>
    public Text DescText1;
    public Text DescText2;
    public List<Toggle> mDayToggleList;
    public List<Text> mDayTextList;
    public List<RedNodeCtrl> mDayRedNodeList;
    public List<FirstChargeItem> mChargeItems;

    int nowIndex;

    static FirstChargeInfo FirstCharge => LocalSave.Instance.base_lg.GetVipBox().FirstCharge;
    /// <summary>The day last taken, from 0; -1 before the first.</summary>
    static int Claimed => (int)FirstCharge.LastFirstChargeRewardIndex;
    /// <summary>The day whose gift can be taken now; beyond the last when there is none.</summary>
    static int Ready => LocalSave.Instance.HaveFirstChargeRed() ? Claimed + 1 : LastDay + 1;

    protected override void OnInit()
    {
        mCloseBtn.onClick = () =>
        {
            Leave();
            GameLogic.Hold.Guide.TryGuideWordAgain();       // it has waited for that
        };
        ChargeBtn.onClick = () =>
        {
            Leave();
            Mvc.Send(MainUI_GotoShop, "ShopOneDiamond");
        };
        for (int i = 0; i < mDayToggleList.Count; i++)
        {
            int day = i;
            mDayToggleList[i].Changed = on => { if (on) Show(day); };
        }
    }

    protected override void OnOpen()
    {
        GameLogic.SetLight(true);
        GameLogic.Hold.Guide.mWord.CurrentOver(1);
        nowIndex = Math.Clamp(Ready <= LastDay ? Ready : Claimed, 0, LastDay);
        mDayToggleList[nowIndex].IsOn = true;
        Show(nowIndex);
    }

    void Show(int day)
    {
        nowIndex = day;
        ChargeBtn.GameObject.Active = LocalSave.Instance.GetNoFirstCharge();
        for (int i = 0; i < mDayRedNodeList.Count; i++) mDayRedNodeList[i].Warn(i == Ready);
        var packs = LocalModelManager.Instance.Charge_FirstNew.GetBeanById(day + 1)?.FirstCharge ?? [];
        for (int i = 0; i < mChargeItems.Count; i++)
        {
            var rewards = packs.GetValueOrDefault(i) ?? [];
            mChargeItems[i].GameObject.Active = rewards.Count > 0;
            if (rewards.Count == 0) continue;
            bool taken = day <= Claimed && (day > 0 || FirstCharge.FirstDaySelectIndex == i);
            mChargeItems[i].Init(i, rewards, taken, day == Ready, lost: day == 0 && Claimed >= 0 && !taken);
            mChargeItems[i].OnClickCall = Ask;
        }
        DescText1.GameObject.Active = day == 0;
        DescText2.Value = Tell("首充描述文字_" + (day + 1));
    }

    /// <summary>A choice is asked for once more, since it cannot be changed.</summary>
    void Ask(FirstChargeItem pack)
    {
        if (nowIndex != Ready) return;
        if (nowIndex > 0) Take(pack);
        else WindowUI.ShowPopWindowUI(Tell("UICommon_Tip"), Tell("确认领取%s1？", pack.FirstName), () => Take(pack));
    }

    static void Take(FirstChargeItem pack)
    {
        pack.AddCurrencyFly();
        LocalSave.Instance.base_lg.ChargeFirst_GetReward(pack.mIndex);
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name is FirstCharge_Update_OnCall or OnReset_Daily_OnCall) Show(nowIndex);
    }

    protected override void OnClose()
    {
        GameLogic.SetLight(false);
        LocalSave.Instance.ClearFly();
    }

    protected override void OnLanguageChange()
    {
        for (int i = 0; i < mDayTextList.Count; i++) mDayTextList[i].Value = Tell("第几天", i + 1);
        Show(nowIndex);
    }
}

/// <summary>One pack of a day.</summary>
public sealed class FirstChargeItem : Component
{
    public List<PropOneEquip> mRewards;
    /// <summary>Its weapon turns here, if it has one.</summary>
    public Transform ModelTran;
    public ButtonCtrl GetRewardBtn;
    public Text GetRewardText;

    public Action<FirstChargeItem>? OnClickCall { get; set; }
    public int mIndex { get; private set; }
    List<LocalSave.RewardData> mRewardDataList = new();
    GameObject? weapon;

    protected override void Awake() => GetRewardBtn.onClick = () => OnClickCall?.Invoke(this);

    /// <param name="lost">Another has been chosen.</param>
    public void Init(int index, List<LocalSave.RewardData> rewards, bool taken, bool ready, bool lost)
    {
        (mIndex, mRewardDataList) = (index, rewards);
        for (int i = 0; i < mRewards.Count; i++)
        {
            mRewards[i].GameObject.Active = i < rewards.Count;
            if (i < rewards.Count) mRewards[i].Init(rewards[i]);
        }
        SetRewardIconGray(lost);
        GameTools.Drop(ref weapon);
        if (rewards.Count < mRewards.Count && Piece is { } piece && piece.IsWeapon() && ResourceManager.Load<GameObject>("Game/WeaponHand/WeaponHand" + piece.data!.EquiModelID) is { } template)
            GameTools.SetParentNormal(weapon = template.Instantiate(), ModelTran);
        GetRewardText.Value = Tell(taken ? "已领取" : "领取");
        GetRewardBtn.SetEnable(ready, Tell(taken ? "已领取" : lost ? "首充提示文字" : "明天再来"));
    }

    LocalSave.EquipOne? Piece => mRewardDataList.Find(reward => reward.type == (int)PropType.eEquip) is { } thing ? LocalSave.GetNewEquipByID(thing.id, 1) : null;
    public string FirstName => Piece?.NameOnlyString ?? "";

    void SetRewardIconGray(bool IsGray) { foreach (var one in mRewards) one.Image_BG.Material = one.Image_Icon.Material = IsGray ? ButtonCtrl.GrayMaterial : null; }

    /// <summary>The coins of the pack fly from where they are shown, when the server has given them.</summary>
    public void AddCurrencyFly() => LocalSave.Instance.PrepareFlights(mRewardDataList, i => mRewards[Math.Min(i, mRewards.Count - 1)].GetMiddlePosition());
}
