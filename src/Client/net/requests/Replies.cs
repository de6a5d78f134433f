using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using TableTool;

namespace GameProtocol;

// ---- records inside messages

public sealed class CEquipmentItem : IProtocol
{
    const int LongestID = 37;

    public string m_nUniqueID = "";
    public ulong m_nRowID;
    public uint m_nEquipID, m_nLevel, m_nFragment;
    ushort IProtocol.GetMsgType => MessageType.NoFrame;

    public void Fields(ProtocolFields f)
    {
        f.Text(ref m_nUniqueID); f.U64(ref m_nRowID); f.U32(ref m_nEquipID); f.U32(ref m_nLevel); f.U32(ref m_nFragment);
        if (m_nUniqueID.Length > LongestID) m_nUniqueID = m_nUniqueID[..LongestID];
    }
}

public sealed class CMaterialItem : IProtocol
{
    public uint m_nEquipID, m_nMaterial;
    ushort IProtocol.GetMsgType => MessageType.NoFrame;
    public void Fields(ProtocolFields f) { f.U32(ref m_nEquipID); f.U32(ref m_nMaterial); }
}

public sealed class CMailInfo : IProtocol
{
    public enum eMailType { ENormalMailType = 1, EReimburseMailType, eForcePopType, EInvalidMailType }

    public uint m_nMailID;
    public string m_strTitle = "", m_strContent = "";
    public ushort m_nMailType, m_nCoins, m_nDiamond;
    public ulong m_i64PubTime;
    /// <summary>Known here alone.</summary>
    public bool IsReaded, IsGot;
    ushort IProtocol.GetMsgType => MessageType.NoFrame;

    public void Fields(ProtocolFields f) { f.U32(ref m_nMailID); f.Text(ref m_strTitle); f.Text(ref m_strContent); f.U16(ref m_nMailType); f.U64(ref m_i64PubTime); f.U16(ref m_nCoins); f.U16(ref m_nDiamond); }

    public bool IsHaveReward => m_nCoins + m_nDiamond > 0 && m_nMailType == (int)eMailType.EReimburseMailType;
    public bool IsShowRed => !IsReaded || IsHaveReward && !IsGot;
    public bool checkValid() => m_nMailType < (int)eMailType.EInvalidMailType;
}

public sealed class CRestoreItem : IProtocol
{
    public short m_nMin;
    public ushort m_nMax;
    public ulong m_i64Timestamp;
    ushort IProtocol.GetMsgType => MessageType.NoFrame;
    public void Fields(ProtocolFields f) { f.I16(ref m_nMin); f.U16(ref m_nMax); f.U64(ref m_i64Timestamp); }
}

public sealed class CTimestampItem : IProtocol
{
    public ulong m_i64Timestamp;
    ushort IProtocol.GetMsgType => MessageType.NoFrame;
    public void Fields(ProtocolFields f) => f.U64(ref m_i64Timestamp);
}

// ---- replies

/// <summary>How a request went; 0 and 1 are good.</summary>
public sealed class CCommonRespMsg : IProtocol
{
    public const short MSG_RESPONSE_OK = 0, MSG_RESP_DATA_EXIST = 1, MSG_SELECT_DATA_FAILED = 2, MSG_EXPIRED_LOGIN_INFO = 5, MSG_USER_LOGIN_FAILED = 6, MSG_ARG_INVALID = 7,
        MSG_NOT_ENOUGH_CURRENCY = 8, MSG_NOT_ENOUGH_EXP_UPGRADE = 9, MSG_NOT_ENOUGH_MATERIAL = 10, MSG_NOT_ENOUGH_LIFE = 11, MSG_CLIENT_JSON_FORMAT_FAILED = 12, MSG_APP_VERSION_TOO_LOW = 16,
        MSG_FORMAT_ERROR = -1, MSG_REGEX_ERROR = -2, MSG_THREADING_DATABASE_FAILED = -3, MSG_STORE_RESULT_FAILED = -4, MSG_BAD_LEXICAL_EXCEPTION = -5, MSG_COLUMN_UNEXPECTED = -6,
        MSG_SQL_FETCH_FAILED = -7, MSG_SQL_QUERY_FAILED = -8, MSG_COMMIT_DATA_FAILED = -9, MSG_INTERNAL_ARG_FAILED = -10, MSG_WRONG_NUM_COL_FIELDS = -11, MSG_INSERT_DATA_FAILED = -12,
        MSG_UPDATE_DATA_FAILED = -13, MSG_DELETE_DATA_FAILED = -14, MSG_BASE64_ENCODE_FAILED = -16, MSG_INTERNAL_JSON_LOADS_FAILED = -17, MSG_PARSE_STRING_VALUE_FAILED = -18;

