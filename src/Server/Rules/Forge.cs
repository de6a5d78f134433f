using System.Linq;
using ClientLogic.Data;
using TableTool;

namespace Server;

/// <summary>The furnaces: each makes its item at once.</summary>
static class Forge
{
    const int Furnaces = 10, FirstOpen = 3, FirstList = 200;

    [On(Moment.Created)]
    static void Begin(Player player, Request _)
    {
        for (int i = 0; i < Furnaces; i++) player.Progress.ProcessBox.ProcessList.Update(i, new SmithProcessData { IsLock = i == FirstOpen });
    }

    /// <summary>A new forge comes with the fire for its first lesson.</summary>
    public static void Light(Player player)
    {
        var (seeds, count) = Player.Need(LocalModelManager.Instance.Smith_smith.GetBeanById(FirstOpen)).MatCondSET.First();
        player.Give(seeds, count);
    }

    /// <summary>A furnace that may be used; its lock, when set, means open.</summary>
    static (SmithProcessData, Smith_smith) Find(Player player, Request request)
    {
        int furnace = request[2];
        Player.Check(request[1] == Building.Forge && furnace is >= 0 and < Furnaces);
        return (player.Progress.ProcessBox.ProcessList[furnace], Player.Need(LocalModelManager.Instance.Smith_smith.GetBeanById(furnace)));
    }

    [On(BuildOption.SmithOpenSlot)]
    static void Open(Player player, Request request)
    {
        var (furnace, row) = Find(player, request);
        Player.Check(!furnace.IsLock && player.BuildingLevel(Building.Forge) >= row.LockBuildLv && row.UseMoney.Count > 0);
        var (slot, price) = request.Long(3) == 1 ? Anvil.Price(player, request[2]) : row.UseMoney.First();
        player.Pay(slot, price);
        furnace.IsLock = true;
        player.Answer(Reply.CMD_BUILD_LIST_OPTION, request[0], Building.Forge, request[2]);
    }

    [On(BuildOption.SmithMakeStart)]
    static void Make(Player player, Request request)
    {
        var (furnace, row) = Find(player, request);
        Player.Check(furnace is { IsLock: true, UID: <= 0 } && row.MatCondSET.Count > 0);
        var (material, count) = row.MatCondSET.First();
        player.Take(material, count);
        var made = Player.Need(Drops.Item(player.Draws, FirstList + request[2]));
        var item = Player.Need(player.Give(made.id, made.count, mustFit: true));
        player.Answer(Reply.CMD_BUILD_LIST_OPTION, request[0], -1, player.Now, made.id, made.count, 0, ItemBox.Bag,
            player.Bag.GetPosNum(item.ItemGUID), -1, request[2]);
    }
}
