using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Utility;

namespace Assets.Scripts.Utility;

/// <summary>Kinds of values; up to 18 they are those of the base library.</summary>
public enum OBJECT_TYPE
{
    Empty, Object, DBNull, Boolean, Char, SByte, Byte, Int16, UInt16, Int32, UInt32, Int64, UInt64, Single, Double, Decimal, DateTime,
    String = 18, Vector2, Vector3, Vector4, Color, GameObject, OrvexEngine_Object,
}

/// <summary>Two elements match when they answer the same object.</summary>
public interface IListFindCondition
{
    object? GetCondition();
}

/// <summary>Paths, kinds, stop watches and searches.</summary>
public static class Toolkit
{
    static readonly (Type Type, OBJECT_TYPE Kind)[] kinds =
    [
        (typeof(bool), OBJECT_TYPE.Boolean), (typeof(int), OBJECT_TYPE.Int32), (typeof(float), OBJECT_TYPE.Single), (typeof(string), OBJECT_TYPE.String),
        (typeof(Vector2), OBJECT_TYPE.Vector2), (typeof(Vector3), OBJECT_TYPE.Vector3), (typeof(Vector4), OBJECT_TYPE.Vector4),
        (typeof(Color), OBJECT_TYPE.Color), (typeof(GameObject), OBJECT_TYPE.GameObject), (typeof(EngineObject), OBJECT_TYPE.OrvexEngine_Object),
    ];
    static readonly Dictionary<string, TimeSpan> mStopwatchSpan = new();

    public static OBJECT_TYPE OBJ_TYPE_OF(object? obj) => GetObjectType(obj) is { } type ? Array.Find(kinds, k => k.Type == type).Kind
        : obj is null or DBNull || obj.GetType().IsPrimitive || obj is decimal or DateTime ? OBJECT_TYPE.Empty : OBJECT_TYPE.Object;

    /// <summary>The same as a type; nothing for every other value. Scene objects count among the engine's.</summary>
    public static Type? GetObjectType(object? obj) => Array.Find(kinds, k => k.Type != typeof(GameObject) && k.Type.IsInstanceOfType(obj)).Type;
    public static Type? GetObjectTypeByName(string? obj) => kinds.FirstOrDefault(k => k.Type.Name == obj).Type;

    /// <summary>What a file of that ending is to the engine.</summary>
    public static Type GetAssetTypeByPath(string path) => Path.GetExtension(path).ToLowerInvariant() switch
    {
        ".mp3" or ".wav" or ".ogg" => typeof(AudioClip),
        ".png" or ".exr" or ".tga" or ".dds" or ".psd" or ".tif" or ".bmp" or ".jpg" or ".mp4" => typeof(Texture),
        ".svg" => typeof(Sprite),
        ".txt" => typeof(string),
        ".dat" => typeof(ClientLogic.Common.ConfigBase.ConfigTable),
        Package.Clips => typeof(AnimationClip),
        var ending => Resources.TypeOf(ending) ?? typeof(EngineObject),
    };

    public static string? GetExtension(string? path) => Path.GetExtension(path);
    public static string? GetFileName(string? path) => Path.GetFileName(path);
    public static string? GetFileNameWithoutExtension(string? path) => Path.GetFileNameWithoutExtension(path);
    public static string? GetDirectoryName(string? path) => Path.GetDirectoryName(path);
    public static string GetDirectoryNameEx(string path) => GetDirectoryName(path) + "/";
    public static string GetFullPath(string path) => Path.GetFullPath(path);
    public static string? GetPathRoot(string? path) => Path.GetPathRoot(path);
    public static bool HasExtension(string? path) => Path.HasExtension(path);
    public static bool IsPathRooted(string? path) => Path.IsPathRooted(path);
    public static string GetRandomFileName() => Path.GetRandomFileName();
    public static string GetTempFileName() => Path.GetTempFileName();
    public static string GetTempPath()
    {
        try { return Path.GetTempPath(); }
        catch (Exception e)
        {
            Debug.LogWarning(e.Message);
            return "null";
        }
    }

    /// <summary>The text before its last dot, wherever that stands.</summary>
    public static string RemoveExtensionName(string str) => str.LastIndexOf('.') is var dot and >= 0 ? str[..dot] : str;
    public static string RemovePath(string str) => str[(str.LastIndexOf('/') + 1)..];

