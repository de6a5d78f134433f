/*
 * Works out the values of a fighting object from a base value and a list of changes.
 * PropertyUpdaterBox has one PropertyUpdater for each base property; changes are registered there
 * and only mark the updater as out of date. Flush, DoUpdate or FlushAll then calculates the
 * result, limits it and writes it into the PropertyLogicBox given to Create, where the rest reads
 * it. A change is known by its place in the updater's list, so places must stay put while others
 * come and go. HeartBeat takes back the changes whose time has run out.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using ClientNet.Common.Base;

namespace ClientLogic.GameCommon;

/// <summary>
/// PropertyUpdater.Calculate applies OS_ADD before all the others, whatever the order of
/// registration.
/// </summary>
public enum OPT_SIGN { OS_ADD, OS_MUL, OS_DIV, OS_ADD_RATE, OS_MUL_RATE, OS_FUNC0 }

/// <summary>Where a change comes from, in the order in which they count.</summary>
public enum PROPERTY_UPDATE_SRC_TYPE : byte { PUST_PROPERTY, PUST_EQIUP, PUST_EFFECT, PUST_SKILL, PUST_THRONE, PUST_FASHION, PUST_TITLE, PUST_APPEND, PUST_NUM }

/// <summary>
/// Gets the box and the value reached so far, and answers the new value, not a difference.
/// </summary>
public delegate long PROP_UPD_FUNC(PropertyLogicBox box, long current);
public delegate void PROP_UPDATE_EVENT(int property, long result, long before);

/// <summary>The values of a fighting object by their numbers.</summary>
public sealed class PropertyLogicBox
{
    readonly int[] m_BaseProp = new int[GetPropMax()];

    /// <summary>
    /// Covers the numbers 0 to 76, up to CAMP_TID; the end mark 77 has no slot.
    /// </summary>
    public static int GetPropMax() => 77;
    public void Init() => Array.Clear(m_BaseProp);
    /// <summary>
    /// The cast turns a negative number into a very large one, so one comparison covers both ends.
    /// Outside the range a read gives 0 and a write does nothing.
    /// </summary>
    public int GetPropValue(int prop_id) => (uint)prop_id < m_BaseProp.Length ? m_BaseProp[prop_id] : 0;
    public void SetPropValue(int prop_id, int val) { if ((uint)prop_id < m_BaseProp.Length) m_BaseProp[prop_id] = val; }

    public void CopyFrom(int[]? base_prop)
    {
        // The array must have exactly 77 values. Any other length is logged and null is passed
        // over; the old values stay in both cases.
        if (base_prop?.Length == m_BaseProp.Length) base_prop.CopyTo(m_BaseProp, 0);
        else if (base_prop != null) Debug.LogError("属性长度不一致");
    }
}

/// <summary>One change to a value, by one thing.</summary>
public readonly record struct UpdateInfo(long Val, PROP_UPD_FUNC? CustomFunction, OPT_SIGN OptSign, PROPERTY_UPDATE_SRC_TYPE SrcType, long SrcID, uint SrcObjID)
{
    /// <summary>Its place in the list is taken.</summary>
    public bool IsValid() => Val != 0 || CustomFunction != null;

    /// <summary>
    /// OS_ADD_RATE takes its percentage from origin, so several of them do not build on each other,
    /// while OS_MUL_RATE scales the running value. With origin 200 and a running 220, a rate of 10
    /// adds 20 and gives 240; OS_MUL_RATE of 110 then gives 264. Divisions drop the remainder.
    /// </summary>
    public long Apply(PropertyLogicBox box, long cur, long origin) => OptSign switch
    {
        OPT_SIGN.OS_ADD => cur + Val,
        OPT_SIGN.OS_MUL => cur * Val,
        OPT_SIGN.OS_DIV => Val == 0 ? cur : cur / Val,
        OPT_SIGN.OS_ADD_RATE => cur + Val * origin / 100,
        OPT_SIGN.OS_MUL_RATE => Val * cur / 100,
        OPT_SIGN.OS_FUNC0 => CustomFunction?.Invoke(box, cur) ?? cur,
        _ => cur,
    };
}

/// <summary>One value: what it is by itself, and everything that changes it. Broken numbers are kept ten thousandfold.</summary>
public sealed class PropertyUpdater
{
    const int CURRENT_FLOAT_PRECISION = 10000, None = -1;

    readonly List<UpdateInfo> m_UpdateList = new();
    /// <summary>
    /// -1 stands for no result yet; it cannot be mistaken for one, because results are limited to 0
    /// and above.
    /// </summary>
    long m_BaseValue, m_LastResult = None;
    int m_PropertyID = None;
    bool m_IsFloat, m_UpdateFlag;

    public PROP_UPDATE_EVENT? OnUpdate;

    public bool IsFloat() => m_IsFloat;
    public bool IsValid() => m_PropertyID != None;
    public bool HasUpdate() => m_UpdateFlag;
    public void SetUpdateFlag() => m_UpdateFlag = true;
    public bool UpdateListIsEmpty() => m_UpdateList.Count == 0;

    /// <summary>
    /// The float overload makes this a property of broken numbers: 1.5 is kept as 15000.
    /// </summary>
    public void RegisterProperty(int pid, float init_val) => Register(pid, true, (long)(init_val * CURRENT_FLOAT_PRECISION));
    public void RegisterProperty(int pid, long init_val) => Register(pid, false, init_val);
    void Register(int pid, bool isFloat, long value) => (m_PropertyID, m_IsFloat, m_BaseValue, m_LastResult) = (pid, isFloat, value, None);

    public void UpdateInitProperty(float init_val) => UpdateInitProperty((long)(init_val * CURRENT_FLOAT_PRECISION));
    /// <summary>
    /// Stores the number as it is kept, without scaling. An int argument picks this overload and
    /// not the float one, so for a broken-number property the caller has to scale it first.
    /// </summary>
    public void UpdateInitProperty(long init_val) => (m_BaseValue, m_LastResult, m_UpdateFlag) = (init_val, None, true);

    /// <summary>
    /// Brings a change to the scale of the base value, so that an addition of 0.5 to a kept 15000
    /// adds 5000. The cast cuts off the rest: 2.7 on a whole-number property becomes 2.
    /// </summary>
    long Scaled(double val) => (long)(m_IsFloat ? val * CURRENT_FLOAT_PRECISION : val);

    /// <summary>Answers the place of the change, by which it can be taken back.</summary>
    public int RegisterUpdate(PROP_UPD_FUNC custom_func, OPT_SIGN opt_sign, PROPERTY_UPDATE_SRC_TYPE src_type, long src_id, uint src_obj_id) => Add(new(0, custom_func, opt_sign, src_type, src_id, src_obj_id));
    public int RegisterUpdate(double val, OPT_SIGN opt_sign, PROPERTY_UPDATE_SRC_TYPE src_type, long src_id, uint src_obj_id) => Add(new(Scaled(val), null, opt_sign, src_type, src_id, src_obj_id));

    int Add(UpdateInfo change)
    {
        m_UpdateFlag = true;
        // The first free place is used again, which keeps the list short and the places of the
        // other changes as they were.
        int at = m_UpdateList.FindIndex(one => !one.IsValid());
        if (at < 0)
        {
            m_UpdateList.Add(change);
            return m_UpdateList.Count - 1;
        }
        m_UpdateList[at] = change;
        return at;
    }

    public void UnRegisterUpdate(PROPERTY_UPDATE_SRC_TYPE src_type, long src_id)
    {
        // Changes registered with source -1 cannot be taken back by source, only by place.
        if (src_id == None) return;
        for (int i = 0; i < m_UpdateList.Count; i++)
            if (m_UpdateList[i].SrcType == src_type && m_UpdateList[i].SrcID == src_id) UnRegisterUpdate(i);
    }

    public void UnRegisterUpdate(int idx)
    {
        if ((uint)idx >= m_UpdateList.Count) return;
        // Blanked and not removed, since removing it would move every later change away from the
        // place its owner holds. The default has no value and no function, which is what IsValid
        // calls free.
        m_UpdateList[idx] = default;
        m_UpdateFlag = true;
    }

    public void CleanUp()
    {
        if (!IsValid()) return;
        // Places handed out before are void from here on, and OnUpdate is dropped, so listeners
        // have to subscribe again.
        m_UpdateList.Clear();
        (m_PropertyID, m_BaseValue, m_LastResult, m_UpdateFlag, OnUpdate) = (None, 0, 0, false, null);
    }

    /// <summary>Works the value out when something has changed, within 0 and the value that bounds it.</summary>
    public long Update(PropertyInfo info, PropertyLogicBox data_box)
    {
        // The bound is read from the box as it stands, so it has to be brought up to date before
        // the value it limits.
        long most = info.MaxType >= 0 ? data_box.GetPropValue(info.MaxType) : long.MaxValue, before = m_LastResult, value = data_box.GetPropValue(info.Type);
        // The second test notices a whole number that was written into the box from elsewhere.
        // After a result of 100, a direct write of 80 is calculated again and put back to 100.
        if (m_UpdateFlag || Scaled(value) != m_LastResult) value = m_LastResult = Math.Clamp(Calculate(data_box), 0, Math.Max(0, most));
        // Lowered before the event goes out, so a change that a listener registers stays marked
        // for the next round.
        m_UpdateFlag = false;
        data_box.SetPropValue(info.Type, (int)value);
        // A new base value sets the last result to -1, so listeners are told then even when the
        // number comes out the same.
        if (m_LastResult != before) OnUpdate?.Invoke(info.Type, value, value);
        return value;
    }

    long Calculate(PropertyLogicBox box)
    {
        // The sort is stable: by source first, then by place in the list. ToLookup reads the whole
        // list at once, before any custom function runs.
        var changes = m_UpdateList.Where(one => one.IsValid()).OrderBy(one => one.SrcType).ToLookup(one => one.OptSign == OPT_SIGN.OS_ADD);
        // With base 100 and an addition of 50, origin is 150. An OS_ADD_RATE of 20 then gives 180,
        // and an OS_MUL_RATE of 50 from a later source gives 90.
        long origin = changes[true].Where(one => one.SrcType < PROPERTY_UPDATE_SRC_TYPE.PUST_APPEND).Aggregate(m_BaseValue, (cur, one) => one.Apply(box, cur, 0));
        return changes[false].Where(one => one.SrcType < PROPERTY_UPDATE_SRC_TYPE.PUST_NUM).Aggregate(origin, (cur, one) => one.Apply(box, cur, origin));
    }
}

/// <summary>All values of one object, and the changes that end with time.</summary>
public sealed class PropertyUpdaterBox
{
    /// <summary>
    /// DurationTick is the tick at which the change ends, not its length; UpdID is its place in the
    /// updater of PID.
    /// </summary>
    readonly record struct TimeUpdInfo(int PID, int UpdID, uint DurationTick);

    /// <summary>
    /// One for each number from 0 to 66, the properties before BASE_PROP_END.
    /// </summary>
    readonly PropertyUpdater[] m_Box = [.. Enumerable.Range(0, 67).Select(_ => new PropertyUpdater())];
    readonly List<TimeUpdInfo> m_TimeUpdList = new();
    PropertyLogicBox m_PropertyDataBox = new();
    /// <summary>
    /// FlushAll does nothing while this is down. Create, SetUpdateFlag and UpdateInitProperty raise
    /// it; Flush and DoUpdate work without it.
    /// </summary>
    bool m_UpdateFlag = true;

    public void Create(PropertyLogicBox data_box)
    {
        m_PropertyDataBox = data_box;
        // Marks everything, so that the next FlushAll fills the new box completely.
        SetUpdateFlag(-1);
    }

    public void CleanUp()
    {
        m_UpdateFlag = false;
        m_TimeUpdList.Clear();
        foreach (var updater in m_Box) updater.CleanUp();
    }

    /// <summary>
    /// An unknown number gets a fresh updater that belongs to nobody, so callers need no null
    /// check, but what they register there is lost.
    /// </summary>
    public PropertyUpdater GetUpdater(int pid) => (uint)pid < m_Box.Length ? m_Box[pid] : new();

    /// <summary>-1 is all of them.</summary>
    public void SetUpdateFlag(int pid)
    {
        if (pid < -1 || pid >= m_Box.Length) return;
        m_UpdateFlag = true;
        foreach (var updater in pid == -1 ? m_Box : [m_Box[pid]]) updater.SetUpdateFlag();
    }

    public void UpdateInitProperty(int pid, float init_val) { m_UpdateFlag = true; GetUpdater(pid).UpdateInitProperty(init_val); }
    public void UpdateInitProperty(int pid, long init_val) { m_UpdateFlag = true; GetUpdater(pid).UpdateInitProperty(init_val); }

    /// <summary>Ends after that many milliseconds; 0 is never.</summary>
    public int RegisterUpdate(int pid, PROP_UPD_FUNC func, OPT_SIGN opt_sign, PROPERTY_UPDATE_SRC_TYPE src_type, long src_id, uint src_obj_id, uint duration_tick = 0) =>
        Timed(pid, updater => updater.RegisterUpdate(func, opt_sign, src_type, src_id, src_obj_id), duration_tick);
    public int RegisterUpdate(int pid, double val, OPT_SIGN opt_sign, PROPERTY_UPDATE_SRC_TYPE src_type, long src_id, uint src_obj_id, uint duration_tick = 0) =>
        Timed(pid, updater => updater.RegisterUpdate(val, opt_sign, src_type, src_id, src_obj_id), duration_tick);

    int Timed(int pid, Func<PropertyUpdater, int> register, uint duration)
    {
        // The -1 can be handed to UnRegisterUpdate, which ignores it.
        if ((uint)pid >= m_Box.Length) return -1;
        int place = register(m_Box[pid]);
        // uint.MaxValue counts as endless too.
        if (duration is not (0 or uint.MaxValue)) RegTimeUpd(pid, duration, place);
        return place;
    }

    public void RegTimeUpd(int pid, uint duration_tick, int upd_id) => m_TimeUpdList.Add(new(pid, upd_id, TimeAPI.GetTick() + duration_tick));

    public void UnRegisterPropertyUpdate(PROPERTY_UPDATE_SRC_TYPE src_type, long src_id)
    {
        foreach (var updater in m_Box) updater.UnRegisterUpdate(src_type, src_id);
    }

    /// <summary>Takes back what has had its time.</summary>
    public void HeartBeat(uint tick) => m_TimeUpdList.RemoveAll(timed =>
    {
        // A change of 3000 registered at tick 10000 still holds at 13000 and goes at the first
        // heartbeat after that.
        if (timed.DurationTick >= tick) return false;
        GetUpdater(timed.PID).UnRegisterUpdate(timed.UpdID);
        return true;
    });

    public void Flush(int pid) => DoUpdate(pid);

    /// <summary>First what bounds it.</summary>
    public void DoUpdate(int pid)
    {
        // Numbers from 67 up have no updater and are left as the box has them.
        if (GamePropertyHelper.GetBasePropertyInfoByInt(pid) is not { } info || info.Type >= m_Box.Length) return;
        if (info.MaxType >= 0) DoUpdate(info.MaxType);
        m_Box[info.Type].Update(info, m_PropertyDataBox);
    }

    public void FlushAll()
    {
        // Goes up by number, so a custom function sees the new values of lower numbers and the old
        // ones of higher numbers.
        for (int pid = 0; m_UpdateFlag && pid < m_Box.Length; pid++)
            if (m_Box[pid].HasUpdate()) DoUpdate(pid);
        m_UpdateFlag = false;
    }
}
