using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>Letters of one text with their places. Widths grow with the size, so a smaller size is only another column width.</summary>
sealed class TextLayout
{
    const float LineHeight = 1.34f;
    /// <summary>Above any letter that fits a screen: who writes more means harm.</summary>
    const float Largest = 600;
    /// <summary>Shrinking goes this far before lines are broken, and this far before a word is.</summary>
    const float Shrink = .8f, ShrinkWord = .6f;

    public struct Piece
    {
        public Glyph? Glyph;
        public Sprite? Sprite;
        public int Rune;
        public TextStyle Style;
        /// <summary>The style at the size that it was shrunk to.</summary>
        public TextStyle? Shape;
        public Color? Color;
        /// <summary>Its drawings, once there is a picture.</summary>
        public Cell Outline, Face;
        public float Width;
        /// <summary>The start of its baseline, in the space of the rect.</summary>
        public Vector2 At;
    }

    readonly record struct Line(int First, int End, float Width, float Size);

    readonly List<Line> lines = [];
    Piece[] pieces = new Piece[8];
    int count;
    float fat, gap, size;

    public Span<Piece> Pieces => pieces.AsSpan(0, count);
    /// <summary>What the letters are shrunk to.</summary>
    public float Scale { get; private set; } = 1;
    /// <summary>Does not fit its rect even so.</summary>
    public bool Cut { get; private set; }

    public void Read(string value, Font font, TextStyle style, SpriteAtlas? atlas, bool literal)
    {
        (count, fat, gap, size) = (0, style.Fat, style.Gap, style.Size);
        Span<Color> colors = stackalloc Color[8];
        var sizes = new SizeStack(style);
        int colored = 0;
        for (int i = 0; i < value.Length;)
        {
            if (!literal && value[i] == '<' && value.IndexOf('>', i) is int end and > 0)
            {
                var tag = value.AsSpan(i + 1, end - i - 1);
                bool known = true;
                if (tag.StartsWith("color=") && Color.TryHex(tag[6..].Trim('"'), out var color)) colors[Math.Min(colored++, 7)] = color;
                else if (tag is "/color") colored = Math.Max(0, colored - 1);
                else if (tag.StartsWith("size=") && float.TryParse(tag[5..], CultureInfo.InvariantCulture, out float s) && s is > 0 and <= Largest) sizes.Push(s);
                else if (tag is "/size") sizes.Pop();
                else if (tag.StartsWith("quad ")) Quad(tag, atlas, sizes.Top);
                else known = false;
                if (known)
                {
                    i = end + 1;
                    continue;
                }
            }
            Rune.DecodeFromUtf16(value.AsSpan(i), out var rune, out int length);
            i += length;
            if (rune.Value == '\r') continue;
            var glyph = rune.Value == '\n' ? null : font[rune.Value];
            Add(new() { Glyph = glyph, Rune = rune.Value, Style = sizes.Top, Color = colored > 0 ? colors[Math.Min(colored, 8) - 1] : null, Width = glyph == null ? 0 : glyph.Advance * sizes.Top.Size + sizes.Top.Gap });
        }
    }

    void Quad(ReadOnlySpan<char> tag, SpriteAtlas? atlas, TextStyle style)
    {
        string name = "";
        float height = style.Size, wide = 1;
        foreach (var part in tag[5..].TrimEnd('/').ToString().Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int at = part.IndexOf('=');
            if (at < 0) continue;
            var value = part[(at + 1)..].Trim('"');
            if (part.StartsWith("name=")) name = value;
            else if (part.StartsWith("size=") && float.TryParse(value, CultureInfo.InvariantCulture, out float s) && s is > 0 and <= Largest) height = s;
            else if (part.StartsWith("width=") && float.TryParse(value, CultureInfo.InvariantCulture, out float w) && w is > 0 and <= Largest) wide = w;
        }
        Add(new() { Sprite = atlas == null ? null : atlas.Get(name), Rune = 0xFFFC, Style = style.At(height), Width = height * wide + gap });
    }

    void Add(Piece piece)
    {
        if (count == pieces.Length) Array.Resize(ref pieces, count * 2);
        pieces[count++] = piece;
    }

    int drawn = -1;

    /// <summary>Draws the letters where that was not done since they were placed, or all had to make room.</summary>
    public void Draw(bool outlined)
    {
        if (drawn == GlyphAtlas.Generation) return;
        drawn = GlyphAtlas.Generation;
        foreach (ref var p in Pieces)
        {
            if (p.Glyph == null || p.Shape == null) continue;
            p.Outline = outlined ? GlyphAtlas.Get(p.Glyph, p.Shape, true) : default;
            p.Face = GlyphAtlas.Get(p.Glyph, p.Shape, false);
        }
    }

    /// <summary>A word was too long for the column.</summary>
    bool torn;

    /// <summary>Breaks lines for a column of this width and returns the widest.</summary>
    public float Break(float column)
    {
        lines.Clear();
        torn = false;
        int first = 0, good = -1;
        float width = fat - gap, widest = 0;
        for (int i = 0; i < count; i++)
        {
            ref var p = ref pieces[i];
            if (p.Rune == '\n')
            {
                widest = Math.Max(widest, End(first, i));
                (first, good, width) = (i + 1, -1, fat - gap);
                continue;
            }
            if (i > first && CanBreak(pieces[i - 1].Rune, p.Rune) && !IsUnit(i)) good = i;
            width += p.Width;
            if (width <= column + .5f || i == first || p.Rune == ' ') continue;
            int end = good > first ? good : i;
            torn |= good <= first;
            widest = Math.Max(widest, End(first, end));
            (first, good, width) = (end, -1, fat - gap);
            i = end - 1;
        }
        return Math.Max(widest, End(first, count));
    }

