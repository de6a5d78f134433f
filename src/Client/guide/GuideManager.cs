using System;

/// <summary>Leads a new player: the battle tutorial, and a guide for each feature.</summary>
public sealed partial class GuideManager
{
    public int FirstStageID;
    public GuideUIBase mEquip { get; } = new(306, IsHaveEquip);
    /// <summary>The way to the first run.</summary>
    public GuideUIBase mWord { get; } = new(305, () => true);

    /// <summary>At login: who has a second piece needs no lesson in wearing it.</summary>
    public void Init() { if (mEquip.process != 3 && IsHaveEquip()) mEquip.process = 3; }

    static bool IsHaveEquip()
    {
        var save = LocalSave.Instance;
        for (int i = 0; i < 8; i++) if (save.GetEquipSlotLevel(i) > 1 || save.GetEquipStarLevel(i) > 0 || save.GetSuitExpNum(i) > 0) return true;
        return save.GetHaveEquips(true).Count >= 2 && save.GetHaveEquips(false).Exists(one => one.Position != 8);
    }

    /// <summary>Begins the battle tutorial anew.</summary>
    public void RsetGuideBattle() => Later();

    /// <summary>The first battle is the tutorial.</summary>
    public bool GetNeedGuide() => Later(false);
    /// <summary>The flowers of the first rooms leave a learner alone.</summary>
    public bool GetFlowerAttack() => !GetNeedGuide() || GameLogic.Release.Mode.GetCurrentRoomID() > 2;
    public int GetBattleGuideStep() => Later(0);
    public void GuideBattleNext(int roomID) => Later();
    public void SaveBattleGuide() => Later();
    public void ShowGuideChat(int index, bool show_click, float delay_show, float delay) => Later();
    /// <summary>Shows the way to the first run once more.</summary>
    public void TryGuideWordAgain() => Later();

    /// <summary>One feature's guide.</summary>
    public partial class GuideUIBase(int slot, Func<bool> canStart)
    {
        /// <summary>0 not begun, 1 begun, 2 leading, 3 done; the server keeps it.</summary>
        public int process
        {
            get => LocalSave.Instance.CustomData[slot];
            set => LocalSave.Instance.base_lg.UpdateCustomData(slot, value, false);
        }
        /// <summary>Begins the lesson if its time has come.</summary>
        public void StartGuide() { if (process == 0 && canStart()) process = 1; }
        /// <summary>A control that may be a step: what it is, what its touch does, and the windows that stay open meanwhile.</summary>
        public void AddNext(int index, Transform t, Action act, WindowID wid, WindowID widParent) => Later();
        /// <summary>The same, and shows it.</summary>
        public void GoNext(int index, Transform t, Action act, WindowID wid, WindowID widParent) => Later();
        public void TryGoNext(int index) => Later();
        /// <summary>The player has done this step.</summary>
        public void CurrentOver(int index) => Later();
    }
}
