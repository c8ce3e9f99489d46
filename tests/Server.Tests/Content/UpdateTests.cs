/*
 * Follows content updates from the folder they are written to until the server uses them, and
 * checks what players with matching and other versions may do meanwhile. WriteUpdate puts an
 * update down for the server to find, and tests then move the clock with PassUntil or
 * WaitForContent until it is taken up or complained about. What the server says is collected in
 * Said, which goes on over restarts and so shows whether a message is repeated. A player's version
 * is the ResourceVersion of the login request, so a change to it counts from the next LogIn.
 * Running matches hold an update back, which is why several tests enter one first.
 */
using System.Net;
using Google.Protobuf;

namespace Vexmoor.Server.Tests;

public sealed class UpdateTests : ServerTest
{
    /// <summary>
    /// Packs holds the prices and is read as a GoodsInfo table. For Records the tests need no more
    /// than bytes that differ, such as [1] and [2].
    /// </summary>
    private const string Packs = "Config/resbin/goodsinfo.bin", Records = "Config/global/BattleMetas.bin";

    private static readonly CSReqPvp Casual = new() { Mode = PVPMODE.VEXMOOR };

    /// <summary>
    /// An outdated game may still buy what costs the same as it shows. With the first pack's price
    /// doubled, that pack is refused and the second is sold, while matches are refused altogether.
    /// Once the login names the current build, both work.
    /// </summary>
    [Fact]
    public void AGameThatMissedAnUpdateMayNotPlayAndPaysNoOtherPriceThanItShows()
    {
        ScriptedPlayer ann = Server.Join();
        Server.Give(ann.Id, "candy", 5000);
        ann.LogIn();
        // DistinctBy makes sure that offers[0] and offers[1] are different packs, so doubling one
        // price leaves the other alone.
        CSDTGoods[] offers = [.. ann.Take<CSNtfRefreshGoods>().Last().Goods.Single().GoodsInfo.DistinctBy(offer => offer.Id)];
        // The clone keeps the doubled price out of the tables in use, so it takes effect through
        // the update and not before.
        GoodsInfo packs = Server.Tables.Get<GoodsInfo>().Clone();
        packs.Datas.Single(pack => pack.Id == offers[0].Id).Consumes[0].Para[0] *= 2;
        Server.Publish("2.0", (Packs, packs.ToByteArray()));

        ann.LogIn();
        long candy = Server.CountOf(ann.Id, "candy");
        Assert.Equal([RESULT.RESOURCEVERSION_NOT_MATCH, RESULT.SUCCESS], [Buy(offers[0]), Buy(offers[1])]);
        Assert.Equal(RESULT.RESOURCEVERSION_NOT_MATCH, ann.Try(Casual));
        // Worked out before the next login, so the later purchase of offers[0] is not in it.
        long paid = candy - Server.CountOf(ann.Id, "candy");

        ann.LoginRequest.ResourceVersion = Server.Get<GameContent>().Build;
        ann.LogIn();
        Assert.Equal((RESULT.SUCCESS, RESULT.SUCCESS), (Buy(offers[0]), ann.Try(Casual)));
        Assert.InRange(paid, 1, candy);

        RESULT Buy(CSDTGoods offer) =>
            ann.Try(new CSReqBuyGoods { Type = SHOPTYPE.SHOPTYPE_SPECIAL_GIFT, GiftId = offer.Id, Count = 1 });
    }

    /// <summary>
    /// A version is a release and a mark joined by a dash. The mark is kept and just the release
    /// changed, so a refusal can't come from the mark. The price of the pack is untouched too, and
    /// still nothing may be sold or charged.
    /// </summary>
    [Theory]
    [InlineData("1.0")]
    [InlineData("1.0.0badcafe")]
    public void WhoseGameIsOfAnotherReleaseBuysNothingWhileAnUpdateIsInForce(string told)
    {
        // Releases may differ only in what they show, so this one would compute the same matches.
        ScriptedPlayer ann = new(Server);
        ann.LoginRequest.ResourceVersion = $"{told}-{MatchBuild.MarkOf(ann.LoginRequest.ResourceVersion)}";
        Server.Publish("2.0");
        ann.LogIn();
        ann.Do(new CSReqUserNameSet { UserName = "Ann" });
        Server.Give(ann.Id, "candy", 5000);
        ann.LogIn();
        long candy = Server.CountOf(ann.Id, "candy");
        uint pack = ann.Take<CSNtfRefreshGoods>().Last().Goods.Single().GoodsInfo[0].Id;
        Assert.Equal(RESULT.RESOURCEVERSION_NOT_MATCH,
            ann.Try(new CSReqBuyGoods { Type = SHOPTYPE.SHOPTYPE_SPECIAL_GIFT, GiftId = pack, Count = 1 }));
        Assert.Equal(candy, Server.CountOf(ann.Id, "candy"));
    }

