namespace Vexmoor.Simulation;

public sealed class FcFindGridBehindEnemyMeta : FunctionClipTickMeta
{
    /// <summary>Where the line begins.</summary>
    public FsVecParam Pos = FsVecParam.PositionOf(FsParamIndex.Param0);

    /// <summary>Where it leads.</summary>
    public FsDirParam Dir = new() { Type = DirParamType.Select1Select2Offset };

    /// <summary>Its length, in cells.</summary>
    public FsLengthParam Dist = new();

    /// <summary>The slot that gets the cell.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Param2;
}

/// <summary>Stores the first free cell along a line.</summary>
[ResMeta(typeof(FcFindGridBehindEnemyMeta))]
public sealed class FcFindGridBehindEnemy : FunctionClipTick<FcFindGridBehindEnemyMeta>
{
    public override void OnTick() => Param.SetEntity(
        Meta.StoreIndex, GridSearch.FirstFreeAlong(Area, Meta.Pos.GetVec(Param), Meta.Dir.GetDir(Param), Meta.Dist.GetLength(Param)));
}
