/// <summary>Short texts that rise over the screen and fade.</summary>
public sealed partial class TipsUIManager
{
    public void Show(string text) => Later();
}

/// <summary>Notices that scroll over the screen.</summary>
public sealed partial class BoardUIManager
{
    public void Show(string value, int playcount) => Later();
}
