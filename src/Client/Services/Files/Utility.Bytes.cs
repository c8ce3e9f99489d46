using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Google.Protobuf;

namespace Vexmoor.Client;

public static partial class Utility
{
    /// <summary>Gives the number of bytes written; throws when they do not fit.</summary>
    public static int ZlibCompress(byte[] bytes, int offset, int length, byte[] output)
    {
        ArraySegment<byte> stream = Zlib.Compress(bytes.AsSpan(offset, length));
        stream.CopyTo(output);
        return stream.Count;
    }

    public static byte[] ZlibCompress(byte[] bytes, int offset, int length) => [.. Zlib.Compress(bytes.AsSpan(offset, length))];

    /// <inheritdoc cref="Zlib.Decompress"/>
    public static int ZlibDecompress(byte[] bytes, int offset, int length, byte[] output) =>
        Zlib.Decompress(new ArraySegment<byte>(bytes, offset, length), output);

    public static byte[] ZlibDecompress(byte[] bytes, int offset, int length)
    {
        // The first pass finds the length; only the second notices a stream that is cut short.
        var inflated = new MemoryStream();
        using (var inflater = new ZLibStream(new MemoryStream(bytes, offset, length), CompressionMode.Decompress))
        {
            inflater.CopyTo(inflated);
        }

        byte[] output = new byte[inflated.Length];
        ZlibDecompress(bytes, offset, length, output);
        return output;
    }

    /// <summary>In upper case.</summary>
    public static string GetMd5(byte[] bytes) => Convert.ToHexString(MD5.HashData(bytes));

    public static string GetMd5(string text) => GetMd5(Encoding.UTF8.GetBytes(text));

    /// <summary>None for no bytes; damaged ones throw.</summary>
    public static T? LoadPbRes<T>(byte[]? bytes)
        where T : class, IMessage, new() => bytes == null ? null : TableFile.Parse<T>(bytes, "The data");

    public static byte[]? SavePbRes<T>(T? message)
        where T : class, IMessage => message?.ToByteArray();
}
