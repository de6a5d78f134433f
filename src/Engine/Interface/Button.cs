using System;

namespace Engine;

public class Button : Component
{
    public Action? Clicked { get; set; }
    public bool Interactable { get; set; }
}
