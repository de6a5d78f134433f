/// <summary>The basket at the path: how full it is, and what waits in it.</summary>
public sealed class BasketCtrl : Component
{
    public GameObject Basket, Bubble, maxParent;
    public Image Picture;
    public Text Text_Gold;
    public ButtonCtrl Button_Open;

    const int News = 56;

    static LocalSave.HarvestData Harvest => LocalSave.Instance.mHarvest;

    protected override void Awake() => Button_Open.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_AdHarvest);

    protected override void OnEnable()
    {
        Look();
        Repeat(Look);
    }

    protected override void OnDisable() => StopRepeats();

    void Look()
    {
        // it stands there as soon as the Old Tree can teach whom it is for
        Basket.Active = LocalSave.Instance.GetBuildData(Building.Tree).Level > 0;
        if (!Basket.Active) return;
        bool ready = Harvest.get_can_reward();
        Harvest.refresh_rewards();
        Picture.Sprite = ResourceManager.GetSprite("camp", "basket-" + (Harvest.IsFull ? 2 : ready ? 1 : 0));
        Bubble.Active = ready;
        maxParent.Active = Harvest.IsFull;
        Text_Gold.Value = Harvest.gold.ToString();
        if (Harvest.isKnown || !Harvest.is_available() || LocalSave.Instance.IsGuideNow || LocalSave.Instance.BattleIn_GetIn() || !WindowUI.GetOnlyMain()) return;
        Harvest.isKnown = true;
        Harvest.Refresh();
        GameLogic.Hold.Guide.ShowGuideChat(News, true, 0, 5);
    }
}
