using Com.Base;
using Com.Core;

namespace Com.Res;

/// <summary>Reads what must be in memory before the client starts: the tables, then the scripts.</summary>
public sealed class ResCacheManager : BaseManager
{
    /// <param name="callback">Runs when both are there.</param>
    public void StartCache(System.Action? callback = null)
    {
        GameTable.Instance.CacheConfig(CacheLuaBundle);
        callback?.Invoke();
    }

    static void CacheLuaBundle()
    {
        Facade.PanelMgr.Loading.UpdateProgress(0.8f, 0.9f);
        LocalConfig.CacheLuaConfig();
    }
}
