namespace Vexmoor.Workbench;

/// <summary>All pieces: a row for each price, and one for those that the shop deals from no stock.</summary>
public sealed class PiecesScene : SheetScene
{
    private static readonly (string Top, string Bottom)[] Bands =
    [
        ("#778a94", "#29343e"), ("#5aa0ac", "#173d49"), ("#6f7fd2", "#202a70"), ("#a562ae", "#43184f"), ("#c6834e", "#52280f"),
        ("#8a8a70", "#34342a"),
    ];

    protected internal override (int Width, int Height) ShotSize => (1568, 1512);

    protected internal override void Open()
    {
        LayOut(columns: 8, rows: Bands.Length, cellHeight: 1.9f);
        foreach ((int row, (string top, string bottom)) in Bands.Index())
        {
            PaintRow(row, top, bottom);
        }

        foreach ((int i, (string id, string name)) in FigureList.Read("pieces").Index())
        {
            Show(i, $"figure/{id}-1-close", name);
        }
    }
}
