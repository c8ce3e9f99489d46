/*
 * Checks which unit or cell a skill's finder picks and how many random draws that costs. Seeker
 * gives a caster on 3.3 a skill with the finder and its range, and the tests call FindResult on
 * it. Most rules are rows of the table Searches, whose keys serve as case names; two more tests
 * cover the random choice and the opposing camp. Draws count even when nothing is found, because
 * they move on the random sequence that later choices use.
 */
namespace Vexmoor.Simulation.Tests;

/// <summary>The caster stands on 3.3. Its foes, in the order of the list: 5.1, 3.5 and 1.3, which is hurt.</summary>
public sealed class FinderTests : EffectTest
{
    /// <summary>
    /// Shared by all test instances, so a test must not change these records.
    /// </summary>
    private static readonly TargetFilterRes[] Free = Filters(new TfGridEmptyMeta());

    private readonly Entity[] _foes;

    public FinderTests()
    {
        // Seen from 3.3 the foes are about 2.83, 2 and 2 cells away; the tie between the last two
        // is what the row about equally near ones relies on.
        _foes = [Foe, Board.Unit(3, 5, TestBoard.EnemyCamp), Board.Unit(1, 3, TestBoard.EnemyCamp)];
        Board.Hit(null, _foes[2], 400);
    }

    /// <summary>
    /// Passes just the names: xUnit can serialise strings and so list the rows as separate cases.
    /// </summary>
    public static TheoryData<string> Cases => [.. Searches.Keys];

