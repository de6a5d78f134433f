using System;
using System.Collections.Generic;

/// <summary>Builds rooms: tiles, goods, monsters and events.</summary>
public sealed partial class MapCreator
{
    /// <summary>What room to build.</summary>
    public sealed class Transfer
    {
        public RoomControlBase roomctrl;
        public RoomGenerateBase.Room? room;
        public int stageid, roomid, week_id, resourcesid, tmxid;
        /// <summary>Goods and monsters come a little later, into a standing room.</summary>
        public bool delay;
        public bool isuseKey, isInitMap;
        public RoomGenerateBase.RoomType roomtype;
    }

    /// <summary>An entity to create.</summary>
    public sealed class CreateData
    {
        public int entityid;
        public Vector2Int v;
        public float x, y;
        public bool m_bElite, bDivide, bCall, bShield;
        public int CallBackIndex = -1;
    }

    /// <summary>The room being built.</summary>
    public Transfer? mTransfer { get; private set; }
    public TableTool.Sound_sound? GetMusicRow() => Later<TableTool.Sound_sound?>(null);

    public int width, height, StagetID = -1;
    public bool isRanMonster;
    // the rooms behind the doors, and the one that was taken
    public int lastRoomID = -1, mRoomConfigID, mRoomChildID, m_RefreshIndex, opendoorNum, WizardChildID;
    public readonly List<int> m_RoomConfigList = new(), m_RoomChildList = new();
    public readonly Dictionary<int, int> mRoomChildDict = new();

    public void CreateMap(Transfer t) => Later();
    public void Deinit() => Later();
    public void ClearLevelData() => Later();
    public RoomGenerateBase.RoomType CheckRoomType(int StageID, int ChildID) => Later(RoomGenerateBase.RoomType.eNormal);
    public bool CheckSpecialRoom() => Later(false);
    public bool IsSpecialRoom() => Later(false);
    public bool HaveTmx(int tmxid) => Later(true);
    public bool gotonextdoor_canopen() => Later(true);
    public bool GetStage3MiddleWater() => Later(false);

    public bool IsWaveRoom() => Later(false);
    public bool IsTimeRoom() => Later(false);
    public void waveroom_battlecache_init() => Later();
    public void waveroom_killseq() => Later();
    public void waveroom_currentwave_clear() => Later();
    public bool waveroom_is_clear() => Later(true);
    public void TryAutoCreateMonster() => Later();

    public bool TryCreateEvents() => Later(false);
    public void CreateWizardDrop(int dropGoodID, bool isRandom, bool is_create) => Later();
    public void CreateOneGoods(int GoodsID, int x, int y, bool isWorld) => Later();
    public void ServerCreateOneGoods(int GoodsID, int x, int y) => Later();
    public void ServerCreateEntityOneWorld(CreateData data) => Later();
    public void CreateEntityCall(int entityid, float x, float y, Action<EntityBase>? callback, bool shield = false) => Later();
    public void OpenCurrencyPanel() => Later();
    public void CloseCurrency() => Later();
    public bool CanDropSkill() => Later(false);
    public void ShowDropSkill(int skillID) => Later();
    public int GeEliteId() => Later(0);
    public bool GetCanEliteSkill() => Later(false);

    public int[,] GetRects() => Later(new int[0, 0]);
    public bool BombGrid_is_empty(Vector3 pos) => Later(true);
    public Vector2Int GetRoomXY(Vector3 pos) => Later(default(Vector2Int));
    public Vector2Int GetRoomXYInside(Vector3 pos) => Later(default(Vector2Int));
    public Vector3 GetWorldPosition(Vector2Int v) => Later(Vector3.Zero);
    public List<Vector2Int> GetRoundEmpty(Vector3 position, int range) => Later(new List<Vector2Int>());
    public Vector3 RandomPositionRange(EntityBase entity, int range) => Later(entity.position);
}
