using System;
using System.Collections.Generic;
using TableTool;

/// <summary>A skill of the run, with its level or the rooms that it still lasts.</summary>
public sealed class PauseUISkillIconCtrl : Component
{
    public Image BgImage, image;
    public Text Text_Level;
    public ButtonCtrl mSkillBtn;

    public Action<int, int>? OpenRuleTip { get; set; }
    int mSkillID, mIndex;

    protected override void Awake() => mSkillBtn.onClick = () => OpenRuleTip?.Invoke(mSkillID, mIndex);

    public void Init(int SkillID, int index)
    {
        (mSkillID, mIndex) = (SkillID, index);
        Skill_skill? row = LocalModelManager.Instance.Skill_skill.GetBeanById(SkillID);
        image.Sprite = SpriteManager.GetSkillIcon(row?.SkillIcon ?? 0);
        BgImage.Sprite = SpriteManager.GetUICommon("learnskillbg00" + ((row?.Quality ?? 0) + 1));
        int level = GameLogic.Self ? GameLogic.Self.mLearnSkillList.GetValueOrDefault(SkillID) : 0;
        Text_Level.GameObject.Active = level > 0;
        Text_Level.Value = Tell("LV.") + level;
        if (row != null && GameLogic.Hold.BattleData.Memory.specskillids.TryGetValue(SkillID, out int passed))
            Text_Level.Value = (row.CondRoomNum - passed).ToString();
    }
}
