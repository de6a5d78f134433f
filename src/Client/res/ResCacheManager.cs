using Com.Base;
using Com.Core;

namespace Com.Res;

/// <summary>Reads what must be in memory before the client starts: the tables, then the scripts.</summary>
public sealed class ResCacheManager : BaseManager
{
    public void StartCache()
    {
        GameTable.Instance.CacheConfig(null);
        Facade.PanelMgr.Loading.UpdateProgress(0.8f, 0.9f);
        LocalConfig.CacheLuaConfig();
    }
}
