/*
 * Takes the session from a new connection to a character in a scene and out again. Start fills one
 * login record; once connected, LogicClient calls RegisterToServer_Request, and the answer to that
 * completes the record and sends it. From there the steps wait for packets, whose handlers change
 * the player's records and tell the GraphicInterface. A reconnect takes the same road with the
 * same record, so Start must have run before the registration is answered.
 */
using System;
using System.Text;
using ClientLogic.Common.Base;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using ClientNet.Common;
using ClientNet.Common.Base;
using ClientNet.Network;
using static ClientLogic.NetPacket.GAME_PACKET_LIST;

namespace ClientLogic.Logic;

// Connect, register at the gate, answer its challenge, log in, create the character; the new player completes it.
public sealed partial class BaseLogic
{
    /// <summary>
    /// Counted in UTF-8 bytes: 26 characters of three bytes make 78 and pass, 27 make 81 and are
    /// not sent.
    /// </summary>
    const int LongestName = 79;

    readonly PDAccountLogin m_TempAccountLogin = new();
    readonly byte[] m_EncToken = new byte[16];
    long m_LoginCharGUID = long.MaxValue;

    public string GetTempAccountName() => m_TempAccountLogin.Account.GetString();
    public long GetLoginCharGUID() => m_LoginCharGUID;
    public void SetDeviceUniqueID(string dev_str) => m_TempAccountLogin.DeviceUniqueID.SetString(dev_str);
    public void SetClientVersion(string? client_version)
    {
        if (client_version != null) m_TempAccountLogin.ClientVersion.SetString(client_version);
    }

    /// <summary>Fills the login record, which every login of this account sends.</summary>
    public void Start(string user, string pwd, ushort platfromid, ushort device_type, int server_id)
    {
        m_TempAccountLogin.Account.SetString(user.ToLowerInvariant());
        m_TempAccountLogin.EncPwd.CopyFrom(EncryptAPI.EncPassword(pwd));
        m_TempAccountLogin.PacketCRC = PacketPool.GetSingleton().GetClientPacketCRC();
        m_TempAccountLogin.PlatfromID = platfromid;
        m_TempAccountLogin.DeviceType = device_type;
        m_TempAccountLogin.ServerID = server_id;
    }

    public void RegisterToServer_Request()
    {
        ForgetPings();
        Send(PE_REGISTER_CG);
    }

    void RegisterToServer_OnResult(PDClientRegisterResult input)
    {
        if (input.Result != 0) return;
        // The answer to the challenge is a CRC over the bytes of the server's number. It is worked
        // out anew for each registration and must be in the record before the request below copies
        // it.
        m_TempAccountLogin.RandValid = (int)EncryptAPI.CRC(BitConverter.GetBytes(input.RandValid), 4);
        AccountReLogin_Request();
        // Flag 1 wipes the player's records, so a reconnect builds them anew from the packets that
        // follow instead of mixing old and new.
        m_CurLogicClient.OnLeaveScene(1);
        m_CurLogicClient.OnEnterScene(0, new SCENE_POS(), new SCENE_KEY(), 1);
    }

    public void AccountReLogin_Request()
    {
        // The body belongs to a pool and gets a copy, so the record stays here for the next login.
        // Without an account name nothing is sent.
        if (GetTempAccountName() != "") Send<PDAccountLogin>(PE_ACCOUNT_RE_LOGIN_CS, body => body.CopyFrom(m_TempAccountLogin));
    }

    void OnAccountLogin_OnResult(PDAccountLoginResult input)
    {
        TimeAPI.Reset(input.NowServerTime, input.UTCOffset);
        GetGraphicInterface().OnAccountLogin(input.Result, input.IsNewAcc);
        if (input.Result == 0) input.EncToken.GetBuf().CopyTo(m_EncToken, 0);
        else if (input.Result == (int)GameError.ERR_ACCOUNT_PASSWORD) Refuse("账号或密码错误");
        else if (input.Result == (int)GameError.ERR_ACCOUNT_BLOCK_REASON_0) Refuse("acc is lock");
        else if (input.Result == (int)GameError.ERR_CHAR_LOGIN_BUSY) Refuse("error_804");
        else if (input.Result == (int)GameError.ERR_BASE_INVALID_CLIENT_VERSION)
        {
            // Unlike Refuse, this shows no tip and does not go back to the login; the update
            // window takes over.
            HideNetDoing();
            WindowUI.ShowWindow(WindowID.WindowID_ForceUpdate);
        }
        else Refuse("error_" + input.Result);
    }

