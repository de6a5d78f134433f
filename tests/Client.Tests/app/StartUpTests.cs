using System;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using Com.Config;
using Com.Core;
using Com.Main;
using Com.Manager;

/// <summary>The game's start without a window, from a package of its own whose data files can be spoilt.</summary>
public sealed class StartUpTests : IDisposable
{
    readonly OtherTables tables = new(new());
    readonly string root = Directory.CreateTempSubdirectory("start").FullName;
    string Package => Path.Combine(root, "content/Android");
    string Data => Path.Combine(root, "data");

    public StartUpTests()
    {
        foreach (string file in Directory.GetFiles(Path.Combine(Project.Content, "Android"), "*", SearchOption.AllDirectories))
        {
            string to = Path.Combine(Package, Path.GetRelativePath(Path.Combine(Project.Content, "Android"), file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(file, to);
        }
        foreach (string folder in Directory.GetDirectories(Project.Content).Where(f => Path.GetFileName(f) != "Android"))
            Directory.CreateSymbolicLink(Path.Combine(root, "content", Path.GetFileName(folder)), folder);
        foreach (string file in Directory.GetFiles(Project.Content)) File.CreateSymbolicLink(Path.Combine(root, "content", Path.GetFileName(file)), file);
    }

    public void Dispose()
    {
        WindowUI.CloseAllWindows();
        Host.Reset();
        tables.Dispose();
        Directory.Delete(root, true);
    }

    void Start()
    {
        Host.Start(typeof(GameLogic).Assembly, Path.Combine(root, "content"), Data);
        AppStartUp.StartUp();
    }

    /// <summary>Whether the way to the account window is free before so many seconds have passed.</summary>
    static bool Arrives(int seconds = 5)
    {
        for (int i = 0; i < seconds * 60 && !(GameManager.initialize && !Facade.PanelMgr.Loading.IsShow()); i++) Host.Step();
        return GameManager.initialize && !Facade.PanelMgr.Loading.IsShow();
    }

    /// <summary>What can be fetched again, and nothing that the player owns.</summary>
    [Fact]
    public void ScriptsDeleteDownloadsAlone()
    {
        Host.Start(typeof(GameLogic).Assembly, Path.Combine(root, "content"), Data);
        string old = Path.Combine(Data, "Android/old"), save = Path.Combine(Data, "Save"), kept = Path.Combine(Data, "Android/GameConfig.txt");
        foreach (string folder in (string[])[old, save]) Directory.CreateDirectory(folder);
        File.WriteAllText(kept, "");
        foreach (string folder in (string[])["", ".", "..", "old/..", "../Save", save, Data, Path.Combine(Data, "Android"), "old"]) GameManager.DeleteDir(folder);
        Assert.Equal((false, true, true), (Directory.Exists(old), Directory.Exists(save), File.Exists(kept)));
    }

    [Fact]
    public void AnEmptyFolderIsEnough()
    {
        using var errors = new Errors();
        Start();
        Assert.True(Arrives());
        Assert.Equal(File.ReadAllText(Path.Combine(Package, "AppVersion.txt")).Trim(), ServerConfig.LocalAppVersion);
        Assert.True(WindowUI.IsWindowOpened(WindowID.WindowID_Account));
        Assert.Equal("equips", Com.Res.ManifestConfig.GetSpriteInfo("1010101")?.packID);
    }

    [Theory]
    [InlineData("AppVersion.txt", Spoil.Missing)]
    [InlineData("ResVersion.txt", Spoil.Missing)]
    [InlineData("TotalPackList.txt", Spoil.Missing)]
    [InlineData("Record/DataManifest.json", Spoil.Cut)]
    [InlineData("Record/ResManifest.json", Spoil.Missing)]
    [InlineData("ConfigRes/StringData.dat", Spoil.Cut)]
    [InlineData("ConfigRes/TableConfig.dat", Spoil.Missing)]
    [InlineData("ConfigRes/Equip_equip.dat", Spoil.Altered)]
    [InlineData("ConfigRes/LuaList.dat", Spoil.Missing)]
    [InlineData("AssetBundles/lua.ab", Spoil.Altered)]
    public void ABadFileIsNamedAndTheButtonTriesAgain(string file, Spoil how)
    {
        string path = Path.Combine(Package, file);
        byte[] good = File.ReadAllBytes(path);
        if (how == Spoil.Missing) File.Delete(path);
        else if (how == Spoil.Cut) File.WriteAllBytes(path, good[..(good.Length / 2)]);
        else File.WriteAllBytes(path, [.. good[..^1], (byte)~good[^1]]);

        Start();
        Assert.False(Arrives(2));
        var dialog = Facade.PanelMgr.UpdateTips;
        Assert.True(dialog.isRender);
        Assert.Contains(Path.GetFileName(file), dialog.ContentText.Value);

        File.WriteAllBytes(path, good);
        dialog.UpdateBtn.Clicked!();
        Assert.True(Arrives());
        Assert.False(dialog.isRender);
    }

    public enum Spoil { Missing, Cut, Altered }

    /// <summary>The player's own copies are made anew; neither this nor a new version touches the save or the servers' addresses.</summary>
    [Theory]
    [InlineData("data/Android/Record/DataManifest.json", "{\"ConfigRes/")]
    [InlineData("data/Android/AppVersion.txt", "")]
    [InlineData("data/Android/AppVersion.txt.copy", "new")]
    [InlineData("content/Android/AppVersion.txt", "7.0.0")]
    public void TheCopyHealsItselfAndSparesThePlayer(string file, string text)
    {
        Start();
        Assert.True(Arrives());
        Host.Reset();
        (string save, string config, string old) = (Path.Combine(Data, "Save/mine.txt"), Path.Combine(Data, "Android/GameConfig.txt"), Path.Combine(Data, "Android/ConfigRes/old.dat"));
        foreach (string mine in (string[])[save, config, old])
        {
            Directory.CreateDirectory(Path.GetDirectoryName(mine)!);
            File.WriteAllText(mine, "MAIN_URL=http://127.0.0.1:9/");
        }
        File.WriteAllText(Path.Combine(root, file), text);
        Start();
        Assert.True(Arrives());
        Assert.Equal("http://127.0.0.1:9/", ServerConfig.MAIN_URL);
        Assert.Equal((true, file.StartsWith("data")), (File.Exists(save), File.Exists(old)));        // what was fetched goes only when a new package has it
        Assert.Equal(File.ReadAllText(Path.Combine(Package, "AppVersion.txt")).Trim(), ServerConfig.LocalAppVersion);
    }

    [Fact]
    public void ASilentServerHoldsNobodyUp()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        File.AppendAllText(Path.Combine(Package, "GameConfig.txt"), $"MAIN_URL=http://127.0.0.1:{((IPEndPoint)silent.LocalEndpoint).Port}/\n");
        int usual = ServerConfig.HttpRequestTimeout;
        ServerConfig.HttpRequestTimeout = 1;
        try
        {
            Start();
            Assert.True(Arrives());
        }
        finally { ServerConfig.HttpRequestTimeout = usual; }
    }
}
