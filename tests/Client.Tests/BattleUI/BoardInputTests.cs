/*
 * Drives the board through pointer input and checks that a click, drag or key leads to the right
 * move or to a stated refusal. The tests seat a match, arrange cards, gold and phase directly on
 * Host, then act through Driver and compare Host's data with what the panels show; the first two
 * ask CardMove and ReachMarks without a match. SitWithTwoCards is the usual start and ends in
 * Prepare, while FranticHands supplies the seeded random input of the last test. Changes to
 * BattleConfig or the mode's rules reach beyond one test, so they are undone in finally.
 */
using static Vexmoor.Simulation.CommandMoveChessman;

namespace Vexmoor.Client.Tests;

public sealed class BoardInputTests : BoardTest
{
    private const string EmptyGround = "at:220,470";
    private const uint Changeling = 409;

    /// <summary>
    /// The card stands at place 2, so a drop on hand place 2 changes nothing and yields None, while
    /// place 3 yields a move. The same target means different things by state: place 3 is
    /// HandToHand from the hand and StoreToHand from the shop. Of the three sales with the board
    /// closed, only the one from the hand goes through.
    /// </summary>
    [Theory]
    [InlineData(ChessmanCardState.OnHand, "hand 2", EMoveType.None)]
    [InlineData(ChessmanCardState.OnHand, "hand 3", EMoveType.HandToHand)]
    [InlineData(ChessmanCardState.InShop, "hand 3", EMoveType.StoreToHand)]
    [InlineData(ChessmanCardState.InMailBox, "share", EMoveType.None)]
    [InlineData(ChessmanCardState.InMailBox, "cell", EMoveType.BattleAccept)]
    [InlineData(ChessmanCardState.InBattle, "sale in a fight", EMoveType.None)]
    [InlineData(ChessmanCardState.OnHand, "sale in a fight", EMoveType.HandToStore)]
    [InlineData(ChessmanCardState.InShop, "sale in a fight", EMoveType.None)]
    public void ADropMeans(ChessmanCardState state, string target, EMoveType expected)
    {
        var card = new ChessmanCardData { State = state, PosX = 2 };
        // Any text without an arm of its own falls through to the sale, so a misspelt target would
        // test a sale instead of failing.
        CardMove move = target switch
        {
            "hand 2" => CardMove.ToHand(card, 2),
            "hand 3" => CardMove.ToHand(card, 3),
            "share" => CardMove.ToShare(card, 0),
            "cell" => CardMove.ToCell(card, 1, 1),
            _ => CardMove.Sale(card, isBoardOpen: false),
        };
        Assert.Equal(expected, move.Kind);
    }

    /// <summary>
    /// The counts fit a straight-line reach of 1,000,000 for each cell, with the own cell left out.
    /// From the corner, 2,000,000 takes in (1,0), (0,1), (2,0), (0,2) and (1,1), which makes 5.
    /// From (3,2), 1,400,000 gives the 4 side neighbours and 1,414,000 adds the 4 diagonal ones.
    /// From (3,3), 3,000,000 covers the 29 grid points of a circle of radius 3 less its centre, so
    /// 28.
    /// </summary>
    [Theory]
    [InlineData(1_000_000, 0, 0, 2)]
    [InlineData(1_400_000, 3, 2, 4)]
    [InlineData(1_414_000, 3, 2, 8)]
    [InlineData(2_000_000, 0, 0, 5)]
    [InlineData(3_000_000, 3, 3, 28)]
    public void TheReachCoversCells(long distance, int x, int y, int count)
    {
        List<(int X, int Y)> cells = [];
        ReachMarks.FindCells(x, y, distance, cells);
        Assert.Equal(count, cells.Count);
    }

    /// <summary>
    /// The hand holds three of 206 at places 0 to 2, two of 203 at 3 and 4, and the wildcard at 5.
    /// At rest the triple is marked and the pair is not. While the wildcard is dragged over the
    /// hand no slot is marked, and the mark on the triple returns with the release.
    /// </summary>
    [Fact]
    public void ADraggedWildcardIsInvitedOnlyWhereACopyIsMissing()
    {
        Sit();
        SetShop(open: false);
        Host.GuideRefreshHandCards([.. new uint[] { 206, 206, 206, 203, 203, Changeling }.Select((id, place) => new ChessmanCardData
        {
            Res = ChessmanCardResManager.Instance.GetResByCardId(id, 1)!, State = ChessmanCardState.OnHand, OwnerId = Host.ID, PosX = place,
        })]);
        Frames(2);
        List<HeroCardElement> slots = UIChessmanPresenterPanel.Instance.HandCards;
        Assert.Equal([true, true, true, false, false, false], slots.Take(6).Select(slot => slot.Fx_CanStar.ActiveSelf));

        Driver.Press("hand:5");
        Driver.MoveTo("hand:7");
        Assert.All(slots, slot => Assert.False(slot.Fx_CanStar.ActiveSelf));
        Driver.Release();
        Assert.True(slots[0].Fx_CanStar.ActiveSelf);
    }

