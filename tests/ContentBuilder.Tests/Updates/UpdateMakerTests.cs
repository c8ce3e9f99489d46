/*
 * Checks how an update is made from the difference between the current build and the kept
 * releases. The constructor saves a small built output, Keep stores it as a release, Save and
 * SaveAssets then change it, and Make publishes an update below the server folder. Keep must come
 * before Make, which otherwise fails and names the command to run. The release keeper and the
 * update maker both write their messages to _told.
 */
namespace Vexmoor.ContentBuilder.Tests;

public sealed class UpdateMakerTests : SourceFolderTest
{
    private const string Table = "Config/resbin/goodsinfo.bin", Texts = "Config/Localization/English.bin";

    private readonly StringWriter _told = new();

    public UpdateMakerTests()
    {
        var manifest = new AssetBundleManifest(new Dictionary<string, string[]>());
        Save(ABPlatform.GetBaseRelativePath() + ABPlatform.ManifestName, BundleFormat.Write(
            [new(AssetBundleManifest.AssetName, nameof(AssetBundleManifest), BuildContext.Bytes(manifest.Write))]));
        // Single bytes are enough as content here, since the tests only need files that are equal
        // or differ.
        Save(ReleaseKeeper.PieceTable, [1]);
        Save(ContentSource.FileName, [1]);
        Save(Table, [1]);
        Save(Texts, [1]);
        SaveAssets(("portrait/fox", 1), ("portrait/owl", 1));
        Directory.CreateDirectory(Server);
    }

    private string Release => Path.Combine(Sources, "release");

    private string Server => Path.Combine(Sources, "server");

    private string Updates => Path.Combine(Server, $"Public/VerRes/{Application.Version}/android");

    [Fact]
    public void AnUpdateHoldsEveryFileAndTheAssetsThatHaveChangedSinceTheRelease()
    {
        Keep();
        // The table and the owl change and the newcomer is added, while the fox and the texts stay
        // as released.
        Save(Table, [1, 2]);
        SaveAssets(("portrait/fox", 1), ("portrait/owl", 2), ("portrait/newcomer", 1));
        Make("2.0");

        string[] lines = File.ReadAllLines(Path.Combine(Updates, "2.0/files.txt.2.0"));
        // The unchanged texts are listed too, because plain files go into an update whole. The
        // sprite bundle is missing from the list: its changed assets travel in the bundle at
        // ChangesPath.
        Assert.Equal([ABPlatform.GetBaseRelativePath() + ABPlatform.ManifestName, Texts, Table, ContentSource.FileName, ABPlatform.ChangesPath],
            lines.Select(ContentParts.NameOf));
        // A line has its fields between bars, first the path and then the MD5 of the file. On disk
        // each path also ends in the number of the update.
        foreach (string[] fields in lines.Select(line => line.Split('|')))
        {
            string file = Path.Combine(Updates, $"2.0/{fields[0]}.2.0");
            Assert.Equal(fields[1], ResUtility.md5file(file));
        }

        // The fox is left out because its byte is still 1. The assets keep the order of their
        // bundle, whereas the message below names the newcomer first.
        Assert.Equal(["portrait/owl", "portrait/newcomer"],
            BundleFormat.Read(Path.Combine(Updates, $"2.0/{ABPlatform.ChangesPath}.2.0")).Select(asset => asset.Name));
        Assert.Contains("portrait/newcomer (new), portrait/owl", _told.ToString());
    }

    [Fact]
    public void WhoHasAnEarlierReleaseOfTheVersionGetsEverythingTooAndACorrectionReplacesTheWholeFolder()
    {
        Keep();
        // Keeping an unchanged build again must say nothing. Only the changed texts further down
        // bring the hint to make an update.
        Keep();
        Assert.Empty(_told.ToString());
        Save(Texts, [2]);
        Keep();
        Assert.Contains("./build update", _told.ToString());
        // The output now equals the newest release, yet there is something to publish, because the
        // first release of this version has other texts.
        Make("2.0");
        Assert.True(File.Exists(Path.Combine(Updates, $"2.0/{Texts}.2.0")));

        Save(Texts, [1]);
        Save(Table, [2]);
        Make("2.0");
        Assert.True(File.Exists(Path.Combine(Updates, $"2.0/{Table}.2.0")));
        // Making the same number again must leave just its own folder, with no remains of the
        // replaced one beside it.
        Assert.Equal(["2.0"], Directory.GetDirectories(Updates).Select(Path.GetFileName));

        Directory.Delete(Updates, recursive: true);
        // A file where the folder should be makes publishing fail, and this must arrive as an
        // UpdateException with a message of its own.
        File.WriteAllText(Updates, "No folder");
        Assert.Contains("cannot be published", FaultOf("2.0"));
    }

    [Fact]
    public void WhatCannotBeMadeSaysWhatToDo()
    {
        Assert.Contains("./build release", FaultOf("2.0"));
        Keep();
        Assert.Contains("Nothing has changed", FaultOf("2.0"));
        // Neither a number that is too low nor one between the steps is accepted, and the message
        // offers the valid ones.
        Assert.Contains("2.0, 3.0", FaultOf("1.0"));
        Assert.Contains("2.0, 3.0", FaultOf("2.1"));

        Save(Texts, [2]);
        // A change to this file counts as changed code, which blocks the update even though the
        // texts could be published.
        Save(ContentSource.FileName, [2]);
        Assert.Matches("code has changed since the release.*\n.*commit 4f2a9c3", FaultOf("2.0"));
        // None of the failed attempts may have left anything in the public folder.
        Assert.False(Directory.Exists(Updates));

        // This release knows no commit, so the message must leave that part out. Going back to [1]
        // makes the code differ again from what was just kept.
        Keep(commit: "");
        Save(ContentSource.FileName, [1]);
        Assert.DoesNotContain("commit", FaultOf("2.0"));
    }

    private void Keep(string commit = "4f2a9c3") => ReleaseKeeper.Keep(Output, Release, commit, _told);

    private string FaultOf(string number) => Assert.Throws<UpdateException>(() => Make(number)).Message;

    private void Make(string number) => new UpdateMaker(Output, Release, _told).Make(number, Server);

    private void SaveAssets(params (string Name, byte Bytes)[] assets) => Save("Resources/sprites.bundle",
        BundleFormat.Write([.. assets.Select(asset => new BundleItem(asset.Name, nameof(Texture2D), [asset.Bytes]))]));

    /// <summary>Writes a built file, and the list anew.</summary>
    private void Save(string path, byte[] bytes)
    {
        SafeFile.Write(Path.Combine(Output, path), bytes);
        // With the list gone the step has to write a new one, so it matches the file just saved.
        File.Delete(Path.Combine(Output, ResUtility.FilesName));
        Assert.True(Run(new FileListStep()));
    }
}
