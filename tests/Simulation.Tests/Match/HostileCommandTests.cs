using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

/// <summary>Players send random commands, plausible and absurd, in every phase of whole matches.</summary>
public class HostileCommandTests
{
    private static readonly int[] Absurd = [-1, 8, 100, int.MinValue, int.MaxValue];
    private static readonly uint[] ItemIds = [0, 0, A, B, C, D, X, Y, 777];

    private Random _random;

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(3, true)]
    [InlineData(4, true)]
    public void NoCommandCreatesGoldCardsOrEquipmentOrStopsTheMatch(int seed, bool teams)
    {
        _random = new Random(seed);
        using var match = new TestMatch(6, teams ? Rules + (Action<VexmoorModeCfg>)Teams : Rules, seed: (ulong)seed);
        match.Players.ForEach(player => player.SetEquips([A, A, A, B, B, B, C, C, D]));
        int copies = CopiesInMatch(match);
        while (!match.Context.Finished)
        {
            Assert.InRange(match.Context.CurRound, 1, 30);
            for (int i = 0; i < 4; i++)
            {
                Attack(match, match.Players[_random.Next(match.Players.Count)]);
            }

            Assert.Equal(copies, CopiesInMatch(match));
            match.Players.ForEach(AssertSoundPlaces);
            match.Advance();
        }

        Assert.Contains(match.Players.SelectMany(player => player.Stat.RoundStats), round => round.UpgradeChessList.Count > 0);
    }

    private static void Rules(VexmoorModeCfg mode)
    {
        FullGame(mode);
        mode.HeroChessmanIds = [101, 102, 106, 107, Wildcard];
        mode.SpecialChessmanInfos = [];
        mode.PlayerCntToCardSetCnts = [new() { CardSetCnt = 8 }];
        mode.RoundAddGold = [30];
        mode.LoseHpRound = 10;
        mode.MaxBattleTimeSec = 8;
    }

    private static IEnumerable<ChessmanCardData> CardsOf(BattlePlayer player) =>
        [.. player.HandCards, .. player.MailboxCards, .. player.OwnPieces.Select(piece => piece.Data)];

    private static int CopiesInMatch(TestMatch match) => match.CopiesInPool
        + match.Players.SelectMany(player => CardsOf(player).Concat(player.ShopCards)).SelectMany(card => card.AssembleSrcs).Sum(s => s.Count);

    // Selling never pays more than the copies cost, so gold plus the price of all copies held can only fall.
    private static int Wealth(BattleTeam team) => team.PlayerList.Sum(player =>
        player.Gold + CardsOf(player).SelectMany(card => card.AssembleSrcs).Sum(source => source.Count * Math.Max(source.Res.BuyPrice, 1)));

    private static int Parts(BattleTeam team) => team.PlayerList.Sum(player => player.BattleArea.GroundEquipments
        .Select(item => item.EquipmentId).Concat(Ids([.. player.EquipmentList, .. CardsOf(player).SelectMany(card => card.EquipmentList)]))
        .Sum(id => id switch { X => 2, Y => 3, _ => 1 }));

    private static void AssertSoundPlaces(BattlePlayer player)
    {
        int[] slots = [.. player.HandCards.Select(card => card.PosX)];
        ChessmanCardData[] board = [.. player.BattleCardsData.Chessmans.Select(piece => piece.Data)];
        Assert.True(slots.SequenceEqual(slots.Where(slot => slot is >= 0 and < 8).Distinct().Order()));
        Assert.Equal(board.Length, board.Where(card => card is { PosX: >= 0 and < 8, PosY: >= 0 and < 4 }).DistinctBy(c => (c.PosX, c.PosY)).Count());
        Assert.True(player.Gold >= 0 && CardsOf(player).All(card => card.EquipmentList.Count <= 2));
    }

    private void Attack(TestMatch match, BattlePlayer player)
    {
        (int wealth, int parts) = (Wealth(player.Team), Parts(player.Team));
        FrameCommand command = RandomCommand(player);
        command.PlayerID = command.PlayerControlID = player.ID;
        command.Exec(match.Context);

        Assert.InRange(Wealth(player.Team), 0, wealth);
        Assert.InRange(Parts(player.Team), 0, parts);
    }

    private FrameCommand RandomCommand(BattlePlayer player) => _random.Next(400) switch
    {
        0 => new CommandAddPlayerExp(),
        < 4 => new CommandRefreshShop(),
        4 when _random.Next(60) == 0 => new CommandGiveUp { IsAgree = _random.Next(4) > 0 },
        < 20 => new CommandPickEquipment { DropEquipmentId = (uint)_random.Next(80) },
        < 80 => new CommandEquipmentOperation
        {
            OptType = (CommandEquipmentOperation.OperationType)_random.Next(-1, 7),
            PosX = Number(4),
            PosY = Number(2),
            SrcEquipId = Any(ItemIds),
            DestEquipId = Any(ItemIds),
        },
        _ => new CommandMoveChessman
        {
            MoveType = (CommandMoveChessman.EMoveType)_random.Next(-1, 20),
            SrcCardEntId = Any<uint>([0, .. player.ShopCards.Concat(CardsOf(player)).Select(card => card.Res.EntityResId)]),
            CurX = Number(5),
            CurY = Number(2),
            TargetX = Number(5),
            TargetY = Number(2),
        },
    };

    private int Number(int below) => _random.Next(12) == 0 ? Any(Absurd) : _random.Next(below);

    private T Any<T>(T[] values) => values[_random.Next(values.Length)];
}
