using System.Collections.Generic;
using TableTool;

/// <summary>A song: it is learnt step by step, one a day, and then played by heart.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Id = WindowID.WindowID_GodMusicPanel, Mediator = NameConst.GodMusicMediator, Template = "Music/GodOfMusicPanel")]
[Hears(GodMusic_Update_OnCall, GodMusic_Answer_OnCall, OnReset_Daily_OnCall)]
public sealed partial class GodMusicUICtrl : MediatorCtrlBase
{
    const int SignGlow = 10008097, ChestGlow = 10008099, Changed = 10008106, SlotSound = 1060066, StorySound = 1060065;

    /// <summary>Where the steps stand, by their number.</summary>
    static readonly Vector2[][] MusicBtnPos =
    [
        [new(0, -175)],
        [new(-104, -175), new(104, -175)],
        [new(-250, 0), new(0, -164), new(250, 0)],
        [new(-250, 0), new(-100, -164), new(100, -164), new(250, 0)],
        [new(-292, 64), new(-186, -107), new(4, -165), new(186, -107), new(292, 64)],
        [new(-322, 88), new(-242, -78), new(-95, -170), new(95, -170), new(242, -78), new(322, 88)],
        [new(-332, 208), new(-275, 34), new(-183, -111), new(1, -174), new(183, -111), new(275, 34), new(332, 208)],
    ];

    public Text LegendNameText;
    public ButtonCtrl CloseBtn, Tips_Btn, LegendBtn, BigRewardBtn;
    public List<MusicSlotCtrl> DayBtnList;
    public RedNodeCtrl LegendRed, BigRewardRed;
    /// <summary>The two phases: learning and playing.</summary>
    public GameObject StateObj1, StateObj2;
    public GameObject BigRewardTween, GetRewardTag;
    public Image Chest;
    public MusicPanelCtrl RewardParent;