    /// <summary>
    /// While Ann's match runs, the new version is neither announced nor used. When it is taken up,
    /// Bob's open search must be answered with a refusal, since his game is now outdated. Deleting
    /// the update's folder leads back to the very build from before, and his old game may play
    /// again.
    /// </summary>
    [Fact]
    public void AnUpdateWaitsForTheEndOfTheMatchesAndTakesOpenSearchesBack()
    {
        (ScriptedPlayer ann, ScriptedPlayer bob) = (Server.Join(), Server.Join());
        ann.Do(Casual);
        ann.EnterMatch();
        string build = Server.Get<GameContent>().Build;
        string folder = Server.WriteUpdate("2.0", (Records, [1]));
        PassUntil(() => Server.Said.Contains("Update 2.0 waits until a match is over and everybody has left it."));
        Assert.Equal(("1.0", build), (AnnouncedTo(bob), Server.Get<GameContent>().Build));

        // Beside somebody idle, the search takes 15 seconds.
        Server.Join();
        ann.LogOut();
        // Bob begins his search this late so that it is still open when the server lets go of
        // Ann's match and takes up 2.0.
        Server.Pass(295);
        bob.Do(Casual);
        Server.WaitForContent("2.0");
        Assert.Equal(RESULT.RESOURCEVERSION_NOT_MATCH, bob.Take<CSNtfPvp>().Single().Result);
        bob.LogIn();
        Assert.Equal(("2.0", RESULT.RESOURCEVERSION_NOT_MATCH), (AnnouncedTo(bob), bob.Try(Casual)));

        Directory.Delete(folder, recursive: true);
        Server.WaitForContent("1.0");
        bob.LogIn();
        Assert.Equal((build, RESULT.SUCCESS), (Server.Get<GameContent>().Build, bob.Try(Casual)));
    }

    /// <summary>
    /// Ann's match is over, but her connection to it still holds the update back. It is cut a tenth
    /// of a second before Bob's match opens, and that match must win: he plays it to the end, and
    /// 2.0 follows afterwards.
    /// </summary>
    [Fact]
    public void AMatchThatOpensWhenAnUpdateCouldBeTakenUpIsNotLost()
    {
        ScriptedPlayer ann = Server.Join();
        ann.Do(Casual);
        ann.EnterMatch();
        ann.EndMatch(place: 1);
        ann.Hall.HangUp();
        Server.WriteUpdate("2.0");
        // Small steps stop the clock within a tenth of a second after the server has looked, and
        // the timing below counts from there.
        PassUntil(() => Server.Said.Any(line => line.StartsWith("Update 2.0 waits ", StringComparison.Ordinal)), step: 0.1);

        // The server looks for updates every two seconds, and who is alone waits three for a match: here both fall together.
        Server.Pass(1);
        ScriptedPlayer bob = Server.Join();
        bob.Do(Casual);
        Server.Pass(2.9);
        ann.Battle!.HangUp();
        Server.Pass(0.1);
        bob.EnterMatch();
        bob.EndMatch(place: 1);
        bob.LogOut();
        Server.WaitForContent("2.0");
    }

    /// <summary>
    /// Replaces the release beside a running server by one of other code. The server must keep 2.0
    /// even after the match that held 3.0 back has ended, and must go on with the tables it has
    /// loaded. A restart then takes 3.0 and passes over 4.0, which is listed for other code.
    /// </summary>
    [Fact]
    public void ARunningServerGoesOnWithWhatItHasAfterAReleaseOfOtherCode()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("vexmoor-content-");
        string content = Path.Combine(folder.FullName, "content"), built = ServerOptions.FindContentFolder();
        // The test overwrites and moves released files, so it works on a copy and leaves the built
        // content as it is.
        string[] files = [Path.Combine(built, "files.txt"), .. FilesIn("Config"), .. FilesIn(TableFile.ServerFolder)];
        foreach (string file in files)
        {
            SafeFile.Write(Path.Combine(content, Path.GetRelativePath(built, file)), File.ReadAllBytes(file));
        }

