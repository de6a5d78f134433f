namespace Com.Base;

/// <summary>A panel that belongs to no window: it exists from the start, shown or not.</summary>
public abstract class BaseUI : BaseMonoBehaviour
{
    public bool isRender { get; private set; } = true;

    public virtual void SetRender(bool isShow)
    {
        GameObject.Active = isRender = isShow;
        if (isShow) Transform.SiblingIndex = -1;
    }
}
