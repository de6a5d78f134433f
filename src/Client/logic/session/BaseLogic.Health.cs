/*
 * Handles the part of a session that runs beside the game itself. HeartBeat drives it: it sends
 * pings, closes a connection that no longer answers, advances the lock step logic and reloads
 * changed tables after a short pause. The other methods take in messages from the server, and
 * mostly store the data first and then tell the interface or the Mvc listeners. Ping state is
 * shared between Ping, its answer and ForgetPings, and custom data goes through StoreCustomData
 * whether it was set here or by the server.
 */
using System.Collections.Generic;
using Com.Config;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using ClientNet.Common.Base;
using ClientNet.Network;
using TableTool;
using static ClientLogic.NetPacket.GAME_PACKET_LIST;

namespace ClientLogic.Logic;

// What keeps a session alive and current: pings, the server's time, its resets, custom data and changed tables.
public sealed partial class BaseLogic
{
    /// <summary>
    /// The interval and the first assumed ping are in milliseconds, the delay in seconds, because
    /// ticks and TimeAPI.GetTime count differently.
    /// </summary>
    const uint PingInterval = 2000, UnknownPing = 50, ReloadDelay = 2;
    const int UnansweredPings = 230; // row of the limit

    readonly TickTimer m_SendPingTimer = new();
    readonly LockStepLogic m_LockStepLogic = new();
    readonly HashSet<string> m_ReloadConfig = new();
    readonly PlayerDBVipBox m_VipBox = new();
    readonly DPlayerOtherBox m_OtherBox = new();
    /// <summary>
    /// m_SendPingTime is a count, the pings sent since the last answer, while m_SendPingTick is the
    /// tick of the latest one. m_ReloadUpdateTime is 0 when no table waits.
    /// </summary>
    uint m_LastPingResult = UnknownPing, m_SendPingTick, m_SendPingTime, m_ReloadUpdateTime, m_LoginTime;
    bool m_IsSendPing;
    /// <summary>
    /// Goes down by one for each answer, where m_SendPingTime falls to 0 at once. After three pings
    /// and one answer this is 2, so IsPinging still holds.
    /// </summary>
    int openPings;

    /// <summary>Whether a ping's answer is still on its way.</summary>
    internal bool IsPinging => openPings > 0;

    /// <summary>Milliseconds from the last answered ping to its answer.</summary>
    public uint GetLastPingResult() => m_LastPingResult;
    public uint GetLoginTime() => m_LoginTime;
    public PlayerDBVipBox GetVipBox() => m_VipBox;
    public DPlayerOtherBox GetOtherBox() => m_OtherBox;
    public ClientNet.Common.Collection.CustomBitArray GetDailyFightRewardList() => m_OtherBox.DailyFightRewarded;

    public override void HeartBeat(uint tick)
    {
        Ping_OnRequest(tick);
        m_LockStepLogic.updateLogic();
        // Each further change starts the wait again: with changes at second 100 and 101 the reload
        // comes at 103, once for all.
        if (m_ReloadUpdateTime != 0 && TimeAPI.GetTime() >= m_ReloadUpdateTime + ReloadDelay) ReloadTables();
    }

    // A connection whose pings stay unanswered is dead, whatever the socket says.
    void Ping_OnRequest(uint now)
    {
        if (!GetMainPlayer().GetIsConnected())
        {
            // Runs on every heartbeat without a connection, so the next one starts with clean
            // counts.
            ForgetPings();
            return;
        }
        if (m_IsSendPing)
        {
            // The latest ping gets a full interval to be answered before it counts against the
            // connection. The unsigned difference stays right when the tick wraps around.
            if (now - m_SendPingTick < PingInterval) return;
            var limit = LocalModelManager.Instance.Config_config.GetValue<int>(UnansweredPings);
            // A limit of 0 or less turns this off altogether. Otherwise a limit of 5 closes the
            // connection when the fifth ping in a row has waited its interval; with no network at
            // all one such ping is enough.
            if (limit > 0 && (m_SendPingTime >= limit || Application.Network == Reachability.None))
                m_CurLogicClient.GetNetHandler().DoDisconnect((int)SOCKET_CLOSE_REASON.SCR_CLIENT_PING_TIME_OUT);
        }
        if (m_SendPingTimer.IsTimeout(now, PingInterval, true)) Ping(now);
    }

    /// <summary>A new connection answers for its own pings only.</summary>
    void ForgetPings()
    {
        // The last measured ping is kept, so GetLastPingResult goes on showing it.
        m_IsSendPing = false;
        openPings = 0;
        m_SendPingTick = TimeAPI.GetTick();
        m_SendPingTime = 0;
        m_SendPingTimer.Start(m_SendPingTick);
    }

