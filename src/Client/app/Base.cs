using System;

namespace Com.Base
{
    /// <summary>The base of the client's scene components.</summary>
    public abstract class BaseBehaviour : Component
    {
        public virtual bool IsActive() => this && Enabled && GameObject.ActiveInHierarchy;
        public bool IsDestroyed() => !this;
    }

    public abstract class BaseMonoBehaviour : BaseBehaviour;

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

/// <summary>A component service, one for the whole run.</summary>
public abstract class Singleton<T> : Common.SingletonMono<T> where T : Component, new();
