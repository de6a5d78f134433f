using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads object templates: XML files that become trees of objects outside the scene.</summary>
static class Templates
{
    static Dictionary<string, Type>? types;
    static Assembly? game;

    /// <summary>Components of the game and of the engine by the plain names of their classes.</summary>
    static Dictionary<string, Type> Types
    {
        get
        {
            if (types != null && game == Host.Game) return types;
            game = Host.Game;
            return types = TypesOf(game);
        }
    }

    internal static Dictionary<string, Type> TypesOf(Assembly? game)
    {
        var found = new Dictionary<string, Type>();
        foreach (var assembly in new[] { typeof(Component).Assembly, game })
            foreach (var type in assembly?.GetTypes() ?? [])
                if (typeof(Component).IsAssignableFrom(type) && !type.IsAbstract && !type.IsGenericTypeDefinition) found[type.Name] = type;
        return found;
    }

    internal static void Forget() => types = null;

    static readonly HashSet<string> open = new(StringComparer.OrdinalIgnoreCase);

    public static GameObject Read(string path, byte[] file)
    {
        open.Add(path);
        try
        {
            // one that uses itself would never end
            return new TemplateReader(Types, other => open.Contains(other) ? null : Resources.Load<GameObject>(other), Resources.Load,
                (place, message) => Log.Write(LogKind.Error, $"{place}: {message}")).Read(path, path, file);
        }
        finally { open.Remove(path); }
    }
}

// How a template is written:
// - Node takes name, active, layer, tag, at, turn, scale, size, pivot and anchor. Below a rect, with a size, an anchor or something to see it is a rect:
//   "at" is then the anchored position, and an image without a size takes its sprite's. In the world "at" is x,z or x,y,z.
// - Any other element is a component; its attributes are fields. "@path" is the nearest node of that path, looking below first, then further up.
//   Without "@" a path is an asset: "icons/coin" a sprite, "UIPanel/Row" a template. Lists are parted by semicolons, or commas where no value has any.
// - Use places a copy of a template, base on the root starts from one. What stands in them then changes the copy: a Node with a known name
//   and a component of a known type are those that are there.

/// <summary>Builds one template. The content compiler uses it too, with its own way to find assets and its own list of mistakes.</summary>
/// <param name="template">Finds other templates.</param>
/// <param name="asset">Finds everything else.</param>
/// <param name="mistake">Hears "file:line" and what is wrong there; the rest is built all the same.</param>
/// <param name="says">Whether there is a text of this id; null: nobody asks.</param>
sealed class TemplateReader(Dictionary<string, Type> types, Func<string, GameObject?> template, Func<Type, string, EngineObject?> asset, Action<string, string> mistake, Predicate<string>? says = null)
{
    static readonly HashSet<string> nodeWords = new(StringComparer.OrdinalIgnoreCase) { "name", "active", "layer", "tag", "at", "turn", "scale", "size", "pivot", "anchor", "template", "base" };

    readonly List<(Component Component, Field Field, string Path, XObject Where)> references = [];
    /// <summary>What this file has made itself, against what came with copies.</summary>
    readonly HashSet<Transform> mine = [];
    readonly Dictionary<Component, XObject> places = [];
    readonly HashSet<(Component, Field)> given = [];
    string file = "";

    void Wrong(XObject where, string message) => mistake($"{file}:{((IXmlLineInfo)where).LineNumber}", message);

    /// <param name="path">Names the template's object, unless its root has a name.</param>
    /// <param name="file">For messages.</param>
    public GameObject Read(string path, string file, byte[] text)
    {
        this.file = file;
        XElement root;
        try { root = XDocument.Load(new MemoryStream(text), LoadOptions.SetLineInfo).Root!; }
        catch (XmlException e) { throw new FormatException($"{file}:{e.LineNumber}: {e.Message}"); }

        var built = Start(root, "base", false);
        built.Name = (string?)root.Attribute("name") ?? path[(path.LastIndexOf('/') + 1)..];
        Fill(built, root);
        foreach (var r in references) Resolve(r.Component, r.Field, r.Path, r.Where, built.Transform);
        foreach (var component in built.GetComponentsInChildren<Component>()) Binding.Bind(component, field => !given.Contains((component, field)));
        return built;
    }

    /// <summary>After Read: what the type of a field asks for and no node gives.</summary>
    public void CheckBound(GameObject root)
    {
        foreach (var component in root.GetComponentsInChildren<Component>())
            foreach (var field in Binding.Unbound(component))
                if (places.TryGetValue(component, out var where)) Wrong(where, $"{component.GetType().Name} needs a {(field.Element is { } e ? "list of " + e.Name : field.Type.Name)} named \"{field.Name}\" below it");
    }

