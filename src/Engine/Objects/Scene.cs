using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The tree of all live objects.</summary>
public static class Scene
{
    static readonly List<Transform> row = new();
    static string? next;

    internal static List<Transform> Roots { get; } = new();
    /// <summary>How many scenes have been loaded.</summary>
    internal static int Loads { get; private set; }

    /// <summary>At the end of the frame all but persistent objects go, and the template "Scenes/" + name comes.</summary>
    public static Wait Load(string name)
    {
        next = name;
        return Wait.ForScene(Loads + 1);
    }

    internal static void Step()
    {
        if (next is null) return;
        string name = next;
        next = null;
        Clear(all: false);
        Place(name);
        Loads++;
    }

    internal static void Place(string name)
    {
        if (Resources.Load<GameObject>("Scenes/" + name) is { } template) template.Instantiate().Name = name;
    }

    internal static void Clear(bool all)
    {
        next = null;
        foreach (var root in Roots.ToArray())
            if (root && (all || !root.GameObject.Persistent)) root.GameObject.DestroyNow();
    }

    /// <summary>Looks for the first name row by row, from the roots down.</summary>
    internal static GameObject? Find(string path)
    {
        int cut = path.IndexOf('/');
        var first = path.AsSpan(0, cut < 0 ? path.Length : cut);
        GameObject? resting = null;
        row.AddRange(Roots);
        for (int i = 0; i < row.Count; i++)
        {
            var t = row[i];
            if (first.SequenceEqual(t.GameObject.Name) && (cut < 0 ? t : t.Find(path.AsSpan(cut + 1))) is { } found)
            {
                if (found.GameObject.ActiveInHierarchy) { row.Clear(); return found.GameObject; }
                resting ??= found.GameObject;
            }
            for (int c = 0; c < t.ChildCount; c++) row.Add(t.GetChild(c));
        }
        row.Clear();
        return resting;
    }
}
