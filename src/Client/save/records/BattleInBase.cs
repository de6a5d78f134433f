using System;
using System.Collections.Generic;
using ClientNet.Common.Base;

public sealed partial class LocalSave
{
    /// <summary>The snapshot of a run, from which an interrupted one goes on. The members are the file's, in its order.</summary>
    public class BattleInBase : LocalSaveBase
    {
        const ushort Season = 1;

        public bool bHaveBattle;
        /// <summary>The server on which the run is played.</summary>
        public ulong serveruserid;
        public int level = 1;
        public float exp;
        public bool InitBaseValue;
        /// <summary>Room key to the row drawn for the room.</summary>
        public Dictionary<string, int> mEnterSceneIds = new();
        /// <summary>Skills that the server gave, and their levels.</summary>
        public Dictionary<int, int> skillids = new();
        /// <summary>Skills that last for some rooms: the rooms so far, and what replaces each.</summary>
        public Dictionary<int, int> specskillids = new(), specskillidsnew = new();
        public List<int> skillidlevel = new();
        /// <summary>Springs whose skill the hero learned in this run.</summary>
        public List<int> mLearnSpringList = new();
        public List<int> goodids = new();
        public List<EquipOne> equips = new();
        public long hp, maxhp;
        public int RoomID, ResourcesID = 1;
        /// <summary>The room's map; without one there is nothing to go on from.</summary>
        public int TmxID;
        public int reborn_skill_count;
        public bool RebornRatioalive, RebornRatioalive2;
        public int reborn_ui_count, FixMaxRelornCount;
        /// <summary>The choice of skills that is open.</summary>
        public int leveluptype;
        public List<int>? levelupskills;
        /// <summary>Skills that the hero learned, and their levels.</summary>
        public Dictionary<int, int> learnskills = new();
        public bool bGoldTurn;
        public int stage;
        public List<bool> firstshopbuy = [false, false];
        public List<int> potions = new();
        /// <summary>Seconds in rooms so far, and when the current one began.</summary>
        public int CombatTime, RoomBeginTime;
        /// <summary>Whom the hero had beaten when he came into the room, by character.</summary>
        public Dictionary<int, int> killmonsters = new(), killboss = new();
        /// <summary>The season's task, and how far it is.</summary>
        public int task, taskcount;
        /// <summary>Whose run it is, and the number that the server gave it.</summary>
        public long owner;
        public int number;
        /// <summary>The feat that it is played for, 0 for none, and the round of the season that it belongs to.</summary>
        public int activity, round;
        /// <summary>What chance has in store for it.</summary>
        public int seed;
        /// <summary>When the file was written, and the seconds played until then.</summary>
        public int written, seconds;
        /// <summary>Lasting changes of the hero that no card brings, by attribute.</summary>
        public Dictionary<string, long> gains = new();
        /// <summary>What is left of his shields, below 0 while nothing is known.</summary>
        public long shield = -1, shieldcount = -1;
        /// <summary>Revives that he has paid for and had.</summary>
        public int revives;
        /// <summary>The one rescue of the run is used up.</summary>
        public bool rescued;
        /// <summary>Who dealt the blow that he did not survive, and how.</summary>
        public int felledby, felledhow;
        /// <summary>Hits taken, by room.</summary>
        public Dictionary<int, int> hits = new();
        /// <summary>The gods whom he follows, who offered cards last, and the one who begins the run.</summary>
        public List<int> gods = new();
        public int lastgod, firstgod;
        /// <summary>A pet has opened a door of its own.</summary>
        public bool babydoor;
        /// <summary>Level-ups whose card is still to be chosen.</summary>
        public int levelups;
        /// <summary>What the drum behind the boss has brought.</summary>
        public int reward;
        /// <summary>The picture of each room that has one, and all that have been used.</summary>
        public Dictionary<int, int> pictures = new();
        public List<int> usedpictures = new();
        /// <summary>The rows of monsters that have come. A run has one room of waves and one against time.</summary>
        public List<int> usedrows = new();
        public bool waves, timed;
        /// <summary>What events have given, by the list that it was drawn from.</summary>
        public Dictionary<string, List<int>> granted = new();
        public Drawn drawn = new();
        public RoomIn room = new();
        /// <summary>The wizard's side room, while the hero is there.</summary>
        public RoomIn? side;

        /// <summary>The rooms of the run before: they come again only where there are no others.</summary>
        public List<int> before = new();
        /// <summary>Every card that was offered, in that order, below 0 to grow; and those of the run before.</summary>
        public List<int> offered = new(), offeredbefore = new();

        /// <summary>The rooms of this run, or before its first those of the one before.</summary>
        public List<int> Seen => mEnterSceneIds.Count > 0 ? [.. mEnterSceneIds.Values] : before;

        /// <summary>An empty snapshot for the next run, which is to bring something else.</summary>
        public BattleInBase Next() => new() { before = Seen, offeredbefore = offered.Count > 0 ? offered : offeredbefore };

        /// <summary>The room in which he stands.</summary>
        public RoomIn Here => side ?? room;

        /// <summary>Those of his lives that his skills will give him anew: a chance that came true has brought its own.</summary>
        public int SpentLives => reborn_skill_count - (RebornRatioalive ? 1 : 0) - (RebornRatioalive2 ? 1 : 0);

