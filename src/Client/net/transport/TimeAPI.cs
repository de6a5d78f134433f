namespace ClientNet.Common.Base;

/// <summary>The client's one clock.</summary>
public static partial class TimeAPI
{
    public static uint GetTick() => Later(0u);
    public static uint GetTime() => Later(0u);
}
