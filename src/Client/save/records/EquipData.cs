using System;
using System.Collections.Generic;
using ClientLogic;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.Logic;

// What the player owns: read out of the server's item boxes, and kept nowhere else.
public sealed partial class LocalSave
{
    const int EquipCount = 8;

    /// <summary>The position that each wear slot is for: eight of their own, then eight for pets.</summary>
    public static Dictionary<int, int> EquipPositions { get; } = MakePositions();
    static Dictionary<int, int> MakePositions()
    {
        var positions = new Dictionary<int, int>();
        for (int i = 0; i < 2 * EquipCount; i++) positions[i] = Math.Min(i, EquipCount);
        return positions;
    }

    /// <summary>The colour of each quality of items.</summary>
    public static readonly Dictionary<int, Color> QualityColors = new()
    {
        [0] = Color.Hex("#E2E2E2"), [1] = Color.Hex("#E2E2E2"), [2] = Color.Hex("#69D963"), [3] = Color.Hex("#3ABFE3"), [4] = Color.Hex("#D76CFF"),
        [5] = Color.Hex("#FEE411"), [6] = Color.Hex("#FDA31E"), [7] = Color.Hex("#FFEB0E"), [8] = Color.Hex("#FFEB0E"), [9] = Color.Hex("#FFEB0E"),
    };

    public EquipData mEquip { get; } = new();

    public partial class EquipData
    {
        readonly Dictionary<string, EquipOne> owned = new();
        readonly Dictionary<int, EquipOne> kinds = new();
        readonly Dictionary<ulong, EquipOne> before = new();
        readonly string?[] worn = new string?[2 * EquipCount];
        readonly HashSet<int> mEquipExpCanDropList = new();
        /// <summary>What the player has just put on, or taken off with no piece: it shows until the server has spoken of things.</summary>
        readonly List<(string? Piece, int Place)> asked = new();
        int read = -1;

        /// <summary>Called after every change; the windows that show equipment add themselves.</summary>
        public Action? mUpdateAction;
        /// <summary>Something has changed since the equipment was last drawn.</summary>
        public bool bRefresh;

        public ItemLogic equip_Logic => Instance.item_lg;
        public DItemBox equipsuit_box => equip_Logic.GetPlayerEquipBox().EquipBoxInfo;
        public DItemBox equipbag_box => equip_Logic.GetItemBox(ItemBox.Bag)!;
        public DItemBox BuildProduce_box => equip_Logic.GetItemBox(ItemBox.Finds)!;

        /// <summary>Every owned entry by its UniqueID.</summary>
        public IReadOnlyDictionary<string, EquipOne> list => Read().owned;
        /// <summary>What is worn in each slot, by UniqueID.</summary>
        public IReadOnlyList<string?> wears => Read().worn;
        /// <summary>The first entry of a kind.</summary>
        public EquipOne? First(int equipid) => Read().kinds.GetValueOrDefault(equipid);

        // ---- from the server's boxes

        /// <summary>Whatever the server says may have changed them, so they are read again when it has spoken.</summary>
        EquipData Read()
        {
            int heard = LogicClient.GetSingleton().GetLogicBox().Heard;
            if (read == heard) return this;
            read = heard;
            before.Clear();
            foreach (var one in owned.Values) before[one.ItemGUID] = one;
            owned.Clear();
            kinds.Clear();
            Array.Clear(worn);
            var suit = equipsuit_box.GetItemList();
            for (int i = 0; i < suit.Length; i++)
                if (suit[i].IsValid() && Own(suit[i]) is var one)
                    // pets may lie in any of their slots, the others each have one
                    Place(one, one.IsBaby && i < worn.Length && EquipPositions[i] == one.Position ? i : Instance.GetIndexByPosition(one.Position));
            foreach (var item in equipbag_box.GetItemList())
                if (item.IsValid()) Own(item);
            foreach (var (piece, place) in asked) Place(piece == null ? null : owned.GetValueOrDefault(piece), place);
            return this;
        }

