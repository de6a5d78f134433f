using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

/// <summary>Looks for what a player would stumble over in the interface now on the screen.</summary>
static class Layout
{
    const float Least = 60;     // a finger's width
    const float Readable = 16;

    public static IEnumerable<string> Faults()
    {
        var screen = new Rect(0, 0, Screen.Width, Screen.Height);
        var seen = Host.Visible;
        foreach (var text in seen.OfType<Text>())
        {
            var rect = text.RectTransform.Rect;
            if (rect.Width <= 0 || rect.Height <= 0) continue;
            if (text.BestFit)
            {
                // numbers and names are as long as they get here, and seldom are
                if (text.DrawnSize < Readable && text.Value.Any(char.IsLetter) && text.Value.Count(char.IsDigit) < 4 && !text.Value.Contains("www"))
                    yield return $"tiny text: {Path(text)} \"{text.Value}\" is drawn at {text.DrawnSize:0} of {text.Size:0}";
                continue;
            }
            if (text.PreferredWidth > rect.Width + 1 && text.PreferredHeight > rect.Height + 1 || text.PreferredHeight > rect.Height * 1.3f + 1)
                yield return $"cut text: {Path(text)} \"{text.Value}\" needs {text.PreferredWidth:0} × {text.PreferredHeight:0}, has {rect.Width:0} × {rect.Height:0}";
        }
        var buttons = GameObject.FindComponents<Button>().Where(b => b.Enabled && b.GameObject.ActiveInHierarchy && b.Transform is RectTransform).Select(b => (Button: b, Place: Place(b.RectTransform))).ToList();
        // a picture that lies over a whole button takes its touches
        foreach (var (button, place) in buttons)
        {
            if (Listed(button) || button.RectTransform.Rect.Width <= 0) continue;
            var hits = from x in (float[])[.1f, .5f, .9f] from y in (float[])[.1f, .5f, .9f]
                       select Canvas.Hit(new(place.X + place.Width * x, place.Y + place.Height * y)) as Component;
            if (hits.All(hit => hit is not null && hit.GameObject != button.GameObject && !Below(hit, button) && Window(hit) == Window(button) && !IsButton(hit)))
                yield return $"covered button: {Path(button)} lies under {Path(hits.First()!)}";
        }
        // a window covers what lies behind it, and a touch beside its buttons may mean something
        buttons.RemoveRange(0, buttons.FindLastIndex(b => b.Place.Width >= Screen.Width && b.Place.Height >= Screen.Height) + 1);
        foreach (var (button, place) in buttons)
        {
            if (place.Width < Least || place.Height < Least) yield return $"small button: {Path(button)} has {place.Width:0} × {place.Height:0}";
            if (Listed(button)) continue;      // it can be brought into sight
            if (place.X < screen.X - 1 || place.Y < screen.Y - 1 || place.X + place.Width > screen.Width + 1 || place.Y + place.Height > screen.Height + 1)
                yield return $"off the screen: {Path(button)}";
        }
        // what fills the screen catches touches beside the others
        buttons.RemoveAll(b => Common(b.Place, screen) == screen);
        for (int i = 0; i < buttons.Count; i++)
            for (int j = i + 1; j < buttons.Count; j++)
            {
                var (a, b) = (buttons[i], buttons[j]);
                if (Below(a.Button, b.Button) || Below(b.Button, a.Button)) continue;
                var shared = Common(Common(a.Place, b.Place), Common(View(a.Button, screen), View(b.Button, screen)));
                if (shared is { Width: > 4, Height: > 4 }) yield return $"buttons overlap: {Path(a.Button)} and {Path(b.Button)}";
            }
    }

    /// <summary>On the screen; canvases there are not turned.</summary>
    static Rect Place(RectTransform t)
    {
        var r = t.Rect;
        var low = t.TransformPoint(new(r.X, r.Y, 0));
        var high = t.TransformPoint(new(r.X + r.Width, r.Y + r.Height, 0));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    /// <summary>What the lists around it let be seen; the screen where there are none.</summary>
    static Rect View(Component c, Rect screen)
    {
        var seen = screen;
        for (var t = c.Transform.Parent; t is not null; t = t.Parent)
            if (t.GetComponent<ScrollRect>() is { } list) seen = Common(seen, Place(list.RectTransform));
        return seen;
    }

    static bool Listed(Component c)
    {
        for (var t = c.Transform.Parent; t is not null; t = t.Parent) if (t.GetComponent<ScrollRect>() is not null) return true;
        return false;
    }

    static Rect Common(Rect a, Rect b)
    {
        float x = MathF.Max(a.X, b.X), y = MathF.Max(a.Y, b.Y);
        return new(x, y, MathF.Min(a.X + a.Width, b.X + b.Width) - x, MathF.Min(a.Y + a.Height, b.Y + b.Height) - y);
    }

    static bool Below(Component a, Component b)
    {
        for (var t = a.Transform.Parent; t is not null; t = t.Parent) if (t == b.Transform) return true;
        return false;
    }

    static bool IsButton(Component c)
    {
        for (var t = c.Transform; t is not null; t = t.Parent) if (t.GetComponent<Button>() is not null) return true;
        return false;
    }

    /// <summary>The window that it belongs to.</summary>
    static Transform? Window(Component c)
    {
        for (var t = c.Transform; t is not null; t = t.Parent) if (t.Name == "offset") return t;
        return null;
    }

    static string Path(Component c)
    {
        string path = c.Name;
        for (var t = c.Transform.Parent; t is not null; t = t.Parent) path = t.Name + "/" + path;
        return path;
    }
}
