using System;
using System.Globalization;

namespace Engine;

/// <summary>A line to type in. The first text below shows it; a node "Placeholder" stands there while it is empty.</summary>
public class InputField : Component
{
    static InputField? focused;
    internal static bool IsTyping => focused is { } typed && typed;
    string text = "";
    bool password, changed;

    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (text == value) return;
            text = value;
            Show();
            Changed?.Invoke(text);
        }
    }

    public bool Password { get => password; set { password = value; Show(); } }
    public Action<string>? Changed { get; set; }
    /// <summary>By enter, or when it is left after a change.</summary>
    public Action<string>? Submitted { get; set; }

    private protected override void Switched(bool on)
    {
        if (on) Show();
        else if (ReferenceEquals(focused, this)) Leave(null);
    }

    void Show()
    {
        var holder = Transform.Find("Placeholder");
        bool typing = ReferenceEquals(focused, this);
        if (holder) holder.GameObject.Active = text == "" && !typing;
        foreach (var shown in GetComponentsInChildren<Text>())
        {
            if (holder && ReferenceEquals(shown.Transform, holder)) continue;
            shown.Literal = true;
            shown.Value = password ? new('•', new StringInfo(text).LengthInTextElements) : text;
            shown.Caret = typing;
            return;
        }
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (ReferenceEquals(focused, this)) return;
        focused = this;
        Show();
    }

    /// <summary>Whatever else is pressed, the field that is typed in is left.</summary>
    internal static void Leave(GameObject? pressed)
    {
        if (focused is not { } field || field && ReferenceEquals(field.GameObject, pressed)) return;
        focused = null;
        if (!field) return;
        field.Show();
        field.Send();
    }

    /// <summary>Letters for the field that is typed in; "\b" takes the last one away.</summary>
    internal static void TypeText(string typed)
    {
        if (focused is not { } field || !field) return;
        string text = field.text;
        foreach (char c in typed)
        {
            if (c == '\b') text = text.Length == 0 ? "" : text[..^(new StringInfo(text) is { LengthInTextElements: var n } info ? info.SubstringByTextElements(n - 1).Length : 1)];
            else if (!char.IsControl(c)) text += c;
        }
        if (text == field.text) return;
        field.changed = true;
        field.Text = text;
    }

    internal static void Submit()
    {
        if (focused is not { } field || !field) return;
        field.changed = true;
        Leave(null);
    }

    void Send()
    {
        if (!changed) return;
        changed = false;
        Submitted?.Invoke(text);
    }
}
