/// <summary>Around every window that pops up: the night behind it, and its coming and going.</summary>
public sealed class FrontEventCtrl : Component
{
    public void Play(bool value)
    {
        GetComponent<Animation>()!.Play(value ? "FrontEvent_Show" : "FrontEvent_Hide", 0);
        foreach (var frame in GetComponentsInChildren<WindowFrame>()) frame.Roll(value);
    }
}
