using System;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;
using ClientNet.Common.Base;

namespace ClientNet.Network;

/// <summary>One connection to the game server. It never blocks; the owner polls it once a frame.
/// Whatever goes wrong closes it with a reason and one disconnect event.</summary>
public sealed class ClientSocket
{
    const int RecvErrorBase = 150000, MostChunks = 64;

    readonly SocketBufferQueue m_SendQueue = new(NET_IO_TYPE.IO_SEND, 32, 32);
    readonly PacketParseBuffer m_RecvParser = new();
    readonly NetEventArgs args = new();
    readonly byte[] m_RecvBuffer = new byte[NetDefine.SOCKET_BUF_SIZE], frame = new byte[NetDefine.MAX_PACKET_SIZE];
    Socket? CSocket;
    Task? is_connect; // the attempt of this very socket, so that an abandoned one cannot answer for the next
    uint m_SocketID;

    /// <summary>Small packets leave shortened.</summary>
    public bool EnableCompress { get; set; } = true;
    /// <summary>Bytes packed so far, and those that shortening saved.</summary>
    public long CompressTotalSize { get; private set; }
    public long CompressSavedSize { get; private set; }

    public CONNECT_STATUS CStatus { get; private set; } = CONNECT_STATUS.CS_CLOSED;
    public PacketEventHandler? Event_ConnectResult, Event_RecvPacket, Event_SocketError, Event_Disconnect;
    /// <summary>Hears of a packet before it is queued; any answer but 0 drops it.</summary>
    public PacketEventHandler? Event_SendPacket;

    public void SetSocketID(uint sock_id) => m_SocketID = sock_id;
    public uint GetSocketID() => m_SocketID;
    public bool IsConnected() => CStatus == CONNECT_STATUS.CS_CONNECTED && CSocket is { Connected: true };

