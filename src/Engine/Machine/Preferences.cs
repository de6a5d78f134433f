namespace Engine;

public static class Preferences
{
    public static bool Has(string key) => throw null!;
    public static T Get<T>(string key, T missing) => throw null!;
    public static void Set<T>(string key, T value) => throw null!;
    public static void Delete(string key) => throw null!;
}
