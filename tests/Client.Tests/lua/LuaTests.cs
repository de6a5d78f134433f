using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

public sealed class LuaTests : IDisposable
{
    readonly Dictionary<string, string> modules = new();
    readonly List<string> heard = new();
    readonly LuaState lua;

    public LuaTests()
    {
        lua = new(name => modules.TryGetValue(name, out string? source) ? Encoding.UTF8.GetBytes(source) : null);
        LuaCatalog.Register(lua);
        lua.Define("Test", "Hear", a => { heard.Add(string.Join(" ", a)); return null; });
        lua.Define("Test", "Call", a => ((LuaFunction)a[0]!).Call(a.AsSpan(1)));
        lua.Define("Test", "Fail", _ => throw new InvalidOperationException("no luck"));
        lua.Define("Test", "Object", _ => this);
        lua.Define("Test", "Same", a => a[0]);
    }

    public void Dispose() => lua.Dispose();

    object? Run(string source)
    {
        modules["main"] = source;
        return lua.Run("main");
    }

    /// <summary>What a script gives back, or the error that it ends in: none of them may take the program with it.</summary>
    [Theory]
    [InlineData("return select(2, pcall(Test.Fail))", "no luck")]
    [InlineData("Test.Fail()", "no luck")]
    [InlineData("return Test.Call(function(a, b) return a .. b end, 'x', 'y')", "xy")]
    [InlineData("return select(2, pcall(Test.Call, function() error('deep', 0) end))", "deep")]
    [InlineData("Test.Call(function() Test.Call(function() Test.Fail() end) end)", "no luck")]
    [InlineData("return coroutine.wrap(function() return Test.Call(function() return 'inside' end) end)()", "inside")]
    [InlineData("local nothing; nothing.x = 1", "nothing")]
    [InlineData("this is no script", "main:1")]
    [InlineData("\u001bLJ", "wrong mode")]
    [InlineData("return require('other')", "no module 'other'")]
    [InlineData("return LuaInterfaces.BaseInterface.GetWeek({})", "invalid arguments to method: GetWeek")]
    [InlineData("local t = {} return tostring(Test.Same(t) == t)", "true")]
    [InlineData("local day = ClientNet.Common.Base.TimeAPI.GetDateTimeBySeconds(86400) return day.Month * 100 + day.Day", "102")]
    [InlineData("local function deep() Test.Call(deep) end deep()", "call too deep")]
    [InlineData("Com.Config.ServerConfig.SetGameConfig('SPILT_CHARS=a$b') local codes = Com.Config.ServerConfig.m_SpiltCharsList return #codes .. codes[2]", "298")]
    [InlineData("Com.Config.ServerConfig.SetGameConfig('A=b') return Com.Config.ServerConfig.m_GameConfigMap.A", "b")]
    [InlineData("return tostring(Com.Core.Facade.LuaMgr:IsDestroyed()) .. Com.Core.Facade.LuaMgr.Name", "falseMain")]
    [InlineData("local find = Assets.Scripts.Utility.LuaHelper.GetType return find('WindowUI').Name .. tostring(find('Nobody')) .. tostring(find('WindowUI').Assembly)", "WindowUInilnil")]
    [InlineData("Debug.Assert(false) local at = System.Numerics.Vector3(0, 0, 0) Debug.DrawLine(at, at) return Debug.Break()", "0")]
    [InlineData("local heard WindowUI.OnInGameWindowClose = function(id, all) heard = id + #all end WindowUI.AddOpenWindow(38) WindowUI.CloseWindow(38) WindowUI.OnInGameWindowClose = nil WindowUI.AddOpenWindow(1) WindowUI.CloseWindow(1) return heard", "38")]
    [InlineData("return LuaInterfaces.BaseInterface.GetWeek(1)", "invalid arguments to method: GetWeek")]
    [InlineData("return LuaInterfaces.BaseInterface.GetWeek(3 * 86400, 0)", "1")]
    [InlineData("return LuaInterfaces.BaseInterface.BitRShift(-8, 1)", "-4")]
    [InlineData("return LuaInterfaces.BaseInterface.GetPlatformID()", "4")]
    [InlineData("return tostring(Test.Same(-9007199254740995LL))", "-9007199254740995LL")]
    [InlineData("return Test.Object() == Test.Object()", "True")]
    [InlineData("return Test.Same(coroutine.create(print))", "Thread")]
    [InlineData("return tostring(io) .. tostring(os.execute) .. tostring(package.loadlib) .. tostring(debug.getregistry) .. tostring(loadfile)", "nilnilnilnilnil")]
    [InlineData("return require('ffi')", "no module 'ffi'")]
    [InlineData("return select(2, load(string.dump(function() end)))", "wrong mode")]
    [InlineData("while true do end", "takes too long")]
    [InlineData("return coroutine.wrap(function() while true do end end)()", "takes too long")]
    [InlineData("LuaInterfaces.AccountInterface.RegAccountLogin2('a', 'b', true, 0)", "RegAccountLogin2")]
    [InlineData("Com.Res.Loader.Instance:StartLoad('/etc/passwd', function() end, nil)", "not for scripts")]
    [InlineData("Com.Res.HTTPRequest(7, '/etc/passwd', 'GET', 1000, nil)", "not for scripts")]
    [InlineData("return Com.Res.HTTPRequest(7, 'http://localhost/', 'GET', 1000, nil):GetID()", "7")]
    [InlineData("local v = System.Numerics.Vector2(3, 4) v.X = 5 return v.X + v.Y", "9")]
    [InlineData("WindowUI.HasNotchInScreen = true local on = WindowUI.HasNotchInScreen WindowUI.HasNotchInScreen = false return on", "True")]
    [InlineData("local go = Engine.GameObject('A', nil) go.Name = go.Name .. 'b' return go.Name", "Ab")]
    [InlineData("return LuaInterfaces.UIInterface.GetUtf8LenNew('aé中') .. LuaInterfaces.UIInterface.GetUtf8ByAscii('ab中', 4)", "7ab")]
    [InlineData("return WindowID.WindowID_Account", "38")]
    [InlineData("return tostring(UIEventIsNull(5)) .. tostring(UIEventIsNull(Engine.GameObject('A', nil))) .. tostring(UIEventIsNull(nil))", "truefalsetrue")]
    [InlineData("UIEventArgs(1, 2)", "a number and a table")]
    [InlineData("Debug.LogFormat('a {0} {1}', 5, true) Debug.LogFormat('b') Debug.Log('c', 5) return 'said'", "said")]
    public void ScriptsAndTheGameCallEachOther(string source, string expected)
    {
        string result;
        try { result = Run(source)?.ToString() ?? ""; }
        catch (LuaException e) { result = e.Message; }
        Assert.Contains(expected, result);
    }

