/// <summary>A bar.</summary>
public partial class ProgressCtrl : Component
{
    public float Value { get; set; }
}
