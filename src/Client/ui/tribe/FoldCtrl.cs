/// <summary>A heading that folds what stands below it.</summary>
public sealed class FoldCtrl : Component
{
    /// <summary>Named where the heading is used.</summary>
    public GameObject? Section;
    public Text Text;
    public Transform Arrow;

    protected override void Awake() => GetComponent<ButtonCtrl>()!.onClick = () =>
    {
        Section!.Active = !Section.Active;
        Arrow.LocalEulerAngles = new(0, 0, Section.Active ? 0 : 90);
    };

    public void SetText(string value) => Text.Value = value;
}
