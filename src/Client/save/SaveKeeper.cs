using System;

/// <summary>Writes the files that were asked for, and all of them before the game ends.</summary>
sealed class SaveKeeper : Component
{
    const float Never = float.MaxValue, Soon = .1f, Later = 1, Retry = 5;

    static SaveKeeper? keeper;
    // when each is written, and when at the latest
    readonly float[] due = [Never, Never, Never, Never], latest = [Never, Never, Never, Never];

    /// <summary>The running battle is written as soon as it stands still for a moment, so that it can go on after a crash.</summary>
    public static void Ask(LocalSave.EThreadWriteType type) => Ask(type, type == LocalSave.EThreadWriteType.eBattle ? Soon : Later, Later);

    static void Ask(LocalSave.EThreadWriteType type, float delay, float longest)
    {
        if (!keeper) keeper = new GameObject("save") { Persistent = true }.AddComponent<SaveKeeper>();
        ref float last = ref keeper.latest[(int)type];
        last = Math.Min(last, Time.Real + longest);
        keeper.due[(int)type] = Math.Min(last, Time.Real + delay);
    }

    protected override void LateUpdate()
    {
        WriteDue(Time.Real);
        if (!FileUtils.TakeFailure()) return;
        foreach (var file in Enum.GetValues<LocalSave.EThreadWriteType>()) Ask(file, Retry, Retry);
    }

    protected override void OnApplicationQuit()
    {
        WriteDue(Never / 2);
        FileUtils.Finish();
    }

    void WriteDue(float now)
    {
        for (int i = 0; i < due.Length; i++)
        {
            if (due[i] > now) continue;
            due[i] = latest[i] = Never;
            LocalSave.Instance.Write((LocalSave.EThreadWriteType)i);
        }
    }
}