    /// <summary>
    /// Also open to callers besides the timer; each call adds to the unanswered pings that are held
    /// against the limit.
    /// </summary>
    internal void Ping(uint now)
    {
        m_IsSendPing = true;
        openPings++;
        m_SendPingTick = now;
        m_SendPingTime++;
        var packet = PacketPool.GetSingleton().NewPacket((ushort)PE_PING_CG)!;
        ((PDPing)packet.Data).Result = (int)now;
        m_CurLogicClient.SendPacket(packet);
    }

    void OnPing_OnResult(PDPingResult input)
    {
        m_SendPingTime = 0;
        m_IsSendPing = false;
        openPings--;
        // The answer brings back the tick that Ping put into the packet, so no list of sent pings
        // is needed: sent at 5000 and answered at 5080 gives 80. The casts to int and back keep
        // all the bits.
        m_LastPingResult = TimeAPI.GetTick() - (uint)input.Result;
    }

    void OnUpdateServerTime(PDServerTime input)
    {
        // The present offset is handed back in, so only the time changes.
        TimeAPI.Reset(input.NewServerTime, TimeAPI.GetUTCOffset());
        LocalSave.Instance.SetMusicSignTimer();
    }

    // Only the server begins a new day, week or month.
    void OnResetDaily(PDResetDaily input)
    {
        var player = GetMainPlayer();
        // Raised before anything is cleared, so listeners still see the data of the old day.
        player.Raise(MAX_PLAYER_EVENT.ON_RESET_DAILY);
        var setting = player.GetSetting();
        // Only slots stored with the reset flag are cleared. The flag itself stays, so the slot is
        // cleared again the next day.
        for (var slot = 0; slot < setting.CustomData.GetSize(); slot++)
            if (setting.CustomDataFlag[slot]) setting.CustomData[slot] = 0;

        var run = player.GetGameRunData();
        run.WishingingLottery1 = run.WishingingLottery2 = 0;
        run.PayGiftData.OnDailyReset();
        run.MusicData.OnDaliyReset();
        m_OtherBox.OnDailyReset();
        LocalSave.Instance.SetMusicSignTimer();
        Mvc.Send(OnReset_Daily_OnCall);
        // Stored without the reset flag, so the next daily reset leaves this slot alone.
        UpdateCustomData((int)CUSTOM_DATA_LIST_DEFINE.WEEK_ID_DAY, run.MaxWeeks, false);
        LoginReport();
        GetGraphicInterface().OnResetDaily();
    }

    void OnResetWeek(PDResetWeek input)
    {
        // As with the day, the event comes before the clearing and the interface is told last.
        GetMainPlayer().Raise(MAX_PLAYER_EVENT.ON_RESET_WEEK);
        m_OtherBox.OnWeekReset();
        GetMainPlayer().GetGameRunData().PayGiftData.OnWeekReset();
        GetGraphicInterface().OnResetWeek();
    }

    void OnResetMonth(PDResetMonth input)
    {
        GetMainPlayer().Raise(MAX_PLAYER_EVENT.ON_RESET_MONTH);
        // Only the gift data has a monthly part here; m_OtherBox is left alone.
        GetMainPlayer().GetGameRunData().PayGiftData.OnMonthReset();
        GetGraphicInterface().OnResetMonth();
    }

    /// <summary>Tells the main web server of a login that goes on into a new day; nobody waits for its answer.</summary>
    void LoginReport()
    {
        var login = m_TempAccountLogin;
        WebRequest.Get(ServerConfig.Question("Login", "getLogin", ("type", 0), ("src", 2), ("gi", GameConfig.PLATFORM_ID), ("pi", login.DeviceType),
            ("code", AssetsPath.ReportID), ("acc", LuaInterfaces.AccountInterface.ShownName), ("si", login.ServerID), ("app", ServerConfig.LocalAppVersion),
            ("res", ServerConfig.LocalResVersion), ("lang", LanguageManager.Instance.GetLanguageString()), ("date", TimeAPI.GetTime())), 10);
    }

    /// <summary>Stores a number in one of the player's slots on the server, and here at once. With reset the daily reset clears it.</summary>
    public void UpdateCustomData(int type, int value, bool reset)
    {
        // The local value does not wait for the server. Its answer comes to UpdateCustomDataResult
        // and writes the slot again with what the server has.
        Command(PDClientToWorldClientCS.CMD_DEFINE.CMD_UPDATE_CUSTOM_DATA, type, value, reset ? 1 : 0);
        StoreCustomData(type, value, reset);
        Mvc.Send(Update_Custom_Data);
    }

