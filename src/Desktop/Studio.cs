using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;
using static TableTool.Drop_DropModel;

/// <summary>Draws templates, bodies and rooms to pictures through the real window, and says what is wrong with a layout.</summary>
static class Studio
{
    /// <summary>"picture NAME out.png [WxH] [seconds] [field=value …]", "frames SECONDS out-%d.png NAME [WxH] [field=value …]", ten a second, or "bench [NAME …]".</summary>
    public static int Run(string[] args, string content)
    {
        if (args is ["bench"]) return Bench.All(content);
        bool film = args[0] == "frames", measure = args[0] == "bench";
        if (args.Length < (film ? 4 : measure ? 2 : 3))
        {
            Console.Error.WriteLine("picture NAME out.png [720x1280] [seconds] [field=value …]\nframes SECONDS out-%d.png NAME [720x1280] [field=value …]\nbench [NAME [field=value …]]");
            return 2;
        }
        string name = film ? args[3] : args[1], file = args[2 % args.Length];
        float seconds = film ? Number(args[1]) : .1f;
        var (width, height) = (Screen.Width, Screen.Height);
        var fields = new List<(string, string)>();
        foreach (string a in args.Skip(film ? 4 : measure ? 2 : 3))
            if (a.Split('=', 2) is [var key, var value]) fields.Add((key, value));
            else if (a.Split('x') is [var w, var h]) (width, height) = (int.Parse(w), int.Parse(h));
            else seconds = Number(a);

        int mistakes = 0;
        Log.Written += (kind, text, trace) =>
        {
            bool wrong = kind is LogKind.Error or LogKind.Exception or LogKind.Assert;
            if (wrong) mistakes++;
            if (wrong || !measure && kind == LogKind.Warning) Console.Error.WriteLine($"{kind}: {text}");
            if (kind == LogKind.Exception) Console.Error.WriteLine(trace);
        };
        var window = new Window(width, height, name);
        string data = Directory.CreateTempSubdirectory("vodra").FullName;
        Host.Start(typeof(GameLogic).Assembly, content, data, window);
        GameTable.Instance.CacheConfig(null);
        Rng.Seed(1);
        if (Renderer.SortingLayers.Length < 2) Renderer.SortingLayers = ["Default", "Player", "Hit", "BulletEffect"];
        foreach (var canvas in GameObject.FindComponents<Canvas>()) canvas.GameObject.Active = false;
        var shown = Show(name, fields);
        if (!shown)
        {
            Console.Error.WriteLine($"there is no {name}");
            return 1;
        }

        // the room is lit first; then the thing itself begins
        shown!.Active = shown.GetComponentInChildren<Ground>() is not null || shown.GetComponentsInChildren<Image>().Any(image => image.Camera != null);
        Play(3);
        shown.Active = true;
        mistakes = 0;
        if (measure) Bench.Measure(string.Join(' ', args.Skip(1)), window, () => Frame());
        for (int shot = 0, shots = measure ? 0 : film ? (int)(seconds * 10) + 1 : 1; shot < shots; shot++)
        {
            Play(film ? 6 : (int)(seconds * 60));
            window.Shoot(film ? file.Replace("%d", shot.ToString("000")) : file);
            Frame();
        }
        if (!measure) foreach (string fault in Layout.Faults()) Console.WriteLine(fault);
        window.Close();
        Directory.Delete(data, true);
        return mistakes > 0 ? 1 : 0;

        void Frame(bool seen = true)
        {
            window.Poll();
            Host.Step();
            if (seen) Host.Show();
        }

        // always the same frames, however long they take; most need not be drawn
        void Play(int frames)
        {
            for (; frames > 0; frames--) Frame(frames < 4 || frames % 8 == 0);
            while (!window.FinishRoom()) Frame();
        }
    }

    static float Number(string s) => float.Parse(s, CultureInfo.InvariantCulture);

