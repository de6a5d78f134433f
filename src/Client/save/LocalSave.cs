using System.Collections.Generic;
using TableTool;

#nullable disable

/// <summary>The player's local data. One file a topic.</summary>
public sealed partial class LocalSave
{
    static LocalSave _instance;
    public static LocalSave Instance => _instance ??= new();

    public BattleInBase mBattleIn;
    public SaveData mSaveData = new();
    public Stage mStage => mSaveData.mStage;

    public bool GetBuildIsOpen(int BuildType) => Later(false);
    public int GetLevel() => Later(1);
    public long GetExp() => Later(0L);
    public int GetWeaponType() => Later(0);
    public int GetEquipSlotLevel(int slot) => Later(1);
    public int GetEquipStarLevel(int slot) => Later(0);
    public int Stage_GetStage() => Later(1);
    public ulong GetServerUserID() => Later(0ul);

    /// <summary>The whole save, one file.</summary>
    public partial class SaveData
    {
        public Shop_MysticShopModel.MysticShopData mMysticShopData = new();
        public Stage mStage = new();
    }

    public partial class Stage
    {
        /// <summary>The highest level reached, counted over all chapters.</summary>
        public int MaxLevel;
    }

    /// <summary>The snapshot of a run, from which an interrupted one goes on.</summary>
    public partial class BattleInBase
    {
        /// <summary>Room key to the row drawn for the room.</summary>
        public Dictionary<string, int> mEnterSceneIds = new();
        /// <summary>Springs whose skill the hero learned in this run.</summary>
        public List<int> mLearnSpringList = new();
    }
}

/// <summary>A part of the save; Refresh asks for a write.</summary>
public abstract class LocalSaveBase
{
    public void Refresh() => OnRefresh();
    protected abstract void OnRefresh();
}
