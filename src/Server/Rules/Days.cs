using System;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;

namespace Server;

/// <summary>When a player was here.</summary>
sealed class TimesRecord : Record
{
    /// <summary>The login whose time online is not counted yet; 0 after a logout.</summary>
    public uint Login;
    /// <summary>Seconds away that no offline reward was taken for.</summary>
    public int Offline;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Login); f.Num(ref Offline);
    }
}

sealed partial class Player
{
    public readonly TimesRecord Times = new();

    /// <summary>Seconds online today, over all logins.</summary>
    public uint OnlineToday => Progress.MusicData.OneDayTime + (Times.Login == 0 ? 0 : Now - Math.Max(Times.Login, Today * 86400));
}

/// <summary>Logins and logouts, and what begins anew with each day, week and month.</summary>
static class Days
{
    const int MostOffline = 100 * 3600;

    [On(Moment.Created)]
    static void Begin(Player player, Request _) => (player.Character.Day, player.Character.LastPacket) = (player.Today, player.Now);

    [On(Moment.Login)]
    static void Login(Player player, Request _)
    {
        var (character, times) = (player.Character, player.Times);
        if (times.Login != 0) CountOnline(player, character.LastPacket); // the server ended before the logout
        // only pets find something
        times.Offline = player.Progress.BabyList.IsEmpty() ? 0 : (int)Math.Min(MostOffline, times.Offline + (long)(player.Now - character.LastPacket));
        times.Login = character.LastPacket = player.Now;
        Look(player, Request.None);
    }

    [On(Moment.Logout)]
    static void Logout(Player player, Request _)
    {
        player.Character.LastPacket = player.Now;
        CountOnline(player, player.Now);
    }

    static void CountOnline(Player player, uint until)
    {
        uint midnight = until / 86400 * 86400;
        if (until / 86400 == player.Character.Day) player.Progress.MusicData.OneDayTime += until - Math.Min(until, Math.Max(player.Times.Login, midnight));
        player.Times.Login = 0;
    }

    [On(Moment.Tick)]
    static void Look(Player player, Request request)
    {
        uint before = player.Character.Day, today = player.Today;
        if (today <= before) return;
        player.Character.Day = today;
        var run = player.Progress;
        run.WishingingLottery1 = run.WishingingLottery2 = 0;
        run.MusicData.OnDaliyReset();
        run.PayGiftData.OnDailyReset();
        player.Tell<PDResetDaily>(PacketId.PE_RESET_DAILY_SC);
        if ((today + 4) / 7 != (before + 4) / 7)
        {
            run.PayGiftData.OnWeekReset();
            player.Tell<PDResetWeek>(PacketId.PE_RESET_WEEK_SC);
        }
        if (Month(today) != Month(before))
        {
            run.PayGiftData.OnMonthReset();
            player.Tell<PDResetMonth>(PacketId.PE_RESET_MONTH_SC);
        }
        Handlers.Of(Moment.NewDay)?.Invoke(player, request);
    }

    static (int, int) Month(uint day)
    {
        var date = DateTime.UnixEpoch.AddDays(day);
        return (date.Year, date.Month);
    }
}
