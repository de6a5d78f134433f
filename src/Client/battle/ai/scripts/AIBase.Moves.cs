using System;

// The words for moves. Times are milliseconds, as in the other words; "seconds" are seconds.
public abstract partial class AIBase
{
    /// <summary>Straight on towards a place nearby, for that long.</summary>
    protected ActionBase Wander(int min, int max = -1) => new AIMove1002(m_Entity, min, max);

    /// <summary>A dash of five to seven steps where there is room, by that chance towards the hero.</summary>
    protected ActionBase Dash(float seeks = 0) => new AIMove1004(m_Entity, seeks);

    /// <summary>Straight at the target, for that long.</summary>
    protected ActionBase RunAtTarget(int min, int max) => new AIMove1006(m_Entity, min, max);

    /// <summary>Runs on for ever, from wall to wall, and off every so manieth at the hero.</summary>
    protected ActionBase Bounce(Action? atWall = null, int seeks = 0) => new AIMove1007(m_Entity) { onRebound = atWall, seeks = seeks };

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

    /// <summary>What a landing throws leaves so much later: it is seen by whoever has left the red circle.</summary>
    const int Landed = 500;

    /// <summary>High up and down where the hero stands, then an attack that it winds up for as for any other.</summary>
    protected ActionBase SlamHero(int weapon) => Seq(new AIMove1019(m_Entity), AttackAhead(weapon));

    /// <summary>To the target, until it is that near and in sight.</summary>
    protected ActionBase Approach(float near, float seconds = 1000) => new AIMove1022(m_Entity, near, seconds);

    /// <summary>Into the ground and out again that far away.</summary>
    protected ActionBase Burrow(int range, Action? down = null, Action? up = null) => new AIMove1026(m_Entity, range) { onDown = down, onUp = up };

    /// <summary>Into the ground and out again beside the hero.</summary>
    protected ActionBase BurrowToHero(int range) => new AIMove1027(m_Entity, range);

    /// <summary>Leaps to a cell that far from the hero, perhaps into a ring of shots.</summary>
    protected ActionBase LeapToHero(int range, int weapon = 0, int effect = ConstString.Effect.Landing)
    {
        var leap = new AIMove1040(m_Entity, range, weapon != 0, effect);
        return weapon == 0 ? leap : Seq(leap, Wait(Landed), Do(() => m_Entity.Ring(weapon, m_Entity.position + Vector3.UnitY, 8)));
    }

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
    protected ActionBase VanishToHero(float near, int range) => new AIMove1033(m_Entity, near, range, true);

    /// <summary>The same, and comes out anywhere.</summary>
    protected ActionBase VanishAnywhere(float near) => new AIMove1033(m_Entity, near, 0, false);

    /// <summary>Three fires anywhere.</summary>
    protected ActionBase RainFire() => new AIMove1037(m_Entity);

    /// <summary>Flies to a place near by.</summary>
    protected ActionBase FlyOn(int range) => new AIMove1052(m_Entity, range);

    /// <summary>Along its row or column, into a cross of shots.</summary>
    protected ActionBase GlideAndCross(int min, int max) => new AIMove1053(m_Entity, min, max);

    /// <summary>To a place farther from the hero.</summary>
    protected ActionBase StepAway(int min, int max = -1) => new AIMove2000(m_Entity, min, max);

    /// <summary>Anywhere, while there is nobody to fight.</summary>
    protected ActionBase Roam(int min, int max) => new AIMove10062(m_Entity, min, max);

    /// <summary>To a free cell within that range.</summary>
    protected ActionBase Walk(int range) => new AIMove1023(m_Entity, range);

    /// <summary>To a cell at just that range.</summary>
    protected ActionBase WalkFar(int range) => new AIMove1039(m_Entity, range);

    /// <summary>The same with an egg left at every step.</summary>
    protected ActionBase Sow(int range) => new AIMove1025(m_Entity, range);

    /// <summary>A boss that has come to a stop on the hero goes on, away from him.</summary>
    ActionBase Past(ActionBase dash) => Seq(dash, Wander(500).If(() => m_Entity.HidesHero));

