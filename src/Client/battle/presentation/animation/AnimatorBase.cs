/// <summary>How the rest of the battle asks an entity for its poses; answers also while there is no model.</summary>
public sealed class AnimatorBase
{
    EntityBase m_Entity;
    public AnimationCtrlBase? Ctrl { get; private set; }

    public void Init(EntityBase entity)
    {
        DeInit();
        m_Entity = entity;
        Ctrl = new(entity, entity.m_Body ? entity.m_Body.ani : null, entity.m_HitEdit ? entity.m_HitEdit.HittedAnimationCallBack : null);
        SendEvent("Idle", true, true);
    }

    public void DeInit()
    {
        Ctrl?.DeInit();
        Ctrl = null;
    }

    public void SendEvent(string eventName, bool force, bool playSound) => Ctrl?.SendEvent(eventName, force, playSound);
    public void ServerSendEvent(string eventName, bool force) => SendEvent(eventName, force, true);
    public void SendEventSound(string eventName) => Ctrl?.SendEventSound(eventName);
    public void Reborn() => Ctrl?.Reborn();
    public bool HaveAnimation(string name) => Ctrl?.HaveAnimation(name) ?? false;
    public float GetAnimationTime(string name) => Ctrl?.GetAnimationTime(name) ?? 1;
    public string GetAnimationValue(string name) => Ctrl?.GetAnimationValue(name) ?? "";
    public void SetString(string name, string value) => Ctrl?.SetAnimationValue(name, value);
    public void ClearString(string name) => Ctrl?.SetAnimationClear(name);
    public string GetString(string name) => Ctrl?.GetAnimationValue(name) ?? name;
    public void SetBool(string name, bool value) => Ctrl?.SetBool(name, value);
    public void SetTouchMoveJoy(bool value) => SetBool("TouchMoveJoy", value);
    public void DeadDown() { if (m_Entity && m_Entity.m_Body) m_Entity.m_Body.DeadDown(); }
}
