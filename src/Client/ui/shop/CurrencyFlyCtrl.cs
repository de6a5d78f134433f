/// <summary>Won currency flies to its bar.</summary>
public sealed partial class CurrencyFlyCtrl : Component
{
    public static void PlayGet(CurrencyType type, long count) => Later();
}
