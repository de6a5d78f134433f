using System;
using System.Collections.Generic;
using ClientNet.Common.Base;
using TableTool;

/// <summary>The prayer boxes.</summary>
public sealed class ShopOneDiamondBox : ShopOneBase
{
    public List<ShopItemDiamondBox> mList;

    public override void OnInit()
    {
        StopRepeats();
        Repeat(UpdateNet);
        UpdateNet();
    }

    public override void OnDeinit() => StopRepeats();
    public override void UpdateNet() { foreach (var box in mList) box.UpdateBox(); }

    public override void OnLanguageChange()
    {
        foreach (var box in mList) box.OnLanguageChange();
    }
}

/// <summary>One box: what a prayer costs now, and how long until it is free.</summary>
public sealed class ShopItemDiamondBox : Component
{
    public LocalSave.TimeBoxType mBoxType = LocalSave.TimeBoxType.BoxChoose_DiamondNormal;
    public Text Text_Title, Text_BoxContent, BigRewardCountText, Text_Time;
    public BoxOpenSingleRetryCtrl Button_Get;
    /// <summary>The way to the next free prayer.</summary>
    public Image Fill;
    /// <summary>Shine behind the box.</summary>
    public Transform Rays;
    public GameObject mCountDownCtrl;

    GameObject? mEffectObj;

    static LocalSave Save => LocalSave.Instance;
    bool IsLarge => mBoxType == LocalSave.TimeBoxType.BoxChoose_DiamondLarge;

    protected override void Awake() => Button_Get.Button_Retry.onClick = () =>
    {
        WindowUI.ShowWindow(WindowID.WindowID_BoxOpenSingle, new BoxOpenSingleProxy(new() { boxtype = mBoxType, isFree = Save.GetTimeBoxCount(mBoxType) }));
    };

    public void UpdateBox()
    {
        Button_Get.Init(mBoxType);
        long left = Save.GetNextFreeTime(mBoxType) - TimeAPI.GetTime();
        mCountDownCtrl.Active = left > 0;
        if (left > 0) GameTools.Drop(ref mEffectObj);
        else mEffectObj = GameLogic.PlayUIEffect(IsLarge ? 10008128 : 10008127, Rays, mEffectObj);
        Text_Time.Value = Tell("商店_多久免费", LocalSave.UpdateTimeText(Math.Max(0, left)));
        var run = Save.GetGameRunData();
        var box = Save.GetPrayerBox(mBoxType);
        Fill.FillAmount = 1 - left / 60f / Math.Max(1, box?.Time ?? 1);
        int sure = box is Box_SilverBox large ? large.GetSure(run) - run.WishingingLotteryBigCount2 : 0;
        BigRewardCountText.Value = sure > 0 ? Tell("几次必得传奇装备", sure) : "";
    }

    public void OnLanguageChange()
    {
        string size = IsLarge ? "large" : "normal";
        Text_Title.Value = Tell("shopui_diamondbox_title_" + size);
        Text_BoxContent.Value = Tell("shopui_diamondbox_content_" + size);
        Button_Get.OnLanguageChange();
        UpdateBox();
    }
}
