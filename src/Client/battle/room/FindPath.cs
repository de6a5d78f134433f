using System;
using System.Collections.Generic;
using Jix;

/// <summary>Ways around stones and water, cell by cell, for whoever walks.</summary>
public sealed class FindPath
{
    readonly Grid grid = new();
    readonly List<Grid.NodeItem> path = new();

    public FindPath()
    {
        GameLogic.Release.Mode.OnGotoNextRoom += OnGotoNextRoom;
        InitData();
    }
    public void DeInit() => GameLogic.Release.Mode.OnGotoNextRoom -= OnGotoNextRoom;

    public void InitData() => Init(GameLogic.Release.MapCreatorCtrl.GetFindPathRect());
    void OnGotoNextRoom(RoomGenerateBase.Room room) => InitData();
    public void Init(int[,]? rects) { if (rects != null) grid.Init(rects); }

    /// <summary>The cells from the one after the start to the goal; none when no way leads there. The next search writes into the same list.</summary>
    public List<Grid.NodeItem> FindingPath(Vector3 s, Vector3 e)
    {
        Grid.NodeItem start = grid.getItem(s), end = grid.getItem(e);
        List<Grid.NodeItem> open = ListPool<Grid.NodeItem>.Get();
        HashSet<Grid.NodeItem> closed = HashSetPool<Grid.NodeItem>.Get();
        path.Clear();
        open.Add(start);
        while (open.Count > 0)
        {
            Grid.NodeItem pick = open[0];
            foreach (Grid.NodeItem n in open)
                if (n.fCost <= pick.fCost && n.hCost < pick.hCost) pick = n;
            open.Remove(pick);
            closed.Add(pick);
            if (pick == end)
            {
                generatePath(path, start, end);
                break;
            }
            for (int side = 0; side < 4; side++)
            {
                if (grid.Neighbour(pick, side) is not { isWall: false } next || closed.Contains(next)) continue;
                int cost = pick.gCost + getDistanceNodes(pick, next);
                bool isNew = !open.Contains(next);
                if (!isNew && cost >= next.gCost) continue;
                (next.gCost, next.hCost, next.parent) = (cost, getDistanceNodes(next, end), pick);
                if (isNew) open.Add(next);
            }
        }
        ListPool<Grid.NodeItem>.Release(open);
        HashSetPool<Grid.NodeItem>.Release(closed);
        return path;
    }

    static void generatePath(List<Grid.NodeItem> path, Grid.NodeItem start, Grid.NodeItem? end)
    {
        for (Grid.NodeItem? at = end; at != null && at != start; at = at.parent) path.Add(at);
        path.Reverse();
    }

    public static int getDistanceNodes(Grid.NodeItem a, Grid.NodeItem b) => (Math.Abs(a.x - b.x) + Math.Abs(a.y - b.y)) * 10;
}

/// <summary>The cells that a path finder walks over. Those of an old grid stay readable.</summary>
public sealed class Grid
{
    public sealed class NodeItem(bool isWall, int x, int y)
    {
        public readonly bool isWall = isWall;
        public readonly int x = x, y = y;
        /// <summary>From the start, and still to go at best.</summary>
        public int gCost, hCost;
        public int fCost => gCost + hCost;
        public NodeItem? parent;
    }

    NodeItem[,] grid = new NodeItem[0, 0];
    public int w => grid.GetLength(0);
    public int h => grid.GetLength(1);

    public void Init(int[,] rects)
    {
        grid = new NodeItem[rects.GetLength(0), rects.GetLength(1)];
        for (int x = 0; x < w; x++)
            for (int y = 0; y < h; y++) grid[x, y] = new(rects[x, y] > 0, x, y);
    }

    public NodeItem getItem(Vector3 position)
    {
        Vector2Int cell = GameLogic.Release.MapCreatorCtrl.GetRoomXY(position);
        return At(cell.x, cell.y) ?? new(false, 5, 0);
    }
    NodeItem? At(int x, int y) => x >= 0 && x < w && y >= 0 && y < h ? grid[x, y] : null;

    /// <summary>Left, up, down, right; none at the edge.</summary>
    public NodeItem? Neighbour(NodeItem node, int side) => side switch
    {
        0 => At(node.x - 1, node.y),
        1 => At(node.x, node.y - 1),
        2 => At(node.x, node.y + 1),
        _ => At(node.x + 1, node.y),
    };
}
