/// <summary>Time and scores of a two-player defence.</summary>
public sealed partial class BattleMatchDefenceTime_ConditionCtrl : Component
{
    public void SetTime(int seconds) => Later();
    public void SetMeName(string name) => Later();
    public void SetOtherName(string name) => Later();
    public void SetMeScore(int score) => Later();
    public void SetOtherScore(int score) => Later();
    public bool isWin() => Later(false);
    public void ShowInfo(string eventname, object? body) => Later();
}
