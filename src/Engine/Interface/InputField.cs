using System;

namespace Engine;

public class InputField : Component
{
    public string Text { get; set; }
    public bool Password { get; set; }
    public Action<string>? Changed { get; set; }
    public Action<string>? Submitted { get; set; }
}
