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
    public void AScriptEndsWithOneWhenALineFails(int exitCode, string script)
    {
        string path = Path.GetTempFileName();
        File.WriteAllText(path, script);
        Assert.Equal(exitCode, Program.Main(["drive", path, "--scene", "ui-popup-rating", "--no-graphics"]));
        File.Delete(path);
    }
}
