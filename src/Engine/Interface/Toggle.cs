using System;

namespace Engine;

public class Toggle : Component
{
    public bool IsOn { get; set; }
    public Action<bool>? Changed { get; set; }
    public GameObject? Mark { get; set; }
    public Transform? Group { get; set; }
}
