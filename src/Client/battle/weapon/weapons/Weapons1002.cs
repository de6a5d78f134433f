// The weapons 1002 to 1250, each what one attack of it fires.

class Weapon1002 : WeaponBase { protected override void OnAttack() { if (Elite) Shots(-45, 0, 45); else Volley(); } }
class Weapon1004 : WeaponBase { protected override void OnAttack() => Shots(-45, 0, 45); }
class Weapon1005 : WeaponBase { protected override void OnAttack() => Ring(4, Lead(-19)); }
class Weapon1006 : WeaponBase { protected override void OnAttack() => Times(4, 0.04f, i => Shot(-90 * i)); }

class Weapon1008 : WeaponBase
{
    protected override void OnAttack() => Times(2, 0.2f, () => { if (Elite) { Off(-45); Off(0); Off(45); } else Off(0); });
    void Off(float angle) => Shot(angle + Rand(-m_Data!.RandomAngle, m_Data.RandomAngle));
}

class Weapon1009 : Weapon1003
{
    public Weapon1009() => backtime = 0.5f;
    protected override void OnInstall()
    {
        base.OnInstall();
        ParabolaSize = 1;
    }
}

class Weapon1010 : WeaponBase { protected override void OnAttack() => Shots(-60, -30, 0, 30, 60); }
class Weapon1011 : WeaponBase { protected override void OnAttack() => Ring(8); }
class Weapon1014() : WeaponSprintBase(1014) { protected override void OnInit() => distance = Elite ? 4 : 2; }
class Weapon1015() : WeaponSprintBase(1015) { protected override void OnInit() => distance = Elite ? 4 : 2; }

class Weapon1016 : WeaponBase
{
    protected override void OnAttack()
    {
        if (Elite && Coin()) Fan(4, 90);
        else Times(3, 0.1f, () => Shot(0));
    }
}

class Weapon1018 : WeaponBase;
class Weapon1021 : WeaponBase { protected override void OnAttack() { if (Target) ShotFrom(Target.position, ParabolaSize); } }
class Weapon1025 : Weapon1024 { public Weapon1025() => AttackEffect = ConstString.Effect.Charge; }
class Weapon1026 : Weapon1024
{
    public Weapon1026() => (AttackEffect, LineCount) = (ConstString.Effect.Charge, 12);
    protected override void OnAttack() => Ring(LineCount);
}
class Weapon1027 : Weapon1024
{
    protected override void OnInit() => ChargeAtFirstMuzzle();
    protected override void OnAttack() => Ring(4);
}
class Weapon1028 : WeaponBase { protected override void OnAttack() => Ring(12); }

/// <summary>A cross that turns once around.</summary>
class Weapon1030 : WeaponBase
{
    protected override void OnAttack()
    {
        for (int i = 0; i < 36; i++)
        {
            int turn = i * 10;
            After(0.01f, () => Ring(4, turn));
        }
    }
}

class Weapon1032 : Weapon1002;
class Weapon1033 : WeaponBase { protected override void OnAttack() => Shots(-30, 0, 30); }
class Weapon1036 : WeaponBase { protected override void OnAttack() => Shots(45, 0, -45); }

/// <summary>Strikes around its target.</summary>
class Weapon1037 : WeaponBase
{
    const float range = 3;
    protected override void OnAttack() => Times(3, 0.5f, () =>
    {
        if (!Target) return;
        float x = Rand(-range, range), z = Rand(-range, range);
        ShotFrom(Target.position + new Vector3(x, 0, z), ParabolaSize);
    });
}

class Weapon1039 : WeaponBase { protected override void OnAttack() => Times(5, 0.3f, () => Shot(0)); }
/// <summary>A cross from corner to corner, or one with an arm at the target.</summary>
class Weapon1040 : WeaponBase { protected override void OnAttack() => Ring(4, Coin() && Target ? Aside : 45 - Facing); }
class Weapon1043 : Weapon1020;
class Weapon1044() : WeaponSprintBase(1044, 4);

