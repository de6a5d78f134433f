using System;
using TableTool;

namespace Server;

sealed partial class Player
{
    /// <summary>All experience comes here: new levels pay their rewards, and stop short of a level that no table knows.</summary>
    public void Gain(long experience)
    {
        if (experience <= 0) return;
        hasExperience = true;
        experience += Character.Exp;
        while (Tables.Character_Level.GetBeanById(Character.Level) is { Exp: > 0 } row && experience >= row.Exp)
        {
            if (Tables.Character_Level.GetBeanById(Character.Level + 1) is not { } next)
            {
                experience = row.Exp - 1;
                break;
            }
            experience -= row.Exp;
            Character.Level++;
            foreach (string text in next.Rewards)
                if (Drop_DropModel.GetDropData(text) is { count: > 0 } reward)
                    if (reward.type == PropType.eEquip) Give(reward.id, reward.count);
                    else if (LocalSave.GetCurrencySlot(reward.id) is > 0 and var slot) Earn(slot, reward.count);
        }
        Character.Exp = (int)Math.Min(experience, int.MaxValue);
    }

    public void SetLevel(int level) => (Character.Level, Character.Exp, hasExperience) = (level, 0, true);
}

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
