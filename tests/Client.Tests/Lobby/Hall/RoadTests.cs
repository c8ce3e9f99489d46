/*
 * Plays the way from the hall into a match and back, and breaks it at chosen moments by restarting
 * the server, cutting lines, slowing them or killing the game. Reach brings the player to a named
 * moment, the test then causes the trouble, and most paths end with a check for a quiet hall or
 * with another Play, which shows that nothing of the old match blocks a new one. GiveUpTheLine
 * builds on a match that was already found and leaves the line slow behind it. BattleConnector's
 * LoginParam is the client's memory of its match, so several tests compare it or expect it to be
 * null.
 */
using Vexmoor.Server;

namespace Vexmoor.Client.Tests;

/// <summary>From the hall into a match and back, also when the line or the server fails on the way.</summary>
public sealed class RoadTests : HallTest
{
    [Fact]
    public void APlayerGetsFromTheSplashThroughAWholeMatchBackToTheHall()
    {
        Game.LogIn();
        Game.Restart();
        Game.ClosePopups();
        Driver.Tap("UIHallMain/PlayButton");
        // The first search is called off again, so that the timed Play below starts from an idle
        // hall.
        Driver.Tap("UIHallMain/BtnClose");
        Assert.Equal(Localization.GetText("Match_2"), Tip);

        double pressed = Time.Real;
        Play();
        Assert.InRange(Time.Real - pressed, 0, 10);
        WaitForTheMatchToRun();
        Assert.False(UIHallMain.HasInstance || CityModelCamera.HasInstance || CityMain.Instance != null);

        // Who buys nothing is out after a dozen rounds.
        for (double end = Time.Real + 1800; !BattleState.Screens!.IsFinishShown; Frames(10, 0.2))
        {
            Assert.True(Time.Real < end, "The player was never out.");
        }

        Driver.Tap("@Battle_Finish_2");
        AssertQuietHall();
        Assert.False(Server.Get<Matches>().IsPlaying(Game.Id));
    }

    [Fact]
    public void EnterPlaysOnlyOnceTabHasChosenPlayAndEscapeStopsTheSearch()
    {
        Game.LogIn();
        Driver.PressKey(Key.Enter);
        Assert.False(Search.IsMatching);

        // Forty presses bound the walk through the controls; if the button is never reached, the
        // check for a running search after Enter is what fails.
        for (int i = 0; i < 40 && Keyboard.Owner?.Name != "PlayButton"; i++)
        {
            Driver.PressKey(Key.Tab);
        }

        Driver.PressKey(Key.Enter);
        Assert.True(Search.IsMatching);
        // The first Back only stops the search and must not open a dialog; the second, with no
        // search left, asks whether to leave the game.
        Driver.Back();
        Assert.False(Search.IsMatching || UIPopupDialog.HasInstance);
        Driver.Back();
        Driver.WaitFor("UIPopupDialog/@Exit_0");
    }

    [Fact]
    public void EveryOpenModeLeadsIntoItsOwnKindOfMatchAndLeavesNothingBehind()
    {
        Game.LogIn(level: 5);
        List<(int Objects, int Tasks, int Routines, int Listeners)> counts = [];
        // The copy keeps the loop steady should the manager's list change while matches are
        // entered and left.
        foreach (PVPMODE mode in TeamManager.Instance.ModeTypes.ToArray())
        {
            Choose(mode);
            Play();
            WaitForTheMatchToRun();
            Assert.Equal(mode, Server.Get<Matches>().Find(BattleConnector.Instance.LoginParam!.BattleId)!.Match.Mode);

            // The restart ends the match without playing it out. The five seconds afterwards let
            // its remains go before they are counted.
            Server.Restart();
            AssertQuietHall();
            Driver.Pass(5);
            counts.Add(HallCensus.Take());
        }

        // The first visit to the list of modes and to a match makes what is kept.
        Assert.All(counts[2..], count => Assert.Equal(counts[1], count));
    }

    [Theory]
    [InlineData("hall")]
    [InlineData("search")]
    [InlineData("found")]
    [InlineData("loading")]
    [InlineData("match")]
    public void AfterARestartOfTheServerThePlayerStandsInAQuietHall(string moment)
    {
        Game.LogIn();
        Reach(moment);

        Server.Restart();
        // In the hall there is nothing to lose, so no tip is awaited. A lost search has its own
        // text, while found, loading and match share the other.
        if (moment != "hall")
        {
            Driver.WaitFor<UIPopupTips>(seconds: 60);
            Assert.Equal(Localization.GetText(moment == "search" ? "Match_Interrupted" : "PvpLogin_6"), Tip);
        }

        AssertQuietHall();
        Play();
    }

    [Fact]
    public void AServerThatStaysAwayIsAskedForFiveTimesAndThenThePlayerDecides()
    {
        Game.LogIn(level: 4);
        Driver.Tap("UIHallMain/CityChatOpenBtn/ButtonClick");
        // The line is begun before the server goes and finished after it is back, so finding "Half
        // a line" in the list shows that the draft survived the outage.
        Driver.Write("Half");
        Server.Stop();
        Driver.WaitFor<UIPopupDialog>();
        // Enter closes the first dialog and sets off another try, which must end in a second
        // dialog because the server is still away.
        Driver.PressKey(Key.Enter);
        Assert.False(UIPopupDialog.HasInstance);
        Driver.WaitFor<UIPopupDialog>();

        Server.Start();
        Driver.Tap("UIPopupDialog/@NetExp_1");
        Game.WaitUntilOnline();
        Input.Post(InputEvent.Type(" a line"));
        Driver.PressKey(Key.Enter);
        Driver.WaitFor("UIChat/List/Half a line");
        Driver.Back();
        AssertQuietHall();
    }

