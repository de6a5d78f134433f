using System;
using System.Collections.Generic;

/// <summary>
/// Something to watch that pays. Whoever offers it asks an adapter whether it is loaded, and shows it; which networks serve it, who of them comes
/// first and how often each is asked stays in here. Networks may call from any thread: what they tell waits in a queue, one notice a frame.
/// </summary>
public sealed class AdsRequestHelper : Component
{
    public interface AdsDriver
    {
        bool isLoaded();
        bool isBusy();
        bool isPlaying();
        bool Show();
    }

    /// <summary>Hears what becomes of a request and of a show.</summary>
    public interface AdsCallback
    {
        void onRequest(AdsDriver sender, string networkName) { }
        void onLoad(AdsDriver sender, string networkName) { }
        void onFail(AdsDriver? sender, string msg) { }
        void onOpen(AdsDriver sender, string networkName) { }
        void onClose(AdsDriver sender, string networkName) { }
        void onClick(AdsDriver sender, string networkName) { }
        /// <summary>It was watched to the end.</summary>
        void onReward(AdsDriver sender, string networkName) { }
    }

    public interface CallbackManager
    {
        void AddCallback(AdsCallback callback);
        void RemoveCallback(AdsCallback callback);
    }

    public interface AdsAdapter : AdsDriver, CallbackManager
    {
        /// <summary>Only this one hears of the show, if it is still registered then.</summary>
        bool Show(AdsCallback enabledCallback);
        /// <summary>Networks in their order, "M,S", or drawn by weight, "M3,S1".</summary>
        void UpdateConfig(string config);
    }

    static readonly DummyAdapter interstitialAdapterDummy = new(), rewardedAdapterDummy = new();
    static AdsRequestHelper? inst;

    internal readonly MsgQueue queue = new();
    internal readonly List<RequestLoop> loops = [];
    AdsAdapter? interstitialAdapter, rewardedAdapter;

    public static bool isInitialized() => inst;

    /// <summary>From now on adapters have networks behind them.</summary>
    public static void Init(GameObject host)
    {
        if (!inst) inst = host.AddComponent<AdsRequestHelper>();
    }

    /// <summary>What pays whoever watches it to the end.</summary>
    public static AdsAdapter getRewardedAdapter() =>
        inst ? rewardedAdapterDummy.SetAdapter(inst.rewardedAdapter ??= inst.Build(new NetworkRewardedDriver())) : rewardedAdapterDummy;

    /// <summary>What only fills a pause.</summary>
    public static AdsAdapter getInterstitialAdapter() =>
        inst ? interstitialAdapterDummy.SetAdapter(inst.interstitialAdapter ??= inst.Build(new NetworkInterstitialDriver())) : interstitialAdapterDummy;

    AdsAdapter Build(BaseDriver network)
    {
        var drivers = new CombinedDriver(new() { ['M'] = new WrappedDriver(network, this) });
        drivers.updateConfig("M");
        return new WrappedAdapter(drivers);
    }

    protected override void Update()
    {
        try
        {
            queue.Update();
            foreach (var loop in loops) loop.checkRequest();
        }
        catch (Exception e) { Debug.LogException(e); }
    }

    /// <summary>Actions of other threads for the main one.</summary>
    internal sealed class MsgQueue
    {
        readonly Queue<Action> _executionQueue = new();

        public void Run(Action action)
        {
            lock (_executionQueue) _executionQueue.Enqueue(action);
        }

        /// <summary>Runs the oldest, outside the lock: it may queue others.</summary>
        public void Update()
        {
            Action? action;
            lock (_executionQueue) _executionQueue.TryDequeue(out action);
            action?.Invoke();
        }
    }

    /// <summary>Keeps one network asked: again after a while of silence, soon after a failure, and when what it had is gone.</summary>
    internal sealed class RequestLoop(Action doRequest, Func<bool> checkLoaded, Action<string> reportError)
    {
        const float MIN_REQUEST_INTERVAL = 10, MAX_REQUEST_INTERVAL = 600, MAX_LOADED_INTERVAL = 300, MAX_SHOW_INTERVAL = 300;

        public enum Status { UNINITIALIZED, REQUESTING, FAILED, LOADED, SHOWING }

        float lastRequestTime, lastLoadedTime;
        public Status status { get; private set; }

        public void Request()
        {
            doRequest();
            (lastRequestTime, status) = (Time.Real, Status.REQUESTING);
        }
        public void onLoad() => (lastLoadedTime, status) = (Time.Real, Status.LOADED);
        public void onFail() => status = Status.FAILED;
        public void onOpen() => (lastLoadedTime, status) = (Time.Real, Status.SHOWING);

        public void checkRequest()
        {
            float asked = Time.Real - lastRequestTime, loaded = Time.Real - lastLoadedTime;
            if (status == Status.FAILED && asked >= MIN_REQUEST_INTERVAL) Request();
            else if (status == Status.REQUESTING && asked >= MAX_REQUEST_INTERVAL) Give("ADS Requesting Timeout");
            else if (status == Status.LOADED && loaded >= MAX_LOADED_INTERVAL && !checkLoaded()) Give("ADS Expired");
            else if (status == Status.SHOWING && loaded >= MAX_SHOW_INTERVAL) Give("ADS Showing too long");
        }

        void Give(string error)
        {
            reportError(error);
            Request();
        }
    }
}
