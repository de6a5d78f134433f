using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using ClientNet.Common;

namespace ClientLogic.ObjClient;

public enum OBJ_TYPE { OBJ_INVALID, OBJ_PLAYER, OBJ_MONSTER, OBJ_SPECIAL_OBJ, OBJ_ROBOT_PLAYER, OBJ_DISPLAY_BOX, OBJ_TYPE_END }

/// <summary>An object that the server placed in a scene.</summary>
public abstract class ClientObj
{
    protected long m_CharGUID;
    protected uint m_SceneID;
    protected readonly SCENE_POS m_ScenePos = new();
    protected readonly SCENE_KEY m_SceneKey = new();
    protected string m_Name = "", m_OrgName = "";

    public virtual OBJ_TYPE GetObjType() => OBJ_TYPE.OBJ_INVALID;
    public virtual bool IsMainPlayer() => false;
    public virtual float GetShape() => 0;
    public bool IsValid() => ValueHelper.IS_VALID(m_CharGUID);

    public long GetCharGUID() => m_CharGUID;
    public void SetCharGUID(long guid) => m_CharGUID = guid;
    public uint GetSceneID() => m_SceneID;
    public SCENE_POS GetScenePos() => m_ScenePos;
    public SCENE_KEY GetSceneKey() => m_SceneKey;
    public string GetName() => m_Name;
    public void SetName(string name) => m_Name = name;
    public string GetOrgName() => m_OrgName;
    public void SetOrgName(string name) => m_OrgName = name;

    public virtual void CleanUp()
    {
        m_CharGUID = ValueHelper.INVALID_ID<long>();
        m_SceneID = ValueHelper.INVALID_ID<uint>();
        m_ScenePos.CleanUp();
        m_SceneKey.CleanUp();
        m_Name = m_OrgName = "";
    }
}

public class ClientPlayer : ClientObj
{
    readonly PDPlayerModelInfo m_ModelInfo = new();

    public override OBJ_TYPE GetObjType() => OBJ_TYPE.OBJ_PLAYER;
    public override float GetShape() => 1;
    public PDPlayerModelInfo GetModelInfo() => m_ModelInfo;
    public void SetModelInfo(PDPlayerModelInfo info) => m_ModelInfo.CopyFrom(info);

    public void LoadData(PDNewPlayer data)
    {
        m_CharGUID = data.ModelInfo.CharGUID;
        m_ModelInfo.CopyFrom(data.ModelInfo);
    }

    public override void CleanUp()
    {
        base.CleanUp();
        m_ModelInfo.CleanUp();
    }
}
