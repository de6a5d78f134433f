using System;
using System.Collections.Generic;

namespace Jix.Util;

public class WeightRandomDataBase(int id)
{
    public int id = id, weight;
}

/// <summary>A bullet that an entity's attack may send from above.</summary>
public sealed class AttackCallData : WeightRandomDataBase
{
    public float hitratio;
    public AttackCallData(int bulletid, float hitratio, int weight) : base(bulletid) => (this.hitratio, this.weight) = (hitratio, weight);
    public override string ToString() => $"AttackCallData id:{id}, weight:{weight}";
}

/// <summary>Something that may happen where a monster died.</summary>
public sealed class DeadCallData : WeightRandomDataBase
{
    public Action<EntityBase>? OnDead;
    public DeadCallData(int id, Action<EntityBase>? OnDead, int weight) : base(id) => (this.OnDead, this.weight) = (OnDead, weight);
    public override string ToString() => Utils.FormatString("DeadCallData id:{0}, weight:{1}", id, weight);
}

/// <summary>Entries drawn by weight from the battle's random source.</summary>
public class WeightRandom<T> where T : WeightRandomDataBase
{
    protected readonly List<T> list = new();
    protected int allweight;

    public void Add(T t, int weight)
    {
        t.weight = weight;
        list.Add(t);
        allweight += weight;
    }

    public void Remove(T t) { if (list.Remove(t)) allweight -= t.weight; }

    public int GetAllWeight() => allweight;

    public T GetRandom()
    {
        int ran = GameLogic.Random(0, allweight);
        foreach (var one in list)
        {
            if (ran < one.weight) return one;
            ran -= one.weight;
        }
        throw new InvalidOperationException(ErrorText);
    }

    protected virtual string ErrorText => Utils.FormatString("WeightRandom<{0}>.GetRandom Weight Random Error!!!", typeof(T).FullName);
}

/// <summary>Entries of the pickers of numbers, whose errors name no type.</summary>
sealed class WeightRandomIds<T> : WeightRandom<T> where T : WeightRandomDataBase
{
    protected override string ErrorText => "WeightRandom.GetRandom Weight Random Error!!!";
    public override string ToString() => string.Concat(list.ConvertAll(one => $"{one.id}:{one.weight} "));
}

/// <summary>Numbers drawn by weight.</summary>
public class WeightRandom
{
    readonly WeightRandomIds<WeightRandomDataBase> ids = new();

    public void Add(int id, int weight) => ids.Add(new WeightRandomDataBase(id), weight);
    public int GetRandom() => ids.GetRandom().id;
    public override string ToString() => ids.ToString();
}

/// <summary>An entry that counts how often it came out in a row.</summary>
public sealed class WeightRandomCountData(int id) : WeightRandomDataBase(id)
{
    int randomcount, lastrandomindex;

    /// <summary>Whether it may be the next result after that many draws.</summary>
    public bool GetCanRandom(int randomindex, int maxcount)
    {
        if (randomindex == lastrandomindex) return randomcount < maxcount;
        randomcount = 0;
        return true;
    }

    public void RandomSelf(int randomindex)
    {
        randomcount++;
        lastrandomindex = randomindex;
    }
}

/// <summary>Numbers drawn by weight, none more than a set number of times in a row.</summary>
public sealed class WeightRandomCount(int maxcontinuecount)
{
    readonly WeightRandomIds<WeightRandomCountData> ids = new();
    int randomindex;

    /// <summary>Holds the numbers 0 to maxcount - 1, all equally likely.</summary>
    public WeightRandomCount(int maxcontinuecount, int maxcount) : this(maxcontinuecount)
    {
        for (int i = 0; i < maxcount; i++) Add(i, 1);
    }

    public void Add(int id, int weight) => ids.Add(new WeightRandomCountData(id), weight);

    public int GetRandom()
    {
        // A picker whose only possible entry is blocked would draw for ever.
        for (int tries = 0; tries < 1000; tries++)
        {
            var one = ids.GetRandom();
            if (!one.GetCanRandom(randomindex, maxcontinuecount)) continue;
            one.RandomSelf(++randomindex);
            return one.id;
        }
        throw new InvalidOperationException("WeightRandom.GetRandom Weight Random Error!!!");
    }
}