    static GameObject? Show(string name, List<(string Name, string Value)> fields)
    {
        if (name.StartsWith("room:")) return ShowRoom(name[5..]);
        if (name.StartsWith("body:")) return ShowBody(name[5..], fields);
        if (name.StartsWith("map:")) return ShowMap(int.Parse(name[4..]), field => fields.Find(f => f.Name == field).Value);
        if (name.StartsWith("window:")) return ShowWindow(name[7..], fields);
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

    /// <summary>A room of the tables, with its monsters, as the hero finds it; with "fight=SEED" he stands in it and cannot fall, perhaps in circles, "walk=1", firing "super=1003", beside "pets=2001,2004" and with "learned=10101,10405". "meet=3051,3104" puts these monsters there instead, who cannot fall either, and have "life=.5" of theirs, and "marks=9001002" of elites. "chapter=2" tells whose boss.</summary>
    static GameObject ShowMap(int map, Func<string, string?> told)
    {
        var (fight, chapter) = (told("fight"), told("chapter"));
        var holder = new GameObject("holder");
        holder.AddComponent<HoldManager>();
        holder.AddComponent<SoundManager>();
        holder.AddComponent<ReleaseManager>();
        var row = TableTool.LocalModelManager.Instance.Level_main.GetAllBeans().Find(r => r.StartMapID <= map && map <= r.EndMapID && (chapter == null || r.StageID == int.Parse(chapter)));
        // a room has several pictures, each with monsters of its own: this one has been drawn already
        GameLogic.Hold.BattleData.SetMode(GameMode.eLevel, BattleSource.eWorld);
        LocalSave.Instance.BattleIn_Init();
        if (row != null) LocalSave.Instance.mBattleIn!.mEnterSceneIds[$"{row.StageID}_{row.ChildID}"] = row.ID;
        var builder = GameLogic.Release.MapCreatorCtrl;
        (builder.mRoomConfigID, builder.mRoomChildID) = (2001, 2101);       // behind a god's door, there are monsters
        int size = RoomGenerateBase.Room.GetRoomResourceID(map);
        var tables = TableTool.LocalModelManager.Instance;
        var styles = tables.Stage_Level_stagechapter.GetBeanByChapter(row?.StageID ?? 1)?.StyleSequence ?? tables.Stage_Level_activity.GetBeanById(row?.StageID ?? 0)?.StyleSequence;
        var room = Resources.Load<GameObject>($"Game/Map/Map{styles?.FirstOrDefault() ?? "0101"}{size:D2}")!.Instantiate();
        room.Transform.LocalScale = new(1, 1, GameLogic.RoomScaleZ);
        builder.CreateMap(new()
        {
            roomctrl = room.GetComponent<RoomControlBase>()!, stageid = row?.StageID ?? -1, roomid = row?.ChildID ?? -1, tmxid = map, resourcesid = size,
        });
        GameNode.m_Monster.Transform.SetParent(room.Transform);
        See(room.GetComponent<Ground>()!.View);
        if (fight != null)
        {
            GameLogic.nRandom.setSeed(int.Parse(fight));
            var battle = room.AddComponent<Fight>();
            (battle.Pets, battle.Learned, battle.Meet, battle.Marks, battle.Super, battle.Walks, battle.Life) = (told("pets") ?? "", told("learned") ?? "", told("meet") ?? "", told("marks") ?? "", int.Parse(told("super") ?? "0"), told("walk") != null, float.Parse(told("life") ?? "1"));
        }
        return room;
    }

    sealed class Fight : Component
    {
        readonly LockStepLogic clock = new();
        const int Unbeatable = 1_000_000;
        public string Pets = "", Learned = "", Meet = "", Marks = "";
        public float Life;
        public int Super;
        public bool Walks;

        protected override void Start()
        {
            GameLogic.SetInGame(true);
            foreach (var rig in GameObject.FindComponents<CameraControlM>()) rig.Enabled = false;
            GameLogic.SelfAttribute.Init(false);
            var hero = Resources.Load<GameObject>("Game/Player/PlayerNode")!.Instantiate(GameNode.m_Battle.Transform);
            hero.Transform.Position = GameLogic.Release.MapCreatorCtrl.GetWorldPosition(GameLogic.Release.MapCreatorCtrl.width / 2, GameLogic.Release.MapCreatorCtrl.height - 3);
            hero.GetComponent<EntityHero>()!.Init(1001, 1);
            GameLogic.Self!.m_EntityData.CurrentHP = GameLogic.Self.m_EntityData.MaxHP = Unbeatable;
            foreach (string pet in Pets.Split(',', StringSplitOptions.RemoveEmptyEntries))
            {
                int egg = TableTool.LocalModelManager.Instance.Character_Baby.GetBeanById(int.Parse(pet)).UnlockCostItemID;
                GameLogic.Self.AddSkillBaby(egg, 1, LocalSave.GetNewEquipByID(egg, 1));
            }
            foreach (string skill in Learned.Split(',', StringSplitOptions.RemoveEmptyEntries)) GameLogic.Self.DoLearnSkill(int.Parse(skill), 0);
            if (Super > 0) GameLogic.Self.InitSuperSkill(Super);
            Invite(Meet.Split(',', StringSplitOptions.RemoveEmptyEntries));
            GameLogic.Release.Game.SetRoomState(RoomState.Runing);
        }

        void Invite(string[] monsters)
        {
            if (monsters.Length > 0) GameLogic.Release.Entity.MonstersClear();
            var map = GameLogic.Release.MapCreatorCtrl;
            for (int i = 0; i < monsters.Length; i++)
            {
                var place = map.GetWorldPosition((i + 1) * map.width / (monsters.Length + 1), map.height / 3);
                map.CreateEntity(new() { entityid = int.Parse(monsters[i]), x = place.X, y = place.Z }, monster =>
                {
                    monster.m_EntityData.MaxHP = Unbeatable;
                    monster.m_EntityData.CurrentHP = (long)(Unbeatable * Life);
                    foreach (string mark in Marks.Split(',', StringSplitOptions.RemoveEmptyEntries)) monster.AddSkill(int.Parse(mark), 1, -1);
                });
            }
        }

        protected override void Update()
        {
            clock.updateLogic();
            if (Super > 0 && GameLogic.Self) ScrollCircle.OnDoubleClick?.Invoke();
            if (!Walks || !GameLogic.Self) return;
            var way = new JoyData { name = "MoveJoy", direction = Jix.Util.Utils.GetDirection(Time.Now * 100), length = 60, action = "Run" };
            GameLogic.Self!.m_MoveCtrl.AIMoveStart(way);
            GameLogic.Self.m_MoveCtrl.AIMoving(way);
        }
    }

    /// <summary>
    /// A window as the game opens it, with the fields as what its opener tells it. "language=EN" chooses one, "level=5" how far the player is,
    /// "large=1" has the longest numbers, "poor=1" next to nothing, "away=24" is for how many hours he was, "proxy=TribeWindow" names a proxy that is not called like the window, "send=MainUI_TouchPage:2"
    /// tells something afterwards. Those of a battle get a room: "god=1" is who offers, "learned=10101,10103" what the hero knows,
    /// "season=1": in a season, "found=10105" what lies there, "won=1010102" what he has won, "chapter=2" and "room=5" where he is; "beaten=1": nobody is left there.
    /// </summary>
    static GameObject? ShowWindow(string name, List<(string Name, string Value)> fields)
    {
        foreach (var canvas in Resources.Load<GameObject>("Scenes/Main")!.GetComponentsInChildren<Canvas>())
            if (GameObject.FindComponents<Canvas>().FirstOrDefault(c => c.Name == canvas.Name) is { } hidden) hidden.GameObject.Active = true;
        string Told(string field, string missing) => fields.Find(f => f.Name == field) is { Value: { } value } ? value : missing;
        SamplePlayer.Enter(int.Parse(Told("level", "4")), Told("large", "0") != "0", Told("poor", "0") != "0", float.Parse(Told("away", "7"), CultureInfo.InvariantCulture), int.Parse(Told("offers", "1")));
        LanguageManager.Instance.ChangeLanguage(Told("language", "EN"));
        var id = Enum.Parse<WindowID>("WindowID_" + name);
        if (UIResourceDefine.GetWindowData(id)!.State == 1) BeginBattle(Told);
        var proxy = typeof(WindowUI).Assembly.GetType(Told("proxy", name) + "Proxy");
        if (proxy?.GetNestedType("Transfer") is { } type)
        {
            object told = Activator.CreateInstance(type)!;
            foreach (var (field, value) in fields) Set(told, field, value);
            Mvc.Register((Proxy)Activator.CreateInstance(proxy, told)!);
        }
        else if (proxy != null && Told("data", "") is { Length: > 0 } data)
            Mvc.Register((Proxy)Activator.CreateInstance(proxy, Value(proxy.GetConstructors()[0].GetParameters()[0].ParameterType, data))!);
        WindowUI.ShowWindow(id);
        foreach (string news in Told("send", "").Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (news.Split(':') is [var about, var body]) Mvc.Send(about, int.Parse(body));
            else Mvc.Send(news);
        foreach (string pressed in Told("press", "").Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (GameObject.FindComponents<Toggle>().FirstOrDefault(t => t.Name == pressed) is { } toggle) toggle.IsOn = true;
            else GameObject.FindComponents<Button>().Last(b => b.Name == pressed && b.GameObject.ActiveInHierarchy).Clicked?.Invoke();
        return (Mvc.GetMediator(UIResourceDefine.GetWindowData(id)!.ClassName) as WindowMediator)?.MonoView;
    }

    static void BeginBattle(Func<string, string, string> told)
    {
        var tables = TableTool.LocalModelManager.Instance;
        tables.Level_main.Init();
        tables.Level_map.Init();
        tables.Level_monster.Init();
        tables.Shop_MysticShop.Init();
        GameLogic.Hold.BattleData.Level_CurrentStage = int.Parse(told("chapter", "1"));
        GameLogic.Hold.BattleData.SetMode(GameMode.eLevel, BattleSource.eWorld);
        GameLogic.Hold.BattleData.SetHeroMode(told("season", "") != "");
        WindowUI.ShowWindow(WindowID.WindowID_Battle);
        var map = GameLogic.Release.MapCreatorCtrl;
        for (int room = int.Parse(told("room", "0")); room > 0; room--)
        {
            map.m_RoomConfigList.Add(2001);
            map.m_RoomChildList.Add(2101);       // behind a god's door, there are monsters
            GameLogic.Release.Mode.EnterDoor("door");
        }
        map.AddDropSkill(int.Parse(told("found", "10105")));
        foreach (string item in told("won", "").Split(',', StringSplitOptions.RemoveEmptyEntries))
            GameLogic.Hold.BattleData.AddEquip(LocalSave.GetNewEquipByID(int.Parse(item), 1));
        var hero = GameLogic.Self!;
        hero.NowSkillType = int.Parse(told("god", "1"));
        foreach (string skill in told("learned", "").Split(',', StringSplitOptions.RemoveEmptyEntries)) hero.DoLearnSkill(int.Parse(skill), 0);
        if (told("beaten", "") != "") GameLogic.Release.Entity.KillAllMonster();
        GameLogic.Hold.BattleData.SetLayer(int.Parse(told("room", "0")));
        if (told("felled", "") is not { Length: > 0 } by) return;
        GameLogic.Hold.BattleData.SetLayer(int.Parse(told("room", "1")) - 1);
        GameLogic.Hold.BattleData.SetWin(false);
        GameLogic.Hold.BattleData.FelledBy = int.Parse(by);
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

    /// <summary>One of the merchant's pieces, out of sight.</summary>
    static BlackItemOnectrl Offer(int row)
    {
        var offer = ResourceManager.Load<GameObject>("UIPanel/CharUI/BlackItemOne")!.Instantiate(null).GetComponent<BlackItemOnectrl>()!;
        offer.Init(0, TableTool.LocalModelManager.Instance.Shop_MysticShop.GetBeanById(row), false);
        offer.GameObject.Active = false;
        return offer;
    }

    static void See(float size)
    {
        var camera = GameObject.FindComponents<Camera>().FirstOrDefault(c => c.Layers != 0) ?? new GameObject("Camera").AddComponent<Camera>();
        (camera.Size, camera.Transform.Position) = (size, default);
    }

    /// <summary>An empty room in one of the themes.</summary>
    public static GameObject ShowRoom(string theme, float size = 11)
    {
        See(size);
        var ground = new GameObject("Room").AddComponent<Ground>();
        (ground.Theme, ground.View) = (theme, size);
        return ground.GameObject;
    }

    /// <summary>A body from four sides and in its main clips; "clip=Run" shows one clip in twelve moments, "lose=woolR" it without a joint. Of several, each from the front, from the side and about to attack.</summary>
    static GameObject? ShowBody(string name, List<(string Name, string Value)> fields)
    {
        Body?[] bodies = [.. name.Split(',').Select(Resources.Load<Body>)];
        if (bodies.Contains(null)) return null;
        string? Get(string key) => fields.FirstOrDefault(f => f.Name == key).Value;
        float large = MathF.Max(1, bodies.Max(b => MathF.Max(b!.Height / 2.2f, b.Radius / .42f)));
        // columns and rows; several bodies have three columns each
        bool many = bodies.Length > 1;
        int blocks = bodies.Length > 5 ? 2 : 1, across = many ? 3 * blocks : 4, rows = many ? (bodies.Length + blocks - 1) / blocks : 3;
        float high = many ? 2.2f : 2.84f;
        ShowRoom(Get("theme") ?? "court", MathF.Max(rows * high * .46f, across * 1.06f) * large);
        var all = new GameObject("Bodies");
        string[] clips = ["Idle", "Idle", "Idle", "Idle", "Run", "Run", "AttackPrev", "AttackEnd", "Hitted", "Dead", "Call", "Skill"];
        for (int i = 0; i < rows * across; i++)
        {
            int column = i % across, row = i / across, view = many ? column % 3 : i, which = many ? column / 3 * rows + row : 0;
            if (which >= bodies.Length) continue;
            var node = new GameObject(name, all.Transform);
            node.Transform.LocalPosition = new Vector3((column - (across - 1) / 2f) * 1.15f, 0, ((rows - 1) / 2f - row) * high - .6f) * large;
            node.Transform.LocalEulerAngles = new(0, many ? 195 - view % 2 * 75 : view < 4 ? 200 - view * 90 : 205, 0);
            var animation = node.AddComponent<Animation>();
            var renderer = new GameObject("Body", node.Transform).AddComponent<BodyRenderer>();
            (renderer.Skin, renderer.Body) = (Get("skin") ?? "", bodies[which]);
            if (Get("hold") is { Length: > 0 } held && renderer.Transform.Find("LeftWeapon") is { } hand) new GameObject(held, hand).AddComponent<BodyRenderer>().Body = Resources.Load<Body>(held);
            foreach (string lost in Get("lose")?.Split(',') ?? []) renderer.Lose(lost);
            string clip = many ? view < 2 ? "Idle" : Get("clip") ?? "AttackPrev" : Get("clip") ?? clips[i];
            if (animation[clip] is not { } state) continue;
            animation.Play(clip, clip == "Idle" ? 0 : many ? .95f : Get("clip") != null ? i / 12f : .4f);
            state.Speed = clip is "Idle" or "Run" ? 1 : .001f;
        }
        return all;
    }
}