    float End(int first, int end)
    {
        float width = fat - gap, high = 0;
        int last = end;
        while (last > first && pieces[last - 1].Rune == ' ') last--;
        for (int i = first; i < last; i++)
        {
            width += pieces[i].Width;
            high = Math.Max(high, pieces[i].Style.Size);
        }
        lines.Add(new(first, last, width = Math.Max(0, width), high > 0 ? high : size));
        return width;
    }

    public float Height
    {
        get
        {
            float height = 0;
            foreach (var line in lines) height += line.Size * LineHeight;
            return height;
        }
    }

    /// <summary>The least height that shows everything: the air over the first and under the last line may be cut.</summary>
    float Tight => Height - lines[^1].Size * (LineHeight - 1);

    /// <summary>Finds size, lines and places for a rect; one without width never breaks a line.</summary>
    public void Place(Rect rect, Align align, bool fit)
    {
        (Scale, drawn) = (1, -1);
        float column = rect.Width > 0 ? rect.Width : float.MaxValue;
        float widest = Break(fit ? float.MaxValue : column);
        if (fit && column < float.MaxValue && count > 0) widest = Fit(column, rect.Height > 0 ? rect.Height : float.MaxValue, widest);
        if (lines.Count > 1 && column < float.MaxValue) Balance(column / Scale);
        Cut = rect.Width > 0 && widest * Scale > rect.Width + 1 || rect.Height > 0 && Tight * Scale > rect.Height + 1;

        int across = (int)align % 3, down = (int)align / 3;
        float height = Height * Scale;
        float y = down == 0 ? rect.Y + rect.Height : down == 1 ? rect.Y + (rect.Height + height) / 2 : rect.Y + height;
        // spaces at the ends of lines are nowhere
        foreach (ref var piece in Pieces) piece.Shape = null;
        TextStyle? from = null, shape = null;
        foreach (var line in lines)
        {
            float spare = rect.Width - line.Width * Scale;
            float x = rect.X + fat / 2 * Scale + (across == 0 ? 0 : across == 1 ? spare / 2 : spare);
            float baseline = y - (line.Size * LineHeight / 2 + line.Size * .36f) * Scale;
            for (int i = line.First; i < line.End; i++)
            {
                pieces[i].At = new(x, baseline);
                if (!ReferenceEquals(from, pieces[i].Style)) (from, shape) = (pieces[i].Style, Scale == 1 ? pieces[i].Style : pieces[i].Style.At(pieces[i].Style.Size * Scale));
                pieces[i].Shape = shape;
                x += pieces[i].Width * Scale;
            }
            y -= line.Size * LineHeight * Scale;
        }
    }

    float Fit(float column, float high, float widest)
    {
        float scale = Math.Min(1, Math.Min(column / widest, high / Tight));
        // a column with room for four lines is read as one
        if (scale == 1 || scale >= Shrink && high < 4 * Tight)
        {
            Scale = Whole(scale);
            return widest;
        }
        for (float s = size; ; s--)
        {
            Scale = s / size;
            widest = Break(column / Scale);
            if (s <= 12 || widest * Scale <= column + .5f && Tight * Scale <= high + .5f && !(torn && Scale > ShrinkWord)) return widest;
        }
    }

    /// <summary>Letters are drawn once for each size: whole sizes keep them few.</summary>
    float Whole(float scale) => scale >= 1 ? 1 : Math.Max(1, MathF.Floor(scale * size)) / size;

    /// <summary>Narrows the column while the number of lines stays, so that no word is left alone.</summary>
    void Balance(float column)
    {
        int wanted = lines.Count;
        bool whole = !torn;
        float low = column * .55f, high = column;
        while (high - low > 4)
        {
            float middle = (low + high) / 2;
            Break(middle);
            if (lines.Count > wanted || whole && torn) low = middle; else high = middle;
        }
        Break(high);
    }

    /// <summary>A letter after a number, as in "2 s", belongs to it.</summary>
    bool IsUnit(int i) => i > 1 && pieces[i - 1].Rune == ' ' && pieces[i - 2].Rune is >= '0' and <= '9' && pieces[i].Rune is >= 'a' and <= 'z' && (i + 1 == count || pieces[i + 1].Rune is < 'a' or > 'z' and < 0x2E80);

    static bool CanBreak(int before, int after)
    {
        if (after == ' ') return false;
        if (before == ' ') return true;
        if (before < 0x2E80 && after < 0x2E80) return false;
        return !"，。！？：；、）》」』”’…,.!?:;)%％".Contains((char)after) && !"（《「『“‘(".Contains((char)before);
    }

    ref struct SizeStack(TextStyle style)
    {
        readonly TextStyle own = style;
        TextStyle? second, third;

        public readonly TextStyle Top => third ?? second ?? own;

        public void Push(float size)
        {
            if (second == null) second = own.At(size);
            else third = own.At(size);
        }

        public void Pop()
        {
            if (third != null) third = null;
            else second = null;
        }
    }
}
