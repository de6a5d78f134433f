using System;
using System.Collections.Generic;

/// <summary>What windows and battle share in placing objects.</summary>
public static class GameTools
{
    public static void SetParentNormal(Transform child, Transform? parent)
    {
        child.SetParent(parent, false);
        child.LocalPosition = Vector3.Zero;
        child.LocalScale = Vector3.One;
        child.LocalEulerAngles = Vector3.Zero;
        if (child is RectTransform rect) rect.AnchoredPosition = Vector2.Zero;
    }

    public static void SetParentNormal(GameObject child, Transform? parent) => SetParentNormal(child.Transform, parent);
    public static void SetParentNormal(GameObject child, GameObject parent) => SetParentNormal(child.Transform, parent.Transform);

    public static void DestroyChildren(Transform t)
    {
        while (t.ChildCount > 0)
        {
            var child = t.GetChild(0);
            child.SetParent(null);
            child.GameObject.Destroy();
        }
    }

    /// <summary>Destroys what is kept, and forgets it: until the end of the frame it would still count.</summary>
    public static void Drop(ref GameObject? kept)
    {
        if (kept) kept.Destroy();
        kept = null;
    }

    public static void SetLeft(Transform t) => Anchor(t, new(0, 1), new(0, 0.5f));
    public static void SetLeftTop(Transform t) => Anchor(t, new(0, 1), new(0, 1));
    public static void SetTop(Transform t) => Anchor(t, new(0.5f, 1), new(0.5f, 1));

    static void Anchor(Transform t, Vector2 anchor, Vector2 pivot)
    {
        if (t is RectTransform rect) (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (anchor, anchor, pivot);
    }

    /// <summary>Shuffles in place with the battle's random source.</summary>
    public static void RandomSort<T>(List<T> list)
    {
        for (int i = 0; i < list.Count; i++)
        {
            var one = list[i];
            list.RemoveAt(i);
            list.Insert(GameLogic.Random(0, list.Count), one);
        }
    }
}

public static class GameUtility
{
    public static Transform? FindDeepChild(Transform target, string childName) => TransformTool.DeepSearch(target, childName);
    public static T? FindDeepChild<T>(Transform target, string childName) where T : class => FindDeepChild(target, childName)?.GetComponent<T>();

    public static void AddChildToTarget(Transform target, Transform child)
    {
        GameTools.SetParentNormal(child, target);
        ChangeChildLayer(child, target.GameObject.Layer);
    }

    public static void ChangeChildLayer(Transform t, int layer) => TransformTool.SetLayerChildren(t, layer);
}

/// <summary>Forwards the engine's frame calls to code that is no component.</summary>
public sealed class MonoUpdate : Component
{
    static Transform? top;
    public Action? OnUpdate, OnLateUpdate, OnFixedUpdate, OnRelease;

    public static Transform Top => top ? top : top = new GameObject("Controller_Collection") { Persistent = true }.Transform;

    public static MonoUpdate Creat(Action? update, string name, Action? OnLate = null, Action? OnFixed = null, Action? onRelease = null)
    {
        var one = new GameObject(name, Top).AddComponent<MonoUpdate>();
        (one.OnUpdate, one.OnLateUpdate, one.OnFixedUpdate, one.OnRelease) = (update, OnLate, OnFixed, onRelease);
        return one;
    }

    protected override void Update() => OnUpdate?.Invoke();
    protected override void LateUpdate() => OnLateUpdate?.Invoke();
    protected override void FixedUpdate() => OnFixedUpdate?.Invoke();
    protected override void OnDisable() => OnRelease?.Invoke();
}

/// <summary>The answers of this build.</summary>
public static class PlatformHelper
{
    public static ushort GetAppVersionCode() => 2;
    public static string GetAppVersionName() => Com.Config.ServerConfig.LocalAppVersion;
    public static int GetPlatformID() => 1;
    public static bool IsFringe() => false;
    public static int GetFringeHeight() => 0;
    public static int GetBottomHeight() => 0;
    public static bool GetFlagShip() => false;
    public static string GetUUID() => Device.Id;
    public static bool IsEditor() => false;
    public static bool IsAndroid() => true;
    public static bool IsIOS() => false;
}
