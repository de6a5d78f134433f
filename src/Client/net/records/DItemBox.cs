using System;
using System.Collections.Generic;
using ClientLogic.Data;
using ClientNet.Common;
using ClientNet.Common.Collection;
using ClientNet.Network;

namespace ClientLogic.GameCommon;

/// <summary>A box of item slots. Level, star, stage, experience and valid time belong to the slot, whatever item lies in it.</summary>
public sealed class DItemBox : ICustomArray
{
    static readonly uint itemSize = new DItem().GetPacketSize();

    DItem[] m_Item;
    uint[] m_ValidTime;
    int[] m_Exp, m_Level, m_Star, m_Stage;
    CustomBitArray filled;

    public DItemBox(int max_num) => Create(max_num);
    public DItemBox(DItemBox src) : this(src.GetMaxNum()) => CopyFrom(src);

    void Create(int max_num)
    {
        m_Item = new DItem[max_num];
        for (var i = 0; i < max_num; i++) m_Item[i] = new DItem();
        m_ValidTime = new uint[max_num];
        m_Exp = new int[max_num];
        m_Level = new int[max_num];
        m_Star = new int[max_num];
        m_Stage = new int[max_num];
        filled = new CustomBitArray(max_num);
    }

    bool Has(int idx) => (uint)idx < (uint)m_Item.Length;

    public int GetMaxNum() => m_Item.Length;
    public int GetSlotNum() => m_Item.Length;
    public DItem[] GetItemList() => m_Item;
    /// <summary>The slot's item, or nothing outside the box.</summary>
    public DItem? Get(int pos) => Has(pos) ? m_Item[pos] : null;
    public DItem? GetItem(int box_idx) => Get(box_idx);
    /// <summary>The slot's item; outside the box an empty one that belongs to no slot.</summary>
    public DItem GetRef(int pos) => Get(pos) ?? new DItem();
    public bool IsValidIdx(int box_idx, uint new_time) => Has(box_idx);

    /// <summary>Puts the item itself, not a copy, into the slot.</summary>
    public void Add(DItem item, int pos)
    {
        if (Has(pos)) m_Item[pos] = item;
    }

    /// <summary>Puts the item into the first empty slot and answers its index, or all bits set when there is none.</summary>
    public uint Add(DItem item)
    {
        var pos = Array.FindIndex(m_Item, i => !i.IsValid());
        Add(item, pos);
        return (uint)pos;
    }

    /// <summary>Empties the slot if it holds that item; the invalid id stands for any.</summary>
    public bool Remove(int idx, ulong item_guid)
    {
        if (!Has(idx) || (ValueHelper.IS_VALID(item_guid) && item_guid != m_Item[idx].ItemGUID)) return false;
        m_Item[idx].CleanUp();
        return true;
    }

    /// <summary>Copies the item into the slot.</summary>
    public bool Update(int idx, DItem item)
    {
        if (!Has(idx)) return false;
        m_Item[idx].CopyFrom(item);
        return true;
    }

    public ushort GetValidNum()
    {
        ushort count = 0;
        foreach (var item in m_Item)
            if (item.IsValid()) count++;
        return count;
    }

    public int GetIdleNum() => GetMaxNum() - GetValidNum();
    public bool IsHaveData() => GetValidNum() > 0;

    /// <summary>The first slot with that item, or the first empty one for 0; -1 when none.</summary>
    public int GetPosNum(ulong UItemid)
    {
        for (var i = 0; i < m_Item.Length; i++)
            if (m_Item[i].ItemGUID == UItemid || (UItemid == 0 && !m_Item[i].IsValid())) return i;
        return -1;
    }

    public int GetExp(int box_idx) => Has(box_idx) ? m_Exp[box_idx] : 0;
    public int GetLevel(int box_idx) => Has(box_idx) ? m_Level[box_idx] : 0;
    public int GetStar(int box_idx) => Has(box_idx) ? m_Star[box_idx] : 0;
    public int GetStage(int box_idx) => Has(box_idx) ? m_Stage[box_idx] : 0;
    public ushort GetMixStar(int box_idx) => 0;
    public void SetExp(int box_idx, int value) { if (Has(box_idx)) m_Exp[box_idx] = value; }
    public void SetLevel(int box_idx, int value) { if (Has(box_idx)) m_Level[box_idx] = value; }
    public void SetStar(int box_idx, int value) { if (Has(box_idx)) m_Star[box_idx] = value; }
    public void SetStage(int box_idx, int value) { if (Has(box_idx)) m_Stage[box_idx] = value; }
    public void SetValidTime(int box_idx, uint set_time) { if (Has(box_idx)) m_ValidTime[box_idx] = set_time; }

    /// <summary>Adds every filled slot with that kind of item to the output.</summary>
    public void FindGroup(uint item_id, List<KeyValuePair<uint, DItem>> output)
    {
        for (var i = 0; i < m_Item.Length; i++)
            if (m_Item[i].IsValid() && m_Item[i].ItemID == item_id) output.Add(new((uint)i, m_Item[i]));
    }

    public int GetItemCount(uint item_id)
    {
        var count = 0;
        foreach (var item in m_Item)
            if (item.IsValid() && item.ItemID == item_id) count += item.StackCount;
        return count;
    }

    public void CleanUp()
    {
        foreach (var item in m_Item) item.CleanUp();
        Array.Clear(m_ValidTime);
        Array.Clear(m_Exp);
        Array.Clear(m_Level);
        Array.Clear(m_Star);
        Array.Clear(m_Stage);
    }

    /// <summary>Takes over the capacity too.</summary>
    public void CopyFrom(ICustomArray src)
    {
        var from = (DItemBox)src;
        if (from.GetMaxNum() != GetMaxNum()) Create(from.GetMaxNum());
        for (var i = 0; i < m_Item.Length; i++) m_Item[i].CopyFrom(from.m_Item[i]);
        from.m_ValidTime.CopyTo(m_ValidTime, 0);
        from.m_Exp.CopyTo(m_Exp, 0);
        from.m_Level.CopyTo(m_Level, 0);
        from.m_Star.CopyTo(m_Star, 0);
        from.m_Stage.CopyTo(m_Stage, 0);
    }

    public uint GetPacketSize() => 2 + filled.GetPacketSize() + itemSize * GetValidNum() + 20 * (uint)m_Item.Length;

    public void Write(PacketStream stream)
    {
        stream.Write(GetValidNum());
        filled.CleanUp();
        for (var i = 0; i < m_Item.Length; i++) filled[i] = m_Item[i].IsValid();
        filled.Write(stream);
        for (var i = 0; i < m_Item.Length; i++)
            if (filled[i]) m_Item[i].Write(stream);
        stream.Write(m_ValidTime);
        stream.Write(m_Exp);
        stream.Write(m_Level);
        stream.Write(m_Star);
        stream.Write(m_Stage);
    }

    public void Read(PacketStream stream)
    {
        ushort count = 0;
        stream.Read(ref count);
        filled.Read(stream);
        for (var i = 0; i < m_Item.Length && count > 0; i++)
        {
            if (!filled[i]) continue;
            m_Item[i].Read(stream);
            count--;
        }
        stream.Read(m_ValidTime);
        stream.Read(m_Exp);
        stream.Read(m_Level);
        stream.Read(m_Star);
        stream.Read(m_Stage);
    }
}
