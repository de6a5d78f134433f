using System.Collections.Generic;

/// <summary>Plain fractions stacked so that they never reach one.</summary>
public sealed class AdditionAttribute
{
    readonly List<float> list = new();
    float pValue;

    public AdditionAttribute() { }
    public AdditionAttribute(float value) => UpdateAttribute(value);

    public float Value => pValue;

    public void UpdateAttribute(float value)
    {
        if (value > 0) list.Add(value);
        else list.Remove(-value);
        UpdateAttribute();
    }
    public void UpdateAttribute()
    {
        float left = 1;
        foreach (float part in list) left *= 1f - part;
        pValue = 1f - left;
    }
}
