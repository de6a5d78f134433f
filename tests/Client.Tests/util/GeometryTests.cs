using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Assets.Scripts.Utility;
using Utility;

/// <summary>Turns, curves, circles, and what touches what.</summary>
public sealed class GeometryTests : IDisposable
{
    readonly Errors errors = new();
    public void Dispose() => errors.Dispose();

    static string Round(params IEnumerable<Vector3> places) => string.Join(' ', places.Select(v => $"{v.X:0.##},{v.Y:0.##},{v.Z:0.##}".Replace("-0,", "0,").Replace(",-0", ",0")));

    [Fact]
    public void Turns()
    {
        var (up, right, forward) = (Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ);
        Assert.Equal("0,0,-1 0,0,1", Round(OrvexExpand.GetRotateVector(right, up, 90), OrvexExpand.RotateVectorByAxe(90, up, right)));
        Assert.Equal("1,0,0 0,1,0 0,0,0", Round(OrvexExpand.GetAplombVector(up), OrvexExpand.GetAplombVector(forward), OrvexExpand.GetAplombVector(default)));
        Assert.Equal("0,0,1 0.38,0,0.92 0.71,0,0.71 0.92,0,0.38 1,0,0", Round(OrvexExpand.GetSectorPoint(default, forward, right, 20)));
        Assert.Equal("0,0,1 1,0,0", Round(OrvexExpand.GetSectorPoint(default, forward, right, 50)));
        Assert.Equal("1,0,0 2,0,0", Round(OrvexExpand.GetEndPointInDistance(default, right * 3, 2), OrvexExpand.GetEndPointInDistance(right * 2, right * 3, 2)));
        Assert.Equal((5, 4), (OrvexExpand.GetDisFromPointToLineXZ(new(3, 9, -4), default, forward), MathF.Round(OrvexExpand.GetDisFromPointToLineXZ(new(4, 0, 7), default, forward), 3)));
        Assert.Equal("1,0,2", Round(OrvexExpand.GetCrossLinePoint(new(1, 0, 0), new(1, 0, 9), new(0, 0, 2), new(5, 0, 2))));
        Assert.Equal((1, 2.54f), (OrvexExpand.Convert(96, OrvexExpand.DistanceUnit.Pixels, OrvexExpand.DistanceUnit.Inches), OrvexExpand.Convert(1, OrvexExpand.DistanceUnit.Inches, OrvexExpand.DistanceUnit.Centimeters)));
        Assert.All(OrvexExpand.GetRandomDirectionPoint(forward, 60, 2, 8), way => Assert.True(MathF.Abs(way.Length() - 2) < .001f && way.Z > 1.7f));
        var disc = new List<Vector3>();
        OrvexMathExpand.GetRandomPointInCycleArea(disc, right, forward, 2, 50);
        Assert.All(disc, place => Assert.True(MathF.Abs(place.Z) < .001f && Vector3.Distance(place, right) <= 2.001f));
    }

    [Fact]
    public void Curves()
    {
        var (a, b, c) = (new Vector3(0, 0, 0), new Vector3(4, 0, 0), new Vector3(4, 0, 4));
        Assert.Equal("0,0,0 2,0,0 4,0,0", Round(OrvexMathExpand.PointOnPath([a, b], 0), OrvexMathExpand.PointOnPath([a, b], .5f), OrvexMathExpand.PointOnPath([a, b], 1)));
        Assert.Equal(Round(c, a, b, c, a, b), Round(OrvexMathExpand.PathControlPointGenerator([a, b, c, a])));
        Assert.Equal((4, 1, -1), (MathF.Round(OrvexMathExpand.PathLength([a, b]), 3), OrvexMathExpand.SimpleSin(.5f), OrvexMathExpand.SimpleSin(-.5f)));
    }

    [Fact]
    public void WhatTouchesWhatOnTheGround()
    {
        var square = new Vector3[] { new(0, 0, 0), new(1, 0, 0), new(1, 0, 1), new(0, 0, 1) };
        bool In(float x, float z, float r) => r == 0 ? OrvexMathExpand.IsInRect(new(x, 9, z), square[0], square[1], square[2], square[3])
            : OrvexMathExpand.CycleInRect(new(x, 0, z), r, square[0], square[1], square[2], square[3]);
        Assert.Equal([true, true, false, true, false, true], [In(.5f, .5f, 0), In(1, .5f, 0), In(1.5f, .5f, 0), In(1.5f, .5f, .6f), In(1.5f, 1.5f, .6f), In(1.4f, 1.4f, .6f)]);

        // a sector of 60 degrees to the front: by the middle, by the tangents, by the sides
        (float X, float Z, float Angle, string Touches)[] cases = [(0, 5, 60, "yes yes yes"), (5, 0, 60, "no no no"), (5, 0, 360, "yes yes yes"), (2, 2.6f, 60, "no yes yes"), (0, 6, 60, "no no no"), (0, -3, 60, "no no no")];
        foreach (var (x, z, angle, touches) in cases)
            Assert.Equal(touches, string.Join(' ', new[]
            {
                OrvexMathExpand.CycleInSectorAreaXZSimple(new(x, 0, z), 1, default, Vector3.UnitZ, 4.5f, angle), OrvexMathExpand.CycleInSectorAreaXZ(new(x, 0, z), 1, default, Vector3.UnitZ, 4.5f, angle),
                TransformTool.CycleInSector(new(x, 0, z), 1, default, Vector3.UnitZ, 4.5f, angle),
            }.Select(yes => yes ? "yes" : "no")));
        Assert.True(OrvexMathExpand.CheckPosInRect(new(0, 0, 1), default, Quaternion.Identity, 2, 0, 0) && !OrvexMathExpand.CheckPosInRect(new(0, 0, 1), default, Quaternion.Identity, 2, 2, 0));
        Assert.True(TransformTool.TwoCycleIsCross(0, 0, 1, 2, 0, 1) && !TransformTool.PosCompare(default, new(.2f, 0, 0)) && TransformTool.PosCompare(default, new(.05f, 0, 0)));
    }

    [Fact]
    public void Circles()
    {
        var at = (float x, float y, float r) => new Circle2d(new(x, y), r);
        Circle2d Both(Circle2d a, Circle2d b)
        {
            a.Include(b);
            return a;
        }
        Assert.Equal((true, false), (at(0, 0, 2).Contains(new(2, 0)), at(0, 0, 2).Contains(new(1.5f, 1.5f))));
        Assert.Equal(at(1.5f, 0, 2.5f), Both(at(0, 0, 1), at(3, 0, 1)));
        Assert.Equal(at(0, 0, 5), Both(at(0, 0, 5), at(1, 0, 1)));
        Assert.Equal(at(0, 0, 5), Both(at(1, 0, 1), at(0, 0, 5)));
        var upright = new Circle3d(Vector3.One, Vector3.UnitX, 2);
        Assert.All([0f, 1, 4], t => Assert.Equal((1f, 2f), (upright.Eval(t).X, MathF.Round(Vector3.Distance(upright.Eval(t), Vector3.One), 4))));
        Assert.Equal((0f, 0.5f, 3f), (Mathfex.InvSqrt(0), Mathfex.InvSqrt(4), MathHelper.Lerp(1, 2, 2)));
    }
}
