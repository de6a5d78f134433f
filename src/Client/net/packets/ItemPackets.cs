using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientNet.Common.Collection;

namespace ClientLogic.NetPacket;

public sealed class PDGetBagResult : PacketBody
{
    public readonly DItemBox Bag = new(300);
    protected override void Fields(ref FieldList f) => f.Part(Bag);
}

public sealed class PDGetProduceResult : PacketBody
{
    public readonly DItemBox ProduceBox = new(100);
    protected override void Fields(ref FieldList f) => f.Part(ProduceBox);
}

public sealed class PDGetEquipBoxResult : PacketBody
{
    public readonly PlayerEquipBoxAll EquipBox = new();
    protected override void Fields(ref FieldList f) => f.Part(EquipBox);
}

public sealed class PDGetVipBoxResult : PacketBody
{
    public readonly PlayerDBVipBox VipBox = new();
    protected override void Fields(ref FieldList f) => f.Part(VipBox);
}

public sealed class PDShopItemBox : PacketBody
{
    public readonly PlayerDBShopBox Box = new();
    protected override void Fields(ref FieldList f) => f.Part(Box);
}

public sealed class PDShopItem : PacketBody
{
    public readonly ShopItemInfo ItemInfo = new();
    protected override void Fields(ref FieldList f) => f.Part(ItemInfo);
}

public sealed class PDRandShop : PacketBody
{
    public readonly RandShopInfo ShopInfo = new();
    protected override void Fields(ref FieldList f) => f.Part(ShopInfo);
}

public sealed class PDSmithListBox : PacketBody
{
    public readonly DBSmithFormulaData SmithFormulaData = new();
    public int UpdateTime;

    protected override void Fields(ref FieldList f)
    {
        f.Part(SmithFormulaData); f.Num(ref UpdateTime);
    }
}

public sealed class PDMonthCard : PacketBody
{
    public byte MonthCardType;
    public readonly MonthCardInfo CardInfo = new();

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref MonthCardType); f.Part(CardInfo);
    }
}

public sealed class PDChargedFlag : PacketBody
{
    public readonly CustomBitArray ChargedFlag = new(128);
    protected override void Fields(ref FieldList f) => f.Part(ChargedFlag);
}

/// <summary>An item was put into a slot.</summary>
public sealed class PDAddItem : PacketBody
{
    public int Error;
    public BOX_POS BoxPos;
    public readonly DItem Item = new();

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Error); f.Pos(ref BoxPos); f.Part(Item);
    }
}

/// <summary>The item of a slot changed.</summary>
public sealed class PDUpdateItem : PacketBody
{
    public int Error;
    public bool IsNewAdd;
    public BOX_POS BoxPos;
    public readonly DItem Item = new();

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Error); f.Flag(ref IsNewAdd, 1); f.Pos(ref BoxPos); f.Part(Item);
    }
}

public class PDUpdateItemCS : PacketBody
{
    public BOX_POS BoxPos;
    public readonly DItem Item = new();

    protected override void Fields(ref FieldList f)
    {
        f.Pos(ref BoxPos); f.Part(Item);
    }
}

public sealed class PDMergeItemResult : PDUpdateItemCS;

public sealed class PDDeleteItemResult : PacketBody
{
    public int Error;
    public BOX_POS BoxPos;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Error); f.Pos(ref BoxPos);
    }
}

/// <summary>Two slots change their contents. The sender sets both before every use.</summary>
public class PDSwapItem() : PacketBody(false)
{
    public BOX_POS Source, Target;

    public override void CleanUp() { }

    protected override void Fields(ref FieldList f)
    {
        f.Pos(ref Source); f.Pos(ref Target);
    }
}

public sealed class PDSwapItemResult : PDSwapItem;

public enum REWARD_DATA_TYPE : byte { RDT_ITEM, RDT_CURRENCY, RDT_ADD_HP, RDT_EXP, RDT_END }

public sealed class ItemRewardNotice : Record
{
    public uint ItemID;
    public int ItemNum;
    public byte DataType;
    public long Param;

