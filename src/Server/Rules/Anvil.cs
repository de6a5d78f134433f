using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>What lies on the anvil, and the plans that a player knows.</summary>
sealed class AnvilRecord : Record
{
    /// <summary>The jewels by slot; nobody is told before they are done.</summary>
    public readonly CustomArrayValue<int> Jewels = new(Anvil.Slots, 0);
    public readonly CustomArray<SmithInfo> Plans = new(100), Kept = new(30);
    /// <summary>How many works and plans there were; their ids follow.</summary>
    public int Count;
    protected override void Fields(ref FieldList f)
    {
        f.Part(Jewels); f.Part(Plans); f.Part(Kept); f.Num(ref Count);
    }
}

sealed partial class Player
{
    public readonly AnvilRecord Anvil = new();
}

/// <summary>Makes jewels of stone, wood and hammers, each in its time. A slot that works here is busy as a furnace.</summary>
static class Anvil
{
    public const int Slots = 6;
    const int FirstLevel = 2, Coal = 40003, BaseRow = 1, Furnaces = 10, FirstList = 300, Most = 999, LeastKept = 5, PlansANight = 2, FirstBought = 4;
    const int AcornBrooch = 1, MothBrooch = 2, TinWhistle = 3, ReedWhistle = 4;

    static LocalModelManager Tables => LocalModelManager.Instance;

    static SmithProcessData Find(Player player, int slot)
    {
        Player.Check(slot is >= 0 and < Slots);
        return player.Progress.ProcessBox.ProcessList[slot];
    }

    static bool IsDone(Player player, SmithProcessData work) => player.Now >= work.CreateTime + work.Duration;

    /// <summary>The kind follows the share of stone, the quality the size; many hammers draw twice. No two parts of wood and stone are the same jewel.</summary>
    static int Draw(Random draws, Smith_smith size, ReadOnlySpan<int> materials)
    {
        var (stone, both, all) = (materials[0], materials[0] + materials[1], materials[0] + materials[1] + materials[2]);
        int kind = stone * 3 >= both * 2 ? AcornBrooch : stone * 2 >= both ? MothBrooch : stone * 3 >= both ? TinWhistle : ReedWhistle;
        int list = FirstList + 10 * (size.ID - Furnaces) + kind, jewel = Player.Need(Drops.Item(draws, list)).id;
        return Smith_smithModel.IsFine(materials[2], all) ? Math.Max(jewel, Player.Need(Drops.Item(draws, list)).id) : jewel;
    }

    [On(BuildOption.AnvilStart)]
    static void Begin(Player player, Request request)
    {
        int slot = request[2];
        var work = Find(player, slot);
        Player.Check(request[1] == Building.Forge && work is { IsLock: true, UID: <= 0 });
        int[] materials = [request[3], request[4], request[5]];
        Player.Check(Array.TrueForAll(materials, amount => amount is > 0 and <= Most));
        var size = Tables.Smith_smith.GetSmithByNum(materials.Sum());
        Player.Check(size.ID >= Furnaces && player.BuildingLevel(Building.Forge) >= size.LockBuildLv);
        for (int i = 0; i < materials.Length; i++)
        {
            Player.Check(materials[i] >= size.MatLowNumList[i]);
            player.Pay(Slot.Stone + i, materials[i]);
        }
        var row = Player.Need(Tables.Smith_smith.GetBeanById(BaseRow));
        player.Take(row.ConsumeItem, row.ConsumeItemNum);
        player.Anvil.Jewels.Set((byte)slot, Draw(player.Draws, size, materials));
        (work.UID, work.CreateTime, work.Duration) = (++player.Anvil.Count, (int)player.Now, size.Time);
        for (byte i = 0; i < materials.Length; i++) work.SmithMatNum.Set(i, materials[i]);
        player.Answer(Reply.CMD_BUILD_LIST_OPTION, request[0], Building.Forge, player.Now, -1, 1, work.Duration, work.UID, -1, -1, slot);
    }

    /// <summary>One Coal, and it is done.</summary>
    [On(BuildOption.SpeedFinal)]
    static void Burn(Player player, Request request)
    {
        var work = Find(player, request[1]);
        Player.Check(work.UID > 0);
        if (!IsDone(player, work))
        {
            player.Take(Coal, 1);
            work.Duration = (int)player.Now - work.CreateTime;
        }
        player.Answer(Reply.CMD_BUILD_LIST_OPTION, request[0], request[1], -1, -1, -1, -1, work.Duration);
    }

    /// <summary>The jewel goes into the bag and leaves its plan. An empty slot has nothing more to give.</summary>
    [On(BuildOption.SmithGetReward)]
    static void Take(Player player, Request request)
    {
        int slot = request[2];
        var work = Find(player, slot);
        Player.Check(request[1] == Building.Forge && work.IsLock);
        if (work.UID <= 0)
        {
            player.Answer(Reply.CMD_BUILD_LIST_OPTION, request[0], slot);
            return;
        }
        Player.Check(IsDone(player, work));
        int jewel = player.Anvil.Jewels[slot];
        var item = Player.Need(player.Give(jewel, 1, mustFit: true));
        Add(player, work.UID, jewel, work.SmithMatNum.ToArray(), player.Character.CharGUID, player.Name);
        player.Answer(Reply.CMD_BUILD_LIST_OPTION, request[0], slot, jewel, 1, ItemBox.Bag, player.Bag.GetPosNum(item.ItemGUID), work.UID);
        player.Anvil.Jewels[slot] = 0;
        work.CleanUpData();
        TellPlans(player);
    }

