using System;
using Jix.Util;
using TableTool;

// Stones, traps and event objects: from the goods table, with the behaviours that it names.
public sealed partial class MapCreator
{
    const int WizardDoor = 9008;

    /// <summary>Nothing when the table or the template is missing.</summary>
    public GameObject? CreateGood(int GoodsID, int x, int y)
    {
        if (GetGoods(GoodsID) is not { } row || ResourceManager.Load<GameObject>("Game/Goods/" + row.ResName) is not { } template) return null;
        GameObject o = template.Instantiate();
        foreach (Goods_goods.DynamicScriptData script in row.ScriptDataList) AddBehaviour(o, GoodsID, script);
        PlaceGood(o, x, y);
        if (row.Ground == 0 && o.Transform.Find("child/good")?.GetComponent<Renderer>() is { } picture)
            picture.SortingOrder = -(int)o.Transform.Position.Z;
        GameLogic.Hold.Guide.Met(GoodsID);
        return o;
    }

    static void AddBehaviour(GameObject o, int GoodsID, Goods_goods.DynamicScriptData script)
    {
        Transform? target = string.IsNullOrEmpty(script.ScriptPath) ? o.Transform : o.Transform.Find(script.ScriptPath);
        if (!target) return;
        if (Scripts.Find<Component>(script.ScriptName) is not { } type)
        {
            Debug.LogError(Utils.FormatString("CreateGood fail  GoodsID:{0},ScriptName{1}", GoodsID, script.ScriptName));
            return;
        }
        Component? own = Array.Find(target.GameObject.GetComponents<Component>(), type.IsInstanceOfType) ?? target.GameObject.AddComponent(type);
        if (own is not PauseObject behaviour) return;
        try
        {
            behaviour.SetArgs(script.Args);
            behaviour.InitAwake();
        }
        catch (Exception e)
        {
            Debug.LogError(e);
        }
    }

    void PlaceGood(GameObject o, int x, int y)
    {
        mGoodsList.Add(o);
        if (mTransfer?.roomctrl is { } room && room) o.Transform.SetParent(room.GoodsParent);
        o.Transform.LocalPosition = GetWorldPositionUnscale(x, y);
        o.Transform.LocalScale = Vector3.One;
        o.Transform.LocalRotation = Quaternion.Identity;
    }

    /// <summary>Water and the ends of traps are laid by their own passes.</summary>
    static bool IsLaid(int GoodsID) => GoodsID is >= TrapUpStart and <= TrapRightEnd or WaterID;
    public GameObject? CreateGoodNotTrap(int GoodsID, int x, int y) => IsLaid(GoodsID) ? null : CreateGood(GoodsID, x, y);
    public GameObject? CreateGoodExtra(int GoodsID, int x, int y) => CreateGoodNotTrap(GoodsID, x, y);

    /// <summary>One that the relay asks for.</summary>
    public void ServerCreateOneGoods(int GoodsID, int x, int y)
    {
        if (IsMonster(GoodsID)) CreateCell(GoodsID, x, y, false, false);
        else CreateGoodNotTrap(GoodsID, x, y);
    }

    // ---- near the hero, with free space around

    static Vector3 HeroPosition => GameLogic.Self ? GameLogic.Self.position : Vector3.Zero;

    /// <summary>A column so far from the hero's, towards the middle of the room.</summary>
    public int DropPosX(int min, int max)
    {
        float hero = HeroPosition.X;
        int r = GameLogic.Random(min, max);
        bool right = hero < 0 || hero == 0 && GameLogic.Random(0, 100) >= 50;
        return (int)(hero + (right ? r : -r) - CombineOffset.X);
    }
    /// <summary>A row so far from the hero's, towards the middle of the room.</summary>
    public int DropPosY(int min, int max)
    {
        float hero = HeroPosition.Z;
        int r = GameLogic.Random(min, max);
        bool down = hero > 0 || hero == 0 && GameLogic.Random(0, 100) < 50;
        return (int)(CombineOffset.Y + (down ? r : -r) - hero);
    }

    /// <summary>A free cell three or four steps from the hero.</summary>
    Vector2Int DropCell()
    {
        int x = DropPosX(3, 5), y = DropPosY(3, 5);
        return GetNearestEmpty(new(Math.Clamp(x, 0, width - 1), Math.Clamp(y, 0, height - 1)));
    }

