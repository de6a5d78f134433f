using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Server;

delegate void Handler(Player player, Request request);

/// <summary>What happens to a player without being asked for.</summary>
enum Moment
{
    /// <summary>A new account gets its start values.</summary>
    Created,
    /// <summary>Before the records go out.</summary>
    Login,
    /// <summary>The time has moved, and before each request.</summary>
    Tick,
    /// <summary>After what counts by day, week or month has begun anew.</summary>
    NewDay,
    Logout,
}

/// <summary>Marks a feature's method as the handler of a packet, a command, an option of one, or a moment.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class OnAttribute : Attribute
{
    public readonly (Type Kind, int Number) Key;

    public OnAttribute(PacketId packet) => Key = (typeof(PacketId), (int)packet);
    public OnAttribute(Cmd command) => Key = (typeof(Cmd), (int)command);
    public OnAttribute(RunOption option) => Key = (typeof(RunOption), (int)option);
    public OnAttribute(BuildOption option) => Key = (typeof(BuildOption), (int)option);
    public OnAttribute(Moment moment) => Key = (typeof(Moment), (int)moment);
}

/// <summary>Every handler of the server, found by its mark.</summary>
static class Handlers
{
    static readonly Dictionary<(Type, int), Handler> all = new();

    static Handlers()
    {
        foreach (var type in typeof(Handlers).Assembly.GetTypes().OrderBy(t => t.Name, StringComparer.Ordinal))
            foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                foreach (var on in method.GetCustomAttributes<OnAttribute>())
                {
                    var handler = (Handler?)Delegate.CreateDelegate(typeof(Handler), method, throwOnBindFailure: false)
                        ?? throw new InvalidOperationException($"{type.Name}.{method.Name} is marked with On, so it must take a Player and a Request");
                    if (!all.TryAdd(on.Key, handler))
                        all[on.Key] = on.Key.Kind == typeof(Moment) ? all[on.Key] + handler : throw new InvalidOperationException($"{on.Key} has two handlers");
                }
    }

    public static Handler? Of<T>(int number) where T : Enum => all.GetValueOrDefault((typeof(T), number));
    public static Handler? Of(Moment moment) => Of<Moment>((int)moment);

    [On(PacketId.PE_CLIENT_TO_WORLD_CLIENT_CS)]
    static void Command(Player player, Request request) => (Of<Cmd>(request.Command) ?? throw new Refusal()).Invoke(player, request);

    /// <summary>Hands a command on to the handler of its option; one that nobody sends is refused.</summary>
    public static void Option<T>(Player player, Request request) where T : Enum =>
        (Of<T>(request[0]) ?? throw new Refusal()).Invoke(player, request);
}
