using Jix.Util;

/// <summary>Shows how the condition of the run stands: green while it holds.</summary>
public abstract class BattleConditionUIBase : Component
{
    static readonly Color holds = Color.Hex("#9BE35A"), broken = Color.Hex("#FF8A7A");

    public Text Text_Content;

    protected LocalSave.AchieveDataOne mData { get; private set; }
    int shown = -1;

    public void Init(LocalSave.AchieveDataOne data) => mData = data;

    public void Refresh()
    {
        int now = Number;
        if (now == shown) return;
        shown = now;
        Text_Content.Value = Write(now, mData.mCondition.GetBattleMaxString());
        Text_Content.Color = Holds ? holds : broken;
    }

    /// <summary>What the condition looks at; the text changes with it.</summary>
    protected abstract int Number { get; }
    protected abstract string Write(int number, string most);
    protected virtual bool Holds => mData.mCondition.IsFinish();
}

/// <summary>Hits taken.</summary>
public sealed class BattleConditionUI1001 : BattleConditionUIBase
{
    protected override int Number => ((AchieveCondition1001)mData.mCondition).Hits;
    protected override string Write(int number, string most) => $"{Tell("成就_受伤次数")}{Tell("：")}{number}/{most}";
}

/// <summary>Time played.</summary>
public sealed class BattleConditionUI1002 : BattleConditionUIBase
{
    protected override int Number => GameLogic.Hold.BattleData.GetGameTime();
    protected override string Write(int number, string most) => $"{Utils.GetSecond2String(number)}/{most}";
}

/// <summary>Whom the hero has beaten, with the runs before.</summary>
public sealed class BattleConditionUI1003 : BattleConditionUIBase
{
    protected override int Number => mData.currentcount + mData.mCondition.RunCount;
    protected override string Write(int number, string most) => $"{mData.mCondition.GetConditionString()}  {number}/{mData.maxcount}";
    protected override bool Holds => true;
}
