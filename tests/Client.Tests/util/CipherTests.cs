using System;
using System.Collections.Generic;
using System.IO;
using System.Security.Cryptography;
using ClientNet.Common;
using Utility;

public class CipherTests
{
    // OpenSSL leaves the old ciphers to a module that not every system has.
    static readonly bool HasOldCiphers = Try(() => GameCrypto.DESEncrypt("x", "12345678"));

    static bool Try(Action run)
    {
        try { run(); }
        catch (CryptographicException) { return false; }
        return true;
    }

    [Fact]
    public void FilesComeBack()
    {
        string folder = Directory.CreateTempSubdirectory().FullName, plain = Path.Combine(folder, "a"), hidden = Path.Combine(folder, "b"), back = Path.Combine(folder, "c");
        File.WriteAllText(plain, "text");
        Assert.True(GameCrypto.AESEncryptFile(plain, hidden, "键", "k") && GameCrypto.AESDecryptFile(hidden, back, "键", "k"));
        Assert.Equal("text", File.ReadAllText(back));
        Assert.Equal("text", GameCrypto.AESDecryptFileToString(hidden, "键", "k"));
        GameCrypto.AESEncryptObjectToFile(hidden, new Dictionary<int, string> { [3] = "three" }, "k", "k");
        Assert.Equal("three", ((Dictionary<int, string>)GameCrypto.AESDecryptFileToObject(hidden, "k", "k"))[3]);
        Assert.Throws<ArgumentException>(() => GameCrypto.AESEncryptObjectToFile(hidden, new object(), "k", "k"));
        Assert.Throws<FileNotFoundException>(() => GameCrypto.AESDecryptFile(folder + "/none", back, "k", "k"));
        Directory.Delete(folder, true);
    }

    [Fact]
    public void DataMayBePadded()
    {
        GameCrypto.PadBlocks = 1;
        Assert.Equal([7, 7, 2, 3, 4, 5, 6, 7, 8, 9], GameCrypto.EncryptByte([7, 7]));
        Assert.Equal([7, 7], GameCrypto.AESDecrypt(GameCrypto.AESEncrypt([7, 7], "k", "i"), "k", "i"));
        GameCrypto.PadBlocks = 0;
        Assert.Equal([7, 7], GameCrypto.EncryptByte([7, 7]));
    }

    [Fact]
    public void SingleBlocks()
    {
        byte[] key = [1, 2, 3], sent = new byte[16], back = new byte[16], few = new byte[4];
        Assert.Equal(16, EncryptAPI.AESEncrypt_ECB16([5, 6], key, sent));
        Assert.Equal(16, EncryptAPI.AESEncrypt_ECB16([5, 6], [1, 2, 3, 0], few));
        Assert.Equal(sent[..4], few);
        Assert.Equal(16, EncryptAPI.AESDecrypt_ECB16(sent, key, back, 16));
        Assert.Equal([5, 6, 0], back[..3]);
        Assert.Equal(0, EncryptAPI.DECOther(sent, 16, back, 16));
    }

    [Fact]
    public void DigestsAndTexts()
    {
        Assert.Equal(("E10ADC3949BA59ABBE56E057F20F883E", null), (PassWordHelper.Md532("123456"), PassWordHelper.Sha256("")));
        Assert.Equal(PassWordHelper.Md532("a『s』"), PassWordHelper.Md532Salt("a", "s"));
        Assert.Equal("A9993E364706816ABA3E25717850C26C9CD0D89D", PassWordHelper.Sha1("abc"));
        Assert.Equal("80070713463E7749B90C2DC24911E275", PassWordHelper.HmacMd5("The quick brown fox jumps over the lazy dog", "key"));
        Assert.Equal([1, 2], PassWordHelper.UnAesByte(PassWordHelper.AesByte([1, 2], "k", "i")!, "k", "i")!);
        Assert.Null(PassWordHelper.UnAesByte([1, 2], "k", "i"));
        Assert.Throws<ArgumentException>(() => PassWordHelper.AesStr("x", "123456789", "123456789"));
        Assert.Equal("é", EncryptAPI.DecodeBase64(EncryptAPI.EncodeBase64("é")));
        Assert.Equal([0, 0, 0, 0, 0], GameCrypto.EncryptionAssetBundle("abcab"u8.ToArray(), "abc"));
        Assert.Equal(("", "abc", "abc"), (GameCrypto.GetStringByLength("abc", 0), GameCrypto.GetStringByLength("abcdef", 3), GameCrypto.GetStringByLength("abc", 10)));
        NetEncrypt.RSAGenerateKey(out var privateKey, out var publicKey);
        (PassWordHelper.PrivateRsaKey, PassWordHelper.PublicRsaKey) = (privateKey, publicKey);
        Assert.Equal("secret", PassWordHelper.UnRsa(PassWordHelper.Rsa("secret")));
    }

    [Fact]
    public void OldCiphers()
    {
        Assert.Throws<ArgumentException>(() => GameCrypto.DESEncrypt("x", "1234567"));
        Assert.Throws<ArgumentException>(() => GameCrypto.RC2Encrypt("x", "1234"));
        Assert.Equal(("", "转换出错！"), (EncryptAPI.DESEncrypt("x", ""), PassWordHelper.Des("x", "short", "short")));
        Assert.Equal("x", PassWordHelper.UnDes3(PassWordHelper.Des3("x", "0123456789"), "0123456789"));
        Assert.Equal("TripleDES解密出现错误", PassWordHelper.UnDes3("123", "0123456789"));
        if (!HasOldCiphers) return;
        Assert.Equal("text", GameCrypto.DES3Decrypt(GameCrypto.DES3Encrypt("text", "11111111", "22222222", "33333333"), "11111111", "22222222", "33333333"));
        Assert.Equal("text", GameCrypto.RC2Decrypt(GameCrypto.RC2Encrypt("text", "12345"), "12345"));
        Assert.Equal("text", PassWordHelper.UnDes(PassWordHelper.Des("text", "12345678", "87654321"), "12345678", "87654321"));
    }
}
