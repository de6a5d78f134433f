using System.Collections.Generic;
using System.Linq;
using TableTool;

// The song is complete: the player listens, and plays it back on seven keys.
public sealed partial class GodMusicUICtrl
{
    const int Sounds = 1060050, ChestSound = 1000013, TakeSound = 1060065;
    const int Begin = 10008100, Cancel = 10008101, Opens = 10008102, Solved = 10008103, Cancelled = 10008104, Listens = 10008105,
        Begun = 10008107, Failed = 10008108, KeyNote = 10008110, SlotNote = 10008111, TakeGlow = 10008098;
    const int LightsKeys = 1, EmptySlot = 8;
    const float Beat = 1, AnswerAfter = .5f;

    public List<ButtonCtrl> MusicBtnList;
    public ButtonCtrl ListenBtn, StartPlayBtn;
    public Text PlayMusicDesc, ListenText, StartPlayText;
    public Transform MusicBtnEffectTran;
    /// <summary>Shown while the song sounds.</summary>
    public GameObject ListenBg;

    readonly List<int> mNoteArray = new();
    bool IsStartPlay, IsCanClickMusic = true;
    /// <summary>What is still to celebrate: a song just solved, a song just complete.</summary>
    bool IsNeedPlaySucc, IsNeedPlayOpen;
    Tween? playing;

    void ResetNoteArray()
    {
        mNoteArray.Clear();
        StartPlayText.Value = Tell("开始演奏");
        IsCanClickMusic = true;
    }

    /// <summary>The next one waits for another day.</summary>
    bool IsNewest => song.Row.ID == Save.GetGameRunData().MusicData.ProcessID && LocalModelManager.Instance.God_Music.GetBeanById(song.Row.ID + 1) != null;

    enum Turn { Anybody, Cricket, Player }

    /// <summary>Says whose turn it is; for the player's the keys light up one after the other.</summary>
    void Give(Turn turn)
    {
        PlayMusicDesc.Value = Tell(turn switch { Turn.Cricket => "听蟋蟀奏", Turn.Player => "轮到你了", _ => song.CanTakeBig ? "宝箱开了" : song.IsBigTaken ? IsNewest ? "明天新歌" : "宝箱已领" : "请演奏你听到的旋律，以解锁宝箱" });
        if (turn != Turn.Player) return;
        for (int i = 0; i < MusicBtnList.Count; i++)
        {
            var key = MusicBtnList[i].Transform;
            new Tween().Wait(i * .07f).Call(() => key.ScaleTo(new(1.12f), .12f).Then(key.ScaleTo(Vector3.One, .16f)).Real()).Real();
            GameLogic.PlayUIEffect(KeyNote, key, null);
        }
    }

    void Listen()
    {
        InitUI();
        ListenBg.Active = true;
        Give(Turn.Cricket);
        GameLogic.PlayUIEffect(Listens, ListenBtn.Transform, null);
        playing = new Tween().Wait(Beat);
        for (int i = 0; i < song.Steps; i++)
        {
            int at = i;
            playing.Call(() => Sound(song.Row.SignRewardList[at].NoteID, at, song.Row.Type == LightsKeys)).Wait(Beat);
        }
        playing.Call(StartPlay);
    }

    void Sound(int note, int slot, bool lightsKey)
    {
        SoundManager.PlayUI(Sounds + note);
        GameLogic.PlayUIEffect(SlotNote, DayBtnList[slot].Transform, null);
        if (lightsKey) GameLogic.PlayUIEffect(KeyNote, MusicBtnList[note - 1].Transform, null);
    }

    /// <summary>Begins an attempt, or gives it up.</summary>
    void StartPlay()
    {
        bool cancels = IsStartPlay;
        InitUI();
        GameLogic.PlayUIEffect(cancels ? Cancel : Begin, StartPlayBtn.Transform, null);
        GameLogic.PlayUIEffect(cancels ? Cancelled : Begun, MusicBtnEffectTran, null);
        if (cancels) return;
        foreach (var slot in DayBtnList) slot.ShowNote(EmptySlot);
        IsStartPlay = true;
        Give(Turn.Player);
        StartPlayText.Value = Tell("取消演奏");
    }

    /// <summary>Whether notes have been played, which another touch would spoil. An attempt without any ends.</summary>
    bool HasPlayed()
    {
        if (IsStartPlay && mNoteArray.Count == 0) InitUI();
        return IsStartPlay;
    }

    void OnClickMusicBtn(int note)
    {
        if (!IsCanClickMusic) return;
        if (!IsStartPlay)
        {
            SoundManager.PlayUI(Sounds + note);
            return;
        }
        Sound(note, mNoteArray.Count, true);
        DayBtnList[mNoteArray.Count].ShowNote(note);
        mNoteArray.Add(note);
        if (mNoteArray.Count < song.Steps) return;
        IsCanClickMusic = false;
        playing = new Tween().Wait(AnswerAfter).Call(Answer);
    }

    void Answer()
    {
        if (!song.Row.SignRewardList.Select(s => s.NoteID).SequenceEqual(mNoteArray)) WindowUI.ShowWindow(WindowID.WindowID_MusicFail);
        else if (song.IsSolved) WindowUI.ShowWindow(WindowID.WindowID_MusicSuccess);
        else
        {
            IsNeedPlaySucc = true;
            Save.base_lg.Music_Answer(song.Row.ID, mNoteArray);
        }
        ResetNoteArray();
    }

    /// <summary>The window that told the result has closed.</summary>
    void OnAnswer(bool right)
    {
        InitUI();
        if (!right)
        {
            GameLogic.PlayUIEffect(Cancel, StartPlayBtn.Transform, null);
            GameLogic.PlayUIEffect(Failed, MusicBtnEffectTran, null);
        }
        else if (IsNeedPlaySucc)
        {
            IsNeedPlaySucc = false;
            GameLogic.PlayUIEffect(Solved, BigRewardBtn.Transform, null);
        }
    }

    void OnPlayOpenEffect()
    {
        if (!IsNeedPlayOpen) return;
        IsNeedPlayOpen = false;
        GameLogic.PlayUIEffect(Begin, StartPlayBtn.Transform, null);
        GameLogic.PlayUIEffect(Opens, MusicBtnEffectTran, null);
    }

    // ---- the chest

    void OnOpenBigReward()
    {
        if (HasPlayed()) return;
        SoundManager.PlayUI(ChestSound);
        RewardParent.Open(Tell("乐神大奖"), Tell("乐神宝藏提示"), song.Row.BigReward, Tell("收下"), GetBigReward, song.CanTakeBig);
        if (song.CanTakeBig) Glow(TakeGlow, RewardParent.GetRewardBtn.Transform);
    }

    void GetBigReward()
    {
        SoundManager.PlayUI(TakeSound);
        RewardParent.PrepareFlights();
        Save.base_lg.Music_GetBigReward(song.Row.ID);
    }
}
