/// <summary>A cell of a room.</summary>
public readonly record struct Vector2Int(int x, int y);
