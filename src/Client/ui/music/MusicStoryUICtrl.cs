using System.Linq;

public sealed class MusicStoryProxy(MusicStoryProxy.Transfer data) : Proxy(nameof(MusicStoryProxy), data)
{
    public sealed class Transfer { public int MusicID; }
}

/// <summary>The tale of a song that the player has solved, from its first verse to its last.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Template = "Music/MusicStoryPanel")]
public sealed class MusicStoryUICtrl : MediatorCtrlBase
{
    const float Gap = 18;

    public Text Text_Title, DescText;
    public ButtonCtrl CloseBtn;
    public RectTransform ContentRect;

    protected override void OnInit() => CloseBtn.onClick = Leave;

    protected override void OnLanguageChange()
    {
        if (Argument<MusicStoryProxy.Transfer>() is not { } told || TableTool.LocalModelManager.Instance.God_Music.GetBeanById(told.MusicID) is not { } song) return;
        Text_Title.Value = Tell("乐神传说_" + told.MusicID);
        DescText.Value = string.Join("\n\n", song.SignRewardList.Select(verse => Tell("乐神故事内容_" + verse.StoryID)));
        ContentRect.AnchoredPosition = default;
        ContentRect.SizeDelta = ContentRect.SizeDelta with { Y = DescText.PreferredHeight + Gap };
    }
}
