using System;
using System.Collections.Generic;
using System.Linq;

namespace Engine;

/// <summary>Fills the public fields that a template left out with the nearest objects of their names.</summary>
internal static class Binding
{
    static readonly Dictionary<Type, Field[]> plans = [];
    static readonly List<Transform> row = [];

    static Field[] Plan(Type type) => plans.TryGetValue(type, out var plan) ? plan : plans[type] = [.. Fields.Of(type).All.Where(f => f.Binds)];

    /// <param name="changed">The tree has grown since lists were bound: those of which this is true are bound anew.</param>
    public static void Bind(Component component, Predicate<Field>? changed = null)
    {
        foreach (var field in Plan(component.GetType()))
            if ((field.Get(component) is null || field.Element != null && changed != null && changed(field)) && Find(component.GameObject.Transform, field) is { } value) field.Set(component, value);
    }

    /// <summary>The fields that must have found something, and have not.</summary>
    public static IEnumerable<Field> Unbound(Component component) =>
        Plan(component.GetType()).Where(f => f.Get(component) is null && !f.Optional);

    static object? Find(Transform from, Field field)
    {
        if (field.Element is not { } element) return Nearest(from, field.Name, field.Type);
        if (Nearest(from, field.Name, typeof(Transform)) is not Transform list) return null;
        var items = new List<object?>();
        for (int i = 0; i < list.ChildCount; i++)
            if (As(list.GetChild(i), element) is { } item) items.Add(item);
        return Values.List(field.Type, element, [.. items]);
    }

    /// <summary>Row by row below a node: the first of this name that is such a thing.</summary>
    static object? Nearest(Transform from, string name, Type type)
    {
        int start = row.Count;
        row.Add(from);
        object? found = null;
        for (int i = start; i < row.Count && found is null; i++)
        {
            var t = row[i];
            for (int c = 0; c < t.ChildCount && found is null; c++)
            {
                var child = t.GetChild(c);
                if (child.GameObject.Name == name) found = As(child, type);
                row.Add(child);
            }
        }
        row.RemoveRange(start, row.Count - start);
        return found;
    }

    /// <summary>The object itself, its place, or its first component of the type.</summary>
    internal static object? As(Transform node, Type type)
    {
        if (type == typeof(GameObject)) return node.GameObject;
        foreach (var c in node.GameObject.Components)
            if (type.IsInstanceOfType(c)) return c;
        return null;
    }
}
