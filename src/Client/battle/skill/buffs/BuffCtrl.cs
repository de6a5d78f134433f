using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>The buffs on one entity: how they stack, last and go.</summary>
public sealed class BuffCtrl : EntityCtrlBase
{
    // one of each id that ticks or ends, one of each id that stays until it is taken away, and those that stack, oldest first
    readonly Dictionary<int, BuffAloneBase> mBuffs = new(), mOnceBuffs = new();
    readonly Dictionary<int, List<BuffAloneBase>> mOverBuffs = new();
    /// <summary>The one effect that a whole stack shows.</summary>
    readonly Dictionary<int, GameObject> effects = new();
    readonly List<int> removeList = new(), stepped = new();

    public override void OnStart(List<EBattleAction> actIds)
    {
        actIds.Add(EBattleAction.EBattle_Action_Add_Buff);
        actIds.Add(EBattleAction.EBattle_Action_Remove_Buff);
        SetUseUpdate();
    }

    public override void ExcuteCommend(EBattleAction id, object action)
    {
        if (id == EBattleAction.EBattle_Action_Add_Buff) AddBuff((BattleStruct.BuffStruct)action);
        else if (id == EBattleAction.EBattle_Action_Remove_Buff) RemoveBuff((BattleStruct.BuffStruct)action);
    }

    static Buff_alone? Row(int id) => LocalModelManager.Instance.Buff_alone.GetBeanById(id);

    public void AddBuff(BattleStruct.BuffStruct data)
    {
        if (Row(data.buffId) is not { } row)
        {
            Debug.LogWarning("AddBuff Error buffId:" + data.buffId);
            return;
        }
        if (row.OverType == 1) Stack(data, row);
        else if (row.OverType == 0)
        {
            bool lasts = row.DoInterval <= 0 && row.Time == 0;
            var held = lasts ? mOnceBuffs : mBuffs;
            if (held.TryGetValue(row.BuffID, out var old) && old.mSkillLevel != data.mSkillLevel) RemoveBuff(row.BuffID);
            if (!held.ContainsKey(row.BuffID)) held[row.BuffID] = getBuff(data, row);
            else if (!lasts) held[row.BuffID].ResetBuffTime(false);
        }
    }

    /// <summary>A full stack counts further hits on its oldest buff.</summary>
    void Stack(BattleStruct.BuffStruct data, Buff_alone row)
    {
        if (!mOverBuffs.TryGetValue(row.BuffID, out var stack)) mOverBuffs[row.BuffID] = stack = new();
        if (row.OverlapCount < 1 || stack.Count < row.OverlapCount)
        {
            stack.Add(getBuff(data, row));
            if (stack.Count == 1 && row.OverlapCount > 1) CreateOneEffect(row);
        }
        else if (stack.Count == row.OverlapCount) stack[0].mHitCount++;
    }

    BuffAloneBase getBuff(BattleStruct.BuffStruct data, Buff_alone row)
    {
        var buff = Scripts.Create<BuffAloneBase>("BuffAlone" + row.ScriptBuffID) ?? new BuffAloneBase();
        buff.Init(m_Entity, data, row);
        return buff;
    }

    public void RemoveBuff(BattleStruct.BuffStruct data) { if (Row(data.buffId) is { } row) RemoveBuff(row.BuffID); }

    /// <summary>Takes the buff away, of a stack the oldest one.</summary>
    public void RemoveBuff(int buffId)
    {
        if (mBuffs.Remove(buffId, out var timed)) timed.Remove();
        if (mOnceBuffs.Remove(buffId, out var once)) once.Remove();
        if (!mOverBuffs.TryGetValue(buffId, out var stack) || stack.Count == 0) return;
        TakeOut(buffId, stack, 0);
    }

    void TakeOut(int id, List<BuffAloneBase> stack, int index)
    {
        var buff = stack[index];
        stack.RemoveAt(index);
        if (stack.Count == 0)
        {
            mOverBuffs.Remove(id);
            RemoveOneEffect(id);
        }
        buff.Remove();
    }

    /// <summary>One frame. A buff's tick may add and remove buffs, these too, and kill who carries them.</summary>
    public override void OnUpdate(float delta)
    {
        if (mBuffs.Count > 0)
        {
            removeList.Clear();
            stepped.Clear();
            foreach (int id in mBuffs.Keys) stepped.Add(id);
            foreach (int id in stepped)
            {
                if (!mBuffs.TryGetValue(id, out var buff)) continue;
                buff.OnUpdate();
                if (buff.IsEnd()) removeList.Add(id);
            }
            foreach (int id in removeList) RemoveBuff(id);
        }
        if (mOverBuffs.Count == 0) return;
        stepped.Clear();
        foreach (int id in mOverBuffs.Keys) stepped.Add(id);
        for (int n = stepped.Count - 1; n >= 0; n--)
        {
            if (!mOverBuffs.TryGetValue(stepped[n], out var stack)) continue;
            for (int i = stack.Count - 1; i >= 0; i--)
            {
                if (i >= stack.Count) continue;
                var buff = stack[i];
                buff.OnUpdate();
                if (buff.IsEnd() && i < stack.Count && stack[i] == buff) TakeOut(stepped[n], stack, i);
            }
        }
    }

    /// <summary>Ends what lasts for a time; what a skill gave for good stays.</summary>
    public override void OnRemove()
    {
        foreach (int id in new List<int>(mBuffs.Keys)) RemoveBuff(id);
        foreach (var (id, stack) in new List<KeyValuePair<int, List<BuffAloneBase>>>(mOverBuffs))
            while (stack.Count > 0) TakeOut(id, stack, stack.Count - 1);
    }

    void CreateOneEffect(Buff_alone row)
    {
        if (!effects.ContainsKey(row.BuffID) && BuffAloneBase.Attach(m_Entity, row.FxId) is { } o) effects[row.BuffID] = o;
    }

    void RemoveOneEffect(int buffid) { if (effects.Remove(buffid, out var o)) GameLogic.EffectCache(o); }
}
