/// <summary>The prayer boxes.</summary>
public sealed class ShopOneDiamondBox : ShopOneBase
{
    public Text Text_Title;

    public override void OnLanguageChange() => Text_Title.Value = Tell("商店_宝箱标题");
}
