using System;
using Jix.Util;

// What each pose does when it is entered: its clip, and what follows when that has ended.
public sealed partial class AnimationCtrlBase
{
    void AddStates()
    {
        Add("yujing", 3, Warning, "AttackPrev", "Run", "Dizzy");
        Add("AttackPrev", 3, AttackPrev, "AttackEnd", "Run", "Dizzy");
        Add("AttackEnd", 4, AttackEnd, "Dizzy", "Run");
        Add("Call", 6, Call, "Dizzy");
        Add("Dead", 5, Dead);
        Add("Hitted", 2, Hitted, "yujing", "AttackPrev", "Skill", "Call", "Continuous", "Dizzy");
        Add("Run", 1, Run, "Idle", "Hitted", "yujing", "AttackPrev", "Skill", "Call", "Continuous", "Dizzy");
        Add("Idle", 0, Idle, "Run", "Hitted", "yujing", "AttackPrev", "Skill", "Call", "Continuous", "jinengjieshou", "Dizzy");
        Add("Skill", 7, Skill, "Dizzy");
        Add("jinengjieshou", -1, Receive, "Idle", "Run", "AttackPrev");
        Add("Continuous", 8, Continuous, "Dizzy");
        Add("Dizzy", 9, Dizzy);
        Add("SkillEnd", -1, SkillEnd, "Skill");
        Add("Reload", "CrossbowReload", -1, Reload, new[] { "Reload" });
        Add("Reload2", "CrossbowReloadRun", -1, Reload, new[] { "Reload2" });
    }

    // ---- clips

    void ApplySpeed(AniClass s)
    {
        if (Playback(s) is not { } p) return;
        if (float.IsFinite(s.Speed)) p.Speed = s.revert ? -s.Speed : s.Speed;
        else Debug.LogWarning($"{m_Entity.Name}: the speed of {s.name} is no number");
    }

    void Fade(AniClass s)
    {
        ApplySpeed(s);
        ani!.CrossFade(s.value);
    }

    void Restart(AniClass s)
    {
        ApplySpeed(s);
        ani!.Play(s.value, s.revert ? 1 : 0);
    }

    void Clear(string state) => mActionList[state].ActionClear();

    /// <summary>After the clip, however its speed changes meanwhile.</summary>
    void Then(AniClass s, Action call)
    {
        mActionList[s.name].AddAction(new ClipEnd(Playback(s)));
        mActionList[s.name].AddActionDelegate(call);
    }

    /// <summary>Without a clip it takes a second.</summary>
    sealed class ClipEnd(AnimationState? clip) : ActionBasic.ActionBase
    {
        float left, last;
        protected override void OnInit() => (left, last) = (clip?.Length ?? 1, Updater.AliveTime);
        protected override void OnUpdate(float delta)
        {
            float now = Updater.AliveTime;
            left -= (now - last) * MathF.Abs(clip?.Speed ?? 1);
            last = now;
            if (left <= 0) End();
        }
        protected override void OnForceEnd() { }
    }

    // ---- poses

    void Idle(AniClass s) => Fade(s);

    void Run(AniClass s)
    {
        Clear("yujing");
        Clear("AttackPrev");
        if (PrevState.name is "AttackEnd" or "AttackPrev")
        {
            m_Entity.m_Weapon?.OnAttackInterruptAction?.Invoke();
            Clear("AttackEnd");
            OnAttackEnd();
        }
        Fade(s);
    }

    void Hitted(AniClass s)
    {
        Clear("Hitted");
        PlayHittedAction(true);
        Restart(s);
        Then(s, () =>
        {
            PlayHittedAction(false);
            if (CurrentState.name == "Hitted") UpdateTouch();
        });
    }

    /// <summary>Some attacks can be seen coming: the wind-up follows.</summary>
    void Warning(AniClass s)
    {
        Once(s);
        Then(s, m_Entity.OnWarningEnd);
    }

