using ClientNet.Common.Collection;

namespace Server;

/// <summary>The day whose task has been paid last.</summary>
sealed class SeasonTaskRecord : Record
{
    public uint Day;
    protected override void Fields(ref FieldList f) => f.Num(ref Day);
}

sealed partial class Player
{
    public readonly SeasonTaskRecord SeasonTask = new();
}

/// <summary>What the Season Fire asks for each day, on the way through a hero chapter.</summary>
static class SeasonTasks
{
    const int Coal = 40003, Acorns = 15;

    /// <summary>Between the boss's end and the run's: pays once a day, for the task of the day on which the run began.</summary>
    [On(Cmd.CMD_SEASON_TASK_REWARD)]
    static void Take(Player player, Request request)
    {
        var (run, record) = (player.Run, player.SeasonTask);
        uint today = player.Today;
        request.Flies(Slot.TalentKeys);
        Player.Check(Runs.HasWonBoss(run) && run.IsElite && request[0] == AdventureTaskMgr.TaskOf((player.Now - Runs.Duration(player)) / 86400));
        if (!run.HasPaid)
        {
            Player.Check(record.Day != today);
            player.Give(Coal, 1);
            player.Earn(Slot.TalentKeys, Acorns);
            (record.Day, run.HasPaid) = (today, true);
        }
        else player.Earn(Slot.TalentKeys, 0);
        player.Answer(Reply.CMD_SEASON_TASK_REWARD, request[0], record.Day);
    }
}
