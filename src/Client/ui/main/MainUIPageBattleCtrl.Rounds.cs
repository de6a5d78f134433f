// The rounds, each a pass through a range of chapters: the button with the current one, and the menu to change it.
public sealed partial class MainUIPageBattleCtrl
{
    void ShowZhouMuBtn()
    {
        // one round is no round: the second one brings the button
        ZhouMuBtnParent.Active = Save.GetGameRunData().GetMaxWeeks(false) > 0;
        ZhouMuDescText.GameObject.Active = Save.GetGameRunData().GetCurWeeks(false) > 0;      // the first one is not harder
        if (ZhouMuBtnParent.Active) GameLogic.PlayUIEffect2(10008059, ZhouMuBtn.Transform, null);
        ZhouMuNumText.Value = (Save.GetGameRunData().GetCurWeeks(false) + 1).ToString();
        mZhouMuRed.Warn(Save.HaveZhouMuRed());
    }

    void ShowZhouMuMenu(bool show)
    {
        ZhouMuMenuOpen = show;
        mZhouMuMenu.Active = mZhouMuMask.GameObject.Active = show;
        if (show) CreateZhouMuItem();
    }

    void CreateZhouMuItem()
    {
        var run = Save.GetGameRunData();
        int most = run.GetMaxWeeks(false), current = run.GetCurWeeks(false), seen = Save.CustomData[SlotWeeksSeen];
        for (int k = 0; k < Tables.CarnivalWeeks.GetMaxWeeksNum(); k++)
        {
            if (!mZhouMuItemDict.TryGetValue(k, out var item)) mZhouMuItemDict.Add(k, item = zhoumucopyitem.Instantiate(mZhouMuItemTran));
            item.Active = true;
            int week = k, first = Tables.CarnivalWeeks.GetBeanById(k)?.BeginStageIndex ?? 1, last = Tables.CarnivalWeeks.GetBeanById(k)?.MaxStage ?? 0;
            var t = item.Transform;
            t.Find("Image/Text")!.GetComponent<Text>()!.Value = (k + 1).ToString();
            t.Find("Text")!.GetComponent<Text>()!.Value = Tell("周目") + (first == 0 ? Tell("序章_简化版", last) : Tell("章节_简化版", first, last));
            t.Find("Now/Text")!.GetComponent<Text>()!.Value = Tell("当前");
            t.Find("Now")!.GameObject.Active = k == current;
            t.Find("Gray")!.GameObject.Active = k > most;
            t.Find("RedNode")!.GetComponent<RedNodeCtrl>()!.Warn(k != current && k <= most && (k > seen || Save.GetZhouMuRedValue(k) > 0));
            item.GetComponent<ButtonCtrl>()!.onClick = () => ChooseZhouMu(week, first, last);
        }
    }

    void ChooseZhouMu(int week, int first, int last)
    {
        var run = Save.GetGameRunData();
        if (week > run.GetMaxWeeks(false))
            WindowUI.ShowPopWindowUI(new()
            {
                title = Tell("UICommon_Tip"), isShowCanel = false, fontSize = 30,
                content = Tell("通关第%s1周目解锁", week) + "\n" + Tell("本周目")
                    + Tell("切换周目描述", first == 0 ? Tell("序章") : Tell("ChapterIndex_x", first), Tell("ChapterIndex_x", last)),
            });
        else if (week != run.GetCurWeeks(false))
        {
            Save.ClickZhouMuNum = week;
            WindowUI.ShowWindow(week > Save.CustomData[SlotWeeksSeen] ? WindowID.WindowID_ZhouMuUnLock : WindowID.WindowID_ChangeZhouMu);
        }
        ShowZhouMuMenu(false);
    }
}
