/// <summary>What stands on a cell, and whether it is in the way.</summary>
public sealed class TMXGoodsData
{
    public TMXGoodsType Type;
    public TMXGoodsParentType ParentType;
    public int TypeId, GoodsID, x, y;

    public TMXGoodsData() { }
    public TMXGoodsData(int goodsid, int type)
    {
        GoodsID = goodsid;
        Init(type);
    }

    public void SetGoodsId(int id) => GoodsID = id;

    public void Init(int type)
    {
        TypeId = type;
        Type = (TMXGoodsType)type;
        ParentType = type switch
        {
            < 100 => TMXGoodsParentType.Obstacle_GroundUp,
            < 200 => TMXGoodsParentType.Obstacle_GroundDown,
            < 300 => TMXGoodsParentType.Through_Trap,
            < 400 => TMXGoodsParentType.Food,
            < 900 => TMXGoodsParentType.Equip,
            _ => ParentType,
        };
    }

    public bool IsEmpty() => ParentType is not (TMXGoodsParentType.Obstacle_GroundUp or TMXGoodsParentType.Obstacle_GroundDown);
}

public enum TMXGoodsParentType { None, Obstacle_GroundUp, Obstacle_GroundDown, Through_Trap, Food, Equip }

public enum TMXGoodsType
{
    None, Obstacle_Stone, Obstacle_Fence, Obstacle_Water = 101,
    Food_HP_OneGrid = 301, Food_Gold_1 = 303, Food_Exp_1 = 304, Food_Exp_10 = 305,
}
