/*
 * Gives the game one AdsAdapter to hold, whether or not there are networks yet. DummyAdapter
 * collects listeners and the config until SetAdapter hands them to the real adapter, and from then
 * on forwards each call. WrappedAdapter passes questions and shows down to a CombinedDriver, and
 * its events come back up through a CallbackRouter to the listeners.
 */
using System;
using System.Collections.Generic;
using static AdsRequestHelper;

/// <summary>Hands on what the networks tell: requests to everybody, a show to the one who asked for it.</summary>
sealed class CallbackRouter : CallbackManager, AdsCallback
{
    readonly List<AdsCallback> callbacks = [];
    public AdsCallback? exclusiveCallback;

    /// <summary>
    /// A listener added twice is told twice by All, and RemoveCallback takes away one entry at a
    /// time.
    /// </summary>
    public void AddCallback(AdsCallback callback) => callbacks.Add(callback);
    public void RemoveCallback(AdsCallback callback) => callbacks.Remove(callback);

    void All(Action<AdsCallback> tell)
    {
        // Walks a copy, because a listener may add or remove callbacks while it is being told, and
        // changing the list during the loop would throw.
        foreach (var callback in callbacks.ToArray()) tell(callback);
    }
    void One(Action<AdsCallback> tell)
    {
        // Without an exclusive listener everybody hears of the show. With one, it must also be in
        // the list: a listener that was not added, or was removed during the show, hears nothing,
        // and nobody hears it instead.
        if (exclusiveCallback == null) All(tell);
        else if (callbacks.Contains(exclusiveCallback)) tell(exclusiveCallback);
    }

    public void onRequest(AdsDriver sender, string name) => All(one => one.onRequest(sender, name));
    public void onLoad(AdsDriver sender, string name) => All(one => one.onLoad(sender, name));
    public void onFail(AdsDriver? sender, string msg) => All(one => one.onFail(sender, msg));
    public void onOpen(AdsDriver sender, string name) => One(one => one.onOpen(sender, name));
    public void onClose(AdsDriver sender, string name) => One(one => one.onClose(sender, name));
    public void onClick(AdsDriver sender, string name) => One(one => one.onClick(sender, name));
    public void onReward(AdsDriver sender, string name) => One(one => one.onReward(sender, name));
}

/// <summary>What callers hold once there are networks. A network that fails counts as not loaded.</summary>
sealed class WrappedAdapter : AdsAdapter
{
    readonly CallbackRouter callbacks = new();
    readonly CombinedDriver driver;

    public WrappedAdapter(CombinedDriver driver)
    {
        this.driver = driver;
        // The router has no listeners yet, so anything told during Init reaches nobody. The driver
        // also has no networks in use until UpdateConfig names them, so isLoaded answers false
        // until then.
        driver.Init(callbacks);
    }

    public void AddCallback(AdsCallback callback) => callbacks.AddCallback(callback);
    public void RemoveCallback(AdsCallback callback) => callbacks.RemoveCallback(callback);
    public bool isLoaded() => Try(driver.isLoaded);
    public bool isBusy() => Try(driver.isBusy);
    public bool isPlaying() => Try(driver.isPlaying);
    public bool Show() => ShowTo(null);
    public bool Show(AdsCallback enabledCallback) => ShowTo(enabledCallback);
    bool ShowTo(AdsCallback? one)
    {
        // Set before the show starts, since a driver may report onOpen from within Show. It stays
        // until the next Show, so the later close and reward find the same listener; a plain
        // Show() clears it.
        callbacks.exclusiveCallback = one;
        return Try(driver.Show);
    }
    public void UpdateConfig(string config) => driver.updateConfig(config);

    static bool Try(Func<bool> ask)
    {
        try { return ask(); }
        catch (Exception e)
        {
            Debug.LogException(e);
            return false;
        }
    }
}

/// <summary>Stands in until there are networks, and keeps for them what it is told.</summary>
sealed class DummyAdapter : AdsAdapter
{
    readonly List<AdsCallback> callbacks = [];
    AdsAdapter? adapter;
    string? config;

    /// <summary>Answers the real one, which has taken over.</summary>
    public AdsAdapter SetAdapter(AdsAdapter real)
    {
        // A repeated call with the same adapter changes nothing.
        if (adapter == real) return real;
        adapter = real;
        // Listeners go over before the config, so they are in place when the config puts networks
        // to use. Both are then let go here, as later calls go straight to the real adapter.
        callbacks.ForEach(real.AddCallback);
        callbacks.Clear();
        if (config != null) real.UpdateConfig(config);
        config = null;
        return real;
    }

    public bool isLoaded() => adapter?.isLoaded() ?? false;
    public bool isBusy() => adapter?.isBusy() ?? false;
    public bool isPlaying() => adapter?.isPlaying() ?? false;
    public bool Show() => adapter?.Show() ?? false;
    public bool Show(AdsCallback enabledCallback) => adapter?.Show(enabledCallback) ?? false;
    public void AddCallback(AdsCallback callback)
    {
        if (adapter != null) adapter.AddCallback(callback);
        else callbacks.Add(callback);
    }
    public void RemoveCallback(AdsCallback callback)
    {
        if (adapter != null) adapter.RemoveCallback(callback);
        else callbacks.Remove(callback);
    }
    public void UpdateConfig(string config)
    {
        if (adapter != null) adapter.UpdateConfig(config);
        else this.config = config;
    }
}
