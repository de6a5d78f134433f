using System;
using System.Collections.Generic;
using System.Linq;
using ClientNet.Common.Base;
using Jix.Util;
using TableTool;

/// <summary>
/// Leads a run from room to room. In the order in which it happens: here the run begins and comes into a room; in Doors the room
/// is won and left, or the run ends; Rooms draws what there is. Every game mode has its own kind, which overrides what differs.
/// </summary>
public abstract partial class RoomGenerateBase
{
    const int FirstRoomTmx = 11001, EmptyRoomTmx = 11001;

    Action? mGuidEndAction;
    readonly Dictionary<int, Room> roomList = new();
    readonly SequencePool mSequencePool = new();
    int _currentRoomID;
    float mCurrentRoomTime;
    GameObject? currentMap, mRanCloseEffect;
    Tween? ready;
    bool isUsekey, isInitMap;

    /// <summary>What comes after what in a room. What is done already, Here remembers for who comes back.</summary>
    enum Stage { Fight, Event, Doors }
    Stage stage;
    /// <summary>The fight is over, though the doors may wait for the room's event.</summary>
    bool doorIsOpen => stage > Stage.Fight;
    /// <summary>The last room whose doors have opened. Whoever is at the wizard's has come through one.</summary>
    int opendoorIndex => stage == Stage.Doors || IsEnterWizard ? currentRoomID : currentRoomID - 1;

    /// <summary>The hero is in the wizard's side room.</summary>
    public bool IsEnterWizard => Memory.side != null;

    /// <summary>The run goes on where it was interrupted.</summary>
    public bool IsResumed { get; private set; }

    /// <summary>The number of the last room.</summary>
    protected int maxRoomID;
    protected int currentStageID, week_id;
    protected RoomControlBase? roomCtrl;

    /// <summary>Runs when the slow motion after the last monster's death ends.</summary>
    public Action? OnCreateEventOnCall;

    protected static MapCreator Map => GameLogic.Release.MapCreatorCtrl;
    protected static EntityHero? Hero => GameLogic.Self;
    protected static BattleModuleData Run => GameLogic.Hold.BattleData;
    /// <summary>What the run remembers, and the room in which the hero stands.</summary>
    protected static LocalSave.BattleInBase Memory => Run.Memory;
    static LocalSave.RoomIn Here => Memory.Here;

    protected int currentRoomID
    {
        get => _currentRoomID;
        set
        {
            _currentRoomID = value;
            Run.BossHPClear();
        }
    }

    // ---- the run begins

    public void Init()
    {
        mCurrentRoomTime = Updater.AliveTime;
        OnInit();
    }

    /// <summary>One that was interrupted goes on with what it remembers; another remembers nothing yet.</summary>
    /// <param name="isEndGuide">The lessons lead on into the chapter.</param>
    public void StartGame(bool isEndGuide)
    {
        GameLogic.nRandom.setSeed(TimeAPI.GetTime());
        Debug.Log("StartGame");
        IsResumed = LocalSave.Instance.BattleIn_GetIn();
        bool begins = !IsResumed && !isEndGuide;
        roomList.Clear();
        Rows.ClearRanList();
        week_id = LocalSave.Instance.GetGameRunData()?.GetCurWeeks(LocalSave.Instance.GetRunIsElite()) ?? 0;
        currentStageID = OnGetStageID();
        currentRoomID = IsResumed ? Memory.RoomID : isEndGuide ? 2 : OnGetFirstRoomID();
        isUsekey = begins;
        isInitMap = !isEndGuide;
        if (IsResumed)
        {
            LocalSave.Instance.InitPreRewardData(LocalSave.Instance.GetGameRunData().PreRewardData);
            if (Memory.side is { } side) Map.WizardChildID = side.child;
            (Here.again, Here.gainedagain) = (Here.exp, Math.Max(Here.gained, 0));
        }
        else
        {
            GameLogic.SelfAttribute.InitTalent();
            GameLogic.SelfAttribute.InitCardPrivilege();
        }
        OnBattleDataReborn();
        if (begins) LocalSave.Instance.Game_Forget();
        AddRoom(currentRoomID, IsResumed ? Memory.TmxID : OnGetFirstRoomTMX());
        if (IsEnterWizard) RandomWizardRoom(Map.WizardChildID);
        if (IsResumed) Run.SetLayer(Here.won && IsBossMap() ? currentRoomID : Math.Max(currentRoomID - 1, 0));
        else UpdateBattleIn();
        if (begins)
        {
            Hero!.NowSkillType = -1;
            AddFirstSkill();
        }
        maxRoomID = Run.mModeData.GetMaxLayer();
        if (!isEndGuide) Run.SetGameTime(Memory.seconds);
        OnStartGame();
        GotoNextDoor("", IsEnterWizard);
        OnStartGameEnd();
    }

