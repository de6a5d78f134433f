using System.Collections.Generic;

namespace Engine;

public sealed class WebRequest
{
    public static WebRequest Get(string address, float timeout = 10) => throw null!;
    public static WebRequest Post(string address, IEnumerable<KeyValuePair<string, string>> form, float timeout = 10) => throw null!;
    public bool IsDone { get => throw null!; }
    public string? Error { get => throw null!; }
    public float Progress { get => throw null!; }
    public byte[] Bytes { get => throw null!; }
    public string Text { get => throw null!; }
}
