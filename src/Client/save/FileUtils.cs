/// <summary>The files of the local save.</summary>
public static partial class FileUtils
{
    /// <summary>Asks for the local save to be written.</summary>
    public static void WriteXml(string name, object data) => Later();
}
