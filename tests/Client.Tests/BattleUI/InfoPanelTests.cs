/*
 * Plays matches and compares what the info panel shows and offers with the match itself: music,
 * income, purse, countdowns, the Ready button, buying experience, held tips and dialogs. Most
 * tests seat a player with Sit, or start a match of bots with Play, move on with PlayUntil or
 * Frames, and then read the panel or tap through Driver. One runs without a screen to time the
 * bots, and one measures memory. Where a display lags behind the data, the number and length of
 * the frames are part of the test.
 */
namespace Vexmoor.Client.Tests;

public class InfoPanelTests : SeatedMatchTest
{
    [Fact]
    public void TheMusicFollowsThePhase()
    {
        Sit(round: 2);
        Frames(10, 0.1);
        Assert.Same(AudioManager.Instance.GetAudioClip("Sound/Bgm:bgm_battle_embattle"), AudioManager.Instance.BgmSource.Clip);
        PlayUntil(() => Match.CurPhase == RoundPhase.Battle);
        Assert.Same(AudioManager.Instance.GetAudioClip("Sound/Bgm:bgm_battle_1"), AudioManager.Instance.BgmSource.Clip);
        Assert.True(AudioManager.Instance.BgmSource.IsPlaying);
    }

    /// <summary>
    /// The result's own music silences the background for a while: after 10 seconds it must still
    /// be silent, after 20 it must play again. The result has to be open at that point, or its
    /// closing could be what brought the music back.
    /// </summary>
    [Fact]
    public void TheMusicComesBackWhenThatOfAnOpenResultHasEnded()
    {
        Sit(round: 2);
        Frames(10, 0.1);
        AudioSource music = AudioManager.Instance.BgmSource;
        UIBattlePlayerFinish.ShowSelfFinish(8);
        Frames(100, 0.1);
        Assert.False(music.IsPlaying);
        Frames(100, 0.1);
        Assert.True(music.IsPlaying && UIBattlePlayerFinish.HasInstance);
    }

    [Fact]
    public void OnlyABoardThatHasFoughtSaysThatOthersStillFight()
    {
        Play(BotMatch.Create(4, 7));
        CatchUpTo(5, RoundPhase.Battle);
        // Reads as (State == Fighting) == fights, so false finds a player whose board is not
        // fighting. The wait below lasts until both kinds exist at once.
        BattlePlayer? Find(bool fights) => Players.Find(player => player.BattleArea!.State == BattleAreaState.Fighting == fights);
        PlayUntil(() => Find(fights: false) != null && Find(fights: true) != null);

        // Goes back to a fighting board at the end, so that the notice must also vanish again and
        // not only appear.
        foreach (bool fights in (bool[])[true, false, true])
        {
            BattleStuff.LockPlayer = Find(fights);
            Assert.Equal(!fights, Info.Rect_WaitBattleOver.ActiveSelf);
        }
    }

    [Fact]
    public void EveryNumberIsTheMatchsOwnAlsoOnOtherBoardsAndAfterCatchingUp()
    {
        Play(BotMatch.Create(4, 7));
        for (int round = 2; round <= 12; round += 2)
        {
            // Changes the watched player each time: with four players, rounds 2 to 12 watch seats
            // 1, 2, 3, 0, 1 and 2.
            BattleStuff.LockPlayer = Players[round / 2 % Players.Count];
            CatchUpTo(round, RoundPhase.RoundStart);
            BattlePlayer watched = BattleStuff.LockPlayer;
            Frames();
            // The forecast and the gold are both read at the start of the round, before the pay
            // arrives.
            int foretold = Info.Forecast.Income;
            int before = watched.Gold;
            int? paid = null;
            // Only the first phase change counts, because ??= keeps the first value. Later ones
            // would mix the player's spending into the pay.
            void NotePay(int _, RoundPhase phase) => paid ??= watched.Gold - before;
            Match.PhaseChangeCallback += NotePay;
            PlayUntil(() => paid != null);
            Match.PhaseChangeCallback -= NotePay;
            Assert.Equal(foretold, paid);
            if (watched == Host)
            {
                Assert.Equal($"+{paid}", UITopTipWindow.Instance.RoundExt.Text_TotalGoldValue.Value);
            }

            // Looks at all numbers every 2 seconds (8 frames of 0.25) until the round is over.
            while (Match.CurRound == round)
            {
                Frames(8, 0.25);
                MatchNumbers.AssertShown(watched);
            }
        }
    }

