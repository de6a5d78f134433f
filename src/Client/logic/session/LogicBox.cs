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

    public T GetLogic<T>(int lg_idx) where T : ClientLogicBase => (T)m_LogicList[lg_idx];

    public void Init() { foreach (var logic in m_LogicList) logic.Init(); }
    public void CleanUp() { foreach (var logic in m_LogicList) logic.CleanUp(); }
    public void HeartBeat(uint tick) { foreach (var logic in m_LogicList) logic.HeartBeat(tick); }
    public void OnLeaveScene(int flag) { foreach (var logic in m_LogicList) logic.OnLeaveScene(flag); }
}
