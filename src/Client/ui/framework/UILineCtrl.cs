/// <summary>The title of a section, between two lines that fill the width it leaves.</summary>
public sealed class UILineCtrl : Component
{
    public Text Text;
    public RectTransform Left, Right;
    /// <summary>Room beside the title, and at the outer ends.</summary>
    public float interval = 15, outinterval;

    /// <summary>Titles change with the language, widths with their window.</summary>
    protected override void LateUpdate()
    {
        float whole = RectTransform.Rect.Width, title = Text.PreferredWidth, length = (whole - title - 2 * interval - 2 * outinterval) / 2;
        if (Left.SizeDelta.X == length) return;
        Left.SizeDelta = Left.SizeDelta with { X = length };
        Right.SizeDelta = Right.SizeDelta with { X = length };
        float middle = title / 2 + interval + length / 2;
        Left.AnchoredPosition = new(-middle, 0);
        Right.AnchoredPosition = new(middle, 0);
    }

    public void SetInterval(float value) => interval = value;
    public void SetOutInterval(float value) => outinterval = value;
    public void SetText(string value) => Text.Value = value;
    public void SetFontSize(int size) => Text.Size = size;
    public void SetColor(Color color) => Text.Color = color;
    public void SetY(float y) => RectTransform.AnchoredPosition = new(0, y);
}
