using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using Com.Core;

namespace Com.Res;

/// <summary>One file from the server, over any line: it goes on where it was cut, and is looked at before it counts as there. Only what a server answers wrongly is given up soon.</summary>
public sealed class Transfer
{
    public const string LineGone = "network overtime";
    const int Tries = 4;
    /// <summary>Seconds: how long a line that is gone is waited for, and between two tries.</summary>
    const float NetWorkDownMaxTime = 60, Pause = 0.2f, Soon = 3;

    readonly string address, file, coming;
    readonly RecordInfo record;
    readonly Routine run;
    WebRequest? request;
    float last, come;

    public long Size { get; }
    public float Progress => Error == null ? 1 : request is { IsDone: false, Progress: > 0 and var part } ? part : come;
    /// <summary>Nothing has come for some seconds.</summary>
    public bool IsWaiting => !IsDone && request is not { IsDone: false, Progress: > 0 } && Time.Real - last > Soon;
    public bool IsDone => !run.Running;
    /// <summary>Null when the file is there.</summary>
    public string? Error { get; private set; } = "not finished";

    public Transfer(string address, string file, RecordInfo record)
    {
        (this.address, this.file, this.record) = (address, file, record);
        coming = record.Z == null ? file : file + RecordInfo.Packed;
        Size = long.TryParse(record.Z ?? record.S, out long size) ? size : 0;
        run = Facade.GameMgr.Run(Go());
    }

    public static implicit operator Wait(Transfer transfer) => transfer.run;

    long Loaded => File.Exists(coming) ? new FileInfo(coming).Length : 0;

    bool IsGood(string _)
    {
        if (coming == file) return record.Fits(file);
        bool isGood = Unpack() && record.Fits(file);
        File.Delete(isGood ? coming : file);
        return isGood;
    }

    /// <summary>False for what is no packed file, or would be larger than it may.</summary>
    bool Unpack()
    {
        long left = long.Parse(record.S);
        var part = new byte[64 * 1024];
        using var packed = new BrotliStream(File.OpenRead(coming), CompressionMode.Decompress);
        using var target = File.Create(file);
        while (true)
        {
            int read;
            try { read = packed.Read(part); }
            catch (Exception e) when (e is InvalidDataException or InvalidOperationException) { return false; }
            if (read == 0) break;
            if ((left -= read) < 0) return false;
            target.Write(part, 0, read);
        }
        target.Flush(true);
        return left == 0;
    }

    IEnumerator<Wait> Go()
    {
        int wrong = 0;
        for (last = Time.Real; ;)
        {
            long before = Loaded;
            come = (float)before / Math.Max(1, Size);
            request = WebRequest.Download(address, coming, Size, IsGood, ResUpdateManager.WebTimeOut);
            yield return request;
            Error = request.Error;
            if (Error == null || Error.StartsWith(WebRequest.DiskError, StringComparison.Ordinal)) yield break;
            if (Error == "damaged") Error = "Check MD5 Fail";
            else if (Loaded > before) last = Time.Real;
            if ((Error == "Check MD5 Fail" || Error.StartsWith('4')) && ++wrong >= Tries) yield break;
            if (Time.Real - last > NetWorkDownMaxTime)
            {
                Error = LineGone;
                yield break;
            }
            yield return Wait.RealSeconds(Pause);
        }
    }
}
