using System;

// Cells and places. A cell is 1 wide and 1.23 deep; row 0 is the furthest away.
public sealed partial class MapCreator
{
    /// <summary>A cell's place below the room's own node, which is stretched.</summary>
    public Vector3 GetWorldPositionUnscale(int x, int y) => new(CombineOffset.X + x, 0, CombineOffset.Y - y);
    public Vector3 GetWorldPositionUnscale(Vector2Int v) => GetWorldPositionUnscale(v.x, v.y);
    public Vector3 GetWorldPosition(int x, int y) => new(CombineOffset.X + x, 0, (CombineOffset.Y - y) * GameLogic.RoomScaleZ);
    public Vector3 GetWorldPosition(Vector2Int v) => GetWorldPosition(v.x, v.y);

    /// <summary>The cell of a place; what lies outside counts to the edge.</summary>
    public Vector2Int GetRoomXY(Vector3 pos) => GetRoomXY(pos.X, pos.Z);
    public Vector2Int GetRoomXY(float x, float z) =>
        new(Cell(x - CombineOffset.X, width), Cell(CombineOffset.Y + z / -GameLogic.RoomScaleZ, height));

    static int Cell(float at, int count)
    {
        int cell = (int)at;
        if ((int)(at * 10) % 10 > 4) cell++;
        return Math.Max(Math.Min(cell, count - 1), 0);
    }

    /// <summary>That place, when something can stand there; else the middle of the nearest free cell.</summary>
    public Vector3 OnFloor(Vector3 place)
    {
        Vector2Int cell = GetRoomXY(place);
        return TmxGoodsList.Length == 0 || IsInside(place) && IsEmpty(cell) ? place : GetWorldPosition(GetNearestEmpty(cell)) with { Y = place.Y };
    }

    /// <summary>Whether the place lies between the walls.</summary>
    public bool IsInside(Vector3 place)
    {
        Vector3 off = GetWorldPosition(GetRoomXY(place)) - place;
        return TmxGoodsList.Length == 0 || MathF.Abs(off.X) < .7f && MathF.Abs(off.Z) < .7f * GameLogic.RoomScaleZ;
    }

    /// <summary>That place, or the nearest one between the walls.</summary>
    public Vector3 KeepInside(Vector3 place)
    {
        if (TmxGoodsList.Length == 0) return place;
        Vector3 first = GetWorldPosition(0, 0), last = GetWorldPosition(width - 1, height - 1);
        return place with { X = Math.Clamp(place.X, first.X, last.X), Z = Math.Clamp(place.Z, last.Z, first.Z) };
    }

    /// <summary>The cell of a place, off the first row and column.</summary>
    public Vector2Int GetRoomXYInside(Vector3 pos)
    {
        Vector2Int cell = GetRoomXY(pos);
        return new(Math.Max(cell.x, 1), Math.Max(cell.y, 1));
    }

    public Vector2Int RandomRoomXY()
    {
        int x = GameLogic.Random(0, width);
        return new(x, GameLogic.Random(0, height));
    }

    // ---- one cell. Free: nothing stands in the way. Walkable: the path grid holds 0

    public bool IsValid(int x, int y) => x >= 0 && x < width && y >= 0 && y < height;
    public bool IsValid(Vector2Int v) => IsValid(v.x, v.y);
    public bool IsEmpty(int x, int y) => IsValid(x, y) && TmxGoodsList.Length > 0 && TmxGoodsList[x, y].IsEmpty();
    public bool IsEmpty(Vector2Int v) => IsEmpty(v.x, v.y);
    /// <summary>For whoever crosses stones or water.</summary>
    public bool IsEmpty(bool flystone, bool flywater, int x, int y) =>
        IsValid(x, y) && (flystone || TmxGoodsList[x, y].ParentType != TMXGoodsParentType.Obstacle_GroundUp)
            && (flywater || TmxGoodsList[x, y].ParentType != TMXGoodsParentType.Obstacle_GroundDown);
    bool IsWalkable(int x, int y) => IsValid(x, y) && findpathRect.Length > 0 && findpathRect[x, y] == 0;

    public bool IsXMiddle(int x) => x == (width - 1) / 2;
    public bool IsYMiddle(int y) => y == (height - 1) / 2;
    public TMXGoodsData? GetTmxGoodsList(int x, int y) => IsValid(x, y) ? TmxGoodsList[x, y] : null;
    public int[,] GetRects() => tiledata;
    public int[,] GetFindPathRect() => findpathRect;

    /// <summary>Whether a cell lies straight along a row or column with nothing between, and the step towards it.</summary>
    public bool ExcuteRelativeDirection(Vector2Int from, Vector2Int to, out Vector2Int dir, bool fly)
    {
        dir = default;
        if (from.x != to.x && from.y != to.y) return false;
        if (!fly && IsValid(from) && IsValid(to))
        {
            int dx = Math.Sign(to.x - from.x), dy = Math.Sign(to.y - from.y);
            if (from != to)
                for (int x = from.x + dx, y = from.y + dy; (x, y) != (to.x, to.y); x += dx, y += dy)
                    if (findpathRect[x, y] != 0) return false;
        }
        dir = from.x == to.x ? new(0, from.y < to.y ? -1 : 1) : new(from.x < to.x ? 1 : -1, 0);
        return true;
    }
}
