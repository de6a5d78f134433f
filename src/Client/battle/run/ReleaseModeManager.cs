using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>Sets up a run: hero, joystick and the room generator of its mode, and takes the way back to that generator.</summary>
public sealed class ReleaseModeManager
{
    GameMode mMode;
    readonly DeadGoodMgr mDeadGoodMgr = new();
    Transform? goodsParent;
    GameObject? MoveJoy;
    float mStartTime;
    bool isInit;

    /// <summary>The run has come to its next room.</summary>
    public Action<RoomGenerateBase.Room>? OnGotoNextRoom;

    public RoomGenerateBase? RoomGenerate { get; private set; }
    public GameMode GetMode() => mMode;
    public GameObject? GetMoveJoy() => MoveJoy;
    public int GetCurrentRoomID() => RoomGenerate?.GetCurrentRoomID() ?? 0;
    public void SetGoodsParent(Transform parent) => goodsParent = parent;
    public void EnterDoor(string doorName) => RoomGenerate?.EnterDoor(doorName);
    public void PlayerDead() => RoomGenerate?.PlayerDead();

    /// <summary>Once a battle; opening the battle window again changes nothing.</summary>
    public void Init()
    {
        if (isInit) return;
        isInit = true;
        Debug.Log("ReleaseModeManager->Init");
        GameLogic.SetInGame(true);
        Updater.GetUpdater().Init();
        LocalSave.Instance.BattleIn_Init();
        GameLogic.Hold.BattleDataReset();
        GameLogic.SelfAttribute.ClearBattle();
        OnGotoNextRoom += OnGotoNextRoomEvent;
        OnGotoNextRoom += SkillAloneAttrGoodBase.OnGotoNextRoom;
        SkillAloneAttrGoodBase.InitData();
        mStartTime = Updater.unscaleAliveTime;
        mMode = GameLogic.Hold.BattleData.GetMode();
        mDeadGoodMgr.Init();
        CreatePlayer();
        LocalSave.Instance.BattleIn_Restore();
        CreateJoy();
        SwitchMode();
        startdrop();
    }

    public void DeInit()
    {
        SkillAloneAttrGoodBase.DeInitData();
        OnGotoNextRoom -= OnGotoNextRoomEvent;
        mDeadGoodMgr.DeInit();
        RoomGenerate?.DeInit();
        RoomGenerate = null;
        isInit = LocalSave.Instance.IsGuideGame = false;        // who comes next may have learned it all
    }

    void CreatePlayer()
    {
        GameObject o = Resources.Load<GameObject>("Game/Player/PlayerNode")!.Instantiate(GameNode.m_Battle.Transform);
        GameLogic.SelfAttribute.Init(false);
        EntityHero hero = o.GetOrAdd<EntityHero>();
        hero.Init(1001, 1);
        hero.SetPosition(new(0, 1000, 0));
        GameLogic.SelfAttribute.InitBabies();
        GameLogic.SelfAttribute.InitCardSkill();
        if (LocalSave.Instance.Equip_GetSuperSkill() is > 0 and var super) hero.InitSuperSkill(super);
        CameraControlM.Instance.ResetCameraPosition();
    }

    void CreateJoy()
    {
        MoveJoy = Resources.Load<GameObject>("Game/UI/MoveJoy")!.Instantiate(GameNode.m_Joy);
        MoveJoy.Transform.LocalPosition = Vector3.Zero;
        MoveJoy.Transform.LocalScale = Vector3.One;
        GameLogic.Release.Game.ShowJoy(true);
    }

    /// <summary>Lets the hero fall into the room.</summary>
    public void startdrop()
    {
        var drop = new HeroDropCtrl();
        drop.Init();
        drop.StartDrop();
    }

    void SwitchMode()
    {
        bool guide = GameLogic.Hold.Guide.GetNeedGuide();
        LocalSave.Instance.IsGuideGame = guide;
        if (guide)
        {
            LocalModelManager.Instance.Level_monsterMain.ClearCurrentList();
            RoomGenerate = new RoomGenerateLevelGuide();
        }
        else SwitchModeNotGuide();
        StartRooms(false);
        RoomGenerate?.SetGuideEndAction(GuideEndAction);
    }

    void SwitchModeNotGuide()
    {
        RoomGenerate = mMode switch
        {
            GameMode.eLevel => new RoomGenerateLevel(),
            GameMode.eGold1 => new RoomGenerateGold1(),
            GameMode.eChest1 => new RoomGenerateChest1(),
            GameMode.eChallenge101 or GameMode.eBombGrid => new RoomGenerateChallenge101(),
            GameMode.eChallenge102 => new RoomGenerateChallenge102(),
            GameMode.eChallenge103 => new RoomGenerateChallenge103(),
            GameMode.eChallenge104 => new RoomGenerateChallenge104(),
            GameMode.eBombDodge => new RoomGenerateBombDodge(),
            GameMode.eFlyDodge => new RoomGenerateFlyDodge(),
            GameMode.eMatchDefenceTime => new RoomGenerateMatchDefenceTime(),
            _ => null,
        };
        if (RoomGenerate == null)
            SdkManager.Bugly_Report("ReleaseModeManager",
                Utils.FormatString("SwitchModeNotGuide In {0} the GameNode.{1} is not achieve!", nameof(ReleaseModeManager), mMode));
        if (mMode == GameMode.eBombDodge) GameLogic.Self!.SetCollidersScale(0.7f);
    }

    void StartRooms(bool isEndGuide)
    {
        if (RoomGenerate == null) return;
        RoomGenerate.Init();
        RoomGenerate.StartGame(isEndGuide);
    }

    /// <summary>The tutorial has ended: the same battle goes on in its own mode, behind the door the hero took.</summary>
    void GuideEndAction()
    {
        RoomGenerate?.DeInit();
        LocalSave.Instance.IsGuideGame = false;
        SwitchModeNotGuide();
        StartRooms(true);
        EnterDoor(GameLogic.Self!.mEndGuideDoor);
    }

    /// <summary>Scatters drops in the room.</summary>
    public void CreateGoods(Vector3 position, List<BattleDropData> goodslist, int radius)
    {
        new Tween().Wait(.18f).Call(() => SoundManager.PlayAtPos(5000009, position, null));      // after the burst
        mDeadGoodMgr.StartDrop(position, goodslist, radius, goodsParent);
    }

    void OnGotoNextRoomEvent(RoomGenerateBase.Room room)
    {
        GameLogic.Release.MapEffect.MapCache();
        mDeadGoodMgr.DeInit();
    }
}
