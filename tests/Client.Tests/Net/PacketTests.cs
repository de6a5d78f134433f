using System;
using System.Linq;
using ClientLogic;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;
using ClientNet.Network;
using CsCheck;
using Record = ClientNet.Common.Collection.Record;

/// <summary>Every body that can travel, as both ends build it.</summary>
public class PacketTests
{
    // The login sends a hash over these sizes; a server refuses a client that differs in one.
    const string FreshSizes = """
        502 0, 503 16, 504 186, 505 186, 506 132, 507 0, 508 1, 509 101, 510 134, 511 8, 512 12, 513 8, 514 4, 515 0, 516 0, 517 0,
        518 8, 519 0, 520 40, 521 4, 522 0, 525 534, 527 20, 535 115, 537 6040, 539 1166, 542 111, 543 116, 545 12, 546 16, 547 16,
        548 111, 556 3, 611 8, 612 8, 616 11, 670 2192, 671 3, 672 3, 712 5, 713 6, 730 1693, 744 4, 745 4, 751 8, 761 0, 762 10,
        763 22, 764 9, 765 9, 766 36, 767 2, 774 0, 775 0, 776 0, 783 4, 784 8, 792 77, 793 10, 795 16, 809 3, 810 10, 816 11, 817 11,
        868 5, 869 6, 876 47, 877 1, 878 11, 879 11, 880 10, 881 2015, 882 5, 883 5, 884 1, 885 8
        """;

    public static readonly ushort[] Ids = Registered();

    static ushort[] Registered()
    {
        PacketRegister.Register();
        return Enumerable.Range(0, NetDefine.MAX_PACKET_ID).Select(id => (ushort)id).Where(PacketPool.GetSingleton().IsRegister).ToArray();
    }

    static IPacket New(ushort id) => PacketPool.GetSingleton().GetRegisterInfo(id)!.CreateBuilder();

    static byte[] Written(ICustomArray body)
    {
        var buffer = new byte[NetDefine.MAX_PACKET_SIZE * 2];
        var stream = new PacketStream();
        stream.Init(buffer, buffer.Length);
        body.Write(stream);
        Assert.False(stream.IsCut);
        return buffer[..stream.GetWriteSize()];
    }

    static int Read(ICustomArray body, byte[] bytes)
    {
        var stream = new PacketStream();
        stream.Init(bytes, bytes.Length);
        body.Read(stream);
        return stream.IsSuccess() ? stream.GetReadSize() : -1;
    }

