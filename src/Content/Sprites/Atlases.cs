using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Engine;
using SkiaSharp;
using Svg.Skia;

namespace Compiler;

/// <summary>Every folder of content/sprites becomes an atlas. A file "also.txt" in it gives sprites of other folders a place and a name here too.</summary>
public static partial class Atlases
{
    const float Scale = 1;
    const int Space = 2;        // around each sprite, so that no neighbour shines in

    /// <summary>Stands for the game on the desktop: the square of a drawing that its "data-icon" names, "left top size".</summary>
    public const string Icon = "icon.png";
    const int IconSize = 128;

    sealed record Drawn(string File, SKBitmap Pixels, Padding Border);

    public static IEnumerable<Job> Jobs(string content)
    {
        foreach (string folder in Directory.GetDirectories(Path.Combine(content, "sprites")))
        {
            string name = Path.GetFileName(folder);
            var sprites = Sprites(folder).ToList();
            if (sprites.Count == 0) continue;
            string also = Path.Combine(folder, "also.txt");
            yield return new($"atlas {name}", $"8 {Scale}", [also, .. sprites.Select(s => s.File)],
                () => [(Package.File($"Atlas/{name}", Package.Atlas), Make(sprites))]);
        }
    }

    public static IEnumerable<Job> Icons(string content)
    {
        string logo = Path.Combine(content, "sprites/icon/logo.svg");
        if (File.Exists(logo)) yield return new(Icon, $"1 {IconSize}", [logo], () => [(Icon, Cut(logo))]);
    }

