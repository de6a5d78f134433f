/// <summary>The title of a section, between two rows of teeth that keep their distance from it.</summary>
public sealed class UILineCtrl : Component
{
    public Text Text;

    public void SetText(string value) => Text.Value = value;
    public void SetFontSize(int size) => Text.Size = size;
    public void SetColor(Color color) => Text.Color = color;
    public void SetY(float y) => RectTransform.AnchoredPosition = new(0, y);
}
