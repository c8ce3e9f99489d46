namespace Vexmoor.Simulation;

/// <summary>An action that answers its owner's death, while the buffs are still there.</summary>
public abstract class DeathAction<TMeta> : UnitHookAction<TMeta>
    where TMeta : class, new()
{
    private readonly Action<ComUnit, Entity> _onDeath;

    protected DeathAction() => _onDeath = (unit, _) =>
    {
        if (IsActive)
        {
            OnDeath(unit);
        }
    };

    protected sealed override void Hook(ComUnit unit) => unit.DeathCallback += _onDeath;

    protected sealed override void Unhook(ComUnit unit) => unit.DeathCallback -= _onDeath;

    protected abstract void OnDeath(ComUnit unit);
}
