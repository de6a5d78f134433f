using System;
using System.Collections.Generic;
using TableTool;

/// <summary>The battle's facade: its state, its random source, and short ways to what every part of it needs.</summary>
public static partial class GameLogic
{
    public const float RoomScaleZ = 1.23f;
    /// <summary>The most gods that a hero can follow in a run.</summary>
    public static int MaxSkillGodNum = 3;

    static int bPauseCount;
    static SelfAttributeData? _SelfAttribute;
    static int BulletID;

    public static EGameState GameState { get; private set; }
    public static bool InGame { get; private set; }

    // ---- a run begins

    static bool asksElite;

    /// <summary>Asks the server for a run through the chapter, or for the one that was interrupted; its answer opens the battle.</summary>
    public static void AskForRun(bool elite, bool goesOn = false)
    {
        asksElite = elite;
        if (!goesOn) LocalSave.Instance.Game_Forget();      // the line may break before the first room
        LocalSave.Instance.base_lg.GamePreStartGame(!goesOn, -1);
    }

    /// <summary>Opens a chapter run or the one that goes on, once the server has agreed to it.</summary>
    public static void PlayBattle_Main(bool modifyKey)
    {
        var waits = LocalSave.Instance.BattleIn_GetIn() ? LocalSave.Instance.mBattleIn : null;
        OpenRun(waits?.activity ?? 0, BattleSource.eWorld, run => run.SetHeroMode(asksElite),
            where: Tell("ChapterName_" + (waits is { stage: > 0 } ? waits.stage : BattleModuleData.StageOf(asksElite))));
    }

    /// <summary>A new run. One that waits is over.</summary>
    public static void BeginRun(int activity, BattleSource source, Action<BattleModuleData>? prepare = null, Action? opened = null, string? where = null)
    {
        LocalSave.Instance.BattleIn_DeInit();
        OpenRun(activity, source, prepare, opened, where);
    }

    /// <summary>Sets out for a feat, through its chapter.</summary>
    public static void BeginFeat(Achieve_Achieve feat, Action? opened = null) => BeginRun(feat.ID, BattleSource.eWorld, null, opened, Tell("ChapterName_" + feat.Stage));

    /// <summary>Every run opens here, behind the curtain. Its window has hero and rooms made, in <see cref="ReleaseModeManager.Init"/>; from there
    /// <see cref="RoomGenerateBase"/> leads it. It ends with its battle, by whichever way: <see cref="ReleaseManager.Release"/>.</summary>
    /// <param name="activity">The challenge or feat that it is for, or 0.</param>
    /// <param name="prepare">Tells the run what it must know before the battle opens.</param>
    /// <param name="where">What the curtain says; the chosen chapter when nothing is told.</param>
    public static void OpenRun(int activity, BattleSource source, Action<BattleModuleData>? prepare = null, Action? opened = null, string? where = null)
    {
        SoundManager.PlayUI(1000003, null);
        WindowUI.ShowLoading(() =>
        {
            if (Self) WindowUI.ShowWindow(WindowID.WindowID_Main);      // out of the run that goes on
            if (InGame) WindowUI.CloseWindow(WindowID.WindowID_Main);       // the hunt ends with its page, and takes its run along
            BattleModuleData run = Hold.NewRun();
            if (activity == 0) run.SetMode(GameMode.eLevel, source);
            else run.Challenge_UpdateMode(activity, source);
            prepare?.Invoke(run);
            WindowUI.ShowWindow(WindowID.WindowID_Battle);
            opened?.Invoke();
        }, () => WindowUI.CloseWindow(WindowID.WindowID_VideoPlay), null, BattleLoadProxy.LoadingType.eFirstBattle,
            LocalModelManager.Instance.Stage_Level_activity.GetBeanById(activity)?.Title ?? where);
    }

    // ---- pause

    public static int bPause { get => bPauseCount; set => bPauseCount = value; }
    public static bool Paused => bPauseCount > 0;
    public static bool PausedDmg => Hold.BattleData.PausedDmg || WindowUI.CoversRun;
    /// <summary>Somebody stands against the hero, or is to come.</summary>
    public static bool IsFight => GameState == EGameState.Gaming && Self && !Self!.GetIsDead() && !RoomGenerateBase.RoomClear();

    /// <summary>Calls nest: every pause needs its own end.</summary>
    public static void SetPause(bool pause)
    {
        bPauseCount = Math.Max(0, bPauseCount + (pause ? 1 : -1));      // a window that paused may close after its battle
        Time.Scale = Paused ? 0 : 1;
    }
    public static void ResetPause() => bPauseCount = 0;

    /// <summary>A plain switch: while it is on, nothing hurts the hero.</summary>
    public static void SetPauseDmg(bool pause) => Hold.BattleData.PausedDmg = pause;

    // ---- state

