using System.Collections.Generic;
using System.Linq;

namespace Utility
{
    /// <summary>Shapes made of lines, to see in the world what the code reckons with.</summary>
    public static class OrvexGizmosExpand
    {
        const int Points = 30;

        /// <summary>A ring across a direction; answers its points.</summary>
        public static Vector3[] Draw2DShpereLine(Vector3 position, Vector3 upDirection, float r)
        {
            var first = OrvexExpand.GetAplombVector(upDirection) * r;
            Vector3[] ring = [.. Enumerable.Range(0, Points).Select(i => position + OrvexExpand.RotateVectorByAxe(360 / Points * i, upDirection, first))];
            for (int i = 0; i < Points; i++) Debug.DrawLine(ring[i], ring[(i + 1) % Points]);
            return ring;
        }

        public static void DrawColumnLine(Vector3 bottomPosition, Vector3 upDirection, float height, float r)
        {
            var up = OrvexExpand.Unit(upDirection) * height;
            foreach (var point in Draw2DShpereLine(bottomPosition, upDirection, r)) Debug.DrawRay(point, up);
            Draw2DShpereLine(bottomPosition + up, upDirection, r);
        }

        /// <summary>Four rings that look forward, at the corners of an upright rectangle, and the edges between them.</summary>
        public static void DrawCapsuleLine(Vector3 position, Vector3 up, Vector3 forward, float height, float width, float r)
        {
            var (u, f) = (OrvexExpand.Unit(up), OrvexExpand.Unit(forward));
            Vector3 a = position + f * width / 2 + u * (height / 2 - r), b = a - u * (height - 2 * r), across = f * width, side = OrvexExpand.Unit(Vector3.Cross(f, u)) * r;
            foreach (var corner in (Vector3[])[a, b, a - across, b - across]) Draw2DShpereLine(corner, f, r);
            foreach (var corner in (Vector3[])[a, b]) Debug.DrawRay(corner, -across);
            foreach (var corner in (Vector3[])[a + side, a - side, a - across + side, a - across - side]) Debug.DrawRay(corner, b - a);
        }
    }
}

namespace Effects
{
    /// <summary>The lines of Debug.DrawLine.</summary>
    sealed class DebugLines : Effect
    {
        static DebugLines? shown;
        readonly List<(Vector3 From, Vector3 To, Color Color, float Until, bool Hides)> lines = new();

        public static void Add(Vector3 from, Vector3 to, Color color, float duration, bool hides)
        {
            if (!shown) shown = new GameObject(nameof(DebugLines)).AddComponent<DebugLines>();
            shown!.lines.Add((from, to, color == default ? Color.White : color, Time.Real + duration, hides));
        }

        protected override void Awake() => SortingLayer = SortingLayers[^1];
        protected override void Update() => lines.RemoveAll(line => line.Until < Time.Real);

        protected override void Draw(Brush floor, Brush air)
        {
            foreach (var line in lines) (line.Hides ? floor : air).Line(Part.Bolt, line.From, line.To, .05f, line.Color);
        }
    }
}
