using System;
using Jix.Util;

// The words of the numbered bullets. Turns and steps count frames, as the flight itself does.
public partial class BulletBase
{
    protected static float Rand(float min, float max) => GameLogic.Random(min, max);

    // ---- shape

    /// <summary>It hits with boxes; what the template lacks is added.</summary>
    protected void HitsWithBoxes(int count, Vector3 size)
    {
        while (boxList.Length < count)
        {
            BoxCollider box = GameObject.AddComponent<BoxCollider>();
            (box.IsTrigger, box.Size, box.Enabled) = (true, size, false);
            boxList = [.. boxList, box];
        }
    }

    /// <summary>The first box reaches that far ahead.</summary>
    protected void Reach(float length)
    {
        BoxCollider box = boxList[0];
        (box.Size, box.Center) = (box.Size with { Z = length }, box.Center with { Z = length / 2 });
    }

    /// <summary>What its model draws along a line.</summary>
    protected Effects.Beam? FindBeam()
    {
        var beam = mBulletModel ? mBulletModel.GetComponentInChildren<Effects.Beam>() : null;
        if (beam) beam.Rise = 0;        // who fired it before may have been taller
        return beam;
    }

    // ---- flight

    /// <summary>One step of a flight of its own, up to the weapon's distance.</summary>
    protected void Fly(float step)
    {
        Transform.Position += new Vector3(moveX, 0, moveY * GameLogic.RoomScaleZ) * step;
        CurrentDistance += step;
        if (CurrentDistance >= m_Data.Distance) overDistance();
    }

    /// <summary>Such steps are longer up and down the room: with this heading they lead where that one points.</summary>
    protected static float OnCells(float heading)
    {
        Vector3 way = Utils.GetDirection(heading);
        return Utils.getAngle(way.X, way.Z / GameLogic.RoomScaleZ);
    }

    /// <summary>Turns towards a heading and tells how far it has turned.</summary>
    protected float SteerTo(float heading, float most)
    {
        float before = bulletAngle;
        SetHeading(MathJix.MoveTowardsAngle(before, heading, most));
        float turned = MathF.Abs(bulletAngle - before) % 360;
        return MathF.Min(turned, 360 - turned);
    }

    /// <summary>Keeps its own turn, whatever way it flies.</summary>
    protected void FliesUpright()
    {
        bFlyRotate = false;
        Transform.LocalRotation = Quaternion.Identity;
    }

    protected void FasterBy(float value) { if (mSpeed > 0) mSpeedRatio += value / mSpeed; }
    protected void Spin(Vector3 degrees) { if (childMesh) childMesh.LocalEulerAngles += degrees; }

    // ---- others

    /// <summary>A further weapon of its owner, or the given one.</summary>
    protected int Other(int index, int missing) => m_Entity ? m_Entity.m_Data.GetWeaponID(index, missing) : missing;

    protected BulletBase Spawn(int weapon, Vector3 place, float heading) =>
        GameLogic.Release.Bullet.CreateBulletInternal(m_Entity, weapon, place, heading, true);
    /// <summary>Begun that far out, not all of them meet whoever stands in the middle.</summary>
    protected void SpawnRing(int weapon, int count, float from, float height, float apart = 0)
    {
        for (int i = 0; i < count; i++)
        {
            float heading = from + 360 / count * i;
            Spawn(weapon, Transform.Position with { Y = height } + Utils.GetDirection(heading) * apart, heading);
        }
    }

    /// <summary>Makes what the bullet leaves behind hurt.</summary>
    protected void Arm(GameObject? effect, EntityBase? owner, params object[] args)
    {
        if (effect) effect.GetOrAdd<SkillAloneAttrGoodBase>().Init(owner, mBulletTransmit.mSkillLevel, mBulletTransmit.mSkillType, args);
    }

    protected GameObject? Show(int effect) => m_Entity ? m_Entity.PlayEffect(effect, Transform.Position) : GameLogic.PlayEffect(effect, Transform.Position);
}
