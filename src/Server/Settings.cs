using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;

namespace Server;

/// <summary>How this server runs: the "name=value" lines of settings.txt in its data folder, and over them the words it was started with.</summary>
sealed class Settings
{
    readonly Dictionary<string, string> values = new(StringComparer.OrdinalIgnoreCase);

    public readonly string Content, Data;

    public Settings(string content, string data, params IEnumerable<string> words)
    {
        (Content, Data) = (Path.GetFullPath(content), Path.GetFullPath(data));
        Directory.CreateDirectory(Data);
        string file = Path.Combine(Data, "settings.txt");
        foreach (string line in File.Exists(file) ? File.ReadAllLines(file) : [])
            if (!line.StartsWith('#') && line.Trim() != "") Take(line, $" ({file})");
        foreach (string word in words) Take(word, "");
        ClientNet.Common.EncryptAPI.PasswordKey = Text("passwordKey", ClientNet.Common.EncryptAPI.PasswordKey);
    }

    void Take(string line, string place)
    {
        if (line.Split('=', 2) is not [var name, var value] || !IsGood(name = name.Trim(), value = value.Trim())) throw new Trouble("settings", line.Trim() + place);
        values[name] = value;
    }

    // what is told wrong would be found out late, or never
    static bool IsGood(string name, string value) => name.ToLowerInvariant() switch
    {
        "address" => IPAddress.TryParse(value, out _),
        "gameport" or "webport" => ushort.TryParse(value, out _),
        "hashrounds" or "newaccounts" => int.TryParse(value, out int rounds) && rounds > 0,
        "seed" or "mask" or "threads" or "paidoffers" => int.TryParse(value, out _),
        "testers" or "locked" or "notice" or "accountnotice" or "closed" or "guestpassword" or "passwordkey" or "updates" or "news" or "program" or "logswitches" or "tables" or "child" => true,
        _ => false,
    };

    public string Text(string name, string otherwise = "") => values.GetValueOrDefault(name, otherwise);
    /// <summary>A text for players; "\n" begins a new line.</summary>
    public string Words(string name) => Text(name).Replace("\\n", "\n");
    public int Number(string name, int otherwise = 0) => int.TryParse(Text(name), out int number) ? number : otherwise;
    bool Names(string list, string account) => Text(list).Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Contains(account, StringComparer.OrdinalIgnoreCase);

    /// <summary>Only this machine, unless told otherwise.</summary>
    public IPAddress Address => IPAddress.Parse(Text("address", "127.0.0.1"));
    /// <summary>0 takes a free port.</summary>
    public int GamePort => Number("gamePort", IsOfGame ? 0 : LocalServer.GamePort);
    public int WebPort => Number("webPort", IsOfGame ? 0 : LocalServer.WebPort);
    /// <summary>A game has started it, and it ends with that.</summary>
    public bool IsOfGame => Text("child") == "1";

    /// <summary>A folder with later content, or the web address of the server that has it.</summary>
    public string Updates => Text("updates");
    /// <summary>Tables that came after the content, for the same program: prices are those that players are offered.</summary>
    public string Tables
    {
        get
        {
            bool isNewer = Version(Updates, AssetsPath.APP_VERSION) == Version(Content, AssetsPath.APP_VERSION)
                && AssetsPath.CompareVersion(Version(Content, AssetsPath.RES_VERSION), Version(Updates, AssetsPath.RES_VERSION));
            return Text("tables", isNewer ? Path.Combine(Updates, AssetsPath.PlatformPath, AssetsPath.CONFIG_RES) : "");

            static string Version(string folder, string file) => Path.Combine(folder, AssetsPath.PlatformPath, file) is var path && File.Exists(path) ? File.ReadAllText(path).Trim() : "";
        }
    }

    /// <summary>For runs without a window: the time comes from the client's pings, and every draw from this seed.</summary>
    public int? Seed => values.ContainsKey("seed") ? Number("seed") : null;

    /// <summary>How often a password is hashed; some 20 ms.</summary>
    public int HashRounds => Number("hashRounds", 60_000);

    /// <summary>Accounts that an address may make at once; later one every ten minutes.</summary>
    public int NewAccounts => Number("newAccounts", 20);

    /// <summary>The digest of the password that all guests had once; "guestPassword" is for who had chosen another one.</summary>
    public string GuestDigest => ClientNet.Common.EncryptAPI.MD5Encrypt(Text("guestPassword", "135792"));

    public bool IsTester(string account) => Names("testers", account);
    public bool IsLocked(string account) => Names("locked", account);

    /// <summary>What an account is told while the server is closed; empty: it may come in, as testers always do.</summary>
    public string Closed(string account) => IsTester(account) ? "" : Words("closed");
    /// <summary>Everything that a payment opens is offered, and costs nothing.</summary>
    public bool PaidOffers => Number("paidOffers") == 1;
}
