namespace Vexmoor.Simulation;

/// <summary>A clip that listens to the unit of one entity while it runs, and does nothing when there is no unit.</summary>
public abstract class UnitClip<TMeta> : EntityClip<TMeta>
    where TMeta : class, new()
{
    protected abstract void Hook(ComUnit unit);

    protected abstract void Unhook(ComUnit unit);

    protected sealed override void Attach(Entity entity)
    {
        if (entity.Unit is { } unit)
        {
            Hook(unit);
        }
    }

    protected sealed override void Detach(Entity entity)
    {
        if (entity.Unit is { } unit)
        {
            Unhook(unit);
        }
    }
}
