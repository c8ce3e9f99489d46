namespace Vexmoor.Core.Tests;

public class BoardPathTests
{
    private readonly BattleGridPathFinder _finder = new();

    [Theory]
    [InlineData(2, 2, 5, 5, 1_000_000, 4, 4)]
    [InlineData(0, 0, 7, 0, 1_000_000, 6, 0)]
    [InlineData(0, 0, 7, 7, 1_414_000, 6, 6)]
    public void WalksToTheEndOfTheFirstStraightLeg(int x, int y, int targetX, int targetY, long radius, int cornerX, int cornerY)
    {
        Assert.True(Find([new(x, y), new(targetX, targetY)], targets: 1, radius, out IntVec2 corner));
        Assert.Equal(new IntVec2(cornerX, cornerY), corner);
    }

    [Theory]
    [InlineData(1_413_999, false, 3)]
    [InlineData(1_414_000, true, 1)]
    public void ASurroundedTargetIsReachedOnlyOverItsCorner(long radius, bool found, int cell)
    {
        Assert.Equal(found, Find([new(3, 3), new(0, 0), new(0, 1), new(1, 0)], targets: 1, radius, out IntVec2 corner));
        Assert.Equal(new IntVec2(cell, cell), corner);
    }

    // The digest comes from a separate, unoptimised model of the search. Any change of a cost or tie-break shows in it.
    [Fact]
    public void RandomBoardsGiveTheCornersThatAllClientsCompute()
    {
        var random = new FastRandom();
        random.InitSeed(7);
        long digest = 0;
        for (int round = 0; round < 5_000; round++)
        {
            IntVec2[] pieces = [.. Enumerable.Range(0, 3 + round % 38).Select(_ => new IntVec2(random.NextInt(8), random.NextInt(8)))];
            Find(pieces, 1 + round % 2, random.NextLong(1_000_000, 3_000_000), out IntVec2 corner);
            digest = digest * 31 + corner.x * 8 + corner.y;
        }

        Assert.Equal(1553029086206516140, digest);
    }

    /// <summary>The first piece moves, and the next ones are its targets.</summary>
    private bool Find(IntVec2[] pieces, int targets, long radius, out IntVec2 corner)
    {
        _finder.Initialize(8, 8);
        Array.ForEach(pieces, piece => _finder.SetNodeState(piece.x, piece.y, canPath: false));
        _finder.InitPathFind(pieces[0]);
        Array.ForEach(pieces[1..(1 + targets)], target => _finder.AddValidEndPos(target, radius));

        // A second search must not see the nodes of the first.
        _finder.ProcessPathFind();
        return _finder.ProcessFindNextCornor(out corner);
    }
}
