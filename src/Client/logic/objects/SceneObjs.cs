/*
 * Defines monsters, special objects and display boxes, three of the kinds of scene object that
 * LogicObjBox keeps spares of. The first two share a base class for their table row and their
 * masters. An object is used again after CleanUp, so each class has to put back there every field
 * it adds, after calling the base version; a forgotten one would show up in the next object.
 * LoadData fills a monster from the server's message together with its row in the tables.
 */
using ClientLogic.Common.ConfigBase;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.ObjClient;

/// <summary>An object with a row in a table, which may belong to another.</summary>
public abstract class ClientOwnedObj : ClientLogicObj
{
    /// <summary>
    /// Null until a row is set and again after CleanUp, so whoever reads it has to allow for that.
    /// </summary>
    protected RowData? m_Config;
    protected uint m_MasterID, m_TopMasterID;

    public RowData? GetConfig() => m_Config;
    public void SetConfig(RowData? row) => m_Config = row;
    public override uint GetMasterID() => m_MasterID;
    public void SetMasterID(uint obj_id) => m_MasterID = obj_id;
    public override uint GetTopMasterID() => m_TopMasterID;
    public void SetTopMasterID(uint obj_id) => m_TopMasterID = obj_id;

    public override void CleanUp()
    {
        base.CleanUp();
        m_Config = null;
        // Both ids go to the invalid mark, so that a reused object does not still belong to its
        // last master.
        m_MasterID = m_TopMasterID = ValueHelper.INVALID_ID<uint>();
    }
}

/// <summary>A monster or an NPC.</summary>
public sealed class ClientMonster : ClientOwnedObj
{
    /// <summary>
    /// Also holds the service flags and the owner, whose setters write straight into it.
    /// </summary>
    readonly PDMonsterModelInfo m_ModelInfo = new();
    readonly VehicleData m_VehicleData = new();
    byte m_MonsterType;

    public override OBJ_TYPE GetObjType() => OBJ_TYPE.OBJ_MONSTER;
    /// <summary>
    /// Without a row the size is 0.
    /// </summary>
    public override float GetShape() => m_Config?.GetFloat("Shape", 0) ?? 0;
    /// <summary>
    /// Gives -1 when the monster has no row as well as when the row has no such number.
    /// </summary>
    public int GetNpcFuncGroupID() => m_Config?.GetInt("NPCFuncGroupID", -1) ?? -1;
    public byte GetMonsterType() => m_MonsterType;
    public void SetMonsterType(byte type) => m_MonsterType = type;
    /// <summary>
    /// Hands out the monster's own object, so what a caller changes in it changes the monster;
    /// SetModelInfo goes the other way and copies into it.
    /// </summary>
    public PDMonsterModelInfo GetModelInfo() => m_ModelInfo;
    public void SetModelInfo(PDMonsterModelInfo info) => m_ModelInfo.CopyFrom(info);
    public CustomBitArray GetNpcServiceFlag() => m_ModelInfo.NpcServiceFlag;
    public void SetNpcServiceFlag(CustomBitArray bits) => m_ModelInfo.NpcServiceFlag.CopyFrom(bits);
    public void SetOwnerGUID(ulong guid) => m_ModelInfo.OwnerGUID = guid;
    public VehicleData GetVehicleData() => m_VehicleData;
    public void SetVehicleUseObjID(uint obj_id) => m_VehicleData.UseObjID = obj_id;

