using System;
using System.Collections.Generic;
using System.Linq;
using Jix.Util;
using TableTool;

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
    float DistanceTo(EntityBase? other) => other ? Vector3.Distance(other.position, m_Entity.position) : float.MaxValue;

    protected Vector3 Muzzle => m_Entity.m_Body.LeftBullet!.Transform.Position;

    // as conditions
    protected bool IsAlive() => m_Entity && !m_Entity.GetIsDead();
    protected bool HasTarget() => m_Entity.m_HatredTarget;

    /// <summary>Alone it gives itself up sooner: nobody likes to hunt the last one.</summary>
    protected static bool IsLast() => GameLogic.Release.Entity.GetActiveEntityCount() < 2;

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

    /// <summary>Ends the step after that time, if it has not ended itself.</summary>
    protected static ActionBase For(int time, ActionBase step)
    {
        float until = 0;
        step.ConditionUpdate = () => Updater.AliveTime >= until;
        return Seq(Do(() => until = Updater.AliveTime + time / 1000f), step);
    }

    /// <summary>As long as it walks something happens, near the hero or towards him.</summary>
    protected static ActionBase Meanwhile(ActionBase walk, Action step) => new ActionMeanwhile(walk, .8f, () => { if (Hero) step(); });
    /// <summary>The same, but every third at his feet: nobody is safe who stands still.</summary>
    protected Vector3 AroundHero() => ++strikes % 3 == 0 ? Hero!.position : BesideHero();
    int strikes;
    protected static Vector3 BesideHero() => Hero!.position + Utils.GetDirection(GameLogic.Random(0f, 360f)) * 1.6f;

    // ---- standing

    protected static ActionBase Wait(int min, int max = 0) => new ActionWaitRandom(min, max);
    protected static ActionBase Do(Action action) => new ActionDelegate { action = action };

    /// <summary>Out of breath after something great: it sways for a moment, and one may come close.</summary>
    protected ActionBase Breathe(int time) => Seq(Pose("Dizzy"), Wait(time), Pose("Idle"));

    /// <summary>Asks for a pose.</summary>
    protected ActionBase Pose(string name) => Do(() => m_Entity.m_AniCtrl.SendEvent(name, false, true));

    /// <summary>A word over its head.</summary>
    protected void Say(string words) => GameLogic.CreateHPChanger(null, m_Entity, new() { type = HitType.Text, Text = words });

    /// <summary>Something great comes, and it tells whom.</summary>
    protected ActionBase Shout() => Seq(TurnToHero(), Pose("Call"));

    /// <summary>The poses play that much faster while the step runs.</summary>
    protected ActionBase Faster(float prev, float end, ActionBase step) => new ActionWhile(() => Speed(prev, end), () => Speed(-prev, -end), step);

    void Speed(float prev, float end)
    {
        m_Entity.mAniCtrlBase?.UpdateAnimationSpeed("AttackPrev", prev);
        m_Entity.mAniCtrlBase?.UpdateAnimationSpeed("AttackEnd", end);
    }

    protected ActionBase TurnTo(Vector3 place) => new ActionRotate(m_Entity, () => Utils.getAngle(place - m_Entity.position));
    protected ActionBase Turn(float degrees) => new ActionRotate(m_Entity, () => m_Entity.eulerAngles.Y + degrees);
    protected ActionBase TurnToHero() => new ActionRotate(m_Entity, () => Hero ? Utils.getAngle(Hero.position - m_Entity.position) : m_Entity.eulerAngles.Y);

    /// <summary>Something is about to leave it.</summary>
    protected ActionBase Glow() => Seq(Do(() => m_Entity.PlayEffect(ConstString.Effect.Ready)), Wait(500));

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

    /// <summary>Strikes all over the room, each marked before it falls, in place of those still to come.</summary>
    protected void Thunder(int weapon, int count, float delay, float size = 1)
    {
        thunder?.Deinit();
        thunder = ThunderContinueMgr.GetThunderContinue(new() { entity = m_Entity, bulletid = weapon, count = count, delay = delay, prev_scale = size });
    }

    // from any place on the floor, without the weapon in the hand
    static Vector3 Above(Vector3 place) => place + Vector3.UnitY * .5f;
    protected static float ToHero(Vector3 place) => Utils.getAngle(Hero!.position - place);
    /// <summary>Where a ring begins that leaves nobody a gap to stand in.</summary>
    protected float AtHero(Vector3 from) => Hero ? ToHero(from) : 0;
    protected void ShootFrom(Vector3 place, int weapon, float heading) => m_Entity.Shoot(weapon, Above(place), heading);
    protected void ShootAtHero(int weapon, float aside = 0) => ShootFrom(m_Entity.position, weapon, ToHero(m_Entity.position) + aside);
    protected void RingFrom(Vector3 place, int weapon, int count, float start = 0) => m_Entity.Ring(weapon, Above(place), count, start);

    /// <summary>The same from something that lies there: for half a second it swells, and the floor shows the ways.</summary>
    protected void BurstFrom(Vector3 place, int weapon, int count, float start = 0)
    {
        const int Swells = 3500100;
        const float Sign = .5f;
        if (m_Entity.PlayEffect(Swells, place) is { } sign)
        {
            sign.Transform.EulerAngles = new(0, start, 0);
            var ways = sign.GetComponent<Effects.Swelling>()!;
            var shot = LocalModelManager.Instance.Weapon_weapon.GetBeanById(weapon)!;
            (ways.Count, ways.Length, ways.Speed) = (count, shot.Distance + 1, shot.Speed);      // they begin a step out
        }
        mSeqPool.Get().Wait(Sign).Call(() => RingFrom(place, weapon, count, start));
    }

    /// <summary>They fan out, and bend to the hero and to both sides of him, that far apart. Their flight is one that turns.</summary>
    protected void SwarmFrom(Vector3 place, int weapon, int count, float apart)
    {
        float to = ToHero(place);
        for (int i = 0; i < count; i++)
        {
            float side = i - (count - 1) / 2f, turn = 35 * side;
            var end = Hero!.position + Utils.GetDirection(to + 90) * apart * side;
            GameLogic.Release.Bullet.CreateBullet(m_Entity, weapon, Above(place), to + turn, shot => (shot as Bullet3006)?.SetEndPos(end, turn));
        }
    }

    /// <summary>"This will hurt", for 1.4 seconds.</summary>
    protected void Warn(Vector3 place, float size = 1) { if (m_Entity.PlayEffect(10007045, place) is { } mark) mark.Transform.LocalScale = new(size); }

    /// <summary>Something falls from the sky; its place is marked until it lands. It is seen late: high up, many would look like shots that fly by.</summary>
    protected void Drop(int weapon, Vector3 place)
    {
        const float Marked = 1.4f, Falls = .5f, High = 9;
        Warn(place);
        mSeqPool.Get().Wait(Marked - Falls).Call(() =>
            GameLogic.Release.Bullet.CreateSlopeBullet(m_Entity, weapon, place + Vector3.UnitY * High, place, shot => shot.Speed = High / Falls));
    }

    /// <summary>So many fall around the hero; then one after the other bursts into a cross that looks at him.</summary>
    protected ActionBase Nest(int falling, int burst, int count, int apart)
    {
        const int Falls = 1450;
        var nest = new Queue<Vector3>();
        return Seq(Do(() =>
        {
            nest.Clear();
            if (!Hero) return;
            foreach (var place in Map.GetRoundNotSame(Hero.position, 3, count))
            {
                nest.Enqueue(place);
                Drop(falling, place);
            }
        }), Wait(Falls), Times(count, () => Seq(Do(() => { if (nest.TryDequeue(out var place)) BurstFrom(place, burst, 4, AtHero(place)); }), Wait(apart))));
    }

    /// <summary>Its shots come back from that many walls more.</summary>
    protected void Rebounds(int walls = 1) { foreach (string key in (string[])["ReboundWall", "ReboundWallMin", "ReboundWallMax"]) m_Entity.m_EntityData.ExcuteAttributes(key, walls); }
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
