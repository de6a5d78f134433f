using System;

/// <summary>Leads a new player: the battle tutorial, and a guide for each feature.</summary>
public sealed partial class GuideManager
{
    public int FirstStageID;
    public GuideUIBase mEquip { get; } = new();
    /// <summary>The way to the first run.</summary>
    public GuideUIBase mWord { get; } = new();

    /// <summary>Sets up every feature's guide.</summary>
    public void Init() => Later();
    /// <summary>Begins the battle tutorial anew.</summary>
    public void RsetGuideBattle() => Later();

    /// <summary>The first battle is the tutorial.</summary>
    public bool GetNeedGuide() => Later(false);
    public int GetBattleGuideStep() => Later(0);
    public void GuideBattleNext(int roomID) => Later();
    public void SaveBattleGuide() => Later();
    public void ShowGuideChat(int index, bool show_click, float delay_show, float delay) => Later();
    /// <summary>Shows the way to the first run once more.</summary>
    public void TryGuideWordAgain() => Later();

    /// <summary>One feature's guide.</summary>
    public partial class GuideUIBase
    {
        public int process { get; set; }
        /// <summary>Begins the lesson if its time has come.</summary>
        public void StartGuide() => Later();
        /// <summary>A control that may be a step: what it is, what its touch does, and the windows that stay open meanwhile.</summary>
        public void AddNext(int index, Transform t, Action act, WindowID wid, WindowID widParent) => Later();
        /// <summary>The same, and shows it.</summary>
        public void GoNext(int index, Transform t, Action act, WindowID wid, WindowID widParent) => Later();
        public void TryGoNext(int index) => Later();
        /// <summary>The player has done this step.</summary>
        public void CurrentOver(int index) => Later();
    }
}
