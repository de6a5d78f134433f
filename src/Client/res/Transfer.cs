using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using Com.Core;

namespace Com.Res;

/// <summary>One file from the server, over any line: it goes on where it was cut, and is looked at before it counts as there. Only what a server answers wrongly is given up soon.</summary>
public sealed class Transfer
{
    const int Tries = 4;
    /// <summary>Seconds: how long a line that is gone is waited for, and between two tries.</summary>
    const float NetWorkDownMaxTime = 60, Pause = 0.2f;

    readonly string address, file, coming;
    readonly RecordInfo record;
    readonly Routine run;
    WebRequest? request;

    public long Size { get; }
    public float Progress => IsDone ? 1 : request?.Progress ?? 0;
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
        try
        {
            using (var packed = new BrotliStream(File.OpenRead(coming), CompressionMode.Decompress))
            using (var target = File.Create(file))
            {
                packed.CopyTo(target);
                target.Flush(true);
            }
            if (!record.Fits(file)) return false;
        }
        catch (InvalidDataException) { return false; }
        File.Delete(coming);
        return true;
    }

    IEnumerator<Wait> Go()
    {
        int wrong = 0;
        for (float last = Time.Real; ;)
        {
            long before = Loaded;
            request = WebRequest.Download(address, coming, Size, IsGood, ResUpdateManager.WebTimeOut);
            yield return request;
            Error = request.Error;
            if (Error == null || Error.StartsWith(WebRequest.DiskError, StringComparison.Ordinal)) yield break;
            if (Error == "damaged") Error = "Check MD5 Fail";
            else if (Loaded > before) last = Time.Real;
            if ((Error == "Check MD5 Fail" || Error.StartsWith('4')) && ++wrong >= Tries) yield break;
            if (Time.Real - last > NetWorkDownMaxTime)
            {
                Error = "network overtime";
                yield break;
            }
            yield return Wait.RealSeconds(Pause);
        }
    }
}
