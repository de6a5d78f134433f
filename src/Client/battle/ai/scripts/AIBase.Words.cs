using System;
using System.Collections.Generic;
using System.Linq;
using Jix.Util;

// The words of the scripts. Times are milliseconds; two of them are a range, drawn whenever the step starts.
public abstract partial class AIBase
{
    // ---- what a script knows

    /// <summary>The character's weapon.</summary>
    protected int W => m_Entity.m_Data.WeaponID;

    /// <summary>Its further weapons; the given one where the row has none.</summary>
    protected int O(int index, int missing) => m_Entity.m_Data.GetWeaponID(index, missing);
    protected bool IsElite => m_Entity.IsElite;
    protected static EntityBase? Hero => GameLogic.Self;
    protected static MapCreator Map => GameLogic.Release.MapCreatorCtrl;
    protected float HeroDistance => DistanceTo(Hero);
    protected float TargetDistance => DistanceTo(m_Entity.m_HatredTarget);
    float DistanceTo(EntityBase? other) => other ? Vector3.Distance(other!.position, m_Entity.position) : float.MaxValue;

    protected Vector3 Muzzle => m_Entity.m_Body.LeftBullet!.Transform.Position;

    // as conditions
    protected bool IsAlive() => m_Entity && !m_Entity.GetIsDead();
    protected bool HasTarget() => m_Entity.m_HatredTarget;

    /// <summary>Alone it gives itself up sooner: nobody likes to hunt the last one.</summary>
    protected static bool IsLast() => GameLogic.Release.Entity.GetActiveEntityCount() < 2;

    /// <summary>That many chances of a hundred, drawn whenever it is asked.</summary>
    protected static Func<bool> Chance(int percent) => () => GameLogic.Random(0, 100) < percent;

    // ---- the plan

    /// <summary>One round of the script. Steps that are null are left out.</summary>
    protected void Plan(params ReadOnlySpan<ActionBase?> steps) { foreach (var step in steps) if (step != null) AddAction(step); }

    /// <summary>The same, planned again for every round.</summary>
    protected void PlanAnew(params ReadOnlySpan<ActionBase?> steps)
    {
        bReRandom = true;
        Plan(steps);
    }

    // ---- order and choice

    protected static ActionBase Seq(params ActionBase?[] steps) => new ActionSequence(steps.OfType<ActionBase>().ToArray());
    protected static ActionBase Times(int count, Func<ActionBase> step) => new ActionSequence(Enumerable.Range(0, count).Select(_ => step()).ToArray());

    /// <summary>Side by side, until the last has ended.</summary>
    protected static ActionBase Together(IEnumerable<ActionBase> steps)
    {
        var all = new ActionParallel();
        foreach (var step in steps) all.Add(step);
        return all;
    }

    protected static ActionBase Choose(Func<bool> condition, ActionBase yes, ActionBase? no = null) => new ActionChoose(() => condition() ? yes : no);

    /// <summary>The first whose own condition holds.</summary>
    protected static ActionBase FirstOf(params ActionBase[] steps) => new ActionChoose(() => Array.Find(steps, s => s.ConditionBase == null || s.ConditionBase()));

    /// <summary>One of them by weight, drawn whenever the step starts.</summary>
    protected static ActionBase OneOf(params (int Weight, ActionBase Step)[] steps)
    {
        int all = steps.Sum(s => s.Weight);
        return new ActionChoose(() =>
        {
            int r = GameLogic.Random(0, all), i = 0;
            while (i < steps.Length - 1 && r >= steps[i].Weight) r -= steps[i++].Weight;
            return steps[i].Step;
        });
    }

    // ---- standing

    protected static ActionBase Wait(int min, int max = 0) => new ActionWaitRandom(min, max);
    protected static ActionBase Do(Action action) => new ActionDelegate { action = action };

    /// <summary>Asks for a pose.</summary>
    protected ActionBase Pose(string name) => Do(() => m_Entity.m_AniCtrl.SendEvent(name, false, true));