        /// <summary>The file is about to be written.</summary>
        public void Stamp()
        {
            written = (int)TimeAPI.GetTime();
            if (GameLogic.Hold && GameLogic.Hold.BattleData is var run && run.Memory == this) seconds = run.GetGameTime();
        }

        protected override void OnRefresh() => Instance.DoThreadSave(EThreadWriteType.eBattle);

        public static string GetFileName(ulong serveruserid) => $"{serveruserid}-battle.txt";
        static string GetFileName(ulong serveruserid, long owner) => $"{serveruserid}-{owner}-battle.txt";

        /// <summary>The player's stored run on this server, or an empty snapshot. Somebody else's is put aside until he comes back.</summary>
        public static BattleInBase Get()
        {
            var (server, player) = (Instance.GetServerUserID(), Instance.mSaveData.Owner);
            var stored = FileUtils.GetXml<BattleInBase>(GetFileName(server));
            Instance.unreadable |= stored == null;
            if (player != 0 && stored is { owner: not 0 } && stored.owner != player)
            {
                FileUtils.WriteXmlThread(GetFileName(server, stored.owner), stored);
                FileUtils.Finish();
                stored = FileUtils.GetXml<BattleInBase>(GetFileName(server, player));
            }
            if (stored == null || !stored.GetHaveBattle(false)) stored = stored?.Next() ?? new();
            if (player != 0) stored.owner = player;      // where the save was lost nobody has come yet
            if (stored.firstshopbuy is not { Count: >= 2 }) stored.firstshopbuy = [false, false];
            return stored;
        }

        /// <summary>Whether a run can go on. One of a season ends with its season.</summary>
        public bool GetHaveBattle(bool is_elite)
        {
            if (!bHaveBattle || serveruserid != Instance.GetServerUserID()) return false;
            if (activity != 0 && Tables.Achieve_Achieve.GetBeanById(activity) == null) return false;     // older games kept challenges and matches, too
            if (!is_elite) return true;
            if (round != Instance.GetGameRunData().CanivalRoundNum) return false;
            return Instance.carnival_lg.FindCarnivalStatus(Season) is { ActiveTime: > 0 } season
                && TimeAPI.GetTime() < (long)season.ActiveTime + (Tables.Carnival_Carnival.GetBeanById(Season)?.Duration ?? 0);
        }

        public override string ToString() =>
            GetHaveBattle(false) ? $"BattleInData Level:{level} Exp:{exp} HP:{hp}" : "BattleInData don't in battle.";
    }

    /// <summary>What a room remembers until the hero has left it.</summary>
    public sealed class RoomIn
    {
        /// <summary>The group and the room behind the door through which he came.</summary>
        public int config = -1, child = -1;
        /// <summary>Nobody is left to fight; whoever waited has been met; the gates are open.</summary>
        public bool won, met, open;
        /// <summary>What lies behind its gates: the upper one, left, right.</summary>
        public List<int> doorconfigs = new(), doors = new();
        /// <summary>After a half-boss somebody comes, who is still to be met.</summary>
        public bool halfboss;
        /// <summary>How likely that is the demon, in percent.</summary>
        public int demon = 100;
        /// <summary>The card that a monster left, below 0 once it is taken.</summary>
        public int found;
        /// <summary>Experience from its fight, and how much of it he has had before when he fights again.</summary>
        public float exp, again;
        /// <summary>The god whose cards the hero has paid for and not chosen yet.</summary>
        public int owed;
        public Drawn drawn = new();
        /// <summary>What was bought, by who sells it, and what was asked for: it may be paid for, and the answer lost.</summary>
        public Dictionary<string, List<int>> sold = new(), asked = new();
        /// <summary>The life that its fight has brought him, below 0 when it has cost some, and how much of it he has had before when he fights again.</summary>
        public long gained, gainedagain;

        public bool IsSold(string by, int what) => sold.GetValueOrDefault(by)?.Contains(what) == true;
        public void Sell(string by, int what) => Note(sold, by, what);
        public bool IsAsked(string by, int what) => asked.GetValueOrDefault(by)?.Contains(what) == true;
        /// <summary>Whether the server is asked for it: the purse holds enough, or has perhaps paid already. The price is taken once.</summary>
        public bool Asks(string by, int what, bool canPay)
        {
            if (canPay && !IsAsked(by, what)) Note(asked, by, what);
            return IsAsked(by, what);
        }
        static void Note(Dictionary<string, List<int>> list, string by, int what)
        {
            if (!list.TryGetValue(by, out var all)) list[by] = all = new();
            all.Add(what);
            Instance.DoThreadSave(EThreadWriteType.eBattle);
        }
    }

    /// <summary>What chance has decided, by name. Nothing is drawn twice: who comes back to a run finds it as it was.</summary>
    public sealed class Drawn : Dictionary<string, List<int>>
    {
        public int Once(string what, Func<int> draw) => Once(what, () => new List<int> { draw() })[0];
        public List<int> Once(string what, Func<List<int>> draw)
        {
            if (TryGetValue(what, out var known)) return known;
            this[what] = known = draw();
            Instance.DoThreadSave(EThreadWriteType.eBattle);
            return known;
        }
    }
}
