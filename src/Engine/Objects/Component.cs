using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A part of an object that gives it looks or behaviour. Override only the hooks you use.</summary>
public abstract partial class Component : EngineObject
{
    GameObject gameObject = null!;
    bool enabled = true, ready, started;

    protected Component() => Overrides = Engine.Hooks.Of(GetType());

    /// <summary>The hooks that this type overrides.</summary>
    internal Hook Overrides { get; }

    /// <summary>In the scene, switched on, its object active: it gets steps, contacts and touches.</summary>
    internal bool On { get; private set; }

    public sealed override string Name { get => gameObject.Name; set => gameObject.Name = value; }
    public GameObject GameObject { get => gameObject; internal set => gameObject = value; }
    public Transform Transform { get { Alive(); return gameObject.Transform; } }
    public RectTransform RectTransform { get { Alive(); return gameObject.RectTransform; } }

    public bool Enabled
    {
        get => enabled;
        set { enabled = value; Switch(); }
    }

    public T? GetComponent<T>() where T : class => gameObject.GetComponent<T>();
    public Component? GetComponent(string type) => gameObject.GetComponent(type);
    public T? GetComponentInChildren<T>() where T : class => gameObject.GetComponentInChildren<T>();
    public T[] GetComponentsInChildren<T>() where T : class => gameObject.GetComponentsInChildren<T>();

    /// <summary>Runs the steps to their first wait before it returns.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps) => new(this, steps);

    /// <summary>Calls again and again in game time, also while inactive.</summary>
    public void Repeat(Action call, float first = 1, float every = 1) => Repeats.Add(this, call, first, every);
    public void StopRepeat(Action call) => Repeats.Stop(this, call);
    public void StopRepeats() => Repeats.Stop(this, null);

    protected virtual void Awake() { }
    protected virtual void OnEnable() { }
    protected virtual void Start() { }
    protected virtual void FixedUpdate() { }
    protected virtual void Update() { }
    protected virtual void LateUpdate() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }
    protected virtual void OnTriggerEnter(Collider other) { }
    protected virtual void OnTriggerExit(Collider other) { }
    protected virtual void OnCollisionEnter(Collision hit) { }
    protected virtual void OnCollisionExit(Collision hit) { }
    protected virtual void OnApplicationPause(bool paused) { }
    protected virtual void OnApplicationFocus(bool focused) { }
    protected virtual void OnApplicationQuit() { }
    public virtual void OnPointerEnter(PointerEvent e) { }
    public virtual void OnPointerExit(PointerEvent e) { }
    public virtual void OnPointerDown(PointerEvent e) { }
    public virtual void OnPointerUp(PointerEvent e) { }
    public virtual void OnPointerClick(PointerEvent e) { }
    public virtual void OnBeginDrag(PointerEvent e) { }
    public virtual void OnDrag(PointerEvent e) { }
    public virtual void OnEndDrag(PointerEvent e) { }

    /// <summary>For the engine's own components: comes with every change of On, before the hook.</summary>
    private protected virtual void Switched(bool on) { }

    private protected override void Free()
    {
        if (this is Transform) throw new InvalidOperationException("a place goes only with its object");
        if (this is Collider c) Contacts.Leave(c);
        End();
        Perish();
        gameObject.Forget(this);
    }
}
