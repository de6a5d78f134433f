using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using ClientLogic;
using Com.Core;
using Com.Event;
using Com.Res;

/// <summary>What scripts and updates use of the shell.</summary>
public sealed class ShellTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("shell").FullName;
    readonly OtherTables tables = new(new());

    public ShellTests()
    {
        Host.Start(typeof(GameLogic).Assembly, Project.Content, folder);
    }

    public void Dispose()
    {
        Host.Reset();
        tables.Dispose();
        PackResourceManager.CleanUp();
        Directory.Delete(folder, true);
    }

    string Put(string name, byte[] bytes)
    {
        File.WriteAllBytes(Path.Combine(folder, name), bytes);
        return Path.Combine(folder, name);
    }

    static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text);

    [Fact]
    public void FilesComeOutOfPacksAsTheyWentIn()
    {
        var files = new List<ResourceInfo> { new("AssetBundles/ui/main", Put("a", Bytes("abc"))), new("ConfigRes/x.dat", Put("b", Bytes("defgh"))) };
        Assert.Equal(PackState.Complete, PackResourceManager.StartPackResource(files, folder, "pack", null));
        Assert.True(PackResourceManager.ReadPackInfo(Path.Combine(folder, "pack"), "pack", false));
        Assert.False(PackResourceManager.ReadPackInfo(Path.Combine(folder, "pack"), "pack", false));
        string Get(string name)
        {
            byte[]? found = null;
            PackResourceManager.GetAssetBundleFromPack(name, (bytes, _, _) => found = bytes, false);
            return found == null ? "" : Encoding.UTF8.GetString(found);
        }
        Assert.Equal(["abc", "defgh", ""], new[] { Get("ui/main"), Get("x.dat"), Get("y.dat") });
        Assert.True(PackResourceManager.StartUnPack(Path.Combine(folder, "pack"), "", Path.Combine(folder, "out")));
        Assert.Equal("abc", File.ReadAllText(Path.Combine(folder, "out/AssetBundles/ui/main")));
    }

    /// <summary>What is cut off, or leads elsewhere, changes nothing.</summary>
    [Theory]
    [InlineData("good", 20)]
    [InlineData("good", 2)]
    [InlineData("../outside", 0)]
    [InlineData("/tmp/outside", 0)]
    public void ABadPackIsLeftAlone(string name, int cut)
    {
        byte[] pack = PackFile.Write([(name, Bytes("new"))]);
        string file = Put("pack", cut == 0 ? pack : pack[..cut]);
        Directory.CreateDirectory(Path.Combine(folder, "out"));
        Put("out/old", Bytes("old"));
        Assert.False(PackResourceManager.StartUnPack(file, "", Path.Combine(folder, "out")));
        Assert.Equal(["old"], Directory.GetFiles(Path.Combine(folder, "out")).Select(f => Path.GetFileName(f)));
        Assert.False(File.Exists(Path.Combine(folder, "outside")));
    }

    [Fact]
    public void AnEventMaySendAnother()
    {
        var center = new EventCenter("test", 2);
        var heard = new List<string>();
        center.Register(0, (_, args) =>
        {
            center.SendEvent(null, EventParam.Creat(1, 7));
            heard.Add($"first {args.IntParam}");
        });
        center.Register(0, (_, args) => heard.Add($"second {args.IntParam}"));
        center.Register(1, (_, args) => heard.Add($"inner {args.IntParam}"));
        center.SendEvent(null, EventParam.Creat(0, 3));
        center.SendEvent(null, EventParam.Creat(9, 1));
        Assert.Equal(["inner 7", "first 3", "second 3"], heard);
    }

    [Fact]
    public void AScriptOpensAPanel()
    {
        string[] rows = ["INT\tSTRING\tBYTE\tFLOAT", "SystemID\tName\tSaveType\tAndroidDelayTime", "notes", "7\tUpdatePanel\t3\t1"];
        LogicClientConfig.Instance.AddTable(LogicClientConfig.Instance.LoadTable("UIRes", [new("UIRes", [.. rows.Select((row, i) => (i + 1, row))])], null, new()));
        using var lua = new LuaState(_ => Bytes("""
            local panels, P = Com.Core.Facade.PanelMgr, Com.Manager.PanelManager
            local seen
            P.CreatePanel(panels, "UpdatePanel", Com.Manager.UI_LAYER.TOP, function(panel) seen = panel end)
            return tostring(seen ~= nil) .. " " .. P.ClonePanel(panels, "../../Main", Com.Manager.UI_LAYER.TOP, nil)
            """));
        LuaCatalog.Register(lua);
        Assert.Equal("true -1", lua.Run("main"));
        Assert.True(Facade.PanelMgr.IsActive("UpdatePanel"));
        Facade.PanelMgr.ClosePanel("UpdatePanel");
        Assert.False(Facade.PanelMgr.IsActive("UpdatePanel"));
        Host.Step(100);
        Assert.False(Facade.PanelMgr.IsCreated("UpdatePanel"));     // a second later it is gone
    }

    [Theory]
    [InlineData("POSIX", "Hello")]
    [InlineData("C.UTF-8", "Hello")]
    [InlineData("zh_TW", "你好")]
    [InlineData("en_GB.UTF-8", "Hello")]
    [InlineData("de", "Hello")]
    public void WhoHasChosenNoLanguageReadsTheSystems(string system, string read)
    {
        string? before = Environment.GetEnvironmentVariable("LC_ALL");
        Environment.SetEnvironmentVariable("LC_ALL", system);
        try { Assert.Equal(read, LanguageManager.Choose("你好", "Hello")); }
        finally { Environment.SetEnvironmentVariable("LC_ALL", before); }
    }

    [Fact]
    public void TheChosenLanguageIsThereAtTheNextStart()
    {
        LanguageManager.Instance.ChangeLanguage("CN_s");
        Assert.Equal("你好", LanguageManager.Choose("你好", "Hello"));
        LanguageManager.Instance.ChangeLanguage("EN");
        Assert.Equal("Hello", LanguageManager.Choose("你好", "Hello"));
        PlayerPrefsEncrypt.DeleteKey("LocalLanguage");
    }
}