    static void OnBattleDataReborn() => Run.SetRebornCount(
        Run.GetMode() == GameMode.eLevel ? GameConfig.GetRebornCount() - Memory.reborn_ui_count : 0);

    /// <summary>Who comes back stands in his room again: what was open when the game ended opens.</summary>
    public void TakeUp()
    {
        if (Memory is { hp: 0, maxhp: > 0 }) Hero!.LieDown();
        if (Memory.levelups > 0) Mvc.Send(BATTLE_LEVEL_UP);
        if (Here.found > 0) Map.ShowDropSkill(Here.found);
        if (Here.owed == 0) return;
        Hero!.NowSkillType = Here.owed;
        WindowUI.ShowWindow(WindowID.WindowID_GetSkillList);
    }

    /// <summary>Writes where the run is, so that it can be resumed.</summary>
    public void UpdateBattleIn()
    {
        if (!roomList.TryGetValue(currentRoomID, out Room? room)) return;
        LocalSave save = LocalSave.Instance;
        save.BattleIn_UpdateRoomID(currentRoomID);
        save.BattleIn_SmallRoomBegin();
        save.BattleIn_UpdateTmxID(room.TMXID);
        save.BattleIn_UpdateResourcesID(room.ResourcesID);
        save.BattleIn_UpdateKills();
        save.BattleIn_SetHaveBattle(Run.CanGoOn);
        save.BattleIn_UpdateHP(Hero!.m_EntityData.CurrentHP);
        save.BattleIn_UpdateMaxHP(Hero.m_EntityData.MaxHP);
        save.BattleIn_UpdateExp(Hero.m_EntityData.GetCurrentExp());
        save.BattleIn_UpdateLevel(Hero.m_EntityData.GetLevel());
    }

    // ---- into a room

    /// <summary>Builds the room that the run is in. Whatever fails is logged, and the room still opens.</summary>
    public void GotoNextDoor(string doorName, bool isWizard)
    {
        int key = isWizard ? Map.WizardChildID : currentRoomID;
        bool special = false;
        try
        {
            BuildRoom(key, doorName, isWizard);
            special = Map.IsSpecialRoom() || Here.won;
        }
        catch (Exception e)
        {
            Debug.LogException(e);
        }
        ready?.Kill();
        seenEmpty = false;
        ready = After(special ? 0.5f : 2, RoomReady);
        try
        {
            if (currentRoomID > 0) LeaveLastRoomBehind(key);
        }
        catch (Exception e)
        {
            Debug.LogException(e);
        }
        Mvc.Send(BATTLE_ON_MAPLOADED);
    }

    void BuildRoom(int key, string doorName, bool isWizard)
    {
        RandomNextRoom();
        Room room = roomList[key];
        room.Init();
        if (isWizard) Hero!.SetPosition(new(0, 0, room.playery));
        else if (key > 0) SetSelfPosition(room, doorName);

        currentMap = CreateMapObject(room.ResourcesID);
        currentMap.Name += $"_{key}_{room.ResourcesID}_{room.TMXID}_w{room.RoomWidth}_h{room.RoomHeight}";
        currentMap.Transform.Position = Vector3.Zero;
        currentMap.Transform.LocalScale = new(1, 1, GameLogic.RoomScaleZ);
        roomCtrl = currentMap.GetComponent<RoomControlBase>()!;
        GameLogic.Release.Mode.SetGoodsParent(roomCtrl.GetGoodsDropParent()!);
        GameLogic.Release.Bullet.BulletCleanUp();
        Map.CreateMap(new()
        {
            room = room, roomctrl = roomCtrl, stageid = currentStageID, roomid = key, week_id = week_id, resourcesid = room.ResourcesID,
            tmxid = room.TMXID, isuseKey = isUsekey, isInitMap = isInitMap,
            canMirror = Run.GetMode() == GameMode.eLevel && !GameLogic.Hold.Guide.GetNeedGuide(),
        });
        if (doorName is "leftdoor" or "rightdoor") StandBack();
        roomCtrl.Init(new RoomControlBase.Mode_LevelData { room = room, nextroom = roomList.GetValueOrDefault(key + 1) });
        Hero!.SetAbsorb(false);
    }

