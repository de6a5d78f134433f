using System;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>A way through a chapter, from its first room to its result.</summary>
sealed class RunRecord : Record
{
    /// <summary>A run is on. A free one pays nothing: challenges, matches and the tutorial.</summary>
    public bool IsOpen, IsFree, IsElite;
    /// <summary>The player has pressed play, and the first room will be paid for.</summary>
    public bool IsPaidFor;
    public int Chapter, Cycle;
    /// <summary>The room that was started last and the one won last; its end has been booked.</summary>
    public int Started, Won;
    public bool IsEnded;
    /// <summary>What the room's picture and door are, for its events.</summary>
    public int Picture, Door;
    public int Revives;
    public bool RefusesOfferings;
    /// <summary>The budget holds the first Cape, which comes once.</summary>
    public bool HoldsCape;
    /// <summary>Seconds until the last break, and when the rest began.</summary>
    public int Seconds;
    public uint Since, Pressed;
    public readonly CustomArrayValue<int> Offers = new(3), Bought = new(32);
    /// <summary>When a room began or ended last.</summary>
    public uint Moved;
    /// <summary>The event behind the room's door, and what chance the run was given.</summary>
    public int Event, Seed;
    /// <summary>What the room's wheel will stop at, once more than the sector; 0 when nothing is drawn.</summary>
    public int Drawn, DrawnValue;
    /// <summary>A game beside the chapters has brought its prize.</summary>
    public bool HasPaid;
    /// <summary>What the drum behind the boss has brought, and what the run has booked so far.</summary>
    public int Factor;
    public readonly Several<DGameRunKeyValue> Earned = new();
    /// <summary>Seconds in its rooms, without breaks and windows.</summary>
    public int Played;
    /// <summary>Its chapter was won for the first time, and the next one opened before the run was over.</summary>
    public bool IsFirst;

    protected override void Fields(ref FieldList f)
    {
        f.Flag(ref IsOpen); f.Flag(ref IsFree); f.Flag(ref IsElite); f.Flag(ref IsPaidFor); f.Num(ref Chapter); f.Num(ref Cycle);
        f.Num(ref Started); f.Num(ref Won); f.Flag(ref IsEnded); f.Num(ref Picture); f.Num(ref Door); f.Num(ref Revives);
        f.Flag(ref RefusesOfferings); f.Flag(ref HoldsCape); f.Num(ref Seconds); f.Num(ref Since); f.Num(ref Pressed);
        f.Part(Offers); f.Part(Bought);
        f.Num(ref Moved); f.Num(ref Event); f.Num(ref Seed); f.Num(ref Drawn); f.Num(ref DrawnValue);
        f.Flag(ref HasPaid);
        f.Num(ref Factor); f.Part(Earned);
        f.Num(ref Played); f.Flag(ref IsFirst);
    }

    public override string ToString() => !IsOpen ? "no run" : $"{(IsFree ? "free run" : "run")} through {Chapter}, room {Started}{(IsEnded ? " ended" : "")}";
}

sealed partial class Player
{
    public readonly RunRecord Run = new();
}

/// <summary>The course of a run: its rooms, what they pay, and its end.</summary>
static partial class Runs
{
    public const int KeysOfRun = 1003;
    const int Tutorial = 1000, PressAgain = 2;

    static LocalModelManager Tables => LocalModelManager.Instance;

    [On(Cmd.CMD_GAME_OPTION)]
    static void Option(Player player, Request request) => Handlers.Option<RunOption>(player, request);

    static void Answer(Player player, params ReadOnlySpan<long> slots) => player.Answer(Reply.CMD_GAME_OPTION, slots);

    /// <summary>The furthest room of a chapter, its boss's.</summary>
    public static int Rooms(int chapter) => Tables.Stage_Level_stagechapter.GetBeanByChapter(chapter)?.ArgsOpen ?? 0;

    public static bool HasWonBoss(RunRecord run) => run is { IsOpen: true, IsFree: false } && run.Won > 0 && run.Won >= Rooms(run.Chapter);

    /// <summary>The hero has fallen for good, and the result is still to come.</summary>
    static bool HasLost(RunRecord run) => run.IsEnded && run.Won < run.Started;

    public static int Duration(Player player) => player.Run.Seconds + (int)(player.Now - Math.Min(player.Now, player.Run.Since));

    /// <summary>What tells the run that is on from all others. It stands where every machine of the player reads it, below 0 when none is on.</summary>
    static ref int Number(Player player) => ref player.Settings.CustomData.GetBuf()[(int)ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE.Run_Number];

    // ---- begin and end

    /// <summary>The answer starts the battle. A run that is still on is taken up again, with the same luck, and costs nothing.</summary>
    [On(RunOption.GAME_BEHAVIOR_PRE_STAR_GAME)]
    static void Play(Player player, Request request)
    {
        var run = player.Run;
        if (run.Pressed != 0 && player.Now < run.Pressed + PressAgain) return;
        Keys.Settle(player);
        Player.Check(run.IsOpen || player.Money.GetAmount(Slot.Keys) >= Player.Config(KeysOfRun), GameError.ERR_NOTENOUGH_CURRENCY, Slot.Keys);
        run.Pressed = player.Now;
        run.IsPaidFor = true;
        run.RefusesOfferings = false;
        run.Since = player.Now; // the break before a run is taken up again does not count
        // leaving to the main screen has cleared the mark
        if (run is { IsOpen: true, IsElite: true }) Answer(player, (int)RunOption.GAME_BEHAVIOR_START_GAME, -1, -1, -1, -1, 1, -1, -1, run.Chapter);
        bool goesOn = run.IsOpen && request[1] == 0;
        if (!goesOn) run.Seed = player.Draws.Next(1, int.MaxValue);
        else if (player.Progress.GetCurWeeks(run.IsElite) != run.Cycle) Chapters.Switch(player, run.IsElite, run.Cycle);     // another machine has changed it meanwhile
        Answer(player, (int)RunOption.GAME_BEHAVIOR_PRE_STAR_GAME, 1, goesOn ? run.Revives : -1, -1, -1, -1, -1, -1, run.Seed);
    }