    /// <summary>Whoever renames a member takes it from the scripts, and no compiler says so.</summary>
    [Fact]
    public void WhatScriptsArePromisedIsThere()
    {
        var lost = from line in LuaCatalog.Own.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                   let words = line.Split(' ')
                   from member in words.Skip(1)
                   where member != "*" && lua.FindMember(words[0], member) == 0
                   select words[0] + " " + member;
        Assert.Empty(lost);
    }

    [Fact]
    public void EventsInsideEventsKeepTheirArguments()
    {
        Run("""
            local function say(name)
                local frames = __UI_EVENTS_ARG_TABLE
                local frame = frames[frames.arg_list_index]
                Test.Hear(name, frames.arg_list_index, frame.tab_num, frame[1])
            end
            RegisterEvent(7, function() say("outer") Test.Raise() say("after") end)
            RegisterEvent(7, function() error("this one fails") end)
            RegisterEvent("8.7", function() say("inner") end)
            RegisterEvent(9, function() RegisterEvent(9, function() say("late") end) end)
            """);
        lua.Define("Test", "Raise", _ => { lua.Raise(8); return null; });
        using var errors = new Errors();
        lua.Raise(7, 30);
        lua.Raise(9, true);
        lua.Raise(10);
        Assert.Equal(["outer 1 1 30", "inner 2 0 ", "after 1 1 30", "late 1 1 True"], heard);
        Assert.Contains("this one fails", Assert.Single(errors.Take()));
        lua.ForgetEvents();
        lua.Raise(7, 1);
        Assert.Equal(4, heard.Count);
    }

    /// <summary>Without a setting a click is heard once; a trigger keeps the newest handler of each kind.</summary>
    [Fact]
    public void ScriptsHearThePointer()
    {
        var go = new GameObject("button", null);
        lua.Define("Test", "Button", _ => go);
        lua.Define("Test", "Trigger", _ => go.GetOrAdd<LuaInterfaces.EventTrigger>());
        Run("""
            local ui = LuaInterfaces.UIInterface
            ui.AddClick(Test.Button(), function() Test.Hear("once") end)
            ui.AddOwnClick(Test.Button(), function(_, what) Test.Hear(what) end, "always")
            ui.AddOwnClick(Test.Button(), function(_, two) Test.Hear(two[1] + two[2]) end, 3, 4)
            ui.AddOwnClick(Test.Button(), function(_, own) Test.Hear(own.name) end, { name = "mine" })
            ui.AddClick(Test.Trigger(), function() Test.Hear("old") end)
            ui.AddClick(Test.Trigger(), function() Test.Hear("new") end)
            """);
        for (int i = 0; i < 2; i++) foreach (var part in go.GetComponents<LuaInterfaces.Trigger>()) part.OnPointerClick(new PointerEvent());
        Assert.Equal(["mine", "7", "always", "once", "new", "mine", "7", "always", "new"], heard);
    }

    [Fact]
    public void RoutinesWaitAndBeatsAllocateNothing()
    {
        Run("StartCoroutine(function() Test.Hear('begun') WaitForSeconds(0.5) Test.Hear('waited') WaitForEndOfFrame() Test.Hear('ended') end) UpdateBeat:Add(function() end)");
        for (int i = 0; i < 9; i++) lua.Update(0.05f, 0.05f);
        Assert.Equal(["begun"], heard);
        lua.Update(0.1f, 0.1f);
        lua.LateUpdate();
        Assert.Equal(["begun", "waited", "ended"], heard);
        Assert.Equal(0, Garbage.Of(() => { for (int i = 0; i < 100; i++) { lua.Update(0.02f, 0.02f); lua.LateUpdate(); lua.FixedUpdate(0.02f); } }));
    }
}
