using System;

namespace Engine;

/// <summary>On or off by a click.</summary>
public class Toggle : Component
{
    bool isOn;
    GameObject? mark;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            isOn = value;
            ShowMark();
            // before the others go off: whoever hears of them finds one that is on
            if (value && Group)
                foreach (var other in Group.GetComponentsInChildren<Toggle>())
                    if (!ReferenceEquals(other, this) && ReferenceEquals(other.Group, Group)) other.IsOn = false;
            Changed?.Invoke(value);
        }
    }

    /// <summary>Called at once, also when code sets IsOn or this is hidden.</summary>
    public Action<bool>? Changed { get; set; }
    /// <summary>Shown while on.</summary>
    public GameObject? Mark { get => mark; set { mark = value; ShowMark(); } }
    /// <summary>Of the toggles with the same one, one is on.</summary>
    public Transform? Group { get; set; }

    void ShowMark()
    {
        if (mark) mark.Active = isOn;
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (!isOn || !Group) IsOn = !isOn;
    }
}
