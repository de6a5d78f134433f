using System;
using System.Security.Cryptography;
using System.Text;

namespace Utility;

// Ciphers of old data, not fit to protect anything. Where OpenSSL comes without its legacy module they throw.
public static partial class GameCrypto
{
    /// <summary>Where DES and RC2 start; 8 bytes.</summary>
    public static byte[] BlockStart { get; set; } = [0x12, 0x34, 0x56, 0x78, 0x90, 0xAB, 0xCD, 0xEF];

    public static byte[] DESEncrypt(byte[]? Encrypt, string EncryptKey)
    {
        using var des = Des(Encrypt, EncryptKey);
        return des.EncryptCbc(Encrypt!, BlockStart);
    }

    public static byte[] DESDecrypt(byte[]? Decrypt, string DecryptKey)
    {
        using var des = Des(Decrypt, DecryptKey);
        return des.DecryptCbc(Decrypt!, BlockStart);
    }

    public static string DESEncrypt(string EncryptString, string EncryptKey) =>
        System.Convert.ToBase64String(DESEncrypt(Encoding.UTF8.GetBytes(Given(EncryptString)), EncryptKey));
    public static string DESDecrypt(string DecryptString, string DecryptKey) =>
        Encoding.UTF8.GetString(DESDecrypt(System.Convert.FromBase64String(Given(DecryptString)), DecryptKey));

    /// <summary>Three passes, from the last key to the first.</summary>
    public static string DES3Encrypt(string EncryptString, string EncryptKey1, string EncryptKey2, string EncryptKey3) =>
        DESEncrypt(DESEncrypt(DESEncrypt(EncryptString, EncryptKey3), EncryptKey2), EncryptKey1);
    public static string DES3Decrypt(string DecryptString, string DecryptKey1, string DecryptKey2, string DecryptKey3) =>
        DESDecrypt(DESDecrypt(DESDecrypt(DecryptString, DecryptKey1), DecryptKey2), DecryptKey3);

    public static string RC2Encrypt(string EncryptString, string EncryptKey)
    {
        using var rc2 = Rc2(EncryptString, EncryptKey);
        return System.Convert.ToBase64String(rc2.EncryptCbc(Encoding.UTF8.GetBytes(EncryptString), BlockStart));
    }

    public static string RC2Decrypt(string DecryptString, string DecryptKey)
    {
        using var rc2 = Rc2(DecryptString, DecryptKey);
        return Encoding.UTF8.GetString(rc2.DecryptCbc(System.Convert.FromBase64String(DecryptString), BlockStart));
    }

    static DES Des(byte[]? data, string key)
    {
        if (data == null) throw new ArgumentException("dt file is null");
        if (string.IsNullOrEmpty(key)) throw new ArgumentException("dt key is null");
        if (key.Length != 8) throw new ArgumentException("密钥必须为8位");
        var des = DES.Create();
        des.Key = Encoding.UTF8.GetBytes(key);
        return des;
    }

    static RC2 Rc2(string text, string key)
    {
        Given(text);
        if (string.IsNullOrEmpty(key)) throw new ArgumentException("dt key is null");
        if (key.Length is < 5 or > 16) throw new ArgumentException("密钥必须为5-16位");
        var rc2 = RC2.Create();
        rc2.Key = Encoding.UTF8.GetBytes(key);
        return rc2;
    }

    static string Given(string text) => string.IsNullOrEmpty(text) ? throw new ArgumentException("dt file is null") : text;

    /// <summary>Changes the bytes in place by the key's characters in turn; a second time undoes it.</summary>
    public static byte[] EncryptionAssetBundle(byte[] _data, string _key)
    {
        DecryptionBytes(_data, _data.Length, _key);
        return _data;
    }

    /// <summary>The same on a copy.</summary>
    public static byte[] DecryptionAssetBundle(byte[] data, string key) => EncryptionAssetBundle((byte[])data.Clone(), key);

    public static void DecryptionBytes(byte[] _data, int _len, string _pstr)
    {
        for (int i = 0; i < _len; i++) _data[i] ^= (byte)_pstr[i % Math.Max(_pstr.Length, 1)];
    }

    public static int GetRanLength(int seed, string pid) => unchecked(int.Parse(pid) * seed);
    public static string GetStringByLength(string? str, int length) =>
        length < 1 ? "" : str == null || str.Length <= length ? str! : str[..length];
}
