/// <summary>What chance has in store for a run. The server draws its seed when the player presses play, so it knows which gold a run could find.</summary>
public static class RunLuck
{
    const int WheelOdds = 3, Doors = 2;

    /// <summary>The run's that is on.</summary>
    public static int Seed;

    /// <summary>Whether a wheel of gold stands beside the first gate.</summary>
    public static bool HasWheel(int seed) => Draw(seed, 0) % WheelOdds == 0;

    /// <summary>The door that leads to this room as a gold room, -1 for none.</summary>
    /// <param name="chance">Of each door, in percent.</param>
    public static int GoldDoor(int seed, int room, int chance) => Draw(seed, room) is var draw && draw % 100 < chance * Doors ? (int)(draw / 100 % Doors) : -1;

    /// <summary>How much of a level the wheel in this room holds, in hundredths: once more than the other two times.</summary>
    public static int[] Shares(int seed, int room) => [40 + Share(seed, room, 1), 10 + Share(seed, room, 2), 10 + Share(seed, room, 3)];
    static int Share(int seed, int room, int sector) => (int)(Draw(seed, room + 1000 * sector) % 21);

    static uint Draw(int seed, int what)
    {
        uint x = unchecked((uint)seed * 2654435769u ^ (uint)(what + 1) * 2246822519u);
        x = unchecked((x ^ x >> 15) * 2246822519u);
        x = unchecked((x ^ x >> 13) * 3266489917u);
        return x ^ x >> 16;
    }
}
