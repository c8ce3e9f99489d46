/*
 * Plays the friends screens against the test server, with scripted players such as Bob on the
 * other side. The player acts through taps or through FriendsDataMgr, the scripted players send
 * their requests with Do, and the checks look at the client's lists, the shown text or the
 * server's own data. Answers need time, so a step that depends on one waits for its sign on the
 * screen first. Several tests restart or log in again to show that the lists come back the same
 * from the server.
 */
using static Vexmoor.Protocol.FRIENDTYPE;

namespace Vexmoor.Client.Tests;

public class FriendsTests : LiveGameTest
{
    private static FriendsDataMgr Friends => FriendsDataMgr.Instance;

    [Fact]
    public void APlayerIsFoundFollowedBlockedAndUnfollowed()
    {
        Game.LogIn();
        ScriptedPlayer bob = Server.Join("Bob");
        Driver.Tap("CityFriendButton/ButtonClick");
        Driver.Tap("Panle/Find");
        Search("nobody");
        Driver.WaitFor("@Friend_FindFriendError_1");

        // A question about somebody else delays the next one by three seconds.
        PlayerInfoManager.Instance.ReqPlayerStatusInfo(Server.Join("Ann").Id);
        Search("bob");
        Driver.WaitFor("Panle/Bob");
        Assert.True(Driver.IsShown("Panle/@Friend_State_Hall"));
        Driver.Tap("Panle/BtnEach");
        // Single fails unless Bob was told exactly once.
        Assert.Equal(Game.Id, bob.Take<CSNtfNewFollower>().Single().Fans);

        Driver.Tap("Panle/BtnEach");
        // Unfollowing asks first, and Enter has to confirm that just as a tap on the dialog's
        // first button does further down.
        Driver.PressKey(Key.Enter);
        Assert.Empty(Friends.GetFriendIdsByType(FOLLOW));
        Driver.Tap("Panle/BtnEach");

        // Bob now follows back, which moves him to the list of mutual follows and gives that tab a
        // red point.
        bob.Do(new CSReqFollowPlayer { Id = Game.Id });
        Driver.WaitFor("BtnEachFllowsFriend/goRedPoint");
        Driver.Tap("BtnEachFllowsFriend/clickArea");
        Assert.True(Driver.IsShown("Panle/GoNew"));

        // The states are still followed on a page that has been left once.
        Driver.Tap("BtnFansFriend/clickArea");
        Driver.Tap("BtnEachFllowsFriend/clickArea");
        Assert.False(Friends.HasNews);
        bob.LogOut();
        Driver.WaitFor("Panle/@Friend_State_Away");

        Friends.AddPlayerToBlacklist(bob.Id, isNeedConfirm: true);
        Driver.Tap("UIPopupDialog/First");
        Game.LogInAgain();
        // Blocking doesn't end a follow in either direction, so after the new login Bob stands in
        // all four lists.
        Assert.All([FOLLOW, FANS, FOLLOW_EACH_OTHER, BLACKLIST], type => Assert.Equal([bob.Id], Friends.GetFriendIdsByType(type)));

        Driver.Tap("Panle/BtnEach");
        Driver.Tap("UIPopupDialog/First");
        Driver.WaitFor("Panle/GoNothing");
        Driver.Tap("BtnBlackListFriend/clickArea");
        Driver.Tap("Panle/BtnRemove");
        // Fans is left out of the check, as Bob has not stopped following.
        Assert.True(Server.Read(Game.Id, player => player.Get<Relations>() is { Follows: [], Blocked: [] }));
        Driver.Back();
        Driver.WaitFor<UIHallMain>();
    }

    [Fact]
    public void WhoComesBackFromAMatchIsShownWithTheRankThatItGave()
    {
        Game.LogIn();
        ScriptedPlayer bob = Server.Join("Bob", level: 4);
        Friends.OnReqFollowPlayerById(bob.Id);
        Driver.Tap("CityTeamPanle/BtnFold");
        bob.Do(new CSReqPvp { Mode = PVPMODE.VEXMOOR_RANK });
        bob.EnterMatch();
        PlayerInfoManager.Instance.ReqPlayerStatusInfo(bob.Id);
        Driver.WaitFor("Follows/@Friend_State_Match");
        string rank = Driver.Read("Follows/TxtDan");
        // The rating changes while Bob is still in his match, so the row has to take up the new
        // rank when he comes back.
        Server.Command($"rating {bob.Id} 900");
        bob.EndMatch(place: 1);
        Driver.WaitUntil(() => Driver.Read("Follows/TxtDan") != rank);
    }

