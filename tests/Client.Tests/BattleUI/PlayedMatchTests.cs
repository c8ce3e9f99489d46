namespace Vexmoor.Client.Tests;

/// <summary>A whole match, played through the input alone by somebody who does a little of everything.</summary>
public sealed class PlayedMatchTests : BoardTest
{
    private static readonly (int X, int Y)[] Cells = [(1, 3), (3, 3), (5, 3), (7, 3), (0, 1), (2, 1), (4, 1), (6, 1), (1, 0), (5, 0)];

    private static readonly string[] Deeds =
        ["buy", "place", "merge", "sell", "lock", "refresh", "experience", "pick up", "compose", "wear", "ready"];

    private readonly HashSet<string> _done = [];

    private static List<ChessmanCardData> Owned => UIBattleHelper.GetOwnCards(Host);

    [Fact]
    public void APlayerComesFromTheFirstShopToTheFinishScreen()
    {
        Driver.SettleSeconds = 0.42;
        Sit(phase: RoundPhase.RoundStart, players: 3);
        for (int round = 1; ; round++)
        {
            WatchUntilPreparation(round);
            if (UIBattlePlayerFinish.HasInstance)
            {
                break;
            }

            Driver.Pass(0.5);
            Assert.True(Shop.IsOpen);
            AssertInStep();
            Prepare();
            AssertInStep();
            PlayUntil(() => Info.Button_Ready.SceneObject.ActiveSelf || Match.CurPhase != RoundPhase.Prepare, 0.25);
            Do("ready", () => Driver.Tap(Info.Button_Ready), () => Host.IsReady || Match.CurPhase != RoundPhase.Prepare);
        }

        Driver.WaitFor<UIBattlePlayerFinish>();
        Assert.Empty(Deeds.Except(_done));
    }

    private void WatchUntilPreparation(int round)
    {
        bool IsOver() => UIBattlePlayerFinish.HasInstance || (Match.CurRound == round && Match.CurPhase == RoundPhase.Prepare);

        PlayUntil(() => IsOver() || Host.BattleArea.GroundEquipments.Count > 0, 0.25);
        if (!IsOver())
        {
            int count = Host.EquipmentList.Count;
            Driver.Pass(EquipmentCollider.DropTime);
            Do("pick up", () => Driver.Tap(Shown<EquipmentCollider>()[0]), () => Host.EquipmentList.Count > count);
        }

        PlayUntil(IsOver, 0.25);
    }

    private void Prepare()
    {
        Buy();
        int gold = Host.Gold;
        if (Match.CurRound % 4 == 0 && gold >= Match.ModeCfgBase.ShopRefreshCost)
        {
            Do("refresh", () => Driver.Tap("GuideButton_Fresh"), () => Host.Gold == gold - Match.ModeCfgBase.ShopRefreshCost);
        }

        if (Match.CurRound is 5 or 6)
        {
            bool locks = !Host.ShopLocked;
            Do("lock", () => Driver.Tap("GuideButton_Lock"), () => Host.ShopLocked == locks);
        }

        SetShop(open: false);
        Merge();
        Place();
        Equip();
        int exp = Host.Exp;
        if (!_done.Contains("experience") && Host.Gold >= Match.ModeCfgBase.LearningCostGold)
        {
            Do("experience", () => Driver.Tap("GuideButton_ReadChessBook"), () => Host.Exp > exp);
        }

        if (Host.HandCards.Count > 5)
        {
            ChessmanCardData spare = Host.HandCards.MinBy(card => Owned.Count(other => other.Res == card.Res))!;
            Do("sell", () => Driver.Drag(PlaceOf(spare), "Rect_Sell"), () => !Host.HandCards.Contains(spare));
        }
    }

    private void Buy()
    {
        for (int bought = 0; bought < 2 && !Host.IsHandFull; bought++)
        {
            if (Host.ShopCards.Where(card => card.Res.BuyPrice <= Host.Gold)
                .MaxBy(card => Owned.Count(own => own.Res == card.Res)) is { } wanted)
            {
                int slot = wanted.PosX;
                Do("buy", () => Driver.Tap(PlaceOf(wanted)), () => Host.GetShopCardByPos(slot) == null);
            }
        }
    }

    private void Merge()
    {
        if (UIChessmanPresenterPanel.Instance.HandCards.Find(slot => slot.MountView is { IsPresenterStarUp: true }) is { } ready)
        {
            ChessmanCardRes merged = ready.Data!.Res.NextStar!;
            Do("merge", () => Driver.Tap(ready.MountView!.Button_StarUp), () => Owned.Exists(card => card.Res == merged));
        }

        if (Owned.Exists(card => card.Res.CardLvl > 1))
        {
            _done.Add("merge");
        }
    }

    private void Place()
    {
        if (Host.OwnPieces.Count < Host.MatchLevel && Host.HandCards.MaxBy(card => card.Res.CardLvl) is { } best)
        {
            (int x, int y) = Cells.First(cell => Host.GetBattleChessmanByPos(cell.X, cell.Y) == null);
            Do("place", () => Driver.Drag(PlaceOf(best), $"cell:{x},{y}"), () => Host.GetBattleChessmanByPos(x, y) != null);
        }
    }

    private void Equip()
    {
        if (Depot.CurCanComposeEquipList.Find(item => item.SrcEquipemnts.TrueForAll(part => Host.EquipmentList.Contains(part.Data)))
            is not { } result)
        {
            return;
        }

        Driver.Tap("Button_Equip");
        Driver.Tap(CellOf(result.SrcEquipemnts[0].Data));
        Driver.Tap(UIEquipComposeTreePanel.Instance.AnimContent.SceneObject.GetComponentsInChildren<UIEquipElement>()
            .First(node => node.EquipSrc!.Data == result));
        Do("compose", () => Driver.Tap("Button_InWaveHouse"), () => Host.EquipmentList.Contains(result));
        ChessmanCardData wearer = Host.OwnPieces.MinBy(piece => piece.Data.EquipmentList.Count)!.Data;
        Do("wear", () => Driver.Drag(CellOf(result), PlaceOf(wearer)), () => wearer.EquipmentList.Contains(result));
        Driver.Tap("at:220,470");
    }

    private void Do(string deed, Action input, Func<bool> hasHappened)
    {
        input();
        Confirm();
        Assert.True(hasHappened(), $"'{deed}' did nothing in round {Match.CurRound}, {Match.CurPhase}.");
        _done.Add(deed);
    }
}
