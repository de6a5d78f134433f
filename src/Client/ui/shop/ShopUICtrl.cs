using System;
using System.Linq;

/// <summary>The shop, a page of the main screen.</summary>
public sealed class ShopUICtrl : ShopPagesCtrl
{
    const int PrayerSystem = 1;
    const string Prayers = "ShopOneDiamondBox", Trader = "SpecialShopParent";

    static readonly string[] openlist = [Prayers, Trader, Diamonds, Gold];

    static LocalSave Save => LocalSave.Instance;

    protected override void OnSetArgs(object[] args) => ((MainUIScrollRectInsideCtrl)mScrollRect).anotherScrollRect = args.FirstOrDefault() as ScrollRectBase;

    protected override void OnOpen()
    {
        Show([.. openlist.Where(IsOpen)]);
        OnLanguageChange();
    }

    static bool IsOpen(string page) => page switch
    {
        Prayers => Save.mGuideData.is_system_open(PrayerSystem)
            || GameLogic.Hold.Guide.mEquip.process > 0 || Save.GetDiamondBoxFreeCount(LocalSave.TimeBoxType.BoxChoose_DiamondNormal) > 0
            || Save.GetHaveEquips(true).Count > 1,
        Diamonds => Save.IsShowCharge(),
        _ => true,
    };

    public override void OnHandleNotification(Notification notification)
    {
        base.OnHandleNotification(notification);
        if (notification.Name == MainUI_GotoShop && notification.Body is string page) Goto(page);
        else if (notification.Name == ShopUI_Update && bOpened) OnOpen();
    }

    void Goto(string name)
    {
        if (!mList.TryGetValue(name, out var page) || !page.GameObject.Active) return;
        float room = mScrollRect.Content.Rect.Height - mScrollRect.RectTransform.Rect.Height;
        mScrollRect.Goto(Math.Clamp(-page.RectTransform.AnchoredPosition.Y, 0, Math.Max(0, room)), true);
    }
}
