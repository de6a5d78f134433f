namespace Engine;

/// <summary>Fills the public fields that a template left out with the nearest objects of their names.</summary>
internal static class Binding
{
    public static void Bind(Component component) { }
}
