using Google.Protobuf;

namespace Vexmoor.Server.Tests;

public sealed class UpdateTests : ServerTest
{
    private const string Packs = "Config/resbin/goodsinfo.bin", Records = "Config/global/BattleMetas.bin";

    private static readonly CSReqPvp Casual = new() { Mode = PVPMODE.VEXMOOR };

    [Fact]
    public void AGameThatMissedAnUpdateMayNotPlayAndPaysNoOtherPriceThanItShows()
    {
        ScriptedPlayer ann = Server.Join();
        Server.Give(ann.Id, "candy", 5000);
        ann.LogIn();
        CSDTGoods[] offers = [.. ann.Take<CSNtfRefreshGoods>().Last().Goods.Single().GoodsInfo.DistinctBy(offer => offer.Id)];
        GoodsInfo packs = Server.Tables.Get<GoodsInfo>().Clone();
        packs.Datas.Single(pack => pack.Id == offers[0].Id).Consumes[0].Para[0] *= 2;
        Server.Publish("2.0", (Packs, packs.ToByteArray()));

        ann.LogIn();
        long candy = Server.CountOf(ann.Id, "candy");
        Assert.Equal([RESULT.RESOURCEVERSION_NOT_MATCH, RESULT.SUCCESS], [Buy(offers[0]), Buy(offers[1])]);
        Assert.Equal(RESULT.RESOURCEVERSION_NOT_MATCH, ann.Try(Casual));
        long paid = candy - Server.CountOf(ann.Id, "candy");

        ann.LoginRequest.ResourceVersion = Server.Get<GameContent>().Build;
        ann.LogIn();
        Assert.Equal((RESULT.SUCCESS, RESULT.SUCCESS), (Buy(offers[0]), ann.Try(Casual)));
        Assert.InRange(paid, 1, candy);

        RESULT Buy(CSDTGoods offer) =>
            ann.Try(new CSReqBuyGoods { Type = SHOPTYPE.SHOPTYPE_SPECIAL_GIFT, GiftId = offer.Id, Count = 1 });
    }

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

    [Theory]
    [InlineData("Config/resbin/goodsinfo.bin.3.0", null, "goodsinfo.bin.3.0 is missing")]
    [InlineData("Config/resbin/goodsinfo.bin.3.0", new byte[] { 1, 2 }, "goodsinfo.bin.3.0 isn't as files.txt.3.0 lists it")]
    [InlineData("files.txt.3.0", new byte[0], "files.txt.3.0 is empty")]
    [InlineData(MatchBuild.SourceFile + ".3.0", new byte[] { 1 }, "made for another release")]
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

    private static string AnnouncedTo(ScriptedPlayer player) => player.Ask<CSRspResourceVersionCheck>(
        new CSReqResourceVersionCheck { ApkVersion = player.LoginRequest.ApkVersion }).ResourceVersion;

    private void PassUntil(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(
        () =>
        {
            Server.Pass(1);
            return condition();
        }, TimeSpan.FromSeconds(20)));
}
