/// <summary>Leads a new player: a word at the right moment, and a guide for each feature.</summary>
public sealed partial class GuideManager
{
    public int FirstStageID;
    int? tipsIndex;
    int said;
    float saidAt;

    public GuideCard mCard { get; } = new();
    public GuideEquip mEquip { get; } = new();
    public GuideBaby mBaby { get; } = new();
    /// <summary>The way to the first run.</summary>
    public GuideWord mWord { get; } = new();
    public GuideTribe mTribe { get; } = new();

    GuideUIBase[] All => [mCard, mEquip, mBaby, mWord, mTribe];

    static LocalSave Save => LocalSave.Instance;
    /// <summary>Before the login nobody needs to be led.</summary>
    static bool HasPlayer => Save.CharGUID != -1;

    /// <summary>A player has arrived: what he knows already needs no guide.</summary>
    public void Init()
    {
        (tipsIndex, Save.IsGuideNow) = (null, false);
        foreach (var guide in All) guide.Init();
        Save.IsGuideNow = System.Array.Exists(All, guide => guide.IsLit);      // also one who was away for a moment
    }

    /// <summary>The main screen opens: what was left for later may be shown again.</summary>
    public void Visit()
    {
        foreach (var guide in All) guide.Visit();
    }

    /// <summary>Ends the step that is lit. False when there is none.</summary>
    public bool Leave()
    {
        if (!Save.IsGuideNow) return false;
        foreach (var guide in All) guide.Leave();
        return !Save.IsGuideNow;
    }

    /// <summary>The player leaves: nothing may stay over the screen.</summary>
    public void DeInit()
    {
        RemoveLastGuide();
        foreach (var guide in All) guide.DeInit();
    }

    public void TryGuideWord()
    {
        mWord.SetGuiding();
        mWord.TryGoNext(0);
    }

    /// <summary>Shows the way to the first run once more.</summary>
    public void TryGuideWordAgain()
    {
        if (HasPlayer && Save.GetBattleGuideAgain() == 1 && !mCard.GetCanStartGuide() && !WindowUI.IsWindowOpened(WindowID.WindowID_FirstChargeNew)) TryGuideWord();
    }

    // ---- what is said

    /// <summary>The line that was said last.</summary>
    public int TipsIndex
    {
        get => tipsIndex ??= Save.GetTipsIndex();
        set => Save.SetTipsIndex((int)(tipsIndex = value));
    }

    /// <param name="show_click">Whether a tap ends it; else only the time does.</param>
    /// <param name="delay_show">Until it appears, in real seconds.</param>
    /// <param name="delay">Until it goes by itself.</param>
    public void ShowGuideChat(int index, bool show_click, float delay_show, float delay)
    {
        if (!HasPlayer) return;
        bool waits = delay_show > 0;        // else a finger that lands in this very frame would steer nobody
        if (waits) WindowUI.ShowMask(true);
        new Tween().Wait(delay_show).Call(() =>
        {
            if (waits) WindowUI.ShowMask(false);
            WindowUI.CloseWindow(WindowID.WindowID_GuideChat);
            (said, saidAt) = (index, Time.Real);
            WindowUI.ShowWindow(WindowID.WindowID_GuideChat, new GuideChatProxy(new() { tips_index = index, show_click = show_click, delay_time = delay }));
        }).Real();
    }

    /// <summary>What a building is good for that can be built now.</summary>
    public void ShowGuideTips(int mBuildType)
    {
        int index = mBuildType switch { 5 => 37, 6 => 45, 7 => 35, 8 => 43, 9 => 41, _ => 0 };
        if (index > 0 && Save.GetBuildData(mBuildType).Level == 0) ShowGuideChat(index, true, 0, 5);
    }
}
