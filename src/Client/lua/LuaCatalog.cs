using System;
using System.Linq;
using System.Reflection;
using LuaInterfaces;

/// <summary>What scripts can call of the game: the public methods of these classes, and these numbers by name.</summary>
public static class LuaCatalog
{
    static readonly Type[] types =
        [typeof(AccountInterface), typeof(BaseInterface), typeof(ResourceInterface), typeof(Sdk.SdkManager), typeof(WindowUI), typeof(WindowID), typeof(NetDoingType), typeof(Debug), typeof(LanguageManager),
        typeof(Com.Core.Facade), typeof(Com.Manager.PanelManager), typeof(Com.Manager.UI_LAYER), typeof(Com.Manager.ScenesManager), typeof(Com.Base.BaseUI)];

    /// <summary>Scripts read a property by calling it.</summary>
    const string Getter = "get_";

    public static void Register(LuaState lua)
    {
        foreach (var type in types)
        {
            if (type.IsEnum)
                foreach (string name in Enum.GetNames(type)) lua.Define(type.FullName!, name, System.Convert.ToInt32(Enum.Parse(type, name)));
            else
                foreach (var methods in type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                    .Where(m => (!m.IsSpecialName || m.Name.StartsWith(Getter, StringComparison.Ordinal)) && !m.IsGenericMethod)
                    .GroupBy(m => m.IsSpecialName ? m.Name[Getter.Length..] : m.Name, m => new Overload(m)))
                {
                    Overload[] overloads = [.. methods.OrderBy(o => o.Length)];
                    lua.Define(type.FullName!, methods.Key, arguments => Call(methods.Key, overloads, arguments));
                }
        }
    }

    static object? Call(string name, Overload[] overloads, object?[] arguments)
    {
        foreach (var overload in overloads)
            if (overload.Fits(arguments, out object? target, out object?[] values)) return overload.Method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null);
        throw new ArgumentException("invalid arguments to method: " + name);
    }

    sealed class Overload(MethodInfo method)
    {
        readonly ParameterInfo[] parameters = method.GetParameters();
        public MethodInfo Method => method;
        public int Length => parameters.Length;

        public bool Fits(object?[] arguments, out object? target, out object?[] values)
        {
            (target, values) = (null, new object?[parameters.Length]);
            int first = method.IsStatic ? 0 : 1;
            if (first == 1 && !method.DeclaringType!.IsInstanceOfType(target = arguments.FirstOrDefault()) || arguments.Length - first > parameters.Length) return false;
            for (int i = 0; i < parameters.Length; i++)
                if (i + first >= arguments.Length)
                {
                    if (!parameters[i].HasDefaultValue) return false;
                    values[i] = parameters[i].DefaultValue;
                }
                else if (!Convert(arguments[i + first], parameters[i].ParameterType, out values[i])) return false;
            return true;
        }
    }

    static bool Convert(object? value, Type type, out object? result)
    {
        result = value;
        if (value == null) return !type.IsValueType;
        if (type.IsInstanceOfType(value)) return true;
        if (value is LuaFunction function)
        {
            if (type == typeof(Action)) result = () => { function.Call(); };
            else if (type == typeof(Action<string>) || type == typeof(Action<object>)) result = (object? one) => { function.Call(one); };
            return result != value;
        }
        if (value is not (double or long)) return false;
        if (type.IsEnum) result = Enum.ToObject(type, System.Convert.ToInt64(value));
        else if (type == typeof(string)) result = value.ToString();
        else if (type.IsPrimitive && type != typeof(bool))
            result = System.Convert.ChangeType(value is double d && type != typeof(float) ? Math.Truncate(d) : value, type);
        return result != value;
    }
}
