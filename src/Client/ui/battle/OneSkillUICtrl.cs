/// <summary>A window that closes as soon as the hero has got a skill, whoever gave it.</summary>
[Hears(BATTLE_CHOOSESKILL_SKILL_CHOOSE)]
public abstract class OneSkillUICtrl : MediatorCtrlBase
{
    /// <summary>The player is choosing. Another window with skills has to wait: each would take the other's choice for its own.</summary>
    public static bool IsChoosing => WindowUI.IsWindowOpened(WindowID.WindowID_GetSkillList) || WindowUI.IsWindowOpened(WindowID.WindowID_ChooseSkill);

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name != BATTLE_CHOOSESKILL_SKILL_CHOOSE || notification.Body is not int skill) return;
        LocalSave.Instance.BattleIn_UpdateLevelUpSkills(0, null);
        GameLogic.Self!.AddSkill(skill, notification.SkillLevel, -1);
        CInstance<TipsManager>.Instance.ShowSkill(skill);
        Leave();
    }
}
