using System;
using System.Collections.Generic;
using System.Linq;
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

    /// <summary>Closes what the panel has opened over itself; false when nothing is.</summary>
    public virtual bool Back() => false;

    protected static LocalSave Save => LocalSave.Instance;
    protected static BuildListModel Rows => LocalModelManager.Instance.BuildList;

    protected bool IsHighest => mBuildLevel >= Rows.GetBuildMaxLevel(mBuildType);

    /// <summary>What it gives now, or what the next level gives instead.</summary>
    protected string Gives(bool next)
    {
        var gains = Rows.GetGains(mBuildType, mBuildLevel + (next ? 1 : 0)).Where(gain => !next || gain.Value != gain.Before)
            .Select(gain => next && gain.Before > 0 ? Tell("建筑_代替", gain.Name, gain.Value, gain.Before) : $"{gain.Name} +{gain.Value}");
        return string.Join('\n', gains.Prepend(Tell($"部落{mBuildType}_{mBuildLevel}" + (next ? "_up" : ""))));
    }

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
