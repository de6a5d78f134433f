using System.Collections.Generic;
using System.Text;

namespace Com.Res;

/// <summary>Where a sprite lies that scripts know by its number.</summary>
public sealed record SpriteInfo(string resID, string packID, string spriteName);

public static class ManifestConfig
{
    static Dictionary<string, SpriteInfo>? SpriteDict;

    /// <summary>Read when first asked for; the first line of a number counts.</summary>
    public static SpriteInfo? GetSpriteInfo(string key)
    {
        if (SpriteDict == null)
        {
            SpriteDict = new();
            foreach (string line in Encoding.UTF8.GetString(ResPackPath.ReadData(AssetsPath.CONFIG_RES + AssetsPath.SPRITE_MANIFEST) ?? []).Split('\n'))
                if (line.Split('|') is [var id, var pack, var name, ..]) SpriteDict.TryAdd(id, new(id, pack, name));
        }
        return SpriteDict.GetValueOrDefault(key);
    }
}
