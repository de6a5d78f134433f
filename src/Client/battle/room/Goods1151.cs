/// <summary>A pair of doors that lead to each other.</summary>
public partial class Goods1151 : PauseObject
{
    public static Door1151? DoorData;

    /// <summary>Which doors of the room belong together.</summary>
    public sealed partial class Door1151
    {
        public void DeInit() => Later();
    }
}
