using System;
using System.Collections.Generic;

// Free cells for monsters, weapons and drops. Draws come from the battle's random source; their order is part of how a run plays.
// The first two lists belong to the grid: the next search of the same kind empties them.
public abstract partial class RoomGrid
{
    const int Tries = 1000;
    readonly List<Vector2Int> GetRoundEmpty_list = new(), sides_resultlist = new();

    static Vector2Int Pick(List<Vector2Int> list) => list[GameLogic.Random(0, list.Count)];
    void Place(Vector2Int cell, out float endx, out float endz) => Place(GetWorldPosition(cell), out endx, out endz);
    static void Place(Vector3 at, out float endx, out float endz) => (endx, endz) = (at.X, at.Z);

    // ---- the nearest

    /// <summary>The nearest free cell of the square ring at that distance.</summary>
    public bool GetNearestEmpty(Vector2Int cell, int count, out Vector2Int result)
    {
        result = cell;
        int best = int.MaxValue;
        for (int x = Math.Max(0, cell.x - count); x <= cell.x + count; x++)
            for (int y = Math.Max(0, cell.y - count); y <= cell.y + count; y++)
            {
                int dx = Math.Abs(x - cell.x), dy = Math.Abs(y - cell.y);
                if (Math.Max(dx, dy) != count || dx + dy >= best || !IsEmpty(x, y)) continue;
                best = dx + dy;
                result = new(x, y);
            }
        return best != int.MaxValue;
    }
    public Vector2Int GetNearestEmpty(Vector2Int cell)
    {
        if (height < 1) return default;
        Vector2Int result = cell;
        for (int count = 0; count < height; count++)
            if (GetNearestEmpty(cell, count, out result)) break;
        return result;
    }

    /// <summary>The free cells around the free cell nearest to a place; the square grows until it holds one.</summary>
    public List<Vector2Int> GetNearEmptyList(Vector3 position, out Vector2Int center, int radius)
    {
        var list = new List<Vector2Int>();
        center = GetNearestEmpty(GetRoomXY(position));
        for (; list.Count == 0 && radius <= Math.Max(width, height) * 2; radius++)
            for (int x = Math.Max(0, center.x - radius); x <= Math.Min(width - 1, center.x + radius); x++)
                for (int y = Math.Max(0, center.y - radius); y <= Math.Min(height - 1, center.y + radius); y++)
                    if (IsEmpty(x, y)) list.Add(new(x, y));
        return list;
    }

    // ---- squares, rows and columns

    public List<Vector2Int> GetRoundEmpty(Vector3 position, int size) => Round(position, size, false);
    /// <summary>Where a flyer can land: all but stone, grass, fence and wood.</summary>
    public List<Vector2Int> GetRoundFly(Vector3 position, int size) => Round(position, size, true);
    List<Vector2Int> Round(Vector3 position, int size, bool fly)
    {
        GetRoundEmpty_list.Clear();
        Vector2Int c = GetRoomXY(position);
        for (int x = Math.Max(0, c.x - size); x <= Math.Min(width - 1, c.x + size); x++)
            for (int y = Math.Max(0, c.y - size); y <= Math.Min(height - 1, c.y + size); y++)
                if (IsWalkable(x, y) || fly && findpathRect.Length > 0 && findpathRect[x, y] is not (Good_StoneID or Good_GrassID or Good_FenceID or Good_WoodID))
                    GetRoundEmpty_list.Add(new(x, y));
        return GetRoundEmpty_list;
    }

    /// <summary>The cells on the border of a square that hold 0 in a grid.</summary>
    public List<Vector2Int> GetRoundSideEmpty(int[,]? grid, Vector3 position, int size)
    {
        if (grid == null) return sides_resultlist;
        sides_resultlist.Clear();
        Vector2Int c = GetRoomXY(position);
        for (int x = Math.Max(0, c.x - size); x <= Math.Min(width - 1, c.x + size); x++)
            for (int y = Math.Max(0, c.y - size); y <= Math.Min(height - 1, c.y + size); y++)
                if ((Math.Abs(x - c.x) == size || Math.Abs(y - c.y) == size) && grid[x, y] == 0) sides_resultlist.Add(new(x, y));
        return sides_resultlist;
    }

