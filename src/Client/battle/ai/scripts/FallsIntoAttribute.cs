using System;
using System.Reflection;

/// <summary>Whoever behaves so falls into others when he dies.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FallsIntoAttribute(int count, int monster) : Attribute
{
    public int Count => count;
    public int Monster => monster;

    public static FallsIntoAttribute? Of(Type? behaviour) => behaviour?.GetCustomAttribute<FallsIntoAttribute>();
}
