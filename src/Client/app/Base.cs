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
}

namespace Com.Delegate
{
    public delegate void CallBack();
    public delegate void CallBack<in T>(T value);
    public delegate void CallBack<in T1, in T2>(T1 first, T2 second);
}
