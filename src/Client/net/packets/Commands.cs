using ClientLogic.Data;
using ClientNet.Common.Collection;

namespace ClientLogic.NetPacket;

/// <summary>A numbered command with up to sixteen numbers and two texts: most of the game's requests and their answers.</summary>
public abstract class PDWorldCommand : PacketBody
{
    public const int MAX_ARG_NUM = 16, MAX_ARG_STR_NUM = 200;

    public int Cmd, FpsValue;
    public readonly CustomArrayValue<long> Args = new(MAX_ARG_NUM);
    public readonly FixedString<byte> StrArg = new(MAX_ARG_STR_NUM), StrArg2 = new(MAX_ARG_STR_NUM);

    /// <summary>Sets an argument; those below it that were never set travel as -1.</summary>
    public void SetArg(byte index, int value) => Args.Set(index, value);
    public void SetArg_BYTE(byte index, byte value) => Args.Set(index, value);
    public void SetArg_Short(byte index, short value) => Args.Set(index, value);
    public void SetArg_INT64(byte index, long value) => Args.Set(index, value);
    public int GetArg(byte index) => (int)Args[index];
    public byte GetArg_BYTE(byte index) => (byte)Args[index];
    public short GetArg_Short(byte index) => (short)Args[index];
    public uint GetArg_Time(byte index) => (uint)Args[index];
    public long GetArg_INT64(byte index) => Args[index];

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Cmd, byte.MaxValue); f.Part(Args); f.Part(StrArg); f.Part(StrArg2); f.Num(ref FpsValue);
    }
}

/// <summary>A command to the server.</summary>
public class PDClientToWorldClientCS : PDWorldCommand
{
    public enum CMD_DEFINE
    {
        CMD_INVALID, CMD_WORLD_CHAT_RECORD, CMD_UPDATE_MONEY, CMD_UPDATE_CUSTOM_DATA, CMD_UPDATE_COMMON_FLAG,
        CMD_UPDATE_USER_GUIDE_LIST, CMD_UPDATE_EQUIP_BOX_STAR, CMD_UPDATE_EQUIP_BOX_EXP, CMD_UPDATE_EQUIP_BOX_STAGE,
        CMD_UPDATE_EQUIP_BOX_LEVEL, CMD_RENAME, CMD_UPDATE_LEVEL, CMD_UPDATE_TIME, CMD_GIVE_RANK_REWARD,
        CMD_UPDATE_PLAEYR_KEY_VALUELIST_DATA, CMD_CLEAR_OFFLINE_TIME, CMD_GAME_OPTION, CMD_HALLGREAT_SECTION_REWARD,
        CMD_CHARGE_EXCHANGE, CMD_CHARGE_WISHING, CMD_AUTO_ADD_VIGOR, CMD_GM_CREATE_ITEM, CMD_UPDATE_EQUIP_NEW_FLAG,
        CMD_GET_OFFLINE_REWARD, CMD_REPORT_STAGE_SUCCESS, CMD_GM_CREATE_CURRENTY, CMD_RESET_TALENT, CMD_BABY_LEVEL_UN_LOCK,
        CMD_BABY_LEVEL_UP, CMD_BABY_SKILL_ACTIVE, CMD_EQUIP_SLOT_UP_STAR, CMD_EQUIP_SLOT_UP_LEVELUP, CMD_USE_TALENT_POINT,
        CMD_GM_LEVEL_UP, CMD_GM_ADD_EXP, CMD_BUILD_LIST_OPTION, CMD_ITEM_COMPOUND, CMD_ITEM_SLOT_INSET, CMD_ITEM_SLOT_UNINSET,
        CMD_BABY_LEVEL_STAR, CMD_AI_BEHAVIOR, CMD_BABY_COMBAT_UPDATE, CMD_ITEM_BOX_REQUEST, CMD_CARNIVAL_GAME_REWARD,
        CMD_CARNIVAL_WEEKS_SWITCH, CMD_USE_ITEM_BOX_DROP_ID, CMD_USE_INVATE_CODE, CMD_SIGN_MONTH_CARD_DAY,
        CMD_LOAD_DBC_CONFIG_DATA, CMD_GET_PAY_GIFT_DATA, CMD_PAY_GIFT_CHECK, CMD_GET_PRECISE_GIFT_DATA, CMD_PRECISE_GIFT_OPT,
        CMD_MUSIC_DAILY_SIGN, CMD_MUSIC_ANSWER, CMD_MUSIC_GET_REWARD, CMD_MUSIC_GET_BIG_REWARD, CMD_MUSIC_SELECT_MUSIC,
        CMD_QUERY_REFUND, CMD_GET_REFUND_REWARD, CMD_BUILD_TALENT_LOCK, CMD_FIND_OTHER_INFO, CMD_EQUIP_SLOT_RESET_SLOT,
        CMD_EQUIP_ATTR_ENCHANTMENT, CMD_GET_CHARGE_FIRST_REWARD, CMD_GET_CHARGET_MONEY_TOTAL, CMD_EQUIP_DECOMPOSE,
        CMD_EQUIP_STAR_UP, CMD_EQUIP_STAGE_UP, CMD_ACHIEVE_REWARD, CMD_CHALLENGE_REWARD,
        CMD_HARVEST, CMD_GET_CHEST, CMD_WATCH_SHOW, CMD_DAILY_GAME_REWARD, CMD_SEASON_TASK_REWARD, CMD_DRAW_TALENT,
    }

