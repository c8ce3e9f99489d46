/*
 * Caches free arrays per thread in a list kept in ascending length, which the binary search relies
 * on. Alloc removes the shortest array that fits, or makes one; Free inserts it into the list of
 * the thread that calls it.
 */
namespace Vexmoor.Core;

/// <summary>Each thread's cache of byte arrays. Take them through <see cref="ByteBuffer"/>.</summary>
public static class BufferAllocator
{
    public const int MaxLength = 1 << 30;

    [field: ThreadStatic]
    private static List<byte[]> ByLength => field ??= [];

    /// <summary>An array of at least this length; a cached one still holds its old bytes.</summary>
    public static byte[] Alloc(int length)
    {
        if (length < 1)
        {
            return [];
        }

        // With cached lengths 16, 64 and 256, a request for 20 searches for more than 19 and takes
        // the 64.
        int index = FirstLongerThan(length - 1);
        if (index == ByLength.Count)
        {
            return new byte[MakePow2(length)];
        }

        byte[] bytes = ByLength[index];
        ByLength.RemoveAt(index);
        return bytes;
    }

    public static void Free(byte[]? bytes)
    {
        if (bytes is null or [])
        {
            return;
        }

        // Arrays compare by reference, so the search can start at the first one of equal length.
        if (ByLength.IndexOf(bytes, FirstLongerThan(bytes.Length - 1)) >= 0)
        {
            Log.Error($"A buffer of {bytes.Length} bytes was given back twice; the second time is ignored.");
            return;
        }

        ByLength.Insert(FirstLongerThan(bytes.Length), bytes);
    }

    public static void ClearAll() => ByLength.Clear();

    /// <summary>
    /// Zero stays 0, 20 gives 32, and a power of two is unchanged.
    /// </summary>
    public static int MakePow2(int length)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(length);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(length, MaxLength);
        return (int)BitOperations.RoundUpToPowerOf2((uint)length);
    }

    /// <summary>
    /// Answers the list's count when no array is longer.
    /// </summary>
    private static int FirstLongerThan(int length)
    {
        int low = 0;
        int high = ByLength.Count;
        while (low < high)
        {
            int middle = (low + high) / 2;
            (low, high) = ByLength[middle].Length > length ? (low, middle) : (middle + 1, high);
        }

        return low;
    }
}
