/*
 * Turns attribute keys with their values into changes of one entity in battle. ExcuteAttributes
 * hands prefixed keys to the pets or to the hero's level-up code, offers the rest to the attribute
 * sets, runs follow-ups for certain keys and leaves what was not taken to ExcuteBattleKey. Percent
 * values count in ten-thousandths, so 1000 is 10%. Bonuses tied to standing or moving go on and
 * off through the same entry point, as a value and later its negative. Pet attributes and skill
 * ids are kept in lists here, and a change to them asks the pets to update.
 */
using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

public sealed partial class EntityData
{
    /// <summary>
    /// A factor that grows by addition: two changes of 1000 through BulletSpeed% make 1.2, not
    /// 1.21.
    /// </summary>
    public float BulletSpeed = 1;

    /// <summary>Applies an attribute text such as "Attack% + 10".</summary>
    public void ExcuteAttributes(string text) => ExcuteAttributes(Goods_goods.GetGoodData(text));
    public void ExcuteAttributes(Goods_goods.GoodData data) => ExcuteAttributes(data.goodType, (long)data.value);

    /// <summary>Applies a key: the attribute set first, then the hero's sheet, then the keys that only a battle knows.</summary>
    public void ExcuteAttributes(string name, long value)
    {
        // The length check sends a bare prefix on to the attribute set, since no key would be left
        // after it. "Baby:Attack%" reaches the pets as "Attack%".
        if (name.Length > 5 && name.StartsWith("Baby:", StringComparison.Ordinal))
        {
            // Pet attributes travel as text in whole percents, as in "Attack% + 10", so 1000
            // becomes 10 here. It is an integer division: 1050 gives 10 as well.
            if (name.Contains('%')) value /= 100;
            ExcuteBabyAttributes(name[5..], value);
            return;
        }
        if (name.StartsWith("EquipBaby:", StringComparison.Ordinal)) return;
        if (name.StartsWith("LevelUp:", StringComparison.Ordinal) && m_Entity is EntityHero hero)
        {
            hero.ExcuteLevelUpAttributes(name[8..], value);
            return;
        }
        bool handled = attribute.Excute(name, value);
        // The hero's sheet is offered only values from 1 up. A negative value that the attribute
        // set doesn't take goes straight on to the battle keys.
        if (!handled && value >= 1) handled = GameLogic.SelfAttribute.Excute(name, value);
        // These follow-ups run whether or not the key was taken, and after the attribute set has
        // changed: UpdateBodyScale and OnMoveEvent read the new totals from it.
        switch (name)
        {
            case "BodyScale%":
                UpdateBodyScale();
                break;
            case "AttackSpeed%" when Animated():
                m_Entity.mAniCtrlBase!.UpdateAnimationSpeed("AttackPrev", value / 10000f);
                m_Entity.mAniCtrlBase.UpdateAnimationSpeed("AttackEnd", value / 10000f);
                break;
            case "AttackSpeed%_Buff" when Animated():
                m_Entity.mAniCtrlBase!.UpdateWeaponSpeed(value / 10000f);
                break;
            case "StaticReduce%":
                OnMoveEvent(m_Entity.m_MoveCtrl != null && m_Entity.m_MoveCtrl.GetMoving());
                break;
            case "HP2AttackSpeed%" or "HP2Miss%":
                GrowWithLostHP();
                break;
            // With three pets a value of 500 becomes 1500 of Attack%, applied by calling this
            // method again. The count is that of this moment.
            case "BabyCountAttack%" when mBabies.Count > 0:
                ExcuteAttributes("Attack%", value * mBabies.Count);
                break;
            case "BabyCountAttackSpeed%" when mBabies.Count > 0:
                ExcuteAttributes("AttackSpeed%", value * mBabies.Count);
                break;
        }
        if (!handled) ExcuteBattleKey(name, value);
    }

    bool Animated()
    {
        if (m_Entity.m_AniCtrl == null) Debug.Log("m_Entity.m_AniCtrl is null");
        else if (m_Entity.mAniCtrlBase == null) Debug.Log("m_Entity.m_AniCtrl。mAniCtrlBase is null");
        else return true;
        return false;
    }

