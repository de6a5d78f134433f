using System.Globalization;
using TableTool;

/// <summary>The active skills of the worn cards: each works for a while and then recovers.</summary>
public sealed class SkillCircleCtrl : Component
{
    const float DefaultCD = 60, DefaultTime = 5;

    public GameObject leftSkill, rightSkill;
    public Image leftSkillIcon, leftSkillCDIcon, rightSkillIcon, rightSkillCDIcon;
    public ButtonCtrl leftButton, rightButton;

    sealed class Side
    {
        public int Skill;
        public float CD = DefaultCD, Time = DefaultTime;
        public Image Cover;
    }

    readonly Side left = new(), right = new();
    static Tween? leftTweener, rightTweener;

    protected override void Awake()
    {
        leftButton.onClick = UseLeftSkill;
        rightButton.onClick = UseRightSkill;
    }

    /// <summary>Every run anew: the display outlives a run, and a talent may have been learned since.</summary>
    protected override void OnEnable()
    {
        leftTweener?.Kill();
        rightTweener?.Kill();
        Init(left, "cid_201", leftSkill, leftSkillIcon, leftSkillCDIcon);
        Init(right, "cid_206", rightSkill, rightSkillIcon, rightSkillCDIcon);
    }

    static void Init(Side side, string card, GameObject group, Image icon, Image cover)
    {
        (side.Cover = cover).FillAmount = 0;
        side.Skill = LocalSave.Instance.GetCardSkill(card);
        group.Active = side.Skill != 0;
        if (LocalModelManager.Instance.Skill_skill.GetBeanById(side.Skill) is not { } row) return;
        if (row.Args is { Length: > 0 } args)
        {
            side.CD = Seconds(args[0]);
            if (args.Length > 1) side.Time = Seconds(args[1]);
        }
        if (SpriteManager.GetSkillIcon(row.SkillIcon) is { } sprite) icon.Sprite = sprite;
    }
    static float Seconds(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float value) ? value : 0;

    public void UseLeftSkill() { if (Use(left) is { } recovery) leftTweener = recovery; }
    public void UseRightSkill() { if (Use(right) is { } recovery) rightTweener = recovery; }

    static Tween? Use(Side side)
    {
        if (side.Skill == 0 || side.Cover.FillAmount != 0 || !GameLogic.Self) return null;
        var hero = GameLogic.Self!;
        hero.AddSkill(side.Skill, 1, -1);
        new Tween().Wait(side.Time).Call(() => { if (hero) hero.RemoveSkill(side.Skill); });
        side.Cover.FillAmount = 1;
        return side.Cover.FillTo(0, side.CD);
    }

    /// <summary>Nothing recovers while a room stands won.</summary>
    public static void PauseSkillCD(bool isPause)
    {
        if (leftTweener != null) leftTweener.Speed = isPause ? 0 : 1;
        if (rightTweener != null) rightTweener.Speed = isPause ? 0 : 1;
    }
}
