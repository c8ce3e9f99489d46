using System.Text;

namespace Vexmoor.Client;

/// <summary>Reads lines, and the "key=text" entries of a language file, out of UTF-8 bytes.</summary>
public sealed class ByteReader(byte[]? buffer)
{
    private int _offset;

    public bool canRead => buffer != null && _offset < buffer.Length;

    /// <summary>None at the end. <paramref name="skipEmptyLines"/> also skips control characters at the start of the line.</summary>
    public string? ReadLine(bool skipEmptyLines = true)
    {
        while (skipEmptyLines && canRead && buffer![_offset] < ' ')
        {
            _offset++;
        }

        if (!canRead)
        {
            return null;
        }

        ReadOnlySpan<byte> rest = buffer.AsSpan(_offset);
        int length = rest.IndexOfAny((byte)'\n', (byte)'\r') is >= 0 and int end ? end : rest.Length;
        _offset += length + 1;
        return Encoding.UTF8.GetString(rest[..length]);
    }

    /// <summary>Appends every line; a comment or another line that is no entry comes whole, under the empty key.</summary>
    public void ReadKeyValueList(List<KeyValuePair<string, string>> list)
    {
        while (ReadLine() is { } line)
        {
            bool isComment = line.StartsWith("//", StringComparison.Ordinal);
            list.Add(!isComment && line.Split('=', 2, StringSplitOptions.RemoveEmptyEntries) is [var key, var value]
                ? new(key.Trim(), value.Trim(' ', '\t').Replace("\\n", "\n"))
                : new("", line));
        }
    }
}
