using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using TableTool;

namespace Server;

/// <summary>Seasons of the hero mode follow each other without a gap from the server's first day.</summary>
static class Seasons
{
    const int Season = 1, Days = 30, Prizes = 4;

    static uint Length => LocalModelManager.Instance.Carnival_Carnival.GetBeanById(Season) is { Duration: > 0 } row ? (uint)row.Duration : Days * 86400u;
    static uint Number(World world) => (world.Clock.Now - world.OpeningTime) / Length;

    /// <summary>The list that the client knows the season from: it stands at its own number.</summary>
    public static void Fill(World world, PDCarnivalStatusList list)
    {
        uint start = world.OpeningTime + Number(world) * Length;
        bool hasRow = LocalModelManager.Instance.Carnival_Carnival.GetBeanById(Season) != null;
        var season = new CarnivalStatus { ActiveTime = hasRow ? start : 0, CloseTime = start + Length, ClientStatus = 0 };
        season.CarnivalID.CarnivalID = (ulong)start << 32 | Season;
        list.StatusList.Update(0, new CarnivalStatus());
        list.StatusList.Update(Season, season);
    }

    [On(Moment.Created)]
    [On(Moment.Tick)]
    static void Begin(Player player, Request _)
    {
        int round = (int)Number(player.World) + 1;
        var run = player.Progress;
        if (run.CanivalRoundNum == round) return;
        Mails.SendPrizes(player, "邮件_赛季奖励", Enumerable.Range(0, Prizes).Where(index => IsWaiting(run, index)).SelectMany(index => Prize(run, index) ?? []));
        (run.CanivalRoundNum, run.CurEliteStage, run.EliteStageNum, run.GetEliteStageNum, run.EliteWeeks) = (round, 1, 0, 0, run.MaxWeeks);
        run.CarnivalGameRewardFlag.CleanUp();
        // a run that waits ends with its season: without a won room its keys were paid for nothing
        if (player.Session is { Stage: Stage.Accepted } && player.Run is { IsOpen: true, IsElite: true, IsFree: false, Won: 0 }) player.Earn(Slot.Keys, Player.Config(Runs.KeysOfRun));
        player.Tell<PDCarnivalStatusList>(PacketId.PE_CARNIVAL_STATUS_LIST_SC, b => Fill(player.World, b));
        player.Answer(Reply.CMD_CARNIVAL_GAME_UPDATE, -1, round);
    }

    /// <summary>Its chapter is won, and nobody has taken it.</summary>
    static bool IsWaiting(DPlayerGameRunData run, int index) => !run.CarnivalGameRewardFlag[index]
        && LocalModelManager.Instance.CarnivalWeeks.GetBeanById(run.EliteWeeks)?.StageReward.TryGetValue(index, out int chapter) == true && chapter < run.CurEliteStage;

    static List<LocalSave.RewardData>? Prize(DPlayerGameRunData run, int index)
    {
        var row = LocalModelManager.Instance.CarnivalGameReward.GetRewardConf(run.CanivalRoundNum == 0 ? 0 : (run.CanivalRoundNum - 1) % 12, run.EliteWeeks);
        return index switch { 0 => row?.Reward0, 1 => row?.Reward1, 2 => row?.Reward2, 3 => row?.Reward3, _ => null };
    }

    [On(Cmd.CMD_CARNIVAL_GAME_REWARD)]
    static void Reward(Player player, Request request)
    {
        int index = request[0];
        var run = player.Progress;
        var rewards = Player.Need(Prize(run, index));
        foreach (var reward in rewards)
            if (reward.type == (int)PropType.eCurrency) request.Flies(reward.id);
        Player.Check(IsWaiting(run, index));
        run.CarnivalGameRewardFlag[index] = true;
        player.Reward(rewards);
        player.Answer(Reply.CMD_CARNIVAL_GAME_REWARD, index);
    }
}
