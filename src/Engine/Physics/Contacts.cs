using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Remembers who touches whom, and tells both when that begins and ends.</summary>
internal static class Contacts
{
    /// <summary>Solid shapes still touch when they have just been pushed apart.</summary>
    const float Reach = 0.01f;

    sealed class Contact(Collider a, Collider b)
    {
        public readonly Collider A = a, B = b;
        public int Rests, Step;
        public bool Trigger;
        public Vector3 Point;
    }

    static readonly Dictionary<(int, int), Contact> touching = new();
    static readonly List<Collider> row = new();
    static readonly List<(Contact Contact, bool Enter)> news = new();
    static int step;

    public static bool Near(in Footprint a, in Footprint b, float reach) =>
        a.Min.X <= b.Max.X + reach && b.Min.X <= a.Max.X + reach && a.Min.Y <= b.Max.Y + reach && b.Min.Y <= a.Max.Y + reach && a.Low <= b.High && b.Low <= a.High;

    public static void Step()
    {
        step++;
        // along x, so that everyone meets only the neighbours; nearly in order from the last time
        row.RemoveAll(static c => !c.On);
        if (row.Count != Physics.Colliders.Count) { row.Clear(); row.AddRange(Physics.Colliders); }
        for (int i = 1; i < row.Count; i++)
        {
            var c = row[i];
            float x = c.Footprint.Min.X;
            int at = i;
            for (; at > 0 && row[at - 1].Footprint.Min.X > x; at--) row[at] = row[at - 1];
            row[at] = c;
        }
        for (int i = 0; i < row.Count; i++)
        {
            float end = row[i].Footprint.Max.X + Reach;
            for (int j = i + 1; j < row.Count && row[j].Footprint.Min.X <= end; j++) Meet(row[i], row[j]);
        }
        foreach (var (pair, contact) in touching)
            if (contact.Step != step)
            {
                touching.Remove(pair);
                news.Add((contact, false));
            }
        Tell();
    }

    static void Meet(Collider a, Collider b)
    {
        if (a.Body is null ? b.Body is null && !a.IsTrigger && !b.IsTrigger : ReferenceEquals(a.Body, b.Body)) return;
        if (!Physics.Meet(a.GameObject.Layer, b.GameObject.Layer)) return;
        if (a.Id > b.Id) (a, b) = (b, a);
        bool trigger = a.IsTrigger || b.IsTrigger;
        float reach = trigger ? 0 : Reach;
        ref readonly var target = ref a.Footprint;
        ref readonly var mover = ref b.Footprint;
        if (!Near(target, mover, reach)) return;
        Span<Vector2> corners = stackalloc Vector2[8];
        if (Footprint.Distance(corners[..Footprint.Between(target, mover, corners)], target.Radius + mover.Radius, out var normal) > reach) return;

        int rests = a.Rests + b.Rests;
        if (touching.TryGetValue((a.Id, b.Id), out var contact))
        {
            if (contact.Rests == rests && contact.Trigger == trigger) { contact.Step = step; return; }
            news.Add((contact, false));     // it was off meanwhile, or has become another kind
        }
        var point = Footprint.Touch(target, mover, default, normal);
        float y = (Math.Max(target.Low, mover.Low) + Math.Min(target.High, mover.High)) / 2;
        contact = new(a, b) { Rests = rests, Step = step, Trigger = trigger, Point = new(point.X, y, point.Y) };
        touching[(a.Id, b.Id)] = contact;
        news.Add((contact, true));
    }

    static void Tell()
    {
        for (int i = 0; i < news.Count; i++)
        {
            var (contact, enter) = news[i];
            // what dies meanwhile has taken its leave
            if (!contact.A || !contact.B || enter && !(contact.A.On && contact.B.On)) continue;
            Tell(contact, enter);
        }
        news.Clear();
    }

    static void Tell(Contact c, bool enter)
    {
        var hook = c.Trigger ? enter ? Hook.OnTriggerEnter : Hook.OnTriggerExit : enter ? Hook.OnCollisionEnter : Hook.OnCollisionExit;
        c.A.GameObject.Touch(c.B, hook, c.Point);
        c.B.GameObject.Touch(c.A, hook, c.Point);
    }

    /// <summary>A collider that is about to go takes its leave from all it touches.</summary>
    public static void Leave(Collider collider)
    {
        if (touching.Count == 0) return;
        List<Contact>? left = null;
        foreach (var (pair, contact) in touching)
            if (ReferenceEquals(contact.A, collider) || ReferenceEquals(contact.B, collider))
            {
                touching.Remove(pair);
                (left ??= new()).Add(contact);
            }
        if (left is not null) foreach (var contact in left) if (contact.A && contact.B) Tell(contact, false);
    }

    public static void Reset()
    {
        touching.Clear();
        row.Clear();
        news.Clear();
    }
}
