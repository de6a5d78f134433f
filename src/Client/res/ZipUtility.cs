using System;
using System.IO;
using System.IO.Compression;
using System.Linq;

/// <summary>Packs files and folders into an archive, and unpacks one. Whoever waits can look at how far it is.</summary>
public static class ZipUtility
{
    /// <summary>How far an archive is unpacked; it may leave entries out.</summary>
    public class UnzipCallback
    {
        public long totalSize, unzipSize;
        public volatile bool unzipCompleted;

        public virtual bool OnPreUnzip(ZipArchiveEntry entry) => true;
        public virtual void OnPostUnzip(ZipArchiveEntry entry) => unzipSize += entry.CompressedLength;
        public virtual void OnFinished(bool result) => unzipCompleted = result;
    }

    /// <summary>Unpacks beside the frames.</summary>
    public static WebRequest UnzipFileThread(string filePathName, string outputPath, UnzipCallback callback) => WebRequest.Aside(() =>
    {
        if (!UnzipFile(filePathName, outputPath, callback)) throw new InvalidDataException("the archive is damaged, or the disk is full");
    });

    /// <summary>Entries that would lead out of the folder are left out. What was written before a failure stays.</summary>
    public static bool UnzipFile(string filePathName, string outputPath, UnzipCallback? callback = null)
    {
        callback ??= new();
        bool done = false;
        try
        {
            string folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(outputPath)) + Path.DirectorySeparatorChar;
            using var archive = ZipFile.OpenRead(filePathName);
            (callback.totalSize, callback.unzipSize) = (new FileInfo(filePathName).Length, 0);
            Directory.CreateDirectory(folder);
            foreach (var entry in archive.Entries)
            {
                string target = Path.GetFullPath(Path.Combine(folder, entry.FullName));
                if (entry.FullName == "" || !target.StartsWith(folder, StringComparison.Ordinal) || !callback.OnPreUnzip(entry)) continue;
                if (entry.Name == "")
                {
                    Directory.CreateDirectory(target);
                    continue;
                }
                Directory.CreateDirectory(Path.GetDirectoryName(target)!);
                entry.ExtractToFile(target, true);
                callback.OnPostUnzip(entry);
            }
            done = true;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException or ArgumentException) { Debug.LogWarning($"_filePathName:{filePathName} _outputPath:{outputPath} {e.Message}"); }
        callback.OnFinished(done);
        return done;
    }

    /// <summary>A folder keeps its name in the archive. False: one of them is not there.</summary>
    public static bool Zip(string[] fileOrDirectoryArray, string outputPathName)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(outputPathName))!);
            using var archive = new ZipArchive(File.Create(outputPathName), ZipArchiveMode.Create);
            foreach (string place in fileOrDirectoryArray)
            {
                if (File.Exists(place)) archive.CreateEntryFromFile(place, Path.GetFileName(place));
                else if (!Directory.Exists(place)) return false;
                else
                {
                    string folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(place));
                    string Name(string path) => Path.GetRelativePath(Path.GetDirectoryName(folder)!, path).Replace('\\', '/');
                    foreach (string inner in Directory.GetDirectories(folder, "*", SearchOption.AllDirectories).Prepend(folder)) archive.CreateEntry(Name(inner) + "/");
                    foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories)) archive.CreateEntryFromFile(file, Name(file));
                }
            }
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Debug.LogWarning($"[ZipUtility.Zip]: {e.Message}");
            return false;
        }
    }
}