    /// <summary>The poses play that much faster while the step runs.</summary>
    protected ActionBase Faster(float prev, float end, ActionBase step) => new ActionWhile(() => Speed(prev, end), () => Speed(-prev, -end), step);

    void Speed(float prev, float end)
    {
        m_Entity.mAniCtrlBase?.UpdateAnimationSpeed("AttackPrev", prev);
        m_Entity.mAniCtrlBase?.UpdateAnimationSpeed("AttackEnd", end);
    }

    protected ActionBase TurnTo(Vector3 place) => new ActionRotate(m_Entity, () => Utils.getAngle(place - m_Entity.position));
    protected ActionBase TurnToHero() => new ActionRotate(m_Entity, () => Hero ? Utils.getAngle(Hero!.position - m_Entity.position) : m_Entity.eulerAngles.Y);

    // ---- attacks

    /// <summary>Turns to the target and fires that weapon.</summary>
    protected ActionBase Attack(int weapon) => new ActionAttack(this, weapon, true, false);

    /// <summary>Fires it the way the entity looks.</summary>
    protected ActionBase AttackAhead(int weapon) => new ActionAttack(this, weapon, false, false);

    /// <summary>Attacks by the weapon's own pattern, which may show its aim before.</summary>
    protected ActionBase Special(int weapon, bool turn = true) => new ActionAttack(this, weapon, turn, true);
    protected ActionBase EndAttack() => Do(RemoveAttack);

    /// <summary>Its touch deals that weapon's attack while the step runs.</summary>
    protected ActionBase WithTouch(int weapon, ActionBase step) => new ActionWhile(() => m_Entity.SprintWeaponID = weapon, () => m_Entity.SprintWeaponID = 0, step);

    /// <summary>Leaves something harmful where it dies.</summary>
    protected void LeaveArea(int effect)
    {
        if (m_Entity.PlayEffect(effect, m_Entity.position) is { } area) area.GetOrAdd<SkillAloneAttrGoodBase>().Init(m_Entity, 1, 0, 1);
    }

    protected void Die() { if (IsAlive()) m_Entity.ChangeHP(m_Entity, -m_Entity.m_EntityData.CurrentHP); }

    /// <summary>Strikes all over the room, each marked before it falls.</summary>
    protected ThunderContinueMgr.ThunderContinueReceive Thunder(int weapon, int count, float delay, float size = 1) =>
        ThunderContinueMgr.GetThunderContinue(new() { entity = m_Entity, bulletid = weapon, count = count, delay = delay, prev_scale = size });

    /// <summary>"This will hurt", for 1.4 seconds.</summary>
    protected void Warn(Vector3 place) => m_Entity.PlayEffect(10007045, place);

    /// <summary>Something falls from the sky; its place is marked until it lands.</summary>
    protected void Drop(int weapon, Vector3 place)
    {
        Warn(place);
        GameLogic.Release.Bullet.CreateSlopeBullet(m_Entity, weapon, place + Vector3.UnitY * 20, place);
    }

    /// <summary>Its shots come back from that many walls more.</summary>
    protected void Rebounds(int walls = 1) { foreach (string key in (string[])["ReboundWall", "ReboundWallMin", "ReboundWallMax"]) m_Entity.m_EntityData.ExcuteAttributes(key, walls); }

    // ---- moves

    /// <summary>Ends the step after that time, if it has not ended itself.</summary>
    protected static ActionBase For(int time, ActionBase step)
    {
        float until = 0;
        step.ConditionUpdate = () => Updater.AliveTime >= until;
        return Seq(Do(() => until = Updater.AliveTime + time / 1000f), step);
    }

    /// <summary>Straight on towards a place nearby, for that long.</summary>
    protected ActionBase Wander(int min, int max = -1) => new AIMove1002(m_Entity, min, max);

    /// <summary>A dash of five to seven steps where there is room.</summary>
    protected ActionBase Dash() => new AIMove1004(m_Entity);