    void StoreCustomData(int slot, int value, bool reset)
    {
        var setting = GetMainPlayer().GetSetting();
        setting.CustomData[slot] = value;
        setting.CustomDataFlag[slot] = reset;
        // Passes on all the slots, not just the changed one.
        LocalSave.Instance.InitCustomData(setting.CustomData);
    }

    void UpdateCustomDataResult(PDWorldClientToClientSC input)
    {
        // The arguments come in the order in which UpdateCustomData sends them: slot, value,
        // reset.
        var slot = input.GetArg(0);
        StoreCustomData(slot, input.GetArg(1), input.GetArg(2) == 1);
        if (slot is (int)CUSTOM_DATA_LIST_DEFINE.ForgeSlotIsLock_2 or (int)CUSTOM_DATA_LIST_DEFINE.ForgeSlotIsLock_3)
            Mvc.Send(Forge_UpdateSlot_OnCall);
    }

    void DBCConfigData_OnResult(LuaPDDBCConfigDataInfoSC input)
    {
        for (var i = 0; i < input.InfoList.GetSize(); i++)
        {
            var cell = input.InfoList[i];
            var table = cell.ClientDBCID.GetString();
            // A message changes single cells, each addressed by table, row and column.
            m_CurLogicClient.GetClientConfig().UpdateTableData(table, cell.RowIndex, cell.ColIndex.GetString(), cell.ClientValue.GetString());
            ReloadSoon(table);
        }
    }

    /// <summary>Each server has its own: what the last one has changed no longer holds.</summary>
    void AskForTables()
    {
        LoadDBC_ConfigData();
        // The tables put back need a reload as well. Changes from the new server that come in
        // within the delay share that reload.
        foreach (var table in m_CurLogicClient.GetClientConfig().UndoTableData()) ReloadSoon(table);
    }

    void ReloadSoon(string table)
    {
        // A set, so a table with many changed cells is loaded only once.
        m_ReloadConfig.Add(table);
        m_ReloadUpdateTime = TimeAPI.GetTime();
    }

    void ReloadTables()
    {
        // Copied and cleared before the loading starts, so a table that is reported meanwhile
        // waits for the next round and does not disturb the loop.
        var tables = new List<string>(m_ReloadConfig);
        m_ReloadConfig.Clear();
        m_ReloadUpdateTime = 0;
        foreach (var table in tables) LocalModelManager.Instance.ReloadConfig(table);
    }

    void OnGetVipBox_OnResult(PDGetVipBoxResult input)
    {
        // Filled in place: whoever got the box from GetVipBox keeps a valid one.
        m_VipBox.CopyFrom(input.VipBox);
        GetGraphicInterface().OnGetVipBox();
    }

    void OnChargedFlagUpdate_OnResult(PDChargedFlag input)
    {
        m_VipBox.ChargedFlag.CopyFrom(input.ChargedFlag);
        GetGraphicInterface().OnChargedFlagUpdate(input);
        Mvc.Send(Update_ChargedFlag_OnCall);
    }

    void OnMonthCardUpdate_OnResult(PDMonthCard input)
    {
        // Replaces the card of this one type; the others stay.
        m_VipBox.MonthCardList.Set(input.MonthCardType, input.CardInfo);
        Mvc.Send(Update_MonthCardInfo_OnCall);
    }

    void OnGameRunRewardData_OnResult(PDGameRunRewardDataSC input)
    {
        var rewards = GetMainPlayer().GetGameRunData().PreRewardData;
        rewards.CopyFrom(input.PreRewardData);
        // Hands over the player's own rewards, not those in the packet.
        LocalSave.Instance.InitPreRewardData(rewards);
    }

    void OnBoard(PDBoard input)
    {
        GetGraphicInterface().OnBoard(input);
        CInstance<BoardUIManager>.Instance.Show(input.Words.GetString(), input.Times);
    }

    /// <summary>Seconds online today, over all logins.</summary>
    public uint GetAllLoginTime()
    {
        uint now = TimeAPI.GetTime(), today = TimeAPI.GetDaily(0);
        // A login from an earlier day counts only from the start of today. At 4000 seconds into
        // the day, a login at 1000 with 600 seconds from before gives 3600; a login yesterday with
        // none from before gives 4000.
        var since = TimeAPI.GetDaily(m_LoginTime, 0) == today ? m_LoginTime : today * 86400;
        return GetMainPlayer().GetGameRunData().MusicData.OneDayTime + now - since;
    }
}
