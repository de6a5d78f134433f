using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using GameProtocol;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>
/// The second way to the server: what games report beside their connection, such as how a run ended. It is written down for whoever runs the server and changes no account.
/// A game that has not heard the answer sends again, so each report counts once.
/// </summary>
sealed class Requests(Settings settings, Journal journal)
{
    const int Most = 1 << 20;
    const string Before = ".old";
    readonly object gate = new();
    readonly HashSet<string> known = [];
    StreamWriter? file;

    string Name => Path.Combine(settings.Data, "requests.txt");

    public async Task Take(HttpContext context)
    {
        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body);       // the web server limits its size
        int room = ushort.MaxValue - 2;     // what does not fit comes with the next question
        IProtocol answer = ProtocolFrame.Read(body.ToArray(), MessageType.Requests) switch
        {
            null => Said(CCommonRespMsg.MSG_FORMAT_ERROR),
            CUserLoginPacket => new CRespUserLoginPacket { m_arrayTimestampData = [new() { m_i64Timestamp = (ulong)DateTimeOffset.UtcNow.ToUnixTimeSeconds() }] },
            CReqAnnonceMailList asked => new CRespMailList { mailList = [.. Letters().Where(letter => letter.m_nMailID > asked.m_nLastMailID)
                .OrderBy(letter => letter.m_nMailID).TakeWhile(letter => (room -= letter.buildPacket().Length) >= 0)] },
            CProtocolBase request => Said(Write(request) ? CCommonRespMsg.MSG_RESPONSE_OK : CCommonRespMsg.MSG_RESP_DATA_EXIST),
            _ => Said(CCommonRespMsg.MSG_ARG_INVALID),
        };
        byte[] frame = answer.buildPacket();
        context.Response.ContentLength = frame.Length;
        await context.Response.Body.WriteAsync(frame);
    }

    /// <summary>What everybody reads once. A line of letters.txt is its number, its day, its title, "|" and the text.</summary>
    IEnumerable<CMailInfo> Letters()
    {
        string file = Path.Combine(settings.Data, "letters.txt");
        foreach (string line in File.Exists(file) ? File.ReadAllLines(file) : [])
        {
            if (line.StartsWith('#') || line.Trim() == "") continue;
            if (line.Split('|', 2) is [var head, var text] && head.Split(' ', 3) is [var id, var day, var title]
                && uint.TryParse(id, out uint number) && DateTime.TryParse(day, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date))
                yield return new()
                {
                    m_nMailID = number, m_strTitle = title.Trim(), m_strContent = text.Trim().Replace("\\n", "\n"),
                    m_nMailType = (ushort)CMailInfo.eMailType.ENormalMailType, m_i64PubTime = (ulong)new DateTimeOffset(date).ToUnixTimeSeconds(),
                };
            else journal.Write($"letters.txt: {line}: a letter has a number, a day, a title, \"|\" and a text");
        }
    }

    static CCommonRespMsg Said(short code) => new() { m_nStatusCode = (ushort)code };

    bool Write(CProtocolBase request)
    {
        // its fields in their own order; the number of the transaction is among them
        string fields = string.Join(' ', request.GetType().GetFields().Select(f => $"{f.Name}={Show(f.GetValue(request))}"));
        string line = $"{Clean(request.m_strDeviceID)} {Clean(request.m_strUserID)} {request.GetType().Name} {fields}";
        lock (gate)
        {
            if (file == null)
            {
                known.Clear();
                foreach (string name in (string[])[Name + Before, Name])
                    if (File.Exists(name)) known.UnionWith(File.ReadLines(name).Select(old => old[(old.IndexOf(' ') + 1)..]));
                file = new StreamWriter(Name, true) { AutoFlush = true };
            }
            if (known.Contains(line)) return false;
            file.WriteLine($"{DateTime.UtcNow:yyyy-MM-ddTHH:mm:ss} {line}");
            known.Add(line);        // what a full disk did not take may come again
            if (file.BaseStream.Length < Most) return true;
            file.Dispose();
            file = null;
            File.Move(Name, Name + Before, true);
            return true;
        }
    }

    static string Show(object? value) => value switch
    {
        Array list => $"[{string.Join(',', list.Cast<object>().Select(Show))}]",
        CEquipmentItem item => $"{item.m_nEquipID}x{item.m_nFragment}",
        CMaterialItem item => $"{item.m_nEquipID}x{item.m_nMaterial}",
        CCommonRespMsg message => $"{message.m_nStatusCode}",
        _ => Clean($"{value}"),
    };

    static string Clean(string text) => string.Concat(text.Take(64).Select(c => char.IsLetterOrDigit(c) || c is '-' or '_' or '.' ? c : '?'));
}
