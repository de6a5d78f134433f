using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientNet.Common;

namespace ClientLogic.ObjClient;

/// <summary>The player's own character with everything the server keeps for it. It lives as long as the game;
/// its records are changed in place, so references to them stay good.</summary>
public sealed class ClientMainPlayer : ClientPlayer
{
    readonly CharModelList m_CharList = new();
    readonly DPlayerCurrencyBox CurrencyBox = new();
    readonly DPlayerSetting m_Setting = new();
    readonly DPlayerCustomData m_PlayerKeyValueList = new();
    readonly DPlayerGameRunData m_GameRunData = new();
    readonly EventBox m_EventBox = new((int)MAX_PLAYER_EVENT.ON_MPE_NUM);
    uint m_LastSceneID;
    bool m_IsEnterScene, m_IsConnected, m_AccountIsLogin, m_IsEnterSceneComplete;

    public override bool IsMainPlayer() => true;
    public EventBox GetEventBox() => m_EventBox;
    public CharModelList GetCharList() => m_CharList;
    public DPlayerCurrencyBox GetCurrencyBox() => CurrencyBox;
    public DPlayerSetting GetSetting() => m_Setting;
    public DPlayerCustomData GetKeyValueListData() => m_PlayerKeyValueList;
    public DPlayerGameRunData GetGameRunData() => m_GameRunData;

    public bool GetIsEnterScene() => m_IsEnterScene;
    public bool GetIsEnterSceneComplete() => m_IsEnterSceneComplete;
    public bool GetIsConnected() => m_IsConnected;
    public void SetIsConnected(bool value) => m_IsConnected = value;
    public bool GetAccountIsLogin() => m_AccountIsLogin;
    public void SetAccountIsLogin(bool value) => m_AccountIsLogin = value;
    public uint GetLastSceneID() => m_LastSceneID;
    public ushort GetMapID() => m_SceneKey.MapID;

    public void OnEnterScene(uint scn_id, SCENE_POS pos, SCENE_KEY scn_key)
    {
        m_LastSceneID = m_SceneID;
        m_SceneID = scn_id;
        m_ScenePos.CopyFrom(pos);
        m_SceneKey.CopyFrom(scn_key);
        m_IsEnterScene = true;
    }

    public void OnLeaveScene()
    {
        if (!m_IsEnterScene) return;
        m_SceneKey.CleanUp();
        m_ScenePos.CleanUp();
        Raise(MAX_PLAYER_EVENT.ON_LEAVE_SCENE);
        m_IsEnterScene = false;
    }

    public void OnEnterSceneComplete()
    {
        m_IsEnterSceneComplete = true;
        Raise(MAX_PLAYER_EVENT.ON_ENTER_SCENE_FIRST);
        Raise(MAX_PLAYER_EVENT.ON_ENTER_SCENE);
    }

    public void OnDisconnect()
    {
        m_LastSceneID = m_SceneID = ValueHelper.INVALID_ID<uint>();
        m_IsConnected = m_AccountIsLogin = m_IsEnterSceneComplete = false;
        m_CharList.CleanUp();
    }

    public void Raise(MAX_PLAYER_EVENT what) => m_EventBox.DoEvent((uint)what);

    /// <summary>Forgets the login. The run data, the listeners and the connection stay.</summary>
    public override void CleanUp()
    {
        base.CleanUp();
        m_LastSceneID = ValueHelper.INVALID_ID<uint>();
        m_IsEnterScene = m_IsEnterSceneComplete = false;
        CurrencyBox.CleanUp();
        m_Setting.CleanUp();
        m_PlayerKeyValueList.CleanUp();
    }
}
