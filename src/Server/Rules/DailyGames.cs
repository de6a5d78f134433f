using System.Linq;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>How often each of the daily games was won today, by its place.</summary>
sealed class DailyGamesRecord : Record
{
    public uint Day;
    public readonly CustomArrayValue<int> Won = new(8, 0);
    /// <summary>Things that today's lids have given.</summary>
    public int Found;
    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Day); f.Part(Won); f.Num(ref Found);
    }
}

sealed partial class Player
{
    public readonly DailyGamesRecord Games = new();
}

/// <summary>Short games beside the chapters. Each pays a few times a day, and only who wins it has played.</summary>
static class DailyGames
{
    const int RoomSeconds = 2;

    static Stage_Level_activityModel Table => LocalModelManager.Instance.Stage_Level_activity;
    static int Type(int place) => Table.GetDifficults()[place].type;

    static int Left(Player player, int place)
    {
        var (game, record) = (Table.GetDifficults()[place], player.Games);
        return System.Math.Max(0, game.GetCount(0) - (record.Day == player.Today ? record.Won[place] : 0));
    }

    /// <summary>Each game's type and how often it may still be won today.</summary>
    public static (int Type, int Left)[] Plays(Player player) => Table.GetDifficults().Select(game => (game.type, Left(player, game.index))).ToArray();

    [On(Moment.NewDay)]
    static void Begin(Player player, Request _)
    {
        foreach (var (type, left) in Plays(player))
            if (player.Games.Won[Table.GetDifficults().Find(game => game.type == type)!.index] > 0) player.Answer(Reply.CMD_DAILY_GAME_REWARD, type, left);
        player.Games.Won.CleanUp();
        player.Games.Found = 0;
    }

    /// <summary>What the waves of a golden hour take at least; in other games each room takes a moment.</summary>
    static int Shortest(Stage_Level_activity row)
    {
        string[]? args = LocalModelManager.Instance.Stage_Level_activitylevel.GetBeanById(row.StageLevel + "001")?.Args;
        return row.GetMode() == GameMode.eGold1 && args is [var waves, var seconds] ? (int.Parse(waves) - 1) * int.Parse(seconds) : row.MaxLayer * RoomSeconds;
    }

    /// <summary>Won from within its own run, a game pays once a run. Asked again it answers the same.</summary>
    [On(Cmd.CMD_DAILY_GAME_REWARD)]
    static void Take(Player player, Request request)
    {
        var (run, games) = (player.Run, player.Games);
        int id = request[0];
        var game = Player.Need(Table.GetDifficults().Find(one => one.mIds.Contains(id)));
        var row = Player.Need(Table.GetBeanById(id));
        var reward = Player.Need(row.GetReward(player.Progress));
        if (reward.type == PropType.eCurrency) request.Flies(LocalSave.GetCurrencySlot(reward.id));
        Player.Check(run is { IsOpen: true, IsFree: true } && run.Chapter == id && run.Won >= row.MaxLayer && Runs.Duration(player) >= Shortest(row));
        if (!run.HasPaid)
        {
            Player.Check(player.Character.Level >= row.LevelCondition && Left(player, game.index) > 0);
            if (games.Day != player.Today)
            {
                games.Won.CleanUp();
                games.Day = player.Today;
            }
            games.Won.Set((byte)game.index, games.Won[game.index] + 1);
            run.HasPaid = true;
            player.Reward(reward);
        }
        else if (reward.type == PropType.eCurrency) player.Earn(LocalSave.GetCurrencySlot(reward.id), 0);
        player.Answer(Reply.CMD_DAILY_GAME_REWARD, Type(game.index), Left(player, game.index));
    }

    /// <summary>Whether a lid may hide a thing: a day's games have one for each room, however often they are begun anew.</summary>
    public static bool Hides(Player player) =>
        Table.GetBeanById(player.Run.Chapter) is { } row && player.Character.Level >= row.LevelCondition && player.Games.Found < row.MaxLayer * row.Number;

    /// <summary>The lists of small and large things under the lid of a run's room; null for other runs.</summary>
    public static (int Small, int Large)? Lid(RunRecord run)
    {
        if (!run.IsFree || run.Started == 0 || Table.GetBeanById(run.Chapter) is not { } row || row.GetMode() != GameMode.eChest1) return null;
        return LocalModelManager.Instance.Stage_Level_activitylevel.GetBeanById($"{row.StageLevel}{run.Started:D3}")?.Args is [var small, var large, ..]
            ? (int.Parse(small), int.Parse(large)) : null;
    }
}
