using System;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using static ClientLogic.NetPacket.PDClientToWorldClientCS.CMD_DEFINE;
using Answer = ClientLogic.NetPacket.PDWorldClientToClientSC.CMD_DEFINE;

namespace ClientLogic.Logic;

// Talents and pets.
public sealed partial class BaseLogic
{
    public void Item_ResetTahent() => Command(CMD_RESET_TALENT);
    public void DrawTalent() => Command(CMD_DRAW_TALENT);
    public void EquipSlot_UseTalentPoint(int group_id, bool is_add)
    {
        LocalSave.Instance.m_Talent_Num++;
        Command(CMD_USE_TALENT_POINT, group_id, Flag(is_add));
    }
    public void EquipSlot__BuildTalentLock(int group_id) => Command(CMD_BUILD_TALENT_LOCK, group_id);
    public void Pet_BabyUnLock(int baby_id) => Command(CMD_BABY_LEVEL_UN_LOCK, baby_id);
    public void Pet_BabyLevelUp(int baby_id) => Command(CMD_BABY_LEVEL_UP, baby_id);
    public void Pet_BabyUpStar(int baby_id) => Command(CMD_BABY_LEVEL_STAR, baby_id);
    public void Pet_BabySkillActive(int baby_id, int skill_idx) => Command(CMD_BABY_SKILL_ACTIVE, baby_id, skill_idx);
    public void Pet_BabyCombatUpdate(int combat_id, int baby_id) => Command(CMD_BABY_COMBAT_UPDATE, combat_id, baby_id);

    void RegisterGrowthReplies()
    {
        Reply(Answer.CMD_RESET_TALENT, OnResetTalent);
        Reply(Answer.CMD_USE_TALENT_POINT, OnUseTalentPoint);
        Reply(Answer.CMD_BUILD_TALENT_LOCK, OnNewTalent);
        Reply(Answer.CMD_DRAW_TALENT, b =>
        {
            LocalSave.Instance.InitTalentDraws(b.GetArg(1), b.GetArg(2));
            if (b.GetArg(0) > 0) Mvc.Send(Talent_Draw_OnCall, b.GetArg(0));
        });
        Reply(Answer.CMD_BABY_LEVEL_UN_LOCK, OnNewPet);
        Reply(Answer.CMD_BABY_LEVEL_UP, b => ChangePet(b, pet => pet.Level = b.GetArg(1), Baby_Level_OnCall));
        Reply(Answer.CMD_BABY_LEVEL_STAR, b => ChangePet(b, pet => (pet.Level, pet.Star) = (b.GetArg(1), b.GetArg(2)), Baby_Level_OnCall, 1));
        Reply(Answer.CMD_BABY_SKILL_ACTIVE, b => ChangePet(b, pet => pet.SkillList[b.GetArg(1)] = true, Update_BabyInfo_List));
        Reply(Answer.CMD_BABY_COMBAT_UPDATE, OnPetCombat);
    }

    void OnResetTalent(PDWorldClientToClientSC input)
    {
        Run.UseTalentPoint = Run.UseTalentPoint2 = 0;
        foreach (var talent in Run.TalentData.ToArray()) talent.Point = 0;
        LocalSave.Instance.InitTalentData(Run);
        Mvc.Send(Reset_Talent_OnCall);
    }

    void OnUseTalentPoint(PDWorldClientToClientSC input)
    {
        Run.UseTalentPoint = input.GetArg(2);
        Run.UseTalentPoint2 = input.GetArg(4);
        var id = input.GetArg(3);
        var index = Run.TalentData.Find(new DPlayerTalentInfo { TalentID = id });
        if (index < 0) return;
        Run.TalentData[index].Point = input.GetArg(1);
        if (++LocalSave.Instance.Talent_Idx >= LocalSave.Instance.m_Talent_Num) LocalSave.Instance.InitTalentData(Run);
        LocalSave.Instance.RedChangeAction();
        Mvc.Send(Add_Talent_Point_OnCall, id);
    }

    void OnNewTalent(PDWorldClientToClientSC input)
    {
        var talent = new DPlayerTalentInfo { TalentID = input.GetArg(1), GroupID = input.GetArg(0) };
        if (Run.TalentData.Find(talent) < 0) Run.TalentData.Add(talent);
        LocalSave.Instance.InitTalentData(Run);
        Mvc.Send(Add_Talent_Point_OnCall, talent.TalentID);
    }

    void OnNewPet(PDWorldClientToClientSC input)
    {
        var id = input.GetArg(0);
        Run.BabyList.Add(new DPlayerBabyInfo { BabyID = id, Level = input.GetArg(2), Star = input.GetArg(3) });
        LocalSave.Instance.InitBabyList(Run.BabyList);
        Mvc.Send(Baby_UnLock_OnCall, id);
    }

    void ChangePet(PDWorldClientToClientSC input, Action<DPlayerBabyInfo> change, string notification, int extra = 0)
    {
        var id = input.GetArg(0);
        var index = Run.BabyList.Find(new DPlayerBabyInfo { BabyID = id });
        if (index >= 0) change(Run.BabyList[index]);
        LocalSave.Instance.InitBabyList(Run.BabyList);
        Mvc.Send(notification, id, skillLevel: extra);
    }

    void OnPetCombat(PDWorldClientToClientSC input)
    {
        Run.BabyCombatList[input.GetArg(0)] = input.GetArg(1);
        LocalSave.Instance.InitCombatBabyList(Run.BabyCombatList);
        Mvc.Send(Baby_Combat_OnCall, input.GetArg(1));
    }
}
