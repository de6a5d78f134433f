using System;
using Jix.Util;
using TableTool;

// The words of the numbered weapons. An attack either shoots at once or lines its shots up.
public partial class WeaponBase
{
    protected bool Elite => m_Entity.IsElite;
    protected float Facing => m_Entity.eulerAngles.Y;
    /// <summary>How far aside of where it looks the target is.</summary>
    protected float Aside => Target ? Utils.getAngle(Target!.position - m_Entity.position) - Facing : 0;
    protected static bool Coin() => MathJix.RandomBool();
    protected static float Rand(float min, float max) => GameLogic.Random(min, max);
    protected void Sound(int id) => SoundManager.PlayAtPos(id, m_Entity.position);

    // ---- at once

    protected BulletBase Shot(float angle, Vector3 offset = default) => CreateBulletOverride(offset, angle);
    protected void Shots(params ReadOnlySpan<float> angles) { foreach (float angle in angles) Shot(angle); }

    /// <summary>Spread evenly over that many degrees, the middle straight ahead.</summary>
    protected void Fan(int count, float width) { for (int i = 0; i < count; i++) Shot(Spread(i, count, width)); }
    protected static float Spread(int i, int count, float width) => Utils.GetBulletAngle(i, count, width);
    protected void Ring(int count, float from = 0) { for (int i = 0; i < count; i++) Shot(from + 360f / count * i); }

    /// <summary>How far aside a shot has to begin that flies in a circle so many steps across, to come to the target. Circles the other way are told with a minus.</summary>
    protected float Lead(float across)
    {
        if (!Target) return 0;
        Vector3 way = Target!.position - m_Entity.position, cells = way with { Z = way.Z / GameLogic.RoomScaleZ };      // circles lie on the floor's cells
        return Utils.getAngle(cells) - Utils.getAngle(way) + MathF.Asin(MathJix.Clamp(cells.Length() / across, -1, 1)) * 180 / MathF.PI;
    }

    /// <summary>A shot whose circle is wide enough for a room, to the target or so far beside it.</summary>
    protected void WideCircle(float across, float beside = 0)
    {
        const float Turn = -.4f;
        if (Shot(Lead(across) + beside) is Bullet1006 shot) shot.RotateAngle = Turn;
    }

    /// <summary>Scattered around the muzzle, to the whole half in front.</summary>
    protected void Scatter(int count, float around)
    {
        for (int i = 0; i < count; i++)
        {
            var offset = new Vector3(Rand(-around, around), 0, Rand(-around, around));
            Shot(Rand(-90, 90), offset);
        }
    }

    /// <summary>An offset along the way that the bullet takes.</summary>
    protected static Vector3 Out(float angle, float by = 1) => Utils.GetDirection(angle) * by;

    /// <summary>A bullet that begins somewhere in the room.</summary>
    protected BulletBase ShotFrom(Vector3 place, int aim = 1, float angle = 0)
    {
        BulletBase bullet = CreateBullet(default, angle);
        bullet.Transform.Position = place;
        bool own = LocalModelManager.Instance.Weapon_weapon.GetBeanById(BulletID) == null;
        bullet.SetBulletAttribute(new(m_Entity, own ? m_Data!.WeaponID : BulletID));
        bullet.SetTarget(Target, aim);
        return bullet;
    }

    /// <summary>A bullet of another weapon, with a heading of the room.</summary>
    protected BulletBase Loose(int weapon, Vector3 place, float heading) =>
        GameLogic.Release.Bullet.CreateBulletInternal(m_Entity, weapon, place, heading, true);

    /// <summary>A bomb to that place, which is marked at once.</summary>
    protected static void Throw(BulletBase bullet, Vector3 place)
    {
        if (bullet is not BulletBombDodge bomb) return;
        place = GameLogic.Release.MapCreatorCtrl.OnFloor(place);
        bomb.SetEndPos(place);
        bomb.SetTarget(null);
        bomb.AddWarnEffect(1, true);
    }

    // ---- one after the other

    protected void After(float seconds, Action step) => action.AddActionWaitDelegate(seconds, step);

    /// <summary>The step, then a wait; and so on.</summary>
    protected void Times(int count, float wait, Action<int> step)
    {
        for (int i = 0; i < count; i++)
        {
            int turn = i;
            action.AddActionDelegate(() => step(turn));
            if (wait > 0) action.AddActionWait(wait);
        }
    }
    protected void Times(int count, float wait, Action step) => Times(count, wait, _ => step());

    /// <summary>Keeps its time, whatever else is lined up.</summary>
    protected void Beat(int count, float interval, Action<int> step)
    {
        Tween line = mSeqPool.Get();
        for (int i = 0; i < count; i++)
        {
            int turn = i;
            line.Call(() => step(turn)).Wait(interval);
        }
    }

    // ---- the owner

    protected void Face(EntityBase? entity) { if (entity) m_Entity.m_AttackCtrl.RotateHero(entity); }
    protected void FaceHero() => Face(GameLogic.Self);
    protected void Pose(string name) => m_Entity.m_AniCtrl.SendEvent(name, false, true);
}
