using System;
using System.Linq;
using ClientLogic.Common.Base;
using ClientNet.Common.Base;
using ClientNet.Common.Collection;
using ClientNet.Network;

/// <summary>What the connection is made of, a table each.</summary>
public class TransportTests
{
    [Fact]
    public void BytesQueueUpInBuffers()
    {
        var queue = new SocketBufferQueue(NET_IO_TYPE.IO_SEND, 3, 1);
        byte[] sent = Enumerable.Range(0, 20000).Select(i => (byte)(i * 7)).ToArray(), got = new byte[20000];
        Assert.True(queue.Write(sent));
        Assert.Equal((3, 2, 20000), (queue.GetBufNum(), queue.GetWrittenListIdx(), queue.GetTotalLen()));

        Assert.Equal(9000, queue.Read(got.AsSpan(0, 9000)));
        Assert.Equal((2, 0, 1, 11000), (queue.GetBufNum(), queue.GetReadedListIdx(), queue.GetWrittenListIdx(), queue.GetUnReadSize()));
        Assert.Equal(11000, queue.Read(got.AsSpan(9000)));
        Assert.Equal(sent, got);
        Assert.Equal((1, 0, 0), (queue.GetBufNum(), queue.GetWrittenListIdx(), queue.GetTotalLen()));

        // only a write that begins past the last buffer is refused
        Assert.True(queue.Write(new byte[3 * 8192 + 1]));
        Assert.False(queue.Write([1]));
        Assert.Equal(3 * 8192 + 1, queue.GetUnReadSize());
        int read = 0;
        while (queue.ReadBuffer() is { } buffer)
        {
            int length = buffer.GetUnReadSize();
            buffer.OnRead(length);
            queue.OnRead(length);
            read += length;
        }
        Assert.Equal(3 * 8192 + 1, read);
        queue.CleanUp(true);
        Assert.Equal(0, queue.GetBufNum());
    }

    [Fact]
    public void AListLendsItsEnumerators()
    {
        using var errors = new Errors();
        var list = new ListEx<int>();
        for (int i = 0; i < 11; i++) list.Add(i);
        Assert.Equal(20, list.GetAllItems().Length);
        Assert.Equal((10, 1, -1), (list.RemoveAllFrom(1), list.Count, list.RemoveAllFrom(1)));
        Assert.True(list.Insert(100, 5) && list.Insert(0, 9) && !list.Insert(-1, 0));
        Assert.Equal([9, 0, 5], list);
        Assert.Same(list.ToArray(), list.ToArray());
        Assert.Equal((2, 2, 5), (list.IndexOf(5), list.LastIndexOf(5), list.RemoveEnd()));
        Assert.Throws<InvalidOperationException>(() => list[2]);
        var open = Enumerable.Range(0, 5).Select(_ => list.GetEnumerator()).ToArray();
        Assert.Throws<InvalidOperationException>(() => list.GetEnumerator());
        Assert.Single(errors.Take());
        open[3].Dispose();
        Assert.Same(open[3], list.GetEnumerator());
    }

    [Fact]
    public void SparesAreLimited()
    {
        var pool = new ClientObjectPool<object>(2, false, 1);
        object a = new(), b = new();
        foreach (var one in new[] { a, b, new object() }) pool.Delete(one);
        Assert.Equal(2, pool.GetSize());
        pool.HeartBeat(uint.MaxValue);
        Assert.Equal((a, 0), (pool.New(), pool.GetSize()));
    }

    [Fact]
    public void PacketsAreCounted()
    {
        var info = PacketPool.GetSingleton().GetPacketCountInfo();
        var packet = PacketPool.GetSingleton().NewPacket(PacketTests.Ids[0])!;
        var item = info.GetItem(packet.PacketID);
        item.Disconnect();
        for (int i = 0; i < 3; i++) PacketPool.GetSingleton().OnSendPacket(packet, 10);
        Assert.Equal((30L, 0L), (item.SendSize, item.RecvSize));
        Assert.StartsWith($"PackID:{packet.PacketID} SendTimes:", item.ToString());
        item.Disconnect();
        Assert.Equal((0L, 30L, ""), (item.SendSize, item.LastSendSize, item.ToString()));
        packet.QuickDispose();
    }

    [Fact]
    public void PlainValues()
    {
        Assert.Equal((4294967295L, "p"), (new AutoVarEx(-1, "p").Var.AVLong, new AutoVarEx(-1, "p").Ptr));
        Assert.Equal("(1.5,2) (1,0,2) (1,2,3,4)", $"{new Float2(1.5f, 2)} {new ClientLogic.Common.Base.Float3(1, 0, 2)} {new Float4(1, 2, 3, 4)}");
        Assert.Equal((false, 0f), (new ClientLogic.Common.Base.Float3(1, 0, 2).IsValid(), new ClientLogic.Common.Base.Float3(1, 0, 2)[3]));
    }
}