    /// <summary>
    /// Built anew at each access, so a case gets fresh records apart from Free. Cell is the column
    /// and row of the result, or null for none. The threshold is strict: the hurt foe with a share
    /// of 0.6 is found below 0.61 but not below 0.6. ByShare(0, 0) hits no share and falls back on
    /// its first finder, the caster itself. Among equally near cells the one in the lowest row
    /// wins, 3.2 before 2.3, 4.3 and 3.4.
    /// </summary>
    private static Dictionary<string, (object Finder, double Range, string Cell, int Draws)> Searches => new()
    {
        ["the earlier of equally near ones, at the edge of the range"] = (new StfNearestUnitMeta { Filter = Foes() }, 2, "3.5", 0),
        ["nobody in range"] = (new StfNearestUnitMeta { Filter = Foes() }, 1.9, null, 0),
        ["the first in range"] = (new StfOneUnitMeta { Filter = Foes() }, 2, "3.5", 1),
        ["no first one, yet a draw"] = (new StfOneUnitMeta { Filter = Foes() }, 1, null, 1),
        ["no random one, yet a draw"] = (new StfRandomUnitMeta { Filter = Foes() }, 1, null, 1),
        ["its own board without a player"] =
            (new StfOtherAreaUnitMeta { Filter = Filters(new TfHpRatioMeta { Val = Fix(1) }) }, 1, "1.3", 1),
        ["itself only when it passes"] = (new StfSelfMeta { Filter = Foes() }, 0, null, 0),
        ["the weakest, out of range too"] = (new StfUnitSortByHpMeta(), 1, "1.3", 0),
        ["the first foe without a sorter"] = (new StfSortUnitdMeta(), 0, "5.1", 0),
        ["below a threshold"] = (Below(0.61), 0, "1.3", 0),
        ["not on the threshold"] = (Below(0.6), 0, null, 0),
        ["by the finder that has the share"] = (ByShare(0, 1), 0, "1.3", 1),
        ["by the first finder when no share is hit"] = (ByShare(0, 0), 0, "3.3", 1),
        ["the first of the nearest free cells"] = (new StfNearestGridMeta { Filter = Free }, 0, "3.2", 0),
        ["the first of the farthest cells in range"] = (new StfFarestGridMeta(), 2, "3.1", 0),
        ["the best cell"] = (new StfSortGridMeta { Sorter = Typed<TargetSorterRes>(typeof(TsGridDistance)) }, 0, "7.7", 0),
        ["no cell with the key 0"] = (new StfSortGridMeta(), 0, null, 0),
        ["behind the farthest foe in range"] = (new StfFarestEnemyBackGridMeta(), 2, "3.6", 0),
        ["forward while a foe stays in reach"] = (Straight(OrthogonalDir.Forward), 0, "3.7", 0),
        ["to the left"] = (Straight(OrthogonalDir.Left), 0, "0.3", 0),
        ["the neighbour ahead"] = (new StfNearestGridIncludeDirMeta { Lenth = 2, Order = SelectionOrder.Front2Back }, 0, "4.3", 0),
        ["the neighbour behind"] = (new StfNearestGridIncludeDirMeta { Lenth = 2, Order = SelectionOrder.Back2Front }, 0, "2.3", 0),
        ["no draw among no cells"] = (new StfNearestGridIncludeDirMeta(), 0, null, 0),
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void AFinderChooses(string what)
    {
        (object finder, double range, string cell, int draws) = Searches[what];
        Skill skill = Seeker(finder, range);
        Entity found = null;

        Assert.Equal(draws, Board.CountDraws(() => found = skill.Res.Finder.FindResult(skill)));
        Assert.Equal(cell, found == null ? null : $"{found.Trans.GridPos.x}.{found.Trans.GridPos.y}");
    }

    [Fact]
    public void TheRandomFinderStopsAtTheFirstDivisorOfItsDraw()
    {
        Skill skill = Seeker(new StfRandomUnitMeta { Filter = Foes() }, 0);
        // The twin starts from the board's current seed and predicts its draws as long as a search
        // costs exactly one. It is seeded after Seeker, so anything drawn while building the
        // caster cannot put it out of step.
        var twin = new FastRandom();
        twin.InitSeed(Board.Area.Random.CurrentSeed);
        for (int i = 0; i < 30; i++)
        {
            long draw = twin.NextRandom();
            // A draw of 8 gives the first foe, 9 the second because it divides by 3, and 7 the
            // third, which takes what is left. The range of 0 sets no limit here, since the foes
            // stand 2 cells away or more.
            Assert.Same(_foes[draw % 2 == 0 ? 0 : draw % 3 == 0 ? 1 : 2], skill.Res.Finder.FindResult(skill));
        }
    }

    [Fact]
    public void TheOpposingSideLooksForwardTheOtherWay()
    {
        Skill skill = Seeker(Straight(OrthogonalDir.Forward), 0, TestBoard.EnemyCamp);
        // Forward is -y for the enemy camp, so the search ends on 3.1, where the same finder takes
        // the own camp's caster to 3.7.
        Assert.Same(Board.Cell(3, 1), skill.Res.Finder.FindResult(skill));
    }

    /// <summary>
    /// Picks the foe with the lowest health share, but finds nobody unless that share is below the
    /// threshold.
    /// </summary>
    private static StfSortUnitdMeta Below(double share) => new()
    {
        Sorter = Typed<TargetSorterRes>(typeof(TsCurHpRatio)),
        SortType = TargetSortType.Min,
        ThreshType = SkillTargetSortThreshType.Fixed,
        Thresh = Fix(share),
    };

    private static StfSortUnitByProbMeta ByShare(double self, double weakest) => new()
    {
        SortUnitByProbs =
        [
            new() { Prob = Fix(self), Finder = Typed<SkillTargetFinderRes>(new StfSelfMeta()) },
            new() { Prob = Fix(weakest), Finder = Typed<SkillTargetFinderRes>(new StfUnitSortByHpMeta()) },
        ],
    };

    private static StfFarestOrthogonalGridMeta Straight(OrthogonalDir dir) => new() { Dir = dir, Filter = Foes() };

    /// <summary>
    /// The range goes into the skill's Distance and not into the finder, which is why FindResult is
    /// given the skill.
    /// </summary>
    private Skill Seeker(object finder, double range, uint camp = TestBoard.OwnCamp) => Caster(
        SkillId(new SkillFunctionMeta { Distance = Fix(range) }, res => res.Finder = Typed<SkillTargetFinderRes>(finder)), 3, 3, camp);
}
