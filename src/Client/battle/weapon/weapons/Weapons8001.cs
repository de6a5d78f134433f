// The weapons 8001 to 8076, and those that the hero wears.

class Weapon8001 : WeaponBase;
class Weapon8002 : WeaponBase;
class Weapon8003 : WeaponBase;
class Weapon8004 : Weapon1001;
class Weapon8009 : Weapon1036;
class Weapon8020() : Weapon1204(6, 8020);
class Weapon8022() : Weapon1204(6.5f, 8022);
class Weapon8024() : Weapon1212(8024);

/// <summary>Bombs around the hero, each shown before it falls.</summary>
class Weapon8026 : WeaponBase
{
    protected override void OnAttack()
    {
        if (!GameLogic.Self) return;
        for (int i = Rng.Int(5, 10); i > 0; i--)
        {
            GameLogic.Release.MapCreatorCtrl.RandomItem(GameLogic.Self.position, 20, out float x, out float z);
            Throw(Loose(m_Entity.m_Data.WeaponID, m_Entity.position, 0), new(x, 0, z));
        }
    }
}
class Weapon8027 : Weapon8026;

class Weapon8032() : Weapon1204(8, 8032);
class Weapon8033() : Weapon1204(8, 8033);
class Weapon8037() : Weapon1204(4, 8037);
class Weapon8060 : Weapon1010;
class Weapon8061 : WeaponBase { protected override void OnAttack() => Times(3, 0.3f, () => Shots(-60, -30, 0, 30, 60)); }
class Weapon8065() : Weapon1204(6, 1234);
class Weapon8068 : Weapon1216 { protected override string Gesture => "AttackPrev"; }

class Weapon8071 : Weapon1066 { protected override float[] Aims => [60, 30, 0, -30, -60]; }
class Weapon8072 : Weapon1024
{
    public Weapon8072() => (AttackEffect, LineCount) = (10007047, 12);
    protected override void OnAttack() => Ring(LineCount);
}

class Weapon8075() : Weapon1204(7, 8075);
class Weapon8076() : Weapon1204(7, 8076);

/// <summary>A pet that has its paws full.</summary>
class Weapon20040 : WeaponBase { protected override void OnAttack() => Times(3, .12f, () => Shot(0)); }

class Weapon1010101 : Weapon1001;
class Weapon1010102 : Weapon1001;
class Weapon1010103 : Weapon1001;
class Weapon1010104 : Weapon1001;
class Weapon1010201 : Weapon8003;
class Weapon1010202 : Weapon1010201;
class Weapon1010203 : Weapon1010201;
class Weapon1010204 : Weapon1010201;
class Weapon1010301 : Weapon8002;
class Weapon1010302 : Weapon1010301;
class Weapon1010303 : Weapon1010301;
class Weapon1010304 : Weapon1010301;
class Weapon1010401 : Weapon8001;
class Weapon1010402 : Weapon1010401;
class Weapon1010403 : Weapon1010401;
class Weapon1010404 : Weapon1010401;
class Weapon1010501 : Weapon8002;
class Weapon1010601 : Weapon8002;
class Weapon1010701 : WeaponBase;
