/// <summary>Something in an effect that hits what it touches.</summary>
public partial class SkillAloneAttrGoodBase : PauseObject
{
    public void Init(EntityBase entity, int skill_lv, int skill_type, params object[] args) => Later();
    public void SetDefaultWeapon() => Later();
    public static void InitData() => Later();
    public static void DeInitData() => Later();
    public static void OnGotoNextRoom(RoomGenerateBase.Room room) => Later();
}
