using System;
using System.Collections.Generic;
using ClientNet.Common.Base;
using Jix.Util;
using TableTool;

// From the last monster's death to open doors.
public abstract partial class RoomGenerateBase
{
    /// <summary>Its boss has swallowed the bell.</summary>
    public const int BellChapter = 1;
    const int Wheel = 2027, Cups = 2029, Bell = 3500060, Drum = 9114, BossPrize = 9021, AngelGood = 9001, DemonGood = 9003, BossBuff = 1100, Firework = 1001004;
    Vector3? bossPlace;

    const float GatesOpenIn = 1.5f;

    /// <summary>A monster has died; with the last one the room is won.</summary>
    public virtual void CheckOpenDoor()
    {
        if (!CanOpenDoor()) return;
        if (!IsBossMap())
        {
            OnCreateEventOnCall = RoomWon;
            return;
        }
        if (doorIsOpen) return;
        doorIsOpen = true;
        StoreWon();
        if (!Run.IsHeroMode())
        {
            LocalSave.Instance.GameEndTime = (int)TimeAPI.GetTime();
            SetSlot(SlotBossWon, 1);
        }
        Run.SetLayer(currentRoomID);
        LocalSave.Instance.Game_EndGame(true, currentRoomID, isInitMap);
        LocalSave.Instance.BattleIn_StageGameEnd(true);
        SetAbsorb();
        if (GameNode.BackgroundMusic && GameNode.BackgroundMusic.Loop) SoundManager.StopBackgroundMusic();      // what is played once has been asked for by the boss
        ShowWayHome(LastWords + 1.2f);      // first all eyes are on the boss
        GameLogic.Hold.Guide.ChapterWon(currentStageID);
        if (Hero) Hero.RiseToWin();
        SpareHero();        // from what still flies
        if (IsLastRoom() && bossPlace is { } place) TellEnd(place);
    }

    /// <summary>Who comes back finds nobody to fight, and what he has done counts.</summary>
    static void StoreWon()
    {
        Here.won = true;
        LocalSave.Instance.BattleIn_UpdateKills();
    }

    /// <summary>Beside the boss's drum, for who comes back.</summary>
    void ShowWayHome(float delay)
    {
        After(delay, () => Map.CreateWizardDrop(BossPrize, true, true));
        if (IsResumed && delay == 0 && IsLastRoom()) LeaveDrum(Vector3.Zero, 0);
    }

    void SpareHero() { if (Hero) GameLogic.SendBuff(Hero, BossBuff, 1, 0); }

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

