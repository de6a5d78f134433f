using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;
using ClientNet.Common.Base;
using TableTool;
using static ClientLogic.GameCommon.ITEM_BOX_TYPE;

/// <summary>What somebody does at home with what the runs have brought: everything that the camp offers, by the requests of its windows.</summary>
static class Household
{
    const int Gold = 3, Diamonds = 2, NormalTickets = 4, LargeTickets = 5, Tree = 7, Forge = 8, Places = 8, Bag = (int)IB_BAG, KeysOfRun = 3, Thread = 2000001;
    const int Break = 5, Night = 8 * 60;     // minutes

    static LocalSave Save => LocalSave.Instance;
    static ClientLogic.Logic.BaseLogic Ask => Save.base_lg;
    static LocalModelManager Tables => LocalModelManager.Instance;

    /// <summary>The server answers; his diary notes what he has done.</summary>
    static void Then([CallerMemberName] string deed = "")
    {
        Diary.Do(deed);
        Visitor.Run(.2f);
    }

    /// <summary>A look round the camp after a run. Who does not care opens, wears and improves, and no more.</summary>
    public static void Keep(bool cares = true)
    {
        Visitor.Rest(Save.CurrencyData[1] < 2 * KeysOfRun ? Night : Break);
        Diary.ComeHome();
        OpenBoxes();
        TakeGifts();
        Build();
        if (cares)
        {
            Pray();
            Melt();
        }
        Diary.LookRound();      // before spare pieces are gone
        Wear();
        if (cares)
        {
            SetGems();
            FeedStars();
            Learn();
            KeepPets();
            Shop();
        }
        Improve();
        while (cares && BuyThreads()) Improve();
        Visitor.Run(1.5f);
        Visitor.Dismiss();
        Diary.LookRound();
    }

    static void OpenBoxes()
    {
        int journey = Save.GetGameRunData().GetCurWeeks(false);
        var week = Save.GetGameRunData().GetCurWeeksInfo(false);
        foreach (var box in Tables.Box_ChapterBox.GetCurrentList(journey).Where(b => b.Chapter > week.GetStageNum && b.Chapter <= week.CurStage * 100 + week.StageNum).OrderBy(b => b.Chapter).ToArray())
        {
            Ask.HallGreat_GetSectionReward(box.ID, journey);
            Then();
        }
    }

    /// <summary>What friends have left in the basket, and the camp's chests.</summary>
    static void TakeGifts()
    {
        if (Save.mHarvest.get_can_reward())
        {
            Ask.Harvest_Ask(true);
            Then();
        }
        foreach (var chest in ChestKeeper.All)
        {
            if (ChestKeeper.Owned(chest) == 0 && !ChestKeeper.IsGiftReady(chest)) continue;
            ChestKeeper.Next(chest);
            Then();
            WindowUI.CloseWindow(WindowID.WindowID_BoxOpen);
        }
    }

    static bool Has(Dictionary<int, int>? price, int share = 1) => price == null || price.All(p => Save.CurrencyData[p.Key] >= p.Value * share);

    /// <summary>Gathers what the huts have made, and builds on, a new house before a better one: it may take half of the gold.</summary>
    static void Build()
    {
        foreach (int type in Tables.BuildList.GetAllBeans().Select(row => row.BuildType).Distinct().OrderBy(type => Save.GetBuildData(type).Level).ToArray())
        {
            var house = Save.GetBuildData(type);
            if (house.LevelUpTime > 0)
            {
                Ask.Player_BuildListLevelUpComplate(type);
                Then();
            }
            else if (house.Level > 0 && BuildListModel.GetCurrency(type) > 0)
            {
                Ask.Player_BuildListGetReward(type);
                Then();
            }
            var levels = Tables.BuildList.GetBuildDictByType(type);
            house = Save.GetBuildData(type);
            if (house.LevelUpTime > 0 || !levels.ContainsKey(house.Level + 1) || !levels.TryGetValue(house.Level, out var row) || !levels.TryGetValue(0, out var first)) continue;
            if (Save.GetLevel() < first.PlayerLevel || row.BuildLevelUpCond?.Any(c => Save.GetBuildData(c.Key).Level < c.Value) == true) continue;
            if (!Has(row.LevelUpConsumeSet) || row.LevelUpConsumeSet?.GetValueOrDefault(Gold) > Save.GetGold() / 2) continue;
            if (type == 9 && Save.GetGameRunData().GetWeeksMaxInfo(false).CurStage < 2) continue;
            Ask.Player_BuildListLevelUp(type);
            Then();
        }
    }

    static bool HasRoom(int things) => Save.item_lg.GetItemBox(Bag)!.GetIdleNum() > things;

