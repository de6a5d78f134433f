using System;
using System.Linq;
using TableTool;

/// <summary>All songs: the one being learnt first, then those that still have something to give.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Template = "Music/MusicLegendPanel")]
public sealed class MusicLegendUICtrl : MediatorCtrlBase
{
    const int Opens = 1060067, Chosen = 1000008;

    public Transform ItemParentTran;
    public MusicLegendItem ItemCopyItem;
    public ButtonCtrl CloseBtn;

    readonly MutiCachePool<MusicLegendItem> mCachePool = new();

    protected override void OnInit()
    {
        CloseBtn.onClick = Leave;
        mCachePool.Init(GameObject, ItemCopyItem.GameObject);
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(Opens);
        var save = LocalSave.Instance;
        var songs = LocalModelManager.Instance.God_Music.GetGodMusicDict().Values.Select(row => new SongState(row, save.GetGameRunData().MusicData));
        mCachePool.Show(songs.OrderBy(s => s.Row.ID != save.MusicInProgress).ThenBy(s => s.IsBigTaken).ThenBy(s => !s.IsComplete), ItemParentTran, (item, song) =>
        {
            item.Init(song, song.Row.ID == save.MusicInProgress);
            item.OnClickCall = OnSelectMusic;
        });
    }

    void OnSelectMusic(int id)
    {
        SoundManager.PlayUI(Chosen);
        if (id != LocalSave.Instance.GetGameRunData().MusicData.CurMusicID) LocalSave.Instance.base_lg.Music_SelectMusic(id);
        Leave();
    }
}

/// <summary>A song of the list.</summary>
public sealed class MusicLegendItem : Component
{
    const float Width = 290, WidthBesideTale = 212;

    public ButtonCtrl SelectBtn, ReadBtn;
    public Text DescText;
    public RedNodeCtrl mRedNode;
    public GameObject LockObj, OwnObj, NowIngObj, CompleteObj;

    public Action<int>? OnClickCall { get; set; }

    public void Init(SongState song, bool inProgress)
    {
        int id = song.Row.ID;
        bool opens = inProgress || song.IsComplete;
        SelectBtn.onClick = () => { if (opens) OnClickCall?.Invoke(id); };
        ReadBtn.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_MusicStory, new MusicStoryProxy(new() { MusicID = id }));
        ReadBtn.GameObject.Active = song.IsSolved;
        DescText.RectTransform.SizeDelta = DescText.RectTransform.SizeDelta with { X = song.IsSolved ? WidthBesideTale : Width };
        DescText.Value = Tell("乐神传说_" + id);
        CompleteObj.Active = song.IsSolved;
        NowIngObj.Active = inProgress;
        OwnObj.Active = !inProgress && opens;
        LockObj.Active = !opens;
        mRedNode.Warn(opens && song.Waits(inProgress && LocalSave.Instance.CanSignMusic));
    }
}
