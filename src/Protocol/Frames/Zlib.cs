/*
 * Packs bytes into a zlib stream in memory, and unpacks one into a buffer that the caller has
 * sized. Compress answers empty input with a fixed stream, whose length is also the least that
 * Decompress accepts. Decompress inflates first, then compares its own Adler-32 of the result with
 * the stream's last four bytes.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Vexmoor.Protocol;

/// <summary>Whole zlib streams. Unlike <see cref="ZLibStream"/> alone, it writes one for empty data and refuses a truncated one.</summary>
public static class Zlib
{
    private const int ChecksumLength = 4;

    private static ReadOnlySpan<byte> EmptyStream => [0x78, 0x9C, 0x03, 0x00, 0x00, 0x00, 0x00, 0x01];

    public static ArraySegment<byte> Compress(ReadOnlySpan<byte> data)
    {
        if (data.IsEmpty)
        {
            return EmptyStream.ToArray();
        }

        var output = new MemoryStream();
        // Disposal writes the last block and the checksum, so it must come before the length is
        // read; a closed output would throw there.
        using (var deflater = new ZLibStream(output, CompressionLevel.Optimal, leaveOpen: true))
        {
            deflater.Write(data);
        }

        // Shares the buffer, which may be longer than the segment.
        return new ArraySegment<byte>(output.GetBuffer(), 0, (int)output.Length);
    }

    /// <summary>Returns the number of bytes written.</summary>
    /// <exception cref="InvalidDataException">The stream is damaged, cut short, or holds more than <paramref name="output"/>.</exception>
    public static int Decompress(ArraySegment<byte> stream, Span<byte> output)
    {
        if (stream.Count < EmptyStream.Length)
        {
            throw new InvalidDataException("The compressed data is cut short.");
        }

        using var inflater = new ZLibStream(new MemoryStream(stream.Array!, stream.Offset, stream.Count), CompressionMode.Decompress);
        int length = inflater.ReadAtLeast(output, output.Length, throwOnEndOfStream: false);
        // A full buffer alone does not show that the data ends there.
        if (inflater.ReadByte() >= 0)
        {
            throw new InvalidDataException($"The compressed data holds more than {output.Length} bytes.");
        }

        // The inflater may take a cut for an ordinary end; then these bytes are no checksum of the
        // output.
        if (BinaryPrimitives.ReadUInt32BigEndian(stream.AsSpan(stream.Count - ChecksumLength)) != Adler32(output[..length]))
        {
            throw new InvalidDataException("The compressed data is cut short.");
        }

        return length;
    }

    private static uint Adler32(ReadOnlySpan<byte> data)
    {
        const uint modulus = 65521;
        // From reduced sums, this many bytes of 255 still keep high within 32 bits.
        const int longestRunWithoutOverflow = 5552;
        uint low = 1;
        uint high = 0;
        while (!data.IsEmpty)
        {
            int run = Math.Min(data.Length, longestRunWithoutOverflow);
            foreach (byte value in data[..run])
            {
                low += value;
                high += low;
            }

            low %= modulus;
            high %= modulus;
            data = data[run..];
        }

        // The single byte 97 makes both sums 98, giving 0x00620062.
        return high << 16 | low;
    }
}
