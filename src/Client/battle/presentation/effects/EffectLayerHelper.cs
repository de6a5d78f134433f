/// <summary>Puts everything seen of an effect on one sorting layer.</summary>
public sealed class EffectLayerHelper : Component
{
    /// <summary>The place in the list of sorting layers.</summary>
    public int sortingLayer = 3, sortingOrder;
    Renderer[]? renderers;

    protected override void Start() => SetEffectOrder(sortingLayer, sortingOrder);

    public void SetEffectOrder(int layer, int order)
    {
        (sortingLayer, sortingOrder) = (layer, order);
        foreach (var r in renderers ??= GetComponentsInChildren<Renderer>())
            if (r) (r.SortingLayer, r.SortingOrder) = (Renderer.SortingLayers[System.Math.Clamp(layer, 0, Renderer.SortingLayers.Length - 1)], order);
    }
}