        /// <summary>The entry of an item. Windows may hold it, so it stays the same one; stacks of a kind count together.</summary>
        EquipOne Own(DItem item)
        {
            if (kinds.TryGetValue((int)item.ItemID, out var stack) && stack.Overlying)
            {
                stack.Count += item.StackCount;
                return stack;
            }
            if (!before.Remove(item.ItemGUID, out var one)) one = new EquipOne { UniqueID = item.ItemGUID.ToString() };
            Fill(one, item, item.StackCount);
            owned[one.UniqueID] = one;
            kinds.TryAdd(one.EquipID, one);
            if (one.NeedMatID > 0) mEquipExpCanDropList.Add(one.NeedMatID);
            return one;
        }

        static EquipOne Fill(EquipOne one, DItem item, int count)
        {
            (one.ItemGUID, one.EquipID, one.Count, one.WearIndex, one.DItemData) = (item.ItemGUID, (int)item.ItemID, count, -1, item);
            one.bNew = item.IsNew && !one.Overlying;
            one.OpenSoltNum = item.ItemSlots.OpenSlotNum;
            one.GemList.CopyFrom(item.ItemSlots.ItemIDList);
            return one;
        }

        void Place(EquipOne? one, int slot)
        {
            if (slot < 0) return;
            if (worn[slot] is { } other && owned.TryGetValue(other, out var off)) off.WearIndex = -1;
            worn[slot] = one?.UniqueID;
            if (one == null) return;
            if (one.IsWear) worn[one.WearIndex] = null;
            one.WearIndex = slot;
        }

        /// <summary>Something lies otherwise in the boxes: who shows it draws it again.</summary>
        public void Init_equiplist()
        {
            asked.Clear();
            read = -1;
            bRefresh = true;
            if (GameLogic.Hold) GameLogic.Hold.Guide.mEquip.StartGuide();
            Mvc.Send(MainUI_EquipRedCountUpdate);
        }

        public EquipOne? GetEquipByUniqueID(string? uniqueid) => uniqueid != null ? list.GetValueOrDefault(uniqueid) : null;

        /// <summary>What the tribe's buildings have made.</summary>
        public List<EquipOne> GetProduceEquipList()
        {
            var made = new List<EquipOne>();
            foreach (var item in BuildProduce_box.GetItemList())
                if (item.IsValid()) made.Add(Fill(new EquipOne { UniqueID = item.ItemGUID.ToString() }, item, BuildProduce_box.GetItemCount(item.ItemID)));
            return made;
        }

        // ---- wearing: shown at once, asked of the server, and confirmed by its answer

        public void EquipWear(EquipOne data, int index)
        {
            if (GetEquipByUniqueID(data.UniqueID) is not { } one)
            {
                SdkManager.Bugly_Report("LocalSave_Equip", $"UniqueID:{data.UniqueID} EquipID:{data.EquipID} don't int bags.");
                return;
            }
            if (BagSlot(one) is >= 0 and var slot) Swap(ITEM_BOX_TYPE.IB_BAG, slot, ITEM_BOX_TYPE.IB_EQUIP, index, one);
        }

        public void EquipUnwear(string uniqueid)
        {
            // a full bag has no place for it, so it stays on
            if (GetEquipByUniqueID(uniqueid) is { IsWear: true } one) Swap(ITEM_BOX_TYPE.IB_EQUIP, one.WearIndex, ITEM_BOX_TYPE.IB_BAG, equipbag_box.GetPosNum(0), null);
        }

        void Swap(ITEM_BOX_TYPE from, int source, ITEM_BOX_TYPE to, int target, EquipOne? piece)
        {
            equip_Logic.SwapItem(new(from, (uint)source), new(to, (uint)target));
            if (target < 0) return;
            int place = piece == null ? source : target;
            asked.Add((piece?.UniqueID, place));
            Place(piece, place);
        }

        int BagSlot(EquipOne one) => one.ItemGUID == 0 ? -1 : equipbag_box.GetPosNum(one.ItemGUID);

