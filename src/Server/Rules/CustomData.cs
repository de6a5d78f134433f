using TableTool;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

namespace Server;

/// <summary>The numbered values that the client keeps here for itself. No payment rests on them: it writes what it likes.</summary>
static class CustomData
{
    /// <summary>Pets have no lesson of their own: theirs counts as done. Value 0 makes the client ask for its start money.</summary>
    [On(Moment.Created)]
    static void Begin(Player player, Request _)
    {
        var data = player.Settings.CustomData;
        const int Done = 3;
        data[(int)mLevel_CurrentStage] = data[(int)Guide_First_In] = 1;
        data[(int)GuideBabyProcess] = Done;
        data[(int)Guide_Battle_Again] = 2;
        data[(int)Guide_Stage_Num] = LocalModelManager.Instance.Stage_Level_chapter0.GetAllBeans().Count;
        data[(int)MyChargeDayNum] = -1;
    }

    [On(Cmd.CMD_UPDATE_CUSTOM_DATA)]
    static void Store(Player player, Request request)
    {
        int slot = request[0], value = request[1];
        bool daily = request[2] == 1;
        if (slot < 0 || slot >= player.Settings.CustomData.GetSize() || slot == (int)Run_Number) return;      // that one is the server's
        player.Settings.CustomData[slot] = value;
        player.Settings.CustomDataFlag[slot] = daily;
        if ((slot, value) == ((int)GameIsWin, 0)) Runs.Leave(player);
        // a later answer would undo a newer value; but what comes during the login has just been undone by the settings on their way
        if (slot is (int)ForgeSlotIsLock_2 or (int)ForgeSlotIsLock_3 || player.Session?.Stage == Stage.Accepted)
            player.Answer(Reply.CMD_UPDATE_CUSTOM_DATA, slot, value, daily ? 1 : 0);
    }

    [On(Moment.NewDay)]
    static void Clear(Player player, Request _)
    {
        var (data, daily) = (player.Settings.CustomData, player.Settings.CustomDataFlag);
        for (int slot = 0; slot < data.GetSize(); slot++)
            if (daily[slot]) data[slot] = 0;
        data[(int)WEEK_ID_DAY] = player.Progress.MaxWeeks;
    }
}
