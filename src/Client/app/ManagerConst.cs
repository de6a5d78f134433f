namespace Com.Define;

/// <summary>Under which name the facade knows each manager.</summary>
public static class ManagerConst
{
    public const string Game = "GameManager", Resource = "ResourceManager", Camera = "CameraManager", Scenes = "ScenesManager", Lua = "LuaManager",
        Panel = "PanelManager", Cache = "ResCacheManager", UIEvent = "UIEventManager", GameLauncher = "GameLauncher";
}

public static class NotificationConst
{
    public const string START_UP = "StartUp";
}
