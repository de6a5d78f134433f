using System;
using System.Security.Cryptography;
using System.Text;
using ClientNet.Common;

namespace Utility;

/// <summary>The cipher of content files: the digests of two texts are its key and its start.</summary>
public static partial class GameCrypto
{
    public static uint CRC(string? sz_string) => EncryptAPI.CRC(sz_string);

    /// <summary>32 uppercase digits. There must be a text.</summary>
    public static string MD5Encrypt(string? EncryptString) =>
        string.IsNullOrEmpty(EncryptString) ? throw new ArgumentException("dt file is null") : EncryptAPI.MD5Encrypt(EncryptString);

    public static byte[] AESEncrypt(byte[]? EncryptData, string EncryptKey, string IvKey)
    {
        if (EncryptData is not { Length: > 0 }) throw new ArgumentException("data is null");
        Keyed(IvKey);
        return Encrypt(EncryptData, EncryptKey, IvKey);
    }

    public static byte[] AESDecrypt(byte[]? EncryptData, string DecryptKey, string IvKey)
    {
        if (EncryptData is not { Length: > 0 }) throw new ArgumentException("data is null");
        using var aes = Cipher(DecryptKey, IvKey, out var iv);
        return aes.DecryptCbc(EncryptData, iv);
    }

    public static string AESEncrypt(string? EncryptString, string EncryptKey, string IvKey)
    {
        if (string.IsNullOrEmpty(EncryptString)) throw new ArgumentException("dt file is null");
        return System.Convert.ToBase64String(AESEncrypt(Encoding.UTF8.GetBytes(EncryptString), EncryptKey, IvKey));
    }

    public static string AESDecrypt(string? DecryptString, string DecryptKey, string IvKey)
    {
        if (string.IsNullOrEmpty(DecryptString)) throw new ArgumentException("dt file is null");
        Keyed(DecryptKey);
        return Encoding.UTF8.GetString(AESDecrypt(System.Convert.FromBase64String(DecryptString), DecryptKey, IvKey));
    }

    static byte[] Encrypt(byte[] data, string key, string start)
    {
        using var aes = Cipher(key, start, out var iv);
        return aes.EncryptCbc(data, iv);
    }

    static string Keyed(string? key) => string.IsNullOrEmpty(key) ? throw new ArgumentException("dt key is null") : key;

    static Aes Cipher(string key, string? start, out byte[] iv)
    {
        var aes = Aes.Create();
        aes.Key = MD5.HashData(Encoding.UTF8.GetBytes(Keyed(key)));
        iv = MD5.HashData(Encoding.UTF8.GetBytes(start ?? ""));
        return aes;
    }
}
