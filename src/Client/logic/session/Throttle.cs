using System;

namespace ClientLogic.Logic;

/// <summary>Runs an action some seconds after it was first asked for, once for all who ask meanwhile.</summary>
sealed class Throttle(float seconds, Action action)
{
    Tween? pending;

    public void Ask()
    {
        if (pending is not { Running: true }) pending = new Tween().Wait(seconds).Call(action);
    }

    public void Forget() => pending?.Kill();
}
