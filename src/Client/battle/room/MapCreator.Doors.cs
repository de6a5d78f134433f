using System.Collections.Generic;
using TableTool;

// The rooms behind the doors. The run draws them, the signs at the doors read them.
public sealed partial class MapCreator
{
    /// <summary>In a wizard's side room: the room it was entered from.</summary>
    public int lastRoomID = -1;
    /// <summary>The group and the room behind the door that was taken.</summary>
    public int mRoomConfigID = -1, mRoomChildID = -1;
    /// <summary>What the open doors offer: 0 the upper one, 1 left, 2 right.</summary>
    public readonly List<int> m_RoomConfigList = new(), m_RoomChildList = new();
    public readonly Dictionary<int, int> mRoomChildDict = new();
    public int m_RefreshIndex = -1, opendoorNum = -1, WizardChildID;

    RoomConfig? Behind(int index) =>
        !mRoomChildDict.TryGetValue(index, out int child) ? null
        : GameLogic.Self && GameLogic.Self.m_EntityData.GetIsHideGodDoor() ? Tables.RoomConfig.WizardConf
        : Tables.RoomConfig.GetBeanById(child);

    public string GetRoomName(int index) => Behind(index) is { } row ? Tell(row.Name) : "";
    public string GetRoomIcon(int index) => Behind(index)?.Icon ?? "";
    public string GetRoomBgIcon(int index) => GetBgIconByType(Behind(index)?.Type ?? -1);
    public string GetBgIconByType(int type) => type < 0 ? "" : "DiTu_YuanPan_0" + (type is 3 or 4 ? 1 : type + 1);
}
