using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientLogic.Data;
using TableTool;
using Cmd = ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;
using RunOption = ClientLogic.Logic.GAME_BEHAVIOR_TYPE;

namespace Server;

/// <summary>Whoever pays has it, now and after the next login: every row of the tables that has a price.</summary>
public sealed class PriceTests : IDisposable
{
    readonly Table table = new("paidOffers=1");

    public void Dispose() => table.Dispose();

    static LocalModelManager Tables => LocalModelManager.Instance;

    /// <summary>What is for sale, what somebody needs for it, how he asks, and how much of it he has.</summary>
    sealed record Sale(string What, Action<Player> Ready, string Asked, Func<Player, long> Has, long More = 1);

    static Func<Player, long> Owned(int item) => player => player.Bag.GetItemCount((uint)item);

    static Dictionary<string, Func<IEnumerable<Sale>>> Shops => new()
    {
        ["the Wandering Shop"] = () => Tables.Shop_MysticShop.GetAllBeans().Where(row => row.Potion <= 0).Select(row => new Sale($"offer {row.ID}", player =>
        {
            player.Run.CleanUp();
            (player.Run.IsOpen, player.Run.Started) = (true, 1);
            player.Run.Offers.Add(row.ID);
        }, $"16 {(int)RunOption.GAME_BEHAVIOR_MYSTIC_SHOP_BUY_ITEM} {row.ID}", Owned(row.ProductId), row.ProductNum)),
        ["the Wishing Well and the Card Stall"] = () => Tables.God_Wish.GetAllBeans().Select(row => new Sale($"wish {row.ID}", player =>
        {
            const int Picture = 8080, Well = 2030, Stall = 2013;
            player.Run.CleanUp();
            (player.Run.IsOpen, player.Run.Started, player.Run.Picture) = (true, 8, Picture);
            if (row.RoomID == Stall) player.Run.Event = Stall;
            else player.Run.Door = Well;
        }, $"16 {(int)RunOption.GAME_BEHAVIOR_OBLATION_DEDUCTION} {row.ID}", player => player.Run.Bought.GetSize())),
        ["the trader"] = () => Tables.NewShop.GetAllBeans().Select(row => new Sale($"offer {row.ID}", player =>
        {
            var offers = player.Shop.RandShopList[0].RandItemList;
            offers.CleanUp();
            player.Shop.ItemList.CleanUp();
            offers.Add(new RandShopItemInfo { ShopID = (ushort)row.ID });
        }, $"35 18 10 {row.ID} 1 0", Owned(row.ItemID), row.StackNum)),
        ["the gem maker"] = () => Tables.ItemCompound.GetAllBeans().Where(row => row.MaterialID > 0).Select(row =>
            new Sale($"gem {row.MainItemID}", player => player.Give(row.MaterialID, row.MaterialNum), $"{(int)Cmd.CMD_ITEM_COMPOUND} {row.MainItemID}", Owned(row.MainItemID))),
        ["the Old Tree"] = () => Tables.Skill_slotout.GetAllBeans().Where(row => row.GroupID != Talents.FirstCard).Select(row =>
            new Sale($"talent {row.GroupID}", _ => { }, $"{(int)Cmd.CMD_BUILD_TALENT_LOCK} {row.GroupID}; {(int)Cmd.CMD_USE_TALENT_POINT} {row.GroupID} 1", player => Talents.Level(player, row.GroupID))),
        ["the Pet Yard"] = () => Tables.Character_Baby.GetCharBabyList().Select(row => new Sale($"pet {row.BabyID}", player => { if (row.UnlockCostItemID > 0) player.Give(row.UnlockCostItemID, row.UnlockCostItemNum); },
            $"{(int)Cmd.CMD_BABY_LEVEL_UN_LOCK} {row.BabyID}", player => player.Progress.BabyList.Find(new DPlayerBabyInfo { BabyID = row.BabyID }) + 1)),
        ["the boxes"] = () => from box in (int[])[PrayerBox.Normal, PrayerBox.Large] from kind in (int[])[2, 3, 4]
            select new Sale($"box {box}, {kind}", _ => { }, $"{(int)Cmd.CMD_CHARGE_WISHING} {box} {kind} 0", player => player.Bag.GetItemList().Where(item => item.IsValid()).Sum(item => (long)item.StackCount), kind == 4 ? 10 : kind == 3 ? 5 : 1),
        ["the anvil of two spare pieces"] = () => Tables.Equip_equip.GetAllBeans().Where(row => row is { PropType: 0, BreakNeedExp: > 0, ExpNum: > 0 } && row.Position is >= 0 and < 8).Select(row => new Sale($"piece {row.Id}", player =>
        {
            player.Worn.EquipBoxInfo.Update(row.Position, player.NewItem(row.Id, 1));
            for (int i = 0; i < (row.BreakNeedExp + row.ExpNum - 1) / row.ExpNum; i++) player.Give(row.Id, 1);
        }, $"{(int)Cmd.CMD_EQUIP_STAGE_UP} 1 {row.Position} 0 1{(row.BreakNeedExp > 2 * row.ExpNum ? " 2 3" : "")}", player => player.Worn.EquipBoxInfo.Get(row.Position)!.ItemID)),
    };