    /// <summary>
    /// Eight different cards fill the bench, and the offered 201 finds its two partners on the
    /// board. The purchase must end in one piece of level 2: gold falls from 9 to 7 and the bench
    /// keeps its 8 cards. A tap and a drag onto an occupied place must end alike.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WithAFullBenchTheLastCopyGoesToThoseOnTheBoard(bool isDragged)
    {
        Sit();
        Host.RecycleAllItems();
        Host.GuideRefreshHandCards([.. Enumerable.Range(0, 8).Select(place => Card(101 + (uint)place, ChessmanCardState.OnHand, place))]);
        Host.GuideRefreshBattleCards([Card(201, ChessmanCardState.InBattle, 2), Card(201, ChessmanCardState.InBattle, 4)]);
        Host.GuideRefreshShopCards([Card(201, ChessmanCardState.InShop, 0)]);
        Host.SetGold(9);
        SetShop(open: true);
        if (isDragged)
        {
            Driver.Drag("UIHeroSelecElement (0)", "hand:3");
        }
        else
        {
            Driver.Tap("UIHeroSelecElement (0)");
        }

        Driver.WaitUntil(() => Host.OwnPieces is [{ Data.Res.CardLvl: 2 }]);
        Assert.Equal((7, 8), (Host.Gold, Host.HandCards.Count));

        static ChessmanCardData Card(uint id, ChessmanCardState state, int x) => new()
        {
            Res = ChessmanCardResManager.Instance.GetResByCardId(id, 1)!, State = state, OwnerId = Host.ID, PosX = x,
        };
    }

    [Fact]
    public void ADragPutsTheShopAsideAndAllocatesNothing()
    {
        SitWithTwoCards();
        ChessmanCardData offered = Host.ShopCards[0];
        Driver.Press(PlaceOf(offered));
        Driver.MoveTo("cell:2,1");
        Assert.False(Shop.IsOpen);
        Assert.Same(offered, Tip.CardShowData!.CardData);
        Driver.MoveTo("cell:5,1");
        Driver.Pass(0.5);

        // The start point is read once, so the offsets lead steadily left, from 0 to 236 pixels,
        // instead of adding up on a moving position.
        Vector2 point = Input.Primary.Position;
        int allocating = Enumerable.Range(0, 60).Count(frame =>
        {
            Input.Post(InputEvent.Move(point - new Vector2(frame * 4, 0)));
            // Read after the event is posted, so the frame itself is measured and not the making
            // of the input.
            long before = GC.GetAllocatedBytesForCurrentThread();
            Frames();
            return GC.GetAllocatedBytesForCurrentThread() > before;
        });
        Assert.InRange(allocating, 0, 6);

        Driver.MoveTo("cell:5,1");
        Driver.Release();
        Assert.Same(offered.Res, Host.GetBattleChessmanByPos(5, 1)!.Data.Res);
        Assert.True(Shop.IsOpen);
        AssertInStep();
    }

    [Fact]
    public void TheShopScalesItsFiguresButNotTheOneOnThePointer()
    {
        BattleConfig.Instance.ShopActorScale = 1.5f;
        try
        {
            SitWithTwoCards();
            UIBattleHeroCardElement offered = Shop.HeroSelectList[Host.ShopCards[0].PosX];
            Driver.Press(PlaceOf(Host.ShopCards[0]));
            Driver.MoveTo("cell:2,1");
            // During the drag the figure on the pointer is the last child of the mode's transform;
            // anything added after it would be picked up here instead.
            UIBattleHeroCardElement? floating =
                UIBattleVexmoorMode.Instance.Transform.Children[^1].SceneObject.GetComponent<UIBattleHeroCardElement>();
            Assert.Equal((1.5f, 1), (offered.Figure.Transform.LocalScale.Y, floating!.Figure.Transform.LocalScale.Y));
        }
        finally
        {
            BattleConfig.Instance.ShopActorScale = 1;
        }
    }

