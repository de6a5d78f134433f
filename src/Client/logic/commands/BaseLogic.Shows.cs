using ClientLogic.NetPacket;
using static ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;

namespace ClientLogic.Logic;

// The travelling players.
public sealed partial class BaseLogic
{
    public void Show_Begin(ShowPlace place) => Command(CMD_WATCH_SHOW, 0, (int)place);
    /// <summary>It was watched to the end: pays.</summary>
    public void Show_End(ShowPlace place) => Command(CMD_WATCH_SHOW, 1, (int)place);

    void OnWatchShow(PDWorldClientToClientSC input)
    {
        var (place, left, sector) = ((ShowPlace)input.GetArg(0), input.GetArg(1), input.GetArg(2));
        if (place == ShowPlace.Keys) LocalSave.Instance.UserInfo_SetAdKeyCount(left);
        else LocalSave.Instance.BattleAd_Set(left);
        if (sector >= 0) WheelCtrl.StopAt(sector, 0);
    }
}
