using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Jix.Util;
using TableTool;

/// <summary>
/// Every card, and everything that one wears or takes along, in one and the same fight: it has to change it, and a card by no more
/// than five times what the middle one does. VODRA_GAINS names a file for the table of gains.
/// </summary>
public sealed class CardTests : IDisposable
{
    readonly OtherTables tables = new(GameTables.Registry);
    readonly Errors errors = new();
    Stage stage;
    /// <summary>The frame of the double tap.</summary>
    int tap;
    EntityHero Hero => stage.Hero;

    public void Dispose()
    {
        // the next test's hero wears nothing of this
        var mine = LocalSave.Instance.mEquip;
        for (int slot = 0; slot < 6; slot++) mine.equipsuit_box.Update(slot, new());
        mine.Init_equiplist();
        Host.Reset();
        tables.Dispose();
        errors.Dispose();
    }

    static LocalModelManager Tables => LocalModelManager.Instance;

    /// <summary>What a fight came to: damage dealt; life that was had, and lost; how free the enemies were to act, and how long their shots took; how far he ran.</summary>
    record struct Outcome(double Dealt, double Life, double Lost, double Enemies, double Shots, double Way)
    {
        /// <summary>Damage and life count alike; an enemy or a shot at half its pace does two thirds of the harm.</summary>
        public readonly double Worth => Dealt * Life / Lost * Math.Sqrt(Shots / Enemies);
    }

    /// <summary>Thirty seconds: he stands, then runs, then stands with little life left, and at last far away. The slain, hits, dodges and doors come by the clock, not by luck.</summary>
    Outcome Fight(int weapon, int seed, Action prepare)
    {
        stage = new();
        Rng.Seed(seed);
        GameLogic.nRandom.setSeed(seed);
        Wear(weapon);
        Hero.SetAbsorb(false);
        var data = Hero.m_EntityData;
        data.ExcuteAttributes("HPMax + 9400");
        data.ExcuteAttributes("CritDefRate% + 100");
        data.ExcuteAttributes("HPDrop% - 100");
        Hero.AddSkillBaby(3002001, 1, LocalSave.GetNewEquipByID(3002001, 1)!);
        double dealt = 0, lost = 0, healed = 0, free = 0, shots = 1, way = 0;
        // with what the last hit had too much; a blow that kills at once counts as the life that was left
        EntityBase Next()
        {
            var next = Front();
            next.OnHitted += (_, hp, _) => dealt += hp <= -Life ? Math.Max(next.m_EntityData.CurrentHP, data.GetAttackBase()) : -hp;
            return next;
        }
        var front = Next();
        EntityBase[] others = [Dummy(3.3f, 3.3f), Dummy(-3.6f, 2.9f), Dummy(4.5f, .3f), Dummy(0, -5), Dummy(0, 6.6f), Dummy(1.1f, 4.3f)];
        Hero.OnChangeHPAction += (_, _, _, change) => { if (change < 0) lost -= change; else healed += change; };
        Hero.Event_PositionBy += by => way += by.Length();
        data.CurrentHP = data.MaxHP / 2;
        data.attribute.RebornCount.InitValueCount(0);       // one that was used in an earlier fight is owed
        prepare();
        int frames = 30 * 60 + 13 * seed;       // a shot that is just too late comes in time in another one
        for (int frame = 0; frame < frames; frame++)
        {
            int second = frame / 60;
            if (frame == tap) ScrollCircle.OnDoubleClick?.Invoke();
            if (frame % 60 == 0)
            {
                if (second == 20) data.CurrentHP = data.MaxHP / 5;
                if (second == 20) others[3].SetPosition(new(-1.2f, 0, -2));
                if (second == 10) others[0].SetPosition(new(3.3f, 0, 5));
                if (second >= 5) front.SetEntityType(EntityType.Boss);
                if (second == 15) others[3].SetPosition(new(-4, 0, -4));
                if (second == 25) Hero.SetPosition(new(0, 0, -7));
                if (second == 25) others[3].SetPosition(new(2, 0, 6));
                if (second % 15 == 9) GameLogic.Release.Mode.OnGotoNextRoom?.Invoke(null!);
                if (second == 5) Hero.OnInBossRoom?.Invoke();
                if (second % 6 == 1) Hero.OnMiss?.Invoke();
                if (second % 10 == 6) GameLogic.SendHit_Trap(Hero, -100, 0);
                if (second % 10 == 8) Arena.Hit(Hero, front, HitSourceType.eBody, -100);
                if (second % 3 == 1) Shoot((second % 9) switch { 1 => others[3].position, 4 => front.position, _ => Hero.position + 3 * (data.mBabies[0].position - Hero.position) });
                if (second % 2 == 0) Slay(second % 20 == 0);
            }
            Run(second is >= 10 and < 20, frame);
            stage.Run(1 / 60f);
            free += Free(front) + others.Sum(Free);
            if (frame % 30 == 0) shots += GameObject.FindComponents<BulletBase>().Count(b => b.GetInit() && b.GetEntity() is { IsSelf: false } from && !GameLogic.IsSameTeam(from, Hero));
            if (front.GetIsDead()) front = Next();
        }
        double before = lost;
        data.mDeadRecover = 0;
        Hero.ChangeHP(null, -data.MaxHP);
        dealt += others.Sum(target => (double)(target.GetIsDead() ? Life : target.m_EntityData.MaxHP - target.m_EntityData.CurrentHP));
        var outcome = new Outcome(dealt, data.MaxHP + healed, before, free / frames, shots, Math.Round(way, 1));
        Hero.UnInstallAllSkills(false);
        Hero.DeInitSuperSkill();
        Wear(0);
        return outcome;
    }

