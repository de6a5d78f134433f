using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>The panel of an ended run.</summary>
public abstract class GameOverModeCtrlBase : MediatorCtrlBase;

/// <summary>How far a run came, how long it took, and what it brought.</summary>
public sealed class GameOverLevelCtrl : GameOverModeCtrlBase
{
    const int NewRecordEffect = 10008072, Shine = 10008085, WonEffect = 10008131, LostEffect = 10008132;
    const int RecordSound = 1060050, WonSound = 5200009, LostSound = 5200010;
    const float Empty = 364, EarnedHeight = 94, CountTime = .6f, PrizeAfterPrize = .08f;
    /// <summary>Few prizes lie in one large row, many in smaller ones; two rows are seen at once.</summary>
    static readonly (int Columns, int Step, float Scale) Few = (5, 118, .9f), Many = (7, 84, .64f);
    (int Columns, int Step, float Scale) cells;

    public Text Text_Stage, Text_Layer, Text_ReachLevel, Text_Get, Text_Beat, CloseText, UseTimeText, RecoredTimeText, NewRecordTime, RecordCloseText, Text_Lesson;
    /// <summary>What the whole run has brought, as the server booked it.</summary>
    public Text Text_Gold, Text_Experience, Text_Things;
    /// <summary>As high as its prizes ask.</summary>
    public RectTransform Window;
    public GameObject Earned, BgImage, Image_NewBest, stageparent, bestparent, getparent, NewRecordPanel, Bell, Clapper;
    public ButtonCtrl Button_Close, RecordCloseBtn, RecordBgCloseBtn;
    public ScrollRectBase mScrollRect;
    public Transform mEffectTran, mEffectTranNew, EffectTran2;
    public CharUIHeroCtrl mHeroCtrl, mHeroCtrl2;
    public GameOverChallengeCtrl mChallengeCtrl;

    int gochapter, gostage, alllayer;
    float prizesTop;
    List<LocalSave.EquipOne> mEquipDatas = new();
    /// <summary>What a challenge, a game or the season's task has brought.</summary>
    List<Drop_DropModel.DropData> prizes = [];
    /// <summary>Gold, experience and things, once the server has told.</summary>
    long[] earned = new long[3];
    LocalQuorvObjctPool mPool;
    GameObject? meffectobj, NewRecordeffect, mHeroEffect1, mHeroEffect2;
    readonly Jix.Util.SequencePool motions = new();

    static BattleModuleData Run => GameLogic.Hold.BattleData;
    static LocalSave Save => LocalSave.Instance;
    static Stage_Level_stagechapterModel Chapters => LocalModelManager.Instance.Stage_Level_stagechapter;

    bool Cleared => Run.Kind is RunKind.Feat ? Save.Achieve_IsFinish(Run.ActiveID) : Run.Challenge_IsListed ? Run.Win : gostage >= Chapters.GetCurrentMaxLevel(gochapter);

    protected override void OnInit()
    {
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<PropOneEquip>(ResourceManager.Load<GameObject>("UIPanel/ACommon/PropOneEquip")!);
        Button_Close.onClick = GoHome;
        prizesTop = PrizePlace.AnchoredPosition.Y;
        RecordCloseBtn.onClick = RecordBgCloseBtn.onClick = DismissRecord;
    }

    protected override void OnOpen()
    {
        WindowUI.CloseWindow(WindowID.WindowID_GuideChat);
        CInstance<TipsManager>.Instance.Clear();
        GameLogic.SetLight(true);
        Mvc.Send(BattlePauseBtn_Show_OnCall);
        GameLogic.Release.MapCreatorCtrl.StopMonstrMove();
        earned = new long[3];
        gochapter = Save.IsGuideGame ? 0 : Run.Level_CurrentStage;
        gostage = Run.GetLayer();
        alllayer = Chapters.GetAllMaxLevel(gochapter - 1) + gostage;
        prizes = Run.Kind is RunKind.Challenge && Run.Win && Run.ActiveID == Save.Challenge_GetID() && Run.ActiveData?.GetReward(Save.GetGameRunData()) is { } reward ? [reward] : [];
        Run.End(isPaid: true);
        ShowChallenge();
        BookResult();
        ShowTimes();
        ShowResult();
        Text_Lesson.Value = Cleared ? "" : Lesson(isOver: true);
        int best = BestTime();
        NewRecordPanel.Active = Run.Kind is RunKind.Chapter && Save.ShowNewRecord && best != -1;
        BgImage.Active = mEffectTran.GameObject.Active = !NewRecordPanel.Active;
        if (NewRecordPanel.Active) ShowRecord(best);
        else ShowHero();
        meffectobj = GameLogic.PlayUIEffect(Shine, mEffectTranNew, meffectobj);
    }

