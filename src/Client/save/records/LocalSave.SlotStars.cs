using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.GameCommon;
using ClientNet.Common;
using TableTool;

// Wear slots gain stars from spare equipment, and what is worn makes the hero.
public sealed partial class LocalSave
{
    public bool Equip_can_combine(EquipOne one) => mEquip.combine_can(one);
    public int Equip_can_combine_count() => mEquip.combine_can_count();
    public List<int> AllSuitCombine(int position, List<EquipOne> chooseList) => mEquip.AllSuitCombine(position, chooseList);

    public partial class EquipData
    {
        /// <summary>Experience that a slot needs for its next star.</summary>
        public int GetSuitNeedExp(int index) => LocalModelManager.Instance.Equip_Upgrade.GetBeanById(GetEquipStarLevel(index))?.StarUpExp ?? 0;

        /// <summary>Whether a spare piece is fed without asking: nothing rare, and nothing better than what is worn.</summary>
        public bool IsAtuoChoose(EquipOne equipone, EquipOne WearEquip)
        {
            if (equipone.Quality > 4 || equipone.data is not { } spare || WearEquip.data is not { } worn) return false;
            if (worn.StepLevel < spare.StepLevel || worn.StepLevel == spare.StepLevel && worn.Quality < spare.Quality) return false;
            if (Instance.GetEquipFight(WearEquip.UniqueID) < Instance.GetEquipFight(equipone.UniqueID)) return false;
            return equipone.Position != 0 || equipone.Type == WearEquip.Type;
        }

        /// <summary>Whether some piece could feed the stars of what is worn in its place.</summary>
        public bool HasSpare => GetNoGemEquips(false).Exists(one => Instance.Get_WearEquipByPos(one.Position) is { EquipID: > 0 } worn && !IsSuitMaxLevel(worn.WearIndex) && IsAtuoChoose(one, worn));

        /// <summary>As many of these pieces as the stars of a slot still take.</summary>
        public List<EquipOne> NotTooMany(int slot, IEnumerable<EquipOne> pieces)
        {
            var tables = LocalModelManager.Instance;
            var taken = new List<EquipOne>();
            int star = GetEquipStarLevel(slot), exp = GetSuitExpNum(slot), most = tables.Equip_suit.GetBeanById(slot + 1)?.MaxLevel ?? 0;
            foreach (var one in pieces)
            {
                if (star >= most) break;
                taken.Add(one);
                exp += one.ExpNum;
                for (; star < most && tables.Equip_Upgrade.GetBeanById(star) is { StarUpExp: > 0 } row && exp >= row.StarUpExp; star++) exp -= row.StarUpExp;
            }
            return taken;
        }

        /// <summary>Whether all that may be fed gives the piece's slot its next star.</summary>
        public bool combine_can(EquipOne one) => one.IsWear && !IsSuitMaxLevel(one.WearIndex) && Reaches(one.WearIndex, one);

        /// <summary>How many slots can gain a star.</summary>
        public int combine_can_count()
        {
            int count = 0;
            for (int i = 0; i < EquipCount; i++)
                if (!IsSuitMaxLevel(i) && Reaches(i, Instance.Worn(i))) count++;
            return count;
        }

        bool Reaches(int slot, EquipOne? worn)
        {
            int exp = GetSuitExpNum(slot);
            if (worn != null)
                foreach (var one in list.Values)
                    if (!one.IsWear && one.Position == worn.Position && !HoldsGem(one) && IsAtuoChoose(one, worn)) exp += one.ExpNum;
            return exp >= GetSuitNeedExp(slot);
        }

