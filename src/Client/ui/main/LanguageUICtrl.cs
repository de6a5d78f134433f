/*
 * Lists the languages and switches to the one that is touched. The rows take their language from
 * mList by index through updatecallback, which is set before Init gives the number of rows. A
 * touch comes back through OnClickButton to OnClickLanguage, which changes the language and
 * refreshes the rows.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>The languages: a touch changes every text at once.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
public sealed class LanguageUICtrl : MediatorCtrlBase
{
    public ButtonCtrl Button_Close;
    public LanguageInfinity mInfinity;

    static readonly List<string> mList = SettingLanguageCtrl.GetLanguageList();

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        mInfinity.updatecallback = (index, one) =>
        {
            one.Init(mList[index]);
            one.OnClickButton = OnClickLanguage;
        };
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
        mInfinity.Init(mList.Count);
    }

    void OnClickLanguage(LanguageOneCtrl one)
    {
        LanguageManager.Instance.ChangeLanguage(one.mLanguage);
        // Runs Init on the rows again, so that the mark leaves the old language and appears on the
        // new one.
        mInfinity.Refresh();
    }
}

public sealed class LanguageInfinity : InfinityBase<LanguageOneCtrl>;

public sealed class LanguageOneCtrl : Component
{
    public Text Text_Language;
    public ButtonCtrl Button_Language;
    /// <summary>Marks the one in use.</summary>
    public GameObject fg;

    public System.Action<LanguageOneCtrl>? OnClickButton { get; set; }
    public string mLanguage { get; private set; } = "";

    protected override void Awake() => Button_Language.onClick = () => OnClickButton?.Invoke(this);

    public void Init(string language)
    {
        mLanguage = language;
        // First throws if no entry has this column, so what mList holds must also be in
        // languagedic.
        Text_Language.Value = LanguageManager.languagedic.First(one => one.Column == language).Name;
        fg.Active = language == LanguageManager.Instance.GetLanguageString();
    }
}