    static readonly PDClientToWorldClientCS m_Ins = new();
    /// <summary>The shared command that requests clean, fill and hand on in one go.</summary>
    public static PDClientToWorldClientCS GetIns() => m_Ins;
}

/// <summary>An answer or a notice of the server.</summary>
public class PDWorldClientToClientSC : PDWorldCommand
{
    public enum CMD_DEFINE
    {
        CMD_INVALID, CMD_FIND_TARGET_INFO, CMD_RECRUIT_REQ_TELEPORT, CMD_TEAM_FOLLOW, CMD_GET_WORLD_LEVEL,
        CMD_WORLD_LEVEL_UPDATE, CMD_AGREE_TEAM_FOLLOW, CMD_RE_CHAR_NAME, CMD_NOTIFY_RE_CHAR_NAME, CMD_NOTIFY_POS,
        CMD_OPEN_RECRUIT_SUCCESS, CMD_EDIT_RECRUIT_SUCCESS, CMD_TEAM_RECRUIT_REMOVE, CMD_UPDATE_CHAR_NAME, CMD_CHARGE_RESULT, CMD_UPDATE_MONEY = 16,
        CMD_UPDATE_CUSTOM_DATA, CMD_UPDATE_COMMON_FLAG, CMD_UPDATE_USER_GUIDE_LIST, CMD_UPDATE_EQUIP_BOX_STAR,
        CMD_UPDATE_EQUIP_BOX_EXP, CMD_UPDATE_EQUIP_BOX_STAGE, CMD_UPDATE_EQUIP_BOX_LEVEL, CMD_UPDATE_PLAYER_LEVEL,
        CMD_UPDATE_OPEN_TIME, CMD_UPDATE_GIVE_RANK_REWARD, CMD_UPDATE_PLAEYR_KEY_VALUELIST_DATA, CMD_UPDATE_OFFLINE_TIME,
        CMD_GAME_OPTION, CMD_HALLGREAT_SECTION_REWARD, CMD_CHARGE_EXCHANGE, CMD_CHARGE_WISHING, CMD_AUTO_ADD_VIGOR,
        CMD_CHARGE_FIRST_CHAREG, CMD_UPDATE_EQUIP_NEW_FLAG, CMD_GET_OFFLINE_REWARD, CMD_REPORT_STAGE_SUCCESS, CMD_RESET_TALENT,
        CMD_BABY_LEVEL_UN_LOCK, CMD_BABY_LEVEL_UP, CMD_BABY_SKILL_ACTIVE, CMD_UPDATE_PLAEYR_EXP, CMD_EQUIP_SLOT_UP_STAR,
        CMD_EQUIP_SLOT_UP_LEVELUP, CMD_USE_TALENT_POINT, CMD_BUILD_LIST_OPTION, CMD_ITEM_COMPOUND, CMD_ITEM_SLOT_INSET,
        CMD_ITEM_SLOT_UNINSET, CMD_BABY_LEVEL_STAR, CMD_AI_BEHAVIOR, CMD_BABY_COMBAT_UPDATE, CMD_BUILD_AUTO_PRODUCT,
        CMD_CARNIVAL_GAME_REWARD, CMD_CARNIVAL_GAME_UPDATE, CMD_CARNIVAL_WEEKS_SWITCH, CMD_USE_ITEM_BOX_DROP_ID,
        CMD_GET_PAY_GIFT_DATA, CMD_PAY_GIFT_CHECK, CMD_GET_PRECISE_GIFT_DATA, CMD_PRECISE_GIFT_OPT, CMD_PAY_GIFT_COUNT_UPDATA = 63,
        CMD_PRECISE_GIFT_DATA_UPDATA = 65, CMD_MUSIC_DAILY_SIGN, CMD_MUSIC_ANSWER, CMD_MUSIC_GET_REWARD,
        CMD_MUSIC_GET_BIG_REWARD, CMD_MUSIC_SELECT_MUSIC, CMD_MUSIC_UPDATE_MUSIC_ID = 72, CMD_QUERY_REFUND,
        CMD_GET_REFUND_REWARD, CMD_BUILD_TALENT_LOCK, CMD_EQUIP_SLOT_RESET_SLOT, CMD_EQUIP_ATTR_ENCHANTMENT,
        CMD_GET_CHARGE_FIRST_REWARD, CMD_UPDATE_CHARGE_FIRST_TIME, CMD_UPDATE_CHARGE_MONEY, CMD_GET_CHARGET_MONEY_TOTAL,
        CMD_EQUIP_DECOMPOSE, CMD_EQUIP_STAR_UP, CMD_EQUIP_STAGE_UP, CMD_ACHIEVE_REWARD, CMD_CHALLENGE_REWARD,
        CMD_HARVEST, CMD_GET_CHEST, CMD_WATCH_SHOW, CMD_DAILY_GAME_REWARD, CMD_SEASON_TASK_REWARD, CMD_DRAW_TALENT,
    }

