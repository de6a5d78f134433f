using System.Collections.Generic;
using System.Linq;
using TableTool;

// What makes the hero strong, by the sum that also says which of two pieces is better.
public sealed partial class LocalSave
{
    /// <summary>The hero himself; all that is worn, with its gems, and the levels and stars of its places; and what the camp adds.</summary>
    public int GetStrength() => Worth([.. SelfAttributeData.Bare.Select(Goods_goods.GetGoodData)]) + Enumerable.Range(0, EquipCount).Sum(place => Worn(place) is { } one ? GetStrength(one) + GetPlaceStrength(place) : 0) + GetCampStrength();

    /// <summary>Talents, buildings and pets.</summary>
    static int GetCampStrength()
    {
        var learned = Instance.GetWearCards().SelectMany(Tables.Skill_slotout.GetAttributes);
        var built = Instance.GetGameRunData().BuildList.ToArray().Where(one => one.IsValid()).SelectMany(one => Tables.BuildList.GetAttributes(one.BuildType, one.Level));
        var pets = Tables.Character_Baby.GetAllBeans().Select(row => Instance.GetBabyInfo(row.BabyID, false)).Where(pet => pet is { BabyID: >= 0 })
            .SelectMany(pet => Tables.Character_Baby.GetPlayerAttributes(pet!.BabyID, pet.Level, pet.Star));
        return Worth([.. learned.Concat(built).Select(Goods_goods.GetGoodData), .. pets]);
    }

    /// <summary>What a piece brings along.</summary>
    public static int GetStrength(EquipOne one) => one.EquipFight + GetGemStrength(one);

    static int GetPlaceStrength(int place) =>
        Worth(Tables.Equip_LevelUp.GetEquipAttributes(place, false, -1)) + (Instance.GetEquipStarLevel(place) > 0 ? Worth(Tables.Equip_suit.GetEquipAttributes(place, false, -1)) : 0);

    static int GetGemStrength(EquipOne one) =>
        Enumerable.Range(0, one.OpenSoltNum).Sum(socket => one.GemList[socket] is var gem && ClientNet.Common.ValueHelper.IS_VALID(gem) ? Worth(Tables.Gem_gem.GetAttributes((int)gem, one.Position)) : 0);

    static int Worth(List<Goods_goods.GoodData> gives) =>
        gives.Sum(one => (int)((one.percent ? one.value / 100f : one.value) * Tables.EquipAttr_Fight.GetAttrFight(one.goodType)));
}
