using TableTool;

/// <summary>Announces what the camp can do now, or lets the player look ahead at it.</summary>
[Window(Layer.eFrontEvent, Template = "MainUI/Tribe/NewFunctionPanel")]
public sealed class NewFunctionCtrl : MediatorCtrlBase
{
    const int Opened = 10008029, Ahead = 10008036, Season = 0;

    public Text Title_Name, Build_Name, Build_Des;
    public Image Build_Icon;
    public Transform EffectParent;
    public ButtonCtrl Button_Click;

    int unlockID;
    bool bShowTips;
    NewFunction? newFunData;
    GameObject? effect;

    static LocalSave Save => LocalSave.Instance;
    bool IsBuilt => newFunData!.BuildType >= 0;

    protected override void OnInit() => Button_Click.onClick = Confirm;

    protected override void OnOpen()
    {
        if (Argument<NewFunctionProxy.Transfer>() is not { } told) return;
        foreach (var id in new[] { WindowID.WindowID_BuildSuccess, WindowID.WindowID_TribeInfo, WindowID.WindowID_TribeBuildInfo }) WindowUI.CloseWindow(id);
        (unlockID, bShowTips) = (told.unlockID == -1 ? Save.GetNewFunIdx() : told.unlockID, told.bShowTips);
        newFunData = Save.GetNewFunItem(unlockID);
        if (newFunData == null) return;
        Build_Icon.Sprite = IsBuilt ? SpriteManager.GetMain($"tribe_{newFunData.BuildType}_1") : ResourceManager.GetSprite("icons", newFunData.Icon);
        effect = GameLogic.PlayUIEffect(bShowTips ? Opened : Ahead, EffectParent, effect);
    }

    void Confirm()
    {
        Leave();
        if (!bShowTips || newFunData == null) return;
        if (!IsBuilt)
        {
            Save.SetNewsTold(unlockID);
            return;
        }
        if (unlockID == Season) Save.SetHeroModeIdx(1);
        else Save.SetNewFunIdx(unlockID);
        if (Save.GetLevel() >= newFunData.Level) GameLogic.Hold.Guide.ShowGuideTips(newFunData.BuildType);
    }

    protected override void OnLanguageChange()
    {
        Title_Name.Value = Tell(bShowTips ? "新功能开启" : "新功能预览");
        if (newFunData == null) return;
        Build_Name.Value = Tell(IsBuilt ? "Tribe_" + newFunData.BuildType : newFunData.Tips);
        Build_Des.Value = Tell(newFunData.Des) + (bShowTips ? "" : "\n" + TribeItemCtrl.GetMissing(newFunData.BuildType));
    }
}
