using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using Engine;
using SkiaSharp;

namespace Compiler;

/// <summary>Draws windows and their parts as the player sees them, all on one picture.</summary>
public static class Sheet
{
    const int Columns = 6, Space = 12, Line = 26;

    /// <param name="packaged">The packaged content.</param>
    /// <param name="wanted">Parts of paths; none: every window.</param>
    public static void Draw(string packaged, string target, string[] wanted)
    {
        var errors = new List<string>();
        Log.Written += (kind, text, _) => { if (kind != LogKind.Log) errors.Add(text); };
        string data = Directory.CreateTempSubdirectory("sheet").FullName, picture = Path.Combine(data, "one.png");
        Host.Start(Assembly.Load("Client"), packaged, data);
        errors.Clear();

        var paths = Directory.GetFiles(packaged, "*.xml", SearchOption.AllDirectories)
            .Select(f => Path.ChangeExtension(Path.GetRelativePath(packaged, f), null).Replace('\\', '/')).Order(StringComparer.Ordinal)
            .Where(p => wanted.Length > 0 ? wanted.Any(w => p.Contains(w, StringComparison.OrdinalIgnoreCase)) : p.StartsWith("uipanel/") && !p.Contains("/acommon/")).ToList();
        int columns = Math.Min(Columns, Math.Max(1, paths.Count)), rows = (paths.Count + columns - 1) / columns;
        float scale = paths.Count == 1 ? 1 : .5f;
        int width = (int)(Screen.Width * scale), height = (int)(Screen.Height * scale);
        using var sheet = new SKBitmap(columns * (width + Space) + Space, rows * (height + Line + Space) + Space);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(SKTypeface.FromFamilyName("WenQuanYi Micro Hei"), 16);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.Clear(new SKColor(0xFF1F1428));
        for (int i = 0; i < paths.Count; i++)
        {
            errors.Clear();
            var root = new GameObject("Sheet", null);
            root.AddComponent<Canvas>();
            (root.RectTransform.AnchorMin, root.RectTransform.AnchorMax) = (default, System.Numerics.Vector2.One);
            Resources.Load<GameObject>(paths[i])?.Instantiate(root.Transform);
            Host.Step(60);
            Painter.Save(picture, scale);
            int x = Space + i % columns * (width + Space), y = Space + i / columns * (height + Line + Space);
            using (var one = SKBitmap.Decode(picture)) canvas.DrawBitmap(one, x, y + Line, new SKSamplingOptions());
            canvas.DrawText(paths[i], x, y + 18, SKTextAlign.Left, font, ink);
            foreach (string error in errors.Distinct()) Console.Error.WriteLine($"{paths[i]}: {error}");
            root.DestroyNow();
        }
        using (var png = sheet.Encode(SKEncodedImageFormat.Png, 90)) File.WriteAllBytes(target, png.ToArray());
        Host.Reset();
        Directory.Delete(data, true);
    }
}
