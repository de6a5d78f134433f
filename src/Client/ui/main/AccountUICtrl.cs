/*
 * Runs the login window, from the press on the enter button to the account login, and fetches the
 * news shown beside it. OnLogin only checks the input, locks the button for a moment and raises an
 * event; the web server is asked when AccountLoginOnCall arrives, and OnAnswer then either shows
 * the refusal or goes on to AccountInterface.AccountLogin. Login and news share Ask, which runs
 * one request as a routine and calls back with the text. CanClickEnter and the cooling tween
 * together hold the lock on the button.
 */
using System;
using System.Collections.Generic;
using System.Text.Json;
using ClientLogic;
using ClientNet.Common.Base;
using Com.Config;
using Com.Core;
using Com.Define;
using LuaInterfaces;

/// <summary>The first window: name, password and the way in. The login's scripts choose the server; the web server is asked before it.</summary>
[Window(Layer.eFrontNet, Template = "Account/AccountUIPanel")]
[Hears(AccountLoginOnCall, AccountSdkLoginOnCall)]
public sealed class AccountUICtrl : MediatorCtrlBase
{
    public const int StoppedByPlayer = 37;
    const int Closed = 3;
    const float RefrsehTime = 2;

    public InputField userInputField, passwordInputField;
    public GameObject InputObj, NoticeParent;
    public ButtonCtrl enterGameButton, NoticeButton;
    public Text NoticeDesc, AppVersionText, ResVersionText, Text_Guest;
    public Image enterMask;

    bool CanClickEnter = true;
    Tween? cooling;

    /// <summary>On these platforms the player types name and password here.</summary>
    static bool Types => GameConfig.PLATFORM_ID is "4" or "5";

    protected override void OnInit()
    {
        string name = AccountInterface.GetUserName(), password = AccountInterface.GetPassWord();
        // Filled in only for an account with a stored password; a guest finds both fields as they
        // were.
        if (!AccountInterface.IsGuest && password != "") (userInputField.Text, passwordInputField.Text) = (name, password);
        NoticeButton.onClick = () => OnNotice(true);
        enterGameButton.onClick = OnLogin;
    }