    // ---- slots

    /// <summary>Some slots open as the Forge grows.</summary>
    [On(Moment.Login)]
    public static void OpenSlots(Player player, Request _)
    {
        int level = player.BuildingLevel(Building.Forge);
        foreach (var (slot, needed) in Tables.BuildList.GetSoltOpenLevel())
        {
            var furnace = player.Progress.ProcessBox.ProcessList[slot];
            if (furnace.IsLock || level < needed) continue;
            furnace.IsLock = true;
            player.Answer(Reply.CMD_BUILD_LIST_OPTION, (int)BuildOption.SmithOpenSlot, Building.Forge, slot);
        }
    }

    public static void Grown(Player player, int level)
    {
        OpenSlots(player, Request.None);
        if (level == FirstLevel) Hear(player, Request.None);
    }

    /// <summary>What a slot costs in the currency of its row; not all can be bought here.</summary>
    public static KeyValuePair<int, int> Price(Player player, int slot)
    {
        var row = Player.Need(Tables.BuildList.GetBuildDictByType(Building.Forge).GetValueOrDefault(player.BuildingLevel(Building.Forge)));
        Player.Check(slot >= FirstBought && slot - FirstBought < row.ForgeSoltBuy.Count);
        return new(row.ForgeCoinsType, row.ForgeSoltBuy[slot - FirstBought]);
    }

    // ---- plans

    static void Add(Player player, long id, int jewel, int[] materials, long guid, string name)
    {
        var plans = player.Anvil.Plans;
        if (plans.IsFull()) plans.Remove(plans.ToArray().MinBy(p => p.CreateTime)!);
        var plan = new SmithInfo { UID = id, ItemID = jewel, ItemNum = 1, CreateTime = (int)player.Now, CharGUID = guid };
        plan.CharName.SetString(name);
        for (byte i = 0; i < materials.Length; i++) plan.MatList.Set(i, materials[i]);
        plans.Add(plan);
    }

    /// <summary>Each night two of the others tell what they have made.</summary>
    [On(Moment.NewDay)]
    static void Hear(Player player, Request _)
    {
        if (player.BuildingLevel(Building.Forge) < FirstLevel) return;
        var others = player.World.Store.Read("SELECT guid, shown FROM player WHERE account IS NULL", r => (Guid: r.GetInt64(0), Name: r.GetString(1)));
        var sizes = Tables.Smith_smith.GetAllBeans().FindAll(row => row.ID >= Furnaces);
        for (int i = 0; i < PlansANight && others.Count > 0; i++)
        {
            var (draws, other) = (player.Draws, others[player.Draws.Next(others.Count)]);
            var size = sizes[draws.Next(sizes.Count)];
            int[] materials = [.. size.MatLowNumList];
            int more = size.MatTotal - materials.Sum(), hammers = draws.Next(more / 2 + 1), stone = draws.Next(more - hammers + 1);
            materials[0] = Math.Min(Most, materials[0] + stone);
            materials[1] = Math.Min(Most, materials[1] + more - hammers - stone);
            materials[2] = size.MatTotal - materials[0] - materials[1];
            Add(player, ++player.Anvil.Count, Draw(draws, size, materials), materials, other.Guid, other.Name);
        }
        TellPlans(player);
    }

    [On(BuildOption.SmithFormula)]
    static void Keep(Player player, Request request)
    {
        var (plans, kept, wanted) = (player.Anvil.Plans, player.Anvil.Kept, new SmithInfo { UID = request.Long(1) });
        if (kept.Find(wanted) < 0)
        {
            int found = plans.Find(wanted);
            Player.Check(found >= 0 && Player.Kind(plans[found].ItemID).Quality >= LeastKept && kept.Add(plans[found]) >= 0);
        }
        TellPlans(player);
    }

    [On(BuildOption.SmithFormulaDel)]
    static void Drop(Player player, Request request)
    {
        player.Anvil.Kept.Remove(new SmithInfo { UID = request.Long(1) });
        player.Anvil.Kept.Shrink();
        TellPlans(player);
    }

    static void TellPlans(Player player)
    {
        player.Tell<PDSmithListBox>(PacketId.PE_GET_SMITH_FORMULA_SC, b => FillKept(player, b));
        player.Tell<PDSmithListBox>(PacketId.PE_GET_SMITH_FORMULA_SC, b => FillAll(player, b));
    }

    /// <summary>Two lists travel in the same packet: the kept plans have no time.</summary>
    public static void FillKept(Player player, PDSmithListBox b)
    {
        b.UpdateTime = 0;
        for (int i = 0; i < player.Anvil.Kept.GetSize(); i++) b.SmithFormulaData.TotalFormulatData.Update(i, player.Anvil.Kept[i]);
    }

    public static void FillAll(Player player, PDSmithListBox b)
    {
        b.UpdateTime = (int)player.Now;
        b.SmithFormulaData.TotalFormulatData.CopyFrom(player.Anvil.Plans);
    }
}