    /// <summary>
    /// Some keys set a state and others add to it. A key that matches no case, or whose guard
    /// refuses it, does nothing.
    /// </summary>
    void ExcuteBattleKey(string name, long value)
    {
        switch (name)
        {
            case "HPRecover": Attribute_HP(value); break;
            case "HPRecover%": Attribute_HPPercent(value); break;
            case "HPRecoverBase%": Attribute_HPBasePercent(value); break;
            case "HPRecoverFixed": GameLogic.Send_Recover(m_Entity, value, 0); break;
            case "HPRecoverFixed%":
                GameLogic.Send_Recover(m_Entity, MathJix.CeilToInt(value * attribute.GetHPBase() / 10000f), 0);
                break;
            case "AllSpeed%": Modify_AllSpeed(value); break;
            case "BulletSpeed%": Modify_BulletSpeed(value / 10000f); break;
            // Counts one cause up from 1 on and one down for anything less; the size of the value
            // doesn't matter.
            case "Invincible": Modify_Invincible(value >= 1); break;
            case "Infirmity": InfirmityCount = (int)value; break;
            case "GodSpear": GodSpearCount = (int)value; break;
            case "Disorder": IsDisorder = value >= 1; break;
            case "HideGodDoor": IsHideGodDoor = value >= 1; break;
            case "NotGainOblation":
                NotGainOblation += (int)value;
                // Several causes can forbid this at once; the save data hears true only when the
                // sum is back at exactly zero.
                LocalSave.Instance.base_lg.Game_IsAllowGetOblation(NotGainOblation == 0);
                break;
            case "MaxLevel": MaxLevel += (int)value; break;
            case "Exp": LocalSave.Instance.UserInfo_UpdateOblationGold(value, true); break;
            case "BabyArgs": m_Entity.SetBabyArgs(value); break;
            case "Gold" when LocalSave.Instance.CanAddShowGold(Slot.Gold):
                LocalSave.Instance.Modify_ShowGold(value);
                m_Entity.OnStoneMoneyAdd?.Invoke(value);
                break;
            case "ForgeKey" when LocalSave.Instance.CanAddShowGold(Slot.ForgeKeys):
                LocalSave.Instance.Modify_ShowForgeKey(value);
                m_Entity.OnSmithStoneAdd?.Invoke(value);
                break;
            case "TalentKey" when LocalSave.Instance.CanAddShowGold(Slot.TalentKeys):
                LocalSave.Instance.Modify_ShowTalentKey(value, true);
                m_Entity.OnTalentAdd?.Invoke(value);
                break;
            case "PetFood" when LocalSave.Instance.CanAddShowGold(Slot.PetFood):
                LocalSave.Instance.Modify_ShowPetFood(value);
                m_Entity.OnPetFoodAdd?.Invoke(value);
                break;
            case "StoneKey" when LocalSave.Instance.CanAddShowGold(Slot.Stone):
                LocalSave.Instance.Modify_ShowStoneKey(value);
                break;
            case "WoodKey" when LocalSave.Instance.CanAddShowGold(Slot.Wood):
                LocalSave.Instance.Modify_ShowWoodKey(value);
                break;
            case "AttackParentAttack%": TakeFromOwner(attribute.AttackValue, value); break;
            case "BodyHitParentAttack%": TakeFromOwner(attribute.BodyHit, value); break;
        }
    }

    /// <summary>A summoned entity fights with a share of its owner's attack.</summary>
    void TakeFromOwner(EntityAttributeBase.ValueBase mine, long value)
    {
        // Only a summoned entity with an owner other than itself gets a share. Of an owner's count
        // of 200 a value of 5000 gives 5000 * 200 / 10000 = 100. AttackParentAttack% and
        // BodyHitParentAttack% both measure against the owner's attack.
        if (m_Entity is not EntityCallBase) return;
        EntityBase owner = m_Entity.GetParent();
        if (owner && owner != m_Entity) mine.InitValueCount(value * owner.m_EntityData.attribute.AttackValue.ValueCount / 10000);
    }

    public void UpdateBodyScale() => m_Entity.SetBodyScale(attribute.BodyScale.Value);

    /// <summary>
    /// Calls the attribute set directly, so none of the follow-ups in ExcuteAttributes run.
    /// Movement changes even when there is no animator to speed up.
    /// </summary>
    public void Modify_AllSpeed(long value)
    {
        if (Animated()) m_Entity.mAniCtrlBase!.SetAllSpeed(value / 10000f);
        attribute.Excute("MoveSpeed%", value);
    }
    public void Modify_BulletSpeed(float value) => BulletSpeed += value;

    // ---- damage resistance while standing still

    StaticAddData? mStaticReduce;
    MoveAddData? mMoveAdd;

    void OnMoveEvent(bool value)
    {
        mStaticReduce ??= new() { goodType = "DamageResist%" };
        mStaticReduce.Update(m_Entity, value, attribute.StaticReducePercent.ValuePercent);
        mMoveAdd?.Update(m_Entity, value, mMoveAdd.value);
    }

