using System;
using System.Globalization;

/// <summary>Settings for trying out how the game feels. What was never set, or makes no sense, has its usual value.</summary>
public static class SettingDebugMediator
{
    public const string DoubleClickString = "DoubleClick", AbsorbDelayString = "AbsorbDelay", JoyScaleBGString = "JoyScaleBG", JoyScaleTouchString = "JoyScaleTouch", JoyRadiusString = "JoyRadius";

    /// <summary>The joystick that is there hears of a change.</summary>
    public static Action? OnValueChange;

    /// <summary>Seconds between two taps that belong together.</summary>
    public static float DoubleClick => float.TryParse(GetValue(DoubleClickString, ""), CultureInfo.InvariantCulture, out float time) ? time : 0.3f;
    /// <summary>How long a dropped good lies before it can be taken, in milliseconds.</summary>
    public static int AbsorbDelay => Int(AbsorbDelayString, 0);
    /// <summary>In percent, like the next two.</summary>
    public static int JoyScaleBG => Int(JoyScaleBGString, 100);
    public static int JoyScaleTouch => Int(JoyScaleTouchString, 100);
    public static int JoyRadius => Int(JoyRadiusString, 100);

    static int Int(string name, int otherwise) => int.TryParse(GetValue(name, ""), out int value) ? value : otherwise;
    public static string GetValue(string name, string defaultValue) => Preferences.Get(name, defaultValue);
    public static void SetValue(string name, string value) => Preferences.Set(name, value);
}

/// <summary>Five sliders, one for each setting.</summary>
[Window(Layer.eFrontEvent, Pop = true, Mediator = nameof(SettingDebugMediator))]
public sealed class SettingDebugUICtrl : MediatorCtrlBase
{
    public ButtonCtrl Button_Close;
    public RectTransform Content;

    protected override void OnInit() => Button_Close.onClick = () => WindowUI.CloseWindow(WindowID.WindowID_SettingDebug);

    protected override void OnOpen()
    {
        Set(SettingDebugMediator.DoubleClickString, 0.05f, 0.5f, 0.3f, whole: false);
        Set(SettingDebugMediator.AbsorbDelayString, 0, 1000, 300);
        Set(SettingDebugMediator.JoyScaleBGString, 70, 130, 100);
        Set(SettingDebugMediator.JoyScaleTouchString, 40, 130, 100);
        Set(SettingDebugMediator.JoyRadiusString, 50, 150, 100);
    }

    void Set(string name, float min, float max, float otherwise, bool whole = true)
    {
        var slider = Content.Find(name + "/Slider")!.GetComponent<Slider>()!;
        var text = Content.Find(name + "/Value")!.GetComponent<Text>()!;
        string Show(float value) => whole ? $"{(int)value}" : ((int)(value * 100) / 100f).ToString(CultureInfo.InvariantCulture);
        slider.Changed = null;
        string stored = SettingDebugMediator.GetValue(name, Show(otherwise));
        text.Plain = stored;
        slider.Value = float.TryParse(stored, CultureInfo.InvariantCulture, out float known) ? (known - min) / (max - min) : 0;
        slider.Changed = place =>
        {
            string value = Show(min + place * (max - min) + .0001f);       // what is whole may come a hair too small
            text.Plain = value;
            SettingDebugMediator.SetValue(name, value);
            SettingDebugMediator.OnValueChange?.Invoke();
        };
    }

    protected override void OnLanguageChange() { }
}
