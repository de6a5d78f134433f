using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using System.Text;
using static LuaNative;

/// <summary>A script failed; the message says where.</summary>
public sealed class LuaException(string message) : Exception(message);

/// <summary>Something of a script, kept by the game.</summary>
public abstract class LuaReference(LuaState state, int reference)
{
    protected readonly LuaState state = state;
    internal readonly int reference = reference;

    ~LuaReference() => state.Forget(reference);
}

public sealed class LuaFunction(LuaState state, int reference) : LuaReference(state, reference)
{
    /// <summary>Gives its first result; nothing happens once the scripts have ended.</summary>
    public object? Call(params ReadOnlySpan<object?> arguments) => state.Call(reference, arguments);
}

/// <summary>A list for the game; a script that gets it back finds its own table.</summary>
public sealed class LuaTable(LuaState state, int reference) : LuaReference(state, reference)
{
    public List<object?> Items => state.Items(reference);
}

/// <summary>The scripts' world. Texts, numbers, flags, functions, tables and objects pass between it and the game; errors become exceptions here and errors there.</summary>
public sealed class LuaState : IDisposable
{
    // The library calls them: the collector must not take them.
    readonly Function dispatch, free;
    readonly List<Func<object?[], object?>> functions = new();
    readonly Dictionary<nint, object> objects = new();
    readonly Dictionary<Type, int> behaviours = new();
    readonly ConcurrentQueue<int> forgotten = new();
    readonly int trace, define, register, behaviour, int64, run, raise, forgetEvents, update, lateUpdate, fixedUpdate;
    /// <summary>So often scripts and the game may call each other before the first call ends.</summary>
    const int MostCalls = 100;
    int calls;
    // While a routine of a script calls the game, the game's own calls go on in that routine.
    nint L;

    /// <param name="readModule">Gives a module's source by its path, or null.</param>
    public LuaState(Func<string, byte[]?> readModule)
    {
        (dispatch, free) = (Dispatch, Free);
        functions.Add(a => readModule((string)a[0]!));
        functions.Add(a => { Debug.LogError(a[0]); return null; });
        functions.Add(a => Equals(a[0], a[1]));
        functions.Add(a => a[0] is not EngineObject o || !o);
        functions.Add(a => (double)FindMember((string)a[0]!, (string)a[1]!));

        using var stream = typeof(LuaState).Assembly.GetManifestResourceStream("base.lua")!;
        var source = new byte[stream.Length];
        stream.ReadExactly(source);
        L = luaL_newstate();
        luaL_openlibs(L);
        Check(luaL_loadbufferx(L, source, source.Length, "@base", "t"));
        lua_pushcclosure(L, dispatch, 0);
        lua_pushcclosure(L, free, 0);
        Check(lua_pcall(L, 2, 11, 0));
        (fixedUpdate, lateUpdate, update, forgetEvents) = (Ref(), Ref(), Ref(), Ref());
        (raise, run, int64, behaviour, register, define, trace) = (Ref(), Ref(), Ref(), Ref(), Ref(), Ref(), Ref());
    }

    int Ref() => luaL_ref(L, Registry);

    void Check(int failed)
    {
        if (failed != 0) throw new LuaException(Read(-1)?.ToString() ?? "a script failed");
    }

    // ---- what the game does with scripts

    public void Define(string path, string name, Func<object?[], object?> function)
    {
        Call(define, path, name, Add(function));
    }

    /// <summary>Offers a class by its path; its members are found when a script first names them.</summary>
    public void Register(string path) => Call(register, path);

    /// <summary>Adds a function, and gives the number by which scripts call it.</summary>
    public int Add(Func<object?[], object?> function)
    {
        functions.Add(function);
        return functions.Count - 1;
    }

    /// <summary>The number of a function; of a variable its getter's, negative, and the setter is the next; 0: there is no such member.</summary>
    public Func<string, string, int> FindMember { get; set; } = (_, _) => 0;
    /// <summary>By which path scripts know what an object is.</summary>
    public Func<Type, string> PathOf { get; set; } = type => type.FullName!;

    /// <summary>Runs a module and gives what it returns.</summary>
    public object? Run(string module) => Call(run, module);

    /// <summary>Calls a function by its global name.</summary>
    public object? CallGlobal(string name)
    {
        Push(name);
        lua_rawget(L, Globals);
        if (Read(-1) is LuaFunction function)
        {
            lua_settop(L, -2);
            return function.Call();
        }
        lua_settop(L, -2);
        throw new LuaException($"the scripts have no function {name}");
    }

    /// <summary>Tells the handlers of an event.</summary>
    public void Raise(int key) => Call(raise, key);
    public void Raise(int key, object argument) => Call(raise, key, argument);
    public void Raise(int key, params object[] arguments) => Call(raise, [key, .. arguments]);
    /// <summary>Frees what no script holds any more.</summary>
    public void Collect() => lua_gc(L, 2, 0);
    public void ForgetEvents() => Call(forgetEvents);

    public void Update(float delta, float unscaled)
    {
        while (forgotten.TryDequeue(out int reference)) luaL_unref(L, Registry, reference);
        Beat(update, delta, unscaled);
    }

    public void LateUpdate() => Beat(lateUpdate, 0, 0);
    public void FixedUpdate(float delta) => Beat(fixedUpdate, delta, 0);

