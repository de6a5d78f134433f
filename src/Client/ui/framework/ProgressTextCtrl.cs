using System;

/// <summary>A bar with "3/10" on it.</summary>
public sealed class ProgressTextCtrl : ProgressCtrl
{
    public Text? Text;

    int _cur, _max = 10;

    /// <summary>Told the amount and the most, when the amount was set.</summary>
    public event Action<int, int>? OnValueChanged;

    public int current
    {
        get => _cur;
        set
        {
            _cur = value;
            UpdateValue();
            OnValueChanged?.Invoke(_cur, _max);
        }
    }

    public int max
    {
        get => _max;
        set
        {
            if (value < 1) return;
            _max = value;
            UpdateValue();
        }
    }

    /// <summary>Changes the number alone, while the bar is still on its way.</summary>
    public int currentcount
    {
        get => _cur;
        set
        {
            if (value < 0) return;
            _cur = value;
            SetText($"{_cur}/{_max}");
        }
    }

    void UpdateValue()
    {
        Value = (float)_cur / _max;
        SetText($"{_cur}/{_max}");
    }

    public void SetText(string value) { if (Text) Text.Value = value; }
    public void PlayTextScale(float scale, float time) { if (Text) Text.Transform.ScaleTo(new(scale), time).Real(); }
}
