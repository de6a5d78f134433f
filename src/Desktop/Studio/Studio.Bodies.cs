using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

static partial class Studio
{
    /// <summary>A body from four sides and in its main clips; "clip=Run" shows one clip in twelve moments, "lose=woolR" it without a joint. Of several, each from the front, from the side and about to attack.</summary>
    static GameObject? ShowBody(string name, List<(string Name, string Value)> fields)
    {
        Body?[] bodies = [.. name.Split(',').Select(Resources.Load<Body>)];
        if (bodies.Contains(null)) return null;
        string? Get(string key) => fields.FirstOrDefault(f => f.Name == key).Value;
        float large = MathF.Max(1, bodies.Max(b => MathF.Max(b!.Height / 2.2f, b.Radius / .42f)));
        // columns and rows; several bodies have three columns each
        bool many = bodies.Length > 1;
        int blocks = bodies.Length > 5 ? 2 : 1, across = many ? 3 * blocks : 4, rows = many ? (bodies.Length + blocks - 1) / blocks : 3;
        float high = many ? 2.2f : 2.84f;
        ShowRoom(Get("theme") ?? "court", MathF.Max(rows * high * .46f, across * 1.06f) * large);
        var all = new GameObject("Bodies");
        string[] clips = ["Idle", "Idle", "Idle", "Idle", "Run", "Run", "AttackPrev", "AttackEnd", "Hitted", "Dead", "Call", "Skill"];
        for (int i = 0; i < rows * across; i++)
        {
            int column = i % across, row = i / across, view = many ? column % 3 : i, which = many ? column / 3 * rows + row : 0;
            if (which >= bodies.Length) continue;
            var node = new GameObject(name, all.Transform);
            node.Transform.LocalPosition = new Vector3((column - (across - 1) / 2f) * 1.15f, 0, ((rows - 1) / 2f - row) * high - .6f) * large;
            node.Transform.LocalEulerAngles = new(0, many ? 195 - view % 2 * 75 : view < 4 ? 200 - view * 90 : 205, 0);
            var animation = node.AddComponent<Animation>();
            var renderer = new GameObject("Body", node.Transform).AddComponent<BodyRenderer>();
            (renderer.Skin, renderer.Body) = (Get("skin") ?? "", bodies[which]);
            if (Get("hold") is { Length: > 0 } held && renderer.Transform.Find("LeftWeapon") is { } hand) new GameObject(held, hand).AddComponent<BodyRenderer>().Body = Resources.Load<Body>(held);
            foreach (string lost in Get("lose")?.Split(',') ?? []) renderer.Lose(lost);
            string clip = many ? view < 2 ? "Idle" : Get("clip") ?? "AttackPrev" : Get("clip") ?? clips[i];
            if (animation[clip] is not { } state) continue;
            animation.Play(clip, clip == "Idle" ? 0 : many ? .95f : Get("clip") != null ? i / 12f : .4f);
            state.Speed = clip is "Idle" or "Run" ? 1 : .001f;
        }
        return all;
    }
}
