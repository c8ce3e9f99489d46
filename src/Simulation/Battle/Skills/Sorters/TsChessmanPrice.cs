namespace Vexmoor.Simulation;

/// <summary>What the target sells for; 0 for anything but a piece.</summary>
public sealed class TsChessmanPrice : TargetSorter
{
    public override long GetSortKey(TargetSorterRes res, Entity src, Entity target)
    {
        return target.Unit is ComChessmanUnit piece ? FixedMath.IntToFix(piece.ChessmanMeta.SelfPrice) : 0;
    }
}
