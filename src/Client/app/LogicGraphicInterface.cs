using ClientLogic;
using ClientLogic.NetPacket;
using ClientLogic.ObjClient;
using ClientNet.Common.Base;
using Com.Core;
using Com.Define;

namespace Client;

/// <summary>What the game's surface does when the session has news.</summary>
public sealed class LogicGraphicInterface : GraphicInterface
{
    const int ClosedByClient = 37;

    static void OnSocket(int err)
    {
        if (LocalSave.Instance.IsCanShowNetDoing) Facade.UIEventMgr.OnGameEvent(UI_EVENT_TYPE.UI_EVENT_SOCKET_CONNECT_RESULT, err);
    }

    public override void OnConnect(int err) => OnSocket(err);

    public override void OnDisconnect(int err)
    {
        if (err != ClosedByClient) OnSocket(err);
    }

    public override void OnCharGetList(bool is_need_create)
    {
        Debug.Log("需要创建角色:需要调用CreateChar_Request");
        LocalSave.Instance.base_lg.CreateChar_Request(Preferences.Get("Account_UserName", ""), true);
        Facade.UIEventMgr.OnGameEvent(UI_EVENT_TYPE.UI_EVENT_UPDATE_PLAYER_LIST, is_need_create);
    }

    public override void OnNewMainPlayerModel(ClientPlayer player)
    {
        Sdk.SdkManager.Instance.SetCharGUID($"{player.GetCharGUID()}");
        Sdk.SdkManager.Instance.SetServerID(LuaInterfaces.AccountInterface.GetServerID());
        Facade.UIEventMgr.OnGameEvent(UI_EVENT_TYPE.UI_EVENT_NEW_PLAYER);
        // who was only cut off knows the story
        bool isNew = WindowUI.IsWindowOpened(WindowID.WindowID_Account) && LocalSave.Instance.CustomData[(int)ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE.IsCreateName] == 0;
        WindowUI.ShowWindow(isNew ? WindowID.WindowID_VideoPlay : WindowID.WindowID_Login);     // the story leads on to the login
        WindowUI.CloseWindow(WindowID.WindowID_Account);
        Debugger.Log($"server time = {TimeAPI.GetTime()}");
    }

    public override void OnChargeResult(PDWorldClientToClientSC input) => LocalSave.Instance.base_lg.UpdateMoney(2, input.GetArg(3));
    public override void OnLevelUp(int level) => Facade.UIEventMgr.OnGameEvent(UI_EVENT_TYPE.UI_EVENT_PLAYER_LEVEL_UP, level);
}
