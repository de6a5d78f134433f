using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>A node of the scene or of a template: a place and components.</summary>
public sealed class GameObject : EngineObject
{
    // a stack, since hooks switch and make further objects
    static readonly List<Component> turn = new();

    readonly List<Component> components = new(2);
    Transform transform;
    bool active = true, ending;

    /// <summary>Makes an object in the scene, active at once. Below a rect it is a rect.</summary>
    public GameObject(string name, Transform? parent = null) : this(name, parent is Engine.RectTransform)
    {
        transform.Attach(parent, -1);
        Enter();
    }

    /// <summary>A bare object outside the scene: part of a template, until it is copied or enters. No hooks run.</summary>
    internal GameObject(string name, bool rect)
    {
        Name = name;
        transform = rect ? new RectTransform() : new Transform();
        transform.GameObject = this;
        components.Add(transform);
    }

    /// <summary>False for templates.</summary>
    internal bool InScene { get; private set; }

    /// <summary>Grows whenever the object stops being active: routines of before have ended.</summary>
    internal int Rests { get; private set; }

    internal List<Component> Components => components;

    public Transform Transform { get { Alive(); return transform; } }
    public RectTransform RectTransform { get { Alive(); return transform as RectTransform ?? throw new InvalidOperationException($"{Name} is no rect"); } }

    /// <summary>Its own switch; all above must be on, too.</summary>
    public bool Active
    {
        get => active;
        set { Alive(); active = value; Switch(); }
    }

    public bool ActiveInHierarchy { get; private set; } = true;
    /// <summary>Stays when another scene is loaded.</summary>
    public bool Persistent { get; set; }
    public int Layer { get; set; }
    public string Tag { get; set; } = "";

    public T AddComponent<T>() where T : Component, new() => (T)Add(new T());
    public Component AddComponent(Type type) => Add((Component)Activator.CreateInstance(type)!);
    public T GetOrAdd<T>() where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    Component Add(Component c)
    {
        Alive();
        if (c is Engine.RectTransform rect) return BecomeRect(rect);
        if (c is Graphic or Canvas && transform is not Engine.RectTransform) BecomeRect(new());
        c.GameObject = this;
        components.Add(c);
        if (!InScene) return c;
        Binding.Bind(c);
        c.Join();
        c.Wake();
        c.Ready();
        return c;
    }

    Transform BecomeRect(RectTransform rect)
    {
        if (transform is Engine.RectTransform) return transform;
        rect.GameObject = this;
        components[0] = rect;
        transform.Replace(rect);
        transform = rect;
        return rect;
    }

    internal void Forget(Component c) => components.Remove(c);

    /// <summary>The first of this or a derived type.</summary>
    public T? GetComponent<T>() where T : class
    {
        Alive();
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T t) return t;
        return null;
    }

    /// <summary>By the name of its class, or of one that it comes from: for scripts.</summary>
    public Component? GetComponent(string type)
    {
        foreach (var component in GetComponents<Component>())
            for (var t = component.GetType(); t != typeof(Component); t = t.BaseType!)
                if (t.Name == type) return component;
        return null;
    }

    /// <summary>Itself, then depth first; inactive ones count.</summary>
    public T? GetComponentInChildren<T>() where T : class
    {
        if (GetComponent<T>() is { } own) return own;
        for (int i = 0; i < transform.ChildCount; i++)
            if (transform.GetChild(i).GameObject.GetComponentInChildren<T>() is { } found) return found;
        return null;
    }

    public T[] GetComponents<T>() where T : class
    {
        Alive();
        int count = 0;
        foreach (var c in components) if (c is T) count++;
        if (count == 0) return [];
        var found = new T[count];
        count = 0;
        foreach (var c in components) if (c is T t) found[count++] = t;
        return found;
    }

    public T[] GetComponentsInChildren<T>() where T : class
    {
        Alive();
        var found = new List<T>();
        Gather(found);
        return found.Count == 0 ? [] : found.ToArray();
    }

    void Gather<T>(List<T> found) where T : class
    {
        foreach (var c in components) if (c is T t) found.Add(t);
        for (int i = 0; i < transform.ChildCount; i++) transform.GetChild(i).GameObject.Gather(found);
    }

    /// <summary>A copy of a template or of a live object, in the scene.</summary>
    public GameObject Instantiate(Transform? parent = null)
    {
        Alive();
        var copy = Copies.Of(this);
        copy.Name = Name + "(Clone)";
        copy.transform.Attach(parent, -1);
        copy.Enter();
        return copy;
    }

    /// <summary>"Canvas/Tips": its first name at any depth; active and highest first.</summary>
    public static GameObject? Find(string path) => Scene.Find(path);

    /// <summary>All in the scene, inactive ones too.</summary>
    public static T[] FindComponents<T>() where T : class
    {
        var found = new List<T>();
        foreach (var root in Scene.Roots) root.GameObject.Gather(found);
        return found.ToArray();
    }

    /// <summary>Joins the scene with all below it, unless its parent is part of a template:
    /// every Awake, parents first, then OnEnable of what is active.</summary>
    internal void Enter()
    {
        if (InScene || transform.Parent is { } p && !p.GameObject.InScene) return;
        int first = turn.Count;
        Admit();
        int end = turn.Count;
        for (int i = first; i < end; i++) turn[i].Join();
        for (int i = first; i < end; i++) turn[i].Wake();
        for (int i = first; i < end; i++) turn[i].Ready();
        turn.RemoveRange(first, end - first);
    }

    void Admit()
    {
        InScene = true;
        ActiveInHierarchy = active && (transform.Parent is not { } p || p.GameObject.ActiveInHierarchy);
        turn.AddRange(components);
        for (int i = 0; i < transform.ChildCount; i++) transform.GetChild(i).GameObject.Admit();
    }

    /// <summary>After a change of its switch or its parent.</summary>
    internal void Switch()
    {
        int first = turn.Count;
        Mark();
        int end = turn.Count;
        for (int i = first; i < end; i++) turn[i].Switch();
        turn.RemoveRange(first, end - first);
    }

    void Mark()
    {
        bool now = active && (transform.Parent is not { } p || p.GameObject.ActiveInHierarchy);
        if (now == ActiveInHierarchy) return;
        ActiveInHierarchy = now;
        if (!now) Rests++;
        if (InScene) turn.AddRange(components);
        for (int i = 0; i < transform.ChildCount; i++) transform.GetChild(i).GameObject.Mark();
    }

    /// <summary>Tells its components of a contact.</summary>
    internal void Touch(Collider other, Hook hook, Vector3 point)
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i].On) components[i].Touch(other, hook, point);
    }

    private protected override void Free()
    {
        if (ending) return;
        ending = true;
        int first = turn.Count;
        Collect(this);
        int end = turn.Count;
        for (int i = first; i < end; i++) if (turn[i] is Collider c) Contacts.Leave(c);
        for (int i = first; i < end; i++) turn[i].End();
        for (int i = first; i < end; i++) turn[i].Perish();
        turn.RemoveRange(first, end - first);
        transform.Detach();
        Gone(this);

        static void Collect(GameObject o)
        {
            o.ending = true;
            turn.AddRange(o.components);
            for (int i = 0; i < o.transform.ChildCount; i++) Collect(o.transform.GetChild(i).GameObject);
        }

        static void Gone(GameObject o)
        {
            for (int i = 0; i < o.transform.ChildCount; i++) Gone(o.transform.GetChild(i).GameObject);
            foreach (var c in o.components) c.Gone();
            o.ActiveInHierarchy = false;
            o.Die();
        }
    }
}
