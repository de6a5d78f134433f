using System.Collections.Generic;

namespace TableTool;

#nullable disable

/// <summary>The game's numbers.</summary>
public class Config_config : LocalBean
{
    public int ID;
    public string Notes;
    public float Value;
}

/// <summary>What a battle loads ahead when the hero reaches a room.</summary>
public class Preload_load : LocalBean
{
    public int RoomID;
    public string Notes;
    public string[] PlayerBulletsPath, BulletsPath, EffectsPath, MapEffectsPath, GoodsPath;
    [Column(Of = typeof(Sound_sound), Unread = true)] public int[] SoundPath;
    public string[] PicturePath;
}

/// <summary>The rewards of a range of ranks, each "type,id,count".</summary>
public class Rank_reword : LocalBean
{
    public int Rid, SensonID, MinRank, maxRank;
    public string[] Drop;
}

/// <summary>The attributes that the hero's page lists, in order.</summary>
public class RoleInfo_Attr : LocalBean
{
    public int ID;
    public string Attribute;
}

/// <summary>One column of every type.</summary>
public class Test_AttrValue : LocalBean
{
    public string TypeId, Notes;
    public int DeltaValue;
    public long Startlong;
    public bool Test;
    public float Testfloat;
    public double Testdouble;
    public short Testshort;
    public int[] Testarrayint;
    public float[] Testarrayfloat;
    public short[] Testarrayshort;
    public long[] Testarraylong;
    public double[] Testarraydouble;
    public bool[] Testarraybool;
    public string[] Testarraystring;
    public int Testint;
}

public class Config_configModel : LocalModel<Config_config, int>
{
    /// <summary>A number, rounded to the nearest even one where a whole number is asked for; 0 without a row.</summary>
    public T GetValue<T>(int id) where T : struct, System.Numerics.INumber<T> => GetBeanById(id) is { } row ? T.CreateTruncating(typeof(T) == typeof(float) ? row.Value : System.MathF.Round(row.Value)) : default;
}

public class Preload_loadModel : LocalModel<Preload_load, int> { }
public class Test_AttrValueModel : LocalModel<Test_AttrValue, string> { }

public class Rank_rewordModel : LocalModel<Rank_reword, int>
{
    public class RewardOne(Rank_reword row)
    {
        public Rank_reword mRewardData => row;
        public int Rid => row.Rid;
        public int MinRank => row.MinRank;
        public int maxRank => row.maxRank;
        public string[] Drop => row.Drop;
    }

    public int GetMinRank(int index) => GetBeanById(index)?.MinRank ?? -1;
    public int GetMaxRank(int index) => GetBeanById(index)?.maxRank ?? -1;
    public string[] GetDrop(int index) => GetBeanById(index)?.Drop;
    public RewardOne GetRankReward(int rid) => new(GetBeanById(rid));
}

public class RoleInfo_AttrModel : LocalModel<RoleInfo_Attr, int>
{
    readonly List<string> mAttributeList = new();

    protected override void Forget() => mAttributeList.Clear();

    public List<string> GetAttrList()
    {
        if (mAttributeList.Count == 0)
            foreach (var row in GetAllBeans())
                if (!mAttributeList.Contains(row.Attribute)) mAttributeList.Add(row.Attribute);
        return mAttributeList;
    }
}
