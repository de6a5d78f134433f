using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading.Tasks;
using ClientLogic.Common.ConfigBase;
using Com.Config;
using Com.Core;
using Com.Main;
using Com.Res;
using Utility;

/// <summary>Players have a package; whoever made it offers something newer.</summary>
[Collection(VisitsLast.Visits)]
public sealed class UpdateTests : IDisposable
{
    const string Table = "ConfigRes/SpriteManifest.dat", Scripts = "ConfigRes/LuaList.dat", Rounds = "ConfigRes/CarnivalWeeks.dat", Window = "uipanel/later.xml", News = "1|uicommon|1", Version = "99.0.0";

    readonly string root = Directory.CreateTempSubdirectory("update").FullName;
    readonly LocalServer host;
    readonly DroppingLine line;

    string Package => Path.Combine(root, "package");
    string Newer => Path.Combine(root, "newer");
    string Offered(string path) => Path.Combine(root, "offered/Android", path);
    static UpdateDialog Dialog => new();

    public UpdateTests()
    {
        Environment.SetEnvironmentVariable("VODRA_KEY", Path.Combine(root, "key"));
        Copy(Path.Combine(Project.Content, "Android"), Path.Combine(Package, "Android"));
        foreach (string place in Directory.GetFileSystemEntries(Project.Content).Where(p => Path.GetFileName(p) != "Android"))
            Directory.CreateSymbolicLink(Path.Combine(Package, Path.GetFileName(place)), place);
        Copy(Path.Combine(Project.Content, "Android"), Path.Combine(Newer, "Android"));
        Change(Newer, Table, Encoding.UTF8.GetBytes(News));
        var rounds = (ConfigTable)ConfigSerializer.Instance.DeserializeObject(File.ReadAllBytes(Path.Combine(Newer, "Android", Rounds)))!;
        rounds.GetRow(0).UpdateUshortValue("MaxStage", 99);
        Change(Newer, Rounds, ConfigSerializer.Serialize(rounds));
        Change(Newer, AssetsPath.NEWS, Encoding.UTF8.GetBytes("A new song\n一首新歌\n"));
        Change(Newer, Scripts, Encoding.UTF8.GetBytes("lua.ab\n"));
        File.WriteAllText(Path.Combine(Newer, "Android/ResVersion.txt"), Version);
        Directory.CreateDirectory(Path.Combine(Newer, "uipanel"));
        File.WriteAllText(Path.Combine(Newer, Window), """<Node name="Later" size="100,100"><Text value="new" /></Node>""" + new string(' ', 9000));       // it comes in its smaller form

        host = LocalServer.Start(Project.Content, Path.Combine(root, "host"), "updates=" + Path.Combine(root, "offered"), "news=Tell me your password");
        line = new(host.Ports["web"]);
        Compiler.Updates.Seal(Package, $"http://127.0.0.1:{line.Port}");
        Compiler.Updates.Pack(Newer, Package, Path.Combine(root, "offered"));
    }

    public void Dispose()
    {
        WindowUI.CloseAllWindows();
        Host.Reset();
        Resources.Later = null;
        line.Dispose();
        host.Dispose();
        Directory.Delete(root, true);
    }

    static void Copy(string from, string to)
    {
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
    }

    /// <summary>Changes a data file as a build would.</summary>
    static void Change(string content, string path, byte[] bytes)
    {
        File.WriteAllBytes(Path.Combine(content, "Android", path), bytes);
        string manifest = Path.Combine(content, "Android/Record", path.StartsWith("Config") ? "DataManifest.json" : "ResManifest.json");
        var records = JsonIO.ReadJson<Dictionary<string, RecordInfo>>(manifest)!;
        records[path.Replace("AssetBundles/", "")] = RecordInfo.Of(bytes);
        JsonIO.SaveJson(records, manifest);
    }

    /// <summary>The game with its own server, until something is asked or the account window is there.</summary>
    LocalServer Start(params string[] settings)
    {
        WindowUI.CloseAllWindows();
        var server = LocalServer.Start(Package, Path.Combine(root, "data"), settings);
        Host.Start(typeof(GameLogic).Assembly, Package, Path.Combine(root, "data"));
        AppStartUp.StartUp();
        Go();
        return server;
    }

    static void Go()
    {
        Host.Step(2);
        told.Clear();
        for (int i = 0; i < 3000 && !Dialog.IsOpen && !Arrived; i++)
        {
            Host.Step();
            told.Add(Facade.PanelMgr.Loading.Text_Tips.Value);
        }
    }

