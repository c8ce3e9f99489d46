namespace Vexmoor.Simulation;

public abstract class GridDistanceMeta : FunctionClipTickMeta
{
    /// <summary>The point.</summary>
    public FsVecParam Pos = FsVecParam.PositionOf(FsParamIndex.Param0);

    /// <summary>The slot of the entity from which the filters look.</summary>
    public FsParamIndex Src;

    /// <summary>What a cell must pass.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>The slot that gets the cell.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Param1;
}

/// <summary>A clip that stores the cell, free or not, at the best distance from a point; of equals the first in row order.</summary>
public abstract class GridDistanceClip<TMeta> : FunctionClipTick<TMeta>
    where TMeta : GridDistanceMeta, new()
{
    protected abstract bool WantsFarthest { get; }

    public sealed override void OnTick()
    {
        var origin = Meta.Pos.GetVec(Param).ToIntVec2();
        Entity executer = Param.GetEntity(Meta.Src);
        Entity choice = null;
        long best = WantsFarthest ? 0 : long.MaxValue;
        foreach (ComGrid cell in Area.GridMgr.Grids)
        {
            long distance = BattleConst.GetGridDist(cell.X - origin.x, cell.Y - origin.y);
            if ((WantsFarthest ? distance > best : distance < best) && TargetFilter.Check(Meta.Filter, Area, executer, cell.Entity))
            {
                (choice, best) = (cell.Entity, distance);
            }
        }

        Param.SetEntity(Meta.StoreIndex, choice);
    }
}
