using System;
using System.Security.Cryptography;
using System.Text;
using Utility;

namespace ClientNet.Common;

// Single blocks, and the content ciphers under this class's name.
public static partial class EncryptAPI
{
    /// <summary>The key of DECOther, a setting of 16 characters; without one it reads nothing.</summary>
    public static string OtherKey { get; set; } = "";

    /// <summary>Fills the output with what it can take of the encrypted block and answers the block's size.</summary>
    public static int AESEncrypt_ECB16(byte[] toEncrypt, byte[] key, byte[] output)
    {
        using var aes = BlockCipher(key);
        aes.EncryptEcb(Block(toEncrypt), PaddingMode.None).AsSpan(0, Math.Min(16, output.Length)).CopyTo(output);
        return 16;
    }

    /// <summary>Answers the size asked for, of which no more than a block is filled.</summary>
    public static int AESDecrypt_ECB16(byte[] toDecrypt, byte[] key, byte[] output, int output_size)
    {
        using var aes = BlockCipher(key);
        aes.DecryptEcb(Block(toDecrypt), PaddingMode.None).AsSpan(0, Math.Min(16, output_size)).CopyTo(output);
        return output_size;
    }

    /// <summary>0 when it fails.</summary>
    public static int DECOther(byte[] msg, int msg_size, byte[] output, int output_size)
    {
        if (OtherKey == "") return 0;
        try { return AESDecrypt_ECB16(msg, Encoding.UTF8.GetBytes(OtherKey), output, output_size); }
        catch (Exception e) when (e is ArgumentException or CryptographicException or NullReferenceException) { return 0; }
    }

    public static string AESEncrypt(string? EncryptString, string EncryptKey, string IvKey) => GameCrypto.AESEncrypt(EncryptString, EncryptKey, IvKey);
    public static string AESDecrypt(string? DecryptString, string DecryptKey, string IvKey) => GameCrypto.AESDecrypt(DecryptString, DecryptKey, IvKey);
    public static bool AESEncryptFile(string EncryptFile, string destFile, string EncryptKey, string IvKey) =>
        GameCrypto.AESEncryptFile(EncryptFile, destFile, EncryptKey, IvKey);
    public static bool AESDecryptFile(string DecryptFile, string destFile, string DecryptKey, string IvKey) =>
        GameCrypto.AESDecryptFile(DecryptFile, destFile, DecryptKey, IvKey);
    public static bool AESEncryptStringToFile(string EncryptData, string destFile, string EncryptKey, string IvKey) =>
        GameCrypto.AESEncryptStringToFile(EncryptData, destFile, EncryptKey, IvKey);
    public static string AESDecryptFileToString(string DecryptFile, string DecryptKey, string IvKey) =>
        GameCrypto.AESDecryptFileToString(DecryptFile, DecryptKey, IvKey);
    public static void AESEncryptObjectToFile(string EncryptFile, object? targetObject, string EncryptKey, string IvKey) =>
        GameCrypto.AESEncryptObjectToFile(EncryptFile, targetObject, EncryptKey, IvKey);
    public static object AESDecryptFileToObject(string DecryptFile, string DecryptKey, string IvKey) =>
        GameCrypto.AESDecryptFileToObject(DecryptFile, DecryptKey, IvKey);

    /// <summary>Nothing in, or no key: nothing out.</summary>
    public static string DESEncrypt(string EncryptString, string EncryptKey) =>
        string.IsNullOrEmpty(EncryptString) || string.IsNullOrEmpty(EncryptKey) ? "" : GameCrypto.DESEncrypt(EncryptString, EncryptKey);
    public static string DESDecrypt(string DecryptString, string DecryptKey) => GameCrypto.DESDecrypt(DecryptString, DecryptKey);
    public static string DES3Encrypt(string EncryptString, string EncryptKey1, string EncryptKey2, string EncryptKey3) =>
        DESEncrypt(DESEncrypt(DESEncrypt(EncryptString, EncryptKey3), EncryptKey2), EncryptKey1);
    public static string DES3Decrypt(string DecryptString, string DecryptKey1, string DecryptKey2, string DecryptKey3) =>
        GameCrypto.DES3Decrypt(DecryptString, DecryptKey1, DecryptKey2, DecryptKey3);
    public static string RC2Encrypt(string EncryptString, string EncryptKey) => GameCrypto.RC2Encrypt(EncryptString, EncryptKey);
    public static string RC2Decrypt(string DecryptString, string DecryptKey) => GameCrypto.RC2Decrypt(DecryptString, DecryptKey);

    public static string EncodeBase64(string? source) => EncodeBase64(Encoding.UTF8, source);
    public static string EncodeBase64(Encoding encode, string? source) => System.Convert.ToBase64String(encode.GetBytes(source ?? ""));
    public static string DecodeBase64(string? result) => DecodeBase64(Encoding.UTF8, result);

    /// <summary>The text itself when its bytes are none.</summary>
    public static string DecodeBase64(Encoding encode, string? result)
    {
        var bytes = System.Convert.FromBase64String(result ?? "");
        try { return encode.GetString(bytes); }
        catch (DecoderFallbackException) { return result!; }
    }
}
