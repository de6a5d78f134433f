using System.Collections.Generic;
using Jix.Util;

/// <summary>A row of strikes all over the room, each shown before it falls.</summary>
public static class ThunderContinueMgr
{
    const int Warning = 10007032;
    const float Falls = 1.4f;

    public sealed class ThunderContinueData
    {
        public EntityBase entity;
        /// <summary>The weapon of the strikes, their number, and the seconds between two.</summary>
        public int bulletid, count;
        public float delay, prev_scale = 1;
    }

    /// <summary>A running row, to be broken off.</summary>
    public sealed class ThunderContinueReceive
    {
        internal readonly SequencePool seqs = new();
        internal readonly List<GameObject> prev_effects = new();

        public void Deinit()
        {
            seqs.Clear();
            foreach (GameObject effect in prev_effects)
            {
                if (!effect) continue;
                effect.Transform.KillTweens();
                GameLogic.EffectCache(effect);
            }
            prev_effects.Clear();
        }
    }

    public static ThunderContinueReceive GetThunderContinue(ThunderContinueData data)
    {
        var row = new ThunderContinueReceive();
        for (int i = 0; i < data.count; i++)
        {
            int area = i % 4;
            Vector3 place = default;
            GameObject? sign = null;
            row.seqs.Get().Wait(data.delay * i).Call(() => sign = Warn(data, row, place = Place(data.entity, area))).Wait(Falls).Call(() =>
            {
                if (sign) row.prev_effects.Remove(sign!);       // it has gone by itself, and may be another row's by now
                GameLogic.Release.Bullet.CreateBullet(data.entity, data.bulletid, place, 0);
            });
        }
        return row;
    }

    /// <summary>In that quarter of the room, and not beside the one who calls it.</summary>
    static Vector3 Place(EntityBase entity, int area)
    {
        MapCreator map = GameLogic.Release.MapCreatorCtrl;
        Vector3 place = map.RandomPosition(area);
        for (int i = 0; i < 20 && Vector3.Distance(place, entity.position) < 2; i++) place = map.RandomPosition(area);
        return place;
    }

    static GameObject? Warn(ThunderContinueData data, ThunderContinueReceive row, Vector3 place)
    {
        if (GameLogic.PlayEffect(Warning, data.entity.position) is not { } effect) return null;
        effect.Transform.LocalScale = new(data.prev_scale);
        row.prev_effects.Add(effect);
        effect.Transform.MoveTo(place, data.delay);
        return effect;
    }
}
