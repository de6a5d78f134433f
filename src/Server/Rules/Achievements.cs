using System;
using System.Linq;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>How far somebody has come in a chapter, in whatever run: the furthest room, and all rooms won.</summary>
sealed class ChapterSeen : Record
{
    public int Chapter, Furthest, Rooms;
    protected override void Fields(ref FieldList f) { f.Num(ref Chapter); f.Num(ref Furthest); f.Num(ref Rooms); }
}

/// <summary>The achievements whose rewards were taken, and what the server has seen of the way to them.</summary>
sealed class AchievementsRecord : Record
{
    public readonly CustomArrayValue<int> Taken = new(1000, typeof(ushort));
    public readonly Several<ChapterSeen> Seen = new();
    protected override void Fields(ref FieldList f)
    {
        f.Part(Taken); f.Part(Seen);
    }
}

sealed partial class Player
{
    public readonly AchievementsRecord Achievements = new();
}

static class Achievements
{
    const int MostInRoom = 20;

    /// <summary>A room was won.</summary>
    public static void See(Player player, int room)
    {
        var run = player.Run;
        if (Runs.Rooms(run.Chapter) == 0 || room == 0) return;
        var seen = Of(player, run.Chapter);
        seen.Furthest = Math.Max(seen.Furthest, room);
        seen.Rooms++;
    }

    static ChapterSeen Of(Player player, int chapter)
    {
        var all = player.Achievements.Seen;
        if (all.Find(s => s.Chapter == chapter) is { } seen) return seen;
        all.Add(seen = new ChapterSeen { Chapter = chapter });
        // won before anybody kept count
        var week = player.Progress.GetWeeksInfo(false, 0);
        if (chapter < week.CurStage || player.Progress.MaxWeeks > 0) seen.Furthest = seen.Rooms = Runs.Rooms(chapter);
        else if (chapter == week.CurStage) seen.Furthest = seen.Rooms = week.StageNum;
        return seen;
    }

    /// <summary>Hits, kills and time only the client can count; here a reward waits for a way on which they are possible.</summary>
    static bool IsPossible(Achieve_Achieve row, ChapterSeen seen)
    {
        int Argument(int index) => int.TryParse(row.CondTypeArgs?.ElementAtOrDefault(index), out int value) ? value : 0;
        int rooms = Runs.Rooms(row.Stage);
        return row.CondType switch
        {
            1001 => seen.Furthest >= Argument(1) - 1,   // it asks to reach the room
            1002 => seen.Furthest >= rooms,                    // the client's clock stands still with its pauses
            1003 or 1006 => seen.Rooms * MostInRoom >= Argument(0),
            _ => seen.Furthest >= rooms / 2,            // no boss stands before
        };
    }

    /// <summary>Each achievement pays once, and none before the server has seen its way won.</summary>
    [On(Cmd.CMD_ACHIEVE_REWARD)]
    static void Take(Player player, Request request)
    {
        int id = request[0];
        var row = Player.Need(LocalModelManager.Instance.Achieve_Achieve.GetBeanById(id));
        var rewards = row.GetRewards().ConvertAll(reward => (Slot: LocalSave.GetCurrencySlot(reward.id), Count: reward.count));
        foreach (var (slot, _) in rewards) request.Flies(slot);
        Player.Check(row.Stage <= LocalModelManager.Instance.Stage_Level_stagechapter.GetReached(player.Progress));
        bool isTaken = player.Achievements.Taken.Find(id) >= 0;
        Player.Check(isTaken || IsPossible(row, Of(player, row.Stage)));
        foreach (var (slot, count) in rewards) player.Earn(slot, isTaken ? 0 : count);
        if (!isTaken) player.Achievements.Taken.Add(id);
        player.Answer(Reply.CMD_ACHIEVE_REWARD, id);
    }
}
