/*
 * Plays through builds and game starts to check which content a game reads. Build and FinishBuild
 * write a built folder and its .built mark, and Start points Assets.ContentFolder at it and lets
 * PlayedContent.Keep choose. Keep may redirect that static folder to one kept for this game and
 * returns a holder; once the holder is disposed, another game may take the kept folder over. Tests
 * therefore hold or dispose it to play a running or an ended game.
 */
namespace Vexmoor.Game.Tests;

public sealed class PlayedContentTests : IDisposable
{
    /// <summary>
    /// Read before a test redirects the static folder, so that Dispose can give it back.
    /// </summary>
    private readonly string _checkoutContent = Assets.ContentFolder;
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vexmoor-content-");

    public PlayedContentTests()
    {
        Build("Config/a.bin", "old");
        Build("b.txt", "old");
    }

    private string Built => Path.Combine(_folder.FullName, "content");

    public void Dispose()
    {
        Assets.ContentFolder = _checkoutContent;
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void EachGameOfACheckoutGoesOnWithTheContentThatItStartedWith()
    {
        FinishBuild(hour: 1);
        (IDisposable? first, string firstFolder) = Start();
        Build("Config/a.bin", "new");
        // A file that vanishes from the build must stay for the running game and be missing for
        // the next one.
        File.Delete(Path.Combine(Built, "b.txt"));
        FinishBuild(hour: 2);
        (IDisposable? second, string secondFolder) = Start();
        Assert.Equal(["old", "old", "new"],
            [Read(firstFolder, "Config/a.bin"), Read(firstFolder, "b.txt"), Read(secondFolder, "Config/a.bin")]);
        Assert.False(File.Exists(Path.Combine(secondFolder, "b.txt")));

        // The next game takes over the folder of one that has ended.
        first!.Dispose();
        (IDisposable? third, string thirdFolder) = Start();
        // The folder is the first game's, but its content has been brought up to the latest build.
        Assert.Equal((firstFolder, "new"), (thirdFolder, Read(thirdFolder, "Config/a.bin")));
        second!.Dispose();
        third!.Dispose();
    }

    [Fact]
    public void AGameThatComesBackIntoAMatchTakesTheOldContentUnlessTheCodeHasChanged()
    {
        Build(ContentSource.FileName, "code");
        FinishBuild(hour: 1);
        // An ended game leaves its folder behind, and that is where the old content can be found
        // later.
        Start().Held!.Dispose();
        Build("b.txt", "new");
        FinishBuild(hour: 2);
        // The build is newer, yet the match still needs what the game started with.
        Assert.Equal("old", ReadOnReturn());

        Build(ContentSource.FileName, "other code");
        FinishBuild(hour: 3);
        // Old content does not fit changed code, so the need for it no longer counts.
        Assert.Equal("new", ReadOnReturn());

        string ReadOnReturn()
        {
            (IDisposable? held, string folder) = Start(isNeeded: true);
            held!.Dispose();
            return Read(folder, "b.txt");
        }
    }

    [Fact]
    public void ASecondGameTakesWhatTheServerInUseStartedWith()
    {
        Build(ContentSource.FileName, "code");
        FinishBuild(hour: 1);
        (IDisposable? first, string firstFolder) = Start();
        Build("b.txt", "new");
        FinishBuild(hour: 2);
        (IDisposable? second, string secondFolder) = Start(isNeeded: true);
        // The first game still holds its folder, so the second gets one of its own, filled with
        // the first one's content and not with the newer build.
        Assert.NotEqual(firstFolder, secondFolder);
        Assert.Equal("old", Read(secondFolder, "b.txt"));
        first!.Dispose();
        second!.Dispose();
    }

    [Fact]
    public void WhatAnInterruptedStartHasLeftIsNoContent()
    {
        Build(ContentSource.FileName, "code");
        FinishBuild(hour: 1);
        Start().Held!.Dispose();
        // Renames the only finished folder to the name of one still being filled. Although old
        // content is asked for, there is none to trust, and the build is taken.
        Directory.Move($"{Built}.1", $"{Built}.2.new");
        Build("b.txt", "new");
        FinishBuild(hour: 2);
        (IDisposable? held, string folder) = Start(isNeeded: true);
        Assert.Equal("new", Read(folder, "b.txt"));
        held!.Dispose();
    }

    /// <summary>
    /// Without FinishBuild there is no .built mark: nothing is kept or held, and the folder stays
    /// as it was.
    /// </summary>
    [Fact]
    public void AReleaseReadsItsOwnFolder() => Assert.Equal((null, Built), Start());

    private static string Read(string folder, string file) => File.ReadAllText(Path.Combine(folder, file));

    private (IDisposable? Held, string Folder) Start(bool isNeeded = false)
    {
        // A new process would begin at the built folder, but an earlier Keep in this one may have
        // moved it.
        Assets.ContentFolder = Built;
        // The order matters: Keep runs first and may change the folder that is read after it.
        return (PlayedContent.Keep(_ => isNeeded), Assets.ContentFolder);
    }

    private void FinishBuild(int hour)
    {
        Build(".built", "");
        // Set times keep the builds apart even when a test makes them within one tick of the
        // clock.
        File.SetLastWriteTimeUtc(Path.Combine(Built, ".built"), DateTime.UnixEpoch.AddHours(hour));
    }

    private void Build(string file, string text) => SafeFile.Write(Path.Combine(Built, file), System.Text.Encoding.UTF8.GetBytes(text));
}
