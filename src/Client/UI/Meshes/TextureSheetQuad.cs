namespace Vexmoor.Client;

/// <summary>A quad that shows one cell of a sheet, chosen by chance. Its material scales the texture by 1 / tiles.</summary>
public sealed class TextureSheetQuad : UnitQuad
{
    public int TileX = 1;
    public int TileY = 1;

    protected override Rect ChooseUv()
    {
        int columns = Math.Max(1, TileX);
        (int row, int column) = Math.DivRem(EngineRandom.Range(0, columns * Math.Max(1, TileY)), columns);
        return new Rect(column, row, 1, 1);
    }
}
