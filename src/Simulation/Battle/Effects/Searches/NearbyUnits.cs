namespace Vexmoor.Simulation;

/// <summary>Choosing at random among the units around a caster.</summary>
internal static class NearbyUnits
{
    /// <summary>A unit exactly on the circle is outside; the caster itself qualifies unless a filter says no.</summary>
    public static bool Qualifies(Entity caster, Entity unit, long radius, bool checkSelection, TargetFilterRes[] filter)
    {
        return unit.Trans.Pos.SqrDistance(caster.Trans.Pos) < FixedMath.FixSquare(radius)
            && !(checkSelection && unit.Abnormity.Check(EntityAbnormityType.ForbidSelection))
            && TargetFilter.Check(filter, caster.BattleArea, caster, unit);
    }

    /// <summary>Fills the first places at random. Each draw is over the whole list: uneven, but alike on all clients.</summary>
    public static void Shuffle(List<Entity> units, int places, FastRandom random)
    {
        for (int i = 0; i < places; i++)
        {
            int other = random.NextInt(units.Count);
            (units[i], units[other]) = (units[other], units[i]);
        }
    }
}
