using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using ClientLogic.Common.ConfigBase;

/// <summary>Takes the texts of hand-written configuration files apart.</summary>
public static class ConfigFunction
{
    public const char CONNECT_WORD = ',';
    /// <summary>The text that means no list.</summary>
    public const string UNEFFECTIVE_WORD = "null";

    /// <summary>The encoding of the last file read by GetLineString.</summary>
    public static Encoding? encoding { get; private set; }

    static string[] Parts(string s) => s == UNEFFECTIVE_WORD ? [] : s.Split(TableConverter.NUMBER_COMBINE, StringSplitOptions.RemoveEmptyEntries);
    static T[]? OrNothing<T>(IEnumerable<T> items) => items.ToArray() is { Length: > 0 } some ? some : null;
    static T[]? Numbers<T>(string s) where T : struct, INumber<T> =>
        OrNothing(Parts(s).Select(p => T.TryParse(p, null, out T value) ? value : (T?)null).OfType<T>());

    /// <summary>A part that is no number counts as 0.</summary>
    public static int[]? GetIntFromCombineStr(string s, string? otherSplitFlag = null) => OrNothing((string.IsNullOrEmpty(otherSplitFlag) || s == UNEFFECTIVE_WORD
        ? Parts(s) : s.Split(otherSplitFlag, StringSplitOptions.RemoveEmptyEntries)).Select(Utility.Convert.ToInt));
    /// <summary>"null" is a list too, one without an array.</summary>
    public static bool TryConvertIntArray(string s, out int[]? array)
    {
        array = null;
        return s == UNEFFECTIVE_WORD || TableConverter.TryConvertIntArray(s, out array!);
    }

    public static uint[]? GetUInt32FromCombineStr(string s) => Numbers<uint>(s);
    public static float[]? GetFloatFromCombineStr(string s) => Numbers<float>(s);
    public static double[]? GetDoubleFromCombineStr(string s) => Numbers<double>(s);
    public static string[]? GetStringFromCombineStr(string s, char splitFlag) =>
        s == UNEFFECTIVE_WORD ? null : s.Split(splitFlag, StringSplitOptions.RemoveEmptyEntries);
    public static bool[]? GetBooltFromCombineStr(string s) => OrNothing(Parts(s).Select(GetBoolFromStr));
    /// <summary>Classes by name, nothing at the place of an unknown one.</summary>
    public static Type?[]? GetTypetFromCombineStr(string s) =>
        OrNothing(Parts(s).Select(p => typeof(ConfigFunction).Assembly.GetType(p) ?? Type.GetType(p)));
    public static List<int[]?> GetIntLstFromCombineStr(string line, string split0, string split1, string emptyFlag) =>
        line.Split(split0, StringSplitOptions.RemoveEmptyEntries).Where(p => p != emptyFlag).Select(p => GetIntFromCombineStr(p, split1)).ToList();

    /// <summary>"(1,2),(3,4)" as its two pairs.</summary>
    public static List<string> SplitStringWithComma(string line)
    {
        var parts = line.Split("),", StringSplitOptions.RemoveEmptyEntries).ToList();
        for (int i = 0; i < parts.Count - 1; i++) parts[i] += ")";
        return parts;
    }

    public static bool GetBoolFromStr(string s) => TryConvertBool(s, out bool b) && b;

    public static bool TryConvertBool(string s, out bool b)
    {
        string word = s.ToLowerInvariant();
        b = word.StartsWith('1') || word.StartsWith("true");
        return b || word.StartsWith('0') || word.StartsWith("false");
    }

    public static string RepalaceTextEnter(string s) => s.Replace("\\n", "\n");
    /// <summary>Without its note; a colour is none.</summary>
    public static string RemoveInvalidString(string s) => s.Contains("color=#") ? s : s.Split('#')[0];

