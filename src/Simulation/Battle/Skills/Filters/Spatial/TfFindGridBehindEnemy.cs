namespace Vexmoor.Simulation;

public sealed class TfFindGridBehindEnemyMeta;

/// <summary>Behind the target lies a free cell from which the source would still reach it.</summary>
[ResMeta(typeof(TfFindGridBehindEnemyMeta))]
public sealed class TfFindGridBehindEnemy : TargetFilter<TfFindGridBehindEnemyMeta>
{
    protected override bool Check(TfFindGridBehindEnemyMeta meta, BattleArea area, Entity src, Entity target)
    {
        if (src == null || target == null)
        {
            return false;
        }

        long reach = src.Attr.GetAttrValue(AttrType.AttackDistance);
        return GridSearch.FirstFreeAlong(area, target.Trans.Pos, target.Trans.Pos - src.Trans.Pos, reach) != null;
    }
}
