/// <summary>The named game constants.</summary>
public static partial class GameConfig
{
    public static string PLATFORM_ID = "4", REGION_ID = "0";
}
