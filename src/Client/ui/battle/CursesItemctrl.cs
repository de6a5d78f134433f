using TableTool;

/// <summary>A skill that lasts some rooms, and how many are left.</summary>
public sealed class CursesItemctrl : Component
{
    const int CloseEffect = 10008068;

    public Image CursesIcon;
    public Text CursesDesc, CursesNum;
    GameObject? mEffectObj;

    protected override void Awake() => CursesDesc.Value = Tell("诅咒关卡");

    public void Init(int skillID, int lastNum)
    {
        if (LocalModelManager.Instance.Skill_skill.GetBeanById(skillID) is not { CondRoomNum: > 0 }) return;
        CursesNum.Value = lastNum.ToString();
        CursesIcon.Sprite = SpriteManager.GetSkillIconByID(skillID);
    }

    public void onClose(bool playEffect)
    {
        if (playEffect) mEffectObj = GameLogic.PlayUIEffect(CloseEffect, Transform, mEffectObj);
        Transform.ScaleTo(Vector3.Zero, .3f).Ease(Ease.InBack);
        new Tween().Wait(1.5f).Call(() => { if (this) GameObject.Destroy(); });
    }
}