    /// <summary>
    /// Takes a text id, not a text: a result 7 without a branch of its own would arrive as error_7,
    /// and Tell looks it up.
    /// </summary>
    static void Refuse(string text_id)
    {
        CInstance<TipsUIManager>.Instance.Say(Tell(text_id));
        HideNetDoing();
        // who was only coming back cannot go on
        if (GetIsInGame()) Com.Core.Facade.GameMgr.ReturnToLogin();
    }

    static bool GetIsInGame() => WindowUI.IsWindowOpened(WindowID.WindowID_Main) || GameLogic.Self;

    static void HideNetDoing()
    {
        if (WindowUI.mNetDoingState) WindowUI.ShowNetDoing(false, NetDoingType.netdoing_http);
    }

    void OnGetCharList_OnResult(PDGetCharListResult input)
    {
        // Only the first character counts. A list that is not valid leaves the GUID as it was, and
        // the surface is told either way.
        if (input.Data.IsValid()) m_LoginCharGUID = input.Data.Chars[0].CharGUID;
        GetGraphicInterface().OnCharGetList(true);
    }

    /// <summary>Asks for a character; the server answers with the one that the account has. A name that is not allowed is not sent.</summary>
    public void CreateChar_Request(string name, bool is_ign)
    {
        // is_ign lifts the word check, which also refuses the empty name, but not the byte limit.
        if ((!is_ign && !StringChecker.Instance.Check(CHECK_TYPE.CHK_CHAR_NAME, name)) || Encoding.UTF8.GetByteCount(name) > LongestName) return;
        Send<PDCreateChar>(PE_CREATE_CHAR_CS, body => body.CharName.SetString(name));
    }

    void OnCreateChar_OnResult(PDCreateCharResult input)
    {
        if (input.Result == 0) GetMainPlayer().GetCharList().Add(input.NewChar);
        GetGraphicInterface().OnCharCreate(input);
    }

    public void CharLogin_Request(long guid)
    {
        m_LoginCharGUID = guid;
        Send<PDCharLogin>(PE_CHAR_LOGIN_CS, body => body.CharGUID = guid);
    }

    void OnLoginChar_OnResult(PDCharLoginResult input)
    {
        if (input.Result == 0)
        {
            GetGraphicInterface().OnCharLogin(input);
            return;
        }
        GetMainPlayer().SetCharGUID(-1);
        // The range excludes ERR_LOCK_ERROR_END itself. Other failures show no message here.
        if (input.Result is >= (int)GameError.ERR_LOCK_ERROR_BEGIN and < (int)GameError.ERR_LOCK_ERROR_END) Refuse("char is lock");
    }

    public void CharDelete_Request(long guid) => Send<PDCharLogin>(PE_DELETE_CHAR_CS, body => body.CharGUID = guid);

    void OnDeleteChar_OnResult(PDDeleteCharResult input)
    {
        if (input.Result == 0) GetMainPlayer().GetCharList().Remove(input.CharGUID);
        GetGraphicInterface().OnCharDelete(input);
    }

    void OnEnterScene_OnResult(PDEnterSceneNotify input)
    {
        // Read once before leaving, since the calls below work on the same player. The first scene
        // gives flag 1, a change gives 0.
        var is_change_scene = GetMainPlayer().GetIsEnterScene();
        var flag = is_change_scene ? 0 : 1;
        if (is_change_scene)
        {
            GetGraphicInterface().OnLeaveScene();
            m_CurLogicClient.OnLeaveScene(0);
        }
        m_CurLogicClient.OnEnterScene(input.SceneID, input.ScenePos, input.SceneKey, flag);
        GetGraphicInterface().OnEnterScene(input, is_change_scene, flag);
    }

    public void EnterSceneConfirm_Request(uint scn_id) => Send<PDEnterSceneConfirm>(PE_ENTER_SCENE_CONFIRM_CS, body => body.SceneID = scn_id);
    public void CharPreLogout_Request() => Send(PE_CHAR_PRE_LOGOUT_CS);
    public void CharCancelLogout_Request() => Send(PE_CHAR_CANCEL_LOGOUT_CS);
    public void CharConfirmLogout_Request() => Send(PE_CHAR_CONFIRM_LOGOUT_CS);
    public void CharLogout_Request() => Send<PDCharLogout>(PE_CHAR_LOGOUT_CS, body => body.CharGUID = GetMainPlayer().GetCharGUID());

    void CharLogout_OnResult(PDCharLogoutResult input)
    {
        // The surface hears of the leaving while the records still stand; flag 1 then wipes them,
        // so OnCharLogout comes after they are gone.
        GetGraphicInterface().OnLeaveScene();
        m_CurLogicClient.OnLeaveScene(1);
        GetGraphicInterface().OnCharLogout();
    }
}
