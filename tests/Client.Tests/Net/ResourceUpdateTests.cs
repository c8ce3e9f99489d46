/*
 * Exercises the update of the game's resources, from the version check through list and file
 * downloads to the move into the data folder, and the unpacking of packaged resources. The
 * constructor installs version 17.0 with three files, and most tests publish 18.0 on servers a and
 * b. Update starts the process and hands over to AnswerCheck, which answers the version request
 * and runs frames until the process ends or asks something. Tests then compare state, stored
 * files, recorded version and the paths requested.
 */
using static Vexmoor.Client.eResUpdateState;

namespace Vexmoor.Client.Tests;

public sealed class ResourceUpdateTests : UpdateTest
{
    /// <summary>The line of a list for this game's code.</summary>
    private static readonly string Source =
        Utility.ReadStreamingAssetsText("files.txt").Split('\n').Single(line => line.StartsWith(ContentSource.FileName)) + "\n";

    public ResourceUpdateTests()
    {
        ResManager.WriteResVer("17.0");
        // The list must match the files stored below it, or they would count as damaged and be
        // fetched again.
        Store("files.txt", Source + Line("a.bin", "old a") + Line("b.bin", "old b") + Line("c.bin", "old c"));
        Array.ForEach(["a", "b", "c"], name => Store($"{name}.bin", $"old {name}"));
    }

    /// <summary>
    /// 17.5 counts as the installed 17.0: its list is asked for once, is not found, and the game
    /// goes on. 1.0 means the packaged resources, so the record drops to 0.0 and nothing is
    /// requested. An empty version is taken as no answer.
    /// </summary>
    [Theory]
    [InlineData("17.5", Finish, "17.0", 1)]
    [InlineData("1.0", NeedExtract, "0.0", 0)]
    [InlineData("", CheckTimeOut, "17.0", 0)]
    public void OnlyTheNumberBeforeTheDotCountsAndAListThatIsGoneKeepsNobodyOut(
        string announced, eResUpdateState expected, string stored, int requests)
    {
        Update(announced);
        Assert.Equal((expected, stored), (State, ResManager.ReadResVer()));
        Assert.Equal(requests, Content.Paths.Count);
    }

    [Fact]
    public void OnlyChangedFilesAreFetchedAndBundlesWaitForTheLogout()
    {
        // This file already lies in the temporary folder with the digest that the list gives, so
        // it is moved with the others but not downloaded.
        SafeFile.Write(ResUtility.ResDownloadTmpDataPath + "e.bin", Utf8("left over"));
        // The last two entries must be passed over: one names the version record itself and the
        // other has a field too many.
        string list = Source + Line("a.bin", "old a") + Publish("a", "x/b.ab", "new bundle") + Publish("a", "d e.bin", "new d")
            + Line("e.bin", "left over") + Line("./ResVer", "mine") + "f.bin|1|2|3\n";
        Publish("a", "files.txt", list);
        Update();

        // A changed bundle holds back the whole update: the version and the plain file d e.bin
        // stay as they were until MoveTempResFiles runs.
        Assert.Equal((Logout, "17.0", null), (State, ResManager.ReadResVer(), Stored("d e.bin")));
        // The total covers what is downloaded, 10 bytes of new bundle and 5 of new d, without the
        // file left over.
        Assert.Equal((Downloading, 15, 15), Reports[^2]);
        Assert.True(ResManager.Instance.MoveTempResFiles());
        Assert.Equal([list, "new bundle", "new d", "left over", "old c"],
            "files.txt,x/b.ab,d e.bin,e.bin,c.bin".Split(',').Select(Stored));
        // Three requests: the list and the two changed files. c.bin is missing from the new list
        // and still stays.
        Assert.Equal(("18.0", 3), (ResManager.ReadResVer(), Content.Paths.Count));
    }

    [Fact]
    public void AFileThatComesInTwoPiecesCountsOnce()
    {
        Publish("a", "files.txt", Source + Publish("a", "b.bin", "0123456789"));
        var rest = new TaskCompletionSource();
        Tricks[PathOf("a", "b.bin")] = new HttpAnswer(200, Utf8("0123456789"), Rest: rest.Task);
        Update(meanwhile: () =>
        {
            // The server holds back the second half until the client has reported the first 5 of
            // 10 bytes, which forces two separate pieces.
            if (Reports[^1].Current == 5)
            {
                rest.TrySetResult();
            }
        });

        Assert.Equal([(10, 5), (10, 10)],
            Reports.Where(report => report.Current > 0).Select(report => (report.Total, report.Current)).Distinct());
    }

