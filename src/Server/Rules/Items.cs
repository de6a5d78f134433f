using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using TableTool;

namespace Server;

// What a player owns. Items are paid only from the bag, and its places never move: requests name places that were read earlier.
sealed partial class Player
{
    const int Rarest = 6, GoldForPlain = 1013;
    /// <summary>The hero's places for what is found; the last two hold what the anvil makes.</summary>
    const int PlacesForFinds = 6;

    public readonly DItemBox Bag = new(300), Produce = new(100);
    public readonly PlayerEquipBoxAll Worn = new();

    static LocalModelManager Tables => LocalModelManager.Instance;
    public static Equip_equip Kind(int item) => Need(Tables.Equip_equip.GetBeanById(item));

    /// <summary>Whether there is something for a place of the hero, worn or in the bag.</summary>
    public bool HasFor(int place) => Worn.EquipBoxInfo.GetItemList().Concat(Bag.GetItemList()).Any(item => item.IsValid() && Kind((int)item.ItemID).Position == place);

    /// <summary>Draws an item. Whoever has nothing for a place yet finds something for it first, if nothing for it is promised.</summary>
    public Drop_DropModel.DropData? Find(int list)
    {
        int[] empty = [.. Enumerable.Range(0, PlacesForFinds).Where(place => !HasFor(place))
            .Except(Character.HadCape ? [] : [Kind(Runs.Cape).Position]).Except(Prayers.HadFirst ? [] : [Kind(PrayerBoxes.FirstGift).Position])];
        return (empty.Length > 0 ? Drops.Item(Draws, list, id => empty.Contains(Kind(id).Position)) : null) ?? Drops.Item(Draws, list);
    }

    /// <summary>A new item with its random properties. Its id was never used before.</summary>
    public DItem NewItem(int id, int count)
    {
        var kind = Kind(id);
        var item = new DItem { ItemGUID = (ulong)Id << 32 | (uint)++Character.Items, ItemID = (uint)id, StackCount = count };
        if (kind.Overlying != 0) return item;
        item.IsNew = true;
        item.ItemSlots.OpenSlotNum = Sockets(kind);
        AddLines(item);
        return item;
    }

    /// <summary>Gives a piece what it lacks of its lines: one of those possible, two for the rarest. What it has stays.</summary>
    public void AddLines(DItem item)
    {
        var (kind, has) = (Kind((int)item.ItemID), item.CommonProp);
        var lines = Tables.EquipAttr_Fight.GetAllBeans().FindAll(row => kind.RandomAttribute.ContainsKey("Attr_" + row.Attribute) && Array.IndexOf(has.IDList.GetBuf(), (byte)row.ID) < 0);
        for (int place = 0; place < (kind.Quality < Rarest ? 1 : 2) && lines.Count > 0; place++)
        {
            if (has.IDList[place] != byte.MaxValue) continue;
            var row = lines[Draws.Next(lines.Count)];
            lines.Remove(row);
            if (kind.RandomAttribute["Attr_" + row.Attribute] is [var least, var most, ..])
                has.SetPropertyValue(place, (byte)row.ID, Draws.Next(least, Math.Max(least, most) + 1), row.Attribute.Contains('%') ? (byte)1 : (byte)0);
        }
    }

    public int Sockets(Equip_equip kind)
    {
        int all = 0;
        foreach (var entry in kind.RandSlotPool ?? []) all += entry.GetArg(1, 0);
        int draw = all > 0 ? Draws.Next(all) : 0;
        foreach (var entry in kind.RandSlotPool ?? [])
            if ((draw -= entry.GetArg(1, 0)) < 0) return entry.GetArg(0, 0);
        return 0;
    }

    /// <summary>Puts items into the bag. What finds no place is refused where it must fit; else something plainer makes room.</summary>
    public DItem? Give(int id, int count, bool mustFit = false)
    {
        var kind = Kind(id);
        DItem? given = null;
        if (kind.Overlying != 0)
        {
            int place = Array.FindIndex(Bag.GetItemList(), i => i.IsValid() && i.ItemID == id);
            if (place < 0) return Put(NewItem(id, count), mustFit);
            var stack = Bag.GetItemList()[place];
            stack.StackCount = (int)Math.Min(MostMoney, (long)stack.StackCount + count);
            TellGain(place);
            return stack;
        }
        for (; count > 0; count--) given = Put(NewItem(id, 1), mustFit);
        return given;
    }

