using TableTool;

/// <summary>A new building has brought a currency of its own.</summary>
[Window(Layer.eFrontEvent, Template = "MainUI/Tribe/CurrencyLockPanel")]
public sealed class CurrencyLockCtrl : MediatorCtrlBase
{
    const int Effect = 10008037;

    public Text Item_Des;
    public Image Item_Icon;
    public Transform EffectParent;
    public ButtonCtrl Button_Click;

    int mBuildType;
    GameObject? effect;

    protected override void OnInit() => Button_Click.onClick = () =>
    {
        Leave();
        LocalSave.Instance.SetShowNewCurrency(false);
        Mvc.Send(Update_Guide_Tribe, mBuildType);
    };

    protected override void OnOpen()
    {
        if (Argument<CurrencyLockProxy.Transfer>() is not { } told) return;
        mBuildType = told.mBuildType;
        Item_Icon.Sprite = TribeItemCtrl.GetRewardIcon(mBuildType);
        effect = GameLogic.PlayUIEffect(Effect, EffectParent, effect);
    }

    protected override void OnLanguageChange() => Item_Des.Value = Tell("货币描述" + BuildListModel.GetCurrency(mBuildType));
}
