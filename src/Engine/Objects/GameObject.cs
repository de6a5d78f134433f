using System;

namespace Engine;

public sealed class GameObject : EngineObject
{
    public GameObject(string name, Transform? parent = null) => throw null!;
    public Transform Transform { get => throw null!; }
    public RectTransform RectTransform { get => throw null!; }
    public bool Active { get; set; }
    public bool ActiveInHierarchy { get => throw null!; }
    public bool Persistent { get; set; }
    public int Layer { get; set; }
    public string Tag { get; set; }
    public T AddComponent<T>() where T : Component, new() => throw null!;
    public T GetOrAdd<T>() where T : Component, new() => throw null!;
    public Component AddComponent(Type type) => throw null!;
    public T? GetComponent<T>() where T : class => throw null!;
    public T? GetComponentInChildren<T>() where T : class => throw null!;
    public T[] GetComponents<T>() where T : class => throw null!;
    public T[] GetComponentsInChildren<T>() where T : class => throw null!;
    public GameObject Instantiate(Transform? parent = null) => throw null!;
    public static GameObject? Find(string path) => throw null!;
    public static T[] FindComponents<T>() where T : class => throw null!;
}
