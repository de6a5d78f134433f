using System;
using System.Security.Cryptography;
using System.Text;

namespace ClientNet.Common;

/// <summary>The hashes and the password transform that client and server share.</summary>
public static partial class EncryptAPI
{
    // Both ends must agree on these: they decide the login answer and the packet-layout check.
    const uint ByteHashStart = 0x2C9F1B37, ByteHashMultiplier = 31, GreaterFactor = 7, SmallerFactor = 13, EqualFactor = 3;
    const byte ByteHashPrevious = 0;

    /// <summary>The key that hides half of the password's digest on the wire; 16 characters.</summary>
    public static string PasswordKey { get; set; } = "r@t4^~wx+=yz?613";

    /// <summary>Hashes the low byte of each character.</summary>
    public static uint CRC(string? sz_string) => CRC(sz_string, int.MaxValue);

    /// <summary>Of at most so many characters; 0 for an empty text.</summary>
    public static uint CRC(string? sz_string, int max_size)
    {
        if (string.IsNullOrEmpty(sz_string)) return 0;
        uint hash = uint.MaxValue;
        for (int i = 0; i < sz_string.Length && i < max_size; i++) hash = unchecked(hash * 33 + (byte)sz_string[i]);
        return hash;
    }

    public static uint CRC(byte[]? buf, int size) => CRC(buf == null || size < 1 ? default : buf.AsSpan(0, size));

    public static uint CRC(ReadOnlySpan<byte> bytes)
    {
        if (bytes.IsEmpty) return 0;
        uint value = ByteHashStart;
        byte previous = ByteHashPrevious;
        foreach (byte b in bytes)
        {
            uint factor = b > previous ? GreaterFactor : b < previous ? SmallerFactor : EqualFactor;
            value = unchecked(value * ByteHashMultiplier + b * factor);
            previous = b;
        }
        return value;
    }

    /// <summary>32 uppercase digits; nothing for an empty text.</summary>
    public static string MD5Encrypt(string? EncryptString) =>
        string.IsNullOrEmpty(EncryptString) ? "" : Convert.ToHexString(GetMD5(Encoding.UTF8.GetBytes(EncryptString)));

    public static byte[] GetMD5(byte[] encrypt) => MD5.HashData(encrypt);

    /// <summary>A password as it travels: its digest in 32 characters, the first half encrypted. It must not be empty.</summary>
    public static byte[] EncPassword(string msg)
    {
        var digest = Encoding.ASCII.GetBytes(MD5Encrypt(msg));
        if (digest.Length == 0) throw new ArgumentException("the password is empty", nameof(msg));
        using var aes = PasswordCipher();
        aes.EncryptEcb(digest.AsSpan(0, 16), digest, PaddingMode.None);
        return digest;
    }

    /// <summary>The digest of a password that has travelled.</summary>
    public static string DecPassword(ReadOnlySpan<byte> travelled)
    {
        var digest = travelled[..32].ToArray();
        using var aes = PasswordCipher();
        aes.DecryptEcb(digest.AsSpan(0, 16), digest, PaddingMode.None);
        return Encoding.ASCII.GetString(digest);
    }

    static Aes PasswordCipher() => BlockCipher(Encoding.UTF8.GetBytes(PasswordKey));

    // Shorter keys and blocks are filled up with zeros, longer ones cut.
    static Aes BlockCipher(byte[] key)
    {
        var aes = Aes.Create();
        aes.Key = Block(key);
        return aes;
    }

    static byte[] Block(byte[] bytes)
    {
        var block = new byte[16];
        bytes.AsSpan(0, Math.Min(16, bytes.Length)).CopyTo(block);
        return block;
    }
}
