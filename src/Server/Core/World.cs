using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using ClientLogic;
using ClientLogic.NetPacket;
using ClientNet.Network;

namespace Server;

/// <summary>
/// The game's rules and its store, on one thread. Each pass looks at the time, serves what has come in, commits every change, and only then sends the answers.
/// </summary>
sealed class World : IDisposable
{
    const int MostInOnePass = 1000;

    readonly ConcurrentQueue<Action> inbox = new();
    readonly AutoResetEvent news = new(false);
    readonly HashSet<Session> sessions = new(), heard = new();
    readonly List<Session> behind = new();
    readonly HashSet<Player> changed = new(), gone = new();
    readonly Dictionary<long, Player> players = new();
    readonly Login login;
    readonly Tries lies;
    uint saved;

    /// <summary>Why nothing can be stored at the moment, or nothing.</summary>
    public string Trouble { get; private set; } = "";
    /// <summary>Only a new start helps.</summary>
    public bool IsDamaged { get; private set; }

    public readonly Settings Settings;
    public readonly Journal Journal;
    public readonly Store Store;
    public readonly Clock Clock;
    /// <summary>Every random draw, ids too.</summary>
    public readonly Random Draws;
    public readonly Tries CodeGuesses;
    /// <summary>The first day of this server.</summary>
    public readonly uint OpeningTime;
    /// <summary>What players find otherwise here than in their own tables.</summary>
    public readonly List<ChangedTables.Cell> Changes;

    static World() => PacketRegister.Register();

