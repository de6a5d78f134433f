using Jix.Util;

/// <summary>A joystick's or a script's command to move or attack; always copied.</summary>
public struct JoyData
{
    /// <summary>Who it is for: "MoveJoy" or "AttackJoy".</summary>
    public string? name;

    /// <summary>On the ground; its length is a factor of speed.</summary>
    public Vector3 direction;

    /// <summary>Moves this way while looking along the direction; zero: along the direction too.</summary>
    public Vector3 _moveDirection;
    public float angle, length;
    public int type;

    /// <summary>The pose that a move begins with.</summary>
    public string? action;

    public readonly Vector3 MoveDirection => _moveDirection.LengthSquared() < 1e-10f ? direction : _moveDirection;

    public void Revert()
    {
        direction = -direction;
        angle = (angle + 180) % 360;
    }

    public void UpdateDirectionByAngle(float angle)
    {
        this.angle = angle;
        direction = new(MathJix.Sin(angle), direction.Y, MathJix.Cos(angle));
    }
}

public enum JoyNameType { MoveJoy, AttackJoy }