    [Fact]
    public void WhoeverFollowedWhileThePlayerWasAwayHasARedPoint()
    {
        Game.LogIn();
        ScriptedPlayer bob = Server.Join("Bob"), carl = Server.Join("Carl");
        Friends.OnReqFollowPlayerById(bob.Id);
        Driver.Pass(0.5);
        var follow = new CSReqFollowPlayer { Id = Game.Id };
        // Both follows happen in the callback, while the client is away, so it can learn of them
        // only when it starts again.
        Game.Restart(() =>
        {
            bob.Do(follow);
            carl.Do(follow);
        });
        Game.ClosePopups();
        Driver.WaitFor("CityFriendButton/GoRedPoint");
        // Only Bob was followed beforehand, so he alone is mutual, while the fans are two with
        // Carl.
        Assert.Equal([bob.Id], Friends.GetFriendIdsByType(FOLLOW_EACH_OTHER));
        Driver.Tap("CityFriendButton/ButtonClick");
        Driver.Tap("BtnFansFriend/clickArea");
        Assert.Contains("2", Driver.Read("Panle/TextValue"));
        Assert.True(Driver.IsShown("Panle/GoNew"));
        Game.LogInAgain();
        // Another login must replace the fans and not add the same two to them again.
        Assert.Equal(2, Friends.GetFriendIdsByType(FANS).Count);
        Assert.Equal(2, SelfPlayerInfo.Instance.playerProperty.GetProperty(PropertyType.PROPERTY_FANSCOUNT));
    }

    [Fact]
    public void ALateAnswerIsNoRefusalAndTryingAgainHelps()
    {
        Game.LogIn();
        ScriptedPlayer bob = Server.Join("Bob");
        Driver.Tap("CityFriendButton/ButtonClick");
        Driver.Tap("Panle/Find");
        // Seven seconds are longer than the client waits, so it reports a timeout. That says
        // nothing about the name, hence no message that nobody was found.
        Game.Delay(7);
        Search("bob");
        Driver.WaitFor("UIPopupTips/@Common_TimeOut");
        Assert.False(Driver.IsShown("@Friend_FindFriendError_1"));
        // Leaves time for the late answer to come in before the same name is tried again.
        Driver.Pass(5);

        Search("bob");
        Game.Delay(7);
        Driver.Tap("Panle/BtnEach");
        Driver.WaitFor("UIPopupTips/@Common_TimeOut");
        Driver.Pass(5);
        Driver.Tap("Panle/BtnEach");
        // Following was asked for twice, but Bob must be listed once.
        Assert.Equal([bob.Id], Friends.GetFriendIdsByType(FOLLOW));
    }

    [Fact]
    public void AFollowCountsOnTheProfileThatIsOpen()
    {
        Game.LogIn();
        ScriptedPlayer bob = Server.Join("Bob");
        PlayerInfoManager.Instance.RequestPlayerDetailInfo(bob.Id, UIHallMainPlayer.OpenUI);
        Driver.Tap("UIHallMainPlayer/btnFllows");
        Assert.Equal("1", Driver.Read("UIHallMainPlayer/Fans/Figure"));
        Driver.Tap("UIHallMainPlayer/btnIsFllows");
        Driver.Tap("UIPopupDialog/First");
        Assert.Equal("0", Driver.Read("UIHallMainPlayer/Fans/Figure"));

        Game.Delay(3);
        Driver.Tap("UIHallMainPlayer/btnFllows");
        // The line is cut while the answer is held back. The button and the count must still show
        // the follow once the line is back.
        LiveGame.Cut(LineKind.Hall);
        Driver.WaitFor("UIHallMainPlayer/btnIsFllows");
        Driver.WaitUntil(() => Driver.Read("UIHallMainPlayer/Fans/Figure") == "1");
    }

    [Fact]
    public void NewFansHaveTheirNamesAsSoonAsThePageOpens()
    {
        Game.LogIn();
        foreach (string name in (string[])["Bob", "Carol"])
        {
            Server.Join(name).Do(new CSReqFollowPlayer { Id = Game.Id });
            Driver.Pass(0.2);
        }

        Driver.Tap("CityFriendButton/ButtonClick");
        Driver.Tap("BtnFansFriend/clickArea");
        Assert.Contains("Carol", Driver.Read("Panle/ScrollView"));
    }

