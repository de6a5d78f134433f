using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

/// <summary>Texts cut into lines, pieces, maps and marked spans; which characters are Chinese. A piece that begins with "#" is a comment.</summary>
public static class StringToolkit
{
    public static readonly char[] separatorTime = [':'], separatorDict = ['='], separator = ['\t'], separatorline = ['\n'], separator0 = ['#'], separator1 = ['/'],
        separator2 = [','], separator3 = ['_'], separator4 = ['-'], separator5 = ['.'], separator6 = [':'], separator7 = ['('], separator8 = [')'];

    /// <summary>The pieces up to the first empty one, as they stand.</summary>
    public static List<string>? Split(string? data, char[] separator) =>
        string.IsNullOrEmpty(data) ? null : data.Split(separator).TakeWhile(piece => piece != "").Where(piece => piece[0] != '#').ToList();

    public static List<GFString>? SplitGF(string? data, char[] separator) => Split(data, separator)?.ConvertAll(piece => (GFString)piece);
    public static List<string>? SplitByLine(string? data) => Split(data, separatorline);

    /// <summary>The pieces of each line, without the empty ones.</summary>
    public static List<string[]>? SplitPart(string? data, char[] separator) =>
        SplitByLine(data)?.Select(line => line.Split(separator, StringSplitOptions.RemoveEmptyEntries)).Where(pieces => pieces.Length > 0).ToList();

    public static List<string[]>? SplitConfigs(string? data) => SplitPart(data, separator);

    /// <summary>Lines of a key, "=" and a value.</summary>
    public static Dictionary<string, string>? SplitDictionary(string? data)
    {
        if (SplitByLine(data) is not { } lines) return null;
        var map = new Dictionary<string, string>();
        foreach (string line in lines)
            if (line.Split('=', 2) is [{ Length: > 0 } key, { Length: > 0 } value]) map[key.Trim()] = value.Trim();
        return map;
    }

    /// <summary>All pieces, also empty ones, but no comments.</summary>
    public static string[]? SplitArray(string? data, char[] separator) =>
        string.IsNullOrEmpty(data) ? null : Array.FindAll(data.Split(separator), piece => !piece.StartsWith("//", StringComparison.Ordinal) && !piece.StartsWith('#'));

    /// <summary>The spans written "[tag]content[/]"; the whole text without a tag when there are none.</summary>
    public static List<(string Tag, string Content)> ParseSymbol(string text, string[] MarkSymbolDefine)
    {
        const string end = "[/]";
        var spans = new List<(string, string)>();
        for (int i = text.IndexOf('['); i >= 0 && i < text.Length; i = i < text.Length ? text.IndexOf('[', i) : -1)
        {
            string? tag = Array.Find(MarkSymbolDefine, t => i + t.Length < text.Length && string.CompareOrdinal(text, i + 1, t, 0, t.Length) == 0);
            int begin = i + (tag?.Length + 2 ?? 1);
            // a span holds one character or more
            int stop = tag != null && begin + 1 < text.Length ? text.IndexOf(end, begin + 1, StringComparison.Ordinal) : -1;
            if (stop > 0) spans.Add((tag!, text[begin..stop]));
            else if (tag != null) break;
            i = stop > 0 ? stop : begin;
        }
        return spans.Count > 0 ? spans : [("", text)];
    }

    // ---- characters

    /// <summary>The bytes of a text in one of the old code pages; a character that it does not know is one byte, "?".</summary>
    static byte[] In(string page, string text) => CodePagesEncodingProvider.Instance.GetEncoding(page)!.GetBytes(text);

    static bool Has(string page, string word, Func<byte, byte, bool> test) => In(page, word) is [var first, var second, ..] && test(first, second);

    public static bool IsChineseLetter(string input, int index) => input != "" && char.ConvertToUtf32(input, index) is >= 0x4E00 and <= 0x9FFF;
    public static bool IsChina(string CString) => CString.Any(c => c >= 128);
    public static bool WordsIScn(string words) => words.Any(c => In("gb2312", c.ToString()).Length == 2);
    public static bool IsGBCode(string word) => Has("gb2312", word, (a, b) => a is >= 0xB0 and <= 0xF7 && b is >= 0xA0 and <= 0xFE);
    public static bool IsGBKCode(string word) => Has("gbk", word, (a, b) => a is >= 0x81 and <= 0xFE && b is >= 0x40 and <= 0xFE);
    public static bool IsBig5Code(string word) => Has("big5", word, (a, b) => a is >= 0x81 and <= 0xFE && b is >= 0x40 and <= 0x7E or >= 0xA1 and <= 0xFE);
    public static bool IsOnlyContainsChinese(string testStr) => testStr.All(c => IsGBCode(c.ToString()) || IsGBKCode(c.ToString()));
}
