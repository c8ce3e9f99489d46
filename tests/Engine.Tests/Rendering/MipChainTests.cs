/*
 * Checks one shrinking step of a mip chain against averages worked out by hand, and that the chain
 * ends at one pixel.
 */
namespace Vexmoor.Engine.Tests;

public sealed class MipChainTests
{
    /// <summary>
    /// (0 + 255 + 255 + 255) / 4 is 191.25, stored as 191. Five pixels become two: 10 and 20 give
    /// 15, 30 and 40 give 35, and the middle 99 drops out.
    /// </summary>
    [Theory]
    [InlineData(2, 2, new byte[] { 0, 255, 255, 255 }, new byte[] { 191 })]
    [InlineData(5, 1, new byte[] { 10, 20, 99, 30, 40 }, new byte[] { 15, 35 })]
    [InlineData(1, 5, new byte[] { 10, 20, 99, 30, 40 }, new byte[] { 15, 35 })]
    public void EachLevelAveragesTheOneBeforeAndKeepsBothEdges(int width, int height, byte[] reds, byte[] expected)
    {
        static byte[] Rgba(byte[] reds) => [.. reds.SelectMany(red => new byte[] { red, 0, 255, red })];

        using var chain = new MipChain(width, height, Texture2D.AllMipLevels);
        Rgba(reds).CopyTo(chain[0]);
        chain.Shrink();

        Assert.Equal(Rgba(expected), chain[1].ToArray());
        Assert.Equal((1, 1), chain.SizeOf(chain.Count - 1));
    }
}