    protected override void OnOpen()
    {
        if (AccountInterface.IsConnectNet()) LogicClient.GetSingleton().Stop(StoppedByPlayer);
        GameLogic.Hold.Guide.DeInit();
        WindowUI.CloseWindow(WindowID.WindowID_Main);
        SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eAccount);
        ShowNotice(false);
        // Where nothing is typed the enter button starts hidden too, and OnHandleNotification
        // shows it once AccountSdkLoginOnCall arrives.
        InputObj.Active = enterGameButton.GameObject.Active = Types;
        Facade.UIEventMgr.OnGameEvent(UI_EVENT_TYPE.UI_EVENT_STAGE_ENTER);
        Facade.UIEventMgr.OnGameEvent(UI_EVENT_TYPE.UI_EVENT_ACCOUNT_UI_CTRL_OPEN);
        NoticeParent.Active = false;
        Ask(NoticeUICtrl.Question(10), text =>
        {
            NoticeDesc.Value = text;
            NoticeParent.Active = text != "";
        });
        enterMask.Transform.LocalScale = new(1, 0, 1);
        AppVersionText.Value = ServerConfig.LocalAppVersion;
        ResVersionText.Value = ServerConfig.LocalResVersion == ServerConfig.LocalAppVersion ? "" : ServerConfig.LocalResVersion;     // an update may have brought newer content
    }

    protected override void OnClose()
    {
        // The killed tween can no longer unlock the button at its end, so Cool(false) is called by
        // hand; otherwise the window would open again with a dead button.
        cooling?.Kill();
        Cool(false);
    }

    void ShowNotice(bool show) => NoticeButton.Transform.Parent!.GameObject.Active = show;

    // ---- the way in

    void Cool(bool on)
    {
        CanClickEnter = !on;
        enterGameButton.SetEnable(!on);
    }

    void OnLogin()
    {
        if (!CanClickEnter) return;
        // Reads as (name is empty) != (password is empty), so it stops only when exactly one is
        // missing. A name without a password gets the tip; both filled or both empty go on.
        if (Types && userInputField.Text == "" != (passwordInputField.Text == ""))
        {
            CInstance<TipsUIManager>.Instance.ShowByTID("请输入账号和密码");
            return;
        }
        Cool(true);
        cooling?.Kill();
        enterMask.Transform.LocalScale = Vector3.One;
        // The lock lasts as long as the mask takes to shrink, 2 seconds, and does not depend on
        // when the server answers.
        cooling = enterMask.Transform.ScaleTo(new(1, 0, 1), RefrsehTime).Ease(Ease.Linear).Call(() => Cool(false));
        Facade.UIEventMgr.OnGameEvent(UI_EVENT_TYPE.UI_EVENT_STAGE_ENTER, true);
    }

    /// <summary>Asks the web server whether this account may enter.</summary>
    void CallLogin()
    {
        var save = LocalSave.Instance;
        if (save.ServerState == Closed)
        {
            // The tips hold either a whole number or a text: "90" is passed on as (90, ""), while
            // "closed" becomes (-1, "closed").
            if (int.TryParse(save.ServerTips, out int until)) WindowUI.ShowServerAssert(until, "");
            else WindowUI.ShowServerAssert(-1, save.ServerTips);
            return;
        }
        Ask(ServerConfig.Question("Login", "getLogin", ("type", 0), ("src", 0), ("gi", GameConfig.PLATFORM_ID), ("pi", AccountInterface.GetRunPlatform()),
            ("code", AssetsPath.ReportID), ("acc", Types ? userInputField.Text : AccountInterface.ShownName), ("si", AccountInterface.GetServerID()), ("app", ServerConfig.LocalAppVersion),
            ("res", ServerConfig.LocalResVersion), ("lang", LanguageManager.Instance.GetLanguageString()), ("date", TimeAPI.GetTime())), OnAnswer, AccountInterface.TellUnreachable);
    }

    void OnAnswer(string text)
    {
        JsonElement answer;
        try { answer = JsonDocument.Parse(text).RootElement; }
        catch (JsonException e)
        {
            Debug.LogWarning("the login's answer cannot be read: " + e.Message);
            AccountInterface.TellUnreachable();     // whoever answered was not the server
            return;
        }
        // A missing result reads as "" and so counts as a refusal, as does an answer that is valid
        // JSON but no object.
        if (Member(answer, "result") != "0")
        {
            WindowUI.ShowServerAssert(-1, Member(answer, "reason"));
            return;
        }
        if (GameConfig.PLATFORM_ID == "1" && !Sdk.SdkManager.Instance.IsLoginSuccess()) Facade.UIEventMgr.OnGameEvent(UI_EVENT_TYPE.UI_EVENT_ACCOUNT_UI_CTRL_OPEN);
        if (Types)
        {
            // With typed accounts no SDK reports a login, so success is set here and the typed
            // pair is registered before AccountLogin runs.
            Sdk.SdkManager.Instance.SetIsLoginSuccess(true);
            AccountInterface.RegAccountLogin(userInputField.Text, passwordInputField.Text, false);
        }
        AccountInterface.AccountLogin();
    }

    /// <summary>
    /// ToString makes the number 0 and the string "0" the same, so callers can compare with text
    /// whichever the server sends.
    /// </summary>
    static string Member(JsonElement answer, string name) =>
        answer.ValueKind == JsonValueKind.Object && answer.TryGetProperty(name, out var value) ? value.ToString() : "";

    // ---- the web server

    void Ask(string url, Action<string> answered, Action? failed = null) => StartRoutine(Asking(url, answered, failed));

    /// <summary>
    /// Waits for the request and then calls exactly one side: answered with the trimmed text, or
    /// failed after an error or an empty body. A body of blanks still counts as answered and
    /// arrives as "", which is why the news callbacks test for that. Without a failed action, as
    /// with the news, a failure is only logged.
    /// </summary>
    static IEnumerator<Wait> Asking(string url, Action<string> answered, Action? failed)
    {
        var request = WebRequest.Get(url, ServerConfig.HttpRequestTimeout);
        yield return request;
        if (request.Error == null && request.Text != "")
        {
            answered(request.Text.Trim());
            yield break;
        }
        Debug.LogWarning(request.Error != null ? $"www is error!{request.Error}{url}" : "www data is null!" + url);
        failed?.Invoke();
    }

    /// <summary>Shows the news, if there are any.</summary>
    void OnNotice(bool ign_buttom)
    {
        // After an SDK login the news button is hidden until the answer proves that there is news;
        // a press on the button itself leaves it in place.
        if (!ign_buttom) ShowNotice(false);
        Ask(NoticeUICtrl.Question(0), text =>
        {
            if (text == "") return;
            ShowNotice(true);
            WindowUI.ShowWindow(WindowID.WindowID_NoticePanel, new NoticeModuleProxy(new() { noticeString = text }));
        });
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == AccountLoginOnCall) CallLogin();
        if (notification.Name != AccountSdkLoginOnCall) return;
        enterGameButton.GameObject.Active = true;
        if (notification.Body is 0) OnNotice(false);
    }

    protected override void OnLanguageChange()
    {
        Text_Guest.Value = AccountInterface.IsGuest && LocalSave.Instance.GetUserName() is { Length: > 0 } name ? Tell("游客继续", name) : Tell("游客提示");
    }
}
