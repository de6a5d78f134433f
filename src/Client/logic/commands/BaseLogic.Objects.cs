using System.Collections.Generic;
using ClientLogic.NetPacket;
using ClientLogic.ObjClient;
using ClientNet.Network;
using static ClientLogic.NetPacket.GAME_PACKET_LIST;

namespace ClientLogic.Logic;

/// <summary>Hears the name of a character.</summary>
public delegate void ReqCharNameCallBack(ulong char_guid, string char_name);

// Objects that a server places in the scene. This game's server has none: most of these packets are not registered,
// so their requests send nothing and their answers never come.
public sealed partial class BaseLogic
{
    readonly Dictionary<string, ulong> m_CharNameToCharGUID = new();
    readonly Dictionary<ulong, string> m_CharGUIDToCharName = new();
    readonly Dictionary<ulong, ReqCharNameCallBack?> m_CharInfoReqList = new();
    readonly PDMonsterModelInfo oldModel = new();
    readonly PacketStream CommonMsgStream = new();

    void RegisterObjectPackets()
    {
        // heard, and nothing follows from them
        foreach (var id in (GAME_PACKET_LIST[])[PE_LOGIC_OBJ_BASE_INFO_SC, PE_PLAYER_MODEL_INFO_SC, PE_NEW_MONSTER_SC, PE_SPECIAL_OBJ_BASE_INFO_SC]) RegisterPacketEvent((uint)id, null);
        On<PDMonsterModelInfo>(PE_MONSTER_MODEL_INFO_SC, OnMonsterModelInfo);
        On<PDNewSpecialObj>(PE_NEW_SPECIAL_OBJ_SC, OnNewSpecialObj);
        On<PDNewDisplayBox>(PE_NEW_DISPLAY_BOX_SC, OnNewDisplayBox);
        On<PDObjLevelUp>(PE_OBJ_LEVEL_SC, OnObjLevelUp);
        On<PDAddExp>(PE_ADD_EXP_SC, input => GetGraphicInterface().OnExpUp(input.IsAdd == 1, input.Val, input.WorldAdd, input.PropAdd));
        On<PDLockObjResult>(PE_LOCK_OBJ_RESULT_SC, input => OnLockObj(input.ObjID));
        On<PDTouchObjResult>(PE_TOUCH_OBJ_RESULT_SC, input => GetGraphicInterface().OnTouchObjResult(input));
        On<PDPlayerDie>(PE_PLAYER_DIE_SC, input => GetGraphicInterface().OnPlayerDie(input));
        On<PDPlayerReliveResult>(PE_PLAYER_RELIVE_RESULT_SC, _ => GetGraphicInterface().OnPlayerDieResult());
        On<PDCommonWorldToClientSC>(PE_COMMON_WORLD_TO_CLIENT_SC, OnCommonWorldToClient);
    }

    public void Relive_Request(byte type) => Send<PDPlayerRelive>(PE_PLAYER_RELIVE_CS, body => body.Type = type);
    public void ChangeBranch_OnRequest() => Send(PE_CHANGE_BRANCH_CS);
    public void ClientSetting_Request() => Send(PE_CLIENT_SETTING_CS);
    public void OnGetRankBox_Request() => Send(PE_GET_OTHER_BOX_CS);

    /// <summary>Locks a target, or none with the invalid id.</summary>
    public void LockObj_Request(uint obj_id)
    {
        if (obj_id == uint.MaxValue || GetObjBox().GetClientLogicObj(obj_id) != null) Send<PDLockObj>(PE_LOCK_OBJ_CS, body => body.ObjID = obj_id);
    }

    public void TouchObj_Request(uint obj_id)
    {
        if (GetObjBox().GetClientSpecialObj(obj_id) != null) Send<PDTouchObj>(PE_TOUCH_OBJ_CS, body => body.ObjID = obj_id);
    }

    public void TouchSpecialObj_Request(uint obj_id, uint special_obj_id)
    {
        if (GetObjBox().GetClientLogicObj(obj_id) == null || GetObjBox().GetClientSpecialObj(special_obj_id) == null) return;
        Send<PDCollideObj>(PE_COLLIDE_OBJ_CS, body => (body.ObjID, body.SpecialObjID) = (obj_id, special_obj_id));
    }

    public void GetCharInfo_Request(ulong char_guid) => Send<PDGetCharInfo>(PE_GET_CHAR_INFO_CG, body => body.CharGUID = char_guid);

    public void ClientScript_Request(int event_id, int arg0, int arg1, int arg2, int arg3) => Send<PDClientScript>(PE_CLIENT_SCRIPT_CS, body =>
        (body.EventID, body.Arg0, body.Arg1, body.Arg2, body.Arg3) = (event_id, arg0, arg1, arg2, arg3));

