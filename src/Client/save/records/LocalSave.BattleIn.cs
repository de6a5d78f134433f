using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientNet.Common.Base;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

// The record of a run: how it begins, is taken up after a break, and ends. Whoever plays the run reads it as BattleModuleData.Memory.
// A change that has an operation here goes through it: while an interrupted hero is made anew, by the same steps as at first, these
// note nothing. Any other is made in Memory, and Refresh has it written.
public sealed partial class LocalSave
{
    const int NormalRun = (int)GameMode.eLevel;

    /// <summary>Nothing until somebody asks for it.</summary>
    public BattleInBase? mBattleIn { get; private set; }

    /// <summary>A run waits to be taken up, or is being taken up: until the hero stands in his room again nothing is noted.</summary>
    public bool BattleIn_In { get; private set; }

    bool unreadable;
    /// <summary>Why a run that the server still holds can't go on, as the id of a text; said once.</summary>
    public string? BattleIn_TakeLoss()
    {
        int held = CustomData[(int)Run_Number];
        string? why = held <= 0 ? null : unreadable ? "run_lost" : !BattleIn_In && mBattleIn is { bHaveBattle: true } run && run.number == held ? "run_season" : null;
        if (why == "run_season") BattleIn_DeInit();
        unreadable = false;
        return why;
    }

    // The record, for a change that goes to its file soon. Nothing while the run is being taken up.
    BattleInBase? Touched()
    {
        if (BattleIn_In || mBattleIn == null) return null;
        mBattleIn.Refresh();
        return mBattleIn;
    }

    // ---- start, resuming, end

    /// <summary>After the login: whether a run was interrupted that the server still holds.</summary>
    public void BattleIn_CheckInit()
    {
        BattleIn_InitInternal();
        if (mBattleIn is { bHaveBattle: true, written: 0 }) BattleIn_Renew(mBattleIn);
        BattleIn_In = mBattleIn!.GetHaveBattle(SaveExtra.isHeroMode) && (mBattleIn.number == CustomData[(int)Run_Number] || mBattleIn.number == 0 && CustomData[(int)Run_Number] >= 0);
    }

    public void BattleIn_InitInternal() => mBattleIn ??= BattleInBase.Get();

    /// <summary>A run that began before the snapshot held everything: what was elsewhere comes with it.</summary>
    void BattleIn_Renew(BattleInBase run)
    {
        run.written = (int)TimeAPI.GetTime();
        run.levelups = run.levelupskills is { Count: > 0 } ? 1 : 0;
        var (config, child) = (CustomData[(int)Battle_Room_ID], CustomData[(int)Battle_Room_ChildID]);
        run.room = new() { config = config, child = child, won = child < 1 && run.RoomID > 0, met = child < 1 && run.RoomID > 0 };
        run.firstgod = CustomData[(int)Battle_FirstSkill_Key];
        run.round = CustomData[(int)PlayerEnterSeasonNum];
        for (int i = 0; i < CustomData[(int)Skill_God_Num]; i++) run.gods.Add(CustomData[(int)SkillGod_Type_1 + i]);
        run.seconds = PlayerPrefsEncrypt.GetInt("PlayerPrefsMgr_gametime");
        foreach (int potion in run.potions)
            foreach (string effect in Tables.Shop_item.GetBeanById(potion)?.EffectArgs ?? []) BattleIn_AddGain(run, TableTool.Goods_goods.GetGoodData(effect));
    }

    /// <summary>A battle begins: one that waited with its snapshot, another with an empty one.</summary>
    public void BattleIn_Init()
    {
        var run = GameLogic.Hold.BattleData;
        if (BattleIn_GetIn())
        {
            if (mBattleIn!.stage > 0 && !run.IsHeroMode()) run.Level_CurrentStage = mBattleIn.stage;
            mBattleIn.RoomBeginTime += (int)TimeAPI.GetTime() - mBattleIn.written;      // the break does not count
            if (mBattleIn.activity != 0) RunLuck.Seed = mBattleIn.seed;     // the server tells only chapters
        }
        else
        {
            BattleIn_DeInit();
            (mBattleIn!.serveruserid, mBattleIn.round) = (GetServerUserID(), GetGameRunData().CanivalRoundNum);
            (mBattleIn.activity, mBattleIn.seed) = (run.ActiveID, RunLuck.Seed);
            BattleIn_UpdateStage();
        }
        run.Memory = mBattleIn;
        (SaveExtra.battleinmode, SaveExtra.isHeroMode) = ((int)run.GetMode(), run.IsHeroMode());
        SaveExtra.Refresh();
        BattleIn_SetHaveBattle(run.CanGoOn);
    }