    /// <summary>The wind-up; at its end the weapon fires.</summary>
    void AttackPrev(AniClass s)
    {
        var weapon = m_Entity.m_Weapon;
        if (weapon?.m_Data is { } row)
        {
            if (row.WarningTime > 0) m_Entity.m_Body.SetWarning(row.WarningTime);
            if (row.AttackPrevEffectID > 0)
                new Tween().Wait(row.WarningTime).Call(() => { if (m_Entity && !m_Entity.GetIsDead()) m_Entity.PlayAttrEffect(row.AttackPrevEffectID, Vector3.Zero, 1, 0); });
        }
        Clear("AttackPrev");
        weapon?.OnAttackStartStartAction?.Invoke();
        Restart(s);
        Then(s, () =>
        {
            m_Entity.PlayAttack();
            m_Entity.m_Weapon?.OnAttackStartEndAction?.Invoke();
            m_Entity.Event_OnAttack?.Invoke();
        });
    }

    void AttackEnd(AniClass s)
    {
        if (!m_Entity.IsSelf && m_Entity.m_Weapon?.m_Data is { AttackEndEffectID: > 0 and var id }) m_Entity.PlayAttrEffect(id, Vector3.Zero, 1, 0);
        Clear("AttackEnd");
        Restart(s);
        m_Entity.m_Weapon?.OnAttackEndStartAction?.Invoke();
        Then(s, () =>
        {
            OnAttackEnd();
            UpdateTouch();
        });
    }

    void OnAttackEnd() => m_Entity.m_Weapon?.OnAttackEndEndAction?.Invoke();

    void Once(AniClass s)
    {
        Clear(s.name);
        Restart(s);
    }

    void Call(AniClass s) { Once(s); Then(s, () => Leave(s)); }
    void SkillEnd(AniClass s) { Once(s); Then(s, () => Leave(s)); }

    /// <summary>A pose that has taken its place meanwhile stays.</summary>
    void Leave(AniClass s) { if (CurrentState == s) UpdateTouch(); }

    void Continuous(AniClass s) => Once(s);

    /// <summary>Goes on into "SkillEnd" when that has been given a clip.</summary>
    void Skill(AniClass s)
    {
        Once(s);
        Then(s, () =>
        {
            if (GetAnimationValue("SkillEnd") == "SkillEnd")
            {
                Leave(s);
                m_Entity.OnSkillActionEnd?.Invoke();
                return;
            }
            m_Entity.OnSkillActionEnd?.Invoke();
            SendEvent("SkillEnd", true, true);
        });
    }

    /// <summary>The hero takes a new skill; the joystick waits for it.</summary>
    void Receive(AniClass s)
    {
        Once(s);
        Then(s, () =>
        {
            // he may have walked on long ago
            if (CurrentState == s) SendEvent("Idle", true, true);
            GameLogic.Release.Game.JoyEnable(true);
        });
    }

    void Dizzy(AniClass s)
    {
        StopAllActions();
        OnAttackEnd();
        Restart(s);
    }

    void Dead(AniClass s)
    {
        StopAllActions();
        Restart(s);
    }

    /// <summary>Takes one second, whatever the clips; they change as the hero starts and stops.</summary>
    void Reload(AniClass s)
    {
        Clear("AttackPrev");
        if (PrevState.name == "Reload") return;
        Clear("Reload");
        ApplySpeed(s);
        m_Entity.m_AttackCtrl.ReLoadBullet = true;
        var list = mActionList["Reload"];
        list.AddAction(new ActionBasic.ActionWait
        {
            waitTime = 1,
            ConditionContinue = () =>
            {
                string clip = GetAnimationValue(m_Entity.m_MoveCtrl.GetMoving() && HaveAnimation("Reload2") ? "Reload2" : "Reload");
                if (ani!.Playing != clip) ani.Play(clip);
                return true;
            }
        });
        list.AddActionDelegate(() =>
        {
            m_Entity.BulletNumFill();
            m_Entity.m_AttackCtrl.ReLoadBullet = false;
            UpdateTouch();
        });
    }
}
