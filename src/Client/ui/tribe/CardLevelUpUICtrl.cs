/// <summary>Its data is the card.</summary>
public sealed class CardLevelUpProxy(LocalSave.CardOne card) : Proxy(nameof(CardLevelUpProxy), card);

/// <summary>Celebrates a new talent: what it gives, or what its first lesson will bring.</summary>
[Window(Layer.eFront2)]
public sealed class CardLevelUpUICtrl : MediatorCtrlBase
{
    const float Step = .3f, Up = 100, Widest = 520;

    public Text Text_CardName, Text_Before, Text_After;
    public CanvasGroup CardParent;
    public CardOneCtrl mCard;
    public GameObject Image_Arrow;
    public Transform AttributeParent;
    public TapToCloseCtrl mCloseCtrl;

    Tween? show;

    protected override void OnInit() => mCloseCtrl.OnClose = () => WindowUI.CloseWindow(WindowID.WindowID_CardLevelUp);

    protected override void OnOpen()
    {
        if (Argument<LocalSave.CardOne>(nameof(CardLevelUpProxy)) is not { } card) return;
        Text_CardName.Value = Tell("天赋名称" + card.CardID);
        mCard.InitCard(card, true);
        Text_Before.Value = Tell("天赋描述" + card.CardID, card.GetCurrentDesc());
        Text_After.Value = Tell("天赋描述" + card.CardID, card.Unlock ? card.GetCurrentDesc() : card.GetNextDesc());
        // what takes a sentence stands alone, in lines
        float room = Text_After.PreferredWidth;
        Text_Before.GameObject.Active = Image_Arrow.Active = !card.Unlock && room < Widest / 2;
        Text_After.RectTransform.SizeDelta = room < Widest ? new(0, 60) : new(Widest, 120);

        mCloseCtrl.Show(false);
        CardParent.Alpha = 0;
        Text_CardName.Transform.LocalPosition = CardParent.Transform.LocalPosition = AttributeParent.LocalScale = default;
        show = Rise(Text_CardName).Then(Rise(CardParent)).With(Tween.To(0, 1, Step, alpha => CardParent.Alpha = alpha))
            .Then(AttributeParent.ScaleTo(new(1.3f), .2f)).Then(AttributeParent.ScaleTo(Vector3.One, .1f)).Call(() => mCloseCtrl.Show(true)).Real();

        static Tween Rise(Component part) => part.Transform.LocalMoveTo(new(0, Up, 0), Step);
    }

    protected override void OnClose() => show?.Kill();
    protected override void OnLanguageChange() { }
}
