using System;
using System.Runtime.CompilerServices;

namespace ClientNet.Common.Collection;

/// <summary>One walk over the fields of a record. Each record names its fields once, in wire order,
/// in <see cref="Record.Fields"/>; the walk cleans, measures, reads, writes or copies them.</summary>
public ref struct FieldList
{
    enum Job : byte { Clean, Size, Read, Write, Give, Take }

    // A copy first gives all values of the source, then the target takes them in the same order.
    // Nested copies use the room behind.
    sealed class Tape
    {
        [ThreadStatic] static Tape? own;
        public static Tape Own => own ??= new Tape();

        public ulong[] Numbers = new ulong[64];
        public ICustomArray?[] Parts = new ICustomArray?[16];
        public int NumberEnd, PartEnd;
    }

    readonly Job job;
    readonly bool changed;
    readonly Network.PacketStream? stream;
    readonly Tape? tape;
    uint size;
    int number, part;

    FieldList(Job job, Network.PacketStream? stream = null, Tape? tape = null, bool changed = false)
    {
        this.job = job;
        this.stream = stream;
        this.tape = tape;
        this.changed = changed;
    }

    public static void Clean(Record record)
    {
        var walk = new FieldList(Job.Clean);
        record.Walk(ref walk);
    }

    public static uint Size(Record record)
    {
        var walk = new FieldList(Job.Size);
        record.Walk(ref walk);
        return walk.size;
    }

    public static void Read(Record record, Network.PacketStream stream)
    {
        var walk = new FieldList(Job.Read, stream);
        record.Walk(ref walk);
    }

    public static void Write(Record record, Network.PacketStream stream)
    {
        var walk = new FieldList(Job.Write, stream);
        record.Walk(ref walk);
    }

    /// <summary>Copies every field, or of a delta only those it flags.</summary>
    public static void Copy(Record from, Record to, bool changed = false)
    {
        var tape = Tape.Own;
        int firstNumber = tape.NumberEnd, firstPart = tape.PartEnd;
        var give = new FieldList(Job.Give, null, tape, changed);
        var take = new FieldList(Job.Take, null, tape, changed) { number = firstNumber, part = firstPart };
        try
        {
            from.Walk(ref give);
            to.Walk(ref take);
        }
        finally
        {
            Array.Clear(tape.Parts, firstPart, tape.PartEnd - firstPart);
            tape.NumberEnd = firstNumber;
            tape.PartEnd = firstPart;
        }
    }

    /// <summary>True while cleaning or copying: fields that never travel are named behind this.</summary>
    public readonly bool Local => job is Job.Clean or Job.Give or Job.Take;

    /// <summary>True while cleaning: what keeps its value then is named behind its negation.</summary>
    public readonly bool Cleaning => job == Job.Clean;

    /// <summary>Whether a field of a delta takes part: on the wire only when its flag is set.</summary>
    public readonly bool Has(CustomBitArray flags, int bit) => (Local && !changed) || flags[bit];

    /// <summary>A number, with the value it has in a clean record.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Num<T>(ref T value, T clean = default) where T : unmanaged
    {
        if (job == Job.Write) stream!.Write(value);
        else if (job == Job.Read) stream!.Read(ref value);
        else NumInMemory(ref value, clean);
    }

    void NumInMemory<T>(ref T value, T clean) where T : unmanaged
    {
        switch (job)
        {
            case Job.Size: size += (uint)Unsafe.SizeOf<T>(); break;
            case Job.Clean: value = clean; break;
            case Job.Give:
                if (tape!.NumberEnd == tape.Numbers.Length) Array.Resize(ref tape.Numbers, tape.NumberEnd * 2);
                Unsafe.As<ulong, T>(ref tape.Numbers[tape.NumberEnd++]) = value;
                break;
            case Job.Take: value = Unsafe.As<ulong, T>(ref tape!.Numbers[number++]); break;
        }
    }

    /// <summary>A number that is narrower on the wire.</summary>
    public void NumAs<T>(ref int value) where T : unmanaged, IBinaryInteger<T>
    {
        if (Local)
        {
            Num(ref value);
            return;
        }
        var sent = T.CreateTruncating(value);
        Num(ref sent);
        if (job == Job.Read) value = int.CreateTruncating(sent);
    }

    /// <summary>A number whose clean value marks it as empty.</summary>
    public void Id<T>(ref T value) where T : unmanaged => Num(ref value, ValueHelper.INVALID_ID<T>());

    /// <summary>A flag. Records have always counted four bytes for the one they write, and the login check rests on it.</summary>
    public void Flag(ref bool value, uint counted = 4)
    {
        Num(ref value);
        if (job == Job.Size) size += counted - 1;
    }

    /// <summary>The place of a box slot: eight bytes.</summary>
    public void Pos(ref ClientLogic.GameCommon.BOX_POS value)
    {
        uint index = value.BoxIndex, type = value.BoxType;
        Id(ref index);
        Num(ref type, byte.MaxValue);
        value = new((byte)type, index);
    }

    /// <summary>A nested record or container.</summary>
    public void Part(ICustomArray value)
    {
        switch (job)
        {
            case Job.Write: value.Write(stream!); break;
            case Job.Read: value.Read(stream!); break;
            case Job.Size: size += value.GetPacketSize(); break;
            case Job.Clean: value.CleanUp(); break;
            case Job.Give:
                if (tape!.PartEnd == tape.Parts.Length) Array.Resize(ref tape.Parts, tape.PartEnd * 2);
                tape.Parts[tape.PartEnd++] = value;
                break;
            case Job.Take: value.CopyFrom(tape!.Parts[part++]!); break;
        }
    }
}
