/*
 * Turns the bytes of a TGA picture into a texture. LoadFromData checks the header against the data
 * before it allocates anything, has Unpack expand run-length packets into plain pixels, and passes
 * each pixel through ToRgba. Rows stay in file order, and SetPixels is told which way they run.
 * Require turns each failed check into an InvalidDataException.
 */
using System.Buffers.Binary;

namespace Vexmoor.Client;

/// <summary>Decodes true-colour TGA pictures, plain or run-length packed. One of another kind comes out transparent.</summary>
public static class TGALoader
{
    public const int TgaHeaderSize = 18;

    private const int LongestSide = 8192;
    private const int LongestRun = 128;
    private const byte RunFlag = 0x80, RightToLeft = 0x10, TopDown = 0x20;

    public static Texture2D LoadFromFile(string path) => LoadFromData(File.ReadAllBytes(path));

    /// <exception cref="InvalidDataException">The data is cut short, or its header claims a size that it cannot have.</exception>
    public static Texture2D LoadFromData(ReadOnlySpan<byte> image)
    {
        Require(image.Length >= TgaHeaderSize && image.Length >= TgaHeaderSize + image[0]);
        (int width, int height) =
            (BinaryPrimitives.ReadUInt16LittleEndian(image[12..]), BinaryPrimitives.ReadUInt16LittleEndian(image[14..]));
        int type = image[2];
        int pixelSize = image[16] / 8;
        byte descriptor = image[17];
        ReadOnlySpan<byte> data = image[(TgaHeaderSize + image[0])..];
        // The side limits come first so that the products below fit an int. One packet byte yields
        // at most 128 pixels, so a tiny file cannot claim a huge picture.
        Require(width is > 0 and <= LongestSide && height is > 0 and <= LongestSide && width * height <= (long)data.Length * LongestRun);

        byte[] rgba = new byte[width * height * 4];
        if (image[1] == 0 && type is 2 or 10 && pixelSize is 3 or 4)
        {
            data = type == 10 ? Unpack(data, width * height, pixelSize) : data;
            Require(data.Length >= width * height * pixelSize);
            for (int i = 0; i < width * height; i++)
            {
                // Right-to-left rows are mirrored in place: with width 4, pixel 5 (row 1, column
                // 1) goes to 4 + 3 - 1 = 6.
                int target = (descriptor & RightToLeft) == 0 ? i : i - i % width + width - 1 - i % width;
                ToRgba(data.Slice(i * pixelSize, pixelSize), rgba.AsSpan(target * 4));
            }
        }

        var texture = new Texture2D(width, height);
        texture.SetPixels(0, 0, width, height, rgba, topDown: (descriptor & TopDown) != 0);
        return texture;
    }

    /// <summary>Textures hold their colours multiplied by alpha.</summary>
    private static void ToRgba(ReadOnlySpan<byte> bgra, Span<byte> rgba)
    {
        byte alpha = rgba[3] = bgra.Length == 4 ? bgra[3] : byte.MaxValue;
        for (int channel = 0; channel < 3; channel++)
        {
            // Adding 127 rounds to the nearest value: 201 at alpha 100 gives 20227 / 255 = 79,
            // where plain division gives 78.
            rgba[channel] = (byte)((bgra[2 - channel] * alpha + 127) / 255);
        }
    }

    private static byte[] Unpack(ReadOnlySpan<byte> packets, int pixels, int pixelSize)
    {
        byte[] unpacked = new byte[pixels * pixelSize];
        for (int written = 0; written < unpacked.Length;)
        {
            Require(!packets.IsEmpty);
            // With 3-byte pixels, head 0x83 means one stored pixel repeated four times (length 12,
            // stored 3); head 0x03 means four stored pixels copied once.
            int length = (packets[0] % LongestRun + 1) * pixelSize, stored = packets[0] >= RunFlag ? pixelSize : length;
            // The comparison is strict because the head byte takes one place. A packet that would
            // run past the last pixel is rejected, not cut.
            Require(stored < packets.Length && written + length <= unpacked.Length);
            for (int end = written + length; written < end; written += stored)
            {
                packets.Slice(1, stored).CopyTo(unpacked.AsSpan(written));
            }

            packets = packets[(1 + stored)..];
        }

        return unpacked;
    }

    private static void Require(bool isSound)
    {
        if (!isSound)
        {
            throw new InvalidDataException("The TGA picture is damaged or too large.");
        }
    }
}
