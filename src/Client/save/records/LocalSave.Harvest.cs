using System;
using System.Collections.Generic;
using System.Linq;
using ClientNet.Common.Base;
using Jix.Net;
using TableTool;

// What grows while the player is away, what is kept from run to run, and the gold of the shop.
public sealed partial class LocalSave
{
    /// <summary>The basket at the gate. The server pays it; what is in it is reckoned here as it is there.</summary>
    public class HarvestData : LocalSaveBase
    {
        /// <summary>When friends began to fill it.</summary>
        public long startservertime;
        /// <summary>What is in it, as last looked at.</summary>
        public int gold;
        /// <summary>The fox has pointed it out.</summary>
        public bool isKnown;
        public Dictionary<int, Drop_DropModel.DropData> mItems = new();

        static Drop_harvest? Row => Tables.Drop_harvest.GetBeanById(Instance.Card_GetHarvestLevel());

        public bool is_available() => startservertime >= 1 && NetManager.NetTime > 0 && Instance.Card_GetHarvestAvailable();
        public long get_harvest_time() => Math.Clamp(TimeAPI.GetTime() - startservertime, 0, GameConfig.GetHarvestMaxDay() * (long)Drop_harvest.Day);
        public int get_current_refresh_minutes() => is_available() ? Drop_harvest.GetMinutes(startservertime, TimeAPI.GetTime()) : 0;
        public bool get_can_reward() => get_current_refresh_minutes() >= Drop_harvest.LeastMinutes;
        public bool IsFull => is_available() && get_harvest_time() >= GameConfig.GetHarvestMaxDay() * (long)Drop_harvest.Day;

        /// <summary>Looks into it; whether something has come since the last time.</summary>
        public bool refresh_rewards()
        {
            int before = gold, minutes = get_current_refresh_minutes(), threads = Row?.GetThreads(minutes) ?? 0;
            gold = Row?.GetGold(minutes) ?? 0;
            mItems.Clear();
            if (threads > 0) mItems[Drop_harvest.Thread] = new(PropType.eEquip, Drop_harvest.Thread, threads);
            return gold != before;
        }

        public List<Drop_DropModel.DropData> GetList()
        {
            var pile = mItems.Values.ToList();
            if (gold > 0) pile.Insert(0, new(PropType.eCurrency, (int)CurrencyType.Gold, gold));
            return pile;
        }

        /// <summary>Asks for what is in it; its coins will fly from there.</summary>
        public void Get_to_pack(Vector3 from)
        {
            Instance.AddFlyCurrency(new() { flyCurrencyType = Slot.Gold, flyCurrencyNum = gold, flystartpos = from });
            Instance.base_lg.Harvest_Ask(true);
        }

        /// <summary>The server tells since when it fills.</summary>
        public void init_last_time(long time)
        {
            startservertime = time;
            refresh_rewards();
            Mvc.Send(MainUI_HarvestUpdate);
            Refresh();
        }
    }

    /// <summary>What is kept from run to run.</summary>
    public class LocalSaveExtra : LocalSaveBase
    {
        public int stage = 1;
        /// <summary>The layers of the chapter that have been reached.</summary>
        public Dictionary<int, int> list = new();
        public int overopencount;
        /// <summary>The kind of the last run.</summary>
        public int battleinmode = NormalRun;
        public bool isHeroMode;
        public int guideequipalllayer, guidebattleProcess;
        /// <summary>The chance of the next drop of equipment that has gathered, in 1/100,000,000.</summary>
        public long EquipDropRate;
        public uint mTransID;
        /// <summary>The types of the games beside the chapters that the player has looked at.</summary>
        public List<int> SeenGames = new();

        public void Init()
        {
            if (Instance.mStage.MaxLevel <= 0 || guidebattleProcess == 2) return;
            SetGuideBattleProcess(2);
        }

        void InitData(int stage, int layer)
        {
            if (stage != this.stage) list.Clear();
            this.stage = stage;
            list.TryAdd(layer, 0);
        }

        public void AddLayerCount(int stage, int layer)
        {
            InitData(stage, layer);
            if (list[layer] != 0) return;
            list[layer] = 1;
            Refresh();
        }

        public int GetLayerCount(int stage, int layer)
        {
            InitData(stage, layer);
            return list[layer];
        }

        public void AddEquipAllLayer()
        {
            guideequipalllayer++;
            Refresh();
        }

        /// <summary>Whether the player is far enough for equipment to drop.</summary>
        public bool Get_Equip_Drop() => Instance.Card_GetLevel() >= GameConfig.GetEquipUnlockTalentLevel() || Instance.GetHaveEquips(true).Count > 1
            || Instance.Stage_GetStage() > 1 || guideequipalllayer >= GameConfig.GetEquipGuide_alllayer();
        public bool Get_EquipExp_Drop() => Get_Equip_Drop() && Instance.Card_GetLevel() >= GameConfig.GetEquipExpUnlockTalentLevel();

        public void SetGuideBattleProcess(int value)
        {
            guidebattleProcess = value;
            Refresh();
        }

        public void SetEquipDropRate(long value)
        {
            EquipDropRate = value;
            Refresh();
        }

        public void InitTransID(uint id)
        {
            if (mTransID >= id) return;
            mTransID = id;
            Refresh();
        }

        /// <summary>A number that this machine has never used.</summary>
        public uint GetTransID()
        {
            mTransID++;
            Refresh();
            return mTransID;
        }
    }

    /// <summary>Packs of gold, worth some hours of harvest.</summary>
    public class ShopLocal
    {
        static int[] mTimes => Drop_harvestModel.PackHours;

        /// <summary>The shop must be drawn anew.</summary>
        [System.Text.Json.Serialization.JsonIgnore] public bool bRefresh = true;

        public int get_gold_time(int index) => (uint)index < (uint)mTimes.Length ? mTimes[index] : 0;
        /// <summary>Who has no basket yet buys as with the first one.</summary>
        public long get_buy_golds(int index) => (uint)index < (uint)mTimes.Length ? Tables.Drop_harvest.GetGoldPack(Instance.Card_GetHarvestLevel(), index, Instance.GetGameRunData()) : 0;
    }
}
