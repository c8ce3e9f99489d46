/*
 * Lays out a sheet with one row for each star count and one column for each chosen piece, loading
 * the close-up figure that matches both.
 */
namespace Vexmoor.Workbench;

/// <summary>Every fifth piece with one, two and three stars.</summary>
public sealed class StarsScene : SheetScene
{
    /// <summary>
    /// Takes the last piece of each group of five; a shorter last group still gives one, so 12
    /// pieces yield the 5th, 10th and 12th.
    /// </summary>
    protected internal override void Open()
    {
        (string Id, string Name)[] figures = [.. FigureList.Read("pieces").Chunk(5).Select(five => five[^1])];
        LayOut(figures.Length, rows: 3, cellHeight: 2.3f);
        for (int stars = 1; stars <= 3; stars++)
        {
            PaintRow(stars - 1, "#6a5aa0", "#2a2048");
            foreach ((int i, (string id, string name)) in figures.Index())
            {
                // Cells count row by row: with 10 figures, the fourth one at two stars goes to 10
                // * 1 + 3 = 13.
                Show(figures.Length * (stars - 1) + i, $"figure/{id}-{stars}-close", name);
            }
        }
    }
}
