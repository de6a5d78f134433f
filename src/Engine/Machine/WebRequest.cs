using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Net.Http;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Fetches an address: http, https or file. The result can be read from the start of the frame after its end.</summary>
public sealed class WebRequest
{
    static readonly HttpClient far = new(new SocketsHttpHandler { AutomaticDecompression = System.Net.DecompressionMethods.All }) { Timeout = Timeout.InfiniteTimeSpan };
    static readonly HttpClient near = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = Timeout.InfiniteTimeSpan };
    /// <summary>A report of an error begins on the thread on which it happened.</summary>
    static readonly ConcurrentQueue<WebRequest> begun = new();
    static readonly List<WebRequest> running = new();

    /// <summary>How an error begins that another try would not mend.</summary>
    public const string DiskError = "disk: ";

    /// <summary>Bytes of an answer that is kept in memory; what may be larger is downloaded into a file.</summary>
    const int Largest = 64 << 20;

    readonly Task work;
    byte[] bytes = [];
    string? error;
    float progress;

    WebRequest(Func<WebRequest, Task> work)
    {
        this.work = Task.Run(() => work(this));
        begun.Enqueue(this);
    }

    WebRequest(string address, HttpMethod method, HttpContent? body, float timeout, string proxy = "") : this(request => request.Fetch(address, method, body, timeout, proxy)) { }

    /// <param name="timeout">In seconds, for the whole request.</param>
    public static WebRequest Get(string address, float timeout = 10) => new(address, HttpMethod.Get, null, timeout);
    public static WebRequest Post(string address, IEnumerable<KeyValuePair<string, string>> form, float timeout = 10) =>
        new(address, HttpMethod.Post, new FormUrlEncodedContent(form), timeout);
    /// <summary>Any other method or body, also through a proxy that is not the system's.</summary>
    public static WebRequest Send(string method, string address, byte[]? body, string contentType, float timeout = 10, string proxy = "")
    {
        var content = body is null ? null : new ByteArrayContent(body) { Headers = { ContentType = System.Net.Http.Headers.MediaTypeHeaderValue.Parse(contentType) } };
        return new(address, new HttpMethod(method), content, timeout, proxy);
    }

    /// <summary>Fetches a large file into a folder. What has come is kept when the line is cut, and the next try goes on from there.</summary>
    /// <param name="size">How long the file must be: more is not taken.</param>
    /// <param name="isGood">Looks at the complete file; one that is no good goes.</param>
    /// <param name="patience">How many seconds the answer may stand still; the whole may take as long as it needs.</param>
    public static WebRequest Download(string address, string file, long size, Func<string, bool> isGood, float patience = 10) => new(async request =>
    {
        await request.Save(address, file, size, patience);
        if (request.error != null) return;
        try
        {
            if (isGood(file)) return;
            request.error = "damaged";
            File.Delete(file);
        }
        catch (Exception e) { request.error = IsOfDisk(e) ? DiskError + e.Message : e.Message; }
    });

    // a file that has reached its limit is out of range
    static bool IsOfDisk(Exception e) => e is UnauthorizedAccessException or ArgumentOutOfRangeException || e.GetType() == typeof(IOException) && e.InnerException == null;

    /// <summary>Slow work with files, beside the frames and waited for like an answer. What it throws is its error.</summary>
    public static WebRequest Aside(Action work) => new(request =>
    {
        try { work(); }
        catch (Exception e) { request.error = e.Message; }
        return Task.CompletedTask;
    });

    public bool IsDone { get; private set; }
    /// <summary>Null when it went well.</summary>
    public string? Error => IsDone ? error : null;
    public float Progress => IsDone ? 1 : progress;
    /// <summary>Of the web, 200 for most that went well; 0 when nobody answered.</summary>
    public int Status { get; private set; }
    /// <summary>How long the answer is by its own word; -1 when it does not say.</summary>
    public long Length { get; private set; } = -1;
    public byte[] Bytes => IsDone ? bytes : [];
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>Without a window a frame waits for what was asked before it, so that every run is the same.</summary>
    internal static void StepAll()
    {
        while (begun.TryDequeue(out var request)) running.Add(request);
        for (int i = 0; i < running.Count; i++)
        {
            if (Host.Window is null) Task.WaitAny(running[i].work);
            running[i].IsDone = running[i].work.IsCompleted;
            if (running[i].work.Exception is { } failure) running[i].error ??= failure.GetBaseException().Message;       // what nobody expected is no success
        }
        if (running.Count > 0) running.RemoveAll(static r => r.IsDone);
    }

    async Task Fetch(string address, HttpMethod method, HttpContent? body, float timeout, string proxy)
    {
        using var time = new CancellationTokenSource(TimeSpan.FromSeconds(timeout));
        try
        {
            var uri = new Uri(address);
            if (uri.IsFile) { bytes = await File.ReadAllBytesAsync(uri.LocalPath, time.Token); return; }
            if (uri.Scheme is not ("http" or "https")) throw new NotSupportedException($"cannot fetch {uri.Scheme} addresses");
            using var message = new HttpRequestMessage(method, uri) { Content = body };
            using var through = proxy == "" ? null : new HttpClient(new SocketsHttpHandler { Proxy = new System.Net.WebProxy(proxy) });
            using var answer = await (through ?? (uri.IsLoopback ? near : far)).SendAsync(message, HttpCompletionOption.ResponseHeadersRead, time.Token);
            Status = (int)answer.StatusCode;
            if (!answer.IsSuccessStatusCode) error = $"{(int)answer.StatusCode} {answer.ReasonPhrase}";
            long? length = answer.Content.Headers.ContentLength;
            Length = length ?? -1;
            using var all = new MemoryStream();
            await using var stream = await answer.Content.ReadAsStreamAsync(time.Token);
            var part = new byte[64 * 1024];
            for (int read; (read = await stream.ReadAsync(part, time.Token)) > 0;)
            {
                if (all.Length > Largest) throw new InvalidDataException("the answer is too large");
                all.Write(part, 0, read);
                if (length > 0) progress = (float)all.Length / length.Value;
            }
            bytes = all.ToArray();
        }
        catch (OperationCanceledException) { error = "timed out"; }
        catch (Exception e) { error = e.Message; }
    }

    async Task Save(string address, string file, long size, float patience)
    {
        using var time = new CancellationTokenSource();
        void Wait() => time.CancelAfter(TimeSpan.FromSeconds(patience));
        try
        {
            var uri = new Uri(address);
            if (uri.Scheme is not ("http" or "https")) throw new NotSupportedException($"cannot fetch {uri.Scheme} addresses");
            Length = size;
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            await using var target = new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            if (target.Length > size) target.SetLength(0);
            target.Position = target.Length;
            if (target.Length == size && size > 0) return;
            using var message = new HttpRequestMessage(HttpMethod.Get, uri);
            if (target.Length > 0) message.Headers.Range = new(target.Length, null);
            Wait();
            using var answer = await (uri.IsLoopback ? near : far).SendAsync(message, HttpCompletionOption.ResponseHeadersRead, time.Token);
            if (!answer.IsSuccessStatusCode)
            {
                target.SetLength(0);
                error = $"{(int)answer.StatusCode} {answer.ReasonPhrase}";
                return;
            }
            if (answer.StatusCode != System.Net.HttpStatusCode.PartialContent) target.SetLength(target.Position = 0);
            await using var stream = await answer.Content.ReadAsStreamAsync(time.Token);
            var part = new byte[64 * 1024];
            while (true)
            {
                Wait();
                int read = await stream.ReadAsync(part, time.Token);
                if (read == 0) break;
                if (target.Position + read > size)
                {
                    target.SetLength(0);
                    error = "damaged";
                    return;
                }
                await target.WriteAsync(part.AsMemory(0, read), time.Token);
                progress = (float)target.Position / size;
            }
            if (target.Position < size) error = "cut off";
            else target.Flush(true);        // a rename that outlives a power cut must not name an empty file
        }
        catch (OperationCanceledException) { error = "timed out"; }
        // what goes wrong on the line has a reason below it
        catch (Exception e) when (IsOfDisk(e)) { error = DiskError + e.Message; }
        catch (Exception e) { error = e.Message; }
    }
}
