/*
 * Runs two grid searches on maps drawn as text and compares the cells they return, joined into one
 * string. Read turns a map into free cells, a start and an end. GridPathFinder receives the free
 * cells with the call, while JpsPathFinder must be told the state of each cell before it searches.
 */
namespace Vexmoor.Core.Tests;

public class GridPathTests
{
    // Rows from y = 0 on: S start, E end, X a blocked end, # blocked.
    [Theory]
    [InlineData("S../##./##E", false, 99, "<1,0><2,0><2,1><2,2>")]
    [InlineData("S../##./##E", true, 99, "<2,0><2,2>")]
    [InlineData("S../##./##E", false, 1, "")]
    [InlineData("S../##./##E", false, 2, "<1,0>")]
    [InlineData("S.#E", false, 99, "<1,0>")]
    [InlineData(".S#E", false, 99, "")]
    [InlineData("S../.E./...", false, 99, "<1,1>")]
    [InlineData("S#./.E./...", false, 99, "<0,1><1,1>")]
    [InlineData("#../#S./#.E", false, 99, "<1,2><2,2>")]
    public void StepsGoAroundCornersOrAsNearAsTheyCan(string map, bool merge, int maxIter, string expected)
    {
        (bool[,]? free, IntVec2 start, IntVec2 end) = Read(map);
        var finder = new GridPathFinder();
        finder.Initialize(free.GetLength(0), free.GetLength(1));
        string cells = "";
        finder.FindPath(free, new((short)start.x, (short)start.y), new((short)end.x, (short)end.y), merge, maxIter)
            .ForEach(entry => cells += entry.Pos);
        // On the open map the step to (1,1) is diagonal, but with (1,0) blocked the way goes over
        // (0,1). When the end is out of reach, the list stops at the nearest cell found and is
        // empty if that is the start.
        Assert.Equal(expected, cells);
    }

    /// <summary>
    /// A blocked end counts as reached from the cell before it, so S...X ends at (3,0). A free end
    /// behind a wall gives no path with ensureArrival and the nearest cell without it.
    /// </summary>
    [Theory]
    [InlineData("S...E", true, "<4,0>")]
    [InlineData("S..../...../....E", true, "<2,2><4,2>")]
    [InlineData("S...X", true, "<3,0>")]
    [InlineData("SX", true, "")]
    [InlineData("S..#E", true, "")]
    [InlineData("S..#E", false, "<2,0>")]
    [InlineData("S#/#E", true, "")]
    public void JumpsEndOnOrBeforeTheEndCell(string map, bool ensureArrival, string expected)
    {
        (bool[,]? free, IntVec2 start, IntVec2 end) = Read(map);
        var finder = new JpsPathFinder();
        finder.Initialize(free.GetLength(0), free.GetLength(1));
        // The index runs row by row: on a map 5 wide, 7 is x 2, y 1.
        for (int i = 0; i < free.Length; i++)
        {
            (int y, int x) = Math.DivRem(i, free.GetLength(0));
            finder.SetNodeState(x, y, free[x, y]);
        }

        Assert.Equal(expected != "", finder.FindNextCornor(start, end, out _, out IntVec2 last, ensureArrival));
        string cells = "";
        finder.FindPath(start, end, ensureArrival).ForEach(entry => cells += entry.Pos);
        Assert.Equal(expected, cells);
        // Without a path, last must be the start, which is why the start is put in front of the
        // cells.
        Assert.EndsWith(last.ToString(), start + cells, StringComparison.Ordinal);
    }

    private static (bool[,] Free, IntVec2 Start, IntVec2 End) Read(string map)
    {
        string[] rows = map.Split('/');
        bool[,] free = new bool[rows[0].Length, rows.Length];
        var start = default(IntVec2);
        var end = default(IntVec2);
        for (int y = 0; y < rows.Length; y++)
        {
            for (int x = 0; x < rows[y].Length; x++)
            {
                free[x, y] = rows[y][x] is not ('#' or 'X');
                start = rows[y][x] == 'S' ? new(x, y) : start;
                end = rows[y][x] is 'E' or 'X' ? new(x, y) : end;
            }
        }

        return (free, start, end);
    }
}
