namespace Vexmoor.Workbench;

/// <summary>The monsters of the wild rounds and the players' own figures.</summary>
public sealed class MonstersAndAvatarsScene : SheetScene
{
    protected internal override void Open()
    {
        LayOut(columns: 6, rows: 2, cellHeight: 3.6f);
        PaintRow(1, "#5f7f5a", "#22362c");
        PaintRow(0, "#6a5aa0", "#2a2048");
        foreach ((int i, (string id, string name)) in FigureList.Read("avatars").Concat(FigureList.Read("monsters")).Index())
        {
            Show(i, $"figure/{id}-close", name);
        }
    }
}
