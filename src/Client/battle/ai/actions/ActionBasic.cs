using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>A list of timed steps. The first one runs until it ends and leaves; the next begins in the following frame.</summary>
public partial class ActionBasic
{
    protected readonly List<ActionBase> actionList = new();
    protected int actionIndex;

    public void Init(bool IgnoreTimeScale)
    {
        Updater.AddUpdate("ActionBasic", OnUpdate, IgnoreTimeScale);
        OnInit1();
    }

    /// <summary>Drops every step without calling its hooks.</summary>
    public void DeInit()
    {
        OnDeInit();
        ActionClear();
        Updater.RemoveUpdate("ActionBasic", OnUpdate);
    }

    protected virtual void OnInit1() { }
    protected virtual void OnDeInit() { }
    protected virtual void OnActionClear() { }

    protected virtual void OnUpdate(float delta)
    {
        if (actionList.Count == 0) return;
        var action = actionList[0];
        action.Init();
        action.Update();
        if (action.IsEnd && actionList.Count > 0 && actionList[0] == action) actionList.RemoveAt(0);
    }

    public void AddAction(ActionBase action) => actionList.Add(action);
    public void AddActionWait(float seconds) => AddAction(new ActionWait { waitTime = seconds });
    public void AddActionIgnoreWait(float seconds) => AddAction(new ActionWaitIgnoreTime { waitTime = seconds });
    public void AddActionDelegate(Action callback) => AddAction(new ActionDelegate { action = callback });

    public void AddActionWaitDelegate(float seconds, Action callback)
    {
        AddActionWait(seconds);
        AddActionDelegate(callback);
    }

    public void AddActionIgnoreWaitDelegate(float seconds, Action callback)
    {
        AddActionIgnoreWait(seconds);
        AddActionDelegate(callback);
    }

    public void ActionClear()
    {
        actionList.Clear();
        actionIndex = 0;
        OnActionClear();
    }

    public int GetActionCount() => actionList.Count;
}

/// <summary>What windows hold as their sequencer.</summary>
public class ActionUpdateCtrl : ActionBasic;
