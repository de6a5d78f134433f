/// <summary>Settings for trying out how the game feels.</summary>
public sealed partial class SettingDebugMediator
{
    /// <summary>How long a dropped good lies before it can be taken, in milliseconds.</summary>
    public static int AbsorbDelay => int.TryParse(Preferences.Get("AbsorbDelay", "0"), out int delay) ? delay : 0;
}
