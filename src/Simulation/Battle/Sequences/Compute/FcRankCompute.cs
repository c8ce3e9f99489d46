namespace Vexmoor.Simulation;

public sealed class FcRankComputeMeta : FunctionClipTickMeta
{
    [NoEffect] public FsParamIndex Index;

    /// <summary>From that share to the number that is stored.</summary>
    public CurveLine Curve = new();

    /// <summary>The number slot that gets it.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Invalid;
}

/// <summary>Stores a curve's value at the gap in rank between the two sides, as a share of the players left.</summary>
[ResMeta(typeof(FcRankComputeMeta))]
public sealed class FcRankCompute : FunctionClipTick<FcRankComputeMeta>
{
    public override void OnTick()
    {
        int players = Area.SurvivalPlayerCount;
        Param.SetLong(Meta.StoreIndex, players == 0 ? 0 : Meta.Curve.Evaluate(FixedMath.FixDiv(FixedMath.Abs(Area.RankDistance), players)));
    }
}
