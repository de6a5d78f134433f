using System.Collections.Generic;
using Com.Config;

public sealed class NoticeModuleProxy(NoticeModuleProxy.Transfer data) : Proxy(nameof(NoticeModuleProxy), data)
{
    public sealed class Transfer { public string noticeString = ""; }
}

/// <summary>News from the server, to scroll.</summary>
[Window(Layer.eFrontNet, Pop = true, Anywhere = true, Id = WindowID.WindowID_NoticePanel, Mediator = NameConst.NoticeUIMediator, Template = "Notice/NoticePanel")]
public sealed class NoticeUICtrl : MediatorCtrlBase
{
    const float Below = 40;

    public Text DescText;
    public ButtonCtrl CloseBtn;
    public RectTransform ContentRect;

    protected override void OnInit() => CloseBtn.onClick = Leave;

    protected override void OnOpen()
    {
        if (Argument<NoticeModuleProxy.Transfer>() is not { } told) return;
        if (told.noticeString != "") Show(told.noticeString);
        else StartRoutine(OnNotice());
    }

    /// <param name="type">0 news, 10 what the login tells.</param>
    public static string Question(int type) =>
        ServerConfig.Question("Notice", "getNotice", ("gi", GameConfig.PLATFORM_ID), ("type", type), ("pi", AssetsPath.RunPlatform));

    /// <summary>Who opens it without a text gets the newest one.</summary>
    IEnumerator<Wait> OnNotice()
    {
        Show("");
        string url = Question(0);
        var www = WebRequest.Get(url);
        yield return www;
        if (www.Error != null) Debug.LogWarning($"www is error!{www.Error}{url}");
        else Show(www.Text.Trim());
    }

    void Show(string notice)
    {
        DescText.Value = notice;
        ContentRect.AnchoredPosition = default;
        ContentRect.SizeDelta = ContentRect.SizeDelta with { Y = DescText.PreferredHeight + Below };
    }
}
