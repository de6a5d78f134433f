using System;
using ClientNet.Common.Base;
using Com.Manager;
using Jix.Util;
using TableTool;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

// From the last monster's death to the next room, or home.
public abstract partial class RoomGenerateBase
{
    const float GatesOpenIn = 1.5f;
    /// <summary>The sound of his steps over the sill.</summary>
    const int ThroughTheDoor = 5000063;

    /// <summary>A monster has died; with the last one the room is won.</summary>
    public virtual void CheckOpenDoor()
    {
        if (!CanOpenDoor()) return;
        GameLogic.SetPauseDmg(true);        // nobody falls after the last enemy
        GameLogic.Release.Bullet.EndHostile();
        if (IsBossMap()) BossWon();
        else OnCreateEventOnCall = RoomWon;
    }

    void RoomWon()
    {
        if (doorIsOpen) return;
        stage = Stage.Event;
        GameLogic.Hold.Guide.NobodyIsFar();
        StoreWon();
        SetAbsorb();
        if (IsEnterWizard)
        {
            OpenWizard(false);
            return;
        }
        // what was found counts at once, also while somebody keeps the gates shut
        After(GatesOpenIn, ReportRoom);
        CreateProxy(GatesOpenIn);
        if (Map.isRanMonster && Map.IsTimeRoom())
        {
            if (mRanCloseEffect) mRanCloseEffect.Destroy();
            mRanCloseEffect = GameLogic.PlayUIEffect(10008065, GameNode.BattleWindow, null);
            After(5.2f, () =>
            {
                if (mRanCloseEffect) mRanCloseEffect.Destroy();
                ShowEvents();
            });
        }
        else if (Speech.Echoes is > 0 and var left) After(left, ShowEvents);
        else ShowEvents();
    }

    void ShowEvents()
    {
        if (Map.TryCreateEvents()) return;
        SetAbsorb();
        OpenDoorDelay(GatesOpenIn);
    }

    void ReportRoom() => LocalSave.Instance.Game_EndGame(true, currentRoomID, isInitMap);

    /// <summary>Who comes back finds nobody to fight, and what he has done counts.</summary>
    static void StoreWon()
    {
        Here.won = true;
        LocalSave.Instance.BattleIn_UpdateKills();
    }

    // ---- the room's event tells when it is over

    static TryCreateEventsProxy.Transfer NewEventsProxy()
    {
        var transfer = new TryCreateEventsProxy.Transfer();
        Mvc.RemoveProxy(nameof(TryCreateEventsProxy));
        Mvc.Register(new TryCreateEventsProxy(transfer));
        return transfer;
    }

    void CreateProxy(float delay)
    {
        var transfer = NewEventsProxy();
        transfer.Callback = () =>
        {
            Map.Met();
            SetAbsorb();
            OpenDoorDelay(delay);
            OpenBeside();
            transfer.Callback = null;
        };
    }

    /// <summary>The wizard's door and the fountain wait for the room's event.</summary>
    static void OpenBeside()
    {
        Mvc.Told<EventsWizardProxy.Transfer>()?.Openback?.Invoke();
        Mvc.Told<EventSpringProxy.Transfer>()?.Openback?.Invoke();
    }

    void OpenWizard(bool is_create)
    {
        var transfer = NewEventsProxy();
        transfer.Callback = () =>
        {
            Map.Met();
            SetAbsorb();
            RoomOpenDoor(Map.m_RoomChildList.Count);
            GameLogic.Hold.Guide.LoadGuideObj();
            transfer.Callback = null;
        };
        if (Here.met)
        {
            transfer.Callback();
            return;
        }
        Hero!.NowSkillType = CardSource.Wizard;
        Map.CreateWizardDrop(LocalModelManager.Instance.RoomConfig.WizardConf?.DropGoodID ?? 0, false, is_create);
    }

    // ---- the doors open, once a room