    /// <summary>The free prayers, the tickets, and the diamonds that no revive needs.</summary>
    static void Pray()
    {
        const int free = 0, ticket = 1, one = 2, keeps = 100;
        for (int box = 0; box < 2 && HasRoom(4); box++)
        {
            if (Save.GetNextFreeTime(box == 0 ? LocalSave.TimeBoxType.BoxChoose_DiamondNormal : LocalSave.TimeBoxType.BoxChoose_DiamondLarge) <= TimeAPI.GetTime()) Send(free);
            if (Save.CurrencyData[box == 0 ? NormalTickets : LargeTickets] > 0) Send(ticket);
            if (PrayerBox.Of(box, Save.GetGameRunData()) is { } row && row.GetPrice(Save.GetGameRunData()) is > 0 and var price && Save.GetDiamond() >= price + keeps) Send(one);

            void Send(int kind)
            {
                Ask.Charge_Wishing(box, kind, 1);
                Then();
            }
        }
    }

    static int Owned(int item) => Save.GetPropByID(item)?.Count ?? 0;

    /// <summary>Burns the fire seeds, and makes gems of smaller ones.</summary>
    static void Melt()
    {
        if (Save.GetBuildData(Forge).Level < 1) return;
        foreach (var furnace in Tables.Smith_smith.GetAllBeans())
        {
            var (seeds, count) = furnace.MatCondSET.FirstOrDefault();
            for (int left = 5; left > 0 && count > 0 && Owned(seeds) >= count && HasRoom(1); left--)
            {
                if (Save.ForgeDataList.GetValueOrDefault(furnace.ID)?.IsLock != true)
                {
                    if (Save.GetBuildData(Forge).Level < furnace.LockBuildLv || !Has(furnace.UseMoney)) break;
                    Ask.Item_BuildSmithOpenSlot(furnace.ID);
                    Then();
                }
                Ask.Item_BuildSmithMakeStart(furnace.ID, false);
                Then();
            }
        }
        foreach (var recipe in Tables.ItemCompound.GetAllBeans().OrderBy(r => r.MainItemID).ToArray())
            for (int left = 5; left > 0 && recipe.MaterialID > 0 && Owned(recipe.MaterialID) >= recipe.MaterialNum && Has(recipe.CostGoldDict)
                && Save.GetBuildData(Forge).Level >= recipe.LockBuildLv; left--)
            {
                Ask.Item_ItemCompound(recipe.MainItemID);
                Then();
            }
    }

    /// <summary>The strongest piece for each place.</summary>
    public static void Wear()
    {
        foreach (var kind in Save.GetHaveEquips(false).Where(e => e.Position is >= 0 and < Places).GroupBy(e => e.Position).ToArray())
        {
            var best = kind.MaxBy(e => e.EquipFight)!;
            if (Save.GetIndexByPosition(kind.Key) is not (>= 0 and var place) || Save.GetWearEquipFight(kind.Key) >= best.EquipFight && Save.Get_WearEquipQuality(kind.Key) >= 0) continue;
            Save.mEquip.EquipWear(best, place);
            Then();
        }
    }

    static bool IsFree(uint gem) => gem == 0 || !ClientNet.Common.ValueHelper.IS_VALID(gem);

    public static void SetGems()
    {
        foreach (var piece in Save.mEquip.GetWearEquips())
            for (int socket = 0; socket < piece.OpenSoltNum; socket++)
            {
                var best = Save.GetProps(EquipType.eGem, false).MaxBy(gem => gem.EquipID % 100);
                if (best == null || !IsFree(piece.GemList[socket]) && piece.GemList[socket] % 100 >= best.EquipID % 100) continue;
                Ask.Item_ItemSlotInset((int)IB_EQUIP, piece.WearIndex, socket, Bag, Save.mEquip.equipbag_box.GetPosNum(best.ItemGUID));
                Then();
            }
    }

    /// <summary>Spare pieces that are no better than what is worn become stars.</summary>
    static void FeedStars()
    {
        foreach (var spare in Save.mEquip.GetNoGemEquips(false).Where(e => !e.IsBaby && e.Position is >= 0 and < Places).ToArray())
        {
            if (Save.GetIndexByPosition(spare.Position) is not (>= 0 and var place) || Save.IsSuitMaxLevel(place) || Save.Get_WearEquipQuality(spare.Position) < spare.Quality) continue;
            if (Save.mEquip.equipbag_box.GetPosNum(spare.ItemGUID) is not (>= 0 and var at)) continue;
            Ask.EquipSlot_EquipSlotUpStar(place, Bag, at);
            Then();
        }
    }

