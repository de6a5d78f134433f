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

    readonly Task work;
    byte[] bytes = [];
    string? error;
    float progress;

    WebRequest(string address, HttpMethod method, HttpContent? body, float timeout)
    {
        work = Task.Run(() => Fetch(address, method, body, timeout));
        begun.Enqueue(this);
    }

    /// <param name="timeout">In seconds, for the whole request.</param>
    public static WebRequest Get(string address, float timeout = 10) => new(address, HttpMethod.Get, null, timeout);
    public static WebRequest Post(string address, IEnumerable<KeyValuePair<string, string>> form, float timeout = 10) =>
        new(address, HttpMethod.Post, new FormUrlEncodedContent(form), timeout);
    /// <summary>Any other method or body.</summary>
    public static WebRequest Send(string method, string address, byte[]? body, string contentType, float timeout = 10)
    {
        var content = body is null ? null : new ByteArrayContent(body) { Headers = { ContentType = new(contentType) } };
        return new(address, new HttpMethod(method), content, timeout);
    }

    public bool IsDone { get; private set; }
    /// <summary>Null when it went well.</summary>
    public string? Error => IsDone ? error : null;
    public float Progress => IsDone ? 1 : progress;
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
            if (Host.Window is null) running[i].work.Wait();
            running[i].IsDone = running[i].work.IsCompleted;
        }
        if (running.Count > 0) running.RemoveAll(static r => r.IsDone);
    }

    async Task Fetch(string address, HttpMethod method, HttpContent? body, float timeout)
    {
        using var time = new CancellationTokenSource(TimeSpan.FromSeconds(timeout));
        try
        {
            var uri = new Uri(address);
            if (uri.IsFile) { bytes = await File.ReadAllBytesAsync(uri.LocalPath, time.Token); return; }
            if (uri.Scheme is not ("http" or "https")) throw new NotSupportedException($"cannot fetch {uri.Scheme} addresses");
            using var message = new HttpRequestMessage(method, uri) { Content = body };
            using var answer = await (uri.IsLoopback ? near : far).SendAsync(message, HttpCompletionOption.ResponseHeadersRead, time.Token);
            if (!answer.IsSuccessStatusCode) error = $"{(int)answer.StatusCode} {answer.ReasonPhrase}";
            long? length = answer.Content.Headers.ContentLength;
            Length = length ?? -1;
            using var all = new MemoryStream();
            await using var stream = await answer.Content.ReadAsStreamAsync(time.Token);
            var part = new byte[64 * 1024];
            for (int read; (read = await stream.ReadAsync(part, time.Token)) > 0;)
            {
                all.Write(part, 0, read);
                if (length > 0) progress = (float)all.Length / length.Value;
            }
            bytes = all.ToArray();
        }
        catch (OperationCanceledException) { error = "timed out"; }
        catch (Exception e) { error = e.Message; }
    }
}
