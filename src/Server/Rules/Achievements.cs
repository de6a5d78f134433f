using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>The achievements whose rewards were taken.</summary>
sealed class AchievementsRecord : Record
{
    public readonly CustomArrayValue<int> Taken = new(1000, typeof(ushort));
    protected override void Fields(ref FieldList f) => f.Part(Taken);
}

sealed partial class Player
{
    public readonly AchievementsRecord Achievements = new();
}

static class Achievements
{
    /// <summary>The client counts how far they are. Here each of them pays once, and none before its chapter is reached.</summary>
    [On(Cmd.CMD_ACHIEVE_REWARD)]
    static void Take(Player player, Request request)
    {
        int id = request[0];
        var row = Player.Need(LocalModelManager.Instance.Achieve_Achieve.GetBeanById(id));
        var rewards = row.GetRewards().ConvertAll(reward => (Slot: LocalSave.GetCurrencySlot(reward.id), Count: reward.count));
        foreach (var (slot, _) in rewards) request.Flies(slot);
        Player.Check(row.Stage <= player.Progress.GetCurWeeksInfo(false).CurStage);
        bool isTaken = player.Achievements.Taken.Find(id) >= 0;
        foreach (var (slot, count) in rewards) player.Earn(slot, isTaken ? 0 : count);
        if (!isTaken) player.Achievements.Taken.Add(id);
        player.Answer(Reply.CMD_ACHIEVE_REWARD, id);
    }
}