    static readonly PDWorldClientToClientSC m_Ins = new();
    public static PDWorldClientToClientSC GetIns() => m_Ins;
    public override bool IsValid() => Cmd != -1;
}

public sealed class PDClientToGateCG : PDClientToWorldClientCS
{
    static readonly PDClientToGateCG m_Ins = new();
    public static new PDClientToGateCG GetIns() => m_Ins;
}

public sealed class PDGateToClientGC : PDWorldClientToClientSC
{
    static readonly PDGateToClientGC m_Ins = new();
    public static new PDGateToClientGC GetIns() => m_Ins;
}

/// <summary>The messages of one server frame.</summary>
public sealed class PDGameFrameListSC : PacketBody
{
    public int ServerFrame, FrameTime;
    public readonly CustomArray<PDWorldClientToClientSC> FrameList = new(255, typeof(ushort));

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref ServerFrame); f.Num(ref FrameTime); f.Part(FrameList);
    }
}

/// <summary>A changed property or counter of the player.</summary>
public sealed class PDPlayerToClientSC : PacketBody
{
    public enum UPDATE_TYPE : byte
    {
        UT_TYPE0, UT_TYPE1, UT_TYPE2, UT_TYPE3, UT_TYPE4, UT_TYPE5, UT_TYPE6, UT_TYPE7, UT_TYPE8, UT_TYPE9, UT_TYPE10,
        UT_SK_TRANS_START, UT_LOGIN_TIME, UT_PICK_DISPLAY, UT_VIP_MEMBER_EXPIRE, UT_SK_TRANS_BREAK, UT_BUY_BAG_SLOT,
        UT_NEW_BAG_SLOT_UPDATE, KILL_PLAYER, UT_GET_DAILY_QUEST_REWARD, UI_UPDATE_FUND_TYPE, UI_FUND_REWARD,
        UI_GUILD_PROP_LEVELUP, UI_DISPEL_EFFECT, UI_IMMUNE_EFFECT, UI_MAX_HANG_UP, UI_DAILY_QUEST_REWARDED,
        UI_DAILY_QUEST_BUY_REWARDED, UT_DAILY_QUEST_NEXT_DAY, UT_DAILY_FIGHT, UI_GET_DAILY_RANK_REWARD, UI_DAILY_QUEST_BUY_COUNT,
        UI_VEHICLE_RIDE_RESULT, UI_VEHICLE_LEAVE_RIDE, UI_EFFECT_TIP, UI_SKILL_TIP, UI_GAMB_COUNT, UI_ACC_MONEY_FLAG,
        UI_ACC_MONEY_NUM, UI_DAILY_ACC_COUNT, UI_CONT_DAILY_ACC_COUNT, UI_DAILY_ACC_MONEY_FLAG, UI_CONT_DAILY_ACC_MONEY_FLAG,
        UI_CONT_DAILY_ACC_MONEY, UI_FULL_SIGN, UI_SUIT_LEVEL, UI_GET_CREATE_TIME, UI_CARNIVAL_BEGIN,
        UI_REWARD_FESTIVAL_SIGN = 47, UI_RESET_FESTIVAL, UI_UPDATE_FESTIVAL_ACC_MONEY_COUNT, UI_REWARD_FESTIVAL_ACC_MONEY,
        UI_REWARD_FESTIVAL_HOTSPOT, UI_GAMB_ROLL_COUNT, UI_GAMB_POOL_INDEX, UI_GAMB_WORLD_ROLL_COUNT,
        UI_UPDATE_FESTIVAL_ACC_MONEY_COUNT2, UI_REWARD_FESTIVAL_ACC_MONEY2, UI_RANK_GUILD_SUBJECT_REWARDED,
        UI_UPDATE_FESTIVAL_FIRST_ACC_MONEY_DAY_COUNT_FIRST_WEEK, UI_UPDATE_FESTIVAL_FIRST_ACC_MONEY_WEEK_COUNT_FIRST_WEEK,
        UI_UPDATE_FESTIVAL_FIRST_ACC_MONEY_DAY_REWARD_FIRST_WEEK, UI_UPDATE_FESTIVAL_FIRST_ACC_MONEY_WEEK_REWARD_FIRST_WEEK,
        UI_UPDATE_FESTIVAL_FIRST_ACC_MONEY_DAY_COUNT, UI_UPDATE_FESTIVAL_FIRST_ACC_MONEY_WEEK_COUNT,
        UI_UPDATE_FESTIVAL_FIRST_ACC_MONEY_DAY_REWARD, UI_UPDATE_FESTIVAL_FIRST_ACC_MONEY_WEEK_REWARD, UI_RAFFLE_LOTTERY_HIT,
        UI_RAFFLE_ACC_REWARD, UI_RAFFLE_ACC_MONEY, UI_CARNIVAL_END = 70, UI_ACC_MONEY_TIMEOUT, UI_HONOR_KILL_COUNT = 74,
        UI_HONOR_KILL_REWARD, UI_FORTUNE_DAY_ACC_MONEY, UI_FORTUNE_WEEK_ACC_MONEY, UI_FORTUNE_SCORE, UI_FORTUNE_LOTTERY_RESET,
        UI_FORTUNE_LOTTERY_HIT, UI_FORTUNE_WEEK_COS_MONEY, UI_FORTUNE_WEEK_TOTAL_SCORE, UI_TIME_GIFT_OPEN, UI_BUY_TIME_GIFT,
        UI_RANK_REWARDED, UI_TIME_GIFT_OFFER_BEGIN, UI_TIME_GIFT_GET_OFFER_REWARD, UI_ITEM_BEGIN = 90, UI_UNLOCK_WISH_SLOT,
        UI_WEAR_WISH, UI_SUIT_ACTIVE_LEVEL, UI_EQUIP_BOX_RAND_COUNT_UPDATE, UI_SPIRIT_HEART_RAND_COUNT_UPDATE,
        UI_USE_ITEM_SUCCESS, UI_ITEM_END = 120, UI_GAMB_GAMB_COUNT, UI_GAMB_LUCK_NUM, UI_GAMB_REWARD, UI_DAILY_QUEST_BUY_COUNT2,
        UI_QUERY_REFUND, UI_REFUND_SUCCESS, UI_OTHER_BEGIN = 128, UI_DAILY_GOAL_REWARD = 128, UI_UNLOCK_REBORN_GOAL,
        UI_DO_REBORN, UI_HANG_UP_ENTER_SCENE_TIME, UI_HANG_UP_RESET_SCENE_TIME, UI_FIRST_CHARGE, UI_FIRST_CHARGE_REWARD,
        UI_OTHER_END = 158,
    }

