using System;
using System.Security.Cryptography;
using System.Text;

/// <summary>Small settings that outlive the run; neither their names nor their values can be read in the store.</summary>
public static class PlayerPrefsEncrypt
{
    /// <summary>32 characters. What was stored under another key is lost.</summary>
    public static string Key { get; set; } = "YWJ4cXZ3b2xwa2dmc2hyaXVvZWJ0eWMx";

    /// <summary>16 bytes as Base64.</summary>
    public static string Start { get; set; } = "Kp7sWn2QeLx0Vb5HtR9cUg==";

    public static void SetInt(string key, int value) => Set(key, value);
    public static void SetUInt(string key, uint value) => Set(key, value);
    public static void SetLong(string key, long value) => Set(key, value);
    public static void SetULong(string key, ulong value) => Set(key, value);
    public static void SetFloat(string key, float value) => Set(key, value);
    public static void SetBool(string key, bool value) => Set(key, value);
    public static void SetString(string key, string value) => Set(key, value);

    public static string GetString(string key, string missing = "") =>
        HasKey(key) ? Decrypt(Preferences.Get(GetHash(key), "")) : missing;

    public static int GetInt(string key, int missing = 0) => Get(key, missing);
    public static uint GetUInt(string key, uint missing = 0) => Get(key, missing);
    public static long GetLong(string key, long missing = 0) => Get(key, missing);
    public static ulong GetULong(string key, ulong missing = 0) => Get(key, missing);
    public static float GetFloat(string key, float missing = 0) => Get(key, missing);
    public static bool GetBool(string key, bool missing = false) => HasKey(key) ? GetString(key) == "True" : missing;

    public static bool HasKey(string key) => Preferences.Has(GetHash(key));
    public static void DeleteKey(string key) => Preferences.Delete(GetHash(key));

    public static string GetHash(string key) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(key)));

    public static string Encrypt(string text)
    {
        // Filled up with zero bytes; a text that fits stays as it is.
        var bytes = Encoding.UTF8.GetBytes(text);
        Array.Resize(ref bytes, (bytes.Length + 15) / 16 * 16);
        using var aes = Cipher();
        return Convert.ToBase64String(aes.EncryptCbc(bytes, aes.IV, PaddingMode.None));
    }

    /// <summary>Nothing when the text is not ours.</summary>
    public static string Decrypt(string text)
    {
        try
        {
            using var aes = Cipher();
            return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(text), aes.IV, PaddingMode.None)).TrimEnd('\0');
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            Debug.LogWarning("a preference cannot be read: " + e.Message);
            return "";
        }
    }

    static Aes Cipher()
    {
        var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(Key);
        aes.IV = Convert.FromBase64String(Start);
        return aes;
    }

    static void Set<T>(string key, T value) where T : notnull => Preferences.Set(GetHash(key), Encrypt(value.ToString()!));

    static T Get<T>(string key, T missing) where T : struct, IParsable<T> =>
        !HasKey(key) ? missing : T.TryParse(GetString(key), null, out var value) ? value : default;
}
