namespace Vexmoor.Engine;

/// <summary>Children in cells of one size, row by row; with a fixed number of rows, column by column.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 Cell = new(100);
    public Vector2 Spacing;

    /// <summary>0: as many as fit.</summary>
    public int Columns;

    /// <summary>Above 0 the grid grows sideways.</summary>
    public int Rows;

    protected override int Settings => HashCode.Combine(Cell, Spacing, Columns, Rows);

    /// <summary>Cells in a row, or in a column when the rows are fixed.</summary>
    private int LineLength =>
        Rows > 0 ? Rows : Columns > 0 ? Columns : Math.Max(1, (int)((InnerSize.X + Spacing.X + 0.01f) / MathF.Max(1, Cell.X + Spacing.X)));

    private int LineAxis => Rows > 0 ? 1 : 0;

    protected internal override bool Sizes(int axis) => true;

    protected override float ContentSize(List<RectTransform> children, int axis)
    {
        int cells = axis == LineAxis ? Math.Min(LineLength, children.Count) : (children.Count + LineLength - 1) / LineLength;
        return MathF.Max(0, cells * (Cell[axis] + Spacing[axis]) - Spacing[axis]);
    }

    protected override void Arrange(List<RectTransform> children, int axis)
    {
        int length = LineLength;
        float start = (InnerSize[axis] - ContentSize(children, axis)) * Align.Fraction()[axis];
        for (int i = 0; i < children.Count; i++)
        {
            Place(children[i], axis, start + (axis == LineAxis ? i % length : i / length) * (Cell[axis] + Spacing[axis]), Cell[axis]);
        }
    }
}