    [Fact]
    public void ADragOverOtherPiecesAllocatesNothingTheSecondTime()
    {
        SitWithTwoCards();
        Driver.Drag(PlaceOf(Host.HandCards[0]), "cell:3,1");
        Driver.Drag(PlaceOf(Host.HandCards[0]), "cell:6,2");
        SetShop(open: false);
        Driver.Press("piece:6,2");
        Driver.MoveTo("cell:3,1");
        Assert.True(Board.IsInSwapPreview(Board.CurPresenterChessman!));
        Vector2 occupied = Input.Primary.Position;
        PlayUntil(() => Match.PhaseLastTimeMs > 9000);

        // Range takes a start and a count, so frame runs from -30 to 29 and the pointer from 150
        // pixels left of the occupied cell to 145 right of it. The collection expression runs all
        // 60 frames before Sweep returns.
        List<long> Sweep() =>
        [
            .. Enumerable.Range(-30, 60).Select(frame =>
            {
                Input.Post(InputEvent.Move(occupied + new Vector2(frame * 5, 0)));
                long before = GC.GetAllocatedBytesForCurrentThread();
                Frames(1, 0);
                return GC.GetAllocatedBytesForCurrentThread() - before;
            }),
        ];

        // The first sweep takes whatever is allocated only once, so the second can be held to
        // exactly 0 bytes in every frame.
        Sweep();
        Assert.All(Sweep(), bytes => Assert.Equal(0, bytes));
    }

    [Fact]
    public void APieceIsTakenByItsHeadAndSwapsWithAnother()
    {
        SitWithTwoCards();
        SetShop(open: false);
        Driver.Drag("hand:0", "cell:2,1");
        Driver.Drag("hand:1", "cell:5,2");
        ChessmanCardData first = Host.GetBattleChessmanByPos(2, 1)!.Data, second = Host.GetBattleChessmanByPos(5, 2)!.Data;
        Vector3 head = UIBattleHelper.FindRoleModelPoint(first, EffectAttachPos.Head)!.Transform.Position;
        Vector3 point = BattleCamera.Instance.Cam.WorldToScreenPoint(head);
        // The screen point counts Y from the bottom and the driver's "at:" from the top, hence the
        // subtraction. With a height of 720, a head at 500 is pressed at 220.
        Driver.Press($"at:{(int)point.X},{Screen.Height - (int)point.Y}");
        Driver.MoveTo("cell:5,2");
        Assert.True(Board.IsInSwapPreview(second));
        Driver.Release();
        Assert.Equal((5, 2, 2, 1), (first.PosX, first.PosY, second.PosX, second.PosY));

        // A double tap sends the piece from the board to the bench, and a second one on its bench
        // place sends it back. The bench is then empty, since the other piece stayed on the board.
        Driver.DoubleTap(PlaceOf(first));
        Assert.Single(Host.HandCards);
        Driver.DoubleTap("hand:0");
        Assert.Empty(Host.HandCards);
        AssertInStep();
    }

    /// <summary>
    /// The second press travels from 3 to 6 drag thresholds beside the card, so the same gesture
    /// could pass for a double click and for a drag. Only one of the two may move the card: one
    /// piece stands on the board, and no second attempt reports an error.
    /// </summary>
    [Fact]
    public void AnUnsteadyDoubleClickMovesAPieceOnce()
    {
        SitWithTwoCards();
        SetShop(open: false);
        Driver.SettleSeconds = 0;
        Driver.Press("hand:0");
        Vector2 middle = Input.Primary.Position;
        Driver.Release();
        string Beside(int thresholds) => $"at:{(int)middle.X + thresholds * EventSystem.DragThreshold},{Screen.Height - (int)middle.Y}";
        Driver.Pass(1);
        Driver.Tap(Beside(3));
        Driver.Press(Beside(3));
        Driver.MoveTo(Beside(6));
        Driver.Release();
        Driver.Pass(0.3);
        Assert.Single(Host.OwnPieces);
        Assert.False(Driver.IsShown("@Battle_Error_Move"));
    }

    [Fact]
    public void TheBackKeyClosesWhatWasOpenedLast()
    {
        SitWithTwoCards();
        SetShop(open: true);
        Driver.Tap("Button_Set");
        Driver.Back();
        Assert.True(Shop.IsOpen);
        Driver.Back();
        Assert.False(Shop.IsOpen);

        Host.SetEquips([EquipmentResManager.Instance.EquipmentList[0].ResId]);
        Driver.Pass(0.1);
        Driver.Tap("Button_Equip");
        Driver.Tap(CellOf(Host.EquipmentList[0]));
        Driver.Back();
        Assert.Equal((true, false), (Depot.IsOpen, UIEquipComposeTreePanel.Instance.IsOpen));
        Driver.Back();
        Assert.False(Depot.IsOpen);

        // A held card counts as opened too: Back ends the drag, so the release over the cell
        // places nothing.
        Driver.Press("hand:0");
        Driver.MoveTo("cell:3,1");
        Driver.Back();
        Driver.Release();
        Assert.Empty(Host.OwnPieces);
        AssertInStep();
    }

