/*
 * Fires weapons and bullets on a small stage, lets simulated time pass and checks where the shots
 * go, whom they hurt and what they leave behind. xUnit builds a new instance for each test, so the
 * constructor arms the hero afresh and Dispose clears up after him. Most tests start a flight
 * through Shoot or CreateBulletInternal, advance it with stage.Run and then read the outcome
 * through Flying, Lost and Heading. Bullet and effect objects are reused, so many tests check that
 * a second use carries nothing over from the first. The last tests build weapon rows and bullets
 * by hand to reach the script classes directly.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic;
using Jix.Util;
using TableTool;

/// <summary>Shots of real weapons among real bodies and walls.</summary>
public sealed class BulletTests : IDisposable
{
    readonly OtherTables tables = new(GameTables.Registry);
    readonly Errors errors = new();
    readonly Stage stage = new();

    public BulletTests()
    {
        // The tests count what is in the air, so the hero must not shoot by himself; Shoot calls
        // his weapon directly instead.
        stage.Hero.ChangeWeapon(1000);
        stage.Hero.m_AttackCtrl.SetCanAttack(false);
    }
    public void Dispose()
    {
        Host.Reset();
        tables.Dispose();
        errors.Dispose();
    }

    /// <summary>
    /// Looks anew at each call and returns a snapshot, so an array kept from before does not follow
    /// later shots. Objects whose flight is over do not count, as their bInit is false.
    /// </summary>
    static BulletBase[] Flying => GameObject.FindComponents<BulletBase>().Where(b => b.bInit).ToArray();
    static long Lost(EntityBase monster) => monster.m_EntityData.MaxHP - monster.m_EntityData.CurrentHP;
    /// <summary>
    /// Rounding comes before the remainder, so 359.7 becomes 360 and then 0, and a tiny drift to
    /// the left still reads as straight ahead.
    /// </summary>
    static int Heading(BulletBase bullet) => (int)MathF.Round(bullet.Transform.EulerAngles.Y) % 360;

    /// <summary>
    /// Attributes stay on the hero, so a later call in the same test shoots with all those given
    /// before. Attack comes last and no time passes after it, so the caller finds the first arrows
    /// just as they leave.
    /// </summary>
    void Shoot(params string[] attributes)
    {
        foreach (string text in attributes) stage.Hero.m_EntityData.ExcuteAttributes(text);
        stage.Hero.m_AttackCtrl.SetRotate(0);
        stage.Run(0.05f);
        stage.Hero.m_Weapon!.Attack();
    }

    /// <summary>One sees whose shot it is: the hero, his pets and his helpers never shoot what hurts him, and monsters never what is his.</summary>
    [Fact]
    public void AShotTellsWhoseItIs()
    {
        const int Hero = 1, Pet = 31, Helper = 32;
        var rows = LocalModelManager.Instance;
        foreach (var owner in rows.Character_Char.GetAllBeans())
        {
            // Passes over owners without a weapon row as well as those whose row names no model,
            // since there is no look to check.
            if (rows.Weapon_weapon.GetBeanById(owner.WeaponID) is not { ModelID.Length: > 0 } weapon) continue;
            var look = Resources.Load<GameObject>("Game/BulletModels/" + weapon.ModelID)!;
            bool friend = owner.TypeID is Hero or Pet or Helper;
            // Only the wrong mark fails: a friend's model may not hold Shot, and anybody else's
            // may not hold Arrow. A model with neither passes.
            Assert.False(friend ? look.GetComponentInChildren<Effects.Shot>() : look.GetComponentInChildren<Effects.Arrow>(), $"{owner.CharID} shoots {weapon.ModelID}");
        }
        // Worn equipment names its weapon by EquiModelID; pieces without such a weapon row are
        // left out.
        foreach (var worn in rows.Equip_equip.GetAllBeans().Where(e => rows.Weapon_weapon.GetBeanById(e.EquiModelID) != null))
            Assert.False(Resources.Load<GameObject>("Game/BulletModels/" + rows.Weapon_weapon.GetBeanById(worn.EquiModelID)!.ModelID)!.GetComponentInChildren<Effects.Shot>(), worn.EquiModelID.ToString());
    }

    /// <summary>A thread between two arrows ends with the flight of either, though its object may fly again at once.</summary>
    [Fact]
    public void AThreadEndsWithItsShot()
    {
        Shoot("BulletForward + 1");
        var thread = Resources.Load<GameObject>("Effect/Attributes/BulletLine")!.Instantiate().GetComponent<BulletLineCtrl>()!;
        bool gone = false;
        thread.Init(Flying[0], Flying[1]);
        thread.mOverDistanceEvent = () => gone = true;
        stage.Run(.05f);
        Assert.False(gone);
        // Starts a new flight on an object that is still in the air. The bullet stays in use
        // throughout, so the thread has to notice that the flight changed, not that the object
        // went away.
        Flying[1].Init(stage.Hero, 1000, 1000);
        stage.Run(.05f);
        Assert.True(gone);
    }

    /// <summary>Nothing of a flight reaches the object's next one: neither its speed nor who waited for it.</summary>
    [Fact]
    public void EveryFlightBeginsAnew()
    {
        int back = 0;
        float Fly(Action? then)
        {
            BulletBase bullet = GameLogic.Release.Bullet.CreateBulletInternal(stage.Hero, 5028, new(0, 1, -5), 0, true);
            // Without a callback the field is left as it is found. One kept from the flight before
            // would then raise the counter to 2.
            if (then != null) bullet.OnBulletCache = then;
            stage.Run(0.3f);
            float way = bullet.CurrentDistance;
            bullet.DeInit();
            return way;
        }
        float first = Fly(() => back++);
        Assert.True(first > 0);
        Assert.Equal(first, Fly(null), .001f);
        Assert.Equal(1, back);
    }

    /// <summary>An arc without a target is as long as the first time, whatever was asked of the object in between.</summary>
    [Fact]
    public void EveryArcBeginsAnew()
    {
        float Fly(float? far)
        {
            BulletBase bullet = GameLogic.Release.Bullet.CreateBulletInternal(stage.Hero, 5089, new(0, 1, -5), 0, true);
            if (far is { } way) bullet.SetPosFromTarget(way);
            // Waits at most 200 steps of 0.02, four seconds, for the arc to end by itself; the
            // distance is read afterwards.
            for (int i = 0; i < 200 && bullet.bInit; i++) stage.Run(0.02f);
            return bullet.CurrentDistance;
        }
        float first = Fly(null);
        // The flight ends with the step that reaches the distance, so it may overshoot 9 a little.
        // It also stands between the two plain flights, so that its 9 could show up in the last
        // one.
        Assert.InRange(Fly(9), 9, 9.9f);
        Assert.Equal(first, Fly(null), .001f);
    }

    /// <summary>A sign that has gone by itself may mark somebody else's strike when its first owner tidies up.</summary>
    [Fact]
    public void ARowOfStrikesKeepsItsSigns()
    {
        ThunderContinueMgr.ThunderContinueReceive Row() => ThunderContinueMgr.GetThunderContinue(new() { entity = stage.Monster(0, 4, 10000), bulletid = 1095, count = 1, delay = 0.1f });
        var first = Row();
        // Long enough for the first sign to go, so that the second row can take over its object.
        stage.Run(1.6f);
        var second = Row();
        stage.Run(0.5f);
        // Exactly one active sign may be found here, and it belongs to the second row.
        GameObject sign = Assert.Single(GameObject.FindComponents<AutoDespawn>(), timer => timer.GameObject.Name == "Effect/Warning" && timer.GameObject.Active).GameObject;
        first.Deinit();
        Assert.True(sign.Active);
        // The counterpart: a row that still owns its sign does take it away.
        second.Deinit();
        Assert.False(sign.Active);
    }

    /// <summary>Two who show the same effect never get one object, also when it was given back twice: by its timer and by its owner.</summary>
    [Fact]
    public void AnEffectServesOneAtATime()
    {
        const int Mark = 3500014;
        GameObject shown = GameLogic.PlayEffect(Mark, default)!;
        // Turned on purpose, so that the check below shows whether the next user gets it straight
        // again.
        shown.Transform.EulerAngles = new(0, 90, 0);
        GameLogic.EffectCache(shown);
        GameLogic.EffectCache(shown);
        GameObject again = GameLogic.PlayEffect(Mark, default)!, other = null!;
        // Asks for the same effect while the first is in use. Had the double return stored the
        // object twice, it would be handed out here again.
        GameLogic.EffectGet(LocalModelManager.Instance.Fx_fx.GetBeanById(Mark)!.Path, o => other = o);
        Assert.Same(shown, again);
        Assert.Equal(0, again.Transform.EulerAngles.Y, .001f);
        Assert.NotSame(again, other);
        again.GetComponent<AutoDespawn>()!.Enabled = false;     // its owner will tell when it ends
        stage.Run(.1f);
        Assert.True(again.Active);
    }

    /// <summary>What one has carried may fly for somebody else when it ends.</summary>
    [Fact]
    public void ACarrierEndsOnlyWhatItCarries()
    {
        BulletBase Fly() => GameLogic.Release.Bullet.CreateBulletInternal(stage.Hero, 5092, new(0, 1, -5), 0, true);
        int drum = LocalModelManager.Instance.Character_Char.GetBeanById(3050)!.WeaponID;
        BulletBase carrier = GameLogic.Release.Bullet.CreateBulletInternal(stage.Hero, drum, new(0, 1, -5), 0, true);
        // Waits until the carrier and its four are in the air, at most four seconds.
        for (int i = 0; i < 200 && Flying.Length < 5; i++) stage.Run(0.02f);
        BulletBase[] carried = [.. Flying.Where(b => b != carrier)];
        Assert.Equal(4, carried.Length);
        carried[0].DeInit();
        BulletBase other = Fly();
        // The test means something only if the new shot really uses the object that was carried a
        // moment ago.
        Assert.Same(carried[0], other);
        carrier.DeInit();
        // The carrier and its three remaining shots are gone; the fourth object, now flying for
        // another, is still up.
        Assert.Same(other, Assert.Single(Flying));
    }

    /// <summary>
    /// Two monsters stand in one line. The arrow ends at the nearer one, so the other loses
    /// nothing, and the next shot must use the same object.
    /// </summary>
    [Fact]
    public void AnArrowHitsStopsAndFliesAgain()
    {
        var monster = stage.Monster(0, 4, 10000);
        var behind = stage.Monster(0, 6, 10000);
        Shoot();
        BulletBase arrow = Assert.Single(Flying);
        stage.Run(0.5f);
        Assert.InRange(Lost(monster), 100, 130);
        Assert.Equal(0, Lost(behind));
        Assert.Empty(Flying);
        Shoot();
        Assert.Same(arrow, Assert.Single(Flying));
    }

    /// <summary>
    /// Sorting by bulletids makes the order that of firing: two ahead, one back, two aslant, two
    /// sideways. These seven fly at once, and BulletContinue repeats them shortly after, which
    /// makes 14.
    /// </summary>
    [Fact]
    public void AVolleyGoesToAllSides()
    {
        Shoot("BulletForward + 1", "BulletBackward + 1", "BulletForSide + 1", "BulletSide + 1", "BulletContinue + 1");
        Assert.Equal([0, 0, 180, 315, 45, 90, 270], Flying.OrderBy(b => b.bulletids).Select(Heading));
        stage.Run(0.15f);
        Assert.Equal(14, Flying.Length);
    }

    /// <summary>
    /// With a factor of 0.5 each further body takes half of the one before, for instance 100, 50
    /// and 25; one point either way allows for rounding.
    /// </summary>
    [Fact]
    public void SomeArrowsPierceAndSomeJumpOn()
    {
        var monsters = new[] { stage.Monster(0, 3, 10000), stage.Monster(0, 5, 10000), stage.Monster(0, 7, 10000) };
        stage.Hero.m_EntityData.Modify_ThroughEnemy(1, 0.5f);
        Shoot();
        stage.Run(0.6f);
        long[] lost = monsters.Select(Lost).ToArray();
        Assert.InRange(lost[1], lost[0] / 2 - 1, lost[0] / 2 + 1);
        Assert.InRange(lost[2], lost[0] / 4 - 1, lost[0] / 4 + 1);

        // Piercing is taken back, so that the three struck below come from one hit and two jumps,
        // not from passing through the row.
        stage.Hero.m_EntityData.Modify_ThroughEnemy(-1, 0.5f);
        var aside = stage.Monster(-3, 3, 10000);
        stage.Run(0.3f);
        Shoot("ArrowEjectCount + 1", "ArrowEjectMin + 2", "ArrowEjectMax + 2");
        stage.Run(1);
        // IndexOf gives -1 for the monster set aside, which is therefore measured from 0; the
        // others are measured from what the first arrow had cost them.
        Assert.Equal(3, monsters.Append(aside).Count(m => Lost(m) > (Array.IndexOf(monsters, m) is var i and >= 0 ? lost[i] : 0)));
    }

    /// <summary>
    /// No monster is on the stage, so only walls can matter. The rebound turns the arrow from 0 to
    /// 180 once, and the next stretch ends it.
    /// </summary>
    [Fact]
    public void WallsStopArrowsOrThrowThemBack()
    {
        Shoot();
        stage.Run(1);
        Assert.Empty(Flying);
        Shoot("ReboundWall + 1", "ReboundWallMin + 1", "ReboundWallMax + 1");
        stage.Run(0.7f);
        Assert.Equal(180, Heading(Assert.Single(Flying)));
        stage.Run(1.2f);
        Assert.Empty(Flying);
    }

    [Fact]
    public void FlyingLeavesNoGarbage()
    {
        stage.Hero.ChangeWeapon(50050);      // a slow ring
        stage.Run(1);
        Shoot();
        // Lets whatever is allocated for the first shots happen before the count begins. Flying
        // allocates too, so it is read before the first count and again only after the second.
        stage.Run(0.4f);
        int flying = Flying.Length;
        long before = GC.GetAllocatedBytesForCurrentThread();
        stage.Run(0.3f);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        // Eight at both ends shows that the measured time was really spent flying.
        Assert.Equal((8, 8), (flying, Flying.Length));
    }

    /// <summary>Every number that has a class can be held, shoots, and leaves nothing behind.</summary>
    [Fact]
    public void EveryWeaponShoots()
    {
        var owner = stage.Monster(0, 3, 100000, 3011);       // has no weapon of its own
        owner.m_EntityData.ExcuteAttributes("BulletMax + 999");
        GameLogic.SetPauseDmg(true);        // the hero must outlive them all
        var silent = new List<int>();
        // The digits begin after the six letters of "Weapon", so Weapon1000 gives 1000; names
        // without a digit there are no numbered weapons.
        foreach (string name in Scripts.Names<WeaponBase>().Where(name => name.Length > 6 && char.IsDigit(name[6])))
        {
            int id = int.Parse(name[6..]);
            // Fills in a row only where the number has none, so existing weapons keep their own
            // values.
            LocalModelManager.Instance.Weapon_weapon.GetBeanDic().TryAdd(id, new()
            {
                WeaponID = id, BulletID = id, ModelID = "shot", ModelScale = 1, AttackSpeed = 1, Speed = 6, Distance = 2, DamageType = -1, Attack = 10, WarningTime = 0.1f
            });
            owner.ChangeWeapon(id);
            owner.m_Weapon!.SetTarget(stage.Hero);
            owner.m_Weapon.OnAttackStartStartAction?.Invoke();
            int before = GameLogic.GetBulletID();
            owner.m_Weapon.Attack();
            owner.m_Weapon.OnAttackStartEndAction?.Invoke();
            stage.Run(0.6f);
            // Each reading of the counter uses up a number. If the next one follows directly, no
            // bullet took a number in between and the weapon was silent.
            if (GameLogic.GetBulletID() == before + 1) silent.Add(id);
            owner.ChangeWeapon(0);
            GameLogic.Release.Bullet.CacheAll();
            Assert.Equal(0, owner.SprintWeaponID);
            Assert.Equal(0, owner.position.Y);
            // An attack may have moved its owner, and every weapon should start from the same
            // place.
            owner.SetPosition(new(0, 0, 3));
        }
        Assert.Empty(silent);
    }

    /// <summary>Every way of flying begins, goes on and ends, with and without somebody to aim at.</summary>
    [Fact]
    public void EveryBulletFlies()
    {
        GameLogic.SetPauseDmg(true);
        var owner = stage.Monster(0, 5, 100000);
        Weapon_weapon row = new() { BulletID = 1, ModelID = "shot", ModelScale = 1, Speed = 6, Distance = 8, DamageType = -1, Attack = 10, AliveTime = 3000, bCache = true };
        // One row object serves all the numbers added here, so setting Ballistic in the loop
        // changes it for each of them.
        foreach (int id in new[] { 1, 1019, 3007, 3036, 5051, 5063, 5065, 5092, 5107 }) LocalModelManager.Instance.Weapon_weapon.GetBeanDic().TryAdd(id, row);
        foreach (string name in Scripts.Names<BulletBase>().Where(name => name != nameof(BulletBombGrid)))       // that one needs a room
            for (int kind = 0; kind <= 3; kind++)
            {
                row.Ballistic = kind;
                GameObject o = new(name);
                o.Transform.Position = new(0, 1, 4);
                o.AddComponent<CapsuleCollider>();
                var bullet = (BulletBase)o.AddComponent(Scripts.Find<BulletBase>(name)!);
                // The object is put together by hand, so the steps a bullet needs before flying
                // are called here in their order, with the collider already attached.
                bullet.InitAwake();
                bullet.Init(owner, 1, 1);
                bullet.SetBulletAttribute(new(owner, 1));
                if (bullet is BulletBombDodge bomb) bomb.SetEndPos(default);
                bullet.SetTarget(kind == 0 ? null : stage.Hero);
                if (kind == 0) Assert.True(bullet.bInit, name);
                stage.Run(kind == 0 ? 6 : 1);
                // A bullet that has ended counts as false. Without a target it must end by itself
                // within six seconds; the other kinds get one second and are then ended by hand.
                Assert.False(kind == 0 && bullet, name + " never ends");
                if (bullet) bullet.DeInit();
                GameLogic.Release.Bullet.CacheAll();
            }
        // The other direction: each row of the Bullet table must name a class that exists.
        foreach (var bullet in LogicClientConfig.Instance.GetTable("Bullet").AllData)
            Assert.True(Scripts.Find<BulletBase>(bullet.GetString("ScriptName")) != null, $"{bullet.Key} has no script");
    }

    /// <summary>A monster's beam warns, then burns; and what leaves others behind does so also where it hits somebody.</summary>
    [Fact]
    public void BeamsBurnAndBurstsBurst()
    {
        var owner = stage.Monster(0, 5, 100000);
        owner.m_EntityData.UpdateDizzy(1);
        owner.m_HatredTarget = stage.Hero;
        // Replaces rows that may already exist, where TryAdd would keep them, so both beams work
        // with known values.
        foreach (int id in new[] { 1, 3036 })
            LocalModelManager.Instance.Weapon_weapon.GetBeanDic()[id] = new() { WeaponID = id, BulletID = 1, ModelID = "beam", ModelScale = 1, Speed = 6, Distance = 20, DamageType = -1, Attack = 10, AliveTime = 3000, bCache = true };
        Send<Bullet1025>();
        stage.Run(.4f);
        Assert.Equal(0, Lost(stage.Hero));
        stage.Run(1);
        Assert.True(Lost(stage.Hero) > 0);
        GameLogic.Release.Bullet.CacheAll();

        Send<Bullet1029>();
        int most = 0;
        for (int i = 0; i < 20; i++)
        {
            stage.Run(.05f);
            // Keeps the highest count over one second, since the shots left behind need not all be
            // in the air at the end.
            most = Math.Max(most, Flying.Length);
        }
        Assert.True(most >= 9, $"{most} fly");

        void Send<T>() where T : BulletBase, new()
        {
            GameObject o = new("shot");
            (o.Transform.Position, o.Transform.EulerAngles) = (new(0, 1, 4), new(0, 180, 0));
            o.AddComponent<SphereCollider>().Radius = .15f;
            var bullet = o.AddComponent<T>();
            bullet.InitAwake();
            bullet.Init(owner, 1, 1);
            bullet.SetBulletAttribute(new(owner, 1));
            bullet.SetTarget(null);
        }
    }
}
