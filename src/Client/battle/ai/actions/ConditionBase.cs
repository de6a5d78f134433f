using Jix.Util;

/// <summary>Something that is over some day; asked, not told.</summary>
public abstract class ConditionBase
{
    protected readonly float starttime = Updater.AliveTime;
    protected ConditionBase() => Init();
    protected virtual void Init() { }
    public virtual bool IsEnd() => true;
}

public sealed class ConditionTime : ConditionBase
{
    public float time;
    public override bool IsEnd() => Updater.AliveTime - starttime >= time;
}
