/// <summary>The practice yard: dress, improve, and try it at once on people of straw.</summary>
[Window(Layer.eFront, Template = "MainUI/Tribe/WarriorBattalion")]
[Hears(Update_Equip_Level_Info, Equip_StarUp_CallBack, Tribe_RedNode_Update_OnCall, MainUI_EquipRedCountUpdate)]
public sealed class WarriorBattalionUICtrl : MediatorCtrlBase
{
    const int StrawYard = 2001, GroundLevel = 2;

    public ButtonCtrl Close_Btn, Button_Try;
    public Transform HeroParent;

    CharUICtrl? hero;

    public static bool IsOpen => LocalSave.Instance.GetBuildData(Building.HuntingGround).Level >= GroundLevel;

    protected override void OnInit()
    {
        Close_Btn.onClick = Leave;
        Button_Try.onClick = () =>
        {
            Leave();
            GameLogic.BeginRun(StrawYard, BattleSource.eActivity, null, () => WindowUI.ShowInTurn(WindowID.WindowID_WarriorBattalion));     // when he is back
        };
    }

    protected override void OnOpen()
    {
        LocalSave.Instance.SetNewsTold(LocalSave.PracticeNews);
        if (!hero)
        {
            hero = CInstance<UIResourceCreator>.Instance.get_gameobject("UIPanel/MainUI/Char", HeroParent).GetComponentInChildren<CharUICtrl>()!;
            hero.Init();
        }
        hero!.Open();
        hero.LanguageChange();
    }

    protected override void OnClose() => hero!.Close();
    protected override void OnLanguageChange() { if (hero) hero.LanguageChange(); }
    public override void OnHandleNotification(Notification notification) => hero!.OnHandleNotification(notification);
}
