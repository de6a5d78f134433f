using System;
using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.Logic;

// What the player owns, rebuilt from the server's item boxes at every login; no file holds it.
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
        /// <summary>Every owned entry by its UniqueID.</summary>
        public readonly Dictionary<string, EquipOne> list = new();
        /// <summary>What is worn in each slot, by UniqueID.</summary>
        public readonly string?[] wears = new string?[2 * EquipCount];
        readonly HashSet<int> mEquipExpCanDropList = new();

        /// <summary>Called after every change; the windows that show equipment add themselves.</summary>
        public Action? mUpdateAction;
        /// <summary>Something has changed since the equipment was last drawn.</summary>
        public bool bRefresh;

        public ItemLogic equip_Logic => Instance.item_lg;
        public DItemBox equipsuit_box => equip_Logic.GetPlayerEquipBox().EquipBoxInfo;
        public DItemBox equipbag_box => equip_Logic.GetItemBox(ItemBox.Bag)!;
        public DItemBox BuildProduce_box => equip_Logic.GetItemBox(ItemBox.Finds)!;

        // ---- from the server's boxes

        public void Init_equiplist()
        {
            list.Clear();
            Array.Clear(wears);
            var worn = equipsuit_box.GetItemList();
            for (int i = 0; i < worn.Length; i++)
            {
                if (!worn[i].IsValid()) continue;
                var one = Entry(worn[i], equipsuit_box.GetItemCount(worn[i].ItemID));
                Merge(one, false);
                // pets may lie in any of their slots, the others each have one
                int slot = one.IsBaby && i < wears.Length && EquipPositions[i] == one.Position ? i : Instance.GetIndexByPosition(one.Position);
                if (slot >= 0) EquipWear(one, slot, false);
            }
            foreach (var item in equipbag_box.GetItemList())
                if (item.IsValid()) Merge(Entry(item, item.StackCount), false);
            Changed();
        }

        /// <summary>One slot of a box has changed. What buildings have made is owned once it was taken.</summary>
        public void Init_equip(uint BoxIndex, int BoxType, bool isupdate)
        {
            if (BoxType == ItemBox.Finds || equip_Logic.GetItem(BoxType, BoxIndex) is not { } item) return;
            Init_equip2(item, isupdate);
            if (BoxType == ItemBox.Worn && GetEquipByUniqueID(item.ItemGUID.ToString()) is { IsWear: false } one
                && EquipPositions.GetValueOrDefault((int)BoxIndex, -1) == one.Position) EquipWear(one, (int)BoxIndex, false);
        }

        /// <summary>An item has changed. Stacks of a kind count together, as they lie in the bag.</summary>
        public void Init_equip2(DItem item, bool isupdate)
        {
            if (!item.IsValid()) return;
            var one = Entry(item, item.StackCount);
            if (one.Overlying) one.Count = equipbag_box.GetItemCount(item.ItemID);
            if (one.Count > 0 || Instance.GetPropByID(one.EquipID) != null) AddEquipInternal(one, isupdate);
        }

        static EquipOne Entry(DItem item, int count)
        {
            var one = new EquipOne
            {
                UniqueID = item.ItemGUID.ToString(), ItemGUID = item.ItemGUID, EquipID = (int)item.ItemID, Count = count, bNew = item.IsNew,
            };
            TakeItem(one, item);
            return one;
        }

        // a slot keeps its record when another item comes to lie in it
        static void TakeItem(EquipOne one, DItem item)
        {
            one.DItemData = item;
            one.OpenSoltNum = item.ItemSlots.OpenSlotNum;
            one.GemList.CopyFrom(item.ItemSlots.ItemIDList);
        }

        /// <summary>Adds an entry, or its count to the stack that is there; an update sets the count.</summary>
        public void AddEquipInternal(EquipOne data, bool isupdate)
        {
            Merge(data, isupdate);
            Changed();
        }

        void Merge(EquipOne data, bool isupdate)
        {
            if (data.UniqueID == "")
            {
                do data.ItemGUID = (ulong)Random.Shared.NextInt64(1, long.MaxValue);
                while (list.ContainsKey(data.ItemGUID.ToString()));
                data.UniqueID = data.ItemGUID.ToString();
            }
            if (data.Overlying)
            {
                data.bNew = false;
                if (Instance.GetPropByID(data.EquipID) is { } stack)
                {
                    stack.Count = isupdate ? data.Count : stack.Count + data.Count;
                    return;
                }
            }
            else if (list.TryGetValue(data.UniqueID, out var same))
            {
                (same.EquipID, same.Count, same.DItemData) = (data.EquipID, data.Count, data.DItemData ?? same.DItemData);
                return;
            }
            list.Add(data.UniqueID, data);
            if (data.NeedMatID > 0) mEquipExpCanDropList.Add(data.NeedMatID);
        }

        void Changed()
        {
            bRefresh = true;
            if (GameLogic.Hold) GameLogic.Hold.Guide.mEquip.StartGuide();
            Mvc.Send("MainUI_EquipRedCountUpdate");
        }

        public void RemoveEquip(string uniqueid)
        {
            if (!list.TryGetValue(uniqueid, out var one)) return;
            if (one.IsWear) wears[one.WearIndex] = null; // it is gone on the server too
            list.Remove(uniqueid);
        }

        public EquipOne? GetEquipByUniqueID(string? uniqueid) => uniqueid != null ? list.GetValueOrDefault(uniqueid) : null;

        /// <summary>After gems were set, taken out or moved with their piece.</summary>
        public void UpdateEquipGem(DItem item)
        {
            if (GetEquipByUniqueID(item.ItemGUID.ToString()) is { } one) TakeItem(one, item);
        }

        /// <summary>What the tribe's buildings have made.</summary>
        public List<EquipOne> GetProduceEquipList()
        {
            var made = new List<EquipOne>();
            foreach (var item in BuildProduce_box.GetItemList())
                if (item.IsValid()) made.Add(Entry(item, BuildProduce_box.GetItemCount(item.ItemID)));
            return made;
        }

        // ---- wearing: shown at once, asked of the server, and confirmed by its answer

        public void EquipWear(EquipOne data, int index, bool isupdate)
        {
            if (!list.TryGetValue(data.UniqueID, out var one))
            {
                SdkManager.Bugly_Report("LocalSave_Equip", $"UniqueID:{data.UniqueID} EquipID:{data.EquipID} don't int bags.");
                return;
            }
            if (wears[index] is { } before) EquipUnwear(before, false);
            if (one.IsWear) wears[one.WearIndex] = null;
            one.WearIndex = index;
            wears[index] = one.UniqueID;
            if (isupdate && BagSlot(one) is >= 0 and var slot) Swap(ITEM_BOX_TYPE.IB_BAG, slot, ITEM_BOX_TYPE.IB_EQUIP, index);
        }

        public void EquipUnwear(string uniqueid, bool isupdate)
        {
            if (!list.TryGetValue(uniqueid, out var one) || !one.IsWear) return;
            if (isupdate)
            {
                // a full bag has no place for it, so it stays on
                int free = equipbag_box.GetPosNum(0);
                Swap(ITEM_BOX_TYPE.IB_EQUIP, one.WearIndex, ITEM_BOX_TYPE.IB_BAG, free);
                if (free < 0) return;
            }
            wears[one.WearIndex] = null;
            one.WearIndex = -1;
        }

        void Swap(ITEM_BOX_TYPE from, int source, ITEM_BOX_TYPE to, int target) =>
            equip_Logic.SwapItem(new(from, (uint)source), new(to, (uint)target));

        int BagSlot(EquipOne one) => one.ItemGUID == 0 ? -1 : equipbag_box.GetPosNum(one.ItemGUID);

        public void EquipWearCallBack()
        {
            mUpdateAction?.Invoke();
            bRefresh = true;
            Mvc.Send("MainUI_EquipRedCountUpdate");
        }

        /// <summary>The player has looked at it.</summary>
        public void SetNew(string uniqueid)
        {
            if (GetEquipByUniqueID(uniqueid) is not { } one) return;
            one.bNew = false;
            Update_equipbox(one, one.WearIndex);
            Mvc.Send("MainUI_EquipRedCountUpdate");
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
            if (one.WearIndex is < 0 or >= EquipCount) return;
            equip_Logic.UpdateEquipBoxLevel(one.WearIndex, equipsuit_box.GetLevel(one.WearIndex) + 1);
            mUpdateAction?.Invoke();
        }

        public void EquipStarUp(EquipOne one)
        {
            if (one.WearIndex is < 0 or >= EquipCount || IsSuitMaxLevel(one.WearIndex)) return;
            equip_Logic.UpdateEquipBoxStar(one.WearIndex, equipsuit_box.GetStar(one.WearIndex) + 1);
            mUpdateAction?.Invoke();
        }

        public void ChangeSuitExp(int index, int ExpNum)
        {
            if (index is < 0 or >= EquipCount) return;
            equip_Logic.UpdateEquipBoxExp(index, ExpNum);
            mUpdateAction?.Invoke();
        }

        /// <summary>Whether battles may drop this material: something that the player has owned grows with it.</summary>
        public bool Get_EquipExp_CanDrop(int equipexpid) => mEquipExpCanDropList.Contains(equipexpid);
        public bool Get_EquipExp_CanDrop(EquipOne one) => one.NeedMatID > 0 && Get_EquipExp_CanDrop(one.NeedMatID);
    }

    public void Init_equiplist() => mEquip.Init_equiplist();
    public void Init_equip(uint BoxIndex, int BoxType, bool isupdate) => mEquip.Init_equip(BoxIndex, BoxType, isupdate);
    public void EquipWear(EquipOne equip, int wearindex) => mEquip.EquipWear(equip, wearindex, true);
    public void EquipUnwear(string uniqueid) => mEquip.EquipUnwear(uniqueid, true);
    public void EquipLevelUp(EquipOne equip) => mEquip.EquipLevelUp(equip);
    public void EquipStarUp(EquipOne equip) => mEquip.EquipStarUp(equip);
    public void ChangeSuitExp(int index, int ExpNum) => mEquip.ChangeSuitExp(index, ExpNum);
    public void UpdateEquipGem(DItem item) => mEquip.UpdateEquipGem(item);
    public void Equip_Remove(string uniqueid) => mEquip.RemoveEquip(uniqueid);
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
