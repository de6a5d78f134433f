using System;
using System.IO;
using System.Linq;
using System.Reflection;
using ClientLogic.Data;
using ClientNet.Common.Collection;
using ClientNet.Network;

namespace Server;

/// <summary>
/// An account's character with everything that is kept for it. Every field that is a record is stored under its name, whole, whenever it has changed.
/// A request changes records freely: when it is refused they are put back.
/// </summary>
sealed partial class Player
{
    static readonly FieldInfo[] parts = typeof(Player).GetFields().Where(f => typeof(ICustomArray).IsAssignableFrom(f.FieldType)).OrderBy(f => f.Name, StringComparer.Ordinal).ToArray();
    static readonly byte[] scratch = new byte[1 << 23];
    static readonly PacketStream stream = new();

    readonly ICustomArray[] records;
    readonly byte[]?[] kept = new byte[parts.Length][];
    readonly bool[] isStored = new bool[parts.Length];

    public readonly World World;
    public readonly long Id;
    public Session? Session;
    /// <summary>When everything that fills or ends with time was last looked at.</summary>
    public uint LookedAt;

    public readonly CharacterRecord Character = new();
    public readonly DPlayerSetting Settings = new();
    public readonly DPlayerGameRunData Progress = new();

    public Player(World world, long id)
    {
        (World, Id) = (world, id);
        records = Array.ConvertAll(parts, f => (ICustomArray)f.GetValue(this)!);
        foreach (var record in records) record.CleanUp();
    }

    public uint Now => World.Clock.Now;
    public uint Today => World.Clock.Today;
    public Random Draws => World.Draws;
    public bool IsOnline => Session != null;

    /// <summary>Refuses the request unless this holds.</summary>
    public static void Check(bool holds, GameError reason = GameError.ERR_INVALID_ARG, int about = 0)
    {
        if (!holds) throw new Refusal(reason, about);
    }

    /// <summary>The row of a table; without one the request is refused.</summary>
    public static T Need<T>(T? row) where T : class => row ?? throw new Refusal();

    public void CheckTester() => Check(Character.AccountAuth == 1, GameError.ERR_ACCOUNT_NO_AUTH);

    /// <summary>
    /// Reads what is stored. A record that does not read to its last byte is an error: a player must not start anew for it.
    /// Records that stand here as fields may grow at their end, and the new fields start clean; what they contain, and what is there, keeps its form.
    /// </summary>
    public void Load()
    {
        var stored = World.Store.Parts(Id);
        for (int i = 0; i < parts.Length; i++)
        {
            if (!stored.TryGetValue(parts[i].Name, out var data)) continue; // new since this player was last here
            kept[i] = data;
            isStored[i] = true;
            if (!Read(i)) throw new UnreadableException($"{parts[i].Name} of player {Id} does not read", isNewer: World.Store.IsProven(Id, parts[i].Name));
        }
    }

    bool Read(int part)
    {
        records[part].CleanUp();
        stream.Init(kept[part]!, kept[part]!.Length);
        records[part].Read(stream);
        return stream.GetReadSize() == kept[part]!.Length;
    }

    /// <summary>Keeps what the records hold now; what has changed will be stored with this pass.</summary>
    public void Keep()
    {
        for (int i = 0; i < parts.Length; i++)
        {
            stream.Init(scratch, scratch.Length);
            records[i].Write(stream);
            if (stream.IsCut) throw new InvalidOperationException($"{parts[i].Name} of player {Id} is too large");
            var now = scratch.AsSpan(0, stream.GetWriteSize());
            if (kept[i] is { } before && now.SequenceEqual(before)) continue;
            kept[i] = now.ToArray();
            isStored[i] = false;
            World.Changed(this);
        }
    }

    /// <summary>Puts the records back to what was kept last.</summary>
    public void Restore()
    {
        for (int i = 0; i < parts.Length; i++)
            if (kept[i] != null) Read(i);
    }

    public void Save()
    {
        for (int i = 0; i < parts.Length; i++)
        {
            if (isStored[i]) continue;
            World.Store.SavePart(Id, parts[i].Name, kept[i]!);
            if (records[i] == Character) World.Store.Show(Id, Name, Character.Level);
            isStored[i] = true;
        }
    }
}

/// <summary>What is stored for a player is damaged, or says more than this program knows: then a newer one has been here.</summary>
sealed class UnreadableException(string message, bool isNewer) : Exception(message)
{
    public readonly bool IsNewer = isNewer;
}

/// <summary>Who a character is.</summary>
sealed class CharacterRecord : Record
{
    public long CharGUID;
    public readonly CustomArrayByte Name = new(101);
    public int Level, Exp;
    public byte AccountAuth;
    /// <summary>The last day that was begun, and the last packet.</summary>
    public uint Day, LastPacket;
    /// <summary>How many items this character has been given; their ids follow.</summary>
    public int Items;
    /// <summary>The first runs give a Cape, once.</summary>
    public bool HadCape;
    /// <summary>The lessons have led on into a run, which was free.</summary>
    public bool HadLessons;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CharGUID); f.Part(Name); f.Num(ref Level, 1); f.Num(ref Exp); f.Num(ref AccountAuth);
        f.Num(ref Day); f.Num(ref LastPacket); f.Num(ref Items); f.Flag(ref HadCape); f.Flag(ref HadLessons);
    }
}