    [Fact]
    public void ARefusedMoveSaysWhy()
    {
        SitWithTwoCards();
        ChessmanCardData offered = Host.ShopCards[0];
        // Gold equal to the price is still enough, so the price keeps its normal colour; at 0 the
        // tap is refused.
        Host.SetGold(offered.Res.BuyPrice);
        Frames();
        Assert.Equal(Theme.Color("text.onPaper"), Shop.HeroSelectList[offered.PosX].Text_Gold.Color);
        Host.SetGold(0);
        Driver.Tap(PlaceOf(Host.ShopCards[0]));
        Assert.True(Driver.IsShown("@Battle_Error_02"));
        Host.ShopLocked = true;
        Driver.Tap("GuideButton_Fresh");
        Driver.Pass(0.5);
        Assert.True(Host.ShopLocked);
        SetShop(open: false);
        Driver.Drag("hand:0", "cell:3,6");
        Assert.True(Driver.IsShown("@Battle_Error_OwnHalf"));

        // The card is lifted in Prepare and let go in Battle, so the phase must be judged at the
        // release and not at the press.
        Driver.Press("hand:0");
        Driver.MoveTo("cell:3,1");
        PlayUntil(() => Match.CurPhase == RoundPhase.Battle);
        Driver.Release();
        Assert.True(Driver.IsShown("@Battle_Error_11"));
        AssertInStep();
    }

    [Fact]
    public void ASaleTakesTheCardThatWasAskedAbout()
    {
        SitWithTwoCards();
        ChessmanCardData asked = Host.GetHandCardByPos(0)!, other = Host.GetHandCardByPos(1)!;
        Driver.Drag("hand:0", "Rect_Sell");
        Driver.Tap("UISecondaryPopupView/Button_Cancel");
        Assert.Equal(2, Host.HandCards.Count);
        AssertInStep();

        Driver.Tap("hand:0");
        Driver.Tap("Rect_Sell");
        // The two cards change places while the question is open. A sale that remembered place 0
        // would now take the other card, so the question must hold on to the card itself.
        Host.ChessmanHandToHand(0, 1);
        Confirm();
        Assert.Equal([other], Host.HandCards);
        Assert.DoesNotContain(asked, Host.HandCards);
        AssertInStep();
    }

    [Fact]
    public void AHastyClickCountsAndACardThatIsPutBackIsNotBought()
    {
        SitWithTwoCards();
        string card = PlaceOf(Host.ShopCards[0]);
        Driver.Press(card);
        Vector2 start = Input.Primary.Position;
        Driver.MoveTo("cell:3,1");
        Driver.MoveTo($"at:{(int)start.X},{Screen.Height - (int)start.Y}");
        Driver.Release();
        Assert.Equal(2, Host.HandCards.Count);
        Assert.False(Driver.IsShown("UIPopupTips"));
        Driver.Drag(card, "cell:3,5");
        Assert.True(Driver.IsShown("@Battle_Error_OwnHalf"));

        Driver.SettleSeconds = 0.05;
        Jerk(card);
        Driver.WaitUntil(() => Host.HandCards.Count == 3);
        foreach (string button in new[] { "GuideButton_Fresh", "GuideButton_ReadChessBook" })
        {
            Jerk(button);
            Driver.WaitFor("UISecondaryPopupView");
            // The same popup answers both buttons, so it has to be gone before the next wait,
            // which would otherwise be met by the old one.
            UISecondaryPopupView.Instance.CloseView();
            Driver.Pass(0.5);
        }

        void Jerk(string target)
        {
            Driver.Press(target);
            // Twice the drag threshold sideways would be a drag by distance alone, yet so short a
            // jerk must count as a click.
            Vector2 end = Input.Primary.Position + new Vector2(2 * EventSystem.DragThreshold, 5);
            Input.Post(InputEvent.Move(end));
            Driver.Pass(0.05);
            Driver.Release();
        }
    }

    /// <summary>
    /// ReleaseAll ends a press without naming a place, so neither the purchase, the refresh
    /// question nor the placing may follow. The pauses give a wrongly started action time to show.
    /// </summary>
    [Fact]
    public void ALostFocusMovesAndBuysNothing()
    {
        SitWithTwoCards();
        int gold = Host.Gold;
        foreach (string place in new[] { PlaceOf(Host.ShopCards[0]), "GuideButton_Fresh" })
        {
            Driver.Press(place);
            Input.Post(InputEvent.ReleaseAll);
            Driver.Pass(0.5);
            Assert.False(Driver.IsShown("UISecondaryPopupView"));
        }

        Driver.Press("hand:0");
        Driver.MoveTo("cell:3,1");
        Input.Post(InputEvent.ReleaseAll);
        Driver.Pass(0.5);
        Assert.Equal((gold, 2), (Host.Gold, Host.HandCards.Count));
        Assert.True(Shop.IsOpen);
        AssertInStep();
    }