    public static void SetGameState(EGameState state)
    {
        GameState = state;
        if (state == EGameState.Over) Release.Game.EndGame();
        else if (state == EGameState.Gaming) Release.Game.StartGame();
    }

    public static void SetInGame(bool gaming)
    {
        InGame = gaming;
        GameNode.m_Camera.GameObject.Active = gaming;
        SetLight(gaming);
        if (!gaming) LocalSave.Instance.Game_GameLeaveGame();
    }

    public static void SetLight(bool show)
    {
        Debug.LogFormat("SetLight:{0}", show);
        GameNode.m_Light.Active = show;
    }

    public static GameMode AdventureMode
    {
        get => (GameMode)Preferences.Get("GameLogic.AdventureMode", (int)GameMode.eNone);
        set => Preferences.Set("GameLogic.AdventureMode", (int)value);
    }
    public static int Main_Stage
    {
        get => Preferences.Get("GameLogic.Main_Stage", 0);
        set => Preferences.Set("GameLogic.Main_Stage", value);
    }

    // ---- who holds the battle's services

    /// <summary>Lives as long as the application.</summary>
    public static HoldManager Hold { get; private set; }
    public static void SetHold(HoldManager hold) => Hold = hold;

    /// <summary>Holds what belongs to one battle.</summary>
    public static ReleaseManager Release { get; private set; }
    public static void SetRelease(ReleaseManager release) => Release = release;

    /// <summary>The hero of the running battle.</summary>
    public static EntityHero? Self => Release ? Release.Entity.Self : null;

    public static SelfAttributeData SelfAttribute => _SelfAttribute ??= new();
    public static SelfAttributeData SelfAttributeShow(bool is_ui)
    {
        var sheet = new SelfAttributeData();
        sheet.Init(is_ui);
        return sheet;
    }
    public static SelfAttributeData OtherPlayerAttributeShow(bool is_ui)
    {
        var sheet = new SelfAttributeData();
        sheet.SetIsOtherPlayer(true);
        sheet.Init(is_ui);
        return sheet;
    }

    // ---- random draws; their order is part of how a run plays

    public static XRandom nRandom => Hold.BattleData.Random;

    public static int Random(int min, int max) => nRandom.nextInt(min, max);
    public static float Random(float min, float max) => min == max ? min : min + (max - min) * (nRandom.nextInt(0, 100000) / 100000f);
    public static long Random(long min, long max) => nRandom.nextInt((int)min, (int)max);

    /// <summary>A free place around the entity, or its own.</summary>
    public static void RandomItem(EntityBase entity, int range, out float endx, out float endz)
    {
        List<Vector2Int> free = Release.MapCreatorCtrl.GetRoundEmpty(entity.position, range);
        Vector3 place = free.Count > 0 ? Release.MapCreatorCtrl.GetWorldPosition(free[Random(0, free.Count)]) : entity.position;
        (endx, endz) = (place.X, place.Z);
    }

    // ---- what battles ask

    public static int GetBulletID() => BulletID++;

    /// <summary>Experience as drops: large ones of ten, then single ones.</summary>
    public static List<BattleDropData> GetExpList(int exp)
    {
        var drops = new List<BattleDropData>();
        for (int i = 0; i < exp / 10; i++) drops.Add(new(FoodType.eExp, FoodOneType.eExp02, 0));
        for (int i = 0; i < exp % 10; i++) drops.Add(new(FoodType.eExp, FoodOneType.eExp01, 0));
        return drops;
    }

    /// <summary>The hit points that a monster has in the current room.</summary>
    public static long GetMaxHP(int entityid)
    {
        var attribute = new EntityAttributeBase(entityid);
        foreach (string text in Hold.BattleData.mModeData.GetMonsterTmxAttributes()) attribute.Excute(text);
        return attribute.HPValue.Value;
    }

    public static EElementType GetElement(string? value) => value switch
    {
        "Att_Fire" => EElementType.eFire,
        "Att_Poison" => EElementType.ePoison,
        "Att_Thunder" => EElementType.eThunder,
        "Att_Ice" => EElementType.eIce,
        _ => EElementType.eNone,
    };

    static readonly Dictionary<HitType, AnimationData> mAnimationList = new();

    /// <summary>One of the three curves along which a number floats up.</summary>
    public static Curve GetHPChangerAnimation(HitType type, int curve)
    {
        if (!mAnimationList.TryGetValue(type, out AnimationData? data))
        {
            int first = type == HitType.HeadShot ? 100017 : type == HitType.Crit ? 100016 : 100013;
            mAnimationList[type] = data = new(first, 100014, 100015);
        }
        return data.curves[curve];
    }

    sealed class AnimationData(params int[] ids)
    {
        public readonly Curve[] curves = Array.ConvertAll(ids, id => LocalModelManager.Instance.Curve_curve.GetCurve(id));
    }
}

public enum EGameState { Main, Gaming, Pause, Over }
