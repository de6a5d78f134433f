using System;
using Com.Res;

namespace LuaInterfaces;

/// <summary>Gives scripts the game's sprites, by number. What was asked for is there at once, so there is nothing to give back.</summary>
public static class ResourceInterface
{
    public static void RecycleSprit(int id) { }
    public static Sprite? GetDefaultSprite() => Resources.Load<Sprite>("frames/inset");

    static Sprite? Find(int res_id) => ManifestConfig.GetSpriteInfo($"{res_id}") is { } info ? ResourceManager.GetSprite(info.packID, info.spriteName) : null;

    /// <summary>Shows the sprite on the image; the other one when there is no such number.</summary>
    public static int LinkSprite(int res_id, Image image, Sprite? default_image = null)
    {
        var sprite = Find(res_id);
        if (sprite == null) Debug.LogWarningFormat("Sprite is null:{0}", res_id);
        if ((sprite ?? default_image) is { } shown) image.Sprite = shown;
        return res_id;
    }

    public static int CreateSprite(int res_id, Action<object?> func)
    {
        if (Find(res_id) is { } sprite) func(sprite);
        else Debug.LogWarningFormat("Sprite is null:{0}", res_id);
        return res_id;
    }
}
