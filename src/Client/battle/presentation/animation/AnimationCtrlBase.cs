using System;
using System.Collections.Generic;
using TableTool;

/// <summary>The poses of an entity: which change is allowed, and how fast each plays. What a pose does is in the other half.</summary>
public sealed partial class AnimationCtrlBase
{
    readonly EntityBase m_Entity;
    readonly Animation? ani;
    readonly Action? mActionHitted;
    readonly Dictionary<string, AniClass> mAniStringList = new();
    readonly Dictionary<string, ActionBasic> mActionList = new();
    AniClass PrevState, CurrentState;
    bool TouchMoveJoy, bPlayHittedAction = true, bHittedCallback;

    public AnimationCtrlBase(EntityBase entity, Animation? animation, Action? hitted)
    {
        (m_Entity, ani, mActionHitted) = (entity, animation, hitted);
        AddStates();
        foreach (var state in mAniStringList.Values)
        {
            var list = new ActionBasic();
            list.Init(false);
            mActionList[state.name] = list;
        }
        PrevState = CurrentState = mAniStringList["Idle"];
    }

    // the speed's place in the character's list
    void Add(string name, int speed, Action<AniClass> enter, params string[] follow) => Add(name, name, speed, enter, follow);

    void Add(string name, string clip, int speed, Action<AniClass> enter, string[] follow)
    {
        var state = new AniClass(name, clip, enter, follow);
        var speeds = m_Entity.m_Data.ActionSpeed;
        if (speed >= 0 && speeds != null && speed < speeds.Length) state.InitSpeedInit(speeds[speed]);
        mAniStringList[name] = state;
    }

    public void DeInit() { foreach (var list in mActionList.Values) list.DeInit(); }

    // ---- events

    /// <summary>Asks for a pose by its name. Only death cuts into everything.</summary>
    public void SendEvent(string eventName, bool force, bool playSound)
    {
        bool hit = eventName == "Hitted";
        if (hit && !bPlayHittedAction) return;
        if ((hit || CurrentState.name == "Hitted") && m_Entity.m_EntityData.GetShield_CurrentHitValue() > 0) return;
        if (eventName == "Run" && m_Entity.m_EntityData.IsDizzy()) return;
        if (hit) mActionHitted?.Invoke();
        if (CurrentState.name == "Hitted") PlayHittedAction(false);
        if (!mAniStringList.TryGetValue(eventName, out var state)) return;
        // a forced "Idle" never cuts a wind-up short; "Run" does, because it may follow it
        bool keepsWindUp = CurrentState.name == "AttackPrev" && eventName == "Idle";
        bool forced = force && !keepsWindUp && CurrentState.name != "Dead";
        if (eventName == "Dead" || forced || CurrentState.HaveEvent(eventName)) ChangeState(state, playSound);
    }

    void ChangeState(AniClass state, bool playSound)
    {
        if (!ani) { Debug.Log($"ChangeState name2:{state.name}value:{state.value}"); return; }
        // a body without the clip still has the time: else its owner would wait for ever
        if (ani![state.value] == null && (state.value == "" || state.name is not ("Skill" or "Reload" or "Reload2"))) return;
        (PrevState, CurrentState) = (CurrentState, state);
        state.eventCmd(state);
        if (playSound) SendEventSound(CurrentState.name);
    }

    /// <summary>Up again after a revive.</summary>
    public void Reborn() => ChangeState(mAniStringList["Idle"], true);

    /// <summary>Back to the pose that the joystick asks for.</summary>
    public void UpdateTouch() => SendEvent(TouchMoveJoy ? "Run" : "Idle", true, true);
    public void DizzyEnd() => UpdateTouch();
    public bool IsCurrentState(string state) => CurrentState.name == state;
    public void ResetPrevState() => PrevState = mAniStringList["Idle"];
    public void SetBool(string name, bool value) { if (name == "TouchMoveJoy") TouchMoveJoy = value; }

    /// <summary>Hits never change this one's pose.</summary>
    public void SetDontPlayHittedAction() => bPlayHittedAction = false;
    public bool GetPlayHittedCallback() => bHittedCallback;

    void PlayHittedAction(bool value)
    {
        if (value == bHittedCallback) return;
        bHittedCallback = value;
        m_Entity.OnPlayHittedAction?.Invoke(value);
    }

    void StopAllActions()
    {
        foreach (var list in mActionList.Values) list.ActionClear();
        if (m_Entity.m_AttackCtrl is { } ctrl) ctrl.ReLoadBullet = false;
        PlayHittedAction(false);
    }

    // ---- clips

    AniClass? State(string name) => mAniStringList.GetValueOrDefault(name);
    AnimationState? Playback(AniClass? state) => ani && state != null ? ani![state.value] : null;

    public void SetAnimationValue(string name, string? value) { if (State(name) is { } s) s.value = string.IsNullOrEmpty(value) ? name : value; }
    public void SetAnimationClear(string name) { if (State(name) is { } s) s.value = ""; }
    public string GetAnimationValue(string name) => State(name)?.value ?? "";
    public void SetAnimationRevert(string name, bool revert) { if (State(name) is { } s) s.revert = revert; }
    public bool GetAnimationRevert(string name) => State(name)?.revert ?? false;
    public bool HaveAnimation(string name) => Playback(State(name)) != null;

    /// <summary>How long a pose lasts, in seconds; 1 when there is none.</summary>
    public float GetAnimationTime(string name) => State(name) is { } s && Playback(s) is { } p ? p.Length / s.Speed : 1;
    public float GetAnimationSpeed(string name) => ani && State(name) is { } s ? s.Speed : 1;

    // ---- speeds; a pose that plays keeps the one it began with, unless all of them change

    public void UpdateAnimationSpeed(string name, float speed) => State(name)?.UpdateSpeedIn(speed);

    static readonly string[] Attack = { "AttackPrev", "AttackEnd" };
    public void InitWeaponSpeed(float speed) { foreach (string name in Attack) mAniStringList[name].UpdateSpeedWeapon(speed); }
    public void UpdateWindUp(float speed) => mAniStringList["AttackPrev"].UpdateSpeedWeapon(speed);
    public void UpdateSpeedOut(float speed) { foreach (string name in Attack) mAniStringList[name].UpdateSpeedOut(speed); }

    /// <summary>A bonus and the same one taken back leave the speed as it was.</summary>
    public void UpdateWeaponSpeed(float s) => InitWeaponSpeed(s < 0 ? 1 / (1 - s) : 1 + s);

    public void SetAllSpeed(float speed)
    {
        foreach (var state in mAniStringList.Values) state.UpdateSpeedIn(speed);
        UpdateWeaponSpeed(speed);
        ApplySpeed(CurrentState);
    }

    // ---- sounds

    int Sound(string aniName) => LocalModelManager.Instance.Role_Animation.GetSoundID(m_Entity.m_Data.ModelID, aniName);
    public void SendEventSound(string aniName) { if (Sound(aniName) is > 0 and var id) SoundManager.PlayAtPos(id, m_Entity.position, m_Entity.GameObject); }
}
