using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using ClientLogic.Data;
using ClientNet.Common.Collection;
using Jix.Util;
using TableTool;
using Json = System.Text.Json.Serialization;

public enum EquipType { eAll = -1, eEquip, eMaterial, eGem, eBaby, eForgeMat, eRewardBox, eZhanShi }

public sealed partial class LocalSave
{
    /// <summary>One owned piece or stack. Level, star and experience belong to the slot that it is worn in.</summary>
    public partial class EquipOne
    {
        /// <summary>The key among the owned ones: the item's id on the server as a text.</summary>
        [Json.JsonIgnore] public string UniqueID = "";
        [Json.JsonIgnore] public ulong ItemGUID;
        public ulong RowID;
        public int EquipID, Count;
        /// <summary>The wear slot, -1 in the bag.</summary>
        public int WearIndex = -1;
        /// <summary>The player has not looked at it yet.</summary>
        public bool bNew = true;
        /// <summary>Open sockets, and the gem in each; 0 or the invalid id for none.</summary>
        [Json.JsonIgnore] public int OpenSoltNum;
        [Json.JsonIgnore] public readonly CArray<uint> GemList = new(5, uint.MaxValue);
        /// <summary>The item as the server keeps it, if it lies in a box.</summary>
        [Json.JsonIgnore] public DItem? DItemData;

        public Equip_equip? data => Tables.Equip_equip.GetBeanById(EquipID);
        public int PropType => data?.PropType ?? -1;
        public int Position => data?.Position ?? 0;
        public int Quality => data?.Quality ?? 0;
        public int Type => data?.Type ?? 0;
        public int IdBase => data?.EquipIcon ?? 0;
        /// <summary>Equal ones make one entry.</summary>
        public bool Overlying
        {
            get
            {
                if (data is { } row) return row.Overlying != 0;
                Report($"{this} data is null");
                return false;
            }
        }

        public bool IsWear => WearIndex >= 0;
        public bool IsBaby => Position == 8;
        public bool IsWeapon() => Type is 101 or 102 or 103;

        // ---- level of the slot, and what the next one costs

        int SlotLevel => Instance.GetEquipSlotLevel(WearIndex);
        Equip_Upgrade? Next => Tables.Equip_Upgrade.GetBeanById(SlotLevel);

        public int CurrentMaxLevel => data?.MaxLevel ?? 0;
        public bool IsMax => SlotLevel >= CurrentMaxLevel;
        public int NeedMatID => data?.UpgradeNeed ?? 0;
        public int HaveMatCount => Instance.GetPropByID(NeedMatID)?.Count ?? 0;
        public string? NeedMatUniqueID => Instance.GetPropByID(NeedMatID)?.UniqueID;
        public int NeedMatCount => Next?.UpMaterials ?? Missing("NeedMatCount", SlotLevel, 9999);
        public int NeedGold => Next?.UpCoins ?? Missing("NeedGold", SlotLevel, 0);
        public int NeedExp
        {
            get
            {
                int star = Instance.GetEquipStarLevel(WearIndex);
                return Tables.Equip_Upgrade.GetBeanById(star)?.StarUpExp ?? Missing("NeedGold", star, 0);
            }
        }
        public bool GoldEnough => Instance.CurrencyData[Slot.Gold] >= NeedGold;
        public bool CountEnough => HaveMatCount >= NeedMatCount;
        public bool CanLevelUp => !Overlying && !IsMax && CountEnough && GoldEnough;
        public bool CanCombine => Instance.Equip_can_combine(this);
        public int ExpNum => data?.ExpNum ?? 0;
        public int BreakNeed => data?.BreakNeed ?? 0;
        public int BreakNeedExp => data?.BreakNeedExp ?? 0;
        public int DropEffectID => data?.DropEffectID ?? 0;
        public bool QualityCanUp => Tables.Equip_equip.GetBeanById(EquipID + 1) != null;
        public void QualityUp() => EquipID++;

        static int Missing(string what, int level, int instead)
        {
            Report(Utils.FormatString("{0} level:{1} is not in excel.", what, level));
            return instead;
        }
        static void Report(string text) => SdkManager.Bugly_Report("LocalSave_Equip", text);

        // ---- looks

        public Sprite? Icon => data is { } row ? SpriteManager.GetEquip(row.EquipIcon) : null;
        public Sprite? TypeIcon => Overlying ? null : SpriteManager.GetCharUI("equip_type_" + Position);
        public Color qualityColor => QualityColors.GetValueOrDefault(Quality, Color.White);
        public bool ShowQualityGoldImage => !Overlying && Quality == 5;

        public string NameOnlyString => Tell("装备名称" + IdBase);
        public string QualityString => Quality < 1 ? "" : Tell("equip_quality_" + Quality);
        /// <summary>With its number, for eyes that do not tell its colour.</summary>
        public string QualityAndStep => this is { Overlying: false, data.StepLevel: > 0 and var step } ? Tell("品质_第几等", QualityString, step) : QualityString;
        public string NameString => Overlying ? NameOnlyString : Tell("品质_名称", QualityString, NameOnlyString);
        public string InfoString => Tell("装备描述" + data?.EquipTips);
        public string SpecialInfoString => LanguageManager.Instance.GetEquipSpecialInfo(IsWeapon() ? Type : data?.EquipTips ?? 0);
        /// <summary>What it gives at its first level, a line for each; what lies in piles gives nothing.</summary>
        public string AttributesString => Overlying ? "" : string.Join('\n', Tables.Equip_equip.GetEquipShowAttrs(this, 1).Where(a => a.value is not ("0" or "0%")).Select(a => $"{a.goodType}{Tell("：")}{a.symbol}{a.value}"));
        public override string ToString() => $"UniqueID:{UniqueID} EquipID:{EquipID} Level:{SlotLevel}";

