using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Text;

namespace ClientLogic.Common.ConfigBase;

#nullable disable

/// <summary>What a name in square brackets stands for.</summary>
public sealed record KeyNameValues(string StrValue, int IntValue);

/// <summary>The sets of one file: equal texts share one object.</summary>
public sealed class TableSetRefrenceData
{
    public readonly Dictionary<string, DBCKeyValue[]> set = new();
    public readonly Dictionary<string, DBCKeyValue> dbc = new();
}

/// <summary>Turns the texts of table files into cells.</summary>
public static class TableConverter
{
    /// <summary>Numbers of a list stand between any of these.</summary>
    public static readonly char[] NUMBER_COMBINE = ['|', ',', ';'];

    /// <summary>The lines of a file with their numbers from 1; empty ones and notes are left out.</summary>
    public static List<(int Number, string Text)> GetLines(byte[] file)
    {
        var encoding = GetEncoding(file, out int mark);
        string text = encoding.GetString(file, mark, file.Length - mark);
        // In files with CR LF a single LF belongs to a cell.
        string end = text.Contains("\r\n") ? "\r\n" : "\n";
        var lines = new List<(int, string)>();
        int number = 1;
        foreach (string line in text.Split(end))
        {
            if (line.Length > 0 && line[0] is not ('#' or '"' or '\n')) lines.Add((number, line));
            number += 1 + (end.Length > 1 ? line.AsSpan().Count('\n') : 0);
        }
        return lines;
    }

    static Encoding GetEncoding(ReadOnlySpan<byte> file, out int mark)
    {
        foreach (var encoding in new Encoding[] { new UTF32Encoding(true, true), new UTF32Encoding(false, true), Encoding.UTF8, Encoding.BigEndianUnicode, Encoding.Unicode })
            if (file.StartsWith(encoding.Preamble))
            {
                mark = encoding.Preamble.Length;
                return encoding;
            }
        mark = 0;
        if (System.Text.Unicode.Utf8.IsValid(file)) return Encoding.UTF8;
        return CodePagesEncodingProvider.Instance.GetEncoding("GB2312") ?? throw new InvalidDataException("the file is not UTF-8");
    }

    /// <summary>A cell that is no text: without its note, edge quotes and blanks.</summary>
    public static string RemoveInvalidString(string s)
    {
        int note = s.IndexOf('#');
        if (note >= 0) s = s[..note];
        if (s.StartsWith('"')) s = s[1..];
        if (s.IndexOf('"') == s.Length - 1 && s.Length > 0) s = s[..^1];
        return s.Replace('；', ';').Trim();
    }

    /// <summary>Looks up a text of the form [name].</summary>
    public static bool TryConvertChinese(Dictionary<string, KeyNameValues> names, string s, out KeyNameValues value)
    {
        value = null;
        return names != null && s.Length > 1 && s[0] == '[' && s[^1] == ']' && names.TryGetValue(s[1..^1], out value);
    }

    public static bool TryInt(string s, out int value) => int.TryParse(s, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
    public static bool TryFloat(string s, out float value) => float.TryParse(s, NumberStyles.Float, CultureInfo.InvariantCulture, out value);

    public static bool TryConvertIntArray(string s, out int[] numbers) => TryNumbers(s, out numbers);
    public static bool TryConvertByteArray(string s, out byte[] numbers) => TryNumbers(s, out numbers);
    public static bool TryConvertUInt16Array(string s, out ushort[] numbers) => TryNumbers(s, out numbers);

    static bool TryNumbers<T>(string s, out T[] numbers) where T : INumber<T>
    {
        var parts = s.Split(NUMBER_COMBINE, StringSplitOptions.RemoveEmptyEntries);
        numbers = new T[parts.Length];
        for (int i = 0; i < parts.Length; i++)
            if (!T.TryParse(parts[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out numbers[i]))
            {
                numbers = null;
                return false;
            }
        if (parts.Length == 0) numbers = null;
        return parts.Length > 0;
    }

    /// <summary>Reads "key=value(argument,argument);…"; each part may be missing.</summary>
    public static bool TryConvertSet(string str, Dictionary<string, KeyNameValues> names, out DBCKeyValue[] set, Func<string, int> getString, TableSetRefrenceData refrence)
    {
        set = null;
        var pieces = str.Split(['\n', ';'], StringSplitOptions.RemoveEmptyEntries);
        if (pieces.Length == 0) return false;
        var elements = new DBCKeyValue[pieces.Length];
        for (int i = 0; i < pieces.Length; i++)
            if (!refrence.dbc.TryGetValue(pieces[i], out elements[i]))
            {
                if (!TryConvertElement(pieces[i], names, out elements[i], getString)) return false;
                refrence.dbc.Add(pieces[i], elements[i]);
            }
        set = elements;
        return true;
    }

    static bool TryConvertElement(string piece, Dictionary<string, KeyNameValues> names, out DBCKeyValue element, Func<string, int> getString)
    {
        element = new DBCKeyValue();
        var sides = piece.Split('=', StringSplitOptions.RemoveEmptyEntries);
        if (sides.Length == 0) return false;
        if (sides.Length == 2)
        {
            string key = sides[0];
            if (TryConvertChinese(names, key, out var name))
            {
                key = name.StrValue is { } text && !text.StartsWith('[') ? text : null;
                element.KeyInt = name.IntValue == int.MinValue ? LogicClientConfig.LocalStringConvert(key) : name.IntValue;
            }
            else if (!TryInt(key, out element.KeyInt)) element.KeyInt = LogicClientConfig.LocalStringConvert(key);
            element.KeyStrIndex = getString(key);
        }

        string value = sides[^1].Replace('，', ',');
        // A blank before the parenthesis makes it part of the text.
        bool cut = value.Contains('(') && !value.Contains(" (") && !value.Contains("\u00A0(");
        if (!cut)
        {
            if (value.Contains(',')) element.StrValueIndex = getString(value);
            else Value(value, names, element, getString);
            return true;
        }
        var parts = value.Split([',', '(', ')'], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 0) return false;
        int first = value[0] == '(' ? 0 : 1;
        if (first == 1) Value(parts[0], names, element, getString);
        if (parts.Length == first) return true;
        element.IntArray = new int[parts.Length - first];
        for (int i = first; i < parts.Length; i++)
            if (TryConvertChinese(names, parts[i], out var name)) element.IntArray[i - first] = name.IntValue;
            else if (!TryInt(parts[i], out element.IntArray[i - first])) return false;
        return true;
    }

    static void Value(string text, Dictionary<string, KeyNameValues> names, DBCKeyValue element, Func<string, int> getString)
    {
        if (TryConvertChinese(names, text, out var name)) (element.IntValue, element.StrValueIndex) = (name.IntValue, getString(name.StrValue));
        else if (TryInt(text, out element.IntValue)) return;
        else if (TryFloat(text, out float number)) element.IntValue = (int)number;
        else element.StrValueIndex = getString(text);
    }
}
