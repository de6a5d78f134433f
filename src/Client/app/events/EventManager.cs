using ClientLogic.Common.ConfigBase;
using Com.Event;

namespace Client;

/// <summary>What concerns the whole client.</summary>
public enum GLOBAL_EVENT_TYPE
{
    CREAT_MAIN_PLAYER, DELETE_MAIN_PLAYER, PLAYER_SKILL_UPDATE, GAME_STAGE_EXIT, GAME_STAGE_ENTER, PLAYER_START_PATH, PLAYER_STOP_RUN, AREA_ENTER, AREA_EXIT, NUM,
}

/// <summary>The one channel for these events.</summary>
public sealed class EventManager : Singleton<EventManager>
{
    readonly EventCenter m_EventCenter = new("global", (int)GLOBAL_EVENT_TYPE.NUM);

    public EventParam CreatParam(GLOBAL_EVENT_TYPE type) => m_EventCenter.CreatParam((int)type);
    public void SendEvent(object? sender, EventParam args) => m_EventCenter.SendEvent(sender, args);
    public void Register(GLOBAL_EVENT_TYPE type, EventHandle handle) => m_EventCenter.Register((int)type, handle);
    public void Deregister(GLOBAL_EVENT_TYPE type, EventHandle handle) => m_EventCenter.Deregister((int)type, handle);
    public void Clear() => m_EventCenter.Clear();
}

public sealed class EnterAreaArgs
{
    public int exitArea, enterArea;
    public RowData? enterAreaConfig;
    public bool isFirstEnter;
}

public sealed class TargetChangeArgs { public uint old, current; }
