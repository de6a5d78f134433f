using System;
using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using static ClientLogic.NetPacket.GAME_PACKET_LIST;
using static ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;

namespace ClientLogic.Logic;

/// <summary>The player's item boxes as the server keeps them, and other players' data. Nothing moves here before the server says so.</summary>
public sealed class ItemLogic : ClientLogicBase
{
    const ulong AnyItem = ulong.MaxValue;

    readonly DItemBox m_BagBox = new(300), m_ProduceBox = new(100);
    readonly PlayerEquipBoxAll m_EquipBox = new();
    readonly DItemBox?[] m_AllBoxList;
    readonly PlayerDBShopBox m_ShopItemBox = new();
    readonly PDItemRewardNoticeResult m_NoticeItem = new();
    readonly List<KeyValuePair<uint, DItem>> HelpFoundList = new();
    readonly DItem HelperOldDitem = new();
    readonly Throttle redDots = new(1, () => LocalSave.Instance.RedChangeAction());

    /// <summary>The last one the server sent.</summary>
    public readonly PDOtherPlayerInfoResult OtherPlayer = new();

    public static int GetLogicType() => 2;

    public ItemLogic(LogicClient client) : base(client) => m_AllBoxList = [null, m_EquipBox.EquipBoxInfo, m_BagBox, m_ProduceBox];

    public override void RegisterPacketEventList()
    {
        On<PDAddItem>(PE_ITEM_ADD_SC, OnAddItem);
        On<PDUpdateItem>(PE_ITEM_UPDATE_SC, OnItemUpdate);
        On<PDDeleteItemResult>(PE_ITEM_DELETE_RESULT_SC, ItemDelete_OnResult);
        On<PDSwapItemResult>(PE_ITEM_SWAP_RESULT_SC, ItemSwap_OnResult);
        On<PDMergeItemResult>(PE_ITEM_MERGE_RESULT_SC, ItemMerge_OnResult);
        On<PDGetBagResult>(PE_GET_BAG_RESULT_SC, b => TakeBox(() => m_BagBox.CopyFrom(b.Bag), ITEM_BOX_TYPE.IB_BAG));
        On<PDGetEquipBoxResult>(PE_GET_EQUIP_BOX_RESULT_SC, b => TakeBox(() => m_EquipBox.CopyFrom(b.EquipBox), ITEM_BOX_TYPE.IB_EQUIP));
        On<PDGetProduceResult>(PE_GET_PRODUCE_RESULT_SC, b => TakeBox(() => m_ProduceBox.CopyFrom(b.ProduceBox), ITEM_BOX_TYPE.IB_PRODUCE));
        On<PDItemRewardNoticeResult>(PE_ITEM_REWARD_NOTICE_RESULT_SC, OnRewardItemMessage_OnResult);
        On<PDShopItemBox>(PE_SHOP_ITEM_BOX_SC, OnShopItemBox);
        On<PDRandShop>(PE_RAND_SHOP_SC, OnRandShop_OnResult);
        On<PDShopItem>(PE_SHOP_ITEM_SC, OnShopItem);
        On<PDSmithListBox>(PE_GET_SMITH_FORMULA_SC, OnPlans);
        On<PDOtherPlayerInfoResult>(PE_GET_OTHER_PLAYER_INFO_RESULT_SC, OnOtherPlayerInfo_OnResult);
    }

    /// <summary>The kept plans come first, without a time, then all of them.</summary>
    static void OnPlans(PDSmithListBox b)
    {
        var plans = b.SmithFormulaData.TotalFormulatData;
        if (b.UpdateTime == 0)
        {
            LocalSave.Instance.InitMyFormulaList(plans);
            return;
        }
        LocalSave.Instance.InitAllFormulaList(plans);
        Mvc.Send(Forge_UpdatePlan_OnCall);
    }

    public override void Init()
    {
        var events = GetMainPlayer().GetEventBox();
        events.AddEventHandler((uint)MAX_PLAYER_EVENT.ON_RESET_DAILY, (_, _, _, _) => OnResetDaily_Item());
        events.AddEventHandler((uint)MAX_PLAYER_EVENT.ON_ENTER_SCENE_FIRST, (_, _, _, _) =>
        {
            OnGetItemBox_Request(ItemBox.Finds);
            return 0;
        });
    }

    public override void OnLeaveScene(int flag)
    {
        if (flag == 1) CleanUp();
    }

    public override void CleanUp()
    {
        m_BagBox.CleanUp();
        m_ProduceBox.CleanUp();
        m_EquipBox.EquipBoxInfo.CleanUp();
        m_NoticeItem.CleanUp();
        m_ShopItemBox.CleanUp();
    }

