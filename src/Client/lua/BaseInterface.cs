using Com.Config;

namespace LuaInterfaces;

/// <summary>What scripts ask the game for.</summary>
public static class BaseInterface
{
    public static string GetGameConfig(string key, string define_str = "") => ServerConfig.GetGameConfig(key) is { Length: > 0 } value ? value : define_str;
}
