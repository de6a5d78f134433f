using System;
using Jix.Util;

/// <summary>Throws a pick-up from where it was dropped to where it lies. Only then can the hero take it.</summary>
public class GoodsDrop : Component
{
    protected float Drop_jumpTime { get; set; } = 0.67f;
    protected virtual string JumpAnimation => "GoodsJump";
    protected virtual void OnInit() { }

    BoxCollider? m_Box;
    Animation? Drop_ani;
    Func<int>? callback;
    Action? mDropEndAction;
    Vector3 start, end;
    float Drop_StartTime, Delay_Time;
    bool Drop_Update, bDelay, bDropEndAction;

    /// <summary>Called once, when four fifths of the way are done.</summary>
    public void SetDropEnd(Action action) => mDropEndAction = action;
    /// <summary>Called when it has landed.</summary>
    public void SetCallBack(Func<int> call) => callback = call;

    protected override void Awake() => m_Box = GetComponent<BoxCollider>();
    protected override void OnEnable() { if (Drop_ani) Drop_ani.Enabled = true; }
    protected override void OnDisable() { if (Drop_ani) Drop_ani.Enabled = false; }

    public void DropInitLast(Vector3 startpos, Vector3 endpos)
    {
        OnInit();
        if (!Drop_ani && Transform.ChildCount > 0) Drop_ani = Jumper(Transform.GetChild(0).GameObject);
        if (!Drop_ani) SdkManager.Bugly_Report("GoodsDrop", Utils.FormatString("{0} don't have Drop_ani!!!", Name));
        if (m_Box) m_Box.Enabled = false;
        if (Drop_ani) Drop_ani.Play(JumpAnimation, 0);
        (start, end) = (startpos with { Y = 0 }, endpos with { Y = 0 });
        Drop_StartTime = Updater.AliveTime;
        Transform.Position = start;
        Drop_Update = true;
        bDelay = bDropEndAction = false;
    }

    static Animation Jumper(GameObject o)
    {
        var jump = o.GetOrAdd<Animation>();
        foreach (string clip in new[] { "GoodsJump", "EquipJump1" })
            if (jump[clip] == null && Resources.Load<AnimationClip>("Game/Animator/GoodsJump/" + clip) is { } motion) jump.Add(clip, motion);
        return jump;
    }

    protected override void Update()
    {
        if (Drop_Update) Fly();
        if (!bDelay || Updater.AliveTime - Delay_Time <= SettingDebugMediator.AbsorbDelay / 1000f) return;
        bDelay = false;
        if (m_Box) m_Box.Enabled = true;
    }

    void Fly()
    {
        float percent = (Updater.AliveTime - Drop_StartTime) / Drop_jumpTime;
        if (percent > 0.8f && !bDropEndAction)
        {
            bDropEndAction = true;
            mDropEndAction?.Invoke();
        }
        Transform.Position = Vector3.Lerp(start, end, Math.Min(percent, 1));
        if (percent <= 1) return;
        Drop_Update = false;
        bDelay = true;
        Delay_Time = Updater.AliveTime;
        callback?.Invoke();
    }
}

/// <summary>Equipment jumps higher.</summary>
public sealed class EquipDrop : GoodsDrop
{
    protected override string JumpAnimation => "EquipJump1";
    protected override void OnInit() => Drop_jumpTime = 1;
}
