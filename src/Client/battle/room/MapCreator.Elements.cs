using System;
using System.Collections.Generic;
using Jix.Util;

// The looks of stones and bushes that are sprites: drawn by weight, as the chapter's floor asks. Stones that are bodies are content:
// the template Game/Goods/1001, and the line "made" of a theme.
public sealed partial class MapCreator
{
    /// <summary>By a chapter's floor: groups of "decoration,weight", one for each element.</summary>
    static readonly string[] mWeightStrings =
    [
        "1,7;2,1|1,7;2,1|1,1;2,1|1,1",
        "1,15;2,1;3,1|1,9;2,1|1,1|1,1",
        "1,7;2,1|1,7;2,1|1,1|1,1",
        "1,7;2,1|1,7;2,1|1,1|1,1",
        "1,15;2,1|1,9;2,1|1,1|1,1",
        "1,7;2,1|1,7;2,1|1,1|1,1",
        "1,7;2,1|1,7;2,1|1,1;2,1|1,1",
        "1,15;2,1;3,1|1,9;2,1|1,1|1,1",
        "1,7;2,1|1,7;2,1|1,1|1,1",
        "1,7;2,1|1,7;2,1|1,1;2,1|1,1",
        "1,15;2,1|1,9;2,1|1,1|1,1",
        "1,7;2,1|1,7;2,1|1,1|1,1",
    ];
    readonly Dictionary<int, WeightRandom[]> mElementData = new();

    static int TiledID => Tables.Stage_Level_stagechapter.GetTiledID(GameLogic.Hold.BattleData.Level_CurrentStage);

    public void InitElementData(int id)
    {
        int key = TiledID;
        if (mElementData.ContainsKey(key) || key < 1 || key > mWeightStrings.Length) return;
        mElementData[key] = Array.ConvertAll(mWeightStrings[key - 1].Split('|'), group =>
        {
            var picker = new WeightRandom();
            foreach (string pair in group.Split(';'))
                if (pair.Split(',') is { Length: 2 } parts) picker.Add(int.Parse(parts[0]), int.Parse(parts[1]));
            return picker;
        });
    }

    /// <summary>The first decoration where a chapter has no choice.</summary>
    public int GetRandomElementID(int elementid)
    {
        InitElementData(elementid);
        return mElementData.TryGetValue(TiledID, out var pickers) && elementid >= 1 && elementid <= pickers.Length ? pickers[elementid - 1].GetRandom() : 1;
    }

    public Sprite? GetRandomElement(int elementid) =>
        SpriteManager.GetMap(Utils.FormatString("element{0:D2}{1:D2}", elementid, Rng.Int(1, 3)))
            ?? SpriteManager.GetMap(Utils.FormatString("element{0:D2}{1:D2}", elementid, 1));
    public Sprite? GetElementShadow(int elementid) => SpriteManager.GetMap(Utils.FormatString("elementshadow{0:D2}", elementid));
}
