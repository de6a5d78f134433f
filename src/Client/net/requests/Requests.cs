using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Serialization;

namespace GameProtocol;

public static class MessageType
{
    public const ushort MSG_REQ_MAIL_LIST = 4, MSG_RESP_MAIL_LIST = 5, MSG_RESP_RETURN_MESSAGE = 6, MSG_REQ_ITEM_PACKET = 7, MSG_REQ_USER_LOGIN = 8, MSG_REQ_ITEM_UPGRADE = 9,
        MSG_REQ_DIAMOND_TO_COIN = 10, MSG_REQ_EQUIP_TRANS = 11, MSG_REQ_TRUNCATE_USER = 12, MSG_REQ_LIFE_TRANS = 13, MSG_REQ_OBTAIN_TREASURE = 14,
        MSG_QUERY_FIRST_REWARD_INFO = 17, MSG_REQ_EQUIP_COMPOSITE_TRANS = 18, MSG_SYNC_GAME_SYSTEM_MASK = 19, NoFrame = 65535;

    /// <summary>What a server may be asked.</summary>
    public static readonly IReadOnlyDictionary<ushort, Func<IProtocol>> Requests = new Func<IProtocol>[]
    {
        () => new CReqAnnonceMailList(), () => new CReqItemPacket(), () => new CUserLoginPacket(), () => new CItemUpgarde(), () => new CDiamondToCoin(), () => new CEquipTrans(),
        () => new CTruncateUser(), () => new CLifeTransPacket(), () => new CReqObtainTreasure(), () => new CQueryFirstRewardInfoPacket(), () => new CEquipCompositeTrans(), () => new CReqSyncGameSystemMask(),
    }.ToDictionary(make => make().GetMsgType);

    /// <summary>What it may answer.</summary>
    public static readonly IReadOnlyDictionary<ushort, Func<IProtocol>> Replies = new Func<IProtocol>[]
    {
        () => new CRespMailList(), () => new CCommonRespMsg(), () => new CRespItemPacket(), () => new CRespUserLoginPacket(), () => new CRespDimaonToCoin(), () => new CRespFirstRewardInfo(),
    }.ToDictionary(make => make().GetMsgType);
}

/// <summary>Who asks stands before every request: filled in when it is written for the first time.</summary>
public abstract class CProtocolBase : IProtocol
{
    string _strUserID = "", _strDeviceID = "", _strAccessToken = "";
    ushort _nSoftVersion;

    [JsonIgnore] public string m_strUserID { get => _strUserID = Or(_strUserID, LocalSave.Instance.GetUserID); set => _strUserID = value; }
    [JsonIgnore] public ushort m_nSoftVersion { get => _nSoftVersion = _nSoftVersion == 0 ? PlatformHelper.GetAppVersionCode() : _nSoftVersion; set => _nSoftVersion = value; }
    [JsonIgnore] public string m_strDeviceID { get => _strDeviceID = Or(_strDeviceID, PlatformHelper.GetUUID); set => _strDeviceID = value; }
    [JsonIgnore] public string m_strAccessToken { get => _strAccessToken = Or(_strAccessToken, () => LocalSave.Instance.GetServerUserID().ToString()); set => _strAccessToken = value; }
    [JsonIgnore] public abstract ushort GetMsgType { get; }

    static string Or(string known, Func<string> otherwise) => known != "" ? known : otherwise();

    public void Fields(ProtocolFields f)
    {
        if (!f.IsReading) _ = (m_strUserID, m_nSoftVersion, m_strDeviceID, m_strAccessToken);
        f.Text(ref _strUserID);
        f.U16(ref _nSoftVersion);
        f.Text(ref _strDeviceID);
        f.Text(ref _strAccessToken);
        Own(f);
    }

    protected virtual void Own(ProtocolFields f) { }
}

// ---- requests

/// <summary>Mails that are newer than the last one.</summary>
public sealed class CReqAnnonceMailList : CProtocolBase
{
    public uint m_nLastMailID;
    public override ushort GetMsgType => MessageType.MSG_REQ_MAIL_LIST;
    protected override void Own(ProtocolFields f) => f.U32(ref m_nLastMailID);
}

/// <summary>What a run, a box or a wheel has brought.</summary>
public sealed class CReqItemPacket : CProtocolBase
{
    public enum eItemType
    {
        EBattleType = 1, ETimeType, ELevelType, ELayerType, EDiamondType, EMailType, EDiamondToCoinType, EItemUpgrade, EEquipItemTrans, EDiamondToLifeTrans, ECoinToPotionTrans,
        EDiamondToPotionTrans, EObtainTreasureTrans, EEquipCompositeTrans = 16, EGameHarvestType, EAdGetLifeType, EAdGetLuckyType, EInvalidType,
    }

