using System;
using System.Collections.Generic;

/// <summary>What a chapter may give, shown before a run.</summary>
public sealed class DropRuleCtrl : Component
{
    public Text mBigRewardTitle, mMiddleRewardTitle, mSmallRewardTitle;
    public Transform mBigRewardTran, mMiddleRewardTran, mSmallRewardTran;
    public ButtonCtrl mRuleCloseBtn;

    /// <summary>As high as its lists ask.</summary>
    public RectTransform Window;

    const int Columns = 4;
    const float Frame = 160, Most = 780, Heading = 56, Line = 126;

    readonly List<PropOneEquip> cells = new();
    int used;
    float height;

    public Action? Closed { get; set; }

    protected override void Awake() => mRuleCloseBtn.onClick = Hide;

    public void Hide()
    {
        GameObject.Active = false;
        Closed?.Invoke();
    }

    public void Show(int stage, bool elite)
    {
        (used, height) = (0, Frame);
        int week = LocalSave.Instance.GetGameRunData().GetCurWeeks(elite) + 1;
        var row = TableTool.LocalModelManager.Instance.DropRewardShow.GetBeanById(stage);
        Fill(mSmallRewardTitle, "掉落展示", mSmallRewardTran, elite ? row?.EliteRewardDict : row?.NormalRewardDict, week);
        Fill(mMiddleRewardTitle, "首领掉落展示", mMiddleRewardTran, elite ? row?.EliteRewardDict2 : row?.NormalRewardDict2, week);
        Fill(mBigRewardTitle, "Boss掉落展示", mBigRewardTran, elite ? row?.EliteRewardDict3 : row?.NormalRewardDict3, week);
        for (int i = used; i < cells.Count; i++) cells[i].GameObject.Active = false;
        Window.SizeDelta = Window.SizeDelta with { Y = Math.Min(height, Most) };
        GameObject.Active = true;
    }

    /// <summary>A section without anything to show goes with its title.</summary>
    void Fill(Text title, string name, Transform section, Dictionary<int, int[]>? lists, int week)
    {
        int[] things = lists?.GetValueOrDefault(week) ?? [];
        title.Value = Tell(name);
        title.GameObject.Active = section.GameObject.Active = things.Length > 0;
        if (things.Length > 0) height += Heading + (things.Length + Columns - 1) / Columns * Line;
        foreach (int thing in things)
        {
            if (used == cells.Count) cells.Add(CInstance<UIResourceCreator>.Instance.Get<PropOneEquip>("UIPanel/ACommon/PropOneEquip"));
            var cell = cells[used++];
            GameTools.SetParentNormal(cell.Transform, section);
            cell.GameObject.Active = true;
            cell.InitEquip(thing, 0);
        }
    }
}
