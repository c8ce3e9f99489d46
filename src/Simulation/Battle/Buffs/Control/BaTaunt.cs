/*
 * Points the owner's LockTarget at the main source's unit, at the start and again at each refresh,
 * since the main source can be another by then.
 */
namespace Vexmoor.Simulation;

public sealed class BaTauntMeta;

/// <summary>Forces the owner to attack the buff's main source.</summary>
[ResMeta(typeof(BaTauntMeta))]
public sealed class BaTaunt : BuffAction<BaTauntMeta>
{
    public override BuffActionFlag Flag => BuffActionFlag.Ctrl | BuffActionFlag.MoveLimit;

    public override void OnRefresh() => OnStart();

    protected override void OnStart()
    {
        if (Owner.Unit is { } unit && Buff.MainSource is { } source)
        {
            unit.LockTarget = source.Unit;
        }
    }

    protected override void OnStop()
    {
        // Cleared only if it still points at this source, so that a lock set since by something
        // else stays.
        if (Owner.Unit is { } unit && Buff.MainSource is { } source && unit.LockTarget == source.Unit)
        {
            unit.LockTarget = null;
        }
    }
}
