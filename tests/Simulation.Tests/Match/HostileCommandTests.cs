/*
 * Drives seeded matches to their end with four random commands before each Advance, and checks
 * what no command may break. Attack measures the acting player's team just before and after one
 * command, so income paid by Advance is not mistaken for a gain. Between the bursts and the next
 * step, the main loop checks the number of card copies in the match and the places of cards.
 */
using static Vexmoor.Simulation.Tests.RandomCommands;
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

/// <summary>Players send random commands, plausible and absurd, in every phase of whole matches.</summary>
public class HostileCommandTests
{
    /// <summary>
    /// One generator picks both the player and the command, so a seed repeats the same run.
    /// </summary>
    private Random _random;

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(3, true)]
    [InlineData(4, true)]
    public void NoCommandCreatesGoldCardsOrEquipmentOrStopsTheMatch(int seed, bool teams)
    {
        _random = new Random(seed);
        // With teams the two rule sets are chained as one delegate: Rules runs first and Teams can
        // override it.
        using var match = new TestMatch(6, teams ? Rules + (Action<VexmoorModeCfg>)Teams : Rules, seed: (ulong)seed);
        match.Players.ForEach(player => player.SetEquips([A, A, A, B, B, B, C, C, D]));
        int copies = CopiesInMatch(match);
        while (!match.Context.Finished)
        {
            // A match that runs past round 30 fails here instead of going on.
            Assert.InRange(match.Context.CurRound, 1, 30);
            for (int i = 0; i < 4; i++)
            {
                Attack(match, match.Players[_random.Next(match.Players.Count)]);
            }

            // Copies must be exactly equal, not just bounded: a purchase, sale or merge moves them
            // between pool, shop and cards but never changes their sum.
            Assert.Equal(copies, CopiesInMatch(match));
            match.Players.ForEach(AssertSoundPlaces);
            match.Advance();
        }

        // Guards the test itself: if the commands were just refused, no star-up would occur and
        // the checks above would prove little.
        Assert.Contains(match.Players.SelectMany(player => player.Stat.RoundStats), round => round.UpgradeChessList.Count > 0);
    }

    private static int CopiesInMatch(TestMatch match) => match.CopiesInPool
        + match.Players.SelectMany(player => CardsOf(player).Concat(player.ShopCards))
            .SelectMany(card => card.AssembleSrcs).Sum(s => s.Count);

    // Selling never pays more than the copies cost, so gold plus the price of all copies held can only fall.
    private static int Wealth(BattleTeam team) => team.PlayerList.Sum(player =>
        player.Gold + CardsOf(player).SelectMany(card => card.AssembleSrcs).Sum(source => source.Count * Math.Max(source.Res.BuyPrice, 1)));

    /// <summary>
    /// Counts items in base parts, so composing is neutral: A and B count 2, as does X, and with C
    /// they count 3, as does Y. Ground, depot and worn items of the whole team are included, so a
    /// gift to a teammate is neutral too.
    /// </summary>
    private static int Parts(BattleTeam team) => team.PlayerList.Sum(player => player.BattleArea.GroundEquipments
        .Select(item => item.EquipmentId).Concat(Ids([.. player.EquipmentList, .. CardsOf(player).SelectMany(card => card.EquipmentList)]))
        .Sum(id => id switch { X => 2, Y => 3, _ => 1 }));

    private static void AssertSoundPlaces(BattlePlayer player)
    {
        int[] slots = [.. player.HandCards.Select(card => card.PosX)];
        ChessmanCardData[] board = [.. player.BattleCardsData.Chessmans.Select(piece => piece.Data)];
        // Filtering, removing duplicates and sorting must change nothing, so slots are in range,
        // unique and ascending at once.
        Assert.True(slots.SequenceEqual(slots.Where(slot => slot is >= 0 and < 8).Distinct().Order()));
        // Two pieces on one cell, or one outside the eight by four board, make the right-hand
        // count smaller than the number of pieces.
        Assert.Equal(board.Length,
            board.Where(card => card is { PosX: >= 0 and < 8, PosY: >= 0 and < 4 }).DistinctBy(c => (c.PosX, c.PosY)).Count());
        Assert.True(player.Gold >= 0 && CardsOf(player).All(card => card.EquipmentList.Count <= 2));
    }

    private void Attack(TestMatch match, BattlePlayer player)
    {
        (int wealth, int parts) = (Wealth(player.Team), Parts(player.Team));
        FrameCommand command = new RandomCommands(_random).Next(player);
        // Both ids are set to the acting player, whatever the generator put there.
        command.PlayerID = command.PlayerControlID = player.ID;
        command.Exec(match.Context);

        Assert.InRange(Wealth(player.Team), 0, wealth);
        Assert.InRange(Parts(player.Team), 0, parts);
    }
}