    public uint m_nTransID, m_nExtraInfo, m_nCoinAmount, m_nDiamondAmount;
    public ushort m_nPacketType, m_nFromType, m_nLife, m_nExperince, m_nNormalDiamondItem, m_nLargeDiamondItem, m_nRebornCount;
    public CEquipmentItem[]? arrayEquipItems;
    public override ushort GetMsgType => MessageType.MSG_REQ_ITEM_PACKET;

    protected override void Own(ProtocolFields f)
    {
        f.U32(ref m_nTransID); f.U16(ref m_nPacketType); f.U16(ref m_nFromType); f.U32(ref m_nExtraInfo); f.U32(ref m_nCoinAmount); f.U32(ref m_nDiamondAmount);
        f.U16(ref m_nLife); f.U16(ref m_nExperince); f.List(ref arrayEquipItems); f.U16(ref m_nNormalDiamondItem); f.U16(ref m_nLargeDiamondItem); f.U16(ref m_nRebornCount);
    }
}

public sealed class CUserLoginPacket : CProtocolBase { public override ushort GetMsgType => MessageType.MSG_REQ_USER_LOGIN; }
public sealed class CTruncateUser : CProtocolBase { public override ushort GetMsgType => MessageType.MSG_REQ_TRUNCATE_USER; }
public sealed class CQueryFirstRewardInfoPacket : CProtocolBase { public override ushort GetMsgType => MessageType.MSG_QUERY_FIRST_REWARD_INFO; }

public sealed class CItemUpgarde : CProtocolBase
{
    public uint m_nTransID, m_nCoins, m_nDiamonds;
    public ulong m_nRowID;
    public CMaterialItem[]? arrayItems;
    public override ushort GetMsgType => MessageType.MSG_REQ_ITEM_UPGRADE;
    protected override void Own(ProtocolFields f) { f.U32(ref m_nTransID); f.U64(ref m_nRowID); f.U32(ref m_nCoins); f.U32(ref m_nDiamonds); f.List(ref arrayItems); }
}

public sealed class CDiamondToCoin : CProtocolBase
{
    public uint m_nTransID, m_nCoins, m_nDiamonds;
    public override ushort GetMsgType => MessageType.MSG_REQ_DIAMOND_TO_COIN;
    protected override void Own(ProtocolFields f) { f.U32(ref m_nTransID); f.U32(ref m_nCoins); f.U32(ref m_nDiamonds); }
}

public sealed class CEquipTrans : CProtocolBase
{
    public enum eEquipTransType { ETransBuyType = 1, ETransSellType, ETransInvalidType }

    public uint m_nTransID;
    public CEquipmentItem? m_stEquipItem;
    public ushort m_nCoins, m_nDiamonds;
    public byte m_nType;
    public override ushort GetMsgType => MessageType.MSG_REQ_EQUIP_TRANS;
    protected override void Own(ProtocolFields f) { f.U32(ref m_nTransID); f.One(ref m_stEquipItem); f.U16(ref m_nCoins); f.U16(ref m_nDiamonds); f.U8(ref m_nType); }
}

/// <summary>Keys, potions and revives: spent or bought.</summary>
public sealed class CLifeTransPacket : CProtocolBase
{
    public enum eLifeTransType { ETransSpendLife = 1, ETransDiamondToLife, ETransCoinToPotion, ETransDiamondToPotion, ETransDiamondToRevival, EInvalidType }

    public uint m_nTransID;
    public ushort m_nMaterial;
    public byte m_nType;
    public override ushort GetMsgType => MessageType.MSG_REQ_LIFE_TRANS;
    protected override void Own(ProtocolFields f) { f.U32(ref m_nTransID); f.U16(ref m_nMaterial); f.U8(ref m_nType); }
}

public sealed class CReqObtainTreasure : CProtocolBase
{
    public uint m_nTransID, m_nCoin;
    public CEquipmentItem? m_stTreasureItems;
    public override ushort GetMsgType => MessageType.MSG_REQ_OBTAIN_TREASURE;
    protected override void Own(ProtocolFields f) { f.U32(ref m_nTransID); f.U32(ref m_nCoin); f.One(ref m_stTreasureItems); }
}

public sealed class CEquipCompositeTrans : CProtocolBase
{
    public uint m_nTransID;
    public CEquipmentItem[]? m_arrCompositeInfo;
    public override ushort GetMsgType => MessageType.MSG_REQ_EQUIP_COMPOSITE_TRANS;
    protected override void Own(ProtocolFields f) { f.U32(ref m_nTransID); f.List(ref m_arrCompositeInfo); }
}

/// <summary>A part of the game has opened.</summary>
public sealed class CReqSyncGameSystemMask : CProtocolBase
{
    public CCommonRespMsg? m_syncMsg;
    public override ushort GetMsgType => MessageType.MSG_SYNC_GAME_SYSTEM_MASK;
    protected override void Own(ProtocolFields f) => f.One(ref m_syncMsg);
}
