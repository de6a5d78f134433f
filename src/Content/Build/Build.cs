using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;

namespace Compiler;

/// <summary>Runs the jobs that are due side by side, and remembers beside the packaged folder what it was made from.</summary>
public static class Build
{
    sealed record Done(string Key, string[] Files);

    /// <summary>Milliseconds after which whoever waits wants to know how far it is.</summary>
    const int Silence = 5000;

    /// <summary>Brings the packaged folder up to date. Gives the number of jobs that ran, and every mistake found.</summary>
    public static (int Ran, List<string> Mistakes) Run(IEnumerable<Func<string, IEnumerable<Job>>> steps, string content, string target)
    {
        Directory.CreateDirectory(target);
        string memory = Path.TrimEndingDirectorySeparator(target) + ".built";
        var before = Recall(memory);
        var now = new ConcurrentDictionary<string, Done>();
        var mistakes = new ConcurrentBag<string>();

        var jobs = new List<Job>();
        foreach (var step in steps)
            try { jobs.AddRange(step(content)); }
            catch (Mistake mistake) { mistakes.Add(mistake.Message); }

        string[] keys = [.. jobs.AsParallel().AsOrdered().Select(job => Key(job, content))];
        var due = new List<(Job Job, string Key)>();
        foreach (var (job, key) in jobs.Zip(keys))
            if (before.TryGetValue(job.Name, out var done) && done.Key == key && done.Files.All(f => File.Exists(Path.Combine(target, f)))) now[job.Name] = done;
            else due.Add((job, key));
        // what is interrupted has made some of them: until the end none counts as done
        if (due.Count > 0) Remember(memory, before.ToDictionary(d => d.Key, d => now.ContainsKey(d.Key) ? d.Value : d.Value with { Key = "" }));

        int made = 0, all = due.Sum(one => one.Job.Weight);
        long start = Environment.TickCount64;
        var cores = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount };       // else more and more begin while others wait, and memory runs out
        Parallel.ForEach(Partitioner.Create(due, EnumerablePartitionerOptions.NoBuffering), cores, one =>
        {
            var (job, key) = one;
            try
            {
                var files = new List<string>();
                foreach (var (path, data) in job.Make())
                {
                    Put(Path.Combine(target, path), data);
                    files.Add(path);
                }
                now[job.Name] = new(key, [.. files]);
            }
            catch (Exception e) when (Found(e) is { } found) { foreach (var m in found) mistakes.Add(m.Message); }
            int sum = System.Threading.Interlocked.Add(ref made, job.Weight), tenths = sum * 10 / all;
            if (tenths > (sum - job.Weight) * 10 / all && Environment.TickCount64 - start > Silence) Console.WriteLine($"content: {tenths * 10} %");
        });

        foreach (var twice in now.SelectMany(d => d.Value.Files.Select(f => (File: f, Job: d.Key))).GroupBy(f => f.File).Where(g => g.Count() > 1))
            mistakes.Add($"{string.Join(" and ", twice.Select(t => t.Job).Order())} both make {twice.Key}");
        if (mistakes.IsEmpty) Forget(target, before, now);
        else foreach (var (job, done) in before) now.TryAdd(job, done);
        if (due.Count > 0 || now.Count != before.Count) Remember(memory, now);
        return (due.Count, [.. mistakes.Distinct().Order(StringComparer.Ordinal)]);
    }

    /// <summary>A game that runs meanwhile reads the old file or the new one, never half of it.</summary>
    public static void Put(string file, byte[] data)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file + ".new", data);
        File.Move(file + ".new", file, overwrite: true);
    }

    /// <summary>The mistakes in an exception, or null when it is a fault of the compiler.</summary>
    static IEnumerable<Mistake>? Found(Exception e) => e switch
    {
        Mistake mistake => [mistake],
        AggregateException all when all.Flatten().InnerExceptions.All(i => i is Mistake) => all.Flatten().InnerExceptions.Cast<Mistake>(),
        _ => null,
    };

    /// <summary>Changes with the sources, wherever the content lies and however its folder is written.</summary>
    static string Key(Job job, string content)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(job.Version));
        foreach (var (name, file) in job.Sources.Select(f => (Path.GetRelativePath(content, f), f)).OrderBy(f => f.Item1, StringComparer.Ordinal))
        {
            hash.AppendData(Encoding.UTF8.GetBytes($"\n{name}\n"));
            if (File.Exists(file)) hash.AppendData(File.ReadAllBytes(file));
        }
        return Convert.ToHexString(hash.GetHashAndReset(), 0, 16);
    }

    /// <summary>Removes what nothing makes any more.</summary>
    static void Forget(string target, Dictionary<string, Done> before, IDictionary<string, Done> now)
    {
        var kept = now.Values.SelectMany(d => d.Files).ToHashSet();
        foreach (string file in before.Values.SelectMany(d => d.Files)) if (!kept.Contains(file)) File.Delete(Path.Combine(target, file));
    }

    static Dictionary<string, Done> Recall(string memory) => !File.Exists(memory) ? [] :
        File.ReadLines(memory).Select(l => l.Split('\t')).ToDictionary(w => w[0], w => new Done(w[1], w[2..]));

    static void Remember(string memory, IDictionary<string, Done> now) =>
        File.WriteAllLines(memory, now.OrderBy(d => d.Key, StringComparer.Ordinal).Select(d => string.Join('\t', [d.Key, d.Value.Key, .. d.Value.Files])));
}
