namespace TableTool;

#nullable disable

/// <summary>What a won room pays; its number is chapter × 1000 + room. Only the server reads it.</summary>
public class Room_pay : LocalBean
{
    public int ID, Gold, Exp, Offerings;
}

/// <summary>What every fight of a chapter may pay besides, chances in 1/10000. Only the server reads it.</summary>
public class Chapter_pay : LocalBean
{
    /// <summary>Round × 100 + chapter, the first round being 0.</summary>
    public int ID;
    /// <summary>Of what its rooms pay, in percent.</summary>
    public int Rooms;
    /// <summary>How many times its gold a gold room pays.</summary>
    public int GoldRoom;
    public int ItemChance;
    /// <summary>The lists of a fight and of the boss, whose item is certain.</summary>
    [Column(Of = typeof(Drop_Drop))] public int ItemList, BossList;
    public int MaterialChance;
    [Column(Of = typeof(Equip_equip))] public int Material;
    public int TalentKeys, PetFood;
    /// <summary>Eggs are found as soon as there is a place for pets.</summary>
    public int EggChance;
    [Column(Of = typeof(Drop_Drop))] public int EggList;
    /// <summary>What the forge needs, as soon as there is one.</summary>
    public int ForgeChance;
    [Column(Of = typeof(Drop_Drop))] public int ForgeList;
}

public class Room_payModel : LocalModel<Room_pay, int> { }
public class Chapter_payModel : LocalModel<Chapter_pay, int> { }
