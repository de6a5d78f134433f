/*
 * Connects ad networks to one callback through layers that are all BaseDrivers. A WrappedDriver
 * surrounds one network, runs its RequestLoop and passes its events through the host's queue. A
 * CombinedDriver holds several drivers, and its config decides which are used and how Show picks
 * one. Calls go down through Show and doRequest, events come back up through the AdsCallback
 * methods, and each layer puts itself in as sender. Init must come before any request or show,
 * because it sets the callback that events are sent to.
 */
using System.Collections.Generic;
using static AdsRequestHelper;

/// <summary>A network, or several behind one.</summary>
abstract class BaseDriver : AdsDriver
{
    protected AdsCallback? callback;

    public virtual void Init(AdsCallback callback) => this.callback = callback;
    public abstract bool isLoaded();
    public virtual bool isBusy() => false;
    public virtual bool isPlaying() => false;
    public abstract bool Show();
    public abstract void doRequest();
    public virtual string getName() => GetType().Name;
}

/// <summary>A network with the loop that keeps it asked. What it tells goes on from the main thread.</summary>
sealed class WrappedDriver : BaseDriver, AdsCallback
{
    readonly BaseDriver driver;
    readonly RequestLoop loop;
    readonly AdsRequestHelper host;

    public WrappedDriver(BaseDriver driver, AdsRequestHelper host)
    {
        (this.driver, this.host) = (driver, host);
        // The loop gets the network's own request and loaded test. Its errors take the same way as
        // a network's failure, with no sender, which is harmless as onFail passes on this driver
        // instead.
        loop = new(driver.doRequest, driver.isLoaded, error => onFail(null, error));
    }

    public override void Init(AdsCallback callback)
    {
        base.Init(callback);
        // The callback is set first and the network is given this object next, because the request
        // that follows may answer at once, as NetworkRewardedDriver does.
        driver.Init(this);
        loop.Request();
        host.loops.Add(loop);
    }

    public override bool isLoaded() => driver.isLoaded();
    public override bool isBusy() => driver.isBusy();
    public override bool isPlaying() => driver.isPlaying();
    public override void doRequest() { }     // the loop does
    public override string getName() => driver.getName() + "+" + nameof(WrappedDriver);
    public override bool Show()
    {
        // The loop is told before the show, while isLoaded still holds; a network that starts
        // playing may no longer count as loaded.
        if (driver.isLoaded()) loop.onOpen();
        return driver.Show();
    }

    /// <summary>
    /// The sender is replaced by this wrapper, since CombinedDriver compares senders with the
    /// drivers it was given and would not know the inner one.
    /// </summary>
    public void onRequest(AdsDriver _, string name) => host.queue.Run(() => callback!.onRequest(this, name));
    public void onOpen(AdsDriver _, string name) => host.queue.Run(() => callback!.onOpen(this, name));
    public void onClick(AdsDriver _, string name) => host.queue.Run(() => callback!.onClick(this, name));
    public void onReward(AdsDriver _, string name) => host.queue.Run(() => callback!.onReward(this, name));
    public void onLoad(AdsDriver _, string name) => host.queue.Run(() =>
    {
        callback!.onLoad(this, name);
        loop.onLoad();
    });
    public void onFail(AdsDriver? _, string msg) => host.queue.Run(() =>
    {
        callback!.onFail(this, msg);
        loop.onFail();
    });
    public void onClose(AdsDriver _, string name) => host.queue.Run(() =>
    {
        callback!.onClose(this, name);
        // A finished show asks for the next one, after the listener has heard of the close.
        loop.Request();
    });
}

/// <summary>Several networks: the first that is loaded, or one of them by weight.</summary>
sealed class CombinedDriver(Dictionary<char, BaseDriver> driverList) : BaseDriver, AdsCallback
{
    enum Strategy { PRIORITIZED, RANDOM }

    readonly List<(BaseDriver Driver, int Rate)> drivers = [];
    Strategy strategy;

    /// <summary>
    /// Each piece is a one-character key with an optional weight. "a,b" keeps that order as the
    /// priority; "a3,b1" draws by weight. One weight is enough to switch to RANDOM, and in "a,b2"
    /// the unweighted a no longer counts as loaded. Empty pieces, unknown keys and weights such as
    /// "0" or "x" are skipped. Spaces are not trimmed, so in "a, b" the second key is a space.
    /// </summary>
    public void updateConfig(string config)
    {
        drivers.Clear();
        strategy = Strategy.PRIORITIZED;
        foreach (string piece in config.Split(','))
        {
            int rate = 0;
            if (piece == "" || !driverList.TryGetValue(piece[0], out var driver) || piece.Length > 1 && !(int.TryParse(piece[1..], out rate) && rate > 0)) continue;
            drivers.Add((driver, rate));
            if (rate > 0) strategy = Strategy.RANDOM;
        }
    }

