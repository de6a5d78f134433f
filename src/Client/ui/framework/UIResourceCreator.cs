/// <summary>Makes the small cells that many windows share.</summary>
public sealed class UIResourceCreator
{
    /// <summary>A new cell, with its place below the parent set back.</summary>
    public T Get<T>(string path, Transform? parent = null) where T : class => get_gameobject(path, parent).GetComponent<T>()!;

    public GameObject get_gameobject(string path, Transform? parent = null)
    {
        var cell = ResourceManager.Load<GameObject>(path)!.Instantiate();
        if (parent) GameTools.SetParentNormal(cell, parent);
        return cell;
    }
}
