namespace Engine;

/// <summary>Copies a tree outside the scene: what a template can set, with references inside the tree pointing into the copy.</summary>
internal static class Copies
{
    public static GameObject Of(GameObject original)
    {
        var copy = Build(original);
        Fill(original);
        Forget(original);
        return copy;
    }

    static GameObject Build(GameObject from)
    {
        var to = new GameObject(from.Name, from.Transform is RectTransform) { Persistent = from.Persistent, Layer = from.Layer, Tag = from.Tag, Active = from.Active };
        from.Twin = to;
        from.Transform.Twin = to.Transform;
        to.Transform.CopyFrom(from.Transform);
        for (int i = 1; i < from.Components.Count; i++)
            from.Components[i].Twin = to.AddComponent(from.Components[i].GetType());
        for (int i = 0; i < from.Transform.ChildCount; i++)
            Build(from.Transform.GetChild(i).GameObject).Transform.Attach(to.Transform, -1);
        return to;
    }

    static void Fill(GameObject from)
    {
        for (int i = 1; i < from.Components.Count; i++)
        {
            var c = from.Components[i];
            foreach (var field in Fields.Of(c.GetType()).All) field.Copy(c, (Component)c.Twin!);
        }
        for (int i = 0; i < from.Transform.ChildCount; i++) Fill(from.Transform.GetChild(i).GameObject);
    }

    static void Forget(GameObject from)
    {
        from.Twin = null;
        foreach (var c in from.Components) c.Twin = null;
        for (int i = 0; i < from.Transform.ChildCount; i++) Forget(from.Transform.GetChild(i).GameObject);
    }
}
