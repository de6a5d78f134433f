using System;
using System.Collections.Generic;
using System.Globalization;

namespace Engine;

/// <summary>How letters look. The system's font has one weight, so strokes make it fat, outlined and raised; all lengths are pixels at Size.</summary>
sealed record TextStyle
{
    public float Size { get; init; } = 26;
    /// <summary>The face's colour from the top of the capitals to the baseline.</summary>
    public Color Top { get; init; } = Color.White;
    public Color Bottom { get; init; } = Color.White;
    public float Fat { get; init; } = .7f;
    public float Line { get; init; }
    public float Drop { get; init; }
    public Color Ink { get; init; } = Color.Black;
    public float Gap { get; init; } = .5f;

    /// <summary>The shape at another size: the outline grows only with the square root.</summary>
    public TextStyle At(float size)
    {
        float k = size / Size;
        return k == 1 ? this : this with { Size = size, Fat = Fat * k, Line = Line * MathF.Sqrt(k), Drop = Drop * k, Gap = Gap * k };
    }

    public static TextStyle Plain { get; } = new();
    static readonly Dictionary<string, TextStyle> styles = new(StringComparer.OrdinalIgnoreCase);

    public static bool Exists(string name) => name == "" || styles.ContainsKey(name);

    public static TextStyle Get(string name) => styles.GetValueOrDefault(name, Plain);

    /// <summary>Grows with every set of styles, so that texts notice.</summary>
    public static int Version { get; private set; }

    /// <summary>Lines such as "button-red like=button ink=#7A1C36"; a face of two colours is written "#FFFFFF-#FFE9B4".</summary>
    public static void Read(string text, Action<int, string> error)
    {
        styles.Clear();
        Version++;
        int number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = line.Split((char[])[' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#') continue;
            var style = Plain;
            foreach (var word in words.AsSpan(1))
            {
                int at = word.IndexOf('=');
                if (at < 0 || Set(style, word[..at], word[(at + 1)..]) is not { } changed) error(number, $"\"{word}\" is no setting of a text style");
                else style = changed;
            }
            styles[words[0]] = style;
        }
    }

    static TextStyle? Set(TextStyle s, string name, string value)
    {
        if (name == "like") return styles.GetValueOrDefault(value);
        if (name == "ink") return Color.TryHex(value, out var ink) ? s with { Ink = ink } : null;
        if (name == "face")
        {
            var parts = value.Split('-');
            return Color.TryHex(parts[0], out var top) && Color.TryHex(parts[^1], out var bottom) ? s with { Top = top, Bottom = bottom } : null;
        }
        if (!float.TryParse(value, CultureInfo.InvariantCulture, out float n)) return null;
        return name switch
        {
            "size" => s.At(n),
            "fat" => s with { Fat = n },
            "line" => s with { Line = n },
            "drop" => s with { Drop = n },
            "gap" => s with { Gap = n },
            _ => null,
        };
    }
}
