using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using ClientLogic;
using Engine;

static partial class Studio
{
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
        SamplePlayer.Enter(int.Parse(Told("level", "4")), Told("large", "0") != "0", Told("poor", "0") != "0", Number(Told("away", "7")), int.Parse(Told("offers", "1")));
        LanguageManager.Instance.ChangeLanguage(Told("language", "EN"));
        Com.Config.ServerConfig.LocalAppVersion = File.ReadAllText(AssetsPath.Stream(AssetsPath.APP_VERSION)).Trim();
        if (!Enum.TryParse("WindowID_" + name, out WindowID id)) throw new ArgumentException($"there is no window {name}: WindowID.cs has their names");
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
            else if (GameObject.FindComponents<Button>().LastOrDefault(b => b.Name == pressed && b.GameObject.ActiveInHierarchy) is { } button) button.Clicked?.Invoke();
            else throw new ArgumentException($"there is no button {pressed}; there are {string.Join(" ", GameObject.FindComponents<Button>().Where(b => b.GameObject.ActiveInHierarchy).Select(b => b.Name).Distinct().Order())}");
        foreach (string word in Told("say", "").Split(';', StringSplitOptions.RemoveEmptyEntries)) new Tween().Wait(1).Call(() => CInstance<TipsUIManager>.Instance.Say(word)).Real();
        return (Mvc.GetMediator(UIResourceDefine.GetWindowData(id)!.ClassName) as WindowMediator)?.MonoView;
    }

    /// <summary>What gods offer: one card, or several with commas.</summary>
    static GameObject ShowCards(string names, List<(string Name, string Value)> fields)
    {
        LanguageManager.Instance.ChangeLanguage(fields.Find(f => f.Name == "language").Value ?? "EN");
        var canvas = new GameObject("Canvas").AddComponent<Canvas>();
        canvas.RectTransform.AnchorMin = default;
        canvas.RectTransform.AnchorMax = Vector2.One;
        int[] cards = [.. names.Split(',').Select(int.Parse)];
        if (Array.Find(cards, id => TableTool.LocalModelManager.Instance.Skill_skill.GetBeanById(id) == null) is not 0 and var missing) throw new ArgumentException($"there is no card {missing}");
        for (int i = 0; i < cards.Length; i++)
        {
            var card = ResourceManager.Load<GameObject>("UIPanel/BattleUI/SkillCard")!.Instantiate(canvas.Transform).GetComponentInChildren<SkillItemCtrl>()!;
            int across = Math.Min(3, cards.Length), down = (cards.Length + 2) / 3;
            card.RectTransform.AnchoredPosition = new((i % 3 - (across - 1) / 2f) * 235, ((down - 1) / 2f - i / 3) * 530);
            card.Init(cards[i], 0);
        }
        return canvas.GameObject;
    }

    static void BeginBattle(Func<string, string, string> told)
    {
        var tables = TableTool.LocalModelManager.Instance;
        tables.Level_main.Init();
        tables.Level_map.Init();
        tables.Level_monster.Init();
        tables.Shop_MysticShop.Init();
        int chapter = int.Parse(told("chapter", "1"));
        var journey = LogicClient.GetSingleton().GetMainPlayer().GetGameRunData().GetCurWeeksInfo(false);
        journey.CurStage = Math.Max(journey.CurStage, chapter);
        GameLogic.Hold.BattleData.Level_CurrentStage = chapter;
        if (int.TryParse(told("feat", ""), out int feat))
            GameLogic.Hold.BattleData.Challenge_UpdateMode(feat, tables.Achieve_Achieve.GetBeanById(feat) != null ? BattleSource.eWorld : BattleSource.eActivity);
        else GameLogic.Hold.BattleData.SetMode(GameMode.eLevel, BattleSource.eWorld);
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
            GameLogic.Hold.BattleData.AddEquip(LocalSave.GetNewEquipByID(int.Parse(item), 1)!);
        var hero = GameLogic.Self!;
        hero.NowSkillType = int.Parse(told("god", "1"));
        foreach (string skill in told("learned", "").Split(',', StringSplitOptions.RemoveEmptyEntries)) hero.DoLearnSkill(int.Parse(skill), 0);
        if (told("beaten", "") != "") GameLogic.Release.Entity.KillAllMonster();
        GameLogic.Hold.BattleData.SetLayer(int.Parse(told("room", "0")));
        if (told("felled", "") is not { Length: > 0 } by) return;
        GameLogic.Hold.BattleData.SetLayer(int.Parse(told("room", "1")) - 1);
        GameLogic.Hold.BattleData.SetWin(false);
        (GameLogic.Hold.BattleData.FelledBy, GameLogic.Hold.BattleData.FelledHow) = (int.Parse(by), HitSourceType.eBullet);
        hero.m_EntityData.CurrentHP = 0;
    }

    /// <summary>One of the merchant's pieces, out of sight.</summary>
    static BlackItemOnectrl Offer(int row)
    {
        var offer = ResourceManager.Load<GameObject>("UIPanel/CharUI/BlackItemOne")!.Instantiate(null).GetComponent<BlackItemOnectrl>()!;
        offer.Init(0, TableTool.LocalModelManager.Instance.Shop_MysticShop.GetBeanById(row), false);
        offer.GameObject.Active = false;
        return offer;
    }
}
