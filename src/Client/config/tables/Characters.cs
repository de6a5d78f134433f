using System.Collections.Generic;
using System.Linq;
using ClientLogic.Common.ConfigBase;
using ClientLogic.Data;

namespace TableTool;

#nullable disable

/// <summary>Everybody who fights: hero, monsters, bosses, pets.</summary>
public class Character_Char : LocalBean
{
    public int CharID, TypeID;
    [Column(Template = "Game/Models/{0}")] public string ModelID;
    public float BodyScale;
    public string TextureID;
    [Column(Of = typeof(Weapon_weapon))] public int WeaponID;
    [Column(Of = typeof(Weapon_weapon))] public int[] OtherWeapon;
    public int Attackrangetype;
    [Column(Filled = true)] public int Speed;
    public int HP, RotateSpeed, BodyAttack;
    [Column(Filled = true)] public int Divide;
    [Column(Of = typeof(Skill_skill))] public int[] Skills;
    public float BackRatio;
    public float[] ActionSpeed;
    [Column(Of = typeof(Fx_fx))] public int HittedEffectID;
    [Column(Of = typeof(Sound_sound))] public int DeadSoundID;
    [Column(Unread = true)] public int Cache;
    public string ActionAI;
    /// <summary>How far the character sees; without the column, everywhere.</summary>
    [Column(Absent = 2147483648f)] public float FindTargetDis;
    public bool NotDrop;

    /// <summary>How it behaves: as the row says, else by its number.</summary>
    public string Behaviour => string.IsNullOrEmpty(ActionAI) ? "AI" + CharID : ActionAI;

    public int GetWeaponID(int idx, int defaultID) => idx >= 0 && idx < OtherWeapon?.Length ? OtherWeapon[idx] : defaultID;
    public int GetRanWeaponID() => OtherWeapon is { Length: > 0 } ? OtherWeapon[Rng.Int(0, OtherWeapon.Length)] : WeaponID;
}

/// <summary>A level of the player.</summary>
public class Character_Level : LocalBean
{
    public int ID, Exp;
    [Column("Rewards")] DBCKeyValue[] rewards;

    /// <summary>Each "type,id,count": type 1 a currency, 3 an item.</summary>
    public List<string> Rewards { get; } = new();

    public override void OnRead()
    {
        foreach (var (type, id, count) in Sets.Tagged(rewards)) Rewards.Add($"{type},{id},{count}");
    }
}

/// <summary>A pet.</summary>
public class Character_Baby : LocalBean
{
    public int BabyID;
    public string Name;
    public int ModelType;
    public float ModelScale;
    public int DataIndex, UnlockLv, UnlockCostItemID, UnlockCostMoney, UnlockCostItemNum, UpLevelMax, UnStarCostItemID;
    [Column(Unread = true)] public int UnLevelCostItemID;
    [Column(Set = true)] public int[] UpStarCostSet;
    public int AttackValue, AttackBaseValue, AttackSpeed;
    public string[] PlayerAttributes;
    public int[] PlayerAttributesUp;
    [Column(Of = typeof(Skill_skill))] public int[] UnlockSkills;
    [Column(Set = true)] public int[] UpStarBabyValue, UpStarPlayerAttributes;
}

public class Character_CharModel : LocalModel<Character_Char, int>
{
    public string GetActionAI(int CharID) => GetBeanById(CharID) is { } row ? row.ActionAI : "";
}

public class Character_LevelModel : LocalModel<Character_Level, int>
{
    int maxLevel;

    protected override void Forget() => Init();

    public void Init() => maxLevel = GetAllBeans().Count;
    public int GetMaxLevel() => maxLevel;
    public int GetExp(int level) => GetBeanById(level)?.Exp ?? 1;

    /// <summary>How many levels the player gains from some experience.</summary>
    public int GetLevelUpCount(int addexp)
    {
        int level = LocalSave.Instance.GetLevel(), count = 0;
        long total = addexp + LocalSave.Instance.GetExp();
        for (int need; (need = GetExp(level + count)) > 0 && total >= need; count++) total -= need;
        return count;
    }
}

public class Character_BabyModel : LocalModel<Character_Baby, int>
{
    /// <summary>Effects of pets' skills that the server pays for, so that it has to know them.</summary>
    public const int GoldWhileAway = 9000070, GoldOfBosses = 9000090, ExperienceOfWheels = 9000100;

    /// <summary>What the skills that a pet's stars have brought say of such an effect.</summary>
    public float Ratio(DPlayerBabyInfo pet, int effect)
    {
        var skills = LocalModelManager.Instance.Skill_skill;
        return GetBeanById(pet.BabyID) is not { } row ? 0
            : row.UnlockSkills.Take(pet.Star).Select(skills.GetBeanById).Where(skill => skill?.Effects.Contains(effect) == true).Sum(skill => skill.GetInputParamFloat(1, "ratio", 0));
    }

    /// <summary>What a pet of a level and stars gives the player.</summary>
    public List<Goods_goods.GoodData> GetPlayerAttributes(int BabyID, int level, int star)
    {
        var list = new List<Goods_goods.GoodData>();
        var row = GetBeanById(BabyID);
        if (row?.PlayerAttributes == null) return list;
        for (int i = 0; i < star && i < row.UpStarPlayerAttributes.Length; i++) level += row.UpStarPlayerAttributes[i];
        for (int i = 0; i < row.PlayerAttributes.Length; i++)
            list.Add(Goods_goods.Grow(Goods_goods.GetGoodData(row.PlayerAttributes[i]), level * (i < row.PlayerAttributesUp?.Length ? row.PlayerAttributesUp[i] : 0)));
        return list;
    }

    public List<Character_Baby> GetCharBabyList() => GetAllBeans();
}
