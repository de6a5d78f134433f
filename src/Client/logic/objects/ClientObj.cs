using System;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using ClientNet.Common;
using ClientNet.Common.Base;

namespace ClientLogic.ObjClient;

public enum OBJ_TYPE { OBJ_INVALID, OBJ_PLAYER, OBJ_MONSTER, OBJ_SPECIAL_OBJ, OBJ_ROBOT_PLAYER, OBJ_DISPLAY_BOX, OBJ_LOGIC_OBJ_END = OBJ_DISPLAY_BOX, OBJ_TYPE_END }

/// <summary>A move on its way.</summary>
public sealed class MovingInfo
{
    public uint StartTick;
    public readonly POS SrcPos = new(), DestPos = new();

    public bool IsValid() => DestPos.IsValid();

    public void CleanUp()
    {
        StartTick = 0;
        SrcPos.CleanUp();
        DestPos.CleanUp();
    }
}

/// <summary>An object that the server placed in a scene.</summary>
public abstract class ClientObj
{
    protected long m_CharGUID;
    protected uint m_SceneID;
    protected readonly SCENE_POS m_ScenePos = new();
    protected readonly SCENE_KEY m_SceneKey = new();
    protected string m_Name = "", m_OrgName = "";
    protected int m_CurHP, m_MaxHP, m_StoreHP, m_MaxStoreHP;
    protected ushort m_Level, m_Speed;
    readonly MovingInfo m_MoveInfo = new();
    readonly POS m_TempRefCopyPos = new();

    protected ClientObj() => CleanUp();

    public virtual OBJ_TYPE GetObjType() => OBJ_TYPE.OBJ_INVALID;
    public bool IsClientLogicObj() => GetObjType() < OBJ_TYPE.OBJ_LOGIC_OBJ_END;
    public virtual bool IsMainPlayer() => false;
    public bool IsPlayer() => GetObjType() == OBJ_TYPE.OBJ_PLAYER;
    public bool IsMonster() => GetObjType() == OBJ_TYPE.OBJ_MONSTER;
    public bool IsSpecialObj() => GetObjType() == OBJ_TYPE.OBJ_SPECIAL_OBJ;
    public bool IsDisplayBox() => GetObjType() == OBJ_TYPE.OBJ_DISPLAY_BOX;
    public virtual float GetShape() => 0;
    public virtual ushort GetWorldID() => ushort.MaxValue;
    public virtual uint GetMasterID() => uint.MaxValue;
    public virtual uint GetTopMasterID() => uint.MaxValue;
    public bool IsValid() => ValueHelper.IS_VALID(m_CharGUID);

    public long GetCharGUID() => m_CharGUID;
    public void SetCharGUID(long guid) => m_CharGUID = guid;
    public uint GetSceneID() => m_SceneID;
    public void SetSceneID(uint scn_id) => m_SceneID = scn_id;
    public SCENE_POS GetScenePos() => m_ScenePos;
    public void SetScenePos(SCENE_POS pos) => m_ScenePos.CopyFrom(pos);
    public SCENE_KEY GetSceneKey() => m_SceneKey;
    public void SetSceneKey(SCENE_KEY key) => m_SceneKey.CopyFrom(key);
    public string GetName() => m_Name;
    public void SetName(string name) => m_Name = name;
    public string GetOrgName() => m_OrgName;
    public void SetOrgName(string name) => m_OrgName = name;
    public ushort GetLevel() => m_Level;
    public virtual void SetLevel(ushort level) => m_Level = level;
    public ushort GetMoveSpeed() => m_Speed;
    public virtual void SetMoveSpeed(ushort speed) => m_Speed = speed;
    public float GetDir() => m_ScenePos.GetDir();
    public virtual void SetDir(float dir) => m_ScenePos.SetDir(dir);

    /// <summary>Good until the next call on this object.</summary>
    public POS GetPos()
    {
        m_TempRefCopyPos.CopyFrom(m_ScenePos.GetPos());
        return m_TempRefCopyPos;
    }

    /// <summary>Only a forced one moves it.</summary>
    public void SetPos(POS pos, bool force) { if (force) m_ScenePos.SetPos(pos); }

    public MovingInfo GetMovingInfo() => m_MoveInfo;
    public bool IsMoving() => m_MoveInfo.IsValid();

    public void OnMoveTo(POS dest_pos, POS scr_pos)
    {
        m_MoveInfo.DestPos.CopyFrom(dest_pos);
        m_MoveInfo.SrcPos.CopyFrom(scr_pos);
        m_MoveInfo.StartTick = TimeAPI.GetTick();
    }

    public void OnMoveEnd(POS stop_pos, bool force)
    {
        SetPos(stop_pos, force);
        m_MoveInfo.CleanUp();
    }

