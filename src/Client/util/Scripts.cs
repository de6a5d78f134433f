using System;
using System.Collections.Generic;

/// <summary>The numbered classes of a family, by name. Tables choose among them, and can name nothing else.</summary>
public static class Scripts<T> where T : class
{
    static readonly Dictionary<string, Type> all = new();

    static Scripts()
    {
        foreach (Type type in typeof(T).Assembly.GetTypes())
            if (type.IsAssignableTo(typeof(T)) && !type.IsAbstract) all.Add(type.Name, type);
    }

    public static Type? Find(string? name) => name != null && all.TryGetValue(name, out Type? type) ? type : null;
    public static T? Create(string? name) => Find(name) is { } type ? (T)Activator.CreateInstance(type)! : null;
}