class Weapon1047 : WeaponBase
{
    protected override void OnAttack()
    {
        for (int i = 0; i < 3; i++)
        {
            var offset = new Vector3(Rand(-0.5f, 0.5f), 0, Rand(-0.5f, 0.5f));
            Shot(Rand(-15, 15), offset);
        }
    }
}

class Weapon1048 : Weapon1024;
class Weapon1050 : Weapon1066;
class Weapon1051 : Weapon1066 { protected override float[] Aims => [0, 60, 120, 180, 240, 300]; }
class Weapon1052 : Weapon1051;
class Weapon1053 : WeaponBase { protected override void OnAttack() => Shots(0, 180); }

class Weapon1054 : WeaponBase
{
    protected override void OnAttack() => mSeqPool.Get().Call(() => Off(-30)).Wait(0.05f).Call(() => Off(-180)).Wait(0.03f).Call(() => Off(20));
    void Off(float angle) => Shot(angle, Out(angle));
}

class Weapon1057 : Weapon1003
{
    protected override void OnInstall()
    {
        base.OnInstall();
        ParabolaSize = 1;
    }
}

class Weapon1058 : Weapon1004;
class Weapon1059 : WeaponBase { protected override void OnAttack() => Shots(-20, 0, 20); }
class Weapon1060 : WeaponBase { protected override void OnAttack() { for (int i = 0; i < 5; i++) WideCircle(24, Spread(i, 5, 125)); } }

class Weapon1063 : WeaponBase
{
    protected override void OnAttack()
    {
        if (!Elite) Volley();
        else if (Coin()) Times(4, 0.18f, () => Shot(0));
        else Ring(4, 45);
    }
}

class Weapon1064 : Weapon1004;
class Weapon1065 : Weapon1002;
class Weapon1067 : Weapon1004;
class Weapon1071 : WeaponBase
{
    static readonly (float, float)[] aims = [(-30, 0), (0, 30), (-15, 15)];
    protected override void OnAttack() => Beat(3, 0.33f, i => Shot(Rand(aims[i].Item1, aims[i].Item2)));
}
class Weapon1072 : Weapon1009;
class Weapon1074 : Weapon1024 { public Weapon1074() => AttackEffect = 10007019; }
class Weapon1077 : WeaponBase { protected override void OnAttack() => WideCircle(28); }
class Weapon1078 : WeaponBase { protected override void OnAttack() { if (Elite) Times(3, 0.1f, () => Fan(3, 120)); else Fan(3, 120); } }
class Weapon1081 : WeaponCallBase;
class Weapon1084 : Weapon1058;
class Weapon1085 : Weapon1004;
class Weapon1086 : Weapon1074;
class Weapon1088 : WeaponBase { protected override void OnAttack() => Ring(8, Rand(0, 360)); }
class Weapon1089 : WeaponTurning { protected override void OnAttack() => Spray(8); }
class Weapon1090 : WeaponTurning { protected override void OnAttack() => Spray(5); }
class Weapon1091() : WeaponSprintBase(1091, 7, 0.8f, 0.2f);
class Weapon1093 : WeaponBase { protected override void OnAttack() => Fan(2, 50); }

class Weapon1096 : Weapon1020
{
    protected override void OnAttack()
    {
        if (Coin()) for (int i = -1; i <= 1; i++) CreateBullet1020(45 * i);
        else Times(3, 0.15f, () => CreateBullet1020(0));
    }
}

class Weapon1097 : WeaponBase
{
    static readonly (float, float)[] aims = [(-30, 0), (0, 30), (-15, 15), (-20, 20), (-30, 30)];
    protected override void OnAttack() => Beat(5, 0.22f, i => Shot(Rand(aims[i].Item1, aims[i].Item2)));
}