    /// <summary>A boss has fallen there; those whom he has called may fight on.</summary>
    public void BossFell(Vector3 place) => (Here.halfboss, bossPlace) = (!IsBossMap(), place);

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
        if (EndsLastJourney) CInstance<TipsManager>.Instance.Proclaim(Tell("周目通关", week_id + 1), Tell("周目通关_说明"));
        else CInstance<TipsManager>.Instance.Proclaim(Tell("章节通关", currentStageID));
        Hero.mAniCtrlBase?.SetAnimationValue("Idle", "Cheer");
        Hero.mAniCtrlBase?.UpdateTouch();
        for (int i = 0; i < Rockets; i++)
            After(i * .15f, () => GameLogic.PlayEffect(Firework, new(GameLogic.Random(-4f, 4f), 1.5f, GameLogic.Random(-5f, 5f))));
    }

    void RoomWon()
    {
        if (doorIsOpen) return;
        doorIsOpen = true;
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
            mRanCloseEffect = GameLogic.PlayUIEffect(10008065, GameNode.m_InGame.Find("BattleUI(Clone)"), null);
            After(5.2f, () =>
            {
                if (mRanCloseEffect) mRanCloseEffect.Destroy();
                ShowEvents();
            });
        }
        else ShowEvents();
    }

    void ShowEvents()
    {
        if (Map.TryCreateEvents()) return;
        SetAbsorb();
        OpenDoorDelay(GatesOpenIn);
    }

    void ReportRoom() => LocalSave.Instance.Game_EndGame(true, currentRoomID, isInitMap);

    // ---- the room's event tells when it is over

    static TryCreateEventsProxy.Transfer NewEventsProxy()
    {
        var transfer = new TryCreateEventsProxy.Transfer();
        Mvc.RemoveProxy(EventsProxy);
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
            Mvc.Told<EventsWizardProxy.Transfer>()?.Openback?.Invoke();
            Mvc.Told<EventSpringProxy.Transfer>()?.Openback?.Invoke();
            transfer.Callback = null;
        };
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
        Hero!.NowSkillType = 9;
        Map.CreateWizardDrop(LocalModelManager.Instance.RoomConfig.WizardConf?.DropGoodID ?? 0, false, is_create);
    }

    // ---- the doors open, once a room

    public void OpenDoor() => OpenDoorDelay(GatesOpenIn);
    public void OpenDoorDelay(float delay)
    {
        if (opendoorIndex == currentRoomID) return;
        SkillCircleCtrl.PauseSkillCD(true);
        if (Hero) Hero.SetAbsorbRangeMax(true);
        opendoorIndex = currentRoomID;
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

    // ---- what waits behind the doors

    static Level_mainModel Rows => LocalModelManager.Instance.Level_main;
    static RoomConfigModel Configs => LocalModelManager.Instance.RoomConfig;

    /// <summary>Who has just been here comes again after another, and nobody sells what the hero cannot pay, or gives what the run does not bring.</summary>
    (int Config, int Child) DrawDoor(int index)
    {
        for (int redraws = 0; ; redraws++)
        {
            int config = Rows.GetRoomConfigID(week_id, currentStageID, currentRoomID + 1, index), child = Configs.GetRandomChildID(config, Memory.gods);
            int god = Configs.GetChildKey(Configs.NewRoomID, child);
            if ((god < 1 || god != Memory.lastgod) && !IsTooDear(child) && (Run.Pays || child is < Wheel or > Cups) || redraws == 10) return (config, child);
        }
    }

    static bool IsTooDear(int room) => LocalModelManager.Instance.God_Wish.GetAllBeans().Exists(wish => wish.RoomID == room && wish.NeedCoins > LocalSave.Instance.UserInfo_GetOblationGold());

    /// <summary>Draws again until the room is a new one, ten times at most.</summary>
    protected (int Config, int Child) DrawNewDoor(int index)
    {
        var door = DrawDoor(index);
        for (int redraws = 0; redraws < 10 && (door.Child == 0 || Map.m_RoomChildList.Contains(door.Child)); redraws++) door = DrawDoor(index);
        return (Configs.NewRoomID, door.Child);
    }

    protected static void AddDoor(int config, int child)
    {
        Map.m_RoomConfigList.Add(config);
        Map.m_RoomChildList.Add(child);
    }

    void DrawDoors()
    {
        int ways = Rows.GetMapWayNum(week_id, currentStageID, currentRoomID);
        for (int i = 0; i < Math.Abs(ways); i++)
        {
            var (config, child) = DrawDoor(i);
            if (ways > 0)
            {
                // a room that is offered already leaves its door shut
                if (child >= 0 && !Map.m_RoomChildList.Contains(child)) AddDoor(Configs.NewRoomID, child);
                continue;
            }
            int redraws = 0;
            while (redraws < 10 && Map.m_RoomChildList.Contains(child))
            {
                (_, child) = DrawDoor(i);
                config = Configs.NewRoomID;
                redraws++;
            }
            if (redraws < 10) AddDoor(config, child);
        }
        GetBabySkillRoomOpen();
    }

    /// <summary>The player has another room drawn behind a door.</summary>
    public void RefreshRoomList(int index)
    {
        if (index >= Map.m_RoomConfigList.Count || index == 0 && IsSignRoom()) return;
        var (config, child) = DrawNewDoor(index);
        Map.m_RefreshIndex = index;
        Map.m_RoomConfigList[index] = config;
        Map.m_RoomChildList[index] = child;
        Memory.Refresh();
        GameLogic.Hold.Guide.RemoveLastGuide();
        GameLogic.Hold.Guide.LoadGuideObj();
    }

    /// <summary>The next room is a fixed event.</summary>
    public bool IsSignRoom() =>
        (currentStageID != 0 || currentRoomID != maxRoomID) && Rows.IsSignRoom(week_id, currentStageID, currentRoomID + 1);

    // ---- gods: the first skill of a run, and the skills of pets that open a door of their own

    static readonly string[] BabySkills = ["SkillAlone9000411", "SkillAlone9000413", "SkillAlone9000415", "SkillAlone9000417"];

    static int BabyArg(string name)
    {
        foreach (string skill in BabySkills)
            if (Hero!.m_EntityData.GetArgs<int>(skill, name) is var value and not 0) return value;
        return 0;
    }

    void AddFirstSkill()
    {
        if (!HasGods || Hero!.m_EntityData.attribute.ExtraSkill.Value <= 0) return;
        Configs.GetGodSkillIDList();
        List<int> gods = Configs.mGodSkillList;
        if (gods.Count == 0) return;
        Memory.firstgod = GetBabyFirstSkillType(gods[GameLogic.Random(0, gods.Count)]);
    }

    public int GetBabyFirstSkillType(int godkey)
    {
        int type = BabyArg("skilltype");
        if (type == 0) return godkey;
        Memory.babydoor = true;
        Debug.LogFormat("baby skill type:{0}", type);
        return type;
    }

    void GetBabySkillRoomOpen()
    {
        if (Memory.babydoor || BabyArg("childid") is var child && child == 0) return;
        int config = BabyArg("roomid");
        for (int i = 0; i < Map.m_RoomChildList.Count; i++)
        {
            RoomConfig? row = Configs.GetBeanById(Map.m_RoomChildList[i]);
            Debug.LogFormat("childid:{0},roomid:{1},Tyep:{2}", Map.m_RoomChildList[i], Map.m_RoomConfigList[i], row?.Type ?? -1);
            if (row is not { Type: 0 }) continue;
            Map.m_RoomConfigList[i] = config == 0 ? 2010 : config;
            Map.m_RoomChildList[i] = child;
            Debug.LogFormat("change skill childid:{0},roomid:{1}", child, Map.m_RoomConfigList[i]);
            Memory.babydoor = true;
            return;
        }
    }

    /// <summary>The hero has learned from a god, and follows it from now on.</summary>
    public void AddSkillGodList(int GodKey)
    {
        if (GodKey is < 1 or > 6 || Memory.gods.Count >= GameLogic.MaxSkillGodNum) return;
        if (Configs.GetGodSkillIDList().TryGetValue(GodKey, out int skill) && !Memory.gods.Contains(skill)) Memory.gods.Add(skill);
    }
}
