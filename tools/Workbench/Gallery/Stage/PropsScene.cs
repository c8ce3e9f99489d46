/*
 * Shows each model whose name starts with prop/ in twelve columns and as many rows as that takes,
 * scaled to fit and stood on its lowest point. MoreStates is empty, so no clips are offered.
 */
namespace Vexmoor.Workbench;

/// <summary>Every prop, brought to one size.</summary>
public sealed class PropsScene : SheetScene
{
    protected internal override IEnumerable<string> MoreStates => [];

    protected internal override void Open()
    {
        const int Columns = 12;
        string[] props = [.. Assets.Names(typeof(Model)).Where(name => name.StartsWith("prop/"))];
        int rows = (props.Length + Columns - 1) / Columns;
        LayOut(Columns, rows, cellHeight: 1.6f);
        for (int row = 0; row < rows; row++)
        {
            PaintRow(row, "#7a54a4", "#563a7c");
        }

        foreach ((int i, string prop) in props.Index())
        {
            Bounds bounds = Assets.Load<Model>(prop)!.Bounds;
            // Part of the depth counts as height, since Show tilts the stand: 1 by 1 by 1 gives
            // 1.1 / 1.3, about 0.85.
            float size = 1.1f / Math.Max(bounds.Size.Y + 0.3f * bounds.Size.Z, 0.9f * Math.Max(bounds.Size.X, bounds.Size.Z));
            Show(i, prop, prop["prop/".Length..], size).Transform.LocalPosition = Vector3.UnitY * -bounds.Min.Y * size;
        }
    }
}
