namespace Vexmoor.Simulation;

public sealed class FcMoveToGridMeta : GridMoveMeta;

/// <summary>Slides an entity onto a cell.</summary>
[ResMeta(typeof(FcMoveToGridMeta))]
public sealed class FcMoveToGrid : GridMoveClip<FcMoveToGridMeta>;
