using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;
using static TableTool.Drop_DropModel;

/// <summary>Draws templates, bodies and rooms to pictures through the real window, and says what is wrong with a layout.</summary>
static partial class Studio
{
    /// <summary>Instead of a picture's file: only what is wrong with it is asked for.</summary>
    public const string Unseen = "-";

    /// <summary>Ends what is said about one of several pictures.</summary>
    public const string Done = "\f";

    static Window? window;
    static (int, int) size;
    static int mistakes;

    /// <summary>"picture NAME out.png [WxH] [seconds] [field=value …]", "frames SECONDS out-%d.png NAME [WxH] [field=value …]", ten a second, "bench [NAME …]", or "pictures": each line that is typed in is one, its words parted by tabs.</summary>
    public static int Run(string[] args, string content)
    {
        if (args is ["bench"]) return Bench.All(content);
        bool measure = args[0] == "bench";
        Log.Written += (kind, text, trace) =>
        {
            bool wrong = kind is LogKind.Error or LogKind.Exception or LogKind.Assert;
            if (wrong) mistakes++;
            if (wrong || !measure && kind == LogKind.Warning) Console.Error.WriteLine($"{kind}: {text}");
            if (kind == LogKind.Exception) Console.Error.WriteLine(trace);
        };
        ClientNet.Common.Base.TimeAPI.Source = () => Time.Frame * 1000L / 60;     // a busy machine changes no text
        int failed = 0;
        if (args is not ["pictures"]) failed = Draw(args, content);
        else while (Console.ReadLine() is { } line)
        {
            failed = Draw(["picture", .. line.Split('\t')], content);
            Console.WriteLine(Done);
            Console.Error.WriteLine(Done);
        }
        window?.Close();
        return failed;
    }

    static int Draw(string[] args, string content)
    {
        bool film = args[0] == "frames", measure = args[0] == "bench";
        if (args.Length < (film ? 4 : measure ? 2 : 3))
        {
            Console.Error.WriteLine(Program.Help);
            return 2;
        }
        string name = film ? args[3] : args[1], file = args[2 % args.Length];
        float seconds = film ? Number(args[1]) : .1f;
        var (width, height) = (Screen.Width, Screen.Height);
        var fields = new List<(string Name, string Value)>();
        foreach (string a in args.Skip(film ? 4 : measure ? 2 : 3))
            if (a.Split('=', 2) is [var key, var value]) fields.Add((key, value));
            else if (a.Split('x') is [var w, var h]) (width, height) = (int.Parse(w), int.Parse(h));
            else seconds = Number(a);

        if (Studio.window is not { } window) window = Studio.window = new Window(width, height, name);
        else if (size != (width, height)) window.Resize(width, height);
        size = (width, height);
        // one after the other: what they share is loaded once
        int told = fields.FindIndex(f => f.Name == "language"), failed = 0;
        foreach (string language in told < 0 ? [""] : fields[told].Value.Split(','))
        {
            if (told >= 0) fields[told] = ("language", language);
            failed = Math.Max(failed, Picture(file.Replace("%s", language)));
        }
        return failed;

        int Picture(string file)
        {
            string data = Directory.CreateTempSubdirectory("vodra").FullName;
            Host.Start(typeof(GameLogic).Assembly, content, data, window);
            if (ClientLogic.LogicClientConfig.Instance.StringDataEx.Count == 0) GameTable.Instance.CacheConfig(null);
            else TableTool.LocalModelManager.Instance = new();      // the files have been read, the rows may have been changed
            // always the same moment and the same luck
            ClientNet.Common.Base.TimeAPI.Reset(0, 0);
            Rng.Seed(1);
            if (Renderer.SortingLayers.Length < 2) Renderer.SortingLayers = ["Default", "Player", "Hit", "BulletEffect"];
            foreach (var canvas in GameObject.FindComponents<Canvas>()) canvas.GameObject.Active = false;
            GameObject? shown;
            try { shown = Show(name, fields) ?? throw new ArgumentException($"there is no {name}"); }
            catch (Exception e) when (e is ArgumentException or FormatException)
            {
                Console.Error.WriteLine(e.Message);
                End();
                return 1;
            }

            // the room is lit first; then the thing itself begins
            shown.Active = shown.GetComponentInChildren<Ground>() is not null || shown.GetComponentsInChildren<Image>().Any(image => image.Camera != null);
            Play(3);
            shown.Active = true;
            mistakes = 0;
            if (measure) Bench.Measure(string.Join(' ', args.Skip(1)), window, () => Frame());
            for (int shot = 0, shots = measure ? 0 : film ? (int)(seconds * 10) + 1 : 1; shot < shots; shot++)
            {
                Play(film ? 6 : (int)(seconds * 60));
                if (file != Unseen) window.Shoot(film ? file.Replace("%d", shot.ToString("000")) : file);
                Frame();
            }
            if (!measure) foreach (string fault in Layout.Faults()) Console.WriteLine(fault);
            End();
            return mistakes > 0 ? 1 : 0;

            // the game writes beside its frames: its folder goes when it has ended
            void End()
            {
                Host.Reset();
                FileUtils.Finish();
                Directory.Delete(data, true);
            }
        }

        void Frame(bool seen = true)
        {
            window.Poll();
            Host.Step();
            if (seen) Host.Show();
        }

        // always the same frames, however long they take; most need not be drawn
        void Play(int frames)
        {
            for (; frames > 0; frames--) Frame(file != Unseen ? frames < 4 || frames % 8 == 0 : frames == 1 || frames % 32 == 0);
            while (!window.FinishRoom()) Host.Show();
        }
    }

