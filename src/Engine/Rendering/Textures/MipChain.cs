using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>
/// A picture and its mipmaps, each half as wide and high as the one before. Any thread may fill it, whereas the driver would block the
/// main thread. It lies outside the collected heap, so that its room is free as soon as the device has it.
/// </summary>
internal sealed unsafe class MipChain : IDisposable
{
    private readonly List<(int Width, int Height, int Start)> _levels = [];
    private byte* _pixels;

    /// <summary>Transparent at first.</summary>
    /// <param name="smaller">The mipmaps below the full size; fewer where a single pixel is reached.</param>
    public MipChain(int width, int height, int smaller)
    {
        int length = 0;
        while (_levels.Count == 0 || (_levels.Count <= smaller && _levels[^1] is not (1, 1, _)))
        {
            _levels.Add((width, height, length));
            length += width * height * sizeof(uint);
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }

        _pixels = (byte*)NativeMemory.AllocZeroed((nuint)length);
    }

    ~MipChain() => Dispose();

    public int Count => _levels.Count;

    /// <summary>The rows of a level from the bottom up, as red, green, blue and alpha.</summary>
    public Span<byte> this[int level] => new(_pixels + _levels[level].Start, _levels[level].Width * _levels[level].Height * sizeof(uint));

    public (int Width, int Height) SizeOf(int level) => (_levels[level].Width, _levels[level].Height);

    /// <summary>Makes the mipmaps from the full size.</summary>
    public void Shrink()
    {
        for (int level = 1; level < Count; level++)
        {
            (int width, int height, _) = _levels[level - 1];
            (int halfWidth, int halfHeight, _) = _levels[level];
            for (int y = 0; y < halfHeight; y++)
            {
                // Of an odd number of rows the middle one is left out, so that neither edge moves.
                int lower = 2 * y + (2 * y >= halfHeight ? height % 2 : 0);
                Halve(Row(level - 1, width, lower), Row(level - 1, width, Math.Min(lower + 1, height - 1)), Row(level, halfWidth, y));
            }
        }
    }

    public void Dispose()
    {
        NativeMemory.Free(_pixels);
        _pixels = null;
        GC.SuppressFinalize(this);
    }

    private Span<uint> Row(int level, int width, int y) => MemoryMarshal.Cast<byte, uint>(this[level]).Slice(y * width, width);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Halve(ReadOnlySpan<uint> lower, ReadOnlySpan<uint> upper, Span<uint> half)
    {
        const uint EveryOther = 0x00FF00FF, Rounding = 0x00020002;
        for (int x = 0; x < half.Length; x++)
        {
            int left = 2 * x + (2 * x >= half.Length ? lower.Length % 2 : 0), right = Math.Min(left + 1, lower.Length - 1);
            uint a = lower[left];
            uint b = lower[right];
            uint c = upper[left];
            uint d = upper[right];
            uint even = (a & EveryOther) + (b & EveryOther) + (c & EveryOther) + (d & EveryOther) + Rounding;
            uint odd = (a >> 8 & EveryOther) + (b >> 8 & EveryOther) + (c >> 8 & EveryOther) + (d >> 8 & EveryOther) + Rounding;
            half[x] = (even >> 2 & EveryOther) | (odd >> 2 & EveryOther) << 8;
        }
    }
}