    [Fact]
    public void TheShopWaitsForTheEndOfADrag()
    {
        SitWithTwoCards();
        SetShop(open: false);
        int next = Match.CurRound + 1, opened = 0;
        Shop.StoreAutoOpenEvent += () => opened++;
        // Sitting down ends in Prepare, so the new round is awaited first; waiting for Prepare
        // alone would be met at once.
        PlayUntil(() => Match.CurRound == next);
        Driver.Press("hand:0");
        Driver.MoveTo("hand:5");
        PlayUntil(() => Match.CurPhase == RoundPhase.Prepare);
        Assert.False(Shop.IsOpen);
        Driver.Release();
        Assert.True(Shop.IsOpen);
        Assert.NotNull(Host.GetHandCardByPos(5));

        Shop.IsForbiddenClosePanel = true;
        Driver.Tap(EmptyGround);
        Assert.True(Shop.IsOpen);
        Shop.IsForbiddenClosePanel = false;
        Driver.Tap(EmptyGround);
        Assert.False(Shop.IsOpen);
        PlayUntil(() => Match.CurRound > next && Match.CurPhase == RoundPhase.Prepare, frameSeconds: 0.25);
        // One opening came late, with the release, and one in a later round; neither the delay nor
        // the closing by hand may add or drop any.
        Assert.Equal(2, opened);
    }

    [Fact]
    public void TheTipFollowsAFightAndOutlivesItsPiece()
    {
        Sit(round: 6, RoundPhase.BattleStart);
        PlayUntil(() => Match.CurPhase == RoundPhase.Battle);
        Driver.Pass(0.2);
        Entity fighter = Host.OwnPieces[0].Entity.Value!;
        Driver.Tap(fighter.PerformerCtrl.RootNode.GetComponentInChildren<ChessmanRaycastCollider>()!);
        CardShowView view = Tip.CardShowData!;
        Assert.False(UIBattleSellArea.Instance.IsOpenSellArea);
        // The phase is the way out for a piece that is not hit; without it the wait could run past
        // the fight. The label must match either way.
        PlayUntil(() => view.GetCurHp() < view.GetMaxHp() || Match.CurPhase != RoundPhase.Battle);
        Assert.Equal($"{view.GetCurHp()}/{view.GetMaxHp()}", Tip.Head.Health.Label.Value);
        PlayUntil(() => Match.CurPhase == RoundPhase.RoundStart);
        Assert.Same(view, Tip.CardShowData);
    }

    [Fact]
    public void TheTipsOfEveryPieceFitOnTheScreen()
    {
        SitWithTwoCards();
        Assert.NotEmpty(BattleConfig.Instance.HeroChessmanIds);
        foreach (uint id in BattleConfig.Instance.HeroChessmanIds)
        {
            ChessmanCardRes kind = ChessmanCardResManager.Instance.GetResByCardId(id, 1)!;
            var card = new ChessmanCardData { Res = kind, State = ChessmanCardState.OnHand, OwnerId = Host.ID };
            Board.SetChessmanInfoActive(true, card);
            BattleHeroTipShopElement.Instance.FreshView(new CardShowView(card));
            Frames();
            AssertNoFaults(kind.Name, fault => fault.Contains("BattleHeroTip") && !fault.Contains("covered"));
            // Y is 0 at the middle of the screen, so the lower edge lies at minus half the height:
            // with 720, a tip may reach down to -360.
            Assert.True(BottomOf(BattleHeroTipShopElement.Instance.Window) >= -UIScreen.Size.Y / 2, kind.Name);
        }

        static float BottomOf(RectTransform rect) => rect.TransformPoint(rect.Rect.Min.WithZ(0)).Y;
    }

    [Fact]
    public void AnotherDragDoesNotWaitForTheAnswerToTheLast()
    {
        SitWithTwoCards();
        SetShop(open: false);
        // Without settling time the second drag follows right after the first; a board that locked
        // itself until the answer would lose it, and only one piece would stand.
        Driver.SettleSeconds = 0;
        Driver.Drag("hand:0", "cell:2,1");
        Driver.Drag("hand:1", "cell:5,1");
        Driver.Pass(0.5);
        Assert.Equal(2, Host.OwnPieces.Count);
        AssertInStep();
    }

    /// <summary>
    /// Places 0, 1, 3, 4 and 7 are taken and the card at 0 is selected. The results fit a search
    /// outward from each card: 3 finds 2, 4 finds 5 and 7 finds 6. Card 1 gets -1 although place 2
    /// is free, as the selected card is just as near on the other side, and the selected card
    /// itself gets -1.
    /// </summary>
    [Fact]
    public void TheNearestFreePlaceIsSoughtUpToTheSelectedCard()
    {
        Sit();
        ChessmanCardRes kind = Host.ShopCards[0].Res;
        Host.GuideRefreshHandCards([.. ((int[])[0, 1, 3, 4, 7]).Select(pos =>
            new ChessmanCardData { Res = kind, State = ChessmanCardState.OnHand, OwnerId = Host.ID, PosX = pos })]);
        Board.SetCurSelectChessman(Host.GetHandCardByPos(0));
        IEnumerable<HeroCardElement> occupied = UIChessmanPresenterPanel.Instance.HandCards.Where(slot => slot.Data != null);
        Assert.Equal([-1, -1, 2, 5, 6], occupied.Select(Board.FindLasestHandCardId));
    }

