using System.Collections.Generic;
using ClientNet.Common.Base;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

public sealed partial class LocalSave
{
    /// <summary>The snapshot of a run, from which an interrupted one goes on. The members are the file's, in its order.</summary>
    public class BattleInBase : LocalSaveBase
    {
        const ushort Season = 1;
        const int SlotSeasonRound = (int)PlayerEnterSeasonNum;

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

        protected override void OnRefresh() => Instance.DoThreadSave(EThreadWriteType.eBattle);

        public static string GetFileName(ulong serveruserid) => $"{serveruserid}-battle.txt";

        /// <summary>The stored run of this server, or an empty snapshot.</summary>
        public static BattleInBase Get() =>
            FileUtils.GetXml<BattleInBase>(GetFileName(Instance.GetServerUserID())) is { } stored && stored.GetHaveBattle(false) ? stored : new();

        /// <summary>Whether a run can go on. One of a season ends with its season.</summary>
        public bool GetHaveBattle(bool is_elite)
        {
            if (!bHaveBattle || serveruserid != Instance.GetServerUserID()) return false;
            if (!is_elite) return true;
            int round = Instance.GetGameRunData().CanivalRoundNum;
            if (round < 0 || round != Instance.CustomData[SlotSeasonRound]) return false;
            return Instance.carnival_lg.FindCarnivalStatus(Season) is { ActiveTime: > 0 } season
                && TimeAPI.GetTime() < (long)season.ActiveTime + (Tables.Carnival_Carnival.GetBeanById(Season)?.Duration ?? 0);
        }

        public override string ToString() =>
            GetHaveBattle(false) ? $"BattleInData Level:{level} Exp:{exp} HP:{hp}" : "BattleInData don't in battle.";
    }
}
