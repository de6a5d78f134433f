/// <summary>A tower of a wave room: neither hit nor counted among the monsters.</summary>
public class EntityTowerBase : EntityCallBase
{
    /// <summary>Where it looks, in degrees.</summary>
    protected virtual float Heading => 0;
    public override long GetBossHP() => m_EntityData.MaxHP;

    protected override void OnInit()
    {
        base.OnInit();
        SetControls(new(), new());
        GameLogic.Release.Entity.AddTower(this);
        SetCollider(false);
        m_AttackCtrl.SetRotate(Heading);
    }

    protected override void OnCreateModel()
    {
        base.OnCreateModel();
        ShowHP(false);
    }
}

public sealed class EntityTower8001 : EntityTowerBase;
public sealed class EntityTower8002 : EntityTowerBase { protected override float Heading => 270; }
public sealed class EntityTower8003 : EntityTowerBase { protected override float Heading => 90; }
public sealed class EntityTower8004 : EntityTowerBase { protected override float Heading => 180; }
public sealed class EntityTower8005 : EntityTowerBase;
