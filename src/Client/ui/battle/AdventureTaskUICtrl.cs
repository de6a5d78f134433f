/// <summary>The season's task under the room's number: green when it is done, crossed out when it is lost.</summary>
public sealed class AdventureTaskUICtrl : Component
{
    static readonly Color done = Color.Hex("#9BE35A"), lost = Color.Hex("#FF8A7A");

    public Text Text_Content;
    public GameObject Line;

    static AdventureTaskMgr Tasks => CInstance<AdventureTaskMgr>.Instance;

    /// <summary>Hangs it up in a hero run that begins now, while today's task is open.</summary>
    public static void TryShow(Transform parent)
    {
        Tasks.DeInit();
        if (!GameLogic.Hold.BattleData.IsHeroMode() || AdventureTaskMgr.IsDone || !GameLogic.Self) return;
        var run = GameLogic.Hold.BattleData.Memory;
        if (run.task == 0) run.task = AdventureTaskMgr.Today;
        if (run.task != AdventureTaskMgr.Today) return;       // another day's
        Tasks.InitAdventureTask();
        var made = CInstance<UIResourceCreator>.Instance.Get<AdventureTaskUICtrl>("UIPanel/BattleUI/condition/season", parent);
        Tasks.mAdventureTask!.UIEvent_Update = made.Write;
        made.Write(Tasks.mAdventureTask.GetShowTaskString());
    }

    void Write(string text)
    {
        if (!this || Tasks.mAdventureTask is not { } task) return;
        Text_Content.Value = text;
        Line.Active = task.HasFailed;
        Text_Content.Color = task.HasFailed ? lost : task.IsTaskFinish() ? done : Color.White;
    }
}
