using System;

/// <summary>Hears the player's joysticks while it is on, and never again after its end.</summary>
public sealed class JoyListener(Action<JoyData, bool> start, Action<JoyData, bool> moving, Action<JoyData, bool> end)
{
    bool on, over;

    public void Listen(bool value)
    {
        if (value == on || over) return;
        on = value;
        if (on)
        {
            ScrollCircle.On_JoyTouchStart += start;
            ScrollCircle.On_JoyTouching += moving;
            ScrollCircle.On_JoyTouchEnd += end;
        }
        else
        {
            ScrollCircle.On_JoyTouchStart -= start;
            ScrollCircle.On_JoyTouching -= moving;
            ScrollCircle.On_JoyTouchEnd -= end;
        }
    }

    public void End()
    {
        Listen(false);
        over = true;
    }
}
