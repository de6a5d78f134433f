using TableTool;

/// <summary>A piece of equipment that flies to the hero.</summary>
public partial class EquipBase : PauseObject
{
    public Equip_equip m_Data { get; protected set; }
    public void GetGoods(EntityBase entity) => Later();
}
