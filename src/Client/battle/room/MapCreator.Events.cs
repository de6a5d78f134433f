using System.Collections.Generic;
using Jix.Util;
using TableTool;

// What comes when a room is won: its god or event, the run's currencies, the skill that a monster may drop.
public sealed partial class MapCreator
{
    /// <summary>So many cells from the hero nobody is hidden behind him.</summary>
    const int InSight = 3;

    int turn_table_gold = 100, boss_level_gold = 100, baby_level_gold;

    /// <summary>Whether something has appeared that the hero must deal with before the doors open. A well with wishes left is there again for who comes back, beside open doors.</summary>
    public bool TryCreateEvents()
    {
        if (!GameLogic.Self || Here.met && !GodWishItemctrl.HasWishes) return false;
        EntityHero hero = GameLogic.Self;
        if (Memory.firstgod >= 1)
        {
            int room = Tables.RoomConfig.GetGodSkillIDList().GetValueOrDefault(Memory.firstgod);
            hero.NowSkillType = Memory.firstgod;       // the statue looks like it
            Vector2Int above = GetNearestSafe(new(width / 2, 3), InSight);
            return Announce(CreateGoodNotTrap(DropGood(room), above.x, above.y));
        }
        if (mRoomChildID < 1) return false;
        GameLogic.SetPauseDmg(true);
        int good = DropGood(mRoomChildID);
        bool middle = false;
        int group = Tables.RoomConfig.GetBeanById(mRoomConfigID)?.roomType ?? -1;
        if (group == (int)RoomConfigModel.Child_Type.God_Type)
        {
            int god = Tables.RoomConfig.GetChildKey(mRoomConfigID, mRoomChildID);
            if (god < 1) return false;
            if (god is not (7 or 14)) hero.NowSkillType = god;
        }
        else if (group != (int)RoomConfigModel.Child_Type.Function_Type)
        {
            if (mRoomType != RoomGenerateBase.RoomType.eEvent || level_main is not { } row) return false;
            if (row.ArtisanRoom == 1) hero.NowSkillType = CardSource.Artisan;
            else if (row.GodRoom == 1) hero.NowSkillType = CardSource.Gods;
            else if (row.TraderID == 1 || row.TurntableRoom == 1) middle = true;
            else return false;
        }
        Vector2Int cell = GetNearestSafe(middle ? new(width / 2, height / 2) : DropCell(), InSight);
        return Announce(CreateGoodNotTrap(good, cell.x, cell.y)) && !Here.met;
    }

    /// <summary>Whoever waited for the hero is gone.</summary>
    public void Met()
    {
        Here.met = true;
        Memory.firstgod = 0;
        Memory.Refresh();
    }

    static bool Announce(GameObject? who)
    {
        if (!who) return false;
        GameLogic.Hold.Guide.SomebodyWaits(who.GetComponentInChildren<GodLook>()?.IsGuide == true);
        return true;
    }

    static int DropGood(int room) => Tables.RoomConfig.GetBeanById(room)?.DropGoodID ?? 0;

    /// <summary>Whether a room has nobody to fight, now or later.</summary>
    public bool gotonextdoor_canopen()
    {
        int left = Tables.Level_monsterMain.GetRanCount();
        Debug.Log(Utils.FormatString("isRanMonster:{0},entityCount:{1},ranCout:{2}", isRanMonster, entityCount, left));
        return entityCount == 0 && BornCount == 0 && (!isRanMonster || left == 0);
    }

    // ---- a skill among the drops

    public void AddDropSkill(int skillID)
    {
        Here.found = skillID;
        Memory.Refresh();
        Debug.Log(Utils.FormatString("DropSkill:{0}", skillID));
    }
    public int GetDropSkillID() => Here.found;
    public bool CanDropSkill() => mRoomType == RoomGenerateBase.RoomType.eEvent && Here.found == 0 && level_main?.DropID == 1;
    /// <summary>The card is in the hero's hands. It waits for the end of the fight, and for other cards to be chosen.</summary>
    public void ShowDropSkill(int skillID)
    {
        if (skillID == 0) return;
        if (!RoomGenerateBase.RoomClear() || OneSkillUICtrl.IsChoosing) mSequencePool.Get().Wait(.2f).Call(() => ShowDropSkill(skillID));
        else WindowUI.ShowWindow(WindowID.WindowID_GetSkill);
    }

    // ---- currencies

    /// <summary>Scatters what the server lets the run drop around the hero.</summary>
    public void CreateDropGold()
    {
        if (!GameLogic.Self) return;
        var drops = new List<BattleDropData>();
        GameLogic.Self.OnCurrentyUpdate?.Invoke();
        foreach (var (kind, amount) in LocalSave.Instance.DropGoldDict)
        {
            if (kind == Slot.RoomOfferings) continue;
            mSequencePool.Get().Wait(1).Call(() => GameLogic.ShowGoldNumChange(kind, amount));
            AddDropGrod(drops, kind, amount);
        }
        if (drops.Count > 0) GameLogic.Release.Mode.CreateGoods(HeroPosition, drops, 3);
    }

    public List<BattleDropData> AddDropGrod(List<BattleDropData> list, int kind, int amount) =>
        EntityMonsterBase.Pile(list, kind == Slot.Offerings ? FoodOneType.eExp01 : EntityMonsterBase.SmallestOf(kind), amount / 100, amount % 100 / 10, amount % 10);

    // ---- rates, in percent, that skills raise

    public void AddTurnTableGold(int value) => Raise(ref turn_table_gold, value, nameof(AddTurnTableGold));
    public int GetTurnTableGold() => turn_table_gold;
    public void AddBossLevelGold(int value) => Raise(ref boss_level_gold, value, nameof(AddBossLevelGold));
    public float GetBossLevelGold() => boss_level_gold;
    public void AddBabyLevelGold(int value) => Raise(ref baby_level_gold, value, nameof(AddBabyLevelGold));
    public float GetBabyLevelGold() => baby_level_gold;
    static void Raise(ref int rate, int value, string name)
    {
        rate += value;
        Debug.Log(Utils.FormatString("{0} rate:{1}", name, rate));
    }
}