    [Theory]
    [InlineData(97)]
    [InlineData(100)]
    public void APurseIsPromisedNoMoreThanItTakes(int gold)
    {
        Sit(round: 5);
        // What still fits in the purse. With a MaxGold of 100, a purse of 97 has room for 3 and
        // one of 100 for nothing.
        int room = Match.ModeCfgBase.MaxGold - gold;
        Host.SetGold(gold);
        Frames(2);
        Assert.Equal(Localization.GetText("Battle_Income", room), Info.Text_Income.Value);

        // The dearest piece on bench or board is the likeliest to bring more than the purse has
        // room for. The price label, the question and the gold paid must then all agree on the
        // capped amount.
        ChessmanCardData card = Host.HandCards.Concat(Host.OwnPieces.Select(piece => piece.Data)).MaxBy(card => card.Res.SellPrice)!;
        int paid = Math.Min(room, card.Res.SellPrice);
        Driver.Drag(HandPlayer.PlaceOf(card), "Rect_Sell");
        Assert.Equal($"{paid}", Driver.Read("Text_SellPrice"));
        Assert.Contains($"{paid} gold", Driver.Read("UISecondaryPopupView"));
        Driver.Tap("UISecondaryPopupView/Button_Confirm");
        Assert.Equal(gold + paid, Host.Gold);
    }

    [Fact]
    public void APurchaseShowsWhatIsLeftWhileTheRoundsCoinsStillFly()
    {
        Sit(round: 2, RoundPhase.RoundStart);
        Host.SetGold(50);
        PlayUntil(() => Match.CurPhase == RoundPhase.Prepare);
        Frames(2);
        int gold = Host.Gold;
        // Makes sure that the coins are still flying and the text lags behind, since the test
        // would prove nothing otherwise.
        Assert.NotEqual($"{gold}", Info.Text_Money.Value);

        // Without this the driver could pause after the tap for long enough to let the coins land.
        Driver.SettleSeconds = 0;
        Driver.Tap(HandPlayer.PlaceOf(Host.ShopCards[0]));
        Driver.WaitUntil(() => Host.Gold < gold);
        Frames();
        Assert.Equal($"{Host.Gold}", Info.Text_Money.Value);
    }

    /// <summary>
    /// One piece on the board is too many and has to come back to the bench. The expected sales are
    /// onBench + 1 - 7: 6 gives 0, 7 gives 1 and 8 gives 2.
    /// </summary>
    [Theory]
    [InlineData(6, 0)]
    [InlineData(7, 1)]
    [InlineData(8, 2)]
    public void PiecesThatTheBenchHasNoRoomForAreSoldAsForetold(int onBench, int sold)
    {
        Sit();
        Host.RecycleAllItems();
        Host.GuideRefreshBattleCards([.. Enumerable.Range(0, 3).Select(place => Card(place, ChessmanCardState.InBattle))]);
        Host.GuideRefreshHandCards([.. Enumerable.Range(0, onBench).Select(place => Card(place, ChessmanCardState.OnHand))]);
        Frames();
        Assert.Equal(Localization.GetText(sold == 0 ? "Battle_TooMany" : "Battle_TooManyToKeep", 1, sold), Driver.Read("Text_TooMany"));

        // The sale happens on the way out of the preparation, so the round's record is read only
        // once BattleStart is reached.
        PlayUntil(() => Match.CurPhase == RoundPhase.BattleStart);
        Assert.Equal(sold, Host.CurRoundStat!.RecycleChessList.Count);

        // The place picks both the kind and PosX, so no two cards of one call share a place. PosY
        // stays 0, which puts the board pieces in one row.
        ChessmanCardData Card(int place, ChessmanCardState state) => new()
        {
            Res = ChessmanCardResManager.Instance.GetResByCardId(BattleConfig.Instance.HeroChessmanIds[place], 1)!,
            OwnerId = Host.ID, State = state, PosX = place,
        };
    }

    [Fact]
    public void ReadyIsOfferedAfterAWhileAndEndsThePreparation()
    {
        Sit(round: 5);
        Assert.False(Driver.IsShown("Button_Ready"));

        Driver.WaitUntil(() => UIBattleInfoPanel.Instance.Button_Ready is { IsActiveAndEnabled: true, IsInteractable: true });
        // The button may come up to a second after ReadyAfterMs, but not before it.
        Assert.InRange(Match.PhaseLastTimeMs, UIBattleInfoPanel.ReadyAfterMs, UIBattleInfoPanel.ReadyAfterMs + 1000);
        Driver.Tap("Button_Ready");

        // The limit of 2 seconds tells an end caused by the tap from the preparation simply
        // running out.
        Driver.WaitUntil(() => Match.CurPhase == RoundPhase.BattleStart, seconds: 2);
        Assert.False(Driver.IsShown("Button_Ready"));
    }

