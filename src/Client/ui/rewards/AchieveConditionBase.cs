/// <summary>Judges a run that was played for an achievement. Its classes are named after their number in the table.</summary>
public abstract class AchieveConditionBase
{
    protected LocalSave.AchieveDataOne mData = null!;
    protected string[] mArgs = [];

    public int ID => mData.achieveid;

    public void Init(LocalSave.AchieveDataOne data)
    {
        mData = data;
        mArgs = data.mData?.CondTypeArgs ?? [];
        OnInit();
    }

    /// <summary>Once after each such run.</summary>
    public void Excute() => OnExcute();

    protected abstract void OnInit();
    protected abstract void OnExcute();
}
