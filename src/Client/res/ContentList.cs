using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;

namespace Com.Res;

/// <summary>Every file of one version of the content, as its two manifests tell it. Whoever makes the game has signed them: what they don't name is never used.</summary>
public sealed class ContentList
{
    public const string Signature = AssetsPath.RECORD + "Signature.txt";

    /// <summary>What belongs to a list: versions, manifests and, last, their signature.</summary>
    public static readonly string[] Parts =
        [AssetsPath.APP_VERSION, AssetsPath.RES_VERSION, AssetsPath.RECORD + AssetsPath.DATA_MANIFEST, AssetsPath.RECORD + AssetsPath.RES_MANIFEST, Signature];

    public required string App { get; init; }
    public required string Version { get; init; }
    /// <summary>By their place below the platform's folder.</summary>
    public required Dictionary<string, RecordInfo> Files { get; init; }

    /// <summary>Reads the list of a folder; null when a part is missing or damaged. A key asks for its signature.</summary>
    public static ContentList? Read(string folder, string? publicKey = null)
    {
        try
        {
            byte[][] parts = [.. Parts.SkipLast(1).Select(part => File.ReadAllBytes(Path.Combine(folder, part)))];
            if (publicKey != null && !Signing.IsSigned(parts, File.ReadAllText(Path.Combine(folder, Signature)), publicKey)) return null;
            var data = ResPackPath.ReadManifest(Path.Combine(folder, Parts[2]));
            var bundles = ResPackPath.ReadManifest(Path.Combine(folder, Parts[3]));
            if (data == null) return null;
            var files = new Dictionary<string, RecordInfo>(data);
            foreach (var (name, record) in bundles ?? []) files[AssetsPath.ASSET_BUNDLES + name] = record;
            return files.Keys.All(IsInside) ? new() { App = Text(parts[0]), Version = Text(parts[1]), Files = files } : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }

        static string Text(byte[] part) => Encoding.UTF8.GetString(part).Trim();
    }

    /// <summary>A name from outside must not lead anywhere else.</summary>
    static bool IsInside(string name) =>
        (name.StartsWith(AssetsPath.CONFIG_RES, StringComparison.Ordinal) || name.StartsWith(AssetsPath.ASSET_BUNDLES, StringComparison.Ordinal))
        && Path.GetFullPath(name, "/") == "/" + name;

    /// <summary>Signs the list that lies in a folder.</summary>
    public static void Sign(string folder, ECDsa key) =>
        File.WriteAllText(Path.Combine(folder, Signature), Signing.Sign([.. Parts.SkipLast(1).Select(part => File.ReadAllBytes(Path.Combine(folder, part)))], key));
}

/// <summary>A newer program, and where players get it. It travels as "version|address|words|signature".</summary>
public sealed record ProgramOffer(string Version, string Address, string Words)
{
    // what is signed for one purpose is no answer to another question
    byte[][] Parts => [.. new[] { "program", Version, Address, Words }.Select(Encoding.UTF8.GetBytes)];

    /// <summary>Null when it is not from whoever made this game.</summary>
    public static ProgramOffer? Read(string text, string? publicKey) =>
        publicKey != null && text.Trim().Split('|') is [var version, var address, var words, var signature, ..]
        && new ProgramOffer(version, address, words) is var offer && Signing.IsSigned(offer.Parts, signature, publicKey) ? offer : null;

    public string Signed(ECDsa key) => $"{Version}|{Address}|{Words}|{Signing.Sign(Parts, key)}";
}

/// <summary>What games take from their maker alone.</summary>
static class Signing
{
    public static bool IsSigned(byte[][] parts, string signature, string publicKey)
    {
        try
        {
            using var key = ECDsa.Create();
            key.ImportSubjectPublicKeyInfo(System.Convert.FromBase64String(publicKey), out _);
            return key.VerifyData(Joined(parts), System.Convert.FromBase64String(signature), HashAlgorithmName.SHA256);
        }
        catch (Exception e) when (e is FormatException or CryptographicException) { return false; }
    }

    public static string Sign(byte[][] parts, ECDsa key) => System.Convert.ToBase64String(key.SignData(Joined(parts), HashAlgorithmName.SHA256));

    // each with its length, so that no part can pass into the next
    static byte[] Joined(byte[][] parts) => [.. parts.SelectMany(part => BitConverter.GetBytes(part.Length).Concat(part))];
}
