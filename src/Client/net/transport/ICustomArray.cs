using ClientNet.Network;

namespace ClientNet.Common.Collection
{
    /// <summary>A record or container that resets, copies, measures and serialises itself.</summary>
    public interface ICustomArray
    {
        void CleanUp();
        void CopyFrom(ICustomArray src);
        uint GetPacketSize();
        void Read(PacketStream stream);
        void Write(PacketStream stream);
    }
}

namespace ClientNet.Network
{
    /// <summary>The body of a packet.</summary>
    public interface IPacket
    {
        void CleanUp();
        void Read(PacketStream stream);
        void Write(PacketStream stream);
        uint GetSize();
    }
}
