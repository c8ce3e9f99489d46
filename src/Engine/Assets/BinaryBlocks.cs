/*
 * Copies unmanaged structs to and from a stream as raw memory, singly or as deflated blocks, so a
 * struct's field order and padding are part of the stored format. WriteBlock packs an array with
 * PackedBlock.Of, and ReadBlock undoes it with the same T. WriteEach and ReadEach store a count
 * and leave each item to the caller's delegate.
 */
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
        // Fills the local in place through a span over it, and throws if the stream ends early.
        reader.ReadExactly(MemoryMarshal.AsBytes(new Span<T>(ref value)));
        return value;
    }

    public static void WriteBlock<T>(this BinaryWriter writer, T[] values) where T : unmanaged => writer.WritePacked(PackedBlock.Of(values));

    public static T[] ReadBlock<T>(this BinaryReader reader) where T : unmanaged
    {
        PackedBlock packed = reader.ReadPacked();
        var values = new T[packed.Count];
        packed.Unpack<T>(values);
        return values;
    }

    public static void WritePacked(this BinaryWriter writer, PackedBlock block)
    {
        writer.Write(block.Count);
        writer.Write(block.Bytes.Length);
        writer.Write(block.Bytes);
    }

    /// <summary>
    /// Arguments are evaluated from left to right, which matches the order in WritePacked: count,
    /// byte length, bytes.
    /// </summary>
    public static PackedBlock ReadPacked(this BinaryReader reader) => new(reader.ReadInt32(), reader.ReadBytes(reader.ReadInt32()));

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

/// <summary>A list of plain structs as it is stored.</summary>
internal readonly record struct PackedBlock(int Count, byte[] Bytes)
{
    public static PackedBlock Of<T>(T[] values) where T : unmanaged
    {
        var packed = new MemoryStream();
        // The deflater must be disposed before ToArray, as its last bytes are written only then.
        using (var deflater = new DeflateStream(packed, CompressionLevel.Optimal))
        {
            deflater.Write(MemoryMarshal.AsBytes(values.AsSpan()));
        }

        return new PackedBlock(values.Length, packed.ToArray());
    }

    /// <summary>Fills a span of as many structs.</summary>
    /// <exception cref="InvalidDataException">It is damaged.</exception>
    public void Unpack<T>(Span<T> values) where T : unmanaged
    {
        Span<byte> bytes = MemoryMarshal.AsBytes(values);
        using var inflater = new DeflateStream(new MemoryStream(Bytes), CompressionMode.Decompress);
        // The size must match exactly: three structs of 12 bytes need 36 bytes, and both a 35-byte
        // and a 37-byte result throw.
        if (inflater.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) < bytes.Length || inflater.ReadByte() >= 0)
        {
            throw new InvalidDataException("A block of it is damaged.");
        }
    }
}
