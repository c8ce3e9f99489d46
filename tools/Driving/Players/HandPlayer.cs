namespace Vexmoor.Driving;

/// <summary>What a player does with the hands in a match.</summary>
public enum HandMove
{
    Buy,
    Place,
    Merge,
    Sell,
    Lock,
    Refresh,
    Learn,
    PickUp,
    Compose,
    Wear,
    Ready,
}

/// <summary>
/// Plays the running match by taps and drags alone, and does a little of everything. A touch that has no effect on the match throws.
/// </summary>
public sealed class HandPlayer(Driver driver)
{
    private const double LongestRoundSeconds = 300;
    private const double AnswerSeconds = 3;
    private const int LeastTimeLeftMs = 3000;
    private const int PurchasesPerRound = 2;
    private const int MostOnBench = 5;

    private static readonly (int X, int Y)[] Cells = [(1, 3), (3, 3), (5, 3), (7, 3), (0, 1), (2, 1), (4, 1), (6, 1), (1, 0), (5, 0)];

    private int _round;

    /// <summary>The length of a frame while the player only watches. Long frames make a match cheap.</summary>
    public double WatchingFrameSeconds { get; init; } = 0.25;

    /// <summary>What the match has accepted so far.</summary>
    public HashSet<HandMove> Done { get; } = [];

    /// <summary>Ground between the open depot and the board, which grow with the window's height.</summary>
    private static string BesideTheDepot => $"at:{220 * Screen.Height / 750},{470 * Screen.Height / 750}";

    private static VexmoorContext Match => (VexmoorContext)BattleStuff.BattleContext!;

    private static BattlePlayer Host => Match.HostPlayer!;

    private static List<ChessmanCardData> Owned => UIBattleHelper.GetOwnCards(Host);

    private static bool IsOut => UIBattlePlayerFinish.HasInstance;

    private static bool HasTime => Match is { CurPhase: RoundPhase.Prepare, PhaseLeftTimeMs: > LeastTimeLeftMs };

    /// <summary>The target of a card, wherever it is.</summary>
    public static string PlaceOf(ChessmanCardData card) => card.State switch
    {
        ChessmanCardState.InShop => $"UIHeroSelecElement ({card.PosX})",
        ChessmanCardState.OnHand => $"hand:{card.PosX}",
        _ => $"piece:{card.PosX},{card.PosY}",
    };

    /// <summary>The target of an item in the open depot.</summary>
    public static string CellOf(EquipmentData item) => $"UIBattleEquipPanel/Cell[{Host.EquipmentList.IndexOf(item)}]";

    /// <summary>Answers the question that guards an act of a new player, if it stands.</summary>
    public void Confirm()
    {
        if (UISecondaryPopupView.Instance.IsOpen)
        {
            driver.Tap("UISecondaryPopupView/Button_Confirm");
        }
    }

    public void SetShop(bool open)
    {
        if (UIHeroSelectPanel.Instance.IsOpen != open)
        {
            driver.Tap("Button_Store");
        }
    }

    public void PlayToTheFinishScreen()
    {
        while (WatchUntilNextPreparation())
        {
            Prepare();
            PressReady();
        }
    }

    /// <summary>Picks up what the fight drops. False when the finish screen has come in place of another round.</summary>
    public bool WatchUntilNextPreparation()
    {
        bool IsOver() => IsOut || (Match.CurRound > _round && Match.CurPhase == RoundPhase.Prepare);

        WatchUntil(() => IsOver() || Host.BattleArea is { GroundEquipments.Count: > 0 });
        if (!IsOver())
        {
            PickUp();
        }

        WatchUntil(IsOver);
        _round = Match.CurRound;
        driver.Pass(0.5);
        return !IsOut;
    }

    /// <summary>Does as much as the clock allows.</summary>
    public void Prepare()
    {
        Action[] steps = [.. Enumerable.Repeat(Buy, PurchasesPerRound), Refresh, Lock, CloseShop, Merge, Place, Equip, Learn, Sell];
        foreach (Action step in steps.TakeWhile(_ => HasTime))
        {
            step();
        }
    }

    public void PressReady()
    {
        Button ready = UIBattleInfoPanel.Instance.Button_Ready;
        WatchUntil(() => ready.IsActiveAndEnabled || !HasTime);
        if (HasTime)
        {
            Do(HandMove.Ready, () => driver.Tap(ready), () => Host.IsReady || Match.CurPhase != RoundPhase.Prepare);
        }
    }

    private static int CopiesOf(ChessmanCardData card) => Owned.Count(own => own.Res == card.Res);

