using System.Collections.Generic;
using ClientNet.Common.Base;

namespace ClientLogic.GameCommon;

/// <summary>The moments of the local player's life.</summary>
public enum MAX_PLAYER_EVENT : uint
{
    ON_MAIN_PLAYER_CREATED, ON_ENTER_SCENE_FIRST, ON_ENTER_SCENE, ON_LEAVE_SCENE, ON_ITEM_NUM_UPDATE,
    ON_RESET_DAILY, ON_RESET_WEEK, ON_RESET_MONTH, ON_MPE_NUM,
}

public delegate int LogicEventHandler(object? obj, int arg1, ulong arg2, Args? ext_arg);

/// <summary>Numbered events and who listens to them. A handler keeps its slot when others are removed.</summary>
public sealed class EventBox
{
    readonly List<LogicEventHandler?>[] m_Event;

    public EventBox(int max_event_id)
    {
        m_Event = new List<LogicEventHandler?>[max_event_id];
        for (var i = 0; i < max_event_id; i++) m_Event[i] = new();
    }

    /// <summary>Takes the first free slot and answers its index; -1 for an unknown event.</summary>
    public int AddEventHandler(uint event_id, LogicEventHandler handler)
    {
        if (event_id >= m_Event.Length) return -1;
        var slots = m_Event[event_id];
        var free = slots.IndexOf(null);
        if (free < 0)
        {
            free = slots.Count;
            slots.Add(null);
        }
        slots[free] = handler;
        return free;
    }

    public void RemoveEventHandler(uint event_id, int handlerid)
    {
        if (event_id < m_Event.Length && (uint)handlerid < (uint)m_Event[event_id].Count) m_Event[event_id][handlerid] = null;
    }

    /// <summary>Calls the handlers in slot order; one added meanwhile waits for the next time.</summary>
    public void DoEvent(uint event_id, object? obj = null, int arg1 = int.MaxValue, ulong arg2 = ulong.MaxValue, Args? ext_arg = null)
    {
        if (event_id >= m_Event.Length) return;
        var slots = m_Event[event_id];
        for (int i = 0, count = slots.Count; i < count; i++) slots[i]?.Invoke(obj, arg1, arg2, ext_arg);
    }
}
