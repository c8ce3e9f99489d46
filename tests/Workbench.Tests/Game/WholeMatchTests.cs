/*
 * Plays whole matches without a screen, through MatchRun.Play or a HeadlessMatch stepped by hand,
 * and checks what they leave behind: digests, places, round counts, card copies, ratings and
 * drops. The test framework builds a new instance for each test case, so the constructor loads the
 * records before a test reads BattleConfig.Instance. Where the outcome doesn't hold enough, a
 * callback handed to MatchRun.Play looks into the match's context.
 */
namespace Vexmoor.Workbench.Tests;

/// <summary>Whole matches on the game's own records.</summary>
public sealed class WholeMatchTests
{
    private const uint MainMode = 0, FullWagon = 4;

    public WholeMatchTests() => BuiltRecords.Load();

    [Theory]
    [InlineData(8, false)]
    [InlineData(4, false)]
    [InlineData(8, true)]
    public void EveryModeEndsTheSameWayTwiceWithoutALoggedError(int players, bool idle)
    {
        for (int mode = 0; mode < BattleConfig.Instance.VexmoorModeCustom.Length; mode++)
        {
            // The seed moves with the mode (20, 21, 22 and so on), while both runs of one mode
            // share the same settings, so that differing digests can only mean a match that
            // doesn't repeat.
            var settings = new MatchSettings(players, Seed: 20 + mode, idle, mode);
            MatchOutcome outcome = MatchRun.Play(settings);

            Assert.Null(outcome.Fault);
            Assert.Equal(players, outcome.Places.Distinct().Count());
            Assert.Equal(outcome.Digest, MatchRun.Play(settings).Digest);
        }
    }

    [Fact]
    public void AMatchLastsTwentyToThirtyFiveRoundsAndEveryCopyIsAccountedFor()
    {
        for (int seed = 1; seed <= 5; seed++)
        {
            MatchOutcome outcome = MatchRun.Play(new MatchSettings(8, seed, Idle: false, Mode: 0), context =>
            {
                // A merged card counts as the copies it was made from, through AssembleSrcs.
                // Players who are out are skipped, so the sum only works if their copies are back
                // in the pool. Cards that the mode doesn't stock would upset it too and are
                // filtered out.
                int held = context.PlayerMgr.PlayerList.Where(player => !player.IsFinish)
                    .SelectMany(player => player.HandCards.Concat(player.ShopCards).Concat(player.OwnPieces.Select(piece => piece.Data)))
                    .SelectMany(card => card.AssembleSrcs)
                    .Where(source => context.ModeCfgBase.HeroChessmanIds.Contains(source.Res.CardResId))
                    .Sum(source => source.Count);
                // The position of a tier is also its quality: the number of different cards in it,
                // times the copies that a match of 8 has of each.
                long stock = context.CardPool.QualityCardPool
                    .Select((tier, quality) =>
                        tier.CardList.Count * context.ModeCfgBase.PlayerCntToCardSetCnts[8].CardCntByQuality[quality])
                    .Sum();
                Assert.Equal(stock, held + context.CardPool.QualityCardPool.Sum(tier => tier.LeftCnt));
            });

            Assert.Null(outcome.Fault);
            Assert.InRange(outcome.Rounds, 20, 35);
        }
    }

    [Fact]
    public void StrongerBotsTakeBetterPlaces()
    {
        uint[] ratings = [0, 1000, 2000];
        double[] places = new double[ratings.Length];
        for (ulong seed = 1; seed <= 24; seed++)
        {
            BattleCreateInfo info = BotMatch.Create(6, seed);
            // The remainder of the ID picks the rating, so six consecutive IDs give each rating
            // two players.
            info.PlayerList.ForEach(player => player.Mmr = ratings[player.ID % ratings.Length]);
            using var match = new HeadlessMatch(info);
            while (!match.Context.Finished)
            {
                match.Advance(500);
            }

            // First place is the lowest number, so the weakest bots must collect the largest sum.
            match.Context.PlayerMgr.PlayerList.ForEach(player => places[player.ID % ratings.Length] += FinalBoard.Of(player).Place);
        }

        Assert.True(places[0] > places[1] && places[1] > places[2],
            $"Places of easy, fair and hard bots add up to {string.Join(", ", places)}.");
    }

    [Theory]
    [InlineData(MainMode, 3)]
    [InlineData(FullWagon, 6)]
    public void TheFirstThreeBeastRoundsDropTheirParts(uint id, int parts)
    {
        int mode = Array.FindIndex(BattleConfig.Instance.VexmoorModeCustom, entry => entry.Id == id);

        MatchRun.Play(new MatchSettings(8, 1, Idle: false, mode), context => Assert.Equal(
            parts, context.PlayerMgr.PlayerList.Max(player => player.Stat.RoundStats.Take(3).Sum(round => round.DropEquip.Count))));
    }
}