    public static TimeSpan Start_Stopwatch() => TimeSpan.FromTicks(DateTime.Now.Ticks);
    public static TimeSpan Stop_Stopwatch(TimeSpan span) => (Start_Stopwatch() - span).Duration();
    public static void Start_SimpleStopwatch(string key) => mStopwatchSpan[key] = Start_Stopwatch();
    /// <summary>The time since its start, which stays; 0 when it was never started.</summary>
    public static TimeSpan Stop_SimpleStopwatch(string key) => mStopwatchSpan.TryGetValue(key, out var span) ? Stop_Stopwatch(span) : default;

    public static List<T> FindListData<T>(List<T> mDatas, IListFindCondition other) where T : IListFindCondition =>
        FindListDataEX(mDatas, one => ReferenceEquals(one.GetCondition(), other.GetCondition()));
    public static List<T> FindListDataEX<T>(List<T> mDatas, Predicate<T> match) => mDatas.FindAll(match);

    /// <summary>The value of the highest key that matches.</summary>
    public static V? Find<K, V>(SortedList<K, V> mDatas, Predicate<V> match) where K : notnull =>
        mDatas.Values.Reverse().FirstOrDefault(one => one is not DBNull && match(one));

    /// <summary>All that match, the highest key first; nothing when none does.</summary>
    public static List<V>? FindAll<K, V>(SortedList<K, V> mDatas, Predicate<V> match) where K : notnull =>
        mDatas.Values.Reverse().Where(one => one is not DBNull && match(one)).ToList() is { Count: > 0 } found ? found : null;
}

public static class UtilityEngineFunction
{
    static readonly List<CastHit> hits = new();

    /// <summary>The ground below a point, or the origin.</summary>
    public static Vector3 GetDownRayCastPoint(Vector3 sourcePoint, float distance) =>
        Physics.RayCast(sourcePoint, -Vector3.UnitY, distance, -1, hits) ? hits[0].Point : default;

    public static CastHit GetScreenPositionHitInfo(float distance, float radius, Vector2 screenPoint, Camera camera, int layerMask) =>
        OrvexPhysicsExpand.GetScreenPositionHitInfo(distance, radius, screenPoint, camera, layerMask);
    public static Vector3 GetInputWorldDirction(Transform cameraTrans, Vector3 XYdirection) => OrvexExpand.GetInputWorldDirction(cameraTrans, XYdirection);
    public static Quaternion GetNormalRotation(Vector3 normalUp, Transform trans, bool frozenY) => OrvexExpand.GetNormalRotation(normalUp, trans, frozenY);
    public static Transform? FindChild(Transform? root, string name, bool deepSearch) => root.FindChild(name, deepSearch);

    /// <summary>Whether something stands in the way of a body's capsule. Its lowest part can be left out, to step over kerbs.</summary>
    public static bool ControllerRaycastForward(float distance, float hightOffset, CapsuleCollider controller, Vector3 dirction, int checkLayer)
    {
        const float Step = 0.1f;
        float scale = controller.Transform.LocalScale.X, height = scale * controller.Height, radius = scale * controller.Radius;
        if (hightOffset < 0) hightOffset = Step;
        var bottom = controller.Transform.Position + controller.Center + Vector3.UnitY * (hightOffset - height / 2);
        return Physics.CapsuleCast(bottom + Vector3.UnitY * (height - hightOffset), bottom, radius, dirction, radius + distance, checkLayer, hits);
    }
}

public static class UtilityFunction
{
    /// <summary>"1&amp;2|3" as two lists. A field that is no number is an error.</summary>
    public static List<List<int>> AnalyticalStringValue(string str) =>
        str.Split('|').Select(group => group.Split('&').Select(int.Parse).ToList()).ToList();

    /// <summary>The way back; an empty group has no text and is an error.</summary>
    public static string AnalyticalIntValue(List<List<int>> value) => string.Join('|', value.Select(group =>
        group.Count > 0 ? string.Join('&', group) : throw new ArgumentException("a group is empty", nameof(value))));

    public static string ConvertSpace(string s) => s.Replace("\\n", "\n").Replace("\\t", "\t");
    public static int[] GetEnumValues(Type type) => Enum.GetValues(type).Cast<int>().ToArray();
    public static bool IsStringIDEffective(string? s) => s is not (null or "" or "null");
}
