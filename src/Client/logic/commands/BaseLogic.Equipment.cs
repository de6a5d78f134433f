using System;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common;
using static ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;
using Answer = ClientLogic.NetPacket.PDWorldClientToClientSC.CMD_DEFINE;

namespace ClientLogic.Logic;

// Items and equipment.
public sealed partial class BaseLogic
{
    readonly Throttle slotLevels = new(0.5f, () =>
    {
        Mvc.Send(Update_Equip_Level_Info);
        LocalSave.Instance.RedChangeAction();
        Mvc.Send(MainUI_EquipRedCountUpdate);
    });
    readonly Throttle slotStars = new(1, TellStars);
    int UpStarCount, levelUpCount;

    public void Item_UpdateItemNewFlag(int box_type, int box_idx) => Command(CMD_UPDATE_EQUIP_NEW_FLAG, box_type, box_idx);
    public void Item_GetOfflineReward(int baby_total_level, int baby_level_gold) => Command(CMD_GET_OFFLINE_REWARD, baby_total_level, baby_level_gold);
    public void Item_UseItem(ulong item_guid, int item_num, int select_index) =>
        Command(CMD_USE_ITEM_BOX_DROP_ID, (long)item_guid, item_num, select_index);
    public void Item_ItemCompound(int main_item_id) => Command(CMD_ITEM_COMPOUND, main_item_id);
    public void Item_ItemSlotInset(int src_item_type, int src_item_idx, int item_slot, int bag_type, int bag_idx) =>
        Command(CMD_ITEM_SLOT_INSET, src_item_type, src_item_idx, item_slot, bag_type, bag_idx);
    public void Item_ItemSlotUnInset(int src_item_type, int src_item_idx, int item_slot) =>
        Command(CMD_ITEM_SLOT_UNINSET, src_item_type, src_item_idx, item_slot);
    public void Item_EquipSlotReset(int box_type, int box_index) => Command(CMD_EQUIP_SLOT_RESET_SLOT, box_type, box_index);
    public void Item_EquipAttrEnchantment(int box_type, int box_index, int attr_index) =>
        Command(CMD_EQUIP_ATTR_ENCHANTMENT, box_type, box_index, attr_index);
    public void Item_EquipDecompose(int box_type, int box_index) => Command(CMD_EQUIP_DECOMPOSE, box_type, box_index);
    public void Item_EquipStarUp(int box_type, int box_index) => Command(CMD_EQUIP_STAR_UP, box_type, box_index);
    /// <param name="spares">The places in the bag of what it eats, four at most.</param>
    public void Item_EquipStageUp(int box_type, int box_index, params int[] spares) =>
        Command(CMD_EQUIP_STAGE_UP, [box_type, box_index, .. Array.ConvertAll(spares, place => (long)place)]);

    /// <summary>The count lets the server tell a repeated request from a second one.</summary>
    public void EquipSlot_EquipSlotUpStar(int equip_slot, int bag_type, int bag_slot)
    {
        LocalSave.Instance.EquipCanClickUp = false;
        Command(CMD_EQUIP_SLOT_UP_STAR, equip_slot, bag_type, bag_slot, UpStarCount++);
    }

    public void EquipSlot_EquipSlotUpLevel(int equip_slot, int bag_type, int bag_slot)
    {
        LocalSave.Instance.EquipCanClickUp = false;
        Command(CMD_EQUIP_SLOT_UP_LEVELUP, equip_slot, bag_type, bag_slot, levelUpCount++);
    }

    void RegisterEquipmentReplies()
    {
        Reply(Answer.CMD_UPDATE_EQUIP_BOX_STAR, b => { EquipBox.SetStar(b.GetArg(0), b.GetArg(1)); Mvc.Send(Update_Equip_Star_Info); });
        Reply(Answer.CMD_UPDATE_EQUIP_BOX_EXP, b => EquipBox.SetExp(b.GetArg(0), b.GetArg(1)));
        Reply(Answer.CMD_UPDATE_EQUIP_BOX_STAGE, b => EquipBox.SetStage(b.GetArg(0), b.GetArg(1)));
        Reply(Answer.CMD_UPDATE_EQUIP_BOX_LEVEL, b => { EquipBox.SetLevel(b.GetArg(0), b.GetArg(1)); Mvc.Send(Update_Equip_Level_Info); });
        Reply(Answer.CMD_EQUIP_SLOT_UP_LEVELUP, b => { EquipBox.SetLevel(b.GetArg(0), b.GetArg(1)); slotLevels.Ask(); });
        Reply(Answer.CMD_EQUIP_SLOT_UP_STAR, OnSlotStar);
        Reply(Answer.CMD_UPDATE_EQUIP_NEW_FLAG, b => Change(b, item => item.IsNew = false));
        Reply(Answer.CMD_EQUIP_SLOT_RESET_SLOT, b => Change(b, item => item.ItemSlots.OpenSlotNum = b.GetArg(2)));
        Reply(Answer.CMD_EQUIP_STAR_UP, b => Change(b, item => (item.Exp, item.Star) = (b.GetArg(2), b.GetArg(3))));
        Reply(Answer.CMD_EQUIP_ATTR_ENCHANTMENT, b => Change(b, item =>
        {
            item.CommonProp.EnchantmentIndex = b.GetArg_BYTE(2);
            item.CommonProp.ValList[b.GetArg(2)] = b.GetArg(3);
        }));
        Reply(Answer.CMD_ITEM_COMPOUND, _ => { LocalSave.Instance.Init_equiplist(); Gems?.Comback?.Invoke(); });
        Reply(Answer.CMD_ITEM_SLOT_INSET, b => SetGem(b, (uint)b.GetArg(5)));
        Reply(Answer.CMD_ITEM_SLOT_UNINSET, b => SetGem(b, ValueHelper.INVALID_ID<uint>()));
    }

    static GemUIModuleProxy.Transfer? Gems => Mvc.Told<GemUIModuleProxy.Transfer>();

    void Change(PDWorldClientToClientSC input, Action<DItem> change)
    {
        if (Items.GetItem(input.GetArg(0), (uint)input.GetArg(1)) is { } item) change(item);
    }

    void SetGem(PDWorldClientToClientSC input, uint gem)
    {
        Change(input, item => item.ItemSlots.ItemIDList[input.GetArg(2)] = gem);
        LocalSave.Instance.Init_equiplist();
        Gems?.Callback?.Invoke();
        LocalSave.Instance.RedChangeAction();
    }

    // Several pieces are fed at once: the last answer shows the result, and a second after the first one if it never comes.
    void OnSlotStar(PDWorldClientToClientSC input)
    {
        EquipBox.SetExp(input.GetArg(0), input.GetArg(1));
        EquipBox.SetStar(input.GetArg(0), input.GetArg(2));
        if (++LocalSave.Instance.equipcostidx < LocalSave.Instance.equipcostnum) slotStars.Ask();
        else
        {
            slotStars.Forget();
            TellStars();
        }
    }

    static void TellStars()
    {
        Mvc.Send(Update_Equip_Star_Info);
        Mvc.Send(Equip_StarUp_CallBack);
        Mvc.Send(MainUI_EquipRedCountUpdate);
        LocalSave.Instance.RedChangeAction();
    }
}
