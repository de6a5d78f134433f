using Jix.Util;

public sealed class GuideChatProxy(GuideChatProxy.Transfer data) : Proxy(nameof(GuideChatProxy), data)
{
    public sealed class Transfer
    {
        public int tips_index;
        public bool show_click;
        public float delay_time;
    }
}

/// <summary>A line for a new player at the foot of the screen. Some lines lead on to the next one, or to a guide.</summary>
[Window(Layer.eFrontMask, Aside = true, Template = "GuideChat/GuideChat")]
public sealed class GuideChatUICtrl : MediatorCtrlBase
{
    const int PopUp = 1000013;
    const float Appear = .2f;
    /// <summary>So far below the upper edge is the camp's sky: neither houses nor tabs are there.</summary>
    const float Sky = 262;
    /// <summary>In a run: below the room and above the gods' pictures.</summary>
    static readonly Vector2 Foot = new(0, 134);
    /// <summary>Where it lies instead while the hero fights there, in rooms as high as the screen: over the gate, which is shut.</summary>
    const float Gate = 165, LowerWall = 225;
    static bool HeroIsLow => GameLogic.IsFight && Utils.WorldToUIPoint(GameLogic.Self!.position).Y < LowerWall - GameLogic.DesignHeight / 2;
    /// <summary>The first line is about the stick, and lies above it.</summary>
    static readonly Vector2 OverStick = new(0, 304);
    /// <summary>What stands alone may come over a window, whose tabs and cross are above.</summary>
    static readonly Vector2 OverTabs = new(0, 230);
    /// <summary>Between the runs a remark goes with the next tap, once it can have been read, and with the page that it lies over.</summary>
    const float Read = 1.5f;
    const int Walk = 1;
    /// <summary>Whoever steers there sees the stick through it.</summary>
    const float StickHeight = 300, Faint = .3f;
    const float Small = .78f;
    /// <summary>In a run it is as low as the hedge below the room, and as wide as the screen.</summary>
    static readonly Vector2 Wide = new(880, 104), High = new(660, 150);
    /// <summary>From here on lines stand alone: what leads from line to line does not remember them.</summary>
    const int Asides = 50;

    public ButtonCtrl closeButton;
    public RectTransform chatContent;
    public Text tipsText;
    /// <summary>A tap goes on.</summary>
    public GameObject more;

    /// <summary>It tells how to walk: the stick is seen at its resting place.</summary>
    public static bool ShowsStick { get; private set; }

    float delayTime = 5, openedAt;
    int line;
    PAGE_TYPE openedOver;
    Tween? seq;

    static GuideManager Guide => GameLogic.Hold.Guide;

    protected override void OnOpen()
    {
        SoundManager.PlayUI(PopUp);
        (openedAt, openedOver) = (Time.Real, MainModuleMediator.CurrentPage);
        WindowUI.OnInGameWindowOpen += StepAside;
        if (Argument<GuideChatProxy.Transfer>() is not { } told) return;
        (line, delayTime) = (told.tips_index, told.delay_time);
        Remember();
        closeButton.GameObject.Active = more.Active = told.show_click;
        AutoPlay();
    }

    protected override void OnClose()
    {
        ShowsStick = false;
        WindowUI.OnInGameWindowOpen -= StepAside;
        seq?.Kill();
        closeButton.onClick = null;
    }

    /// <summary>A remark about a room does not lie over the well's or the merchant's window.</summary>
    void StepAside(WindowID opening, System.Collections.Generic.List<WindowID> open)
    {
        if (GameLogic.Self && !closeButton.GameObject.Active && UIResourceDefine.GetWindowData(opening) is { LayerType: WindowMediator.LayerType.eInGame })
            Leave();
    }

    void Remember() { if (line < Asides) Guide.TipsIndex = line; }

    void AutoPlay()
    {
        WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
        if (WindowUI.IsWindowOpened(WindowID.WindowID_CheckBattleIn)) WindowUI.CloseWindow(WindowID.WindowID_CheckBattleIn);
        OnLanguageChange();
        closeButton.onClick = null;
        chatContent.KillTweens();
        ShowsStick = GameLogic.Self && line == Walk;
        chatContent.AnchoredPosition = ShowsStick ? OverStick : GameLogic.Self ? HeroIsLow ? new(0, Screen.Height - Gate) : Foot : line is < Asides or GuideManager.AboutFeats or > GuideManager.Home ? new(0, Screen.Height - Sky) : OverTabs;
        chatContent.SizeDelta = GameLogic.Self ? Wide : High;
        if (GameLogic.Self) CInstance<TipsManager>.Instance.Clear();        // they share that place
        chatContent.LocalScale = new(.6f);
        chatContent.ScaleTo(new(GameLogic.Self ? Small : 1), Appear).Ease(Ease.OutBack).Call(() => closeButton.onClick = OnTap).Real();
        seq?.Kill();
        seq = new Tween().Wait(delayTime).Call(OnClickClose).Real();
    }

    protected override void Update()
    {
        if (!GameLogic.Self && !closeButton.GameObject.Active && (MainModuleMediator.CurrentPage != openedOver || Input.Touches.Count > 0 && Time.Real > openedAt + Read))
        {
            Leave();
            return;
        }
        bool steers = GameLogic.Self && !closeButton.GameObject.Active && Input.Touches.Count > 0 && Input.Pointer.Y < StickHeight;
        bool hidden = GameLogic.Self && WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad);      // one looks at the room first
        if (seq != null) seq.Speed = hidden ? 0 : 1;
        chatContent.GameObject.GetOrAdd<CanvasGroup>().Alpha = hidden ? 0 : steers ? Faint : 1;
    }

    /// <summary>The line lies over a control that a guide has lit, or over a run's cards and buttons: one tap there does both.</summary>
    void OnTap()
    {
        OnClickClose();
        if (!WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat)) new Tween().Wait(.05f).Call(PressLit).Real();
    }

    static void PressLit()
    {
        if (!GameLogic.Self && !WindowUI.IsWindowOpened(WindowID.WindowID_Guide) || !Input.Under) return;
        for (Transform? at = Input.Under.Transform; at; at = at.Parent)
            if (at.GetComponent<Button>() is { Interactable: true } lit)
            {
                lit.Clicked?.Invoke();
                return;
            }
    }

    void OnClickClose()
    {
        seq?.Kill();
        if (line is 16 or 17 or 30 or 31 or 33 or 35 or 41 or 43 or 45 or 46)
        {
            line++;
            Remember();
            AutoPlay();
            return;
        }
        Leave();
        if (line == 15) WindowUI.ShowWindow(WindowID.WindowID_CreateName);
        else if (line == 18) Guide.TryGuideWord();
        else if (line > GuideManager.Home)
        {
            MainModuleMediator.StartGuides();       // now the others may speak
            Mvc.Send(Update_Guide_Tribe, 0);
        }
        else if (GetTribeType(line) is > 0 and var building) Mvc.Send(Update_Guide_Tribe, building);
    }

    /// <summary>The building that the last line of a conversation was about.</summary>
    static int GetTribeType(int index) => index switch { 32 => 3, 34 => 4, 36 => 7, 37 => 5, 42 => 9, 44 => 8, 47 => 6, _ => 0 };

    protected override void OnLanguageChange()
    {
        if (line == 0) return;
        string sign = Guide.Peaceful;
        tipsText.Value = Tell("新手引导_" + line, LocalSave.Instance.GetUserName(), sign == "" ? "" : Tell(sign), sign == "" ? "" : Tell(sign + "_有"));
    }
}
