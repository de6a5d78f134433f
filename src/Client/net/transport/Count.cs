using System;
using ClientNet.Network;

namespace ClientNet.Common.Collection;

/// <summary>The count in front of a container's elements: one, two or four bytes wide.</summary>
static class Count
{
    public static int Width(Type type) => type == typeof(byte) ? 1 : type == typeof(ushort) ? 2 : 4;

    public static void Write(PacketStream stream, int width, int count)
    {
        if (width == 1) stream.Write((byte)count);
        else if (width == 2) stream.Write((ushort)count);
        else stream.Write(count);
    }

    /// <summary>Reads a count. One that the container cannot hold empties it and leaves what follows unread,
    /// so that the whole packet is refused by its length.</summary>
    public static int Read(PacketStream stream, int width, int capacity)
    {
        byte one = 0;
        ushort two = 0;
        var count = 0;
        if (width == 1) { stream.Read(ref one); count = one; }
        else if (width == 2) { stream.Read(ref two); count = two; }
        else stream.Read(ref count);
        return count < 1 || count > capacity ? 0 : count;
    }
}