    // "(1,2,3)" or "1,2,3"; with any other count of numbers there is no vector.
    static bool TryParts(string s, Span<float> numbers)
    {
        var parts = s.Split([',', '(', ')'], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length != numbers.Length) return false;
        for (int i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], out numbers[i])) return false;
        return true;
    }

    public static bool TryGetVector2(string text, out Vector2 point)
    {
        Span<float> n = stackalloc float[2];
        bool fits = TryParts(text, n);
        point = fits ? new(n) : default;
        return fits;
    }

    public static bool TryGetVector3(string text, out Vector3 point)
    {
        Span<float> n = stackalloc float[3];
        bool fits = TryParts(text, n);
        point = fits ? new(n) : default;
        return fits;
    }

    public static bool TryGetVector4(string text, out Vector4 point)
    {
        Span<float> n = stackalloc float[4];
        bool fits = TryParts(text, n);
        point = fits ? new(n) : default;
        return fits;
    }

    /// <summary>The numbers in front of a bad one are kept.</summary>
    public static bool TryGetFloat3(string text, ref Float3 point)
    {
        var parts = text.Split([',', '(', ')'], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length != 3) return false;
        for (int i = 0; i < 3; i++)
        {
            if (!float.TryParse(parts[i], out float value)) return false;
            point[i] = value;
        }
        return true;
    }

    public static Vector2 GetVector2FromStr(string text) => TryGetVector2(text, out var v) ? v : default;
    public static Vector3 GetVector3FromStr(string text) => TryGetVector3(text, out var v) ? v : default;
    public static Vector4 GetVector4FromStr(string text) => TryGetVector4(text, out var v) ? v : default;
    public static Float3 ConverToFloat3(string text) => (Float3)GetVector3FromStr(text);
    public static Vector3[]? GetVector3FromCombineStr(string s) =>
        OrNothing(s.Split('|').Select(p => TryGetVector3(p, out var v) ? v : (Vector3?)null).OfType<Vector3>());
    public static Float3[]? GetFloat3FromCombineStr(string s) => GetVector3FromCombineStr(s) is { } list ? Array.ConvertAll(list, v => (Float3)v) : null;

    // The file itself, or all text files below a folder.
    static string[] Files(string path, bool warn = true)
    {
        string[] files = File.Exists(path) ? [path] : Directory.Exists(path) ? Directory.GetFiles(path, "*.txt", SearchOption.AllDirectories) : [];
        if (files.Length == 0 && warn) Debug.LogWarning("no configuration in " + path);
        return files;
    }

    static List<string> Kept(string text, bool withSlashes = false) => text.Split('\n').Select(line => line.Trim())
        .Where(line => line != "" && line[0] != '#' && (withSlashes || !line.StartsWith("//"))).ToList();

    /// <summary>The lines that say something, of a file or of all files in a folder.</summary>
    public static List<string>? GetLineString(string path)
    {
        var files = Files(path);
        if (files.Length > 0) encoding = Utility.FileEncoder.GetEncoding(files[^1]);
        return files.Length == 0 ? null : files.SelectMany(file => Kept(Utility.FileIO.ReadFile(file)!)).ToList();
    }

    public static Dictionary<string, List<string>>? GetLineStringAndFilePath(string path) =>
        Files(path) is { Length: > 0 } files ? files.ToDictionary(file => file, file => Kept(File.ReadAllText(file))) : null;
    public static List<string> GetLineFromString(string s) => Kept(s, true);

    public static List<string>? GetSingleStringFromFile(string path) =>
        Files(path, false) is { Length: > 0 } files ? files.SelectMany(file => GetSingleString(File.ReadAllText(file)) ?? []).ToList() : null;
    /// <summary>The cells of a text without its notes.</summary>
    public static string[]? GetSingleString(string line) => OrNothing(Cells(line).Select(RemoveInvalidString));
    public static float[] GetSingleFloat(string line) => Cells(line).Select(Utility.Convert.ToFloat).ToArray();
    static IEnumerable<string> Cells(string line) => line.Split(['\r', '\n', '\t'], StringSplitOptions.RemoveEmptyEntries).Where(cell => cell[0] != '#');

    public static string[]? GetDirectoryFileName(string path, string pattern, bool includeExtension) =>
        OrNothing((GetDirectoryFilePath(path, pattern == "" ? "*" : pattern) ?? []).Select(file => Path.GetFileName(file))
            .Select(name => includeExtension ? name : name.Split('.')[0]));
    /// <summary>With a pattern the whole tree is searched, without one only the folder.</summary>
    public static string[]? GetDirectoryFilePath(string path, string pattern, bool includeExtension = true) =>
        !Directory.Exists(path) ? null : pattern == "" ? Directory.GetFiles(path) : Directory.GetFiles(path, pattern, SearchOption.AllDirectories);

    public static string ConvertFullPathToEnginePath(string fullPath) => fullPath.Replace(Application.DataFolder, "Assets");
    public static string ConvertEnginePathToFullPath(string enginePath) => enginePath.Replace("Assets", Application.DataFolder);
}
