namespace Vexmoor.Client.Tests;

/// <summary>
/// A player on a slow line who never waits: the next card is in the hand before the answers to the last ones have come. Each card stays
/// there until it is let go, and in the end all of them lie where they were dropped.
/// </summary>
public sealed class ImpatientHandsTests : BoardTest
{
    private const int Cards = 6, Drags = 60, LastMoveMs = 4000;

    private readonly FakeBattleServer _server = new();

    /// <summary>The plain record: where each card was dropped last. Bench places are in row -1.</summary>
    private readonly Dictionary<ChessmanCardData, (int X, int Y)> _dropped = [];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void EveryCardStaysInTheHandUntilItIsLetGoAndLiesWhereItWasDropped(int seed)
    {
        var dice = new Random(seed);
        SitOnASlowLine();
        List<string> story = [];
        while (story.Count < Drags)
        {
            PlayUntil(() => Match is VexmoorContext { CurPhase: RoundPhase.Prepare, PhaseLeftTimeMs: > LastMoveMs });
            SetShop(open: false);
            ChessmanCardData card = dice.GetItems([.. _dropped.Keys.Where(card => PlaceNow(card) == _dropped[card])], 1)[0];
            (int X, int Y) target;
            do
            {
                target = (dice.Next(8), dice.Next(-1, 3));
            }
            while (_dropped.ContainsValue(target));

            Driver.Press(PlaceOf(card));
            if (Board.CurPresenterChessman != card)
            {
                // Another figure is still landing before it, and takes the press.
                Input.Post(InputEvent.ReleaseAll);
                Frames();
                continue;
            }

            story.Add($"{card.Res.Name} to {target}");
            Driver.MoveTo(target.Y < 0 ? $"hand:{target.X}" : $"cell:{target.X},{target.Y}");
            for (int wait = dice.Next(30); wait >= 0; wait--)
            {
                Frames();
                Assert.True(Board.IsDragChessman && Board.CurPresenterChessman == card,
                    $"{card.Res.Name} has left the hand that holds it, as if an earlier drag's answer were its own. "
                    + $"Drags: {string.Join("; ", story.TakeLast(5))}");
            }

            Driver.Release();
            _dropped[card] = target;
        }

        Driver.Pass(2);
        foreach ((ChessmanCardData card, (int X, int Y) place) in _dropped)
        {
            Assert.True(PlaceNow(card) == place,
                $"{card.Res.Name} was dropped at {place} and lies at {PlaceNow(card)}. Drags: {string.Join("; ", story.TakeLast(8))}");
        }

        AssertInStep();
    }

    private static (int X, int Y) PlaceNow(ChessmanCardData card) => (card.PosX, card.State == ChessmanCardState.OnHand ? -1 : card.PosY);

    private void SitOnASlowLine()
    {
        BattleCreateInfo match = _server.Host(players: 2, secondsPlayed: 5);
        match.PlayerList[0].IsComputer = false;
        Play(match);
        _server.Relay();
        PlayUntil(() => Match.CurPhase == RoundPhase.Prepare);
        Host.GainExp(200);
        Host.GuideRefreshHandCards([.. BattleConfig.Instance.HeroChessmanIds.Take(Cards).Select((id, place) => new ChessmanCardData
        {
            Res = ChessmanCardResManager.Instance.GetResByCardId(id, 1)!, State = ChessmanCardState.OnHand, OwnerId = Host.ID, PosX = place,
        })]);
        foreach (ChessmanCardData card in Host.HandCards)
        {
            _dropped[card] = PlaceNow(card);
        }

        Driver.SettleSeconds = 0;
    }
}
