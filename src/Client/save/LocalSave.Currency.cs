using System;
using System.Collections.Generic;
using ClientNet.Common.Base;
using ClientNet.Common.Collection;
using Jix.Util;
using TableTool;

// Currencies: what the player has, as the server says, and what the bar shows while coins are still flying there.
public sealed partial class LocalSave
{
    static readonly int[] counters = [Slot.Keys, Slot.Gold, Slot.Diamonds, Slot.ForgeKeys, Slot.TalentKeys, Slot.PetFood, Slot.Wood, Slot.Stone];

    /// <summary>The amounts in the server's slots.</summary>
    public int[] CurrencyData = new int[32];

    readonly List<CurrencyFlyClass> flights = new();

    /// <summary>Installed by the open currency bar: shows or hides the currencies of the tribe.</summary>
    public Action<bool>? ShowCurrencyUIBg;

    /// <summary>The currency that the information window tells about.</summary>
    public int ShowCurrencyType = -1;

    /// <summary>What the chosen server lets players see: bit 0 gift codes, bit 1 paid offers, bit 4 refunds.</summary>
    public int view_control_mask;

    /// <summary>The client's number of a currency that the server counts in this slot.</summary>
    public static int GetCurrencyID(int slot) => (int)(slot switch
    {
        Slot.Keys => CurrencyType.Key,
        Slot.Diamonds => CurrencyType.Diamond,
        Slot.Gold => CurrencyType.Gold,
        Slot.NormalTickets => CurrencyType.DiamondBoxNormal,
        Slot.LargeTickets => CurrencyType.DiamondBoxLarge,
        Slot.Stone => CurrencyType.StoneKey,
        Slot.Wood => CurrencyType.WoodKey,
        Slot.ForgeKeys => CurrencyType.ForgeKey,
        Slot.TalentKeys => CurrencyType.TalentKey,
        Slot.PetFood => CurrencyType.PetFood,
        Slot.Experience => CurrencyType.Exp,
        Slot.Essence => CurrencyType.EquipJingHua,
        _ => (CurrencyType)slot,
    });

    /// <summary>The slot of a currency that a table names by the client's number; 0 when the server does not keep it.</summary>
    public static int GetCurrencySlot(int type)
    {
        for (int slot = Slot.Keys; slot <= Slot.Essence; slot++)
            if (GetCurrencyID(slot) == type) return slot;
        return 0;
    }

    static ref long Real(UserInfo user, int slot)
    {
        switch (slot)
        {
            case Slot.Diamonds: return ref user.Diamond;
            case Slot.Gold: return ref user.Gold;
            case Slot.Stone: return ref user.StoneKey;
            case Slot.Wood: return ref user.WoodKey;
            case Slot.ForgeKeys: return ref user.ForgeKey;
            case Slot.TalentKeys: return ref user.TalentKey;
            case Slot.PetFood: return ref user.PetFood;
            default: throw new ArgumentOutOfRangeException(nameof(slot));
        }
    }

    static ref long Shown(UserInfo user, int slot)
    {
        switch (slot)
        {
            case Slot.Diamonds: return ref user.Show_Diamond;
            case Slot.Gold: return ref user.Show_Gold;
            case Slot.Stone: return ref user.Show_StoneKey;
            case Slot.Wood: return ref user.Show_WoodKey;
            case Slot.ForgeKeys: return ref user.Show_ForgeKey;
            case Slot.TalentKeys: return ref user.Show_TalentKey;
            case Slot.PetFood: return ref user.Show_PetFood;
            default: throw new ArgumentOutOfRangeException(nameof(slot));
        }
    }

    static void TellCurrency() => Mvc.Send(PUB_UI_UPDATE_CURRENCY);

    // ---- from the server

    /// <summary>Takes over the server's amounts after a change of one slot, or of all with -1.</summary>
    public void InitCurrencyData(CArray<int>? Data, int type)
    {
        if (Data == null) return;
        CurrencyData = Data.GetBuf();
        if (type == -1)
        {
            ClearFly();     // the last connection's
            if (!userInfo.isInit) (userInfo.isInit, userInfo.KeyTrustCount) = (true, GameConfig.GetKeyTrustCount());
            foreach (int slot in counters) Set(slot, CurrencyData[slot]);
            foreach (int slot in new[] { Slot.NormalTickets, Slot.LargeTickets, Slot.DestinyKeys, Slot.Offerings }) TakeOther(slot);
            return;
        }
        bool asked = flights.Count > 0 && flights[0].flyCurrencyType == type;
        var flight = asked ? flights[0] : null;
        if (asked) flights.RemoveAt(0);
        if (Array.IndexOf(counters, type) < 0) TakeOther(type);
        else if (flight == null || !Fly(flight)) Set(type, CurrencyData[type]);
    }