    public void OpenDoor() => OpenDoorDelay(GatesOpenIn);
    public void OpenDoorDelay(float delay)
    {
        if (opendoorIndex == currentRoomID) return;
        SkillCircleCtrl.PauseSkillCD(true);
        if (Hero) Hero.SetAbsorbRangeMax(true);
        stage = Stage.Doors;
        if (IsBossMap()) SpareHero();
        if (delay <= 0) OpenDoorDelayCallBack();
        else After(delay, () =>
        {
            LocalSave.Instance.BattleIn_SmallRoomEnd();
            LocalSave.Instance.BattleIn_UpdateSkillDoor();
            Mvc.Send(Update_Wizard_Skill);
            GameNode.CameraShake(CameraShakeType.Crit);
            OpenDoorDelayCallBack();
        });
    }

    void OpenDoorDelayCallBack()
    {
        if (!Hero) return;      // his last arrow won the room after he had fallen for good
        SoundManager.PlayUI(5000008, null);
        SceneObject.PlayAllAnimotor();
        ReportRoom();
        bool last = currentRoomID == maxRoomID && !GameLogic.Hold.Guide.GetNeedGuide();
        if (!last && Map.m_RoomChildList.Count == 0) DrawDoors();
        int doors = Map.opendoorNum = Map.m_RoomChildList.Count;
        if (doors == 0 && !last)
        {
            Debug.LogWarning($"no way out of room {currentRoomID} of stage {currentStageID}: its upper door opens");
            doors = 1;
        }
        RoomOpenDoor(doors);
        ShowBossDeadEvent();
        Here.open = true;
        Memory.Refresh();
        OnOpenDoor();
        GameLogic.Hold.Guide.GatesOpen(currentRoomID, Map.m_RoomChildList);
        LocalSave.Instance.OpenLevelUpPanel(0.5f, null);
    }

    protected virtual void RoomOpenDoor(int doorNum)
    {
        if (!roomCtrl) return;
        bool last = currentRoomID == maxRoomID;
        if (doorNum > 0 || last) roomCtrl.OpenDoor(true);
        if (last) roomCtrl.OpenLeftRightDoor(false, false);
        else
        {
            if (Map.m_RoomChildList.Count > 1) roomCtrl.OpenLeftDoor(true);
            if (Map.m_RoomChildList.Count > 2) roomCtrl.OpenRightDoor(true);
        }
    }

    // ---- out of a room

    /// <summary>Whether a door leads on. In the last room it ends the run instead.</summary>
    public bool IsBattleLoad()
    {
        if (currentRoomID < maxRoomID) return true;
        OnEnd();
        return false;
    }

    /// <summary>Leaves through that door and builds the next room.</summary>
    public void EnterDoor(string doorName)
    {
        OnCreateEventOnCall = null;
        if (Hero) Hero.ShowRefreshBtn(-1);
        SoundManager.PlayUI(ThroughTheDoor, null);
        ClearRoom();
        GameLogic.SetPauseDmg(false);
        Run.SetLayer(currentRoomID);
        currentRoomID++;
        int door = Math.Min(DoorIndex(doorName), Map.m_RoomConfigList.Count - 1);
        Memory.room = door < 0 ? new() { config = Map.mRoomConfigID, child = Map.mRoomChildID } : new() { config = Map.m_RoomConfigList[door], child = Map.m_RoomChildList[door] };
        Memory.side = null;
        if (maxRoomID >= currentRoomID) GotoNextDoor(doorName, false);
        OnEnterDoorAfter();
        UpdateBattleIn();
        LocalSave.Instance.Write(LocalSave.EThreadWriteType.eBattle);       // the server knows it already
    }

    static int DoorIndex(string doorName) => doorName switch { "leftdoor" => 1, "rightdoor" => 2, _ => 0 };

    void ClearRoom()
    {
        SkillCircleCtrl.PauseSkillCD(false);
        OnEnterDoorBefore();
        GameNode.DestroyMonsterNode();
        if (roomCtrl) roomCtrl.Clear();
        CacheMap(currentMap);
        GameLogic.Release.Entity.MonstersClear();
        isUsekey = isInitMap = false;
        stage = Stage.Fight;
        mCurrentRoomTime = Updater.AliveTime;
    }

