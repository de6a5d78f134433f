public enum KeyBuySource { EMAIN_BATTLE, ECURRENCY }

/// <summary>Every key anew, for diamonds; beside it some for a show, while the players have one.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
public sealed class KeyBuyUICtrl : MediatorCtrlBase, AdsRequestHelper.AdsCallback
{
    const int Offer = 301;

    public Text Text_Content, Text_DiamondCount;
    public ButtonGoldCtrl Button_Buy;
    public ButtonCtrl Button_Close, Button_Ad;
    /// <summary>The two offers; the second stands in the middle when it is alone.</summary>
    public RectTransform Watch, Buying, Window;
    public Text Text_ShowKeys, Text_Last;
    /// <summary>How long the next one takes that comes by itself.</summary>
    public Text Text_Next;

    static KeyBuySource mSource;
    public static void SetSource(KeyBuySource source) => mSource = source;
    public static KeyBuySource GetSource() => mSource;

    static int Keys => GameConfig.GetMaxKeyCount();

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        Button_Buy.onClick = Buy;
        Button_Ad.SetDepondNet(true);
        Button_Ad.onClick = () => AdsRequestHelper.getRewardedAdapter().Show(this);
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
        Text_DiamondCount.Value = "x" + Keys;
        Button_Buy.SetCurrency(CurrencyType.Diamond);
        Button_Buy.SetGold(GameConfig.GetKeyBuyDiamond());
        AdsRequestHelper.getRewardedAdapter().AddCallback(this);
        LayOut();
        Repeat(WriteNext, 0);
    }

    protected override void OnClose()
    {
        StopRepeat(WriteNext);
        AdsRequestHelper.getRewardedAdapter().RemoveCallback(this);
    }

    void WriteNext()
    {
        Text_Next.GameObject.Active = !LocalSave.Instance.IsKeyMax();
        Text_Next.Value = Tell("key_next", LocalSave.UpdateTimeText(LocalSave.Instance.GetNextKeyTime()));
    }

    void LayOut()
    {
        const float Alone = 580, Both = 680, Aside = 160;
        bool watches = AdsRequestHelper.getRewardedAdapter().isLoaded();
        Watch.GameObject.Active = watches;
        Window.SizeDelta = Window.SizeDelta with { X = watches ? Both : Alone };
        Buying.AnchoredPosition = Buying.AnchoredPosition with { X = watches ? Aside : 0 };
        Text_ShowKeys.Value = "x" + GameConfig.GetAdKeyCount();
        Text_Last.Value = $"{Tell("key_ad_count")}{Tell("：")}{LocalSave.Instance.UserInfo_GetAdKeyCount()}";
    }

    void AdsRequestHelper.AdsCallback.onLoad(AdsRequestHelper.AdsDriver sender, string networkName) => LayOut();
    void AdsRequestHelper.AdsCallback.onReward(AdsRequestHelper.AdsDriver sender, string networkName)
    {
        LocalSave.Instance.AddFlyCurrency(new() { flyCurrencyType = Slot.Keys, flyCurrencyNum = GameConfig.GetAdKeyCount(), flystartpos = Text_ShowKeys.Transform.Position });
        LocalSave.Instance.base_lg.Show_End(ShowPlace.Keys);
    }
    void AdsRequestHelper.AdsCallback.onClose(AdsRequestHelper.AdsDriver sender, string networkName) => LayOut();

    void Buy()
    {
        Leave();
        var save = LocalSave.Instance;
        if (save.GetDiamond() < GameConfig.GetKeyBuyDiamond())
        {
            WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eDiamond, null);
            return;
        }
        save.AddFlyCurrency(new() { flyCurrencyType = Slot.Keys, flyCurrencyNum = Keys, flystartpos = Text_DiamondCount.Transform.Position });
        save.base_lg.Charge_Exchange(Offer);
    }

    protected override void OnLanguageChange()
    {
        Text_Content.Value = Tell("key_buy_content", Keys, GameConfig.GetModeLevelKey());
        WriteNext();
    }
}
