using System;

/// <summary>The tutorial's three rooms. The last one leads into the chapter.</summary>
public sealed class RoomGenerateLevelGuide : RoomGenerateBase
{
    static GuideManager Guide => GameLogic.Hold.Guide;

    protected override void OnInit() => ResetMaxRoom();
    protected override void OnStartGame() => ResetMaxRoom();
    void ResetMaxRoom() => maxRoomID = 2;
    protected override int OnGetStageID() => Guide.FirstStageID;

    protected override void OnStartGameEnd() => HideNumber();
    protected override void OnEnterDoorAfter() => HideNumber();
    void HideNumber()
    {
        if (!roomCtrl) return;
        roomCtrl.SetText("");
        roomCtrl.LayerShow(false);
    }

    protected override int OnGetTmxID(int roomid)
    {
        if (roomid == 0) return OnGetFirstRoomTMX();
        int room = Math.Min(maxRoomID, roomid), map = RandomTmx(Run.GetTmxIds(week_id, currentStageID, room));
        Debug.LogFormat("OnGetNextTmxID roomid:{0},ranRoomID:{1}", room, map);
        return map;
    }

    protected override bool CanOpenDoor() => base.CanOpenDoor() && WavesOver();
    protected override bool gotonextdoor_canopen() => Map.IsWaveRoom() ? Map.waveroom_is_clear() : base.gotonextdoor_canopen();

    protected override void OnOpenDoor()
    {
        if (currentRoomID == maxRoomID)
        {
            Guide.SaveBattleGuide();
            SetAbsorb();
        }
        base.OnOpenDoor();
    }

    protected override void RoomOpenDoor(int doorNum)
    {
        if (currentRoomID < maxRoomID)
        {
            base.RoomOpenDoor(doorNum);
            return;
        }
        Map.m_RoomConfigList.Clear();
        Map.m_RoomChildList.Clear();
        RandomDoor(true, true, false);
        if (!roomCtrl) return;
        roomCtrl.OpenDoor(true);
        roomCtrl.OpenLeftDoor(true);
    }

    /// <summary>Draws the rooms behind the open doors; shut ones keep their places in the lists.</summary>
    void RandomDoor(params bool[] open)
    {
        for (int i = 0; i < open.Length; i++)
        {
            var (config, child) = open[i] ? DrawNewDoor(i) : (-1, -1);
            AddDoor(config, child);
        }
    }

    protected override void OnEnd() => WindowUI.ShowLoading(GuideEnd, null, null, BattleLoadProxy.LoadingType.eMiss);
}
