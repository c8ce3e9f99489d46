/*
 * Plays the beginners' tutorial in the running client, mostly through a Pupil that reads the tips
 * and does what they ask until a named lesson appears. A test enters the tutorial through
 * StartAsNovice, as a new player at the first login, or through Replay, from the settings of a
 * player who is logged in. Both return once the battle state is active. Run carries out a single
 * authored set within the present GuideManager and returns when it has ended. Several tests then
 * stray from the path by leaving, restarting, losing or touching at random, and check that the
 * tutorial still ends properly.
 */
using Google.Protobuf;
using Vexmoor.Client.Guide;

namespace Vexmoor.Client.Tests;

public sealed class TutorialTests : HallTest
{
    /// <summary>
    /// Made at first use and then kept for the whole test, so Tips covers all that was read since.
    /// </summary>
    private Pupil Pupil => field ??= new Pupil(Driver);

    /// <summary>
    /// Looked up at each use, since a test may go from one match into another.
    /// </summary>
    private static BattlePlayer Host => BattleStuff.HostPlayer!;

    [Fact]
    public void ANewPlayerIsLedThroughAllLessonsAndIntoTheTown()
    {
        StartAsNovice();
        double start = Time.Real;
        // Stops with this tip still on the screen; the Obey further down carries it out and brings
        // up the closing dialog.
        Pupil.FollowUntil("Lesson_3_Leave");

        // Only the presence of these tips is checked, not their order or what else was shown.
        string[] taught = ["1_Buy", "1_Place", "1_Fight", "1_Won", "2_StarUp", "2_Read", "2_Learn", "3_PickUp", "3_Wear", "3_End"];
        Assert.All(taught, tip => Assert.Contains("Lesson_" + tip, Pupil.Tips));
        Assert.InRange(Time.Real - start, 0, 240);
        Assert.Equal(4, Host.MatchLevel);
        // One and the same piece must have been raised to level 2 and wear equipment, so the
        // second and third lessons both took effect.
        Assert.Contains(Host.OwnPieces, piece => piece.Data is { Res.CardLvl: 2, EquipmentList.Count: > 0 });

        Pupil.Obey();
        Driver.Tap("UIPopupDialog/@Battle_GuideFinish_2");
        Driver.WaitFor<UIFirstGuideCheckView>();
        Driver.Tap("UIFirstGuideCheckView/Button_Close");
        // The server is asked for the steps only after the client's cache has emptied, as some
        // might not have arrived before.
        Driver.WaitUntil(() => !GuideMgr.IsExitGuideCache);
        Assert.False(GuideManager.CheckIsNovice());
        // The server may hold further steps; these are the ones it must have.
        Assert.Superset(
            new HashSet<string> { "FirstGuideView_Confirm", "Welcome", "RoundBattle_3", "GuideComplete", "GuideOver_EnterHall" },
            Server.Read(Game.Id, player => player.Get<GuideSteps>().States.Keys.ToHashSet()));
    }

    [Fact]
    public void WhoeverBuysAnotherPieceLearnsOfSynergiesTooAndFillsTheBoard()
    {
        Replay();
        Assert.Equal("Lesson_1_Welcome", Pupil.Read());
        // Leaving asks first, and this answer stays in the tutorial, so the same tip must still be
        // there. Only the key press moves on.
        Driver.Tap("Button_Leave");
        Driver.Tap("UIPopupDialog/@Battle_GuideFinish_3");
        Assert.Equal("Lesson_1_Welcome", Pupil.Read());
        Driver.PressKey(Key.Enter);
        Assert.NotEqual("Lesson_1_Welcome", Pupil.Read());

        Pupil.FollowUntil("Lesson_1_Buy");
        // This purchase of the test's own brings on the lessons about kin and synergy.
        Driver.Tap("UIHeroSelecElement (2)");
        Pupil.FollowUntil("Lesson_2_Kin");
        Assert.True(GuideMatch.IsPartner(GuideMatch.FindOffer(0, isPartner: true)!.Data!.Res));
        Pupil.FollowUntil("Lesson_2_Synergy");
        Pupil.FollowUntil("Lesson_3_Leave");
        // As many pieces as the level allows, so no place on the board is left empty.
        Assert.Equal(Host.MatchLevel, Host.OwnPieces.Count);
    }

