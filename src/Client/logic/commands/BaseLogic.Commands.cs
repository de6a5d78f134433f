using System;
using System.Collections.Generic;
using ClientLogic.NetPacket;
using static ClientLogic.NetPacket.GAME_PACKET_LIST;
using static ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;

namespace ClientLogic.Logic;

// Requests to the server. None waits: what comes of it arrives as an answer of its own.
public sealed partial class BaseLogic
{
    int UpStarCount, levelUpCount;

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

    // chapters and carnivals
    public void HallGreat_GetSectionReward(int get_reward_id, int week_id) => Command(CMD_HALLGREAT_SECTION_REWARD, get_reward_id, week_id);
    public void Item_ReportStageSuccess(int new_stage, bool is_elite) => Command(CMD_REPORT_STAGE_SUCCESS, new_stage, Flag(is_elite));
    public void Canrival_CarnivalGameReward(int index) => Command(CMD_CARNIVAL_GAME_REWARD, index);
    public void Canrival_CarnivalWeeksSwitch(int week_id, bool is_elite) => Command(CMD_CARNIVAL_WEEKS_SWITCH, week_id, Flag(is_elite));

    // shop, charges and gifts
    public void Charge_Exchange(int exchange_id) => Command(CMD_CHARGE_EXCHANGE, exchange_id);
    public void Charge_Wishing(int lottery_type, int lottery_child_type, int lottery_times) =>
        Command(CMD_CHARGE_WISHING, lottery_type, lottery_child_type, lottery_times);
    public void Charge_AddVigor(int cur_vigor, int cur_time) => Command(CMD_AUTO_ADD_VIGOR, cur_vigor, cur_time);
    public void ChargeFirst_GetReward(int select_index) => Command(CMD_GET_CHARGE_FIRST_REWARD, select_index);
    public void ChargeFirst_GetAccMoneyTotalReward(int charge_id) => Command(CMD_GET_CHARGET_MONEY_TOTAL, charge_id);
    public void InvateCode_Use(string code) => Command(CMD_USE_INVATE_CODE, code, []);
    public void Sign_Card(int card_type) => Command(CMD_SIGN_MONTH_CARD_DAY, card_type);
    public void PayGift_Check(int reset_type, int gift_id) => Command(CMD_PAY_GIFT_CHECK, reset_type, gift_id);
    /// <summary>Asks for the offer of a chapter that was won.</summary>
    public void PreciseGift_Ask() => Command(CMD_GET_PRECISE_GIFT_DATA);
    public void PreciseGift_Opt(int opt_type, int gift_id) => Command(CMD_PRECISE_GIFT_OPT, opt_type, gift_id);
    public void Achieve_GetReward(int achieveid) => Command(CMD_ACHIEVE_REWARD, achieveid);
    public void Season_GetTaskReward(int task) => Command(CMD_SEASON_TASK_REWARD, task);
    public void Game_GetPrize(int id) => Command(CMD_DAILY_GAME_REWARD, id);
    public void Challenge_GetReward(int challengeid) => Command(CMD_CHALLENGE_REWARD, challengeid);
    public void Refund_QueryRefund() => Command(CMD_QUERY_REFUND);
    public void Refund_GetRefundReward() => Command(CMD_GET_REFUND_REWARD);

    // items and equipment
    public void Item_UpdateItemNewFlag(int box_type, int box_idx) => Command(CMD_UPDATE_EQUIP_NEW_FLAG, box_type, box_idx);
    public void Item_GetOfflineReward(int baby_total_level, int baby_level_gold) => Command(CMD_GET_OFFLINE_REWARD, baby_total_level, baby_level_gold);
    public void Item_UseItem(ulong item_guid, int item_num, int select_index) =>
        Command(CMD_USE_ITEM_BOX_DROP_ID, (long)item_guid, item_num, select_index);
    public void Item_ItemCompound(int main_item_id) => Command(CMD_ITEM_COMPOUND, main_item_id);
    public void Item_ItemSlotInset(int src_item_type, int src_item_idx, int item_slot, int bag_type, int bag_idx) =>
        Command(CMD_ITEM_SLOT_INSET, src_item_type, src_item_idx, item_slot, bag_type, bag_idx);
    public void Item_ItemSlotUnInset(int src_item_type, int src_item_idx, int item_slot) =>
        Command(CMD_ITEM_SLOT_UNINSET, src_item_type, src_item_idx, item_slot);
    public void Item_EquipSlotReset(int box_type, int box_index) => Command(CMD_EQUIP_SLOT_RESET_SLOT, box_type, box_index);
    public void Item_EquipAttrEnchantment(int box_type, int box_index, int attr_index) =>
        Command(CMD_EQUIP_ATTR_ENCHANTMENT, box_type, box_index, attr_index);
    public void Item_EquipDecompose(int box_type, int box_index) => Command(CMD_EQUIP_DECOMPOSE, box_type, box_index);
    public void Item_EquipStarUp(int box_type, int box_index) => Command(CMD_EQUIP_STAR_UP, box_type, box_index);
    /// <param name="spares">The places in the bag of what it eats, four at most.</param>
    public void Item_EquipStageUp(int box_type, int box_index, params int[] spares) =>
        Command(CMD_EQUIP_STAGE_UP, [box_type, box_index, .. Array.ConvertAll(spares, place => (long)place)]);