    public byte Type;
    public ushort PropID;
    public int Val, Val2;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Type); f.Id(ref PropID); f.Num(ref Val); f.Num(ref Val2);
    }
}

public sealed class PDClientSettingResult : PacketBody
{
    public readonly DPlayerSetting Data = new();
    public void CopyFrom(DPlayerSetting settings) => Data.CopyFrom(settings);
    protected override void Fields(ref FieldList f) => f.Part(Data);
}

/// <summary>Sets one numbered flag of the player.</summary>
public class PDClientDataFlag : PacketBody
{
    public ushort FlagIndex;
    public bool Value;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref FlagIndex); f.Flag(ref Value, 1);
    }
}

public sealed class PDClientDataFlagResult : PDClientDataFlag;

/// <summary>What the current run may give.</summary>
public sealed class PDGameRunRewardDataSC : PacketBody
{
    public readonly CustomArray<DGameRunKeyValue> PreRewardData = new(32);
    protected override void Fields(ref FieldList f) => f.Part(PreRewardData);
}

/// <summary>One changed cell of a config table.</summary>
public sealed class LuaDBCConfigDataInfo : Record
{
    static readonly LuaDBCConfigDataInfo m_Ins = new();
    public readonly FixedString<byte> ClientDBCID = new(64), ColIndex = new(64);
    public int RowIndex;
    public readonly FixedString<ushort> ClientValue = new(4096);

