using TableTool;

namespace Server;

/// <summary>The testers' panel.</summary>
static class Testers
{
    [On(Cmd.CMD_GM_CREATE_ITEM)]
    static void Item(Player player, Request request)
    {
        player.CheckTester();
        Player.Check(request[1] is > 0 and <= 1_000_000 && (Player.Kind(request[0]).Overlying != 0 || request[1] <= 100));
        player.Give(request[0], request[1]);
    }

    [On(Cmd.CMD_GM_CREATE_CURRENTY)]
    static void Money(Player player, Request request)
    {
        player.CheckTester();
        int slot = request[2], amount = request[1];
        player.Set(slot, (long)player.Money.GetAmount(slot) + amount);
        player.Answer(Reply.CMD_UPDATE_MONEY, slot, player.Money.GetAmount(slot));
    }

    [On(Cmd.CMD_GM_LEVEL_UP)]
    static void Level(Player player, Request request)
    {
        player.CheckTester();
        Player.Need(LocalModelManager.Instance.Character_Level.GetBeanById(request[0]));
        player.SetLevel(request[0]);
    }

    [On(Cmd.CMD_GM_ADD_EXP)]
    static void Experience(Player player, Request request)
    {
        player.CheckTester();
        player.Gain(request[0]);
    }
}
