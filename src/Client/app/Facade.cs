using System.Collections.Generic;
using Com.Define;
using Com.Manager;
using Com.Res;

namespace Com.Core;

/// <summary>The managers by name. All are components of the object "Main".</summary>
public static class Facade
{
    static readonly Dictionary<string, object> m_Managers = new();

    public static GameObject AppGameManager => GameObject.Find("Main") is { } main ? main : new GameObject("Main");

    public static GameManager GameMgr => Get<GameManager>(ManagerConst.Game);
    public static CameraManager CameraMgr => Get<CameraManager>(ManagerConst.Camera);
    public static ScenesManager ScenesMgr => Get<ScenesManager>(ManagerConst.Scenes);
    public static PanelManager PanelMgr => Get<PanelManager>(ManagerConst.Panel);
    public static LuaManager LuaMgr => Get<LuaManager>(ManagerConst.Lua);
    public static UIEventManager UIEventMgr => Get<UIEventManager>(ManagerConst.UIEvent);
    public static ResCacheManager CacheMgr => Get<ResCacheManager>(ManagerConst.Cache);
    public static ResManager ResMgr => Get<ResManager>(ManagerConst.Resource);
    public static GameLauncher LauncherMgr => Get<GameLauncher>(ManagerConst.GameLauncher);

    // A battle or a picture can run without the start-up: then a manager comes with its first use.
    static T Get<T>(string typeName) where T : Component, new() => AddManager<T>(typeName) ?? GetManager<T>(typeName)!;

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

/// <summary>Makes the managers by command.</summary>
public sealed class StartUpCommand : Command
{
    public override void Execute(Notification notification) => Com.Main.AppFacade.StartUp();
}
