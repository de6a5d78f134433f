using System.Collections.Generic;
using TableTool;

// The rooms behind the doors. The run draws them, the signs at the doors read them.
public sealed partial class MapCreator
{
    /// <summary>What the run remembers, and the room in which the hero stands.</summary>
    static LocalSave.BattleInBase Memory => Run.Memory;
    static LocalSave.RoomIn Here => Memory.Here;

    /// <summary>In a wizard's side room: the room it was entered from.</summary>
    public int lastRoomID => Memory.side == null ? -1 : Memory.RoomID;
    /// <summary>The group and the room behind the door that was taken.</summary>
    public int mRoomConfigID { get => Memory.room.config; set => Memory.room.config = value; }
    public int mRoomChildID { get => Memory.room.child; set => Memory.room.child = value; }
    /// <summary>What the open doors offer: 0 the upper one, 1 left, 2 right.</summary>
    public List<int> m_RoomConfigList => Memory.room.doorconfigs;
    public List<int> m_RoomChildList => Memory.room.doors;
    /// <summary>The room behind a door, 0 where there is none.</summary>
    public int BehindDoor(int index) => index >= 0 && index < m_RoomChildList.Count ? m_RoomChildList[index] : 0;
    public int m_RefreshIndex = -1, opendoorNum = -1, WizardChildID;

    RoomConfig? Behind(int index) =>
        BehindDoor(index) is var child && child == 0 ? null
        : GameLogic.Self && GameLogic.Self.m_EntityData.GetIsHideGodDoor() ? Tables.RoomConfig.WizardConf
        : Tables.RoomConfig.GetBeanById(child);

    public string GetRoomName(int index) => Behind(index) is { } row ? Tell(row.Name) : "";
    public string GetRoomIcon(int index) => Behind(index)?.Icon ?? "";
    public string GetRoomBgIcon(int index) => GetBgIconByType(Behind(index)?.Type ?? -1);
    public string GetBgIconByType(int type) => type < 0 ? "" : "DiTu_YuanPan_0" + (type is 3 or 4 ? 1 : type + 1);
}
