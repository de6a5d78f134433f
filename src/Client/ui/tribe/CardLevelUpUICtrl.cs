using System;
using System.Collections.Generic;

/// <summary>Its data is the card.</summary>
public sealed class CardLevelUpProxy(LocalSave.CardOne card) : Proxy(nameof(CardLevelUpProxy), card);

/// <summary>Celebrates a new talent: what it gives, or what its first lesson will bring.</summary>
[Window(Layer.eFront2)]
public sealed class CardLevelUpUICtrl : MediatorCtrlBase
{
    const float Step = .3f, Up = 100;

    public Text Text_CardName;
    public CanvasGroup CardParent;
    public CardOneCtrl mCard;
    public Transform AttributeParent;
    public CardLevelUpAttCtrl copyitem;
    public TapToCloseCtrl mCloseCtrl;

    readonly List<CardLevelUpAttCtrl> mAttList = new();
    Tween? show;

    protected override void OnInit() => mCloseCtrl.OnClose = Leave;

    protected override void OnOpen()
    {
        if (Argument<LocalSave.CardOne>(nameof(CardLevelUpProxy)) is not { } card) return;
        Text_CardName.Value = Tell("天赋名称" + card.CardID);
        mCard.InitCard(card, true);
        string[] now = Lines(card, card.GetCurrentDesc()), next = Lines(card, card.GetNextDesc());
        copyitem.GameObject.Active = false;
        while (mAttList.Count < now.Length) mAttList.Add(copyitem.GameObject.Instantiate(AttributeParent).GetComponent<CardLevelUpAttCtrl>()!);
        for (int i = 0; i < mAttList.Count; i++)
        {
            mAttList[i].GameObject.Active = i < now.Length;
            if (i < now.Length) mAttList[i].UpdateUI(card.Unlock ? null : now[i], card.Unlock ? now[i] : next[i]);
        }

        mCloseCtrl.Show(false);
        CardParent.Alpha = 0;
        Text_CardName.Transform.LocalPosition = CardParent.Transform.LocalPosition = default;
        show = Rise(Text_CardName).Then(Rise(CardParent)).With(Tween.To(0, 1, Step, alpha => CardParent.Alpha = alpha)).Real();
        for (int i = 0; i < now.Length; i++) show.Then(mAttList[i].GetTweener());
        show.Call(() => mCloseCtrl.Show(true));

        static Tween Rise(Component part) => part.Transform.LocalMoveTo(new(0, Up, 0), Step);
    }

    static string[] Lines(LocalSave.CardOne card, string[] numbers) => Tell("天赋描述" + card.CardID, numbers).Split('\n');

    protected override void OnClose() => show?.Kill();
}

/// <summary>A line of what a talent gives, or will give.</summary>
public sealed class CardLevelUpAttCtrl : Component
{
    const float Size = 38, Room = 660, Arrow = 90;

    public Text Text_Before, Text_After;
    public GameObject Image_Arrow;

    /// <param name="before">What it gives today; null when only the one thing is to tell.</param>
    public void UpdateUI(string? before, string after)
    {
        Transform.LocalScale = default;
        (Text_After.Size, Text_After.Value, Text_Before.Value) = (Size, after, before ?? "");
        Text_Before.GameObject.Active = Image_Arrow.Active = before != null && Text_Before.PreferredWidth + Arrow + Text_After.PreferredWidth <= Room;
        Text_After.Size = Math.Min(Size, Size * Room / Math.Max(1, Text_After.PreferredWidth));
    }

    public Tween GetTweener() => Transform.ScaleTo(new(1.3f), .2f).Then(Transform.ScaleTo(Vector3.One, .1f));
}