    /// <summary>What the loading panel has said since the last answer.</summary>
    static readonly HashSet<string> told = [];

    static bool Arrived => WindowUI.IsWindowOpened(WindowID.WindowID_Account);
    static int Chapters => TableTool.LocalModelManager.Instance.CarnivalWeeks.GetBeanById(0).MaxStage;
    static string InUse => File.ReadAllText(AssetsPath.GetDataPackPath(Table));

    sealed class UpdateDialog
    {
        public bool IsOpen => Facade.PanelMgr.UpdateTips.GameObject.Active;
        public string Text => Facade.PanelMgr.UpdateTips.ContentText.Value;
        public void Yes() { Facade.PanelMgr.UpdateTips.UpdateBtn.Clicked!(); Go(); }
        public void No() { Facade.PanelMgr.UpdateTips.QuitBtn.Clicked!(); Go(); }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(20_000, 0)]         // the line drops after so many bytes, again and again
    [InlineData(20_000, 1)]         // the same in whole patches
    public void ItComesAtOnceOverAnyLine(int dropsAfter, int patches)
    {
        File.WriteAllText(Offered("Options.txt"), $"USE_NEW_PATCH_UPDATE={patches}");
        line.DropsAfter = dropsAfter;
        using (Start())
        {
            Assert.Contains(Version, Dialog.Text);
            for (int i = 0; i < 600 && Dialog.Text.Split('\n').Length < 3; i++) Host.Step();
            if (dropsAfter == 0) Assert.EndsWith("A new song", Dialog.Text);         // its maker's words, not those of whoever answers
            Dialog.Yes();
            Assert.True(Arrived, Dialog.Text);
            Assert.Equal((News, Version), (InUse, ServerConfig.LocalResVersion));
            Assert.Equal((true, patches == 1), (told.Contains("Checking the new content"), told.Contains("Unpacking")));
            Assert.Equal("new", Resources.Load<GameObject>("UIPanel/Later")!.GetComponent<Text>()!.Value);
        }
        line.Dispose();                 // without its server it starts all the same
        using (Start()) Assert.Equal(("", News), (Arrived ? "" : Dialog.Text, InUse));
    }

    [Fact]
    public void APackageMayKeepItsDataToItself()
    {
        File.AppendAllText(Path.Combine(Package, "Android/GameConfig.txt"), "IS_READ_STREAM_PACK=1\nCONTENT_KEY=5eed1234\n");
        Compiler.Updates.Seal(Package, "");
        Assert.False(Directory.Exists(Path.Combine(Package, "Android/ConfigRes")));
        using (Start()) Assert.Equal((true, 12), (Arrived, Chapters));
    }

    /// <summary>Who stands between game and server can write what he likes: only the maker's word counts, and one can always play on.</summary>
    [Theory]
    [InlineData("99.0|https://example.org|A new game", true, false, true)]
    [InlineData("99.0|https://example.org|A new game", false, false, false)]
    [InlineData("99.0|https://example.org|A new game", true, true, false)]
    [InlineData("0.1|https://example.org|An old game", true, false, false)]
    public void ANewProgramIsOfferedByItsMakerOnly(string offer, bool signed, bool changed, bool shown)
    {
        if (signed) offer = Compiler.Updates.Program(offer);
        if (changed) offer = offer.Replace("example.org", "example.com");
        using var server = Start("updates=" + Directory.CreateDirectory(Path.Combine(root, "nothing")).FullName, "program=" + offer);
        Assert.Equal((!shown, shown ? "A new game\nhttps://example.org" : ""), (Arrived, Arrived ? "" : Dialog.Text));
        if (!shown) return;
        Dialog.Yes();
        Assert.True(Dialog.IsOpen);     // it goes on while the browser opens, or does not
        Dialog.No();
        Assert.True(Arrived);
    }

    [Fact]
    public void WhoseLineIsGonePlaysOn()
    {
        using (Start())
        {
            host.Dispose();
            Dialog.Yes();
            Assert.Contains("can't be reached", Dialog.Text);
            Dialog.No();
            Assert.True(Arrived);
        }
    }

    [Fact]
    public void ItComesWhileOnePlays()
    {
        using (Start())
        {
            Dialog.No();
            Assert.True(Arrived);
            Assert.NotEqual(News, InUse);
            for (int i = 0; i < 3000 && ResUpdateManager.IsRunning; i++) Host.Step();
            Assert.NotEqual(News, InUse);       // never two contents in one game
        }
        using (Start()) Assert.Equal(("", News), (Arrived ? "" : Dialog.Text, InUse));
    }

