/*
 * Runs small drive scripts through Program.Main and checks the exit code, or the picture that a
 * film leaves on disk.
 */
namespace Vexmoor.Workbench.Tests;

[FailsOnLoggedErrors]
public class DriveTests
{
    [Theory]
    [InlineData(0, "wait UIPopupRating # a comment\n\ncheck\nback\ngone UIPopupRating")]
    [InlineData(1, "tap Nothing")]
    [InlineData(1, "expect UIPopupRating \"no such words\"")]
    [InlineData(1, "tapp UIPopupRating")]
    [InlineData(1, "pass soon")]
    [InlineData(1, "drag UIPopupRating")]
    [InlineData(1, "film x.png\nend-film")]
    public void AScriptEndsWithOneWhenALineFails(int exitCode, string script)
    {
        string path = Path.GetTempFileName();
        File.WriteAllText(path, script);
        Assert.Equal(exitCode, Program.Main(["drive", path, "--scene", "ui-popup-rating", "--no-graphics"]));
        File.Delete(path);
    }

    [Fact]
    public void AFilmKeepsAFrameAtEachStepOfItsTime()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        string script = Path.Combine(folder, "script");
        string strip = Path.Combine(folder, "strip.png");
        File.WriteAllText(script, $"film \"{strip}\" 100 0,0,200,50\npass 0.3\nend-film");
        Assert.Equal(0, Program.Main(["drive", script, "--scene", "ui-popup-rating"]));

        (int width, int height) = Texture2D.SizeOf(File.ReadAllBytes(strip))!.Value;
        // Frames are 200 wide and stand side by side. A pass of 0.3 at steps of 100 gives the
        // frame at the start and three more, so four.
        Assert.Equal(4, width / 200);
        Assert.InRange(height, 50, 100);
        Directory.Delete(folder, recursive: true);
    }
}
