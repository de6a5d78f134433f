using System;
using System.Collections.Generic;

// For the mode in which the hero lays bombs: where they lie, and which cells their blasts will reach.
public abstract partial class RoomGrid
{
    int[,] bombgrid_rect = new int[0, 0], bombgrid_danger = new int[0, 0];
    FindPath? BombGrid_path;

    void BombGrid_Init()
    {
        bombgrid_rect = (int[,])tiledata.Clone();
        bombgrid_danger = (int[,])tiledata.Clone();
        BombGrid_path?.DeInit();
        BombGrid_path = null;
        BombGrid_danger_reset();
    }

    public int[,] BombGrid_GetRect() => bombgrid_rect;
    public int[,] BombGrid_GetDanger() => bombgrid_danger;

    ref int BombAt(Vector3 pos)
    {
        Vector2Int cell = GetRoomXY(pos);
        return ref bombgrid_rect[cell.x, cell.y];
    }
    public bool BombGrid_is_empty(Vector3 pos) => BombAt(pos) == 0;
    /// <summary>A bomb lies there; its blast reaches that far.</summary>
    public void BombGrid_Use(Vector3 pos, int length) => BombAt(pos) = length;
    public void BombGrid_Cache(Vector3 pos) => BombAt(pos) = 0;

    public void BombGrid_danger_reset()
    {
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                if (bombgrid_danger[x, y] <= 10) bombgrid_danger[x, y] = 0;
    }

    public void BombGrid_set_danger(int length, int x, int y)
    {
        for (int i = Math.Max(0, x - length); i <= Math.Min(width - 1, x + length); i++) bombgrid_danger[i, y] = 1;
        for (int j = Math.Max(0, y - length); j <= Math.Min(height - 1, y + length); j++) bombgrid_danger[x, j] = 1;
    }

    /// <summary>Marks every blast anew. What the map has put on a cell counts as one, too.</summary>
    public void BombGrid_update_danger()
    {
        BombGrid_danger_reset();
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                if (bombgrid_rect[x, y] > 0) BombGrid_set_danger(bombgrid_rect[x, y], x, y);
        (BombGrid_path ??= new()).Init(bombgrid_danger);
    }

    public bool BombGrid_is_danger(int x, int y)
    {
        BombGrid_update_danger();
        return bombgrid_danger[x, y] > 0;
    }
    public bool BombGrid_is_danger(Vector2Int v) => BombGrid_is_danger(v.x, v.y);
    public bool BombGrid_is_danger(Grid.NodeItem node) => BombGrid_is_danger(node.x, node.y);

    /// <summary>One of the three nearest safe cells.</summary>
    public Vector2Int BombGrid_get_safe_near(Vector3 pos)
    {
        BombGrid_update_danger();
        Vector2Int center = GetRoomXY(pos);
        var safe = new List<(int Far, Vector2Int Cell)>();
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                if (bombgrid_danger[x, y] == 0) safe.Add(((x - center.x) * (x - center.x) + (y - center.y) * (y - center.y), new(x, y)));
        if (safe.Count == 0) return RandomRoomXY();
        safe.Sort(static (a, b) => a.Far.CompareTo(b.Far));
        return safe[GameLogic.Random(0, Math.Min(safe.Count, 3))].Cell;
    }

    public List<Grid.NodeItem> BombGrid_find_path(Vector3 start, Vector3 end) => (BombGrid_path ??= new()).FindingPath(start, end);
}
