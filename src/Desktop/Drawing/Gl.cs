using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Engine;
using Raylib_cs;

/// <summary>A shader pair of the folder "shaders", with its uniforms by name. Matrices go up as rows of four.</summary>
sealed unsafe class GlProgram
{
    readonly Shader shader;
    readonly string text;
    readonly Dictionary<string, int> places = [];

    /// <param name="kind">A word that the fragment shader can ask for with #ifdef.</param>
    public GlProgram(string vertex, string fragment, string kind = "PLAIN")
    {
        static string Text(string name) => File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "shaders", name));
        string points = Text(vertex), pixels = Text(fragment);
        text = points + pixels;
        shader = Raylib.LoadShaderFromMemory(points, pixels.Replace("#version 330", "#version 330\n#define " + kind));
        if (shader.Id == 0 || shader.Id == Rlgl.GetShaderIdDefault()) throw new InvalidOperationException($"the shaders {vertex} and {fragment} do not compile");
    }

    public void Use() => Rlgl.EnableShader(shader.Id);

    /// <summary>Below 0: this kind of shader does without it. One that no text has was renamed there.</summary>
    int Place(string name)
    {
        if (places.TryGetValue(name, out int place)) return place;
        if (!Regex.IsMatch(text, $@"\b{name}\b")) throw new InvalidOperationException($"a shader has no {name}");
        return places[name] = Raylib.GetShaderLocation(shader, name);
    }

    void Set(string name, void* value, ShaderUniformDataType type, int count)
    {
        if (Place(name) is >= 0 and var place) Rlgl.SetUniform(place, value, (int)type, count);
    }

    public void Set(string name, ReadOnlySpan<Vector4> rows) { fixed (Vector4* p = rows) Set(name, p, ShaderUniformDataType.Vec4, rows.Length); }
    public void Set(string name, Vector4 v) => Set(name, &v, ShaderUniformDataType.Vec4, 1);
    public void Set(string name, Vector3 v) => Set(name, &v, ShaderUniformDataType.Vec3, 1);
    public void Set(string name, Vector2 v) => Set(name, &v, ShaderUniformDataType.Vec2, 1);
    public void Set(string name, float v) => Set(name, &v, ShaderUniformDataType.Float, 1);

    public void Texture(string name, int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Set(name, &slot, ShaderUniformDataType.Int, 1);
        Rlgl.ActiveTextureSlot(0);
    }
}

/// <summary>Points and triangles on the graphics card.</summary>
sealed unsafe class GlMesh : IDisposable
{
    readonly uint array, points, triangles;
    readonly int count;

    public GlMesh(BodyVertex[] vertices, ushort[] indices)
    {
        count = indices.Length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (BodyVertex* p = vertices) points = Rlgl.LoadVertexBuffer(p, vertices.Length * sizeof(BodyVertex), false);
        Gl.Attributes(sizeof(BodyVertex), 3, 3, -4, -4);
        fixed (ushort* p = indices) triangles = Rlgl.LoadVertexBufferElement(p, count * 2, false);
        Rlgl.DisableVertexArray();
    }

    /// <summary>A square from -1 to 1.</summary>
    public static GlMesh Square()
    {
        var v = new BodyVertex[4];
        for (int i = 0; i < 4; i++) v[i].P = new(i % 2 * 2 - 1, i / 2 * 2 - 1, 0);
        return new(v, [0, 1, 3, 0, 3, 2]);
    }

    public void Draw() => Draw(0, count);

    public void Draw(int first, int count)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(first, count, null);
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(points);
        Rlgl.UnloadVertexBuffer(triangles);
    }
}

/// <summary>Quads that change every frame: four points each, drawn in ranges. Indices are short, so many quads take several buffers.</summary>
sealed unsafe class GlQuads<T> where T : unmanaged
{
    readonly int most;
    readonly int[] parts;
    readonly List<(uint Array, uint Points)> buffers = [];

    /// <param name="most">Quads of one buffer, 16,384 at most.</param>
    /// <param name="parts">Numbers in each attribute: floats, or bytes when below zero.</param>
    public GlQuads(int most, params int[] parts)
    {
        (this.most, this.parts) = (most, parts);
        Add();
    }

    void Add()
    {
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint points = Rlgl.LoadVertexBuffer(null, most * 4 * sizeof(T), true);
        Gl.Attributes(sizeof(T), parts);
        var indices = new ushort[most * 6];
        for (int i = 0; i < most; i++)
            for (int k = 0; k < 6; k++) indices[i * 6 + k] = (ushort)(i * 4 + (k < 3 ? k : k == 3 ? 0 : k - 2));
        fixed (ushort* p = indices) Rlgl.LoadVertexBufferElement(p, indices.Length * 2, false);
        Rlgl.DisableVertexArray();
        buffers.Add((array, points));
    }

    public void Upload(ReadOnlySpan<T> vertices)
    {
        for (int i = 0; vertices.Length > 0; i++)
        {
            if (i == buffers.Count) Add();
            var part = vertices[..Math.Min(vertices.Length, most * 4)];
            fixed (T* p = part) Rlgl.UpdateVertexBuffer(buffers[i].Points, p, part.Length * sizeof(T), 0);
            vertices = vertices[part.Length..];
        }
    }

    public void Draw(int first, int count)
    {
        while (count > 0)
        {
            int from = first % most, part = Math.Min(count, most - from);
            Rlgl.EnableVertexArray(buffers[first / most].Array);
            Rlgl.DrawVertexArrayElements(from * 6, part * 6, null);
            Rlgl.DisableVertexArray();
            (first, count) = (first + part, count - part);
        }
    }
}

