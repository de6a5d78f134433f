using Jix.Util;

/// <summary>Shots that a script fires itself, without the weapon in the hand. Headings in degrees.</summary>
public static class Shots
{
    public static void Shoot(this EntityBase entity, int weapon, Vector3 from, float heading) =>
        GameLogic.Release.Bullet.CreateBullet(entity, weapon, from, heading);

    /// <summary>Evenly all around. Begun a step out, not all of them meet whoever stands in the middle.</summary>
    public static void Ring(this EntityBase entity, int weapon, Vector3 from, int count, float start = 0)
    {
        for (int i = 0; i < count; i++)
        {
            float heading = start + 360f / count * i;
            entity.Shoot(weapon, from + Utils.GetDirection(heading), heading);
        }
    }
}
