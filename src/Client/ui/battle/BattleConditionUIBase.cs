/// <summary>Shows how a condition of the run stands.</summary>
public abstract class BattleConditionUIBase : Component
{
    protected LocalSave.AchieveDataOne mData { get; private set; }

    public void Init(LocalSave.AchieveDataOne data)
    {
        mData = data;
        OnInit();
    }
    public void Refresh() => OnRefresh();

    protected virtual void OnInit() { }
    protected virtual void OnRefresh() { }
}
