using System;
using Jix.Util;

// The weapons 5001 to 5134, most of them of bosses, each what one attack of it fires.

/// <summary>Shots with the deep voice of large monsters.</summary>
abstract class LoudWeapon : WeaponBase
{
    internal const int Deep = 2005001, Harsh = 2003004;
    protected void Loud(params ReadOnlySpan<float> angles)
    {
        Sound(Deep);
        Shots(angles);
    }
}

class Weapon5001 : LoudWeapon { protected override void OnAttack() => Loud(-30, 0, 30); }
class Weapon5002 : Weapon1066
{
    protected override float[] Aims => [-60, -30, 0, 30, 60];
    protected override void Fire()
    {
        Sound(LoudWeapon.Deep);
        base.Fire();
    }
}
class Weapon5003 : Weapon1066
{
    protected override float[] Aims => [-45, 0, 45];
    protected override bool Lasts => true;
    protected override void Fire() => Times(2, 0.3f, turn =>
    {
        Sound(LoudWeapon.Deep);
        foreach (float line in Aims) Along(line);
        if (turn > 0) HideLines();
    });
}
/// <summary>One after the other along the line that was shown.</summary>
class Weapon5004 : Weapon1066
{
    const int Row = 5;
    protected override bool Lasts => true;
    protected override void Fire() => Times(Row, 0.15f, turn =>
    {
        Sound(LoudWeapon.Deep);
        Along(0);
        if (turn == Row - 1) HideLines();
    });
}

class Weapon5005 : LoudWeapon
{
    protected float posoffset = 1;
    protected int bulletcount = 20;
    protected override void OnAttack()
    {
        Sound(Harsh);
        Scatter(bulletcount, posoffset);
    }
}

class Weapon5006 : LoudWeapon
{
    protected override void OnAttack() => Times(3, 0.2f, () =>
    {
        Sound(Harsh);
        Shots(-90, -60, -30, 0, 30, 60, 90);
    });
}

class Weapon5007 : LoudWeapon
{
    protected override void OnAttack() => Times(5, 0.15f, k =>
    {
        Sound(Harsh);
        float apart = k % 2 == 0 ? 0.2f : 0.4f;
        for (int i = 0; i < 5; i++) Shot(20 * i - 40, new((i - 2) * apart, 0, 0));
    });
}

class Weapon5009 : WeaponBase { protected override void OnAttack() { for (int i = 0; i < 7; i++) Shot(i * 25.714285f - 77.14285f); } }
/// <summary>Whoever stands close sees between which shots there is room.</summary>
class Weapon5010 : Weapon1066 { protected override float[] Aims => [0, 45, 90, 135, 180, 225, 270, 315]; }
class Weapon5011 : WeaponTurning { protected override void OnAttack() => Spray(30); }

/// <summary>Has a skill of its own as long as it holds the weapon.</summary>
class Weapon5012 : Weapon1013
{
    internal const int Skill = 1100003;
    protected override void OnInstall() => m_Entity.AddSkill(Skill, 1, -1);
    protected override void OnUnInstall() { if (m_Entity) m_Entity.RemoveSkill(Skill); }
}
class Weapon5013 : Weapon5012 { protected override void OnAttack() => Shots(-45, 0, 45); }
class Weapon5014 : Weapon5012 { protected override void OnAttack() => Times(3, 0.3f, () => Shot(0)); }

class Weapon5016 : Weapon1020 { protected override void OnAttack() { for (int a = 60; a >= -60; a -= 60) Returns(Shot(a)); } }
class Weapon5017 : Weapon1020
{
    protected override void OnInstall()
    {
        base.OnInstall();
        m_Entity.AddSkill(Weapon5012.Skill, 1, -1);
    }
    protected override void OnUnInstall()
    {
        base.OnUnInstall();
        if (m_Entity) m_Entity.RemoveSkill(Weapon5012.Skill);
    }
}

class Weapon5018 : WeaponBase { protected override void OnAttack() => Fan(9, 150); }
class Weapon5021 : LoudWeapon { protected override void OnAttack() => Loud(-30, -10, 10, 30, 50); }

class Weapon5022 : LoudWeapon
{
    protected virtual float Apart => 1;
    protected override void OnAttack() => Times(5, 0.12f, () =>
    {
        Sound(Deep);
        Shot(0, new(Apart, 0, 0));
        Shot(0, new(-Apart, 0, 0));
    });
}

class Weapon5023 : Weapon5003 { protected override float[] Aims => [-60, -30, 0, 30, 60]; }
class Weapon5024 : LoudWeapon { protected override void OnAttack() => Times(5, 0.2f, () => Loud(-10, 10)); }
class Weapon5025 : Weapon5005;
class Weapon5026 : LoudWeapon
{
    protected override void OnAttack() => Times(5, 0.15f, () =>
    {
        Sound(Harsh);
        for (int i = 0; i < 8; i++) Shot(i * 45 + Rand(-30, 30));
    });
}
class Weapon5027 : Weapon5006;

