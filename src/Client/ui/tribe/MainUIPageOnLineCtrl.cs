/// <summary>The hunting ground as a page of the main screen.</summary>
public sealed class MainUIPageOnLineCtrl : TribeTabsCtrl
{
    protected override void OnInit()
    {
        base.OnInit();
        mBuildType = Building.HuntingGround;
    }

    protected override void OnOpen() => Choose(Battle_Btn!);
}