    /// <summary>A weapon of that kind, and something in every other place, for skills that ask what it says.</summary>
    void Wear(int kind)
    {
        var mine = LocalSave.Instance.mEquip;
        for (int slot = 1; slot < 6; slot++) mine.equipsuit_box.Update(slot, new() { ItemGUID = (ulong)slot + 1, ItemID = 1020101 });
        mine.equipsuit_box.Update(0, kind > 0 ? new() { ItemGUID = 1, ItemID = (uint)(1010001 + kind % 100 * 100) } : new());
        mine.Init_equiplist();
        Hero.ChangeWeapon(kind > 0 ? LocalSave.Instance.Equip_GetWeapon() : 1000);
    }

    const int Life = 1800, Left = Life / 3;

    /// <summary>Who stands in front may fall, and is followed by another.</summary>
    EntityBase Front()
    {
        var front = stage.Monster(0, 3.4f);
        front.m_EntityData.ExcuteAttributes("HPMax", Life - front.m_EntityData.MaxHP);
        front.m_EntityData.ExcuteAttributes("AddShieldValue", 200);
        front.m_EntityData.CurrentHP = Left;
        front.m_EntityData.UpdateDizzy(1);        // stands still
        return front;
    }

    EntityBase Dummy(float x, float z)
    {
        var monster = stage.Monster(x, z);
        monster.m_EntityData.ExcuteAttributes("HPMax + 1000000");
        monster.m_EntityData.UpdateDizzy(1);
        return monster;
    }

    static double Free(EntityBase enemy)
    {
        var data = enemy.m_EntityData;
        return data.DizzyCount > 1 ? 0 : Math.Max(0.1, 1 + data.attribute.MoveSpeed.ValuePercent / 1e4) * Math.Max(0.1, 1 + data.attribute.AttackSpeed.Value);
    }

    /// <summary>One falls by the hero's hand, among the others or alone.</summary>
    void Slay(bool among)
    {
        var victim = stage.Monster(among ? -.6f : -4, among ? 3.5f : -4, 50);
        victim.m_EntityData.UpdateDizzy(1);
        stage.Run(1 / 60f);
        victim.ChangeHP(Hero, -victim.m_EntityData.CurrentHP);
    }

    void Shoot(Vector3 place)
    {
        var sender = GameLogic.Release.Entity.GetEntities().First(e => !e.GetIsDead());
        GameLogic.Release.Bullet.CreateBullet(sender, 1000, place with { Y = 1 }, Utils.getAngle(Hero.position - place), bullet => bullet.mBulletTransmit.SetAttack(100));
    }

    void Run(bool runs, int frame)
    {
        if (!runs)
        {
            if (Hero.m_MoveCtrl.GetMoving()) Hero.m_MoveCtrl.OnMoveEnd(new() { name = "MoveJoy" });
            return;
        }
        var joy = new JoyData { name = "MoveJoy", direction = Vector3.UnitX * (frame % 150 < 75 ? 1 : -1), length = 60, action = "Run" };
        Hero.m_MoveCtrl.AIMoveStart(joy);
        Hero.m_MoveCtrl.AIMoving(joy);
    }

    /// <summary>What some need besides, to do anything: cards that they build on without asking for them.</summary>
    static readonly Dictionary<int, int[]> beside = new()
    {
        [10513] = [10505, 10503], [10509] = [10505], [10210] = [10212],
        [10205010] = [10511], [10403010] = [10318], [10405010] = [10213], [10505010] = [10301], [10506010] = [10607], [10507010] = [10310],
        [10508010] = [10111, 10113], [10603010] = [10111], [10604010] = [10201], [10606010] = [10607, 1000611],
        [30020061] = [10111], [30020063] = [10111], [30020101] = [10201], [30020103] = [10201], [30020121] = [10511], [30020123] = [10511],
        [30020151] = [10203], [30020212] = [10203], [30020191] = [10607, 1000611], [30020193] = [10607, 1000611],
    };

