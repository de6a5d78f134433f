using TableTool;

/// <summary>What a currency is good for.</summary>
[Window(Layer.eFrontEvent, Pop = true, Anywhere = true)]
public sealed class CurrencyInfoUICtrl : MediatorCtrlBase
{
    public Text Text_Title, InfoText;
    public Image IconImg;
    public ButtonCtrl mCloseBtn;

    protected override void OnInit() => mCloseBtn.onClick = Leave;

    protected override void OnClose() => LocalSave.Instance.ShowCurrencyType = -1;

    protected override void OnLanguageChange()
    {
        if (LocalModelManager.Instance.Currency_Info.GetBeanById(LocalSave.Instance.ShowCurrencyType) is not { } row) return;
        Text_Title.Value = Tell(row.Name);
        InfoText.Value = Tell("货币描述" + row.ID);
        IconImg.Sprite = SpriteManager.GetUICommon(row.Icon);
    }
}
