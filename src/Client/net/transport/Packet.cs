namespace ClientNet.Network;

/// <summary>A packet with its body. Whoever takes one from the pool gives it back with <see cref="QuickDispose"/>.</summary>
public sealed class Packet
{
    readonly PacketRegisterInfo info;
    public readonly IPacket Data;
    public readonly ushort PacketID;
    public byte SenderType => info.SenderType;
    public byte ReceiverType => info.ReceiverType;
    public bool IsDisposed { get; internal set; }

    internal Packet(ushort packid, PacketRegisterInfo info)
    {
        this.info = info;
        PacketID = packid;
        Data = info.CreateBuilder();
    }

    public uint GetSize() => Data.GetSize();
    public void Read(PacketStream stream) => Data.Read(stream);
    public void Write(PacketStream stream) => Data.Write(stream);

    /// <summary>Cleans the body and returns the packet to its pool; only the first call counts.</summary>
    public void QuickDispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        Data.CleanUp();
        info.PackPool.Delete(this);
    }
}
