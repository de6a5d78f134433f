/// <summary>Where diamonds come from: nobody sells them.</summary>
public sealed class ShopOneDiamond : ShopOneBase
{
    public Text Text_Title, Text_NotReady;

    public override void OnLanguageChange()
    {
        Text_Title.Value = Tell("商店_钻石标题");
        Text_NotReady.Value = Tell("商店_正在准备商品");
    }
}