    [Theory]
    [InlineData("loading", false)]
    [InlineData("match", false)]
    [InlineData("match", true)]
    public void AMatchGoesOnAfterItsLineWasCutOrTheGameWasKilled(string moment, bool isKilled)
    {
        Game.LogIn();
        Reach(moment);
        ulong match = BattleConnector.Instance.LoginParam!.BattleId;

        if (isKilled)
        {
            Game.Restart();
        }
        else
        {
            // The hall and the battle each have a line of their own, so both are cut.
            HallConnector.Instance.Network.Disconnect();
            BattleConnector.Instance.Network.Disconnect();
        }

        Driver.WaitUntil(() => BattleRunState.IsInstanceActive && BattleConnector.Instance.State == ConnectionState.Online, seconds: 120);
        // Being online is not enough: the round has to rise from the number read here, which shows
        // that the match really runs on.
        int round = BattleStuff.BattleContext!.CurRound;
        Driver.WaitUntil(() => BattleStuff.BattleContext!.CurRound > round, seconds: 120);
        Assert.Equal(match, BattleConnector.Instance.LoginParam!.BattleId);
        Assert.False(UIScreenLock.IsVisable || UIPopupDialog.IsVisable || UIHallMain.HasInstance);
    }

    [Fact]
    public void ALogoutWhileTheFoundMatchIsShownDoesNotEnterIt()
    {
        Game.LogIn();
        Reach("found");

        // The logout falls between finding the match and entering it. The five seconds give a late
        // entry time to show itself before the state is checked.
        OnlineState.Instance.ProcessLogout(platformLogout: true);
        Driver.Pass(5);

        Assert.False(BattleState.IsInstanceActive || UIHallMatching.HasInstance || BattleConnector.Instance.LoginParam != null);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PlayLeadsIntoTheFoundMatchWhoseLineThePlayerGaveUp(bool isMember)
    {
        Game.LogIn(level: 4);
        if (isMember)
        {
            ScriptedPlayer captain = Server.Join("Bob", level: 4);
            captain.Do(new CSReqInviteJoinTeam { Ids = { Game.Id }, Mode = PVPMODE.VEXMOOR });
            Driver.Tap("UIPopupTeamInvites/BtnAccept");
            // The captain may only ask for a match once the invited player counts as ready, which
            // the button shows by offering to cancel it.
            Driver.WaitFor("PlayButton/@Hall_ReadyCancel");
            captain.Do(new CSReqPvp { Mode = PVPMODE.VEXMOOR });
            Driver.WaitUntil(() => UIHallMatching.HasInstance);
        }
        else
        {
            Reach("found");
        }

        GiveUpTheLine();
        AssertQuietHall();
        Driver.WaitFor("PlayButton/@Hall_StartChess");
        Play();
    }

    [Fact]
    public void AMatchThatTheServerHasLostNoLongerWaitsForWhoGaveUpItsLine()
    {
        Game.LogIn();
        Reach("found");
        GiveUpTheLine();

        // Takes back the delay that GiveUpTheLine left on the line, so that the player can come
        // online again after the restart.
        Game.Delay(0);
        Server.Restart();
        Game.WaitUntilOnline();
        AssertQuietHall();
        Play();
    }

    [Fact]
    public void AMatchWhoseResultCameDuringTheTutorialWaitsNoLonger()
    {
        Game.LogIn();
        Reach("found");
        GiveUpTheLine();
        BattleRelay match = Server.Get<Matches>().Find(BattleConnector.Instance.LoginParam!.BattleId)!;

        GuideManager.EnterGuideBattle();
        // Both must hold before the blow is dealt: the tutorial's battle is running on the client,
        // and the given-up match has begun on the server.
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive && match.HasBegun, seconds: 300);
        string self = Game.Id;
        // A loss of int.MaxValue puts the player out at once, so the result of the real match
        // arrives while the tutorial is still shown.
        Server.ChangeMatch(match.Match.PvpId, running =>
            running.ProcessDecPlayerHp(running.PlayerMgr.GetPlayerByUserId(self)!, int.MaxValue));
        Driver.WaitUntil(() => PvpStatusManager.Instance.IsPvpCombatSettlement, seconds: 300);
        GuideManager.LeaveGuide();
        AssertQuietHall();
        Assert.Null(BattleConnector.Instance.LoginParam);
    }

    /// <summary>
    /// Slows the line until the network dialog comes, then declines it with Back. The delay of 8
    /// stays in force after the return.
    /// </summary>
    private void GiveUpTheLine()
    {
        Game.Delay(8);
        Driver.WaitFor("UIPopupDialog/@NetExp_0");
        Driver.Back();
    }

    /// <summary>
    /// "hall" needs no step, since the login ends there. Each other moment taps Play and waits for
    /// its own sign; the last arm serves "match", which also needs the battle phase and not just a
    /// running state.
    /// </summary>
    private void Reach(string moment)
    {
        if (moment == "hall")
        {
            return;
        }

        Driver.Tap("UIHallMain/PlayButton");
        Driver.WaitUntil(() => moment switch
        {
            "search" => Search.IsMatching,
            "found" => UIHallMatching.HasInstance,
            "loading" => BattleLoadingState.IsInstanceActive,
            _ => BattleRunState.IsInstanceActive && BattleStuff.BattleContext!.CurPhase == RoundPhase.Battle,
        }, seconds: 180);
    }
}
