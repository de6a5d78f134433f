using ClientNet.Common;
using TableTool;

namespace Server;

/// <summary>Levels and stars of the wear places, gems and chests.</summary>
static class Equipment
{
    const int FirstPlaces = 8;

    static LocalModelManager Tables => LocalModelManager.Instance;

    [On(Cmd.CMD_EQUIP_SLOT_UP_LEVELUP)]
    static void LevelUp(Player player, Request request)
    {
        int place = request[0];
        var box = player.Worn.EquipBoxInfo;
        // until this comes the client's buttons are dead
        request.Always(() => player.Answer(Reply.CMD_EQUIP_SLOT_UP_LEVELUP, place, box.GetLevel(place)));
        Player.Check(place is >= 0 and < FirstPlaces);
        var piece = Player.Kind((int)player.ItemAt(ItemBox.Worn, place).ItemID);
        int level = System.Math.Max(1, box.GetLevel(place));
        Player.Check(level < piece.MaxLevel, GameError.ERR_BASE_LEVEL_ALREADY_MAX);
        var price = Player.Need(Tables.Equip_Upgrade.GetBeanById(level));
        player.Take(piece.UpgradeNeed, price.UpMaterials);
        player.Pay(Slot.Gold, price.UpCoins);
        box.SetLevel(place, level + 1);
    }

    [On(Cmd.CMD_EQUIP_SLOT_UP_STAR)]
    static void StarUp(Player player, Request request)
    {
        int place = request[0], index = request[2];
        var box = player.Worn.EquipBoxInfo;
        // the client counts these, one for each piece
        request.Always(() => player.Answer(Reply.CMD_EQUIP_SLOT_UP_STAR, place, box.GetExp(place), box.GetStar(place)));
        Player.Check(place is >= 0 and < FirstPlaces && request[1] == ItemBox.Bag);
        var item = player.ItemAt(ItemBox.Bag, index);
        var piece = Player.Kind((int)item.ItemID);
        Player.Check(piece.PropType == 0 && piece.Overlying == 0 && piece.Position == place && item.ItemSlots.ItemIDList.IsEmpty());
        int most = Player.Need(Tables.Equip_suit.GetBeanById(place + 1)).MaxLevel, star = box.GetStar(place), exp = box.GetExp(place) + piece.ExpNum;
        Player.Check(star < most, GameError.ERR_BASE_LEVEL_ALREADY_MAX);
        player.TakeAt(index, 1);
        while (star < most && Tables.Equip_Upgrade.GetBeanById(star) is { StarUpExp: > 0 } row && exp >= row.StarUpExp)
        {
            exp -= row.StarUpExp;
            star++;
        }
        box.SetStar(place, star);
        box.SetExp(place, exp);
    }

    [On(Cmd.CMD_ITEM_SLOT_INSET)]
    static void SetGem(Player player, Request request)
    {
        int box = request[0], index = request[1], socket = request[2], from = request[4];
        var item = player.ItemAt(box, index);
        Player.Check(socket >= 0 && socket < item.ItemSlots.OpenSlotNum && socket < item.ItemSlots.ItemIDList.GetSize() && request[3] == ItemBox.Bag);
        uint gem = player.ItemAt(ItemBox.Bag, from).ItemID, before = item.ItemSlots.ItemIDList[socket];
        Player.Check(Player.Kind((int)gem).PropType == 2);
        player.TakeAt(from, 1);
        item.ItemSlots.ItemIDList[socket] = gem;
        if (ValueHelper.IS_VALID(before)) player.Give((int)before, 1, mustFit: true);
        player.Answer(Reply.CMD_ITEM_SLOT_INSET, box, index, socket, -1, -1, gem);
    }

    [On(Cmd.CMD_ITEM_SLOT_UNINSET)]
    static void TakeGem(Player player, Request request)
    {
        int socket = request[2];
        var item = player.ItemAt(request[0], request[1]);
        Player.Check(socket >= 0 && socket < item.ItemSlots.ItemIDList.GetSize());
        uint gem = item.ItemSlots.ItemIDList[socket];
        Player.Check(ValueHelper.IS_VALID(gem));
        item.ItemSlots.ItemIDList[socket] = ValueHelper.INVALID_ID<uint>();
        player.Give((int)gem, 1, mustFit: true);
        player.Answer(Reply.CMD_ITEM_SLOT_UNINSET, request[0], request[1], socket);
    }

    [On(Cmd.CMD_ITEM_COMPOUND)]
    static void Combine(Player player, Request request)
    {
        var recipe = Player.Need(Tables.ItemCompound.GetBeanById(request[0]));
        Player.Check(recipe.MaterialID > 0 && recipe.MaterialNum > 0 && player.BuildingLevel(Building.Forge) >= recipe.LockBuildLv);
        player.Take(recipe.MaterialID, recipe.MaterialNum);
        foreach (var (slot, price) in recipe.CostGoldDict) player.Pay(slot, price);
        player.Give(recipe.MainItemID, System.Math.Max(1, recipe.MainItemNum), mustFit: true);
        player.Answer(Reply.CMD_ITEM_COMPOUND, recipe.MainItemID);
    }
}