    /// <summary>Into the wizard's side room. The run's room number stays.</summary>
    public void EnterWizArdRoom()
    {
        Memory.side = new() { child = Map.WizardChildID };
        Memory.Refresh();
        RandomWizardRoom(Map.WizardChildID);
        ClearRoom();
        GameLogic.SetPauseDmg(false);
        LocalSave.Instance.DropGoldDict.Clear();        // nobody pays for this room
        if (maxRoomID >= currentRoomID)
        {
            GameManager game = GameLogic.Release.Game;
            WindowUI.ShowLoading(() =>
            {
                game.SetRoomState(RoomState.Throughing);
                GotoNextDoor("", IsEnterWizard);
                GameLogic.Release.Mode.startdrop();
            }, () =>
            {
                game.JoyEnable(false);
                Vector3 hero = Hero!.position;
                CameraControlM.Instance.SetCameraSpeed(5);
                CameraControlM.Instance.SetCameraPosition(hero);
                GameLogic.PlayEffect(10007014, hero);
            }, () =>
            {
                game.JoyEnable(true);
                CameraControlM.Instance.ResetCameraSpeed();
                game.SetRoomState(RoomState.Runing);
            }, BattleLoadProxy.LoadingType.eMiss);
        }
        OnEnterDoorAfter();
    }

    // ---- the run ends: the window of its result has it paid and leads to the camp

    /// <summary>The hero has left the last room.</summary>
    protected virtual void OnEnd()
    {
        Run.Challenge_Settle();
        LocalSave.Instance.BattleIn_DeInit();
        WindowUI.ShowWindow(Run.Pays && RateUICtrl.CountVictory() ? WindowID.WindowID_Rate : WindowID.WindowID_GameOver);
    }

    public void ShowGameOver(float delay)
    {
        SetAbsorb();
        Run.Challenge_Settle();
        WindowUI.Announce(WindowID.WindowID_GameOver);
        After(delay, () => WindowUI.ShowWindow(WindowID.WindowID_GameOver));
    }

    /// <summary>Who goes home from a room that he has won has come so far.</summary>
    public void CountRoom()
    {
        if (currentRoomID < 1 || opendoorIndex != currentRoomID && !CanOpenDoor()) return;
        Run.SetLayer(currentRoomID);
        ReportRoom();
        foreach (var found in GameObject.FindComponents<FoodEquipBase>())       // what still lies there comes along
            if (found.GameObject.ActiveInHierarchy && found.equipone != null)
            {
                Run.AddEquip(found.equipone);
                found.AbsorbEnd();
            }
    }

    public void DeInit()
    {
        CacheMap(currentMap);
        mSequencePool.Clear();
        stage = Stage.Doors;        // an event's window that closes with the run would still open doors
        if (mRanCloseEffect) mRanCloseEffect.Destroy();
        OnDeInit();
    }

    // ---- a boss has fallen

    /// <summary>Its boss has swallowed the bell.</summary>
    public const int BellChapter = 1;
    const int Bell = 3500060, Drum = 9114, BossPrize = 9021, AngelGood = 9001, DemonGood = 9003, BossBuff = 1100, Firework = 1001004;
    Vector3? bossPlace;

    /// <summary>He has fallen there; those whom he has called may fight on.</summary>
    public void BossFell(Vector3 place) => (Here.halfboss, bossPlace) = (!IsBossMap(), place);

    /// <summary>After a half-boss comes its angel or its demon.</summary>
    void ShowBossDeadEvent()
    {
        if (!Here.halfboss || !HasGods || IsLastRoom()) return;
        bool demon = false;
        if (Hero && !Here.open)
        {
            EntityData hero = Hero.m_EntityData;
            hero.UpdateShieldValueChange(hero.attribute.KillBossShield.Value);
            hero.UpdateShieldValueChange(MathJix.CeilToInt(hero.attribute.KillBossShieldPercent.Value * hero.attribute.GetHPBase()));
            demon = hero.GetOnlyDemon();
        }
        demon = Here.drawn.Once("demon", () => demon || GameLogic.Random(0, 100) < Here.demon ? 1 : 0) == 1;
        var cell = Map.GetNearestSafe(new(Map.width / 2, 3));
        Map.CreateGoodNotTrap(demon ? DemonGood : AngelGood, cell.x, cell.y);
    }

