using System.Collections.Generic;

/// <summary>How long a frame takes, in the upper left corner.</summary>
public sealed class FPSDisplay : Component
{
    public Text Text;
    float deltaTime, shown;

    protected override void Update()
    {
        deltaTime += (Time.RealDelta - deltaTime) * 0.1f;
        if (deltaTime <= 0 || (shown += Time.RealDelta) < .1f) return;     // a text a frame would itself cost one
        shown = 0;
        Text.Plain = $"{deltaTime * 1000:0.0} ms ({1 / deltaTime:0} fps)";
    }
}

/// <summary>Frames a second in a small box that can be dragged: blue is good, red is slow.</summary>
public sealed class FPSBehaviour : Component
{
    const float frequency = 0.5f;

    public Text Text;
    float accum;
    int frames;

    protected override void Start() => StartRoutine(Sample());
    public override void OnDrag(PointerEvent e) => RectTransform.AnchoredPosition += e.Delta;

    protected override void Update()
    {
        if (Time.RealDelta > 0) accum += 1 / Time.RealDelta;
        frames++;
    }

    IEnumerator<Wait> Sample()
    {
        while (true)
        {
            int fps = frames == 0 ? 0 : (int)(accum / frames);
            Text.Color = Color.Hex(fps >= 30 ? "#4FA8FF" : fps > 10 ? "#FF5148" : "#FFD84A");
            Text.Plain = $"{fps} FPS";
            (accum, frames) = (0, 0);
            yield return Wait.RealSeconds(frequency);
        }
    }
}
