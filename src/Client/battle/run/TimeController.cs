/// <summary>Slow motion: one change of the time scale for everything and one for hits. The more important change wins.</summary>
public sealed class TimeController : Common.Singleton<TimeController>
{
    readonly TimeScaleChanger globleChanger = new(), hitChanger = new();
    float pauseValue = 1;
    MonoUpdate? steps;

    public void Register() { }

    public void OnTimeScale(EventDefine eveID, params object[] param)
    {
        if (eveID != EventDefine.TimeScale || param is not [float duration, float scale]) return;
        globleChanger.Recover();
        ChangeTimeScale(duration, scale, 1);
    }

    /// <summary>Slows everything for that much real time; false when a more important change is under way.</summary>
    public bool ChangeTimeScale(float time, float scale, int priority)
    {
        bool taken = globleChanger.Start(time, scale, priority);
        Apply();
        return taken;
    }
    public void AddHitTimeScaleChange(float time, float scale, int priority)
    {
        hitChanger.Start(time, scale, priority);
        Apply();
    }

    public float CalculeteScale() => globleChanger.currentScale * hitChanger.currentScale * pauseValue;
    void Apply()
    {
        if (!steps) steps = MonoUpdate.Creat(Step, nameof(TimeController));     // else a change would outlast the scene that it began in
        Time.Scale = CalculeteScale();
    }

    public void PauseTime(bool pause)
    {
        pauseValue = pause ? 0 : 1;
        Apply();
    }
    public void RecoverTimeScale()
    {
        globleChanger.Recover();
        hitChanger.Recover();
        Apply();
    }
    public void RocoverGlobeScale()
    {
        globleChanger.currentScale = 1;
        Apply();
    }

    void Step()
    {
        if (GameLogic.Paused || globleChanger.currentScale == 1 && hitChanger.currentScale == 1) return;
        globleChanger.Update();
        hitChanger.Update();
        Apply();
    }

    public sealed class TimeScaleChanger
    {
        int _priority;
        public float currentScale = 1;
        float keeptime, startTime;

        public bool Start(float time, float scale, int priority)
        {
            if (priority < _priority) return false;
            (currentScale, keeptime, _priority, startTime) = (scale, time, priority, Time.Real);
            return true;
        }
        public void Recover() => (_priority, currentScale) = (0, 1);

        /// <summary>Ends a change whose time is up; one without a time stays until it is taken back.</summary>
        public void Update()
        {
            if (currentScale != 1 && keeptime > 0 && Time.Real - startTime >= keeptime) Recover();
        }
    }
}