    /// <summary>
    /// A file that is not longer than listed is judged by its digest, and each of the five tries
    /// logs an error. One that is too long is rejected without a digest error, as is one that is
    /// missing.
    /// </summary>
    [Theory]
    [InlineData("bad b", 5)]
    [InlineData("", 5)]
    [InlineData("far too long a file", 0)]
    [InlineData(null, 0)]
    public void AFileThatIsWrongOnOneServerComesFromTheOther(string? wrong, int digestErrors)
    {
        Publish("a", "files.txt", Source + Publish("b", "b.bin", "new b"));
        if (wrong != null)
        {
            Publish("a", "b.bin", wrong);
        }

        Update(meanwhile: () => Assert.Equal("old b", Stored("b.bin")));

        Assert.Equal((Finish, "new b", "18.0"), (State, Stored("b.bin"), ResManager.ReadResVer()));
        // The second character of a path is the server's letter. After the list, b.bin is tried
        // five times on a and then once on b.
        Assert.Equal("aaaaab", string.Concat(Content.Paths.Skip(1).Select(path => path[1])));
        Assert.Equal(digestErrors, Errors.Length);
    }

    /// <summary>
    /// Ten errors are five tries on each of two servers. Here cut is shorter than the listed 5
    /// bytes, while bad b has the right length.
    /// </summary>
    [Theory]
    [InlineData(null, 0)]
    [InlineData("cut", 10)]
    [InlineData("bad b", 10)]
    public void AnUpdateThatCannotFinishNamesTheFileAndLetsThePlayerDecide(string? served, int digestErrors)
    {
        Publish("a", "files.txt", Source + Publish("a", "x.bin", "new x") + Line("b.bin", "new b"));
        if (served != null)
        {
            Publish("a", "b.bin", served);
            Publish("b", "b.bin", served);
        }

        Update();
        Assert.Equal((Localization.GetText("Login_FileMissing"), "b.bin"), (Question, UIPopupDialog.Instance.Msg2.Value));
        Assert.Equal(digestErrors, Errors.Length);
        UIPopupDialog.Close(ButtonType.Button2);
        // Declining keeps the old version whole: x.bin arrived intact, yet it is not moved without
        // b.bin.
        Assert.Equal((Finish, "17.0", "old b", null), (State, ResManager.ReadResVer(), Stored("b.bin"), Stored("x.bin")));

        Update();
        AcceptErrors("md5 error");
        Publish("a", "b.bin", "new b");
        UIPopupDialog.Close(ButtonType.Button1);
        // Trying again starts with a new version request, which has to be answered as well.
        AnswerCheck("18.0");
        Assert.Equal((Finish, "new b", "new x"), (State, Stored("b.bin"), Stored("x.bin")));
    }

    [Theory]
    [InlineData("changed")]
    [InlineData(null)]
    public void AFileOfTheInstalledUpdateThatIsDamagedOrSetAsideIsFetchedAgain(string? now)
    {
        File.Delete(ResUtility.DataPath + "b.bin");
        if (now != null)
        {
            Store("b.bin", now);
        }

        // Written out because PathOf is fixed to version 18.0. The announced version is the
        // installed one, so just the list and the damaged file are requested.
        Served[$"/a/VerRes/{AppUtil.GetAppVersion()}/android/17.0/files.txt.17.0"] = Utf8(Stored("files.txt")!);
        Served[$"/a/VerRes/{AppUtil.GetAppVersion()}/android/17.0/b.bin.17.0"] = Utf8("old b");
        Update("17.0");

        Assert.Equal((Finish, "old b", 2), (State, Stored("b.bin"), Content.Paths.Count));
    }

    [Fact]
    public void NobodyGoesOnWithADamagedUpdateThatTheServerWouldTakeForWhole()
    {
        Store("b.bin", "damaged");
        Served[$"/a/VerRes/{AppUtil.GetAppVersion()}/android/17.0/files.txt.17.0"] = Utf8(Stored("files.txt")!);
        Update("17.0");
        UIPopupDialog.Close(ButtonType.Button2);
        // Declining ends the game here, unlike after a failed update to a new version, because the
        // installed files themselves are damaged.
        Assert.Equal((true, Downloading), (HasExited, State));
    }

    [Fact]
    public void AFileThatIsAsPackagedIsTakenFromThere()
    {
        const string Table = "Config/resbin/common.bin";
        Store(Table, "changed by the last update");
        // The published list is the package's own, so the packaged table matches it and the
        // changed copy does not. One request, for the list, is enough.
        Publish("a", "files.txt", Utility.ReadStreamingAssetsText("files.txt"));
        Update();

        Assert.Equal((Finish, 1), (State, Content.Paths.Count));
        Assert.Equal(Utility.ReadStreamingAssetsBytes(Table), ResUtility.ReadAssestBytes(Table));
    }

