using System.Collections.Generic;
using System.Linq;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

// The first fights: how to walk, how to shoot, where to go.
public sealed partial class GuideManager
{
    const int Lessons = 3, BossRoom = 2026, OldChest = 2028, BossLine = 53, Crystals = 51, Dashes = 55, ChooseCard = 5;
    /// <summary>Said in the camp, below the button that it is about.</summary>
    public const int AboutFeats = 80;
    /// <summary>And a chapter's number: what is said in the camp when it has been won for the first time.</summary>
    public const int Home = 100;
    const float LessonTime = 5, RemarkTime = 7, ReadTime = 3;
    int guideStep, dashesTold, wonLast;
    /// <summary>The sign of the gate behind which nobody fights.</summary>
    public string Peaceful { get; private set; } = "";

    /// <summary>Begins the battle tutorial anew.</summary>
    public void RsetGuideBattle() => guideStep = 0;

    /// <summary>The first battle is the tutorial.</summary>
    public bool GetNeedGuide() => HasPlayer && Save.CustomData[(int)NewPlayerGuideBattle] == 0;
    /// <summary>The flowers of the first fight leave a learner alone.</summary>
    public bool GetFlowerAttack() => !GetNeedGuide() || GameLogic.Release.Mode.GetCurrentRoomID() > 1;

    /// <summary>A room begins, and a learner is told what to do there.</summary>
    public void GuideBattleNext(int roomID)
    {
        // most of what was said was about the room before; the rest may be read to its end
        bool holds = Tells(Crystals);
        WindowUI.CloseWindow(WindowID.WindowID_GuideChat);
        if (holds) ShowGuideChat(said, false, 0, LessonTime);
        if (!GetNeedGuide())
        {
            const int DoubleClick = 83;
            if (roomID > 0 && ScrollCircle.OnDoubleClick != null && MayRemark) TellOnce(DoubleClick);
            return;
        }
        RemoveLastGuide();
        guideStep = roomID + 1;
        Debug.LogFormat("GuideBattleNext guideStep:{0}", guideStep);
        if (guideStep <= Lessons) ShowGuideChat(guideStep, false, 0, LessonTime);
    }

    /// <summary>The gates are open: a newcomer hears once what the road has in store, when it first matters.</summary>
    public void GatesOpen(int room, ICollection<int> behind)
    {
        const int GoOn = 4, Ready = 6, Friends = 52, Skull = 71, BehindTheGate = 79;
        if (!HasPlayer) return;
        if (GameLogic.Hold.BattleData.ActiveID != 0 && room == 0) TellOnce(BehindTheGate);
        if (GameLogic.Hold.BattleData.Challenge_IsListed) return;
        if (GetNeedGuide())
        {
            if (TipsIndex == ChooseCard) ShowGuideChat(GoOn, false, 0, LessonTime);
            return;
        }
        var rooms = TableTool.LocalModelManager.Instance.RoomConfig;
        Peaceful = behind.Select(id => rooms.GetBeanById(id)).FirstOrDefault(sign => sign is { Type: 3, ID: not OldChest })?.Name ?? "";
        int line = guideStep == room + 1 && !Save.IsTold(Ready) ? Ready
            : !Save.IsTold(Crystals) ? Crystals
            : !Save.IsTold(Skull) && behind.Any(GameLogic.Release.MapCreatorCtrl.HalfBossBehind) ? Skull
            : Peaceful != "" ? Friends
            : behind.Contains(BossRoom) ? BossLine
            : 0;
        if (line != 0) TellOnce(line);
    }

    /// <summary>Cards lie there: the very first ones, or one that wants two gods.</summary>
    public void Chooses(bool duet)
    {
        const int Duet = 82;
        if (!HasPlayer) return;
        if (GetNeedGuide()) TellOnce(ChooseCard);
        else if (duet) TellOnce(Duet);
    }

    /// <summary>The first chapter's boss had what the story is about.</summary>
    public void ChapterWon(int chapter)
    {
        const int Bell = 54;
        const float BellComes = 3.5f;
        wonLast = chapter;
        if (chapter == RoomGenerateBase.BellChapter && HasPlayer)
            new Tween().Wait(BellComes).Call(() => { if (GameLogic.Self && !WindowUI.IsWindowOpened(WindowID.WindowID_GameOver)) TellOnce(Bell); });
    }

