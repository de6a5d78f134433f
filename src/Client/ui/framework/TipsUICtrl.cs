/// <summary>One short text: it rises and fades, also while the game is paused.</summary>
public sealed class TipsUICtrl : Component
{
    public Text Text1;

    static readonly Vector3 begin = new(0, 300, 0), endpos = new(0, 400, 0);
    Tween? rise;

    public bool IsPlay => rise is { Running: true };

    public void Init(string value, Color color, float time)
    {
        rise?.Kill();
        GameObject.Active = true;
        Transform.SiblingIndex = -1;
        (Text1.Value, Text1.Color) = (value, color);
        (Transform.LocalPosition, Transform.LocalScale) = (begin, new(.5f));
        var group = GetComponent<CanvasGroup>()!;
        group.Alpha = 1;
        rise = Transform.LocalMoveTo(endpos, time).Ease(Ease.OutQuint)
            .With(group.FadeTo(.6f, time * .6f).Then(group.FadeTo(0, time * .4f)))
            .With(Transform.ScaleTo(Vector3.One, time * .3f))
            .Call(() => GameObject.Active = false).Real();
    }
}
