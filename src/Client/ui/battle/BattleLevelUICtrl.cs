using System;
using Jix.Util;
using TableTool;

/// <summary>The display of a run: what was gathered, how far it is, the bosses, and the buttons that stop it or open other doors.</summary>
public partial class BattleLevelUICtrl : MediatorCtrlBase
{
    const int mspecialID = 1000909;     // whoever has learned it never reloads
    const int Reloading = 102;
    /// <summary>Whoever has one of these talents finds keys of destiny.</summary>
    static readonly int[] keyTalents = [116, 119, 121];
    const float BelowCurrencies = -72, GameOverDelay = 1;

    public ButtonCtrl Button_Pause;
    public ButtonCtrl SkillBtn;
    public Image SkillIcon, Image_Gold, mDestinyKeyIcon;
    public Text SkillNum, mDestinyKeyNum, layerText;
    public BattleBossHPCtrl mHPCtrl;
    public BattleSignCtrl Sign;
    public BattleGoldCtrl mGoldCtrl;
    public BattleExpCtrl mExpCtrl;
    public BattleLevelAchieveCtrl mAchieveCtrl;
    public GameObject challenge_parent;
    /// <summary>What hangs from the upper edge; it makes room for the currencies.</summary>
    public RectTransform Top;

    /// <summary>Whoever goes on with a run first looks around: the fight waits for his touch.</summary>
    bool waits;
    Tween? seq_gameover;
    readonly SequencePool mSequencePool = new();
    BattleLevelWaveCtrl? mLevelWaveCtrl;

    static EntityHero? Hero => GameLogic.Self;
    static MapCreator Map => GameLogic.Release.MapCreatorCtrl;
    static LocalSave.BattleInBase Memory => GameLogic.Hold.BattleData.Memory;

    protected override void OnInit()
    {
        Button_Pause.onClick = () => Rest(0);
        SkillBtn.onClick = () => { if (Hero) Hero.m_AttackCtrl.ReLoadedButtet(); };
        RefrsehBtn.onClick = AskForOtherRoom;
        CursesItem.GameObject.Active = GodIconItem.Active = false;
    }

    // ---- a run begins and ends with it

    protected override void OnOpen()
    {
        var run = GameLogic.Hold.BattleData;
        SdkManager.send_event_game_start(BattleSource.eWorld, run.Level_CurrentStage);
        mAchieveCtrl.Show(run.Challenge_ismainchallenge());
        Group(mDestinyKeyNum).Active = System.Array.Exists(keyTalents, LocalSave.Instance.TalentDataList.ContainsKey);
        mGoldCtrl.GameObject.Active = true;
        mExpCtrl.Show(run.IsHeroMode());
        Top.AnchoredPosition = default;
        ShowPause();
        GameLogic.Release.Mode.OnGotoNextRoom += OnGotoNextRoom;
        CameraControlM.Instance.PlayStartAnimate();
        mHPCtrl.Init();
        mHPCtrl.OnName = Sign.Show;
        Sign.Show("");
        UpdateDestinyKey();
        UpdateGold();
        mGoldCtrl.SetAddGold(0);
        mHPCtrl.Show(false);
        if (run.GetBossHPPercent() is > 0 and var life) mHPCtrl.OnUpdate("HP", life);      // he was there first
        UpdateLayer();
        GameLogic.ResetPause();
        GameLogic.SetGameState(EGameState.Gaming);
        waits = GameLogic.Release.Mode.RoomGenerate is { IsResumed: true } && GameLogic.IsFight;
        if (waits)
        {
            GameLogic.SetPause(true);
            GameLogic.Hold.Guide.Waits();
        }
        OpenBullets();
        updateCursesNum();
        OpenRefresh();
        UpdateGodList();
        mDestinyKeyIcon.Sprite = SpriteManager.GetUICommon("Currency_Key");
        GameTools.DestroyChildren(challenge_parent.Transform);
        if (run.Challenge_IsListed) challenge_init();
        AdventureTaskUICtrl.TryShow(challenge_parent.Transform);
    }

    protected override void OnClose()
    {
        mHPCtrl.DeInit();
        mExpCtrl.DeInit();
        CInstance<AdventureTaskMgr>.Instance.DeInit();
        seq_gameover?.Kill();
        CloseRows();
        mSequencePool.Clear();
        IsPlaying = IsPlaying2 = false;
        CloseRefresh();
        GameLogic.Release.Mode.OnGotoNextRoom -= OnGotoNextRoom;
        GameLogic.SetGameState(EGameState.Over);
        GameLogic.Release.Release();
        if (mLevelWaveCtrl)
        {
            mLevelWaveCtrl.Deinit();
            mLevelWaveCtrl.GameObject.Destroy();
        }
        mLevelWaveCtrl = null;
    }

    void OnGotoNextRoom(RoomGenerateBase.Room room)
    {
        ShowPause();
        UpdateLayer();
    }

    void ShowPause() => Button_Pause.GameObject.Active = true;

