using System.Collections.Generic;

// What a chapter may give, shown before a run.
public sealed partial class MainUIPageBattleCtrl
{
    public GameObject mDropRulePart;
    public Text mDropTitleText, mBigRewardTitle, mBigRewardDesc, mMiddleRewardTitle, mMiddleRewardDesc, mSmallRewardTitle, mSmallRewardDesc;
    public Transform mBigRewardTran, mMiddleRewardTran, mSmallRewardTran;

    readonly List<PropOneEquip> cells = new();
    int used;

    void OnOpenDropRule(int Index)
    {
        mDropRulePart.Active = true;
        used = 0;
        int week = Save.GetGameRunData().GetCurWeeks(false) + 1;
        var row = Tables.DropRewardShow.GetBeanById(Index);
        Fill(mSmallRewardTitle, mSmallRewardTran, row?.NormalRewardDict, week);
        Fill(mMiddleRewardTitle, mMiddleRewardTran, row?.NormalRewardDict2, week);
        Fill(mBigRewardTitle, mBigRewardTran, row?.NormalRewardDict3, week);
        for (int i = used; i < cells.Count; i++) cells[i].GameObject.Active = false;
        SetAnotherScrollRect(false);
    }

    /// <summary>A section without anything to show goes with its title.</summary>
    void Fill(Text title, Transform section, Dictionary<int, int[]>? lists, int week)
    {
        int[] things = lists?.GetValueOrDefault(week) ?? [];
        title.GameObject.Active = section.GameObject.Active = things.Length > 0;
        foreach (int thing in things)
        {
            if (used == cells.Count) cells.Add(CInstance<UIResourceCreator>.Instance.Get<PropOneEquip>("UIPanel/ACommon/PropOneEquip"));
            var cell = cells[used++];
            GameTools.SetParentNormal(cell.Transform, section);
            cell.GameObject.Active = true;
            cell.InitEquip(thing, 0);
        }
    }

    void CloseDropRule()
    {
        mDropRulePart.Active = false;
        SetAnotherScrollRect(true);
    }

    void DropTexts()
    {
        mDropTitleText.Value = Tell("章节掉落");
        mBigRewardTitle.Value = Tell("Boss掉落展示");
        mMiddleRewardTitle.Value = Tell("首领掉落展示");
        mSmallRewardTitle.Value = Tell("掉落展示");
        mBigRewardDesc.Value = mMiddleRewardDesc.Value = mSmallRewardDesc.Value = "";
    }
}
