/*
 * Plays a live PvP match against a running server and checks what the player sees when the line is
 * slow, stands still or breaks, and when the game is restarted. xUnit builds the class anew for
 * every test case, so the constructor's login and its wait for the Ready button come before each
 * one. A test then disturbs the line or changes the match, presses controls through Driver, lets
 * time pass and compares the screen with Match. The private helpers at the end set up gold, pieces
 * and floods of commands, and compare the numbers after a return.
 */
namespace Vexmoor.Client.Tests;

public sealed class LiveMatchScreenTests : LiveGameTest
{
    public LiveMatchScreenTests()
    {
        Game.LogIn();
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        Driver.WaitFor("Button_Ready");
    }

    /// <summary>
    /// Read anew at each use, so after a reconnection or restart the tests look at the context that
    /// BattleStuff holds by then.
    /// </summary>
    private static BattleContext Match => BattleStuff.BattleContext!;

    [Fact]
    public void ALostLineShowsItsCross()
    {
        Assert.False(Driver.IsShown("UIBattleInfoPanel/XIcon"));
        Server.Stop();
        Driver.WaitFor("UIBattleInfoPanel/XIcon");
    }

    [Fact]
    public void ALineThatStandsStillIsToldOnceAndReplacedAfterTenSeconds()
    {
        // A heartbeat falls into the standstill, and its missing echo does not cut the line earlier.
        Driver.WaitUntil(() => Time.Real - BattleConnector.Instance.Network.LastConnectTime > 15, seconds: 20);
        // This is longer than the 10.5 seconds that the fixed passes below add up to (2.5 + 1 + 6
        // + 1), so no late message can end the standstill before the line is replaced.
        Game.Delay(18);
        Driver.Pass(2.5);
        // The cross is there after 2.5 seconds, while the notice has to wait until some time in
        // the following second.
        Assert.Equal((true, false), (Driver.IsShown("UIBattleInfoPanel/XIcon"), Driver.IsShown("@Login_11")));
        Driver.Pass(1);
        Assert.True(Driver.IsShown("@Login_11"));

        Driver.Pass(6);
        // This is 9.5 seconds into the standstill, and the next check comes at 10.5, so the two
        // enclose the ten seconds after which a new login starts.
        Assert.Equal(ConnectionState.Online, BattleConnector.Instance.State);
        Driver.Pass(1);
        Assert.Equal(ConnectionState.Logining, BattleConnector.Instance.State);
        // The assertion sits inside the condition and so runs at every poll. A notice that came
        // back even briefly during the login would fail the test.
        Driver.WaitUntil(() =>
        {
            Assert.False(Driver.IsShown("@Login_11"));
            return !Driver.IsShown("UIBattleInfoPanel/XIcon");
        }, seconds: 30);
        Assert.Equal(ConnectionState.Online, BattleConnector.Instance.State);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoIsStillPlayingWhenAPageComesUpDoesNotLeaveByIt(bool isOver)
    {
        Action<uint> show = isOver ? UIBattlePlayerFinish.ShowAllFinish : UIBattlePlayerFinish.ShowSelfFinish;
        show(8);
        // With a short settle time the tap, Enter and Back reach the page while it has just come
        // up, like input that was still meant for the match beneath it.
        Driver.SettleSeconds = 0.2;
        Driver.Pass(0.1);
        Driver.TapAnyway("UIBattlePlayerFinish/Leave");
        Driver.PressKey(Key.Enter);
        Driver.Back();
        Assert.True(UIBattlePlayerFinish.HasInstance);

        // The same button closes the page a little later, so the input above was held off by its
        // timing and not by a dead button.
        Driver.Tap("UIBattlePlayerFinish/Leave");
        Assert.False(UIBattlePlayerFinish.HasInstance);
    }

    [Fact]
    public void LateAnswersCountForEveryBoardAndRepeatedMovesForOne()
    {
        // The driver must go on while commands are still unanswered, or the board could not be
        // changed between a command and its answer.
        Driver.WaitsForAnswers = false;
        Game.Delay(2);
        Driver.Tap("UIHeroSelecElement (0)");
        Driver.Tap(RowOfABot());
        Driver.WaitUntil(() => Match.HostPlayer!.HandCards.Count == 1);
        // By now the whole time allowed for an answer has passed. Had the answer gone uncounted
        // because another board was being watched, the message would be up.
        Driver.Pass(BaseFrameSynchr.AnswerSeconds);
        Assert.False(Driver.IsShown("@Battle_Error_NoAnswer"));

        Driver.Tap("Button_BackHost");
        Game.Delay(2);
        Driver.DoubleTap("hand:0");
        // The second move concerns a piece whose first move is still under way. It must neither
        // place a second piece nor raise an error.
        Driver.DoubleTap("hand:0");
        Driver.WaitUntil(() => Match.HostPlayer!.OwnPieces.Count == 1);
        // Looking every 0.1 seconds for 4 seconds catches a message that shows only briefly, and
        // lasts longer than the delay of 2 seconds.
        for (int i = 0; i < 40; i++)
        {
            Driver.Pass(0.1);
            Assert.False(Driver.IsShown("@Battle_Error_Move"));
        }
    }

    [Theory]
    [InlineData("GuideButton_Fresh", 2)]
    [InlineData("GuideButton_ReadChessBook", 5)]
    public void WhoPressesAgainBeforeTheAnswerPaysOnce(string button, int price)
    {
        GiveGold(50);
        Game.Delay(1);
        Driver.Tap(button);
        Driver.SettleSeconds = 0.2;
        Driver.TapAnyway(button);
        // The drop in gold shows that the first press has been carried out. The next press follows
        // at once, and it must not be paid either.
        Driver.WaitUntil(() => Match.HostPlayer!.Gold < 50);
        Driver.TapAnyway(button);
        Driver.Pass(0.5);
        // One payment out of three presses leaves 48 gold for the price of 2, and 45 for the price
        // of 5.
        Assert.Equal(50 - price, Match.HostPlayer!.Gold);
        // The presses that did not count must have had no other effect: the shop is still open and
        // the view is not zoomed in.
        Assert.True(UIHeroSelectPanel.Instance.IsOpen && !UIBattleVexmoorPresenter.Instance.IsZoomIn);

        // On a good line each press counts, as fast as a hand can.
        Driver.TapAnyway(button);
        Driver.TapAnyway(button);
        Driver.Pass(0.5);
        // Two more payments join the first, which leaves 44 gold for the price of 2 and 35 for the
        // price of 5.
        Assert.Equal(50 - (3 * price), Match.HostPlayer.Gold);
    }

    [Fact]
    public void RefreshCanBePressedAgainWhateverBecameOfItsCommand()
    {
        const string refresh = "GuideButton_Fresh";
        Driver.WaitsForAnswers = false;
        GiveGold(50);

        // Refused here, as so many of its kind wait for an answer.
        SendMany<CommandRefreshShop>(BattleConfig.Instance.SameCommandMaxRepeatCount, repeatable: false);
        Driver.Tap(refresh);
        // The second tap is the check itself: the button has to take a press again after the
        // refusal.
        Driver.Tap(refresh);

        // Refused by the server, whose queue is full.
        Game.Delay(0.3);
        // Being repeatable, these get past the game's own limit on equal commands and reach the
        // server.
        SendMany<CommandLockShop>(20, repeatable: true);
        Driver.Tap(refresh);
        Driver.Tap(refresh);

        // Answered behind another board, with the shop closed.
        Game.Delay(1.5);
        Driver.Tap(refresh);
        Driver.Tap(RowOfABot());
        Driver.Tap("Button_BackHost");
        Driver.Pass(1);
        // The answer came while the shop was closed, and the reopened shop must still offer a
        // button that can be pressed.
        UIHeroSelectPanel.Instance.Reopen();
        Driver.Tap(refresh);

        // Its answer is lost with the line.
        Game.Delay(1);
        Driver.Tap(refresh);
        LiveGame.Cut(LineKind.Battle);
        Driver.Tap(refresh);

        // Unanswered while the match stands still. It runs when the match goes on, so a second press would be paid too.
        Driver.WaitUntil(() => !BattleConnector.IsStalled, seconds: 20);
        // Commands left over from the steps above are settled in this time, so that the gold read
        // next is a firm starting point.
        Driver.Pass(3);
        int gold = Match.HostPlayer!.Gold;
        Game.Delay(9);
        Driver.Tap(refresh);
        Driver.Pass(BaseFrameSynchr.AnswerSeconds + 1);
        // The time for an answer is over but nothing has been paid, so the command is still on its
        // way and could yet be carried out.
        Assert.Equal(gold, Match.HostPlayer.Gold);
        Driver.TapAnyway(refresh);
        Driver.WaitUntil(() => !BattleConnector.IsStalled, seconds: 5);
        Driver.Tap(refresh);
        Driver.Pass(9);
        // Two refreshes at 2 gold each are paid: the one from before the standstill and the one
        // after it. Had the press in between been sent as well, 6 gold would be gone.
        Assert.Equal(gold - 4, Match.HostPlayer.Gold);

        // The same with another board watched meanwhile.
        Game.Delay(0);
        Driver.Pass(1);
        Game.Delay(8);
        Driver.Tap(refresh);
        Driver.Tap(RowOfABot());
        // The standstill has to be seen to begin first. Right after the tap it may not have set
        // in, and the wait for its end would return at once.
        Driver.WaitUntil(() => BattleConnector.IsStalled);
        Driver.WaitUntil(() => !BattleConnector.IsStalled, seconds: 10);
        Driver.Tap("Button_BackHost");
        UIHeroSelectPanel.Instance.Reopen();
        Driver.Tap(refresh);
    }

    /// <summary>Two cards that were bought for the same free place move the bench on, after the third has been dropped.</summary>
    [Fact]
    public void ASaleSellsThePieceThatWasDroppedOrNone()
    {
        Game.ChangeMatch(match =>
        {
            BattlePlayer player = match.PlayerMgr.PlayerList.Find(each => !each.IsComputer)!;
            // Card 301 lies on place 1, which leaves place 0 free. Both purchases below are made
            // before the first is answered, so both aim at place 0.
            player.GuideRefreshHandCards([Card(player, 301, ChessmanCardState.OnHand, 1)]);
            player.GuideRefreshShopCards([Card(player, 101, ChessmanCardState.InShop, 0), Card(player, 102, ChessmanCardState.InShop, 1)]);
            player.SetGold(20);
        });
        var hands = new HandPlayer(Driver);
        hands.SetShop(open: true);
        Game.Delay(1.5);
        Driver.SettleSeconds = 0.1;
        Driver.Tap("UIHeroSelecElement (0)");
        Driver.Tap("UIHeroSelecElement (1)");
        Driver.Drag("hand:1", "Rect_Sell");
        hands.Confirm();
        Driver.Pass(3);
        // All three cards are still there, so the sale hit none of them. Had it gone by place, it
        // could have sold a card that had moved there since. Sorting keeps the places out of the
        // comparison.
        Assert.Equal([101u, 102u, 301u], BattleStuff.HostPlayer!.HandCards.Select(card => card.Res.CardResId).Order());

        static ChessmanCardData Card(BattlePlayer owner, uint id, ChessmanCardState state, int place) => new()
        {
            Res = ChessmanCardResManager.Instance.GetResByCardId(id, 1)!, State = state, OwnerId = owner.ID, PosX = place,
        };
    }

    [Fact]
    public void AfterANewLoginRefreshRestsUntilTheMatchHasCaughtUp()
    {
        const string refresh = "GuideButton_Fresh";
        BattleConnector line = BattleConnector.Instance;
        Driver.WaitsForAnswers = false;
        GiveGold(50);
        // Longer than the ten seconds after which a silent line is replaced, so a new login is
        // certain to start.
        Game.Delay(11);
        Driver.WaitUntil(() => line.State == ConnectionState.Logining, seconds: 12);

        // Pressed during the login, it is sent behind the question for what was missed. On a slow line both take their time.
        line.ConnectionStateChangeCallback += DelayTheRest;
        Driver.Tap(refresh);
        Driver.SettleSeconds = 0.1;
        // Presses go on until the first payment shows, for 8 seconds at most. If none shows, the
        // check of the gold below fails.
        for (double end = Time.Now + 8; Match.HostPlayer!.Gold == 50 && Time.Now < end;)
        {
            Driver.TapAnyway(refresh);
        }

        // A second refresh that had slipped through would be paid within this second and leave 46
        // gold instead of 48.
        Driver.Pass(1);
        Assert.Equal(48, Match.HostPlayer.Gold);

        void DelayTheRest(ConnectionState old, ConnectionState state)
        {
            // The handler removes itself first, so only the first change of state after the press
            // sets the delay.
            line.ConnectionStateChangeCallback -= DelayTheRest;
            Game.Delay(2);
        }
    }

    [Fact]
    public void OfTooManyMovesAtOnceEachIsCarriedOutOrRefusedAloud()
    {
        List<CommandExecResult> results = [];
        for (int i = 0; i < 20; i++)
        {
            UIBattleHelper.SendCommand(FrameCommandHelper.CreateLockPlayerCommand<CommandLockShop>(), results.Add, repeatable: true);
        }

        Driver.Pass(0.1);
        // Refusals are reported at once and so fill the first ten places of the list, before any
        // command that was sent has been answered.
        Assert.Equal(Enumerable.Repeat(CommandExecResult.Refused, 10), results.Take(10));
        Assert.True(Driver.IsShown("@Battle_Error_Refused"));
        Driver.Pass(1.5);
        // Skipping ten must leave exactly ten successes. A move that was dropped in silence would
        // make the list too short and fail here.
        Assert.Equal(Enumerable.Repeat(CommandExecResult.Success, 10), results.Skip(10));
    }

    [Fact]
    public void APlayerReadiesThroughTheRoundsAndGivesUp()
    {
        // Giving up is open from SurrenderRound on, so the rounds before it are played out.
        while (Match.CurRound < Match.ModeCfgBase.SurrenderRound)
        {
            int round = Match.CurRound;
            Driver.WaitFor("Button_Ready");
            Driver.Tap("Button_Ready");
            // All it takes is the player's Ready, and the fight has to start within 3 seconds.
            Driver.WaitUntil(() => Match.CurPhase == RoundPhase.BattleStart, seconds: 3);
            Driver.WaitUntil(() => Match.CurRound > round, seconds: 90);
            Assert.Equal($"{Match.HostPlayer!.Gold}", Driver.Read("UIBattleInfoPanel/Text_Money"));
        }

        Driver.Tap("Button_Set");
        Driver.Tap("SurrenderGroup");
        Driver.Tap("UIPopupDialog/@Common_Yes");
        Driver.WaitFor<UIBattlePlayerFinish>();
        Assert.Equal("Place 8", Driver.Read("Text_SelfFinishRank"));
        Driver.Tap("UIBattlePlayerFinish/Leave");
        Driver.WaitUntil(() => HallState.IsInstanceActive);
        Driver.Pass(1);
        // The pattern fails on a missing handle too, so the sound must be present, finished
        // loading and an AudioClip.
        Assert.True(EngineResLoader.GetResHandle("Sound/UI:eggmachine") is { IsLoading: false, Asset: AudioClip });
    }

    [Fact]
    public void EveryNumberIsTheMatchsOwnAfterALostLineAndAfterARestart()
    {
        PlacePiece();
        Driver.Tap("Button_Store");
        Driver.Tap(RowOfABot());
        int round = Match.CurRound;
        BattleConnector.Instance.Disconnect();
        // The server plays on for 150 seconds without the game, which then has rounds to catch up
        // on.
        Server.Pass(150);
        // The catching up must have begun before AssertNumbersOnReturn waits for its end, or that
        // wait would be over at once.
        Driver.WaitUntil(() => BattleStuff.IsSpeedUpMode, seconds: 60);
        AssertNumbersOnReturn(round);

        round = Match.CurRound;
        Server.Pass(150);
        Game.Restart();
        AssertNumbersOnReturn(round);
    }

    [Fact]
    public void WhoComesBackToAPreparationSeesWhatIsLeftOfItsGold()
    {
        Driver.Tap("Button_Ready");
        Driver.WaitUntil(() => Match is { CurRound: 2, CurPhase: RoundPhase.Prepare }, seconds: 120);
        Driver.Pass(2);
        // Buying until no card is affordable brings the gold below what the preparation began
        // with, so a return that showed the earlier sum would be noticed.
        while (Match.HostPlayer!.ShopCards.Find(card => card.Res.BuyPrice <= Match.HostPlayer.Gold) is { } card)
        {
            Driver.Tap(HandPlayer.PlaceOf(card));
        }

        int gold = Match.HostPlayer.Gold;
        Game.Restart();
        // LockPlayer is waited for as well, since the panel shows the numbers of the player being
        // watched.
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive && !BattleStuff.IsSpeedUpMode && BattleStuff.LockPlayer != null, seconds: 60);
        Driver.Pass(0.1);
        Assert.Equal((2, RoundPhase.Prepare, $"{gold}"), (Match.CurRound, Match.CurPhase, UIBattleInfoPanel.Instance.Text_Money.Value));
    }

