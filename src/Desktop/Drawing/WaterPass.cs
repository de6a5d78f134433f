using System;
using System.Numerics;
using Engine;
using Raylib_cs;

/// <summary>The moving surface of a room's ponds, over their painted basins.</summary>
sealed class WaterPass
{
    readonly GlProgram program = new("water.vs", "water.fs");
    readonly GlMesh square = GlMesh.Square();
    readonly View view = new();
    Room? room;
    uint shore;
    Vector4 rect;

    public bool Moves => shore != 0;

    /// <summary>How far each point of the ponds lies from their shore, eight points a cell.</summary>
    void Measure(Room room)
    {
        this.room = room;
        if (shore != 0) Rlgl.UnloadTexture(shore);
        shore = 0;
        int x0 = room.Wide, x1 = -1, y0 = room.Long, y1 = -1;
        for (int y = 0; y < room.Long; y++)
            for (int x = 0; x < room.Wide; x++)
                if (room.Pond[x, y]) (x0, x1, y0, y1) = (Math.Min(x0, x), Math.Max(x1, x), Math.Min(y0, y), Math.Max(y1, y));
        if (x1 < 0) return;
        const int Fine = 8;
        int width = (x1 - x0 + 1) * Fine, height = (y1 - y0 + 1) * Fine;
        var pixels = new byte[width * height * 4];
        bool Water(int x, int y) => x >= 0 && y >= 0 && x < room.Wide && y < room.Long && room.Pond[x, y];
        for (int j = 0; j < height; j++)
            for (int i = 0; i < width; i++)
            {
                float px = x0 + (i + .5f) / Fine, py = y0 + (j + .5f) / Fine, near = 1;
                int cx = (int)px, cy = (int)py;
                if (!Water(cx, cy)) continue;
                for (int dy = -1; dy <= 1; dy++)
                    for (int dx = -1; dx <= 1; dx++)
                    {
                        if (Water(cx + dx, cy + dy)) continue;
                        var away = new Vector2(px - Math.Clamp(px, cx + dx, cx + dx + 1), (py - Math.Clamp(py, cy + dy, cy + dy + 1)) * Room.CellZ);
                        near = MathF.Min(near, away.Length());
                    }
                pixels[(j * width + i) * 4] = (byte)(near * 255);
                pixels[(j * width + i) * 4 + 1] = 255;
            }
        shore = Gl.Texture(width, height, pixels);
        rect = new((x0 + x1 + 1 - room.Wide) / 2f, (y0 + y1 + 1 - room.Long) / 2f * Room.CellZ, (x1 - x0 + 1) / 2f, (y1 - y0 + 1) / 2f * Room.CellZ);
    }

    public void Draw(Picture picture, RoomPicture shown, Area area, SignPass signs)
    {
        if (room != shown.Room) Measure(shown.Room);
        if (shore == 0) return;
        view.Target = picture.Eye - picture.Ground!.Middle;
        (view.High, view.Wide) = (picture.Size, picture.Size * Screen.Width / Screen.Height);
        Gl.Paint();
        program.Use();
        program.Set("cam", view.Rows());
        program.Set("rect", rect);
        program.Set("time", Time.Now % 1000);
        program.Set("light", shown.Theme["ripple"]);
        program.Set("deep", shown.Theme["water"]);
        program.Texture("shore", 0, shore);
        shown.Depth(program, 1, area);
        signs.Mask(program, 2);
        square.Draw();
    }
}
