using System;
using System.Collections.Generic;
using System.IO;
using System.Text;
using Com.Config;
using Com.Core;
using Com.Main;
using Com.Manager;
using Com.Res;
using Utility;

/// <summary>The update server has newer content than the package.</summary>
[Collection(VisitsLast.Visits)]
public sealed class UpdateTests : IDisposable
{
    const string Table = "ConfigRes/SpriteManifest.dat";

    readonly string root = Directory.CreateTempSubdirectory("update").FullName;
    string Newer(string path) => Path.Combine(root, "newer/Android", path);

    public void Dispose()
    {
        WindowUI.CloseAllWindows();
        Host.Reset();
        Directory.Delete(root, true);
    }

    void Start()
    {
        Host.Start(typeof(GameLogic).Assembly, Project.Content, Path.Combine(root, "data"));
        AppStartUp.StartUp();
    }

    static bool Arrives()
    {
        for (int i = 0; i < 600 && !WindowUI.IsWindowOpened(WindowID.WindowID_Account); i++) Host.Step();
        return WindowUI.IsWindowOpened(WindowID.WindowID_Account);
    }

    static string Now => File.ReadAllText(AssetsPath.GetDataPackPath(Table));

    [Fact]
    public void ItIsFetchedCheckedAndKept()
    {
        byte[] news = Encoding.UTF8.GetBytes("1|uicommon|1");
        Directory.CreateDirectory(Newer("ConfigRes"));
        var records = JsonIO.ReadJson<Dictionary<string, RecordInfo>>(Path.Combine(Project.Content, "Android/Record/DataManifest.json"))!;
        records[Table] = RecordInfo.Of(news);
        JsonIO.SaveJson(records, Newer("Record/DataManifest.json"));
        File.WriteAllText(Newer("ResVersion.txt"), "99.0.0\n");
        File.WriteAllText(Newer(Table), "cut");
        using var server = LocalServer.Start(Project.Content, Path.Combine(root, "data"), "mask=4", "updates=" + Path.Combine(root, "newer"));

        Start();
        Assert.False(Arrives());
        Assert.Contains("MD5", Facade.PanelMgr.UpdateTips.ContentText.Value);
        Assert.NotEqual("1|uicommon|1", Now);

        File.WriteAllBytes(Newer(Table), news);
        Facade.PanelMgr.UpdateTips.UpdateBtn.Clicked!();
        Assert.True(Arrives());
        Assert.Equal(("1|uicommon|1", "99.0.0"), (Now, ServerConfig.LocalResVersion));

        WindowUI.CloseAllWindows();
        File.Delete(Newer(Table));          // nothing is fetched again
        Start();
        Assert.True(Arrives());
        Assert.Equal("1|uicommon|1", Now);
    }
}