    /// <summary>Opens the pause, unless the run is over and only its result is still to come.</summary>
    /// <param name="god">Whose cards come first there; 0 for none.</param>
    static void Rest(int god)
    {
        if (WindowUI.CoversRun) return;
        PauseUICtrl.God = god;
        WindowUI.ShowWindow(WindowID.WindowID_Pause);
    }

    protected override void Update()
    {
        if (waits && Input.Touches.Count > 0 && !WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad))
        {
            waits = false;
            GameLogic.SetPause(false);
            WindowUI.CloseWindow(WindowID.WindowID_GuideChat);
        }
        float goal = CurrencyUICtrl.Current ? BelowCurrencies : 0, y = Top.AnchoredPosition.Y;
        if (y != goal) Top.AnchoredPosition = new(0, MathF.Abs(goal - y) < 1 ? goal : y + (goal - y) * .2f);
        for (int i = 0; i < Top.ChildCount; i++)
        {
            var part = Top.GetChild(i);
            var place = ((RectTransform)part).RectIn(RectTransform);
            bool hero = Hero && Behind(place, Hero);
            // a boss is larger than the bar with his life
            Fade(part.GameObject, hero || SomebodyBehind(place, part == mHPCtrl.Transform ? EntityType.Boss : EntityType.Invalid), hero ? .3f : .45f);
        }
        var stick = GameLogic.Release.Mode.GetMoveJoy();
        if (stick) Fade(stick, SomebodyBehindStick());
    }

    /// <summary>One sees through what would hide a fighter, and reads it all the same, unless it hides the hero.</summary>
    static void Fade(GameObject part, bool hides, float thin = .3f)
    {
        var group = part.GetOrAdd<CanvasGroup>();
        float alpha = hides ? thin : 1;
        if (group.Alpha != alpha) group.Alpha = MathF.Abs(alpha - group.Alpha) < .05f ? alpha : group.Alpha + (alpha - group.Alpha) * .15f;
    }

    /// <summary>In tall rooms the lower edge lies behind the stick.</summary>
    static bool SomebodyBehindStick()
    {
        const float Wide = 170, Top = -370;
        foreach (var one in GameLogic.Release.Entity.GetEntities())
            if (!one.GetIsDead() && Utils.WorldToUIPoint(one.position) is var at && at.Y < Top && MathF.Abs(at.X) < Wide) return true;
        return false;
    }

    /// <summary>Whether it stands there, or its life does.</summary>
    static bool Behind(Rect place, EntityBase one)
    {
        const float Wide = 55, Life = 40;
        if (!one.m_Body || one.GetIsDead()) return false;
        Vector2 head = one.m_Body.GetTopPoint(one.position);
        float foot = Utils.WorldToUIPoint(one.position).Y;
        return place.Cut(new(head.X - Wide, foot, 2 * Wide, head.Y + Life - foot)) is { Width: > 0, Height: > 0 };
    }
    static bool SomebodyBehind(Rect place, EntityType except)
    {
        foreach (var one in GameLogic.Release.Entity.GetEntities()) if (one.Type != except && Behind(place, one)) return true;
        return false;
    }

    public override void OnHandleNotification(Notification notification)
    {
        object? body = notification.Body;
        switch (notification.Name)
        {
            case BATTLE_LEVEL_UP:
                SoundManager.PlayUI(5000007);
                OpenLevelUpUI();
                break;
            case BATTLE_EXP_UP: mExpCtrl.ExpUP((ProgressAniManager)body!); break;
            case BATTLE_CHOOSESKILL_TO_BATTLE_CLOSE: OnCloseLevelUpUI(); break;
            case BATTLE_GAMEOVER:
                LocalSave.Instance.GameEndTime = (int)ClientNet.Common.Base.TimeAPI.GetTime();
                WindowUI.Announce(WindowID.WindowID_GameOver);
                seq_gameover?.Kill();
                seq_gameover = new Tween().Wait(GameOverDelay).Call(() => WindowUI.ShowWindow(WindowID.WindowID_GameOver));
                break;
            case BATTLE_UI_BOSSHP_UPDATE:
                mHPCtrl.OnUpdate(notification.Type, body!);
                PlaceWave();
                break;
            case BATTLE_ROOM_TYPE:
                if (body is not RoomGenerateBase.RoomType.eBoss) mHPCtrl.Show(false);
                UpdateLayer();
                break;
            case BATTLE_GET_GOLD: ShowGain(); break;
            case BATTLE_GET_DESTINY_KEY:
                UpdateDestinyKey();
                if (mRoomIndex >= 0) ShowRefresh(mRoomIndex);
                break;
            case BattleRefreshDoor_OnCall: OtherRoom(); break;
            case Currency_BattleKey:
                if (body is true) WindowUI.ShowCurrency(WindowID.WindowID_CurrencyBattleKey);
                else WindowUI.CloseCurrency();
                break;
            case BattlePauseBtn_Show_OnCall: Button_Pause.GameObject.Active = false; break;
            case BattleUI_level_wave_update:
                init_level_wave().SetInfo((BattleLevelWaveData)body!);
                PlaceWave();
                break;
            case BATTLE_LEARN_WIZARD_SKILL: UpdateGodList(); break;
            case Update_Wizard_Skill:
                updateCursesNum();
                UpdateGodList();
                break;
            case BATTLE_CHOOSESKILL_SKILL_CHOOSE:
                if (body is mspecialID) ShowBullets(0, 0, 0);
                UpdateGodList();
                break;
        }
    }

    protected override void OnLanguageChange() => RefrsehText.Value = Tell("重置");

    /// <summary>Where gold flies to.</summary>
    public override object? OnGetEvent(string eventName) => eventName == BattleModuleMediator.Event_GetGoldPosition ? Image_Gold.Transform.Position : null;

    // ---- level-ups are celebrated one after the other

    public void OpenLevelUpUI()
    {
        if (!Hero || Memory.levelups < 1 || WindowUI.IsWindowOpened(WindowID.WindowID_ChooseSkill)) return;
        Hero.LevelUp();
        Mvc.RemoveProxy(nameof(ChooseSkillProxy));
        WindowUI.ShowWindow(WindowID.WindowID_ChooseSkill, new ChooseSkillProxy(new() { type = ChooseSkillProxy.ChooseSkillType.eLevel }));
    }
    public void OnCloseLevelUpUI()
    {
        const float Pause = .3f;        // the window that closes cannot open
        Memory.levelups = Math.Max(Memory.levelups - 1, 0);
        mSequencePool.Get().Wait(Pause).Call(OpenLevelUpUI);
    }

    // ---- counters

    static GameObject Group(Component part) => part.Transform.Parent!.GameObject;

    void UpdateDestinyKey() => mDestinyKeyNum.Value = LocalSave.Instance.UserInfo_GetDestinyKey().ToString();
    void UpdateGold() => mGoldCtrl.SetGold((long)LocalSave.Instance.UserInfo_GetOblationGold());
    void UpdateLayer()
    {
        int room = Map.lastRoomID >= 1 ? Map.lastRoomID : Map.RoomID;
        // the lessons are the first rooms of the first chapter
        int last = LocalModelManager.Instance.Stage_Level_stagechapter.GetCurrentMaxLevel(Map.StagetID == GameLogic.Hold.Guide.FirstStageID ? 1 : Map.StagetID);
        Group(layerText).Active = last > 0 && room > 0;
        layerText.Value = $"{room}/{last}";
    }

    /// <summary>Only one kind of weapon runs empty.</summary>
    void OpenBullets()
    {
        if (Hero) Hero.OnChangeBulletNumAction = ShowBullets;
        bool reloads = LocalSave.Instance.GetWeaponType() == Reloading;
        Group(SkillBtn).Active = reloads;
        if (reloads && Hero) ShowBullets(Hero.m_EntityData.CurrentBulletNum, Hero.m_EntityData.MaxBulletNum, 0);
    }
    void ShowBullets(long current, long max, long many)
    {
        bool endless = Hero && Hero.mLearnSkillList.ContainsKey(mspecialID);
        SkillNum.Value = endless ? "∞" : $"{current}/{max}";
        SkillNum.Size = endless ? 80 : 40;
    }

    BattleLevelWaveCtrl init_level_wave()
    {
        if (mLevelWaveCtrl) return mLevelWaveCtrl!;
        var made = ResourceManager.Load<GameObject>("UIPanel/BattleUI/waveparent")!.Instantiate();
        GameTools.SetParentNormal(made, Top);
        mLevelWaveCtrl = made.GetComponent<BattleLevelWaveCtrl>()!;
        mLevelWaveCtrl.SetActive(false);
        return mLevelWaveCtrl;
    }

    /// <summary>Below the bar of a boss, and then below a feat or a task as well.</summary>
    void PlaceWave()
    {
        const float Usual = -118, Lower = -186, Lowest = -222;
        float y = !mHPCtrl.IsShow() ? Usual : mAchieveCtrl.child.Active || challenge_parent.Transform.ChildCount > 0 ? Lowest : Lower;
        if (mLevelWaveCtrl) mLevelWaveCtrl.GameObject.RectTransform.AnchoredPosition = new(0, y);
    }

    /// <summary>A challenge shows its clock and its goal instead of what is gathered.</summary>
    public void challenge_init()
    {
        Group(mDestinyKeyNum).Active = false;
        mGoldCtrl.GameObject.Active = false;
        var run = GameLogic.Hold.BattleData;
        string panel = "UIPanel/BattleUI/challenge/challenge" + run.Challenge_ModeID;
        if (!Resources.HasTemplate(panel)) return;
        var made = ResourceManager.Load<GameObject>(panel)!.Instantiate();
        GameTools.SetParentNormal(made, challenge_parent.Transform);
        run.Challenge_SetUIParent(made.Transform);
    }
}