    [Fact]
    public void FansComeInPagesAndThoseLostWhileAwayAreGone()
    {
        // Fans arrive 20 at a time: of 45, the login brings 20, opening the page makes it 40 and
        // scrolling down brings the last 5.
        Game.LogIn(prepare: player => player.Get<Relations>().Fans.AddRange(Enumerable.Range(1, 45).Select(number => $"NPC{number}")));
        Assert.Equal(20, Friends.GetFriendIdsByType(FANS).Count);
        UIHallFriend.OpenUI(AttachTab.FansFriend);
        Driver.WaitUntil(() => Friends.GetFriendIdsByType(FANS).Count == 40);
        Driver.Scroll("Panle/ScrollView", 60);
        Driver.WaitUntil(() => Friends.GetFriendIdsByType(FANS).Count == 45);

        int page = 0;
        // At 20 to a page, 45 fans fill the pages 0, 1 and 2. The call downwards moves the index
        // to 2, the one upwards back to 0.
        Friends.CalcUpdatePlayerStateByTypeByIndexByCount(FANS, 20, ref page, upOrDown: false);
        Assert.Equal(2, page);
        Friends.CalcUpdatePlayerStateByTypeByIndexByCount(FANS, 20, ref page, upOrDown: true);
        Assert.Equal(0, page);

        // Leaves NPC1 alone on the server. The client still holds all 45 and has to drop the other
        // 44.
        Game.Change(player => player.Get<Relations>().Fans.RemoveRange(1, 44));
        Assert.Equal(["NPC1"], Friends.GetFriendIdsByType(FANS));
    }

    [Fact]
    public void AHistoryForFriendsOpensOnceBothFollow()
    {
        Game.LogIn();
        ScriptedPlayer bob = Server.Join("Bob");
        bob.Do(new CSReqSetHistoryPvpShowPermission { Permission = HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_FANS });
        Friends.OnFollowOrUnfollow(bob.Id);
        LookAtHistory("@MainPlayer_14");
        bob.Do(new CSReqFollowPlayer { Id = Game.Id });
        LookAtHistory("@MainPlayer_21");
        bob.Do(new CSReqSetHistoryPvpShowPermission { Permission = HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_DENIED });
        // Bob now denies everybody, so the first text returns although both still follow each
        // other.
        LookAtHistory("@MainPlayer_14");

        void LookAtHistory(string expected)
        {
            Driver.Tap("CityTeamPanle/Bob");
            Driver.Tap("UIPopupPlayerMenu/GoInfo");
            Driver.Tap("btnPlayerCombatSettlement");
            Driver.WaitFor(expected);
            Driver.Back();
        }
    }

    [Fact]
    public void AFullFollowListSendsNothing()
    {
        Game.LogIn();
        int most = (int)Server.Tables.Common.FollowMaxNum;
        // Filled up to the server's own limit. NPC1 is not among these names, so the call below is
        // a new follow and not an unfollow.
        Game.Change(player => player.Get<Relations>().Follows.AddRange(Enumerable.Range(1, most).Select(number => $"V{number}")));
        Friends.OnFollowOrUnfollow("NPC1");
        // Checked before any time passes, when a request that had been sent would still be waiting
        // for its answer.
        Assert.False(HallRequest.IsAwaited(CSMsgID.REQ_FOLLOW_PLAYER));
        Driver.WaitFor("@Friend_FollowFriendMax");
    }

    [Fact]
    public void ContactsAreListedOnceEachAndCanBeInvited()
    {
        Game.LogIn();
        UIHallFriend.OpenUI(AttachTab.FindFriend);
        // Text that can't be read as a list must be passed over without a fault, and the next
        // callback must work as usual.
        Friends.OnPhoneCallback(true, "not a list");
        // May and Tom are kept, Tom's number 2 becoming the text "2". The 7 is no contact and is
        // skipped, and Aunt is dropped because her number 1 is already May's.
        Friends.OnPhoneCallback(true, """[{"May": "1", "Tom": 2}, 7, {"Aunt": "1"}]""");
        Assert.Equal([("May", "1"), ("Tom", "2")], Friends.GetContacts.Select(contact => (contact.name, contact.phone)));
        Driver.Tap("Panle/BtnInvitation[0]");
        Driver.WaitFor("@Friend_SendSmsFriendFail");
        // A refused permission empties the page, even though contacts were listed a moment ago.
        Friends.OnPhoneCallback(false, "no permission");
        Driver.WaitFor("Panle/GoNothing");
    }

    /// <summary>
    /// Needs the find page to be open, as both the field and the button are looked up there.
    /// </summary>
    private void Search(string name)
    {
        Driver.Type("Panle/InputField", name);
        Driver.Tap("Panle/BtnFind");
    }
}