        public List<int> GetSkills() => Tables.Equip_equip.GetSkills(this);

        /// <summary>The entry as an item record.</summary>
        public DItem iteminfo => new()
        {
            ItemGUID = ItemGUID, ItemID = (uint)EquipID, StackCount = (ushort)Count, WearIndex = WearIndex, IsNew = bNew,
        };

        // ---- what it is worth

        /// <summary>What the piece is worth in a fight: its attributes, those it rolled, its skills and its sockets.</summary>
        public int EquipFight
        {
            get
            {
                var fights = Tables.EquipAttr_Fight;
                int fight = 0;
                // the sign of an attribute does not count
                foreach (string text in data?.Attributes ?? [])
                    if (text.Split(' ') is [var name, _, var number])
                        fight += (int)((float.TryParse(number, CultureInfo.InvariantCulture, out float value) ? value : 0) * fights.GetAttrFight(name));

                for (int i = 0; i < 5 && DItemData != null && DItemData.CommonProp.IDList[i] != byte.MaxValue; i++)
                {
                    if (fights.GetBeanById(DItemData.CommonProp.IDList[i]) is not { } row) continue;
                    int stored = DItemData.CommonProp.ValList[i];
                    float value = row.Attribute.Contains('$') ? stored / 100 / 100f : row.Attribute.Contains('%') ? stored / 100f : stored;
                    fight += (int)(value * row.Fight);
                }

                foreach (string text in data?.AdditionSkills ?? [])
                    if (int.TryParse(text, out int skill)) fight += Math.Max(0, SkillFight(skill));
                    else if (text.Split(' ') is [var name, _, var number])
                        fight += (int.TryParse(number, out int value) ? value : 0) * fights.GetAttrFight(name);
                return fight + OpenSoltNum * fights.GetAttrFight("GemSlot");
            }
        }

        static int SkillFight(int skill) =>
            ClientLogic.LogicClientConfig.Instance.GetTable("Skill_skill")?.GetRow(skill)?.GetInt("SkillFight", -1) ?? -1;

        /// <summary>Adds what the levels of the piece's slot have cost to a list of rewards.</summary>
        public void CombineReturn(List<Drop_DropModel.DropData> list)
        {
            int level = SlotLevel;
            if (level < 2 || Instance.GetPropByID(NeedMatID) == null) return;
            for (int i = 1; i < level; i++)
            {
                if (Tables.Equip_Upgrade.GetBeanById(i) is not { } row) continue;
                Add(global::PropType.eCurrency, (int)CurrencyType.Gold, row.UpCoins);
                Add(global::PropType.eEquip, NeedMatID, row.UpMaterials);
            }

            void Add(PropType type, int id, int count)
            {
                if (list.Find(drop => drop.type == type && drop.id == id) is { } same) same.count += count;
                else list.Add(new(type, id, count));
            }
        }

        // ---- attributes

        const string ForPets = "EquipBaby:";

        public string GetAttName(int index) =>
            index >= 0 && index < data?.Attributes?.Length ? Tell("Attr_" + Goods_goods.GetGoodData(data.Attributes[index]).goodType) : "";

        /// <summary>One of the piece's own attributes at the level of its slot.</summary>
        public string GetCurrentAttributeString(int index)
        {
            if (index < 0 || index >= data?.Attributes?.Length || data?.Attributes == null) return "";
            var good = Goods_goods.GetGoodData(data.Attributes[index]);
            int growth = (index < data.AttributesUp?.Length ? data.AttributesUp[index] : 0) * (SlotLevel - 1);
            Goods_goods.Grow(good, growth);
            return good.GetSymbolString() + Goods_goods.Number(Math.Abs(good.percent ? good.value / 100 : good.value)) + (good.percent ? "%" : "");
        }

        /// <summary>What a pet's item changes on the pet.</summary>
        public List<Goods_goods.GoodData> GetBabyAttributes()
        {
            var list = new List<Goods_goods.GoodData>();
            foreach (string[]? texts in new[] { data?.Attributes, data?.AdditionSkills })
                foreach (string text in texts ?? [])
                    if (text.Contains(ForPets)) list.Add(Goods_goods.GetGoodData(text.Replace(ForPets, "")));
            return list;
        }

        public List<int> GetBabySkills() => GetSkills();

        /// <summary>Gives the hero what the piece gives.</summary>
        public void EquipWear(SelfAttributeData attributes, DItem? item, int levelNum)
        {
            var goods = Tables.Equip_equip.GetEquipAttributes(this, false);
            Tables.EquipAttr_Fight.GetEquipAttributes(item!, this, goods, levelNum);
            float factor = 1 + attributes.GetUpPercent(Position);
            foreach (var good in goods)
            {
                good.value *= factor;
                attributes.attribute.Excute(good);
            }
            if (attributes.IsUIProp) return;
            foreach (var good in Tables.Equip_equip.GetEquipAttributes2(this, false)) attributes.attribute.Excute(good);
        }
    }
}
