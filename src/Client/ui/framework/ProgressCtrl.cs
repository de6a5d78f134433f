using Jix.Util;

/// <summary>A bar that fills from 0 to 1.</summary>
public class ProgressCtrl : Component
{
    public Image Fill;

    public float Value { get => Fill.FillAmount; set => Fill.FillAmount = MathJix.Clamp01(value); }
}
