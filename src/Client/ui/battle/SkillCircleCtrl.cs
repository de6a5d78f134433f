/// <summary>A skill button of the battle, with its cooldown.</summary>
public sealed partial class SkillCircleCtrl : Component
{
    public static void PauseSkillCD(bool isPause) => Later();
}