    [Fact]
    public void ATipBesideReadyDoesNotHideIt()
    {
        Replay();
        Pupil.FollowUntil("Lesson_2_OpenStall");
        Driver.WaitFor("Button_Ready");
        UIGuideTipView view = UIGuideTipView.Instance;
        // Both rectangles are brought into the view's coordinates, without which Overlaps would
        // compare unrelated numbers.
        Rect ready = UIBattleInfoPanel.Instance.Button_Ready.RectTransform.BoundsIn(view.Transform);
        Assert.False(ready.Overlaps(view.Rect_PresenterWindow.BoundsIn(view.Transform)));
    }

    // About one match in twenty deals this by chance.
    [Fact]
    public void ThreeEqualCardsInTheShopDoNotLeadTheHandAwayFromTheOwnPiece()
    {
        Replay();
        Pupil.FollowUntil("Lesson_2_OpenStall");
        uint own = Host.OwnPieces.Single().Data.Res.EntityResId;
        // Three equal cards lure the hand to another piece, while the two last ones make three
        // with the piece already owned.
        uint[] offer = [102100, 102100, 102100, own, own];
        // The index in the array becomes the place in the shop, from 0 to 4.
        Run(new ChessmanDataSet { Cards = [.. offer.Select((piece, place) => new GuideCardConfig { EntityResId = piece, PosX = place })] });

        Pupil.FollowUntil("Lesson_2_StarUp");
        // Single also fails if a card of the lure was bought or the three pieces did not become
        // one.
        Assert.Equal(2, (int)Host.OwnPieces.Single().Data.Res.CardLvl);
    }

    [Fact]
    public void RandomTouchesAndLongPausesLeaveAWayToTheEnd()
    {
        Replay();
        // The engine's chance and the test's touches are both seeded, so that a failure can be
        // repeated.
        EngineRandom.Seed(3);
        var random = new Random(3);
        // Leaves out a strip of an eighth of the screen's height: at a height of 720, y runs from
        // 90 to 719.
        string Anywhere() => $"at:{random.Next(Screen.Width)},{random.Next(Screen.Height / 8, Screen.Height)}";
        Pupil.FollowUntil("Lesson_1_Buy");
        for (int second = 0; second < 180; second++)
        {
            Driver.Step(1);
        }

        for (int tips = 0; tips < 30 && GuideManager.Instance.CurState != GuideManager.State.Over; tips++)
        {
            Driver.TapAnyway(Anywhere());
            Driver.Drag(Anywhere(), Anywhere());
            Driver.TapAnyway(Anywhere());
            // A stray touch may have opened a popup, which is closed before the next tip is read
            // and obeyed.
            UISecondaryPopupView.Instance.CloseView();
            Pupil.Read();
            Pupil.Obey();
        }

        Pupil.FollowUntil("Lesson_3_Leave");
    }

    [Fact]
    public void AKilledTutorialStartsAnewAndLeavingItGivesEverythingBack()
    {
        StartAsNovice();
        Pupil.FollowUntil("Lesson_1_OpenStall");
        Game.Restart();
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive);
        // The lessons begin at the first one again, not at the one that was showing when the game
        // was killed.
        Assert.Equal("Lesson_1_Welcome", Pupil.Read());

        // Staying does not start the clock that the tip holds.
        Driver.Back();
        UIPopupDialog.Close(ButtonType.Button2);
        Assert.True(BattleStuff.FrameSynchr!.IsPaused);