        /// <summary>Feeds the chosen pieces to the shown slot, and spare ones to all others. Answers the positions fed.</summary>
        public List<int> AllSuitCombine(int posIndex, List<EquipOne> chooseList)
        {
            var worn = new Dictionary<int, EquipOne>();
            for (int i = 0; i < EquipCount; i++)
                if (!IsSuitMaxLevel(i) && Instance.Worn(i) is { } one) worn.TryAdd(one.Position, one);

            var positions = new List<int>();
            var fed = GetNoGemEquips(false).FindAll(one =>
                one.Position != posIndex && worn.TryGetValue(one.Position, out var piece) && IsAtuoChoose(one, piece));
            foreach (var one in fed)
                if (!positions.Contains(one.Position)) positions.Add(one.Position);
            if (chooseList is { Count: > 0 })
            {
                fed.AddRange(chooseList.FindAll(one => worn.ContainsKey(one.Position)));
                positions.Add(posIndex);
            }

            Instance.equipcostnum = Instance.equipcostidx = 0;
            foreach (var one in fed.GroupBy(one => one.Position).SelectMany(place => NotTooMany(place.Key, place)))
            {
                if (BagSlot(one) is not (>= 0 and var slot)) continue;
                Instance.equipcostnum++;
                Instance.base_lg.EquipSlot_EquipSlotUpStar(one.Position, ItemBox.Bag, slot);
            }
            return positions;
        }
    }

    // ---- the hero's attributes, or those of another player whose data was asked for

    DItemBox EquipBox(bool IsOther) => (IsOther ? item_lg.OtherPlayer.EquipBox : item_lg.GetPlayerEquipBox()).EquipBoxInfo;

    public void Equip_Attribute2(SelfAttributeData attribute, bool IsOther)
    {
        if (!IsOther)
        {
            foreach (string? id in mEquip.wears)
                if (mEquip.GetEquipByUniqueID(id) is { } one) one.EquipWear(attribute, item_lg.GetItemByGUID(ItemBox.Worn, one.ItemGUID), 1);
            return;
        }
        for (int i = 0; i < EquipCount; i++)
            if (EquipBox(true).Get(i) is { } item && item.IsValid() && new EquipOne { EquipID = (int)item.ItemID, WearIndex = i } is { data: not null } one)
                one.EquipWear(attribute, item, 1);
    }

    public void EquipLevelWear(SelfAttributeData data, bool IsOther)
    {
        for (int i = 0; i < EquipCount; i++)
            Apply(data, i, LocalModelManager.Instance.Equip_LevelUp.GetEquipAttributes(i, false, IsOther ? EquipBox(true).GetLevel(i) : -1));
    }

    public void EquipSuitWear(SelfAttributeData data, bool IsOther)
    {
        for (int i = 0; i < EquipCount; i++)
        {
            Apply(data, i, LocalModelManager.Instance.Equip_suit.GetEquipAttributes(i, false, IsOther ? EquipBox(true).GetStar(i) : -1));
            if (EquipBox(IsOther).Get(i) is not { } item || !item.IsValid()) continue;
            for (int j = 0; j < item.ItemSlots.OpenSlotNum; j++)
                if (ValueHelper.IS_VALID(item.ItemSlots.ItemIDList[j]))
                    Apply(data, i, LocalModelManager.Instance.Gem_gem.GetAttributes((int)item.ItemSlots.ItemIDList[j], i));
        }
    }

    static void Apply(SelfAttributeData data, int slot, List<Goods_goods.GoodData> goods)
    {
        float factor = 1 + data.GetUpPercent(EquipPositions[slot]);
        foreach (var good in goods)
        {
            good.value = MathF.Truncate(good.value * factor);
            data.attribute.Excute(good);
        }
    }

    public void BabySoltWear(SelfAttributeData data, bool IsOther)
    {
        foreach (var row in LocalModelManager.Instance.Character_Baby.GetAllBeans())
        {
            if (GetBabyInfo(row.BabyID, IsOther) is not { BabyID: >= 0 } pet) continue;
            foreach (var good in LocalModelManager.Instance.Character_Baby.GetPlayerAttributes(row.BabyID, pet.Level, pet.Star))
            {
                good.value = MathF.Truncate(good.value);
                data.attribute.Excute(good);
            }
        }
    }
}
