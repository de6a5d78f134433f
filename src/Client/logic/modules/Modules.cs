using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;
using static ClientLogic.NetPacket.GAME_PACKET_LIST;

namespace ClientLogic.Logic;

/// <summary>Commands to the services of NPCs.</summary>
public sealed class NPCLogic(LogicClient client) : ClientLogicBase(client)
{
    public static int GetLogicType() => 4;
    public override void RegisterPacketEventList() =>
        On<PDNpcServiceResult>(PE_NPC_SERVICE_RESULT_SC, input => GetGraphicInterface().OnServiceResult(input));
    public void SendNpcServiceCmd(PDNpcService cmd) => Send<PDNpcService>(PE_NPC_SERVICE_CS, body => body.CopyFrom(cmd));
}

/// <summary>The server's timed events, each at the place of its index.</summary>
public sealed class CarnivalLogic(LogicClient client) : ClientLogicBase(client)
{
    public CustomArray<CarnivalStatus> CarnivalStatusList { get; } = new(128);

    public static int GetLogicType() => 6;

    public override void RegisterPacketEventList()
    {
        On<PDCarnivalStatusList>(PE_CARNIVAL_STATUS_LIST_SC, CarnivalStatusList_OnResult);
        On<PDCarnivalStatus>(PE_CARNIVAL_STATUS_SC, CarnivalStatus_OnResult);
    }

    public CarnivalStatus? FindCarnivalStatus(ushort carnival_id) =>
        carnival_id < CarnivalStatusList.GetMaxNum() ? CarnivalStatusList[carnival_id] : null;

    public override void CleanUp() => CarnivalStatusList.CleanUp();
    public override void OnLeaveScene(int flag)
    {
        if (flag == 1) CleanUp();
    }

    void CarnivalStatusList_OnResult(PDCarnivalStatusList input)
    {
        CarnivalStatusList.CopyFrom(input.StatusList);
        GetGraphicInterface().OnCarnivalStatusList();
    }

    // an empty new key ends the carnival of the old one
    void CarnivalStatus_OnResult(PDCarnivalStatus input)
    {
        var isStart = input.NewStatus.IsValid();
        var index = (isStart ? input.NewStatus : input.OldStatus).CarnivalID.GetCarnivalIndex();
        if (index >= CarnivalStatusList.GetMaxNum()) return;
        CarnivalStatusList.Update((int)index, input.NewStatus);
        GetGraphicInterface().OnUpdateCarnivalStatus((ushort)index, isStart);
    }
}
