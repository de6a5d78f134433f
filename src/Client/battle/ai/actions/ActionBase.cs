using System;
using System.Collections.Generic;
using Jix.Util;

public partial class ActionBasic
{
    /// <summary>One step. Its list starts and updates it every frame; reached again in a later frame it starts anew.</summary>
    public abstract class ActionBase
    {
        public string name = "";
        public EntityBase? m_Entity;

        /// <summary>Start conditions: the step ends at once when one says no.</summary>
        public Func<bool>? ConditionBase;
        public Func<object?, bool>? ConditionBase1;
        public object? ConditionBase1Data;

        /// <summary>Ends the step.</summary>
        public Func<bool>? ConditionUpdate;

        /// <summary>Holds it up for this frame by saying no.</summary>
        public Func<bool>? ConditionContinue;

        int mEndFrame;
        bool isInit;
        public bool IsEnd { get; private set; }

        protected abstract void OnInit();
        protected virtual void OnUpdate(float delta) { }
        protected abstract void OnForceEnd();
        protected virtual void OnEnd() { }
        protected virtual void OnEnd1() { }

        public void Init()
        {
            if (isInit || IsEnd && mEndFrame == Time.Frame) return;
            IsEnd = false;
            OnInit();
            if (IsEnd) return;
            isInit = true;
            if (ConditionBase != null && !ConditionBase()) End();
            if (ConditionBase1 != null && !IsEnd && !ConditionBase1(ConditionBase1Data)) End();
        }

        public void Update()
        {
            if (IsEnd) return;
            if (ConditionUpdate != null && ConditionUpdate()) { ForceEnd(); return; }
            if (ConditionContinue == null || ConditionContinue()) OnUpdate(0);
        }

        public void End()
        {
            mEndFrame = Time.Frame;
            IsEnd = true;
            isInit = false;
            OnEnd();
            OnEnd1();
        }

        /// <summary>One that has not begun has nothing to take back.</summary>
        public void ForceEnd()
        {
            if (IsEnd) return;
            if (!isInit) { (IsEnd, mEndFrame) = (true, Time.Frame); return; }
            OnForceEnd();
            End();
        }

        public void Reset() => IsEnd = isInit = false;
    }

    public class ActionWait : ActionBase
    {
        public float waitTime;
        protected float startTime;
        protected virtual float Now => Updater.AliveTime;
        protected override void OnInit() => startTime = Now;
        protected override void OnUpdate(float delta) { if (Now - startTime >= waitTime) End(); }
        protected override void OnForceEnd() { }
    }

    public sealed class ActionWaitIgnoreTime : ActionWait
    {
        protected override float Now => Updater.unscaleAliveTime;
    }

    public sealed class ActionDelegate : ActionBase
    {
        public Action? action;
        public Action<bool>? actionbool;
        public bool resultbool;
        public Action<int>? actionint;
        public int resultint;
        public Action<string>? actionstring;
        public string resultstring = "";

        protected override void OnInit()
        {
            action?.Invoke();
            actionbool?.Invoke(resultbool);
            actionint?.Invoke(resultint);
            actionstring?.Invoke(resultstring);
            End();
        }

        protected override void OnForceEnd() { }
    }

    /// <summary>Runs its steps side by side and ends with the last of them.</summary>
    public sealed class ActionParallel : ActionBase
    {
        readonly List<ActionBase> list = new();
        public void Add(ActionBase action) => list.Add(action);
        protected override void OnInit() { foreach (var child in list) child.Reset(); }

        protected override void OnUpdate(float delta)
        {
            int ended = 0;
            foreach (var child in list)
            {
                if (!child.IsEnd) { child.Init(); child.Update(); }
                if (child.IsEnd) ended++;
            }
            if (ended == list.Count && ended > 0) End();
        }

        protected override void OnForceEnd() { foreach (var child in list) child.ForceEnd(); }
    }

    public sealed class ActionShowMaskUI : ActionBase
    {
        public bool show;
        protected override void OnInit() { WindowUI.ShowMask(show); End(); }
        protected override void OnForceEnd() { }
    }

    /// <summary>The base of movement actions.</summary>
    public class ActionUIBase : ActionBase
    {
        protected override void OnInit() { }
        protected override void OnForceEnd() { }
    }
}
