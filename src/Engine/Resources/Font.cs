using System.Collections.Generic;
using System.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>A typeface of the machine; characters it lacks come from others.</summary>
public sealed class Font : EngineObject
{
    const string First = "WenQuanYi Micro Hei";
    /// <summary>From here on letters have many strokes, which grow together when they are made fat.</summary>
    const int FirstDense = 0x2E80;
    const float Beside = .05f;
    static Font? usual;

    readonly SKTypeface face;
    readonly Dictionary<int, Glyph> glyphs = [];

    Font(SKTypeface face) => (this.face, Name) = (face, face.FamilyName);

    /// <summary>The first choice everywhere, else the first family that has Latin and Chinese letters.</summary>
    internal static Font Usual => usual ??= new(Family(First) ?? OwnFile ?? SKFontManager.Default.FontFamilies.Order().Select(Family).FirstOrDefault(f => f != null && Letter(f, 'A') != 0 && Letter(f, '中') != 0) ?? SKTypeface.Default);

    /// <summary>The family of this name, else the usual one: a game must not fail for want of a font.</summary>
    internal static Font Named(string name) => Family(name) is { } face ? new(face) : Usual;

    /// <summary>A published game brings its font along.</summary>
    static SKTypeface? OwnFile => System.IO.Directory.EnumerateFiles(System.AppContext.BaseDirectory, "*.ttc").Select(file => SKTypeface.FromFile(file)).FirstOrDefault();

    static SKTypeface? Family(string name) => SKFontManager.Default.MatchFamily(name) is { } f && f.FamilyName == name ? f : null;

    static ushort Letter(SKTypeface face, int rune)
    {
        using var font = new SKFont(face);
        return font.GetGlyph(rune);
    }

    internal Glyph this[int rune] => glyphs.TryGetValue(rune, out var glyph) ? glyph : glyphs[rune] = Find(rune);

    Glyph Find(int rune)
    {
        var from = face;
        if (Letter(from, rune) == 0 && SKFontManager.Default.MatchCharacter(rune) is { } other) from = other;
        using var font = new SKFont(from, 1000) { Hinting = SKFontHinting.None, Subpixel = true };
        ushort id = font.GetGlyph(rune);
        float wide = font.GetGlyphWidths([id], out var ink)[0] / 1000;
        // quotes and dots stand between Chinese letters in a whole cell; between others that is a hole
        if (wide > .9f && rune is >= 0x2018 and <= 0x2026) return new(from, id, ink[0].Width / 1000 + 2 * Beside, 1, new(Beside - ink[0].Left / 1000, rune == 0x2026 ? -ink[0].Bottom / 1000 : 0));
        return new(from, id, wide, rune < FirstDense ? 1 : .5f, default);
    }
}

/// <summary>One letter; Advance is its width at size 1, Fat how much of a style's fat it takes, Shift moves it.</summary>
sealed record Glyph(SKTypeface Face, ushort Id, float Advance, float Fat, SKPoint Shift);
