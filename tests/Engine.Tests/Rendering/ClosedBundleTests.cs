/*
 * Checks that closing a bundle without destroying what it loaded frees the device texture, while
 * the Texture2D stays usable and uploads itself again.
 */
namespace Vexmoor.Engine.Tests;

public sealed class ClosedBundleTests : DrawingTest
{
    [Fact]
    public void ItsTexturesLeaveTheDeviceAndComeBackForWhoeverStillDrawsThem()
    {
        using var stored = new MemoryStream();
        Texture2D.Write(new BinaryWriter(stored), Texture2D.White.EncodePng());
        string file = Path.GetTempFileName();
        File.WriteAllBytes(file, BundleFormat.Write([new("Picture", nameof(Texture2D), stored.ToArray())]));
        Bundle bundle = Bundle.Open(file)!;
        Texture2D texture = bundle.Load<Texture2D>("Picture")!;
        uint handle = texture.Prepare();

        bundle.Close(destroyLoaded: false);
        // With the path gone, later uploads cannot read the picture from it again.
        File.Delete(file);

        Assert.False(Graphics.Gl.IsTexture(handle));
        Assert.True(Graphics.Gl.IsTexture(texture.Prepare()));
        texture.ReleaseDevice();
        // The span is taken while nothing is on the device and compared after the upload, so
        // preparing must leave those pixels intact.
        ReadOnlySpan<byte> pixels = texture.Pixels;
        texture.Prepare();
        Assert.Equal(Texture2D.White.Pixels, pixels);
        texture.SetPixel(1, 0, Color.Black);
        Assert.Equal([Color.White, Color.Black], [texture.GetPixel(0, 0), texture.GetPixel(1, 0)]);
    }
}