    public ushort m_nStatusCode;
    public string m_strInfo = "";
    public ushort GetMsgType => MessageType.MSG_RESP_RETURN_MESSAGE;
    public void Fields(ProtocolFields f) { f.U16(ref m_nStatusCode); f.Text(ref m_strInfo); }
    public string dump() => $"MsgType: {GetMsgType}\r\nm_nStatusCode: {m_nStatusCode}";
}

public sealed class CRespMailList : IProtocol
{
    public CMailInfo[]? mailList;
    public ushort GetMsgType => MessageType.MSG_RESP_MAIL_LIST;
    public void Fields(ProtocolFields f) => f.List(ref mailList);
}

public sealed class CRespItemPacket : IProtocol
{
    public CCommonRespMsg? m_commMsg;
    public CEquipmentItem[]? m_arrayEquipItems;
    public ushort GetMsgType => MessageType.MSG_REQ_ITEM_PACKET;
    public void Fields(ProtocolFields f) { f.One(ref m_commMsg); f.List(ref m_arrayEquipItems); }
}

public sealed class CRespUserLoginPacket : IProtocol
{
    /// <summary>Places in the list of times: the server's own comes first.</summary>
    public const int ECurSrvItemIndex = 0, EHarvestItemIndex = 1;

    public CEquipmentItem[]? m_arrayEquipData;
    public CRestoreItem[]? m_arrayRestoreData;
    public CTimestampItem[]? m_arrayTimestampData;
    public uint m_nTransID, m_nCoins, m_nDiamonds, m_nExperince, m_nTreasureRandomCount;
    public ushort m_nMaxLayer, m_nLayerBoxID, m_nLevel, m_nBattleRebornCount, m_nExtraNormalDiamondItem, m_nExtraLargeDiamondItem;
    public string m_strUserAccessToken = "";
    public ulong m_nUserRawId;
    public long m_nGameSystemMask;
    public ushort GetMsgType => MessageType.MSG_REQ_USER_LOGIN;

    public void Fields(ProtocolFields f)
    {
        f.List(ref m_arrayEquipData); f.List(ref m_arrayRestoreData); f.List(ref m_arrayTimestampData); f.U32(ref m_nTransID); f.U32(ref m_nCoins); f.U32(ref m_nDiamonds);
        f.U16(ref m_nMaxLayer); f.U16(ref m_nLayerBoxID); f.U16(ref m_nLevel); f.U32(ref m_nExperince); f.U32(ref m_nTreasureRandomCount); f.U16(ref m_nBattleRebornCount);
        f.Text(ref m_strUserAccessToken); f.U64(ref m_nUserRawId); f.U16(ref m_nExtraNormalDiamondItem); f.U16(ref m_nExtraLargeDiamondItem); f.I64(ref m_nGameSystemMask);
    }

    public ulong GetTime(int index) => m_arrayTimestampData?.ElementAtOrDefault(index)?.m_i64Timestamp ?? 0;
    public ulong GetServerTime() => GetTime(ECurSrvItemIndex);
    public ulong GetHarvestTime() => GetTime(EHarvestItemIndex);
    public CRestoreItem? GetRestore(int index) => m_arrayRestoreData?.ElementAtOrDefault(index);
}

public sealed class CRespDimaonToCoin : IProtocol
{
    public uint m_nCoins, m_nDiamonds;
    public ushort GetMsgType => MessageType.MSG_REQ_DIAMOND_TO_COIN;
    public void Fields(ProtocolFields f) { f.U32(ref m_nCoins); f.U32(ref m_nDiamonds); }
}

/// <summary>An offer: its product, and what it brings as a JSON list of "type,id,count".</summary>
public sealed class CRespFirstRewardInfo : IProtocol
{
    public string m_strProductId = "", m_strRewardinfo = "";
    public ushort GetMsgType => MessageType.MSG_QUERY_FIRST_REWARD_INFO;
    public void Fields(ProtocolFields f) { f.Text(ref m_strProductId); f.Text(ref m_strRewardinfo); }

    string[] Rewards()
    {
        if (m_strProductId == "" || m_strRewardinfo == "") return [];
        try { return JsonSerializer.Deserialize<string[]>(m_strRewardinfo) ?? []; }
        catch (JsonException) { return []; }
    }

    public bool IsValid => Rewards().Length > 0;

    public List<Drop_DropModel.DropData> GetList()
    {
        var list = new List<Drop_DropModel.DropData>();
        foreach (string reward in Rewards())
            if (reward?.Split(',') is [var type, var id, var count] && int.TryParse(type, out int t) && int.TryParse(id, out int i) && int.TryParse(count, out int n) && t != 0 && i != 0 && n != 0)
                list.Add(new() { type = (PropType)t, id = i, count = n });
        return list;
    }
}
