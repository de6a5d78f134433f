using System.Runtime.InteropServices;

/// <summary>The parts of the script library that never raise an error, or catch it: one that crossed managed code would end the program.</summary>
static class LuaNative
{
    const string Library = "libluajit-5.1.so.2";
    public const int Registry = -10000, Globals = -10002, Multiple = -1;

    public enum Kind { None = -1, Nil, Boolean, LightUserData, Number, String, Table, Function, UserData, Thread, Proto, CData }

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    public delegate int Function(nint state);

    [DllImport(Library)] public static extern nint luaL_newstate();
    [DllImport(Library)] public static extern void luaL_openlibs(nint state);
    [DllImport(Library)] public static extern void lua_close(nint state);
    [DllImport(Library)] public static extern int luaL_loadbufferx(nint state, byte[] source, nint size, [MarshalAs(UnmanagedType.LPUTF8Str)] string name, [MarshalAs(UnmanagedType.LPUTF8Str)] string mode);
    [DllImport(Library)] public static extern int lua_pcall(nint state, int arguments, int results, int handler);
    [DllImport(Library)] public static extern int lua_gc(nint state, int what, int data);
    [DllImport(Library)] public static extern int lua_gettop(nint state);
    [DllImport(Library)] public static extern void lua_settop(nint state, int top);
    [DllImport(Library)] public static extern int lua_checkstack(nint state, int more);
    [DllImport(Library)] public static extern Kind lua_type(nint state, int index);
    [DllImport(Library)] public static extern int lua_toboolean(nint state, int index);
    [DllImport(Library)] public static extern double lua_tonumber(nint state, int index);
    [DllImport(Library)] public static extern nint lua_tolstring(nint state, int index, out nint length);
    [DllImport(Library)] public static extern nint lua_touserdata(nint state, int index);
    [DllImport(Library)] public static extern nint lua_topointer(nint state, int index);
    [DllImport(Library)] public static extern void lua_pushnil(nint state);
    [DllImport(Library)] public static extern void lua_pushboolean(nint state, int value);
    [DllImport(Library)] public static extern void lua_pushnumber(nint state, double value);
    [DllImport(Library)] public static extern void lua_pushlstring(nint state, byte[] text, nint length);
    [DllImport(Library)] public static extern void lua_pushvalue(nint state, int index);
    [DllImport(Library)] public static extern void lua_pushcclosure(nint state, Function function, int upvalues);
    [DllImport(Library)] public static extern nint lua_newuserdata(nint state, nint size);
    [DllImport(Library)] public static extern int lua_setmetatable(nint state, int index);
    [DllImport(Library)] public static extern void lua_rawget(nint state, int index);
    [DllImport(Library)] public static extern void lua_rawset(nint state, int index);
    [DllImport(Library)] public static extern void lua_rawgeti(nint state, int index, int key);
    [DllImport(Library)] public static extern void lua_createtable(nint state, int items, int names);
    [DllImport(Library)] public static extern void lua_rawseti(nint state, int index, int key);
    [DllImport(Library)] public static extern int luaL_ref(nint state, int table);
    [DllImport(Library)] public static extern void luaL_unref(nint state, int table, int reference);
}
