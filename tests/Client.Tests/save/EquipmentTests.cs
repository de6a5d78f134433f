using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;
using static ClientLogic.GameCommon.ITEM_BOX_TYPE;

/// <summary>What the player owns and wears, as the windows ask for it.</summary>
public sealed class EquipmentTests : IDisposable
{
    const int Sword = 1010101, BetterSword = 1010102, RareSword = 1010104, Bow = 1010301, Ring = 1020101, BetterRing = 1020103, Armour = 1030101, Material = 2000001;

    readonly SaveFixture world = new();
    static LocalSave Save => SaveFixture.Save;
    public void Dispose() => world.Dispose();

    [Fact]
    public void TheBoxesMakeTheList()
    {
        string sword = world.Put(IB_EQUIP, 0, Sword), ring = world.Put(IB_BAG, 3, Ring);
        world.Put(IB_BAG, 4, Material, 5);
        world.Put(IB_BAG, 7, Material, 2);
        for (int again = 0; again < 2; again++)
        {
            Save.Init_equiplist();
            Assert.Equal(3, Save.mEquip.list.Count);
            Assert.Equal((sword, 7, 100, 30), (Save.mEquip.wears[0], Save.GetPropByID(Material)!.Count, Save.GetWearEquipFight(0), Save.GetEquipFight(ring)));
        }

        // one stack shrinks, then the other goes
        world.Put(IB_BAG, 4, Material, 1);
        Save.Init_equiplist();
        Assert.Equal(3, Save.GetPropByID(Material)!.Count);
    }

    [Fact]
    public void PetsStayInTheirSlots()
    {
        TableTool.LocalModelManager.Instance.Equip_equip.GetBeanDic()[77] = new() { Id = 77, Position = 8, PropType = 3 };
        string first = world.Put(IB_EQUIP, 8, 77), second = world.Put(IB_EQUIP, 11, 77);
        Save.Init_equiplist();
        Assert.Equal((first, second), (Save.mEquip.wears[8], Save.mEquip.wears[11]));
        Assert.True(Save.Equip_GetCanWearIndex(new() { EquipID = 77 }, out int free));
        Assert.Equal(9, free);
    }

    // worn sword and ring; what lies in the bag: is it better, may it be worn somewhere empty, does it feed the slot?
    [Theory]
    [InlineData(BetterSword, true, false, false)]
    [InlineData(Sword, false, false, true)]
    [InlineData(Bow, false, false, false)]
    [InlineData(Ring, false, false, true)]
    [InlineData(BetterRing, true, false, false)]
    [InlineData(Armour, false, true, false)]
    [InlineData(Material, false, false, false)]
    public void TheBagIsComparedWithWhatIsWorn(int id, bool better, bool empty, bool feeds)
    {
        string sword = world.Put(IB_EQUIP, 0, Sword), ring = world.Put(IB_EQUIP, 1, Ring), spare = world.Put(IB_BAG, 0, id);
        Save.Init_equiplist();
        Assert.Equal((better, empty), (Save.CanWearBetterEquip(), Save.Equip_GetCanWearCount() == 1));
        Assert.Equal(better, Save.IsBetterThanWorn(LocalSave.GetNewEquipByID(id, 1)!));      // also while it is only offered
        var one = Save.GetEquipByUniqueID(spare)!;
        Assert.Equal(feeds, new[] { sword, ring }.Select(Save.GetEquipByUniqueID).Any(worn => worn!.Position == one.Position && Save.mEquip.IsAtuoChoose(one, worn)));
        Assert.Equal(feeds ? 1 : 0, Save.Equip_can_combine_count() - (Save.mEquip.GetSuitNeedExp(0) == 0 ? 8 : 0));
    }

    // a fine quiver and a common one that is quick; an epic charm and a rare one against bosses
    [Theory]
    [InlineData(1, 1020102, 1020201)]
    [InlineData(4, 1050404, 1050203)]
    public void LowerQualityIsNoAdvice(int slot, int wornId, int spareId)
    {
        string worn = world.Put(IB_EQUIP, slot, wornId, sockets: 1), spare = world.Put(IB_BAG, 0, spareId, sockets: 1);
        Save.Init_equiplist();
        Assert.True(Save.GetEquipFight(spare) > Save.GetEquipFight(worn));
        Assert.Equal((worn, false), (Save.mEquip.wears[slot], Save.CanWearBetterEquip()));
    }

    [Fact]
    public void ADrawnLineCountsWithThePiecesOwn()
    {
        static List<EquipLine> Boots(params float[] speeds) => [.. speeds.Select(speed => new EquipLine("MoveSpeed%", "", speed))];
        var boots = Boots(11, 3);
        Assert.Equal((1, -1, 0), (boots[1].Compare(boots, Boots(11, 2)), boots[0].Compare(boots, Boots(16)), boots[0].Compare(boots, [])));
    }

    [Fact]
    public void WearingShowsAtOnceAndTheBagDecides()
    {
        string old = world.Put(IB_EQUIP, 0, Sword), rare = world.Put(IB_BAG, 0, RareSword);
        Save.Init_equiplist();
        Save.EquipWear(Save.GetEquipByUniqueID(rare)!, 0);
        Assert.Equal((rare, -1), (Save.mEquip.wears[0], Save.GetEquipByUniqueID(old)!.WearIndex));

        for (int i = 0; i < 300; i++) world.Put(IB_BAG, i, Ring);
        Save.EquipUnwear(rare); // the bag is full
        Assert.Equal(rare, Save.mEquip.wears[0]);
    }

    /// <summary>Some of what a piece gives shows on no page of the camp.</summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, .05)]
    public void SomeStrengthsWakeOnlyInFights(bool shown, double boss)
    {
        world.Put(IB_EQUIP, 0, Sword);
        Save.Init_equiplist();
        LocalModelManager.Instance.Equip_equip.GetBeanById(Sword)!.Attributes2 = ["HitToBoss% + 5"];
        var sheet = new SelfAttributeData();
        sheet.Init(shown);
        Assert.Equal(boss, (double)sheet.attribute.HitToBossPercent.Value, 3);
    }
}
