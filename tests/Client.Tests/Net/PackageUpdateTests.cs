/*
 * Exercises the update of the installed package, from the version check to the hand-over of the
 * downloaded file, against a scripted gate and content server. Offer answers a check with version
 * 2.0.0 and waits for the question; Agree presses the first button and waits for the next
 * question. The tests then compare reported states, texts and the file on disk. Served holds what
 * the content server has, while Tricks puts a faulty answer in front of one path.
 */
using static Vexmoor.Client.eResUpdateState;
using static Vexmoor.Protocol.VERSIONUPGRADETYPE;

namespace Vexmoor.Client.Tests;

public sealed class PackageUpdateTests : UpdateTest
{
    private const string PackagePath = "/a/apks/2.0.0/pld.apk";
    private const string Page = "https://vexmoor.example/get";

    /// <summary>
    /// The size, 1 &lt;&lt; 20 bytes, is what the questions show as 1.00M. The values repeat after
    /// 1792 bytes (7 * 256), so a piece joined on at a wrong offset changes the digest.
    /// </summary>
    private static readonly byte[] Package = [.. Enumerable.Range(0, 1 << 20).Select(i => (byte)(i / 7))];

    private object? _extra;

    public PackageUpdateTests()
    {
        Served[PackagePath] = Package;
        Served["/a/apks/2.0.0/pldmd5.txt"] = Utf8(Utility.GetMd5(Package).ToLowerInvariant() + "\n");
    }

    /// <summary>
    /// The question depends on what is on offer: a published package is asked about with its size,
    /// otherwise a page is offered, and with neither the text names the new version. The type picks
    /// the wording and what a refusal does: a forced update ends the game, an optional one goes on
    /// to Finish.
    /// </summary>
    [Theory]
    [InlineData(VERSIONUPGRADETYPE_FORCE, true, "", "Login_4", "1.00M")]
    [InlineData(VERSIONUPGRADETYPE_OPTIONAL, true, "", "Login_5", "1.00M")]
    [InlineData(VERSIONUPGRADETYPE_FORCE, false, Page, "Login_2", "")]
    [InlineData(VERSIONUPGRADETYPE_OPTIONAL, false, Page, "Login_3", "")]
    [InlineData(VERSIONUPGRADETYPE_FORCE, false, "", "Login_NeedsVersion", "2.0.0")]
    [InlineData(VERSIONUPGRADETYPE_OPTIONAL, false, "", "Login_HasVersion", "2.0.0")]
    public void OnlyAnOptionalUpdateCanBeDeclined(VERSIONUPGRADETYPE type, bool hasPackage, string page, string question, string about)
    {
        if (!hasPackage)
        {
            Served.Clear();
        }

        Offer(type, page);
        Assert.Equal(Localization.GetText(question, about), Question);
        UIPopupDialog.Close(ButtonType.Button2);
        Assert.Equal(type == VERSIONUPGRADETYPE_FORCE ? (true, Checking) : (false, Finish), (HasExited, State));
    }

    [Theory]
    [InlineData(VERSIONUPGRADETYPE_FORCE)]
    [InlineData(VERSIONUPGRADETYPE_OPTIONAL)]
    public void WithoutABrowserThePageIsShownBeforeTheGameGoesOnOrEnds(VERSIONUPGRADETYPE type)
    {
        Served.Clear();
        Offer(type, Page);
        UIPopupDialog.Close(ButtonType.Button1);
        // The first press only puts the address in the dialog. The game ends or goes on at the
        // second press, which also copies the address.
        Assert.Equal((Page, false, Checking), (UIPopupDialog.Instance.Msg2.Value, HasExited, State));

        UIPopupDialog.Close(ButtonType.Button1);
        Assert.Equal(Page, Clipboard.Text);
        Assert.Equal(type == VERSIONUPGRADETYPE_FORCE ? (true, Checking) : (false, Finish), (HasExited, State));
    }

    [Fact]
    public void APackageThatStopsComingEndsInAQuestionAndGoesOnWhereItWas()
    {
        Offer(VERSIONUPGRADETYPE_OPTIONAL);
        Tricks[PackagePath] = new HttpAnswer(200, Package, CutAt: 1000);
        // With the package gone from Served, nothing can follow the cut answer, so the download
        // ends in the question instead of resuming by itself.
        Served.TryRemove(PackagePath, out _);
        Agree();
        Assert.Equal((Localization.GetText("Login_FileMissing"), Content.Address + PackagePath), (Question, UIPopupDialog.Instance.Msg2.Value));

        Served[PackagePath] = Package;
        Agree();
        Assert.Equal((InstallApk, Package.Length), (State, (int)new FileInfo(ResManager.LocalApkPath).Length));
    }

