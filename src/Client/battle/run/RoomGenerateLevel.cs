using TableTool;

/// <summary>A chapter.</summary>
public sealed class RoomGenerateLevel : RoomGenerateBase
{
    int opened = -1;

    static Stage_Level_stagechapterModel Chapters => LocalModelManager.Instance.Stage_Level_stagechapter;

    protected override void OnStartGame()
    {
        maxRoomID = Chapters.GetCurrentMaxLevel(Run.Level_CurrentStage);
        if (Chapters.GetBeanByChapter(Run.Level_CurrentStage) is { } chapter)
            Mvc.Register(new EventChest1Proxy(new[] { chapter.EquipDropID.ToString(), chapter.BetterDropID.ToString() }));
    }
    protected override void OnStartGameEnd()
    {
        ShowNumber();
        if (currentRoomID == 0 && Run.Pays && Run.Level_CurrentStage >= GameConfig.GetFirstShopStartStage()) OfferLuck();
    }

    /// <summary>Potions for the road, and in some runs a wheel of gold.</summary>
    void OfferLuck()
    {
        const int Potions = 9111, Wheel = 9112, Aside = 2, Row = 11;
        Map.CreateGoodNotTrap(Potions, Aside, Row);
        if (!Memory.bGoldTurn && RunLuck.HasWheel(RunLuck.Seed)) Map.CreateGoodNotTrap(Wheel, Map.width - 1 - Aside, Row);
    }

    protected override void OnEnterDoorAfter() => ShowNumber();
    void ShowNumber()
    {
        if (roomCtrl) roomCtrl.SetText(currentRoomID == 0 ? "" : currentRoomID.ToString());
    }

    protected override int OnGetTmxID(int roomid) => RandomTmx(Run.mModeData.GetTmxIds(week_id, currentStageID, roomid));

    protected override bool CanOpenDoor() => base.CanOpenDoor() && WavesOver();
    protected override bool gotonextdoor_canopen() =>
        Map.IsWaveRoom() ? currentRoomID == 0 || Map.waveroom_is_clear() : base.gotonextdoor_canopen();

    protected override void OnOpenDoor()
    {
        if (opened == currentRoomID) return;
        opened = currentRoomID;
        base.OnOpenDoor();
        MeetPlayers();
    }

    /// <summary>In some runs the travelling players have their stage there, away from the gates and from who waits above.</summary>
    void MeetPlayers()
    {
        const int Stage = 9113, Aside = 2, Below = 3, FromHero = 4;
        if (currentRoomID is not (5 or 9) || !Run.MeetsPlayers || !LocalSave.Instance.BattleAd_CanShow()) return;
        var cell = Map.GetNearestSafe(new(Map.width - 1 - Aside, Map.height - 1 - Below), FromHero);
        Map.CreateGoodNotTrap(Stage, cell.x, cell.y);
    }

    public override bool IsLastRoom() => IsBossRoom(currentRoomID);
    public bool IsBossRoom(int roomid) => Chapters.IsMaxLevel(Run.Level_CurrentStage, roomid);

    public void ShowEvent()
    {
        if (GameLogic.Hold.Guide.GetNeedGuide() || GameLogic.Release.Entity.GetActiveEntityCount() > 0) return;
        Map.CreateOneGoods(IsBossRoom(currentRoomID + 1) ? 9003 : 9009, 5, 3, false);
    }

    protected override void OnReceiveEvent(string eventName, object? data)
    {
        Expect(eventName, RoomGenerateChest1.Event_TurnTable_Boss);
        Ambush();
    }
}
