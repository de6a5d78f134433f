using TableTool;

/// <summary>A pick-up that flies to the hero.</summary>
public partial class FoodBase : PauseObject
{
    public int FoodID;
    public Goods_food m_Data { get; protected set; }
    public virtual object? GetData() => null;
    public void GetGoods(EntityBase entity) => Later();
}
