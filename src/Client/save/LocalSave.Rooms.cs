using ClientLogic;
using TableTool;

// What a run remembers of its rooms, and the player's luck with drops.
public sealed partial class LocalSave
{
    const string EventKey = "level_main_id", WaveKey = "wave_created", TimeKey = "time_created";
    const int SlotRoom = 331;

    /// <summary>The room whose event the run has already had, -1 for none.</summary>
    public int GetEvent() => PlayerPrefsEncrypt.GetInt(EventKey, -1);
    public void SetEvent(int id) => PlayerPrefsEncrypt.SetInt(EventKey, id);
    public void DeletEvent() => PlayerPrefsEncrypt.DeleteKey(EventKey);

    // a run has one room of waves and one against time
    public bool GetWaveCreated() => PlayerPrefsEncrypt.GetBool(WaveKey);
    public bool GetTimeCreated() => PlayerPrefsEncrypt.GetBool(TimeKey);
    public void SetWaveCreated(bool created) => PlayerPrefsEncrypt.SetBool(WaveKey, created);
    public void SetTimeCreated(bool created) => PlayerPrefsEncrypt.SetBool(TimeKey, created);

    /// <summary>A new run begins.</summary>
    public void ClearRanMapInfo()
    {
        DeletEvent();
        LocalModelManager.Instance.Level_main.ClearRanList();
        SetWaveCreated(false);
        SetTimeCreated(false);
    }

    /// <summary>Tells the server of a room that the run has not been in yet.</summary>
    public void Game_StartGame(bool isfirst, int scene_id, int roomID, int stage_id, bool is_elite, int room_type, int god, int skill_reward_factor)
    {
        if (CustomData[SlotRoom] >= roomID) return;
        base_lg.Game_StartGame(isfirst ? 1 : 0, scene_id, room_type, god, is_elite ? 1 : 0, skill_reward_factor, stage_id);
        base_lg.UpdateCustomData(SlotRoom, roomID, false);
    }

    // ---- drops

    /// <summary>The colour of each quality of items.</summary>
    public static readonly System.Collections.Generic.Dictionary<int, Color> QualityColors = new()
    {
        [0] = Color.Hex("#E2E2E2"), [1] = Color.Hex("#E2E2E2"), [2] = Color.Hex("#69D963"), [3] = Color.Hex("#3ABFE3"), [4] = Color.Hex("#D76CFF"),
        [5] = Color.Hex("#FEE411"), [6] = Color.Hex("#FDA31E"), [7] = Color.Hex("#FFEB0E"), [8] = Color.Hex("#FFEB0E"), [9] = Color.Hex("#FFEB0E"),
    };

    public FakeStageDrop mFakeStageDrop => mSaveData.mFakeStage;
    public bool GetEquipGuide_mustdrop() => Later(false);
    public void BattleIn_UpdateIn() => Later();

    public partial class SaveData { public FakeStageDrop mFakeStage = new(); }

    /// <summary>The series of drops that a chapter goes through.</summary>
    public partial class FakeStageDrop
    {
        public System.Collections.Generic.List<Drop_DropModel.DropData>? GetDropList() => Later<System.Collections.Generic.List<Drop_DropModel.DropData>?>(null);
    }

    public partial class EquipData
    {
        public bool Get_EquipExp_CanDrop(int equipexpid) => Later(false);
        public bool Get_EquipExp_CanDrop(EquipOne one) => Get_EquipExp_CanDrop(one.EquipID);
    }

    public partial class LocalSaveExtra
    {
        /// <summary>The chance of the next drop of equipment that has gathered, in 1/100,000,000.</summary>
        public long EquipDropRate { get; private set; }
        public void SetEquipDropRate(long value)
        {
            EquipDropRate = value;
            Later();
        }
        public bool Get_Equip_Drop() => Later(false);
        public bool Get_EquipExp_Drop() => Later(false);
    }

    public partial class EquipOne
    {
        public Sprite? Icon => data == null ? null : SpriteManager.GetEquip(data.EquipIcon);
        public string NameOnlyString => LanguageManager.GetLanguageByTID("装备名称" + data?.EquipIcon);
        public string QualityString => data is { Quality: >= 1 } row ? LanguageManager.GetLanguageByTID("equip_quality_" + row.Quality) : "";
        public string NameString => Overlying ? NameOnlyString : $"{QualityString}·{NameOnlyString}";
        public int DropEffectID => data?.DropEffectID ?? 0;
    }
}
