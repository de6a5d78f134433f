using System;
using Jix.Util;

/// <summary>Loads what is packaged with the game. The engine keeps what was loaded.</summary>
public static partial class ResourceManager
{
    public static T? Load<T>(string path) where T : EngineObject => Resources.Load<T>(path);

    /// <summary>Hands the asset over before it returns: itself, or a copy.</summary>
    public static void Load(string path, Action<EngineObject?> onLoaded, bool isInst)
    {
        var asset = Load<EngineObject>(path);
        onLoaded(isInst && asset is GameObject template ? template.Instantiate() : asset);
    }

    public static bool TryLoad<T>(string path, out T? t) where T : EngineObject => (t = Load<T>(path)) != null;
    public static bool TryLoad(string path) => TryLoad<EngineObject>(path, out _);
    public static SpriteAtlas? GetAtlas(string name) => Load<SpriteAtlas>(name);
    public static Material? GetGrayMaterial() => Load<Material>("uimaterial/graymaterial");
    /// <summary>Frees an asset; the next load reads it again.</summary>
    public static void Release(EngineObject? asset) { if (asset) asset.Destroy(); }

    /// <summary>A sprite by the name of its atlas; without a sprite's name the atlas is only made ready.</summary>
    public static Sprite? GetSprite(string atlasName, string? spriteName)
    {
        string path = "Atlas/" + atlasName.ToLowerInvariant();
        SpriteAtlas? atlas = Resources.Load<SpriteAtlas>(path);
        if (atlas == null) SdkManager.Bugly_Report("ResourceManager", Utils.FormatString("GetAtlas[{0}] is not found!", path));
        if (atlas == null || string.IsNullOrEmpty(spriteName)) return null;
        Sprite? sprite = atlas.Get(spriteName);
        if (sprite == null && spriteName != "element1201") SdkManager.Bugly_Report("ResourceManager", Utils.FormatString("GetAtlas[{0}] sprite:{1} is not found!", path, spriteName));
        return sprite;
    }

    /// <summary>Drops the pools that the last room has filled.</summary>
    public static void UnloadUnused() => GameObjectPool.Clear();
}