    static byte[] Cut(string file)
    {
        if (((string?)XDocument.Load(file).Root!.Attribute("data-icon"))?.Split(' ').Select(float.Parse).ToArray() is not [var left, var top, var size]) throw new Mistake(file, 1, "data-icon names no square");
        using var svg = new SKSvg();
        using var pixels = new SKBitmap(new SKImageInfo(IconSize, IconSize, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(pixels);
        canvas.Clear();
        canvas.Scale(IconSize / size);
        canvas.Translate(-left, -top);
        canvas.DrawPicture(svg.Load(file));
        return pixels.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>All sprites of a folder: name, drawing, and the place that names it.</summary>
    public static IEnumerable<(string Name, string File, string Place)> Sprites(string folder)
    {
        if (!Directory.Exists(folder)) yield break;
        foreach (string file in Directory.GetFiles(folder, "*.svg")) yield return (Path.GetFileNameWithoutExtension(file), file, file + ":1");
        string also = Path.Combine(folder, "also.txt");
        if (!File.Exists(also)) yield break;
        int line = 0;
        foreach (string text in File.ReadLines(also))
        {
            line++;
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0] == "#") continue;
            yield return (words[0], Path.Combine(folder, "..", words.Length == 2 ? words[1] : "?") + ".svg", $"{also}:{line}");
        }
    }

    static byte[] Make(List<(string Name, string File, string Place)> sprites)
    {
        var names = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        var drawn = new Dictionary<string, Drawn>();        // by file: two names of one drawing share its place
        foreach (var (name, file, place) in sprites)
        {
            if (!names.Add(name)) throw new Mistake(place, $"the atlas already has a sprite '{name}'");
            if (!File.Exists(file)) throw new Mistake(place, $"there is no drawing {Path.GetFullPath(file)} for '{name}'");
            string full = Path.GetFullPath(file);
            if (!drawn.ContainsKey(full)) drawn[full] = Draw(file);
        }
        var (width, height, pixels, places) = Pack(drawn.Values);
        var cells = sprites.OrderBy(s => s.Name, StringComparer.OrdinalIgnoreCase).Select(s =>
        {
            var d = drawn[Path.GetFullPath(s.File)];
            return new AtlasFile.Cell(s.Name, places[d].X, places[d].Y, d.Pixels.Width, d.Pixels.Height, d.Border);
        });
        var stream = new MemoryStream();
        new AtlasFile(Scale, width, height, pixels, [.. cells]).Write(stream);
        foreach (var d in drawn.Values) d.Pixels.Dispose();
        return stream.ToArray();
    }

    static Drawn Draw(string file)
    {
        var border = Check(file);
        using var svg = new SKSvg();
        var picture = svg.Load(file) ?? throw new Mistake(file, 1, "this drawing cannot be read");
        var size = picture.CullRect.Size;
        var pixels = new SKBitmap(new SKImageInfo((int)MathF.Ceiling(size.Width * Scale), (int)MathF.Ceiling(size.Height * Scale), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(pixels);
        canvas.Clear();
        canvas.Scale(Scale);
        canvas.DrawPicture(picture);
        return new(file, pixels, border);
    }

    /// <summary>Finds what the drawing library would pass over in silence, and reads the borders.</summary>
    static Padding Check(string file)
    {
        XDocument document;
        try { document = XDocument.Load(file, LoadOptions.SetLineInfo); }
        catch (XmlException e) { throw new Mistake(file, e.LineNumber, e.Message); }
        var ids = document.Descendants().Select(e => (string?)e.Attribute("id")).ToHashSet();
        foreach (var attribute in document.Descendants().Attributes())
            if (Reference().Match(attribute.Value) is { Success: true } match && (match.Value[0] == 'u' || attribute.Name.LocalName == "href") && !ids.Contains(match.Groups[1].Value))
                throw new Mistake(file, ((IXmlLineInfo)attribute).LineNumber, $"nothing here is called '{match.Groups[1].Value}'");
        var root = document.Root!;
        int line = ((IXmlLineInfo)root).LineNumber;
        if (!int.TryParse((string?)root.Attribute("width"), out int width) || !int.TryParse((string?)root.Attribute("height"), out int height))
            throw new Mistake(file, line, "a drawing needs a width and a height in whole units");
        if ((string?)root.Attribute("data-slice") is not { } text) return default;
        var b = text.Split(' ').Select(w => int.TryParse(w, out int n) ? n : -1).ToArray();
        if (b.Length != 4 || b.Any(n => n < 0) || b[0] + b[2] > width || b[1] + b[3] > height)
            throw new Mistake(file, line, $"data-slice \"{text}\" is not left, top, right and bottom inside {width} x {height}");
        int Pixels(int n) => (int)MathF.Round(n * Scale);
        return new(Pixels(b[0]), Pixels(b[2]), Pixels(b[1]), Pixels(b[3]));
    }

    [GeneratedRegex(@"^(?:url\()?#([^)]+)\)?$")]
    private static partial Regex Reference();

    /// <summary>Tries sheets of several widths; the smallest wins.</summary>
    static (int Width, int Height, byte[] Pixels, Dictionary<Drawn, (int X, int Y)> Places) Pack(ICollection<Drawn> sprites)
    {
        double area = sprites.Sum(s => (double)(s.Pixels.Width + Space) * (s.Pixels.Height + Space));
        int least = sprites.Max(s => s.Pixels.Width) + 2 * Space;
        Drawn[] order = [.. sprites.OrderByDescending(s => s.Pixels.Height).ThenByDescending(s => s.Pixels.Width).ThenBy(s => s.File, StringComparer.Ordinal)];
        var (width, height, places) = Enumerable.Range(10, 21).Select(i => Math.Max(least, (int)Math.Sqrt(area * i * i / 400))).Distinct()
            .Select(w => (Width: w, Height: Place(order, w, out var at), Places: at)).MinBy(s => s.Width * s.Height);
        byte[] sheet = new byte[width * height * 4];
        foreach (var (s, place) in places)
        {
            var from = s.Pixels.GetPixelSpan();
            for (int line = 0; line < s.Pixels.Height; line++)
            {
                var row = from.Slice(line * s.Pixels.RowBytes, s.Pixels.Width * 4);
                int at = ((place.Y + line) * width + place.X) * 4;
                row.CopyTo(sheet.AsSpan(at));
                // a backdrop goes on for a pixel, or its edge would be a dark line where it meets its mirrored self
                if (row[^1] == byte.MaxValue) row[^4..].CopyTo(sheet.AsSpan(at + row.Length));
            }
        }
        return (width, height, sheet, places);
    }

    /// <summary>Each goes as high up as it can; returns the height of the sheet.</summary>
    static int Place(Drawn[] sprites, int width, out Dictionary<Drawn, (int X, int Y)> places)
    {
        places = [];
        int[] free = new int[width];        // the first free line of each column
        Array.Fill(free, Space);
        foreach (var s in sprites)
        {
            int wide = s.Pixels.Width + Space;
            var (y, at) = (int.MaxValue, 0);
            for (int x = Space; x + wide <= width; x++)
            {
                if (x > Space && free[x] == free[x - 1]) continue;
                int top = free.Skip(x).Take(wide).Max();
                if (top < y) (y, at) = (top, x);
            }
            places[s] = (at, y);
            free.AsSpan(at, wide).Fill(y + s.Pixels.Height + Space);
        }
        return free.Max();
    }
}
