using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

/// <summary>A round that the player enters for the first time, and what it brings.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Template = "MainUI/Tribe/ZhouMuUnLockPanel")]
[Hears(Change_ZhouMu_OnCall)]
public sealed class ZhouMuUnLockUICtrl : ZhouMuUICtrl
{
    const int SlotWeeksSeen = (int)OpenZhouMuIndex, Opens = 10008042, Entered = 10008043;
    const float Farewell = 1;

    public Text TitleText, ZhouMuNumText, DescText, EnterText, ZhouMuDes, NewText3;
    public ButtonCtrl EnterBtn, CloseBtn;
    public Transform mEffectTran;

    int mIndex;
    GameObject? meffectObj, meffectObj2;
    Tween? seq;

    protected override void OnInit()
    {
        EnterBtn.onClick = () => Save.base_lg.Canrival_CarnivalWeeksSwitch(mIndex, false);
        CloseBtn.onClick = Dismiss;
    }

    protected override void OnOpen()
    {
        mIndex = Save.ClickZhouMuNum;
        meffectObj = GameLogic.PlayUIEffect(Opens, mEffectTran, null);
        if (Save.CustomData[SlotWeeksSeen] < mIndex) Save.base_lg.UpdateCustomData(SlotWeeksSeen, mIndex, false);
        // a season opens by the calendar, not with a round
        NewText3.Transform.Parent!.GameObject.Active = false;
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name != Change_ZhouMu_OnCall) return;
        meffectObj2 = GameLogic.PlayUIEffect(Entered, mEffectTran, meffectObj2);
        seq?.Kill();
        seq = new Tween().Wait(Farewell).Call(Leave);
    }

    protected override void OnClose()
    {
        seq?.Kill();
        seq = null;
        Save.ClickZhouMuNum = -1;
        GameTools.Drop(ref meffectObj);
        GameTools.Drop(ref meffectObj2);
    }

    protected override void OnLanguageChange()
    {
        int round = mIndex + 1;
        TitleText.Value = Tell("%s1周目开启", round);
        ZhouMuNumText.Value = round.ToString();
        DescText.Value = Tell("%s1周目将开启以下功能", round);
        EnterText.Value = Tell("进入%s1周目", round);
        ZhouMuDes.Value = Range();
        NewText3.Value = Tell("新赛季");
    }
}