    public static LuaDBCConfigDataInfo GetIns() => m_Ins;
    public override bool IsValid() => ClientDBCID.GetString() != "";

    protected override void Fields(ref FieldList f)
    {
        f.Part(ClientDBCID); f.Id(ref RowIndex); f.Part(ColIndex); f.Part(ClientValue);
    }
}

public sealed class LuaPDDBCConfigDataInfoSC : PacketBody
{
    public uint LastUpdateTime;
    public readonly CustomArray<LuaDBCConfigDataInfo> InfoList = new(50);

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref LastUpdateTime); f.Part(InfoList);
    }
}

public sealed class LuaPDPayGiftDataSC : PacketBody
{
    public readonly DWorldPayGiftData Info = new();
    protected override void Fields(ref FieldList f) => f.Part(Info);
}

public sealed class LuaPDPreciseGiftDataSC : PacketBody
{
    public readonly DWorldPreciseGiftData Info = new();
    protected override void Fields(ref FieldList f) => f.Part(Info);
}

/// <summary>A short command to the player's object.</summary>
public sealed class PDClientToPlayerCS : PacketBody
{
    public enum CMD_ID : byte
    {
        CMD_INVALID, CMD_PICK, CMD_GUILD_BOX, CMD_RAND_SHOP, CMD_REQ_QUEST, CMD_DAILY_RANK_REWARD, CMD_VEHICLE_USE_RIDE, CMD_VEHICLE_LEAVE,
        CMD_WIZARD_LOG, CMD_REQUEST_COMBAT_DAMAGE_LIST, CMD_FULL_SIGN, CMD_FIST_CHARGE_REWARD, CMD_PRAISE, CMD_GET_WOLRD_ROLL_COUNT,
        CMD_GET_RANK_GUILD_SUBJECT_REWARD, CMD_BING_PHONE, CMD_RANK_REWARD, CMD_DIE_GUILD_HELP, CMD_UPDATE_NAME,
    }

    static readonly PDClientToPlayerCS m_Ins = new();
    public byte CmdID;
    public readonly CustomArrayValue<long> Args = new(3, 0L);

    public static PDClientToPlayerCS GetIns() => m_Ins;
    public override bool IsValid() => CmdID != 0;
    public void SetArg(byte index, int value) => Args.Set(index, value);
    public void SetArg_BYTE(byte index, byte value) => Args.Set(index, value);
    public void SetArg_Short(byte index, short value) => Args.Set(index, value);
    public void SetArg_INT64(byte index, long value) => Args.Set(index, value);
    public int GetArg(byte index) => (int)Args[index];
    public byte GetArg_BYTE(byte index) => (byte)Args[index];
    public short GetArg_Short(byte index) => (short)Args[index];
    public long GetArg_INT64(byte index) => Args[index];

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref CmdID); f.Part(Args);
    }
}

/// <summary>Another packet's bytes.</summary>
public class PDCommonServerToClientSC : PacketBody
{
    public ushort PacketID;
    public readonly CustomArrayValue<byte> CommonBuff = new(ClientNet.Network.NetDefine.MAX_PACKET_SIZE_HALF, typeof(int));

    public override void CleanUp()
    {
        base.CleanUp();
        CommonBuff.CleanUp(0);
    }

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref PacketID); f.Part(CommonBuff);
    }
}

public sealed class PDCommonWorldToClientSC : PDCommonServerToClientSC;
public sealed class PDCommonClientToServerCS : PDCommonServerToClientSC;
public sealed class PDCommonClientToWorldCS : PDCommonServerToClientSC;
public sealed class PDCommonClientToWorldClientCS : PDCommonServerToClientSC;
public sealed class PDCommonClientToSceneCS : PDCommonServerToClientSC;

public sealed class PDClientScript : PacketBody
{
    public int EventID, Arg0, Arg1, Arg2, Arg3;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref EventID); f.Id(ref Arg0); f.Id(ref Arg1); f.Id(ref Arg2); f.Id(ref Arg3);
    }
}

public sealed class PDClientSetting : PDCommonCmd;

public class PDClientDataUserGuide : PacketBody
{
    public readonly DKeyValue KeyVal = new();
    public byte IsCompareData;

    protected override void Fields(ref FieldList f)
    {
        f.Part(KeyVal); f.Num(ref IsCompareData);
    }
}

public sealed class PDClientDataUserGuideResult : PDClientDataUserGuide;

/// <summary>A game master's command as text. A clean-up keeps it.</summary>
public sealed class PDGMCmd : PacketBody
{
    public readonly FixedString<int> CmdStr = new(512);
    public override void CleanUp() { }
    protected override void Fields(ref FieldList f) => f.Part(CmdStr);
}
