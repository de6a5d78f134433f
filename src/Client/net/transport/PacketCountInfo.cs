/*
 * Keeps one counter item per packet id, created up front, so that counting is an array access.
 * OnSend and OnRecv add to the totals and to a running window, which turns into a per-second rate
 * when a packet arrives after its end. Disconnect moves the byte totals aside for the next
 * connection, and Lines turns everything into text.
 */
using System.Collections.Generic;
using System.Linq;
using ClientNet.Common.Base;

namespace ClientNet.Network;

/// <summary>How much of each packet has travelled.</summary>
public sealed class PacketCountInfo
{
    const uint LastSecArg = 2;

    public sealed class CountItem(ushort id)
    {
        uint LastSec;
        public readonly ushort PacketID = id;
        /// <summary>Packets a second in the last whole window, and those of the running one.</summary>
        public long LastSecSendTimes, LastSecSendCount, LastSecRecvTimes, LastSecRecvCount;
        public long SendTimes, SendSize, RecvTimes, RecvSize;
        /// <summary>Bytes of the connection before.</summary>
        public long LastSendSize, LastRecvSize;

        public bool IsValid() => PacketID is not (0 or ushort.MaxValue);

        internal void OnSend(int size)
        {
            if (Count(ref LastSecSendTimes, ref LastSecSendCount)) LastSec = TimeAPI.GetTime();
            SendTimes++;
            SendSize += size;
        }

        internal void OnRecv(int size)
        {
            Count(ref LastSecRecvTimes, ref LastSecRecvCount);
            RecvTimes++;
            RecvSize += size;
        }

        // Answers whether a new window begins; the sending side keeps its start.
        bool Count(ref long times, ref long count)
        {
            bool isOver = TimeAPI.GetTime() - LastSec >= LastSecArg;
            // Whole division by the window length: 7 packets counted over 2 seconds give a rate of
            // 3. The packet that ends the window is counted as the first of the new one.
            if (isOver) (times, count) = (count / LastSecArg, 0);
            count++;
            return isOver;
        }

        public void Disconnect()
        {
            (LastSendSize, LastRecvSize) = (SendSize, RecvSize);
            // The byte totals start over, while SendTimes and RecvTimes run on across connections.
            SendSize = RecvSize = 0;
        }

        /// <summary>
        /// The empty text is what Lines filters on, so an item drops out after a disconnect until
        /// it carries bytes again.
        /// </summary>
        public override string ToString() => SendSize == 0 && RecvSize == 0 ? ""
            : $"PackID:{PacketID} SendTimes:{SendTimes} SendSize:{SendSize} RecvTimes:{RecvTimes} RecvSize:{RecvSize}";
    }

    readonly CountItem[] Packets = new CountItem[NetDefine.MAX_PACKET_ID];

    public PacketCountInfo()
    {
        // The counter is a ushort, so the loop ends only while MAX_PACKET_ID is no more than
        // 65535.
        for (ushort id = 0; id < Packets.Length; id++) Packets[id] = new(id);
    }

    public CountItem GetItem(ushort packid) => Packets[packid];
    public void Disconnect() { foreach (var item in Packets) item.Disconnect(); }

    /// <summary>The whole, then each packet that has travelled.</summary>
    public IEnumerable<string> Lines() => Packets.Select(item => item.ToString()).Where(line => line != "").Prepend(ToString());

    public override string ToString()
    {
        long send = 0, recv = 0, lastSend = 0, lastRecv = 0;
        foreach (var item in Packets)
        {
            send += item.SendSize;
            recv += item.RecvSize;
            lastSend += item.LastSendSize;
            lastRecv += item.LastRecvSize;
        }
        return $"send:{send} recv:{recv} last send:{lastSend} last recv:{lastRecv}";
    }
}
