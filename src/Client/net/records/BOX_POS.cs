using ClientNet.Common;

namespace ClientLogic.GameCommon;

public enum ITEM_BOX_TYPE : byte { IB_NONE, IB_EQUIP, IB_BAG, IB_PRODUCE, IB_NUM }

/// <summary>A slot in one of the player's item boxes.</summary>
public record struct BOX_POS(byte BoxType, uint BoxIndex)
{
    public BOX_POS(ITEM_BOX_TYPE type, uint idx) : this((byte)type, idx) { }

    public readonly bool IsValid() =>
        BoxType is >= (byte)ITEM_BOX_TYPE.IB_EQUIP and < (byte)ITEM_BOX_TYPE.IB_NUM && ValueHelper.IS_VALID(BoxIndex);
}
