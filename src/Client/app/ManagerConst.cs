namespace Com.Define;

/// <summary>Under which name the facade knows each manager.</summary>
public static class ManagerConst
{
    public const string Game = "GameManager", Resource = "ResourceManager", Camera = "CameraManager", Scenes = "ScenesManager", Lua = "LuaManager",
        Panel = "PanelManager", Cache = "ResCacheManager", UIEvent = "UIEventManager", GameLauncher = "GameLauncher";
}

public static class NotificationConst
{
    public const string START_UP = "StartUp", DISPATCH_MESSAGE = "DispatchMessage", UPDATE_MESSAGE = "UpdateMessage", UPDATE_EXTRACT = "UpdateExtract",
        UPDATE_DOWNLOAD = "UpdateDownload", UPDATE_PROGRESS = "UpdateProgress", LOGIN_SHOW_SERVER = "LoginShowServer", LOGIN_SERVER = "LoginServer",
        LOGIN_SUCCESS = "LoginSuccess", LOGIN_FAILED = "LoginFailed", LOGIN_CREATE = "LoginCreate";
}

/// <summary>Who this application is, and the screen it is made for.</summary>
public static class GameConst
{
    public const int GameFrameRate = 60, DefaultWidth = Screen.Width, DefaultHeight = Screen.Height;
    public static string CompanyName = "Tarnil", ProductName = "Vodra", BundleIdentifier = "com.lumaqgame.qdn";
    public static int BundleVersionCode = 1;
}