    /// <summary>A charge at the target, for that long.</summary>
    protected ActionBase Ram(int time, int effect = ConstString.Effect.Rush) => Past(new AIMove1008(m_Entity, 1, time, effect));

    /// <summary>The same in the pose of its skill.</summary>
    protected ActionBase RamPosing(int time) => new AIMove1032(m_Entity, 1, time);

    /// <summary>The same, losing shots on the way.</summary>
    protected ActionBase RamFiring(int time) => Past(new AIMove1036(m_Entity, 1, time));

    /// <summary>A charge anywhere, by that chance at the target, that leaves a shot at every so many steps.</summary>
    protected ActionBase RamSowing(int time, float every, float seeks = 0) => new AIMove1056(m_Entity, time, seeks, every);

    /// <summary>Charges at the target and off every wall, slower each time; over after the third.</summary>
    protected ActionBase RamAndRebound() => new AIMove1028(m_Entity);

    /// <summary>Straight on at where the target was, losing shots.</summary>
    protected ActionBase RunFiring(int time) => new AIMove1043(m_Entity, time);

    /// <summary>A dash the way it looks, at that many times its speed.</summary>
    protected ActionBase DashAhead(int time, float factor) => new AIMove1048(m_Entity, time, factor);

    /// <summary>Backs off, then whirls at the target in a dense spiral of shots; nothing stops it.</summary>
    protected ActionBase Whirl() => Past(new AIMove1047(m_Entity));

    /// <summary>A rush of fifteen steps behind its claw, with shots to both sides.</summary>
    protected ActionBase Claw(int effect) => Past(new AIMove1042(m_Entity, effect));

    /// <summary>Towards the hero, weaving from side to side.</summary>
    protected ActionBase Weave(float seconds, float turn) => new AIMove1031(m_Entity, seconds, turn);

    /// <summary>Onto the hero when he is that near, else to a cell nearby.</summary>
    protected ActionBase HopOnHero(float range) => new AIMove1045(m_Entity, range);

    /// <summary>A long jump, onto the hero by that chance when he is near enough. An elite lands in a ring of shots.</summary>
    protected ActionBase Jump(int range, float near, float chance) => new AIMove1035(m_Entity, range, near, chance);

    /// <summary>A leap onto the hero, then a shot at its feet.</summary>
    protected ActionBase LeapOnHero(int weapon, float seconds, int effect = 0) =>
        Seq(new AIMove1055(m_Entity, seconds, effect), Wait(Landed), Do(() => m_Entity.Shoot(weapon, m_Entity.GetBulletCreateNode(1).Position, 0)));

    /// <summary>Pounces on the hero and strikes the ground; nobody bumps into it meanwhile.</summary>
    protected ActionBase Pounce() => new AIMove1049(m_Entity);

    /// <summary>Glides onto the target, into a cross of shots.</summary>
    protected ActionBase GlideToTarget() => new AIMove1054(m_Entity);

    /// <summary>Into the ground, and up anywhere in a ring of shots.</summary>
    protected ActionBase BurrowAnywhere(Action? down = null) => new AIMove1050(m_Entity, down);

    /// <summary>Stands and fires thirty shots into the half circle around its target.</summary>
    protected ActionBase Fusillade() => new AIMove1041(m_Entity);

    /// <summary>Stands, and shots fall from the sky.</summary>
    protected ActionBase RainShots(int count, int weapon) => new AIMove1038(m_Entity, count, weapon);

    /// <summary>A red line at the nearest enemy for that long, a moment, and one shot along it.</summary>
    protected ActionBase Snipe(float aims, float waits) => new AIMove1051(m_Entity, aims, waits);

    /// <summary>From blast to blast, always to where none comes.</summary>
    protected ActionBase DodgeBombs(int range) => new AIMoveBombGrid(m_Entity, range);

    /// <summary>To a tombstone that nobody has claimed; three seconds later somebody stands there again, and both are gone.</summary>
    protected ActionBase Raise(int tombstone, int whom) => new AIMove1058(m_Entity, tombstone, whom);
}
