using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Letters are drawn once for each size and shape, as mere coverage, and coloured by the vertices.</summary>
static class GlyphAtlas
{
    const int Most = 8, Corner = 6;

    readonly record struct Key(Glyph Glyph, float Size, float Fat, float Line, float Drop);

    static readonly Dictionary<Key, Cell> cells = [];
    static readonly List<Texture> pages = [];
    static readonly SKPaint paint = new() { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
    static float scale = 1;
    static int x, y, row;

    /// <summary>Changes when all letters were thrown away: cells from before are void.</summary>
    public static int Generation { get; private set; }

    /// <summary>A page whose upper left corner is white.</summary>
    public static Texture Plain => pages.Count > 0 ? pages[0] : NewPage();

    /// <summary>Before a picture: starts anew when the letters have become too many or the window has another size.</summary>
    public static void Tidy()
    {
        if (pages.Count <= Most && scale == Screen.Scale) return;
        scale = Screen.Scale;
        cells.Clear();
        foreach (var page in pages) page.DestroyNow();
        pages.Clear();
        Generation++;
    }

    /// <summary>The letter's outline (with what drops below it), or its face.</summary>
    public static Cell Get(Glyph glyph, TextStyle style, bool outline)
    {
        var (line, drop) = outline ? (style.Line, style.Drop) : (-1, 0);
        var key = new Key(glyph, style.Size, style.Fat * glyph.Fat, line, drop);
        return cells.TryGetValue(key, out var cell) ? cell : cells[key] = Draw(key);
    }

    static Cell Draw(Key key)
    {
        using var font = new SKFont(key.Glyph.Face, key.Size * scale) { Hinting = SKFontHinting.None, Subpixel = true };
        using var path = font.GetGlyphPath(key.Glyph.Id);
        if (path == null || path.IsEmpty) return default;
        path.Transform(SKMatrix.CreateTranslation(key.Glyph.Shift.X * key.Size * scale, key.Glyph.Shift.Y * key.Size * scale));

        float stroke = (key.Fat + Math.Max(0, key.Line) * 2) * scale, drop = key.Drop * scale;
        var box = path.TightBounds;
        box.Inflate(stroke / 2 + 1, stroke / 2 + 1);
        box.Bottom += drop;
        int left = (int)MathF.Floor(box.Left), top = (int)MathF.Floor(box.Top);
        int width = (int)MathF.Ceiling(box.Right) - left, height = (int)MathF.Ceiling(box.Bottom) - top;
        if (Math.Max(width, height) >= PageSize - Corner) return default;      // no page holds it

        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Translate(-left, -top);
        paint.Style = stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        paint.StrokeWidth = stroke;
        for (float d = drop; d > 0; d -= 1.5f * scale)
        {
            canvas.Translate(0, d);
            canvas.DrawPath(path, paint);
            canvas.Translate(0, -d);
        }
        canvas.DrawPath(path, paint);

        using var pixels = surface.PeekPixels();
        var page = Place(width, height);
        var from = pixels.GetPixelSpan();
        for (int j = 0; j < height; j++) from.Slice(j * pixels.RowBytes, width).CopyTo(page.Pixels.AsSpan((y + j) * page.Width + x));
        page.Change(y, height);
        var uv = new Vector4((float)x / page.Width, (float)y / page.Height, (float)(x + width) / page.Width, (float)(y + height) / page.Height);
        x += width + 1;
        return new(page, uv, new(left / scale, -(top + height) / scale), new Vector2(width, height) / scale);
    }

    /// <summary>Finds room in rows, the last page first.</summary>
    static Texture Place(int width, int height)
    {
        var page = pages.Count > 0 ? pages[^1] : NewPage();
        if (x + width >= page.Width) (x, y, row) = (1, y + row + 1, 0);
        if (y + height >= page.Height) page = NewPage();
        row = Math.Max(row, height);
        return page;
    }

    static int PageSize => scale > 1 ? 2048 : 1024;

    static Texture NewPage()
    {
        int size = PageSize;
        var pixels = new byte[size * size];
        for (int j = 0; j < 4; j++) pixels.AsSpan(j * size, 4).Fill(255);
        var page = new Texture(size, size, pixels) { Name = "letters", Letters = true };
        pages.Add(page);
        (x, y, row) = (Corner, 1, 4);
        return page;
    }
}

/// <summary>A drawn letter: where it lies on its page, and its lower left corner and size around the start of the baseline.</summary>
readonly record struct Cell(Texture? Page, Vector4 Uv, Vector2 Corner, Vector2 Size);