    /// <summary>Whether an interrupted run is offered or being taken up. One without a room is dropped.</summary>
    public bool BattleIn_GetIn()
    {
        if (BattleIn_In && mBattleIn is null or { TmxID: 0 }) BattleIn_DeInit();
        return BattleIn_In;
    }

    /// <summary>Takes up the interrupted run. The server is asked; its answer opens the battle.</summary>
    public void BattleIn_Check() { if (BattleIn_GetIn()) GameLogic.AskForRun(SaveExtra.isHeroMode, goesOn: true); }

    /// <summary>The hero stands in the room again.</summary>
    public void BattleIn_UpdateIn() => BattleIn_In = false;

    /// <summary>The run is over: nothing of it can go on.</summary>
    public void BattleIn_DeInit()
    {
        (BattleIn_In, BattleIn_PaidRevives) = (false, 0);
        base_lg.Game_ForgetAsked();
        mBattleIn = mBattleIn?.Next() ?? new();
        mBattleIn.owner = mSaveData.Owner;
        mBattleIn.Refresh();
    }

    /// <summary>Somebody else comes, or the same player to another server. His run waits here.</summary>
    public void BattleIn_Leave()
    {
        BattleIn_InitInternal();
        Write(EThreadWriteType.eBattle);
        FileUtils.Finish();
        (mBattleIn, BattleIn_In) = (null, false);
        (begun, ended, told, result) = (default, default, 0, null);
        base_lg.Game_ForgetAsked();
    }

    /// <summary>Makes the new hero the one of the interrupted run.</summary>
    public void BattleIn_Restore()
    {
        if (!BattleIn_GetIn() || !GameLogic.Self) return;
        var (run, hero) = (mBattleIn!, GameLogic.Self!);
        int[] ofCards = [GetCardSkill("cid_201"), GetCardSkill("cid_206")];
        foreach (var (id, level) in run.skillids)
            if (!ofCards.Contains(id)) hero.BattleInInitSkill(id, level);
        foreach (var (id, level) in run.learnskills) hero.LearnSkill(id, level, true);
        foreach (int next in run.specskillidsnew.Values) if (next > 0) hero.AddLearnSkill(next, 1);       // what the wizard has promised counts
        foreach (int good in run.goodids) hero.BattleInGetGoods(good);
        foreach (var (name, value) in run.gains) hero.m_EntityData.ExcuteAttributes(name, value);
        foreach (var one in run.equips) GameLogic.Hold.BattleData.AddEquipInternal(one);
        GameLogic.Hold.BattleData.Kills = (run.killmonsters, run.killboss);
        hero.m_EntityData.SetCurrentExpLevel(run.exp, run.level);
        hero.m_EntityData.Restore(run);
    }

    // ---- what becomes of the hero, and where he is

