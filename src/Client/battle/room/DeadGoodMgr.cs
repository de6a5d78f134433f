using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>Scatters drops: one pick-up every third frame, each on a free cell nearby.</summary>
public sealed class DeadGoodMgr
{
    readonly List<DeadGoodCtrl> mList = new();

    public void Init() { }

    public void StartDrop(Vector3 position, List<BattleDropData> goodslist, int radius, Transform? parent)
    {
        var one = new DeadGoodCtrl();
        one.Init();
        mList.Add(one);
        one.StartDrop(position, goodslist, radius, parent, () =>
        {
            one.DeInit();
            mList.Remove(one);
        });
    }

    /// <summary>What has not appeared yet never will.</summary>
    public void DeInit()
    {
        foreach (DeadGoodCtrl one in mList) one.DeInit();
        mList.Clear();
    }
}

/// <summary>Scatters one list.</summary>
public sealed class DeadGoodCtrl
{
    const int Frames = 3;
    const float Spread = 0.45f, Apart = 2.2f;
    const int Tries = 10;

    Action? callback;
    List<BattleDropData> goodslist = new();
    List<Vector2Int> Goldslist = new();
    readonly List<Vector3> things = new();
    Vector2Int GoldsCenter;
    Transform? MapGoodsDrop;
    Vector3 pos;
    int currentFrame, currentindex;
    bool bStart;

    static MapCreator Map => GameLogic.Release.MapCreatorCtrl;

    public void Init() => Updater.AddUpdate("DeadGoodCtrl", OnUpdate);
    public void DeInit()
    {
        bStart = false;
        Updater.RemoveUpdate("DeadGoodCtrl", OnUpdate);
    }

    public void StartDrop(Vector3 position, List<BattleDropData> list, int radius, Transform? parent, Action? done)
    {
        (pos, goodslist, MapGoodsDrop, callback) = (position, list, parent, done);
        Goldslist = Map.GetNearEmptyList(position, out GoldsCenter, radius);
        currentFrame = currentindex = 0;
        bStart = list.Count > 0;
    }

    void OnUpdate(float delta)
    {
        if (!bStart || currentFrame++ % Frames != 0) return;
        if (currentindex < goodslist.Count)
        {
            Drop(goodslist[currentindex++]);
            return;
        }
        bStart = false;
        callback?.Invoke();
    }

    void Drop(BattleDropData drop) => GameLogic.EffectGet("Game/Food/" + TemplateOf(drop), o =>
    {
        o.Transform.SetParent(MapGoodsDrop);
        o.Transform.Position = new(pos.X, 0, pos.Z);
        o.Transform.LocalScale = Vector3.One;
        if (o.GetComponent<FoodBase>() is not { } food) return;
        food.Init(drop.data);
        Vector3 end = GetRandomEndPosition(Goldslist, GoldsCenter);
        if (food is FoodItemBase)
        {
            // coins may lie in a heap, things are looked at
            for (int i = 0; i < Tries && things.Exists(thing => Vector3.Distance(thing, end) < Apart); i++) end = GetRandomEndPosition(Goldslist, GoldsCenter);
            things.Add(end);
        }
        food.SetEndPosition(pos, end);
    });

    static string TemplateOf(BattleDropData drop) => drop.type switch
    {
        FoodType.eHP or FoodType.eGold or FoodType.eExp => ((int)drop.childtype).ToString(),
        FoodType.eEquip => "1010101",
        FoodType.eSkill => "skill_item",
        _ => "",
    };

    /// <summary>Often the middle, if it is still free; never on the very edge of the room.</summary>
    public static Vector3 GetRandomEndPosition(List<Vector2Int> list, Vector2Int center)
    {
        bool middle = Rng.Int(0, 100) <= 29 && Map.IsEmpty(center);
        Vector2Int cell = middle || list.Count == 0 ? center : list[Rng.Int(0, list.Count)];
        Vector3 at = Map.GetWorldPosition(cell);
        float x = at.X + Rng.Float(-Spread, Spread), z = at.Z + Rng.Float(-Spread, Spread);
        x += cell.x == 0 ? 0.15f : cell.x == Map.width - 1 ? -0.15f : 0;
        z += cell.y == 0 ? -0.2f : cell.y == Map.height - 1 ? 0.2f : 0;
        return new(x, 0, z);
    }
}