    /// <summary>Ready comes up where that button was.</summary>
    [Fact]
    public void WhoPressesMyBoardTwiceGoesOnPreparing()
    {
        Sit(round: 5);
        // Ready must already be on offer before the visit, or the second press would have nothing
        // to hit by mistake.
        Driver.WaitFor("Button_Ready");
        UIBattlePlayerPanel.Instance.Visit(Players[3]);
        Driver.Pass(0.5);
        // Sends the second press 0.3 seconds after the first, like a hasty double press.
        Driver.SettleSeconds = 0.3;
        Driver.Tap("Button_BackHost");
        Driver.TapAnyway("Button_Ready");
        Assert.False(Host.IsReady);
    }

    /// <summary>
    /// Takes a change of a bot's gold during the preparation as a sign of shopping, and sorts it by
    /// whether Ready would already be on offer. Both sets hold a round and a bot, so many purchases
    /// in one preparation count once, though a bot can be in both sets.
    /// </summary>
    [Theory]
    [InlineData(500)]
    [InlineData(1000)]
    [InlineData(9999)]
    public void BotsHaveDoneTheirShoppingWhenReadyIsOffered(uint rating)
    {
        BattleCreateInfo info = BotMatch.Create(4, 7);
        info.PlayerList.ForEach(bot => bot.Mmr = rating);
        using var match = new HeadlessMatch(info);
        HashSet<(int Round, uint Bot)> busy = [], late = [];
        foreach (BattlePlayer bot in match.Context.PlayerMgr.PlayerList)
        {
            bot[BattlePlayerAttrType.Gold].ValueChangeCallback += _ =>
            {
                if (match.Context.CurPhase != RoundPhase.Prepare)
                {
                    return;
                }

                (match.Context.PhaseLastTimeMs < UIBattleInfoPanel.ReadyAfterMs ? busy : late).Add((match.Context.CurRound, bot.ID));
            };
        }

        while (!match.Context.Finished)
        {
            match.Advance(1000);
        }

        // Fewer than one in twenty may be late: with 100 busy preparations 4 late ones pass and 5
        // fail. A match without any shopping fails too, since 0 is not below 0.
        Assert.True(late.Count * 20 < busy.Count, $"{late.Count} of {busy.Count} preparations were cut short.");
    }

    [Fact]
    public void TheLastSixSecondsAreCountedDownOnceEach()
    {
        Sit();
        List<string> announced = [];
        // The effect is switched off before each frame, so finding it active means that this very
        // frame started it. A second that was announced twice would appear twice in the list.
        for (Info.Fx_TimeDown.SetActive(false); Match.CurPhase == RoundPhase.Prepare; Info.Fx_TimeDown.SetActive(false))
        {
            Frames(1, 0.1);
            if (Info.Fx_TimeDown.ActiveSelf)
            {
                announced.Add(Info.Text_StageTime.Value);
            }
        }

        Assert.Equal(["5", "4", "3", "2", "1", "0"], announced);
    }

    [Fact]
    public void AFightThatLastsToItsLimitCountsDownToNothingAndStaysThere()
    {
        Sit(round: 6, RoundPhase.BattleStart);
        // The limit is changed in the mode's configuration, so finally puts it back even when a
        // wait fails.
        int usual = Match.ModeCfgBase.MaxBattleTimeSec;
        List<string> shown = [];
        try
        {
            // Set during BattleStart, before the fight begins and its limit applies.
            Match.ModeCfgBase.MaxBattleTimeSec = 3;
            PlayUntil(() => Match.CurPhase == RoundPhase.Battle);
            for (; Match.CurPhase == RoundPhase.Battle; Frames(1, 0.1))
            {
                shown.Add(Info.Text_StageTime.Value);
            }
        }
        finally
        {
            Match.ModeCfgBase.MaxBattleTimeSec = usual;
        }

        // The first two samples are dropped, as the text may not show the fight's own time yet.
        // Distinct joins the repeats of each second, and a value past 0 would add a fourth entry.
        Assert.Equal(["2", "1", "0"], shown.Skip(2).Distinct());
    }

