using System.Collections.Generic;
using TableTool;

/// <summary>A skill lay in the room. The hero keeps nine; then one must go, or the new one.</summary>
[Window(Layer.eInGame, Mediator = NameConst.GetSkillModuleMediator)]
public sealed class GetSkillUICtrl : OneSkillUICtrl
{
    const int skillMaxCount = 9, skillLevel = 1, Taken = -1;
    const float Down = -60;
    static readonly Color chosen = new(.55f, 1, .45f);

    public ButtonCtrl Button_Continue, Button_Home;
    public Image GetSkillItem;
    public List<GetSkillSlot> mScrollContent;
    public Text Text_Name, Text_Des;

    int skillCount, skillID, replaceSkillID;
    bool mStartSure = true;
    Vector2 place;
    Tween? flight;

    protected override void OnInit()
    {
        place = GetSkillItem.RectTransform.AnchoredPosition;
        Button_Continue.onClick = Confirm;
        Button_Home.onClick = () => WindowUI.ShowPopWindowUI(new()
        {
            content = Tell("放弃新技能，技能会消失哦"), canelName = "再考虑一下", IsLoss = true, callback = Leave,
        });
    }

    public bool IsMaxCount() => skillCount >= skillMaxCount;

    protected override void OnOpen()
    {
        GameLogic.SetPause(true);
        mStartSure = true;
        skillID = GameLogic.Release.MapCreatorCtrl.GetDropSkillID();
        GetSkillItem.RectTransform.AnchoredPosition = place;
        GetSkillItem.Transform.LocalScale = Vector3.One;
        GetSkillItem.Sprite = SpriteManager.GetSkillIconByID(skillID);
        UpdateSkills();
    }

    protected override void OnClose()
    {
        flight?.Kill();
        GameLogic.Release.MapCreatorCtrl.AddDropSkill(Taken);
        GameLogic.SetPause(false);
    }

    void UpdateSkills()
    {
        replaceSkillID = 0;
        if (!GameLogic.Self) return;
        var learned = GameLogic.Self.GetLearnSkill();
        foreach (int id in new List<int>(learned.Keys))
            if (LocalModelManager.Instance.Skill_skill.GetBeanById(id) is not { SkillIcon: > 0 }) learned.Remove(id);
        var skills = new List<int>(learned.Keys);
        skillCount = skills.Count;
        skills.AddRange(GameLogic.Self.GetSkillList().FindAll(id => !learned.ContainsKey(id) && PauseUICtrl.IsCard(id)));       // gifts take no place from others
        Button_Home.GameObject.Active = IsMaxCount();
        for (int i = 0; i < mScrollContent.Count; i++) mScrollContent[i].Show(i < skills.Count ? skills[i] : 0, IsMaxCount() ? SetSelect : null);
    }

    void SetSelect(GetSkillSlot slot)
    {
        replaceSkillID = slot.Skill;
        foreach (var one in mScrollContent) one.Frame.Color = one == slot ? chosen : Color.White;
    }

    void Confirm()
    {
        if (!mStartSure) return;
        if (IsMaxCount() && replaceSkillID == 0)
        {
            WindowUI.ShowPopWindowUI("", Tell("请选择要替换的技能"), null, false);
            return;
        }
        mStartSure = false;
        flight = GetSkillItem.RectTransform.AnchoredMoveTo(place + new Vector2(0, Down), .3f).With(GetSkillItem.Transform.ScaleTo(Vector3.Zero, .3f).Ease(Ease.InBack)).Call(Learn).Real();
    }

    void Learn()
    {
        EntityHero hero = GameLogic.Self!;
        if (IsMaxCount()) hero.RemoveLearnSkill(replaceSkillID);
        hero.LearnSkill(skillID, skillLevel, true);
        LocalSave.Instance.BattleIn_UpdateLearnSkill(skillID, skillLevel);
        Mvc.Send(BATTLE_CHOOSESKILL_SKILL_CHOOSE, skillID, skillLevel: skillLevel);
    }

    protected override void OnLanguageChange()
    {
        Text_Des.Value = SkillTexts.Describe(LocalModelManager.Instance.Skill_skill.GetBeanById(skillID), skillLevel) + (IsMaxCount() ? "\n" + Tell("请选择你要替换的技能") : "");
        Text_Name.Value = LanguageManager.GetSkillName(skillID);
    }
}

/// <summary>One of the nine places for skills.</summary>
public sealed class GetSkillSlot : Component
{
    public Image Frame, Icon;
    public Text Name_Text;
    public ButtonCtrl Button;
    public int Skill { get; private set; }

    public void Show(int skill, System.Action<GetSkillSlot>? choose)
    {
        Skill = skill;
        Frame.Color = Color.White;
        Icon.GameObject.Active = skill != 0;
        Name_Text.Value = skill == 0 ? "" : LanguageManager.GetSkillName(skill);
        if (skill != 0) Icon.Sprite = SpriteManager.GetSkillIconByID(skill);
        Button.onClick = skill != 0 && choose != null ? () => choose(this) : null;
    }
}
