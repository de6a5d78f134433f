using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>What templates can set of a component type, and copies take over: public fields and properties
/// of numbers, flags, texts, enums, vectors, colours, paddings, curves, assets and references, and lists of them.</summary>
internal sealed class Fields
{
    static readonly Dictionary<Type, Fields> known = new();
    readonly Dictionary<string, Field> byName = new(StringComparer.OrdinalIgnoreCase);

    public static Fields Of(Type component)
    {
        if (known.TryGetValue(component, out var fields)) return fields;
        return known[component] = new(component);
    }

    /// <summary>In order of declaration, the base type's first.</summary>
    public Field[] All { get; }

    /// <summary>In any case.</summary>
    public Field? this[string name] => byName.GetValueOrDefault(name);

    Fields(Type type)
    {
        var all = new List<Field>();
        var line = new List<Type>();
        for (var t = type; t != typeof(EngineObject) && t is not null; t = t.BaseType) line.Insert(0, t);
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        foreach (var t in line)
        {
            foreach (var f in t.GetFields(own)) if (!f.IsInitOnly) Add(new(f, f.FieldType));
            foreach (var p in t.GetProperties(own))
                if (p.Name != nameof(Component.Name) && p.GetMethod is { IsPublic: true } && p.SetMethod is { IsPublic: true } && p.GetIndexParameters().Length == 0) Add(new(p, p.PropertyType));
        }
        All = all.ToArray();

        void Add(Field field)
        {
            if (!CanSet(field.Type)) return;
            // an override or a hiding member stands for the one below
            if (byName.Remove(field.Name, out var old)) all.Remove(old);
            byName[field.Name] = field;
            all.Add(field);
        }
    }

    /// <summary>Whether templates can write a value of this type.</summary>
    public static bool CanSet(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(TextId) || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4)
            || type == typeof(Quaternion) || type == typeof(Color) || type == typeof(Rect) || type == typeof(Padding) || type == typeof(Curve)
            || typeof(EngineObject).IsAssignableFrom(type) || Field.ElementOf(type) is { } element && Field.ElementOf(element) is null && CanSet(element);
    }
}

/// <summary>A public field or property that templates can set.</summary>
internal sealed class Field
{
    readonly FieldInfo? plain;
    readonly PropertyInfo? property;
    readonly bool refers;

    internal Field(MemberInfo member, Type type)
    {
        plain = member as FieldInfo;
        property = member as PropertyInfo;
        (Name, Type, Element) = (member.Name, type, ElementOf(type));
        refers = typeof(EngineObject).IsAssignableFrom(Element ?? type);
        Binds = plain is not null && (Reference(type) || Element is not null && Reference(Element));
    }

    public string Name { get; }
    public Type Type { get; }
    /// <summary>What an array or a list holds; else null.</summary>
    public Type? Element { get; }

    /// <summary>Left out, it takes the nearest object of its name below: fields of scene objects, never properties.</summary>
    public bool Binds { get; }

    /// <summary>Declared with a question mark: may stay null.</summary>
    public bool Optional
    {
        get
        {
            var context = new NullabilityInfoContext();
            return (plain is not null ? context.Create(plain) : context.Create(property!)).ReadState == NullabilityState.Nullable;
        }
    }

    public object? Get(Component from) => plain is not null ? plain.GetValue(from) : property!.GetValue(from);

    public void Set(Component to, object? value)
    {
        if (plain is not null) plain.SetValue(to, value);
        else property!.SetValue(to, value);
    }

    /// <summary>Takes the value over; what refers into the tree that is being copied then refers into the copy.</summary>
    public void Copy(Component from, Component to)
    {
        object? value = Get(from);
        if (value is null && plain is null) { if (Get(to) is null) return; }
        Set(to, Element is null ? Twin(value) : CopyList(value as IList));
    }

    object? Twin(object? value) => refers && value is EngineObject o ? o ? o.Twin ?? o : null : value;

    object? CopyList(IList? from)
    {
        if (from is null) return null;
        if (Type.IsArray)
        {
            var array = Array.CreateInstance(Element!, from.Count);
            for (int i = 0; i < from.Count; i++) array.SetValue(Twin(from[i]), i);
            return array;
        }
        var list = (IList)Activator.CreateInstance(Type)!;
        foreach (object? item in from) list.Add(Twin(item));
        return list;
    }

    /// <summary>What an array or a List holds, or null.</summary>
    internal static Type? ElementOf(Type type) =>
        type.IsSZArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    static bool Reference(Type type) => type == typeof(GameObject) || typeof(Component).IsAssignableFrom(type);
}
