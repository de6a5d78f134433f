using System.Collections.Generic;
using Com.Define;
using Com.Manager;
using Com.Res;

namespace Com.Core;

/// <summary>The managers by name. All are components of the object "Main".</summary>
public static class Facade
{
    static readonly Dictionary<string, object> m_Managers = new();
    static GameManager? m_GameMgr;
    static CameraManager? m_CameraMgr;
    static ScenesManager? m_ScenesMgr;
    static PanelManager? m_PanelMgr;
    static LuaManager? m_LuaMgr;
    static UIEventManager? m_UIEventMgr;
    static ResCacheManager? m_ResCacheMgr;
    static GameLauncher? m_GameLauncher;
    static ResManager? m_ResMgr;

    public static GameObject AppGameManager => GameObject.Find("Main") is { } main ? main : new GameObject("Main");

    public static GameManager GameMgr => Get(ref m_GameMgr, ManagerConst.Game);
    public static CameraManager CameraMgr => Get(ref m_CameraMgr, ManagerConst.Camera);
    public static ScenesManager ScenesMgr => Get(ref m_ScenesMgr, ManagerConst.Scenes);
    public static PanelManager PanelMgr => Get(ref m_PanelMgr, ManagerConst.Panel);
    public static LuaManager LuaMgr => Get(ref m_LuaMgr, ManagerConst.Lua);
    public static UIEventManager UIEventMgr => Get(ref m_UIEventMgr, ManagerConst.UIEvent);
    public static ResCacheManager CacheMgr => Get(ref m_ResCacheMgr, ManagerConst.Cache);
    public static ResManager ResMgr => Get(ref m_ResMgr, ManagerConst.Resource);
    public static GameLauncher LauncherMgr => Get(ref m_GameLauncher, ManagerConst.GameLauncher);

    // A battle or a picture can run without the start-up: then a manager comes with its first use.
    static T Get<T>(ref T? kept, string typeName) where T : Component, new()
    {
        if (kept) return kept!;
        AddManager<T>(typeName);
        return kept = GetManager<T>(typeName)!;
    }

    /// <summary>Makes the manager, unless there is one of that name.</summary>
    public static T? AddManager<T>(string typeName) where T : Component, new()
    {
        if (GetManager<T>(typeName) is { } known) return known;
        m_Managers[typeName] = AppGameManager.GetOrAdd<T>();
        return null;
    }

    public static void AddManager(string typeName, object obj)
    {
        if (GetManager<object>(typeName) == null) m_Managers[typeName] = obj;
    }

    public static T? GetManager<T>(string typeName) where T : class =>
        m_Managers.TryGetValue(typeName, out object? manager) && !(manager is EngineObject o && !o) ? (T)manager : null;

    public static void RemoveManager(string typeName)
    {
        if (m_Managers.Remove(typeName, out object? manager) && manager is Component component && component) component.Destroy();
    }

    // ---- commands by name

    public static void RegisterCommand(string commandName, System.Type commandType) => Mvc.Commands[commandName] = commandType;
    public static void RemoveCommand(string commandName) => Mvc.Commands.Remove(commandName);
    public static bool HasCommand(string commandName) => Mvc.Commands.ContainsKey(commandName);
    public static void SendMessageCommand(string message, object? body = null) => Mvc.Send(message, body);

    public static void RegisterMultiCommand(System.Type commandType, params string[] commandNames)
    {
        foreach (string name in commandNames) RegisterCommand(name, commandType);
    }

    public static void RemoveMultiCommand(params string[] commandNames)
    {
        foreach (string name in commandNames) RemoveCommand(name);
    }
}

/// <summary>Makes the managers in their order; the game's start goes on from their hooks.</summary>
public sealed class StartUpCommand : Command
{
    public override void Execute(Notification notification)
    {
        Debug.Log($"{GetType().FullName} Execute: {notification.Name}");
        Facade.AddManager<CameraManager>(ManagerConst.Camera);
        Facade.AddManager<PanelManager>(ManagerConst.Panel);
        Facade.AddManager<ResManager>(ManagerConst.Resource);
        Facade.AddManager<ResCacheManager>(ManagerConst.Cache);
        Facade.AddManager<UIEventManager>(ManagerConst.UIEvent);
        Facade.AddManager<LuaManager>(ManagerConst.Lua);
        Facade.AddManager<ScenesManager>(ManagerConst.Scenes);
        Facade.AddManager<GameManager>(ManagerConst.Game);
        Facade.AddManager<GameLauncher>(ManagerConst.GameLauncher);
    }
}