    /// <summary>Starts to connect; <see cref="CheckConnectResult"/> tells the outcome in a later frame.</summary>
    public void Connect(IPEndPoint addr)
    {
        CStatus = CONNECT_STATUS.CS_CONNECTING;
        try
        {
            CSocket = new Socket(addr.AddressFamily, SocketType.Stream, ProtocolType.Tcp)
            {
                Blocking = false, NoDelay = true, SendTimeout = 1000, LingerState = new LingerOption(true, 10),
            };
            CSocket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
            CSocket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, 5);
            CSocket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, 1);
            is_connect = CSocket.ConnectAsync(addr);
            // a near peer may refuse at once: that is told in a later frame, as by a far one
            if (is_connect.Exception?.InnerException is SocketException { SocketErrorCode: not SocketError.ConnectionRefused } refused) Refused(refused);
        }
        catch (SocketException e) { Refused(e); }
    }

    /// <summary>The system did not even try.</summary>
    void Refused(SocketException e) => Disconnect((int)e.SocketErrorCode * 1000 + (int)SOCKET_CLOSE_REASON.SCR_IOCP_NOTIFY_CLOSE);

    public void CheckConnectResult(int wait = 0)
    {
        if (CStatus != CONNECT_STATUS.CS_CONNECTING || is_connect == null || Task.WaitAny([is_connect], wait / 1000) < 0) return;
        if (!is_connect.IsCompletedSuccessfully)
        {
            _ = is_connect.Exception; // seen
            Disconnect((int)SOCKET_CLOSE_REASON.SCR_CLIENT_SOCKET_CONNECT_FAIL);
            return;
        }
        m_SendQueue.CleanUp(false);
        m_RecvParser.CleanUp();
        CStatus = CONNECT_STATUS.CS_CONNECTED;
        args.ConnectResultEvent_SetArgs(true);
        Event_ConnectResult?.Invoke((uint)NET_EVENT_LIST.EV_CONNECT_RESULT, null, args);
    }

    /// <summary>Receives what has arrived and delivers every whole packet. It waits for input up to the given microseconds.</summary>
    public bool ProcInput(int wait = 0)
    {
        if (!IsConnected() || !CSocket!.Poll(wait, SelectMode.SelectRead)) return true;
        var socket = CSocket;
        for (var chunk = 0; chunk < MostChunks && socket == CSocket; chunk++)
        {
            var received = socket.Receive(m_RecvBuffer, SocketFlags.None, out var error);
            if (error == SocketError.WouldBlock) return true;
            if (error != SocketError.Success) return !Disconnect(RecvErrorBase + (int)error);
            if (received == 0) return !Disconnect((int)SOCKET_CLOSE_REASON.SCR_CLIENT_NOTIFY_DISCONNECT);
            if (!ParseInput(m_RecvBuffer.AsSpan(0, received)))
                return socket == CSocket && !Disconnect((int)SOCKET_CLOSE_REASON.SCR_SOCKET_PROC_INPUT_FAIL);
            if (received < m_RecvBuffer.Length) return true;
        }
        return true;
    }

    bool ParseInput(ReadOnlySpan<byte> bytes)
    {
        while (bytes.Length > 0)
        {
            var taken = m_RecvParser.Write(bytes);
            if (taken == 0) return false;
            bytes = bytes[taken..];
            while (m_RecvParser.Next() is { } packet)
            {
                PacketPool.GetSingleton().OnRecvPacket(packet, m_RecvParser.FrameSize);
                if (Event_RecvPacket == null) packet.QuickDispose();
                else Event_RecvPacket((uint)NET_EVENT_LIST.EV_RECV_PACKET, packet, args);
            }
            if (m_RecvParser.Error == 0) continue;
            args.RecvErrorPacketEvent_SetArgs(m_RecvParser.ErrorID, m_RecvParser.ErrorSize);
            Event_SocketError?.Invoke((uint)m_RecvParser.Error, null, args);
            return false;
        }
        return true;
    }

    /// <summary>Frames the packet into the send queue, which leaves with the next <see cref="ProcOutput"/>.</summary>
    public void SendPacket(Packet pack)
    {
        var length = PacketPacker.GetSingleton().Pack(frame, pack, out int saved, EnableCompress);
        if (length == 0) return;
        CompressTotalSize += length + saved;
        CompressSavedSize += saved;
        args.SendPacketEvent_SetArgs(pack.PacketID);
        if (Event_SendPacket?.Invoke(pack.PacketID, pack, args) is { } veto && veto != 0) return;
        if (!m_SendQueue.Write(frame.AsSpan(0, length))) return;
        PacketPool.GetSingleton().OnSendPacket(pack, length);
        if (m_SendQueue.GetUnReadSize() > 4 * NetDefine.SOCKET_BUF_SIZE) ProcOutput();
    }

    public bool ProcOutput()
    {
        if (!IsConnected()) return true;
        while (m_SendQueue.ReadBuffer() is { } buffer)
        {
            var waiting = buffer.Unread;
            if (CSocket!.Send(waiting, SocketFlags.None, out _) != waiting.Length)
                return !Disconnect((int)SOCKET_CLOSE_REASON.SCR_CLIENT_SOCKET_SEND_FAIL);
            buffer.OnRead(waiting.Length);
            m_SendQueue.OnRead(waiting.Length);
        }
        m_SendQueue.CleanUp(false);
        return true;
    }

    /// <summary>Closes the connection. A handler of the disconnect event that closes again is told a second time.</summary>
    public bool Disconnect(int reason)
    {
        var socket = CSocket;
        if (CStatus is CONNECT_STATUS.CS_CONNECTING or CONNECT_STATUS.CS_CONNECTED)
        {
            args.DisconnectPakcetEvent_SetArgs(reason, m_SocketID);
            Event_Disconnect?.Invoke((uint)NET_EVENT_LIST.EV_DISCONNECT, null, args);
            if (socket != CSocket) return true; // the handler has closed it, and may have connected anew
        }
        // what is still to be sent may hold the close up for seconds
        if (socket != null) Task.Run(socket.Dispose);
        CSocket = null;
        CStatus = CONNECT_STATUS.CS_CLOSED;
        return true;
    }
}
