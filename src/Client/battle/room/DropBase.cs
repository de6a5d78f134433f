using System;
using System.Collections.Generic;
using TableTool;

/// <summary>What a monster drops: while it is hurt, and when it dies.</summary>
public abstract class DropBase
{
    protected Soldier_soldier m_Data { get; private set; }
    protected long MaxHP, currentHP;
    protected readonly List<BattleDropData> mList = new();

    public void Init(Soldier_soldier data, long hp)
    {
        m_Data = data;
        MaxHP = currentHP = hp;
        OnInit();
    }
    public List<BattleDropData> GetDropDead() => OnGetDropDead();
    /// <summary>For a change of its hit points; none, or a list that the next call uses again.</summary>
    public List<BattleDropData>? GetHittedList(long hit) => OnGetHittedList(hit);

    protected virtual void OnInit() { }
    protected virtual List<BattleDropData> OnGetDropDead() => mList;
    protected virtual List<BattleDropData>? OnGetHittedList(long hit) => null;
}

public class DropDefault : DropBase
{
    protected override List<BattleDropData> OnGetDropDead()
    {
        GameLogic.Hold.Drop.GetRandomLevel(mList, m_Data);
        return mList;
    }
}

public sealed class DropChallenge101 : DropBase;

/// <summary>Spreads a monster's gold over the hit points that it loses.</summary>
public sealed class DropGold : DropDefault
{
    readonly List<BattleDropData> mHittedList = new();
    int listcount, allcount;

    protected override void OnInit()
    {
        GameLogic.Hold.Drop.GetRandomGoldHitted(mList, m_Data);
        listcount = allcount = mList.Count;
    }

    protected override List<BattleDropData> OnGetHittedList(long hit)
    {
        mHittedList.Clear();
        currentHP += hit;
        int left = (int)((float)currentHP / MaxHP * listcount);
        int release = Math.Min(allcount - left, mList.Count);
        allcount = left;
        if (release <= 0) return mHittedList;
        mHittedList.AddRange(mList.GetRange(0, release));
        mList.RemoveRange(0, release);
        return mHittedList;
    }
}
