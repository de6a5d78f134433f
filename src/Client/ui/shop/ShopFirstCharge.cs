/// <summary>The strip that tells of the day's gift, and when the next one comes.</summary>
public sealed class ShopFirstCharge : ShopOneBase
{
    const int Day = 86400;

    public Text Text_Time;
    public ButtonCtrl Click_Btn;
    public GameObject Obj_New;

    protected override void Awake() => Click_Btn.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_FirstCharge);

    public override void OnInit()
    {
        StopRepeats();
        Repeat(ShowTime, 0, 1);
    }
    public override void OnDeinit() => StopRepeats();
    public override void OnLanguageChange() => ShowTime();

    void ShowTime()
    {
        Obj_New.Active = !FirstChargeUICtrl.IsTaken;
        int left = Day - ((int)ClientNet.Common.Base.TimeAPI.GetTime() - LocalSave.Instance.GetServerOpenTime()) % Day;
        Text_Time.Value = Obj_New.Active ? Tell("奖励已刷新") : LocalSave.UpdateTimeText(left);
    }
}
