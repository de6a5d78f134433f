namespace Engine;

public static class Resources
{
    public static T? Load<T>(string path) where T : EngineObject => throw null!;
    public static T? Read<T>(string name, byte[] file) where T : EngineObject => throw null!;
}
