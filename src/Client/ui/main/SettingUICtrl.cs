/// <summary>The settings. Each row changes its own at once.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
public sealed class SettingUICtrl : MediatorCtrlBase
{
    public ButtonCtrl Button_Close, Button_ChangeAccount, GM, Button_Report;
    public SettingMusicCtrl mMusicCtrl;
    public SettingSoundCtrl mSoundCtrl;
    public SettingLanguageCtrl mLanguageCtrl;
    public SettingQualityCtrl mQualityCtrl;
    public SettingProducterCtrl mProducterCtrl;
    public Text Text_Version, Text_UserID;
    public ButtonSwitchCtrl FullScreen_Button;

    protected override void OnInit()
    {
        FullScreen_Button.onClick = () =>
        {
            Engine.Screen.Full = !Engine.Screen.Full;
            ShowFullScreen();
        };
        Button_Close.onClick = Leave;
        GM.onClick = GMCtrl.Toggle;
        Button_Report.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_Report);
        Button_ChangeAccount.onClick = Com.Core.Facade.GameMgr.ReturnToLogin;
    }

    void ShowFullScreen() => FullScreen_Button.SetSwitch(Engine.Screen.Full);

    protected override void OnOpen()
    {
        SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
        ShowFullScreen();
        GM.GameObject.Active = GMCtrl.IsTester;
    }

    protected override void OnLanguageChange()
    {
        ShowFullScreen();
        Text_UserID.Plain = $"{Tell("设置_玩家ID")}{Tell("：")}{LocalSave.Instance.CharName}";
        Text_Version.Value = $"{Tell("AppVersion")}{Tell("：")}{PlatformHelper.GetAppVersionName()}";
        mQualityCtrl.UpdateLanguage();
        mLanguageCtrl.UpdateLanguage();
    }
}
