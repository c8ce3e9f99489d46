using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>Builds the mipmaps of a picture. It runs on any thread, whereas the driver would block the main thread.</summary>
internal static class MipChain
{
    /// <summary>The levels from 1 on, each half as wide and high as the one before; fewer where a single pixel is reached.</summary>
    public static List<(int Width, int Height, byte[] Pixels)> Of(byte[] rgba, int width, int height, int levels)
    {
        List<(int Width, int Height, byte[] Pixels)> chain = [];
        while (chain.Count < levels && width * height > 1)
        {
            (int halfWidth, int halfHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            byte[] half = GC.AllocateUninitializedArray<byte>(halfWidth * halfHeight * sizeof(uint));
            for (int y = 0; y < halfHeight; y++)
            {
                // Of an odd number of rows the middle one is left out, so that neither edge moves.
                int lower = 2 * y + (2 * y >= halfHeight ? height % 2 : 0);
                Halve(Row(rgba, width, lower), Row(rgba, width, Math.Min(lower + 1, height - 1)), Row(half, halfWidth, y));
            }

            chain.Add((width, height, rgba) = (halfWidth, halfHeight, half));
        }

        return chain;
    }

    private static Span<uint> Row(byte[] rgba, int width, int y) => MemoryMarshal.Cast<byte, uint>(rgba.AsSpan()).Slice(y * width, width);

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
