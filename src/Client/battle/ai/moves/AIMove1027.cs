using System;
using Jix.Util;

// Moves 1027 to 1042.

public sealed class AIMove1027(EntityBase entity, int range) : AIMoveBurrow(entity)
{
    protected override void Plan()
    {
        Sink();
        After(1, () =>
        {
            Map.RandomItem(Hero ? Hero : Me, Math.Max(range, 1), out float x, out float z);
            endpos = new(x, 0, z);
            Me.PlayEffect(3100018, endpos);
        });
        After(0.5f, Rise);
        After(0.5f, End);
    }
}

/// <summary>With a weapon it lands in a ring of shots, and stays until its pose has ended.</summary>
public sealed class AIMove1040(EntityBase entity, int range, int weapon, int effect) : AIMoveHop(entity, 0, 0.65f, 6, 100010)
{
    bool landed;

    protected override Vector3 Landing()
    {
        landed = false;
        Map.RandomItemSide(Hero ? Hero! : Me, range, out float x, out float z);
        return new(x, 0, z);
    }

    protected override void OnUpdate(float delta)
    {
        if (!landed) base.OnUpdate(delta);
        else if (!Me.mAniCtrlBase!.IsCurrentState("Skill")) End();
    }

    protected override void OnLand()
    {
        landed = true;
        if (weapon == 0) End(); else Me.Ring(weapon, At + Vector3.UnitY, 8);
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        if (effect != 0 && Me.Acts) Me.PlayEffect(effect, At);
    }
}
