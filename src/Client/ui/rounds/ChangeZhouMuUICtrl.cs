using TableTool;

/// <summary>What the windows about rounds have in common: the round that the player has chosen in a menu.</summary>
public abstract class ZhouMuUICtrl : MediatorCtrlBase
{
    protected static LocalSave Save => LocalSave.Instance;
    /// <summary>Leaves without a choice.</summary>
    protected void Dismiss()
    {
        Save.ClickZhouMuNum = -1;
        Leave();
    }

    /// <summary>The chapters of the chosen round.</summary>
    protected static string Range()
    {
        var row = LocalModelManager.Instance.CarnivalWeeks.GetBeanById(Save.ClickZhouMuNum);
        int first = row?.BeginStageIndex ?? 1;
        return Tell("切换周目描述", first == 0 ? Tell("序章") : Tell("ChapterIndex_x", first), Tell("ChapterIndex_x", row?.MaxStage ?? 0));
    }
}

/// <summary>Asks before the player goes to another round.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Template = "MainUI/Tribe/ChangeZhouMuPanel")]
[Hears(Change_ZhouMu_OnCall)]
public sealed class ChangeZhouMuUICtrl : ZhouMuUICtrl
{
    public Text NumText;
    public ButtonCtrl SureBtn, CloseBtn;

    int mIndex;

    protected override void OnInit()
    {
        SureBtn.onClick = () => Save.base_lg.Canrival_CarnivalWeeksSwitch(mIndex, false);
        CloseBtn.onClick = Dismiss;
    }

    protected override void OnOpen()
    {
        mIndex = Save.ClickZhouMuNum;
        NumText.Value = (mIndex + 1).ToString();
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name != Change_ZhouMu_OnCall) return;
        Leave();
        WindowUI.ShowWindow(WindowID.WindowID_ChangeZhouMuSucc);
    }
}

/// <summary>The player is in another round.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Template = "MainUI/Tribe/ChangeZhouMuSuccessPanel")]
public sealed class ChangeZhouMuSuccUICtrl : ZhouMuUICtrl
{
    const int Shine = 10008066;

    public Text NumText, ZhouMuDes;
    public ButtonCtrl SureBtn, CloseBtn;
    public Transform mEffectTran;

    GameObject? mEffectObj;

    protected override void OnInit() => CloseBtn.onClick = SureBtn.onClick = Dismiss;

    protected override void OnOpen()
    {
        NumText.Value = (Save.ClickZhouMuNum + 1).ToString();
        mEffectObj = GameLogic.PlayUIEffect(Shine, mEffectTran, mEffectObj);
        ZhouMuDes.Value = Range();
    }

    protected override void OnClose() => Save.ClickZhouMuNum = -1;
}
