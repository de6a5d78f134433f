/*
 * Helpers for formatting and cutting text, reading bracketed lists, and converting hex and bytes,
 * plus one that clears events. The typed list readers share one path: Parse asks Body for the text
 * inside the brackets, splits it at commas and converts each piece. Body leaves the stripping to
 * Inner and logs malformed input, and Missing picks the result when there is no body. An element
 * that its number parser rejects throws to the caller.
 */
using System;
using System.Reflection;

namespace Jix.Util;

public static partial class Utils
{
    /// <summary>Formats like string.Format, from any thread; a bad format is its own result.</summary>
    public static string FormatString(string format, params object?[] args)
    {
        // "{1}" with a single argument throws here, is reported, and comes back as "{1}".
        try { return string.Format(format, args); }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            SdkManager.Bugly_Report("Utils.FormatString", "mFormatStringBudier try failure!!! string :" + format, e.StackTrace ?? "");
            return format;
        }
    }

    public static string FormatStringThread(string format, params object?[] args) => FormatString(format, args);
    public static string GetString(params object?[] args) => string.Concat(args);

    /// <summary>
    /// The dots count towards the limit: "abcdefghij" cut to 8 gives "abcde...". Math.Max keeps the
    /// slice length from going negative.
    /// </summary>
    public static string CutString(string str, int maxlength) =>
        maxlength >= str.Length ? str : string.Concat(str.AsSpan(0, Math.Max(0, maxlength - 3)), "...");

    /// <summary>
    /// Splitting at quote, comma, quote keeps commas inside an item: ["a,b","c"] gives a,b and c.
    /// </summary>
    public static string[]? ParseStringToString(string? input_str) =>
        Body(input_str, input_str) is { } body ? body.Split(["\",\"", "\", \""], StringSplitOptions.RemoveEmptyEntries) : Missing<string>(input_str);

    public static int[]? ParseStringToInt(string? input_str) => Parse(input_str, input_str, int.Parse);
    public static float[]? ParseStringToFloat(string? input_str) => Parse(input_str, "", float.Parse);
    /// <summary>
    /// Values beyond the range of short wrap instead of throwing: 40000 becomes -25536.
    /// </summary>
    public static short[]? ParseStringToShort(string? input_str) => Parse(input_str, "", s => unchecked((short)int.Parse(s)));
    public static long[]? ParseStringToLong(string? input_str) => Parse(input_str, "", s => (long)int.Parse(s));
    public static double[]? ParseStringToDouble(string? input_str) => Parse(input_str, "", s => (double)float.Parse(s));
    public static bool[]? ParseStringToBool(string? input_str) => Parse(input_str, "", s => s == "true");

    /// <summary>What stands between the brackets of a list text; a text that is no list comes back as it is.</summary>
    public static string RemoveStringBracket(string input_str) => Inner(input_str) ?? input_str;

    static T[]? Parse<T>(string? text, string? named, Func<string, T> parse) =>
        Body(text, named) is { } body ? Array.ConvertAll(body.Split(','), s => parse(s)) : Missing<T>(text);

    /// <summary>
    /// An empty list is an empty array; null, empty or malformed text is null, so callers must
    /// check.
    /// </summary>
    static T[]? Missing<T>(string? text) => text == "[]" ? Array.Empty<T>() : null;

    static string? Body(string? text, string? named)
    {
        // "[]" leaves before Inner, which would reject it and have it logged as malformed.
        if (string.IsNullOrEmpty(text) || text == "[]") return null;
        var body = Inner(text);
        if (body == null) Debug.LogError(named + "数据格式错误");
        return body;
    }

    /// <summary>
    /// The quoted form is tested first, since the plain test would match it too and leave the outer
    /// quotes on. The length checks also stop overlapping ends: ["] passes both quote tests but is
    /// too short to slice.
    /// </summary>
    static string? Inner(string text) =>
        text.Length > 4 && text.StartsWith("[\"") && text.EndsWith("\"]") ? text[2..^2]
        : text.Length > 2 && text[0] == '[' && text[^1] == ']' ? text[1..^1]
        : null;

    /// <summary>All bits set when the text is no such number.</summary>
    public static ulong StrToUlong(string? str) => ulong.TryParse(str, out ulong value) ? value : ulong.MaxValue;

    public static string ToHexString(byte[]? bytes) => bytes == null ? "" : System.Convert.ToHexString(bytes);

    /// <summary>Reads pairs of digits, blanks aside; the last of an odd count counts alone.</summary>
    public static byte[] strToHexByte(string hexString)
    {
        Debug.Log("strToHexByte start " + hexString);
        string digits = hexString.Replace(" ", "");
        // "ABC" becomes "AB0C", giving the bytes AB and 0C.
        if (digits.Length % 2 != 0) digits = digits.Insert(digits.Length - 1, "0");
        var bytes = System.Convert.FromHexString(digits);
        Debug.Log($"strToHexByte {digits} -> {ToHexString(bytes)}");
        return bytes;
    }

    /// <summary>Takes every handler from every event of an object.</summary>
    public static void ClearEvents(object? ctrl)
    {
        const BindingFlags all = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;
        // An event declared without its own accessors has a private field of the same name, which
        // must be sought on the declaring type because reflection hides a base class's private
        // fields. Events without such a field are skipped.
        foreach (var one in ctrl?.GetType().GetEvents(all) ?? [])
            one.DeclaringType!.GetField(one.Name, all)?.SetValue(ctrl, null);
    }

    public static byte[] UlongToByte(ulong ul)
    {
        var bytes = new byte[8];
        // The highest byte comes first on every machine: 1 gives seven zero bytes and then 1.
        System.Buffers.Binary.BinaryPrimitives.WriteUInt64BigEndian(bytes, ul);
        return bytes;
    }
}