    /// <summary>A bonus that holds while its entity stands.</summary>
    public class StaticAddData
    {
        public string goodType = "";
        public long value;
        /// <summary>
        /// While this is true the entity carries value of goodType, and exactly that amount has to
        /// be taken off later. It may be true with a value of zero.
        /// </summary>
        public bool bAdded;

        protected virtual bool Holds(bool move) => !move;

        public void Update(EntityBase entity, bool move, long value)
        {
            // Exchanges a held bonus by taking the old amount off before the new one is stored,
            // because Set reads the field. Standing with 1000 and then 1500: -1000 goes out, the
            // flag falls, and the last line puts +1500 on.
            if (value != this.value)
            {
                if (bAdded) Set(entity, false);
                this.value = value;
            }
            if (Holds(move) != bAdded) Set(entity, !bAdded);
        }

        void Set(EntityBase entity, bool on)
        {
            bAdded = on;
            if (value != 0) entity.m_EntityData.ExcuteAttributes(goodType, on ? value : -value);
        }
    }

    /// <summary>A bonus that holds while its entity moves.</summary>
    public sealed class MoveAddData : StaticAddData
    {
        protected override bool Holds(bool move) => move;
    }

    // ---- values that skill effects leave for each other

    readonly Dictionary<string, object?> mArgs = new();
    readonly Dictionary<(string, string), string> argNames = new();

    // the joined names are kept: some are asked for with every hit
    string ArgName(string className, string key)
    {
        if (!argNames.TryGetValue((className, key), out string? name)) argNames[(className, key)] = name = className + "_" + key;
        return name;
    }

    /// <summary>Stores a value; a number that is there already grows by it, unless it is to be replaced.</summary>
    public void SetArgs(string className, string key, object? o, bool over = false)
    {
        string name = ArgName(className, key);
        // A missing entry leaves old null, so the last arm stores the value as it is. Only equal
        // number types add up: int 2 and int 3 make 5, but a float 3 replaces an int 2.
        mArgs.TryGetValue(name, out object? old);
        mArgs[name] = over ? o : (old, o) switch
        {
            (int a, int b) => a + b,
            (float a, float b) => a + b,
            (long a, long b) => a + b,
            _ => o,
        };
    }

    public T? GetArgs<T>(string className, string key)
    {
        if (!mArgs.TryGetValue(ArgName(className, key), out object? o) || o == null) return default;
        // A stored int can be asked for as a float and is converted; a value that can't be
        // converted throws. The invariant culture reads a text such as "0.5" alike under any
        // regional setting.
        return o is T value ? value : (T)Convert.ChangeType(o, typeof(T), System.Globalization.CultureInfo.InvariantCulture);
    }

    public void ClearArgs() => mArgs.Clear();

    // ---- pets

    public readonly List<EntityBabyBase> mBabies = new();
    public readonly List<string> mBabyAttributes = new();
    public readonly List<int> mBabySkillIds = new();
    /// <summary>What a pet has received from its owner.</summary>
    public readonly List<string> mSelfAttributes = new();

    public void AddBaby(EntityBabyBase entity)
    {
        GameLogic.Release.Entity.Add(entity);
        mBabies.Add(entity);
    }
    public void RemoveBaby(EntityBabyBase entity) => mBabies.Remove(entity);

    public void ExcuteBabyAttributes(string name, long value) => AddBabyAttribute(Utils.FormatString("{0} + {1}", name, value));
    public void AddBabyAttribute(string value)
    {
        mBabyAttributes.Add(value);
        BabyUpdateAttributes();
    }
    public void RemoveBabyAttribute(string value)
    {
        // Takes out the first equal text only, so it must be spelled exactly as it was added, and
        // a duplicate from another source stays.
        mBabyAttributes.Remove(value);
        BabyUpdateAttributes();
    }
    public void BabyUpdateAttributes()
    {
        // A pet must not join or leave mBabies during its update, or the enumeration throws.
        foreach (EntityBabyBase pet in mBabies) pet.UpdateAttributes();
    }

    public void AddBabyLearnSkillId(int skillid)
    {
        mBabySkillIds.Add(skillid);
        BabyUpdateSkillIds();
    }
    public void BabyUpdateSkillIds()
    {
        foreach (EntityBabyBase pet in mBabies) pet.UpdateSkillIds();
    }
    public void BabyResistBullet(bool value)
    {
        // Reaches only the pets present now; nothing is stored for one that is added later.
        foreach (EntityBabyBase pet in mBabies) pet.SetCollider(value);
    }
}
