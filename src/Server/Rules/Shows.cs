using ClientNet.Common.Collection;

namespace Server;

/// <summary>The shows of the travelling players: how many are left today, the one that is on, and what the last one brought.</summary>
sealed class ShowsRecord : Record
{
    public int SeenForKeys, SeenForWheels;
    /// <summary>When the show that is on began; 0 when none is. The other two are its own, or the last one's.</summary>
    public uint Began;
    public int Place, Chapter;
    public uint Ended;
    public int Sector = -1;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref SeenForKeys); f.Num(ref SeenForWheels); f.Num(ref Began); f.Num(ref Place); f.Num(ref Chapter); f.Num(ref Ended); f.Num(ref Sector);
    }
}

sealed partial class Player
{
    public readonly ShowsRecord Shows = new();
}

/// <summary>Whoever watches a show gets something for it: keys, or a turn of a wheel.</summary>
static class Shows
{
    const int KeysOfShow = 1004, ForKeys = 1007, ForWheels = 1008;
    /// <summary>Seconds.</summary>
    const int Shortest = 5;

    static int Left(Player player, int place) => place == (int)ShowPlace.Keys
        ? Player.Config(ForKeys) - player.Shows.SeenForKeys : Player.Config(ForWheels) - player.Shows.SeenForWheels;

    /// <summary>What the client knows from its login on.</summary>
    public static void Tell(Player player, Frames to)
    {
        foreach (int place in (int[])[0, 1]) to.Answer(Reply.CMD_WATCH_SHOW, [place, Left(player, place), -1]);
    }

    static void Answer(Player player, int sector = -1) => player.Answer(Reply.CMD_WATCH_SHOW, player.Shows.Place, Left(player, player.Shows.Place), sector);

    [On(Cmd.CMD_WATCH_SHOW)]
    static void Watch(Player player, Request request)
    {
        var shows = player.Shows;
        var (isOver, place) = (request[0] == 1, request[1]);
        if (isOver && place == (int)ShowPlace.Keys) request.Flies(Slot.Keys);
        Player.Check(place is (int)ShowPlace.Keys or (int)ShowPlace.Wheel);
        if (!isOver)
        {
            if (shows.Began == 0) Begin(player, place);
            Player.Check(shows.Place == place);
            Answer(player);
        }
        else if (shows.Began != 0)
        {
            Player.Check(shows.Place == place && player.Now >= shows.Began + Shortest);
            var (slot, amount) = End(player);
            if (slot > 0) player.Earn(slot, amount);
            Answer(player, shows.Sector);
        }
        else
        {
            // asked again, because the answer was lost
            Player.Check(shows.Place == place && shows.Ended != 0 && player.Now < shows.Ended + Shortest);
            if (place == (int)ShowPlace.Keys) player.Earn(Slot.Keys, 0);
            Answer(player, shows.Sector);
        }
    }

    static void Begin(Player player, int place)
    {
        var shows = player.Shows;
        Player.Check(Left(player, place) > 0);
        Player.Check(place == (int)ShowPlace.Keys || player.Run is { IsOpen: true, IsFree: false });
        if (place == (int)ShowPlace.Keys) shows.SeenForKeys++;
        else shows.SeenForWheels++;
        (shows.Began, shows.Place, shows.Chapter, shows.Ended) = (player.Now, place, player.Run.Chapter, 0);
    }

    /// <summary>What it pays: the keys, or what the wheel will stop at.</summary>
    static (int Slot, int Amount) End(Player player)
    {
        var shows = player.Shows;
        (shows.Began, shows.Ended, shows.Sector) = (0, player.Now, -1);
        if (shows.Place == (int)ShowPlace.Keys) return (Slot.Keys, Player.Config(KeysOfShow));
        var prizes = AdTurnTableCtrl.Prizes(shows.Chapter);
        shows.Sector = player.Draws.Next(prizes.Count);
        var prize = prizes[shows.Sector];
        return (prize.type switch { TurnTableType.Gold => Slot.Gold, TurnTableType.Diamond => Slot.Diamonds, _ => 0 }, prize.value);
    }

    /// <summary>A show that was cut off pays all the same.</summary>
    [On(Moment.Login)]
    static void MakeGood(Player player, Request _)
    {
        if (player.Shows.Began == 0) return;
        var prize = End(player);
        player.Shows.Ended = 0;
        if (prize.Slot > 0) Mails.Send(player, "巡游剧团", "剧团_没看完", [], prize);
    }

    [On(Moment.NewDay)]
    static void BeginAnew(Player player, Request _)
    {
        if (player.Shows.SeenForKeys + player.Shows.SeenForWheels == 0) return;
        (player.Shows.SeenForKeys, player.Shows.SeenForWheels) = (0, 0);
        foreach (int place in (int[])[0, 1]) player.Answer(Reply.CMD_WATCH_SHOW, place, Left(player, place), -1);
    }
}
