/// <summary>The logic of a window. It outlives the closing: read arguments in OnOpen.</summary>
public abstract class MediatorCtrlBase : Component
{
    protected bool bOpened { get; private set; }
    WindowID window;

    /// <summary>Once, when the window has been built.</summary>
    protected virtual void OnInit() { }
    protected virtual void OnOpen() { }
    protected virtual void OnClose() { }
    /// <summary>Writes the texts that the template cannot name: after OnOpen, and when the player has chosen another language.</summary>
    protected virtual void OnLanguageChange() { }
    public virtual void OnHandleNotification(Notification notification) { }
    /// <summary>Closes the window.</summary>
    protected void Leave() => WindowUI.CloseWindow(window);
    /// <summary>Answers what others ask this window by name.</summary>
    public virtual object? OnGetEvent(string eventName) => null;

    /// <summary>What the opener has left in a proxy: Argument&lt;PopWindowProxy.Transfer&gt;(). Null, and reported, when there is nothing.</summary>
    /// <param name="proxy">Its name, where it is not that of its class.</param>
    protected T? Argument<T>(string? proxy = null) where T : class
    {
        proxy ??= typeof(T).DeclaringType!.Name;
        var found = Mvc.GetProxy(proxy);
        if (found?.Data is T data) return data;
        SdkManager.Bugly_Report(GetType().Name, $"OnOpen {proxy}{(found == null ? "" : ".Data")} is null");
        return null;
    }

    /// <summary>What the owner of a page hands to it before Init.</summary>
    protected virtual void OnSetArgs(object[] args) { }

    public void SetArgs(params object[] args) => OnSetArgs(args);
    /// <param name="window">None for a page or a part of one.</param>
    public void Init(WindowID window = default)
    {
        this.window = window;
        OnInit();
    }
    public void Open() { OnOpen(); bOpened = true; }
    public void Close() { OnClose(); bOpened = false; }
    public void LanguageChange() => OnLanguageChange();
}
