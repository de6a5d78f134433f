using System;

public enum RedNodeType
{
    eInvalid, eRedCount = 100, eRedEmpty = 110, eRedWear = 120, eRedNew = 130, eRedUp = 140,
    eGreenCount = 200, eGreenEmpty = 210, eGreenUp = 220, eWarning = 240,
}

/// <summary>Tells on a button's corner that something waits behind it. The badge comes to the node "child".</summary>
public sealed class RedNodeCtrl : Component
{
    public Transform? child;

    RedNodeOneCtrl? _redctrl;
    bool lastShow;

    /// <summary>When it has come or gone.</summary>
    public Action? IsShowChanged { get; set; }

    public RedNodeOneCtrl? mRedCtrl
    {
        get
        {
            if (!_redctrl && child) _redctrl = CInstance<UIResourceCreator>.Instance.Get<RedNodeOneCtrl>("UIPanel/ACommon/RedNodeOne", child);
            return _redctrl;
        }
    }

    /// <summary>How many things wait; below 1 it hides.</summary>
    public int Value
    {
        set
        {
            bool show = value > 0;
            child_show(show);
            if (show && mRedCtrl) mRedCtrl.Value = value;
            if (show == lastShow) return;
            lastShow = show;
            IsShowChanged?.Invoke();
        }
    }

    /// <summary>A star: something is the player's to take, or new.</summary>
    public void Warn(bool waits)
    {
        SetType(RedNodeType.eWarning);
        Value = waits ? 1 : 0;
    }

    /// <summary>The star, else a green arrow while something here can grow.</summary>
    public void Tell(bool waits, bool grows)
    {
        SetType(waits ? RedNodeType.eWarning : RedNodeType.eGreenUp);
        Value = waits || grows ? 1 : 0;
    }

    /// <summary>The number of unread letters.</summary>
    public void Count(int things)
    {
        SetType(RedNodeType.eRedCount);
        Value = things;
    }

    public void SetType(RedNodeType type) { if (mRedCtrl) mRedCtrl.SetType(type); }
    public void SetText(string value) { if (mRedCtrl) mRedCtrl.SetText(value); }
    public void child_show(bool show) { if (child) child.GameObject.Active = show; }
    public void DestroyChild() { if (_redctrl) _redctrl.GameObject.DestroyNow(); }
}

/// <summary>Stands upright however its parents turn.</summary>
public sealed class TargetRedCtrl : Component
{
    protected override void LateUpdate() => Transform.Rotation = Quaternion.Identity;
}
