using System;
using System.Collections.Generic;
using System.Globalization;
using Jix.Util;
using TableTool;

/// <summary>Counts down to the waves of one room.</summary>
public sealed class WaveData
{
    public Action? OnCreateWave;
    readonly float firstWaveTime, waveTime;
    readonly int maxWave = 1;
    int currentWave;
    float wavealivetime;
    Tween? s_wave;

    /// <summary>Two texts are the number of waves and the seconds between them; anything else makes one wave.</summary>
    public WaveData(float firstWaveTime, string[]? args)
    {
        this.firstWaveTime = firstWaveTime;
        if (args is not [string count, string seconds]) return;
        maxWave = int.Parse(count, CultureInfo.InvariantCulture);
        waveTime = float.Parse(seconds, CultureInfo.InvariantCulture);
    }

    public bool IsEnd => currentWave >= maxWave && Updater.AliveTime - wavealivetime > 1;
    public void Start()
    {
        currentWave = 0;
        UpdateActiveData();
    }
    void UpdateActiveData()
    {
        if (currentWave >= maxWave) return;
        s_wave = new Tween().Wait(currentWave == 0 ? firstWaveTime : waveTime).Call(() =>
        {
            wavealivetime = Updater.AliveTime;
            currentWave++;
            OnCreateWave?.Invoke();
            UpdateActiveData();
        });
    }
    public void Stop() => s_wave?.Kill();

    /// <summary>Which wave has come, and when the next one does.</summary>
    public void Show() => Mvc.Send(BattleUI_level_wave_update, new BattleLevelWaveData { showui = true, currentwave = currentWave, maxwave = maxWave, lasttime = waveTime });
}

// The rooms of activities and challenges.

/// <summary>Rooms of an activity stand in the tables under its own number.</summary>
public abstract class RoomGenerateActivity : RoomGenerateBase
{
    protected override int OnGetStageID() => Run.ActiveID;

    /// <summary>The first room of a game is empty: it begins behind the gate.</summary>
    protected void Invite() => After(1.5f, () => CInstance<TipsUIManager>.Instance.Show(Tell("活动_进门")));
    /// <summary>Behind the last gate it ends.</summary>
    protected override void OnOpenDoor()
    {
        if (currentRoomID == maxRoomID) CInstance<TipsManager>.Instance.Proclaim(Tell("挑战成功..."), Tell("活动_出门"));
    }
}

public sealed class RoomGenerateGold1 : RoomGenerateActivity
{
    WaveData? mWave;

    protected override bool HasGods => false;
    protected override void OnStartGame()
    {
        maxRoomID = LocalModelManager.Instance.Stage_Level_activitylevel.GetMaxLayer();
        Invite();
    }
    protected override int OnGetTmxID(int roomid) => roomid == 0 ? OnGetFirstRoomTMX() : RandomTmx(Run.GetTmxIds(week_id, currentStageID, currentRoomID));
    protected override void OnEnterDoorAfter()
    {
        CloseDoors();
        mWave?.Stop();
        mWave = new(0, Run.GetActiveLevelData(currentRoomID)?.Args) { OnCreateWave = () => { CreateWave(currentRoomID); mWave!.Show(); } };
        mWave.Start();
    }
    protected override bool CanOpenDoor() => mWave is { IsEnd: true } && base.CanOpenDoor();
    protected override void OnDeInit() => mWave?.Stop();
    protected override void OnReceiveEvent(string eventName, object? data) => Expect(eventName, NotifyConst.Mode_Adventure.CreateNextWave);
}

public sealed class RoomGenerateChest1 : RoomGenerateActivity
{
    public const string Event_TurnTable_Monster = "Event_TurnTable_Monster", Event_TurnTable_Boss = "Event_TurnTable_Boss",
        GetEvent_TurnTable_DropID = "GetEvent_TurnTable_DropID";
    WaveData? mWave;
    Stage_Level_activitylevel? activitydata;

    protected override bool HasGods => false;
    protected override void OnStartGame()
    {
        activitydata = Run.ActiveLevelData;
        maxRoomID = LocalModelManager.Instance.Stage_Level_activitylevel.GetMaxLayer();
        Invite();
    }
    protected override int OnGetTmxID(int roomid) => OnGetFirstRoomTMX();
    protected override void OnEnterDoorAfter()
    {
        CloseDoors();
        activitydata = Run.ActiveLevelData;
        Mvc.Register(new EventChest1Proxy(activitydata?.Args));
    }
    /// <summary>Its guards were at home.</summary>
    protected override void OnReceiveEvent(string eventName, object? data)
    {
        Expect(eventName, Event_TurnTable_Monster, Event_TurnTable_Boss);
        mWave?.Stop();
        mWave = new(0.5f, activitydata?.Args)
        {
            OnCreateWave = () => { if (Run.GetTmxIds(week_id, currentStageID, currentRoomID) is { } maps) Ambush(RandomTmx(maps), RoomType.eBoss); },
        };
        mWave.Start();
    }
    protected override object? OnGetEvent(string eventName, object? data) =>
        eventName == GetEvent_TurnTable_DropID && activitydata?.Args is { Length: > 2 } args ? int.Parse(args[2], CultureInfo.InvariantCulture) : null;
    protected override void OnEventClose(EventCloseTransfer data)
    {
        if (data.windowid == WindowID.WindowID_EventChect1 && data.data is not TurnTableType.Boss) OpenDoor();
    }
    public override bool IsLastRoom() => currentRoomID >= maxRoomID;
    protected override void OnDeInit() => mWave?.Stop();
}