        using (var server = new TestServer(new TestServerOptions { ReleasedContent = content }))
        {
            server.Publish("2.0");
            ScriptedPlayer ann = server.Join();
            ann.LoginRequest.ResourceVersion = server.Get<GameContent>().Build;
            ann.LogIn();
            // Keeps a match running, so that 3.0 is still waiting when the release changes.
            ann.Do(Casual);
            ann.EnterMatch();
            server.WriteUpdate("3.0");
            PassUntil(() => server.Said.Any(line => line.StartsWith("Update 3.0 waits ", StringComparison.Ordinal)), server: server);

            string release = Path.Combine(content, KeptRelease.BesideContent);
            new KeptRelease(release, PublishedUpdates.GameVersion, Commit: "", Source: "other code", new HashSet<string>()).Write();
            File.WriteAllText(Path.Combine(server.WriteUpdate("4.0"), "files.txt.4.0"), $"{ContentSource.FileName}|other code|1");
            PassUntil(() => server.Said.Any(line => line.Contains("other code")), server: server);
            string prices = Path.Combine(content, "Config/resbin/goodsinfo.bin");
            // With the price table gone from the disk, a new player's tables must still be found,
            // so they can't be read from there at each login. The file returns before the restart,
            // which loads afresh.
            File.Move(prices, $"{prices}.old");
            Assert.NotNull(server.Get<GameContent>().TablesOf(server.Join().LoginRequest));
            File.Move($"{prices}.old", prices);
            ann.EndMatch(place: 1);
            ann.LogOut();
            LookForUpdates(server);
            server.Pass(10);
            // The two messages are that 3.0 waits and that there is other code. Further looks must
            // not repeat them.
            Assert.Equal(("2.0", 2), (server.Get<GameContent>().Version, server.Said.Count));

            server.Restart();
            Assert.Equal("3.0", server.Get<GameContent>().Version);
        }

        folder.Delete(recursive: true);