    // Life comes in full bars: the one that is running, and those in store.
    public int GetCurHP() => m_CurHP;
    public void SetCurHP(int hp) => m_CurHP = hp;
    public int GetMaxHP() => m_MaxHP;
    public void SetMaxHP(int hp) => m_MaxHP = hp;
    public int GetStoreHP() => m_StoreHP;
    public void SetStoreHP(int bars) => m_StoreHP = bars;
    public int GetMaxStoreHP() => m_MaxStoreHP;
    public void SetMaxStoreHP(int bars) => m_MaxStoreHP = bars;
    public long GetRealHP() => (long)m_MaxHP * Math.Max(m_StoreHP, 0) + m_CurHP;
    public long GetRealMaxHP() => (long)m_MaxHP * Math.Max(m_MaxStoreHP, 0) + m_MaxHP;
    public float GetHPPct() => (float)((double)GetRealHP() / GetRealMaxHP());
    public bool IsDie() => GetRealHP() < 1;

    public void LoadBaseInfo(PDLogicObjBaseInfo input)
    {
        m_CharGUID = input.ObjID;
        (m_CurHP, m_MaxHP, m_StoreHP, m_MaxStoreHP) = (input.CurHP, input.MaxHP, input.StoreNum, input.StoreMaxNum);
        SetDir(input.Dir);
        SetMoveSpeed(input.Speed);
    }

    public virtual void HeartBeat(uint tick) { }

    public virtual void CleanUp()
    {
        m_CharGUID = ValueHelper.INVALID_ID<long>();
        m_SceneID = ValueHelper.INVALID_ID<uint>();
        m_ScenePos.CleanUp();
        m_SceneKey.CleanUp();
        m_MoveInfo.CleanUp();
        m_Name = m_OrgName = "";
        m_CurHP = m_MaxHP = 0;
        m_Level = m_Speed = 0;
    }

    public override string ToString()
    {
        string kind = GetObjType() switch
        {
            OBJ_TYPE.OBJ_PLAYER => $"CharGUID:{m_CharGUID}\r\n玩家:", OBJ_TYPE.OBJ_MONSTER => "怪物:", OBJ_TYPE.OBJ_SPECIAL_OBJ => "设施:", _ => "未知:",
        };
        return $"{kind}{m_Name}\r\n{m_ScenePos}\r\nrealmaxhp:{GetRealMaxHP()}\r\nrealhp:{GetRealHP()}\r\n";
    }
}

/// <summary>An object that can have a target.</summary>
public abstract class ClientLogicObj : ClientObj
{
    uint m_MainTargetID;

    public uint GetMainTargetID() => m_MainTargetID;
    public void SetMainTargetID(uint obj_id) => m_MainTargetID = obj_id;

    public override void CleanUp()
    {
        base.CleanUp();
        m_MainTargetID = ValueHelper.INVALID_ID<uint>();
    }
}

public class ClientPlayer : ClientLogicObj
{
    readonly PDPlayerModelInfo m_ModelInfo = new();
    ushort m_WorldID, m_LocalWorldID;

    public override OBJ_TYPE GetObjType() => OBJ_TYPE.OBJ_PLAYER;
    public override float GetShape() => 1;
    public PDPlayerModelInfo GetModelInfo() => m_ModelInfo;
    public void SetModelInfo(PDPlayerModelInfo info) => m_ModelInfo.CopyFrom(info);

    public override ushort GetWorldID() => m_WorldID;
    public void SetWorldID(ushort id) => m_WorldID = id;
    public ushort GetLocalWorldID() => m_LocalWorldID;
    public void SetLocalWorldID(ushort id) => m_LocalWorldID = id;
    /// <summary>Whether the player visits from another world.</summary>
    public bool IsCrossServer() => ValueHelper.IS_VALID(m_WorldID) && ValueHelper.IS_VALID(m_LocalWorldID) && m_WorldID != m_LocalWorldID;

    /// <summary>A fresh one for a slot that does not exist.</summary>
    public static Data.EquipModel GetEquipModel(Data.EquipModelList model_list, int equip_slot) => model_list.Model[equip_slot];

    public void LoadData(PDNewPlayer data)
    {
        m_CharGUID = data.ModelInfo.CharGUID;
        m_ModelInfo.CopyFrom(data.ModelInfo);
    }

    public override void CleanUp()
    {
        base.CleanUp();
        m_ModelInfo.CleanUp();
        m_WorldID = m_LocalWorldID = ValueHelper.INVALID_ID<ushort>();
    }

    public override string ToString() => $"{base.ToString()}\r\nworldid:{m_WorldID}\r\nlocalworldid:{m_LocalWorldID}\r\n";
}
