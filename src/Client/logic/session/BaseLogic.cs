/*
 * Binds packets to the handlers that the topics of the session define, and resets what those
 * topics keep. LogicBox builds this module first and takes over its registrations, so a received
 * packet reaches its handler here through LogicBox.DoEvent. LogicClient also calls the module
 * directly, for login, registration and pings.
 */
using static ClientLogic.NetPacket.GAME_PACKET_LIST;
using ClientLogic.NetPacket;

namespace ClientLogic.Logic;

/// <summary>The session itself: login, health of the connection, resets, the player's commands and their answers. One file a topic.</summary>
public sealed partial class BaseLogic : ClientLogicBase
{
    /// <summary>
    /// The place of this module in LogicBox's list. LogicClient fetches it with a written 0, so
    /// moving it makes GetLogic fail on its cast.
    /// </summary>
    public static int GetLogicType() => 0;

    public BaseLogic(LogicClient client) : base(client)
    {
        RegisterPlayerReplies();
        RegisterChapterReplies();
        RegisterEquipmentReplies();
        RegisterGrowthReplies();
        RegisterShopReplies();
        RegisterMusicReplies();
        RegisterBuildingReplies();
        RegisterCampReplies();
    }

    public override void RegisterPacketEventList()
    {
        // The type must be the body that belongs to the id, which the compiler cannot check: On
        // casts the body, and a wrong pair throws only when the packet arrives. LogicClient then
        // logs the error and the handler never runs.
        On<PDClientRegisterResult>(PE_REGISTER_RESULT_GC, RegisterToServer_OnResult);
        On<PDAccountLoginResult>(PE_ACCOUNT_LOGIN_RESULT_SC, OnAccountLogin_OnResult);
        On<PDGetCharListResult>(PE_GET_CHAR_LIST_RESULT_SC, OnGetCharList_OnResult);
        On<PDCreateCharResult>(PE_CREATE_CHAR_RESULT_SC, OnCreateChar_OnResult);
        On<PDCharLoginResult>(PE_CHAR_LOGIN_RESULT_SC, OnLoginChar_OnResult);
        On<PDDeleteCharResult>(PE_DELETE_CHAR_RESULT_SC, OnDeleteChar_OnResult);
        On<PDEnterSceneNotify>(PE_ENTER_SCENE_NOTIFY_SC, OnEnterScene_OnResult);
        On<PDCharLogoutResult>(PE_CHAR_LOGOUT_RESULT_SC, CharLogout_OnResult);
        On<PDNewPlayer>(PE_NEW_PLAYER_SC, OnNewPlayer);

        On<PDPingResult>(PE_PING_RESULT_GC, OnPing_OnResult);
        On<PDServerTime>(PE_UPDATE_SERVER_TIME_SC, OnUpdateServerTime);
        On<PDResetDaily>(PE_RESET_DAILY_SC, OnResetDaily);
        On<PDResetWeek>(PE_RESET_WEEK_SC, OnResetWeek);
        On<PDResetMonth>(PE_RESET_MONTH_SC, OnResetMonth);
        On<LuaPDDBCConfigDataInfoSC>(PE_DBC_CONFIG_DATA_INFO_LIST_SC, DBCConfigData_OnResult);

        On<PDError>(PE_ERROR_SC, OnServerError);
        On<PDWorldClientToClientSC>(PE_WORLD_CLIENT_TO_CLIENT_SC, WorldClientToClient_OnResult);
        On<PDClientSettingResult>(PE_CLIENT_SETTING_RESULT_SC, ClientSetting_OnResult);
        On<PDClientDataFlagResult>(PE_CLIENT_DATA_FLAG_RESULT_SC, ClientDataFlag_OnResult);
        On<PDGetVipBoxResult>(PE_GET_VIP_BOX_RESULT_SC, OnGetVipBox_OnResult);
        On<PDChargedFlag>(PE_CHARGED_FLAG_SC, OnChargedFlagUpdate_OnResult);
        On<PDMonthCard>(PE_MONTH_CARD_SC, OnMonthCardUpdate_OnResult);
        On<PDGameRunRewardDataSC>(PE_GAME_RUN_REWARD_DATA_SC, OnGameRunRewardData_OnResult);
        On<PDPlayerToClientSC>(PE_PROPERTY_UPDATE_SC, OnPropertyUpdate);
        On<PDBoard>(PE_BOARD_SC, OnBoard);
        On<PDGameFrameListSC>(PE_FRAME_LIST_SC, OnFrameListSC);
        RegisterObjectPackets();
    }

    public override void CleanUp()
    {
        // Account, device id and client version stand in this record, so Start and both setters
        // are needed again before the next login.
        m_TempAccountLogin.CleanUp();
        m_LoginCharGUID = -1;
        m_LastPingResult = UnknownPing;
        ForgetPings();
        m_LoginTime = 0;
        m_VipBox.CleanUp();
        m_OtherBox.CleanUp();
        m_ReloadConfig.Clear();
        m_ReloadUpdateTime = 0;
        UpStarCount = levelUpCount = 0;
    }
}
