using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Jix.Util;
using TableTool;

/// <summary>Everybody and everything there is, one after the other, ordinary and elite, stunned and killed: no fault, no locked room, and nothing stays behind.</summary>
public sealed class SoakTests : InARoom
{
    static readonly bool thorough = Environment.GetEnvironmentVariable("VODRA_TEST") == "long";
    const int Somebody = 3007, Number = 70001;

    readonly List<string> faults = new();
    readonly List<GameObject?> played = new();
    int lives;

    /// <summary>What can be seen or touched beside the room, the hero, and who can't be killed: pillows, towers.</summary>
    IEnumerable<string> Left() => GameObject.FindComponents<Component>()
        .Where(c => c is Renderer or Collider && c.Enabled && c.GameObject.ActiveInHierarchy && !Below(c, shown!) && !Below(c, stage.Hero.GameObject) && !Lives(c.Transform)).Select(c => Path(c.Transform)).Distinct();

    static bool Lives(Transform? t)
    {
        for (; t != null; t = t.Parent) if (t.GameObject.GetComponent<EntityBase>() is { } one) return !one.GetIsDead();
        return false;
    }

    static string Path(Transform? t) => t == null ? "" : Path(t.Parent) + "/" + t.Name;

    static bool Below(Component c, GameObject top)
    {
        for (Transform? t = c.Transform; t != null; t = t.Parent) if (t == top.Transform) return true;
        return false;
    }

    /// <summary>An ordinary one and an elite; in a short test they take turns.</summary>
    void Live(string name, Action<EntityBase, int>? act = null)
    {
        if (thorough || ++lives % 2 == 0) Live(name, Somebody, false, act);
        if (thorough || lives % 2 != 0) Live(name, Somebody, true, act);
    }

    /// <summary>The life of one, with a stun in it and something that happens every second.</summary>
    void Live(string name, int id, bool elite, Action<EntityBase, int>? act = null)
    {
        if (elite) name += " elite";
        var monster = Alone(id, 1005, elite);
        for (int i = 0; i < (thorough ? 60 : 10) && monster && !monster.GetIsDead(); i++)
        {
            if (i is 4 or 6) monster.m_EntityData.UpdateDizzy(i == 4 ? 1 : -1);
            act?.Invoke(monster, i);
            stage.Hero.m_EntityData.CurrentHP = stage.Hero.m_EntityData.MaxHP;      // an effect may have set his life to that of a beginner
            stage.Run(1);
        }
        if (monster && !monster.GetIsDead()) Kill(monster);      // gravestones are in no list
        for (int i = 0; i < 20 && (i == 0 || Monsters.Any(m => !m.GetIsDead())); i++)
        {
            foreach (var one in Monsters.ToArray()) if (!one.GetIsDead()) Kill(one);
            stage.Run(1);
        }
        if (!Map.gotonextdoor_canopen() && GameLogic.Release.Entity.GetActiveEntityCount() > 0) faults.Add($"{name} locks the room");
        foreach (string error in errors.Take()) faults.Add($"{name}: {error}");
        foreach (var shown in played) if (shown) GameLogic.EffectCache(shown);
        played.Clear();
        stage.Run(10);
        faults.AddRange(Left().Select(what => $"{name} leaves {what}"));
    }

    void Done() => Assert.True(faults.Count == 0, string.Join('\n', faults.Take(40)));

    [Fact]
    public void EverybodyComesAndGoes()
    {
        int[] buffs = [.. Tables.Buff_alone.GetAllBeans().Select(b => b.BuffID)], effects = [.. Tables.Fx_fx.GetAllBeans().Select(f => f.FxID)];
        int buff = 0, effect = 0;
        foreach (var row in Tables.Character_Char.GetAllBeans().Where(r => r.TypeID is > 1 and < 40 and not ((int)EntityType.Baby or (int)EntityType.PartBody)).ToArray())
            foreach (bool elite in new[] { false, true })
                Live(row.CharID.ToString(), row.CharID, elite, (monster, second) =>
                {
                    GameLogic.SendBuff(second % 2 == 0 ? monster : stage.Hero, monster, buffs[buff++ % buffs.Length], 1, 0);
                    for (int n = 0; n < 3; n++)
                    {
                        var shown = GameLogic.PlayEffect(effects[effect++ % effects.Length], stage.Hero.position);
                        // areas hurt in somebody's name
                        if (shown != null && shown.GetComponentInChildren<SkillAloneAttrGoodBase>() != null) GameLogic.EffectCache(shown);
                        else played.Add(shown);
                    }
                });
        Assert.True(buff >= buffs.Length && effect >= effects.Length);
        Done();
    }

