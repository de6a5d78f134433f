/*
 * Passes event values through a few shared slots: a setter fills them before the event is raised,
 * and the handler reads them back with the getter of the same event. Slot 0 serves all the events,
 * so values must be read before the next setter runs.
 */
using ClientNet.Common.Base;

namespace ClientNet.Network;

/// <summary>What the socket's events carry: one object, filled anew for each event.</summary>
public sealed class NetEventArgs : Args
{
    uint m_SockID = uint.MaxValue;
    readonly AutoVar[] m_List = new AutoVar[3];

    /// <summary>
    /// Resets the socket id alone; the slots keep their values until a setter replaces them.
    /// </summary>
    public void CleanUp() => m_SockID = uint.MaxValue;

    public void ConnectResultEvent_SetArgs(bool IsSuccess) => m_List[0] = new(IsSuccess);
    public void ConnectResultEvent_SetArgs(out bool IsSuccess) => IsSuccess = m_List[0].AVBool;

    public void DisconnectPakcetEvent_SetArgs(int reason, uint socket_id)
    {
        m_List[0] = new(reason);
        m_SockID = socket_id;
    }

    public void DisconnectPakcetEvent_GetArgs(out int reason, out uint socket_id)
    {
        reason = m_List[0].AVInt;
        socket_id = m_SockID;
    }

    public void SendPacketEvent_SetArgs(ushort pack_id) => m_List[0] = new(pack_id);
    public void SendPacketEvent_GetArgs(out ushort pack_id) => pack_id = m_List[0].AVUshort;

    public void RecvErrorPacketEvent_SetArgs(ushort pack_id, uint pack_size)
    {
        m_List[0] = new(pack_id);
        m_List[1] = new(pack_size);
    }

    public void RecvErrorPacketEvent_GetArgs(out ushort pack_id, out uint pack_size)
    {
        pack_id = m_List[0].AVUshort;
        pack_size = m_List[1].AVUInt;
    }
}
