using System.Collections.Generic;
using System.Globalization;

/// <summary>Dresses goods from the sprites of the chapter's map, and goes.</summary>
public abstract class MapGoodBase : PauseObject
{
    protected int elementid { get; private set; } = 1;

    protected override void OnAwake()
    {
        if (Args is { Length: > 0 }) elementid = int.TryParse(Args[0], CultureInfo.InvariantCulture, out int id) ? id : 0;
        Dress();
        Destroy();
    }
    protected abstract void Dress();

    /// <summary>Goods without such a child keep the looks of their template.</summary>
    protected void Show(string child, System.Func<Sprite?> picture)
    {
        if (Transform.Find(child)?.GetComponent<SpriteRenderer>() is { } renderer && picture() is { } sprite) renderer.Sprite = sprite;
    }
}

public sealed class MapGood1001 : MapGoodBase
{
    /// <summary>The shapes that it may have, where it is a body.</summary>
    public List<Body> bodies = new();

    protected override void Dress()
    {
        if (bodies.Count > 0 && Transform.Find("child/good")?.GetComponent<BodyRenderer>() is { } renderer)
        {
            renderer.Body = bodies[Rng.Int(0, bodies.Count)];
            return;
        }
        MapCreator map = GameLogic.Release.MapCreatorCtrl;
        Show("child/good", () => map.GetRandomElement(elementid));
        Show("child/shadow", () => map.GetElementShadow(elementid));
    }
}

public sealed class MapGood1004 : MapGoodBase
{
    protected override void Dress() => Show("child/spike/spikes/sprite", () => SpriteManager.GetMap("element1201"));
}