    public override bool IsValid() => DataType < (byte)REWARD_DATA_TYPE.RDT_END;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref ItemID); f.Id(ref ItemNum); f.Id(ref DataType); f.Id(ref Param);
    }
}

/// <summary>Rewards just received, in parts: state 0 begins anew, 1 adds, 2 adds and shows.</summary>
public sealed class PDItemRewardNoticeResult : PacketBody
{
    public byte NoticeType, NoticeState;
    public readonly CustomArray<ItemRewardNotice> ItemList = new(10);
    /// <summary>Where the client gathers the parts.</summary>
    public readonly List<ItemRewardNotice> ClientItemList = new();

    public ItemRewardNotice? FindClientItemList(ItemRewardNotice find_cond) =>
        ClientItemList.Find(i => i.DataType == find_cond.DataType && i.ItemID == find_cond.ItemID);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref NoticeType); f.Id(ref NoticeState); f.Part(ItemList);
    }
}

public sealed class PDGetOtherBoxResult : PacketBody
{
    public readonly DPlayerOtherBox OtherBox = new();
    protected override void Fields(ref FieldList f) => f.Part(OtherBox);
}

public sealed class PDRetrieveUpdate : PacketBody
{
    public readonly RetrieveInfo Info = new();
    protected override void Fields(ref FieldList f) => f.Part(Info);
}

public class PDSignResult : PacketBody
{
    public readonly PlayerDBSignData Data = new();
    protected override void Fields(ref FieldList f) => f.Part(Data);
}

public sealed class PDSignUpdate : PDSignResult;

public sealed class PDGetFestivalBoxResult : PacketBody
{
    public readonly DFestivalBox FestivalBox = new();
    protected override void Fields(ref FieldList f) => f.Part(FestivalBox);
}

public sealed class PDHotSpotUpdate : PacketBody
{
    public readonly FestivalHotSpot HotSpot = new();
    protected override void Fields(ref FieldList f) => f.Part(HotSpot);
}

public sealed class PDQuerySign : PDCommonCmd;
public sealed class PDUnlockSign : PDCommonCmd;
public sealed class PDSevenSign : PDCommonCmd;
public sealed class PDGetOtherBox : PDCommonCmd;
public sealed class PDGetFestivalBox : PDCommonCmd;

public sealed class PDSign : PacketBody
{
    public byte Day;
    protected override void Fields(ref FieldList f) => f.Id(ref Day);
}

public sealed class PDChargeFlag : PacketBody
{
    public readonly CustomBitArray ChargeFlag = new((int)CHARGE_FLAG.CHARGE_FLAG_NUM);
    protected override void Fields(ref FieldList f) => f.Part(ChargeFlag);
}

public class PDMapStarLevelResult : PacketBody
{
    public ushort MapID;
    public byte Level;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref MapID); f.Num(ref Level);
    }
}

public sealed class PDMapStarLevel : PDMapStarLevelResult;

public class PDStarReward : PacketBody
{
    public byte RankType, SectionType, RewardIndex;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref RankType); f.Id(ref SectionType); f.Id(ref RewardIndex);
    }
}

public sealed class PDStarRewardResult : PDStarReward;

public sealed class ClientHorseInfo : Record
{
    public int HorseID;
    protected override void Fields(ref FieldList f) => f.Id(ref HorseID);
}

public sealed class ClientHorseInfoList : Record
{
    public readonly CArrayEx<ClientHorseInfo> HorseList = new(5);
    public readonly ClientHorseInfo HorseFoot = new(), HorseHalo = new();

    protected override void Fields(ref FieldList f)
    {
        f.Part(HorseList); f.Part(HorseFoot); f.Part(HorseHalo);
    }
}

public sealed class ClientSkillSlotInfo : Record
{
    public uint RealSkillID;
    public ushort RuneLevel;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref RealSkillID); f.Num(ref RuneLevel, (ushort)1);
    }
}

public sealed class ClientSkillSlotList : Record
{
    public readonly CArrayEx<ClientSkillSlotInfo> SkillSlotList = new(11);
    protected override void Fields(ref FieldList f) => f.Part(SkillSlotList);
}
