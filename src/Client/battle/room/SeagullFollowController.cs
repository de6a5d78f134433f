using System;
using Jix.Util;

/// <summary>A bird over the room: it makes for somebody, flies past him, and turns round.</summary>
public sealed class SeagullFollowController : Component
{
    /// <summary>Units a second, and how quickly it turns.</summary>
    public float speed = 1, dampTime = 2;
    /// <summary>How far it strays from its way, and how often.</summary>
    public float scatter, scatterSpeed = 1;
    /// <summary>The hero, when there is none.</summary>
    public Transform? targetTransform;
    float heading;

    protected override void Update()
    {
        var target = targetTransform ? targetTransform : GameLogic.Self ? GameLogic.Self.Transform : null;
        if (target == null) return;
        Vector3 aim = target.Position + new Vector3(scatter * MathF.Sin(Time.Now * scatterSpeed), 0, 0) - Transform.Position;
        heading += MathF.IEEERemainder(Utils.getAngle(aim) - heading, 360) * MathF.Min(dampTime * Time.Delta, 1);
        Transform.EulerAngles = new(0, heading, 0);
        Transform.Position += Utils.GetDirection(heading) * speed * Time.Delta;
    }
}