class Weapon5028 : WeaponBase
{
    protected override void OnAttack() => Times(2, 0.2f, i =>
    {
        float angle = i == 0 ? 0 : Rand(3, 10);
        Shot(i == 1 && GameLogic.Random(0, 2) == 1 ? -angle : angle);
    });
}

class Weapon5029 : WeaponBase { protected override void OnAttack() => Shots(-25, 0, 25); }
class Weapon5032() : WeaponSprintBase(5032, 10, 0);
class Weapon5033() : WeaponSprintBase(5033, 8, 0.5f);
class Weapon5035 : Weapon5010;
class Weapon5036 : Weapon1024
{
    public Weapon5036() => AttackEffect = ConstString.Effect.Charge;
    protected override void OnAttack() => Shots(30, 0, -30);
}
class Weapon5038 : WeaponBase { protected override void OnAttack() => Ring(8, -Facing); }

/// <summary>Sweeps to the right and back.</summary>
class Weapon5040 : WeaponBase
{
    int count;
    protected override void OnInstall() => count = Rng.Int(3, 7);
    protected override void OnAttack()
    {
        Times(count, 0.1f, i => Shot(Spread(i, count, 90)));
        Times(count, 0.1f, i => Shot(-Spread(i, count, 90)));
    }
}

class Weapon5041() : WeaponSprintBase(5041, 3.5f, 0.2f);
class Weapon5042() : WeaponSprintBase(5042, 5, 0.2f);

class Weapon5044 : WeaponTurning
{
    protected override void OnAttack()
    {
        Times(7, 0.2f, () => Shot(Rand(-45, 45)));
        action.AddActionDelegate(StopTurning);
    }
}

/// <summary>Strikes that run away from it, after it has turned for half a second; from then on one can step out of their way.</summary>
class Weapon5045 : WeaponTurning
{
    const float Turns = .5f;
    protected virtual float Holds => .45f;
    /// <summary>The ways that it strikes at once.</summary>
    protected virtual float[] Lanes { get; } = [0];
    readonly BulletRedLineCtrls lane = new();
    protected override void OnInstall()
    {
        base.OnInstall();
        lane.Init(m_Entity, Lanes, 40, 1.2f, true);
        WindUp(Turns + Holds);
        mSeqPool.Get().Wait(Turns).Call(() =>
        {
            StopTurning();
            lane.Fill(Holds);
        });
    }
    protected override void OnAttack()
    {
        var (from, way) = (m_Entity.position, Facing);      // he may go on before the last has come
        lane.Stay();
        Times(5, 0.07f, k => { foreach (float a in Lanes) ShotFrom(from + Out(way + a, 3.5f * (k + 1)), 1, way + a - Facing); });
        After(.25f, lane.Deinit);
    }
    protected override void OnUnInstall()
    {
        lane.Deinit();
        base.OnUnInstall();
    }
}

/// <summary>A quake: the floor breaks open all along its lanes, as fast as the blow runs.</summary>
class Weapon5206 : Weapon5045
{
    const int BrokenGround = 3500101;
    const float Stride = 1.2f;
    protected override void OnAttack()
    {
        var (from, way) = (m_Entity.position, Facing);
        Beat(18, .025f, k =>
        {
            foreach (float a in Lanes)
                if (from + Out(way + a, Stride * (k + 2)) is var place && GameLogic.Release.MapCreatorCtrl.IsInside(place)) GameLogic.PlayEffect(BrokenGround, place);
        });
        base.OnAttack();
    }
}

/// <summary>The same to all sides: between two of them there is room to stand.</summary>
class Weapon52061 : Weapon5206
{
    protected override float Holds => .7f;
    protected override float[] Lanes { get; } = [0, 60, 120, 180, 240, 300];
}

/// <summary>Pairs that weave around each other; it takes long to recover.</summary>
class Weapon5047 : WeaponBase
{
    protected override void OnInit() => m_Entity.mAniCtrlBase?.UpdateAnimationSpeed("AttackEnd", -0.5f);
    protected override void OnUnInstall() { if (m_Entity) m_Entity.mAniCtrlBase?.UpdateAnimationSpeed("AttackEnd", 0.5f); }
    protected override void OnAttack() => Times(4, 0.15f, () =>
    {
        foreach (int a in new[] { 0, 60, -60 })
            for (int curve = 100011; curve <= 100012; curve++) Shot(a).SetArgs(curve);
    });
}
class Weapon5049 : WeaponBase
{
    protected override void OnAttack() => Times(2, 0.15f, k => { for (int i = 0; i < 4; i++) Shot(Spread(i, 4, 90)).SetArgs(100011 + k); });
}