    /// <summary>Rooms are drawn for whoever comes from below: nobody waits right behind a side gate.</summary>
    static void StandBack()
    {
        const int Near = 6;
        var all = GameLogic.Release.Entity.GetEntities();
        foreach (EntityBase one in all)
        {
            if (one.IsBoos || Vector3.Distance(one.position, Hero!.position) >= Near) continue;
            if (Map.GetRoundSideEmpty(Map.GetFindPathRect(), Hero.position, Near) is not { Count: > 0 } cells) return;
            one.SetPosition(cells.ConvertAll(Map.GetWorldPosition).MinBy(at => (IsTaken(at), Vector3.Distance(at, one.position))));

            bool IsTaken(Vector3 at) => all.Exists(other => other != one && Vector3.Distance(other.position, at) < 1);
        }
    }

    /// <summary>Puts the hero just inside the edge across from the door it took.</summary>
    static void SetSelfPosition(Room room, string doorName)
    {
        switch (doorName)
        {
            case "" or "door": Hero!.SetPosition(new(0, 0, room.playery + room.offset)); break;
            case "leftdoor": Hero!.SetPosition(new(-room.playerx - room.offset, 0, 0)); break;
            case "rightdoor": Hero!.SetPosition(new(room.playerx + room.offset, 0, 0)); break;
        }
    }

    void LeaveLastRoomBehind(int key)
    {
        GameConfig.MapGood.Init();
        Room room = roomList[key];
        if (room.IsBossRoom && Hero) Hero.OnInBossRoom?.Invoke();
        GameLogic.Release.Mode.OnGotoNextRoom?.Invoke(room);
        Hero!.OnGotoNextRoom();
        GameLogic.Release.Bullet.CacheAll();
        GameLogic.Release.PlayerBullet.CacheAll();
        GameLogic.Release.MapEffect.Clear();
        CameraControlM.Instance.ResetCameraPosition();
        Hero.SetAbsorbRangeMax(false);
        GameLogic.Hold.PreLoad(key);
        ResourceManager.UnloadUnused();
    }

    /// <summary>A room without monsters opens by itself. The others open with the death of the last one.</summary>
    void RoomReady()
    {
        if (!Hero) return;
        if (!Map.gotonextdoor_canopen())
        {
            ready = mSequencePool.Get().Wait(1).Call(Watch).Loop();
            return;
        }
        Hero.SetAbsorb(true);
        if (doorIsOpen) return;
        stage = Stage.Event;
        if (IsEnterWizard) OpenWizard(!Here.won);
        else if (Here.won && IsBossMap()) ShowWayHome(0);
        else
        {
            float delay = Here.won && !Here.open ? GatesOpenIn : 0;
            CreateProxy(delay);
            if (Here.met) OpenBeside();
            if (!Map.TryCreateEvents()) OpenDoorDelay(delay);
        }
    }

    /// <summary>A monster that could not be made, that left alive, or that died without a trace must not keep the doors shut.
    /// Empty at two looks in a row, a room is won.</summary>
    void Watch()
    {
        if (doorIsOpen) ready?.Kill();
        else if (!Hero || Hero.GetIsDead() || !CanOpenDoor()) seenEmpty = false;
        else if (!seenEmpty) seenEmpty = true;
        else
        {
            Debug.LogWarning($"room {currentRoomID} is empty, and nobody has died last");
            CheckOpenDoor();
            OnCreateEventOnCall?.Invoke();
        }
    }
    bool seenEmpty;

    // ---- what the modes fill in