        Driver.Tap("Button_Leave");
        // Started but not waited for, so the player leaves right after it. Input must be fully
        // open afterwards, whatever this set has done to it.
        GuideManager.Instance.StartRoutine(new InputAllSet().Action());
        UIPopupDialog.Close(ButtonType.Button1);
        Driver.WaitFor<UIFirstGuideCheckView>();
        Assert.True(EventSystem.Enabled && InputListenerManager.Instance is { IsOpenAllInput: true, IsOpenDouble: true });
        Assert.False(GuideManager.IsGuide || GuideManager.HasInstance || GuidePanel.HasInstance);
        Assert.Equal(GuideManager.GuideProgressState.Over, GuideManager.GetGuideProgress());
    }

    [Fact]
    public void AnInvitationWaitsAndTheMatchAfterTheFinishScreenHasNoLessons()
    {
        ScriptedPlayer bob = Server.Join("Bob");
        Replay();
        Pupil.FollowUntil("Lesson_1_OpenStall");
        bob.Do(new CSReqInviteJoinTeam { Ids = { Game.Id }, Mode = PVPMODE.VEXMOOR });
        // The invitation has to be there first, or the missing popup would prove nothing.
        Driver.WaitUntil(() => TeamManager.Instance.GetInvitedCnt() == 1);
        Assert.False(UIPopupTeamInvites.HasInstance);

        // Ready waits for a piece on the board, unless none can be had. An empty board loses the first fight.
        Driver.Pass(UIBattleInfoPanel.ReadyAfterMs / 1000);
        Assert.False(Driver.IsShown("Button_Ready"));
        // Without gold no piece can be had, which lets the button appear, and with a single hit
        // point the lost fight ends the match.
        Host.SetGold(0);
        Host.SetHp(1);
        Driver.WaitFor("Button_Ready");
        Driver.Tap("Button_Ready");
        Pupil.FollowUntil("Lesson_1_Fight");
        Pupil.Obey();
        Driver.WaitFor("UIBattlePlayerFinish/Text_GuideLose", 120);
        Assert.False(Driver.IsShown("Button_Leave"), "The lessons' button stands over the finish screen.");
        Driver.Tap("UIBattlePlayerFinish/GuideFinish/Leave");
        // The invitation held back during the lessons is shown only now that the finish screen has
        // been left.
        Driver.WaitFor<UIPopupTeamInvites>();
        Driver.Tap("UIPopupTeamInvites/BtnOverlook");
        AssertQuietHall();

        Play();
        WaitForTheMatchToRun();
        Driver.WaitUntil(() => UIHeroSelectPanel.Instance.IsOpen);
        // A second match in the same session must find nothing left over from the tutorial,
        // neither its manager nor a paused clock.
        Assert.False(GuideManager.IsGuide || GuideManager.HasInstance || BattleStuff.FrameSynchr!.IsPaused);
        Assert.True(InputListenerManager.Instance.IsOpenDouble);
        Driver.Tap("Button_Store");
        Driver.Tap("Button_Set");
    }

    [Fact]
    public void AStrongNodeWithoutChecksMasksForAMomentAndEndsTheTutorial()
    {
        StartAsNovice();
        // A fresh manager holds none of the authored lessons, so the node installed next is the
        // only one and its end is the end of the tutorial.
        GuideManager.DestroyInstance();
        GuideManager.CreateInstance();
        GuideManager.Instance.Install([new GuideNodeView { Node = new GuideNode_ActionTip { Key = "N1" } }]);
        Driver.Step(0.1);
        // The mask is up after 0.1 and must be gone after 0.3 more.
        Assert.True(GuidePanel.Instance.ClickMask.ActiveSelf);
        Driver.Pass(0.3);
        Assert.False(GuidePanel.Instance.ClickMask.ActiveSelf);
        Assert.Equal(GuideManager.GuideProgressState.Over, GuideManager.GetGuideProgress());
        Assert.Equal(5u, GuideManager.Instance.GetGuideIndex("N1"));
        Driver.WaitUntil(() => !GuideMgr.IsExitGuideCache);
        Assert.Superset(new HashSet<string> { "N1", "GuideComplete" },
            Server.Read(Game.Id, player => player.Get<GuideSteps>().States.Keys.ToHashSet()));
    }

    [Fact]
    public void ShopRulesAndSetsDoWhatTheyAreAuthoredFor()
    {
        Replay();
        Pupil.FollowUntil("Lesson_1_OpenStall");
        // The rules below react to this piece in the hand, which they offer as CardResId 101.
        Run(new ChessmanDataSet { SetState = ChessmanCardState.OnHand, Cards = [new() { EntityResId = 101100 }] });
        // Lets one rule refill the host's shop and returns the new cards. Each of the five places
        // must be taken exactly once. The result is a list of its own, which the next rule does
        // not change.
        List<ChessmanCardRes> Offer(GuideNode_ShopCard.RuleType rule)
        {
            new GuideNode_ShopCard { CurRule = rule }.OnShopFresh(Host);
            Assert.Equal([0, 1, 2, 3, 4], Host.ShopCards.Select(card => card.PosX).Order());
            return Host.ShopCards.ConvertAll(card => card.Res);
        }

        static bool IsTaught(ChessmanCardRes card) => new uint[] { 208, 210, 212, 109 }.Any(card.CheckIdentityTypeByValue);
        // Counts distinct cards, so a repeated card, a taught one or one of 101 would bring the
        // number below 5.
        Assert.Equal(5,
            Offer(GuideNode_ShopCard.RuleType.RemoveExitCard).Distinct().Count(card => !IsTaught(card) && card.CardResId != 101));
        Assert.Single(Offer(GuideNode_ShopCard.RuleType.FreshExitOneCard), card => card.CardResId == 101);
        Assert.All(Offer(GuideNode_ShopCard.RuleType.FreshSingeBuffCard), card => Assert.True(IsTaught(card)));
        Assert.Equal(2, Offer(GuideNode_ShopCard.RuleType.AddExitTwoCard).Count(card => card.CardResId == 101));

        Run(new SetLockShop { PlayerId = 2, Lock = true });
        Assert.True(Host.Context.PlayerMgr.GetPlayer(2)!.ShopLocked);

        // Every view can be read, and one that switches something brings its value about.
        foreach (Type kind in typeof(ActiveView).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(ActiveView))))
        {
            // The kinds are found by reflection, so a new view is tested without an entry here,
            // but it needs a constructor without parameters.
            var view = (ActiveView)Activator.CreateInstance(kind)!;
            Run(view);
            // Once its action has run, a view must give false. ConditionView and SetPanelView are
            // exempt and need only be readable.
            Assert.True(!view.GetCurValue() || view is ConditionView or SetPanelView, kind.Name);
        }
    }

    [Fact]
    public void ARecordCarriesTheIdOfItsNameOnlyInsideTheTutorial()
    {
        Replay();
        // Builds the same report anew at each call, so the calls before and after LeaveGuide
        // differ only by the state of the tutorial.
        string Sent() =>
            Convert.ToHexString(new CSReqBody { GuidReport = GuideMgr.ReportOf(new() { ["GuideComplete"] = 2 }) }.ToByteArray());
        Assert.Equal("EA01150A130A0D4775696465436F6D706C65746510021803", Sent());
        Assert.Equal((7u, 0u), (GuideManager.Instance.GetGuideIndex("Banner"), GuideManager.Instance.GetGuideIndex("RoundPrepar_1")));
        GuideManager.LeaveGuide();
        // Inside the tutorial 1803 followed the same 1002; outside it the record stops before
        // that.
        Assert.EndsWith("1002", Sent(), StringComparison.Ordinal);
    }

    [Fact]
    public void LessonsThatCouldNeverEndAreFaults()
    {
        IGuideNode[] nodes =
        [
            new GuideNode_DataSet { Key = "A", IsMustStep = true },
            new GuideNode_ActionTip { Key = "B", StartUpChecks = [new PreGuideNode { FindKey = "A" }] },
            new GuideNode_ActionTip { Key = "C" },
            new GuideNode_ActionTip { Key = "C" },
            new GuideNode_ActionTip { Key = "D", OverChecks = [new PreGuideNode { FindKey = "B" }] },
        ];
        // One fault each for A, B and both nodes that share the key C, and none for D, which may
        // wait for B at its end. Every node is judged against the whole list, since a shared key
        // shows only there.
        Assert.Equal([1, 1, 1, 1, 0], nodes.Select(node => GuideConfig.FaultsOf(node, nodes).Count()));
    }

    /// <summary>
    /// Goes through the first login step by step, because the tutorial is chosen together with the
    /// name.
    /// </summary>
    private void StartAsNovice()
    {
        LiveGame.PressLogin(Driver);
        LiveGame.ChooseName(Driver, "Wren", playsTutorial: true);
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive);
    }

    private void Replay()
    {
        Game.LogIn();
        Driver.Tap("UIHallMain/CitySettingButton");
        Driver.Tap("UISettings/tabBtns/@Setting_Account");
        Driver.Tap("UISettings/AccountPage/Guide");
        Driver.Tap("UIPopupDialog/@Setting_EnterGuide");
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive);
    }

    /// <summary>
    /// Needs a GuideManager, which runs the routine. Waiting for its end lets the caller check the
    /// effect right away.
    /// </summary>
    private void Run(IDateSet set)
    {
        Routine action = GuideManager.Instance.StartRoutine(set.Action());
        Driver.WaitUntil(() => !action.IsRunning);
    }
}
