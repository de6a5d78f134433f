using System;
using ClientNet.Network;

namespace ClientNet.Common.Base;

public enum COMMON_RET_CODE
{
    RET_IGNORE = -1, RET_SUCCESS, RET_FAIL, RET_POSTED, RET_BREAK, RET_EXIT, RET_DELAY, RET_DELETE,
    ERR_BASE_CONFIG_ENC_FUNC_TIMEOUT, RET_NUM = 10,
}

/// <summary>What an event carries besides its packet.</summary>
public abstract class Args;

/// <summary>Handles an event or a packet; answers 0 on success.</summary>
public delegate int PacketEventHandler(uint event_id, Packet? pack, Args? args);

/// <summary>Hands each packet to the handler of its id, or to the child table that claimed the id.</summary>
public class IPacketEventContainer
{
    readonly PacketEventHandler?[] handlers;
    readonly IPacketEventContainer?[] children;
    uint m_MinEventID, m_MaxEventID;

    public IPacketEventContainer(int max_event_num)
    {
        handlers = new PacketEventHandler?[max_event_num];
        children = new IPacketEventContainer?[max_event_num];
        m_MinEventID = (uint)max_event_num;
    }

    /// <summary>Where a table registers its own handlers.</summary>
    public virtual void RegisterPacketEventList() { }
    public virtual int DefaultHandler(uint event_id, Packet? pack) => 0;
    public virtual uint GetMinPEID() => m_MinEventID;
    /// <summary>One past the highest own id.</summary>
    public virtual uint GetMaxPEID() => m_MaxEventID;
    public virtual bool HasHandler(uint event_id) =>
        event_id < handlers.Length && (handlers[event_id] != null || children[event_id] != null);

    /// <summary>The first handler of an id stays, without one the default's answer. It takes the id back from a child.</summary>
    public bool RegisterPacketEvent(uint event_id, PacketEventHandler? func)
    {
        if (event_id >= handlers.Length) return false;
        handlers[event_id] ??= func ?? ((id, pack, _) => DefaultHandler(id, pack));
        children[event_id] = null;
        m_MinEventID = Math.Min(m_MinEventID, event_id);
        m_MaxEventID = Math.Max(m_MaxEventID, event_id + 1);
        return true;
    }

    /// <summary>Lets the child register its handlers and claim their ids. An id stays with the first child that claimed it.</summary>
    public virtual void RegisterChildPacketEvents(IPacketEventContainer? child)
    {
        if (child == null) return;
        child.RegisterPacketEventList();
        for (var id = child.GetMinPEID(); id < child.GetMaxPEID() && id < handlers.Length; id++)
        {
            if (!child.HasHandler(id) || children[id] != null) continue;
            handlers[id] = null;
            children[id] = child;
        }
    }

    /// <summary>Answers what the handler answers, or 1 for an id that nobody handles.</summary>
    public virtual int DoEvent(uint event_id, Packet? pack, Args? args)
    {
        if (event_id >= handlers.Length) return (int)COMMON_RET_CODE.RET_FAIL;
        if (handlers[event_id] is { } handler) return handler(event_id, pack, args);
        return children[event_id]?.DoEvent(event_id, pack, args) ?? (int)COMMON_RET_CODE.RET_FAIL;
    }
}