    // ---- what lies where

    public DItemBox? GetItemBox(int box_type) => (uint)box_type < (uint)m_AllBoxList.Length ? m_AllBoxList[box_type] : null;
    public PlayerEquipBoxAll GetPlayerEquipBox() => m_EquipBox;
    public PlayerDBShopBox GetPlayerDBShopBox() => m_ShopItemBox;
    public PDItemRewardNoticeResult GetNoticeItem(byte notice_type) => m_NoticeItem;

    /// <summary>The slot's item, or nothing when it is empty.</summary>
    public DItem? GetItem(int box_type, uint box_index) => GetItemBox(box_type)?.Get((int)box_index) is { } item && item.IsValid() ? item : null;
    public DItem? GetItem(BOX_POS pos) => GetItem(pos.BoxType, pos.BoxIndex);

    /// <summary>The slot's item object, also an empty one.</summary>
    public DItem? GetItemBuf(BOX_POS pos) => GetItemBox(pos.BoxType) is { } box ? box.Get((int)pos.BoxIndex) : new DItem();

    public DItem? GetItemByGUID(int box_type, ulong item_guid) => GetItemBox(box_type) is { } box ? box.Get(box.GetPosNum(item_guid)) : null;

    /// <summary>All items of a kind with their slots, or nothing. The next such question reuses the list.</summary>
    public List<KeyValuePair<uint, DItem>>? GetItemList(byte box_type, uint item_id)
    {
        HelpFoundList.Clear();
        GetItemBox(box_type)?.FindGroup(item_id, HelpFoundList);
        return HelpFoundList.Count == 0 ? null : HelpFoundList;
    }

    public int GetItemFirstSlot(byte box_type, uint item_id) => GetItemList(box_type, item_id) is { } found ? (int)found[0].Key : -1;
    public DItem? GetItemFirst(byte box_type, uint item_id) => GetItemList(box_type, item_id)?[0].Value;
    public bool IsValidBoxPos(BOX_POS pos) => pos.IsValid() && GetItemBox(pos.BoxType)?.IsValidIdx((int)pos.BoxIndex, 0) == true;

    // ---- requests

    BaseLogic Base => m_CurLogicClient.GetLogicBox().GetLogic<BaseLogic>(BaseLogic.GetLogicType());

    public void OnGetItemBox_Request(int box_type) => Base.Command(CMD_ITEM_BOX_REQUEST, box_type);
    public void UpdateEquipBoxStar(int idx, int value) => Base.Command(CMD_UPDATE_EQUIP_BOX_STAR, idx, value);
    public void UpdateEquipBoxExp(int idx, int value) => Base.Command(CMD_UPDATE_EQUIP_BOX_EXP, idx, value);
    public void UpdateEquipBoxStage(int idx, int value) => Base.Command(CMD_UPDATE_EQUIP_BOX_STAGE, idx, value);
    public void UpdateEquipBoxLevel(int idx, int value) => Base.Command(CMD_UPDATE_EQUIP_BOX_LEVEL, idx, value);

    /// <summary>Asks to exchange two slots: into the bag from anywhere, into the equipment from the bag.</summary>
    public void SwapItem(BOX_POS source_pos, BOX_POS target_pos)
    {
        if (GetItem(source_pos) == null) return;
        var (from, to) = ((ITEM_BOX_TYPE)source_pos.BoxType, (ITEM_BOX_TYPE)target_pos.BoxType);
        var isAllowed = to switch
        {
            ITEM_BOX_TYPE.IB_BAG => IsValidBoxPos(target_pos) && source_pos != target_pos,
            ITEM_BOX_TYPE.IB_EQUIP => from == ITEM_BOX_TYPE.IB_BAG,
            _ => false,
        };
        if (isAllowed)
            Send<PDSwapItem>(PE_ITEM_SWAP_CS, body =>
            {
                body.Source = source_pos;
                body.Target = target_pos;
            });
        else if (to == ITEM_BOX_TYPE.IB_BAG && !IsValidBoxPos(target_pos)) BaseLogic.TellError((int)GameError.ERR_ITEM_BOX_INVALID_IDX);
        UpdateRedChange();
    }

    // ---- what the server says

    void OnAddItem(PDAddItem input)
    {
        if (!Store(input.BoxPos, input.Item)) return;
        GetGraphicInterface().OnItemAdd(input);
        TellNew(input.Item);
    }

    void OnItemUpdate(PDUpdateItem input)
    {
        if (Store(input.BoxPos, input.Item) && input.IsNewAdd) TellNew(input.Item);
    }