    void TakeOther(int slot)
    {
        switch (slot)
        {
            case Slot.NormalTickets: SetDiamondExtraCount(TimeBoxType.BoxChoose_DiamondNormal, CurrencyData[slot]); break;
            case Slot.LargeTickets: SetDiamondExtraCount(TimeBoxType.BoxChoose_DiamondLarge, CurrencyData[slot]); break;
            case Slot.Offerings: UserInfo_UpdateOblationGold(CurrencyData[slot], false); break;
            case Slot.DestinyKeys: UserInfo_UpdateDestinyKey(CurrencyData[slot]); break;
        }
    }

    void Set(int slot, long amount)
    {
        if (slot == Slot.Keys) userInfo.Key = (int)amount;
        else
        {
            if (slot == Slot.Gold && userInfo.Gold < amount) Mvc.Send(Money_Add_OnCall);
            if (GameLogic.InGame && slot is Slot.Gold or Slot.Diamonds && amount > Shown(userInfo, slot)) GameLogic.ShowPaid(slot, (int)(amount - Shown(userInfo, slot)));
            Real(userInfo, slot) = Shown(userInfo, slot) = amount;
        }
        TellCurrency();
    }

    /// <summary>Lets the coins of a reward fly; the counter rises as they land. Where no counter shows, none fly.</summary>
    bool Fly(CurrencyFlyClass flight)
    {
        int slot = flight.flyCurrencyType;
        var type = (CurrencyType)GetCurrencyID(slot);
        // the server also answers a refused reward, with the old amount
        if (CurrencyData[slot] <= (slot == Slot.Keys ? userInfo.Key : Real(userInfo, slot))) return false;
        if (flight.flyCurrencyNum < 1 || CurrencyUICtrl.Current == null || CurrencyUICtrl.Current.GetUseStartPos(type) == null) return false;
        if (slot != Slot.Keys) Real(userInfo, slot) = CurrencyData[slot];
        CurrencyFlyCtrl.PlayGet(type, flight.flyCurrencyNum, flight.flystartpos, onFinish: () => Set(slot, CurrencyData[slot]));
        if (flight.isTold) MainUIGoldAddCtrl.Show(type, flight.flyCurrencyNum, flight.flystartpos);
        return true;
    }

    public class CurrencyFlyClass
    {
        /// <summary>The currency's slot on the server.</summary>
        public int flyCurrencyType;
        public int flyCurrencyNum;
        public Vector3 flystartpos;
        /// <summary>Its number rises from there, where no window has told it.</summary>
        public bool isTold;
    }

    /// <summary>A reward asked for: its coins fly from there when the server has confirmed it.</summary>
    public void AddFlyCurrency(CurrencyFlyClass one) => flights.Add(one);
    public void ClearFly() => flights.Clear();

    /// <summary>Rewards about to be asked for: what they hold of currencies will fly from there. Fire seeds have no counter, and fly to the hero at once.</summary>
    public void PrepareFlights(List<RewardData> rewards, Vector3 from) => PrepareFlights(rewards, _ => from);
    /// <param name="from">The place of each reward.</param>
    public void PrepareFlights(List<RewardData> rewards, Func<int, Vector3> from)
    {
        ClearFly();
        for (int i = 0; i < rewards.Count; i++)
            if (rewards[i] is { type: (int)PropType.eCurrency } coins) AddFlyCurrency(new() { flyCurrencyType = coins.id, flyCurrencyNum = coins.count, flystartpos = from(i) });
            else if (rewards[i].id == ForgeNewUICtrl.FireSeeds) CurrencyFlyCtrl.PlayGet(CurrencyType.HuoZhong, rewards[i].count, from(i));
    }

    public void UserInfo_SetKey(int key) => Set(Slot.Keys, key);
    public void UserInfo_SetGold(long gold) => Set(Slot.Gold, gold);
    public void UserInfo_SetDiamond(long diamond) => Set(Slot.Diamonds, diamond);

    // ---- the counters

    public void Modify_ShowGold(long gold) => Show(Slot.Gold, gold);
    public void Modify_ShowDiamond(long diamond) => Show(Slot.Diamonds, diamond);
    public void Modify_ShowForgeKey(long forgekey) => Show(Slot.ForgeKeys, forgekey);
    public void Modify_ShowPetFood(long petfood) => Show(Slot.PetFood, petfood);
    public void Modify_ShowWoodKey(long KeyNum) => Show(Slot.Wood, KeyNum);
    public void Modify_ShowStoneKey(long KeyNum) => Show(Slot.Stone, KeyNum);

    void Show(int slot, long more)
    {
        ref long shown = ref Shown(userInfo, slot);
        long real = Real(userInfo, slot);
        if (shown >= real) return;
        shown = Math.Min(shown + more, real);
        TellCurrency();
    }

