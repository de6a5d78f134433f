public enum KeyBuySource { EMAIN_BATTLE, ECURRENCY }

/// <summary>Every key anew, for diamonds.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
public sealed class KeyBuyUICtrl : MediatorCtrlBase
{
    const int Offer = 301, KeySlot = 1;

    public Text Text_Content, Text_DiamondCount;
    public ButtonGoldCtrl Button_Buy;
    public ButtonCtrl Button_Close;

    static KeyBuySource mSource;
    public static void SetSource(KeyBuySource source) => mSource = source;
    public static KeyBuySource GetSource() => mSource;

    static int Keys => GameConfig.GetMaxKeyCount();

    protected override void OnInit()
    {
        Button_Close.onClick = Close;
        Button_Buy.onClick = Buy;
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
        Text_DiamondCount.Value = "x" + Keys;
        Button_Buy.SetCurrency(CurrencyType.Diamond);
        Button_Buy.SetGold(GameConfig.GetKeyBuyDiamond());
    }

    static new void Close() => WindowUI.CloseWindow(WindowID.WindowID_KeyBuy);

    void Buy()
    {
        Close();
        var save = LocalSave.Instance;
        if (save.GetDiamond() < GameConfig.GetKeyBuyDiamond())
        {
            WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eDiamond, null);
            return;
        }
        save.AddFlyCurrency(new() { flyCurrencyType = KeySlot, flyCurrencyNum = Keys, flystartpos = Text_DiamondCount.Transform.Position });
        save.base_lg.Charge_Exchange(Offer);
    }

    protected override void OnLanguageChange()
    {
        Text_Content.Value = Tell("key_buy_content", Keys);
    }
}