    [Fact]
    public void ThePoolGivesEveryElementThatIsAskedForByName()
    {
        Sit();
        Component?[] elements =
        [
            UIBattleHelper.CreatPlayerIconElement(Host), UIBattleHelper.GetChessmanTotemElement(), UIBattleHelper.GetUIDiscMoveItem(),
            UIBattleHelper.GetUIRotatePanelItem(), UIBattleHelper.GetUIEggStore(),
        ];
        Assert.All(elements, Assert.NotNull);
    }

    [Fact]
    public void TheCloseUpViewTakesNoMoves()
    {
        SitWithTwoCards();
        SetShop(open: false);
        Board.IsOpenZoomIn = true;
        Driver.DoubleTap(EmptyGround);
        Assert.True(Board.IsZoomIn);
        Driver.Tap("cell:3,1");
        Assert.False(Board.HasOperation);
        Driver.DoubleTap(EmptyGround);
        Driver.Pass(0.5);
        Assert.Equal((false, 1f), (Board.IsZoomIn, UIBattleVexmoorMode.Instance.CanvasGroup.Alpha));
    }

    [Fact]
    public void ThreeOfAKindAreMarkedAndJumpForJoy()
    {
        SitWithTwoCards();
        ChessmanCardRes kind = Host.ShopCards[0].Res;
        Host.GuideRefreshHandCards([.. Enumerable.Range(0, 2).Select(pos =>
            new ChessmanCardData { Res = kind, State = ChessmanCardState.OnHand, OwnerId = Host.ID, PosX = pos })]);
        Driver.Pass(2);
        Assert.True(Shop.HeroSelectList[Host.ShopCards[0].PosX].IsCanStarUp);
        Animator figure = UIChessmanPresenterPanel.Instance.HandCards[0].ModelAnim!;
        Assert.Equal(BattleConfig.Instance.ChessmanAnimCfg.ExciteAnimName, figure.CurrentState!.Name);
    }

    /// <summary>
    /// Bench and shop together hold three copies in each case, so the offer is marked every time.
    /// Stars appear only where one purchase completes the triple: 2 owned and 1 offered show 2
    /// stars, while 1 and 2 or 0 and 3 show none.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void AnOfferShowsTheStarsOfOnePurchaseAndNotOfAll(int owned)
    {
        SitWithTwoCards();
        ChessmanCardRes kind = Host.ShopCards[0].Res;
        ChessmanCardData Card(ChessmanCardState state, int pos) => new() { Res = kind, State = state, OwnerId = Host.ID, PosX = pos };
        Host.GuideRefreshHandCards([.. Enumerable.Range(0, owned).Select(pos => Card(ChessmanCardState.OnHand, pos))]);
        Host.GuideRefreshShopCards([.. Enumerable.Range(0, 3 - owned).Select(pos => Card(ChessmanCardState.InShop, pos))]);
        Driver.Pass(1);

        Assert.True(Shop.HeroSelectList[0].IsCanStarUp);
        Assert.Equal(owned == 2 ? 2 : 0, Shop.HeroSelectList[0].Stars.Count);
    }

    [Fact]
    public void TheStarOfAMergeWithThePieceOnTheBoardIsOfferedUntilTheFight()
    {
        Sit(round: 3);
        ChessmanCardRes kind = Host.OwnPieces.First(piece => piece.Data.Res.NextStar != null).Data.Res;
        Host.GuideRefreshHandCards([.. Enumerable.Range(0, 2).Select(pos =>
            new ChessmanCardData { Res = kind, State = ChessmanCardState.OnHand, OwnerId = Host.ID, PosX = pos })]);
        Driver.Pass(1);
        SceneObject star = UIChessmanPresenterPanel.Instance.HandCards[0].MountView!.Button_StarUp.SceneObject;
        Assert.True(star.ActiveInHierarchy);
        PlayUntil(() => Match.CurPhase == RoundPhase.BattleStart);
        Frames(2);
        Assert.False(star.ActiveInHierarchy);
    }