class Weapon5050 : Weapon1033;
class Weapon5052 : WeaponBase { protected override void OnAttack() => Times(7, 0.2f, () => Shot(0)); }
class Weapon5054 : WeaponBase
{
    protected override void OnAttack() => Times(23, 0.05f, () => ShotFrom(GameLogic.Release.MapCreatorCtrl.RandomPosition(), ParabolaSize));
}

/// <summary>Shots that rebound off walls.</summary>
abstract class ReboundingWeapon : LoudWeapon
{
    protected void Rebounding(int times, float angle, Vector3 offset = default)
    {
        BulletBase bullet = Shot(angle, offset);
        bullet.mBulletTransmit.attribute.ReboundWall.InitValue(new(1, times, times));
        bullet.UpdateBulletAttribute();
    }
}
class Weapon5055 : ReboundingWeapon
{
    protected override void OnAttack()
    {
        Sound(Deep);
        for (int i = 0; i < 5; i++) Rebounding(6, Spread(i, 5, 150));
    }
}

class Weapon5056 : Weapon1033;
class Weapon5057 : Weapon1003;
class Weapon5063 : Weapon1012;
class Weapon5066 : Weapon5021;
class Weapon5067 : Weapon5022 { protected override float Apart => 0.5f; }
class Weapon5068 : Weapon5023;
class Weapon5069 : Weapon5024;
class Weapon5070() : WeaponSprintBase(5070, 7, 0.5f);
class Weapon5071 : WeaponBase { protected override void OnAttack() => Fan(5, 150); }
class Weapon5072 : Weapon5206;

class Weapon5073 : Weapon1066 { protected override float[] Aims => [-45, 0, 45]; }
/// <summary>Blankets, as wide as somebody lies.</summary>
class Weapon52091 : Weapon5073 { protected override float Wide => 2; }
class Weapon5074 : Weapon5073 { protected override void OnInit() => ChargeAtFirstMuzzle(); }

class Weapon5078 : Weapon1012;
class Weapon5079 : WeaponBase { protected override void OnAttack() => Times(8, 0.037f, i => Shot(-45 * i, Out(-45 * i))); }
class Weapon5080 : WeaponBase { protected override void OnAttack() => Times(3, 0, i => Shot(Spread(i, 3, 90))); }
class Weapon5081 : WeaponBase { protected override void OnAttack() => Times(4, 0, i => Shot(Spread(i, 4, 120))); }
class Weapon5083 : WeaponBase { protected override void OnAttack() => Fan(2, 60); }

class Weapon5085 : WeaponBase
{
    protected override void OnAttack()
    {
        EntityBase? target = m_Entity.m_HatredTarget;
        if (!target) return;
        float h = Utils.getAngle(target.position - m_Entity.position);
        for (int a = -90; a <= 90; a += 30) Loose(m_Entity.m_Data.GetWeaponID(0, 5085), m_Entity.position + Out(h + a, 2), h + a);
    }
}

class Weapon5087 : Weapon5005;

class Weapon5088 : WeaponBase
{
    protected override void OnAttack()
    {
        float r = Rand(-20, 20);
        for (int i = 0; i < 5; i++) Shot(r + Spread(i, 5, 120), Vector3.UnitY);
    }
}

/// <summary>Drops bombs to both sides as it dashes.</summary>
class Weapon5090() : WeaponSprintBase(5090, 9, 0.6f)
{
    const float onedis = 2.4f;
    float alldis;

    protected override void OnUpdateMove(float currentdis)
    {
        alldis += currentdis;
        if (alldis < onedis) return;
        alldis -= onedis;
        if (!m_Entity.m_HatredTarget) return;
        Bomb(Facing + GameLogic.Random(-15, 15) + 90);
        Bomb(Facing - GameLogic.Random(-15, 15) - 90);
    }

    /// <summary>As far as there is floor.</summary>
    void Bomb(float heading)
    {
        const float Most = 10, Step = .5f;
        var from = m_Entity.m_Body.EffectMask!.Transform.Position;
        float far = Most;
        while (far > Step && !GameLogic.Release.MapCreatorCtrl.IsInside(from + Out(heading, far))) far -= Step;
        Loose(m_Entity.m_Data.GetWeaponID(3, 5089), from, heading).SetPosFromTarget(far);
    }
}