    public List<Vector2Int> GetHorizontalEmpty(EntityBase entity)
    {
        var list = new List<Vector2Int>();
        int y = GetRoomXY(entity.position).y;
        for (int x = 0; x < width; x++) if (IsWalkable(x, y)) list.Add(new(x, y));
        return list;
    }
    public List<Vector2Int> GetVerticalEmpty(EntityBase entity)
    {
        var list = new List<Vector2Int>();
        int x = GetRoomXY(entity.position).x;
        for (int y = 0; y < height; y++) if (IsWalkable(x, y)) list.Add(new(x, y));
        return list;
    }

    // ---- one by chance

    /// <summary>A walkable place within range, or a little further, or the given one.</summary>
    public void RandomItem(Vector3 position, int range, out float endx, out float endz) => Near(position, range, false, out endx, out endz);

    public void RandomItem(EntityBase? entity, int range, out float endx, out float endz)
    {
        if (entity) RandomItem(entity.position, range, out endx, out endz);
        else Place(RandomPosition(), out endx, out endz);
    }

    /// <summary>The same for a flyer.</summary>
    public void RandomFly(EntityBase? entity, int range, out float endx, out float endz)
    {
        if (entity) Near(entity.position, range, true, out endx, out endz);
        else Place(RandomPosition(), out endx, out endz);
    }

    void Near(Vector3 position, int range, bool fly, out float endx, out float endz)
    {
        Place(position, out endx, out endz);
        for (int more = 0; more <= 10; more++)
            if (Round(position, range + more, fly) is { Count: > 0 } list)
            {
                Place(Pick(list), out endx, out endz);
                return;
            }
    }

    /// <summary>That many different places; fewer where there are no more.</summary>
    public List<Vector3> GetRoundNotSame(Vector3 position, int range, int count)
    {
        var list = new List<Vector3> { GetWorldPosition(GetRoomXY(position)) };
        for (int tries = 0; list.Count <= count && tries < Tries; tries++)
        {
            RandomItem(position, range, out float x, out float z);
            AddNew(list, new(x, 0, z));
        }
        list.RemoveAt(0);
        return list;
    }
    static void AddNew(List<Vector3> list, Vector3 at) { if (!list.Contains(at)) list.Add(at); }

    /// <summary>A free place of the room.</summary>
    public Vector3 RandomPosition()
    {
        for (int tries = 0; tries < Tries; tries++)
            if (RandomRoomXY() is var cell && IsEmpty(cell)) return GetWorldPosition(cell);
        return GetWorldPosition(GetNearestEmpty(new(width / 2, height / 2)));
    }
    /// <summary>A place in a quarter of the room, free or not: 0 upper left, 1 upper right, 2 and 3 below.</summary>
    public Vector3 RandomPosition(int area)
    {
        if (area is < 0 or > 3) return RandomPosition();
        int x = area % 2 == 0 ? GameLogic.Random(0, width / 2) : GameLogic.Random(width / 2, width);
        int y = area < 2 ? GameLogic.Random(0, height / 2) : GameLogic.Random(height / 2, height);
        return GetWorldPosition(x, y);
    }

    public void RandomItemSide(EntityBase entity, int range, out float endx, out float endz)
    {
        if (GetRoundSideEmpty(findpathRect, entity.position, range) is { Count: > 0 } list) Place(Pick(list), out endx, out endz);
        else Place(entity.position, out endx, out endz);
    }
    public Vector2Int RandomItemSide(EntityBase entity, int size) => RandomItemSidePos(entity.position, size);
    public Vector2Int RandomItemSidePos(Vector3 position, int size) =>
        GetRoundSideEmpty(findpathRect, position, size) is { Count: > 0 } list ? Pick(list) : GetRoomXY(position);

