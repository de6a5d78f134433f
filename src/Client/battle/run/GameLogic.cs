/// <summary>The battle's facade.</summary>
public static partial class GameLogic
{
    public const float RoomScaleZ = 1.23f;
    public static int Width = 720, Height = 1280;
    public static bool Paused => Later(false);
    public static int Random(int min, int max) => Later(min);
    public static ReleaseManager Release => Later<ReleaseManager>(null!);
}

public partial class ReleaseManager
{
    public MapCreator MapCreatorCtrl => Later<MapCreator>(null!);
}

public partial class MapCreator
{
    public TableTool.Sound_sound? GetMusicRow() => Later<TableTool.Sound_sound?>(null);
}
