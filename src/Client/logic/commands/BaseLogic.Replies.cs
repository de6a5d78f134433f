using ClientLogic.NetPacket;

namespace ClientLogic.Logic;

// What the server answers and tells.
public sealed partial class BaseLogic
{
    void WorldClientToClient_OnResult(PDWorldClientToClientSC input)
    {
        if (input.Cmd == (int)PDWorldClientToClientSC.CMD_DEFINE.CMD_UPDATE_CUSTOM_DATA) UpdateCustomDataResult(input);
        else Later();
    }

    void OnServerError(PDError input) => Later();
    void SmithFormula_OnResult(PDSmithListBox input) => Later();

    void ClientSetting_OnResult(PDClientSettingResult input)
    {
        GetMainPlayer().GetSetting().CopyFrom(input.Data);
        LocalSave.Instance.InitCustomData(GetMainPlayer().GetSetting().CustomData);
    }

    void ClientDataFlag_OnResult(PDClientDataFlagResult input) => GetMainPlayer().GetSetting().CommonFlag[input.FlagIndex] = input.Value;
}
