/// <summary>The pets' yard as a page.</summary>
public sealed class MainUIPage5Ctrl : TribeTabsCtrl
{
    protected override void OnInit()
    {
        base.OnInit();
        mBuildType = Building.PetHouse;
    }

    protected override void OnOpen() => Choose(All_Btn);
}
