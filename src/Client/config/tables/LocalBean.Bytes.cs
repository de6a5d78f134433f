using System;
using System.Buffers.Binary;
using System.Text;

namespace TableTool;

#nullable disable

// Rows as plain bytes: numbers with the highest byte first, the columns in their order. A file of them begins with their count.
public abstract partial class LocalBean
{
    // one row is read at a time
    static byte[] raws;
    static int position;

    /// <summary>The rows of a file; the first one stands at 4.</summary>
    public static int GetBeanCount(byte[] file) => BinaryPrimitives.ReadInt32BigEndian(file);

    /// <summary>Fills this row and answers where the next one begins; -1 when it has a column that has no form in bytes.</summary>
    public int readFromBytes(byte[] raws, int startPos)
    {
        (LocalBean.raws, position) = (raws, startPos);
        readShort(); // the row's length
        return ReadImpl() ? position : -1;
    }

    public virtual bool ReadImpl()
    {
        foreach (var column in Columns.Of(GetType()).List)
        {
            if (Read(column.Field.FieldType) is not { } value) return false;
            column.Field.SetValue(this, value);
        }
        return true;
    }

    static object Read(Type type) =>
        type == typeof(int) ? readInt() : type == typeof(long) ? readLong() : type == typeof(short) ? readShort()
        : type == typeof(float) ? readFloat() : type == typeof(double) ? readDouble() : type == typeof(bool) ? readBool()
        : type == typeof(byte) ? Take(1)[0] : type == typeof(string) ? readLocalString()
        : type == typeof(int[]) ? readArrayint() : type == typeof(float[]) ? readArrayfloat() : type == typeof(short[]) ? readArrayshort()
        : type == typeof(long[]) ? readArraylong() : type == typeof(double[]) ? readArraydouble() : type == typeof(bool[]) ? readArraybool()
        : type == typeof(string[]) ? readArraystring() : null;

    static ReadOnlySpan<byte> Take(int count)
    {
        var bytes = raws.AsSpan(position, count);
        position += count;
        return bytes;
    }

    protected static short readShort() => BinaryPrimitives.ReadInt16BigEndian(Take(2));
    protected static int readInt() => BinaryPrimitives.ReadInt32BigEndian(Take(4));
    protected static long readLong() => BinaryPrimitives.ReadInt64BigEndian(Take(8));
    protected static float readFloat() => BinaryPrimitives.ReadSingleBigEndian(Take(4));
    protected static double readDouble() => BinaryPrimitives.ReadDoubleBigEndian(Take(8));
    protected static bool readBool() => readShort() == 1;
    protected static DateTime readDate() => DateTime.UnixEpoch.AddMilliseconds(readLong());
    /// <summary>The length counts its own two bytes.</summary>
    protected static string readLocalString() => Encoding.UTF8.GetString(Take(readShort() - 2));
    protected static string readCommonString() => readLocalString();
    protected static void readBytes(byte[] datas, int n) { if (n > 0) Take(n).CopyTo(datas); }

    protected static int[] readArrayint() => readArray(readInt);
    protected static float[] readArrayfloat() => readArray(readFloat);
    protected static short[] readArrayshort() => readArray(readShort);
    protected static long[] readArraylong() => readArray(readLong);
    protected static double[] readArraydouble() => readArray(readDouble);
    protected static bool[] readArraybool() => readArray(readBool);
    protected static string[] readArraystring() => readArray(readLocalString);

    static T[] readArray<T>(Func<T> read)
    {
        var array = new T[readShort()];
        for (int i = 0; i < array.Length; i++) array[i] = read();
        return array;
    }
}
