/// <summary>Texts that appear for a moment.</summary>
public static partial class TipsManager
{
    public static void Clear() => Later();
}