    protected virtual void OnInit() { }
    protected virtual void OnDeInit() { }
    public virtual bool IsLastRoom() => true;
    public virtual void PlayerDead() { }
    protected virtual void OnStartGame() { }
    protected virtual int OnGetStageID() => Run.Level_CurrentStage;
    protected virtual int OnGetFirstRoomID() => 0;
    /// <summary>Whether one waits for the hero before the first fight.</summary>
    protected virtual bool HasGods => true;
    protected virtual int OnGetFirstRoomTMX() => FirstRoomTmx;
    protected virtual void OnStartGameEnd() { }
    /// <summary>The run asks the room's builder instead.</summary>
    protected virtual bool gotonextdoor_canopen() => GameLogic.Release.Entity.GetActiveEntityCount() == 0;
    protected virtual void OnEnterDoorBefore() { }
    protected virtual void OnEnterDoorAfter() { }
    protected virtual int OnGetTmxID(int roomid) => 0;
    protected virtual bool CanOpenDoor() => RoomClear();
    /// <summary>Nobody is left, and nobody is to come.</summary>
    public static bool RoomClear() =>
        GameLogic.Release.Entity.GetActiveEntityCount() == 0 && LocalModelManager.Instance.Level_monsterMain.GetRanCount() == 0 && Map.BornCount == 0;
    /// <summary>In a room of waves: whether all have come and are beaten. The next one may come now.</summary>
    protected static bool WavesOver() => !Map.IsWaveRoom() || Map.waveroom_is_clear();
    protected virtual void OnOpenDoor()
    {
        Debug.LogFormat("OnOpenDoor currentRoomID:{0}", currentRoomID);
        GameLogic.Hold.Guide.LoadGuideObj();
    }
    protected virtual void OnEventClose(EventCloseTransfer data) { }
    protected virtual void OnMonsterDead(EntityBase entity) { }
    protected virtual void OnPlayerHitted(long changehp) { }
    /// <summary>Somebody outside tells by name what has happened, or asks.</summary>
    protected virtual void OnReceiveEvent(string eventName, object? data) { }
    protected virtual object? OnGetEvent(string eventName, object? data) => null;
    /// <summary>Any other name is a mistake.</summary>
    protected void Expect(string eventName, params string[] known)
    {
        if (!known.Contains(eventName)) throw new InvalidOperationException(Utils.FormatString("{0}.OnReceiveEvent Receive [{1}] is not expected!", GetType().Name, eventName));
    }

    // ---- what others call

    public void MonsterDead(EntityBase entity) => OnMonsterDead(entity);
    public void EventClose(EventCloseTransfer data)
    {
        if (Here.open && data.windowid is WindowID.WindowID_EventAngel or WindowID.WindowID_EventDemon) Here.halfboss = false;
        OnEventClose(data);
    }
    public void SendEvent(string eventName, object? data = null) => OnReceiveEvent(eventName, data);
    public object? GetEvent(string eventName, object? data = null) => OnGetEvent(eventName, data);
    public void SetGuideEndAction(Action action) => mGuidEndAction = action;
    protected void GuideEnd() => mGuidEndAction?.Invoke();

    public int GetCurrentRoomID() => currentRoomID;
    public void SetCurrentRoomID(int roomid)
    {
        if (roomid > 0 && roomid < maxRoomID) currentRoomID = roomid;
    }
    public float GetCurrentRoomTime() => mCurrentRoomTime;
    /// <summary>A player who moves at once is not waiting for anything.</summary>
    public void PlayerMove()
    {
        if (Updater.AliveTime - mCurrentRoomTime < 1) mCurrentRoomTime -= 1;
    }
    /// <summary>Every hit makes the demon less likely to come.</summary>
    public void PlayerHitted(long changehp)
    {
        if (changehp < 0)
        {
            Here.demon = Math.Max(Here.demon - GameConfig.GetDemonPerHit(), GameConfig.GetDemonMin());
            GameLogic.Hold.Guide.Wounded();
        }
        OnPlayerHitted(changehp);
    }
    public bool IsDoorOpen() => roomCtrl && roomCtrl.IsDoorOpen();
    public bool IsBossMap() => roomList.TryGetValue(currentRoomID, out Room? room) && room.IsBossRoom;
    public void SetAbsorb()
    {
        if (Hero) Hero.SetAbsorb(true);
    }
    public void AddGuildToMap(GameObject o) => GameTools.SetParentNormal(o, roomCtrl!.GetGoodsDropParent());
    public void Clear() { }

    /// <summary>A delay that ends with the generator.</summary>
    protected Tween After(float seconds, Action action) => mSequencePool.Get().Wait(seconds).Call(action);

    public sealed class EventCloseTransfer
    {
        public WindowID windowid;
        public object? data;
    }
}
