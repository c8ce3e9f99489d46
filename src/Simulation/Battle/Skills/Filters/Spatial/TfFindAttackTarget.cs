/*
 * Scans the grid cells around one entity for an occupant that another could attack from there, and
 * stops at the first match. The attacker gives only its camp and reach; its own position plays no
 * part.
 */
namespace Vexmoor.Simulation;

public sealed class TfFindAttackTargetMeta
{
    /// <summary>Who would attack.</summary>
    public EntitySelection Ent = EntitySelection.Executer;

    /// <summary>From whose place.</summary>
    public EntitySelection Pos = EntitySelection.Target;
}

/// <summary>From the place of one entity, another would have a foe within its attack distance.</summary>
[ResMeta(typeof(TfFindAttackTargetMeta))]
public sealed class TfFindAttackTarget : TargetFilter<TfFindAttackTargetMeta>
{
    protected override bool Check(TfFindAttackTargetMeta meta, BattleArea area, Entity src, Entity target)
    {
        Entity attacker = BattleCommon.GetEntity(meta.Ent, src, target);
        Entity place = BattleCommon.GetEntity(meta.Pos, src, target);
        if (attacker == null || place == null)
        {
            return false;
        }

        long reach = attacker.Attr.GetAttrValue(AttrType.AttackDistance);
        // A reach below one cell fails at once, even if a foe stands on the centre cell.
        if (reach < FixedMath.One)
        {
            return false;
        }

        int cells = FixedMath.FixToInt(reach);
        IntVec2 centre = place.Trans.GridPos;
        // Clips the square to the area: centre 1, 2 cells and width 10 give x from 0 to 3.
        for (int x = Math.Max(0, centre.x - cells); x < Math.Min(area.AreaWidth, centre.x + cells + 1); x++)
        {
            for (int y = Math.Max(0, centre.y - cells); y < Math.Min(area.AreaHeight, centre.y + cells + 1); y++)
            {
                Entity occupant = area.GridMgr.GetGrid(x, y).OccupyEntity;
                // The square is only a rough bound; the grid distance decides about its corners.
                if (occupant != null && occupant.CampId != attacker.CampId
                    && !occupant.Abnormity.Check(EntityAbnormityType.ForbidSelection)
                    && BattleConst.GetGridDist(x - centre.x, y - centre.y) <= reach)
                {
                    return true;
                }
            }
        }
        return false;
    }
}
