using System.Collections.Generic;
using TableTool;

/// <summary>Changes the pace of everybody and every bullet inside; in several areas at once only the first one's change holds.</summary>
public class BoundaryArea : SkillAloneAttrGoodBase
{
    readonly List<EntityBase> targetList = new();
    readonly List<BulletBase> bulletList = new();
    Goods_goods.GoodData data_allspeed, remove_allspeed;
    float bulletspeed;
    int speedeffectid;

    protected override void OnInit()
    {
        SetCheckBullet(true);
        SetSize(GetArgs<int>(1));
        data_allspeed = Goods_goods.GetGoodData(GetArgs<string>(2) ?? "");
        remove_allspeed = Goods_goods.CopyGoodData(data_allspeed, true);
        (bulletspeed, speedeffectid) = (GetArgs<float>(3), GetArgs<int>(5));
        GameObject.GetOrAdd<AutoDespawn>().SetDespawnTime(GetArgs<float>(4), OnAutoDestroy);
        targetList.Clear();
    }

    protected override void TriggerEnter(EntityBase entity)
    {
        if (entity == m_Entity || entity.GetIsDead() || targetList.Contains(entity)) return;
        targetList.Add(entity);
        var data = entity.m_EntityData;
        data.Modify_BoundaryCount(1);
        if (data.GetBoundaryCount() != 1 || data.IsBoundary) return;
        data.BoundaryUndo = remove_allspeed;
        if (speedeffectid != 0) entity.effectGo = entity.PlayEffect(speedeffectid);
        if (data_allspeed.goodType != null) data.ExcuteAttributes(data_allspeed);
    }

    protected override void TriggerExit(EntityBase entity)
    {
        if (!targetList.Remove(entity) || !entity) return;
        var data = entity.m_EntityData;
        if (data.GetBoundaryCount() > 0) data.Modify_BoundaryCount(-1);
        if (data.GetBoundaryCount() != 0 || data.BoundaryUndo is not { } undo) return;
        data.BoundaryUndo = null;
        if (entity.effectGo) GameLogic.EffectCache(entity.effectGo);
        entity.effectGo = null;
        if (undo.goodType != null) data.ExcuteAttributes(undo);
    }

    protected override void TriggerBulletEnter(BulletBase? bullet)
    {
        if (bullet is not { BoundarySpeedRatio: 1 }) return;
        bulletList.Add(bullet);
        bullet.BoundarySpeedRatio = bulletspeed;
    }

    protected override void TriggerBulletExit(BulletBase? bullet)
    {
        if (bullet == null || bullet.BoundarySpeedRatio == 1) return;
        bullet.BoundarySpeedRatio = 1;
        bulletList.Remove(bullet);
    }

    /// <summary>Lets everything go as it was.</summary>
    public override void OnAutoDestroy()
    {
        for (int i = targetList.Count - 1; i >= 0; i--) TriggerExit(targetList[i]);
        for (int i = bulletList.Count - 1; i >= 0; i--) if (bulletList[i]) TriggerBulletExit(bulletList[i]);
        bulletList.Clear();
    }
}
