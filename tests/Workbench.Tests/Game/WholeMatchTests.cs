namespace Vexmoor.Workbench.Tests;

/// <summary>Whole matches on the game's own records.</summary>
public sealed class WholeMatchTests
{
    public WholeMatchTests() => BuiltRecords.Load();

    [Theory]
    [InlineData(8, false)]
    [InlineData(4, false)]
    [InlineData(8, true)]
    public void EveryModeEndsTheSameWayTwiceWithoutALoggedError(int players, bool idle)
    {
        for (int mode = 0; mode < BattleConfig.Instance.VexmoorModeCustom.Length; mode++)
        {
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
                int held = context.PlayerMgr.PlayerList.Where(player => !player.IsFinish)
                    .SelectMany(player => player.HandCards.Concat(player.ShopCards).Concat(player.OwnPieces.Select(piece => piece.Data)))
                    .Sum(card => card.AssembleSrcs.Sum(source => source.Count));
                long stock = context.CardPool.QualityCardPool
                    .Select((tier, quality) => tier.CardList.Count * context.ModeCfgBase.PlayerCntToCardSetCnts[8].CardCntByQuality[quality])
                    .Sum();
                Assert.Equal(stock, held + context.CardPool.QualityCardPool.Sum(tier => tier.LeftCnt));
            });

            Assert.Null(outcome.Fault);
            Assert.InRange(outcome.Rounds, 20, 35);
        }
    }

    [Theory]
    [InlineData("Match", 3)]
    [InlineData("Full Wagon", 6)]
    public void TheFirstThreeBeastRoundsDropTheirParts(string title, int parts)
    {
        int mode = Array.FindIndex(BattleConfig.Instance.VexmoorModeCustom, entry => entry.BattleTitle == title);

        MatchRun.Play(new MatchSettings(8, 1, Idle: false, mode), context => Assert.Equal(
            parts, context.PlayerMgr.PlayerList.Max(player => player.Stat.RoundStats.Take(3).Sum(round => round.DropEquip.Count))));
    }
}
