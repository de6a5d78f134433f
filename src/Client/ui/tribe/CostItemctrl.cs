using Jix.Util;

/// <summary>A line of what something takes: an amount of a currency, or another building at some level.</summary>
public sealed class CostItemctrl : Component
{
    const float BackToTribe = .3f;

    public Text GoldNum;
    public Image IconImg;
    public ButtonCtrl? mButton, mBuildBtn;
    public Text? BuildBtnText;

    int mcurrencyType = -1, mBuildType = -1;
    bool isShort;

    protected override void Awake()
    {
        if (mButton) mButton.onClick = () =>
        {
            if (mcurrencyType < 0) GoToBuilding();
            else if (!(isShort && HouseUICtrl.Visit(mcurrencyType))) LocalSave.Instance.ShowCurrencyInfo(mcurrencyType);
        };
        if (mBuildBtn) mBuildBtn.onClick = GoToBuilding;
        if (BuildBtnText) BuildBtnText.GameObject.Active = false;
    }

    /// <param name="coinType">The currency's slot.</param>
    /// <param name="showNum">Red while the player has less.</param>
    public void Init(int coinType, int coinNum, bool showNum)
    {
        mcurrencyType = coinType;
        Write(showNum && mButton ? CurrencyUICtrl.Price(coinType, coinNum) : coinNum.ToString(), showNum && LocalSave.Instance.CurrencyData[coinType] < coinNum);
        IconImg.Sprite = SpriteManager.GetUICommonSlot(coinType);
        if (mBuildBtn) mBuildBtn.GameObject.Active = false;
    }

    public void InitBuild(int buildType, int NeedLevel)
    {
        (mBuildType, mcurrencyType) = (buildType, -1);
        string name = Tell(Utils.FormatString("Tribe_{0}", buildType));
        bool missing = LocalSave.Instance.GetBuildData(buildType).Level < NeedLevel;
        Write(Tell("需求建筑等级", name, NeedLevel), missing);
        IconImg.Sprite = SpriteManager.GetMain(Utils.FormatString("tribe_type_{0}_1", buildType));
        if (BuildBtnText) BuildBtnText.Value = name;
        if (mBuildBtn) mBuildBtn.GameObject.Active = missing;
    }

    void Write(string text, bool missing)
    {
        GoldNum.Value = text;
        isShort = missing;
        if (mButton) mButton.Enabled = missing || mcurrencyType >= 0;
        GoldNum.Color = missing ? GoldTextCtrl.redColor : Color.White;
    }

    void GoToBuilding()
    {
        if (mBuildType < 0) return;
        WindowUI.CloseWindow(WindowID.WindowID_TribeInfo);
        Mvc.Send(OnChange_BuildType_OnCall, mBuildType);
        int building = mBuildType;
        new Tween().Wait(BackToTribe).Call(() =>
        {
            WindowUI.ShowWindow(WindowID.WindowID_TribeInfo, new TribeWindowProxy(new() { mBuildType = building, mTabIndex = 1 }));
        });
    }

    public void onClose() => GameObject.Destroy();
}
