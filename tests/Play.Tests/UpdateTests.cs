using System;
using System.Collections.Generic;
using System.IO;
using System.Text;
using ClientLogic;
using Com.Config;
using Com.Core;
using Com.Main;
using Com.Manager;
using Com.Res;
using TableTool;
using Utility;

/// <summary>The update server has newer content than the package.</summary>
[Collection(VisitsLast.Visits)]
public sealed class UpdateTests : IDisposable
{
    const string Table = "ConfigRes/SpriteManifest.dat", Texts = "ConfigRes/StringData.dat";

    readonly string root = Directory.CreateTempSubdirectory("update").FullName;
    readonly (LogicClientConfig, LocalModelManager) read = (LogicClientConfig.Instance, LocalModelManager.Instance);
    string Newer(string path) => Path.Combine(root, "newer/Android", path);

    public void Dispose()
    {
        WindowUI.CloseAllWindows();
        Host.Reset();
        Directory.Delete(root, true);
        (LogicClientConfig.Instance, LocalModelManager.Instance) = read;
    }

    void Start()
    {
        Host.Start(typeof(GameLogic).Assembly, Project.Content, Path.Combine(root, "data"));
        AppStartUp.StartUp();
    }

    /// <summary>Starts like a new process: nothing is read yet.</summary>
    void Anew()
    {
        (LogicClientConfig.Instance, LocalModelManager.Instance) = (new(), new());
        Start();
    }

    static bool Arrives()
    {
        for (int i = 0; i < 600 && !WindowUI.IsWindowOpened(WindowID.WindowID_Account); i++) Host.Step();
        return WindowUI.IsWindowOpened(WindowID.WindowID_Account);
    }

    static string Now => File.ReadAllText(AssetsPath.GetDataPackPath(Table));

    /// <summary>Puts a file with a newer version on the server.</summary>
    LocalServer Offer(string table, string news) => Offer(table, Encoding.UTF8.GetBytes(news));

    LocalServer Offer(string table, byte[] news)
    {
        Directory.CreateDirectory(Newer("ConfigRes"));
        var records = JsonIO.ReadJson<Dictionary<string, RecordInfo>>(Path.Combine(Project.Content, "Android/Record/DataManifest.json"))!;
        records[table] = RecordInfo.Of(news);
        JsonIO.SaveJson(records, Newer("Record/DataManifest.json"));
        File.WriteAllText(Newer("ResVersion.txt"), "99.0.0\n");
        File.WriteAllBytes(Newer(table), news);
        return LocalServer.Start(Project.Content, Path.Combine(root, "data"), "mask=4", "updates=" + Path.Combine(root, "newer"));
    }

    [Fact]
    public void ItIsFetchedCheckedAndKept()
    {
        using var server = Offer(Table, "1|uicommon|1");
        File.WriteAllText(Newer(Table), "cut");

        Start();
        Assert.False(Arrives());
        Assert.Contains("MD5", Facade.PanelMgr.UpdateTips.ContentText.Value);
        Assert.NotEqual("1|uicommon|1", Now);

        File.WriteAllText(Newer(Table), "1|uicommon|1");
        Facade.PanelMgr.UpdateTips.UpdateBtn.Clicked!();
        Assert.True(Arrives());
        Assert.Equal(("1|uicommon|1", "99.0.0"), (Now, ServerConfig.LocalResVersion));

        WindowUI.CloseAllWindows();
        File.Delete(Newer(Table));          // nothing is fetched again
        Start();
        Assert.True(Arrives());
        Assert.Equal("1|uicommon|1", Now);
    }

    /// <summary>What worked yesterday starts today, whatever came since.</summary>
    [Fact]
    public void AFaultyUpdateIsTakenBack()
    {
        using var server = Offer(Texts, "no texts");
        for (int start = 0; start < 2; start++)     // and it is not fetched again
        {
            Anew();
            Assert.True(Arrives());
            Assert.NotEqual("99.0.0", ServerConfig.LocalResVersion);
            WindowUI.CloseAllWindows();
        }
    }

    [Fact]
    public void AnUpdateThatIsDamagedLaterIsTakenBack()
    {
        byte[] texts = File.ReadAllBytes(Path.Combine(Project.Content, "Android", Texts));
        using (Offer(Texts, [.. texts, 0]))
        {
            Start();
            Assert.True(Arrives());
            Assert.Equal("99.0.0", ServerConfig.LocalResVersion);
        }
        WindowUI.CloseAllWindows();
        File.WriteAllText(AssetsPath.Sandbox(Texts), "cut");
        Anew();
        Assert.True(Arrives());
        Assert.NotEqual("99.0.0", ServerConfig.LocalResVersion);
    }
}
