using System;
using System.Diagnostics;
using System.IO;
using System.Runtime.CompilerServices;
using System.Threading;

/// <summary>The save's files, whole and broken.</summary>
public sealed class FileTests : IDisposable
{
    const string WriterFile = "VODRA_TEST_SAVE";
    const int Length = 200_000;

    readonly Errors errors = new();
    readonly string folder = Directory.CreateTempSubdirectory("save").FullName;
    string Save => Path.Combine(folder, "localsave.txt");

    public void Dispose()
    {
        Directory.Delete(folder, true);
        errors.Dispose();
    }

    [Theory]
    [InlineData(null, 1)]
    [InlineData("""{"userInfo":{"Level":7,"Key":3}}""", 7)]
    [InlineData("""{"userInfo":{"Level":7},"mStage":null,"unknown":5}""", 7)]
    [InlineData("", null)]
    [InlineData("not a save", null)]
    [InlineData("""{"userInfo":{"Lev""", null)]
    [InlineData("""{"userInfo":[]}""", null)]
    public void AFileGivesWhatItHolds(string? text, int? level)
    {
        if (text != null) File.WriteAllText(Save, text);
        var save = FileUtils.ReadXmlFile<LocalSave.SaveData>(Save);
        Assert.Equal(level, save?.userInfo.Level);
        Assert.Equal(level == null, File.Exists(Save + ".bad")); // what cannot be read is not written over
        if (save != null) Assert.NotNull(save.mStage);
    }

    /// <summary>Who plays second on this machine begins with his own challenges, and the first one finds his again.</summary>
    [Fact]
    public void EachCharacterHasItsOwnSave()
    {
        using var fixture = new SaveFixture();
        var save = SaveFixture.Save;
        Come(1);
        int first = save.Challenge_GetID();
        save.ChallengeSucceed();
        save.Achieve_AddProgress(4101, 1);
        (save.mStage.FirstIn, save.ShowUpLevel) = (true, 7);        // nobody has told him yet
        uint report = save.SaveExtra.GetTransID();
        Come(2);
        Assert.Equal(("2", report + 1), (save.GetUserID(), save.SaveExtra.GetTransID()));       // the server takes no report of his for one of hers
        Assert.Equal((first, 0, false, -1), (save.Challenge_GetID(), save.Achieve_Get(4101).currentcount, save.mStage.FirstIn, save.ShowUpLevel));
        FileUtils.Finish();
        Come(1);
        Assert.Equal((first + 1, 1, true), (save.Challenge_GetID(), save.Achieve_Get(4101).currentcount, save.mStage.FirstIn));

        void Come(long guid)
        {
            save.BelongTo(guid);
            save.InitCharGUID(guid);
        }
    }

    [Fact]
    public void WhatIsDueLaterIsWrittenAtTheEnd()
    {
        using var fixture = new SaveFixture();
        SaveFixture.Save.Achieve_AddProgress(4101, 1);
        SaveFixture.Save.DoThreadSave(LocalSave.EThreadWriteType.eLocal);
        Application.Quit();
        Host.Step();
        Assert.Contains("4101", FileUtils.SerializeObject(FileUtils.GetXml<LocalSave.SaveData>(FileUtils.File_LocalSave)!.mAchieveData));
    }

    /// <summary>A disk that is full for a moment, and a file that another program holds.</summary>
    [Fact]
    public void WhatFailsOnceIsNotLost()
    {
        using var fixture = new SaveFixture();
        string path = FileUtils.GetFullPath(FileUtils.File_LocalSave);
        void Write()
        {
            SaveFixture.Save.DoThreadSave(LocalSave.EThreadWriteType.eLocal);
            Host.Step(80);
            FileUtils.Finish();
        }
        Directory.CreateDirectory(path + ".new");
        Write();
        Assert.Single(fixture.Errors.Take());
        errors.Take();
        Directory.Delete(path + ".new");
        Host.Step(400);
        FileUtils.Finish();
        Assert.True(File.Exists(path));

        using (File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.Null(FileUtils.GetXml<LocalSave.SaveData>(FileUtils.File_LocalSave));
        Write();
        Assert.True(File.Exists(path + ".bad"));
    }

    [Fact]
    public void TheFileKeepsItsForm()
    {
        var save = new LocalSave.SaveData();
        save.userInfo.ServerUserID = ulong.MaxValue;
        save.userInfo.Key = 12;
        save.userInfo.Show_Gold = 99;
        save.mTimeBoxData.list[LocalSave.TimeBoxType.BoxChoose_DiamondNormal] = new() { time = 5 };
        save.mCardData.mList[108] = new() { CardID = 108, level = 2 };
        string text = FileUtils.SerializeObject(save);
        Assert.StartsWith("""{"bInit":false,"userInfo":{"UserID":"","UserName":"","UserName_Temp":"","ServerUserID":18446744073709551615,"loginType":0,""", text);
        Assert.Contains("\"guide_diamondbox\":false,\"Key\":12}", text);
        Assert.Contains("\"mTimeBoxData\":{\"list\":{\"BoxChoose_DiamondNormal\":{\"maxcount\":1,\"count\":1,\"time\":5}}}", text);
        Assert.Contains("\"108\":{\"CardID\":108,\"SortID\":0,\"level\":2,\"HaveCount\":0,\"IsNeedLevel\":", text);

        FileUtils.CreateWriteXML(Save, text);
        Assert.DoesNotContain("userInfo", File.ReadAllText(Save));
        var read = FileUtils.ReadXmlFile<LocalSave.SaveData>(Save)!;
        Assert.Equal((ulong.MaxValue, 12, -1L), (read.userInfo.ServerUserID, read.userInfo.Key, read.userInfo.Show_Gold));
        Assert.Equal((5L, 2), (read.mTimeBoxData.list[LocalSave.TimeBoxType.BoxChoose_DiamondNormal].time, read.mCardData.mList[108].level));
    }

    [Fact]
    public void AKilledGameLeavesAWholeSave()
    {
        var start = new ProcessStartInfo("dotnet", ["exec", typeof(FileTests).Assembly.Location]) { Environment = { [WriterFile] = Save } };
        for (int i = 0; i < 6; i++)
        {
            File.Delete(Save + ".new");
            using var game = Process.Start(start)!;
            var watch = Stopwatch.StartNew();
            while (!File.Exists(Save + ".new") && watch.Elapsed.TotalSeconds < 60) Thread.Sleep(1);
            Thread.Sleep(i * 7);
            // on a busy machine none may be whole by now: the last one may finish
            while (i == 5 && !File.Exists(Save) && watch.Elapsed.TotalSeconds < 60) Thread.Sleep(1);
            game.Kill();
            game.WaitForExit();
            string name = FileUtils.ReadXmlFile<LocalSave.SaveData>(Save)!.userInfo.UserName;
            if (File.Exists(Save)) Assert.Equal(new string(name[0], Length), name);
        }
        Assert.True(File.Exists(Save));
    }

    /// <summary>The other process: it only writes saves.</summary>
    [ModuleInitializer]
    internal static void WriteUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(WriterFile) is not { } path) return;
        var save = new LocalSave.SaveData();
        for (int i = 0; ; i++)
        {
            save.userInfo.UserName = new string((char)('a' + i % 26), Length);
            FileUtils.CreateWriteXML(path, FileUtils.SerializeObject(save));
        }
    }
}
