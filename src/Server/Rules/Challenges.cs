using System.Linq;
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
    const int StayAlive = 102, Kill = 103, Bombs = 105, RoomSeconds = 2, KillsPerSecond = 2;

    /// <summary>Seconds that a challenge lasts at least. Its first rule is the mode with its numbers, as in "103:60,12".</summary>
    static int Shortest(Stage_Level_activity row)
    {
        string[] words = (row.Args?.FirstOrDefault() ?? "").Split(':', ',');
        int Number(int index) => int.TryParse(words.ElementAtOrDefault(index), out int number) ? number : 0;
        return Number(0) switch
        {
            StayAlive or Bombs => Number(1) - 1,
            Kill => Number(2) / KillsPerSecond,
            _ => row.MaxLayer * RoomSeconds,
        };
    }

    /// <summary>Won from within its own run, each challenge pays once, and they come in order.</summary>
    [On(Cmd.CMD_CHALLENGE_REWARD)]
    static void Take(Player player, Request request)
    {
        int id = request[0], place = id - Stage_Level_activityModel.FirstChallenge;
        Player.Check(place >= 0 && place <= player.Challenges.Won && player.Run is { IsOpen: true, IsFree: true } && player.Run.Chapter == id);
        if (place == player.Challenges.Won)
        {
            var row = Player.Need(LocalModelManager.Instance.Stage_Level_activity.GetBeanById(id));
            Player.Check(Runs.Duration(player) >= Shortest(row));
            player.Reward(Player.Need(row.GetReward(player.Progress)));
            player.Challenges.Won++;
        }
        player.Answer(Reply.CMD_CHALLENGE_REWARD, id);
    }
}
