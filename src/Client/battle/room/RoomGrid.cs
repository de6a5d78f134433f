using System;
using Jix.Util;
using TableTool;

/// <summary>The cells of a room: where they lie, what stands on them, and what is in the way.</summary>
/// <remarks>A cell is 1 wide and 1.23 deep. Grids are read as [column, row]; row 0 is the furthest away.</remarks>
public abstract partial class RoomGrid
{
    /// <summary>What the id of a cell stands for.</summary>
    public enum MapGoodType { Empty, Goods, Goods2, Soldier, Boss, Event, Tower }

    public const int Good_StoneID = 1001, WaterID = 1006, Good_GrassID = 1007, Good_FenceID = 1008, Good_WoodID = 1009,
        TrapMustBegin = 2000, TrapUpStart = 2001, TrapUpEnd = 2002, TrapDownStart = 2003, TrapDownEnd = 2004,
        TrapLeftStart = 2005, TrapLeftEnd = 2006, TrapRightStart = 2007, TrapRightEnd = 2008, TrapMustEnd = 2999;

    /// <summary>Ids above it are monsters with a shield.</summary>
    const int Shielded = 90000;

    public static MapGoodType GetGoodType(int goodid) => goodid switch
    {
        >= 1 and <= 1999 => MapGoodType.Goods,
        >= 2009 and <= 2015 => MapGoodType.Goods2,
        > Shielded or >= 3000 and <= 4999 => MapGoodType.Soldier,
        >= 5000 and <= 5999 => MapGoodType.Boss,
        >= 8000 and <= 8999 => MapGoodType.Tower,
        >= 9001 => MapGoodType.Event,
        _ => MapGoodType.Empty,
    };
    public static bool IsMonster(int goodid) => GetGoodType(goodid) is MapGoodType.Soldier or MapGoodType.Boss or MapGoodType.Tower;
    protected static bool IsGoods(int goodid) => GetGoodType(goodid) is MapGoodType.Goods or MapGoodType.Goods2 or MapGoodType.Event;
    public static bool IsShield(int GoodsID) => GoodsID > Shielded;
    public int GetNewID(int GoodsID) => IsShield(GoodsID) ? GoodsID - Shielded : GoodsID;

    public int width = 43, height = 29;
    /// <summary>Where the first cell lies.</summary>
    protected Vector2 CombineOffset;
    /// <summary>The ids of what stands in the cells, and of what lies in them besides. Below 0: kept free for that thing.</summary>
    protected int[,] tiledata = new int[0, 0], overlaydata = new int[0, 0];
    int[,] findpathRect = new int[0, 0];
    TMXGoodsData[,] TmxGoodsList = new TMXGoodsData[0, 0];

    protected static LocalModelManager Tables => LocalModelManager.Instance;

    public int GetGoodID(int i, int j) => tiledata[i, j];
    public Goods_goods? GetGoods(int goodid) => Tables.Goods_goods.GetBeanById(goodid);

    /// <summary>Reads the room's picture: large goods spread over their cells, and what is in the way bars these.</summary>
    public void initRoomRealRectGoods()
    {
        findpathRect = (int[,])tiledata.Clone();
        TmxGoodsList = new TMXGoodsData[width, height];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) TmxGoodsList[x, y] = new();
        // a footprint reaches right and up from its anchor: in this order it never meets an anchor still to come
        for (int y = 0; y < height; y++)
            for (int x = width - 1; x >= 0; x--)
            {
                int id = findpathRect[x, y];
                if (id <= 0) continue;
                TmxGoodsList[x, y].SetGoodsId(id);
                if (IsGoods(id)) Spread(id, x, y);
            }
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                if (findpathRect[x, y] is > 0 and var id && (id is < 1001 or > 1999 || IsEmpty(x, y))) findpathRect[x, y] = 0;
        mCallRect = (int[,])findpathRect.Clone();
        BombGrid_Init();
    }

    void Spread(int id, int x, int y)
    {
        if (GetGoods(id) is not { } row)
        {
            SdkManager.Bugly_Report("MapCreator_Rect.initRoomRealRectGoods", Utils.FormatString("goods is null {0}", id));
            return;
        }
        TmxGoodsList[x, y].Init(row.GoodsType);
        for (int i = 0; i < row.SizeX; i++)
            for (int j = 0; j < row.SizeY; j++)
                if (IsValid(x + i, y - j))
                {
                    findpathRect[x + i, y - j] = id;
                    TmxGoodsList[x + i, y - j].Init(row.GoodsType);
                }
    }

    // ---- cells and places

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
    public bool IsTrap(Vector3 place) => GetRoomXY(place) is var cell && GetTmxGoodsList(cell.x, cell.y)?.ParentType == TMXGoodsParentType.Through_Trap;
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

    /// <summary>Whether there is water in the three columns in the middle.</summary>
    public bool GetStage3MiddleWater()
    {
        for (int x = width / 2 - 1; x <= width / 2 + 1; x++)
            for (int y = 0; y < findpathRect.GetLength(1); y++)
                if (findpathRect[x, y] == WaterID) return true;
        return false;
    }
}