    /// <summary>Straight at the target, for that long.</summary>
    protected ActionBase RunAtTarget(int min, int max) => new AIMove1006(m_Entity, min, max);

    /// <summary>Runs on for ever, from wall to wall.</summary>
    protected ActionBase Bounce() => new AIMove1007(m_Entity);

    /// <summary>Backs off, then dashes at the target.</summary>
    protected ActionBase BackAndDash() => new AIMove1009(m_Entity);

    /// <summary>The same, with shots all around.</summary>
    protected ActionBase BackAndDashFiring() => new AIMove1057(m_Entity);

    /// <summary>After the hero, around what is in the way; for ever without a time.</summary>
    protected ActionBase ChaseHero(int min = 0, int max = 0) => new AIMove1011(m_Entity, min, max);

    /// <summary>A short rush at five times its speed.</summary>
    protected ActionBase RushAtHero(int time) => new AIMove1014(m_Entity, time);

    /// <summary>One cell towards the hero.</summary>
    protected ActionBase HopToHero() => new AIMove1015(m_Entity);

    /// <summary>Towards the hero, with a new look at the way now and then.</summary>
    protected ActionBase MarchToHero(int min, int max = 0) => new AIMove1018(m_Entity, min, max);

    /// <summary>High up and down where the hero stands, into an attack.</summary>
    protected ActionBase SlamHero(int weapon) => new AIMove1019(m_Entity, weapon);

    /// <summary>To the target, until it is that near and in sight.</summary>
    protected ActionBase Approach(float near, float seconds = 1000) => new AIMove1022(m_Entity, near, seconds);

    /// <summary>Into the ground and out again that far away.</summary>
    protected ActionBase Burrow(int range) => new AIMove1026(m_Entity, range);

    /// <summary>Into the ground and out again beside the hero.</summary>
    protected ActionBase BurrowToHero(int range) => new AIMove1027(m_Entity, range);

    /// <summary>Leaps to a cell that far from the hero.</summary>
    protected ActionBase LeapToHero(int range, int weapon, int effect) => new AIMove1040(m_Entity, range, weapon, effect);

    /// <summary>Roams until the hero is in its row or column, and runs at him.</summary>
    protected ActionBase RoamAndCharge() => new AIMove1044(m_Entity);

    /// <summary>One to three cells, often the hero's way.</summary>
    protected ActionBase CellStep() => new AIMove1034(m_Entity);

    /// <summary>Flies up, follows the hero and falls on him.</summary>
    protected ActionBase FallOnHero(float height, float seconds) => new AIMove1046(m_Entity, height, seconds);

    /// <summary>Up, down near by, and an attack.</summary>
    protected ActionBase LeapAndAttack() => new AIMove1013(m_Entity);

    /// <summary>To the far side of the room.</summary>
    protected ActionBase Flee() => new AIMove1016(m_Entity);

    /// <summary>Over stones and water to a cell that far away.</summary>
    protected ActionBase HopAside(int range) => new AIMove1024(m_Entity, range);

    /// <summary>Vanishes when the hero is farther than that, and comes out that many cells from him.</summary>
    protected ActionBase VanishToHero(float near, int range) => new AIMove1033(m_Entity, near, range);

    /// <summary>Three fires anywhere.</summary>
    protected ActionBase RainFire() => new AIMove1037(m_Entity);

    /// <summary>Flies to a place near by.</summary>
    protected ActionBase FlyOn(int range) => new AIMove1052(m_Entity, range);

    /// <summary>Along its row or column, into a cross of shots.</summary>
    protected ActionBase GlideAndCross(int min, int max) => new AIMove1053(m_Entity, min, max);

    /// <summary>To a place farther from the hero.</summary>
    protected ActionBase StepAway(int min, int max = -1) => new AIMove2000(m_Entity, min, max);
}

public static class AISteps
{
    /// <summary>The step runs only when the condition holds as it starts.</summary>
    public static ActionBasic.ActionBase If(this ActionBasic.ActionBase step, Func<bool> condition)
    {
        step.ConditionBase = condition;
        return step;
    }
}