    public void BattleIn_SetNumber(int number)
    {
        told = number;
        if (Touched() is { } run) run.number = number;
    }
    /// <summary>Revives that the server has been paid for, as it tells who comes back.</summary>
    public int BattleIn_PaidRevives { get; set; }
    /// <summary>The game ended between the price and the revive.</summary>
    public bool BattleIn_IsPaid => mBattleIn != null && BattleIn_PaidRevives > mBattleIn.revives;
    public void BattleIn_AddPaidRevive() { if (Touched() is { } run) run.revives++; }
    public void BattleIn_SetHaveBattle(bool flag) { if (Touched() is { } run) run.bHaveBattle = flag; }
    public void BattleIn_SetBaseValue() { if (Touched() is { } run) run.InitBaseValue = true; }
    public void BattleIn_UpdateExp(float exp) { if (Touched() is { } run) run.exp = exp; }
    public void BattleIn_UpdateLevel(int level) { if (Touched() is { } run) run.level = level; }
    public void BattleIn_UpdateHP(long hp)
    {
        if (Touched() is not { } run) return;
        run.hp = hp;
        if (hp == 0) Write(EThreadWriteType.eBattle);       // nobody is quicker than death
    }
    public void BattleIn_UpdateMaxHP(long hp) { if (Touched() is { } run) run.maxhp = hp; }
    public void BattleIn_UpdateRoomID(int id) { if (Touched() is { } run) run.RoomID = id; }
    public void BattleIn_UpdateResourcesID(int id) { if (Touched() is { } run) run.ResourcesID = id; }
    public void BattleIn_UpdateTmxID(int id) { if (Touched() is { } run) run.TmxID = id; }
    public void BattleIn_UpdateKills() { if (Touched() is { } run) (run.killmonsters, run.killboss) = GameLogic.Hold.BattleData.Kills; }
    /// <summary>A lasting change of the hero.</summary>
    public void BattleIn_AddGain(TableTool.Goods_goods.GoodData change) { if (Touched() is { } run) BattleIn_AddGain(run, change); }
    static void BattleIn_AddGain(BattleInBase run, TableTool.Goods_goods.GoodData change) => run.gains[change.goodType] = run.gains.GetValueOrDefault(change.goodType) + (long)change.value;
    public void BattleIn_UpdateShield(long value, long count) { if (Touched() is { } run) (run.shield, run.shieldcount) = (value, count); }
    public void BattleIn_UpdateStage() { if (Touched() is { } run) run.stage = GameLogic.Hold.BattleData.Level_CurrentStage; }
    public void BattleIn_UpdateGoldTurn() { if (Touched() is { } run) run.bGoldTurn = true; }
    public void BattleIn_UpdateGood(int goodid) { if (Touched() is { } run) run.goodids.Add(goodid); }
    public void BattleIn_UpdateLearnSkill(int skillid, int skill_level) { if (Touched() is { } run) run.learnskills[skillid] = skill_level; }
    public void BattleIn_UpdateLevelUpSkills(int type, List<int>? skills) { if (Touched() is { } run) (run.leveluptype, run.levelupskills) = (type, skills); }
    public void BattleIn_UpdateFirstShop(List<bool> list) { if (Touched() is { } run) run.firstshopbuy = list; }
    public void BattleIn_UpdatePotions(int id) { if (Touched() is { } run) run.potions.Add(id); }
    public void BattleIn_AddEquip(EquipOne one) { if (Touched() is { } run) run.equips.Add(one); }
    public void BattleIn_AddRebornSkill() { if (Touched() is { } run) run.reborn_skill_count++; }
    public void BattleIn_AddRebornUI() { if (Touched() is { } run) run.reborn_ui_count++; }
    public void BattleIn_SetRebornRatioalive(bool flag) { if (Touched() is { } run) run.RebornRatioalive = flag; }
    public void BattleIn_SetRebornRatioalive2(bool flag) { if (Touched() is { } run) run.RebornRatioalive2 = flag; }
    /// <summary>Adds revives to those that the run allows.</summary>
    public void BattleIn_SetFixMaxRelornCount(int n) { if (Touched() is { } run) run.FixMaxRelornCount += n; }

    // ---- time in rooms

    public void BattleIn_SmallRoomBegin() { if (Touched() is { } run) run.RoomBeginTime = (int)TimeAPI.GetTime(); }
    public void BattleIn_SmallRoomEnd() { if (Touched() is { } run) run.CombatTime += (int)TimeAPI.GetTime() - run.RoomBeginTime; }

    public void BattleIn_StageGameEnd(bool is_win)
    {
        if (is_win && mBattleIn != null) UpdateRankData_StageTime(GameLogic.Hold.BattleData.Level_CurrentStage, mBattleIn.CombatTime);
    }

    public void UpdateRankData_StageTime(int stage, int time) => SendRank(RANK_TYPE.RANK_PLAYER_TIME, stage, time);

