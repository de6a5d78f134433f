using System;
using System.Buffers.Binary;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using ClientLogic.NetPacket;
using ClientNet.Common;
using ClientNet.Network;
using TableTool;

namespace Server;

/// <summary>From the first packet of a connection to the player's records.</summary>
sealed class Login(World world)
{
    public const int LongestName = 79;
    const int SaltLength = 16, HashLength = 32;

    readonly Tries guesses = new(world, "passwords", 10, 30), guessesFrom = new(world, "passwords", 50, 5), guessesOf = new(world, "passwords", 200, 5),
        accounts = new(world, "new accounts", world.Settings.NewAccounts, 600);

    public void Register(Session session)
    {
        if (session.Stage != Stage.Connected)
        {
            world.Note(session, "a connection registers twice");
            return;
        }
        session.Stage = Stage.Registered;
        session.Challenge = world.Draws.Next();
        world.To(session).Add<PDClientRegisterResult>(PacketId.PE_REGISTER_RESULT_GC, b =>
            (b.ClientID, b.Result, b.RandValid) = ((ulong)world.Draws.NextInt64(1, uint.MaxValue), 0, session.Challenge.Value));
    }

    public void Check(Session session, PDAccountLogin login)
    {
        int? challenge = session.Challenge;
        session.Challenge = null;
        if (challenge is not { } number || login.RandValid != (int)EncryptAPI.CRC(BitConverter.GetBytes(number), 4))
        {
            world.Refuse(session, "the login does not answer the challenge");
            return;
        }
        uint layouts = PacketPool.GetSingleton().GetClientPacketCRC();
        string account = Account(login);
        if (login.PacketCRC != layouts)
        {
            world.Note(session, $"the client's packets ({login.PacketCRC:x}) are not the server's ({layouts:x}): two different builds");
            Answer(session, account, GameError.ERR_BASE_INVALID_CLIENT_VERSION);
        }
        else if (account == "" || Encoding.UTF8.GetByteCount(account) > LongestName) Answer(session, account, GameError.ERR_ACCOUNT_PASSWORD);
        else
        {
            string device = login.DeviceUniqueID.GetString();
            session.IsNameless = account.Equals(device, StringComparison.OrdinalIgnoreCase);
            // a guest's name is his device's: who knows it must not pass for his machine
            string machine = session.IsNameless ? $"{device} {session.Address}" : device;
            session.Machine = device == "" ? 0 : BinaryPrimitives.ReadInt64LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(machine)));
            CheckPassword(session, account, EncryptAPI.DecPassword(login.EncPwd.GetBuf()));
        }
    }

    static string Account(PDAccountLogin login)
    {
        var bytes = login.Account.GetBuf();
        int end = Array.IndexOf(bytes, (byte)0);
        return Encoding.UTF8.GetString(bytes, 0, end < 0 ? bytes.Length : end).ToLowerInvariant();
    }

    // The hash is slow on purpose, so it is worked out elsewhere. An unknown name is a new account.
    void CheckPassword(Session session, string account, string digest)
    {
        var row = world.Store.FindAccount(account);
        string from = session.Address;
        // whoever attacks an account uses up his own guesses, and never those of the machine that it was played on last
        (Tries Tries, string Who)[] counts = row == null ? [(accounts, from)]
            : row.Machine != 0 && row.Machine == session.Machine ? [(guesses, $"{row.Id}")]
            : [(guesses, $"{row.Id} {from}"), (guessesFrom, from), (guessesOf, $"{row.Id}")];
        if (!Array.TrueForAll(counts, c => c.Tries.Allows(c.Who)))
        {
            Answer(session, account, GameError.ERR_CHAR_LOGIN_BUSY);
            return;
        }
        // before the answer is known, or many at once would pass
        foreach (var (tries, who) in counts) tries.Count(who);
        void Forgive() => Array.ForEach(counts, c => c.Tries.Forgive(c.Who));

        var salt = row?.Salt ?? NewSalt();
        var newSalt = NewSalt();
        world.Elsewhere(session, () =>
        {
            var hash = Hash(digest, salt);
            bool isRight = row == null || CryptographicOperations.FixedTimeEquals(hash, row.Hash);
            // guests had one password in common, until each installation got a secret of its own
            bool moves = !isRight && session.IsNameless && CryptographicOperations.FixedTimeEquals(Hash(world.Settings.GuestDigest, salt), row!.Hash);
            return (isRight || moves, moves ? Hash(digest, newSalt) : null, hash);
        }, result =>
        {
            var (isRight, newHash, hash) = result;
            if (world.Store.FindAccount(account)?.Id != row?.Id)
            {
                Forgive();
                CheckPassword(session, account, digest); // made meanwhile
                return;
            }
            if (!isRight)
            {
                Answer(session, account, GameError.ERR_ACCOUNT_PASSWORD);
                return;
            }
            if (row != null) Forgive();
            if (newHash != null) world.Store.SetPassword(row!.Id, newSalt, newHash);
            if (world.Settings.Closed(account) != "") Answer(session, account, GameError.ERR_SERVER_CLOSE);      // who was playing comes back without asking the web
            else if (world.Settings.IsLocked(account)) Answer(session, account, GameError.ERR_ACCOUNT_BLOCK_REASON_0);
            else if (Open() is not { } player) return;
            else if (session.IsNameless && world.Settings.IsLocked(player.Name)) Answer(session, account, GameError.ERR_ACCOUNT_BLOCK_REASON_0);     // others know a guest by that name only
            else Accept(session, account, player);

            Player? Open()
            {
                try { return row == null ? Create(account, salt, hash) : world.Find(row.Id); }
                catch (UnreadableException e)
                {
                    world.Journal.Write(e.Message);
                    Answer(session, account, e.IsNewer ? GameError.ERR_BASE_INVALID_CLIENT_VERSION : GameError.ERR_CHAR_INVALID_DATA);
                    return null;
                }
            }
        });
    }

    // the number of rounds stands before the salt, so that it may change
    byte[] NewSalt()
    {
        var salt = new byte[4 + SaltLength];
        BinaryPrimitives.WriteInt32LittleEndian(salt, world.Settings.HashRounds);
        RandomNumberGenerator.Fill(salt.AsSpan(4));
        return salt;
    }

    static byte[] Hash(string digest, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(Encoding.ASCII.GetBytes(digest), salt.AsSpan(4),
        BinaryPrimitives.ReadInt32LittleEndian(salt), HashAlgorithmName.SHA256, HashLength);

    /// <summary>Makes an account with its one character.</summary>
    public Player Create(string? account, byte[]? salt, byte[]? hash)
    {
        long id, guid;
        do guid = world.Draws.NextInt64(1, long.MaxValue);
        while ((id = world.Store.AddPlayer(account, salt, hash, guid)) == 0);
        var player = new Player(world, id);
        world.Add(player);
        player.Character.CharGUID = guid;
        world.Do(player, Moment.Created);
        return player;
    }

    void Answer(Session session, string account, GameError result) => world.To(session).Add<PDAccountLoginResult>(PacketId.PE_ACCOUNT_LOGIN_RESULT_SC, b =>
    {
        b.Account.SetString(account);
        (b.Result, b.NowServerTime, b.UTCOffset) = ((int)result, world.Clock.Now, world.Clock.Offset);
    });

    void Accept(Session session, string account, Player player)
    {
        if (player.Session is { } older)
        {
            world.Do(player, Moment.Logout);
            (older.Stage, older.Player) = (Stage.Replaced, null);
            // hanging up would make it come back, and end the newer one
            world.To(older).Add<PDError>(PacketId.PE_ERROR_SC, b => b.Error = (int)GameError.ERR_ACCOUNT_KICKED_BY_OTHER);
        }
        (session.Player, session.Stage, player.Session) = (player, Stage.Accepted, session);
        if (session.Machine != 0) world.Store.SetMachine(player.Id, session.Machine);
        player.Character.AccountAuth = world.Settings.IsTester(account) ? (byte)1 : (byte)0;
        world.Do(player, Moment.Login);
        Answer(session, account, 0);
        // until these come the player passes for a new one
        world.To(session).Add<PDClientSettingResult>(PacketId.PE_CLIENT_SETTING_RESULT_SC, b => b.CopyFrom(player.Settings));
        world.To(session).Add<PDGetCharListResult>(PacketId.PE_GET_CHAR_LIST_RESULT_SC);
    }

    public void Enter(Session session, PDCreateChar create)
    {
        if (session is not { Stage: Stage.Accepted, Player: { } player })
        {
            world.Note(session, $"a character is asked for at stage {session.Stage}");
            return;
        }
        world.Do(player, Moment.Tick, (p, _) =>
        {
            if (p.Name == "") Baptise(p, session.IsNameless ? "" : create.CharName.GetString());
        });
        world.Do(player, Moment.Tick);
        var to = world.To(session);
        to.Add<PDCreateCharResult>(PacketId.PE_CREATE_CHAR_RESULT_SC, b =>
        {
            (b.Result, b.NewChar.CharGUID, b.NewChar.Level) = (0, player.Character.CharGUID, (ushort)player.Character.Level);
            b.NewChar.Name.SetString(player.Name);
        });
        player.TellRecords(to);
        session.Stage = Stage.InGame;
    }

    /// <summary>The name of the first login, with a number behind it when somebody has it; one of the game's own when there is none.</summary>
    public static void Baptise(Player player, string typed)
    {
        string name = Names.Tidy(typed);
        if (!Names.IsReadable(name)) name = Nickname(player.Draws);
        string free = name;
        for (int number = 2; Encoding.UTF8.GetByteCount(free) > LongestName || !player.World.Store.TakeName(player.Id, free); number++)
        {
            while (Encoding.UTF8.GetByteCount(name + number) > LongestName) name = name[..^1];
            free = name + number;
        }
        player.Character.Name.SetString(free);
    }

    public static string Nickname(Random draws)
    {
        var names = LocalModelManager.Instance.Name_NickName;
        int count = names.GetAllBeans().Count;
        string name = count < 2 ? "" : names.GetLastName(draws.Next(1, count)) + names.GetFirstName(draws.Next(1, count));
        return name == "" ? "Fox" : name;
    }
}