    bool Store(BOX_POS pos, DItem item)
    {
        if (GetItemBox(pos.BoxType) is not { } box) return false;
        box.Update((int)pos.BoxIndex, item);
        LocalSave.Instance.Init_equiplist();
        return true;
    }

    void TellNew(DItem item)
    {
        Mvc.Send(Get_Item_OnCall, (int)item.ItemID);
        UpdateRedChange();
    }

    void ItemDelete_OnResult(PDDeleteItemResult input)
    {
        var index = (int)input.BoxPos.BoxIndex;
        if (GetItemBox(input.BoxPos.BoxType) is not { } box || box.Get(index) is not { } item) return;
        HelperOldDitem.CopyFrom(item);
        box.Remove(index, AnyItem);
        GetGraphicInterface().OnItemDelete(input, HelperOldDitem);
        LocalSave.Instance.Init_equiplist();
        UpdateRedChange();
    }

    void ItemSwap_OnResult(PDSwapItemResult input)
    {
        if (GetItemBuf(input.Source) is { } source && GetItemBuf(input.Target) is { } target && source.IsValid())
        {
            HelperOldDitem.CopyFrom(source);
            source.CopyFrom(target);
            target.CopyFrom(HelperOldDitem);
        }
        GetGraphicInterface().OnUpdateBoxPos(input.Source);
        GetGraphicInterface().OnUpdateBoxPos(input.Target);
        LocalSave.Instance.mEquip.EquipWearCallBack();
    }

    void ItemMerge_OnResult(PDMergeItemResult input)
    {
        GetItem(input.BoxPos)?.CopyFrom(input.Item);
        GetGraphicInterface().OnUpdateBoxPos(input.BoxPos);
    }

    void TakeBox(Action copy, ITEM_BOX_TYPE box_type)
    {
        copy();
        GetGraphicInterface().OnItemBoxUpdate((byte)box_type, true);
    }

    // a notice comes in parts: 0 begins it, 1 goes on, 2 ends it
    void OnRewardItemMessage_OnResult(PDItemRewardNoticeResult input)
    {
        if (input.NoticeState == 0)
        {
            m_NoticeItem.CleanUp();
            m_NoticeItem.ClientItemList.Clear();
        }
        if (input.NoticeState is not (1 or 2)) return;
        for (var i = 0; i < input.ItemList.GetSize(); i++)
        {
            var notice = new ItemRewardNotice();
            notice.CopyFrom(input.ItemList[i]);
            m_NoticeItem.ClientItemList.Add(notice);
        }
        if (input.NoticeState != 2) return;
        m_NoticeItem.NoticeType = input.NoticeType;
        m_NoticeItem.NoticeState = input.NoticeState;
        GetGraphicInterface().OnRewardItemMessage(input);
    }

    void OnOtherPlayerInfo_OnResult(PDOtherPlayerInfoResult input)
    {
        OtherPlayer.CopyFrom(input);
        WindowUI.ShowWindow(WindowID.WindowID_WarriorRankInfo);
    }

    // ---- shops

    void OnShopItemBox(PDShopItemBox input)
    {
        m_ShopItemBox.CopyFrom(input.Box);
        GetGraphicInterface().OnGetShopBox();
    }

    void OnRandShop_OnResult(PDRandShop input)
    {
        var shop = m_ShopItemBox.FindRandShop(input.ShopInfo.ShopType);
        if (shop.IsValid()) shop.CopyFrom(input.ShopInfo);
        else m_ShopItemBox.RandShopList.Add(input.ShopInfo);
    }

    void OnShopItem(PDShopItem input)
    {
        var item = m_ShopItemBox.FindItem(input.ItemInfo.ShopID);
        if (item.IsValid()) item.CopyFrom(input.ItemInfo);
        else m_ShopItemBox.ItemList.Add(input.ItemInfo);
    }

    public void Shop_CleanUpShopItem(ushort shop_id, int rand_key) => ForgetBought(item => item.ShopID == shop_id);

    int OnResetDaily_Item()
    {
        ForgetBought(item => m_CurLogicClient.GetClientConfig().GetShopConf(item.ShopID) is { } row
            && row.GetSubFirstDBC("BuyLimitType") is null or { StrValue: "[每日刷新]" });
        m_ShopItemBox.OnDailyReset();
        return 0;
    }

    void ForgetBought(Predicate<ShopItemInfo> which)
    {
        var items = m_ShopItemBox.ItemList;
        for (var i = 0; i < items.GetSize(); i++)
            if (items[i].IsValid() && which(items[i])) items.Remove(i);
        items.Shrink();
    }

    public void UpdateRedChange() => redDots.Ask();
}
