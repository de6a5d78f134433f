using System;
using System.Linq;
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

    /// <summary>How many blocks of 8 bytes follow the data under the cipher.</summary>
    public static int PadBlocks { get; set; }

    /// <summary>Each byte that follows is its own place.</summary>
    public static byte[] EncryptByte(byte[] data) => [.. data, .. Enumerable.Range(data.Length, 8 * PadBlocks).Select(place => (byte)place)];
    public static byte[] DecryptByte(byte[] data) => data[..^(8 * PadBlocks)];

    public static byte[] AESEncrypt(byte[]? EncryptData, string EncryptKey, string IvKey)
    {
        if (EncryptData is not { Length: > 0 }) throw new ArgumentException("data is null");
        return Encrypt(EncryptByte(EncryptData), Keyed(EncryptKey), Keyed(IvKey));
    }

    public static byte[] AESDecrypt(byte[]? EncryptData, string DecryptKey, string IvKey)
    {
        if (EncryptData is not { Length: > 0 }) throw new ArgumentException("data is null");
        return DecryptByte(Decrypt(EncryptData, Keyed(DecryptKey), IvKey));
    }

    public static string AESEncrypt(string? EncryptString, string EncryptKey, string IvKey)
    {
        if (string.IsNullOrEmpty(EncryptString)) throw new ArgumentException("dt file is null");
        return System.Convert.ToBase64String(Encrypt(Encoding.UTF8.GetBytes(EncryptString), Keyed(EncryptKey), Keyed(IvKey)));
    }

    public static string AESDecrypt(string? DecryptString, string DecryptKey, string IvKey)
    {
        if (string.IsNullOrEmpty(DecryptString)) throw new ArgumentException("dt file is null");
        Keyed(DecryptKey);
        return Encoding.UTF8.GetString(Decrypt(System.Convert.FromBase64String(DecryptString), DecryptKey, IvKey));
    }

    static string Keyed(string? key) => string.IsNullOrEmpty(key) ? throw new ArgumentException("dt key is null") : key;

    static byte[] Encrypt(byte[] data, string key, string start)
    {
        using var aes = Cipher(key);
        return aes.EncryptCbc(data, Digest(start));
    }

    static byte[] Decrypt(byte[] data, string key, string start)
    {
        using var aes = Cipher(key);
        return aes.DecryptCbc(data, Digest(start));
    }

    static byte[] Digest(string? text) => MD5.HashData(Encoding.UTF8.GetBytes(text ?? ""));

    static Aes Cipher(string key)
    {
        var aes = Aes.Create();
        aes.Key = Digest(key);
        return aes;
    }
}