    /// <summary>A new object, or a copy of the template that an attribute names.</summary>
    GameObject Start(XElement e, string attribute, bool rect)
    {
        if (e.Attribute(attribute) is { } other)
        {
            if (template(other.Value) is { } found) return Copies.Of(found);
            Wrong(other, $"there is no template {other.Value}");
        }
        return new GameObject("", rect || e.Attribute("size") != null || e.Attribute("anchor") != null
            || e.Elements().Any(c => types.TryGetValue(c.Name.LocalName, out var type) && (type.IsSubclassOf(typeof(Graphic)) || type == typeof(Canvas))));
    }

    void Fill(GameObject node, XElement e)
    {
        foreach (var a in e.Attributes())
            if (nodeWords.Contains(a.Name.LocalName)) Set(node, a);
            else if (e.Name.LocalName == "Node") Wrong(a, $"a Node has no {a.Name.LocalName}");
        foreach (var child in e.Elements())
        {
            string kind = child.Name.LocalName;
            if (kind is not ("Node" or "Use")) AddComponent(node, child);
        }
        if (e.Name.LocalName == "Use") SetFields(node, e);
        if (node.Transform is RectTransform rect && rect.AnchorMin == rect.AnchorMax && rect.SizeDelta == default && node.GetComponent<Image>() is { } image) image.SetNativeSize();

        foreach (var child in e.Elements())
        {
            if (child.Name.LocalName is not ("Node" or "Use")) continue;
            string? name = (string?)child.Attribute("name");
            // below a copied template a known name means the node that is there
            if (child.Name.LocalName == "Node" && name != null && Known(node, name) is { } known)
            {
                Fill(known.GameObject, child);
                continue;
            }
            var made = Start(child, "template", node.Transform is RectTransform);
            if (made.Name == "") made.Name = name ?? "Node";
            if (node.Transform is RectTransform && made.Transform is not RectTransform) made.AddComponent(typeof(RectTransform));
            made.Transform.Attach(node.Transform, -1);
            mine.Add(made.Transform);
            Fill(made, child);
        }
    }

    Transform? Known(GameObject node, string name)
    {
        for (int i = 0; i < node.Transform.ChildCount; i++)
            if (node.Transform.GetChild(i) is var child && child.GameObject.Name == name && !mine.Contains(child)) return child;
        return null;
    }

    void Set(GameObject node, XAttribute a)
    {
        var t = node.Transform;
        var rect = t as RectTransform;
        var n = Values.Numbers(a.Value) ?? [];
        bool pair = n.Length == 2;
        switch (a.Name.LocalName.ToLowerInvariant())
        {
            case "name": node.Name = a.Value; return;
            case "active" when bool.TryParse(a.Value, out bool on): node.Active = on; return;
            case "layer": node.Layer = n.Length == 1 ? (int)n[0] : Physics.Layer(a.Value); return;
            case "tag": node.Tag = a.Value; return;
            case "at" when rect != null && pair: rect.AnchoredPosition = new(n[0], n[1]); return;
            case "at" when n.Length == 3:
                if (rect != null) (rect.LocalPosition, rect.AnchoredPosition) = (new(0, 0, n[2]), new(n[0], n[1]));
                else t.LocalPosition = new(n[0], n[1], n[2]);
                return;
            // in the world two numbers are a place on the floor
            case "at" when pair: t.LocalPosition = new(n[0], 0, n[1]); return;
            case "turn" when n.Length == 1: t.LocalEulerAngles = rect != null ? new(0, 0, n[0]) : new(0, n[0], 0); return;
            case "turn" when n.Length == 3: t.LocalEulerAngles = new(n[0], n[1], n[2]); return;
            case "scale" when n.Length == 1: t.LocalScale = new(n[0]); return;
            case "scale" when pair: t.LocalScale = new(n[0], n[1], 1); return;
            case "scale" when n.Length == 3: t.LocalScale = new(n[0], n[1], n[2]); return;
            case "size" when rect != null && pair: rect.SizeDelta = new(n[0], n[1]); return;
            case "pivot" when rect != null && pair: rect.Pivot = new(n[0], n[1]); return;
            case "anchor" when rect != null && a.Value.Equals("stretch", StringComparison.OrdinalIgnoreCase): (rect.AnchorMin, rect.AnchorMax) = (default, Vector2.One); return;
            case "anchor" when rect != null && Values.Parse(typeof(Align), a.Value) is Align align:
                rect.AnchorMin = rect.AnchorMax = new((int)align % 3 / 2f, 1 - (int)align / 3 / 2f);
                return;
            case "template" or "base": return;
        }
        Wrong(a, $"{a.Name.LocalName} cannot be \"{a.Value}\" here");
    }

