/// <summary>The wave display of the battle.</summary>
public partial class BattleLevelWaveCtrl : Component
{
    public static int nowwave, maxwave;
    public static bool havewave;
}
