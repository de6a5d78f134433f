using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>Puts the idle player wherever one can stand in the rooms of a chapter: somebody should soon reach him.</summary>
static class Shelters
{
    const float Long = 10;
    /// <summary>Makes him stronger with every room he enters: here, they are over a thousand.</summary>
    const int LongRoad = 9113;

    /// <summary>A cell, the seconds until he is hit there, and the most that pass without a hit.</summary>
    public sealed record Place(int X, int Y, float First, float Longest, string Left);
    public sealed record Picture(int Room, int Map, int Group, int Width, int Height, Place[] Places)
    {
        public override string ToString() => $"room {Room}, picture {Map}{(Group > 0 ? $", group {Group}" : "")}";
    }

    static RoomGenerateBase Rooms => GameLogic.Release.Mode.RoomGenerate!;
    static MapCreator Map => GameLogic.Release.MapCreatorCtrl;
    static LocalSave.BattleInBase Memory => GameLogic.Hold.BattleData.Memory;

    /// <summary>Of a run that has just begun.</summary>
    public static Picture[] Seek(int chapter, int room)
    {
        var (found, gamer) = (new List<Picture>(), new Gamer(Talent.Idle, 1));
        GameLogic.Self!.RemoveSkill(LongRoad);
        GameLogic.Self.m_EntityData.CurrentHP = GameLogic.Self.m_EntityData.MaxHP = 1_000_000_000;
        foreach (var row in LocalModelManager.Instance.Level_main.GetAllBeans().FindAll(row => row.StageID == chapter && (room > 0 ? row.ChildID == room : row.ChildID > 0)))
            for (int map = row.StartMapID; map <= row.EndMapID; map++)
                for (int group = row.RanStartID; group <= row.RanEndID; group++)
                    if (!found.Exists(one => (one.Map, one.Group) == (map, group))) found.Add(Stand(gamer, row, map, group));
        return found.ToArray();
    }

    static Picture Stand(Gamer gamer, Level_main row, int map, int group)
    {
        Enter(row, map, group);
        var cells = from x in Enumerable.Range(0, Map.width) from y in Enumerable.Range(0, Map.height) where (x + y) % 2 == 0 && Map.IsEmpty(x, y) && IsReached(x, y) select (X: x, Y: y);
        return new(row.ChildID, map, group, Map.width, Map.height, cells.ToArray().Select(cell =>
        {
            Enter(row, map, group);
            bool isMirrored = Memory.Here.drawn.GetValueOrDefault("mirror")?[0] == 1;
            var (first, longest, left) = gamer.Stand(Map.GetWorldPosition(isMirrored ? Map.width - 1 - cell.X : cell.X, cell.Y));
            return new Place(cell.X, cell.Y, first, longest, left);
        }).ToArray());
    }

    static bool IsReached(int x, int y) => GameLogic.Release.Path.FindingPath(GameLogic.Self!.position, Map.GetWorldPosition(x, y)).Count > 0;

    /// <summary>Through the upper gate into that picture. What a room looks like is drawn while he is in the one before, so he may have to come twice.</summary>
    static void Enter(Level_main row, int map, int group)
    {
        int room = Math.Max(row.ChildID, 2);        // nobody comes back to the start
        for (int times = 0; times == 0 || times == 1 && Map.mTransfer!.tmxid != map; times++)
        {
            if (Map.mTransfer?.room is { } known && known.RoomID == room) known.SetTmx(map);
            Memory.mEnterSceneIds[$"{row.StageID}_{room}"] = row.ID;
            LocalModelManager.Instance.Level_main.ClearRanList();
            Memory.usedrows = [.. Enumerable.Range(row.RanStartID, row.RanEndID - row.RanStartID + 1).Where(one => one != group)];
            (Memory.waves, Memory.timed) = (false, false);
            (Memory.room.doorconfigs, Memory.room.doors) = ([2001], [2101]);        // behind a god's door, there are monsters
            Rooms.SetCurrentRoomID(room - 1);
            Rooms.EnterDoor("door");
        }
        Assert.Equal(map, Map.mTransfer!.tmxid);
    }

    public static void Tell(int chapter, Picture[] pictures)
    {
        var all = pictures.SelectMany(picture => picture.Places.Select(Place => (picture, Place))).ToArray();
        var (worst, place) = all.MaxBy(one => one.Place.First);
        Console.WriteLine($"CHAPTER {chapter}: {all.Length} places in {pictures.Length} pictures; nobody comes within {Long} s to {all.Count(one => one.Place.First > Long)}, or for as long later to {all.Count(one => one.Place.First <= Long && one.Place.Longest > Long)}; longest {place.First:0} s in {worst} at {place.X},{place.Y}");
        foreach (var picture in pictures.Where(one => one.Places.Any(place => place.Longest > Long)))
        {
            Console.WriteLine($"{picture}: {picture.Places.Count(place => place.First > Long)}, {picture.Places.Count(place => place.First <= Long && place.Longest > Long)}; without {string.Join("; ", picture.Places.Where(place => place.Longest > Long).GroupBy(place => place.Left).OrderByDescending(g => g.Count()).Take(4).Select(g => $"{g.Count()} {g.Key}"))}");
            for (int y = 0; y < picture.Height; y++)
                Console.WriteLine("    " + string.Concat(Enumerable.Range(0, picture.Width).Select(x => Array.Find(picture.Places, place => (place.X, place.Y) == (x, y)) switch { null => ' ', { First: > Long } => '#', { Longest: > Long } => 'o', _ => '.' })));
        }
    }
}
