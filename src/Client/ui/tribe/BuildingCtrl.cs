using System.Collections.Generic;
using System.Linq;
using ClientNet.Common.Base;

/// <summary>
/// A building's way to the next level: what it costs and needs, how long it takes, and that it is done.
/// The server does all of it; a view reads the building's record again by the second and after every answer.
/// </summary>
public abstract class BuildingCtrl : TribeBaseCtrl
{
    public GameObject UpParent, IngParent, copyitems;
    public Transform costParent;
    /// <summary>Other buildings that must grow first: a line for each with a way there, or all in one text.</summary>
    public Transform? needParent;
    public Text? LevelUpTip;
    public Text IngTips, IngCountDown;
    public ButtonCtrl LevelUp_Btn, Complete_Btn;

    int buildleftTime => Rows.GetTimeLeft(mBuildData);
    readonly MutiCachePool<CostItemctrl> mCachePool = new();

    protected override void OnInit()
    {
        mCachePool.Init(GameObject, copyitems);
        Complete_Btn.onClick = () => Save.base_lg.Player_BuildListLevelUpComplate(mBuildType);
    }

    protected override void OnClose() => StopRepeats();

    protected virtual void RefreshBuild()
    {
        StopRepeat(BuildCountDown);
        UpParent.Active = IngParent.Active = false;
        if (!Read()) return;
        if (IsHighest) Show("已满级", false, false);
        else if (mBuildData.LevelUpTime < 1)
        {
            UpParent.Active = true;
            CreateCostItem();
        }
        else if (buildleftTime > 0)
        {
            Show("升级中。。。", true, false);
            WriteLeft(buildleftTime);
            Repeat(BuildCountDown);
        }
        else Show("升级完成", false, true);
    }

    protected virtual void Show(string state, bool countdown, bool done)
    {
        IngParent.Active = true;
        IngTips.Value = Tell(state);
        IngCountDown.GameObject.Active = countdown;
        Complete_Btn.GameObject.Active = done;
    }

    protected virtual void WriteLeft(int seconds) => IngCountDown.Value = Tell("剩余时间：") + LocalSave.UpdateTimeText(seconds);

    void BuildCountDown()
    {
        if (buildleftTime < 1) RefreshBuild();
        else WriteLeft(buildleftTime);
    }

    void CreateCostItem()
    {
        var (cost, needs) = (mBuildInfo?.LevelUpConsumeSet ?? new(), mBuildInfo?.BuildLevelUpCond ?? new());
        mCachePool.clear();
        mCachePool.hold(cost.Count + (needParent ? needs.Count : 0));
        foreach (var (slot, amount) in cost) Place(costParent).Init(slot, amount, true);
        if (needParent) foreach (var (building, level) in needs) Place(needParent).InitBuild(building, level);
        var unmet = needs.Where(need => Save.GetBuildData(need.Key).Level < need.Value).ToList();
        if (LevelUpTip) LevelUpTip.Value = string.Join(", ", unmet.ConvertAll(need => Tell("需求建筑等级", Tell("Tribe_" + need.Key), need.Value)));
        LevelUp_Btn.SetEnable(unmet.Count == 0 && cost.All(one => Save.CurrencyData[one.Key] >= one.Value), unmet.Count > 0 ? Tell("请先升级") : Tell("货币不足"));
    }

    CostItemctrl Place(Transform parent)
    {
        var cell = mCachePool.get();
        GameTools.SetParentNormal(cell.Transform, parent);
        return cell;
    }
}
