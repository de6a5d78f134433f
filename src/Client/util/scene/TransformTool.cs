using System;

/// <summary>Ids of the click sounds.</summary>
public enum SoundButtonType { eNone = 0, eButton_Big = 1001, eButton_MainPage = 1101, eButton_Small = 1000001 }

/// <summary>What everybody does with scene objects.</summary>
public static partial class TransformTool
{
    public static void SetActiveSelf(GameObject go, bool active) { if (go.Active != active) go.Active = active; }
    public static void SetActive(GameObject? go, bool active) { if (go) SetActiveSelf(go, active); }
    public static void SetActive(Transform? transform, bool active) { if (transform) SetActiveSelf(transform.GameObject, active); }

    /// <summary>Switches the whole tree, each object by itself.</summary>
    public static void SetActiveChildren(Transform? transform, bool active)
    {
        if (!transform) return;
        SetActiveSelf(transform.GameObject, active);
        for (int i = 0; i < transform.ChildCount; i++) SetActiveChildren(transform.GetChild(i), active);
    }

    /// <summary>The object's first component of that kind, added when there is none.</summary>
    public static T? TryGetComponent<T>(GameObject? go) where T : Component, new()
    {
        if (go) return go.GetOrAdd<T>();
        Debug.LogWarning("no object to take a " + typeof(T).Name + " from");
        return null;
    }

    public static T? TryGetComponent<T>(Component? c) where T : Component, new() => TryGetComponent<T>(c ? c.GameObject : null);
    public static T? AddMissingComponent<T>(GameObject? go) where T : Component, new() => TryGetComponent<T>(go);

    public static void SetLayerChildren(Transform? transform, int layer) => SetLayerChildrenByName(transform, null, layer);

    /// <summary>Only the objects of that name in the tree, or all.</summary>
    public static void SetLayerChildrenByName(Transform? transform, string? tfName, int layer)
    {
        if (!transform) return;
        if (tfName == null || transform.GameObject.Name == tfName) transform.GameObject.Layer = layer;
        for (int i = 0; i < transform.ChildCount; i++) SetLayerChildrenByName(transform.GetChild(i), tfName, layer);
    }

    /// <summary>The nearest descendant of that name: at each level the direct children come before any grandchild.</summary>
    public static Transform? DeepSearch(Transform? t, string s)
    {
        if (!t)
        {
            Debug.LogWarning("transform is null:");
            return null;
        }
        if (t.Find(s) is { } found) return found;
        for (int i = 0; i < t.ChildCount; i++)
            if (DeepSearch(t.GetChild(i), s) is { } below) return below;
        return null;
    }

    /// <summary>Takes over the pose of every object that has a namesake in the other tree.</summary>
    public static void CopyTransforms(Transform src, Transform dst)
    {
        (dst.Position, dst.Rotation) = (src.Position, src.Rotation);
        for (int i = 0; i < dst.ChildCount; i++)
            if (src.Find(dst.GetChild(i).Name) is { } found) CopyTransforms(found, dst.GetChild(i));
    }

    /// <summary>Puts the new object into the old one's place and pose.</summary>
    public static void ReplaceGameObject(GameObject oldGo, GameObject newGo)
    {
        if (oldGo.Transform.Parent) newGo.Transform.SetParent(oldGo.Transform.Parent);
        CopyTransforms(oldGo.Transform, newGo.Transform);
        oldGo.Destroy();
    }

    public static void RemoveAllChild(Transform? parentTrans, bool immediate)
    {
        if (!parentTrans) return;
        for (int i = parentTrans.ChildCount - 1; i >= 0; i--)
            if (immediate) parentTrans.GetChild(i).GameObject.DestroyNow(); else parentTrans.GetChild(i).GameObject.Destroy();
    }

    /// <summary>Hides the children at once and destroys them at the end of the frame.</summary>
    public static void DestroyChildren(Transform? transform)
    {
        if (!transform) return;
        for (int i = transform.ChildCount - 1; i >= 0; i--) DestroyTransform(transform.GetChild(i));
    }

    public static void DestroyTransform(Transform? transform)
    {
        if (!transform) return;
        SetActiveSelf(transform.GameObject, false);
        transform.GameObject.Destroy();
    }

    /// <summary>Adds a click action behind a click sound.</summary>
    public static void AddListener(Button btn, Action? uc, SoundButtonType soundType = SoundButtonType.eButton_Small) => btn.Clicked += () =>
    {
        if (soundType != SoundButtonType.eNone) SoundManager.PlayUI((int)soundType);
        uc?.Invoke();
    };
}
