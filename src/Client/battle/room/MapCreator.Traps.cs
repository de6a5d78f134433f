using System;
using Jix.Util;
using TableTool;

// Two passes after the other goods: moving traps with their tracks, and water whose tiles join up.
public sealed partial class MapCreator
{
    const int MovingTrap = 1, Water = 2, PlainWater = 1501;

    // ---- moving traps

    void DealTrap()
    {
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                if (IsMovingTrap(x, y)) CreateTrap(GetGoods(overlaydata[x, y])!, x, y);
    }
    bool IsMovingTrap(int x, int y) => overlaydata[x, y] > 0 && GetGoods(overlaydata[x, y])?.MainType == MovingTrap;

    /// <summary>Whether a saw or a cart may come along there.</summary>
    bool IsTrack(int x, int y)
    {
        bool Runs(int i, int j, bool upright) => IsMovingTrap(i, j) && GetGoods(overlaydata[i, j])!.ChildType <= 2 == upright;
        for (int i = 0; i < width; i++) if (Runs(i, y, false)) return true;
        for (int j = 0; j < height; j++) if (Runs(x, j, true)) return true;
        return false;
    }

    void CreateTrap(Goods_goods row, int x, int y)
    {
        GameObject? trap = CreateGood(row.GoodID, x, y);
        Vector2Int end = row.ChildType switch
        {
            1 => new(x, FindTrapUpEnd(x, y, row.Param0)),
            2 => new(x, FindTrapDownEnd(x, y, row.Param0)),
            3 => new(FindTrapLeftEnd(x, y, row.Param0), y),
            4 => new(FindTrapRightEnd(x, y, row.Param0), y),
            _ => new(x, y),
        };
        if (row.ChildType is >= 1 and <= 4)
        {
            CreateGood(row.Param1, x, y);
            CreateGood(row.Param2, end.x, end.y);
        }
        if (trap != null && trap.GetComponent<Goods2001>() is { } moving) moving.SetEndPosition(GetWorldPositionUnscale(end));
    }

    public int FindTrapUpEnd(int x, int y, int find) => Find(x, y, 0, -1, find).y;
    public int FindTrapDownEnd(int x, int y, int find) => Find(x, y, 0, 1, find).y;
    public int FindTrapLeftEnd(int x, int y, int find) => Find(x, y, -1, 0, find).x;
    public int FindTrapRightEnd(int x, int y, int find) => Find(x, y, 1, 0, find).x;
    Vector2Int Find(int x, int y, int dx, int dy, int find)
    {
        for (x += dx, y += dy; IsValid(x, y); x += dx, y += dy)
            if (overlaydata[x, y] > 0 && overlaydata[x, y] == find) return new(x, y);
        return new(-1, -1);
    }

    // ---- water

    void DealWater()
    {
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                if (IsWater(x, y)) CreateWater(x, y, tiledata[x, y]);
    }

    public bool IsWater(int x, int y) => IsValid(x, y) && tiledata[x, y] > 0 && GetGoods(tiledata[x, y])?.MainType == Water;

    public void CreateWater(int x, int y, int waterid)
    {
        if (waterid < 1 || GetGoods(waterid) is not { } row || ResourceManager.Load<GameObject>("Game/Goods/" + row.ResName) is not { } template) return;
        GameObject o = template.Instantiate();
        PlaceGood(o, x, y);
        if (o.Transform.Find("child/good")?.GetComponent<SpriteRenderer>() is { } picture)
            picture.Sprite = SpriteManager.GetMap(Utils.FormatString("water{0}", water_checkround(x, y)));
    }

    public int water_checkround(int x, int y)
    {
        var waterchecks = new bool[3, 3];
        for (int dx = -1; dx <= 1; dx++)
            for (int dy = -1; dy <= 1; dy++) waterchecks[dx + 1, dy + 1] = IsWater(x + dx, y + dy);
        return GetWaterID(waterchecks);
    }

    /// <summary>The tile for a cell and its eight neighbours.</summary>
    public int GetWaterID(bool[,] flags)
    {
        string text = string.Create(9, flags, static (to, from) =>
        {
            for (int i = 0; i < 9; i++) to[i] = from[i % 3, i / 3] ? '1' : '0';
        });
        return Tables.Goods_water.GetBeanById(text) is { } row ? Tile(row) : checkwaterid(text);
    }

    int checkwaterid(string text)
    {
        foreach (Goods_water row in Tables.Goods_water.GetAllBeans())
            if (Fits(row.CheckID, text)) return Tile(row);
        SdkManager.Bugly_Report("MapCreator_Water.checkwaterid", Utils.FormatString("{0} is check error.", text));
        return PlainWater;
    }
    static bool Fits(string pattern, string text)
    {
        for (int i = 0; i < Math.Min(pattern.Length, text.Length); i++)
            if (pattern[i] != '_' && pattern[i] != text[i]) return false;
        return true;
    }
    static int Tile(Goods_water row) => row.WaterID is { Length: > 0 } tiles ? tiles[GameLogic.Random(0, tiles.Length)] : PlainWater;
}
