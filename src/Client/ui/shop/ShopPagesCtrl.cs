using System.Collections.Generic;

/// <summary>A page of the shop: a template of its name in UIPanel/ShopUI. Its height may change when it is shown.</summary>
public abstract class ShopOneBase : Component
{
    /// <summary>Each time the shop shows it.</summary>
    public virtual void OnInit() { }
    /// <summary>The shop closes: timers and effects end.</summary>
    public virtual void OnDeinit() { }
    /// <summary>Writes every text.</summary>
    public virtual void OnLanguageChange() { }
    /// <summary>The player's amounts, or the connection, have changed.</summary>
    public virtual void UpdateNet() { }
}

/// <summary>A column of such pages.</summary>
public abstract class ShopPagesCtrl : MediatorCtrlBase
{
    protected const string Diamonds = "ShopOneDiamond", Gold = "ShopOneGold", Discount = "ShopOneStageDiscount";

    public ScrollRectBase mScrollRect;

    /// <summary>The pages made so far, by name.</summary>
    protected readonly Dictionary<string, ShopOneBase> mList = new();

    /// <summary>Only these pages, below each other. Tells how high they are together.</summary>
    protected float Show(params string[] pages)
    {
        foreach (var (name, page) in mList) page.GameObject.Active = System.Array.IndexOf(pages, name) >= 0;
        float height = 0;
        foreach (string name in pages)
        {
            var page = GetShop(name);
            page.OnInit();
            page.RectTransform.AnchoredPosition = new(0, -height);
            height += page.RectTransform.Rect.Height;
        }
        mScrollRect.Content.SizeDelta = mScrollRect.Content.SizeDelta with { Y = height };
        mScrollRect.Goto(0, false);
        return height;
    }

    ShopOneBase GetShop(string name)
    {
        if (!mList.TryGetValue(name, out var page))
            mList[name] = page = CInstance<UIResourceCreator>.Instance.Get<ShopOneBase>("UIPanel/ShopUI/" + name, mScrollRect.Content);
        return page;
    }

    protected override void OnClose()
    {
        foreach (var page in mList.Values) page.OnDeinit();
    }

    protected override void OnLanguageChange()
    {
        foreach (var page in mList.Values) page.OnLanguageChange();
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (bOpened && notification.Name is PUB_NETCONNECT_UPDATE or PUB_UI_UPDATE_CURRENCY)
            foreach (var page in mList.Values) page.UpdateNet();
    }
}
