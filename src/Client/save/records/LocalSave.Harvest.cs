using System;
using System.Collections.Generic;
using System.Linq;
using Jix.Net;
using Jix.Util;
using TableTool;

// What grows while the player is away, what is kept from run to run, and the gold of the shop.
public sealed partial class LocalSave
{
    public class HarvestData : LocalSaveBase
    {
        const int Minute = 60, LeastMinutes = 60;
        static readonly (int Id, int Weight)[] materials = [(30101, 10), (30102, 10), (30103, 17), (30104, 17)];

        /// <summary>Until when minutes have been turned into rewards, and when the pile began.</summary>
        public long beforeexcutetime = -1, startservertime;
        public int gold;
        public Dictionary<int, Drop_DropModel.DropData> mItems = new();

        public bool is_available() => startservertime >= 1 && beforeexcutetime >= 1 && NetManager.NetTime > 0;
        public long get_harvest_time() => Utils.GetTimeStamp() - startservertime;
        public bool get_can_reward() => is_available() && get_harvest_time() / Minute >= LeastMinutes;

        /// <summary>Takes the whole minutes since the last time; a pile stops growing after some days.</summary>
        public int get_current_refresh_minutes()
        {
            if (!is_available()) return 0;
            long end = Math.Min(Utils.GetTimeStamp(), startservertime + GameConfig.GetHarvestMaxDay() * 86400L);
            int minutes = (int)((end - beforeexcutetime) / Minute);
            beforeexcutetime += Minute * minutes;
            return minutes;
        }

        /// <summary>Adds what has grown; false when nothing has.</summary>
        public bool refresh_rewards()
        {
            int level = Instance.Card_GetHarvestLevel();
            if (NetManager.NetTime == 0 || level == 0) return false;
            if (Tables.Drop_harvest.GetBeanById(level) is not { } row)
            {
                SdkManager.Bugly_Report("LocalSave_Harvest", Utils.FormatString("refresh_rewards Drop_harvest ID:{0} is not in excel.", level));
                return false;
            }
            int minutes = get_current_refresh_minutes();
            if (minutes <= 0) return false;
            gold += minutes * row.GoldDrop;
            for (int i = 0; i < minutes; i++)
            {
                if (GameLogic.Random(0, 10000) >= row.EquipExp) continue;
                int draw = GameLogic.Random(0, materials.Sum(m => m.Weight));
                int id = materials.First(m => (draw -= m.Weight) < 0).Id;
                if (Instance.Equip_can_drop_equipexp(id)) AddItem(new(PropType.eEquip, id, 1));
            }
            Refresh();
            return true;
        }

        public void AddGold(int gold)
        {
            this.gold += gold;
            Refresh();
        }

        public void AddItem(Drop_DropModel.DropData item)
        {
            if (mItems.TryGetValue(item.id, out var same)) same.count += item.count;
            else mItems[item.id] = item;
            Refresh();
        }

        public List<Drop_DropModel.DropData> GetList()
        {
            var pile = mItems.Values.Where(item => item.count >= 1).ToList();
            if (gold > 0) pile.Insert(0, new(PropType.eCurrency, (int)CurrencyType.Gold, gold));
            return pile;
        }

        /// <summary>Hands the pile over.</summary>
        public void Get_to_pack()
        {
            if (gold > 0) CurrencyFlyCtrl.PlayGet(CurrencyType.Gold, gold);
            foreach (var item in mItems.Values)
                if (item.count >= 1) Instance.AddProp(item);
            Clear();
            Mvc.Send("MainUI_HarvestUpdate");
        }

        public void Clear()
        {
            gold = 0;
            startservertime = Utils.GetTimeStamp();
            mItems.Clear();
            Refresh();
        }

        /// <summary>The harvest begins.</summary>
        public void Unlock()
        {
            Clear();
            beforeexcutetime = startservertime;
            Mvc.Send("MainUI_HarvestUpdate");
        }

        public void init_last_time(long time)
        {
            startservertime = time;
            if (beforeexcutetime < 0) beforeexcutetime = time;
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
        static readonly int[] mTimes = [8, 24, 72];

        /// <summary>The shop must be drawn anew.</summary>
        [System.Text.Json.Serialization.JsonIgnore] public bool bRefresh = true;

        public int get_gold_time(int index) => (uint)index < (uint)mTimes.Length ? mTimes[index] : 0;
        public long get_buy_golds(int index) => Instance.Card_GetHarvestGold() * get_gold_time(index) * 60L;
    }
}
