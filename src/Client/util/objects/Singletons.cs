using System;

// An object of which there is one: CInstance. A component: Common.SingletonMono, or Jix.SingletonMono, which comes back after it was destroyed. The other names derive from these.

/// <summary>The one object of a class, made on first use.</summary>
public class CInstance<T> where T : class, new()
{
    private protected static T? _instance;
    public static T Instance => _instance ??= new T();
}

/// <summary>The one component of a class.</summary>
public abstract class Singleton<T> : Common.SingletonMono<T> where T : Component, new()
{
    public static new T? Instance => Find($"(singleton) {typeof(T).FullName}");
}

namespace Com.Base
{
    public class BaseSingleton<T> : CInstance<T> where T : class, new();
    public abstract class BaseSingletonMono<T> : Common.SingletonMono<T> where T : Component, new();
}

namespace Common
{
    /// <summary>The one object of a class; Destroy forgets it.</summary>
    public class Singleton<T> : CInstance<T> where T : class, new()
    {
        public void Destroy() => _instance = null;
    }

    /// <summary>The one component of a class, found in the scene or made on an object that outlives scenes. Once destroyed it never comes back.</summary>
    public abstract class SingletonMono<T> : Com.Base.BaseMonoBehaviour where T : Component, new()
    {
        static T? _instance;
        static bool applicationIsQuitting;

        public static T? Instance
        {
            get
            {
                if (applicationIsQuitting)
                    Debug.LogWarning($"[Singleton] Instance '{typeof(T).FullName}' already destroyed on application quit. Won't create again - returning null.");
                else if (!_instance && GameObject.FindComponents<T>().Length > 1)
                    Debug.LogWarning("[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopenning the scene might fix it.");
                return Find(typeof(T).FullName + "(Singleton)");
            }
        }

        /// <param name="name">Of the object that is made for it.</param>
        private protected static T? Find(string name)
        {
            if (applicationIsQuitting) return null;
            if (_instance) return _instance;
            return _instance = GameObject.FindComponents<T>() is [var living, ..] ? living : new GameObject(name) { Persistent = true }.AddComponent<T>();
        }

        protected override void OnDestroy()
        {
            base.OnDestroy();
            applicationIsQuitting = true;
        }
    }

    /// <summary>A script driven by its owner.</summary>
    public abstract class LogicScriptBase
    {
        public abstract void Init();
        public abstract void Tick(float delta);
        public abstract void Release();
        public virtual void TmpCleanUp() { }
    }

    /// <summary>Numbers that are never 0 nor -1.</summary>
    public sealed class IDGenerator
    {
        uint uintCurrent;
        int intCurrent = int.MinValue;

        public int GeneratIntID()
        {
            if (intCurrent == int.MaxValue) intCurrent = int.MinValue;
            return intCurrent = intCurrent + 1 == -1 ? 1 : intCurrent + 1;
        }

        public uint GenerateUintID() => uintCurrent = uintCurrent == uint.MaxValue ? 1 : uintCurrent + 1;
        public void ResetIntID() => intCurrent = 0;
        public void ResetUintID() => uintCurrent = 0;
    }
}

namespace Jix
{
    public abstract class JixMono : Component
    {
        public Transform trans => Transform;
    }

    public abstract class Singletonable
    {
        public virtual void OnInstanceCreate() { }
    }

    /// <summary>The one object of a class, which hears of every read.</summary>
    public abstract class Singleton<T> : Singletonable where T : Singletonable, new()
    {
        public static T Instance
        {
            get
            {
                CInstance<T>.Instance.OnInstanceCreate();
                return CInstance<T>.Instance;
            }
        }
    }

    public abstract class SingletonableMono : JixMono
    {
        public virtual void OnInstanceCreate() { }
    }

    /// <summary>The one component of a class, made anew after it was destroyed.</summary>
    public abstract class SingletonMono<T> : SingletonableMono where T : SingletonableMono, new()
    {
        static T? _instance;

        public static T Instance
        {
            get
            {
                if (_instance) return _instance!;
                _instance = new GameObject(typeof(T).Name) { Persistent = true }.AddComponent<T>();
                _instance.OnInstanceCreate();
                return _instance;
            }
        }
    }

    /// <summary>Another name for a field, for editors.</summary>
    [AttributeUsage(AttributeTargets.All)]
    public sealed class AliasName(string aliasName, bool displayDefault = false) : Attribute;

    /// <summary>A method that an editor offers as a button.</summary>
    [AttributeUsage(AttributeTargets.All)]
    public sealed class InspectorButtonAttribute(string methodName) : Attribute
    {
        public readonly string MethodName = methodName;
    }

    public static class ExtensionMethods
    {
        /// <summary>Rounds halves to the even neighbour; what does not fit is an error.</summary>
        public static int ToInt(this float value) => Convert.ToInt32(value);
        public static float ToFloat(this int value) => value;
        /// <summary>The highest layer never counts.</summary>
        public static bool Contains(this int mask, int layer) => (mask & 1 << layer) > 0;
        public static bool Contains(this int mask, GameObject go) => Contains(mask, go.Layer);
    }
}
