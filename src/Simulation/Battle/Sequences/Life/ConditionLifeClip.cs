/*
 * Walks a run of target slots on each tick and tries the entries in array order on each living
 * unit there. Subclasses supply the entries, the effect, and whether the first match ends the
 * search.
 */
namespace Vexmoor.Simulation;

/// <summary>A clip that chooses, for each living target, among entries with filters.</summary>
public abstract class ConditionLifeClip<TMeta, TItem> : FunctionClipTick<TMeta>
    where TMeta : LifeClipMeta, new()
    where TItem : ConditionAmountItem
{
    protected abstract TItem[] Items { get; }

    protected abstract bool FirstMatchOnly { get; }

    public sealed override void OnTick()
    {
        Entity source = Param.GetEntity(Meta.Source);
        int count = Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            if (Param.GetEntity(Meta.Target + i)?.Unit is { IsAlive: true } unit)
            {
                ApplyItems(source, unit, i);
            }
        }
    }

    protected abstract void Apply(TItem item, Entity source, ComUnit unit, long amount);

    private void ApplyItems(Entity source, ComUnit unit, int index)
    {
        foreach (TItem item in Items)
        {
            if (!TargetFilter.Check(item.Filter, Area, source, unit.Entity))
            {
                continue;
            }

            // The index matters only if the entry measures the Target slot: with Target at Param1
            // and index 2, the attribute is read from the entity at Param1 + 2.
            long amount = item.GetAmount(Param, Meta.Target, index);
            if (amount > 0)
            {
                Apply(item, source, unit, amount);
            }

            // A passing entry ends the search even if its amount was 0 and nothing was applied.
            if (FirstMatchOnly)
            {
                return;
            }
        }
    }
}
