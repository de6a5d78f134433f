namespace Engine;

public static class Scene
{
    public static Wait Load(string name) => throw null!;
}
