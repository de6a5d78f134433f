using System;
using System.Security.Cryptography;
using System.Text;

/// <summary>The cipher of save files. Key and start both come from the password, so the same text always gives the same result: files are named by it.</summary>
public static class NetEncrypt
{
    /// <summary>The password has at least 10 bytes.</summary>
    public static string Encrypt_UTF8(string text, string password)
    {
        using var aes = Cipher(password, out var iv);
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(text), iv));
    }

    public static string DesDecrypt(string text, string password)
    {
        using var aes = Cipher(password, out var iv);
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(text), iv));
    }

    static Aes Cipher(string password, out byte[] iv)
    {
        var text = Convert.ToBase64String(Encoding.UTF8.GetBytes(password));
        if (text.Length < 16) throw new ArgumentException("the password is too short", nameof(password));
        var aes = Aes.Create();
        aes.Key = iv = Encoding.ASCII.GetBytes(text[..16].ToUpperInvariant());
        return aes;
    }
}