    protected override void OnClose()
    {
        motions.Clear();
        mPool.Collect<PropOneEquip>();
        Save.ShowNewRecord = false;
        Save.LastRecordTime = Save.GameEndTime = -1;
        Bell.Active = false;
        mHeroCtrl.Show(false);
        mHeroCtrl2.Show(false);
        GameTools.Drop(ref NewRecordeffect);
        GameTools.Drop(ref mHeroEffect1);
        GameTools.Drop(ref mHeroEffect2);
        GameLogic.SetLight(false);
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification is { Name: GameOverModuleMediator.Earned, Body: long[] all })
        {
            earned = all;
            ShowResult();
            return;
        }
        if (notification.Name == MainUI_UpdatePage)
        {
            Run.ClaimPrizes();
            return;
        }
        if (notification.Name == AdventureTaskMgr.Paid) prizes = AdventureTaskMgr.Reward;
        else if (notification.Name == LocalSave.GamePaid && Run.Kind is RunKind.Game && Run.Win && Run.ActiveData?.GetReward(Save.GetGameRunData()) is { } reward) prizes = [reward];
        else return;
        ShowResult();
        OnLanguageChange();
    }

    // ---- the books

    void BookResult()
    {
        var stage = Save.mStage;
        Image_NewBest.Active = stage.bNewBestLevel;
        PlayerPrefsEncrypt.SetInt("game_end_newbest", stage.bNewBestLevel ? 0 : PlayerPrefsEncrypt.GetInt("game_end_newbest", 0) + 1);
        stage.bNewBestLevel = false;
        mEquipDatas = Multiply(Run.GetEquips(), Run.GetRewardType() switch
        {
            TurnTableType.Reward_Item2 or TurnTableType.Reward_All2 => 2,
            TurnTableType.Reward_Item3 or TurnTableType.Reward_All3 => 3,
            _ => 1,
        });
        var won = Jix.Net.NetManager.GetItemPacket(mEquipDatas.ConvertAll(one => new Drop_DropModel.DropData { type = PropType.eEquip, id = one.EquipID, count = one.Count }));
        (won.m_nPacketType, won.m_nExtraInfo) = ((ushort)GameProtocol.CReqItemPacket.eItemType.EBattleType, (uint)alllayer);
        Jix.Net.NetManager.SendInternal(won, Jix.Net.SendType.eCache, null);
        if (mEquipDatas.Count > 0) Save.mGuideData.check_diamondbox_first_open();
        foreach (var one in mEquipDatas) SdkManager.send_event_equipment("GET", one.EquipID, one.Count, 1, EquipSource.EMain_battle, 0);
    }

    /// <summary>What stacks grows; of all else there are more.</summary>
    static List<LocalSave.EquipOne> Multiply(List<LocalSave.EquipOne> won, int factor)
    {
        var list = new List<LocalSave.EquipOne>();
        foreach (var one in won)
        {
            if (one.Overlying) one.Count *= factor;
            for (int i = 0; i < (one.Overlying ? 1 : factor); i++) list.Add(one);
        }
        return list;
    }

    // ---- what it shows

    void ShowChallenge()
    {
        bool asked = Run.Challenge_IsListed || Run.Kind is RunKind.Feat;
        mChallengeCtrl.Show(asked);
        Text_Layer.GameObject.Active = Text_ReachLevel.GameObject.Active = !Run.Challenge_IsListed;
        if (asked) mChallengeCtrl.SetContent(Tell(Cleared ? "挑战成功..." : "挑战失败..."));
    }

    int BestTime()
    {
        var run = Save.GetGameRunData();
        var times = run.GetCurWeeksInfo(run.GetRunIsElite()).TimeList;
        return gochapter >= 0 && gochapter < times.GetSize() ? times[gochapter] : -1;
    }

    void ShowTimes()
    {
        int best = Run.Kind is RunKind.Chapter ? BestTime() : -1;
        bool mine = best > 0 && best == Save.LastRecordTime;         // the best run is this one
        // the server measures runs that were won
        int time = mine ? best : Run.Pays && Cleared && Save.GetGameRunData().FirstDurationTime is > 0 and var measured ? measured : Run.GetGameTime();
        UseTimeText.Value = Tell("本次冒险耗时：") + UpdateTimeText(time) + (Save.ShowNewRecord ? " · " + Tell("新纪录！") : "");
        RecoredTimeText.GameObject.Active = best > 0 && !mine;
        RecoredTimeText.Value = Tell("最佳通关记录：") + UpdateTimeText(best);
    }

    /// <summary>After a defeat: who dealt it, how little was missing, and what helps next time.</summary>
    internal static string Lesson(bool isOver)
    {
        bool fell = !GameLogic.Self || GameLogic.Self.GetIsDead();
        string by = Run.FelledBy == 0 || !fell ? "" : Tell("GameOver_FelledBy", Tell("怪物名称" + Run.FelledBy));
        float left = Run.GetBossHPPercent();
        if (left > 0) by += (by == "" ? "" : " · ") + Tell("GameOver_BossLeft", Math.Max((int)MathF.Round(left * 100), 1)).Replace(' ', '\u00A0');       // a line ends between the two
        string help = Run.FelledHow switch
        {
            HitSourceType.eInvalid => "",
            _ when !fell => "",
            _ when isOver && left > 0 && Save.Equip_GetCanUpCount() > 0 => Tell("GameOver_Grow"),
            HitSourceType.eBullet or HitSourceType.eBullet2 => Tell("GameOver_Shot"),
            HitSourceType.eBody => Tell("GameOver_Touch"),
            _ => Tell("GameOver_Floor"),
        };
        return by + (by == "" || help == "" ? "" : "\n") + help;
    }

    public static string UpdateTimeText(int time)
    {
        var (hours, minutes, seconds) = (time / 3600, time / 60 % 60, time % 60);
        return (hours > 0 ? Tell("冒险时间时", hours) : "") + (hours > 0 || minutes > 0 ? Tell("冒险时间分", minutes) : "") + Tell("冒险时间秒", seconds);
    }

    void ShowResult()
    {
        motions.Clear();
        motions.Add(Tween.To(0, gostage, CountTime, value => Text_Layer.Value = ((int)MathF.Round(value)).ToString()).Ease(Ease.OutCubic).Real());
        mPool.Collect<PropOneEquip>();
        int count = 0, all = mEquipDatas.Count + prizes.Count;
        cells = all > Few.Columns ? Many : Few;
        cells.Columns = Math.Clamp(all, 1, cells.Columns);      // in the middle
        CountEarned();
        foreach (var one in prizes) NewPrize(count++).InitProp(one);
        foreach (var one in mEquipDatas) NewPrize(count++).InitEquip(one.EquipID, one.Count);
        getparent.Active = count > 0;
        int rows = (count + cells.Columns - 1) / cells.Columns;
        float spare = HasEarned ? 0 : EarnedHeight;
        PrizePlace.AnchoredPosition = PrizePlace.AnchoredPosition with { Y = prizesTop + spare };
        mScrollRect.Content.SizeDelta = mScrollRect.Content.SizeDelta with { Y = rows * cells.Step };
        Window.SizeDelta = Window.SizeDelta with { Y = Empty - spare + Math.Min(rows, 2) * cells.Step };
        mScrollRect.UseDrag = count > 2 * cells.Columns;
        mScrollRect.NormalizedPosition = Vector2.One;
    }

    RectTransform PrizePlace => (RectTransform)getparent.Transform;

    PropOneEquip NewPrize(int i)
    {
        var cell = mPool.DeQueue<PropOneEquip>();
        GameTools.SetParentNormal(cell.Transform, mScrollRect.Content);
        GameTools.SetTop(cell.Transform);
        cell.RectTransform.AnchoredPosition = new((i % cells.Columns - (cells.Columns - 1) / 2f) * cells.Step, -10 - i / cells.Columns * cells.Step);
        cell.Transform.LocalScale = Vector3.Zero;
        motions.Add(new Tween().Wait(i * PrizeAfterPrize).Then(cell.Transform.ScaleTo(new(cells.Scale), .3f).Ease(Ease.OutBack)).Real());
        return cell;
    }

    /// <summary>A run for a prize brings that alone.</summary>
    bool HasEarned => Run.Pays && earned.Any(amount => amount > 0);

    void CountEarned()
    {
        Earned.Active = HasEarned;
        foreach (var (text, amount) in new[] { (Text_Gold, earned[0]), (Text_Experience, earned[1]), (Text_Things, earned[2]) })
        {
            text.Transform.Parent!.GameObject.Active = amount > 0;
            motions.Add(Tween.To(0, amount, CountTime, value => text.Value = "+" + (long)MathF.Round(value)).Ease(Ease.OutCubic).Real());
        }
    }

    // ---- the hero

    void ShowHero()
    {
        bool cleared = Cleared;
        Dress(mHeroCtrl, cleared, _ => mHeroEffect1 = GameLogic.PlayUIEffect(cleared ? WonEffect : LostEffect, mHeroCtrl.Transform, mHeroEffect1));
        const int ClapperChapter = RoomGenerateBase.BellChapter + 1;
        Bell.Active = cleared && gochapter is RoomGenerateBase.BellChapter or ClapperChapter && Run.Pays;
        Clapper.Active = gochapter == ClapperChapter;
        var music = GameNode.BackgroundMusic;
        float rest = cleared ? 4.5f : 6.5f;
        if (music && music.IsPlaying && !music.Loop && music.Clip) rest = music.Clip.Length - music.Played + 1;     // the lullaby is sung to its end
        else
        {
            SoundManager.StopBackgroundMusic();
            SoundManager.PlayUI(cleared ? WonSound : LostSound);
        }
        motions.Add(new Tween().Wait(rest).Call(() => SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eMain)).Real());
    }

    static void Dress(CharUIHeroCtrl hero, bool cleared, Action<int>? callback)
    {
        hero.SetShowType(CharUIHeroCtrl.HeroShowType_1, cleared ? 1 : 0, callback);
        hero.InitWeapon(Save.Equip_GetWeapon(), Save.GetWeaponType());
        hero.InitCloth(Save.Equip_GetCloth());
        hero.Show(true);
    }

    void ShowRecord(int best)
    {
        NewRecordTime.Value = Tell("本次冒险耗时：") + UpdateTimeText(best);
        Dress(mHeroCtrl2, Cleared, null);
        mHeroEffect2 = GameLogic.PlayUIEffect(WonEffect, mHeroCtrl2.Transform, mHeroEffect2);
        NewRecordeffect = GameLogic.PlayUIEffect(NewRecordEffect, EffectTran2, NewRecordeffect);
        SoundManager.PlayUI(RecordSound);
    }

    void DismissRecord()
    {
        NewRecordPanel.Active = false;
        BgImage.Active = mEffectTran.GameObject.Active = true;
        mHeroCtrl2.Show(false);
        ShowHero();
    }

    protected override void OnLanguageChange()
    {
        Text_ReachLevel.Value = Tell("GameOver_Reach");
        Text_Get.Value = Tell("GameOver_Items");
        CloseText.Value = RecordCloseText.Value = Tell("确定");
        if (Run.Challenge_IsListed)
        {
            Text_Stage.Value = Run.ActiveData?.Title ?? "";
            Text_Beat.Value = Run.Challenge_GetSuccessString();
            if (prizes.Count == 0) Text_Get.Value = Tell("Challenge_Success");
            return;
        }
        if (Run.Kind is RunKind.Feat)
        {
            var feat = Save.Achieve_Get(Run.ActiveID);
            Text_Stage.Value = Tell("成就_序号", feat.mData?.Index ?? 0);
            Text_Beat.Value = feat.mCondition.GetConditionString();
            Text_Get.Value = Tell("Challenge_Success");
            return;
        }
        Text_Stage.Value = gochapter < 1 ? Tell("狩猎训练") : Tell(Cleared ? "章节通关" : "ChapterIndex_x", gochapter);
        Text_Beat.Value = gochapter < 1 ? Tell(Cleared ? "恭喜你通关狩猎训练" : "挑战狩猎训练失败")
            : OfTheRoad(Run.IsHeroMode() ? "赛季击败" : "击败", Math.Max(alllayer, Save.GetRoomsKnown(Run.IsHeroMode())));      // he may have played a chapter again
    }

    /// <summary>How much of the way through all chapters so many rooms are.</summary>
    public static string OfTheRoad(string text, int rooms) => rooms < 1 ? "" :
        Tell(text, Math.Ceiling(float.Parse(LocalModelManager.Instance.Beat_beat.GetBeat(rooms).TrimEnd('%'), System.Globalization.CultureInfo.InvariantCulture)) + "%");

    // ---- the way home

    static void GoHome()
    {
        if (Save.ShowUpLevel > 0 && !Save.IsGuideNow && !WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat))
        {
            Save.OpenLevelUpPanel(0, ToMain);
            return;
        }
        ToMain();
        // who is talked to now hears of his level in the camp
        if (Save.ShowUpLevel > 0) WindowUI.InTurn(() => Save.OpenLevelUpPanel(0, null));
    }
    static void ToMain() => WindowUI.ShowLoading(() => WindowUI.ShowWindow(WindowID.WindowID_Main), null, null, BattleLoadProxy.LoadingType.eMiss);
}

/// <summary>Whether the run has done what it was asked.</summary>
public sealed class GameOverChallengeCtrl : Component
{
    public GameObject child;
    public Text Text_Content;

    public void Show(bool value) => child.Active = value;
    public void SetContent(string value) => Text_Content.Value = value;
}
