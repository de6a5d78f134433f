using ClientLogic.Logic;
using ClientNet.Common.Base;
using ClientNet.Network;

namespace ClientLogic;

/// <summary>The modules by number. A received packet goes to the module that registered its id.</summary>
public sealed class LogicBox : IPacketEventContainer
{
    readonly ClientLogicBase[] m_LogicList;

    public LogicBox(LogicClient client) : base(NetDefine.MAX_PACKET_ID)
    {
        m_LogicList =
        [
            new BaseLogic(client), new ChatLogic(client), new ItemLogic(client), new MailLogic(client),
            new NPCLogic(client), new RankLogic(client), new CarnivalLogic(client),
        ];
        foreach (var logic in m_LogicList) RegisterChildPacketEvents(logic);
    }

    /// <summary>How many packets have come so far. Whoever has read something out of the records knows by it that they may have changed.</summary>
    public int Heard { get; private set; }

    public override int DoEvent(uint event_id, Packet? pack, Args? args)
    {
        Heard++;
        return base.DoEvent(event_id, pack, args);
    }

    public T GetLogic<T>(int lg_idx) where T : ClientLogicBase => (T)m_LogicList[lg_idx];

    public void Init() { foreach (var logic in m_LogicList) logic.Init(); }
    public void CleanUp() { foreach (var logic in m_LogicList) logic.CleanUp(); }
    public void HeartBeat(uint tick) { foreach (var logic in m_LogicList) logic.HeartBeat(tick); }
    public void OnLeaveScene(int flag) { foreach (var logic in m_LogicList) logic.OnLeaveScene(flag); }
}
