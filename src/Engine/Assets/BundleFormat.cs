using System.Runtime.InteropServices;
using System.Text;

namespace Vexmoor.Engine;

/// <summary>One asset as it goes into a bundle. <c>Kind</c> is the short name of its class.</summary>
public sealed record BundleItem(string Name, string Kind, byte[] Bytes);

/// <summary>The bundle file: a mark, the list of its assets with their lengths, their bytes in that order, a checksum of it all.</summary>
public static class BundleFormat
{
    private const uint Mark = 0x32425856;

    public static byte[] Write(IReadOnlyCollection<BundleItem> items)
    {
        var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(Mark);
        writer.Write(items.Count);
        foreach (BundleItem item in items)
        {
            writer.Write(item.Name);
            writer.Write(item.Kind);
            writer.Write(item.Bytes.Length);
        }

        foreach (BundleItem item in items)
        {
            writer.Write(item.Bytes);
        }

        writer.Write(Checksum(stream, stream.Length));
        return stream.ToArray();
    }

    /// <summary>The stored form of every asset of a file, for packing them anew.</summary>
    public static IEnumerable<BundleItem> Read(string path)
    {
        byte[] file = File.ReadAllBytes(path);
        return ReadEntries(new MemoryStream(file))
            .Select(entry => new BundleItem(entry.Name, entry.KindName, file.AsSpan((int)entry.Offset, entry.Length).ToArray()));
    }

    /// <summary>False for a file of another format, and for one that is cut short.</summary>
    public static bool CanRead(string path)
    {
        using FileStream file = File.OpenRead(path);
        try
        {
            ReadEntries(file);
            return true;
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or FormatException)
        {
            return false;
        }
    }

    internal static List<BundleEntry> ReadEntries(Stream stream)
    {
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        if (reader.ReadUInt32() != Mark)
        {
            throw new InvalidDataException("It is no bundle.");
        }

        var entries = new List<BundleEntry>();
        for (int count = reader.ReadInt32(); count > 0; count--)
        {
            entries.Add(new BundleEntry(reader.ReadString(), reader.ReadString(), reader.ReadInt32()));
        }

        long offset = stream.Position;
        foreach (BundleEntry entry in entries)
        {
            entry.Offset = offset;
            offset += (uint)entry.Length;
        }

        return offset + sizeof(uint) == stream.Length
            ? entries
            : throw new InvalidDataException("Its length does not match its list of assets.");
    }

    /// <summary>Reads the whole file, and throws unless every byte is as it was written.</summary>
    internal static void Verify(Stream stream)
    {
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        if (Checksum(stream, stream.Length - sizeof(uint)) != reader.ReadUInt32())
        {
            throw new InvalidDataException("Its bytes do not match its checksum.");
        }
    }

    /// <summary>Of the stream's first bytes; leaves the stream behind them.</summary>
    private static uint Checksum(Stream stream, long length)
    {
        Span<byte> buffer = stackalloc byte[1 << 15];
        uint sum = uint.MaxValue;
        stream.Position = 0;
        for (long left = length; left > 0; left -= buffer.Length)
        {
            Span<byte> piece = buffer[..(int)Math.Min(left, buffer.Length)];
            stream.ReadExactly(piece);
            foreach (ulong word in MemoryMarshal.Cast<byte, ulong>(piece))
            {
                sum = BitOperations.Crc32C(sum, word);
            }

            foreach (byte rest in piece[^(piece.Length % sizeof(ulong))..])
            {
                sum = BitOperations.Crc32C(sum, rest);
            }
        }

        return sum;
    }
}

internal sealed class BundleEntry(string name, string kind, int length)
{
    public string Name => name;

    public string KindName => kind;

    public int Length => length;

    public long Offset { get; set; }

    public Asset? Loaded { get; set; }

    public AssetKind? Kind => field ??= AssetKind.Of(ContentTypes.Find(kind, typeof(Asset)));
}