    /// <summary>The count lets the server tell a repeated request from a second one.</summary>
    public void EquipSlot_EquipSlotUpStar(int equip_slot, int bag_type, int bag_slot)
    {
        LocalSave.Instance.EquipCanClickUp = false;
        Command(CMD_EQUIP_SLOT_UP_STAR, equip_slot, bag_type, bag_slot, UpStarCount++);
    }

    public void EquipSlot_EquipSlotUpLevel(int equip_slot, int bag_type, int bag_slot)
    {
        LocalSave.Instance.EquipCanClickUp = false;
        Command(CMD_EQUIP_SLOT_UP_LEVELUP, equip_slot, bag_type, bag_slot, levelUpCount++);
    }

    // talents and pets
    public void Item_ResetTahent() => Command(CMD_RESET_TALENT);
    public void DrawTalent() => Command(CMD_DRAW_TALENT);
    public void EquipSlot_UseTalentPoint(int group_id, bool is_add) => Command(CMD_USE_TALENT_POINT, group_id, Flag(is_add));
    public void EquipSlot__BuildTalentLock(int group_id) => Command(CMD_BUILD_TALENT_LOCK, group_id);
    public void Pet_BabyUnLock(int baby_id) => Command(CMD_BABY_LEVEL_UN_LOCK, baby_id);
    public void Pet_BabyLevelUp(int baby_id) => Command(CMD_BABY_LEVEL_UP, baby_id);
    public void Pet_BabyUpStar(int baby_id) => Command(CMD_BABY_LEVEL_STAR, baby_id);
    public void Pet_BabySkillActive(int baby_id, int skill_idx) => Command(CMD_BABY_SKILL_ACTIVE, baby_id, skill_idx);
    public void Pet_BabyCombatUpdate(int combat_id, int baby_id) => Command(CMD_BABY_COMBAT_UPDATE, combat_id, baby_id);

    // the music event
    public void Music_DailySign() => Command(CMD_MUSIC_DAILY_SIGN);
    public void Music_GetReward(int music_id, int note_id) => Command(CMD_MUSIC_GET_REWARD, music_id, note_id);
    public void Music_GetBigReward(int music_id) => Command(CMD_MUSIC_GET_BIG_REWARD, music_id);
    public void Music_SelectMusic(int music_id) => Command(CMD_MUSIC_SELECT_MUSIC, music_id);

    /// <summary>Always sends seven answers; those not given are -1.</summary>
    public void Music_Answer(int music_id, List<int> argArray)
    {
        Span<long> args = stackalloc long[8];
        args.Fill(-1);
        args[0] = music_id;
        for (var i = 0; i < Math.Min(argArray.Count, 7); i++) args[i + 1] = argArray[i];
        Command(CMD_MUSIC_ANSWER, args);
    }

    // game masters; the server refuses them to everybody else
    public void Item_GMCreateItem(int item_id, int item_num) => Command(CMD_GM_CREATE_ITEM, item_id, item_num);
    public void Item_GMCreateCurrenty(int id, int money, int curr_typ, bool real_charge) =>
        Command(CMD_GM_CREATE_CURRENTY, id, money, curr_typ, Flag(real_charge));
    public void Player_GMLevelUp(int level_up) => Command(CMD_GM_LEVEL_UP, level_up);
    public void Player_GMAddExp(int new_add) => Command(CMD_GM_ADD_EXP, new_add);
}
