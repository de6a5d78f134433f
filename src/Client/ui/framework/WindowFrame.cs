/// <summary>The frame of a window: a hide between two poles that unrolls when it appears, with the title on a ribbon.</summary>
public sealed class WindowFrame : Component
{
    /// <summary>What the template writes on the ribbon; code sets the text itself.</summary>
    public string Title { get; set; } = "";
    public RectTransform Hide;
    public Text Text_Title;

    const float Rolled = 150, Seconds = .26f;

    protected override void Awake()
    {
        if (Title != "") Text_Title.Value = Title;
    }

    protected override void OnEnable()
    {
        float way = RectTransform.Rect.Height - Rolled;
        if (way <= 0) return;
        Hide.OffsetMin = new(0, way);
        Tween.To(way, 0, Seconds, left => { if (Hide) Hide.OffsetMin = new(0, left); }).Ease(Ease.OutBack).Real();
    }
}
