using System;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

// What battles tell the server. Rooms begin and end once a run: the server pays for each.
public sealed partial class LocalSave
{
    const int SlotStageEnd = (int)LastSend_EndRoomNum, SlotRoomBegin = (int)LastSend_StartRoomNum;

    // how a room began and ended last, and the number of their run once the server has told it
    (int Room, Action? Tell) begun, ended;
    int told;
    /// <summary>How far the run came whose result the server has not told yet.</summary>
    int? result;

    /// <summary>Another run: none of its rooms has been told yet.</summary>
    public void Game_Forget()
    {
        (begun, ended, told, result) = (default, default, 0, null);
        SetCustom(SlotStageEnd, -1);
        SetCustom(SlotRoomBegin, -1);
    }

    /// <summary>The line is there again: the server hears what was lost with it.</summary>
    public void Game_TellAgain()
    {
        if (told != 0 && told != Math.Abs(CustomData[(int)Run_Number])) return;      // on another machine the player has begun a run since
        base_lg.Game_AskAgain();        // who sold it forgets it with the next room
        if (begun.Room == 0) Tell(SlotRoomBegin, begun);        // which opens the run
        Tell(SlotStageEnd, ended);
        if (ended.Room < begun.Room) Tell(SlotRoomBegin, begun);        // what has ended has begun
        if (result is { } room && CustomData[(int)Run_Number] > 0) Game_GetReward(room);       // it is still on there

        void Tell(int slot, (int Room, Action? Tell) last) { if (CustomData[slot] < last.Room) last.Tell?.Invoke(); }
    }

    public void Game_StartGame(bool isfirst, int scene_id, int roomID, int stage_id, bool is_elite, int room_type, int god, int skill_reward_factor)
    {
        if (CustomData[SlotRoomBegin] >= roomID) return;
        begun = (roomID, () =>
        {
            base_lg.Game_StartGame(isfirst ? 1 : 0, scene_id, room_type, god, is_elite ? 1 : 0, skill_reward_factor, stage_id);
            SetCustom(SlotRoomBegin, roomID);
        });
        begun.Tell!();
    }

    public void Game_EndGame(bool isWin, int stageNum, bool init_map)
    {
        if (CustomData[SlotStageEnd] >= stageNum) return;
        ended = (stageNum, () =>
        {
            base_lg.Game_EndGame(isWin ? 1 : 0, stageNum, stageNum < 1 && init_map ? 1 : 0);
            SetCustom(SlotStageEnd, stageNum);
        });
        ended.Tell!();
    }

    public void Game_GameLeaveGame() => base_lg.Game_GameLeaveGame();
    public void Game_GetReward(int stageNum)
    {
        result = stageNum;
        base_lg.Game_EndGameGetReward(stageNum);
    }
    public void Game_HeardResult() => result = null;
    public void Game_Relive(int section, int child_section) => base_lg.Game_Relive(section, child_section);
}
