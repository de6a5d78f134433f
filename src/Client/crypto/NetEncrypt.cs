using System.Security.Cryptography;

/// <summary>The cipher of save files. Key and start both come from the password, so the same text always gives the same result: files are named by it.</summary>
public static class NetEncrypt
{
    /// <summary>The password has at least 10 bytes.</summary>
    public static string Encrypt_UTF8(string text, string password) => PassWordHelper.AesStr(text, password, password);
    public static string DesDecrypt(string text, string password) => PassWordHelper.UnAesStr(text, password, password);

    /// <summary>A fresh pair of keys in XML; only the private one can decrypt.</summary>
    public static void RSAGenerateKey(out string privateKey, out string publicKey)
    {
        using var rsa = RSA.Create();
        (privateKey, publicKey) = (rsa.ToXmlString(true), rsa.ToXmlString(false));
    }

    public static void EncryptTest()
    {
        const string text = "test string";
        RSAGenerateKey(out _, out string key);
        Debugger.Log("加密前：" + text);
        Debugger.Log("解密后：" + PassWordHelper.UnAesStr(PassWordHelper.AesStr(text, key, key), key, key));
    }
}
