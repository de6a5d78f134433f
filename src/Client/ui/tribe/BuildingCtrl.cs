using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientNet.Common.Base;
using TableTool;

/// <summary>
/// What every view of a building shows of its way to the next level: what it costs and needs, how long it takes, and that it is done.
/// The server does all of it; a view reads the building's record again by the second and after every answer.
/// </summary>
public abstract class BuildingCtrl : MediatorCtrlBase
{
    public GameObject UpParent, IngParent, copyitems;
    public Transform costParent;
    public Text LevelUpTip, IngTips, IngCountDown;
    public ButtonCtrl LevelUp_Btn, Complete_Btn;

    protected int mBuildType;
    protected BuildListInfo mBuildData = new();
    /// <summary>Never above the highest of the table.</summary>
    protected int mBuildLevel;
    protected BuildList? mBuildInfo;
    int buildleftTime;
    readonly MutiCachePool<CostItemctrl> mCachePool = new();

    protected static LocalSave Save => LocalSave.Instance;
    protected static BuildListModel Rows => LocalModelManager.Instance.BuildList;
    protected static string Tell(string tid, params object?[] args) => LanguageManager.GetLanguageByTID(tid, args);

    protected override void OnInit()
    {
        mCachePool.Init(GameObject, copyitems);
        copyitems.Active = false;
        Complete_Btn.onClick = () => Save.base_lg.Player_BuildListLevelUpComplate(mBuildType);
    }

    protected override void OnClose() => StopRepeats();

    /// <summary>Reads the record; false when the player does not have the building.</summary>
    protected bool Read()
    {
        mBuildData = Save.GetBuildData(mBuildType);
        if (mBuildData.BuildType != mBuildType) return false;
        mBuildLevel = Math.Min(mBuildData.Level, Rows.GetBuildMaxLevel(mBuildType));
        mBuildInfo = Rows.GetBuildDictByType(mBuildType).GetValueOrDefault(mBuildLevel);
        return true;
    }

    protected virtual void RefreshBuild()
    {
        StopRepeat(BuildCountDown);
        UpParent.Active = IngParent.Active = false;
        if (!Read()) return;
        if (mBuildLevel >= Rows.GetBuildMaxLevel(mBuildType)) Show("已满级", false, false);
        else if (mBuildData.LevelUpTime < 1)
        {
            UpParent.Active = true;
            CreateCostItem();
        }
        else if (mBuildData.LevelUpTime - (int)TimeAPI.GetTime() is var left and > 0)
        {
            Show("升级中。。。", true, false);
            buildleftTime = left;
            WriteLeft(left + 1);
            Repeat(BuildCountDown);
        }
        else Show("升级完成", false, true);
    }

    void Show(string state, bool countdown, bool done)
    {
        IngParent.Active = true;
        IngTips.Value = Tell(state);
        IngCountDown.GameObject.Active = countdown;
        Complete_Btn.GameObject.Active = done;
    }

    void WriteLeft(int seconds) => IngCountDown.Value = Tell("剩余时间：") + LocalSave.UpdateTimeText(seconds);

    void BuildCountDown()
    {
        if (buildleftTime < 1) RefreshBuild();
        else WriteLeft(buildleftTime--);
    }

    void CreateCostItem()
    {
        mCachePool.clear();
        var cost = mBuildInfo?.LevelUpConsumeSet ?? new();
        mCachePool.hold(cost.Count);
        foreach (var (slot, amount) in cost)
        {
            var cell = mCachePool.get();
            GameTools.SetParentNormal(cell.Transform, costParent);
            cell.Init(slot, amount, true);
        }
        var unmet = (mBuildInfo?.BuildLevelUpCond ?? new()).Where(need => Save.GetBuildData(need.Key).Level < need.Value)
            .Select(need => Tell(Rows.GetBuildDictByType(need.Key).GetValueOrDefault(need.Value)?.BuildName ?? "Tribe_" + need.Key)).ToList();
        LevelUpTip.Value = unmet.Count == 0 ? "" : Tell("请先升级") + string.Join(",", unmet);
        LevelUp_Btn.SetEnable(unmet.Count == 0 && cost.All(one => Save.CurrencyData[one.Key] >= one.Value));
    }
}