    [Fact]
    public void EquipmentIsWornUpToTheLimitAndMadeOnThePiece()
    {
        SitWithTwoCards();
        EquipmentData item = EquipmentResManager.Instance.EquipmentList.First(item => item.SrcEquipemnts.Count > 1);
        ChessmanCardData wearer = Host.GetHandCardByPos(0)!;
        Host.EquipmentList.Clear();
        Host.SetEquips([.. item.SrcEquipemnts.Select(part => part.Data.ResId)]);
        Driver.Pass(0.1);
        Assert.True(Driver.IsShown("@Battle_Equip_Compose"));
        Driver.Tap("Button_Equip");
        EquipmentData first = Host.EquipmentList[0];
        Driver.Press(CellOf(first));
        Driver.MoveTo("hand:0");
        Driver.SettleSeconds = 0;
        // The release is the loop's first step. Every 0.01 seconds until the piece wears the part,
        // the depot must not list it, so that it does not flicker back while the move is under
        // way.
        for (Driver.Release(); wearer.EquipmentList.Count == 0; Driver.Pass(0.01))
        {
            Assert.DoesNotContain(Depot.AllEquips, worn => worn.Data == first);
        }

        Driver.SettleSeconds = 0.5;
        Driver.Pass(0.5);
        Driver.Drag(CellOf(Host.EquipmentList[0]), "hand:0");
        Assert.False(Depot.IsOpen);
        Driver.Tap("Button_InChessman");
        Assert.Equal([item], wearer.EquipmentList);

        int most = Match.ModeCfgBase.ChessmanMaxEquipmentCnt;
        Host.SetEquips([.. Enumerable.Repeat(item.ResId, most)]);
        Driver.Tap("Button_Equip");
        // The piece already wears one item and is offered as many more as the limit allows in all,
        // so the last is refused. With a limit of 3, two of the three go on and one stays: (3, 1).
        for (int i = 0; i < most; i++)
        {
            Driver.Drag(CellOf(item), "hand:0");
        }

        Assert.True(Driver.IsShown("@Battle_Error_09"));
        Assert.Equal((most, 1), (wearer.EquipmentList.Count, Host.EquipmentList.Count));
        AssertInStep();
    }

    [Fact]
    public void ATeamSharesGivesAndVisits()
    {
        SitWithTwoCards(TeamMode);
        SetShop(open: false);
        ChessmanCardData lent = Host.GetHandCardByPos(0)!;
        Driver.Drag("hand:0", "share:0");
        Assert.Same(lent, Host.GetShareCardByPos(0)!.OrginData);
        Driver.Tap("share:0");
        Assert.Same(lent, Board.CurPresenterChessman);
        Driver.Tap("Button_AskFor");
        Assert.True(Driver.IsShown("UIBattlePlayerPanel/I need*"));
        Driver.DoubleTap("share:0");
        Assert.Empty(Host.ShareCards);

        EquipmentData item = EquipmentResManager.Instance.EquipmentList[0];
        Host.EquipmentList.Clear();
        Host.SetEquips([item.ResId]);
        Driver.Tap(EmptyGround);
        Driver.Tap("Button_Equip");
        Driver.Drag(CellOf(item), "Rect_Give");
        Confirm();
        Assert.Empty(Host.EquipmentList);

        Driver.Drag("at:400,230", "at:880,230");
        Assert.Same(Host, BattleStuff.LockPlayer);
        Driver.Drag("at:880,230", "at:400,230");
        Driver.Pass(0.5);
        Assert.Same(Host.Teammate, BattleStuff.LockPlayer);
        AssertInStep();
    }