    // In every frame: it must not allocate.
    void Beat(int function, float first, float second)
    {
        int top = Begin(function);
        lua_pushnumber(L, first);
        lua_pushnumber(L, second);
        End(top, 2);
        lua_settop(L, top);
    }

    internal object? Call(int function, params ReadOnlySpan<object?> arguments)
    {
        if (L == 0) return null;
        int top = Begin(function);
        foreach (object? argument in arguments) Push(argument);
        End(top, arguments.Length);
        object? result = Read(-1);
        lua_settop(L, top);
        return result;
    }

    int Begin(int function)
    {
        int top = lua_gettop(L);
        if (lua_checkstack(L, 20) == 0) throw new LuaException("the scripts call too deep");
        lua_rawgeti(L, Registry, trace);
        lua_rawgeti(L, Registry, function);
        return top;
    }

    void End(int top, int arguments)
    {
        if (lua_pcall(L, arguments, 1, top + 1) == 0) return;
        string message = Read(-1)?.ToString() ?? "a script failed";
        lua_settop(L, top);
        throw new LuaException(message);
    }

    internal void Forget(int reference) => forgotten.Enqueue(reference);

    public void Dispose()
    {
        if (L == 0) return;
        lua_close(L);
        L = 0;
    }

    // ---- what scripts do with the game

    // The first argument is the function's number. Gives true and the result, or false and what went wrong.
    int Dispatch(nint l)
    {
        nint before = L;
        L = l;
        calls++;
        try
        {
            try
            {
                if (calls > MostCalls) throw new LuaException("the scripts call too deep");
                var arguments = new object?[lua_gettop(l) - 1];
                for (int i = 0; i < arguments.Length; i++) arguments[i] = Read(i + 2);
                object? result = functions[(int)lua_tonumber(l, 1)](arguments);
                lua_settop(l, 0);
                lua_pushboolean(l, 1);
                Push(result);
            }
            catch (Exception e)
            {
                lua_settop(l, 0);
                lua_pushboolean(l, 0);
                Push(e.Message);
            }
            return 2;
        }
        finally { (L, calls) = (before, calls - 1); }
    }

    int Free(nint l)
    {
        objects.Remove(lua_touserdata(l, 1));
        return 0;
    }

    object? Read(int index)
    {
        switch (lua_type(L, index))
        {
            case Kind.None or Kind.Nil: return null;
            case Kind.Boolean: return lua_toboolean(L, index) != 0;
            case Kind.Number: return lua_tonumber(L, index);
            case Kind.String: return Marshal.PtrToStringUTF8(lua_tolstring(L, index, out nint length), (int)length);
            case Kind.CData: return Marshal.ReadInt64(lua_topointer(L, index));
            case Kind.Function:
                lua_pushvalue(L, index);
                return new LuaFunction(this, Ref());
            case Kind.Table:
                lua_pushvalue(L, index);
                return new LuaTable(this, Ref());
            case Kind.UserData when objects.TryGetValue(lua_touserdata(L, index), out object? known): return known;
            case var kind: throw new ArgumentException($"a {kind} cannot be passed to the game");
        }
    }

    internal List<object?> Items(int table)
    {
        var items = new List<object?>();
        int top = lua_gettop(L);
        lua_rawgeti(L, Registry, table);
        while (true)
        {
            lua_rawgeti(L, top + 1, items.Count + 1);
            if (Read(-1) is not { } item) break;
            items.Add(item);
            lua_settop(L, top + 1);
        }
        lua_settop(L, top);
        return items;
    }

    void Push(object? value)
    {
        switch (value)
        {
            case null: lua_pushnil(L); break;
            case bool flag: lua_pushboolean(L, flag ? 1 : 0); break;
            case string text: Push(Encoding.UTF8.GetBytes(text)); break;
            case byte[] text: lua_pushlstring(L, text, text.Length); break;
            case LuaReference known: lua_rawgeti(L, Registry, known.reference); break;
            case System.Collections.IList list:
                lua_createtable(L, list.Count, 0);
                for (int i = 0; i < list.Count; i++)
                {
                    Push(list[i]);
                    lua_rawseti(L, -2, i + 1);
                }
                break;
            case System.Collections.IDictionary map:
                lua_createtable(L, 0, map.Count);
                foreach (System.Collections.DictionaryEntry entry in map)
                {
                    Push(entry.Key);
                    Push(entry.Value);
                    lua_rawset(L, -3);
                }
                break;
            case long whole:
                lua_rawgeti(L, Registry, int64);
                lua_pushnumber(L, whole >> 32);
                lua_pushnumber(L, (uint)whole);
                Check(lua_pcall(L, 2, 1, 0));
                break;
            case IConvertible and not DateTime: lua_pushnumber(L, Convert.ToDouble(value)); break;
            default:
                var type = value.GetType();
                if (!behaviours.TryGetValue(type, out int metatable))
                {
                    lua_rawgeti(L, Registry, behaviour);
                    Push(PathOf(type));
                    Check(lua_pcall(L, 1, 1, 0));
                    behaviours[type] = metatable = Ref();
                }
                objects[lua_newuserdata(L, 1)] = value;
                lua_rawgeti(L, Registry, metatable);
                lua_setmetatable(L, -2);
                break;
        }
    }
}
