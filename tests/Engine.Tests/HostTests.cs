using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using HttpListener = System.Net.HttpListener;
using System.Numerics;
using System.Threading.Tasks;

class Mover : Component
{
    readonly List<CastHit> hits = new();
    protected override void Update()
    {
        Transform.LocalPosition += Vector3.UnitX * Time.Delta;
        Physics.SphereCast(Transform.Position, 1, Vector3.UnitZ, 3, -1, hits);
    }
}

class Hearer : Component
{
    protected override void OnApplicationPause(bool paused) => EngineTest.Told.Add(paused ? "pause" : "on");
    protected override void OnApplicationFocus(bool focused) => EngineTest.Told.Add(focused ? "focus" : "blur");
    protected override void OnApplicationQuit() => EngineTest.Told.Add("quit");
}

public class HostTests : EngineTest
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        IEnumerator<Wait> Steps() { while (true) yield return Wait.Seconds(.05f); }
        for (int i = 0; i < 100; i++)
        {
            var o = new GameObject("o");
            o.Transform.Position = new(i, 0, i % 10);
            o.AddComponent<RigidBody>();
            if (i % 2 == 0) o.AddComponent<SphereCollider>().IsTrigger = i % 4 == 0;
            else o.AddComponent<BoxCollider>();
            o.AddComponent<Mover>().StartRoutine(Steps());
        }
        var turning = new GameObject("t").Transform;
        turning.RotateTo(new(0, 90, 0), .5f).Then(turning.ScaleTo(Vector3.Zero, .5f)).Loop(back: true);
        turning.GameObject.AddComponent<Mover>().Repeat(() => { }, 0, .1f);
        Host.Step(200);
        Assert.Equal(0, Garbage.Of(() => Host.Step(100)));
    }

    [Fact]
    public void ComponentsHearOfTheApplication()
    {
        new GameObject("a").AddComponent<Hearer>();
        Host.Step();
        Host.Focus(false);
        Host.Pause(true);
        Host.Step(2);
        Application.Quit();
        Host.Step(2);
        Assert.Equal("on blur pause quit", Heard());
        Host.Reset();
        Assert.Empty(GameObject.FindComponents<Component>());
    }

    [Fact]
    public void PreferencesOutliveTheRun()
    {
        void Start() => Host.Start(typeof(HostTests).Assembly, folder, folder);
        Start();
        Errors.Take();      // there is no scene
        Preferences.Set("text", "a\tb\\n\nc");
        Preferences.Set("whole", -3);
        Preferences.Set("part", .1f);
        Preferences.Set("flag", true);
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        Host.Step(60);
        Assert.True(SpinWait(() => File.Exists(Path.Combine(folder, "preferences.txt"))));
        Preferences.Set("late", 5);
        string id = Device.Id;
        Start();
        Errors.Take();
        Assert.Equal(("a\tb\\n\nc", -3, .1f, true, false, 5), (Preferences.Get("text", ""), Preferences.Get("whole", 0), Preferences.Get("part", 0f),
            Preferences.Get("flag", false), Preferences.Has("gone"), Preferences.Get("late", 0)));
        Assert.Equal(9, Preferences.Get("text", 9));
        Assert.Equal(id, Device.Id);

        static bool SpinWait(Func<bool> done) => System.Threading.SpinWait.SpinUntil(done, 60_000);
    }

    /// <summary>What a full disk has not taken is tried again, at the latest at the end.</summary>
    [Fact]
    public void PreferencesThatWereRefusedComeLater()
    {
        void Start() => Host.Start(typeof(HostTests).Assembly, folder, folder);
        Start();
        string inTheWay = Directory.CreateDirectory(Path.Combine(folder, "preferences.txt.new")).FullName;
        Preferences.Set("secret", 7);
        Host.Step(60);
        Assert.False(Preferences.Save());
        Directory.Delete(inTheWay);
        Start();
        Errors.Take();
        Assert.Equal(7, Preferences.Get("secret", 0));
    }

    /// <summary>The account of a player without a name hangs on them.</summary>
    [Theory]
    [InlineData("gone")]
    [InlineData("empty")]
    [InlineData("cut within the value")]
    [InlineData("cut between two lines")]
    [InlineData("one letter")]
    [InlineData("one letter of the copy")]
    public void PreferencesSurviveADamagedFile(string what)
    {
        void Start()
        {
            Host.Start(typeof(HostTests).Assembly, folder, folder);
            Errors.Take();
        }
        Start();
        Preferences.Set("device", "0123456789");
        Preferences.Set("last", 1);
        Host.Reset();
        string file = Path.Combine(folder, what.EndsWith("copy") ? "preferences.copy.txt" : "preferences.txt"), text = File.ReadAllText(file);
        if (what == "gone") File.Delete(file);
        else File.WriteAllText(file, what switch { "empty" => "", "one letter" or "one letter of the copy" => text.Replace("456", "457"), "cut within the value" => text[..text.IndexOf("56789")], _ => text[..text.IndexOf("int\tlast")] });
        Start();
        Assert.Equal(("0123456789", 1), (Preferences.Get("device", ""), Preferences.Get("last", 0)));
    }

    /// <summary>Two windows on one folder, or files of another owner: what cannot be read, or is still being written, is never written over.</summary>
    [Theory]
    [InlineData("used")]
    [InlineData("rights")]
    public void WhatIsNotOursStays(string problem)
    {
        string file = Path.Combine(folder, "preferences.txt");
        using (var other = problem == "used" ? new FileStream(Path.Combine(folder, "lock"), FileMode.Create, FileAccess.ReadWrite, FileShare.None) : null)
        {
            if (other == null) Directory.CreateDirectory(file);         // reads as a closed file does, for whoever tests
            Host.Start(typeof(HostTests).Assembly, folder, folder);
            Errors.Take();
            Assert.StartsWith(problem + " ", Preferences.Problem);
            Preferences.Set("secret", "a new one");
            Host.Step(60);
            Assert.False(Preferences.Save());
            Assert.False(File.Exists(file) || File.Exists(Path.Combine(folder, "preferences.copy.txt")));
            if (other == null) Directory.Delete(file);
        }
        File.WriteAllText(file, "string\tsecret\tthe first\n#\n");
        Preferences.Load();
        Assert.Equal(("", "the first"), (Preferences.Problem, Preferences.Get("secret", "")));
    }

    static int FreePort()
    {
        using var one = new System.Net.Sockets.TcpListener(System.Net.IPAddress.Loopback, 0);
        one.Start();
        return ((System.Net.IPEndPoint)one.LocalEndpoint).Port;
    }

    [Fact]
    public void WebRequestsReadAsDoneInTheNextFrame()
    {
        using var server = new HttpListener();
        int port = FreePort();
        server.Prefixes.Add($"http://127.0.0.1:{port}/");
        server.Start();
        // until it is closed: a request may run out of time before it comes here
        _ = Task.Run(async () =>
        {
            while (true)
            {
                var c = await server.GetContextAsync();
                string body = await new StreamReader(c.Request.InputStream).ReadToEndAsync();
                if (c.Request.Url!.AbsolutePath == "/slow") { await Task.Delay(300); c.Response.Abort(); continue; }
                if (c.Request.Url.AbsolutePath == "/none") c.Response.StatusCode = 404;
                c.Response.Close(System.Text.Encoding.UTF8.GetBytes($"got {body}"), false);
            }
        });
        string file = Path.Combine(folder, "a b.txt");
        File.WriteAllText(file, "file");
        var posted = WebRequest.Post($"http://127.0.0.1:{port}/", [new("a", "b c")]);
        var read = WebRequest.Get(new Uri(file).AbsoluteUri);
        var none = WebRequest.Get($"http://127.0.0.1:{port}/none");
        var slow = WebRequest.Get($"http://127.0.0.1:{port}/slow", .1f);
        var wrong = WebRequest.Get("ftp://example.org/");
        Assert.False(read.IsDone);
        Host.Step();
        Assert.Equal(("got a=b+c", null, "file"), (posted.Text, posted.Error, read.Text));
        Assert.Equal("404 Not Found", none.Error);
        Assert.Equal("timed out", slow.Error);
        Assert.NotNull(wrong.Error);
    }

    /// <summary>Errors are reported from the thread on which they happen.</summary>
    [Fact]
    public void WebRequestsMayBeginOnAnyThread()
    {
        string missing = new Uri(Path.Combine(folder, "missing")).AbsoluteUri;
        var all = new WebRequest[5000];
        Parallel.For(0, all.Length, i => all[i] = WebRequest.Get(missing));
        Host.Step();
        Assert.All(all, request => Assert.NotNull(request.Error));
    }

    [Fact]
    public void AnotherSceneReplacesAllButPersistentObjects()
    {
        Directory.CreateDirectory(Path.Combine(folder, "scenes"));
        foreach (string name in new[] { "main", "next" }) File.WriteAllText(Path.Combine(folder, "scenes", name + ".xml"), $"<Node><Node name=\"in {name}\"/></Node>");
        Host.Start(typeof(HostTests).Assembly, folder, folder);
        IEnumerator<Wait> Steps()
        {
            yield return Scene.Load("Next");
            Told.Add(GameObject.Find("Next/in next") ? "loaded" : "missing");
        }
        var keeper = new GameObject("keeper") { Persistent = true };
        keeper.AddComponent<Mover>().StartRoutine(Steps());
        Assert.True(GameObject.Find("Main/in main"));
        Host.Step(3);
        Assert.Equal("loaded", Heard());
        Assert.False(GameObject.Find("Main"));
        Assert.True(keeper);
    }

    [Fact]
    public void SoundsEndWithoutADevice()
    {
        var clip = new AudioClip("a", new MemoryStream(SoundFile.Bytes(1, false, false, false, .5f, 0, [])));
        var source = new GameObject("a").AddComponent<AudioSource>();
        source.Clip = clip;
        source.Volume = .5f;
        source.Play();
        source.PlayOnce(clip, .5f);
        Time.Scale = 0;
        Host.Step(10);
        Assert.Equal([.5f, .25f], AudioSource.Playing.ToArray().Select(v => v.Volume));
        source.Pause();
        Host.Step(30);
        Assert.Equal(0, AudioSource.Playing.Length);
        source.Play();
        Assert.Equal(1 / 6f, source.Played, 1e-5f);
        Host.Step(21);
        Assert.False(source.IsPlaying);
        source.Loop = true;
        source.Play();
        Host.Step(100);
        Assert.True(source.IsPlaying);
        source.GameObject.Active = false;
        Assert.False(source.IsPlaying);
    }

    sealed class Window(int polls) : IWindow
    {
        public int Heard, Most;
        int heard;
        bool failed;
        public bool Poll()
        {
            if (polls == 5) System.Threading.Thread.Sleep(150);      // a stall
            return polls-- > 0;
        }
        public void Draw(Picture picture)
        {
            (Most, heard) = (Math.Max(Most, Heard - heard), Heard);
            if (failed) return;
            failed = true;
            throw new InvalidOperationException("a broken picture");
        }
        public void Wait(float seconds) => System.Threading.Thread.Sleep((int)(seconds * 1000));
        public void Hear(ReadOnlySpan<AudioSource> playing)
        {
            if (++Heard == 2) throw new InvalidOperationException("a broken sound");
        }
        public void OpenUrl(string address) { }
    }

    [Fact]
    public void LateFramesLeaveOutTheirPicture()
    {
        var window = new Window(10);
        Host.Start(typeof(HostTests).Assembly, folder, folder, window);
        Errors.Take();
        Host.Run();
        // a slow machine may leave out the first picture, and then the sound breaks first
        Assert.Collection(Errors.Take().OrderBy(error => error.Contains("a broken sound")), one => Assert.Contains("a broken picture", one), other => Assert.Contains("a broken sound", other));
        Assert.Equal(5, window.Most);       // so many catch up after the stall
        Assert.Equal(window.Heard, Time.Frame - 1000);
    }
}
