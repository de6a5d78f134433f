using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using static WindowMediator;

/// <summary>The table of all windows. Each declares itself by [Window]; those that are a page or a part of another one have a line here.</summary>
public static class UIResourceDefine
{
    public const string UIPrefabPath = "UIPanel/";

    /// <summary>State: 0 opens in the menus only, 1 in a battle only, 2 in both, 3 in both and without being counted as open.</summary>
    /// <param name="ClassName">The name of its mediator.</param>
    public sealed record WindowData(string ClassName, LayerType LayerType, bool isPop, int State)
    {
        /// <summary>The class that declares it; none for one that is part of another.</summary>
        internal Type? Class { get; init; }
        internal string Template { get; init; } = "";
        internal Purse Purse { get; init; }
        internal WindowID Id { get; init; }
    }

    // window, mediator, layer and state; what each leads to stands in WindowUI
    const string elsewhere = """
        Loading LoadingModuleMediator FrontMask 0
        Char CharModuleMediator Root 0
        EquipWear EquipWearModuleMediator Root 0
        Active ActiveMediator Root 0
        EquipStarUp EquipStarUpMediator Front 0
        Shop ShopMediator FrontEvent 0
        LevelBox LevelBoxMediator Front2 0
        StageBox StageBoxMediator Front2 0
        AdventureSeason AdventureSeasonMediator FrontEvent 0
        EquipStarUpNew EquipStarUpNewMediator FrontEvent 2
        """;

    /// <summary>In the order in which a return to the main screen closes them.</summary>
    public static SortedDictionary<WindowID, WindowData> windowClass { get; } = Read();
    static readonly Dictionary<string, WindowData> byClass = windowClass.Values.ToDictionary(data => data.ClassName);

    static SortedDictionary<WindowID, WindowData> Read()
    {
        var table = new SortedDictionary<WindowID, WindowData>();
        foreach (var line in elsewhere.Split('\n'))
        {
            var word = line.Split(' ');
            table.Add(Number(word[0]), new(word[1], Enum.Parse<LayerType>("e" + word[2]), false, int.Parse(word[3])));
        }
        foreach (var type in typeof(WindowUI).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(MediatorCtrlBase)) || type.IsSubclassOf(typeof(WindowMediator)))
                foreach (var window in type.GetCustomAttributes<WindowAttribute>())
                {
                    var id = window.Id != 0 ? window.Id : Number(type.Name.Replace("UICtrl", "").Replace("Ctrl", "").Replace("ModuleMediator", "").Replace("Mediator", ""));
                    string name = id.ToString()["WindowID_".Length..];
                    int state = window.Aside ? 3 : window.Anywhere ? 2 : window.Layer == LayerType.eInGame ? 1 : 0;
                    table[id] = new(window.Mediator ?? name + "Mediator", window.Layer, window.Pop, state) { Class = type, Id = id, Template = window.Template ?? name + "UIPanel", Purse = window.Purse };
                }
        return table;
    }

    /// <summary>Templates of windows that have their controller nowhere, or where the game doesn't look for it.</summary>
    public static IEnumerable<(string Template, string Controller)> WithoutController(Func<string, GameObject?> find) =>
        from data in windowClass.Values
        where data.Class?.IsSubclassOf(typeof(MediatorCtrlBase)) == true && find(UIPrefabPath + data.Template) is { } root && root.Transform.Find("offset")?.GetComponent<MediatorCtrlBase>() == null
        select (UIPrefabPath + data.Template, data.Class!.Name);

    static WindowID Number(string name) => Enum.TryParse("WindowID_" + name, out WindowID id) ? id : throw new ArgumentException($"{name} is a window without a number: WindowID.cs lacks WindowID_{name}");

    public static WindowData? GetWindowData(WindowID id)
    {
        if (windowClass.TryGetValue(id, out var data)) return data;
        Debug.LogWarningFormat("WindowData is null ,WindowID:{0}", id);
        return null;
    }

    internal static WindowData? GetWindowData(string classname) => byClass.GetValueOrDefault(classname);
    public static WindowMediator.LayerType GetWindowLayerType(string classname) => byClass.GetValueOrDefault(classname)?.LayerType ?? default;
    public static bool GetWindowPop(string classname) => byClass.GetValueOrDefault(classname)?.isPop ?? false;
}