    [Fact]
    public void ACutDownloadGoesOnAndThePlayerIsToldWhereThePackageLies()
    {
        Offer(VERSIONUPGRADETYPE_FORCE);
        Tricks[PackagePath] = new HttpAnswer(200, Package, CutAt: 1000);
        // The first 1000 bytes are zeros here. A download that began anew would fail its digest,
        // so success proves that the bytes already received were kept and the rest was added to
        // them.
        Served[PackagePath] = [.. new byte[1000], .. Package[1000..]];
        Agree();

        Assert.Equal([CheckApk, CheckApkSuccess, InstallApk], Reports[^3..].Select(report => report.State));
        Assert.Equal(Localization.GetText("Host_PackageSaved"), Question);
        Assert.False(HasExited);
        UIPopupDialog.Close(ButtonType.Button1);
        FramesUntil(() => HasExited);
    }

    [Fact]
    public void ADamagedPackageIsNeverHandedOverAndIsFetchedAnew()
    {
        Offer(VERSIONUPGRADETYPE_FORCE);
        // The length is right and the content is wrong, so the digest has to catch it.
        Tricks[PackagePath] = new HttpAnswer(200, new byte[Package.Length]);
        Agree();
        Assert.Equal((CheckApkFailed, Localization.GetText("Login_1")), (State, Question));
        Assert.DoesNotContain(Host.Calls, call => call[0] == "InstallAPK");

        Agree();
        Agree();
        Assert.Equal(Package, File.ReadAllBytes(ResManager.LocalApkPath));
    }

    [Theory]
    [InlineData(true, "0.25/1.00M")]
    [InlineData(false, "1.00M")]
    public void WhatAnEarlierRunFetchedCountsOnlyForTheSameAddress(bool isSame, string size)
    {
        // A quarter of the package (1 << 18 bytes) lies ready, and the url file records where it
        // came from. It is counted as 0.25 of 1.00M if that address is the offered one; otherwise
        // the full size is asked for.
        SafeFile.Write(ResManager.LocalApkPath + ".temp", Package.AsSpan(0, 1 << 18));
        SafeFile.Write(Home + "/apks/url", Utf8(isSame ? Content.Address + PackagePath : "other"));
        Offer(VERSIONUPGRADETYPE_OPTIONAL);
        Assert.Equal(Localization.GetText("Login_5", size), Question);

        Agree();
        Assert.Equal(InstallApk, State);
    }

    [Fact]
    public void AGateThatNamesItselfIsAskedAgainSlowlyAndThenThePlayer()
    {
        Check(answer => (answer.ErrCode, answer.VersionCheck) = (RESULT.VERIFY_GATE_ADDR, new() { VerifyGateAddr = "10.0.0.1:5" }));
        Assert.Equal((NewAddress, "10.0.0.1:5", true), (State, _extra, HallConnector.Instance.TagPackageCheckSkip));
        // Five times the gate names the address already in use. After 1.5 seconds the check must
        // still be waiting, which keeps the client from asking in a tight loop, and the fifth
        // refusal must end in a question rather than in CheckTimeOut.
        for (int refusals = 0; refusals < 5; refusals++)
        {
            Check(answer => (answer.ErrCode, answer.VersionCheck) = (RESULT.VERIFY_GATE_ADDR, new() { VerifyGateAddr = Peer.Address }));
            Frames(15, 0.1);
            Assert.Equal(Checking, State);
            PassUntil(() => State == CheckTimeOut || Question != null);
        }

        Assert.Equal((Checking, Localization.GetText("Login_12")), (State, Question));
    }

    private static void Agree()
    {
        UIPopupDialog.Close(ButtonType.Button1);
        // Waits for a further question, so this suits only steps that lead to one.
        PassUntil(() => Question != null);
    }

    private void Check(Action<CSRspBody> fill)
    {
        ResManager.Instance.ProcessApkUpdate((state, total, current, extra) =>
        {
            Reports.Add((state, total, current));
            _extra = extra;
        });
        // ProcessApkUpdate must come first, since it sends the request that is expected here.
        Peer.Answer(Expect(CSMsgID.REQ_VERSION_CHECK), fill);
        Settle(CSMsgID.RSP_VERSION_CHECK);
    }

    private void Offer(VERSIONUPGRADETYPE type, string page = "")
    {
        Check(answer => answer.VersionCheck =
            new() { UpgradeType = type, NewApkVersion = "2.0.0", ApkCdnUrl = Content.Address + "/a", UpgradeAddress = page });
        FramesUntil(() => Question != null);
    }
}
