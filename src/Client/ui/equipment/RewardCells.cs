using System.Collections.Generic;

/// <summary>The cells in which a window shows rewards. They are kept for the next ones.</summary>
public sealed class RewardCells
{
    readonly LocalQuorvObjctPool pool;
    readonly List<PropOneEquip> shown = new();

    public RewardCells(Transform owner)
    {
        pool = LocalQuorvObjctPool.Create(owner);
        pool.CreateCache<PropOneEquip>(ResourceManager.Load<GameObject>("UIPanel/ACommon/PropOneEquip")!);
    }

    public void Clear()
    {
        pool.Collect<PropOneEquip>();
        shown.Clear();
    }

    public PropOneEquip Add(Transform parent)
    {
        var cell = pool.DeQueue<PropOneEquip>();
        GameTools.SetParentNormal(cell.Transform, parent);
        shown.Add(cell);
        return cell;
    }

    /// <summary>Where the coins of a reward begin their flight.</summary>
    public Vector3 Place(int reward) => shown[reward].GetMiddlePosition();

    /// <summary>These rewards and no others.</summary>
    public void Show(List<LocalSave.RewardData> rewards, Transform parent)
    {
        Clear();
        foreach (var reward in rewards) Add(parent).Init(reward);
    }
}
