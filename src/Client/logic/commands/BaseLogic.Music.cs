using System;
using System.Collections.Generic;
using ClientLogic.NetPacket;
using static ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;
using Answer = ClientLogic.NetPacket.PDWorldClientToClientSC.CMD_DEFINE;

namespace ClientLogic.Logic;

// The songs of the gods.
public sealed partial class BaseLogic
{
    public void Music_DailySign() => Command(CMD_MUSIC_DAILY_SIGN);
    public void Music_GetReward(int music_id, int note_id) => Command(CMD_MUSIC_GET_REWARD, music_id, note_id);
    public void Music_GetBigReward(int music_id) => Command(CMD_MUSIC_GET_BIG_REWARD, music_id);
    public void Music_SelectMusic(int music_id) => Command(CMD_MUSIC_SELECT_MUSIC, music_id);

    /// <summary>Always sends seven answers; those not given are -1.</summary>
    public void Music_Answer(int music_id, List<int> argArray)
    {
        Span<long> args = stackalloc long[8];
        args.Fill(-1);
        args[0] = music_id;
        for (var i = 0; i < Math.Min(argArray.Count, 7); i++) args[i + 1] = argArray[i];
        Command(CMD_MUSIC_ANSWER, args);
    }

    void RegisterMusicReplies()
    {
        Reply(Answer.CMD_MUSIC_DAILY_SIGN, OnMusicSign);
        Reply(Answer.CMD_MUSIC_ANSWER, b =>
        {
            Run.MusicData.MusicList[b.GetArg(0)] = true;
            WindowUI.ShowWindow(WindowID.WindowID_MusicSuccess);
            TellMusic();
        });
        Reply(Answer.CMD_MUSIC_GET_REWARD, b => { Run.MusicData.StoriesRewardList[b.GetArg(2)] = true; TellMusic(); });
        Reply(Answer.CMD_MUSIC_GET_BIG_REWARD, b => { Run.MusicData.BigRewardList[b.GetArg(0)] = true; TellMusic(); });
        Reply(Answer.CMD_MUSIC_SELECT_MUSIC, b => { Run.MusicData.CurMusicID = b.GetArg(0); Mvc.Send(GodMusic_Update_OnCall); });
        Reply(Answer.CMD_MUSIC_UPDATE_MUSIC_ID, b => Music_SelectMusic(Run.MusicData.ProcessID = b.GetArg(0)));
    }

    static void TellMusic(object? body = null)
    {
        Mvc.Send(GodMusic_Update_OnCall, body);
        LocalSave.Instance.RedChangeAction();
    }

    void OnMusicSign(PDWorldClientToClientSC input)
    {
        int note = input.GetArg(1), music = input.GetArg(2), story = input.GetArg(3);
        Run.MusicData.LastDaily = (uint)input.GetArg(0);
        Run.MusicData.StoriesList[story] = true;
        Run.MusicData.ProcessID = music;
        // without the window nobody would take the reward
        if (!WindowUI.IsWindowOpened(WindowID.WindowID_GodMusicPanel)) Music_GetReward(music, note);
        TellMusic(story);
    }
}
