using TableTool;

// The numbers of the settings table that the windows and the player's data read.
public static partial class GameConfig
{
    public const int HeroModeStage = 10, HPItemCount = 4;

    static int maxkeycount = -1, adkeycount = -1;

    public static T GetValue<T>(int id) where T : struct, INumber<T> => LocalModelManager.Instance.Config_config.GetValue<T>(id);

    /// <summary>The player level from which the first-purchase offer shows.</summary>
    public static int GetFirstCharge() => GetValue<int>(11);
    public static bool CanShowFirstCharge() => LocalSave.Instance.GetLevel() >= GetFirstCharge();
    public static int GetHeroModeStage() => GetValue<int>(12);
    public static int GetDisCountGift() => GetValue<int>(13);
    public static bool CanShowDisCountGift() => LocalSave.Instance.GetLevel() >= GetDisCountGift();

    /// <summary>What a bullet keeps of its strength when it jumps on to another enemy.</summary>
    public static float GetArrowEject() => GetValue<float>(30);
    public static float GetReboundHit() => GetValue<float>(40);
    public static float GetReboundSpeed() => GetValue<float>(41);

    public static int GetEquipGuide_alllayer() => GetValue<int>(120);
    public static float GetEquipDropMaxRate() => GetValue<float>(130);
    public static int GetHarvestMaxDay() => GetValue<int>(140);
    public static short GetKeyTrustCount() => GetValue<short>(150);

    /// <summary>The most keys that come back by themselves; read once.</summary>
    public static int GetMaxKeyCount() => maxkeycount >= 1 ? maxkeycount : maxkeycount = GetValue<int>(1001);
    public static int GetMaxKeyStartCount() => 2 * GetValue<int>(1001);
    public static int GetKeyRecoverTime() => GetValue<int>(1002);
    /// <summary>Keys that a watched advert gives; read once.</summary>
    public static int GetAdKeyCount() => adkeycount >= 1 ? adkeycount : adkeycount = GetValue<int>(1004);
    public static int GetKeyBuyDiamond() => GetValue<int>(1043);

    /// <summary>Price and waiting time of a timed box; its type is the number of its price.</summary>
    public static int GetBoxChooseGold(int type) => GetValue<int>(type);
    public static long GetBoxChooseTime(int type) => GetValue<long>(type + 10);
    public static int GetTimeBoxTime(int type) => GetValue<int>(type + 10);

    public static int GetEquipUnlockTalentLevel() => GetValue<int>(3001);
    public static int GetEquipExpUnlockTalentLevel() => GetValue<int>(3002);
    public static int BattleAdUnlockTalentLevel => GetValue<int>(3003);

    // Numbers that the table keeps and no rule reads yet.
    public static int Get100AttackValue() => GetValue<int>(70);
    public static int Get100HPValue() => GetValue<int>(71);
    public static float GetCoin1Wave() => GetValue<float>(80);
    public static int GetFirstShopStartStage() => GetValue<int>(90);
    public static int GetGodsPlaceKey() => GetValue<int>(1005);
    public static int GetGodsPlaceKeyNum() => GetValue<int>(1006);
    public static int GetBoxDropGold() => GetValue<int>(1011);
    public static float GetEquipUpgradeSellRatio() => GetValue<float>(1041);
    public static float GetEquipOneRatio() => GetValue<float>(1042);
    /// <summary>Every ten rooms look alike, and the looks repeat.</summary>
    public static int GetMapStyleID(int RoomID) => (RoomID - 1) / 10 - (RoomID - 1) / 40 * 4 + 1;
}
