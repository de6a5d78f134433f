/// <summary>The pool of the effects that stand in a room.</summary>
public sealed partial class MapEffectManager
{
    public GameObject? Get(string path) => Later<GameObject?>(null);
    public void Cache(GameObject o) => Later();
    public bool check_is_map_effect(GameObject o) => Later(false);
    public void MapCache() => Later();
    public void Clear() => Later();
    public void Release() => Later();
}
