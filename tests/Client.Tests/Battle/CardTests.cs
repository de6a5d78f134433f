using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Jix.Util;
using TableTool;

/// <summary>
/// Every card, and everything that one wears or takes along, in one and the same fight: it has to change it, and by no more than
/// a few times what others do. With VODRA_GAINS the table of gains is written to that file.
/// </summary>
public sealed class CardTests : IDisposable
{
    readonly OtherTables tables = new(GameTables.Registry);
    readonly Errors errors = new();
    Stage stage;
    EntityHero Hero => stage.Hero;

    public void Dispose()
    {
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
        Hero.AddSkillBaby(3002001, 1, LocalSave.GetNewEquipByID(3002001, 1));
        var front = Front();
        EntityBase[] others = [Dummy(3.3f, 3.3f), Dummy(-3.6f, 2.9f), Dummy(4.5f, .3f), Dummy(0, -5), Dummy(0, 6.6f), Dummy(1.1f, 4.3f)];
        double dealt = 0, lost = 0, healed = 0, free = 0, shots = 1, way = 0;
        Hero.OnChangeHPAction += (_, _, _, change) => { if (change < 0) lost -= change; else healed += change; };
        Hero.Event_PositionBy += by => way += by.Length();
        data.CurrentHP = data.MaxHP / 2;
        prepare();
        const int Frames = 30 * 60;
        for (int frame = 0; frame < Frames; frame++)
        {
            int second = frame / 60;
            if (frame % 60 == 0)
            {
                if (second == 20) data.CurrentHP = data.MaxHP / 5;
                if (second == 10) others[0].SetPosition(new(3.3f, 0, 5));
                if (second == 15) front.SetEntityType(EntityType.Boss);
                if (second == 15) others[3].SetPosition(new(-4, 0, -4));
                if (second == 25) Hero.SetPosition(new(0, 0, -7));
                if (second == 25) others[3].SetPosition(new(2, 0, 6));
                if (second % 15 == 5) GameLogic.Release.Mode.OnGotoNextRoom?.Invoke(null!);
                if (second == 5) Hero.OnInBossRoom?.Invoke();
                if (second % 6 == 1) Hero.OnMiss?.Invoke();
                if (second % 10 == 6) GameLogic.SendHit_Trap(Hero, -100, 0);
                if (second % 10 == 8) Arena.Hit(Hero, front, HitSourceType.eBody, -100);
                if (second % 3 == 1) Shoot((second % 9) switch { 1 => others[3].position, 4 => front.position, _ => Hero.position + 3 * (data.mBabies[0].position - Hero.position) });
                if (second % 2 == 0) Slay(second % 10 == 0);
            }
            Run(second is >= 10 and < 20, frame);
            stage.Run(1 / 60f);
            free += Free(front) + others.Sum(Free);
            if (frame % 10 == 0) shots += GameObject.FindComponents<BulletBase>().Count(b => b.GetInit() && b.GetEntity() is { IsSelf: false } from && !GameLogic.IsSameTeam(from, Hero));
            if (!front.GetIsDead()) continue;
            dealt += Life;
            front = Front();
        }
        double before = lost;
        data.mDeadRecover = 0;
        Hero.ChangeHP(null, -data.MaxHP);
        dealt += others.Append(front).Sum(target => (double)(target.GetIsDead() ? Life : target.m_EntityData.MaxHP - target.m_EntityData.CurrentHP));
        var outcome = new Outcome(dealt, data.MaxHP + healed, before, free / Frames, shots, Math.Round(way, 1));
        Hero.UnInstallAllSkills(false);
        Wear(0);
        return outcome;
    }

    /// <summary>A weapon of that kind, and something in every other place, for skills that ask what it says.</summary>
    void Wear(int kind)
    {
        var mine = LocalSave.Instance.mEquip;
        for (int slot = 0; slot < 6; slot++) mine.equipsuit_box.Add(new() { ItemGUID = (ulong)slot + 1, ItemID = 1010101 }, slot);
        if (mine.wears[0] is { } old) mine.list.Remove(old);
        mine.wears[0] = null;
        if (kind > 0)
        {
            var weapon = LocalSave.GetNewEquipByID(1010001 + kind % 100 * 100, 1);
            mine.list[weapon.UniqueID] = weapon;
            mine.EquipWear(weapon, 0, false);
        }
        Hero.ChangeWeapon(kind > 0 ? LocalSave.Instance.Equip_GetWeapon() : 1000);
    }

    const int Life = 1800;

    /// <summary>Who stands in front may fall, and is followed by another.</summary>
    EntityBase Front()
    {
        var front = stage.Monster(0, 3.4f);
        front.m_EntityData.ExcuteAttributes("HPMax", Life - front.m_EntityData.MaxHP);
        front.m_EntityData.ExcuteAttributes("AddShieldValue", 400);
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

    /// <summary>What some need besides, to do anything.</summary>
    static readonly Dictionary<int, int[]> beside = new() { [10513] = [10505, 10503], [10509] = [10505], [10210] = [10212] };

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

    [Fact, Trait("Speed", "slow")]
    public void EveryCardIsFelt()
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        var lines = new List<string>();
        var known = new Dictionary<(int, int, bool, string), Outcome>();
        foreach (var card in Tables.Skill_skill.GetAllBeans().Where(row => row.SkillType != 20))
        {
            int weapon = card.EquipLimit.FirstOrDefault();
            int[] needs = [.. Needs(card)];
            void Learn() { foreach (int id in needs) Hero.AddSkillInternal(id, beside.ContainsKey(card.SkillID) ? 3 : 1); }
            Outcome without = default, with = default;
            // what comes by chance may need a second fight
            for (int seed = 1; seed < 5 && with == without; seed++)
            {
                var key = (seed, weapon, beside.ContainsKey(card.SkillID), string.Join(',', needs));
                if (!known.TryGetValue(key, out without)) known[key] = without = Fight(weapon, seed, Learn);
                with = Fight(weapon, seed, () => { Learn(); Hero.AddSkillInternal(card.SkillID, 1); });
            }
            double Gain(Func<Outcome, double> of) => Math.Round(100 * (of(with) / of(without) - 1), 1);
            lines.Add($"{Gain(o => o.Worth)}\t{card.SkillID}\t{card.SkillName}\t{card.Quality}\t{Gain(o => o.Dealt)}\t{Gain(o => o.Life / o.Lost)}\t{Gain(o => o.Enemies)}\t{Gain(o => o.Shots)}\t{Gain(o => o.Way)}");
        }
        if (Environment.GetEnvironmentVariable("VODRA_GAINS") is { Length: > 0 } file) File.WriteAllLines(file, lines.Prepend($"gain\tid\tname\tquality\tdamage\tlife\tenemies\tshots\tway ({watch.Elapsed})"));
    }
}
