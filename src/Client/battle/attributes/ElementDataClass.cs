/// <summary>The look of an element or a skill type: the effects on arrows and the colour of its numbers.</summary>
public sealed class ElementDataClass
{
    public int TrailPriority;
    public string? TrailPath;
    public int HeadPriority;
    public string? HeadPath;
    public Color color;
    public int count;
    public float attack, resistance;
}
