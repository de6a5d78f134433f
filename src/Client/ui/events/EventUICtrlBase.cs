/// <summary>The window of a room's event. However it closes, the event is over and the way on opens.</summary>
public abstract class EventUICtrlBase : MediatorCtrlBase
{
    const int Greeting = 1000004;
    TryCreateEventsProxy.Transfer? mTransfer;

    protected static EntityHero? Hero => GameLogic.Self;
    protected static LocalSave.RoomIn Here => GameLogic.Hold.BattleData.Memory.Here;

    protected override void OnOpen()
    {
        mTransfer = Mvc.Told<TryCreateEventsProxy.Transfer>();
        SoundManager.PlayUI(Greeting);
    }

    protected override void OnClose() => mTransfer?.Callback?.Invoke();

    /// <summary>Some rooms wait to hear that a window has closed.</summary>
    protected static void TellRoom(WindowID window, object? data = null) =>
        GameLogic.Release.Mode.RoomGenerate?.EventClose(new() { windowid = window, data = data });
}
