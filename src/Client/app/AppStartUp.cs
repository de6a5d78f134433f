using Com.Base;
using Com.Core;
using Com.Define;
using Com.Manager;
using Com.Res;

namespace Com.Main;

/// <summary>Where the client begins. This file runs from top to bottom; with the next frame <see cref="GameManager"/> goes on
/// with the content, then <see cref="GameLauncher"/> with tables and save, until the account window is open.</summary>
public static class AppStartUp
{
    /// <summary>Called once the scene stands. A running client is left alone.</summary>
    public static void StartUp()
    {
        Debug.Log("客户端已经启动!");
        if (!MainClient.Instance) AutoCreateMain();
    }

    public static void AutoCreateMain() => Facade.AppGameManager.AddComponent<MainClient>();
}

/// <summary>The one main client, on the object "Main".</summary>
public sealed class MainClient : BaseBehaviour
{
    bool m_IsPause;

    public static MainClient? Instance { get; private set; }
    public bool GetIsPause() => m_IsPause;
    public bool GetIsFocus() => !m_IsPause;

    protected override void Awake()
    {
        Debug.Log("Application Init!");
        Time.Scale = 1;
        GameObject.Persistent = true;
        GameConfig.Init();
        Instance = this;
        (Debug.logName, Debug.RunVersion) = (AssetsPath.ReportID, "\n");
        Debug.Init(true, true, true, AssetsPath.PostServerLogUrl);
        AppFacade.StartUp();
    }

    protected override void OnApplicationPause(bool paused) => m_IsPause = paused;

    /// <summary>What the screen says about a notch.</summary>
    public void OnNotchScreen(string content)
    {
        Debug.Log("OnNotchScreen:" + content);
        WindowUI.HasNotchInScreen = content == "true";
    }
}

public static class AppFacade
{
    /// <summary>Makes the managers, each once.</summary>
    public static void StartUp()
    {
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
