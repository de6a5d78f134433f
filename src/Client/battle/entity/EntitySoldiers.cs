using System;
using System.Collections.Generic;

// Soldiers that need more than their script. Everybody else is a plain monster.

public sealed class EntitySoldier3002 : EntityMonsterBase
{
    protected override void StartInit() { base.StartInit(); PlayEffect(3100020, true); }
}

/// <summary>Holds its weapon from the start, but marks no blow before it strikes.</summary>
public class EntitySoldier3005 : EntityMonsterBase
{
    protected override void StartInit()
    {
        base.StartInit();
        InitWeapon(m_Data.WeaponID);
        m_Weapon!.UnInstall();
    }
}

/// <summary>Does nothing, and is full of coins; the server puts them into the room.</summary>
public class EntitySoldier3016 : EntityMonsterBase
{
    public static int CoinsOf(int monster) => monster switch { 3016 => 45, 3116 => 60, _ => 0 };

    protected override List<BattleDropData> OnGetGoodList()
    {
        var (list, room) = (base.OnGetGoodList(), LocalSave.Instance.DropGoldDict);
        int coins = Math.Min(CoinsOf(m_Data.CharID), room.GetValueOrDefault(Slot.Gold));
        if (coins <= 0 || bCall) return list;
        room[Slot.Gold] -= coins;
        GameLogic.ShowGoldNumChange(Slot.Gold, coins);
        return AddDropGrod(list, Slot.Gold, coins);
    }
}

public sealed class EntitySoldier3116 : EntitySoldier3016;

public sealed class EntitySoldier3019 : EntityMonsterBase
{
    protected override void StartInit() { base.StartInit(); InitDivideID(); PlayEffect(ConstString.Effect.WillDivide, true); }
}

public sealed class EntitySoldier3020 : EntityMonsterBase
{
    protected override void StartInit() { base.StartInit(); InitDivideID(); }
}

public sealed class EntitySoldier3032 : EntitySoldier3005;

public sealed class EntitySoldier3037 : EntityMonsterBase;

/// <summary>Carries a shield before it while it walks.</summary>
public sealed class EntitySoldier3039 : EntityMonsterBase
{
    const int Parried = 1300001;

    protected override HittedData OnHittedData(HittedData data, bool bulletthrough, float bulletangle)
    {
        if (bulletthrough || FromBehind(bulletangle) || !m_MoveCtrl.GetMoving() || !m_Body.SpecialHitMask) return data;
        PlayEffect(Parried, m_Body.SpecialHitMask.Transform.Position);
        data.type = EHittedType.eDefence;
        data.hitratio = 0.4f;
        data.backtatio = 0.7f;
        return data;
    }
}

public sealed class EntitySoldier3041 : EntityMonsterBase
{
    protected override void OnInit() { base.OnInit(); m_AttackCtrl.SetRotate(0); }
}

public sealed class EntitySoldier3054 : EntityMonsterBase
{
    protected override void StartInit() { base.StartInit(); InitWeapon(1043); }
}

public sealed class EntitySoldier3072 : EntityMonsterBase;

/// <summary>Burns, and sets on fire whom it touches.</summary>
public sealed class EntitySoldier3079 : EntityMonsterBase
{
    protected override void StartInit() { base.StartInit(); PlayEffect(3100022, true); m_Body.AddElement(EElementType.eFire); }
    protected override void OnHitEntity(EntityBase e) => GameLogic.SendBuff(e, this, 2004, 1, 0, Array.Empty<float>());
}

public sealed class EntitySoldier3082 : EntitySoldier3005;

/// <summary>Answers every hit with two shots, one to each side.</summary>
public sealed class EntitySoldier3086 : EntityMonsterBase
{
    public override bool SetHitted(HittedData data)
    {
        if (!base.SetHitted(data)) return false;
        var from = (GetKetNode(2) ?? Transform).Position;
        GameLogic.Release.Bullet.CreateBullet(this, m_Data.WeaponID, from, GameLogic.Random(0f, 180f), null, false);
        GameLogic.Release.Bullet.CreateBullet(this, m_Data.WeaponID, from, GameLogic.Random(180f, 360f), null, false);
        return true;
    }
}

public sealed class EntitySoldier3089 : EntityMonsterBase;

public sealed class EntitySoldier3113 : EntityMonsterStrenghBase
{
    protected override void StartInit() { base.StartInit(); InitWeapon(m_Data.WeaponID); }
}
