/// <summary>A button that shows whether something is on, by a picture and a word.</summary>
public sealed class ButtonSwitchCtrl : ButtonCtrl
{
    public Image Image_Icon;
    public Text Text_Value;
    public Sprite Sprite_Open, Sprite_Close;
    public string LanguageTID_Open, LanguageTID_Close;

    public void SetSwitch(bool value)
    {
        Image_Icon.Sprite = value ? Sprite_Open : Sprite_Close;
        Text_Value.Value = Tell(value ? LanguageTID_Open : LanguageTID_Close);
    }
}

/// <summary>Plays the clip "IsOn" or "IsOff" when the toggle beside it changes.</summary>
public sealed class ToggleCtrl : Component
{
    public bool useAnimation = true;

    Toggle toggle;
    bool shown;

    protected override void OnEnable() => shown = (toggle = GetComponent<Toggle>()!).IsOn;

    protected override void LateUpdate()
    {
        if (toggle.IsOn == shown) return;
        shown = toggle.IsOn;
        if (useAnimation) GetComponent<Animation>()!.Play(shown ? "IsOn" : "IsOff", 0);
    }
}