/// <summary>Small things about the graphics library that its binding lacks or makes long.</summary>
static unsafe class Gl
{
    // the library's own numbers, where its binding has no name for them
    const int Renderer = 0x1F01, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, ColorBits = 0x4000;
    const int Texture2D = 0xDE1, Rgba = 0x1908, Bgra = 0x80E1, Byte = 0x1401, Float = 0x1406;

    [DllImport("raylib", EntryPoint = "rlActiveDrawBuffers")] public static extern void DrawBuffers(int count);

    [DllImport("raylib", EntryPoint = "rlBindFramebuffer")] static extern void Bind(int way, uint target);
    [DllImport("raylib", EntryPoint = "rlBlitFramebuffer")] static extern void Copy(int x, int y, int width, int height, int toX, int toY, int toWidth, int toHeight, int what);

    // not every system's library hands these on: there a card does the work, and it needs neither
    static nint Find(string function) => NativeLibrary.TryGetExport(NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null), "glad_" + function, out nint place) ? *(nint*)place : 0;
    static readonly delegate* unmanaged<void> finish = (delegate* unmanaged<void>)Find("glFinish");
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> image = (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("glTexImage2D");

    static readonly delegate* unmanaged<int, nint> tell = (delegate* unmanaged<int, nint>)Find("glGetString");

    /// <summary>The graphics card's own name.</summary>
    public static string Card => tell != null && Marshal.PtrToStringUTF8(tell(Renderer)) is { } name ? name : "OpenGL";

    /// <summary>Waits until everything is drawn.</summary>
    public static void Finish() { if (finish != null) finish(); }

    /// <summary>Puts the colours of a target into another one; 0 is the window.</summary>
    public static void Copy(uint from, uint to, int width, int height)
    {
        Bind(ReadFramebuffer, from);
        Bind(DrawFramebuffer, to);
        Copy(0, 0, width, height, 0, 0, width, height, ColorBits);
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Adds the smaller copies of a texture, each half as large as the one before.</summary>
    public static void Shrink(uint texture, int width, int height)
    {
        int count;
        Rlgl.GenTextureMipmaps(texture, width, height, PixelFormat.UncompressedR8G8B8A8, &count);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
    }

    /// <summary>Shows one that has fewer pixels than the window.</summary>
    public static void Enlarge(uint colors, int width, int height, int windowWidth, int windowHeight)
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, windowWidth, windowHeight);
        Rlgl.DisableColorBlend();
        Raylib.DrawTexturePro(new() { Id = colors, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 },
            new(0, 0, width, -height), new(0, 0, windowWidth, windowHeight), default, 0, Raylib_cs.Color.White);
        Rlgl.DrawRenderBatchActive();
    }

    // only some systems' libraries have it: the others do this by themselves
    static readonly delegate* unmanaged<nint, int> trim = NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out nint place) ? (delegate* unmanaged<nint, int>)place : null;

    /// <summary>After large things were loaded: frames make no garbage, so nothing else would ever give their memory back. What drivers have freed between things that live on goes back too.</summary>
    public static void Tidy()
    {
        GC.Collect(2, GCCollectionMode.Aggressive, true, true);
        if (trim != null) trim(0);
    }

    public static void Attributes(int size, params int[] parts)
    {
        int offset = 0;
        for (uint i = 0; i < parts.Length; i++)
        {
            int n = parts[i];
            Rlgl.SetVertexAttribute(i, Math.Abs(n), n < 0 ? Byte : Float, n < 0, size, offset);
            Rlgl.EnableVertexAttribute(i);
            offset += n < 0 ? -n : n * 4;
        }
    }

    /// <summary>Flat things over what is there: colours are premultiplied.</summary>
    public static void Paint()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
    }

    public static void Solid()
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
    }

    public static uint Texture(int width, int height, ReadOnlySpan<byte> pixels)
    {
        const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;
        // (Its store is made as large as it will be, or each frame takes half as long again there.)
        uint id = Rlgl.LoadTexture(null, width, height, Format, 1);
        // Where the processor has to draw, it does so several times faster from and to pictures that keep blue first, as the screen does.
        if (image != null)
        {
            Rlgl.EnableTexture(id);
            image(Texture2D, 0, Rgba, width, height, 0, Bgra, Byte, null);
            Rlgl.DisableTexture();
        }
        if (pixels.Length > 0) fixed (byte* p = pixels) Rlgl.UpdateTexture(id, 0, 0, width, height, Format, p);
        Smooth(id);
        return id;
    }

    /// <summary>Soft when enlarged, and nothing comes round from the other side.</summary>
    public static void Smooth(uint texture)
    {
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
    }

    /// <summary>Something to draw into: its colours, and its depth as a texture when asked for.</summary>
    public static uint Target(int width, int height, PixelFormat format, out uint color, out uint depth, bool depthTexture = false)
    {
        uint id = Target(width, height, format, out color);
        Rlgl.EnableFramebuffer(id);
        depth = Rlgl.LoadTextureDepth(width, height, !depthTexture);
        Rlgl.FramebufferAttach(id, depth, FramebufferAttachType.Depth, depthTexture ? FramebufferAttachTextureType.Texture2D : FramebufferAttachTextureType.Renderbuffer, 0);
        Check(id);
        return id;
    }

    /// <summary>Without a depth.</summary>
    public static uint Target(int width, int height, PixelFormat format, out uint color)
    {
        uint id = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(id);
        color = format == PixelFormat.UncompressedR8G8B8A8 ? Texture(width, height, default) : Rlgl.LoadTexture(null, width, height, format, 1);
        Smooth(color);
        Rlgl.FramebufferAttach(id, color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Check(id);
        return id;
    }

    static void Check(uint target)
    {
        if (!Rlgl.FramebufferComplete(target)) throw new InvalidOperationException("the graphics card cannot draw into a picture of this kind");
        Rlgl.DisableFramebuffer();
    }
}