        string[] FilesIn(string part) => Directory.GetFiles(Path.Combine(built, part), "*", SearchOption.AllDirectories);
    }

    /// <summary>
    /// No server is started: the folder to serve is decided from the options alone. Without
    /// IsForRelease the own content is served although a kept release lies beside it.
    /// </summary>
    [Theory]
    [InlineData(false, "content")]
    [InlineData(true, "release/content")]
    public void WhoSharesTheirOwnGamePlaysOnItThoughThereIsARelease(bool isForRelease, string served)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("vexmoor-content-");
        string content = Path.Combine(folder.FullName, "content"), server = Path.Combine(folder.FullName, "server");
        string release = Path.GetFullPath(Path.Combine(content, KeptRelease.BesideContent));
        new KeptRelease(release, PublishedUpdates.GameVersion, Commit: "", MatchSource.Digest, new HashSet<string>()).Write();

        // What is left of an update that was taken back.
        Directory.CreateDirectory(Path.Combine(server, PublicFiles.FolderName, PublishedUpdates.PathInPublic));
        var updates = new PublishedUpdates(new ServerOptions(server, content) { Address = IPAddress.Any, IsForRelease = isForRelease });
        // Both sides go through GetFullPath, because the expected path is written with forward
        // slashes, which Windows would spell otherwise.
        Assert.Equal(Path.GetFullPath(Path.Combine(folder.FullName, served)), Path.GetFullPath(updates.ReleaseFolder));
        folder.Delete(recursive: true);
    }

    /// <summary>
    /// Tries two obstacles to copying, a locked file and a lack of room. In both cases the update
    /// in use must stay and the reason be given once in each run of the server.
    /// </summary>
    [Fact]
    public void AnUpdateThatCannotBeCopiedIsNamedOnceAndTheLastOneStays()
    {
        Server.Publish("2.0");
        string waiting = Server.WriteUpdate("3.0", (Packs, Server.Tables.Get<GoodsInfo>().ToByteArray()));
        // The lock must last through the whole check, including its restart. Once it is released,
        // 3.0 is taken up without further help.
        using (new FileStream(Path.Combine(waiting, $"{Packs}.3.0"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            RequireTheLastOne("Update 3.0 is not taken up yet: ");
        }

        Server.WaitForContent("3.0");
        if (OperatingSystem.IsWindows())
        {
            // A file takes all its room there.
            return;
        }

        // Elsewhere a file can claim the size of the whole drive and take up hardly any of it, so
        // only its copy runs out of room. The block closes the file before the check, so that size
        // and not a lock is the obstacle.
        using (FileStream large = File.Create(Path.Combine(Server.WriteUpdate("4.0"), "large.4.0")))
        {
            large.SetLength(new DriveInfo(Server.Folder).TotalSize);
        }

        RequireTheLastOne("Update 4.0 is not taken up yet: ");
    }

    /// <summary>
    /// A null for damaged leaves the file missing, and other values replace its content. The fault
    /// must be named, and even a restart must not offer 3.0. Putting the whole file back is enough
    /// for it to be taken up.
    /// </summary>
    [Theory]
    [InlineData("Config/resbin/goodsinfo.bin.3.0", null, "goodsinfo.bin.3.0 is missing")]
    [InlineData("Config/resbin/goodsinfo.bin.3.0", new byte[] { 1, 2 }, "goodsinfo.bin.3.0 isn't as files.txt.3.0 lists it")]
    [InlineData("files.txt.3.0", new byte[0], "files.txt.3.0 is empty")]
    [InlineData("files.txt.3.0", new byte[] { 1 }, "made for another release")]
    public void AnUpdateThatDoesNotFitItsListIsNamedAndNotOffered(string file, byte[]? damaged, string fault)
    {
        Server.Publish("2.0", (Packs, Server.Tables.Get<GoodsInfo>().ToByteArray()));
        string path = Path.Combine(Server.WriteUpdate("3.0", (Packs, [])), file);
        byte[] whole = File.ReadAllBytes(path);
        File.Delete(path);
        if (damaged != null)
        {
            File.WriteAllBytes(path, damaged);
        }

        PassUntil(() => Server.Said.Any(line => line.Contains(fault)));
        Server.Restart();
        Assert.Equal("2.0", AnnouncedTo(Server.Join()));

        File.WriteAllBytes(path, whole);
        Server.WaitForContent("3.0");

        // One that was whole stays in use when its folder is damaged.
        File.WriteAllBytes(path, []);
        Server.Pass(10);
        Server.Restart();
        Assert.Equal("3.0", AnnouncedTo(Server.Join()));
    }

    /// <summary>
    /// Rebuilds the older layout by hand: VerRes directly under Update, and a state file cut to its
    /// first line. A file is missing from the original, so 2.0 can go on only from the copy.
    /// </summary>
    [Fact]
    public void TheCopyThatAnOlderServerHasMadeStaysInUse()
    {
        string original = Server.WriteUpdate("2.0", (Packs, []));
        Server.WaitForContent("2.0");
        // The server has to be down while its folders are moved about.
        Server.Stop();
        File.Delete(Path.Combine(original, $"{Packs}.2.0"));

        // It had room for one, and left half of another beside it when the disk was full.
        string copies = Path.Combine(Server.Folder, "Update"), state = Path.Combine(copies, "state.txt");
        Directory.Move(Path.Combine(Directory.GetDirectories(copies).Single(), "VerRes"), Path.Combine(copies, "VerRes"));
        File.WriteAllText(state, File.ReadLines(state).First());
        Directory.CreateDirectory($"{copies}.new/3.0");

        Server.Start();
        Assert.Equal("2.0", AnnouncedTo(Server.Join()));
        // Looks into each folder whose name begins with Update. The half copy in Update.new must
        // be gone, and so must the emptied folder that VerRes came from.
        Assert.Equal([Path.Combine(copies, "VerRes")], Directory.GetDirectories(Server.Folder, "Update*").SelectMany(Directory.GetDirectories));
    }

    /// <summary>
    /// Both updates are called 2.0 and differ in one byte. A game with the first may still log in,
    /// but not play, so builds are compared by content and not by number.
    /// </summary>
    [Fact]
    public void ACorrectionUnderTheOldNumberCountsAsAnotherUpdateAndLetsReconnectingGamesIn()
    {
        Server.Publish("2.0", (Records, [1]));
        ScriptedPlayer ann = new(Server);
        ann.LoginRequest.ResourceVersion = Server.Get<GameContent>().Build;
        ann.LogIn();
        Server.Publish("2.0", (Records, [2]));
        ann.LogIn();
        Assert.Equal(RESULT.RESOURCEVERSION_NOT_MATCH, ann.Try(Casual));
    }

    /// <summary>
    /// With another version Ann is told of her match with status 0 and no address, her old
    /// connection is closed, and she can't get in. Under her own version she is shown the match
    /// again, and a new search is refused with TEAM_PVPING.
    /// </summary>
    [Fact]
    public void AGameWithOtherRecordsHasNoSeatInItsMatch_AndTheRightOneIsCalledBackInPlaceOfASecondMatch()
    {
        ScriptedPlayer ann = Server.Join();
        ann.Do(Casual);
        ulong match = ann.EnterMatch().PvpId;
        string own = ann.LoginRequest.ResourceVersion;
        ann.LoginRequest.ResourceVersion = "7.0-00000000";
        ann.LogIn();
        CSNtfPvpStatus told = ann.Take<CSNtfPvpStatus>().Single();
        Assert.Equal((match, 0u, "", RESULT.RESOURCEVERSION_NOT_MATCH), (told.PvpId, told.Status, told.PvpTCPSvrAddr, ann.Try(Casual)));
        Assert.True(ann.Battle!.IsClosed);
        Assert.Throws<ScriptException>(() => ann.EnterMatch(match));

        ann.LoginRequest.ResourceVersion = own;
        ann.LogIn();
        Assert.Equal(RESULT.TEAM_PVPING, ann.Try(Casual));
        Assert.NotEqual(0u, ann.EnterMatch(ann.Take<CSNtfPvpStatus>().Single().PvpId).CurSeq);
    }

    /// <summary>
    /// Gives the bare version, such as "2.0", without the mark that a build carries.
    /// </summary>
    private static string AnnouncedTo(ScriptedPlayer player) => player.Ask<CSRspResourceVersionCheck>(
        new CSReqResourceVersionCheck { ApkVersion = player.LoginRequest.ApkVersion }).ResourceVersion;

    /// <summary>
    /// Expects an update that can't be copied, and the obstacle must stay until this returns. The
    /// reason may come twice in all, once before the restart and once after it, however often the
    /// server looks in the 200 seconds between. A single folder under Update shows that no half
    /// copy is left.
    /// </summary>
    private void RequireTheLastOne(string reason)
    {
        string version = Server.Get<GameContent>().Version;
        PassUntil(() => Server.Said.Any(line => line.StartsWith(reason, StringComparison.Ordinal)));
        Server.Pass(200);
        Server.Restart();
        Assert.Equal(version, AnnouncedTo(Server.Join()));
        LookForUpdates(Server);
        Assert.Single(Directory.GetDirectories(Path.Combine(Server.Folder, "Update")));
        Assert.Equal(2, Server.Said.Count(line => line.StartsWith(reason, StringComparison.Ordinal)));
    }

    /// <summary>
    /// Ten seconds hold several of the looks, which come every two seconds. Useful where nothing is
    /// expected to change, as there is then no condition to wait for.
    /// </summary>
    private static void LookForUpdates(TestServer server)
    {
        server.Pass(10);
        server.Get<UpdateWatch>().Finish();
    }

    /// <summary>
    /// Moves the server's clock by one step before each check, so at least one step passes even if
    /// the condition already holds. The 20 seconds are real time, and the test fails when they run
    /// out. A smaller step stops closer to the moment the condition comes true. Without a server
    /// given, the inherited one is used.
    /// </summary>
    private void PassUntil(Func<bool> condition, double step = 1, TestServer? server = null) => Assert.True(SpinWait.SpinUntil(
        () =>
        {
            (server ?? Server).Pass(step);
            return condition();
        }, TimeSpan.FromSeconds(20)));
}
