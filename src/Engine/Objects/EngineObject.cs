using System.Diagnostics.CodeAnalysis;

namespace Engine;

public abstract class EngineObject
{
    public string Name { get; set; }
    public int Id { get => throw null!; }
    public void Destroy() => throw null!;
    public void DestroyNow() => throw null!;
    public static bool operator ==(EngineObject? a, EngineObject? b) => throw null!;
    public static bool operator !=(EngineObject? a, EngineObject? b) => throw null!;
    public static implicit operator bool([NotNullWhen(true)] EngineObject? o) => throw null!;
}
