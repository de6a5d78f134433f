using System.Collections.Generic;
using System.Linq;

/// <summary>
/// Stands for an open window. Its template is kept when it closes. Most have their logic in a controller, and MediatorBase stands for them.
/// </summary>
public abstract class WindowMediator(string path) : Mediator
{
    /// <summary>Where a window lies, from back to front.</summary>
    public enum LayerType { eRoot, eInGame, eFront, eFrontEvent, eFront2, eFront3, eFrontMask, eFrontNet }

    /// <summary>A window that was built, open or not.</summary>
    public sealed class WindowCacheData
    {
        public required string name;
        public required GameObject obj;
        /// <summary>The frame around a window that pops up.</summary>
        public FrontEventCtrl? front;
        public MediatorCtrlBase? ctrl;
        /// <summary>When it was last opened, in real time.</summary>
        public float lasttime;
        /// <summary>Hides it when it has rolled up.</summary>
        public Tween? hide;
        /// <summary>Where it lies now: its own layer, or one further in front.</summary>
        public LayerType layer;

        internal UIResourceDefine.WindowData data => UIResourceDefine.GetWindowData(name)!;
        internal bool IsOpen => obj && Mvc.GetMediator(name) != null;
        /// <summary>With its frame.</summary>
        internal Transform outer => front ? front.Transform : obj.Transform;
        internal (LayerType, int) depth => (layer, outer.SiblingIndex);
    }

    const float RollUp = .15f;
    static readonly List<string> common = new()
    {
        PUB_LANGUAGE_UPDATE, PUB_UI_UPDATE_CURRENCY, PUB_NETCONNECT_UPDATE, BATTLE_ON_SERVER_PRE_GAMESTART, PUB_UI_UPDATE_PING,
    };

    public static Dictionary<string, WindowCacheData> mCacheUIPanel { get; } = new();

    /// <summary>Its template below "UIPanel/".</summary>
    public string UIPath { get; } = path;
    protected WindowCacheData Window { get; private set; }
    public GameObject MonoView => Window.obj;

    /// <summary>Whether its template has been made.</summary>
    internal bool Exists => ResourceManager.Load<GameObject>(UIResourceDefine.UIPrefabPath + UIPath) != null;

    // ---- what a window can do

    /// <summary>More notifications than those that every window hears: texts, currencies, connection, ping.</summary>
    protected virtual List<string>? OnListNotificationInterests() => null;
    protected virtual void OnRegisterBefore() { }
    /// <summary>When its template has just been built.</summary>
    protected virtual void OnRegisterOnce() { }
    protected virtual void OnRegisterEvery() { }
    protected virtual void OnRemoveAfter() { }
    protected virtual void OnHandleNotification(Notification notification) { }
    /// <summary>After every opening, and when the player has chosen another language.</summary>
    protected virtual void OnLanguageChange() { }

    // ---- how it opens and closes

    public sealed override List<string> ListNotificationInterests() => OnListNotificationInterests() is { } more ? [.. common, .. more] : common;

    public sealed override void HandleNotification(Notification notification)
    {
        if (notification.Name == PUB_LANGUAGE_UPDATE) OnLanguageChange();
        OnHandleNotification(notification);
    }

    public sealed override void OnRegister()
    {
        OnRegisterBefore();
        bool built = !mCacheUIPanel.TryGetValue(Name, out var window) || !window.obj;
        if (built)
        {
            RemoveCache(Name);
            mCacheUIPanel.Add(Name, window = Build());
        }
        Window = window!;
        View = MonoView;
        Window.lasttime = Time.Real;
        WindowShowUI(true);
        if (built) OnRegisterOnce();
        OnRegisterEvery();
        OnLanguageChange();
    }

    public sealed override void OnRemove()
    {
        WindowShowUI(false);
        OnRemoveAfter();
    }

