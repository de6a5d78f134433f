using System;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace GameProtocol;

/// <summary>A record of the request channel: names its fields once, in their order, for writing and reading alike.</summary>
public interface IProtocol
{
    ushort GetMsgType { get; }
    void Fields(ProtocolFields f);
}

/// <summary>Numbers of fixed width, little end first; texts and lists behind their 16-bit length.</summary>
public sealed class ProtocolFields
{
    readonly BinaryWriter? writer;
    readonly BinaryReader? reader;

    public ProtocolFields(BinaryWriter writer) => this.writer = writer;
    public ProtocolFields(BinaryReader reader) => this.reader = reader;

    public bool IsReading => reader != null;

    public void U8(ref byte value) { if (reader != null) value = reader.ReadByte(); else writer!.Write(value); }
    public void I16(ref short value) { if (reader != null) value = reader.ReadInt16(); else writer!.Write(value); }
    public void U16(ref ushort value) { if (reader != null) value = reader.ReadUInt16(); else writer!.Write(value); }
    public void U32(ref uint value) { if (reader != null) value = reader.ReadUInt32(); else writer!.Write(value); }
    public void I64(ref long value) { if (reader != null) value = reader.ReadInt64(); else writer!.Write(value); }
    public void U64(ref ulong value) { if (reader != null) value = reader.ReadUInt64(); else writer!.Write(value); }

    public void Text(ref string value)
    {
        if (reader != null)
        {
            int length = reader.ReadUInt16();
            byte[] bytes = reader.ReadBytes(length);
            if (bytes.Length < length) throw new EndOfStreamException();
            value = Encoding.UTF8.GetString(bytes);
            return;
        }
        byte[] text = Encoding.UTF8.GetBytes(value ?? "");
        writer!.Write(Length(text.Length));
        writer.Write(text);
    }

    public void One<T>(ref T? value) where T : IProtocol, new() => (value ??= new()).Fields(this);

    /// <summary>A missing list is an empty one.</summary>
    public void List<T>(ref T[]? list) where T : IProtocol, new()
    {
        if (reader != null)
        {
            list = new T[reader.ReadUInt16()];
            for (int i = 0; i < list.Length; i++) (list[i] = new()).Fields(this);
            return;
        }
        writer!.Write(Length(list?.Length ?? 0));
        foreach (var one in list ?? []) one.Fields(this);
    }

    static ushort Length(int length) => length <= ushort.MaxValue ? (ushort)length : throw new InvalidDataException("too long for a request");
}

/// <summary>The frame around each message: a mark, the type, the length, the fields.</summary>
public static class ProtocolFrame
{
    const byte Tag = 13;

    public static byte[] buildPacket(this IProtocol message)
    {
        var body = new MemoryStream();
        message.Fields(new(new BinaryWriter(body)));
        if (body.Length > ushort.MaxValue) throw new InvalidDataException("too long for a request");
        var frame = new MemoryStream();
        using var writer = new BinaryWriter(frame);
        writer.Write(Tag);
        writer.Write(message.GetMsgType);
        writer.Write((ushort)body.Length);
        writer.Write(body.ToArray());
        return frame.ToArray();
    }

    /// <summary>Reads a frame whose type has a record here; null when it has none or the bytes are no frame.</summary>
    public static IProtocol? Read(byte[] frame, IReadOnlyDictionary<ushort, Func<IProtocol>> known)
    {
        try
        {
            using var reader = new BinaryReader(new MemoryStream(frame));
            if (reader.ReadByte() != Tag || !known.TryGetValue(reader.ReadUInt16(), out var make) || reader.ReadUInt16() != frame.Length - 5) return null;
            var message = make();
            message.Fields(new(reader));
            return message;
        }
        catch (EndOfStreamException) { return null; }
    }
}