    /// <summary>The player has left by the pause window, or will not take the run up again.</summary>
    public static void Leave(Player player)
    {
        if (player.Run.IsOpen) End(player, pays: HasWonBoss(player.Run) || HasLost(player.Run));
    }

    [On(RunOption.GAME_BEHAVIOR_GET_REWARD)]
    static void Finish(Player player, Request _)
    {
        Player.Check(player.Run.IsOpen);
        var all = End(player, pays: true);
        Answer(player, (int)RunOption.GAME_BEHAVIOR_GET_REWARD, all.Gold, all.Experience, all.Things);
    }

    /// <summary>Answers what the whole run has brought.</summary>
    static (int Gold, int Experience, int Things) End(Player player, bool pays)
    {
        var run = player.Run;
        PayAgain(player);
        if (HasWonBoss(run)) Chapters.Open(player, run.IsElite, run.Chapter);
        if (pays && !run.IsFree && Tables.Stage_Level_stagechapter.GetBeanByChapter(run.Chapter) is { } row) Gain(player, row.ExpBase + run.Won * row.ExpAdd);
        var all = (Sum(REWARD_DATA_TYPE.RDT_CURRENCY, Slot.Gold), Sum(REWARD_DATA_TYPE.RDT_EXP), Sum(REWARD_DATA_TYPE.RDT_ITEM));
        Ranks.RunEnded(player, run);
        bool refuses = run.RefusesOfferings;
        run.CleanUp();
        Number(player) = -Math.Abs(Number(player));
        run.RefusesOfferings = refuses;
        player.Progress.PreRewardData.CleanUp();
        (player.Progress.RunStage, player.Progress.RunIsElite) = (1, 0);
        return all;

        int Sum(REWARD_DATA_TYPE type, int key = 0) => run.Earned.Where(one => one.DataType == (int)type && (key == 0 || one.Key == key)).Sum(one => one.Value);
    }

    static void Gain(Player player, int experience)
    {
        player.Gain(experience);
        Note(player.Run, REWARD_DATA_TYPE.RDT_EXP, 0, experience);
    }

    /// <summary>Remembers what the run has brought, with its events. A game brings its prize alone.</summary>
    static void Note(RunRecord run, REWARD_DATA_TYPE type, int key, int amount)
    {
        if (run.IsFree) return;
        var known = run.Earned.Find(one => one.DataType == (int)type && one.Key == key);
        if (known == null) run.Earned.Add(known = new() { DataType = (int)type, Key = key });
        known.Value += amount;
    }

    // ---- the drum behind the boss

    [On(RunOption.GAME_BEHAVIOR_REWARD_TURN)]
    static void Drum(Player player, Request request)
    {
        var run = player.Run;
        Player.Check(HasWonBoss(run) && EventRewardTurnUICtrl.IsDrummed(run.Chapter));
        if (run.Factor == 0)
        {
            player.Pay(Slot.Diamonds, run.IsFirst ? 0 : EventRewardTurnUICtrl.GetPrice(player.Progress, run.IsElite, run.Chapter));
            int drawn = player.Draws.Next(EventRewardTurnUICtrl.weights.Sum()), sector = 0;
            while ((drawn -= EventRewardTurnUICtrl.weights[sector]) >= 0) sector++;
            run.Factor = (int)EventRewardTurnUICtrl.types[sector];
        }
        Answer(player, request[0], run.Factor);
    }

    /// <summary>What the run has booked, once or twice more.</summary>
    static void PayAgain(Player player)
    {
        if (player.Run.Factor == 0) return;
        var (what, factor) = ((TurnTableType)player.Run.Factor).Factor();
        foreach (var one in player.Run.Earned)
        {
            int more = one.Value * (factor - 1);
            var type = (REWARD_DATA_TYPE)one.DataType;
            if (what != "All" && (what == "Item" ? type != REWARD_DATA_TYPE.RDT_ITEM : type != REWARD_DATA_TYPE.RDT_CURRENCY || one.Key != Slot.Gold)) continue;
            if (type == REWARD_DATA_TYPE.RDT_ITEM) player.Give(one.Key, more);
            else if (type == REWARD_DATA_TYPE.RDT_EXP) player.Gain(more);
            else player.Earn(one.Key, more);
            one.Value += more;
        }
    }

    [On(Moment.Created)]
    static void Begin(Player player, Request _) => player.Progress.RunStage = 1;

    /// <summary>The game ended beside the dead boss: the next chapter is open all the same.</summary>
    [On(Moment.Login)]
    static void TakeUp(Player player, Request _)
    {
        var run = player.Run;
        if (!HasWonBoss(run)) return;
        run.IsFirst |= EventRewardTurnUICtrl.GetPrice(player.Progress, run.IsElite, run.Chapter) == 0;
        Chapters.Open(player, run.IsElite, run.Chapter);
    }

    [On(Moment.Logout)]
    static void Count(Player player, Request _)
    {
        if (!player.Run.IsOpen) return;
        (player.Run.Seconds, player.Run.Since) = (Duration(player), player.Now);
        Ranks.RunEnded(player, player.Run);     // it may not be taken up again before the race is over
    }

    /// <summary>Every opening of the main screen sends it, also the one that asks whether to go on.</summary>
    [On(RunOption.GAME_BEHAVIOR_END_GAME_FINAL)]
    static void Left(Player player, Request request) => Answer(player, request[0]);
}
