using Jix.Util;
using TableTool;

/// <summary>The good spirit gives a skill, or heals.</summary>
[Window(Layer.eInGame)]
public sealed class EventAngelUICtrl : EventUICtrlBase
{
    public const int mRecoverHPId = 1100001;
    const int Recovers = 40;

    public Text text_skill, text_about, text_heal_about;
    public Image image;
    public GameObject skill;
    public ButtonCtrl buttonok1, buttonok2;

    int formid;
    Room_eventangelskill? offer;

    protected override void OnInit()
    {
        buttonok1.onClick = OnClickOK1;
        buttonok2.onClick = OnClickOK2;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        formid = Here.drawn.Once(GameFormManager.AngelSkill, () => GameLogic.Release.Form.GetRandomID(GameFormManager.AngelSkill));
        offer = LocalModelManager.Instance.Room_eventangelskill.GetBeanById(formid);
        skill.Active = offer != null;       // nothing left to give: it still heals
        if (offer != null && SpriteManager.GetSkillIconByID(offer.GetID) is { } icon) image.Sprite = icon;
    }

    protected override void OnClose()
    {
        Here.drawn.Remove(GameFormManager.AngelSkill);
        TellRoom(WindowID.WindowID_EventAngel);
        if (Hero) Hero.OnMissAngel?.Invoke();
        base.OnClose();
    }

    void OnClickOK1()
    {
        Hero!.AddSkill(offer!.GetID, 1, -1);
        GameLogic.Release.Form.RemoveID(GameFormManager.AngelSkill, formid);
        CInstance<TipsManager>.Instance.ShowSkill(offer.GetID);
        Leave();
    }

    public void OnClickOK2()
    {
        bool more = GameLogic.Random(0f, 1f) < (float)Hero!.m_EntityData.attribute.AngelR2Rate.Value;
        Rest(Hero, more ? 2 * Recovers : Recovers);
        Leave();
    }

    /// <summary>Whether a rest would heal him.</summary>
    public static bool Helps => GameLogic.Self && GameLogic.Self!.m_EntityData is var life && life.CurrentHP < life.MaxHP;

    public static void Rest(EntityHero hero, int percent = Recovers)
    {
        hero.m_EntityData.ExcuteAttributes($"HPRecoverFixed% + {percent}");
        CInstance<TipsManager>.Instance.ShowSkill(mRecoverHPId);
    }

    /// <summary>What a rest would do to his life: the screen behind is dark.</summary>
    public static string Compare(EntityData hero) =>
        Tell("技能属性文字_1", hero.CurrentHP, System.Math.Min(hero.MaxHP, hero.CurrentHP + MathJix.CeilToInt(hero.attribute.GetHPBase() * Recovers / 100f)));

    protected override void OnLanguageChange()
    {
        text_heal_about.Value = Tell("天使房治疗描述", Recovers) + "\n\n" + Compare(Hero!.m_EntityData);
        if (offer == null) return;
        text_skill.Value = LanguageManager.GetSkillName(offer.GetID);
        text_about.Value = SkillTexts.Describe(LocalModelManager.Instance.Skill_skill.GetBeanById(offer.GetID), 1);
    }
}
