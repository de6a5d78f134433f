using Com.Base;
using Com.Core;

namespace Com.Manager;

/// <summary>Runs the scripts: their entry "Main" once, and then their beats.</summary>
public sealed class LuaManager : BaseManager
{
    LuaState? lua;

    public void InitStart()
    {
        Close();
        lua = new(LocalConfig.ReadModule);
        LuaCatalog.Register(lua);
        Facade.UIEventMgr.InitStart(lua);
        lua.Run("Main");
        lua.CallGlobal("Main");
    }

    public LuaState? GetLuaState() => lua;
    public bool IsInited => lua != null;
    /// <summary>Runs a module and gives what it returns.</summary>
    public object? DoFile(string filename) => lua?.Run(filename);
    public void LuaGC() => lua?.Collect();

    protected override void Update() => lua?.Update(Time.Delta, Time.RealDelta);
    protected override void LateUpdate() => lua?.LateUpdate();
    protected override void FixedUpdate() => lua?.FixedUpdate(Time.FixedDelta);

    public void Close()
    {
        lua?.Dispose();
        lua = null;
    }

    protected override void OnDestroy() => Close();
}
