/// <summary>Scatters what the run has earned so far around the hero; then the room's event is over.</summary>
public sealed class EventDropGoldCtrl : EventObjectBase
{
    const float CallbackDelay = .5f;
    const int Opens = 1000009;
    TryCreateEventsProxy.Transfer? mTransfer;

    protected override void OnAppear() => mTransfer = Mvc.Told<TryCreateEventsProxy.Transfer>();

    protected override void OnUse()
    {
        DropGold();
        ShowShadow(false);
        GameObject.Active = false;
        new Tween().Wait(CallbackDelay).Call(() =>
        {
            if (!this) return;
            mTransfer?.Callback?.Invoke();
            GameObject.Destroy();
        });
    }

    public void DropGold()
    {
        UsedEffect();
        SoundManager.PlayUI(Opens);
        GameLogic.Release.MapCreatorCtrl.CreateDropGold();
    }
}
