namespace Engine;

/// <summary>A way of drawing that the window program knows by its name.</summary>
public sealed class Material : EngineObject;
