using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>How many challenges have paid.</summary>
sealed class ChallengesRecord : Record
{
    public int Won;
    protected override void Fields(ref FieldList f) => f.Num(ref Won);
}

sealed partial class Player
{
    public readonly ChallengesRecord Challenges = new();
}

static class Challenges
{
    /// <summary>Won from within its own run, each challenge pays once, and they come in order.</summary>
    [On(Cmd.CMD_CHALLENGE_REWARD)]
    static void Take(Player player, Request request)
    {
        int id = request[0], place = id - Stage_Level_activityModel.FirstChallenge;
        Player.Check(place >= 0 && place <= player.Challenges.Won && player.Run is { IsOpen: true, IsFree: true } && player.Run.Chapter == id);
        if (place == player.Challenges.Won)
        {
            var reward = Player.Need(LocalModelManager.Instance.Stage_Level_activity.GetBeanById(id)?.GetReward());
            if (reward.type == PropType.eCurrency) player.Earn(LocalSave.GetCurrencySlot(reward.id), reward.count);
            else player.Give(reward.id, reward.count);
            player.Challenges.Won++;
        }
        player.Answer(Reply.CMD_CHALLENGE_REWARD, id);
    }
}
