using System;
using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.Logic;

// What battles ask of the player's data.
public sealed partial class LocalSave
{
    /// <summary>Sends what the player does to the server.</summary>
    public BaseLogic base_lg => ClientLogic.LogicClient.GetSingleton().GetLogicBox().GetLogic<BaseLogic>(BaseLogic.GetLogicType());
    /// <summary>The player's numbered places on the server.</summary>
    public int[] CustomData = new int[512];
    public int GameEndTime;
    public bool LoadBlackShopData, IsGuideGame, PlayerCanAttack = true;
    public EquipData mEquip = new();
    public LocalSaveExtra mExtra = new();

    // what the server lets the run drop
    public Dictionary<int, int> DropGoldDict = new();
    public int DropExpNum;
    public List<RewardData> PreRewardList = new();

    public void Game_EndGame(bool isWin, int stageNum, bool init_map) => Later();
    public void Game_GameLeaveGame() => Later();
    public void SetGuideStageNum(int num) => Later();
    public void OpenLevelUpPanel(float delay, Action? onclose) => Later();
    public bool GetHeroFirstDead() => Later(false);
    public void SetHeroFirstDead(int flag) => Later();

    public bool CanAddShowGold(int key) => Later(true);
    public void Modify_ShowGold(long value) => Later();
    public void Modify_ShowForgeKey(long value) => Later();
    public void Modify_ShowTalentKey(long value, bool force_add) => Later();
    public void Modify_ShowPetFood(long value) => Later();
    public void Modify_ShowStoneKey(long value) => Later();
    public void Modify_ShowWoodKey(long value) => Later();
    public void UserInfo_UpdateOblationGold(float value, bool add) => Later();
    public void Modify_drop(string str) => Later();

    public List<CardOne> GetWearCards() => Later(new List<CardOne>());
    public List<EquipOne> GetHaveEquips(bool havewear) => Later(new List<EquipOne>());
    public static EquipOne GetNewEquipByID(int equipid, int count) => new() { EquipID = equipid, Count = count };
    public int Equip_GetCloth() => Later(0);
    public int Equip_GetWeapon() => Later(0);
    public List<int> Equip_GetSkills() => Later(new List<int>());
    public DPlayerBabyInfo GetBabyInfo(int babyID, bool IsOther = false) => Later(new DPlayerBabyInfo());
    public double GetBabyDPS(int level, int star, TableTool.Character_Baby row) => Later(0d);

    public void Equip_Attribute2(SelfAttributeData attribute, bool IsOther) => Later();
    public void EquipLevelWear(SelfAttributeData data, bool IsOther) => Later();
    public void EquipSuitWear(SelfAttributeData data, bool IsOther) => Later();
    public void BabySoltWear(SelfAttributeData data, bool IsOther) => Later();

    public partial class EquipData
    {
        public ItemLogic equip_Logic => ClientLogic.LogicClient.GetSingleton().GetLogicBox().GetLogic<ItemLogic>(ItemLogic.GetLogicType());
        public List<EquipOne> Equip_get_equip_babies() => Later(new List<EquipOne>());
    }

    /// <summary>What is kept from run to run.</summary>
    public partial class LocalSaveExtra
    {
        public void AddEquipAllLayer() => Later();
        public void AddLayerCount(int stage, int layer) => Later();
        public int GetTransID() => Later(0);
    }

    public partial class EquipOne
    {
        /// <summary>Equal ones make one entry.</summary>
        public bool Overlying => Later(false);
    }
}