    private static UIBattlePlayerElement RowOfABot() =>
        UIBattlePlayerPanel.Instance.BattlePlayerSimpleList.First(row => row.PlayerData.IsComputer);

    private static void SendMany<T>(int count, bool repeatable)
        where T : IFrameCommand, new()
    {
        for (int i = 0; i < count; i++)
        {
            UIBattleHelper.SendCommand(FrameCommandHelper.CreateLockPlayerCommand<T>(), null, repeatable);
        }
    }

    /// <summary>To a player who has played so often that purchases are not asked about.</summary>
    private void GiveGold(int gold)
    {
        SelfPlayerInfo.Instance.PlayerInfo.CompetitionCnt = (uint)BattleConfig.Instance.CloseGuideCompetitionCnt;
        // The change finds its player by ID in the match it is handed, instead of writing to the
        // HostPlayer that the screen reads.
        uint self = Match.HostPlayer!.ID;
        Game.ChangeMatch(match => match.PlayerMgr.GetPlayer(self)!.Gold = gold);
    }

    private void PlacePiece()
    {
        Driver.Drag("UIHeroSelecElement (0)", "cell:3,1");
        Driver.WaitUntil(() => Match.HostPlayer!.OwnPieces.Count == 1);
    }

    /// <summary>In whatever phase the game comes back, then in the next preparation on the own board and on another.</summary>
    private void AssertNumbersOnReturn(int roundBefore)
    {
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive && !BattleStuff.IsSpeedUpMode, seconds: 120);
        // The gold on the screen takes this long to reach its new value, and an earlier look would
        // read a number in between.
        Driver.Pass(UITopTipGoldTip.SecondsToPurse + 0.1);
        Assert.True(Match.CurRound > roundBefore);
        MatchNumbers.AssertShown(BattleStuff.LockPlayer!);
        Assert.Equal(Localization.GetText("Battle_RoundCount", Match.CurRound), UIBattleInfoPanel.Instance.Text_RoundCount.Value);

        // More than ten seconds must be left, so that both boards can be visited and read before
        // the phase changes.
        Driver.WaitUntil(() => Match is VexmoorContext { CurPhase: RoundPhase.Prepare, PhaseLeftTimeMs: > 10_000 }, seconds: 120);
        Driver.Pass(UITopTipGoldTip.SecondsToPurse);
        foreach (BattlePlayer watched in new[] { Match.HostPlayer!, RowOfABot().PlayerData })
        {
            UIBattlePlayerPanel.Instance.Visit(watched);
            Driver.WaitUntil(() => BattleStuff.LockPlayer == watched);
            Driver.Pass(0.1);
            UIBattleDPSPanel.Instance.OnClickOpen();
            MatchNumbers.AssertShown(watched);
            MatchNumbers.AssertDamageShown(watched.LastRoundStat!);
        }
    }
}
