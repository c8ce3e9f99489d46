/*
 * Checks that pictures survive encoding and decoding, and that a broken file changes nothing.
 */
namespace Vexmoor.Engine.Tests;

public sealed class TextureTests
{
    [Fact]
    public void APictureComesBackFromItsFileTheRightWayUp()
    {
        var texture = new Texture2D(3, 2);
        texture.SetPixel(0, 0, new Color(1, 0, 0));
        // The marks sit in opposite corners, so a flip either way shows. Full green at half alpha
        // also shows that colours are not multiplied by alpha.
        texture.SetPixel(2, 1, new Color(0, 1, 0, 0.5f));

        var copy = new Texture2D(1, 1);
        Assert.True(copy.LoadImage(texture.EncodePng()));
        Assert.Equal((3, 2), (copy.Width, copy.Height));
        Assert.Equal(texture.Pixels, copy.Pixels);
        Assert.Equal(1, copy.GetPixel(2, 1).G);
        Assert.Equal(3, Texture2D.FromImage(texture.EncodeJpeg(80))!.Width);
    }

    /// <summary>
    /// The cuts leave nothing, part of the 8 byte PNG signature, and a whole header that already
    /// tells the new size.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    [InlineData(45)]
    public void ACutOffFileLeavesTheTextureAsItWas(int length)
    {
        var texture = new Texture2D(4, 4);
        Assert.False(texture.LoadImage(new Texture2D(64, 64).EncodePng().AsSpan(0, length)));
        Assert.Equal(4, texture.Width);
    }
}
