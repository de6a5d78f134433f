using System;
using System.Collections;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Engine;

/// <summary>Values as templates write them: "12", "260,110", "#FFE6A3", "Center".</summary>
static class Values
{
    /// <summary>Null when the text is no value of this type.</summary>
    public static object? Parse(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text.Replace("\\n", "\n");
        if (type == typeof(TextId)) return new TextId(text.Replace("\\n", "\n"));
        text = text.Trim();
        if (type == typeof(bool)) return bool.TryParse(text, out bool b) ? b : null;
        if (type == typeof(float)) return float.TryParse(text, CultureInfo.InvariantCulture, out float f) ? f : null;
        if (type.IsEnum) return Enum.TryParse(type, text, true, out var e) && !char.IsDigit(text[0]) ? e : null;
        if (type == typeof(Color)) return Color.TryHex(text, out var color) ? color : null;
        if (type == typeof(Curve)) return Curve(text);
        if (type.IsPrimitive)
        {
            try { return Convert.ChangeType(text, type, CultureInfo.InvariantCulture); }
            catch (Exception x) when (x is FormatException or OverflowException or InvalidCastException) { return null; }
        }
        if (Numbers(text) is not { } n) return null;
        if (type == typeof(Vector2)) return n.Length == 2 ? new Vector2(n[0], n[1]) : n.Length == 1 ? new Vector2(n[0]) : null;
        if (type == typeof(Vector3)) return n.Length == 3 ? new Vector3(n[0], n[1], n[2]) : n.Length == 1 ? new Vector3(n[0]) : null;
        if (n.Length != 4) return type == typeof(Padding) && n.Length == 1 ? new Padding((int)n[0], (int)n[0], (int)n[0], (int)n[0]) : null;
        if (type == typeof(Vector4)) return new Vector4(n[0], n[1], n[2], n[3]);
        if (type == typeof(Quaternion)) return new Quaternion(n[0], n[1], n[2], n[3]);
        if (type == typeof(Rect)) return new Rect(n[0], n[1], n[2], n[3]);
        if (type == typeof(Padding)) return new Padding((int)n[0], (int)n[1], (int)n[2], (int)n[3]);
        return null;
    }

    public static float[]? Numbers(string text)
    {
        var parts = text.Split(',');
        var numbers = new float[parts.Length];
        for (int i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i])) return null;
        return numbers;
    }

    /// <summary>Keys as "time:value" or "time:value:in:out", parted by spaces.</summary>
    static Curve? Curve(string text)
    {
        var keys = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(k => Numbers(k.Replace(':', ','))).ToArray();
        if (keys.Length == 0 || keys.Any(k => k is not { Length: 2 or 4 })) return null;
        return new([.. keys.Select(k => new CurveKey(k![0], k[1], k.Length > 2 ? k[2] : 0, k.Length > 2 ? k[3] : 0))]);
    }

    /// <summary>Lists are parted by semicolons; numbers, names and references may also use commas.</summary>
    public static string[] Split(Type element, string text)
    {
        if (text.Trim() == "") return [];
        bool commas = !text.Contains(';') && element != typeof(string) && (element.IsPrimitive || element.IsEnum || typeof(EngineObject).IsAssignableFrom(element));
        return text.Split(commas ? ',' : ';', StringSplitOptions.TrimEntries);
    }

    public static IList List(Type type, Type element, object?[] items)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstance(element, items.Length);
            for (int i = 0; i < items.Length; i++) array.SetValue(items[i], i);
            return array;
        }
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var item in items) list.Add(item);
        return list;
    }
}
