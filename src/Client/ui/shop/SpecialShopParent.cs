/// <summary>The way to the trader, among the pages of the shop.</summary>
public sealed class SpecialShopParent : ShopOneBase
{
    public ButtonCtrl Click_Btn;

    protected override void Awake() => Click_Btn.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_SpecialShop);
}