    /// <summary>Whoever comes home with the bell, or later with its clapper, hears of it before anything else. False: there is nothing to say.</summary>
    public bool WelcomeHome()
    {
        if (Save.BattleIn_GetIn()) return false;        // the run in which he has won it still waits: he is asked about that
        int won = wonLast, line = Home + won;
        wonLast = 0;
        if (!LanguageManager.Instance.ContainsTID("新手引导_" + line) || Save.IsTold(line) || !Save.IsChapterReached(won + 1) || Save.IsChapterReached(won + 2)) return false;
        Save.SetTold(line);
        ShowGuideChat(line, true, .1f, 5);
        return true;
    }

    /// <summary>Nobody reads in front of a boss, and words would hide his marks.</summary>
    bool MayRemark => HasPlayer && !WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat) && GameLogic.Release.Mode.RoomGenerate?.IsBossMap() != true;

    bool Tells(int line) => said == line && WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat);
    public bool TellsReach => Tells(Dashes);

    /// <summary>White dashes show how far the hero's weapon carries.</summary>
    public void OutOfReach()
    {
        if (!MayRemark) return;
        if (!GetNeedGuide()) TellOnce(Dashes);
        else if (guideStep != dashesTold)       // a learner has much to listen to: it does not count as told
        {
            dashesTold = guideStep;
            ShowGuideChat(Dashes, false, 0, RemarkTime);
        }
    }
    /// <summary>Who has stepped closer needs no more telling; but an enemy may come by itself, and then it is read first.</summary>
    public void InReach()
    {
        if (Time.Real >= saidAt + ReadTime) NobodyIsFar();
    }

    public void NobodyIsFar()
    {
        if (said != Dashes) return;
        said = 0;
        WindowUI.CloseWindow(WindowID.WindowID_GuideChat);
    }

    /// <summary>The gates stay shut until the hero has been there.</summary>
    public void SomebodyWaits(bool himself)
    {
        const int Visit = 69, Myself = 85;
        // the very first one was announced
        if (HasPlayer && (!GetNeedGuide() || guideStep > 1)) TellOnce(Visit, himself ? Myself : Visit);
    }

    /// <summary>A learner's first wound.</summary>
    public void Wounded()
    {
        const int Aside = 70;
        if (MayRemark && Save.GetLevel() <= 1) TellOnce(Aside);
    }

    /// <summary>An enemy shoots. Behind a stone the hero may feel safe.</summary>
    public void Shoots(EntityBase by)
    {
        const int OverStones = 81;
        if (!Save.IsTold(OverStones) && MayRemark && !GetNeedGuide() && GameLogic.HasStoneBetween(by, GameLogic.Self!)) TellOnce(OverStones);
    }

    /// <summary>A monster has seen the hero, and steams.</summary>
    public void Steams()
    {
        const int Angry = 84;
        if (MayRemark && !GetNeedGuide()) TellOnce(Angry);
    }

    /// <summary>Something that does not explain itself has appeared: a good of the room, or a skill.</summary>
    public void Met(int thing)
    {
        const float CurtainRises = 1.2f;
        int line = thing switch { 1101 => 72, 1151 => 73, 1014 => 77, 9105 => 74, 1001003 or 1001004 or 1001005 => 75, _ => 0 };
        if (line == 0 || !HasPlayer || GetNeedGuide() || Save.IsTold(line)) return;
        new Tween().Wait(CurtainRises).Call(() => { if (GameLogic.Self) TellOnce(line); });
    }

    /// <summary>Whoever goes on with a run has all the time he wants.</summary>
    public void Waits() => ShowGuideChat(78, false, 0, 600);

    /// <summary>A brooch or a whistle has come from the anvil.</summary>
    public void FirstJewel() => TellOnce(76);

    /// <summary>A run did what a feat asks for that wants one of its own. The fox tells it in the camp, where feats are.</summary>
    public void MissedFeat() => WindowUI.InTurn(() => { if (MainModuleMediator.CurrentPage == PAGE_TYPE.TRIBE) TellOnce(AboutFeats); });

    void TellOnce(int line) => TellOnce(line, line);

    /// <summary>One of a line's wordings.</summary>
    void TellOnce(int line, int wording)
    {
        if (Save.IsTold(line)) return;
        Save.SetTold(line);
        ShowGuideChat(wording, false, 0, RemarkTime);
    }

    public void SaveBattleGuide()
    {
        Save.SaveExtra.SetGuideBattleProcess(1);
        Save.base_lg.UpdateCustomData((int)NewPlayerGuideBattle, 1, false);
    }
}
