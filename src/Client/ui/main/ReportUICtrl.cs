using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Tells the makers: a face, and some words.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
public sealed class ReportUICtrl : MediatorCtrlBase
{
    const int Longest = 400;

    public ButtonCtrl Button_Close, Button_Send;
    /// <summary>Sad, so-so, happy.</summary>
    public List<Toggle> mFaces;
    public InputField mInput;
    public GameObject mHint;

    /// <summary>A page that the package names takes it instead.</summary>
    static string Page => Com.Config.ServerConfig.GetGameConfig("REPORT_URL") ?? "";

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        Button_Send.onClick = Send;
        mInput.Changed = text =>
        {
            if (text.Length > Longest) mInput.Text = text[..Longest];
            mHint.Active = text == "";
        };
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
        mInput.Text = "";
        mHint.Active = true;
        Button_Send.SetEnable(true);        // the window may have been closed while it was sending
        mFaces[^1].IsOn = true;
    }

    void Send()
    {
        var save = LocalSave.Instance;
        var report = new Dictionary<string, string>
        {
            ["player"] = save.CharName, ["version"] = PlatformHelper.GetAppVersionName(),
            ["face"] = (mFaces.FindIndex(face => face.IsOn) + 1).ToString(), ["text"] = mInput.Text,
        };
        // who he is only the makers' own page hears
        if (Page == "") StartRoutine(Post(report));
        else
        {
            Application.OpenUrl(Page + (Page.Contains('?') ? "&" : "?") + string.Join('&', report.Append(new("id", save.GetServerUserID().ToString())).Select(one => $"{one.Key}={Uri.EscapeDataString(one.Value)}")));
            Thank();
        }
    }

    /// <summary>What could not be sent stays in its field.</summary>
    IEnumerator<Wait> Post(Dictionary<string, string> report)
    {
        Button_Send.SetEnable(false);
        var answer = WebRequest.Post(Com.Config.ServerConfig.MAIN_URL + "?p=I&c=Report&a=send", report);
        yield return answer;
        Button_Send.SetEnable(true);
        if (answer.Error == null) Thank();
        else LuaInterfaces.AccountInterface.TellUnreachable();
    }

    void Thank()
    {
        Leave();
        CInstance<TipsUIManager>.Instance.Show(Tell("反馈_谢谢"));
    }
}

/// <summary>Asks once whether somebody likes it here, between a victory and its result.</summary>
[Window(Layer.eInGame, Pop = true, Mediator = NameConst.RateModuleMediator)]
public sealed class RateUICtrl : MediatorCtrlBase
{
    const string Victories = "boss_victories";
    const int Asks = 3;

    public ButtonCtrl Button_OK, Button_Refuse;

    /// <summary>The boss of a chapter was beaten: whether this is the moment.</summary>
    public static bool CountVictory()
    {
        int victories = PlayerPrefsEncrypt.GetInt(Victories) + 1;
        PlayerPrefsEncrypt.SetInt(Victories, victories);
        return victories == Asks;
    }

    protected override void OnInit()
    {
        Button_OK.onClick = () =>
        {
            Leave();
            WindowUI.ShowInTurn(WindowID.WindowID_Report);
        };
        Button_Refuse.onClick = Leave;
    }

    protected override void OnClose() => WindowUI.ShowWindow(WindowID.WindowID_GameOver);
}
