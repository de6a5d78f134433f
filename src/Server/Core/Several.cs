using System.Collections.Generic;
using ClientNet.Common.Collection;
using ClientNet.Network;

namespace Server;

/// <summary>Records without a fixed limit, for what only the server keeps.</summary>
sealed class Several<T> : List<T>, ICustomArray where T : class, ICustomArray, new()
{
    public void CleanUp() => Clear();

    public void CopyFrom(ICustomArray src)
    {
        Clear();
        foreach (var record in (Several<T>)src)
        {
            var copy = new T();
            copy.CopyFrom(record);
            Add(copy);
        }
    }

    public uint GetPacketSize()
    {
        uint size = 4;
        foreach (var record in this) size += record.GetPacketSize();
        return size;
    }

    public void Read(PacketStream stream)
    {
        Clear();
        for (int left = stream.ReadInt(); left > 0 && stream.IsSuccess(); left--)
        {
            var record = new T();
            record.Read(stream);
            Add(record);
        }
    }

    public void Write(PacketStream stream)
    {
        stream.Write(Count);
        foreach (var record in this) record.Write(stream);
    }
}
