using Jix.Util;

/// <summary>A heart, which may be needed in the middle of a fight.</summary>
public sealed class Food1001 : FoodBase
{
    protected override void OnEnables() => bAbsorbImme = true;
}

/// <summary>Gold: as much as was dropped.</summary>
public class Food2001 : FoodBase
{
    protected override void OnGetGoods(EntityBase entity) =>
        entity.m_EntityData.ExcuteAttributes(Utils.FormatString("{0} + {1}", "Gold", GetData() is int amount ? amount : 0));
}

/// <summary>It lies still, and turns in the air.</summary>
public class Food2002 : Food2001
{
    protected override void OnEnables() => RotateEnable(true);
    protected override void OnDropEnd() => RotateEnable(false);
    protected override void OnAbsorb() => RotateEnable(true);
}
public sealed class Food2003 : Food2002;

/// <summary>So much gold that the ground shakes.</summary>
public sealed class Food2004 : Food2001
{
    GameObject show;

    protected override void OnAwakeInit()
    {
        show = Transform.Find("Equip_EffectShow")!.GameObject;
        base.OnAwakeInit();
    }
    protected override void OnEnables() => show.Active = false;
    protected override void OnDropEnd()
    {
        show.Active = true;
        GameNode.CameraShake(CameraShakeType.EquipDrop);
    }
}

// what their rows say; the other numbers use the base itself
public class Food3001 : FoodBase;
public sealed class Food3002 : Food3001;
public sealed class Food3003 : FoodBase;
public sealed class Food3004 : Food3001;
public sealed class Food3005 : FoodBase;
public sealed class Food3006 : Food3001;
public sealed class Food3007 : FoodBase;
public sealed class Food3008 : Food3001;
public sealed class Food3009 : FoodBase;
public sealed class Food3010 : Food3001;