    public void RandomItemSides(EntityBase entity, int rangemin, int rangemax, out float endx, out float endz)
    {
        var sides_list = new List<Vector2Int>();
        for (int r = rangemin; r <= rangemax; r++) sides_list.AddRange(GetRoundSideEmpty(findpathRect, entity.position, r));
        for (int more = 0; more < 10 && sides_list.Count == 0; more++) sides_list.AddRange(GetRoundSideEmpty(findpathRect, entity.position, ++rangemax));
        if (sides_list.Count > 0) Place(Pick(sides_list), out endx, out endz);
        else Place(RandomPosition(), out endx, out endz);
    }

    /// <summary>A walkable place in the entity's row, or else its column, within a band of distances.</summary>
    public bool RandomItemLine(EntityBase entity, bool dir, int rangemin, int rangemax, out float endx, out float endz)
    {
        Vector2Int c = GetRoomXY(entity.position);
        List<Vector2Int> list = dir ? GetHorizontalEmpty(entity) : GetVerticalEmpty(entity);
        list.RemoveAll(v => Math.Abs(v.x - c.x) + Math.Abs(v.y - c.y) is var far && (far < rangemin || far > rangemax));
        (endx, endz) = (0, 0);
        if (list.Count == 0) return false;
        Place(Pick(list), out endx, out endz);
        return true;
    }

    /// <summary>A place on the edge of the room, free or not.</summary>
    public Vector3 RandomOutPosition() => GameLogic.Random(0, 4) switch
    {
        0 => GetWorldPosition(0, GameLogic.Random(0, height)),
        1 => GetWorldPosition(width - 1, GameLogic.Random(0, height)),
        2 => GetWorldPosition(GameLogic.Random(0, width), 0),
        _ => GetWorldPosition(GameLogic.Random(0, width), height - 1),
    };
    public List<Vector3> RandomOutPositions(int count)
    {
        var list = new List<Vector3>();
        for (int tries = 0; list.Count < count && tries < Tries; tries++) AddNew(list, RandomOutPosition());
        return list;
    }

    /// <summary>A place near the entity and two cells off the edges, free or not.</summary>
    public Vector3 RandomPositionRange(EntityBase? entity, int range)
    {
        if (!entity) return Vector3.Zero;
        Vector2Int c = GetRoomXY(entity.position);
        int x = GameLogic.Random(c.x - range, c.x + range), y = GameLogic.Random(c.y - range, c.y + range);
        return GetWorldPosition(Math.Max(2, Math.Min(x, width - 2)), Math.Max(2, Math.Min(y, height - 2)));
    }

    // ---- places for summons: a grid of its own, in which a chosen cell stays taken

    int[,] mCallRect = new int[0, 0];

    public bool GetCanCall(EntityBase entity, int rangemin, int rangemax)
    {
        for (int r = rangemin; r <= rangemax; r++)
            if (GetRoundSideEmpty(mCallRect, entity.position, r).Count > 0) return true;
        return false;
    }

    public bool RandomCallSide(EntityBase entity, int range, out float endx, out float endz)
    {
        if (GetRoundSideEmpty(mCallRect, entity.position, range) is not { Count: > 0 } cells)
        {
            RandomItem(entity, range, out endx, out endz);
            return false;
        }
        Vector2Int cell = Pick(cells);
        Place(cell, out endx, out endz);
        mCallRect[cell.x, cell.y] = 1;
        return true;
    }
    public bool RandomCallSide(EntityBase entity, int rangemin, int rangemax, out float endx, out float endz)
    {
        for (int r = rangemin; r <= rangemax; r++)
            if (RandomCallSide(entity, r, out endx, out endz)) return true;
        (endx, endz) = (0, 0);
        return true;
    }

    /// <summary>The summon that took the place is gone.</summary>
    public void CallPositionRecover(Vector3 pos)
    {
        Vector2Int cell = GetRoomXY(pos);
        if (mCallRect.Length > 0) mCallRect[cell.x, cell.y] = 0;
    }
}