public class RoomGenerateChallenge101 : RoomGenerateActivity
{
    protected override int OnGetTmxID(int roomid) => RandomTmx(Run.mModeData.GetTmxIds(week_id, currentStageID, roomid));
    protected override void OnEnterDoorAfter() => CloseDoors();
    protected override void OnOpenDoor() { }
    protected void StandAndDodge()
    {
        StayInRoom();
        ExpectMonsters();
    }
    protected override void OnReceiveEvent(string eventName, object? data) => Expect(eventName);
}

public sealed class RoomGenerateChallenge104 : RoomGenerateChallenge101
{
    protected override void OnEnterDoorAfter() { }
}

public sealed class RoomGenerateBombDodge : RoomGenerateChallenge101
{
    protected override int OnGetFirstRoomTMX() => GameLogic.Random(1, 3);
    protected override void OnStartGame() => StandAndDodge();
    protected override void OnStartGameEnd() => CloseDoors();
}

public sealed class RoomGenerateFlyDodge : RoomGenerateChallenge101
{
    protected override void OnStartGame() => StandAndDodge();
    protected override void OnStartGameEnd() => CloseDoors();
}

/// <summary>Waves into one standing room, by the clock.</summary>
public class RoomGenerateChallenge102 : RoomGenerateActivity
{
    readonly Towers towers = new();
    Tween? seq;
    int waveid;

    protected override void OnStartGame()
    {
        StayInRoom();
        waveid = 0;
        Mvc.Register(towers);
        StartWave();
    }
    protected void StartWave()
    {
        seq?.Kill();
        seq = new Tween().Wait(Delay(waveid)).Call(NextWave);
    }
    protected virtual float Delay(int wave) => Seconds(Run.GetActiveLevelData(wave));
    void NextWave()
    {
        ExpectMonsters();
        waveid++;
        if (Run.GetTmxIds(week_id, currentStageID, waveid) is not { } maps) return;
        CreateWave(RandomTmx(maps));
        towers.Tell(waveid);
        OnWave();
    }
    protected virtual void OnWave() => StartWave();
    protected override int OnGetTmxID(int roomid) => RandomTmx(Run.mModeData.GetTmxIds(week_id, currentStageID, roomid));
    protected override bool CanOpenDoor() => false;
    protected override void OnStartGameEnd() => CloseDoors();
    protected override void OnEnterDoorAfter() => CloseDoors();
    protected override void OnDeInit()
    {
        seq?.Kill();
        Mvc.RemoveMediator(towers.Name);
    }
    protected override void OnReceiveEvent(string eventName, object? data) => Expect(eventName, NotifyConst.Mode_Adventure.CreateNextWave);

    /// <summary>The towers of the room, who want to know each wave.</summary>
    sealed class Towers : Mediator
    {
        readonly List<Action<int>> told = new();
        int wave;

        public override List<string> ListNotificationInterests() => [UpdateWave];
        public override void HandleNotification(Notification notification)
        {
            var tell = (Action<int>)notification.Body!;
            told.Add(tell);
            tell(wave);
        }
        public void Tell(int now)
        {
            wave = now;
            foreach (var tell in told) tell(now);
        }
    }
}

/// <summary>The next wave comes when the last one is beaten.</summary>
public sealed class RoomGenerateChallenge103 : RoomGenerateChallenge102
{
    protected override float Delay(int wave) => 0.5f;
    protected override void OnWave() { }
    protected override bool CanOpenDoor()
    {
        if (RoomClear()) StartWave();
        return false;
    }
}

/// <summary>Two players, the same waves.</summary>
public sealed class RoomGenerateMatchDefenceTime : RoomGenerateActivity
{
    Tween? seq;

    protected override void OnStartGame()
    {
        StayInRoom();
        currentRoomID = 0;
        maxRoomID = LocalModelManager.Instance.Stage_Level_activitylevel.GetMaxLayer();
        seq = new Tween().Wait(Seconds(Run.GetActiveLevelData(currentRoomID))).Call(NextWave);
    }
    void NextWave()
    {
        ExpectMonsters();
        if (roomCtrl) roomCtrl.ClearGoods();
        currentRoomID++;
        if (Run.GetTmxIds(week_id, currentStageID, currentRoomID) is { } maps
            && Run.Challenge_GetEvent(MatchDefenceTime_get_xrandom) is XRandom random) CreateWave(RandomTmx(maps, random));
    }
    protected override int OnGetTmxID(int roomid)
    {
        if (roomid == 0 || LocalModelManager.Instance.Level_main.GetMapData(week_id, currentStageID, roomid) is not { } row) return OnGetFirstRoomTMX();
        return row.EndMapID < row.StartMapID ? OnGetFirstRoomTMX() : row.StartMapID + GameLogic.Random(0, row.EndMapID - row.StartMapID + 1);
    }
    protected override bool CanOpenDoor()
    {
        if (base.CanOpenDoor()) NextWave();
        return false;
    }
    protected override void OnStartGameEnd() => CloseDoors();
    protected override void OnEnterDoorAfter() => CloseDoors();
    protected override void OnDeInit() => seq?.Kill();
    protected override void OnReceiveEvent(string eventName, object? data) => Expect(eventName, NotifyConst.Mode_Adventure.CreateNextWave);
}