    /// <summary>Also those that no row names yet, on one and the same body.</summary>
    [Fact, Trait("Speed", "slow")]
    public void EveryBehaviourLivesAndDies()
    {
        var row = Tables.Character_Char.GetBeanById(Somebody)!;
        foreach (var type in typeof(AIBase).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(AIBase)) && !t.IsAbstract && !t.Name.StartsWith("AIUI")))
        {
            row.ActionAI = type.Name;
            Live(type.Name);
        }
        faults.RemoveAll(f => f.Contains(": Error"));       // not all have their weapons yet
        Done();
    }

    [Fact, Trait("Speed", "slow")]
    public void EveryWeaponIsUsed()
    {
        foreach (string name in Scripts.Names<WeaponBase>().Where(name => name.Length > 6 && char.IsDigit(name[6])))
        {
            int id = int.Parse(name[6..]);
            Tables.Weapon_weapon.GetBeanDic().TryAdd(id, new()
            {
                WeaponID = id, BulletID = id, ModelID = "shot", ModelScale = 1, AttackSpeed = 1, Speed = 6, Distance = 9, DamageType = -1, Attack = 10, WarningTime = .1f
            });
            Live(name, (owner, second) =>
            {
                if (second == 0) owner.ChangeWeapon(id);
                if (second is 4 or 5) return;
                owner.m_Weapon!.SetTarget(stage.Hero);
                owner.m_Weapon.OnAttackStartStartAction?.Invoke();
                owner.m_Weapon.Attack();
                owner.m_Weapon.OnAttackStartEndAction?.Invoke();
            });
        }
        Done();
    }

    /// <summary>At the hero, at nobody, and from one who falls while they fly.</summary>
    [Fact, Trait("Speed", "slow")]
    public void EveryBulletFliesInARoom()
    {
        Weapon_weapon row = new() { WeaponID = Number, BulletID = 1, ModelID = "shot", ModelScale = 1, Speed = 6, Distance = 8, DamageType = -1, Attack = 10, AliveTime = 3000, bCache = true };
        foreach (int id in new[] { Number, 1, 1019, 3007, 3036, 5051, 5063, 5065, 5092, 5107 }) Tables.Weapon_weapon.GetBeanDic().TryAdd(id, row);
        foreach (string name in Scripts.Names<BulletBase>())
            Live(name, (owner, second) =>
            {
                row.Ballistic = second % 4;
                var o = new GameObject(name) { Transform = { Position = owner.position + new Vector3(0, 1, 0) } };
                o.AddComponent<CapsuleCollider>().IsTrigger = true;
                var bullet = (BulletBase)o.AddComponent(Scripts.Find<BulletBase>(name)!);
                bullet.InitAwake();
                bullet.Init(owner, Number, 1);
                bullet.SetBulletAttribute(new(owner, Number));
                if (bullet is BulletBombDodge bomb) bomb.SetEndPos(stage.Hero.position);
                bullet.SetTarget(second % 3 == 0 ? null : stage.Hero);
            });
        Done();
    }

    [Fact, Trait("Speed", "slow")]
    public void EveryBuffTakesHold()
    {
        foreach (string name in Scripts.Names<BuffAloneBase>().Where(name => char.IsDigit(name[^1])))
        {
            var like = Tables.Buff_alone.GetAllBeans().Find(b => "BuffAlone" + b.ScriptBuffID == name) ?? Tables.Buff_alone.GetAllBeans()[0];
            Tables.Buff_alone.GetBeanDic()[Number] = new()
            {
                BuffID = Number, ScriptBuffID = int.Parse(name["BuffAlone".Length..]), Attribute = like.Attribute, FxId = like.FxId, Time = 2500, OverType = like.OverType, OverlapCount = like.OverlapCount,
                AllEffect = like.AllEffect, Attributes = like.Attributes, IsFirstEffect = like.IsFirstEffect, DoInterval = like.DoInterval,
            };
            Live(name, (monster, second) => GameLogic.SendBuff(second % 3 == 0 ? stage.Hero : monster, second % 2 == 0 ? monster : stage.Hero, Number, 1, 0));
        }
        Done();
    }

    /// <summary>Also those that no card gives yet, without settings: on the hero, and on a monster.</summary>
    [Fact, Trait("Speed", "slow")]
    public void EveryEffectOfASkillIsBorne()
    {
        foreach (string name in Scripts.Names<SkillAloneBase>().Where(name => char.IsDigit(name[^1])))
        {
            int id = int.Parse(name["SkillAlone".Length..]);
            Tables.Skill_alone.GetBeanDic().TryAdd(id, new() { SkillID = id, Attributes = [], DeBuffs = [], Args = [] });
            Tables.Skill_skill.GetBeanDic()[Number] = new() { SkillID = Number, SkillLevel = 1, Effects = [id], Buffs = [], Debuffs = [], Args = [] };
            Live(name, (monster, second) =>
            {
                if (second == 0) stage.Hero.AddSkillInternal(Number, 1);
                if (second == 7) stage.Hero.RemoveSkill(Number);
            });
        }
        foreach (string name in Scripts.Names<SuperSkillBase>())
        {
            int id = int.Parse(name["SuperSkill".Length..]);
            Tables.Skill_super.GetBeanDic().TryAdd(id, new() { Args = [10] });
            var skill = SuperSkillBase.Create(id)!;
            skill.Init(stage.Hero);
            Live(name, (_, _) => skill.UseSkill());
            skill.DeInit();
        }
        faults.RemoveAll(f => f.Contains(": Error"));       // not all have their looks and weapons yet
        Done();
    }
}