    private void PickUp()
    {
        int count = Host.EquipmentList.Count;
        driver.Pass(EquipmentCollider.DropTime);
        if (BattleWorld.Instance.SceneObject.GetComponentInChildren<EquipmentCollider>() is { } drop)
        {
            Do(HandMove.PickUp, () => driver.Tap(drop), () => Host.EquipmentList.Count > count);
        }
    }

    private void Buy()
    {
        if (!Host.IsHandFull && Host.ShopCards.Where(card => card.Res.BuyPrice <= Host.Gold).MaxBy(CopiesOf) is { } wanted)
        {
            int slot = wanted.PosX;
            Do(HandMove.Buy, () => driver.Tap(PlaceOf(wanted)), () => Host.GetShopCardByPos(slot) == null);
        }
    }

    private void Refresh()
    {
        int goldAfter = Host.Gold - Match.ModeCfgBase.ShopRefreshCost;
        if (_round % 4 == 0 && goldAfter >= 0)
        {
            Do(HandMove.Refresh, () => driver.Tap("GuideButton_Fresh"), () => Host.Gold == goldAfter);
        }
    }

    private void Lock()
    {
        bool locks = !Host.ShopLocked;
        if (_round is 5 or 6)
        {
            Do(HandMove.Lock, () => driver.Tap("GuideButton_Lock"), () => Host.ShopLocked == locks);
        }
    }

    private void CloseShop() => SetShop(open: false);

    private void Merge()
    {
        if (UIChessmanPresenterPanel.Instance.HandCards.Find(slot => slot.MountView is { IsPresenterStarUp: true }) is { } third)
        {
            // The new piece may complete a further star-up at once, and in some modes it is of another kind.
            uint level = third.Data!.Res.CardLvl;
            List<ChessmanCardData> before = [.. Owned];
            Do(HandMove.Merge, () => driver.Tap(third.MountView!.Button_StarUp),
                () => Owned.Except(before).Any(card => card.Res.CardLvl > level));
        }
    }

    private void Place()
    {
        if (Host.OwnPieces.Count < Host.MatchLevel && Host.HandCards.MaxBy(card => card.Res.CardLvl) is { } best)
        {
            (int x, int y) = Cells.First(cell => Host.GetBattleChessmanByPos(cell.X, cell.Y) == null);

            // It may complete a star-up, which takes it to the cell of an equal one.
            Do(HandMove.Place, () => driver.Drag(PlaceOf(best), $"cell:{x},{y}"), () => !Host.HandCards.Contains(best));
        }
    }

    private void Equip()
    {
        if (UIBattleEquipPanel.Instance.CurCanComposeEquipList
            .Find(item => item.SrcEquipemnts.TrueForAll(part => Host.EquipmentList.Contains(part.Data))) is not { } result)
        {
            return;
        }

        driver.Tap("Button_Equip");
        driver.Tap(CellOf(result.SrcEquipemnts[0].Data));
        driver.Tap(UIEquipComposeTreePanel.Instance.AnimContent.SceneObject.GetComponentsInChildren<UIEquipElement>()
            .First(node => node.EquipSrc!.Data == result));
        Do(HandMove.Compose, () => driver.Tap("Button_InWaveHouse"), () => Host.EquipmentList.Contains(result));
        ChessmanCardData wearer = Host.OwnPieces.MinBy(piece => piece.Data.EquipmentList.Count)!.Data;
        Do(HandMove.Wear, () => driver.Drag(CellOf(result), PlaceOf(wearer)), () => wearer.EquipmentList.Contains(result));
        driver.Tap(BesideTheDepot);
    }

    private void Learn()
    {
        int before = Host.Exp;
        if (!Done.Contains(HandMove.Learn) && Host.Gold >= Match.ModeCfgBase.LearningCostGold)
        {
            Do(HandMove.Learn, () => driver.Tap("GuideButton_ReadChessBook"), () => Host.Exp > before);
        }
    }

    private void Sell()
    {
        if (Host.HandCards.Count > MostOnBench)
        {
            ChessmanCardData spare = Host.HandCards.MinBy(CopiesOf)!;
            Do(HandMove.Sell, () => driver.Drag(PlaceOf(spare), "Rect_Sell"), () => !Host.HandCards.Contains(spare));
        }
    }

    private void Do(HandMove move, Action touch, Func<bool> hasHappened)
    {
        touch();
        Confirm();
        driver.WaitUntil(hasHappened, AnswerSeconds, $"{move} has an effect in round {_round}, {Match.CurPhase}");
        Done.Add(move);
    }

    private void WatchUntil(Func<bool> condition)
    {
        for (double watched = 0; !condition(); watched += WatchingFrameSeconds)
        {
            if (watched > LongestRoundSeconds)
            {
                throw new DriverException($"The match stands still in round {Match.CurRound}, {Match.CurPhase}.");
            }

            driver.Step(WatchingFrameSeconds);
        }
    }
}