    /// <summary>Adds to the counter, or sets it to what the server said.</summary>
    public void Modify_ShowTalentKey(long talentkey, bool force_add)
    {
        userInfo.Show_TalentKey = force_add ? userInfo.Show_TalentKey + talentkey : CurrencyData[Slot.TalentKeys];
        TellCurrency();
    }

    /// <summary>Whether a pickup of the run may still raise the counter: the server has said how much the run brings.</summary>
    public bool CanAddShowGold(int key) => !NextGoldDict.TryGetValue(key, out int most)
        || (key is Slot.Gold or Slot.Stone or Slot.Wood or Slot.ForgeKeys or Slot.TalentKeys or Slot.PetFood ? Shown(userInfo, key) < most : most > 0);

    public void ShowCurrencyInfo(int currencyType)
    {
        ShowCurrencyType = currencyType;
        WindowUI.ShowWindow(WindowID.WindowID_CurrencyInfo);
    }

    // ---- keys come back with time

    public int GetKey() => CurrencyData[Slot.Keys];
    public bool IsKeyMax() => userInfo.Key >= GameConfig.GetMaxKeyCount();

    /// <summary>Seconds until the next one. The server may have counted some since it last told the time.</summary>
    public long GetNextKeyTime()
    {
        long period = Math.Max(1, GameConfig.GetKeyRecoverTime());
        return period - Math.Max(0, (long)TimeAPI.GetTime() - VigorTime) % period;
    }

    /// <summary>Adds keys, up to the maximum unless it may be exceeded, or spends them; the server hears of it if asked to.</summary>
    public void Modify_Key(int key, bool over, bool update)
    {
        int max = GameConfig.GetMaxKeyCount(), told = key;
        if (key < 0 || over || userInfo.Key + key <= max) userInfo.Key += key;
        else
        {
            userInfo.Key = max;
            told = max - CurrencyData[Slot.Keys];
        }
        if (update) base_lg.UpdateMoney(Slot.Keys, told);
        SaveUserInfo(true);
    }

    // ---- the boxes that diamonds open

    public void SetDiamondExtraCount(TimeBoxType type, int count)
    {
        if (type == TimeBoxType.BoxChoose_DiamondNormal) userInfo.DiamondNormalExtraCount = count;
        else userInfo.DiamondLargeExtraCount = count;
        Mvc.Send(MainUI_ShopRedCountUpdate);
        userInfo.Refresh();
    }

    public int GetDiamondExtraCount(TimeBoxType type) => CurrencyData[type == TimeBoxType.BoxChoose_DiamondNormal ? Slot.NormalTickets : Slot.LargeTickets];
    public int GetDiamondBoxFreeCount(TimeBoxType type) => (IshaveFreeCount(type) ? 1 : 0) + GetDiamondExtraCount(type);

    // ---- currencies of the run

    public float UserInfo_GetOblationGold() => userInfo.OblationGold;
    public int UserInfo_GetDestinyKey() => userInfo.DestinyKey;

    public void UserInfo_UpdateDestinyKey(int value)
    {
        userInfo.DestinyKey = value;
        Mvc.Send(BATTLE_GET_DESTINY_KEY, value);
    }

    /// <summary>Sets the crystals, or adds to them as far as the server has confirmed.</summary>
    public void UserInfo_UpdateOblationGold(float value, bool is_add)
    {
        float before = userInfo.OblationGold;
        userInfo.OblationGold = is_add ? Math.Min(userInfo.OblationGold + value, CurrencyData[Slot.Offerings]) : value;
        if (userInfo.OblationGold != before) Mvc.Send(BATTLE_GET_GOLD, userInfo.OblationGold);
    }

    // ---- rewards written as texts

    public void Modify_drop(List<string> strs) { foreach (string str in strs) Modify_drop(str); }

    /// <summary>Applies "type,id,count". Gold and diamonds come from the server alone.</summary>
    public void Modify_drop(string str)
    {
        var drop = Drop_DropModel.GetDropData(str);
        if (drop.type == 0) SdkManager.Bugly_Report("LocalSave_UserInfo", Utils.FormatString("Modify_drop : {0} is error.", str));
        else if (drop.type != PropType.eCurrency)
            SdkManager.Bugly_Report("LocalSave_UserInfo", Utils.FormatString("Modify_drop other : {0} is not a valid type.", str));
        else
            switch (drop.id)
            {
                case 1 or 2: break;
                case 3: Modify_Key(drop.count, true, true); break;
                case 4: Modify_RebornCount(drop.count); break;
                case 5: BattleIn_SetFixMaxRelornCount(drop.count); break;
                default: SdkManager.Bugly_Report("LocalSave_UserInfo", Utils.FormatString("Modify_drop currency : {0} is not a valid currency type.", str)); break;
            }
    }
}