    static void Learn()
    {
        // nobody here presses the buttons that some talents bring
        var talents = Tables.Skill_slotout.GetAllBeans().FindAll(r => r.Cid is not (201 or 206));
        foreach (var row in talents.Where(r => !Save.TalentDataList.ContainsKey(r.GroupID) && Save.GetBuildData(Tree).Level >= r.LockBuildLv && Has(r.LockConsumeSet)).ToArray())
        {
            Ask.EquipSlot__BuildTalentLock(row.GroupID);
            Then();
        }
        for (int left = 20; left > 0 && Save.GetBuildData(Tree).Level > 0; left--)
        {
            var next = talents.Where(r => Level(r) is >= 0 and var level && level < r.LevelLimit && Save.CurrencyData[9] >= Price(r)).MinBy(Price);
            if (next == null) return;
            Ask.EquipSlot_UseTalentPoint(next.GroupID, true);
            Then();
        }

        static int Level(Skill_slotout row) => Save.TalentDataList.GetValueOrDefault(row.GroupID)?.Point ?? -1;
        static int Price(Skill_slotout row) => row.InitialValue + row.NoncombatanDuty * Level(row);
    }

    static void KeepPets()
    {
        foreach (int pet in Save.CanUnLockBabyList()) Do(() => Ask.Pet_BabyUnLock(pet));
        foreach (int pet in Save.IsBabyCanStarUp()) Do(() => Ask.Pet_BabyUpStar(pet));
        for (int left = 20; left > 0 && Save.IsBabyCanLevelUp() is { Count: > 0 } hungry; left--) Do(() => Ask.Pet_BabyLevelUp(hungry.MinBy(pet => Save.GetBabyInfo(pet).Level)));
        var best = Tables.Character_Baby.GetCharBabyList().Where(row => Save.GetBabyInfo(row.BabyID).BabyID >= 0)
            .OrderByDescending(row => Save.GetBabyDPS(Save.GetBabyInfo(row.BabyID).Level, Save.GetBabyInfo(row.BabyID).Star, row)).Take(2).Select(row => row.BabyID).ToArray();
        var now = new[] { Save.GetCombatBabyID(0), Save.GetCombatBabyID(1) };
        foreach (int pet in best.Except(now)) Do(() => Ask.Pet_BabyCombatUpdate(Array.FindIndex(now, one => !best.Contains(one)), pet));

        static void Do(Action what)
        {
            what();
            Then();
        }
    }

    static void Shop()
    {
        Save.RefreshRandShop(1, true);      // new goods, if it is time for them
        Then();
        var offers = Save.GetSpecialShopBox().RandItemList;
        for (int i = 0; i < offers.GetSize() && HasRoom(1); i++)
        {
            if (Save.GetBuyShopIDList().ContainsKey(offers[i].ShopRandKey) || Tables.NewShop.GetBeanById(offers[i].ShopID) is not { } offer) continue;
            bool isBetter = Tables.Equip_equip.GetBeanById(offer.ItemID) is { PropType: 0 } thing && thing.Quality > Save.Get_WearEquipQuality(thing.Position);
            if (!isBetter || Save.CurrencyData[offer.Currency] < offer.DiscountPrice) continue;
            Ask.Shop_RandShopBuyItem(offer.ID, 1, offers[i].ShopRandKey);
            Then();
        }
    }

    /// <summary>Threads for gold that no level needs: the trader always has some.</summary>
    static bool BuyThreads()
    {
        var offers = Save.GetSpecialShopBox().RandItemList;
        int next = Save.mEquip.GetWearEquips().Where(e => !e.IsMax).Select(e => e.NeedGold).DefaultIfEmpty(int.MaxValue / 2).Min();
        for (int i = 0; i < offers.GetSize(); i++)
        {
            if (Tables.NewShop.GetBeanById(offers[i].ShopID) is not { ItemID: Thread, Currency: Gold } offer || Save.GetBuyShopIDList().ContainsKey(offers[i].ShopRandKey)) continue;
            if (Save.GetGold() < offer.DiscountPrice + next) continue;
            Ask.Shop_RandShopBuyItem(offer.ID, 1, offers[i].ShopRandKey);
            Then();
            return true;
        }
        return false;
    }

    /// <summary>Levels for as long as there is material: first the bow and the cape, the others a little behind.</summary>
    static void Improve()
    {
        for (int left = 60; left > 0; left--)
        {
            var next = Save.mEquip.GetWearEquips().Where(e => e.CanLevelUp).MinBy(e => Save.GetEquipSlotLevel(e.WearIndex) + (e.Position is 0 or 2 ? 0 : 2));
            if (next == null || Save.item_lg.GetItemFirstSlot(Bag, (uint)next.NeedMatID) is not (>= 0 and var material)) return;
            Ask.EquipSlot_EquipSlotUpLevel(next.WearIndex, Bag, material);
            Then();
        }
    }
}