class Weapon5091 : WeaponBase { protected override void OnAttack() => Shots(-30, 30); }
class Weapon5093 : WeaponBase { protected override void OnAttack() => Beat(2, 0.4f, _ => Shot(0)); }
class Weapon5094 : WeaponBase { protected override void OnAttack() => Fan(2, 120); }
class Weapon5096 : WeaponBase { protected override void OnAttack() => Shots(-40, 0, 40); }
class Weapon5097() : WeaponSprintBase(5097, 7, 0.3f, 0.25f);
class Weapon5098() : WeaponSprintBase(5098, 8, 0.55f);
class Weapon5099() : WeaponSprintBase(5099, 10, 0.7f, 0.15f);
class Weapon5101 : Weapon5091;
class Weapon5103 : Weapon5093;
class Weapon5104 : WeaponBase { protected override void OnAttack() => Fan(6, 240); }
class Weapon5105 : ReboundingWeapon
{
    protected override void OnAttack()
    {
        Sound(Deep);
        for (int i = GameLogic.Random(5, 8); i > 0; i--) Rebounding(2, Rand(-75, 75));
    }
}

/// <summary>Three streams, each a little off its way.</summary>
class Weapon5108 : ReboundingWeapon
{
    protected override void OnAttack()
    {
        Sound(Deep);
        for (int i = 0; i < 3; i++)
        {
            float h = Spread(i, 3, 90) + Rand(-20, 20);
            Beat(4, 0.3f, _ => Rebounding(2, h, Out(h)));
        }
    }
}

class Weapon5111 : WeaponBase
{
    protected override void OnAttack() { for (int i = 0; i < 10; i++) Loose(BulletID, GameLogic.Release.MapCreatorCtrl.RandomPosition() + Vector3.UnitY, 0); }
}

/// <summary>A sweep from one side to the other.</summary>
class Weapon5112 : Weapon1066
{
    protected override float[] Aims => [-75, -50, -25, 0, 25, 50, 75];
    protected override bool Lasts => true;
    protected override void Fire()
    {
        bool back = Coin();
        Beat(7, 0.07f, i =>
        {
            Along(Aims[back ? 6 - i : i], 1);
            if (i == 6) HideLines();
        });
    }
}

/// <summary>Shots from the rim of the room.</summary>
class Weapon5113 : WeaponBase
{
    protected override void OnAttack()
    {
        foreach (Vector3 place in GameLogic.Release.MapCreatorCtrl.RandomOutPositions(7))
            Loose(BulletID, place + Vector3.UnitY, Utils.getAngle(m_Entity.position - place));
    }
}

class Weapon5115 : Weapon1004;
class Weapon5116 : WeaponBase { protected override void OnAttack() => Fan(7, 180); }
class Weapon5117 : Weapon5115;
class Weapon5118 : Weapon1066 { protected override float[] Aims => [-45, -15, 15, 45]; }
class Weapon5120 : Weapon5005 { public Weapon5120() => (posoffset, bulletcount) = (0.5f, 15); }
class Weapon5123 : Weapon5010;
class Weapon5124 : Weapon1004;
class Weapon5125 : WeaponBase { protected override void OnAttack() => Fan(6, 180); }

/// <summary>On its target and at four places around it.</summary>
class Weapon5126 : WeaponBase
{
    static readonly Vector3[] around = [default, new(-3, 0, 3), new(-3, 0, -3), new(3, 0, 3), new(3, 0, -3)];
    protected override void OnAttack()
    {
        if (!Target) return;
        Vector3 at = Target.position;
        foreach (Vector3 place in around) if (GameLogic.Release.MapCreatorCtrl.IsInside(at + place)) ShotFrom(at + place, ParabolaSize);
    }
}

class Weapon5127 : WeaponTurning { protected override void OnAttack() => Spray(8); }
class Weapon5128 : Weapon1205;
class Weapon5129 : WeaponBase { protected override void OnAttack() { for (int i = 0; i < 3; i++) After(Rng.Float(0.05f, 0.2f), () => Shot(Rng.Float(-25, 25))); } }
class Weapon5130 : WeaponBase
{
    protected override void OnAttack()
    {
        float a = Rng.Float(60, 120);
        for (int i = Rng.Int(10, 15); i > 0; i--) After(Rng.Float(0.2f, 0.4f), () => Shots(0, a));
    }
}
class Weapon5131 : Weapon1024
{
    public Weapon5131() => AttackEffect = ConstString.Effect.Charge;
    protected override void OnAttack() => Shots(60, 30, 0, -30, -60);
}
class Weapon5132 : Weapon1010;
class Weapon5133 : Weapon8061;
class Weapon5134 : Weapon1024
{
    public Weapon5134() => AttackEffect = ConstString.Effect.Charge;
    static readonly int[] angles = [0, 45, -45, 90, -90, 135, -135, 180];
    protected override void OnAttack() => Times(8, 0.2f, i => Shot(angles[i]));
}
