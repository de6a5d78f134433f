using Com.Base;

namespace Com.Manager;

/// <summary>Owns the scripts' one state.</summary>
public sealed class LuaManager : BaseManager
{
    public void InitStart() => Later();
    public void Close() { }
}