    /// <summary>One that no table knows stays invalid.</summary>
    public void LoadData(PDNewMonster data)
    {
        int template = data.BaseInfo.TemplateID;
        // The Monster table comes first: a template that is in both tables takes its row from
        // there, and Robot is asked only when Monster has none.
        var row = LogicClientConfig.Instance.GetRow("Monster", template) ?? LogicClientConfig.Instance.GetRow("Robot", template);
        if (row == null)
        {
            Debug.LogWarningFormat("模板没有找到,template_id:{0}", template);
            return;
        }
        // Nothing has been written up to here, so an unknown template leaves the object as it was.
        LoadBaseInfo(data.BaseInfo);
        (m_MonsterType, m_MasterID, m_TopMasterID) = (data.MonsterType, data.MasterID, data.TopMasterID);
        SetPos(data.Pos, true);
        SetNpcServiceFlag(data.NpcServiceFlag);
        SetOwnerGUID(data.OwnerGUID);
        // The vehicle owner of the message becomes the user in the vehicle data.
        SetVehicleUseObjID(data.VehicleOwnerID);
        m_Config = row;
        // A name from the server wins over the one in the table, and without either it is empty,
        // not null. Both name fields start out equal.
        m_Name = m_OrgName = data.Name.GetString() is { Length: > 0 } name ? name : row.GetString("Name") ?? "";
    }

    public override void CleanUp()
    {
        base.CleanUp();
        // The type goes back to 0, unlike that of a special object, which goes to the invalid
        // mark.
        m_MonsterType = 0;
        m_ModelInfo.CleanUp();
        m_VehicleData.CleanUp();
    }

    public override string ToString() => $"{base.ToString()}归属id:{m_ModelInfo.OwnerGUID}\r\n";
}

/// <summary>A facility of the scene, for a while and in some state.</summary>
public sealed class ClientSpecialObj : ClientOwnedObj
{
    /// <summary>
    /// Both are at the invalid mark after CleanUp, not at 0, so 0 must not be read as unset.
    /// </summary>
    byte m_Status, m_Type;
    /// <summary>
    /// An id of 64 bits, wider than the master ids of the base class.
    /// </summary>
    ulong m_InteractiveObj;
    uint m_LifeTime;

    public override OBJ_TYPE GetObjType() => OBJ_TYPE.OBJ_SPECIAL_OBJ;
    /// <summary>
    /// Read from the column Size, where a monster uses Shape; 0 without a row.
    /// </summary>
    public override float GetShape() => m_Config?.GetFloat("Size", 0) ?? 0;
    public byte GetStatus() => m_Status;
    public void SetStatus(byte status) => m_Status = status;
    public byte GetSpecialType() => m_Type;
    public void SetType(byte type) => m_Type = type;
    public ulong GetInteractiveObj() => m_InteractiveObj;
    public void SetInteractiveObj(ulong obj_id) => m_InteractiveObj = obj_id;
    public uint GetLifeTime() => m_LifeTime;
    public void SetLifeTime(uint time) => m_LifeTime = time;

    /// <summary>No table tells yet what such an object is, so it stays invalid.</summary>
    public void LoadData(PDNewSpecialObj data) { }

    public override void CleanUp()
    {
        base.CleanUp();
        m_Status = m_Type = ValueHelper.INVALID_ID<byte>();
        m_InteractiveObj = ValueHelper.INVALID_ID<ulong>();
        // A life time of 0 is the cleared state here, while SingleLogicData uses uint.MaxValue for
        // its own.
        m_LifeTime = 0;
    }
}

/// <summary>An item shown in the scene.</summary>
public sealed class ClientDisplayBox : ClientObj
{
    uint m_ItemID;
    int m_ItemNum, m_ModelID;
    byte m_Quality;

    public override OBJ_TYPE GetObjType() => OBJ_TYPE.OBJ_DISPLAY_BOX;
    public uint GetItemID() => m_ItemID;
    public int GetItemNum() => m_ItemNum;
    public byte GetQuality() => m_Quality;
    public int GetModelID() => m_ModelID;

    /// <summary>Stays invalid, as a facility does.</summary>
    public void LoadData(PDNewDisplayBox data) { }

    public override void CleanUp()
    {
        base.CleanUp();
        // A cleared box has an invalid item and quality, a count of 0 and model -1, so the kinds
        // of unset differ from field to field.
        m_ItemID = ValueHelper.INVALID_ID<uint>();
        m_ItemNum = 0;
        m_Quality = ValueHelper.INVALID_ID<byte>();
        m_ModelID = -1;
    }
}