    /// <summary>The one of a boss's own room: the way home opens, and a feast ends the chapter.</summary>
    void BossWon()
    {
        if (doorIsOpen) return;
        stage = Stage.Event;
        GameLogic.Hold.Guide.NobodyIsFar();
        StoreWon();
        if (!Run.IsHeroMode())
        {
            LocalSave.Instance.GameEndTime = (int)TimeAPI.GetTime();
            LocalSave.Instance.base_lg.UpdateCustomData((int)GameIsWin, 1, false);
        }
        Run.SetLayer(currentRoomID);
        ReportRoom();
        LocalSave.Instance.BattleIn_StageGameEnd(true);
        SetAbsorb();
        if (GameNode.BackgroundMusic && GameNode.BackgroundMusic.Loop) SoundManager.StopBackgroundMusic();      // what is played once has been asked for by the boss
        ShowWayHome(LastWords + 1.2f);      // first all eyes are on the boss
        if (Hero) Hero.RiseToWin();
        SpareHero();        // from what still flies
        if (IsLastRoom() && bossPlace is { } place) TellEnd(place);
    }

    /// <summary>Beside the boss's drum, for who comes back.</summary>
    void ShowWayHome(float delay)
    {
        GameLogic.Hold.Guide.ChapterWon(currentStageID);
        After(delay, () => Map.CreateWizardDrop(BossPrize, true, true));
        if (IsResumed && delay == 0 && IsLastRoom()) LeaveDrum(Vector3.Zero, 0);
    }

    void SpareHero() { if (Hero) GameLogic.SendBuff(Hero, BossBuff, 1, 0); }

    /// <summary>The last boss of a chapter leaves something: the first the bell, later ones a drum.</summary>
    void TellEnd(Vector3 place)
    {
        float words = LastWords;
        if (words > 0) After(words, () => WindowUI.ShowWindow(WindowID.WindowID_Asleep));
        After(words + 1.5f, Celebrate);
        if (currentStageID == BellChapter) After(.7f, () => GameLogic.PlayEffect(Bell, place));
        LeaveDrum(place, words + 3);
    }

    void LeaveDrum(Vector3 place, float delay)
    {
        if (!EventRewardTurnUICtrl.IsDrummed(currentStageID) || !Run.Pays || Run.GetRewardType() != TurnTableType.eInvalid) return;
        _ = EventRewardTurnUICtrl.Asked;        // the price is remembered from now on
        After(delay, () =>
        {
            var cell = Map.GetNearestSafe(Map.GetRoomXYInside(place), 4);       // he walks to it when he has heard the end
            Map.CreateGoodNotTrap(Drum, cell.x, cell.y);
        });
    }

    /// <summary>How long the last boss of all speaks before the end is told, which comes before every feast. Nobody hears it twice.</summary>
    float LastWords => Run.Pays && !Run.IsHeroMode() && currentStageID == LocalModelManager.Instance.Stage_Level_stagechapter.GetMaxChapter(false)
        && LocalSave.Instance.GetGameRunData().GetMaxWeeks(false) == 0 ? 4 : 0;

    /// <summary>After it there is no other.</summary>
    bool EndsLastJourney => !Run.IsHeroMode() && currentStageID == LocalModelManager.Instance.Stage_Level_stagechapter.GetMaxChapter(false)
        && LocalModelManager.Instance.CarnivalWeeks.GetBeanById(week_id + 1) == null;

    /// <summary>The chapter is won: rockets go up, and the hero cheers whenever he stands still.</summary>
    void Celebrate()
    {
        const int Rockets = 20;
        if (!Hero || !Run.Pays || WindowUI.IsWindowOpened(WindowID.WindowID_GameOver)) return;
        if (EndsLastJourney) CInstance<TipsManager>.Instance.Proclaim(Tell("周目通关", week_id + 1), Tell("周目通关_说明"), bossPlace);
        else CInstance<TipsManager>.Instance.Proclaim(Tell("章节通关", currentStageID), "", bossPlace);
        Hero.mAniCtrlBase?.SetAnimationValue("Idle", "Cheer");
        Hero.mAniCtrlBase?.UpdateTouch();
        for (int i = 0; i < Rockets; i++)
            After(i * .15f, () => GameLogic.PlayEffect(Firework, new(GameLogic.Random(-4f, 4f), 1.5f, GameLogic.Random(-5f, 5f))));
    }
}
