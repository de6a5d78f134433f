using System;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace Com.Res;

/// <summary>The web for scripts and for whoever reads the same file at the same time.</summary>
public sealed class Loader : CInstance<Loader>
{
    readonly Dictionary<string, Action<WebRequest>> LoaderList = new();
    uint m_request_index;

    /// <summary>A request to fill and then to start.</summary>
    /// <param name="method">GET, POST, HEAD, or BYTEBUFF, which posts a file.</param>
    /// <param name="timeout">In milliseconds.</param>
    public HTTPRequest Request(string url, string method, int timeout, Action<HTTPResponse>? callback) => new(++m_request_index, url, method, timeout, callback);

    /// <summary>Fetches an address or a file once for all who ask while it is on its way; each gets his mark back.</summary>
    public void StartLoad(string url, Action<object?, WebRequest>? callBack, object? markPar)
    {
        if (!AssetsPath.IsOpen(url)) throw new ArgumentException("this is not for scripts: " + url);
        url = AssetsPath.MergeUrl(url);
        bool known = LoaderList.TryGetValue(url, out var waiting);
        LoaderList[url] = waiting + (www => callBack?.Invoke(markPar, www));
        if (!known) Core.Facade.GameMgr.StartRoutine(Load(url));
    }

    IEnumerator<Wait> Load(string url)
    {
        var www = WebRequest.Get(url);
        yield return www;
        LoaderList.Remove(url, out var waiting);
        waiting!(www);
    }
}

public sealed class HTTPRequest(uint requestId, string url, string method, int timeout, Action<HTTPResponse>? callback)
{
    readonly string url = AssetsPath.IsOpen(url) ? url : throw new ArgumentException("this is not for scripts: " + url);
    readonly string method = method.ToUpperInvariant();
    readonly StringBuilder postBuilder = new();
    string? sent_file_path;
    string proxy = "";

    public string ContentType { get; set; } = "application/x-www-form-urlencoded";
    public uint GetID() => requestId;

    public void AddPostData(string key, string value) => SetPostData($"{Uri.EscapeDataString(key)}={Uri.EscapeDataString(value)}");
    /// <summary>A piece that is ready to be sent.</summary>
    public void SetPostData(string data) => postBuilder.Append(postBuilder.Length > 0 ? "&" : "").Append(data);

    public void SetProxy(string ip, int port) => proxy = $"http://{ip}:{port}";

    /// <summary>Only what lies in the player's folder can be sent.</summary>
    public void SetSentFilePath(string file_path) => sent_file_path = AssetsPath.InDataFolder(file_path);

    public void Start() => Core.Facade.GameMgr.StartRoutine(Send());

    IEnumerator<Wait> Send()
    {
        byte[]? body = method switch
        {
            "POST" => Encoding.UTF8.GetBytes(postBuilder.ToString()),
            "BYTEBUFF" when File.Exists(sent_file_path) => File.ReadAllBytes(sent_file_path),
            _ => null,
        };
        if (method == "BYTEBUFF" && body == null)
        {
            callback?.Invoke(new() { StatusCode = HTTPResponse.ERR_EXCEPTION, Error = "there is no such file" });
            yield break;
        }
        if (!System.Net.Http.Headers.MediaTypeHeaderValue.TryParse(ContentType, out _))
        {
            callback?.Invoke(new() { StatusCode = HTTPResponse.ERR_EXCEPTION, Error = "this is no content type: " + ContentType });
            yield break;
        }
        var request = WebRequest.Send(method == "BYTEBUFF" ? "POST" : method, url, body, ContentType, timeout / 1000f, proxy);
        yield return request;
        bool head = method == "HEAD";
        callback?.Invoke(request.Error != null ? new() { StatusCode = HTTPResponse.ERR_EXCEPTION, Error = request.Error }
            : new() { StatusCode = Math.Max(request.Status, 200), responseBytes = head ? null : request.Bytes, Error = head ? request.Length.ToString() : null });
    }
}

public sealed class HTTPResponse
{
    public const int ERR_EXCEPTION = -1;

    public int StatusCode { get; set; }
    public byte[]? responseBytes { get; set; }
    /// <summary>What went wrong; of a HEAD the length of the answer.</summary>
    public string? Error { get; set; }

    public string? GetResponseText() => responseBytes == null ? null : Encoding.UTF8.GetString(responseBytes);

    /// <summary>Into the player's folder, nowhere else.</summary>
    public void SaveResponseToFile(string path)
    {
        if (responseBytes == null || AssetsPath.InDataFolder(path) is not { } file) return;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, responseBytes);
    }
}
