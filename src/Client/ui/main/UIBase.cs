/// <summary>A page of the main screen: a template with a controller on its node "offset", or on the first node that has one.</summary>
public abstract class UIBase(Transform parent, ScrollRectBase scroll, string name, string template)
{
    protected MediatorCtrlBase? ctrl;

    /// <summary>Its place among the pages.</summary>
    public GameObject child { get; private set; } = null!;

    public void InitBefore()
    {
        child = new GameObject(name);
        child.GetOrAdd<RectTransform>().SizeDelta = new(Screen.Width, Screen.Height);
        GameTools.SetParentNormal(child, parent);
    }

    public void Init()
    {
        if (ResourceManager.Load<GameObject>(template) is not { } page) return;
        ctrl = page.Instantiate(child.Transform).GetComponentInChildren<MediatorCtrlBase>();
        if (!ctrl) return;
        ctrl.SetArgs(scroll);
        ctrl.Init();
    }

    public void Open() { if (ctrl) ctrl.Open(); }
    public void Close() { if (ctrl) ctrl.Close(); }
    public void HandleNotification(Notification notification) { if (ctrl) ctrl.OnHandleNotification(notification); }
    public void LanguageChange() { if (ctrl) ctrl.LanguageChange(); }
    public object? GetEvent(string eventName) => ctrl ? ctrl.OnGetEvent(eventName) : null;
}

/// <summary>The pages from left to right; also their tabs.</summary>
public enum PAGE_TYPE { TRIBE, EQUIP, WORD, ONLINE, SHOP }

public sealed class MainUIPageTribe(Transform parent, ScrollRectBase scroll) : UIBase(parent, scroll, "TRIBE_tribe", "UIPanel/MainUI/Tribe/TribePanel");
public sealed class MainUIPageChar(Transform parent, ScrollRectBase scroll) : UIBase(parent, scroll, "EQUIP_char", "UIPanel/MainUI/Char");
public sealed class MainUIPageBattle(Transform parent, ScrollRectBase scroll) : UIBase(parent, scroll, "WORD_battle", "UIPanel/MainUI/Battle/battle");
public sealed class MainUIPageOnLine(Transform parent, ScrollRectBase scroll) : UIBase(parent, scroll, "ONLINE_online", "UIPanel/MainUI/OnLine/OnLinePanel");
/// <summary>The pets' yard as a page. The main screen has no tab for it: whoever shows it makes it, as the main screen makes the others.</summary>
public sealed class MainUIPage5(Transform parent, ScrollRectBase scroll) : UIBase(parent, scroll, "baby", "UIPanel/MainUI/Baby/baby");
public sealed class MainUIPageShop(Transform parent, ScrollRectBase scroll) : UIBase(parent, scroll, "SHOP_shop", "UIPanel/MainUI/Shop");
