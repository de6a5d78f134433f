using System;

/// <summary>Writes the files that were asked for, and all of them before the game ends.</summary>
sealed class SaveKeeper : Component
{
    const float Never = float.MaxValue, Retry = 5;

    static SaveKeeper? keeper;
    readonly float[] due = [Never, Never, Never, Never];

    /// <summary>The running battle is written at once, so that it can go on after a crash.</summary>
    public static void Ask(LocalSave.EThreadWriteType type) => Ask(type, type == LocalSave.EThreadWriteType.eBattle ? .1f : 1);

    static void Ask(LocalSave.EThreadWriteType type, float delay)
    {
        if (!keeper) keeper = new GameObject("save") { Persistent = true }.AddComponent<SaveKeeper>();
        ref float time = ref keeper!.due[(int)type];
        time = Math.Min(time, Time.Real + delay);
    }

    protected override void LateUpdate()
    {
        WriteDue(Time.Real);
        if (!FileUtils.TakeFailure()) return;
        Ask(LocalSave.EThreadWriteType.eLocal, Retry);
        Ask(LocalSave.EThreadWriteType.eBattle, Retry);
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
            due[i] = Never;
            LocalSave.Instance.Write((LocalSave.EThreadWriteType)i);
        }
    }
}
