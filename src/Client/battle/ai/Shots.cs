using Jix.Util;

/// <summary>Shots that a script fires itself, without the weapon in the hand. Headings in degrees.</summary>
public static class Shots
{
    public static void Shoot(this EntityBase entity, int weapon, Vector3 from, float heading) =>
        GameLogic.Release.Bullet.CreateBullet(entity, weapon, from, heading);

    /// <summary>Evenly all around. Begun that far out, not all of them meet whoever stands in the middle.</summary>
    public static void Ring(this EntityBase entity, int weapon, Vector3 from, int count, float start = 0, float apart = 0)
    {
        for (int i = 0; i < count; i++)
        {
            float heading = start + 360f / count * i;
            entity.Shoot(weapon, from + Utils.GetDirection(heading) * apart, heading);
        }
    }

    /// <summary>Fanned out at first, then bending towards places that lie that far apart, the middle one at the goal. Their flight is one that turns.</summary>
    public static void ShootBending(this EntityBase entity, int weapon, Vector3 from, Vector3 goal, int count, float apart)
    {
        float to = Utils.getAngle(goal - from);
        for (int i = 0; i < count; i++)
        {
            float side = i - (count - 1) / 2f, turn = 35 * side;
            var end = goal + Utils.GetDirection(to + 90) * apart * side;
            GameLogic.Release.Bullet.CreateBullet(entity, weapon, from, to + turn, shot => (shot as Bullet3006)?.SetEndPos(end, turn));
        }
    }
}