    public void Transmission_Request(int transmission_id) => Transmission_Request(transmission_id, 0);
    public void PathTransmission_Request(int path_id) => Transmission_Request(path_id, 1);
    public void LineTransmission_Request(int line_id) => Transmission_Request(line_id, 2);
    public void Transmission_Request(int transmission_id, byte cmd_id) =>
        Send<PDTransmission>(PE_TRANSMISSION_CS, body => (body.CmdID, body.TransmisionID) = (cmd_id, transmission_id));

    public void OnMapStarLevel_Request(ushort map_id, byte level) =>
        Send<PDMapStarLevel>(PE_MAP_STAR_LEVEL_CS, body => (body.MapID, body.Level) = (map_id, level));
    public void OnStarReward_Request(byte rank_type, byte section_type, byte reward_idx) => Send<PDStarReward>(PE_STAR_REWARD_CS, body =>
        (body.RankType, body.SectionType, body.RewardIndex) = (rank_type, section_type, reward_idx));

    public void ClientDataUserGuide_Request(int key, int val, bool is_compare_data)
    {
        if (!GetMainPlayer().GetIsConnected()) return;
        Send<PDClientDataUserGuide>(PE_CLIENT_DATA_USER_GUIDE_CS, body =>
        {
            (body.KeyVal.Key, body.KeyVal.Value) = (key, val);
            body.IsCompareData = (byte)Flag(is_compare_data);
        });
    }

    /// <summary>The name of another character, as far as it is known.</summary>
    public string GetCharNameByGUID(ulong char_guid) => m_CharGUIDToCharName.GetValueOrDefault(char_guid, "");

    /// <summary>Tells the name at once when it is known, else when the answer comes; the first to ask is told.</summary>
    public void RequestCharName(ulong char_guid, ReqCharNameCallBack? callback_func)
    {
        if (GetCharNameByGUID(char_guid) is { Length: > 0 } name) callback_func?.Invoke(char_guid, name);
        else if (m_CharInfoReqList.TryAdd(char_guid, callback_func)) GetCharInfo_Request(char_guid);
    }

    public void RemoveCharNameToCharGUID(ulong char_guid, string char_name)
    {
        m_CharNameToCharGUID.Remove(char_name);
        m_CharGUIDToCharName.Remove(char_guid);
    }

    public void RemoveCharNameByCharGUID(ulong char_guid)
    {
        if (m_CharGUIDToCharName.TryGetValue(char_guid, out var name)) RemoveCharNameToCharGUID(char_guid, name);
    }

    public override void OnLeaveScene(int flag)
    {
        m_CharNameToCharGUID.Clear();
        m_CharGUIDToCharName.Clear();
        m_CharInfoReqList.Clear();
    }

    void OnMonsterModelInfo(PDMonsterModelInfo input)
    {
        if (GetObjBox().GetClientMonster(input.ObjID) is not { } monster) return;
        oldModel.CopyFrom(monster.GetModelInfo());
        monster.SetModelInfo(input);
        GetGraphicInterface().OnUpdateMonsterModel(monster, oldModel);
    }

    void OnNewSpecialObj(PDNewSpecialObj input)
    {
        var obj = (ClientSpecialObj)GetObjBox().NewClientObj(OBJ_TYPE.OBJ_SPECIAL_OBJ)!;
        obj.LoadData(input);
        if (!Register(obj)) return;
        obj.OnMoveTo(input.DestPos, input.Pos);
        if (obj.GetSpecialType() == 0) GetGraphicInterface().OnNewFacilityModel(obj);
        else if (obj.GetSpecialType() == 2) GetGraphicInterface().OnNewForceField(obj);
        else GetGraphicInterface().OnNewSpecialObjModel(obj);
    }

    void OnNewDisplayBox(PDNewDisplayBox input)
    {
        var box = (ClientDisplayBox)GetObjBox().NewClientObj(OBJ_TYPE.OBJ_DISPLAY_BOX)!;
        box.LoadData(input);
        if (Register(box)) GetGraphicInterface().OnNewDisplayBoxModel(box);
    }

    // An object that could not be loaded goes back.
    bool Register(ClientObj obj)
    {
        if (obj.IsValid()) GetObjBox().RegisterClientObj(obj);
        else GetObjBox().DeleteClientObj(obj);
        return obj.IsValid();
    }

    void OnObjLevelUp(PDObjLevelUp input)
    {
        if (GetObjBox().GetClientLogicObj(input.ObjID) is not { } obj) return;
        var old_level = obj.GetLevel();
        obj.SetLevel(input.NewLevel);
        GetGraphicInterface().OnPlayerLevelUp(input, old_level);
    }

    public void OnLockObj(uint obj_id)
    {
        GetMainPlayer().SetMainTargetID(obj_id);
        GetGraphicInterface().OnLockObj(obj_id);
    }

    void OnCommonWorldToClient(PDCommonWorldToClientSC input)
    {
        CommonMsgStream.Init(input.CommonBuff.ToArray(), input.CommonBuff.GetSize());
        GetGraphicInterface().OnCommonServerToClient(input.PacketID, CommonMsgStream);
    }
}