    static float Number(string s) => float.Parse(s, CultureInfo.InvariantCulture);

    static GameObject? Show(string name, List<(string Name, string Value)> fields)
    {
        if (name.StartsWith("room:")) return ShowRoom(name[5..], room: int.Parse(fields.Find(f => f.Name == "room").Value ?? "0"));
        if (name.StartsWith("body:")) return ShowBody(name[5..], fields);
        if (name.StartsWith("map:")) return ShowMap(int.Parse(name[4..]), field => fields.Find(f => f.Name == field).Value);
        if (name.StartsWith("window:")) return ShowWindow(name[7..], fields);
        if (name.StartsWith("card:")) return ShowCards(name[5..], fields);
        if (Resources.Load<GameObject>(name) is not { } template) return null;
        GameObject shown;
        if (template.Transform is RectTransform)
        {
            var canvas = new GameObject("Canvas").AddComponent<Canvas>();
            canvas.RectTransform.AnchorMin = default;
            canvas.RectTransform.AnchorMax = Vector2.One;
            shown = template.Instantiate(canvas.Transform);
        }
        else
        {
            if (template.GetComponentInChildren<Ground>() is null) ShowRoom("court", 7);
            else See(11);
            shown = template.Instantiate();
        }
        foreach (var (field, value) in fields)
            if (!shown.GetComponents<Component>().Any(c => Set(c, field, value))) Console.Error.WriteLine($"no component of {name} has a field {field}");
        return shown;
    }

    static bool Set(object c, string name, string value)
    {
        var property = c.GetType().GetProperty(name, System.Reflection.BindingFlags.IgnoreCase | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.Instance);
        var field = c.GetType().GetField(name, System.Reflection.BindingFlags.IgnoreCase | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.Instance);
        if ((property?.PropertyType ?? field?.FieldType) is not { } type) return false;
        object? o = Value(type, value);
        if (property != null) property.SetValue(c, o);
        else field!.SetValue(c, o);
        return true;
    }

    static object? Value(Type type, string text)
    {
        var tables = TableTool.LocalModelManager.Instance;
        if (type == typeof(List<DropData>)) return text.Split(',').Select(id => (DropData)Value(typeof(DropData), id)!).ToList();
        if (type == typeof(int[])) return text.Split(',').Select(int.Parse).ToArray();
        return type.IsEnum ? Enum.Parse(type, text, true) : type == typeof(Color) ? Color.Hex(text)
            : type == typeof(DropData) ? new DropData(text.Length > 4 ? PropType.eEquip : PropType.eCurrency, int.Parse(text), 1)
            : type == typeof(LocalSave.EquipOne) ? LocalSave.Instance.GetPropShowByID(int.Parse(text))
            : type == typeof(BlackItemOnectrl) ? Offer(int.Parse(text))
            : type == typeof(LocalSave.CardOne) ? LocalSave.Instance.GetCardByID(int.Parse(text))
            : type == typeof(TableTool.Character_Baby) ? tables.Character_Baby.GetBeanById(int.Parse(text))
            : Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }
}
