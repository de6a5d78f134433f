/// <summary>A tower of a wave room: neither hit nor counted among the monsters.</summary>
public class EntityTowerBase : EntityCallBase
{
    public override long GetBossHP() => m_EntityData.MaxHP;

    protected override void OnInit()
    {
        base.OnInit();
        SetControls(new(), new());
        GameLogic.Release.Entity.AddTower(this);
        SetCollider(false);
        m_AttackCtrl.SetRotate(0);
    }

    protected override void OnCreateModel()
    {
        base.OnCreateModel();
        ShowHP(false);
    }
}

public sealed class EntityTower8001 : EntityTowerBase;
public sealed class EntityTower8002 : EntityTowerBase;
public sealed class EntityTower8003 : EntityTowerBase;
public sealed class EntityTower8004 : EntityTowerBase;
public sealed class EntityTower8005 : EntityTowerBase;