class Weapon1098 : WeaponBase { protected override void OnAttack() => Fan(4, 90); }
class Weapon1099 : WeaponBase
{
    protected override void OnAttack() { for (int i = 0; i < 4; i++) Shot(Spread(i, 4, 120), Out(Spread(i, 4, 120), 2)); }
}
class Weapon1100 : WeaponBase
{
    protected override void OnAttack() { for (int a = 0; a < 360; a += 90) Loose(1100, m_Entity.position + (Out(a) + Vector3.UnitY) * 0.5f, a); }
}
class Weapon1101 : WeaponBase
{
    protected override void OnAttack()
    {
        float r = Rand(-20, 20);
        Shots(r - 45, r, r + 45);
    }
}
class Weapon1103 : Weapon1010;
class Weapon1104 : Weapon1020;
class Weapon1105 : Weapon1071;
class Weapon1107 : Weapon1004;
class Weapon1108 : Weapon1010;
/// <summary>One at the target, though a top has spun on while it wound up.</summary>
class Weapon1109 : WeaponBase { protected override void OnAttack() => Ring(4, Aside); }
class Weapon1110 : Weapon1011;

class Weapon1205 : WeaponBase { protected override void OnAttack() => Shot(0); }

class Weapon1206 : WeaponBase
{
    protected override void OnAttack()
    {
        bool slow = Coin();
        for (int i = 0; i < 5; i++)
        {
            float gap = Rng.Float(0.1f, 0.3f), angle = Spread(i, 5, slow ? 60 : 80);
            After(slow ? gap : 0, () => Shot(angle));
        }
    }
}

class Weapon1207() : Weapon1204(6, 1207);
class Weapon1209() : Weapon1204(6.5f, 1209);
class Weapon1212 : Weapon1204
{
    public Weapon1212() : this(1212) { }
    protected Weapon1212(int touch) : base(7, touch) => elite = 7;
}
class Weapon1215 : WeaponBase { protected override void OnAttack() { if (GameLogic.Self) Throw(Shot(0), GameLogic.Self.position); } }

/// <summary>A few shots to all sides, each with its own gesture.</summary>
class Weapon1216 : WeaponBase
{
    protected virtual string Gesture => "Attack01Prev";

    protected override void OnAttack()
    {
        int count = Rng.Int(3, 7);
        for (int i = 0; i < count; i++)
        {
            float side = 360f / (count - 1) * i - 180;
            After(Rng.Float(0.1f, 0.5f), () =>
            {
                m_Entity.m_AniCtrl.SetString("Skill", Gesture);
                Pose("Skill");
                float angle = side + Rng.Int(0, 90);
                Shot(angle, Out(angle, Rng.Float(0, 0.1f)));
            });
        }
    }
}

class Weapon1219() : Weapon1204(6, 1219);
class Weapon1221() : Weapon1204(5, 1221);
class Weapon1225() : Weapon1204(6.5f, 1225);

class Weapon1226 : WeaponBase
{
    protected virtual int Count => 3;
    protected override void OnAttack() => Times(Count, 0.3f, i =>
    {
        if (i == 0) FaceHero();
        Pose("Skill");
        Shot(0);
    });
}
class Weapon1227 : Weapon1226 { protected override int Count => 5; }

class Weapon1228 : WeaponBase;
class Weapon1229 : Weapon1004;
class Weapon1231() : Weapon1204(1, 1231);
class Weapon1232() : Weapon1204(7, 1232);
class Weapon1233() : Weapon1204(5, 1233);
class Weapon1234() : Weapon1204(6, 1234);
class Weapon1240() : Weapon1204(6, 1240);
class Weapon1250 : Weapon1004;

class Weapon4004 : Weapon1024 { public Weapon4004() => AttackEffect = 10007021; }
class Weapon4006 : Weapon1004;
class Weapon4501 : WeaponCallBase;
class Weapon4502 : WeaponCallBase;
