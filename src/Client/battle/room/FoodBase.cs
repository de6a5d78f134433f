using TableTool;

/// <summary>A pick-up that flies to the hero.</summary>
public partial class FoodBase : PauseObject
{
    public int FoodID { get; protected set; }
    public Goods_food m_Data { get; protected set; }
    public virtual object? GetData() => Later<object?>(null);
    public virtual void GetGoods(EntityBase entity) => Later();
}

/// <summary>Carries the id of a skill.</summary>
public partial class FoodSkillBase : FoodBase;

/// <summary>Carries a piece of equipment.</summary>
public partial class FoodEquipBase : FoodBase;

/// <summary>A piece of equipment on its way to the hero.</summary>
public partial class EquipBase : PauseObject
{
    public Goods_food m_Data { get; protected set; }
    public virtual void GetGoods(EntityBase entity) => Later();
}