    public World(Settings settings, Journal journal, Store store)
    {
        (Settings, Journal, Store) = (settings, journal, store);
        Changes = ChangedTables.Read(settings, journal);
        Draws = settings.Seed is { } seed ? new Random(seed) : new Random();
        // summer time or a journey must not move any timer
        int offset = settings.Seed != null ? 0 : (int)TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow).TotalSeconds;
        offset = (int)store.FirstNumber("offset", offset);
        Clock = new Clock(settings.Seed != null, offset, (uint)store.Number("time", 0), store.Number("ahead", 0));
        Clock.Read();
        OpeningTime = (uint)store.FirstNumber("opening", Clock.Today * 86400L);
        login = new Login(this);
        CodeGuesses = new Tries(this, "gift codes", 10, 30);
        lies = new Tries(this, "strange packets", 200, 60);
        Ranks.MakeRivals(this);
        store.Commit();
        saved = Clock.Now;
    }

    /// <summary>Whether something that a connection has sent is not served yet.</summary>
    public bool IsBehind(Session session) => !inbox.IsEmpty || behind.Contains(session);

    public IEnumerable<Player> Online => players.Values.Where(p => p.IsOnline);

    /// <summary>Has something done in the next pass. The only door from other threads.</summary>
    public void Post(Action action)
    {
        inbox.Enqueue(action);
        news.Set();
    }

    /// <summary>Hands in what a client has sent; the callback says that it was taken.</summary>
    public void Receive(Session session, ReadOnlyMemory<byte> bytes, Action? taken = null) => Post(() =>
    {
        if (session.Stage == Stage.Closed) return;
        sessions.Add(session);
        session.Receive(bytes, taken);
        Serve(session);
    });

    /// <summary>Who has sent more than its share waits for its next one.</summary>
    void ServeRest()
    {
        var waiting = behind.ToArray();
        behind.Clear();
        foreach (var session in waiting) Serve(session);
    }

    public void Closed(Session session) => Post(() => End(session));

    /// <summary>Waits for news, at most for the given time, and makes one pass.</summary>
    public void Pass(int wait = 0)
    {
        if (inbox.IsEmpty) news.WaitOne(behind.Count > 0 ? 5 : wait);
        try
        {
            if (Clock.Read())
                foreach (var player in Online) To(player.Session!).Add<PDServerTime>(PacketId.PE_UPDATE_SERVER_TIME_SC, b => b.NewServerTime = Clock.Now);
            LookAround();
            ServeRest();
            for (int i = 0; i < MostInOnePass && inbox.TryDequeue(out var action); i++) action();
            if (Clock.Now - saved >= 60) SaveTimes();
            foreach (var player in changed) player.Save();
            if (Store.Commit()) Trouble = "";
        }
        catch (Exception e)
        {
            (Trouble, IsDamaged) = (Server.Trouble.Of(e, Settings.Data), Server.Trouble.IsDamage(e));
            Fail(e);
            return;
        }
        changed.Clear();
        foreach (var player in gone)
            if (!player.IsOnline) players.Remove(player.Id);
        gone.Clear();
        foreach (var session in heard) session.Flush();
        heard.Clear();
    }

    // What could not be stored has not happened: everybody comes back to what is stored.
    void Fail(Exception e)
    {
        Journal.Write($"the store failed, all connections end: {e}");
        Store.Rollback();
        foreach (var session in sessions)
        {
            session.Outgoing.Clear();
            (session.Stage, session.Player) = (Stage.Closed, null);       // its end must store nothing of what he had
            session.Flush();
        }
        sessions.Clear();
        heard.Clear();
        changed.Clear();
        gone.Clear();
        players.Clear();
    }

    void SaveTime()
    {
        Store.SetNumber("time", saved = Clock.Now);
        Store.SetNumber("ahead", Clock.Ahead);
    }

    void SaveTimes()
    {
        SaveTime();
        Store.Tidy();
        foreach (var player in Online) Do(player, Moment.Tick, (p, _) => p.Character.LastPacket = Clock.Now);
    }

    void LookAround()
    {
        foreach (var player in players.Values)
            if (player.IsOnline) Look(player);
    }

    void Look(Player player)
    {
        if (player.LookedAt == Clock.Now) return;
        player.LookedAt = Clock.Now;
        Do(player, Moment.Tick);
    }

    /// <summary>Lets the features do what a moment asks of them. What they have to tell goes only to who is in the game.</summary>
    public void Do(Player player, Moment moment, Handler? more = null)
    {
        try
        {
            (more ?? Handlers.Of(moment))?.Invoke(player, Request.None);
            // what time alone changes is always told, so most ticks end here
            if (moment == Moment.Tick && more == null && !player.HasAnswers) return;
            player.Keep();
            if (player.Session is { Stage: Stage.InGame } session) player.SendAnswers(To(session));
        }
        catch (Exception e) when (moment != Moment.Created) // a player without its start values must not be stored
        {
            Journal.Write($"{moment} failed: {e}");
            player.Restore();
        }
        player.DropAnswers();
    }

    /// <summary>The answers of a session; they leave after the pass.</summary>
    public Frames To(Session session)
    {
        heard.Add(session);
        return session.Outgoing;
    }

    /// <summary>A line over the client's screen.</summary>
    public void Announce(Session session, string text) => To(session).Add<PDBoard>(PacketId.PE_BOARD_SC, b =>
    {
        b.Words.SetString(text);
        (b.BoardType, b.BoardID) = (0, 0);
    });

    public void Changed(Player player) => changed.Add(player);

    /// <summary>A player's records, read when they are not at hand. They stay while somebody plays them.</summary>
    public Player Find(long id)
    {
        if (players.TryGetValue(id, out var player)) return player;
        player = new Player(this, id);
        player.Load();
        Add(player);
        return player;
    }

    public void Add(Player player)
    {
        players[player.Id] = player;
        gone.Add(player);
    }

    void Serve(Session session)
    {
        while (!session.IsBusy && session.Stage != Stage.Closed)
        {
            if (!session.HasShare)
            {
                if (!behind.Contains(session)) behind.Add(session);
                return;
            }
            var packet = session.Next(out bool isBroken);
            if (isBroken) Refuse(session, session.Error);
            if (packet == null) return;
            Serve(session, packet);
            packet.QuickDispose();
        }
    }

    void Serve(Session session, Packet packet)
    {
        switch ((PacketId)packet.PacketID)
        {
            case PacketId.PE_PING_CG:
                int time = ((PDPing)packet.Data).Result;
                Clock.Ping((uint)time);
                LookAround();
                To(session).Add<PDPingResult>(PacketId.PE_PING_RESULT_GC, b => b.Result = time);
                return;
            case PacketId.PE_REGISTER_CG: login.Register(session); return;
            case PacketId.PE_ACCOUNT_RE_LOGIN_CS: login.Check(session, (PDAccountLogin)packet.Data); return;
            case PacketId.PE_CREATE_CHAR_CS: login.Enter(session, (PDCreateChar)packet.Data); return;
        }
        if (session.Stage == Stage.Replaced) return;
        if (session.Player is { } player && Handlers.Of<PacketId>(packet.PacketID) is { } handler) Ask(session, player, new Request(packet.Data), handler);
        else Note(session, $"packet {packet.PacketID} is not served at stage {session.Stage}");
    }

    void Ask(Session session, Player player, Request request, Handler handler)
    {
        Look(player);
        player.DropAnswers();
        try
        {
            handler(player, request);
            player.Keep();
            request.TellAlways();
            player.SendAnswers(To(session));
        }
        catch (Refusal refusal)
        {
            // the game itself offers nothing that is refused without a reason
            if (refusal.Reason == GameError.ERR_INVALID_ARG) Tell(session, $"{request} refused: {player.Run}");
            player.Restore();
            player.Refuse(To(session), refusal, request);
        }
        catch (Exception e)
        {
            Tell(session, $"{request} failed: {e}");
            player.Restore();
            player.Refuse(To(session), new Refusal(), request);
        }
    }

    /// <summary>Ends a connection that no honest client makes.</summary>
    public void Refuse(Session session, string why)
    {
        Tell(session, "connection refused: " + why);
        heard.Add(session);
        End(session);
    }

    /// <summary>Logs what a connection has no business to send, the first time.</summary>
    public void Note(Session session, string what)
    {
        if (session.Noted.Add(what)) Tell(session, what);
    }

    // a stranger must not fill the log
    void Tell(Session session, string what)
    {
        if (!lies.Allows(session.Address)) return;
        Journal.Write(what);
        lies.Count(session.Address);
    }

    void End(Session session)
    {
        session.Stage = Stage.Closed;
        sessions.Remove(session);
        if (session.Player is not { } player || player.Session != session) return;
        Do(player, Moment.Logout);
        player.Session = null;
        gone.Add(player);
    }

    /// <summary>Works something out on another thread and goes on with the session afterwards; what it sends meanwhile waits.</summary>
    public void Elsewhere<T>(Session session, Func<T> work, Action<T> then)
    {
        session.IsBusy = true;
        ThreadPool.QueueUserWorkItem(_ =>
        {
            var result = work();
            Post(() =>
            {
                session.IsBusy = false;
                if (session.Stage == Stage.Closed) return;
                then(result);
                Serve(session);
            });
        });
    }

    /// <summary>Tells everybody that the server stops, and stores their times.</summary>
    public void Stop()
    {
        Post(() =>
        {
            foreach (var player in Online) Announce(player.Session!, "The server stops. 服务器即将关闭。");
            foreach (var session in sessions.ToArray()) End(session);
            SaveTime();
        });
        Pass();
    }

    public void Dispose() => Store.Dispose();
}
