using System;
using System.Linq;
using ClientLogic.Data;
using TableTool;

namespace Server;

/// <summary>Which chapters, boxes and cycles are open.</summary>
static class Chapters
{
    const int Times = 16, WoollenOwlet = 3002022;

    static LocalModelManager Tables => LocalModelManager.Instance;

    [On(Moment.Created)]
    static void Begin(Player player, Request _)
    {
        foreach (bool isElite in (bool[])[false, true]) AddCycle(player, isElite, 0);
    }

    static DWeeksInfo AddCycle(Player player, bool isElite, int cycle)
    {
        player.Progress.AddWeeksInfo(isElite, cycle);
        var week = player.Progress.GetWeeksInfo(isElite, cycle);
        week.CurStage = Math.Max(1, Tables.CarnivalWeeks.GetBeanById(cycle)?.BeginStageIndex ?? 1);
        week.TimeList.SetSize(Times);
        return week;
    }

    /// <summary>The client names the chapter after the one it has won. It does so after every won run, so nothing earned is no answer.</summary>
    [On(Cmd.CMD_REPORT_STAGE_SUCCESS)]
    static void Won(Player player, Request request)
    {
        int next = request[0];
        bool isElite = request[1] == 1;
        var week = player.Progress.GetCurWeeksInfo(isElite);
        int most = Tables.CarnivalWeeks.GetBeanById(player.Progress.GetCurWeeks(isElite))?.MaxStage ?? 0;
        if (player.Character.AccountAuth == 1 && next > week.CurStage && next <= most)
        {
            week.CurStage = next - 1;
            Open(player, isElite, next - 1, isTester: true);
        }
        else if (next == week.CurStage + 1) Open(player, isElite, week.CurStage);
    }

    /// <summary>Opens the chapter after a won one, and after the last one the next cycle. Does nothing when it is open already.</summary>
    public static void Open(Player player, bool isElite, int won, bool isTester = false)
    {
        var run = player.Progress;
        int cycle = run.GetCurWeeks(isElite);
        var week = run.GetCurWeeksInfo(isElite);
        if (Tables.CarnivalWeeks.GetBeanById(cycle) is not { } row || week.CurStage != won || won > row.MaxStage) return;
        if (!isTester && week.StageNum < Runs.Rooms(won)) return;
        (week.CurStage, week.StageNum) = (won + 1, 0);
        int newCycle = OpenNext(player, isElite), begin = newCycle > 0 ? run.GetWeeksInfo(isElite, newCycle).CurStage : 0;
        Ranks.Progressed(player);
        player.Answer(Reply.CMD_REPORT_STAGE_SUCCESS, won + 1, isElite ? 1 : 0, newCycle, begin, 0);
    }

    /// <summary>A highest cycle that is played through leads to the next one, when there is one. Answers it, or 0.</summary>
    static int OpenNext(Player player, bool isElite)
    {
        var run = player.Progress;
        int cycle = run.GetMaxWeeks(isElite);
        if (Tables.CarnivalWeeks.GetBeanById(cycle) is not { } row || run.GetWeeksInfo(isElite, cycle).CurStage <= row.MaxStage) return 0;
        if (Tables.CarnivalWeeks.GetBeanById(cycle + 1) == null) return 0;
        AddCycle(player, isElite, cycle + 1);
        run.SetMaxWeeks(isElite, cycle + 1);
        if (!isElite && cycle == 0) Mails.Send(player, "邮件_晚安", "邮件_晚安_正文", [player.NewItem(WoollenOwlet, 1)]);
        return cycle + 1;
    }

    /// <summary>Who had won everything before there was a next cycle finds it now.</summary>
    [On(Moment.Login)]
    static void CatchUp(Player player, Request _)
    {
        foreach (bool isElite in (bool[])[false, true]) OpenNext(player, isElite);
    }

    /// <summary>A box on the way opens once its room is won, one after the other.</summary>
    [On(Cmd.CMD_HALLGREAT_SECTION_REWARD)]
    static void OpenBox(Player player, Request request)
    {
        int box = request[0], cycle = request[1];
        var row = Player.Need(Tables.Box_ChapterBox.GetBeanById(box));
        if (!row.RewardList.TryGetValue(cycle, out var rewards)) throw new Refusal();
        foreach (var reward in rewards)
            if (reward.type == (int)PropType.eCurrency) request.Flies(reward.ID);
        var week = player.Progress.GetCurWeeksInfo(false);
        Player.Check(cycle == player.Progress.CurWeeks && row.Chapter <= week.CurStage * 100 + week.StageNum);
        Player.Check(Tables.Box_ChapterBox.GetCurrentList(cycle).Where(b => b.Chapter > week.GetStageNum).MinBy(b => b.Chapter) == row);
        player.Reward(rewards.Select(r => new LocalSave.RewardData { type = r.type, id = r.ID, count = r.count }));
        week.GetStageNum = row.Chapter;
        player.Answer(Reply.CMD_HALLGREAT_SECTION_REWARD, box, cycle, row.Chapter);
    }

    [On(Cmd.CMD_CARNIVAL_WEEKS_SWITCH)]
    static void Switch(Player player, Request request)
    {
        int cycle = request[0];
        bool isElite = request[1] == 1;
        Player.Check(cycle >= 0 && cycle <= player.Progress.GetMaxWeeks(isElite));
        Switch(player, isElite, cycle);
    }

    public static void Switch(Player player, bool isElite, int cycle)
    {
        player.Progress.SetCurWeeks(isElite, cycle);
        player.Answer(Reply.CMD_CARNIVAL_WEEKS_SWITCH, cycle, isElite ? 1 : 0);
    }
}
