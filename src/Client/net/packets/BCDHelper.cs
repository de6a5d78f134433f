using System.Text;

namespace ClientLogic.NetPacket;

/// <summary>Texts of digits, two to a byte. A letter outside ASCII counts as a question mark.</summary>
public static class BCDHelper
{
    static int Value(char c) => c is >= '0' and <= '9' ? c - '0' : c is >= 'a' and <= 'z' ? c - 'a' + 10 : (char.IsAscii(c) ? c : '?') - 'A' + 10;

    public static byte[] str2bcd(string text)
    {
        if (text.Length % 2 == 1) text = "0" + text;
        var bytes = new byte[text.Length / 2];
        for (var i = 0; i < bytes.Length; i++) bytes[i] = (byte)(Value(text[2 * i]) * 16 + Value(text[2 * i + 1]));
        return bytes;
    }

    /// <summary>Drops one leading zero, the one that an odd text was given.</summary>
    public static string bcd2Str(byte[] bytes)
    {
        var text = new StringBuilder();
        foreach (var b in bytes) text.Append(b >> 4).Append(b & 15);
        return text.Length > 0 && text[0] == '0' ? text.ToString(1, text.Length - 1) : text.ToString();
    }
}
