using System;

/// <summary>What the first boss had swallowed: it leaps out towards the hero, where nothing else will stand, rings, and comes to him.</summary>
public sealed class FreedBell : Component
{
    const float Leaps = .5f, High = 1.3f, Rings = 2.2f, Flies = .6f, Beside = 1.5f;
    const int Taken = 1200001;
    Vector3 from, rests;
    float age;

    protected override void OnEnable() => age = -1;

    protected override void Update()
    {
        if (age < 0) (from, rests, age) = (Transform.Position, GameLogic.Self ? Between(Transform.Position, GameLogic.Self.position) : Transform.Position, 0);
        age += Time.Delta;
        if (!GameLogic.Self || age >= Rings + Flies)
        {
            if (GameLogic.Self) GameLogic.PlayEffect(Taken, GameLogic.Self.position);
            GameLogic.EffectCache(GameObject);
            return;
        }
        float leap = MathF.Min(age / Leaps, 1), way = MathF.Max(age - Rings, 0) / Flies;
        Transform.Position = Vector3.Lerp(Vector3.Lerp(from, rests, leap), GameLogic.Self.position, way * way) + Vector3.UnitY * (High * leap + 2 * leap * (1 - leap) + 3 * way * (1 - way));
        Transform.LocalScale = new(leap * (1.4f - way));
    }

    /// <summary>It rings halfway to him. Where that is behind him it rings at his side, towards the middle of the room.</summary>
    static Vector3 Between(Vector3 boss, Vector3 hero) =>
        Vector3.Distance(boss, hero) < 2 * Beside ? hero - Vector3.UnitX * (hero.X > 0 ? Beside : -Beside) : (boss + hero) / 2;
}