    [Theory]
    [InlineData("../escaped")]
    [InlineData("x/../../escaped")]
    [InlineData("..\\escaped")]
    [InlineData("/escaped")]
    [InlineData(null)]
    public void AListThatIsEmptyOrLeavesTheFolderIsRefusedWhole(string? name)
    {
        // b.bin is a valid entry next to the bad one, so that taking over part of the list would
        // show. A null name stands for the empty list.
        string list = name == null ? "" : Publish("a", "b.bin", "new b") + Line(name, "evil");
        Publish("a", "files.txt", list);
        Publish("b", "files.txt", list);
        Update();

        Assert.Equal((ListFileFailed, "old b", "17.0"), (State, Stored("b.bin"), ResManager.ReadResVer()));
        // Ten requests, all for the list: five on each server and none for b.bin.
        Assert.Equal("aaaaabbbbb", string.Concat(Content.Paths.Select(path => path[1])));
        Assert.All(Errors, error => Assert.Contains("leads out", error));
    }

    /// <summary>
    /// The limit is exclusive: exactly 1 &lt;&lt; 20 bytes load without asking, and one byte more
    /// asks.
    /// </summary>
    [Theory]
    [InlineData(1 << 20, false)]
    [InlineData((1 << 20) + 1, true)]
    public void OnMobileDataALargeUpdateAsksFirst(int size, bool asks)
    {
        Device.Played = Device.Played with { Reachability = Reachability.Carrier };
        Publish("a", "files.txt", Source + Publish("a", "b.bin", new string('b', size)));
        Update();
        Assert.Equal(asks ? Localization.GetText("Login_6", "1M") : null, Question);

        UIPopupDialog.Close(ButtonType.Button2);
        // If asked, the player declines, the game ends and the old file stays. Otherwise the
        // update has already run and b.bin is new.
        Assert.Equal((asks, asks), (HasExited, Stored("b.bin") == "old b"));
    }

    [Fact]
    public void FilesThatCannotBeMovedLeaveTheOldVersionOnRecord()
    {
        // A folder of the same name stands in the way of the file, so the move fails.
        Directory.CreateDirectory(ResUtility.DataPath + "d.bin");
        Publish("a", "files.txt", Source + Publish("a", "d.bin", "new d"));
        Update();

        Assert.Equal((Localization.GetText("Login_40"), "17.0"), (Question, ResManager.ReadResVer()));
        // The list must stay the old one too, or it would promise a file that is not there.
        Assert.DoesNotContain("d.bin", Stored("files.txt"));
        Assert.Single(Errors);
    }

    [Fact]
    public void AnUpdateForOtherCodeIsNeitherLoadedNorToldOfTwice()
    {
        // The entry for the code has another digest than this game's own, which marks the update
        // as made for other code.
        Publish("a", "files.txt", Line(ContentSource.FileName, "other code") + Publish("a", "b.bin", "new b"));
        Update();
        Assert.Equal(Localization.GetText("Login_OtherRelease"), Question);
        UIPopupDialog.Close(ButtonType.Button1);
        PassUntil(() => State == Finish);
        Update();
        // Two requests are one list per update: b.bin is not fetched, and the second update asks
        // nothing.
        Assert.Equal((Finish, null, "17.0", "old b", 2), (State, Question, ResManager.ReadResVer(), Stored("b.bin"), Content.Paths.Count));
    }

    [Fact]
    public void AGameOfOtherCodeThatHasTheUpdatesDataAnywayPlaysWithTheOthers()
    {
        // Apart from the code's entry the list equals the packaged one. The extra file at
        // ChangesPath does not count as missing data: it is not fetched, and the version is still
        // recorded as 18.0.
        string list = Utility.ReadStreamingAssetsText("files.txt").Replace(Source, Line(ContentSource.FileName, "other code"))
            + Publish("a", ABPlatform.ChangesPath, "figures for other code");
        Publish("a", "files.txt", list);
        Update();
        Assert.Equal((Finish, null, "18.0", list, 1), (State, Question, ResManager.ReadResVer(), Stored("files.txt"), Content.Paths.Count));
    }

    /// <summary>
    /// The folder stays if both the version code and the code's entry in the stored list fit this
    /// application; a difference in either removes it.
    /// </summary>
    [Theory]
    [InlineData("1", "", true)]
    [InlineData("1", "for other code", false)]
    [InlineData("2", "", false)]
    public void AnotherApplicationsResourcesAreRemoved(string versionCode, string source, bool stays)
    {
        Host.Answers["versionCode"] = versionCode;
        Store("files.txt", (source == "" ? Source : Line(ContentSource.FileName, source)) + Line("a.bin", "old a"));
        ResManager.RemoveResourceIfOutOfDate();
        Assert.Equal(stays, Directory.Exists(ResUtility.DataPath));
    }

