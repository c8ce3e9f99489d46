/*
 * Checks follows, fans, the blacklist and who may see past matches, between players and with the
 * server's own residents. Changes are made by one player and read from the notices and answers of
 * the other. Many checks log in again or restart the server, because lists and counts are sent at
 * login and must have been kept. The limits are lowered for the whole class, so a few requests are
 * enough to reach them.
 */
namespace Vexmoor.Server.Tests;

public class FriendTests() : ServerTest(new TestServerOptions { ChangeTables = SmallLimits })
{
    // Ann has played one match, so a viewer sees 1 or 0 entries, depending on whether the name is
    // among the allowed ones. Friend and Ann follow each other, while Fan's follow is one-sided.
    // FANS lets in Friend but not Fan, so it asks for a follow in both directions. The detailed
    // and the short profile must agree.
    [Theory]
    [InlineData(HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_ALL, "Ann Friend Fan")]
    [InlineData(HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_FANS, "Ann Friend")]
    [InlineData(HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_DENIED, "Ann")]
    public void PastMatchesAreNamedOnlyToThoseWhoMaySeeThem(HISTORYPVPSHOWPERMISSION permission, string allowed)
    {
        ScriptedPlayer ann = Server.Join("Ann", level: 4);
        ann.PlayMatch(place: 1);
        ScriptedPlayer friend = Server.Join("Friend"), fan = Server.Join("Fan");
        ann.Do(new CSReqFollowPlayer { Id = friend.Id });
        friend.Do(new CSReqFollowPlayer { Id = ann.Id });
        fan.Do(new CSReqFollowPlayer { Id = ann.Id });
        ann.Do(new CSReqSetHistoryPvpShowPermission { Permission = permission });

        foreach ((string name, ScriptedPlayer viewer) in new[] { ("Ann", ann), ("Friend", friend), ("Fan", fan) })
        {
            int expected = allowed.Split(' ').Count(name);
            Assert.Equal(expected,
                viewer.Ask<CSRspPlayerDetailInfo>(new CSReqPlayerDetailInfo { IdUsrName = ann.Id }).Base.PvpHistory.Count);
            Assert.Equal(expected,
                viewer.Ask<CSRspPlayersBaseInfo>(new CSReqPlayersBaseInfo { Ids = { ann.Id } }).Info[0].PvpHistory.Count);
        }
    }

    // Repeating a follow or an unfollow is accepted but brings no second notice. The value beside
    // each followed player tells whether that player follows back: true once Bob does, and false
    // after he stops.
    [Fact]
    public void FollowsAreToldOnceAndComeBackAtTheNextLogin()
    {
        ScriptedPlayer ann = Server.Join("Ann"), bob = Server.Join("Bob");
        ann.Do(new CSReqFollowPlayer { Id = bob.Id });
        ann.Do(new CSReqFollowPlayer { Id = bob.Id });
        Assert.Equal(ann.Id, bob.Take<CSNtfNewFollower>().Single().Fans);
        bob.Do(new CSReqFollowPlayer { Id = ann.Id });
        Assert.True(bob.Take<CSNtfFollowList>().Single().Follows[ann.Id]);

        bob.Do(new CSReqUnfollowPlayer { Id = ann.Id });
        bob.Do(new CSReqUnfollowPlayer { Id = ann.Id });
        Assert.Single(ann.Take<CSNtfLostFollower>());
        Server.Restart();
        Assert.Equal(1u, ann.LogIn().Stat.FollowCount);
        Assert.False(ann.Take<CSNtfFollowList>().Single().Follows[bob.Id]);
        Assert.Equal(1u, bob.LogIn().Extra.FansCount);
    }

    // The first login still counts 0 fans and follows it with a notice about Bob. The next one
    // counts 1 and sends no notice. Cid followed and withdrew while Ann was away, so nothing is
    // told of him.
    [Fact]
    public void WhoWasAwayIsToldOfNewFansOnceAtTheNextLogin()
    {
        ScriptedPlayer ann = Server.Join("Ann"), bob = Server.Join("Bob"), cid = Server.Join("Cid");
        ann.Do(new CSReqFollowPlayer { Id = bob.Id });
        ann.LogOut();
        bob.Do(new CSReqFollowPlayer { Id = ann.Id });
        cid.Do(new CSReqFollowPlayer { Id = ann.Id });
        cid.Do(new CSReqUnfollowPlayer { Id = ann.Id });
        Assert.Equal(0u, ann.LogIn().Extra.FansCount);
        Assert.False(ann.Take<CSNtfFollowList>().Single().Follows[bob.Id]);
        Assert.Equal(bob.Id, ann.Take<CSNtfNewFollower>().Single().Fans);

        Assert.Equal(1u, ann.LogIn().Extra.FansCount);
        Assert.True(ann.Take<CSNtfFollowList>().Single().Follows[bob.Id]);
        Assert.Empty(ann.Take<CSNtfNewFollower>());
    }

    // BeginIndex counts pages and not entries: with two to a page, page 1 holds the third fan. The
    // largest page number must give an empty page too, although multiplied by the page size it no
    // longer fits into 32 bits.
    [Fact]
    public void ResidentsFollowBackAndFansComeInPages()
    {
        ScriptedPlayer ann = Server.Join();
        Array.ForEach(["NPC3", "NPC1", "NPC2"], id => ann.Do(new CSReqFollowPlayer { Id = id }));
        Assert.Equal(["NPC3 NPC1", "NPC2", "", ""], new[] { 0u, 1u, 2u, uint.MaxValue }
            .Select(page => string.Join(' ', ann.Ask<CSRspGetFansList>(new CSReqGetFansList { BeginIndex = page }).IdList)));
        // NPC4 would be a fourth follow where 3 are allowed. The others are an unknown id, an
        // empty one and Ann herself.
        Assert.All(["NPC4", "nobody", "", ann.Id], id => Assert.Equal(RESULT.FAIL, ann.Try(new CSReqFollowPlayer { Id = id })));
    }

    // Adding NPC2 again takes no second place, so the list is full at two and NPC3 is refused
    // until NPC1 is removed. Later entries carry higher numbers.
    [Fact]
    public void TheBlacklistIsBoundedAndNumbersTheNewestHighest()
    {
        ScriptedPlayer ann = Server.Join();
        Array.ForEach(["NPC2", "NPC1", "NPC2"], id => ann.Do(new CSReqAddBlacklist { Id = id }));
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqAddBlacklist { Id = "NPC3" }));
        ann.Do(new CSReqRemoveBlacklist { Id = "NPC1" });
        ann.Do(new CSReqAddBlacklist { Id = "NPC3" });
        ann.LogIn();
        Assert.Equal(["NPC3", "NPC2"], ann.Take<CSNtfBlacklist>().Single().Blacklist.OrderByDescending(entry => entry.Value)
            .Select(entry => entry.Key));
    }

    // Copies the common settings and changes three of them, so the rest keep their usual values.
    private static void SmallLimits(Tables tables) =>
        tables.Replace(new CommonInfo(tables.Common) { FollowMaxNum = 3, BlacklistMaxNum = 2, GetBatchFansCount = 2 });
}
