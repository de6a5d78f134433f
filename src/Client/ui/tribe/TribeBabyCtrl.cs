using TableTool;

/// <summary>The pets, and the two that go along with the hero.</summary>
public sealed class TribeBabyCtrl : TribeBaseCtrl
{
    const int LeftSound = 1060049;

    public BabyPagesCtrl mPages;
    public BabyPlaceCtrl Baby_Btn1, Baby_Btn2;

    protected override void OnInit()
    {
        Baby_Btn1.Button.onClick = () => mPages.Find(Save.GetCombatBabyID(0));
        Baby_Btn2.Button.onClick = () => mPages.Find(Save.GetCombatBabyID(1));
    }

    protected override void OnOpen()
    {
        GameLogic.SetLight(true);
        mPages.Open(false);
        UpdateCombatBaby(false);
    }

    protected override void OnClose()
    {
        GameLogic.SetLight(false);
        mPages.Close();
    }

    /// <summary>Who has arrived is welcomed.</summary>
    void UpdateCombatBaby(bool IsShowEffect)
    {
        Baby_Btn1.Show(Save.GetCombatBabyID(0), IsShowEffect);
        Baby_Btn2.Show(Save.GetCombatBabyID(1), IsShowEffect);
    }

    public override void OnHandleNotification(Notification notification)
    {
        mPages.OnHandleNotification(notification);
        if (notification.Name != Baby_Combat_OnCall) return;
        UpdateCombatBaby(true);
        if (notification.Body is -1) SoundManager.PlayUI(LeftSound);
    }

    protected override void OnLanguageChange()
    {
        mPages.OnLanguageChange();
        UpdateCombatBaby(false);
    }
}

/// <summary>A place beside the hero.</summary>
public sealed class BabyPlaceCtrl : Component
{
    const int Arrives = 10008047;

    public ButtonCtrl Button;
    public Image Baby_Img;
    public Text Baby_Name;

    GameObject? effect;

    /// <param name="pet">-1: nobody.</param>
    public void Show(int pet, bool welcome)
    {
        var row = LocalModelManager.Instance.Character_Baby.GetBeanById(pet);
        bool came = row != null && !Baby_Img.GameObject.Active;
        Baby_Img.GameObject.Active = row != null;
        Baby_Name.Value = row == null ? "" : Tell(row.Name);
        if (row != null) Baby_Img.Sprite = SpriteManager.GetEquip(row.UnlockCostItemID);
        if (came && welcome) effect = GameLogic.PlayUIEffect(Arrives, Baby_Img.Transform, effect);
    }
}
