/*
 * Checks who owns the cells of a board while pieces move, die and leave, and how a free cell is
 * searched for. The inherited board has Hero on (1, 1) and Foe on (5, 1). The movement tests drive
 * the hero's ComGridOccupy and step the board, while the search tests fill the cells directly and
 * look only at the cell that comes back. Cells are written as two digits, x and then y.
 */
namespace Vexmoor.Simulation.Tests;

public class GridTests : EffectTest
{
    private BattleGridMgr Grid => Board.Area.GridMgr;

    private ComGridOccupy Legs => Hero.GetComponent<ComGridOccupy>();

    /// <summary>
    /// In a jump the height is 5 times the elapsed milliseconds times those left: after 75 of 300
    /// ms it is 5 * 75 * 225 = 84,375. A move of 384 ms needs six frames, the last of which lands
    /// at 0. The short diagonal move stays on the ground.
    /// </summary>
    [Theory]
    [InlineData(2, 3, 300, new long[] { 84_375, 112_500, 84_375, 0 })]
    [InlineData(2, 2, 300, new long[] { 0, 0, 0, 0 })]
    [InlineData(4, 1, 384, new long[] { 115_875, 175_500, 178_875, 126_000, 16_875, 0 })]
    public void AMoveHoldsBothCellsAndALongOneIsAJump(int x, int y, int durationMs, long[] heights)
    {
        (ComGrid from, ComGrid to) = (Grid.GetGrid(1, 1), Grid.GetGrid(x, y));
        Assert.True(Legs.MoveTo(to));
        // On the way the piece holds the cell it left and the one it goes to, a hit of 10 does it
        // no harm, and a second move is refused even to an empty cell.
        Assert.Equal((durationMs, Hero, Hero, 0), (Legs.MoveDurationMs, from.OccupyEntity, to.OccupyEntity, Board.Hit(Foe, Hero, 10)));
        Assert.False(Legs.MoveTo(Grid.GetGrid(0, 0)));

        Assert.Equal(heights, Trace(heights.Length, () => Hero.Trans.HeightPos));
        Assert.Equal((null, Hero, to.Entity.Trans.Pos, 0u), (from.OccupyEntity, to.OccupyEntity, Hero.Trans.Pos, Hero.Abnormity.Mask));
    }

    [Fact]
    public void NobodyMovesOntoATakenCellAndDeathInMidMoveFreesBoth()
    {
        Assert.False(Legs.MoveTo(Grid.GetGrid(5, 1)));
        Legs.MoveTo(Grid.GetGrid(1, 4));
        Board.Step();
        Hero.Unit.GoDie(DeathReason.Logic, null);

        Assert.Equal([Foe], Grid.Grids.Select(cell => cell.OccupyEntity).OfType<Entity>());
    }

    [Fact]
    public void ALeavingPieceClearsOnlyACellThatStillNamesIt()
    {
        // The newcomer takes over the hero's cell, so the hero's departure must not empty it.
        Entity heir = Board.Unit(1, 1);
        Hero.DestroySelf();
        Board.Step();

        Assert.Same(heir, Grid.GetGrid(1, 1).OccupyEntity);
    }

    /// <summary>
    /// The wanted cell comes first, then the rings around it, where a diagonal step counts as one:
    /// from (3, 3), 55 is in ring 2 and 36 in ring 3. Ring 7 is not searched, so 70 and 07 are not
    /// found from the corner. On the own half, rows from 4 on do not count even if they are nearer.
    /// </summary>
    [Theory]
    [InlineData(3, 3, false, "33 43", "33")]
    [InlineData(3, 3, false, "23 32 34 43", "43")]
    [InlineData(3, 3, false, "23 32 34", "32")]
    [InlineData(3, 3, false, "55 36", "55")]
    [InlineData(0, 0, false, "66 70", "66")]
    [InlineData(0, 0, false, "70 07", null)]
    [InlineData(3, 4, true, "34 35 31", "31")]
    [InlineData(int.MinValue, int.MaxValue, false, "33", null)]
    public void TheNearestFreeCellIsFoundRingByRingShortOfTheFarEdge(int x, int y, bool ownHalf, string free, string? expected)
    {
        FillAllBut(free);

        Assert.Equal(expected, Name(ownHalf ? Grid.FindNearestEmptyGridOnSelfCamp(x, y) : Grid.FindNearestEmptyGrid(x, y)));
    }

    /// <summary>
    /// Row 2 is searched to its last column before another row is tried, then come rows 1, 3 and 0.
    /// Row 4 is outside the own half, so a place there counts as none.
    /// </summary>
    [Theory]
    [InlineData("72 01", "72")]
    [InlineData("71 03", "71")]
    [InlineData("73 00", "73")]
    [InlineData("04 70", "70")]
    [InlineData("04", null)]
    public void APlaceIsSoughtInTheWantedRowThenAroundItInTheOwnHalf(string free, string? expected)
    {
        FillAllBut(free);

        Assert.Equal(expected, Board.Area.GetProperPosInArea(Board.Area, 2, out int x, out int y) ? $"{x}{y}" : null);
    }

    private static string Name(ComGrid cell) => cell == null ? null : $"{cell.X}{cell.Y}";

    /// <summary>
    /// The blanks between the names in the list keep Contains from matching digits of two
    /// neighbouring cells.
    /// </summary>
    private void FillAllBut(string free) => Grid.Grids.ForEach(cell => cell.OccupyEntity = free.Contains(Name(cell)) ? null : Foe);
}
