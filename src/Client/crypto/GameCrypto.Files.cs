using System;
using System.IO;
using System.Text;
using ClientLogic.Common.ConfigBase;

namespace Utility;

// Whole files under the same cipher. They succeed or throw.
public static partial class GameCrypto
{
    public static bool AESEncryptFile(string EncryptFile, string destFile, string EncryptKey, string IvKey)
    {
        File.WriteAllBytes(destFile, Encrypt(Source(EncryptFile, EncryptKey), EncryptKey, IvKey));
        return true;
    }

    public static bool AESDecryptFile(string DecryptFile, string destFile, string DecryptKey, string IvKey)
    {
        File.WriteAllBytes(destFile, Decrypt(Source(DecryptFile, DecryptKey), DecryptKey, IvKey));
        return true;
    }

    public static bool AESEncryptStringToFile(string EncryptData, string destFile, string EncryptKey, string IvKey)
    {
        if (string.IsNullOrEmpty(EncryptData)) throw new ArgumentException("dt file is null");
        File.WriteAllBytes(destFile, Encrypt(Encoding.UTF8.GetBytes(EncryptData), Keyed(EncryptKey), IvKey));
        return true;
    }

    public static string AESDecryptFileToString(string DecryptFile, string DecryptKey, string IvKey) =>
        Encoding.UTF8.GetString(Decrypt(Source(DecryptFile, DecryptKey), DecryptKey, IvKey));

    static byte[] Source(string path, string key)
    {
        if (!File.Exists(path)) throw new FileNotFoundException("Path is no exists！", path);
        Keyed(key);
        return File.ReadAllBytes(path);
    }

    /// <summary>Stores a table or a map of texts.</summary>
    public static void AESEncryptObjectToFile(string EncryptFile, object? targetObject, string EncryptKey, string IvKey)
    {
        if (targetObject is not (ConfigTable or System.Collections.Generic.Dictionary<int, string>)) throw new ArgumentException("targetObject is error!");
        string text = System.Convert.ToBase64String(ConfigSerializer.Serialize(targetObject));
        File.WriteAllBytes(EncryptFile, Encrypt(Encoding.UTF8.GetBytes(text), EncryptKey, IvKey));
    }

    /// <summary>Reads them back as data: nothing else can come out of a file, whatever it names.</summary>
    public static object AESDecryptFileToObject(string DecryptFile, string DecryptKey, string IvKey)
    {
        if (!File.Exists(DecryptFile)) throw new FileNotFoundException(DecryptFile + " is no exists!");
        string text = Encoding.UTF8.GetString(Decrypt(File.ReadAllBytes(DecryptFile), DecryptKey, IvKey));
        return ObjectReader.Read(System.Convert.FromBase64String(text.TrimStart('\uFEFF')));
    }
}
