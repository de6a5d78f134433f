/// <summary>The way to the trader, among the pages of the shop.</summary>
public sealed class SpecialShopParent : ShopOneBase
{
    public Text Text_Title, Text_Content1, Text_Content2;
    public ButtonCtrl Click_Btn;

    protected override void Awake() => Click_Btn.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_SpecialShop);

    public override void OnLanguageChange()
    {
        Text_Title.Value = Tell("神秘商店");
        Text_Content1.Value = Tell("更多神秘好礼等着你");
        Text_Content2.Value = Tell("立即前往");
    }
}
