using System;

namespace Jix.Util;

/// <summary>The per-frame dispatcher on which most of the battle runs: one component calls every registered callback.</summary>
public sealed class Updater : Component
{
    static Updater? updater;
    static bool bCreate;
    static float m_delta;

    // Plain multicast delegates: a change during a call counts from the list's next turn, doubles are called twice,
    // and a removal takes the last match.
    public event Action<float>? onUpdate, onUpdateIgnoreTime, onUpdateUI, onUpdateUIIgnoreTime;
    public event Action? onLateUpdate, onFixedUpdate;

    public static float AliveTime => Time.Now;
    public static float unscaleAliveTime => Time.Real;
    public static float deltaIgnoreTime => Time.RealDelta;

    /// <summary>The frame time handed to the game-time and interface lists; setting it overrides the engine's until it is 0 again.</summary>
    public static float delta { get => m_delta != 0 ? m_delta : Time.Delta; set => m_delta = value; }

    public static Updater GetUpdater()
    {
        if (updater) return updater;
        var o = new GameObject("updater") { Persistent = true };
        bCreate = true;
        return updater = Get(o);
    }

    public static Updater Get(GameObject go) => go.GetOrAdd<Updater>();

    public static void UpdaterDeinit()
    {
        if (updater) updater.GameObject.Destroy();
        updater = null;
        bCreate = false;
    }

    public void Init() { }
    public void OnRelease() { }

    public static void AddUpdate(string name, Action<float> func, bool IgnoreTimeScale = false)
    {
        if (IgnoreTimeScale) GetUpdater().onUpdateIgnoreTime += func; else GetUpdater().onUpdate += func;
    }

    public static void RemoveUpdate(string name, Action<float> func)
    {
        if (!bCreate) return;
        GetUpdater().onUpdate -= func;
        GetUpdater().onUpdateIgnoreTime -= func;
    }

    public static void AddUpdateUI(Action<float> func, bool IgnoreTimeScale = false)
    {
        if (IgnoreTimeScale) GetUpdater().onUpdateUIIgnoreTime += func; else GetUpdater().onUpdateUI += func;
    }

    public static void RemoveUpdateUI(Action<float> func)
    {
        if (!bCreate) return;
        GetUpdater().onUpdateUI -= func;
        GetUpdater().onUpdateUIIgnoreTime -= func;
    }

    public static void AddLateUpdate(Action func) => GetUpdater().onLateUpdate += func;
    public static void RemoveLateUpdate(Action func) { if (bCreate) GetUpdater().onLateUpdate -= func; }
    public static void AddFixedUpdate(Action func) => GetUpdater().onFixedUpdate += func;
    public static void RemoveFixedUpdate(Action func) { if (bCreate) GetUpdater().onFixedUpdate -= func; }

    protected override void Update()
    {
        onUpdateIgnoreTime?.Invoke(deltaIgnoreTime);
        onUpdateUIIgnoreTime?.Invoke(deltaIgnoreTime);
        if (!GameLogic.Paused) onUpdate?.Invoke(delta);
        if (!GameLogic.Paused) onUpdateUI?.Invoke(delta);
    }

    protected override void LateUpdate() { if (!GameLogic.Paused) onLateUpdate?.Invoke(); }
    protected override void FixedUpdate() { if (!GameLogic.Paused) onFixedUpdate?.Invoke(); }
}
