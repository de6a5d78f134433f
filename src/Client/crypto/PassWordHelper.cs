using System;
using System.Linq;
using System.Security.Cryptography;
using System.Text;

/// <summary>Digests and ciphers from text to text.</summary>
public static class PassWordHelper
{
    /// <summary>The keys of Rsa and UnRsa in XML: settings, and useless until they are set.</summary>
    public static string PublicRsaKey { get; set; } = "";
    public static string PrivateRsaKey { get; set; } = "";

    public static bool IsEmpty(string? value) => string.IsNullOrEmpty(value);

    public static string? Md532(string? source) => Digest(MD5.HashData, source);
    public static string? Md532Salt(string? source, string? salt) => Md532(IsEmpty(salt) ? source : $"{source}『{salt}』");
    public static string? Sha1(string? source) => Digest(SHA1.HashData, source);
    public static string? Sha256(string? source) => Digest(SHA256.HashData, source);
    public static string? Sha512(string? source) => Digest(SHA512.HashData, source);
    public static string? HmacSha1(string? source, string keyVal) => Digest(data => HMACSHA1.HashData(Bytes(keyVal), data), source);
    public static string? HmacSha256(string? source, string keyVal) => Digest(data => HMACSHA256.HashData(Bytes(keyVal), data), source);
    public static string? HmacSha384(string? source, string keyVal) => Digest(data => HMACSHA384.HashData(Bytes(keyVal), data), source);
    public static string? HmacSha512(string? source, string keyVal) => Digest(data => HMACSHA512.HashData(Bytes(keyVal), data), source);
    public static string? HmacMd5(string? source, string keyVal) => Digest(data => HMACMD5.HashData(Bytes(keyVal), data), source);
    public static string HashAlgorithmBase(HashAlgorithm hash, string source, Encoding encoding) => Bytes2Str(hash.ComputeHash(encoding.GetBytes(source)));

    static string? Digest(Func<byte[], byte[]> hash, string? source) => IsEmpty(source) ? null : Bytes2Str(hash(Bytes(source!)));
    static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text);

    public static string Base64(string source) => Convert.ToBase64String(Bytes(source));
    public static string UnBase64(string source) => Encoding.UTF8.GetString(Convert.FromBase64String(source));
    public static string Bytes2Str(byte[] bytes, string formatStr = "{0:X2}") => string.Concat(bytes.Select(b => string.Format(formatStr, b)));
    public static byte[] Str2Bytes(string source) => Convert.FromHexString(source.Replace(" ", ""));

    /// <summary>Sixteen key characters out of a text of at least 10 bytes, of which twelve count.</summary>
    public static byte[] FormatByte(string strVal, Encoding encoding)
    {
        string text = Base64(strVal);
        if (text.Length < 16) throw new ArgumentException("the key text is too short", nameof(strVal));
        return encoding.GetBytes(text[..16].ToUpperInvariant());
    }

    public static string AesStr(string source, string keyVal, string ivVal)
    {
        using var aes = Keyed(Aes.Create(), FormatByte(keyVal, Encoding.UTF8));
        return Convert.ToBase64String(aes.EncryptCbc(Bytes(source), FormatByte(ivVal, Encoding.UTF8)));
    }

    public static string UnAesStr(string source, string keyVal, string ivVal)
    {
        using var aes = Keyed(Aes.Create(), FormatByte(keyVal, Encoding.UTF8));
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(source), FormatByte(ivVal, Encoding.UTF8)));
    }

    /// <summary>Keys are cut, or filled up with blanks; nothing when it fails.</summary>
    public static byte[]? AesByte(byte[] data, string keyVal, string ivVal) => Wide(keyVal, aes => aes.EncryptCbc(data, Padded(ivVal, 16)));
    public static byte[]? UnAesByte(byte[] data, string keyVal, string ivVal) => Wide(keyVal, aes => aes.DecryptCbc(data, Padded(ivVal, 16)));

    static byte[] Padded(string text, int length) => Bytes(text.PadRight(length))[..length];

    static byte[]? Wide(string keyVal, Func<Aes, byte[]> run)
    {
        using var aes = Keyed(Aes.Create(), Padded(keyVal, 32));
        try { return run(aes); }
        catch (CryptographicException) { return null; }
    }

    static T Keyed<T>(T cipher, byte[] key) where T : SymmetricAlgorithm
    {
        cipher.Key = key;
        return cipher;
    }

    // Old ciphers, whose failures are texts. Some systems lack them.
    public static string Des(string source, string keyVal, string ivVal) => Or("转换出错！", () =>
    {
        using var des = Keyed(DES.Create(), Eight(keyVal));
        return BitConverter.ToString(des.EncryptCbc(Bytes(source), Eight(ivVal)));
    });

    public static string UnDes(string source, string keyVal, string ivVal) => Or("解密出错！", () =>
    {
        using var des = Keyed(DES.Create(), Eight(keyVal));
        return Encoding.UTF8.GetString(des.DecryptCbc(Str2Bytes(source.Replace("-", "")), Eight(ivVal)));
    });

    public static string Des3(string source, string keyVal) => Or("TripleDES加密出现错误", () =>
    {
        using var des = Keyed(TripleDES.Create(), Triple(keyVal));
        return Bytes2Str(des.EncryptEcb(Bytes(source), PaddingMode.PKCS7));
    });

    public static string UnDes3(string source, string keyVal) => Or("TripleDES解密出现错误", () =>
    {
        using var des = Keyed(TripleDES.Create(), Triple(keyVal));
        return Encoding.UTF8.GetString(des.DecryptEcb(Str2Bytes(source), PaddingMode.PKCS7));
    });

    // Two keys, of which the first is used again.
    static byte[] Triple(string text)
    {
        var key = FormatByte(text, Encoding.UTF8);
        return [.. key, .. key[..8]];
    }

    static byte[] Eight(string text) => Encoding.ASCII.GetBytes(text[..Math.Min(8, text.Length)]);

    static string Or(string error, Func<string> run)
    {
        try { return run(); }
        catch (Exception e) when (e is CryptographicException or ArgumentException or FormatException or PlatformNotSupportedException or NullReferenceException) { return error; }
    }

    public static string Rsa(string source)
    {
        using var rsa = RSA.Create();
        rsa.FromXmlString(PublicRsaKey);
        return Convert.ToBase64String(rsa.Encrypt(Bytes(source), RSAEncryptionPadding.OaepSHA1));
    }

    public static string UnRsa(string source)
    {
        using var rsa = RSA.Create();
        rsa.FromXmlString(PrivateRsaKey);
        return Encoding.UTF8.GetString(rsa.Decrypt(Convert.FromBase64String(source), RSAEncryptionPadding.OaepSHA1));
    }
}
