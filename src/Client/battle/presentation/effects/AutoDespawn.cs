using System;
using Jix.Util;

/// <summary>Counts down whenever its object is switched on, then does what its kind says, once.</summary>
public abstract class AutoTimer : Component
{
    float left;
    bool bStart;

    protected abstract float Configured { get; set; }
    protected abstract void OnTimeUp();
    protected virtual float Delta => Updater.delta;

    protected override void OnEnable() => SetStart();

    public void SetStart()
    {
        bStart = true;
        left = Configured;
    }

    protected void SetTime(float time) => Configured = left = time;

    protected override void Update()
    {
        if (bStart && (left -= Delta) <= 0) End();
    }

    protected void End()
    {
        if (!bStart) return;
        bStart = false;
        OnTimeUp();
    }
}

/// <summary>Returns an effect to its pool.</summary>
public sealed class AutoDespawn : AutoTimer
{
    public float DespawnTime = 2;
    Action? despawnAction;
    float? usual;

    protected override float Configured { get => DespawnTime; set => DespawnTime = value; }
    public void SetDespawnTime(float value) => SetTime(value);

    public void SetDespawnTime(float value, Action? action)
    {
        SetTime(value);
        despawnAction = action;
    }

    protected override void OnEnable()
    {
        usual ??= DespawnTime;
        base.OnEnable();
    }

    /// <summary>An effect whose window is closed in its middle is over; it must not play again with the next opening.</summary>
    protected override void OnDisable()
    {
        if (Enabled && GameObject.Active) new Tween().Call(() => { if (!GameObject.ActiveInHierarchy) End(); }).Real();
    }

    protected override void OnTimeUp()
    {
        despawnAction?.Invoke();
        DespawnTime = usual ?? DespawnTime;     // who cut it short did so for this time only
        GameLogic.EffectCache(GameObject);
    }
}

public sealed class AutoDestroy : AutoTimer
{
    public float DestroyTime = 1;
    protected override float Configured { get => DestroyTime; set => DestroyTime = value; }

    public void SetDestroyTime(float time)
    {
        DestroyTime = time;
        SetStart();
    }

    protected override void OnTimeUp() => GameObject.Destroy();
}

/// <summary>Ends a sound; counts on while the game stands still.</summary>
public sealed class AutoDespawnSound : AutoTimer
{
    public float DespawnTime = 1;
    public SoundManager.SoundData? sounddata;
    /// <summary>Takes the object back. Without it the object goes.</summary>
    public Action<string, SoundManager.SoundData?>? callback;

    protected override float Configured { get => DespawnTime; set => DespawnTime = value; }
    protected override float Delta => Time.RealDelta;

    public void SetDespawnTime(float time)
    {
        DespawnTime = time;
        SetStart();
    }

    public void OnEndSound() => End();

    protected override void OnTimeUp()
    {
        if (callback != null) callback(Name, sounddata);
        else GameObject.Destroy();
    }
}

/// <summary>A sound that ends with this object.</summary>
public sealed class AutoDestroySound : Component
{
    SoundManager.SoundData? soundData;

    public void SetSoundData(SoundManager.SoundData data)
    {
        OnDisable();
        soundData = data;
    }

    /// <summary>The sound's object may play another one by now.</summary>
    protected override void OnDisable()
    {
        if (soundData?.audio is { } audio && audio && audio.GetComponent<AutoDespawnSound>() is { } timer && timer.sounddata == soundData) timer.OnEndSound();
    }
}

/// <summary>Switches its sphere off after a while.</summary>
public sealed class AutoDisable : AutoTimer
{
    public float DisableTime = 1;
    SphereCollider? sphere;
    protected override float Configured { get => DisableTime; set => DisableTime = value; }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (!sphere) sphere = GetComponent<SphereCollider>();
        if (sphere) sphere.Enabled = true;
    }

    protected override void OnTimeUp() { if (sphere) sphere.Enabled = false; }
}

/// <summary>Hides another object after a while.</summary>
public sealed class AutoHide : AutoTimer
{
    public float DelayTime = 1;
    public bool activeReset;
    public GameObject? hideGo;
    protected override float Configured { get => DelayTime; set => DelayTime = value; }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (activeReset && hideGo) hideGo.Active = true;
    }

    protected override void OnTimeUp() { if (hideGo) hideGo.Active = false; }
}
