using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using static ClientLogic.NetPacket.GAME_PACKET_LIST;
using static ClientLogic.NetPacket.PDMailList.OPT_LIST;

namespace ClientLogic.Logic;

public enum MAIL_OPERATE_TYPE { MOT_NOTHING, MOT_READ, MOT_DELETE, MOT_RECEIVE_ITEM, MOT_DELELTE_REAL }

/// <summary>The player's mails as the server keeps them.</summary>
public sealed class MailLogic(LogicClient client) : ClientLogicBase(client)
{
    const int NewMailSound = 1060063;

    public Dictionary<long, DMailInfo> AllMailInfo { get; } = new();

    public static int GetLogicType() => 3;
    public override void RegisterPacketEventList() => On<PDMailList>(PE_MAIL_LIST_SC, MailList_OnResult);

    public override void Init() => GetMainPlayer().GetEventBox().AddEventHandler((uint)MAX_PLAYER_EVENT.ON_ENTER_SCENE_FIRST, (_, _, _, _) =>
    {
        MailQuery_OnRequest();
        return 0;
    });

    public override void CleanUp() => AllMailInfo.Clear();
    public override void OnLeaveScene(int flag)
    {
        if (flag == 1) CleanUp();
    }

    public void MailQuery_OnRequest() => Send(PE_MAIL_QUERY_CS);
    public void MailOperate_OnRequest(long mail_id, int opr_type) => Send<PDMailOperate>(PE_MAIL_OPERATE_CS, body =>
    {
        body.MailID = mail_id;
        body.OperateType = (byte)opr_type;
    });

    void MailList_OnResult(PDMailList input)
    {
        var mail = AllMailInfo.GetValueOrDefault(input.MailID);
        switch ((PDMailList.OPT_LIST)input.Opt)
        {
            case OPT_NEW_MAIL:
                if (mail == null) SoundManager.PlayUI(NewMailSound);        // else something was added to it
                if (!input.MailList.IsEmpty())
                {
                    Store(input.MailList[0]);
                    GetGraphicInterface().OnMailNew(input.MailList[0].MailID);
                }
                break;
            case OPT_UPDATE_MAIL_FLAG when mail != null:
                mail.MailFlag[(int)MAIL_FLAG_TYPE.MFT_READ] = true;
                GetGraphicInterface().OnUpdateMailFlag(input.MailID);
                break;
            case OPT_RECV_ATTACHMENT when mail != null:
                mail.MailFlag[(int)MAIL_FLAG_TYPE.MFT_READ] = mail.MailFlag[(int)MAIL_FLAG_TYPE.MFT_RECEIVE_ITEM] = true;
                GetGraphicInterface().OnUpdateMailAttachent(input.MailID);
                Mvc.Send(MailUI_GetReward, input.MailID);
                break;
            case OPT_DEL_MAIL when mail != null:
                AllMailInfo.Remove(input.MailID);
                GetGraphicInterface().OnUpdateMailDelete(input.MailID);
                Mvc.Send(MailUI_MailUpdate);
                break;
            case INS_START: AllMailInfo.Clear(); break;
            case INS_RECEIVE or INS_COMPLETE:
                for (var i = 0; i < input.MailList.GetSize(); i++) Store(input.MailList[i]);
                if (input.Opt == (byte)INS_COMPLETE) GetGraphicInterface().OnMailList();
                break;
        }
        Mvc.Send(MainUI_MailUpdate);
    }

    void Store(DMailInfo info)
    {
        if (!AllMailInfo.TryGetValue(info.MailID, out var mail)) AllMailInfo[info.MailID] = mail = new DMailInfo();
        mail.CopyFrom(info);
    }
}
