using System;
using System.Runtime.CompilerServices;
using ClientNet.Network;

namespace ClientNet.Common.Collection;

/// <summary>A record that states its fields once; everything else follows from that list.</summary>
public abstract class Record : ICustomArray
{
    /// <summary>Starts clean, unless the record is one that starts at zero.</summary>
    protected Record(bool clean = true)
    {
        if (clean) CleanUp();
    }

    /// <summary>Names every field in wire order.</summary>
    protected abstract void Fields(ref FieldList f);
    internal void Walk(ref FieldList f) => Fields(ref f);

    public virtual void CleanUp() => FieldList.Clean(this);
    public virtual uint GetPacketSize() => FieldList.Size(this);
    public virtual void Read(PacketStream stream) => FieldList.Read(this, stream);
    public virtual void Write(PacketStream stream) => FieldList.Write(this, stream);
    public virtual void CopyFrom(ICustomArray src) => FieldList.Copy((Record)src, this);
    public virtual bool IsValid() => true;
}

/// <summary>A record that containers find by its key. It is valid, and its slot taken, while the key is.</summary>
public abstract class Record<TKey> : Record where TKey : unmanaged, IEquatable<TKey>
{
    protected Record(bool clean = true) : base(clean) { }

    protected abstract TKey RecordKey { get; }

    public override bool IsValid() => ValueHelper.IS_VALID(RecordKey);
    public override bool Equals(object? obj) => obj is Record<TKey> other && other.GetType() == GetType() && RecordKey.Equals(other.RecordKey);
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this); // keys change while the object stays
    public static bool operator ==(Record<TKey>? a, Record<TKey>? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(Record<TKey>? a, Record<TKey>? b) => !(a == b);
}

/// <summary>A record that travels as the body of a packet.</summary>
public abstract class PacketBody : Record, IPacket
{
    protected PacketBody(bool clean = true) : base(clean) { }

    public uint GetSize() => GetPacketSize();
}
