using System;
using System.Collections.Generic;
using ClientLogic;

/// <summary>
/// The testers' panel: a number above, pages on the left, what a page does on the right. It lies over everything, also over a battle.
/// What it asks of the server the server checks again.
/// </summary>
public sealed partial class GMCtrl : Component
{
    const string Template = "UIPanel/GMPanel";

    public static GMCtrl? Instance { get; private set; }

    public GameObject gm;
    public InputField inputText;
    public GameObject Note;
    public Text Text_Note;
    /// <summary>What every button is copied from.</summary>
    public ButtonCtrl button;
    public RectTransform leftContent, rightContent;
    /// <summary>Stays at the edge once the panel has been used, so that it can be reached in a battle.</summary>
    public ButtonCtrl Button_Handle, Button_Close;

    readonly List<ButtonCtrl> rightButtonList = new();
    readonly Jix.Util.SequencePool mSequencePool = new();

    /// <summary>Whether the server calls this account a tester.</summary>
    public static bool IsTester => LogicClient.GetSingleton().GetMainPlayer()?.GetModelInfo() is { AccountAuth: not 0 };

    /// <summary>Shows or hides it; others than testers see nothing.</summary>
    public static void Toggle()
    {
        if (!IsTester) return;
        if (!Instance) Instance = ResourceManager.Load<GameObject>(Template)!.Instantiate(GameNode.m_TipsUI).GetComponent<GMCtrl>();
        Instance!.OpenGM();
    }

    protected override void Awake()
    {
        gm.Active = button.GameObject.Active = false;
        Button_Handle.onClick = Button_Close.onClick = Toggle;
    }

    protected override void Start()
    {
        foreach (var (name, page) in Pages()) Make(name, leftContent).onClick = () => Show(page);
        Show(Common);
    }

    protected override void OnDestroy() => mSequencePool.Clear();

    public void OpenGM()
    {
        gm.Active = !gm.Active;
        Transform.SiblingIndex = -1;
    }

    // ---- buttons

    ButtonCtrl Make(string name, RectTransform parent)
    {
        var made = button.GameObject.Instantiate(parent);
        made.Active = true;
        var ctrl = made.GetComponent<ButtonCtrl>()!;
        ctrl.RectTransform.SizeDelta = new(parent.SizeDelta.X - 8, ctrl.RectTransform.SizeDelta.Y);
        SetButtonValue(ctrl, name);
        return ctrl;
    }

    static void SetButtonValue(ButtonCtrl btn, string value) => btn.Transform.Find("Text")!.GetComponent<Text>()!.Plain = value;

    void Show(Action page)
    {
        foreach (var old in rightButtonList) old.GameObject.Destroy();
        rightButtonList.Clear();
        Note.Active = false;
        page();
        rightContent.AnchoredPosition = default;
    }

    /// <summary>A button of the page. One that changes something to look at closes the panel after it.</summary>
    ButtonCtrl Add(string name, Action call, bool close = false)
    {
        var made = Make(name, rightContent);
        made.onClick = () =>
        {
            call();
            if (close) OpenGM();
        };
        rightButtonList.Add(made);
        return made;
    }

    /// <summary>One that says whether something is on.</summary>
    void AddFlag(string name, Func<bool> get, Action<bool> set)
    {
        ButtonCtrl made = null!;
        made = Add(name + get(), () =>
        {
            set(!get());
            SetButtonValue(made, name + get());
        });
    }

    /// <summary>Something to read, until the next page.</summary>
    void ShowNote(string text)
    {
        Note.Active = true;
        Text_Note.Plain = text;
    }

    // ---- the number above

    string Typed => inputText.Text.Trim();
    int? Number => Read(Typed);
    int NumberOr(int otherwise) => Number ?? otherwise;
    static int? Read(string text) => int.TryParse(text, out int number) ? number : null;
}
