namespace Vexmoor.Simulation;

/// <summary>A clip that looks for the nearest unit within a radius, edge included; of equals the first in the area's list.</summary>
public abstract class NearestUnitClip<TMeta> : FunctionClipTick<TMeta>
    where TMeta : EntitySearchMeta, new()
{
    protected Entity? FindNearest(Vector2d pos)
    {
        Entity nearest = null;
        long bound = FixedMath.FixSquare(Meta.Radius.GetLength(Param)) + 1;
        for (int i = 0; i < Area.UnitList.Count; i++)
        {
            Entity entity = Area.UnitList[i].Entity;
            long distance = entity.Trans.Pos.SqrDistance(pos);
            if (distance < bound && !IsExcluded(entity) && Meta.Accepts(this, entity))
            {
                (nearest, bound) = (entity, distance);
            }
        }

        return nearest;
    }

    protected virtual bool IsExcluded(Entity entity) => false;
}
