using System;
using System.Collections.Generic;
using ClientLogic.Data;
using TableTool;

/// <summary>
/// A panel behind a tab of a building's window. The window makes it when its tab is first chosen, opens and closes it with the tab, and passes
/// on what it hears. The panel's template stretches over the place it gets.
/// </summary>
public abstract class TribeBaseCtrl : MediatorCtrlBase
{
    protected BuildListInfo mBuildData = new();
    /// <summary>Never above the highest of the table.</summary>
    protected int mBuildLevel;
    protected BuildList? mBuildInfo;

    /// <summary>The building that it tells about; set before it opens.</summary>
    public int mBuildType { get; set; }

    protected static LocalSave Save => LocalSave.Instance;
    protected static BuildListModel Rows => LocalModelManager.Instance.BuildList;

    protected bool IsHighest => mBuildLevel >= Rows.GetBuildMaxLevel(mBuildType);

    /// <summary>Reads the building's record; false when the player does not have it.</summary>
    protected bool Read()
    {
        mBuildData = Save.GetBuildData(mBuildType);
        if (mBuildData.BuildType != mBuildType) return false;
        mBuildLevel = Math.Min(mBuildData.Level, Rows.GetBuildMaxLevel(mBuildType));
        mBuildInfo = Rows.GetBuildDictByType(mBuildType).GetValueOrDefault(mBuildLevel);
        return true;
    }
}
