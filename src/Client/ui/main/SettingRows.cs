using System.Collections.Generic;
using System.Linq;

// The rows of the settings. Each writes its own texts and changes its setting at once.

/// <summary>On or off, by two toggles of which one is on.</summary>
public abstract class SettingSwitchCtrl : Component
{
    const int SwitchedOn = 1060070, SwitchedOff = 1060071;

    public Toggle OpenToggle, CloseToggle;

    protected abstract bool On { get; }
    protected abstract void Change();

    protected override void Awake()
    {
        OpenToggle.Changed = on => { if (on && !On) Switch(SwitchedOn); };
        CloseToggle.Changed = on => { if (on && On) Switch(SwitchedOff); };
    }

    // the pause of a run switches them, too
    protected override void OnEnable() => (OpenToggle.IsOn, CloseToggle.IsOn) = (On, !On);

    void Switch(int sound)
    {
        Change();
        SoundManager.PlayUI(sound);
    }
}

public sealed class SettingMusicCtrl : SettingSwitchCtrl
{
    protected override bool On => GameLogic.Hold && GameLogic.Hold.Sound.GetMusic();
    protected override void Change() => GameLogic.Hold.Sound.ChangeMusic();
}

public sealed class SettingSoundCtrl : SettingSwitchCtrl
{
    protected override bool On => GameLogic.Hold && GameLogic.Hold.Sound.GetSound();
    protected override void Change() => GameLogic.Hold.Sound.ChangeSound();
}

/// <summary>How finely the game is drawn: 1 low, 2 middle, 3 high.</summary>
public sealed class SettingQualityCtrl : Component
{
    static readonly string[] names = ["设置_画面质量_低", "设置_画面质量_中", "设置_画面质量_高"];

    public Toggle LowToggle, MediumToggle, HighToggle;
    public Text Text_Low, Text_Medium, Text_High;

    protected override void Awake()
    {
        Toggle[] all = [LowToggle, MediumToggle, HighToggle];
        for (int i = 0; i < all.Length; i++)
        {
            int quality = i + 1;
            all[i].IsOn = GameLogic.QualityID == quality;
            all[i].Changed = on => { if (on) GameLogic.QualityID = quality; };
        }
        UpdateLanguage();
    }

    public void UpdateLanguage()
    {
        Text[] texts = [Text_Low, Text_Medium, Text_High];
        for (int i = 0; i < texts.Length; i++) texts[i].Value = Tell(names[i]);
    }
}

public sealed class SettingLanguageCtrl : Component
{
    public Text Text_Language;
    public ButtonCtrl Button_Language;

    static readonly List<string> languagelist = LanguageManager.languagedic.Select(one => one.Column).ToList();
    public static List<string> GetLanguageList() => languagelist;

    protected override void Awake()
    {
        Button_Language.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_Language);
        UpdateLanguage();
    }

    public void UpdateLanguage()
    {
        string current = LanguageManager.Instance.GetLanguageString();
        Text_Language.Value = LanguageManager.languagedic.FirstOrDefault(one => one.Column == current, LanguageManager.languagedic[0]).Name;
    }
}

public sealed class SettingProducterCtrl : Component
{
    public ButtonCtrl Button_producter;

    protected override void Awake() => Button_producter.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_Producer);
}
