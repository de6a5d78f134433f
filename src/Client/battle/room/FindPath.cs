/// <summary>Ways around stones and water.</summary>
public sealed partial class FindPath
{
    public void DeInit() => Later();
}
