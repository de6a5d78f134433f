using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic;
using ClientLogic.Common.Base;
using ClientLogic.NetPacket;
using ClientNet.Network;
using CsCheck;

/// <summary>The stream between client and server, without a socket.</summary>
public class FrameTests
{
    readonly byte[] buffer = new byte[NetDefine.MAX_PACKET_SIZE];

    public FrameTests() => PacketRegister.Register();

    byte[] Frame(ushort id, Action<IPacket>? fill = null, bool compress = true)
    {
        var packet = PacketPool.GetSingleton().NewPacket(id)!;
        fill?.Invoke(packet.Data);
        var length = PacketPacker.GetSingleton().Pack(buffer, packet, compress);
        packet.QuickDispose();
        return buffer[..length];
    }

    byte[] Ping(int value) => Frame(744, body => ((PDPing)body).Result = value);
    byte[] Command(int cmd) => Frame(816, body => { ((PDWorldCommand)body).Cmd = cmd; ((PDWorldCommand)body).StrArg.SetString("aaaaaaaa"); });

    /// <summary>What arrives when the stream comes in pieces of these sizes: ids with a value, or the error that ended it.</summary>
    static List<string> Receive(byte[] stream, params int[] pieces)
    {
        var parser = new PacketParseBuffer();
        var heard = new List<string>();
        for (int at = 0, piece = 0; at < stream.Length && parser.Error == 0; piece++)
        {
            var size = Math.Min(pieces.Length == 0 ? stream.Length : pieces[piece % pieces.Length], stream.Length - at);
            var taken = parser.Write(stream.AsSpan(at, size));
            if (taken == 0) return [.. heard, "full"];
            at += taken;
            while (parser.Next() is { } packet)
            {
                heard.Add($"{packet.PacketID}:{(packet.Data is PDPing ping ? ping.Result : packet.Data is PDWorldCommand c ? c.Cmd : 0)}");
                packet.QuickDispose();
            }
        }
        if (parser.Error != 0) heard.Add($"{parser.Error} {parser.ErrorID} {parser.ErrorSize}");
        return heard;
    }

    [Fact]
    public void AFrameHasAMarkerAHeadAndTheBody()
    {
        Assert.Equal("242424000400802E05000000", Convert.ToHexString(Ping(5)));
        Assert.Equal("242424000000601F", Convert.ToHexString(Frame(502)));
        // a flag that counts four bytes in a body's size is one byte on the wire
        Assert.Equal(8 + 113, Frame(543, null, false).Length);
        Assert.Equal(113, BitConverter.ToInt32(Frame(543, null, false), 4) & 0x3FFFF);
    }

    [Theory]
    [InlineData("41414142", "834142")]
    [InlineData("419041", "41819041")]
    [InlineData("41A041", "41A041")]
    [InlineData("41A0", "4181A0")]
    [InlineData("", "")]
    public void RunsAreShortened(string plain, string packed)
    {
        byte[] output = new byte[64], input = Convert.FromHexString(plain);
        Assert.Equal(packed, Convert.ToHexString(output, 0, QCompress.Compress(input, output)));
        Assert.Equal(plain, Convert.ToHexString(output, 0, QCompress.Decompress(Convert.FromHexString(packed), output)));
    }

    [Theory]
    [InlineData("8541", 3, "414141")] // never past the room
    [InlineData("85", 9, "85")]
    [InlineData("8041", 9, "")]
    public void DamagedRunsDoNoHarm(string packed, int room, string plain)
    {
        var output = new byte[room];
        Assert.Equal(plain, Convert.ToHexString(output, 0, QCompress.Decompress(Convert.FromHexString(packed), output)));
    }

    [Fact]
    public void AnyBytesSurviveTheRuns() =>
        Gen.Byte[0x7F, 0xA1].Array[0, 300].Sample(input =>
        {
            byte[] packed = new byte[600], plain = new byte[600];
            var length = QCompress.Decompress(packed.AsSpan(0, QCompress.Compress(input, packed)), plain);
            Assert.Equal(input, plain[..length]);
        });

    [Fact]
    public void PacketsArriveHoweverTheStreamIsCut()
    {
        byte[] garbage = [1, 2, 0x24, 0x24, 3], stream = [.. garbage, .. Ping(1), .. Command(2), .. garbage, .. Ping(3), .. Frame(502), .. Command(4)];
        string[] expected = ["744:1", "816:2", "744:3", "502:0", "816:4"];
        Assert.Equal(expected, Receive(stream));
        Gen.Int[1, 40].Array[1, 20].Sample(pieces => Assert.Equal(expected, Receive(stream, pieces)), threads: 1);
    }

    [Theory]
    [InlineData("242424000400804100000000", "EV_PACKET_ID_ERROR 1048 4")] // no such id
    [InlineData("242424000400E01F00000000", "EV_RECV_ERROR_PACKET 510 4")] // another packet's size
    [InlineData("24242400000000000000", "EV_PACKET_ID_ERROR 0 0")]
    [InlineData("24242400F4F4812E00000000", "EV_PACKET_ID_ERROR 744 128244")] // longer than any body
    [InlineData("242424000300802E000000", "EV_RECV_ERROR_PACKET 744 3")] // a body cut short
    [InlineData("242424000500802E0000000000", "EV_RECV_ERROR_PACKET 744 5")] // and one too long
    public void ABrokenStreamEndsWithItsReason(string stream, string expected) =>
        Assert.Equal(["744:1", expected], Receive([.. Ping(1), .. Convert.FromHexString(stream), .. Ping(2)]));

    [Fact]
    public void NoiseNeitherCrashesNorGrows()
    {
        Assert.Equal(["full"], Receive(new byte[PacketParseBuffer.MAX_BUFFER_SIZE + 1], 8192));
        var marker = Gen.Const(new byte[] { 0x24, 0x24, 0x24, 0 });
        var head = Gen.Select(Gen.OneOfConst(PacketTests.Ids), Gen.UInt[0, 0xFFFFF], Gen.Int[0, 10]).Select((id, size, shift) =>
            BitConverter.GetBytes(((uint)id << 20) + (size >> shift)));
        Gen.OneOf(marker, head, Gen.Byte.Array[0, 300]).Array[0, 30].Select(parts => parts.SelectMany(p => p).ToArray())
            .Sample(stream => Receive(stream, 100).Count < 1000, threads: 1);
    }

    [Fact]
    public void CommandsAreSentAndReadWithoutGarbage()
    {
        var parser = new PacketParseBuffer();
        var pool = PacketPool.GetSingleton();
        void Run(int times)
        {
            for (var i = 0; i < times; i++)
            {
                var shared = PDClientToWorldClientCS.GetIns();
                shared.CleanUp();
                shared.Cmd = i;
                shared.SetArg(1, i);
                shared.StrArg.SetString("a text");
                var packet = pool.NewPacket(816)!;
                ((PDClientToWorldClientCS)packet.Data).CopyFrom(shared);
                parser.Write(buffer.AsSpan(0, PacketPacker.GetSingleton().Pack(buffer, packet)));
                packet.QuickDispose();
                parser.Next()!.QuickDispose();
            }
        }
        Run(100);
        Assert.Equal(0, Garbage.Of(() => Run(1000)));
    }
}
