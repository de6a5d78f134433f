using System;

namespace Engine;

public enum Ease { Linear, InQuad, OutQuad, InOutQuad, OutCubic, OutQuint, InSine, OutSine, InBack, OutBack }

internal static class Eases
{
    const float Swing = 1.70158f;

    static readonly Func<float, float>[] all =
    [
        t => t,
        t => t * t,
        t => t * (2 - t),
        t => t < .5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t),
        t => 1 - MathF.Pow(1 - t, 3),
        t => 1 - MathF.Pow(1 - t, 5),
        t => 1 - MathF.Cos(t * MathF.PI / 2),
        t => MathF.Sin(t * MathF.PI / 2),
        t => t * t * ((Swing + 1) * t - Swing),
        t => 1 + (t - 1) * (t - 1) * ((Swing + 1) * (t - 1) + Swing),
    ];

    public static Func<float, float> Of(Ease ease) => all[(int)ease];
}
