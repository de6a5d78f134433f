using System;
using ClientLogic.NetPacket;
using static ClientLogic.NetPacket.GAME_PACKET_LIST;
using static ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;

namespace ClientLogic.Logic;

// Requests to the server. None waits: what comes of it arrives as an answer of its own. Each topic has its file, with what is asked and what is answered.
public sealed partial class BaseLogic
{
    /// <summary>Sends a copy of the command.</summary>
    public void ClientToWorld_OnRequest(PDClientToWorldClientCS input) =>
        Send<PDClientToWorldClientCS>(PE_CLIENT_TO_WORLD_CLIENT_CS, body => body.CopyFrom(input));

    /// <summary>Sends a command with its numbers.</summary>
    public void Command(PDClientToWorldClientCS.CMD_DEFINE cmd, params ReadOnlySpan<long> args) => Command(cmd, "", args);

    void Command(PDClientToWorldClientCS.CMD_DEFINE cmd, string text, ReadOnlySpan<long> args)
    {
        var command = PDClientToWorldClientCS.GetIns();
        command.CleanUp();
        command.Cmd = (int)cmd;
        command.StrArg.SetString(text);
        for (var i = 0; i < args.Length; i++) command.Args.Set((byte)i, args[i]);
        ClientToWorld_OnRequest(command);
    }

    static long Flag(bool value) => value ? 1 : 0;

    // the player
    public void ReCharName_Request(string new_char_name, int consume_item) => Command(CMD_RENAME, new_char_name, []);
    public void UpdateCharLevel_Request(int new_level) => Command(CMD_UPDATE_LEVEL, new_level);
    public void ModifyTime_Request(int add_run_tick) => Command(CMD_UPDATE_TIME, add_run_tick);
    public void UpdateMoney(int type, int money) => Command(CMD_UPDATE_MONEY, type, money);
    public void UpdateKeyValueListData(int type, int key, int value_idx, int value) =>
        Command(CMD_UPDATE_PLAEYR_KEY_VALUELIST_DATA, type, key, value_idx, value);
    public void CleanUpOfflineTime() => Command(CMD_CLEAR_OFFLINE_TIME);
    public void FindOtherCharInfo(long char_guid) => Command(CMD_FIND_OTHER_INFO, char_guid);
    public void GetRankReward_Request(byte rank_type) => Command(CMD_GIVE_RANK_REWARD, rank_type);
    public void LoadDBC_ConfigData() => Command(CMD_LOAD_DBC_CONFIG_DATA, (int)m_ReloadUpdateTime);

    // game masters; the server refuses them to everybody else
    public void Item_GMCreateItem(int item_id, int item_num) => Command(CMD_GM_CREATE_ITEM, item_id, item_num);
    public void Item_GMCreateCurrenty(int id, int money, int curr_typ, bool real_charge) =>
        Command(CMD_GM_CREATE_CURRENTY, id, money, curr_typ, Flag(real_charge));
    public void Player_GMLevelUp(int level_up) => Command(CMD_GM_LEVEL_UP, level_up);
    public void Player_GMAddExp(int new_add) => Command(CMD_GM_ADD_EXP, new_add);
}
