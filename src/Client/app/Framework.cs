using System;

/// <summary>The slots of the logic managers; each is filled by the class of its name.</summary>
public enum ManagerType
{
    None, LoginManager, InputManager, CamerasManager, ScenesManager, PointFinderManager, MapCopyManager, MediaManager, RoleManager,
    EffectManager, SkillManager, CheckpointManager, ChatManager, StoryManager, MagicObjectManager, MissionManager, GameObjManeger,
    WizardManager, Max,
}

/// <summary>A logic manager that the framework drives. A step answers 1 when it went well.</summary>
public abstract class LogicObject
{
    public bool IsInitialize { get; private set; }
    public bool IsCreate { get; private set; }
    public bool IsUpdate { get; private set; }
    public bool IsFixedUpdate { get; private set; }
    public bool IsLateUpdate { get; private set; }
    public bool IsRelease { get; private set; }
    public string ClassName => GetType().Name;

    public virtual int OnInitialize() => 1;
    public virtual int OnCreate() => 1;
    public virtual int OnUpdate() => 1;
    public virtual void OnFixedUpdate() { }
    public virtual void OnLateUpdate() { }
    public virtual void OnRelease() { }
    public virtual void OnGameRePlay() { }
    public virtual void OnGamePause() { }
    public virtual void OnGameQuit() { }

    public void Initialize() => IsInitialize |= Track(OnInitialize(), nameof(Initialize));
    public void Create() => IsCreate |= Track(OnCreate(), nameof(Create));
    public void SetUpdate(bool on) => IsUpdate = on;
    public void SetFixedUpdate(bool on) => IsFixedUpdate = on;
    public void SetLateUpdate(bool on) => IsLateUpdate = on;

    public void Release()
    {
        IsInitialize = IsCreate = IsUpdate = IsFixedUpdate = IsLateUpdate = false;
        IsRelease = true;
    }

    bool Track(int code, string step)
    {
        if (code != 1) Debug.LogWarning($"{ClassName} : {step} abnormal return, code : {code}");
        return code == 1;
    }
}

/// <summary>Makes the logic managers that exist and hands the frame on to them, in slot order.</summary>
public sealed class Framework
{
    public readonly LogicObject?[] Managers = new LogicObject?[(int)ManagerType.Max];
    public bool IsInited, IsCreated, IsReleased;

    public void OnInitialize()
    {
        if (IsInited) return;
        for (int slot = 1; slot < Managers.Length; slot++)
        {
            string name = ((ManagerType)slot).ToString();
            Managers[slot] = Jix.Util.Scripts.Create<LogicObject>(name);
            if (Managers[slot] == null) Debug.LogError($"Framework OnInitialize failed : {name} is failed!");
            else Managers[slot]!.Initialize();
        }
        IsInited = true;
        OnCreate();
    }

    public void OnCreate()
    {
        if (IsCreated) return;
        IsCreated = true;
        Each(one => one.Create());
    }

    public void Update() => Each(one => one.OnUpdate());
    public void FixedUpdate() => Each(one => { if (one.IsFixedUpdate) one.OnFixedUpdate(); });
    public void LateUpdate() => Each(one => { if (one.IsLateUpdate) one.OnLateUpdate(); });

    public void OnRelease()
    {
        Each(one => { if (!one.IsRelease) one.OnRelease(); });
        IsReleased = true;
    }

    void Each(Action<LogicObject> step)
    {
        if (IsReleased) return;
        foreach (var one in Managers)
            if (one != null) step(one);
    }
}
