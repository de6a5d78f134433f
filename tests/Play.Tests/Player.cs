using System;
using System.IO;
using System.Linq;
using System.Numerics;
using TableTool;

/// <summary>Plays a battle like somebody at the screen: waits, and taps what can be seen.</summary>
sealed class Player
{
    readonly LockStepLogic clock = new();

    public static EntityHero Hero => GameLogic.Self!;

    /// <summary>The game with its content and its battle, before the first chapter.</summary>
    public static void Open()
    {
        Host.Start(typeof(GameLogic).Assembly, Project.Content, Directory.CreateTempSubdirectory("play").FullName);
        GameTable.Instance.CacheConfig(null);
        LocalModelManager tables = LocalModelManager.Instance;
        tables.Stage_Level_chapter1.Init(false);
        tables.Stage_Level_stagechapter.Init();
        tables.Level_main.Init();
        tables.Level_map.Init();
        tables.Level_monster.Init();
        var holder = new GameObject("holder");
        holder.AddComponent<HoldManager>();
        holder.AddComponent<SoundManager>();
        holder.AddComponent<ReleaseManager>();
        // nothing of who played before
        ClientLogic.LogicClient.GetSingleton().OnLeaveScene(1);
        LocalSave.Instance.GetGameRunData().CleanUp();
        GameLogic.Hold.BattleData.Level_CurrentStage = 1;
    }

    /// <summary>In the first room of the first chapter.</summary>
    public Player()
    {
        Open();
        LocalSave.Instance.GetGameRunData().BuildList.Update(0, new() { BuildType = 0, Level = 1 });       // everybody's house: a god waits in the first room
        Begin();
    }

    /// <summary>Into the first room.</summary>
    public void Begin()
    {
        GameLogic.Hold.BattleData.SetMode(GameMode.eLevel, BattleSource.eWorld);
        GameLogic.Hold.BattleData.SetRebornCount(2);
        WindowUI.ShowWindow(WindowID.WindowID_Battle);
        Run(3);
    }

    public void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
        {
            Host.Step();
            clock.updateLogic();
        }
    }

    public void Until(string what, Func<bool> reached, float atMost = 30)
    {
        for (float t = 0; t < atMost; t += .1f)
        {
            if (reached()) return;
            Run(.1f);
        }
        Assert.Fail("still waiting for " + what);
    }

    public void Until(WindowID window) => Until(window.ToString(), () => WindowUI.IsWindowOpened(window));
    public void Gone(WindowID window)
    {
        Until(window + " to go", () => !WindowUI.IsWindowOpened(window));
        Run(.3f);       // until it has rolled up, it keeps touches away
    }

    /// <summary>A button by the name of its node; it must be in sight.</summary>
    public void Tap(string name)
    {
        var button = GameObject.FindComponents<Button>().LastOrDefault(b => b.Name == name && b.GameObject.ActiveInHierarchy);
        Assert.True(button is not null, $"there is no {name} to tap");
        Rect rect = button!.RectTransform.Rect;
        Vector3 at = button.Transform.TransformPoint(new(rect.X + rect.Width / 2, rect.Y + rect.Height / 2, 0));
        while (Input.IsDeaf) Run(.05f);
        Host.Point(new(at.X, at.Y), true);
        Run(.05f);
        Host.Point(new(at.X, at.Y), false);
        Run(.1f);
    }

    public static bool IsOpen => GameLogic.Release.Mode.RoomGenerate!.IsDoorOpen();

    /// <summary>Through the upper gate, steered by the stick.</summary>
    public void GoOn()
    {
        int room = GameLogic.Release.Mode.GetCurrentRoomID();
        Hero.SetPosition(new(0, 0, GameLogic.Release.MapCreatorCtrl.height / 2 * GameLogic.RoomScaleZ - 2));
        Host.Point(new(360, 300), true);
        Run(.1f);
        Host.Point(new(360, 420), true);
        Until("the next room", () => GameLogic.Release.Mode.GetCurrentRoomID() > room);
        Host.Point(new(360, 420), false);
        Run(2);
    }

    /// <summary>Everybody falls; then the hero meets who has come.</summary>
    public void Win()
    {
        static EventObjectBase? Somebody() => GameObject.FindComponents<EventObjectBase>().FirstOrDefault(o => o is not ClosedEventCtrl);
        Until("somebody to meet", () =>
        {
            GameLogic.Release.Entity.KillAllMonster();
            return Somebody() is not null;
        });
        Run(1);
        Hero.SetPosition(Somebody()!.Transform.Position);
    }

    /// <summary>Wins the room, and learns the first skill that is offered.</summary>
    public void TakeSkill()
    {
        int known = Hero.GetLearnSkill().Values.Sum();
        Win();
        Until(WindowID.WindowID_GetSkillList);
        Run(2);
        Tap("Button_Click");
        Gone(WindowID.WindowID_GetSkillList);
        Assert.Equal(known + 1, Hero.GetLearnSkill().Values.Sum());      // a new one, or a level more
        Until("open gates", () => IsOpen);
    }

    public void Die()
    {
        Hero.m_EntityData.CurrentHP = 11;       // with 10 he may be saved
        GameLogic.SendHit_Trap(Hero, -Hero.m_EntityData.MaxHP, 0);
    }
}
