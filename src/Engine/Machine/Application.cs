namespace Engine;

public static class Application
{
    public static string ContentFolder { get => throw null!; }
    public static string DataFolder { get => throw null!; }
    public static string Version { get => throw null!; }
    public static Reachability Network { get => throw null!; }
    public static void OpenUrl(string address) => throw null!;
    public static void Quit() => throw null!;
}

public enum Reachability {None, Mobile, Local}

public static class Device
{
    public static string Id { get => throw null!; }
    public static string Name { get => throw null!; }
    public static string Model { get => throw null!; }
    public static string System { get => throw null!; }
    public static string Graphics { get => throw null!; }
    public static int Processors { get => throw null!; }
    public static int Frequency { get => throw null!; }
    public static int Memory { get => throw null!; }
    public static int Density { get => throw null!; }
}
