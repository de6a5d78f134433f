using System.Text;

/// <summary>A text that grows in place: + appends to the left side and returns it.</summary>
public sealed class GFString
{
    readonly StringBuilder Builder = new();

    public static implicit operator GFString(string text) => new GFString() + text;
    public static implicit operator string(GFString text) => text.ToString();
    public static GFString operator +(GFString text, object? more)
    {
        text.Builder.Append(more);
        return text;
    }

    public override string ToString() => Builder.ToString();
}
