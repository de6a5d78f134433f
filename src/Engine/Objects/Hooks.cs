/*
 * Finds by reflection which of Component's virtual methods a type overrides and keeps them per
 * type as bits, which Component tests before it calls a hook.
 */
using System;
using System.Collections.Generic;
using System.Reflection;

namespace Engine;

/// <summary>The hooks a component can override; a component knows which ones its type does.</summary>
[Flags]
internal enum Hook
{
    None = 0,
    /// <summary>
    /// Hooks.Of parses method names into these, so each must match its method in Component letter
    /// for letter.
    /// </summary>
    Awake = 1 << 0, OnEnable = 1 << 1, Start = 1 << 2, FixedUpdate = 1 << 3, Update = 1 << 4, LateUpdate = 1 << 5,
    OnDisable = 1 << 6, OnDestroy = 1 << 7,
    OnTriggerEnter = 1 << 8, OnTriggerExit = 1 << 9, OnCollisionEnter = 1 << 10, OnCollisionExit = 1 << 11,
    OnApplicationPause = 1 << 12, OnApplicationFocus = 1 << 13, OnApplicationQuit = 1 << 14,
    OnPointerEnter = 1 << 15, OnPointerExit = 1 << 16, OnPointerDown = 1 << 17, OnPointerUp = 1 << 18, OnPointerClick = 1 << 19,
    OnBeginDrag = 1 << 20, OnDrag = 1 << 21, OnEndDrag = 1 << 22,

    Touch = OnPointerDown | OnPointerUp | OnPointerClick,
    Drag = OnBeginDrag | OnDrag | OnEndDrag,
    Contact = OnTriggerEnter | OnTriggerExit | OnCollisionEnter | OnCollisionExit,
}

internal static class Hooks
{
    static readonly Dictionary<Type, Hook> known = new();

    public static Hook Of(Type type)
    {
        if (known.TryGetValue(type, out var hooks)) return hooks;
        // A miss has left hooks at None. Walking up counts overrides inherited from classes
        // between; a new virtual that merely shares a hook's name has another base definition and
        // is passed over. Overriding Awake and Update gives 1 | 16 = 17.
        for (var t = type; t != typeof(Component); t = t.BaseType!)
            foreach (var m in t.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (m.IsVirtual && m.GetBaseDefinition().DeclaringType == typeof(Component) && Enum.TryParse<Hook>(m.Name, out var hook))
                    hooks |= hook;
        return known[type] = hooks;
    }
}
