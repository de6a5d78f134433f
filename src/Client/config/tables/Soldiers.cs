using System.Collections.Generic;

namespace TableTool;

#nullable disable

/// <summary>What a monster leaves behind.</summary>
public class Soldier_soldier : LocalBean
{
    [Column(Of = typeof(Character_Char))] public int CharID;
    public string Notes;
    [Column(Of = typeof(Drop_Gold))] public int GoldDropLevel;
    [Column(Unread = true)] public int ScrollDropLevel;
    [Column(Of = typeof(Drop_Gold))] public int GoldDropGold1, GoldDropGold2;
    [Column(Unread = true)] public float EquipRate;
    public int Exp, DropRadius, HPDrop1, HPDrop2, HPDrop3;
    [Column(Of = typeof(Sound_sound))] public int BodyHitSoundID;
}

public class Soldier_standard : LocalBean
{
    public int Level;
    [Column(Unread = true)] public int Integral_Up, Integral_Down, Standard_Attack;
    [Column(Unread = true)] public string[] ScrollRate;
    [Column(Unread = true)] public int Standard_HpMax;
    [Column(Unread = true)] public float Coins_Ratio, Exp_Ratio;
    [Column(Unread = true)] public string[] ScrollRateBoss;
}

/// <summary>A furnace of the forge, and the tier that an amount of material reaches; the highest tier stands first.</summary>
[Table("Smith")]
public class Smith_smith : LocalBean
{
    public int ID, MatTotal;
    [Column("MatLowNum", From = 1, To = 3)] public List<int> MatLowNumList;
    public int ConsumeItem, ConsumeItemNum, LockBuildLv;
    [Column(Tag = Sets.CostMoney)] public Dictionary<int, int> UseMoney;
    [Column(Tag = Sets.CostItem)] public Dictionary<int, int> MatCondSET;
    /// <summary>Seconds on the anvil.</summary>
    public int Time;
}

public class Soldier_soldierModel : LocalModel<Soldier_soldier, int> { }
public class Soldier_standardModel : LocalModel<Soldier_standard, int> { }

public class Smith_smithModel : LocalModel<Smith_smith, int>
{
    /// <summary>The tier of an amount of material, an empty row below the lowest.</summary>
    public Smith_smith GetSmithByNum(int useNum) => GetAllBeans().Find(r => r.MatTotal <= useNum) ?? new Smith_smith();

    /// <summary>With every fifth part a hammer, the work is drawn twice, and the better one stays.</summary>
    public static bool IsFine(int hammers, int all) => hammers * 5 >= all;
}
