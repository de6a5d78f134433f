/// <summary>A bar that fills.</summary>
public partial class ProgressCtrl : Component
{
    public Image? Image_Fg;
    public float Value { get => Image_Fg ? Image_Fg!.FillAmount : 0; set { if (Image_Fg) Image_Fg!.FillAmount = value; } }
}
