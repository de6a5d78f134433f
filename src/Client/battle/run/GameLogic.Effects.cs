using System;
using TableTool;

// Short ways to the pools of effects, bullets and sounds. Without a battle they do nothing.
public static partial class GameLogic
{
    public static void EffectGet(string key, Action<GameObject> callback)
    {
        if (Release) Release.Effect.Get(key, callback);
    }

    public static GameObject? EffectGet(string key) => Release ? Release.Effect.Get(key) : null;

    /// <summary>Back to the pool it came from.</summary>
    public static void EffectCache(GameObject? o)
    {
        if (!o) return;
        if (!Release) o.Destroy();
        else if (Release.MapEffect.check_is_map_effect(o)) Release.MapEffect.Cache(o);
        else if (!Release.MapEffect.Rests(o)) Release.Effect.Cache(o);
    }

    /// <summary>As it was made: it may have hung on somebody large who had turned.</summary>
    public static void EffectSetLocalNomal(GameObject o)
    {
        o.Transform.LocalPosition = Vector3.Zero;
        o.Transform.LocalScale = Vector3.One;
        o.Transform.LocalRotation = Quaternion.Identity;
    }
    public static void EffectAutoDestroy(GameObject o, float delay) => o.GetOrAdd<AutoDestroy>().SetDestroyTime(delay);
    public static void EffectAutoDespawn(GameObject o, float delay) => o.GetOrAdd<AutoDespawn>().SetDespawnTime(delay);

    public static void EntityCache(GameObject o, int maxcount)
    {
        if (Release) Release.EntityCache.Cache(o, maxcount);
    }

    public static void BulletGet(int bulletID, Action<GameObject> callback)
    {
        if (Release) Release.Bullet.Get(bulletID, callback);
    }
    public static void PlayerBulletGet(int bulletID, Action<GameObject> callback)
    {
        if (Release) Release.PlayerBullet.Get(bulletID, callback);
    }
    public static void BulletCache(int bulletID, GameObject o)
    {
        if (Release) Release.Bullet.Cache(bulletID, o);
    }

    public static GameObject? HoldGet(string key, bool stereo) => Hold ? Hold.Pool.Get(key, stereo) : null;
    public static void HoldCache(GameObject o)
    {
        if (Hold) Hold.Pool.Cache(o);
    }

    /// <summary>The row of an effect; a number that names none is told once in the log.</summary>
    public static Fx_fx? EffectRow(int id)
    {
        Fx_fx? row = LocalModelManager.Instance.Fx_fx.GetBeanById(id);
        if (row == null && id > 0) SdkManager.Bugly_Report("GameLogic", $"PlayEffect[{id}] is null.");
        return row;
    }

    /// <summary>An effect of the battle's own pool with its sound. Its owner gives it back: the next room leaves it alone.</summary>
    public static GameObject? PlaceEffect(int fxId, Vector3 place)
    {
        if (EffectRow(fxId) is not { } row || EffectGet(row.Path) is not { } o) return null;
        o.Transform.Position = place;
        PlayEffectSound(row.SoundID, place, o);
        return o;
    }

    /// <summary>The same on a node, with which it moves.</summary>
    public static GameObject? HangEffect(int fxId, Transform node)
    {
        if (PlaceEffect(fxId, node.Position) is not { } o) return null;
        GameTools.SetParentNormal(o, node);
        return o;
    }

    /// <summary>An effect of the interface with its sound; one that is handed in and still there is used again.</summary>
    public static GameObject? PlayUIEffect(int fxId, Transform? parent, GameObject? effectGo)
    {
        effectGo = PlayUIEffect2(fxId, parent, effectGo);
        if (EffectRow(fxId) is { } row) SoundManager.PlayUI(row.SoundID, effectGo);
        return effectGo;
    }
    public static GameObject? PlayUIEffect2(int fxId, Transform? parent, GameObject? effectGo)
    {
        var place = parent ? parent : GameNode.m_PoolParent;
        // a short one has gone back to the pool meanwhile, and may shine elsewhere
        if (EffectRow(fxId) is not { } row || effectGo && effectGo.Transform.Parent == place || EffectGet(row.Path) is not { } o) return effectGo;
        GameTools.SetParentNormal(o, place);
        o.Transform.LocalScale = Resources.Load<GameObject>(row.Path)!.Transform.LocalScale;
        return o;
    }
    public static GameObject? PlayUIEffectByOrder(int fxId, Transform? parent, int layer, int order)
    {
        GameObject? effect = PlayUIEffect(fxId, parent, null);
        ResetEffectOrder(effect, layer, order);
        return effect;
    }
    public static void ResetEffectOrder(GameObject? effectGo, int layer, int order)
    {
        if (effectGo) effectGo.GetOrAdd<EffectLayerHelper>().SetEffectOrder(layer, order);
    }
    public static void StopUIEffect(int fxid, GameObject? obj, bool insert_cache)
    {
        if (EffectRow(fxid) is { } row) SoundManager.StopUI(row.SoundID);
        if (insert_cache) EffectCache(obj);
    }

    /// <summary>An effect in the room, with its sound unless told otherwise.</summary>
    public static GameObject? PlayEffect(int fxId, Vector3 position, GameObject? effectGo = null, bool playSound = true)
    {
        Fx_fx? row = EffectRow(fxId);
        if (row != null && playSound) PlayEffectSound(row.SoundID, position, effectGo);
        if (row != null && !effectGo && Release) effectGo = Release.MapEffect.Get(row.Path);
        if (effectGo) effectGo.Transform.Position = position;
        return effectGo;
    }

    /// <summary>"It comes down here": full in so many seconds. Whoever asks takes it away.</summary>
    public static GameObject? MarkLanding(Vector3 place, float seconds, float scale = 1, bool playSound = true)
    {
        const float Late = 1;
        if (PlayEffect(ConstString.Effect.LandingMark, place with { Y = 0 }, null, playSound) is not { } mark) return null;
        mark.Transform.LocalScale = new(scale);
        mark.GetComponent<Effects.Warning>()!.Seconds = seconds;
        EffectAutoDespawn(mark, seconds + Late);
        return mark;
    }
    public static void PlayEffectSound(int soundid, Vector3 position, GameObject? effectGo = null) => SoundManager.PlayAtPos(soundid, position, effectGo);

    public static void ResetRectTransform(Transform transform)
    {
        if (transform is not RectTransform rect) return;
        rect.OffsetMin = rect.OffsetMax = rect.SizeDelta = Vector2.Zero;
        rect.LocalPosition = Vector3.Zero;
        rect.LocalScale = Vector3.One;
    }
}
