using System;
using System.Buffers.Binary;
using System.Text;
using BenchmarkDotNet.Attributes;
using ClientLogic;
using ClientLogic.Common.Base;
using ClientLogic.NetPacket;
using ClientNet.Network;

/// <summary>A command on its way out and in, against code written by hand for this one packet. The field lists may cost three times as much.</summary>
[MemoryDiagnoser, ShortRunJob]
public class WireBenchmarks
{
    readonly byte[] buffer = new byte[NetDefine.MAX_PACKET_SIZE], scratch = new byte[4096];
    readonly PacketParseBuffer parser = new();
    readonly long[] args = [3, 1, 250];
    readonly byte[] textBytes = new byte[200];
    readonly string text = "Slime Cave";
    Packet packet;
    long sum;

    [GlobalSetup]
    public void Setup()
    {
        PacketRegister.Register();
        packet = PacketPool.GetSingleton().NewPacket(816)!;
    }

    [Benchmark]
    public long FieldLists()
    {
        var command = (PDClientToWorldClientCS)packet.Data;
        command.CleanUp();
        command.Cmd = 16;
        for (byte i = 0; i < args.Length; i++) command.SetArg_INT64(i, args[i]);
        command.StrArg.SetString(text);
        parser.Write(buffer.AsSpan(0, PacketPacker.GetSingleton().Pack(buffer, packet)));
        var received = parser.Next()!;
        sum += ((PDClientToWorldClientCS)received.Data).GetArg_INT64(2);
        received.QuickDispose();
        return sum;
    }

    [Benchmark(Baseline = true)]
    public long ByHand()
    {
        var to = buffer.AsSpan();
        "$$$\0"u8.CopyTo(to);
        var body = to[8..];
        BinaryPrimitives.WriteInt32LittleEndian(body, 16);
        body[4] = (byte)args.Length;
        var at = 5;
        foreach (var arg in args)
        {
            BinaryPrimitives.WriteInt64LittleEndian(body[at..], arg);
            at += 8;
        }
        var length = Encoding.UTF8.GetBytes(text, body[(at + 1)..]);
        body[at] = (byte)length;
        at += length + 1;
        body[at++] = 0;
        BinaryPrimitives.WriteInt32LittleEndian(body[at..], 0);
        var packed = QCompress.Compress(body[..(at + 4)], scratch);
        scratch.AsSpan(0, packed).CopyTo(body);
        BinaryPrimitives.WriteUInt32LittleEndian(to[4..], 816u << 20 | 2u << 18 | (uint)packed);

        var from = to[..(8 + packed)];
        if (!from.StartsWith("$$$"u8)) return 0;
        var head = BinaryPrimitives.ReadUInt32LittleEndian(from[4..]);
        var plain = scratch.AsSpan(0, QCompress.Decompress(from.Slice(8, (int)(head & 0x3FFFF)), scratch));
        var cmd = BinaryPrimitives.ReadInt32LittleEndian(plain);
        at = 5;
        long last = 0;
        for (var i = 0; i < plain[4]; i++, at += 8) last = BinaryPrimitives.ReadInt64LittleEndian(plain[at..]);
        plain.Slice(at + 1, plain[at]).CopyTo(textBytes);
        at += plain[at] + 1;
        at += plain[at] + 1;
        return sum += last + BinaryPrimitives.ReadInt32LittleEndian(plain[at..]) + cmd - 16;
    }
}
