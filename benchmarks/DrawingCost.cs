using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

/// <summary>
/// A crowded battle, drawn by the game and then by a bare loop: the same meshes without animation, a picture for the room, a call for every
/// sprite and letter. It tells the main thread's time from the frame's start to its last draw call; the game may need 1.3 times as much.
/// </summary>
static unsafe class DrawingCost
{
    const int Rounds = 7, Frames = 120;

    [DllImport("libc", EntryPoint = "clock_gettime")] static extern int Clock(int id, long* time);
    internal static double Spent
    {
        get
        {
            long* time = stackalloc long[2];
            Clock(3, time);     // this thread's own: what else the machine does makes no difference
            return time[0] * 1e3 + time[1] / 1e6;
        }
    }

    public static void Run()
    {
        var window = new Window(Engine.Screen.Width, Engine.Screen.Height, "drawing cost");
        Host.Start(typeof(GameLogic).Assembly, Project.Content, Directory.CreateTempSubdirectory("drawing").FullName, window);
        Renderer.SortingLayers = ["Default", "Player", "Hit", "BulletEffect"];
        foreach (var canvas in GameObject.FindComponents<Canvas>()) canvas.GameObject.Active = false;
        var camera = GameObject.FindComponents<Engine.Camera>().First(c => c.Layers != 0);
        (camera.Size, camera.Transform.Position) = (11, default);
        Resources.Load<GameObject>("Samples/Crowd")!.Instantiate();
        Display();

        double end = 0;
        window.OnPart = _ => end = Spent;
        double Game()
        {
            window.Poll();
            double start = Spent;
            Host.Step();
            window.Draw(Picture.Make());
            return end - start;
        }
        for (int i = 0; i < 300 || !window.FinishRoom(); i++) Game();
        var bare = new Bare(Picture.Make());

        List<double> game = [], loop = [];
        for (int round = 0; round < Rounds; round++)
        {
            for (int i = 0; i < Frames; i++) game.Add(Game());
            for (int i = 0; i < Frames; i++) loop.Add(bare.Frame());
        }
        game.Sort();
        loop.Sort();
        double ours = game[game.Count / 2], theirs = loop[loop.Count / 2];
        Console.WriteLine($"game {ours:F2} ms, bare loop {theirs:F2} ms: {ours / theirs:F2} times ({bare})");
        window.Close();
    }

    /// <summary>As many bars and words as a battle shows.</summary>
    static void Display()
    {
        var canvas = new GameObject("Display").AddComponent<Canvas>();
        for (int i = 0; i < 30; i++)
        {
            var bar = new GameObject("bar", canvas.Transform).AddComponent<Engine.Image>();
            (bar.RectTransform.AnchoredPosition, bar.RectTransform.SizeDelta) = (new(i % 6 * 110 - 275, i / 6 * 200 - 400), new(80, 12));
            var text = new GameObject("text", canvas.Transform).AddComponent<Engine.Text>();
            (text.Value, text.Size, text.RectTransform.AnchoredPosition, text.RectTransform.SizeDelta) = ("12,345", 28, new(i % 6 * 110 - 275, i / 6 * 200 - 370), new(110, 40));
        }
    }

    /// <summary>What anybody would write first with the window library.</summary>
    sealed class Bare
    {
        readonly Vertex[] quads;
        readonly (Mesh Mesh, Matrix4x4 Place)[] bodies;
        readonly Raylib_cs.Material material = Raylib.LoadMaterialDefault();
        readonly Texture2D page, room;
        readonly Camera3D camera = new(new(0, 20, 20), default, Vector3.UnitY, 22, CameraProjection.Orthographic);

        public Bare(Picture picture)
        {
            quads = picture.Vertices.ToArray();
            static Texture2D Plain(int width, int height)
            {
                var image = Raylib.GenImageColor(width, height, Raylib_cs.Color.Gray);
                var texture = Raylib.LoadTextureFromImage(image);
                Raylib.UnloadImage(image);
                return texture;
            }
            (page, room) = (Plain(1024, 1024), Plain(Engine.Screen.Width, Engine.Screen.Height));
            var meshes = new Dictionary<Body, Mesh>();
            bodies = new (Mesh, Matrix4x4)[picture.Parts.Length];
            foreach (var f in picture.Figures)
                for (int i = f.Part; i < f.Part + f.Parts; i++)
                {
                    var body = picture.Parts[i].Body;
                    if (!meshes.TryGetValue(body, out var mesh)) meshes[body] = mesh = Load(BodyShapes.Read(body.Shapes));
                    bodies[i] = (mesh, Matrix4x4.Transpose(Matrix4x4.CreateScale(1.25f) * Matrix4x4.CreateTranslation(f.Place)));
                }
        }

        static Mesh Load(BodyShapes shapes)
        {
            var vertices = shapes.Painted("");
            var mesh = new Mesh(vertices.Length, shapes.Indices.Length / 3);
            mesh.AllocVertices();
            mesh.AllocNormals();
            mesh.AllocColors();
            mesh.AllocIndices();
            for (int i = 0; i < vertices.Length; i++)
            {
                mesh.VerticesAs<Vector3>()[i] = vertices[i].P;
                mesh.NormalsAs<Vector3>()[i] = vertices[i].N;
                mesh.ColorsAs<Raylib_cs.Color>()[i] = new(vertices[i].R, vertices[i].G, vertices[i].B, (byte)255);
            }
            shapes.Indices.CopyTo(mesh.IndicesAs<ushort>());
            Raylib.UploadMesh(ref mesh, false);
            return mesh;
        }

        public double Frame()
        {
            Raylib.PollInputEvents();
            double start = Spent;
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Raylib_cs.Color.Black);
            Raylib.DrawTexture(room, 0, 0, Raylib_cs.Color.White);
            Raylib.BeginMode3D(camera);
            foreach (var (mesh, place) in bodies) Raylib.DrawMesh(mesh, material, place);
            Raylib.EndMode3D();
            for (int i = 0; i < quads.Length; i += 4)
            {
                ref readonly var a = ref quads[i];
                ref readonly var c = ref quads[i + 2];
                Vector2 size = Vector2.Abs(c.Position - a.Position), from = a.Texture * 1024, part = (c.Texture - a.Texture) * 1024;
                Raylib.DrawTexturePro(page, new(from, part), new(a.Position.X, Engine.Screen.Height - a.Position.Y, size), default, 0,
                    new((byte)a.Color, (byte)(a.Color >> 8), (byte)(a.Color >> 16), (byte)(a.Color >> 24)));
            }
            Rlgl.DrawRenderBatchActive();
            double end = Spent;
            Raylib.EndDrawing();
            return end - start;
        }

        public override string ToString() => $"{bodies.Length} meshes, {quads.Length / 4} sprites and letters";
    }
}