    /// <summary>What acts where this fight does not look.</summary>
    static readonly Dictionary<string, int[]> elsewhere = new()
    {
        ["hearts"] = [10205, 30020022],
        ["gold, experience, keys and what lasts for rooms"] = [1002001, 20721, 30020131, 30020132, 30020141, 30020142, 9114, 9115, 9118, 9119],
        ["where he can stand"] = [10900, 10402010, 30020171, 9000201, 1012],
        ["a sound, a look"] = [10608010, 1100012],
        ["how much a weapon holds"] = [10102010, 10106010],
        ["learned by others than the hero"] = [30020226],
        ["told by the window that offers it"] = [1100001],
    };

    /// <summary>Nobody is hit as often in a room, in the middle of as many.</summary>
    static readonly int[] overrated = [10314, 10712];

    static IEnumerable<int> Needs(Skill_skill card)
    {
        foreach (int more in beside.GetValueOrDefault(card.SkillID, [])) yield return more;
        if (card.EquipLimit.FirstOrDefault() == 102) yield return 10102010;
        foreach (int before in card.PrevSkills.Concat(card.PrevSkills2.Take(1)).Concat(card.PrevSkills3.Take(1)))
        {
            foreach (int first in Needs(Tables.Skill_skill.GetBeanById(before))) yield return first;
            yield return before;
        }
    }

    readonly Dictionary<(int, int, bool, string), Outcome> known = [];

    /// <summary>The same fight without it and with it. What comes by chance may need another one.</summary>
    (Outcome Without, Outcome With) Try(Skill_skill card)
    {
        int weapon = card.EquipLimit.FirstOrDefault(limit => limit > 0);
        int[] needs = [.. Needs(card)];
        bool asked = beside.ContainsKey(card.SkillID), worn = card.SkillType == 0;      // on him before he learns anything
        void Learn() { foreach (int id in needs) Hero.AddSkillInternal(id, asked ? 3 : 1); }
        Outcome without = default, with = default;
        for (int seed = 1; seed < 12 && with == without; seed++)
        {
            var key = (seed, weapon, asked, string.Join(',', needs));
            if (!known.TryGetValue(key, out without)) known[key] = without = Fight(weapon, seed, Learn);
            with = Fight(weapon, seed, () =>
            {
                if (worn) Hero.AddSkillOverLying(card.SkillID, 1);
                Learn();
                if (!worn) Hero.AddSkillInternal(card.SkillID, 1);
            });
        }
        return (without, with);
    }

    [Fact, Trait("Speed", "slow")]
    public void EveryCardIsFelt()
    {
        Fight(0, 1, () => { });     // from the second one on he comes in what he wears
        var table = new List<string>();
        var cards = new List<(Skill_skill Row, double Gain)>();
        var dead = new List<string>();
        void Tell(int id, string name, int quality, Outcome without, Outcome with)
        {
            double Gain(Func<Outcome, double> of) => Math.Round(100 * (of(with) / of(without) - 1), 1);
            table.Add($"{id}\t{name}\t{quality}\t{Gain(o => o.Worth)}\t{Gain(o => o.Dealt)}\t{Gain(o => o.Life / o.Lost)}\t{Gain(o => o.Enemies)}\t{Gain(o => o.Shots)}\t{Gain(o => o.Way)}");
            if (with == without && !elsewhere.Values.Any(ids => ids.Contains(id))) dead.Add($"{id} {name}");
        }
        foreach (var row in Tables.Skill_skill.GetAllBeans().Where(row => row.SkillType != 20))      // marks of elites
        {
            var (without, with) = Try(row);
            Tell(row.SkillID, row.SkillName, row.Quality, without, with);
            if (row.SkillType is > 0 and < 7) cards.Add((row, with.Worth / without.Worth - 1));
        }
        foreach (var row in Tables.Skill_super.GetAllBeans())
        {
            // standing, else on the run
            Outcome without = Fight(0, 1, () => { }), with = without;
            for (tap = 125; tap < 610 && with == without; tap += 480) with = Fight(0, 1, () => Hero.InitSuperSkill(row.SkillID));
            Tell(row.SkillID, "a double tap", 0, without, with);
        }
        if (Environment.GetEnvironmentVariable("VODRA_GAINS") is { Length: > 0 } file) File.WriteAllLines(file, table.Prepend("id\tname\tquality\tgain\tdamage\tlife\tenemies\tshots\tway"));

        Assert.True(dead.Count == 0, "these change nothing: " + string.Join(", ", dead));
        double middle = cards.Select(card => card.Gain).Order().ElementAt(cards.Count / 2);
        Assert.Equal("", string.Join(", ", cards.Where(card => card.Gain > 5 * middle && !overrated.Contains(card.Row.SkillID)).Select(card => $"{card.Row.SkillName} {card.Gain:P0} of {middle:P0}")));
    }
}