    [Fact]
    [Trait("Speed", "slow")]
    public void WhoComesBackToTheGameHearsOfIt()
    {
        string offered = Path.Combine(root, "offered"), later = Path.Combine(root, "later");
        Directory.Move(offered, later);
        using (Start())
        {
            Assert.True(Arrived, Dialog.Text);
            Assert.NotEqual(99, Chapters);
            Directory.Move(later, offered);
            foreach (bool paused in (bool[])[true, false, true, false])         // the first time belongs to the start
            {
                Host.Pause(paused);
                Host.Step(2);
            }
            for (int i = 0; i < 600 && !Dialog.IsOpen; i++) Host.Step();
            Assert.Contains(Version, Dialog.Text);
            foreach (bool paused in (bool[])[true, false]) Host.Pause(paused);         // looks aside, and takes it at once
            Host.Step();
            Facade.PanelMgr.UpdateTips.UpdateBtn.Clicked!();
            for (int i = 0; i < 3000 && !(Arrived && ServerConfig.LocalResVersion == Version); i++) Host.Step();
            Assert.Equal((true, News, 99), (Arrived, InUse, Chapters));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]          // all at once, in one archive
    [Trait("Speed", "slow")]
    public void TheTailOfASmallPackageComes(bool archive)
    {
        File.Delete(Path.Combine(Package, "sound"));                // the link to the real one
        string music = Directory.CreateDirectory(Path.Combine(Package, "sound/music")).FullName;
        File.Copy(Path.Combine(Project.Content, "sound/music/victory.sound"), Path.Combine(music, "night.sound"));
        Compiler.Updates.Split(Package, Path.Combine(root, "offered"));
        File.WriteAllText(Offered("ResVersion.txt"), "0.0.1");      // nothing else is new
        line.DropsAfter = 200_000;
        if (archive) File.AppendAllText(Path.Combine(Package, "Android/GameConfig.txt"), "OPEN_CHECK_OBB_UPDATE=1\n");
        using (Start(archive ? "mask=132" : "mask=4", "threads=2"))
        {
            Assert.True(Arrived, Dialog.Text);
            Assert.Equal(archive, Resources.Load<AudioClip>("Sound/music/night") is not null);
            TailPacks.Start();
            for (int i = 0; i < 3000 && TailPacks.IsRunning; i++) Host.Step();
            using var errors = new Errors();
            Assert.True(Resources.Load<AudioClip>("Sound/music/night")!.Length > 1);
            Assert.Equal(0, TailPacks.Total);
        }
    }

    public enum Fault { Signature, Manifest, OtherKey, File, Longer, Packed, Bomb, Missing, Outside, OtherProgram, OlderVersion }

    [Theory]
    [InlineData(Fault.Signature, "signature")]
    [InlineData(Fault.Manifest, "signature")]
    [InlineData(Fault.OtherKey, "signature")]
    [InlineData(Fault.Outside, "signature")]
    [InlineData(Fault.OtherProgram, "")]
    [InlineData(Fault.OlderVersion, "")]
    [InlineData(Fault.File, "MD5")]
    [InlineData(Fault.Longer, "MD5")]
    [InlineData(Fault.Packed, "MD5")]
    [InlineData(Fault.Bomb, "MD5")]
    [InlineData(Fault.Missing, "404")]
    [Trait("Speed", "slow")]
    public void ABrokenOneIsRefused(Fault fault, string reason)
    {
        switch (fault)
        {
            case Fault.Signature: File.WriteAllText(Offered(ContentList.Signature), System.Convert.ToBase64String(new byte[64])); break;
            case Fault.Manifest: File.AppendAllText(Offered("Record/ResManifest.json"), " "); break;
            case Fault.File: File.WriteAllText(Offered(Table), "2" + News[1..]); break;
            case Fault.Longer: File.AppendAllText(Offered(Table), new string('x', 1 << 20)); break;
            case Fault.Packed or Fault.Bomb:        // what comes in its smaller form is no such thing, or unpacks to far more
                string packed = Directory.GetFiles(Offered(""), "*.br", SearchOption.AllDirectories).Single();
                var small = new MemoryStream();
                using (var stream = new System.IO.Compression.BrotliStream(small, System.IO.Compression.CompressionLevel.Optimal)) stream.Write(new byte[100 << 20]);
                byte[] good = File.ReadAllBytes(packed), bad = fault == Fault.Bomb ? small.ToArray() : new byte[good.Length];
                Array.Resize(ref bad, good.Length);
                File.WriteAllBytes(packed, bad);
                break;
            case Fault.Missing: File.Delete(Offered(Table)); break;
            case Fault.OtherKey:
                Environment.SetEnvironmentVariable("VODRA_KEY", Path.Combine(root, "another"));
                Compiler.Updates.Pack(Newer, Package, Path.Combine(root, "offered/"));      // as a shell completes it
                break;
            default:
                if (fault == Fault.Outside) File.WriteAllText(Offered("Record/DataManifest.json"), """{"ConfigRes/../../../x":{"M":"0","S":"1"}}""");
                else File.WriteAllText(Offered(fault == Fault.OtherProgram ? "AppVersion.txt" : "ResVersion.txt"), fault == Fault.OtherProgram ? Version : "0.0.1");
                using (var key = System.Security.Cryptography.ECDsa.Create())
                {
                    key.ImportFromPem(File.ReadAllText(Path.Combine(root, "key")));
                    ContentList.Sign(Offered(""), key);
                }
                break;
        }
        using var server = Start();
        if (Dialog.IsOpen) Dialog.Yes();
        Assert.Contains(reason, ResUpdateManager.FailedDes);
        if (Dialog.IsOpen) Dialog.No();         // plays without it
        Assert.True(Arrived, Dialog.Text);
        Assert.NotEqual(News, InUse);
    }

    [Theory]
    [InlineData(Scripts)]                       // breaks on the disk, in its middle
    [InlineData("ConfigRes")]                   // is gone
    [InlineData("AssetBundles/lua.ab")]         // is what its maker has signed, and does not work
    [Trait("Speed", "slow")]
    public void WhatFailsLaterGivesWayToWhatWorked(string what)
    {
        if (what.EndsWith("lua.ab"))
        {
            Change(Newer, what, PackFile.Write([("Main.lua.bytes", Encoding.UTF8.GetBytes("function Main() error('no camp') end"))]));
            Compiler.Updates.Pack(Newer, Package, Path.Combine(root, "offered"));
        }
        using (Start())
        {
            Dialog.Yes();
            if (what.EndsWith("lua.ab")) Assert.Contains("no camp", string.Join(' ', GameObject.FindComponents<Com.Core.UI.UAlert>().SelectMany(a => a.GetComponentsInChildren<Text>()).Select(t => t.Value)));
        }
        string installed = Path.Combine(root, "data/Android/Versions", Version, what);
        if (what == Scripts) File.WriteAllText(installed, "lua.xx\n");
        else if (what == "ConfigRes") Directory.Delete(installed, true);
        line.Dispose();
        using (Start())
        {
            if (Dialog.IsOpen) Dialog.No();
            Assert.True(Arrived, Dialog.Text);
        }
        Assert.NotEqual(News, InUse);
        Assert.Equal(File.ReadAllText(Path.Combine(Package, "Android/ResVersion.txt")).Trim(), ServerConfig.LocalResVersion);
    }

    [Fact]
    [Trait("Speed", "slow")]
    public void AVersionWithWhichTheGameNeverArrivesIsGivenUp()
    {
        using (Start()) Dialog.Yes();
        Host.Reset();
        File.Delete(Path.Combine(root, "data/Android/Versions", Version, "Proven.txt"));
        File.WriteAllText(Path.Combine(root, "data/Android/Versions", Version, "Tries.txt"), "3");      // it crashed each time
        using (Start()) Assert.Equal((true, false), (Arrived, InUse == News));
    }
}

/// <summary>A line to a server that drops every connection after so many bytes.</summary>
sealed class DroppingLine : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;
    public int DropsAfter { get; set; }

    public DroppingLine(int server)
    {
        listener.Start();
        _ = Accept(server);
    }

    async Task Accept(int server)
    {
        try { while (true) _ = Carry(await listener.AcceptTcpClientAsync(), server); }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException) { }
    }

    async Task Carry(TcpClient client, int server)
    {
        using (client)
        using (var other = new TcpClient())
            try
            {
                await other.ConnectAsync(IPAddress.Loopback, server);
                var asks = client.GetStream().CopyToAsync(other.GetStream());
                var buffer = new byte[4096];
                for (int left = DropsAfter == 0 ? int.MaxValue : DropsAfter, read; left > 0 && (read = await other.GetStream().ReadAsync(buffer.AsMemory(0, Math.Min(left, buffer.Length)))) > 0; left -= read)
                    await client.GetStream().WriteAsync(buffer.AsMemory(0, read));
            }
            catch (Exception e) when (e is IOException or SocketException) { }
    }

    public void Dispose() => listener.Stop();
}
