/// <summary>The hunt, as a tab of the hunting ground.</summary>
public sealed class TribeBattleCtrl : TribeBaseCtrl
{
    public HuntingUICtrl mHuntingUICtrl;
    public ButtonCtrl ArmyCamp_Btn;

    protected override void OnInit() => ArmyCamp_Btn.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_WarriorBattalion);

    protected override void OnOpen()
    {
        mHuntingUICtrl.Show(true);
        ArmyCamp_Btn.GameObject.Active = WarriorBattalionUICtrl.IsOpen;
    }
    protected override void OnClose() => mHuntingUICtrl.Show(false);
}
