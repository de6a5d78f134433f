/*
 * Checks that a canvas placed in the world follows its owner's position but not its rotation, by
 * comparing the area of an image on it with projected world points.
 */
using System.Numerics;

public class WorldCanvasTests : EngineTest
{
    [Fact]
    public void ABarStandsOverItsOwnerAndNeverTurns()
    {
        var camera = new GameObject("camera").AddComponent<Camera>();
        (camera.Size, camera.Transform.Position) = (10, new(1, 0, 0));
        var hero = new GameObject("hero");
        hero.Transform.Position = new(3, 0, 2);
        hero.Transform.EulerAngles = new(0, 70, 0);
        var bar = new GameObject("bar", hero.Transform);
        bar.AddComponent<Canvas>().World = true;
        (bar.Transform.LocalScale, bar.Transform.LocalPosition) = (new(1 / 64f), new(0, 2, 0));
        var fill = new GameObject("fill", bar.Transform).AddComponent<Image>();
        (fill.RectTransform.SizeDelta, fill.RectTransform.AnchoredPosition) = (new(100, 20), new(50, 0));

        // The bar stands at (3, 2, 2), and at a scale of 1/64 its units match the screen's here,
        // so the 100 by 20 image reaches 50 sideways and 10 up. Had it turned by 70 degrees with
        // the hero, the points 49 away would miss it.
        var middle = camera.WorldToScreen(new(3, 2, 2)) + new Vector2(50, 0);
        Assert.Equal((true, true, false), (fill.RectTransform.Contains(middle + new Vector2(49, 9)), fill.RectTransform.Contains(middle - new Vector2(49, 9)), fill.RectTransform.Contains(middle + new Vector2(0, 11))));
        Assert.Same(fill, Canvas.Hit(middle));
        Assert.Contains(fill, Host.Visible);
        hero.Transform.Position = new(30, 0, 0);
        Assert.DoesNotContain(fill, Host.Visible);
    }
}
