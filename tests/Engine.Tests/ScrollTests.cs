using System;
using System.Collections.Generic;
using System.Numerics;

public class ScrollTests : InterfaceTest
{
    readonly ScrollRect scroll;
    readonly List<Vector2> moves = [];

    public ScrollTests()
    {
        var view = Box("view", Screen, 200, 500, 300, 400);
        view.GameObject.AddComponent<Image>();
        var content = Box("content", view, 0, 0, 300, 1000);
        (content.AnchorMin, content.AnchorMax, content.Pivot, content.AnchoredPosition) = (new(0, 1), new(0, 1), new(0, 1), default);
        scroll = view.GameObject.AddComponent<ScrollRect>();
        scroll.Content = content;
        scroll.Changed += moves.Add;
        Host.Step();
        moves.Clear();
    }

    [Fact]
    public void ContentStaysUnderTheFinger()
    {
        scroll.Inertia = false;
        Finger(200, 400, true);
        Finger(250, 500, true);
        Finger(250, 520, true);
        Assert.Equal(new(0, 120), scroll.Content.AnchoredPosition);
        Finger(250, 520, false);
        Host.Step(60);
        Assert.Equal(new(0, 120), scroll.Content.AnchoredPosition);
        Assert.Equal([new(0, .8333333f), new(0, .8f)], moves);

        scroll.NormalizedPosition = new(0, .5f);
        Assert.Equal(new(0, 300), scroll.Content.AnchoredPosition);
        Assert.Equal(.5f, scroll.NormalizedPosition.Y);
    }

    [Theory]
    [InlineData(ScrollMovement.Clamped, 0, 0)]
    [InlineData(ScrollMovement.Elastic, -86, 0)]
    [InlineData(ScrollMovement.Free, -200, -200)]
    public void EdgesHold(ScrollMovement movement, float pulled, float after)
    {
        (scroll.Movement, scroll.Inertia) = (movement, false);
        Finger(200, 600, true);
        Finger(200, 400, true);
        Assert.Equal(pulled, MathF.Round(scroll.Content.AnchoredPosition.Y));
        Finger(200, 400, false);
        Host.Step(60);
        Assert.Equal(after, scroll.Content.AnchoredPosition.Y);
    }

    [Fact]
    public void AThrownListSlidesAndComesToRest()
    {
        Finger(200, 400, true);
        for (int y = 420; y <= 500; y += 20) Finger(200, y, true);
        Finger(200, 500, false);
        float thrown = scroll.Content.AnchoredPosition.Y;
        Host.Step(30);
        Assert.InRange(scroll.Content.AnchoredPosition.Y, thrown + 100, 599);
        Host.Step(600);
        Assert.Equal(default, scroll.Velocity);
        Assert.InRange(scroll.NormalizedPosition.Y, 0, 1);
    }
}
