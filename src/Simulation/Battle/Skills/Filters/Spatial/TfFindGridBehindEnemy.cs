namespace Vexmoor.Simulation;

public sealed class TfFindGridBehindEnemyMeta;

/// <summary>Behind the target lies a free cell from which the source would still reach it.</summary>
[ResMeta(typeof(TfFindGridBehindEnemyMeta))]
public sealed class TfFindGridBehindEnemy : TargetFilter<TfFindGridBehindEnemyMeta>
{
    protected override bool Check(TfFindGridBehindEnemyMeta meta, BattleArea area, Entity src, Entity target)
    {
        if (src == null || target == null)
            return false;

        long reach = src.Attr.GetAttrValue(AttrType.AttackDistance);
        Vector2d start = target.Trans.Pos;
        IntVec2 origin = target.Trans.GridPos;
        Rasterizer walk = Rasterizer.Alloc(start, start + (start - src.Trans.Pos).GetNormalizeTo(reach), FixedMath.One);
        bool found = false;
        while (!found && walk.GetNext(out int x, out int y) && area.GridMgr.GetGrid(x, y) is { } cell)
            found = cell.OccupyEntity == null && BattleConst.GetGridDist(origin.x - x, origin.y - y) <= reach;
        walk.Recycle();
        return found;
    }
}
