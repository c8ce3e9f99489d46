/*
 * Tests each unit of the area against a circle around the anchor entity and runs the functions on
 * a match at once, before the next unit is tested. What they do to one unit can therefore change
 * whether a later one is accepted.
 */
namespace Vexmoor.Simulation;

public sealed class FnSearchUnitInCircleMeta : UnitSearchMeta
{
    /// <summary>The circle's radius, in cells.</summary>
    [FixedNumber] public long Distance = FixedMath.One;

    /// <summary>Who is left out.</summary>
    public EntitySelection Ignore;
}

/// <summary>Runs functions on every unit in a circle.</summary>
[ResMeta(typeof(FnSearchUnitInCircleMeta))]
public sealed class FnSearchUnitInCircle : Function<FnSearchUnitInCircleMeta>
{
    protected override bool Exec(FnSearchUnitInCircleMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity anchor = BattleCommon.GetEntity(meta.Ent, executor, target);
        if (anchor == null)
        {
            return false;
        }

        // Read once before the loop, so the circle stays in place when a function moves the
        // anchor.
        Vector2d centre = anchor.Trans.Pos;
        Entity ignored = BattleCommon.GetEntity(meta.Ignore, executor, target);
        long reach = FixedMath.FixSquare(meta.Distance);
        for (int i = 0; i < area.UnitList.Count; i++)
        {
            Entity candidate = area.UnitList[i].Entity;
            // The edge counts as inside. When Ignore selects nobody, ignored is null and excludes
            // no unit.
            if (candidate != ignored && candidate.Trans.Pos.SqrDistance(centre) <= reach && meta.Accepts(area, executor, candidate))
            {
                ExecFunction(meta.Fn, area, executor, candidate);
            }
        }
        // Results of the functions are dropped, so only a missing anchor gives false.
        return true;
    }

    protected override void Warmup(FnSearchUnitInCircleMeta meta, uint skinId) => Warmupper.WarmupFunction(meta.Fn, skinId);
}