    public override void Init(AdsCallback callback)
    {
        base.Init(callback);
        // Every driver is started, in use or not, so a later config can switch to it without
        // another Init.
        foreach (var driver in driverList.Values) driver.Init(this);
    }

    public override void doRequest() { foreach (var driver in driverList.Values) driver.doRequest(); }
    /// <summary>
    /// Under RANDOM a loaded driver needs a weight, to agree with Show, which gives up when the
    /// loaded weights add up to zero.
    /// </summary>
    public override bool isLoaded() => drivers.Exists(one => one.Driver.isLoaded() && (strategy == Strategy.PRIORITIZED || one.Rate > 0));
    public override bool isBusy() => drivers.Exists(one => one.Driver.isBusy());
    public override bool isPlaying() => drivers.Exists(one => one.Driver.isPlaying());

    public override bool Show()
    {
        var loaded = drivers.FindAll(one => one.Driver.isLoaded());
        if (strategy == Strategy.PRIORITIZED) return loaded.Count > 0 && loaded[0].Driver.Show();
        int total = 0;
        foreach (var (_, rate) in loaded) total += rate;
        if (total <= 0) return false;
        // The draw is used up by one weight after another. With a3 and b1 loaded the total is 4: a
        // draw of 2.5 falls below zero at a, while 3.5 leaves 0.5 after a and ends at b.
        float left = Rng.Float(0, total);
        foreach (var (driver, rate) in loaded)
            if ((left -= rate) <= 0) return driver.Show();
        return false;
    }

    /// <summary>
    /// Request news from drivers outside the config is dropped, as is a null sender. Events of a
    /// show are not filtered, so one under way still reports its reward and close after a new
    /// config leaves its network out.
    /// </summary>
    bool IsUsed(AdsDriver? sender) => drivers.Exists(one => one.Driver == sender);
    public void onRequest(AdsDriver sender, string name) { if (IsUsed(sender)) callback!.onRequest(this, name); }
    public void onLoad(AdsDriver sender, string name) { if (IsUsed(sender)) callback!.onLoad(this, name); }
    public void onFail(AdsDriver? sender, string msg) { if (IsUsed(sender)) callback!.onFail(this, msg); }
    public void onOpen(AdsDriver _, string name) => callback!.onOpen(this, name);
    public void onClose(AdsDriver _, string name) => callback!.onClose(this, name);
    public void onClick(AdsDriver _, string name) => callback!.onClick(this, name);
    public void onReward(AdsDriver _, string name) => callback!.onReward(this, name);
}

/// <summary>The Players: five animals with a cart and one curtain. They play while a show is left today.</summary>
sealed class NetworkRewardedDriver : BaseDriver
{
    bool playing;

    public override bool isPlaying() => playing;
    public override bool isLoaded() => !playing && LocalSave.Instance.Shows_GetLeft(LocalSave.Shows_Place) > 0;

    /// <summary>
    /// Answers within the call: onRequest, then either onLoad or onFail.
    /// </summary>
    public override void doRequest()
    {
        callback!.onRequest(this, getName());
        if (isLoaded()) callback.onLoad(this, getName());
        else callback.onFail(this, "no show");
    }

    public override bool Show()
    {
        if (!isLoaded()) return false;
        playing = true;
        LocalSave.Instance.base_lg.Show_Begin(LocalSave.Shows_Place);
        callback!.onOpen(this, getName());
        WindowUI.ShowAdInsideUI(LocalSave.Shows_Place == ShowPlace.Wheel ? AdInsideProxy.EnterSource.eGameTurn : AdInsideProxy.EnterSource.eKey, () =>
        {
            playing = false;
            callback.onReward(this, getName());
            callback.onClose(this, getName());
        });
        return true;
    }
}

/// <summary>Nobody fills the pauses of this game.</summary>
sealed class NetworkInterstitialDriver : BaseDriver
{
    public override bool isLoaded() => false;
    public override bool Show() => false;
    /// <summary>
    /// Tells neither a load nor a failure, so whoever asks gets no answer.
    /// </summary>
    public override void doRequest() { }
}