    [Fact]
    public void FreshBodiesHaveTheAgreedSizes() =>
        Assert.Equal(FreshSizes.Split([',', '\n'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries),
            Ids.Select(id => $"{id} {New(id).GetSize()}"));

    [Theory]
    [InlineData("DItem 103, SmithProcessData 29, PlayerDBShopBox 3, DMailInfo 197, PlayerDBVipBox 77, ItemLocker 7, DSuitBox 51, DPlayerDieInfo 28")]
    [InlineData("PlayerDBSkillSlot 346, DHorseBox 14, DFashionBox 10, ClientFashionInfoList 10, DBSpiritHeartBox 2245, GotoInfo 18, PlayerDBSignData 22")]
    [InlineData("CarnivalInfo 20, RetrieveInfo 33, DCarnivalBox 22, DFestivalBox 154, FestivalRaffle 15, DGodMusic 304, DPlayerLotteryBox 21")]
    [InlineData("DGuild 201, GUILD_MEMBER 157, GUILD_APPLICANT 12, GUILD_BUILD_DATA 6, PendRedPacketInfo 19, RedPacketInfo 47, RedPacketMemberInfo 12, DSubject 6")]
    [InlineData("DPlayerQuestBox 771, DBQuest 21, DBQuestTimes 6, QuestUpdateInfo 24, DailyQuest 11, EachDailyQuest 6, CommonGoal 35, DDailyGoalBox 5")]
    [InlineData("TeamData 23, MemberRealInfo 37, RecruitInfo 174, WisperPiece 24, InputRankValue 43, PlayerDetail 14, PlayerShortDetailInfo 1")]
    [InlineData("PDChat 244, PDNewMonster 139, PDMonsterModelInfo 27, PDNewSpecialObj 166, PDNewDisplayBox 24, PDGetCharInfoResult 113, ClientSkillSlotList 66")]
    public void RecordsHaveTheAgreedSizes(string expected) =>
        Assert.Equal(expected, string.Join(", ", expected.Split(", ").Select(e => e.Split(' ')[0])
            .Select(name => $"{name} {((Record)Activator.CreateInstance(Records.Single(t => t.Name == name))!).GetPacketSize()}")));

    static readonly Type[] Records = typeof(Record).Assembly.GetTypes()
        .Where(t => t.IsSubclassOf(typeof(Record)) && !t.IsAbstract && !t.ContainsGenericParameters).ToArray();

    /// <summary>Whatever a record or body can hold arrives, is copied, and leaves a cleaned one as it was before.</summary>
    [Fact]
    public void EveryRecordSurvivesTheWire() =>
        Gen.Select(Gen.OneOfConst(Records), Gen.Byte.Array[4000], Gen.Int[0, 9]).Sample((type, noise, small) =>
        {
            // counts are bytes in the noise: with many small ones the lists fill
            for (var i = 0; i < noise.Length; i++) if (noise[i] % 10 < small) noise[i] %= 4;
            Record New() => (Record)Activator.CreateInstance(type)!;
            Record sent = New(), received = New(), copy = New();
            Read(sent, noise);
            var bytes = Written(sent);
            Assert.Equal(bytes.Length, Read(received, bytes));
            Assert.Equal(bytes, Written(received));
            copy.CopyFrom(received);
            if (received is PlayerShortDetailInfo or PDPlayerShortDetail) return; // a copy flags its own changes
            Assert.Equal(bytes, Written(copy));

            if (received is PDAccountLogin or PDSwapItem or PDGMCmd) return; // they keep fields on purpose
            received.CleanUp();
            var clean = New();
            clean.CleanUp();
            Assert.Equal(Written(clean), Written(received));
        }, iter: 500);

    [Fact]
    public void BodiesHaveTheirDocumentedBytes()
    {
        var command = new PDClientToWorldClientCS();
        command.SetArg(2, 5);
        command.StrArg.SetString("né");
        Assert.Equal("FF00000003FFFFFFFFFFFFFFFFFFFFFFFFFFFFFFFF0500000000000000036EC3A90000000000", Convert.ToHexString(Written(command)));

        Assert.Equal("00000000FFFFFFFFFF000000", Convert.ToHexString(Written(new PDDeleteItemResult())));
        Assert.Equal("0700000002000000", Convert.ToHexString(Written(new PDSwapItem { Source = new(ITEM_BOX_TYPE.IB_BAG, 7) }))[..16]);

        var item = new DItem { ItemGUID = 1, ItemID = 1010101, StackCount = 1 };
        var bag = new PDGetBagResult();
        bag.Bag.Add(item, 3);
        var bytes = Written(bag);
        Assert.Equal((6140, (byte)1, (byte)8), (bytes.Length, bytes[0], bytes[2]));
        Assert.Equal(6143u, bag.GetSize());
    }

    [Fact]
    public void OnlyFlaggedFieldsOfADeltaTravel()
    {
        PDPlayerModelInfo sent = new() { CharGUID = 7, Level = 3 }, known = new() { Exp = 9 };
        sent.CreateUpdateFlag();
        Assert.Equal("09070000000000000003000000", Convert.ToHexString(Written(sent)));
        known.CopyChanged(sent);
        Assert.Equal((7L, 3, 9), (known.CharGUID, known.Level, known.Exp));
    }
}
