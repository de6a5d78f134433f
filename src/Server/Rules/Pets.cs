using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using TableTool;

namespace Server;

/// <summary>Pets.</summary>
static class Pets
{
    const int CombatPlaces = 2, CombatRecords = 5;

    [On(Moment.Created)]
    static void Begin(Player player, Request _) => player.Progress.BabyCombatList.SetSize(CombatRecords);

    static Character_Baby Row(int pet) => Player.Need(LocalModelManager.Instance.Character_Baby.GetBeanById(pet));

    static DPlayerBabyInfo? Find(Player player, int pet)
    {
        int index = player.Progress.BabyList.Find(new DPlayerBabyInfo { BabyID = pet });
        return index < 0 ? null : player.Progress.BabyList[index];
    }

    /// <summary>Those that fight with the hero.</summary>
    public static IEnumerable<DPlayerBabyInfo> InCombat(Player player)
    {
        for (int place = 0; place < CombatPlaces; place++)
            if (player.Progress.BabyCombatList[place] is > 0 and var id && Find(player, id) is { } pet) yield return pet;
    }

    /// <summary>What their skills say of an effect.</summary>
    public static float Ratio(Player player, int effect) => InCombat(player).Sum(pet => LocalModelManager.Instance.Character_Baby.Ratio(pet, effect));

    [On(Cmd.CMD_BABY_LEVEL_UN_LOCK)]
    static void Unlock(Player player, Request request)
    {
        int pet = request[0];
        var row = Row(pet);
        Player.Check(Find(player, pet) == null && !player.Progress.BabyList.IsFull());
        Player.Check(player.Character.Level >= row.UnlockLv, GameError.ERR_BASE_LEVEL_TOO_LOW);
        if (row.UnlockCostItemID > 0) player.Take(row.UnlockCostItemID, row.UnlockCostItemNum);
        player.Pay(Slot.Gold, row.UnlockCostMoney);
        player.Progress.BabyList.Add(new DPlayerBabyInfo { BabyID = pet });
        player.Answer(Reply.CMD_BABY_LEVEL_UN_LOCK, pet, -1, 0, 0);
    }

    [On(Cmd.CMD_BABY_LEVEL_UP)]
    static void LevelUp(Player player, Request request)
    {
        var pet = Player.Need(Find(player, request[0]));
        var step = Player.Need(LocalModelManager.Instance.Equip_Upgrade.GetBeanById(pet.Level));
        Player.Check(pet.Level < Row(pet.BabyID).UpLevelMax, GameError.ERR_BASE_LEVEL_ALREADY_MAX);
        Player.Check(pet.Star >= step.BabyStarCondNum);
        player.Pay(Slot.PetFood, step.BabyUpLevelCoins);
        player.Answer(Reply.CMD_BABY_LEVEL_UP, pet.BabyID, ++pet.Level);
    }

    [On(Cmd.CMD_BABY_LEVEL_STAR)]
    static void StarUp(Player player, Request request)
    {
        var pet = Player.Need(Find(player, request[0]));
        var row = Row(pet.BabyID);
        Player.Check(pet.Star < row.UpStarCostSet.Length, GameError.ERR_BASE_LEVEL_ALREADY_MAX);
        player.Take(row.UnStarCostItemID, row.UpStarCostSet[pet.Star]);
        player.Answer(Reply.CMD_BABY_LEVEL_STAR, pet.BabyID, pet.Level, ++pet.Star);
    }

    [On(Cmd.CMD_BABY_COMBAT_UPDATE)]
    static void Fight(Player player, Request request)
    {
        int place = request[0], pet = request[1];
        var places = player.Progress.BabyCombatList;
        Player.Check(place is >= 0 and < CombatPlaces && (pet == -1 || Find(player, pet) != null));
        int other = 1 - place;
        if (pet != -1 && places[other] == pet)
        {
            places[other] = -1;
            player.Answer(Reply.CMD_BABY_COMBAT_UPDATE, other, -1);
        }
        places[place] = pet;
        player.Answer(Reply.CMD_BABY_COMBAT_UPDATE, place, pet);
    }
}
