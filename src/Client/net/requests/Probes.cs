using System;
using System.Collections.Generic;
using Com.Config;

/// <summary>Fetches a text, again and again until somebody answers.</summary>
public sealed class HTTPGetClient : Component
{
    const float Patience = 10;
    static GameObject? _HTTPGetObject;

    static HTTPGetClient Make()
    {
        if (!_HTTPGetObject) _HTTPGetObject = new("HTTPGetClient") { Persistent = true };
        return _HTTPGetObject.AddComponent<HTTPGetClient>();
    }

    public static void SendGet(string uri, Action<string> callback) => Make().Start(() => WebRequest.Get(uri, Patience), callback);
    public static void SendPost(string uri, IEnumerable<KeyValuePair<string, string>> form, Action<string> callback) => Make().Start(() => WebRequest.Post(uri, form, Patience), callback);

    void Start(Func<WebRequest> send, Action<string> callback) => StartRoutine(Run(send, callback));

    IEnumerator<Wait> Run(Func<WebRequest> send, Action<string> callback)
    {
        WebRequest request;
        do
        {
            request = send();
            yield return request;
        }
        while (request.Error == "timed out");
        callback(request.Text);
        Destroy();
    }
}

/// <summary>How long a server takes to answer, once; one at a time.</summary>
public sealed class PingProbe : Component
{
    static PingProbe? s_pingProbe;
    static float s_timeout = 2;

    public static float Timeout { get => s_timeout; set { if (value > 0) s_timeout = value; } }

    /// <param name="callback">Hears milliseconds, or -1 when nobody answers.</param>
    public static void CreatePing(string address, Action<int>? callback)
    {
        if (callback == null || address == "" || s_pingProbe) return;
        s_pingProbe = new GameObject("PingProbe") { Persistent = true }.AddComponent<PingProbe>();
        s_pingProbe.StartRoutine(Ask(address, callback));
    }

    static IEnumerator<Wait> Ask(string address, Action<int> callback)
    {
        float start = Time.Real;
        var request = WebRequest.Get(address + "?p=I&c=Server&a=getGroupVersion", s_timeout);
        yield return request;
        s_pingProbe!.GameObject.Destroy();
        s_pingProbe = null;
        callback(request.Error == null ? (int)((Time.Real - start) * 1000) : -1);
    }
}

/// <summary>Watches the delay to the server while it is there; the testers' panel shows it.</summary>
public sealed class PingTest : Component
{
    /// <summary>Milliseconds; 999: no network.</summary>
    public float delayTime { get; private set; }

    protected override void Start() => Repeat(() => PingProbe.CreatePing(ServerConfig.MAIN_URL, ms =>
    {
        delayTime = ms < 0 ? 999 : ms;
        Debug.Log(ms < 0 ? "No network!" : $"Network delay : {ms}ms");
    }), 0, 1);
}
