/*
 * Plays matches through the client's own interface and checks what stands around the board: player
 * rows and line-ups, synergies, damage, chat bubbles, barrage lines, the match record and the
 * loading icons. A typical test seats the host with Sit, acts through Driver or directly on Match,
 * lets frames or phases pass, and then compares what the panels show with the state of the match.
 * The wait in between matters, because panels take over changes as frames run, not at the moment
 * the state is set.
 */
namespace Vexmoor.Client.Tests;

public class SidePanelTests : SeatedMatchTest
{
    /// <summary>
    /// Reads Instance anew at each use, so a test works with the panel that exists at that moment
    /// and not with one kept from earlier.
    /// </summary>
    private static UIBattlePlayerPanel List => UIBattlePlayerPanel.Instance;

    private static UIBattleDPSPanel Damage => UIBattleDPSPanel.Instance;

    private static UIBattleGroupBuffPanel Synergies => UIBattleGroupBuffPanel.Instance;

    [Fact]
    public void RowsFollowTheRankingAndOneWhoIsOutCannotBeVisited()
    {
        Sit(round: 3);
        UIBattlePlayerElement loser = List.BattlePlayerSimpleList.First(row => row.PlayerData != Host);

        // Taking exactly the Hp he has left puts him out. The pass that follows gives the rows
        // time to move to their new places.
        Match.ProcessDecPlayerHp(loser.PlayerData, loser.PlayerData.Hp);
        Driver.Pass(2);

        // Rows are compared by their height on the screen, not by their index in the list, since Y
        // grows upwards and the topmost row has to be the first in the ranking. Taking
        // PlayerList[0] covers everybody only where a team has one player.
        Assert.Equal(Match.PlayerMgr.RankedTeamList.Select(team => team.PlayerList[0]),
            List.BattlePlayerSimpleList.OrderByDescending(row => row.Transform.Position.Y).Select(row => row.PlayerData));
        Assert.Equal("Out, place 8", loser.Text_Fail.Value);
        Assert.True(Driver.IsShown("UIBarragePanel/*is out*"));
        // The refusal has to show before the lock is checked; otherwise an unchanged LockPlayer
        // could merely mean that the tap has not been handled yet.
        Driver.Tap(loser);
        Driver.WaitFor("@Battle_Error_01");
        Assert.Same(Host, BattleStuff.LockPlayer);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void TheRedSwordsStandOnWhomTheClockNames(int mode)
    {
        Sit(round: 4, RoundPhase.Battle, mode: mode);
        for (int round = 4; round <= 5; round++)
        {
            // In the first pass this already holds, since Sit stops in the battle of round 4. In
            // the second it plays on into the battle of round 5, where the pairs are drawn afresh.
            PlayUntil(() => Match.CurRound == round && Match.CurPhase == RoundPhase.Battle);
            foreach (BattlePlayer watched in Players)
            {
                BattleStuff.LockPlayer = watched;
                Frames(2);
                // Assert.Single also fails when two rows carry the swords, so a mark left over
                // from the player watched before would be caught here.
                UIBattlePlayerElement opponent =
                    Assert.Single(List.BattlePlayerSimpleList, row => row.ImageSwitch_HeadTip.ImageObjs[1]!.ActiveInHierarchy);
                Assert.Equal(opponent.Text_Name.Value, Info.Text_MatchPlayerName.Value);
            }
        }
    }

    /// <summary>
    /// In team mode 254 points read 98%, so the whole is more than 254. A single point is then less
    /// than half a percent, yet it must show as 1%, because 0% would look like a player who is out.
    /// </summary>
    [Theory]
    [InlineData(false, 37, "37%")]
    [InlineData(true, 254, "98%")]
    [InlineData(true, 1, "1%")]
    public void TheLineUpsShowHowMuchOfTheirHealthPlayersHaveLeft(bool inTeams, int health, string expected)
    {
        Sit(players: 4, mode: inTeams ? TeamMode : 0);
        Host.SetHp(health);
        Driver.Tap("Button_OpenDes");
        Assert.Equal(expected, List.BattlePlayerDetailedList.First(bar => bar.PlayerData == Host).Image_HpValue.Value);
    }

    [Fact]
    public void TheLineUpsOpenByASwipeShowBoardsOrBenchesAndLeadToABoard()
    {
        Sit(round: 8);
        // The swipe starts near the right edge and runs 280 to the left at a constant height.
        Driver.Drag("at:1280,200", "at:1000,200");
        Assert.True(List.IsShowDesWindow);
        UIBattlePlayerInfoBarElement bar = List.BattlePlayerDetailedList.First(bar => bar.PlayerData != Host);
        // A local function, evaluated at each call: the same query reads the boards first and,
        // after the tap on the bench tab, the benches. Icons without a card are left out, so only
        // filled places are compared, in the order of the scene.
        IEnumerable<ChessmanCardData?> Shown() =>
            bar.SceneObject.GetComponentsInChildren<UIHeroSimpleIconElement>().Select(icon => icon.Data).Where(card => card != null);

        Assert.Equal(bar.PlayerData.OwnPieces.Select(piece => piece.Data), Shown());
        Driver.Tap("@Battle_OnBench");
        Assert.Equal(bar.PlayerData.HandCards, Shown());

        Driver.Tap(bar.PlayerIconPoint.Transform);
        Assert.Same(bar.PlayerData, BattleStuff.LockPlayer);
        Assert.False(List.IsShowDesWindow);
    }

    [Fact]
    public void ASynergyIsExplainedInPlaceOfThePlayersUntilATouchElsewhere()
    {
        // The match must be far enough along for the host to have an active synergy, as
        // ActiveBuffs[0] throws on an empty list.
        Sit(round: 10);
        UIGroupBuffProgress row = Synergies.ActiveBuffs[0];
        string name = row.Data!.Res.LocalizedName;

        Driver.Tap(row);
        Assert.Equal(name, Driver.Read("GroupBuffTipView/Text_Title"));
        Assert.True(Synergies.IsOpenDes);
        Assert.False(Driver.IsShown("SimpleContent/Text_HP"));

        // This point belongs to neither the tip nor a row. A touch there has to close the
        // explanation and bring the players back.
        Driver.Tap("at:667,120");
        Assert.False(Synergies.IsOpenDes || Driver.IsShown("GroupBuffTipView/Text_Title"));
        Assert.True(Driver.IsShown("SimpleContent/Text_HP"));
    }

    [Fact]
    public void PlayersAndSynergiesStandBesideTheStallWhateverWasOpenBefore()
    {
        Sit(round: 10);
        Host.SetEquips([EquipmentResManager.Instance.EquipmentList[0].ResId]);
        ChessmanCardData piece = Host.OwnPieces[0].Data;
        // Four things that compete for the space at the side: the stall itself, the details of a
        // piece, the equipment and the explanation of a synergy. The host was given an equipment
        // above so that there is something to show.
        string[] before = ["Button_Store", $"piece:{piece.PosX},{piece.PosY}", "Button_Equip", "GridLayout_BuffContent/UIGroupBuffProgress(Clone)[0]"];
        // The list is run through twice, so that each entry is also opened after the others have
        // left their traces; the first one, for instance, comes again right after the synergy.
        foreach (string opened in before.Concat(before))
        {
            // Button_Store toggles. A stall left open by the pass before has to be closed first,
            // or the tap on Button_Store as the opened entry would close it.
            if (UIHeroSelectPanel.Instance.IsOpen)
            {
                Driver.Tap("Button_Store");
            }

            Driver.Tap(opened);
            // Skipped when the entry was the stall's own button, since a second tap would close it
            // again.
            if (!UIHeroSelectPanel.Instance.IsOpen)
            {
                Driver.Tap("Button_Store");
            }

            Assert.True(Driver.IsShown("SimpleContent/Text_HP") && Driver.IsShown("Button_OpenUnActiveBuff"), $"After {opened}.");
        }

        // Being shown is not enough: with the stall still open, a row must also take a tap and
        // lead to that player's board.
        BattlePlayer rival = Players.First(player => player != Host);
        Driver.Tap(List.BattlePlayerSimpleList.First(row => row.PlayerData == rival));
        Driver.WaitUntil(() => BattleStuff.LockPlayer == rival);
    }

    [Fact]
    public void OnlyANewLevelOnTheOwnBoardIsCelebrated()
    {
        Play(BotMatch.Create(2, 7));
        int celebrated = 0;
        // Subscribed before any synergy is active, so that the first levels are counted too; one
        // event is expected for each active synergy.
        Synergies.TriggerBuffEffectEvent += () => celebrated++;
        PlayUntil(() => Synergies.ActiveBuffs is not [], 0.3);
        int levels = celebrated;
        Assert.Equal(Synergies.ActiveBuffs.Count, levels);

        // With the match paused no new level can arise, so any further event would come from
        // looking at other boards alone.
        Match.FrameSynchr.IsPaused = true;
        // Walking backwards ends the visits at the first player of the list.
        foreach (BattlePlayer watched in Enumerable.Reverse(Players))
        {
            BattleStuff.LockPlayer = watched;
            Frames(2);
        }

        // A refresh that does not declare a change of player. With unchanged levels even this one
        // must not celebrate again.
        UIBattleGroupBuffPanel.SetChessmanFresh(isSwitchPlayer: false);
        Frames();
        Assert.Equal(levels, celebrated);
    }

    [Fact]
    public void DamageOpensInAFightStaysClosedByHandAndClosesForThePreparation()
    {
        Sit();
        // Right after the match has begun the damage panel refuses to open and says so.
        Driver.Tap("Button_OpenDps");
        Driver.WaitFor("@Battle_Error_14");
        Host.IsComputer = true;
        CatchUpTo(6, RoundPhase.BattleStart);

        PlayUntil(() => Damage.IsOpen);
        Assert.Equal(RoundPhase.Battle, Match.CurPhase);
        Driver.Tap("Button_CloseDps");
        // Time for the panel to open by itself once more, which it must not do after it was closed
        // by hand in this fight.
        Driver.Pass(1.5);
        Assert.False(Damage.IsOpen);

        Driver.Tap("Button_OpenDps");
        // Opened by hand, the panel stays through the end of the fight, so its numbers can be
        // compared with the finished round. Only the preparation closes it.
        PlayUntil(() => Match.CurPhase == RoundPhase.RoundStart);
        MatchNumbers.AssertDamageShown(Host.LastRoundStat!);
        PlayUntil(() => Match.CurPhase == RoundPhase.Prepare);
        Assert.False(Damage.IsOpen);
    }

    [Fact]
    public void WhatPlayersSayKeepsToTheirRowsInEveryBubble()
    {
        Sit();
        const string words = "Who took all the Tides? Give me one back, please!";
        // Tries the prefixes of 20 to 49 characters one by one, because the number of lines
        // depends on where the words happen to wrap. The four rows use the ids 12501 to 12504.
        for (int length = 20; length <= words.Length; length++)
        {
            Assert.All(List.BattlePlayerSimpleList.Take(4).Index(), seat =>
            {
                seat.Item.ShowChat(12501 + (uint)seat.Index, words[..length], 0);
                Text shown = seat.Item.SceneObject.GetComponentInChildren<UIBubble>()!.CurItem!.Msgtext!;
                Assert.InRange(shown.Laid.Lines.Count, 1, 2);
            });
        }

        // Messages that show a piece are laid out as objects and not as plain text, so their
        // height is checked instead of their lines, for each hero piece.
        foreach (uint id in BattleConfig.Instance.HeroChessmanIds)
        {
            string wish = CampText.Build(CampText.AboutPiece("I lend you:", ChessmanCardResManager.Instance.GetResByCardId(id, 3)!));
            Assert.All(List.BattlePlayerSimpleList.Take(4), row =>
            {
                row.ShowChat(0, CampText.CreateObjects(wish)!);
                Assert.InRange(row.SceneObject.GetComponentInChildren<UIBubble>()!.CurItem!.ObjectNode!.SceneObject.RectTransform.Rect.Height, 20, 52);
            });
        }
    }

    [Fact]
    public void EqualDamageIsOrderedAsAnExchangeSortLeavesIt()
    {
        // With A to F for the places, comparing each place with all later ones and swapping when
        // the later is larger gives FACDEB after the first pass, then FCADEB, FCEDAB, FCEBDA and
        // finally FCEBAD. A stable sort would leave the three fifties as B, C, E, so replacing the
        // algorithm changes the order of equal records.
        long[] damage = [30, 50, 50, 20, 50, 90];
        List<BattlePlayerChessmanStat> records =
            [.. damage.Select((total, id) => new BattlePlayerChessmanStat { ChessmanEntityResId = (uint)id, TotalDamage = total })];

        UIBattleDPSPanel.Sort(records);

        Assert.Equal("FCEBAD", string.Concat(records.Select(record => (char)('A' + record.ChessmanEntityResId))));
    }

    [Fact]
    public void TheRecordHoldsTheFinishedRoundsAndClosesByItsButtonOrATouchOutside()
    {
        Sit(round: 6, players: 4);
        UIMatchRecordPanel record = UIMatchRecordPanel.Instance;
        Driver.Tap("Button_Record");
        // Round 6 is still running, so five rounds are finished. Each takes one line for itself
        // and one for each of the four players, 25 in all.
        Assert.Equal(5 * (1 + 4), record.RecordViewDatas.Count);
        Assert.True(Driver.IsShown("UIMatchRecordPanel/Round 5"));

        Driver.Tap("Button_Record");
        Assert.False(record.IsOpen);
        Driver.Tap("Button_Record");
        Driver.Tap("at:300,300");
        Assert.False(record.IsOpen);
    }

    [Fact]
    public void WhoeverGivesUpBeforeAFightHasNoneInTheRecord()
    {
        Sit(round: 6, players: 4);
        BattlePlayer leaver = Players[^1];
        leaver.DoGiveUp(true);
        // Round 6 must be over before the record is read; only then would a wrong entry for the
        // leaver appear.
        PlayUntil(() => Match.CurRound == 7);
        Driver.Tap("Button_Record");

        Assert.Equal([1, 2, 3, 4, 5],
            UIMatchRecordPanel.Instance.RecordViewDatas.Where(line => line.Player == leaver).Select(line => line.RoundIndex));
    }

    [Fact]
    public void NamesAndMessagesOfOthersBreakNoLayoutAndInjectNoTag()
    {
        BattleCreateInfo info = BotMatch.Create(2, 7);
        // Combines a tag, a line break and a word too wide for any row, so one name tries markup,
        // line count and width together.
        info.PlayerList[1].UserName = "<size=300>Mal\nlory" + new string('W', 60);
        Play(info);
        CatchUpTo(4, RoundPhase.BattleStart);
        Frames(30);
        AssertNoFaults();
        PlayUntil(() => Match is { CurRound: 5, CurPhase: RoundPhase.Prepare });
        List.BattlePlayerSimpleList[1].ShowChat(0, "<size=300>boo", 0);
        Driver.Tap("Button_Record");

        // Hidden labels are included, since they could show the text later.
        List<Text> labels = PrefabSingletonRoot.Instance.SceneObject.GetComponentsInChildren<Text>(includeInactive: true);
        // Proves that the name did reach a rich text label, with its line break turned into a
        // space. Without this the next check would also pass if the name were shown nowhere.
        // Labels without rich text are ignored, as a tag is plain characters there.
        Assert.Contains(labels, label => label.RichText && label.Value.Contains("Mal lo"));
        Assert.DoesNotContain(labels, label => label.RichText && label.Value.Contains("<size=300>"));
        AssertNoFaults();
    }

    [Fact]
    public void BarrageLinesNeverOverlapAndEndWithTheSetting()
    {
        UIBarragePanel.CreateInstance();
        UIBarragePanel barrage = UIBarragePanel.Instance;
        for (int i = 0; i < 100; i++)
        {
            barrage.SendText("Hollis has won five in a row");
        }

        Frames();

        foreach (UIBarrageElement lane in barrage.CurShowBarrageList)
        {
            // Bounds are taken in the lane's own space, so lines of one lane can be compared by X
            // alone.
            Rect[] lines = lane.SceneObject.GetComponentsInChildren<HorizontalLayout>()
                .Select(line => line.RectTransform.BoundsIn(lane.Transform)).ToArray();
            Assert.InRange(lines.Length, 2, 10);
            // Pairs each line with its right neighbour: three lines give (0,1) and (1,2), and Zip
            // stops where the shorter sequence ends.
            Assert.All(lines.Zip(lines[1..]), pair => Assert.True(pair.First.Max.X < pair.Second.Min.X));
        }

        // 300 steps of 0.1 seconds, half a minute, in which all lines have to leave their lanes.
        Frames(300, 0.1);
        Assert.All(barrage.CurShowBarrageList, lane => Assert.Equal(0, lane.LineCount));

        GameSettings.Instance.BarrageOn = false;
        barrage.SendText("Unheard");
        Assert.Empty(barrage.CurShowBarrageList);
    }

    /// <summary>
    /// Each number is the index in PlayerList of whoever sits at that place: for 12345 the first
    /// icon shows PlayerList[1]. The order has to depend on nothing but what all clients share, so
    /// a change in the shuffle breaks these rows.
    /// </summary>
    [Theory]
    [InlineData(12345, new[] { 1, 2, 6, 3, 4, 0, 5, 7 })]
    [InlineData(1, new[] { 7, 4, 1, 3, 5, 6, 2, 0 })]
    public void EveryClientSeatsThePlayersAlikeWhileLoading(ulong battleId, int[] seats)
    {
        BattleCreateInfo info = BotMatch.Create(8, battleId);
        LocalMatches.Start(info);
        FramesUntil(() => UIBattleLoading.Instance.Icons.Count > 0);

        ViewList<UIBattleLoadingPlayerIcon> icons = UIBattleLoading.Instance.Icons;
        Assert.Equal(seats, seats.Select((_, place) => info.PlayerList.IndexOf(icons[place].PlayerData!)));
    }

    [Fact]
    public void BotsLoadAtThePaceOfAPerson()
    {
        BattleCreateInfo info = new FakeBattleServer().Host(players: 3);
        // One of the others becomes a person, whose reported progress sets the pace for the bot at
        // index 2.
        info.PlayerList[1].IsComputer = false;
        LocalMatches.Start(info);
        FramesUntil(() => UIBattleLoading.Instance.Icons.Count > 0);
        UIBattleLoadingPlayerIcon bot = UIBattleLoading.Instance.SceneObject.GetComponentsInChildren<UIBattleLoadingPlayerIcon>(true)
            .Single(icon => icon.PlayerData == info.PlayerList[2]);

        BattleLoadingState.Instance.UpdateOtherProgress(info.PlayerList[1].ID, 40);
        // At 40 the bot has to stay below half; at 90 it must be done at once, without a frame in
        // between.
        Assert.InRange(bot.ProgressValue, 0u, 49u);
        BattleLoadingState.Instance.UpdateOtherProgress(info.PlayerList[1].ID, 90);
        Assert.Equal(100u, bot.ProgressValue);
    }
}
