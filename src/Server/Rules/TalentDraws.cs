using System.Linq;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>How often the Old Tree has spoken, and what it said last.</summary>
sealed class TreeRecord : Record
{
    public int Count, Card;
    public uint Day;
    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Count); f.Num(ref Card); f.Num(ref Day);
    }
}

sealed partial class Player
{
    public readonly TreeRecord Tree = new();
}

// Once a day the tree teaches something by itself, for gold.
static partial class Talents
{
    const int Ladder = 1001, SecondsOfDay = 86400;

    /// <summary>The price holds until so many draws were made; the last one for ever.</summary>
    static Skill_slotoutcost Step(int draws)
    {
        var rows = LocalModelManager.Instance.Skill_slotoutcost.GetAllBeans();
        return rows.Find(row => draws < row.LowerLimit) ?? rows[^1];
    }

    [On(Cmd.CMD_DRAW_TALENT)]
    static void Draw(Player player, Request request)
    {
        var tree = player.Tree;
        if (tree.Day != player.Now / SecondsOfDay)
        {
            var step = Step(tree.Count);
            Player.Check(player.Character.Level >= step.NeedLevel, GameError.ERR_BASE_LEVEL_TOO_LOW);
            int list = Player.Need(LocalModelManager.Instance.Drop_FakeDrop.GetBeanById(Ladder)).DropID;
            var cards = player.Progress.TalentData.ToArray().Take(player.Progress.TalentData.GetSize())
                .Where(talent => talent.IsValid() && Drops.Holds(list, talent.TalentID) && talent.Point < Row(talent.TalentID).LevelLimit).ToArray();
            Player.Check(cards.Length > 0);
            player.Pay(Slot.Gold, step.CoinCost);
            var taught = cards[player.Draws.Next(cards.Length)];
            taught.Point++;
            player.Progress.UseTalentPoint = Spent(player);
            (tree.Card, tree.Day) = (taught.TalentID, player.Now / SecondsOfDay);
            tree.Count++;
            player.Answer(Reply.CMD_USE_TALENT_POINT, -1, taught.Point, Spent(player), taught.TalentID, 0);
        }
        player.Answer(Reply.CMD_DRAW_TALENT, tree.Card, tree.Count, tree.Day);
    }

    /// <summary>How often it has spoken, and on which day it did last.</summary>
    public static void TellTree(Player player, Frames to) => to.Answer(Reply.CMD_DRAW_TALENT, [0, player.Tree.Count, player.Tree.Day]);
}
