/*
 * Turns texts and boxed values into numbers, enum members, colours and vectors, keeping no state
 * between calls. The number parsers and Get answer unreadable input with zero or the default,
 * while the colour and vector readers go through Parts and let a parse error reach the caller. The
 * framework class of the same name is written out as System.Convert because this one hides it.
 */
using System;

namespace Utility;

/// <summary>Values out of texts and boxes; what cannot be read gives the default.</summary>
public static class Convert
{
    public static int ToInt(string? str) => int.TryParse(str, out int value) ? value : 0;

    public static float ToFloat(string? str)
    {
        // Counts as zero without the warning that other unreadable text gets.
        if (str == "FALSE") return 0;
        if (float.TryParse(str, out float value)) return value;
        Debug.LogWarning(str + "Can't Convert to float!");
        return 0;
    }

    public static ulong ToUlong(string? str)
    {
        if (ulong.TryParse(str, out ulong value)) return value;
        Debug.LogWarning(str + "Can't Convert to int!");
        return 0;
    }

    public static bool IsEnumDefined(Type etype, object index) => Enum.IsDefined(etype, index);

    public static bool TryGetIndexByEnum(Type etype, string name, out int ret)
    {
        bool known = Enum.IsDefined(etype, name);
        // An enum member may itself be -1, so callers must go by the returned flag.
        ret = known ? System.Convert.ToInt32(Enum.Parse(etype, name)) : -1;
        return known;
    }

    public static bool TryGetEnumByIndex(Type etype, int index, out string ret)
    {
        ret = Enum.GetName(etype, index) ?? "";
        return ret != "";
    }

    public static T? Get<T>(object? obj)
    {
        // A database null gives the default quietly, whereas a plain null is logged as an error.
        if (obj is DBNull) return default;
        if (obj == null)
        {
            Debug.LogError($"Try convert unknow type ! {TypeCode.Empty} => {Type.GetTypeCode(typeof(T))}");
            return default;
        }
        try { return (T)System.Convert.ChangeType(obj, typeof(T)); }
        catch (Exception e) when (e is InvalidCastException or FormatException or OverflowException)
        {
            Debug.LogException(e);
            return default;
        }
    }

    // "(1, 2)", "RGBA(1, 0, 0, 1)": fewer numbers than asked for are an error.
    public static Color GetColor(object obj) => obj is DBNull ? Color.White : Parts(obj) is var n ? new(n[0], n[1], n[2], n[3]) : default;
    public static Vector2 GetVector2(object obj) => obj is DBNull ? default : new(Parts(obj));
    public static Vector3 GetVector3(object? obj) => obj == null ? default : new(Parts(obj));
    public static Vector4 GetVector4(object obj) => obj is DBNull ? default : new(Parts(obj));

    /// <summary>
    /// "(1, 2)" loses its brackets and splits into "1" and " 2"; float.Parse accepts the leading
    /// blank.
    /// </summary>
    static float[] Parts(object obj) => Array.ConvertAll(obj.ToString()!.Replace("RGBA", "").Trim('(', ')').Split(','), float.Parse);
}
