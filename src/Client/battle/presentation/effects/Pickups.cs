/*
 * Draws a streak behind the node and a glow on it; Size changes their width, not the streak's
 * length.
 */
namespace Effects;

/// <summary>Behind a pick-up that flies along z.</summary>
public class FoodTrail : Effect
{
    public Color Hue = Tint.Ice;

    protected override void Draw(Brush floor, Brush air)
    {
        air.Line(Part.Streak, new(0, .3f, -1.5f), new(0, .3f, .1f), .34f * Size, Hue.At(.8f), .4f);
        air.Sprite(Part.Glow, new(0, .3f, 0), .4f * Size, Hue.At(.7f), .7f);
    }
}
