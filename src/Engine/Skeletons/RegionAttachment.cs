/*
 * Draws a picture as two clockwise triangles over four corners, ordered lower left, lower right,
 * upper left, upper right.
 */
namespace Vexmoor.Engine;

/// <summary>A rigid picture.</summary>
public sealed class RegionAttachment : SlotAttachment
{
    public Vector2 Scale = Vector2.One;

    public override ReadOnlySpan<int> Indices => [0, 2, 1, 2, 3, 1];

    protected override Vector2[] Shares => [new(0, 0), new(1, 0), new(0, 1), new(1, 1)];

    /// <summary>
    /// Scales about the centre, so the picture's middle stays put before Offset is added.
    /// </summary>
    public override void Show(AtlasRegion region, Rect place) =>
        base.Show(region, new Rect(place.Center - place.Size * Scale / 2, place.Size * Scale));

    private protected override void Load(SkeletonData data, IAttachmentLoader loader) => loader.LoadRegion(this);
}
