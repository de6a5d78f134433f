using System;
using System.Collections.Generic;

namespace Jix.Util;

/// <summary>Finds the numbered scripts by the names that tables build. Only classes of the asked family can be named.</summary>
public static class Scripts
{
    static class Family<T>
    {
        public static readonly Dictionary<string, Type> Types = new();
        static Family()
        {
            foreach (var type in typeof(Scripts).Assembly.GetTypes())
                if (!type.IsAbstract && !type.IsGenericTypeDefinition && typeof(T).IsAssignableFrom(type)) Types.TryAdd(type.Name, type);
        }
    }

    public static Type? Find<T>(string name) => Family<T>.Types.GetValueOrDefault(name);
    public static T? Create<T>(string name) where T : class => Find<T>(name) is { } type ? (T)Activator.CreateInstance(type)! : null;
    public static IEnumerable<string> Names<T>() => Family<T>.Types.Keys;
}
