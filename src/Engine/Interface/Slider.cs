using System;

namespace Engine;

public class Slider : Component
{
    public float Value { get; set; }
    public float Min { get; set; }
    public float Max { get; set; }
    public Action<float>? Changed { get; set; }
}
