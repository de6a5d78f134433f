/// <summary>The song of the camp, from its first step to its chest.</summary>
[Collection(VisitsLast.Visits)]
public sealed class MusicTests
{
    static LocalSave Save => LocalSave.Instance;

    static void PlayAs(int note, WindowID result, string button)
    {
        Visitor.Tap(WindowID.WindowID_GodMusicPanel, "StartPlayBtn");
        Visitor.Run(.2f);
        Answer(note, result, button);
    }

    static void Answer(int note, WindowID result, string button)
    {
        Visitor.Tap("Key_" + note);
        Visitor.Until(result);
        Visitor.Tap(result, button);
        Visitor.Run(.4f);
    }

    [Fact]
    public void AVerseIsLearntAndTheSongPlayed()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        Visitor.Tap("13/Button_Click");
        Visitor.Until(WindowID.WindowID_GodMusicPanel);
        Visitor.Run(.5f);
        long gold = Save.GetGold(), diamonds = Save.GetDiamond();
        Visitor.Tap("Day_1/DayBtn");                        // too early
        Visitor.Run(1);
        Assert.False(Visitor.IsThere("GetRewardBtn"));

        Visitor.Run(600);
        Visitor.Tap("Day_1/DayBtn");
        Visitor.Until("the gift", () => Save.GetGold() == gold + 80);
        Visitor.Tap("GetRewardBtn");
        Visitor.Tap(WindowID.WindowID_GodMusicPanel, "ListenBtn");
        Visitor.Run(4);

        Answer(5, WindowID.WindowID_MusicFail, "SureBtn");
        Assert.False(Save.GetGameRunData().MusicData.MusicList[1]);
        PlayAs(4, WindowID.WindowID_MusicSuccess, "SureBtn");
        Visitor.Tap(WindowID.WindowID_GodMusicPanel, "ListenBtn");      // who hears it again may still take the chest
        Visitor.Run(4);
        Visitor.Tap("BigRewardBtn");
        Visitor.Run(.4f);
        Visitor.Tap("GetRewardBtn");
        Visitor.Until("the chest", () => Save.GetDiamond() == diamonds + 20 && Save.GetGameRunData().MusicData.BigRewardList[1]);
        PlayAs(4, WindowID.WindowID_MusicSuccess, "SureBtn");       // once more, for the pleasure
        Assert.Equal(diamonds + 20, Save.GetDiamond());

        Visitor.Tap("LegendBtn");
        Visitor.Until(WindowID.WindowID_MusicLegend);
        Visitor.Run(.4f);
        Assert.True(Visitor.Sees(LanguageManager.GetLanguageByTID("乐神传说_5")));
    }
}
