/// <summary>Makes goods that come by themselves.</summary>
public sealed partial class GoodsCreateManager
{
    public void Release() => Later();
}
