using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>Stores plain structs as their bytes, and lists of them packed.</summary>
internal static class BinaryBlocks
{
    public static void WriteStruct<T>(this BinaryWriter writer, T value) where T : unmanaged =>
        writer.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));

    public static T ReadStruct<T>(this BinaryReader reader) where T : unmanaged
    {
        T value = default;
        reader.ReadExactly(MemoryMarshal.AsBytes(new Span<T>(ref value)));
        return value;
    }

    public static void WriteBlock<T>(this BinaryWriter writer, T[] values) where T : unmanaged
    {
        Span<byte> bytes = MemoryMarshal.AsBytes(values.AsSpan());
        byte[] packed = new byte[BrotliEncoder.GetMaxCompressedLength(bytes.Length)];
        BrotliEncoder.TryCompress(bytes, packed, out int length, quality: 4, window: 20);
        writer.Write(values.Length);
        writer.Write(length);
        writer.Write(packed, 0, length);
    }

    public static T[] ReadBlock<T>(this BinaryReader reader) where T : unmanaged
    {
        T[] values = new T[reader.ReadInt32()];
        Span<byte> bytes = MemoryMarshal.AsBytes(values.AsSpan());
        return BrotliDecoder.TryDecompress(reader.ReadBytes(reader.ReadInt32()), bytes, out int length) && length == bytes.Length
            ? values
            : throw new InvalidDataException("A block of it is damaged.");
    }

    public static void WriteEach<T>(this BinaryWriter writer, IReadOnlyCollection<T> items, Action<T> write)
    {
        writer.Write(items.Count);
        foreach (T item in items)
        {
            write(item);
        }
    }

    public static T[] ReadEach<T>(this BinaryReader reader, Func<T> read) =>
        [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => read())];
}