    void AddComponent(GameObject node, XElement e)
    {
        if (!types.TryGetValue(e.Name.LocalName, out var type))
        {
            Wrong(e, $"there is no component {e.Name.LocalName}");
            return;
        }
        // a component that came with the copied template is changed, not doubled
        var component = node.Components.FirstOrDefault(c => c.GetType() == type && !places.ContainsKey(c)) ?? node.AddComponent(type);
        places[component] = e;
        foreach (var a in e.Attributes())
        {
            if (Fields.Of(type)[a.Name.LocalName] is { } field) Set(component, field, a);
            else Wrong(a, $"{type.Name} has no field {a.Name.LocalName}");
        }
    }

    /// <summary>The other attributes of a Use are fields of the components on the template's root.</summary>
    void SetFields(GameObject root, XElement use)
    {
        foreach (var a in use.Attributes())
        {
            if (nodeWords.Contains(a.Name.LocalName)) continue;
            bool found = false;
            foreach (var c in root.Components)
                if (c is not Transform && Fields.Of(c.GetType())[a.Name.LocalName] is { } field)
                {
                    Set(c, field, a);
                    found = true;
                    break;
                }
            if (!found) Wrong(a, $"{use.Attribute("template")?.Value} has no field {a.Name.LocalName}");
        }
    }

    void Set(Component component, Field field, XAttribute a)
    {
        given.Add((component, field));
        if (field.Element is { } element)
        {
            var parts = Values.Split(element, a.Value);
            if (parts.Any(p => p.StartsWith('@'))) references.Add((component, field, a.Value, a));
            else field.Set(component, Values.List(field.Type, element, [.. parts.Select(p => Value(element, p, a))]));
        }
        else if (a.Value.StartsWith('@') && typeof(EngineObject).IsAssignableFrom(field.Type)) references.Add((component, field, a.Value, a));
        else if (Value(field.Type, a.Value, a) is { } value) field.Set(component, value);
    }

    object? Value(Type type, string text, XObject where)
    {
        if (!typeof(EngineObject).IsAssignableFrom(type))
        {
            var value = Values.Parse(type, text);
            if (value is null) Wrong(where, $"\"{text}\" is no {type.Name}");
            else if (value is TextId id && says?.Invoke(id.Name) == false) Wrong(where, $"there is no text {text}");
            else if (where is XAttribute { Name.LocalName: var name } && name.Equals("style", StringComparison.OrdinalIgnoreCase) && where.Parent!.Name.LocalName == "Text" && !TextStyle.Exists(text)) Wrong(where, $"there is no text style {text}");
            return value;
        }
        if (text == "") return null;
        bool ofTemplate = type == typeof(GameObject) || typeof(Component).IsAssignableFrom(type);
        object? found = !ofTemplate ? asset(type, text) : template(text) is { } other ? Binding.As(other.Transform, type) : null;
        if (found is null) Wrong(where, $"there is no {type.Name} {text}");
        return found;
    }

    void Resolve(Component component, Field field, string text, XObject where, Transform root)
    {
        if (field.Element is { } element)
            field.Set(component, Values.List(field.Type, element, [.. Values.Split(element, text).Select(p => p.StartsWith('@') ? Find(component, element, p, where, root) : Value(element, p, where))]));
        else field.Set(component, Find(component, field.Type, text, where, root));
    }

    /// <summary>Looks below the component's node, then below each node above it.</summary>
    object? Find(Component component, Type type, string text, XObject where, Transform root)
    {
        var path = text.AsSpan(1);
        for (var t = component.GameObject.Transform; t is not null; t = t.Parent)
        {
            if (path.SequenceEqual(t.GameObject.Name) && Binding.As(t, type) is { } own) return own;
            if (Below(t, path, type) is { } found) return found;
        }
        Wrong(where, $"no node \"{path}\" is a {type.Name}");
        return null;
    }

    static object? Below(Transform t, ReadOnlySpan<char> path, Type type)
    {
        if (t.Find(path) is { } direct && Binding.As(direct, type) is { } found) return found;
        for (int i = 0; i < t.ChildCount; i++)
            if (Below(t.GetChild(i), path, type) is { } deeper) return deeper;
        return null;
    }
}
