using System;
using System.Numerics;

namespace Engine;

/// <summary>Letters of a style in a rect. A rect without width breaks no lines.</summary>
public class Text : Graphic
{
    readonly TextLayout layout = new();
    string value = "", style = "";
    TextId id;
    int told;
    SpriteAtlas? atlas;
    Font? font;
    float size;
    bool bestFit;
    Align align = Align.Center;
    // what is worked out: the letters, their lines for a rect, and the sizes asked for
    bool read, placed;
    int styles;
    Rect room;
    float preferredWidth = -1, preferredHeight = -1;

    public Text() => Touchable = false;

    /// <summary>May hold &lt;color=#RRGGBB&gt;, &lt;size=35&gt; and, for sprites of Atlas, &lt;quad name=star size=24 width=1 /&gt;.</summary>
    public string Value
    {
        get
        {
            if (id.Name != null && told != TextId.Version && GameObject.InScene) (told, value, read) = (TextId.Version, id.ToString(), false);
            return value;
        }
        set
        {
            id = default;
            if (this.value == (value ??= "")) return;
            this.value = value;
            read = false;
        }
    }

    /// <summary>Fills Value, and again when the player has chosen another language, until another value is set.</summary>
    public new TextId Id { get => id; set => (id, told) = (value, -1); }

    public SpriteAtlas? Atlas { get => atlas; set { atlas = value; read = false; } }
    /// <summary>A name from the file of text styles: "button", "title" …</summary>
    public string Style
    {
        get => style;
        set
        {
            var color = Color;
            bool own = color == OwnColor;
            style = value ?? "";
            read = false;
            Color = own ? OwnColor : color;
        }
    }
    public Font? Font { get => font; set { font = value; read = false; } }
    /// <summary>The style's, until another is set.</summary>
    public float Size { get => size > 0 ? size : TextStyle.Get(style).Size; set { if (size == value) return; size = value; read = false; } }
    public Align Align { get => align; set { align = value; placed = false; } }
    /// <summary>Shrinks, then wraps, to stay inside its rect.</summary>
    public bool BestFit { get => bestFit; set { bestFit = value; placed = false; } }

    /// <summary>What is left of the size after it has been fitted in.</summary>
    public float DrawnSize => Size * Layout().Scale;

    /// <summary>Without breaking lines.</summary>
    public float PreferredWidth
    {
        get
        {
            Read();
            if (preferredWidth >= 0) return preferredWidth;
            placed = false;
            return preferredWidth = Value == "" ? 0 : layout.Break(float.MaxValue);
        }
    }

    /// <summary>Of all lines in the width of its rect.</summary>
    public float PreferredHeight
    {
        get
        {
            Read();
            float width = RectTransform.Rect.Width;
            if (preferredHeight >= 0 && room.Width == width) return preferredHeight;
            placed = false;
            layout.Break(width > 0 ? width : float.MaxValue);
            room = room with { Width = width };
            return preferredHeight = Value == "" ? 0 : layout.Height;
        }
    }

    /// <summary>What a player types is no markup.</summary>
    internal bool Literal { get; set; }
    /// <summary>Shows what players have typed, such as their names, letter by letter.</summary>
    public string Plain
    {
        set
        {
            read &= Literal;
            Literal = true;
            Value = value;
        }
    }
    /// <summary>Shown behind the last letter.</summary>
    internal bool Caret { get; set; }

    private protected override Color OwnColor => TextStyle.Get(style).Top;

    const float Dark = .21f;

    void Read()
    {
        string value = Value;
        if (read && styles == TextStyle.Version) return;
        layout.Read(value, font ? font : Engine.Font.Usual, TextStyle.Get(style).At(Size), atlas, Literal);
        (read, placed, styles, preferredWidth, preferredHeight) = (true, false, TextStyle.Version, -1, -1);
    }

    /// <summary>The letters at their places.</summary>
    internal TextLayout Layout()
    {
        Read();
        var rect = RectTransform.Rect;
        if (placed && rect == room) return layout;
        if (room.Width != rect.Width) preferredHeight = -1;
        layout.Place(rect, align, bestFit);
        (placed, room) = (true, rect);
        return layout;
    }

    internal override void Draw(in Brushwork brush)
    {
        if (Value == "" && !Caret || Color.A <= 0) return;
        var pieces = Layout().Pieces;
        float scale = layout.Scale;
        var main = TextStyle.Get(style);
        var color = Color;
        // a colour of its own replaces the face's, also its gradient
        bool own = (color with { A = 1 }) != (main.Top with { A = 1 });
        // outlines lie under the faces and over one another, so they fade sooner
        var line = main.Ink;
        // an outline in the hue of a button is made for white letters: those of another colour get a darker one
        if (own) line = Color.Lerp(Color.Black, line, Math.Min(1, Dark / Math.Max(line.R, Math.Max(line.G, line.B))));
        uint ink = brush.Pack(line with { A = main.Ink.A * color.A * color.A * brush.Alpha });

        layout.Draw(main.Line > 0 || main.Drop > 0);
        foreach (ref var p in pieces)
            if (p.Shape != null && p.Outline.Page != null) brush.Letter(p.Outline.Page, p.At + p.Outline.Corner, p.Outline.Size, p.Outline.Uv, ink, ink);

        foreach (ref var p in pieces)
        {
            if (p.Sprite is { } sprite)
            {
                float high = p.Style.Size * scale;
                brush.Quad(sprite.Texture, new(p.At.X, p.At.Y + high * .36f - high / 2, p.Width * scale, high), sprite.Uv, brush.Pack(new(1, 1, 1, color.A)));
            }
            if (p.Shape == null || p.Face.Page == null) continue;
            var (cell, size) = (p.Face, p.Shape.Size);
            Color top = p.Color ?? (own ? color : main.Top), bottom = p.Color ?? (own ? color : main.Bottom);
            // the gradient runs from the top of the capitals to the baseline, whatever this letter covers of it
            float alpha = color.A * (p.Color?.A ?? 1);
            Color Shade(float y) => Color.Lerp(top, bottom, (size * .74f - y) / (size * .78f)) with { A = alpha };
            brush.Letter(cell.Page, p.At + cell.Corner, cell.Size, cell.Uv, brush.Pack(Shade(cell.Corner.Y)), brush.Pack(Shade(cell.Corner.Y + cell.Size.Y)));
        }
        if (Caret) DrawCaret(brush, pieces, scale);
    }

    void DrawCaret(in Brushwork brush, Span<TextLayout.Piece> pieces, float scale)
    {
        float high = Size * scale * 1.1f;
        var rect = RectTransform.Rect;
        var at = pieces.Length > 0 ? pieces[^1].At + new Vector2(pieces[^1].Width * scale + 1, 0)
            : new Vector2(rect.X + rect.Width * ((int)align % 3) / 2, rect.Y + rect.Height / 2 - Size * .36f);
        var page = GlyphAtlas.Plain;
        brush.Quad(page, new(at.X, at.Y + high * .33f - high / 2, 3, high), page.PlainUv, brush.Pack(Color));
    }
}

public enum Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }
