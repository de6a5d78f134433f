using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using SkiaSharp;

/// <summary>The pictures that are kept: each line of content/scenes is one, as "picture" is told it.</summary>
static class Scenes
{
    const int Columns = 6, Rows = 2, Space = 12, Line = 22;

    /// <summary>Draws all lines that have the words, on sheets, and tells what is wrong with each; with "-" as the sheet it only tells.</summary>
    /// <returns>0 when nothing is.</returns>
    public static int Draw(string folder, string sheet, string[] words)
    {
        var scenes = Read(folder).Where(scene => words.All(w => scene.Contains(w, StringComparison.OrdinalIgnoreCase))).ToList();
        if (scenes.Count == 0)
        {
            Console.Error.WriteLine($"no line of {folder} has {string.Join(" and ", words)}");
            return 2;
        }
        string pictures = Directory.CreateTempSubdirectory("scenes").FullName;
        var faults = new string[scenes.Count];
        // the long ones first, so that none is left alone at the end
        var order = new ConcurrentQueue<int>(Enumerable.Range(0, scenes.Count).OrderByDescending(i => Regex.IsMatch(scenes[i], "chapter=|room=|learned=|^map:")));
        Task.WaitAll(Enumerable.Range(0, Math.Min(Environment.ProcessorCount, scenes.Count)).Select(_ => Task.Factory.StartNew(() =>
        {
            using var painter = new Painter();
            while (order.TryDequeue(out int i)) Look(painter, i);
        }, TaskCreationOptions.LongRunning)).ToArray());
        // a painter goes on with what the pictures before have left; what is wrong is wrong without them, too
        for (int i = 0; i < scenes.Count; i++)
            if (faults[i] != "")
            {
                using var painter = new Painter();
                Look(painter, i);
            }
        void Look(Painter painter, int i) => faults[i] = painter.Draw(scenes[i], sheet == Studio.Unseen ? sheet : Path.Combine(pictures, i + "%s.png"));
        for (int i = 0; i < scenes.Count; i++) if (faults[i] != "") Console.WriteLine($"{scenes[i]}\n{faults[i]}");
        IEnumerable<(string, string)> Drawn(string scene, int i) => scene.EndsWith(Languages)
            ? LanguageManager.languagedic.Select(l => (scene.Replace(Languages, l.Column), Path.Combine(pictures, i + l.Column + ".png")))
            : [(scene, Path.Combine(pictures, i + ".png"))];
        var drawn = scenes.SelectMany(Drawn).ToList();
        for (int i = 0; i < drawn.Count && sheet != Studio.Unseen; i += Columns * Rows)
            Lay(drawn.Skip(i).Take(Columns * Rows).ToList(), i == 0 ? sheet : Path.ChangeExtension(sheet, null) + $"-{i / Columns / Rows + 1}.png");
        Directory.Delete(pictures, true);
        return faults.All(f => f == "") ? 0 : 1;
    }

    /// <summary>Windows in each language, with every number as long as it gets.</summary>
    static IEnumerable<string> Read(string folder)
    {
        foreach (string file in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
            foreach (string line in File.ReadLines(file).Select(l => l.Trim()).Where(l => l != "" && l[0] != '#'))
                yield return !line.StartsWith("window:") ? line : $"{line}{(line.Contains("large=") ? "" : " large=1")} language={Languages}";
    }

    static readonly string Languages = string.Join(',', LanguageManager.languagedic.Select(l => l.Column));

    /// <summary>A process that draws one picture after the other.</summary>
    sealed class Painter : IDisposable
    {
        Process process = Start();

        static Process Start()
        {
            var start = new ProcessStartInfo(Display.Self[0], [.. Display.Self[1..], "pictures"]) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
            // each has one core, and does not live long enough for code that is compiled twice
            (start.Environment["LP_NUM_THREADS"], start.Environment["DOTNET_TieredCompilation"], start.Environment["DOTNET_EnableWriteXorExecute"]) = ("1", "0", "0");
            return Process.Start(start)!;
        }

        /// <returns>What is wrong with it.</returns>
        public string Draw(string scene, string file)
        {
            // "content="Your gold is safe."" is one word
            var words = Regex.Matches(scene, "(?:[^\\s\"]|\"[^\"]*\")+").Select(m => m.Value.Replace("\"", "")).ToList();
            // before its own time, if it tells any: the last one counts
            process.StandardInput.WriteLine(string.Join('\t', [words[0], file, "1", .. words[1..]]));
            var errors = Task.Run(() => Hear(process.StandardError, out _));
            string said = Hear(process.StandardOutput, out bool lives) + errors.Result;
            if (lives) return said.TrimEnd();
            // the next picture is another's
            process.WaitForExit();
            said += $"ended with {process.ExitCode}";
            process.Dispose();
            process = Start();
            return said;
        }

        static string Hear(StreamReader from, out bool lives)
        {
            var said = new StringBuilder();
            string? line;
            while ((line = from.ReadLine()) != null && line != Studio.Done) said.AppendLine(line);
            lives = line != null;
            return said.ToString();
        }

        public void Dispose()
        {
            process.StandardInput.Close();
            process.WaitForExit();
            process.Dispose();
        }
    }

    static void Lay(List<(string Name, string File)> pictures, string sheet)
    {
        int columns = Math.Min(Columns, pictures.Count), rows = (pictures.Count + columns - 1) / columns;
        float scale = pictures.Count > 3 ? .5f : 1;
        int width = (int)(Engine.Screen.Width * scale), height = (int)(Engine.Screen.Height * scale);
        using var whole = new SKBitmap(columns * (width + Space) + Space, rows * (height + Line + Space) + Space);
        using var canvas = new SKCanvas(whole);
        using var font = new SKFont(SKTypeface.FromFamilyName("WenQuanYi Micro Hei"), 13);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.Clear(new SKColor(0xFF1F1428));
        for (int i = 0; i < pictures.Count; i++)
        {
            int x = Space + i % columns * (width + Space), y = Space + i / columns * (height + Line + Space);
            canvas.Save();
            canvas.ClipRect(SKRect.Create(x, y, width, Line));
            canvas.DrawText(pictures[i].Name.Replace("window:", "").Replace(" large=1", "").Replace("language=", ""), x, y + 15, SKTextAlign.Left, font, ink);
            canvas.Restore();
            if (!File.Exists(pictures[i].File)) continue;
            using var one = SKBitmap.Decode(pictures[i].File);
            using var image = SKImage.FromBitmap(one);
            canvas.DrawImage(image, SKRect.Create(x, y + Line, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        using var png = whole.Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(sheet, png.ToArray());
    }
}
