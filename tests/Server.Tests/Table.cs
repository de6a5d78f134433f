global using PacketId = ClientLogic.NetPacket.GAME_PACKET_LIST;
using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using ClientNet.Common;
using ClientNet.Network;
using TableTool;

namespace Server;

/// <summary>One server without sockets, and a client that only knows packets. Time passes when the test says so.</summary>
sealed class Table : IDisposable
{
    static Table() => GameTable.Instance.CacheConfig(Path.Combine(Project.Content, "Android/ConfigRes"), null);

    readonly string folder = Directory.CreateTempSubdirectory("rules").FullName;
    readonly Journal journal;
    uint milliseconds;

    public World World { get; private set; }

    public Table(params string[] settings)
    {
        journal = new Journal(folder);
        this.settings = settings;
        World = Open();
    }

    /// <summary>A server on the players that the first version stored: ann is at level 12, with things of every kind.</summary>
    public static Table OfFirstVersion()
    {
        var table = new Table();
        table.Crash(folder =>
        {
            using var packed = new GZipStream(typeof(Table).Assembly.GetManifestResourceStream("first-players")!, CompressionMode.Decompress);
            using var players = File.Create(Path.Combine(folder, "players.db"));
            packed.CopyTo(players);
        });
        return table;
    }

    readonly string[] settings;
    World Open() => new(new Settings(Project.Content, folder, ["seed=1", "hashRounds=1", .. settings]), journal, new Store(folder));

    /// <summary>Ends the server without a word, and starts it again on what it has stored, or what has become of it meanwhile.</summary>
    public void Crash(Action<string>? meanwhile = null)
    {
        World.Dispose();
        meanwhile?.Invoke(folder);
        World = Open();
    }

    public string Log => new StreamReader(new FileStream(Path.Combine(folder, "log.txt"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite)).ReadToEnd();

    public void Dispose()
    {
        World.Dispose();
        journal.Dispose();
        Directory.Delete(folder, true);
    }

    public Guest Connect(string from = "here") => new(this) { Address = from };

    /// <summary>A client in the game.</summary>
    public Guest Login(string name = "ann")
    {
        var guest = Connect();
        guest.Login(name, "secret");
        return guest;
    }

    /// <summary>Lets time pass for the server and everybody on it.</summary>
    public void Wait(uint seconds)
    {
        var clock = Connect();
        clock.Ping(milliseconds);
        clock.Ping(milliseconds += seconds * 1000);
        clock.Leave();
    }
}

/// <summary>One connection, without a socket.</summary>
sealed class Guest : IWire
{
    readonly Table table;
    readonly Session session;
    readonly PacketParseBuffer parser = new();
    readonly List<string> heard = new();

    public bool IsClosed { get; private set; }
    public Player Player => session.Player!;

    public Guest(Table table)
    {
        this.table = table;
        session = new Session(this);
    }

    void IWire.Send(byte[] bytes)
    {
        for (int at = 0; at < bytes.Length;)
        {
            at += parser.Write(bytes.AsSpan(at));
            while (parser.Next() is { } packet)
            {
                if (packet.Data is PDClientRegisterResult challenge) Challenge = challenge.RandValid;
                heard.Add(Speech.Short(packet));
                packet.QuickDispose();
            }
            Assert.Equal(default, parser.Error); // every packet reads to its last byte
        }
    }

    void IWire.Close() => IsClosed = true;
    public string Address { get; init; } = "here";

    public int Challenge;

    /// <summary>Sends bytes and answers what has come since the last time.</summary>
    public string Send(ReadOnlyMemory<byte> bytes)
    {
        table.World.Receive(session, bytes.ToArray());
        do table.World.Pass(session.IsBusy ? 100 : 0);
        while (session.IsBusy || table.World.IsBehind(session));
        string all = string.Join("; ", heard);
        heard.Clear();
        return all;
    }

    /// <summary>Sends and does not wait.</summary>
    public void Hurl(byte[] bytes) => table.World.Receive(session, bytes);
    public int Heard => heard.Count;

    public string Send<T>(PacketId id, Action<T>? fill = null) where T : IPacket => Send(Speech.Frame(id, fill));

    /// <summary>Asks for several commands between semicolons; "wait 2" among them lets two seconds pass, and what is told meanwhile, such as a new day's letters, is not heard.</summary>
    public string Ask(string commands)
    {
        string answers = "";
        foreach (string part in System.Text.RegularExpressions.Regex.Split(commands, @"; (?=wait)|(?<=wait \d+);"))
            if (part.Trim().Split(' ') is ["wait", var seconds])
            {
                table.Wait(uint.Parse(seconds));
                heard.Clear();
            }
            else answers += "; " + Send(Speech.Commands(part));
        return answers.Trim(' ', ';');
    }

    public string Rename(string name) => Send<PDClientToWorldClientCS>(PacketId.PE_CLIENT_TO_WORLD_CLIENT_CS, b =>
    {
        b.Cmd = 10;
        b.StrArg.SetString(name);
    });

    public string Ping(uint milliseconds) => Send<PDPing>(PacketId.PE_PING_CG, b => b.Result = (int)milliseconds);

    public string Login(string name, string password) => Check(name, password) + "; " + Send<PDCreateChar>(PacketId.PE_CREATE_CHAR_CS, b => b.CharName.SetString(name));

    /// <summary>The login up to the password.</summary>
    public string Check(string name, string password, string machine = "")
    {
        Send<PDClientRegister>(PacketId.PE_REGISTER_CG);
        return Send(Speech.Password(name, password, Challenge, machine));
    }