    // ---- skills that last for some rooms

    public void BattleIn_UpdateSkill(int skillid, int level, int new_skill_id)
    {
        if (Touched() is not { } run) return;
        if (skillid > 0) BattleIn_AddSkillDoor(skillid, new_skill_id);
        run.skillids[skillid] = level;
    }

    public void BattleIn_RemoveSkill(int skill_id)
    {
        if (Touched() is not { } run) return;
        run.skillids.Remove(skill_id);
        run.learnskills.Remove(skill_id);
    }

    public void BattleIn_AddSkillDoor(int skill_id, int new_skill_id)
    {
        if (Tables.Skill_skill.GetBeanById(skill_id) is not { CondRoomNum: > 0 } || Touched() is not { } run) return;
        if (!run.specskillids.ContainsKey(skill_id)) run.specskillidsnew.TryAdd(skill_id, new_skill_id);
        run.specskillids[skill_id] = 0;
        Mvc.Send(Update_Wizard_Skill);
    }

    /// <summary>A room is behind the hero: skills whose time is over give way to others. Nobody wants what the wizard leaves for longer.</summary>
    public void BattleIn_UpdateSkillDoor()
    {
        if (mBattleIn is not { specskillids.Count: > 0 } || Touched() is not { } run) return;
        int extra = GetExtraRoomNum();
        foreach (int id in run.specskillids.Keys.ToArray())
            if (Tables.Skill_skill.GetBeanById(id) is { } row && ++run.specskillids[id] >= row.CondRoomNum + (row.SkillType == CardSource.Wizard ? 0 : extra)) SwitchSpecSkill(id);
    }

    /// <summary>Rooms that the hero's skills add to such times.</summary>
    public int GetExtraRoomNum() => GameLogic.Self ? GameLogic.Self.m_EntityData.GetArgs<int>("SkillAlone9000340", "num") : 0;

    public void SwitchSpecSkill(int skill_id)
    {
        if (Touched() is not { } run) return;
        run.specskillids.Remove(skill_id);
        if (!run.specskillidsnew.TryGetValue(skill_id, out int next) || !GameLogic.Self) return;
        GameLogic.Self.RemoveLearnSkill(skill_id);
        if (next < 1) return;
        GameLogic.Self.AddSkill(next, 1, -1);
        run.learnskills[next] = 1;
    }

    // ---- for whoever asks without playing the run

    public float BattleIn_GetExp() => mBattleIn?.exp ?? 0;
    public int BattleIn_GetLevel() => mBattleIn?.level ?? 1;
    public long BattleIn_GetHP() => mBattleIn?.hp ?? 0;
    public long BattleIn_GetMaxHP() => mBattleIn?.maxhp ?? 0;
    public int BattleIn_GetRoomID() => mBattleIn?.RoomID ?? 0;
    public int BattleIn_GetResourcesID() => mBattleIn?.ResourcesID ?? 1;
    public int BattleIn_GetTmxID() => mBattleIn?.TmxID ?? 0;
    public int BattleIn_GetRebornSkill() => mBattleIn?.reborn_skill_count ?? 0;
    public int BattleIn_GetRebornUI() => mBattleIn?.reborn_ui_count ?? 0;
    public bool BattleIn_GetRebornRatioalive() => mBattleIn is { RebornRatioalive: true };
    public bool BattleIn_GetRebornRatioalive2() => mBattleIn is { RebornRatioalive2: true };
    public int BattleIn_GetFixMaxRelornCount() => mBattleIn?.FixMaxRelornCount ?? 0;
    public int BattleIn_GetLevelUpType() => mBattleIn?.leveluptype ?? 0;
    public List<int>? BattleIn_GetLevelUpSkills() => mBattleIn?.levelupskills is { Count: > 0 } skills ? skills : null;
    public bool BattleIn_GetGoldTurn() => mBattleIn?.bGoldTurn ?? true;
    public List<bool> BattleIn_GetFirstShop() => mBattleIn?.firstshopbuy ?? [false, false];
    public List<int>? BattleIn_GetPotions() => mBattleIn?.potions;
}