    WindowCacheData Build()
    {
        var layer = GetParent(UIResourceDefine.GetWindowLayerType(Name));
        FrontEventCtrl? front = null;
        if (UIResourceDefine.GetWindowPop(Name))
        {
            var frame = ResourceManager.Load<GameObject>("UIPanel/ACommon/PopUpParent")!.Instantiate(layer);
            frame.Name = Name;
            front = frame.GetComponent<FrontEventCtrl>();
        }
        var obj = ResourceManager.Load<GameObject>(UIResourceDefine.UIPrefabPath + UIPath)!.Instantiate(front ? front.Transform : layer);
        return new() { name = Name, obj = obj, front = front };
    }

    /// <summary>Shows or hides it without opening or closing it.</summary>
    public void WindowShowUI(bool show)
    {
        if (!MonoView) return;
        Window.hide?.Kill();
        var outer = Window.outer.GameObject;
        if (show)
        {
            outer.Active = MonoView.Active = true;
            Window.layer = Over(Window.data);
            outer.Transform.SetParent(GetParent(Window.layer), false);
            outer.Transform.SiblingIndex = -1;
        }
        if (Window.front) Window.front.Play(show);
        if (show) return;
        if (Window.front) Window.hide = new Tween().Wait(RollUp).Call(() => { if (outer) outer.Active = false; }).Real();
        else outer.Active = false;
    }

    // ---- what lies over what

    static IEnumerable<WindowCacheData> Open => mCacheUIPanel.Values.Where(window => window.IsOpen);

    /// <summary>Closed windows that are still rolling up.</summary>
    internal static HashSet<Transform> Leaving => mCacheUIPanel.Values.Where(window => window.obj && !window.IsOpen && window.outer.GameObject.Active).Select(window => window.outer).ToHashSet();

    /// <summary>Its own layer, or that of the front-most window: nothing opens behind another one.</summary>
    static LayerType Over(UIResourceDefine.WindowData data) =>
        !WindowUI.IsWindow(data.Id) ? data.LayerType : Open.Where(other => other.data != data && WindowUI.IsWindow(other.data.Id)).Select(other => other.layer).Append(data.LayerType).Max();

    /// <summary>The window that the player looks at; a word that keeps touches away is one, too.</summary>
    public static GameObject? Front => Open.Where(window => WindowUI.IsWindow(window.data.Id) || window.data.Id == WindowID.WindowID_GuideChat && window.obj.GetComponentsInChildren<ButtonCtrl>().Any(button => button.InReach))
        .MaxBy(window => window.depth)?.obj;

    /// <summary>The player's currencies stand over what leaves them room, and below what lies in front of that.</summary>
    internal static void RaisePurse()
    {
        if (Open.FirstOrDefault(window => window.data.Id == WindowID.WindowID_Currency) is not { } purse) return;
        var below = Open.Where(window => window != purse && (window.data.LayerType < LayerType.eFront2 || window.data.Purse == Purse.Shown)).MaxBy(window => window.depth);
        purse.layer = below?.layer > LayerType.eFront2 ? below.layer : LayerType.eFront2;
        purse.outer.SetParent(GetParent(purse.layer), false);
        purse.outer.SiblingIndex = 0;
        if (below?.layer == purse.layer) purse.outer.SiblingIndex = below.outer.SiblingIndex + 1;
    }

    static Transform GetParent(LayerType layer) => layer switch
    {
        LayerType.eInGame => GameNode.m_InGame,
        LayerType.eFront => GameNode.m_Front,
        LayerType.eFrontEvent => GameNode.m_FrontEvent,
        LayerType.eFront2 => GameNode.m_Front2,
        LayerType.eFront3 => GameNode.m_Front3,
        LayerType.eFrontMask => GameNode.m_FrontMask,
        LayerType.eFrontNet => GameNode.m_FrontNet,
        _ => GameNode.m_UIMain,
    };

    /// <summary>Forgets a closed window; the next opening builds it anew.</summary>
    public static void RemoveCache(string name)
    {
        if (!mCacheUIPanel.Remove(name, out var window)) return;
        window.hide?.Kill();
        if (window.front) window.front.GameObject.Destroy();
        else if (window.obj) window.obj.Destroy();
    }
}
