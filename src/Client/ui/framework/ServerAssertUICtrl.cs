using System;

/// <summary>The server is closed: until when, or why.</summary>
[Window(Layer.eFrontNet, Pop = true, Anywhere = true)]
public sealed class ServerAssertUICtrl : MediatorCtrlBase
{
    public Text Text_Content;
    public ButtonCtrl CloseBtn;

    ServerAssertProxy.Transfer? mTransfer;

    protected override void OnInit() => CloseBtn.onClick = Leave;
    protected override void OnOpen() => mTransfer = Argument<ServerAssertProxy.Transfer>();

    protected override void OnLanguageChange()
    {
        Text_Content.Value = mTransfer is not { assertendtime: >= 1 } ? mTransfer?.Tips ?? ""
            : Tell("serverassert_content", Left(DateTimeOffset.FromUnixTimeSeconds(mTransfer.assertendtime) - DateTimeOffset.UtcNow));
    }

    /// <summary>Roughly: nobody is told to come back in less than ten minutes.</summary>
    static string Left(TimeSpan time) =>
        time.TotalDays >= 1 ? Tell("time_day", (int)time.TotalDays)
        : time.TotalHours >= 1 ? Tell("time_hour", (int)time.TotalHours)
        : Tell("time_minute", Math.Max(10, (int)time.TotalMinutes));
}