    /// <summary>Puts one item into the lowest empty place. Where it need not fit, a full bag lets its plainest piece go for gold, or this one if none is plainer.</summary>
    public DItem Put(DItem item, bool mustFit = false)
    {
        int place = Bag.GetPosNum(0);
        if (place < 0)
        {
            Check(!mustFit, GameError.ERR_ITEM_BOX_IS_FULL);
            var all = Bag.GetItemList();
            int plainest = Enumerable.Range(0, all.Length).MinBy(i => Fineness(all[i]));
            int least = Math.Min(Fineness(item), Fineness(all[plainest]));
            Check(least < int.MaxValue, GameError.ERR_ITEM_BOX_IS_FULL);
            Mails.PayForPlain(this, (long)least * Config(GoldForPlain) * Tables.Stage_Level_stagechapter.GetWorth(Progress));
            if (least == Fineness(item)) return item;
            TakeAt(place = plainest, 1);
        }
        Bag.Update(place, item);
        TellGain(place);
        return item;
    }

    /// <summary>What a piece is worth where pieces are merged. Nothing else makes room, nor does a piece with gems.</summary>
    static int Fineness(DItem item) => Kind((int)item.ItemID) is { PropType: 0, Overlying: 0 } kind && item.ItemSlots.ItemIDList.IsEmpty() ? kind.ExpNum : int.MaxValue;

    void TellGain(int place) => items.Add<PDAddItem>(PacketId.PE_ITEM_ADD_SC, b =>
    {
        b.BoxPos = new(ITEM_BOX_TYPE.IB_BAG, (uint)place);
        b.Item.CopyFrom(Bag.Get(place)!);
    });

    /// <summary>Takes a number of one kind from the bag, or refuses.</summary>
    public void Take(int id, int count)
    {
        if (count <= 0) return;
        Check(Bag.GetItemCount((uint)id) >= count, GameError.ERR_NOTENOUGH_ITEM);
        var all = Bag.GetItemList();
        for (int place = 0; place < all.Length && count > 0; place++)
            if (all[place].IsValid() && all[place].ItemID == id)
            {
                int taken = Math.Min(count, all[place].StackCount);
                TakeAt(place, taken);
                count -= taken;
            }
    }

    /// <summary>Takes from one place of the bag.</summary>
    public void TakeAt(int place, int count)
    {
        var item = Bag.Get(place)!;
        item.StackCount -= count;
        if (item.StackCount > 0)
        {
            TellChange(ItemBox.Bag, place);
            return;
        }
        item.CleanUp();
        items.Add<PDDeleteItemResult>(PacketId.PE_ITEM_DELETE_RESULT_SC, b => b.BoxPos = new(ITEM_BOX_TYPE.IB_BAG, (uint)place));
    }

    /// <summary>An item is no longer what the client knows; worn ones travel together.</summary>
    public void TellChange(int box, int place)
    {
        if (box == ItemBox.Worn) items.Add<PDGetEquipBoxResult>(PacketId.PE_GET_EQUIP_BOX_RESULT_SC, b => b.EquipBox.CopyFrom(Worn));
        else items.Add<PDUpdateItem>(PacketId.PE_ITEM_UPDATE_SC, b =>
        {
            (b.IsNewAdd, b.BoxPos) = (false, new(ITEM_BOX_TYPE.IB_BAG, (uint)place));
            b.Item.CopyFrom(ItemAt(box, place));
        });
    }

    /// <summary>An item of the bag or of the worn ones; an empty place is refused.</summary>
    public DItem ItemAt(int box, int place)
    {
        var item = box switch { ItemBox.Worn => Worn.EquipBoxInfo.Get(place), ItemBox.Bag => Bag.Get(place), _ => null };
        Check(item?.IsValid() == true);
        return item!;
    }

    /// <summary>Pays the rewards of a table in their order.</summary>
    public void Reward(IEnumerable<LocalSave.RewardData> list, bool mustFit = false)
    {
        foreach (var one in list)
            if (one.type == (int)PropType.eEquip) Give(one.id, one.count, mustFit);
            else if (one.id == Slot.Experience) Gain(one.count);
            else Earn(one.id, one.count);
    }

    /// <summary>Pays what a table names by the client's numbers; currencies that live on its side only are its own.</summary>
    public void Reward(Drop_DropModel.DropData one)
    {
        if (one.count <= 0) return;
        if (one.type == PropType.eEquip) Give(one.id, one.count);
        else if (LocalSave.GetCurrencySlot(one.id) is > 0 and var slot) Earn(slot, one.count);
    }
}
