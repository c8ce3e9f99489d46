using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Vexmoor.Core;

public static class Fingerprint
{
    private const int Bytes = 4;

    /// <summary>Eight letters and digits that differ when one of the parts does. A missing part counts as an empty one.</summary>
    public static string Of(IEnumerable<byte[]?> parts)
    {
        using var digest = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        Span<byte> length = stackalloc byte[sizeof(int)];
        foreach (byte[]? part in parts)
        {
            BinaryPrimitives.WriteInt32LittleEndian(length, part?.Length ?? 0);
            digest.AppendData(length);
            digest.AppendData(part ?? []);
        }

        return Convert.ToHexStringLower(digest.GetHashAndReset().AsSpan(0, Bytes));
    }
}
