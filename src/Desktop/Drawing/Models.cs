using System.Collections.Generic;
using Engine;

/// <summary>A body on the graphics card, in the colours of one skin.</summary>
sealed class Model(BodyShapes shapes, string skin)
{
    public readonly BodyShapes Shapes = shapes;
    public readonly GlMesh Mesh = new(shapes.Painted(skin), shapes.Indices);
}

/// <summary>Bodies go up to the graphics card when they are first seen.</summary>
sealed class Models
{
    readonly Dictionary<Body, BodyShapes> shapes = [];
    readonly Dictionary<(Body, string), Model> models = [];

    public BodyShapes Shapes(Body body)
    {
        lock (shapes)
        {
            if (!shapes.TryGetValue(body, out var s)) shapes[body] = s = BodyShapes.Read(body.Shapes);
            return s;
        }
    }

    public Model Of(in Part part)
    {
        if (!models.TryGetValue((part.Body, part.Skin), out var m)) models[(part.Body, part.Skin)] = m = new(Shapes(part.Body), part.Skin);
        return m;
    }
}
