/*
 * Turns a ratio into a row of quads, one for each full slot of the bar. SetTileCnt and SetRatio
 * store their value and raise WantRebuild when the slot count or the number of marks changes.
 * BuildShape then adds the quads and notes their number in _builtTiles, which SetRatio compares
 * with.
 */
namespace Vexmoor.Client;

/// <summary>Equal marks along a bar, one at the end of each slot, as far as the ratio reaches.</summary>
public sealed class TiledSprite : TintedSpriteMesh
{
    /// <summary>In pixels.</summary>
    public float TileWidth = 10;

    /// <summary>The slots across the whole bar.</summary>
    public float TileCount = 5;

    public float Ratio = 1;

    private int _builtTiles;

    protected override Bounds? FixedBounds => new Bounds(Vector3.Zero, SizeInUnits.WithZ(0));

    /// <summary>
    /// The cast drops the fraction: 5 slots at a ratio of 0.5 give 2 marks.
    /// </summary>
    private int Tiles => Math.Max(0, (int)(TileCount * Ratio));

    public void SetTileCnt(float count)
    {
        if (count != TileCount)
        {
            TileCount = count;
            WantRebuild = true;
        }
    }

    public void SetRatio(float ratio)
    {
        Ratio = ratio;
        if (Tiles != _builtTiles)
        {
            WantRebuild = true;
        }
    }

    protected override void BuildShape()
    {
        _builtTiles = Tiles;
        var tile = new Vector2(TileWidth / PixPerUnit, SizeInUnits.Y);
        for (int i = 0; i < _builtTiles; i++)
        {
            // The first of 5 slots on a bar 10 units wide gives 10 * (0.2 - 0.5) = -3.
            var middle = new Vector2(SizeInUnits.X * ((i + 1) / TileCount - 0.5f), 0);
            int first = Vertices.Count;
            for (int corner = 0; corner < 4; corner++)
            {
                var share = new Vector2(corner / 2, corner % 2);
                AddVertex(middle + (share - new Vector2(0.5f)) * tile, UvAt(share), Color);
            }
            AddIndices(first, first + 1, first + 2, first + 2, first + 1, first + 3);
        }
    }
}
