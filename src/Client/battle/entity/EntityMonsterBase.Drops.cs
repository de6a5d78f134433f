using System;
using System.Collections.Generic;
using TableTool;

// What a monster leaves behind: its share of what the server has granted for the run.
public partial class EntityMonsterBase
{
    public void CreateGoods()
    {
        OnCreateDeadGoods();
        CreateDeadGoods(OnGetGoodList());
    }

    void CreateDeadGoods(List<BattleDropData> list)
    {
        if (list.Count > 0) GameLogic.Release.Mode.CreateGoods(position, list, m_SoldierData?.DropRadius ?? 1);
    }

    protected override List<BattleDropData> OnGetGoodList()
    {
        var list = new List<BattleDropData>();
        if (GameLogic.Release.Game.RoomState != RoomState.Runing || bCall || m_SoldierData == null || m_Data.NotDrop) return list;
        if (GameLogic.Self)
        {
            if (!GameLogic.Self.m_EntityData.GetIsNotGainOblation())
                foreach (var (key, amount) in MonsterDropGold()) AddDropGrod(list, key, amount);
            AddDropExp(list, MonsterDropExp());
        }
        DropEquips(list);
        DropSkill(list);
        DropHearts(list);
        return list;
    }

    // the run's budget is shared by everybody who still stands; the hero's helpers have no part in it
    static int Left => Math.Max(Standing(true), 1);
    static float WaveRatio => BattleLevelWaveCtrl.havewave && BattleLevelWaveCtrl.maxwave > 0 ? (float)BattleLevelWaveCtrl.nowwave / BattleLevelWaveCtrl.maxwave : 1;

    static int NotSummoned() => Standing(false);
    static int Standing(bool summoned)
    {
        int n = 0;
        foreach (var e in GameLogic.Release.Entity.GetEntities()) if (e is not EntityPartBodyBase && (summoned || !e.bCall)) n++;
        return n;
    }

    public Dictionary<int, int> MonsterDropGold()
    {
        var shares = new Dictionary<int, int>();
        if (!LocalSave.Instance.DropGoldDict.TryGetValue(Slot.RoomOfferings, out int v) || v < 1) return shares;
        int share = Math.Min(v, (int)(WaveRatio * (v / Left)));
        if (share < 1) return shares;
        shares[Slot.RoomOfferings] = share;
        LocalSave.Instance.DropGoldDict[Slot.RoomOfferings] = v - share;
        return shares;
    }

    public int MonsterDropExp()
    {
        if (LocalSave.Instance.DropExpNum < 1) return 0;
        int share = Math.Min(LocalSave.Instance.DropExpNum, (int)(WaveRatio * (LocalSave.Instance.DropExpNum / Left)));
        LocalSave.Instance.DropExpNum -= share;
        return share;
    }

    internal static FoodOneType SmallestOf(int type) => type switch
    {
        Slot.Stone => FoodOneType.eMuCai01,
        Slot.Wood => FoodOneType.eShiCai01,
        Slot.ForgeKeys => FoodOneType.eDuanZao01,
        Slot.TalentKeys => FoodOneType.eTianFu01,
        Slot.PetFood => FoodOneType.eShouLiang01,
        Slot.RoomOfferings => FoodOneType.eExp01,
        _ => FoodOneType.eShiBi01
    };

    /// <summary>Pick-ups of hundreds, tens and ones; the odd crystals make one of ten.</summary>
    public static List<BattleDropData> AddDropGrod(List<BattleDropData> list, int type, int goldNum)
    {
        int ones = goldNum % 10, tens = goldNum % 100 / 10;
        if (type == Slot.RoomOfferings) (ones, tens) = (0, tens + Math.Min(ones, 1));
        return Pile(list, SmallestOf(type), goldNum / 100, tens, ones);
    }

    internal static List<BattleDropData> Pile(List<BattleDropData> list, FoodOneType smallest, int hundreds, int tens, int ones)
    {
        Add(list, smallest + 2, hundreds);
        Add(list, smallest + 1, tens);
        Add(list, smallest, ones);
        return list;
    }

    static void Add(List<BattleDropData> list, FoodOneType kind, int count)
    {
        for (int i = 0; i < count; i++) list.Add(new(FoodType.eGold, kind, 0));
    }

    public static List<BattleDropData> AddDropExp(List<BattleDropData> list, int ExpNum)
    {
        if (ExpNum >= 1) Add(list, ExpNum >= 1000 ? FoodOneType.eDropExp03 : ExpNum >= 100 ? FoodOneType.eDropExp02 : FoodOneType.eDropExp01, 1);
        return list;
    }

    /// <summary>One now and then; the last monster and a boss bring the rest.</summary>
    void DropEquips(List<BattleDropData> list)
    {
        foreach (var e in GameLogic.Release.Entity.GetEntities()) if (e != this && e.IsBoos) return;
        if (NotSummoned() == 1 || IsBoos)
        {
            foreach (var reward in LocalSave.Instance.PreRewardList) AddEquip(list, reward);
            LocalSave.Instance.PreRewardList.Clear();
        }
        else if (isGetReward()) AddEquip(list, RandomReward());
    }

    /// <summary>Some guards have a card with them.</summary>
    void DropSkill(List<BattleDropData> list)
    {
        const int OneIn = 8, Gods = 6;
        var map = GameLogic.Release.MapCreatorCtrl;
        if (!IsShield || !GameLogic.Self || !map.CanDropSkill() || GameLogic.Random(0, OneIn) > 0) return;
        int skill = GameLogic.Self.DrawSkill(GameLogic.Random(1, Gods + 1));
        if (skill <= 0) return;
        map.AddDropSkill(skill);
        list.Add(new(FoodType.eSkill, default, skill));
    }

    static void AddEquip(List<BattleDropData> list, LocalSave.RewardData reward)
    {
        if (reward.type == 0 && LocalSave.GetNewEquipByID(reward.id, reward.count) is { } one) list.Add(new(FoodType.eEquip, default, one));
    }

    public static bool isGetReward()
    {
        int left = LocalSave.Instance.PreRewardList.Count;
        return left > 0 && WaveRatio * ((float)left / Math.Max(NotSummoned(), 1)) * 100 > GameLogic.Random(0, 100);
    }

    public static LocalSave.RewardData RandomReward()
    {
        int i = GameLogic.Random(0, LocalSave.Instance.PreRewardList.Count);
        var reward = LocalSave.Instance.PreRewardList[i];
        LocalSave.Instance.PreRewardList.RemoveAt(i);
        return reward;
    }

    void DropHearts(List<BattleDropData> list)
    {
        if (!GameLogic.Hold.BattleData.Challenge_RecoverHP()) return;
        int luck = GameLogic.Self ? (int)(GameLogic.Self.m_EntityData.attribute.Monster_HPDrop.Value * 100) : 0;
        Heart(list, luck + m_SoldierData!.HPDrop1);
        Heart(list, luck + m_SoldierData.HPDrop2);
        Heart(list, luck + m_SoldierData.HPDrop3);
    }

    static void Heart(List<BattleDropData> list, int chance)
    {
        if (GameLogic.Random(0f, 100f) < chance) list.Add(new(FoodType.eHP, FoodOneType.eHP0020, 0));
    }
}
