/*
 * Thin wrappers that forward to the Write and Read overloads and pass on their results, for
 * callers that prefer to spell out the type.
 */
namespace ClientNet.Network;

// The same calls under the name of their type.
public sealed partial class PacketStream
{
    public bool WriteWriteSize(byte[] buf, int write_size) => Write(buf, write_size);
    public bool ReadReadSize(byte[] buf, int read_size) => Read(buf, read_size);
    /// <summary>
    /// The declared parameter type selects the overload, not the method's name. Changing a
    /// parameter's type can therefore select another overload and alter the bytes written.
    /// </summary>
    public void WriteBool(bool value) => Write(value);
    public void WriteByte(byte value) => Write(value);
    public void WriteShort(short value) => Write(value);
    public void WriteUShort(ushort value) => Write(value);
    public void WriteInt(int value) => Write(value);
    public void WriteUInt(uint value) => Write(value);
    public void WriteLong(long value) => Write(value);
    public void WriteULong(ulong value) => Write(value);
    public void WriteFloat(float value) => Write(value);
    public bool WriteArrayByte(byte[] values) => Write(values);
    public bool WriteArrayShort(short[] values) => Write(values);
    public bool WriteArrayUShort(ushort[] values) => Write(values);
    public bool WriteArrayInt(int[] values) => Write(values);
    public bool WriteArrayUInt(uint[] values) => Write(values);
    /// <summary>
    /// The caller supplies the array to be filled, and the bool comes straight from Read.
    /// </summary>
    public bool ReadArrayByte(byte[] values) => Read(values);
    public bool ReadArrayShort(short[] values) => Read(values);
    public bool ReadArrayUShort(ushort[] values) => Read(values);
    public bool ReadArrayInt(int[] values) => Read(values);
    public bool ReadArrayUInt(uint[] values) => Read(values);
}
