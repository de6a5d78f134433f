/// <summary>The script bundles, from their reading to the start of the scripts.</summary>
public static class LocalConfig
{
    public static void CacheLuaConfig() => Later();
}

public static class LuaConst
{
    public const string luaListFile = "LuaList.dat";
}