        /// <summary>The server has moved a piece.</summary>
        public void EquipWearCallBack()
        {
            Init_equiplist();
            mUpdateAction?.Invoke();
        }

        /// <summary>The server has refused something, perhaps this.</summary>
        public void ForgetAsked() { if (asked.Count > 0) EquipWearCallBack(); }

        /// <summary>The player has looked at it.</summary>
        public void SetNew(string uniqueid)
        {
            if (GetEquipByUniqueID(uniqueid) is not { } one) return;
            one.bNew = false;
            if (one.DItemData is { } item) item.IsNew = false;
            Update_equipbox(one, one.WearIndex);
            Mvc.Send(MainUI_EquipRedCountUpdate);
        }

        /// <summary>Tells the server that the piece in a wear slot, or with -1 in the bag, was seen.</summary>
        public void Update_equipbox(EquipOne value, int index)
        {
            var box = index < 0 ? ITEM_BOX_TYPE.IB_BAG : ITEM_BOX_TYPE.IB_EQUIP;
            Instance.base_lg.Item_UpdateItemNewFlag((int)box, index < 0 ? Math.Max(0, BagSlot(value)) : index);
        }

        // ---- level, star and experience of the wear slots: asked for here, changed by the answers

        public int GetEquipSlotLevel(int index) => index is >= 0 and < EquipCount ? Math.Max(1, equipsuit_box.GetLevel(index)) : 1;
        public int GetEquipStarLevel(int index) => index is >= 0 and < EquipCount ? equipsuit_box.GetStar(index) : 0;
        public int GetSuitExpNum(int index) => index is >= 0 and < EquipCount ? equipsuit_box.GetExp(index) : 0;
        public bool IsSuitMaxLevel(int index) =>
            TableTool.LocalModelManager.Instance.Equip_suit.GetBeanById(index + 1) is not { } row || GetEquipStarLevel(index) >= row.MaxLevel;

        public void EquipLevelUp(EquipOne one)
        {
            if (one.IsWear && equip_Logic.GetItemFirstSlot(ItemBox.Bag, (uint)one.NeedMatID) is >= 0 and var slot) Instance.base_lg.EquipSlot_EquipSlotUpLevel(one.WearIndex, ItemBox.Bag, slot);
        }

        /// <summary>Whether battles may drop this material: something that the player has owned grows with it.</summary>
        public bool Get_EquipExp_CanDrop(int equipexpid) => mEquipExpCanDropList.Contains(equipexpid);
        public bool Get_EquipExp_CanDrop(EquipOne one) => one.NeedMatID > 0 && Get_EquipExp_CanDrop(one.NeedMatID);
    }

    public void Init_equiplist() => mEquip.Init_equiplist();
    public void EquipWear(EquipOne equip, int wearindex) => mEquip.EquipWear(equip, wearindex);
    public void EquipUnwear(string uniqueid) => mEquip.EquipUnwear(uniqueid);
    public void EquipLevelUp(EquipOne equip) => mEquip.EquipLevelUp(equip);
    public EquipOne? GetEquipByUniqueID(string? uniqueid) => mEquip.GetEquipByUniqueID(uniqueid);
    public EquipData GetEquips() => mEquip;
    public int GetEquipSlotLevel(int index) => mEquip.GetEquipSlotLevel(index);
    public int GetEquipStarLevel(int index) => mEquip.GetEquipStarLevel(index);
    public int GetSuitExpNum(int index) => mEquip.GetSuitExpNum(index);
    public bool IsSuitMaxLevel(int index) => mEquip.IsSuitMaxLevel(index);
    public bool Equip_GetRefresh() => mEquip.bRefresh;
    public void Equip_SetRefresh() => mEquip.bRefresh = false;
    public void Equip_AddUpdateAction(Action callback) => mEquip.mUpdateAction += callback;
    public void Equip_RemoveUpdateAction(Action callback) => mEquip.mUpdateAction -= callback;
}