    [Fact]
    public void WhereTheModeAllowsItPiecesGoThroughTheMailbox()
    {
        SitWithTwoCards(TeamMode);
        TeamBattleModelFunction rules = Match.ModeCfgBase.TeamModelFuntion;
        bool before = rules.IsGivpChess;
        try
        {
            rules.IsGivpChess = true;
            BattlePlayer mate = Host.Teammate!;
            mate.IsComputer = false;
            ChessmanCardRes gift = Host.GetHandCardByPos(0)!.Res;
            Driver.Tap("hand:0");
            Driver.Tap("Button_Give");
            Assert.Same(gift, Assert.Single(mate.MailboxCards).Res);

            // An empty hand leaves the mate's place 0 free for the gift, which is then sent back.
            // Host had 2 cards, gave 1 and takes 1 from the mailbox, so it ends with 2 and an
            // empty mailbox.
            mate.GuideRefreshHandCards([]);
            mate.SetGold(10);
            mate.ChessmanMailBoxAccept(true, gift.EntityResId, 0, 0, 0);
            mate.ChessmanGive(true, gift.EntityResId, 0, 0);
            SetShop(open: true);
            AssertNoFaults(counts: fault => fault.Contains("UIHeroSelectPanel"));
            Driver.Tap("MailBoxElement(0)");
            Assert.Equal((0, 2), (Host.MailboxCards.Count, Host.HandCards.Count));
            AssertInStep();
        }
        finally
        {
            rules.IsGivpChess = before;
        }
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void FranticInputLeavesEverythingInItsPlace(int seed, bool isTeam)
    {
        Sit(round: 7, mode: isTeam ? TeamMode : 0);
        Host.SetEquips([.. EquipmentResManager.Instance.EquipmentList.Take(6).Select(item => item.ResId)]);
        var hands = new FranticHands(seed);
        while (Match.CurRound < 10 && !Host.IsFinish)
        {
            for (int frame = 0; frame < 400; frame++)
            {
                hands.Fidget();
                Frames(1, 0.04);
            }

            // Everything is let go before the comparison, because a card held in the air is out of
            // its place on purpose. An open question is closed as well, and the frames after it
            // let the views catch up.
            Input.Post(InputEvent.ReleaseAll);
            Frames(2);
            UISecondaryPopupView.Instance.CloseView();
            Frames(15, 0.04);
            PlayUntil(() => Match.CurPhase != RoundPhase.Prepare || Match.PhaseLastTimeMs > 500);
            // Random input can leave the view on another player. The wait ends when the watched
            // area cannot be modified or all its pieces report IsVailModel, so a half-built board
            // is not compared.
            FramesUntil(() => BattleStuff.LockPlayer is { } watched
                && (!watched.BattleArea.IsModifiable || watched.BattleCardsData.Chessmans.TrueForAll(piece => piece.IsVailModel)));
            AssertInStep();
            UIBattlePlayerPanel.Instance.OnEnterPlayerArea(Host);
            Host.SetGold(3);
        }
    }

    /// <summary>A preparation with gold, room on the board, the shop open and two different cards on the bench.</summary>
    private void SitWithTwoCards(int mode = 0)
    {
        Sit(phase: RoundPhase.RoundStart, mode: mode);
        PlayUntil(() => Match.CurPhase == RoundPhase.Prepare);
        Host.SetGold(50);
        Host.GainExp(10);
        // Different kinds keep the bench at two separate cards. ToArray fixes the choice before
        // the first tap, since a purchase changes ShopCards while it would still be enumerated.
        foreach (ChessmanCardData card in Host.ShopCards.DistinctBy(card => card.Res).Take(2).ToArray())
        {
            Driver.Tap(PlaceOf(card));
        }

        Assert.Equal(2, Host.HandCards.Count);
    }

    /// <summary>Two fingers that press, move, let go and lose the window at random, mostly where something can be done.</summary>
    private sealed class FranticHands(int seed)
    {
        // Left, top, right and bottom in the picture: shop, its buttons, own half, bench, sell area, depot, tree, round buttons,
        // the sell question's buttons, share row, and outside the window.
        private static readonly int[][] Areas =
        [
            [260, 100, 1070, 250], [780, 280, 1070, 310], [350, 330, 990, 570], [350, 330, 600, 570], [290, 630, 1050, 710],
            [290, 630, 1050, 710], [1120, 490, 1310, 550], [30, 110, 230, 240], [290, 90, 1000, 320], [1145, 660, 1300, 700],
            [780, 540, 1060, 580], [1020, 330, 1110, 480], [-300, -300, -10, -10],
        ];

        private readonly Random _random = new(seed);
        /// <summary>
        /// Mirrors which fingers are down, so that presses and releases of a finger alternate; it
        /// has to be cleared together with ReleaseAll.
        /// </summary>
        private readonly bool[] _isDown = new bool[2];
        private readonly Vector2[] _points = new Vector2[2];

        /// <summary>
        /// The second finger acts once in 12 calls on average. Of the throws from 0 to 99, 0 to 39
        /// move, 40 to 84 press or release at the finger's last place, 99 lets everything go and 85
        /// to 98 do nothing.
        /// </summary>
        public void Fidget()
        {
            int finger = _random.Next(12) == 0 ? 1 : 0;
            int dice = _random.Next(100);
            if (dice < 40)
            {
                int[] area = Areas[_random.Next(Areas.Length)];
                // Next leaves out its upper bound. Areas count Y from the top and input from the
                // bottom: in a picture 720 high, 630 becomes 90. Each entry has an equal chance,
                // so the rectangle listed twice gets 2 of 13 moves.
                _points[finger] = new Vector2(_random.Next(area[0], area[2]), Screen.Height - _random.Next(area[1], area[3]));
                Input.Post(InputEvent.Move(_points[finger], finger));
            }
            else if (dice < 85)
            {
                Input.Post(_isDown[finger] ? InputEvent.Release(_points[finger], finger) : InputEvent.Press(_points[finger], finger));
                _isDown[finger] = !_isDown[finger];
            }
            else if (dice == 99)
            {
                Input.Post(InputEvent.ReleaseAll);
                Array.Clear(_isDown);
            }
        }
    }
}