    [Fact]
    public void WhatABrokenInstallationHasLeftIsRemovedWhenTheUpdateIsWithdrawn()
    {
        // A record of StartResVer does not pass for finished resources: an announced 1.0 still
        // leads to NeedExtract and resets the record.
        ResManager.WriteResVer(ResManager.StartResVer);
        Update("1.0");
        Assert.Equal((NeedExtract, "0.0"), (State, ResManager.ReadResVer()));
    }

    [Fact]
    public void GoingBackToThePackagedResourcesAsksForAReloadButAFirstStartDoesNot()
    {
        bool isOver = false;
        ResManager.WriteResVer(ResManager.EmptyResVer);
        // True asks for a reload, since files of an earlier update lay in the data folder and had
        // to go.
        Assert.True(ResManager.Instance.ProcessResExtract((_, _, finished) => isOver = finished));
        FramesUntil(() => isOver);
        Assert.Equal(("1.0", null), (ResManager.ReadResVer(), Stored("a.bin")));

        Utility.DeleteFolder(ResUtility.DataPath);
        Assert.False(ResManager.Instance.ProcessResExtract((_, _, _) => { }));
        // No frame runs between the call and this check, so version and list are written before
        // the call returns.
        Assert.Equal(("1.0", Utility.ReadStreamingAssetsText("files.txt")), (ResManager.ReadResVer(), Stored("files.txt")));
    }

    [Fact]
    public void APackedApplicationIsUnpackedToWhatItsListSays()
    {
        Host.Answers["packed"] = "true";
        ResManager.WriteResVer(ResManager.EmptyResVer);
        (long Total, long Extracted, bool IsOver) last = default;
        ResManager.Instance.ProcessResExtract((total, extracted, isOver) => last = (total, extracted, isOver));
        FramesUntil(() => last.IsOver);

        // The packaged list is the measure: every file must arrive with its digest, and the total
        // must be the sum of the listed sizes.
        IReadOnlyList<ResourceFile> files = ResourceList.Parse(Utility.ReadStreamingAssetsBytes("files.txt")!)!.Files;
        Assert.All(files, file => Assert.Equal(file.Md5, ResUtility.md5file(ResUtility.DataPath + file.Path)));
        Assert.Equal((files.Sum(file => file.Size), last.Total), (last.Total, last.Extracted));
    }

    /// <summary>
    /// The length counts characters, which equals the bytes served as long as the texts are plain
    /// ASCII.
    /// </summary>
    private static string Line(string name, string text) => $"{name}|{Utility.GetMd5(text).ToLowerInvariant()}|{text.Length}\n";

    /// <summary>
    /// For example, d e.bin on server a ends in /android/18.0/d%20e.bin.18.0. The server's letter
    /// comes first, where tests read it as path[1].
    /// </summary>
    private static string PathOf(string server, string name) =>
        $"/{server}/VerRes/{AppUtil.GetAppVersion()}/android/18.0/{name.Replace(" ", "%20")}.18.0";

    private static void Store(string name, string text) => SafeFile.Write(ResUtility.DataPath + name, Utf8(text));

    /// <summary>
    /// Gives null for a file that does not exist, which the tests use to show that nothing was
    /// moved.
    /// </summary>
    private static string? Stored(string name) => Utility.SafeReadAllText(ResUtility.DataPath + name);

    /// <summary>Returns the file's line of the list.</summary>
    private string Publish(string server, string name, string text)
    {
        Served[PathOf(server, name)] = Utf8(text);
        return Line(name, text);
    }

    private void Update(string version = "18.0", Action? meanwhile = null)
    {
        ResManager.Instance.ProcessResUpdate((state, total, current) => Reports.Add((state, total, current)));
        AnswerCheck(version, meanwhile);
    }

    /// <summary>
    /// Separate from Update because a retry from the dialog sends its own version request. Server a
    /// is named as the main one and b as the substitute, which fixes the order of the tries.
    /// </summary>
    private void AnswerCheck(string version, Action? meanwhile = null)
    {
        Peer.Answer(Expect(CSMsgID.REQ_RESOURCE_VERSION_CHECK), answer => answer.ResourceVersionCheck =
            new() { ResourceVersion = version, Cdn = Content.Address + "/a", SlaveCdn = Content.Address + "/b" });
        Settle(CSMsgID.RSP_RESOURCE_VERSION_CHECK);
        PassUntil(() =>
        {
            // A question also ends the wait, as the state can stay at Downloading while the player
            // is asked. The meanwhile action runs only in checks that find the process still
            // going.
            bool isOver = State is not (Checking or Downloading) || Question != null;
            (isOver ? null : meanwhile)?.Invoke();
            return isOver;
        });
    }
}