    /// <summary>The nearest cell that one can walk around without being hurt, and where no other thing has its name over it.</summary>
    /// <param name="fromHero">So many cells away from him, if there is room.</param>
    public Vector2Int GetNearestSafe(Vector2Int cell, int fromHero = 0)
    {
        const int Wide = 3, High = 2;
        bool Named(int x, int y)
        {
            for (int i = Math.Max(0, x - Wide); i <= Math.Min(width - 1, x + Wide); i++)
                for (int j = Math.Max(0, y - High); j <= Math.Min(height - 1, y + High); j++)
                    if (GetGoodType(Math.Abs(overlaydata[i, j])) == MapGoodType.Event) return true;
            return false;
        }
        // whoever steps up to one must not stand before the other as well, and a gate has its sign
        const int Apart = 6, FromGate = 4;
        var others = mGoodsList.FindAll(o => o && o.GetComponent<EventObjectBase>()).ConvertAll(o => GetRoomXY(o.Transform.Position));
        bool Near(int x, int y, int toX, int toY, int far) => (toX - x) * (toX - x) + (toY - y) * (toY - y) < far * far;
        bool Crowded(int x, int y) => others.Exists(o => Near(x, y, o.x, o.y, Apart))
            || Near(x, y, width / 2, -1, FromGate) || Near(x, y, -1, height / 2, FromGate) || Near(x, y, width, height / 2, FromGate);
        var hero = GetRoomXY(HeroPosition);
        bool Safe(int x, int y)
        {
            if (Math.Max(Math.Abs(x - hero.x), Math.Abs(y - hero.y)) < fromHero) return false;
            for (int i = x - 1; i <= x + 1; i++)
                for (int j = y - 1; j <= y + 1; j++)
                    if (!IsEmpty(i, j) || GetTmxGoodsList(i, j)!.ParentType == TMXGoodsParentType.Through_Trap || IsTrack(i, j)) return false;
            return true;
        }
        for (bool close = false; ; close = true)
        {
            for (int r = 0; r < Math.Max(width, height); r++)
                for (int x = cell.x - r; x <= cell.x + r; x++)
                    for (int y = cell.y - r; y <= cell.y + r; y++)
                        if (Math.Max(Math.Abs(x - cell.x), Math.Abs(y - cell.y)) == r && Safe(x, y) && !Named(x, y) && (close || !Crowded(x, y))) return new(x, y);
            if (close) return cell;
        }
    }

    /// <summary>Places goods with free cells around, and keeps these free. Without such a place the free cell nearest to the last one takes them.</summary>
    public bool CreateGoodExtraEx(int GoodsID, int x, int y, int sizex, int sizey, bool is_walk, bool is_create)
    {
        if (sizex >= 0)
            for (int rejected = 0; !IsAreaFree(x, y, sizex, sizey);)
            {
                (x, y) = (DropPosX(3, 10), DropPosY(3, 10));
                if (++rejected < 100) continue;
                Debug.Log($"CreateGoodExtraEx{x} {y}");
                (x, y) = NearestPlace(x, y);
                break;
            }
        int[,] grid = is_walk ? overlaydata : tiledata;
        for (int i = x - 1; i < x + sizex; i++)
            for (int j = y - 1; j < y + sizey; j++)
                if (IsInside(i, j) && grid[i, j] == 0) grid[i, j] = -GoodsID;
        if (x >= 1 && x < width && y >= 1 && y < height) grid[x, y] = GoodsID;
        return !is_create || CreateGoodNotTrap(GoodsID, x, y) != null;
    }

    bool IsInside(int x, int y) => x >= 1 && x <= width - 2 && y >= 1 && y <= height - 2;
    bool IsAreaFree(int x, int y, int sizex, int sizey)
    {
        for (int i = x - 1; i < x + sizex; i++)
            for (int j = y - 1; j < y + sizey; j++)
                if (!IsInside(i, j) || tiledata[i, j] != 0 || overlaydata[i, j] != 0) return false;
        return true;
    }
    Vector2Int NearestPlace(int x, int y)
    {
        var wanted = new Vector2Int(x, y);
        int best = int.MaxValue;
        for (int i = 1; i <= width - 2; i++)
            for (int j = 1; j <= height - 2; j++)
            {
                int far = Math.Abs(i - x) + Math.Abs(j - y);
                if (far >= best || tiledata[i, j] != 0 || overlaydata[i, j] != 0) continue;
                (best, wanted) = (far, new(i, j));
            }
        return best < int.MaxValue ? wanted : new(Math.Clamp(x, 1, width - 2), Math.Clamp(y, 1, height - 2));
    }

    /// <summary>The wizard's door, the spring, or the way out of a won run.</summary>
    public void CreateWizardDrop(int GoodsID, bool isRandom, bool is_create)
    {
        if (GoodsID <= 0) return;
        int size = GoodsID == WizardDoor ? 6 : 2;
        if (isRandom) CreateGoodExtraEx(GoodsID, DropPosX(3, 10), DropPosY(3, 10), size, size, true, is_create);
        else CreateGoodNotTrap(GoodsID, width / 2, height / 2);
    }
}
