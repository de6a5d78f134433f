namespace Engine;

/// <summary>A smooth line through its keys; level outside them.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    public CurveKey[] Keys { get; } = keys;

    public float Evaluate(float time)
    {
        if (Keys.Length == 0) return 0;
        if (time <= Keys[0].Time) return Keys[0].Value;
        for (int i = 1; i < Keys.Length; i++)
        {
            ref readonly var b = ref Keys[i];
            if (time >= b.Time) continue;
            ref readonly var a = ref Keys[i - 1];
            // an endless slope is a step
            if (!float.IsFinite(a.Out) || !float.IsFinite(b.In)) return a.Value;
            float length = b.Time - a.Time, t = (time - a.Time) / length, t2 = t * t, t3 = t2 * t;
            return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * length * a.Out
                 + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * length * b.In;
        }
        return Keys[^1].Value;
    }
}

/// <summary>With the slopes before and after.</summary>
public record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);
