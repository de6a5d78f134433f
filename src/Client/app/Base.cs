namespace Com.Base
{
    /// <summary>The base of the client's scene components.</summary>
    public abstract class BaseBehaviour : Component
    {
        public virtual bool IsActive() => this && Enabled && GameObject.ActiveInHierarchy;
        public bool IsDestroyed() => !this;
    }

    public abstract class BaseMonoBehaviour : BaseBehaviour;
    public class BaseObject : EngineObject;

    public enum UIEFFECT_BIND_TYPE { UBT_UI = -1, UBT_DYN }

    /// <summary>An effect on a panel.</summary>
    public sealed class UIEffectObject
    {
        public GameObject? Obj;
        public int effetId, mask_effect_id = -1;
        public UIEFFECT_BIND_TYPE effectMode = UIEFFECT_BIND_TYPE.UBT_UI;
    }

    /// <summary>A manager on the main object.</summary>
    public abstract class BaseManager : BaseBehaviour;

    public abstract class BaseSingletonMono<T> : Common.SingletonMono<T> where T : Component, new();

    public class BaseSingleton<T> : CInstance<T> where T : class, new();
}

namespace Com.Delegate
{
    public delegate void CallBack();
    public delegate void CallBack<in T>(T value);
    public delegate void CallBack<in T1, in T2>(T1 first, T2 second);
}

/// <summary>A component service, found in the scene or made on an object that outlives scenes. Once destroyed it never comes back.</summary>
public abstract class Singleton<T> : Component where T : Component, new()
{
    static T? _instance;
    static bool applicationIsQuitting;

    public static T? Instance
    {
        get
        {
            if (applicationIsQuitting || _instance) return _instance;
            var living = GameObject.FindComponents<T>();
            return _instance = living.Length > 0 ? living[0] : new GameObject($"(singleton) {typeof(T).FullName}") { Persistent = true }.AddComponent<T>();
        }
    }

    protected override void OnDestroy()
    {
        _instance = null;
        applicationIsQuitting = true;
    }
}
