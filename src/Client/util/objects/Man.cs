using Com.Core;
using Com.Main;

/// <summary>Short ways to the main services.</summary>
public static class Man
{
    public static MainClient? Client => MainClient.Instance;
    /// <summary>Runs routines that belong to no object of the scene.</summary>
    public static Component Coroutine => Facade.GameMgr;
    public static Com.Res.ResCacheManager Res => Facade.CacheMgr;
    public static LogicObject? Use(ManagerType type) => Common.Singleton<Framework>.Instance.Managers[(int)type];
}
