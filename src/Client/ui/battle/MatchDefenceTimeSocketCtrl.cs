using System.Text.Json;
using Com.Config;

public enum MatchMessageType : short { eInvalid, eGameStart = 10, eGameEnd, eUserComeIn, eUserLeave, eLearnSkill = 21, eDead, eReborn, eScoreUpdate, eLost, eLeft }

/// <summary>One message between the players of a match; its members keep their order on the way.</summary>
public sealed class MatchMessage
{
    public string? nickname { get; set; }
    public string? userid { get; set; }
    public short msgtype { get; set; }
    public int argint { get; set; }
    public uint time { get; set; }
}

/// <summary>The line to the other player of a match. Without one nothing is sent.</summary>
public sealed class MatchDefenceTimeSocketCtrl : Component
{
    public enum ConnectState { eConnecting, eConnected, eClose }
    const int Match = 13101;
    const float Again = 1;
    /// <summary>Seconds for which a lost line can be taken up again.</summary>
    public const int Patience = 30;

    static MatchDefenceTimeSocketCtrl? line;
    static string myname = "";

    WebSocket webSocket;
    string otheruserid = "";
    bool announced, started;
    /// <summary>Since when one of the two lines is lost, and when the own one was tried last.</summary>
    float? lost;
    float tried;

    static string Address => ServerConfig.GetGameConfig("MATCH_URL", "");
    /// <summary>There is a server where others may wait.</summary>
    public static bool CanMatch => Address != "";
    public static ConnectState State => !line ? ConnectState.eClose : line.announced ? ConnectState.eConnected : ConnectState.eConnecting;
    public static bool IsConnected => State == ConnectState.eConnected;
    /// <summary>Somebody was found.</summary>
    public static bool IsPlaying => line && line.started;
    /// <summary>One of the two does not know how it stands.</summary>
    public static bool IsLost => line && line.lost != null;

    public static void Connect()
    {
        if (line || !CanMatch) return;
        line = new GameObject("(singleton) " + nameof(MatchDefenceTimeSocketCtrl)).AddComponent<MatchDefenceTimeSocketCtrl>();
        line.webSocket = new(Address);
    }

    public static void Close()
    {
        if (!line) return;
        Send(MatchMessageType.eUserLeave, 0);
        line.GameObject.Destroy();
        line = null;
    }

    public static void Send(MatchMessageType type, int argint)
    {
        if (!line || !line.webSocket.IsOpen) return;
        var save = LocalSave.Instance;
        string id = save.GetServerUserID().ToString();
        myname = save.GetUserName() is { Length: > 0 } name ? name : save.CharName is { Length: > 0 } called ? called : id;
        line.webSocket.Send(JsonSerializer.Serialize(new MatchMessage { nickname = myname, userid = id, msgtype = (short)type, argint = argint }));
    }

    protected override void OnDestroy() => webSocket.Dispose();
    protected override void OnApplicationQuit() => Close();

    protected override void Update()
    {
        if (!announced && webSocket.IsOpen)
        {
            Debug.Log("connected");
            announced = true;
            // who was cut off names his opponent, and is taken for the one he was
            Send(MatchMessageType.eUserComeIn, started && int.TryParse(otheruserid, out int opponent) ? opponent : 0);
            if (started) Send(MatchMessageType.eScoreUpdate, (int)LocalSave.Instance.UserInfo_GetOblationGold());
        }
        // what comes before the battle runs waits for it
        while (line == this && (!started || GameLogic.InGame) && webSocket.Take() is { } text) OnMessageReceived(text);
        if (line == this && Time.Real - lost > Patience) GameLogic.Hold.BattleData.Challenge_SendEvent(MatchDefenceTime_lost);
        if (line != this || !webSocket.IsClosed || started && Time.Real - tried < Again) return;
        Debug.Log(webSocket.Error is { } error ? "OnError " + error : "onclose");
        if (started)
        {
            if (lost == null) LuaInterfaces.AccountInterface.TellUnreachable();
            webSocket.Dispose();
            (lost, tried, announced, webSocket) = (lost ?? Time.Real, Time.Real, false, new(Address));
            return;
        }
        Close();        // so that one can look for another match
        LuaInterfaces.AccountInterface.TellUnreachable();
        Mvc.Send(MatchDefenceTime_closed);
    }

    void OnMessageReceived(string text)
    {
        MatchMessage? message;
        try { message = JsonSerializer.Deserialize<MatchMessage>(text); }
        catch (JsonException) { return; }
        if (message == null) return;
        var (type, argument, run) = ((MatchMessageType)message.msgtype, message.argint, GameLogic.Hold.BattleData);
        if (type == MatchMessageType.eGameStart)
        {
            if (started) return;        // one match a line
            started = true;
            otheruserid = message.userid ?? "";
            Begin(argument, message.nickname ?? "");
        }
        else if (!started || message.userid != otheruserid) return;
        lost = type == MatchMessageType.eLost ? Time.Real : null;
        if (type == MatchMessageType.eLost) run.Challenge_SendEvent(MatchDefenceTime_other_lost);
        else if (type == MatchMessageType.eLeft) run.Challenge_SendEvent(MatchDefenceTime_other_left);
        else if (type == MatchMessageType.eLearnSkill) run.Challenge_SendEvent(MatchDefenceTime_other_learn_skill, argument);
        else if (type == MatchMessageType.eDead) run.Challenge_SendEvent(MatchDefenceTime_other_dead);
        else if (type == MatchMessageType.eReborn) run.Challenge_SendEvent(MatchDefenceTime_other_reborn);
        else if (type == MatchMessageType.eScoreUpdate) run.Challenge_SendEvent(MatchDefenceTime_other_updatescore, argument);
    }

    static void Begin(long seed, string other)
    {
        WindowUI.CloseWindow(WindowID.WindowID_Challenge);
        GameLogic.BeginRun(Match, BattleSource.eMatch, run => run.Challenge_SendEvent(MatchDefenceTime_set_random_seed, seed), () =>
        {
            var run = GameLogic.Hold.BattleData;
            run.Challenge_SendEvent(MatchDefenceTime_me_updatename, myname);
            run.Challenge_SendEvent(MatchDefenceTime_other_updatename, other);
        });
    }
}