    /// <summary>Changes the player's records as if it had come so far. Words: money SLOT AMOUNT, item ID COUNT, level N, build TYPE LEVEL, stage CHAPTER ROOM, won everything, season CHAPTER.</summary>
    public void Given(string facts) => Given(player => Set(player, facts));

    public void Given(Action<Player> change)
    {
        table.World.Do(Player, Moment.Tick, (p, _) => change(p));
        table.World.Pass();
        heard.Clear();
    }

    static void Set(Player p, string facts)
    {
        foreach (string fact in facts.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            switch (fact.Split(' '))
            {
                case ["money", var slot, var amount]: p.Set(int.Parse(slot), int.Parse(amount)); break;
                case ["item", var id, var count]: p.Give(int.Parse(id), int.Parse(count)); break;
                case ["level", var level]: p.SetLevel(int.Parse(level)); break;
                case ["build", var type, var level]: p.BuildingOf(int.Parse(type)).Level = int.Parse(level); break;
                case ["pet", var id, var stars]:
                    p.Progress.BabyList.Add(new ClientLogic.Data.DPlayerBabyInfo { BabyID = int.Parse(id), Star = int.Parse(stars) });
                    p.Progress.BabyCombatList[0] = int.Parse(id);
                    break;
                case ["stage", var chapter, var room]:
                    var week = p.Progress.GetCurWeeksInfo(false);
                    (week.CurStage, week.StageNum) = (int.Parse(chapter), int.Parse(room));
                    break;
                case ["won", "everything"]:
                    var (round, last) = (p.Progress.GetCurWeeksInfo(false), LocalModelManager.Instance.CarnivalWeeks.GetBeanById(0)!.MaxStage);
                    (round.CurStage, round.StageNum) = (last, LocalModelManager.Instance.Stage_Level_stagechapter.GetBeanByChapter(last)!.ArgsOpen);
                    break;
                case ["season", var chapter]: p.Progress.CurEliteStage = int.Parse(chapter); break;
                default: throw new ArgumentException(fact);
            }
    }

    public void Leave()
    {
        table.World.Closed(session);
        table.World.Pass();
    }
}

/// <summary>The protocol as tests write it: commands as "18 101", and "R16 3 100" for answer 16 with its numbers; other packets begin with their id.</summary>
static class Speech
{
    static Speech() => ClientLogic.PacketRegister.Register();

    static readonly byte[] frame = new byte[NetDefine.MAX_PACKET_SIZE];

    public static string Short(Packet packet)
    {
        static string At(BOX_POS pos) => $"@{pos.BoxType}:{pos.BoxIndex}";
        string text = packet.Data switch
        {
            PDWorldClientToClientSC b => $"R{b.Cmd} {string.Join(' ', b.Args.ToArray().Take(b.Args.GetSize()).Select(a => a == -1 ? "_" : a.ToString()))} {b.StrArg.GetString()}",
            PDAddItem b => $"535 {b.Item.ItemID}x{b.Item.StackCount}{At(b.BoxPos)}",
            PDUpdateItem b => $"543 {b.Item.ItemID}x{b.Item.StackCount}{At(b.BoxPos)}",
            PDDeleteItemResult b => $"545 {At(b.BoxPos)}",
            PDSwapItemResult b => $"547 {At(b.Source)} {At(b.Target)}",
            PDError b => $"527 {b.Error}{(b.Arg1 > 0 ? $" {b.Arg1}" : "")}",
            PDAccountLoginResult b => $"506 {b.Result}",
            LuaPDDBCConfigDataInfoSC b => "883 " + string.Join(", ", b.InfoList.ToArray().Take(b.InfoList.GetSize()).Select(c => $"{c.ClientDBCID.GetString()} {c.RowIndex} {c.ColIndex.GetString()} {c.ClientValue.GetString()}")),
            PDMailList b => $"762 {b.Opt} {(b.MailID < 0 ? "_" : b.MailID)}",
            PDGameRunRewardDataSC b => "877 " + string.Join(' ', b.PreRewardData.ToArray().Take(b.PreRewardData.GetSize()).Select(r => $"{r.DataType},{r.Key},{r.Value}")),
            _ => packet.PacketID.ToString(),
        };
        return text.TrimEnd(' ', '_');
    }

    public static byte[] Frame<T>(PacketId id, Action<T>? fill = null) where T : IPacket
    {
        var packet = PacketPool.GetSingleton().NewPacket((ushort)id)!;
        fill?.Invoke((T)packet.Data);
        int length = PacketPacker.GetSingleton().Pack(frame, packet);
        packet.QuickDispose();
        return frame.AsSpan(0, length).ToArray();
    }

    /// <summary>Several commands stand between semicolons, and leave together.</summary>
    public static byte[] Commands(string text) => text.Split(';').SelectMany(c => Frame<PDClientToWorldClientCS>(PacketId.PE_CLIENT_TO_WORLD_CLIENT_CS, b =>
    {
        var words = c.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        b.Cmd = int.Parse(words[0]);
        for (byte i = 1; i < words.Length; i++)
            if (long.TryParse(words[i], out long number)) b.Args.Set((byte)(i - 1), number);
            else b.StrArg.SetString(words[i]);
    })).ToArray();

    public static byte[] Password(string name, string password, int challenge, string machine = "") => Frame<PDAccountReLogin>(PacketId.PE_ACCOUNT_RE_LOGIN_CS, b =>
    {
        b.Account.SetString(name);
        b.EncPwd.CopyFrom(EncryptAPI.EncPassword(password));
        b.DeviceUniqueID.SetString(machine);
        b.PacketCRC = PacketPool.GetSingleton().GetClientPacketCRC();
        b.RandValid = (int)EncryptAPI.CRC(BitConverter.GetBytes(challenge), 4);
    });
}