    [Fact]
    public void ExperienceIsBoughtAfterAQuestionAndRefusedWithAReason()
    {
        Sit();
        // Exactly the price of one purchase, so the gold ends at 0 and the next attempt is refused
        // for lack of it.
        Host.Gold = Match.ModeCfgBase.LearningCostGold;
        Driver.Tap("GuideButton_ReadChessBook");
        Assert.Equal(0, Host.Exp);
        Driver.Tap("Button_Confirm");
        Driver.WaitUntil(() => Host.Gold == 0);
        Frames();
        MatchNumbers.AssertShown(Host);
        Assert.Equal(Match.ModeCfgBase.LearningGainExp, Host.Exp);

        Driver.Tap("GuideButton_ReadChessBook");
        Driver.WaitFor("@Battle_Error_02");
        // Enough for the highest level. From then on the level must be the reason given, with an
        // empty purse as well as with 100 gold.
        Host.GainExp(int.MaxValue);
        foreach (int gold in (int[])[0, 100])
        {
            Host.SetGold(gold);
            Driver.Tap("GuideButton_ReadChessBook");
            Driver.WaitFor("Level 10 is the highest");
            // Hides the message so that the next round of the loop cannot find the old one.
            UIPopupTips.Hide();
        }

        // On another player's board buying is refused with a different message, and going back
        // must restore the host as the watched player.
        Driver.Tap(UIBattlePlayerPanel.Instance.BattlePlayerSimpleList.First(row => row.PlayerData != Host));
        Driver.Tap("GuideButton_ReadChessBook");
        Driver.WaitFor("@Battle_Error_10");
        Driver.Tap("Button_BackHost");
        Assert.Same(Host, BattleStuff.LockPlayer);
    }

    [Theory]
    [InlineData("Button_MoneyAction", "GoldTipWindow")]
    [InlineData("Button_ProbabilityAction", "ProbabilityTipWindow")]
    [InlineData("Button_ChessmanAction", "ChessCountTipWindow")]
    [InlineData("Button_Store", "@Battle_Guide_BubbleTip_3")]
    [InlineData("Button_MeleeRuleAction", "@MeleeTaskRule_1_Title")]
    public void ATipStandsWhileItsControlIsHeld(string control, string tip)
    {
        // A melee match with a rule is used for all cases because the last control needs one.
        BattleCreateInfo weekly = BotMatch.Create(2, 7);
        weekly.PvpMode = PVPMODE.MELEE;
        weekly.MeleeRule = 1;
        Play(weekly);

        Driver.Press(control);
        // Holds the press for 0.6 seconds before looking for the tip, which must be gone as soon
        // as the press ends.
        Driver.Pass(0.6);
        Assert.True(Driver.IsShown(tip));
        AssertNoFaults();
        Driver.Release();
        Assert.False(Driver.IsShown(tip));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheEndOfTheMatchClosesItsBookAndQuestionButNoOtherDialog(bool isReplaced)
    {
        Sit();
        Info.OnOpenPicBook();
        Info.OnClickLeaveBattleButton();
        Driver.WaitFor("@Battle_Finish_1");
        // The error takes the place of the question about leaving. The end of the match may close
        // only its own question, so this dialog must survive.
        if (isReplaced)
        {
            UIPopupDialog.Open1("Error", "The line is lost.");
        }

        UIBattlePlayerFinish.ShowAllFinish(2);
        Frames(2);

        Assert.Equal(isReplaced, UIPopupDialog.IsVisable);
        Assert.False(UIBattlePicBook.IsVisable);
    }

    [Fact]
    public void ACalmFrameAllocatesNothingWithEveryPanelOpen()
    {
        Sit(round: 6);
        Driver.Tap("Button_OpenDps");
        Driver.Tap("Button_OpenDes");
        UISwitchViewControl.Instance.OpenView(UIMatchRecordPanel.Instance.SceneObject);
        UIChat.OpenUI(null);
        PlayUntil(() => Match.PhaseLastTimeMs > 19_000);
        // Creates the cached texts for 0 to 39 beforehand, so that a second changing on the clock
        // does not count as an allocation. The 60 frames after it let the opened panels come to
        // rest.
        Array.ForEach([.. Enumerable.Range(0, 40)], second => second.ToCachedString());
        Frames(60);

        // The counter covers this thread only and never goes down, so even memory that is
        // collected at once would show in the difference.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(150);

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// 872 seconds are 14 minutes and 32 seconds. 90,000 are a day of 86,400 and one hour more, and
    /// only the hour is shown.
    /// </summary>
    [Theory]
    [InlineData(872, "00:14:32")]
    [InlineData(90_000, "01:00:00")]
    public void TheClockWrapsAfterADay(float seconds, string text) => Assert.Equal(text, UIBattleInfoPanel.GetTime(seconds));
}
