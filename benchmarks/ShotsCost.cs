using System;
using System.Linq;

/// <summary>4,000 shots and 60 monsters, drawn: the main thread's time for a frame must stay below a 60th of a second.</summary>
static class ShotsCost
{
    const int Shots = 4000, Frames = 300;
    const double Aim = 16.6;

    public static int Run()
    {
        var window = new Window(Screen.Width, Screen.Height, "shots");
        var battle = new BattleBenchmark { Bullets = Shots, Window = window };
        battle.Fill();
        var camera = GameObject.FindComponents<Camera>().First(c => c.Layers != 0);
        (camera.Size, camera.Transform.Position) = (11, default);
        var parts = new double[4][];
        for (int i = 0; i < parts.Length; i++) parts[i] = new double[Frames];
        for (int i = -60; i < Frames; i++)
        {
            window.Poll();
            double start = DrawingCost.Spent;
            battle.Frame();
            double stepped = DrawingCost.Spent;
            var picture = Picture.Make();
            double made = DrawingCost.Spent;
            window.Draw(picture);
            double drawn = DrawingCost.Spent;
            if (i >= 0) (parts[0][i], parts[1][i], parts[2][i], parts[3][i]) = (stepped - start, made - stepped, drawn - made, drawn - start);
        }
        window.Close();
        double Middle(int part) => parts[part].Order().ElementAt(Frames / 2);
        Console.WriteLine($"{Shots} shots: {Middle(3):F1} ms a frame, {Aim} at most; game {Middle(0):F1}, picture {Middle(1):F1}, drawing {Middle(2):F1}");
        return Middle(3) <= Aim ? 0 : 1;
    }
}
