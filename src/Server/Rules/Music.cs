using System.Linq;
using TableTool;

namespace Server;

/// <summary>A melody that is learnt step by step, one a day. Its notes are its riddle.</summary>
static class Music
{
    const int MinutesOnline = 3004, EarlyBy = 5;

    static LocalModelManager Tables => LocalModelManager.Instance;

    static int Flag(God_Music.SignReward step) => Player.Need(Tables.God_MusicStories.GetBeanById(step.StoryID)).Flag;
    static God_Music.SignReward? NextStep(Player player, God_Music music) => music.SignRewardList.Find(s => !player.Progress.MusicData.StoriesList[Flag(s)]);
    static God_Music Row(int music) => Player.Need(Tables.God_Music.GetBeanById(music));

    [On(Moment.Created)]
    [On(Moment.Login)]
    static void Begin(Player player, Request _)
    {
        var data = player.Progress.MusicData;
        if (data.ProcessID == -1 && Tables.God_Music.GetAllBeans() is [var first, ..]) data.ProcessID = data.CurMusicID = first.ID;
    }

    /// <summary>A finished melody can be played until its day ends; then the next one begins.</summary>
    [On(Moment.NewDay)]
    static void GoOn(Player player, Request _)
    {
        var data = player.Progress.MusicData;
        if (Tables.God_Music.GetBeanById(data.ProcessID) is not { } now || NextStep(player, now) != null) return;
        if (Tables.God_Music.GetAllBeans().Find(m => NextStep(player, m) != null) is not { } next) return;
        data.ProcessID = next.ID;
        player.Answer(Reply.CMD_MUSIC_UPDATE_MUSIC_ID, next.ID);
    }

    [On(Cmd.CMD_MUSIC_DAILY_SIGN)]
    static void Sign(Player player, Request _)
    {
        var data = player.Progress.MusicData;
        uint today = player.Today;
        var music = Row(data.ProcessID);
        Player.Check(data.LastDaily < today && player.OnlineToday + EarlyBy >= 60 * Player.Config(MinutesOnline));
        var step = Player.Need(NextStep(player, music));
        data.StoriesList[Flag(step)] = true;
        data.LastDaily = today;
        player.Answer(Reply.CMD_MUSIC_DAILY_SIGN, today, step.StoryID, music.ID, Flag(step));
    }

    [On(Cmd.CMD_MUSIC_GET_REWARD)]
    static void Reward(Player player, Request request)
    {
        var step = Player.Need(Row(request[0]).SignRewardList.Find(s => s.StoryID == request[1]));
        var data = player.Progress.MusicData;
        Player.Check(data.StoriesList[Flag(step)]);
        player.Claim(request, step.RewardList, !data.StoriesRewardList[Flag(step)]);
        data.StoriesRewardList[Flag(step)] = true;
        player.Answer(Reply.CMD_MUSIC_GET_REWARD, -1, -1, Flag(step));
    }

    [On(Cmd.CMD_MUSIC_ANSWER)]
    static void Play(Player player, Request request)
    {
        var music = Row(request[0]);
        Player.Check(NextStep(player, music) == null);
        Player.Check(Enumerable.Range(0, 7).All(i => request[i + 1] == (i < music.SignRewardList.Count ? music.SignRewardList[i].NoteID : -1)));
        player.Progress.MusicData.MusicList[music.ID] = true;
        player.Answer(Reply.CMD_MUSIC_ANSWER, music.ID);
    }

    [On(Cmd.CMD_MUSIC_GET_BIG_REWARD)]
    static void BigReward(Player player, Request request)
    {
        var music = Row(request[0]);
        var data = player.Progress.MusicData;
        Player.Check(data.MusicList[music.ID]);
        player.Claim(request, music.BigReward, !data.BigRewardList[music.ID]);
        data.BigRewardList[music.ID] = true;
        player.Answer(Reply.CMD_MUSIC_GET_BIG_REWARD, music.ID);
    }

    [On(Cmd.CMD_MUSIC_SELECT_MUSIC)]
    static void Show(Player player, Request request)
    {
        var data = player.Progress.MusicData;
        bool canShow = request[0] == data.ProcessID || Tables.God_Music.GetBeanById(request[0]) is { } music && NextStep(player, music) == null;
        data.CurMusicID = canShow ? request[0] : data.ProcessID;
        player.Answer(Reply.CMD_MUSIC_SELECT_MUSIC, data.CurMusicID);
    }
}
