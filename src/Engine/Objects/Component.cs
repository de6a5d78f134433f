using System;
using System.Collections.Generic;

namespace Engine;

public abstract class Component : EngineObject
{
    public GameObject GameObject { get => throw null!; }
    public Transform Transform { get => throw null!; }
    public RectTransform RectTransform { get => throw null!; }
    public bool Enabled { get; set; }
    public T? GetComponent<T>() where T : class => throw null!;
    public T? GetComponentInChildren<T>() where T : class => throw null!;
    public T[] GetComponentsInChildren<T>() where T : class => throw null!;
    public Routine StartRoutine(IEnumerator<Wait> steps) => throw null!;
    public void Repeat(Action call, float first = 1, float every = 1) => throw null!;
    public void StopRepeat(Action call) => throw null!;
    public void StopRepeats() => throw null!;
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
}