    public static TheoryData<string> Names => [.. Shops.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void WhatIsPaidForIsThere(string shop)
    {
        var (wrong, sold) = (new List<string>(), new List<(Sale Sale, long Has)>());
        foreach (var sale in Shops[shop]())
        {
            var guest = Come(sold.Count);      // each has bought one thing, and comes back for it
            guest.Given(player =>
            {
                player.Bag.CleanUp();
                player.SetLevel(99);
                for (int slot = 1; slot <= Slot.Essence; slot++) player.Set(slot, 1_000_000);
                for (int house = 0; house < 10; house++) player.BuildingOf(house).Level = 9;
                sale.Ready(player);
            });
            long had = sale.Has(guest.Player), purse = Worth(guest.Player);
            string said = guest.Ask(sale.Asked);
            if (said.Contains("527")) wrong.Add($"{sale.What}: refused: {said}");
            else if (sale.Has(guest.Player) < had + sale.More) wrong.Add($"{sale.What}: {had} before and {sale.Has(guest.Player)} after it");
            else if (Worth(guest.Player) >= purse) wrong.Add($"{sale.What}: costs nothing");
            sold.Add((sale, sale.Has(guest.Player)));
            guest.Leave();
        }
        table.Crash();
        for (int i = 0; i < sold.Count; i++)
        {
            var back = Come(i);
            if (sold[i].Sale.Has(back.Player) != sold[i].Has) wrong.Add($"{sold[i].Sale.What}: {sold[i].Has} paid for, {sold[i].Sale.Has(back.Player)} after a restart");
            back.Leave();
        }
        Assert.Empty(wrong);

        Guest Come(int buyer)
        {
            var guest = table.Connect($"house {buyer}");        // one address may not have so many
            guest.Login($"buyer {buyer}", "secret");
            return guest;
        }

        static long Worth(Player player) => Enumerable.Range(1, Slot.Essence).Sum(slot => (long)player.Money.GetAmount(slot)) + player.Bag.GetItemList().Count(item => item.IsValid());
    }

    /// <summary>A host who offers new content sells at its prices, but never at those of an older program or package.</summary>
    [Theory]
    [InlineData(null, "99.0", true)]
    [InlineData(null, "0.1", false)]
    [InlineData("0.1", "99.0", false)]
    public void PricesAreThoseOfTheOffer(string? program, string version, bool counts)
    {
        string folder = Directory.CreateTempSubdirectory("prices").FullName, platform = Directory.CreateDirectory(Path.Combine(folder, AssetsPath.PlatformPath)).FullName;
        File.WriteAllText(Path.Combine(platform, AssetsPath.APP_VERSION), program ?? File.ReadAllText(Path.Combine(Project.Content, AssetsPath.PlatformPath, AssetsPath.APP_VERSION)));
        File.WriteAllText(Path.Combine(platform, AssetsPath.RES_VERSION), version);
        Assert.Equal(counts, new Settings(Project.Content, folder, "updates=" + folder).Tables.StartsWith(folder, StringComparison.Ordinal));
        Directory.Delete(folder, true);
    }
}
