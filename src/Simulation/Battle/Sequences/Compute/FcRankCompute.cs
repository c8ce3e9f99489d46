namespace Vexmoor.Simulation;

public sealed class FcRankComputeMeta : FunctionClipTickMeta
{
    [NoEffect] public FsParamIndex Index;

    public CurveLine Curve = new();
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
