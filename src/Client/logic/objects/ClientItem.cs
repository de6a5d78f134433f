using ClientLogic.Common.ConfigBase;
using ClientLogic.Data;

namespace ClientLogic.ObjClient;

/// <summary>An item together with its row of the item table. Without an item every question has its plain answer.</summary>
public sealed class ClientItem
{
    const string Table = "Equip_equip";
    const byte Any = 255;

    DItem? m_DItem;
    RowData? m_Config;

    public ClientItem() { }
    public ClientItem(DItem? ditem) => Init(ditem);

    public bool Init(DItem? ditem)
    {
        bool isThere = ditem?.IsValid() == true;
        (m_DItem, m_Config) = isThere ? (ditem, LogicClientConfig.Instance.GetRow(Table, (int)ditem!.ItemID)) : (null, null);
        return isThere;
    }

    public bool IsValid() => m_DItem != null;

    public int GetStackNum() => m_DItem?.StackCount ?? 0;
    public uint GetItemID() => m_DItem?.ItemID ?? uint.MaxValue;
    public ulong GetItemGUID() => m_DItem?.ItemGUID ?? ulong.MaxValue;

    byte Byte(string column) => m_Config?.GetByte(column, Any) ?? Any;
    int Int(string column, int otherwise = -1) => m_Config?.GetInt(column, otherwise) ?? otherwise;

    public string GetName() => m_Config?.GetString("Name") ?? "";
    public string? GetItemComment() => m_Config?.GetString("Comment");
    public int GetMaxStackNum() => Int("MaxStackNum", 0);
    public byte GetBoxType() => Byte("DefaultBox");
    public byte GetRole() => Byte("Role");
    public byte GetLevel() => Byte("Level");
    public byte GetSubType1() => Byte("SubType1");
    public byte GetSubType2() => Byte("SubType2");
    public byte GetQuality() => Byte("Quality");
    public byte GetEquipSlot() => IsValid() ? Byte("EquipSlot") : (byte)0;
    public int GetNeedLevel() => Int("NeedLevel");
    public int GetNeedSituation() => Int("NeedSituation");
    public int GetItemIcon() => Int("Icon");
    public int GetDecomposeCount() => Int("SpiritCoreDecompose");
    /// <summary>A rule is a column that says yes or no.</summary>
    public bool IsCheckRule(string key) => m_Config?.GetBool(key, false) ?? false;
    public bool IsStack() => IsCheckRule("CanStack");

    public DBCKeyValue[]? GetDBCLst(string key) => m_Config?.GetDBCList(key);
    public DBCKeyValue? GetFirstProp(string key) => m_Config?.GetSubFirstDBC(key);
    public DBCKeyValue[]? GetItemProperty() => GetDBCLst("ItemProperty");
    public DBCKeyValue[]? GetRoleItemProperty() => GetDBCLst("RoleItemProperty");
    public DBCKeyValue? GetSubDBC(string subKey) => m_Config?.GetSubDBC("ExtendParam", subKey);

    int First(string subKey) => GetSubDBC(subKey)?.IntArray is [var first, ..] ? first : 0;
    public int GetItemExp() => First("SUB_EXP");
    public int GetNewItemID() => GetSubDBC("NEW_ITEM")?.IntValue ?? 0;
    public int GetNeedItemID() => GetSubDBC("UP_QUALITY_ITEM")?.IntValue ?? 0;
    public int GetNeedItemNum() => First("UP_QUALITY_ITEM");

    // ---- filters: 255, and -1 for the level that a player needs, let everything through but another type

    public bool IsMatchItem(byte item_type, byte sub_type1, byte sub_type2, byte quality, byte role, int req_lv, byte it_lv) =>
        IsValid() && IsMatchItem(m_Config, item_type, sub_type1, sub_type2, quality, role, req_lv, it_lv);

    public static bool IsMatchItem(DItem? ditem, byte item_type, byte sub_type1, byte sub_type2, byte quality, byte role, int req_lv, byte it_lv) =>
        new ClientItem(ditem).IsMatchItem(item_type, sub_type1, sub_type2, quality, role, req_lv, it_lv);

    public static bool IsMatchItem(RowData? item_conf, byte item_type, byte sub_type1, byte sub_type2, byte quality, byte role, int req_lv, byte it_lv)
    {
        return item_conf?.GetByte("Type", Any) == item_type && Fits("SubType1", sub_type1) && Fits("SubType2", sub_type2) && Fits("Quality", quality) && Fits("Role", role)
            && (req_lv == -1 || item_conf.GetInt("NeedLevel", -1) >= req_lv) && Fits("Level", it_lv);

        bool Fits(string column, byte wanted) => wanted == Any || item_conf.GetByte(column, Any) == wanted;
    }
}
