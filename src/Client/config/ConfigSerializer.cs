/// <summary>Reads and writes the files of tables and of the text pool.</summary>
public sealed class ConfigSerializer : Common.Singleton<ConfigSerializer>
{
    public object? DeserializeObject(byte[]? data) => Later<object?>(null);
}
