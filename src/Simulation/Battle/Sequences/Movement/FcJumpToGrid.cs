/*
 * Adds height to the slide that GridMoveClip carries out.
 */
namespace Vexmoor.Simulation;

public sealed class FcJumpToGridMeta : GridMoveMeta;

/// <summary>Makes an entity jump onto a cell.</summary>
[ResMeta(typeof(FcJumpToGridMeta))]
public sealed class FcJumpToGrid : GridMoveClip<FcJumpToGridMeta>
{
    /// <summary>
    /// The stop passes 0 for leftMs, which grounds the entity even when the clip ends early.
    /// </summary>
    protected override void UpdateHeight(ComTransform transform, int leftMs) =>
        transform.HeightPos = leftMs < 1 ? 0 : Leap.NextHeight(transform.HeightPos, leftMs, Area.MsPerFrame);
}
