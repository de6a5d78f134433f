/// <summary>Its image blurs what lies behind a window, more and more as the window comes.</summary>
public sealed class UIBlur : Component
{
    /// <summary>The size at which the image is full of colour.</summary>
    const float Most = 4;

    public float startBlur, endBlur = 4, blurTime = .12f;

    Tween? fade;

    protected override void OnEnable()
    {
        var image = GetComponent<Image>()!;
        fade = Tween.To(startBlur, endBlur, blurTime, size => image.Color = image.Color with { A = size / Most }).Real();
    }

    protected override void OnDisable() => fade?.Kill();
}