    readonly List<GameObject?> glows = new();
    SongState song;
    int LastMusicID = -1, NowSignIndex = -1;
    long mleftTime = -1;

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        for (int i = 0; i < DayBtnList.Count; i++)
        {
            int step = i;
            DayBtnList[i].DayBtn.onClick = () => OnDailySign(step);
            MusicBtnList[i].onDown = () => OnClickMusicBtn(step + 1);
        }
        BigRewardBtn.onClick = OnOpenBigReward;
        LegendBtn.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_MusicLegend);
        ListenBtn.onClick = Listen;
        StartPlayBtn.onClick = StartPlay;
        CloseBtn.onClick = Leave;
        Tips_Btn.onClick = () => RewardParent.Open(Tell("乐神规则"), Tell("乐神规则说明"), [], Tell("确定"));
        RewardParent.closed = OnPlayOpenEffect;
    }

    protected override void OnOpen()
    {
        SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eGoldMusic);
        RewardParent.GameObject.Active = false;
        ShowMusicInProgress();
    }

    static void ShowMusicInProgress() => Save.base_lg.Music_SelectMusic(Save.GetGameRunData().MusicData.ProcessID);

    protected override void OnClose()
    {
        StopRepeat(TimeCountDown);
        ShowMusicInProgress();
        playing?.Kill();
        ClearGlows();
        Save.ClearFly();
        SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eMain);
        LastMusicID = NowSignIndex = -1;
        IsNeedPlaySucc = IsNeedPlayOpen = false;
    }

    /// <summary>Draws everything anew from the player's record; what sounds and an attempt end by it.</summary>
    void InitUI()
    {
        StopRepeat(TimeCountDown);
        ClearGlows();
        playing?.Kill();
        IsStartPlay = ListenBg.Active = false;
        mleftTime = -1;
        var record = Save.GetGameRunData().MusicData;
        if (LocalModelManager.Instance.God_Music.GetBeanById(record.CurMusicID) is not { SignRewardList.Count: > 0 } row) return;

        song = new(row, record);
        Give(Turn.Anybody);
        ResetNoteArray();
        NowSignIndex = song.NextStep;
        for (int i = 0; i < DayBtnList.Count; i++) ShowStep(i);

        bool complete = song.IsComplete;
        if (complete && row.ID == LastMusicID && !StateObj2.Active) IsNeedPlayOpen = true;
        StateObj1.Active = !complete;
        StateObj2.Active = complete;
        if (LastMusicID != -1 && LastMusicID != row.ID) GameLogic.PlayUIEffect(Changed, BigRewardBtn.Transform, null);
        LastMusicID = row.ID;

        BigRewardRed.Warn(song.CanTakeBig);
        BigRewardTween.Active = song.CanTakeBig;
        if (song.CanTakeBig) Glow(ChestGlow, BigRewardBtn.Transform);
        GetRewardTag.Active = song.IsBigTaken;
        Chest.Sprite = ResourceManager.GetSprite("icons", song.CanTakeBig || song.IsBigTaken ? "chest-open" : "chest");
        LegendNameText.Value = Tell("乐神传说_" + row.ID);
        LegendRed.Warn(Save.HaveMusicRed(row.ID));
    }

    void ShowStep(int i)
    {
        var slot = DayBtnList[i];
        slot.GameObject.Active = i < song.Steps;
        if (i >= song.Steps) return;
        slot.RectTransform.AnchoredPosition = MusicBtnPos[song.Steps - 1][i];
        if (i == NowSignIndex && !Save.IsMusicSignedToday)
        {
            mleftTime = System.Math.Max(0, Save.TimeToSign);
            slot.Show(mleftTime > 0 ? TimeLeft : Tell("可签到"), mleftTime <= 0, faint: mleftTime > 0);
            if (mleftTime > 0) Repeat(TimeCountDown);
            else Glow(SignGlow, slot.Transform);
        }
        else if (song.HasGift(i)) slot.Show(Tell("可领奖"), true);
        else if (song.IsLearnt(i) && !song.IsComplete) slot.Show(Tell("已签到"), false, true);
        else slot.Show(Tell(song.IsComplete ? "第%s1段2" : "第%s1段", i + 1), faint: !song.IsComplete);
    }

    string TimeLeft => LocalSave.UpdateTimeText2(mleftTime) + Tell("后可领取");

    void TimeCountDown()
    {
        if ((mleftTime = Save.TimeToSign) > 0) DayBtnList[NowSignIndex].DayLabel.Value = TimeLeft;
        else InitUI();
    }

    protected override void OnApplicationFocus(bool focused)
    {
        if (focused && mleftTime > 0) InitUI();
    }

    // ---- lights that stay until the next drawing

    void Glow(int effect, Transform parent) => glows.Add(GameLogic.PlayUIEffect(effect, parent, null));

    void ClearGlows()
    {
        foreach (var glow in glows) if (glow) glow.Destroy();
        glows.Clear();
    }

    // ---- a step: learnt today, or its story told again

    void OnDailySign(int step)
    {
        if (HasPlayed()) return;
        SoundManager.PlayUI(SlotSound);
        if (song.IsLearnt(step)) OpenStory(step, song.HasGift(step));
        else if (step == NowSignIndex && Save.CanSignMusic) Save.base_lg.Music_DailySign();
    }

    /// <summary>Learnt: its gift comes by itself.</summary>
    void OnSignCall(int flag)
    {
        int step = song.FindStep(flag);
        if (step < 0) return;
        OpenStory(step, false);
        if (song.HasGift(step)) TakeGift(step);
    }

    void OpenStory(int step, bool hasGift)
    {
        SoundManager.PlayUI(StorySound);
        var row = song.Row.SignRewardList[step];
        RewardParent.Open(Tell("乐神故事名称_" + row.StoryID), Tell("乐神故事内容_" + row.StoryID), row.RewardList,
            Tell(hasGift ? "收下" : "确定"), hasGift ? () => TakeGift(step) : null);
    }

    void TakeGift(int step)
    {
        RewardParent.PrepareFlights();
        Save.base_lg.Music_GetReward(song.Row.ID, song.Row.SignRewardList[step].StoryID);
    }

    public override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            case GodMusic_Update_OnCall:
                if (notification.Body is int flag) OnSignCall(flag);
                InitUI();
                break;
            case OnReset_Daily_OnCall: InitUI(); break;
            case GodMusic_Answer_OnCall: OnAnswer(notification.Body is true); break;
        }
    }

    protected override void OnLanguageChange()
    {
        ListenText.Value = Tell("聆听");
        InitUI();
    }
}
