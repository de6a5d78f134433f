using System;

// Currencies: what the player has, and what the bar shows while coins are still flying there.
public sealed partial class LocalSave
{
    /// <summary>The amounts in the server's slots.</summary>
    public int[] CurrencyData = new int[32];

    /// <summary>Installed by the open currency bar: shows or hides the currencies of the tribe.</summary>
    public Action<bool>? ShowCurrencyUIBg;

    public partial class UserInfo
    {
        public long Gold, Diamond, ForgeKey, TalentKey, PetFood, WoodKey, StoneKey;
        public long Show_Gold, Show_Diamond, Show_ForgeKey, Show_TalentKey, Show_PetFood, Show_WoodKey, Show_StoneKey;
        public int Key;
    }

    public partial class SaveData { public UserInfo mUserInfo = new(); }

    public UserInfo GetUserInfo() => mSaveData.mUserInfo;
    public long GetGold() => GetUserInfo().Gold;
    public long GetDiamond() => GetUserInfo().Diamond;
    public int Card_GetHarvestGold() => Later(0);
    public bool IsShowCharge() => Later(false);
    public long GetExpByLevel(int level) => Later(1L);
    public bool GetTimeLimit(int giftid) => Later(false);
    public EquipOne? GetPropByID(int equipid) => Later<EquipOne?>(null);

    public void Modify_Key(int key, bool over, bool update) => Later();
    public void Modify_ShowDiamond(long value) => Later();

    /// <summary>A reward asked for: its coins fly from there when the server has confirmed it.</summary>
    public void AddFlyCurrency(CurrencyFlyClass one) => Later();
    public class CurrencyFlyClass
    {
        /// <summary>The currency's slot on the server.</summary>
        public int flyCurrencyType;
        public int flyCurrencyNum;
        public Vector3 flystartpos;
    }

    public void SetTribeGuideIdx(int building) => Later();
    public void ShowCurrencyInfo(int currencyType) => Later();

    /// <summary>The client's number of a currency that the server counts in this slot.</summary>
    public static int GetCurrencyID(int slot) => slot switch
    {
        1 => 3, 2 => 2, 3 => 1, 4 => 21, 5 => 22, 6 => 11, 7 => 10, 8 => 6, 9 => 7, 10 => 8, 11 => 11, 12 => 12, 14 => 5, 16 => 13, _ => slot,
    };
}
