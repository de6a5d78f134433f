/// <summary>Where diamonds come from: nobody sells them.</summary>
public sealed class ShopOneDiamond : ShopOneBase
{
}
