namespace Vexmoor.Workbench;

/// <summary>The monsters of the wild rounds and the players' own figures.</summary>
public sealed class MonstersAndAvatarsScene : SheetScene
{
    protected internal override void Open()
    {
        LayOut(columns: 6, rows: 2, cellHeight: 3.6f);
        PaintRow(0, "#5f7f5a", "#22362c");
        PaintRow(1, "#6a5aa0", "#2a2048");
        foreach ((int i, (string id, string name)) in FigureList.Read("monsters").Concat(FigureList.Read("avatars")).Index())
            Show(i, $"figure/{id}-close", name);
    }
}
