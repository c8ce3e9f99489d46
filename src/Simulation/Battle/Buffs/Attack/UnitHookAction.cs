namespace Vexmoor.Simulation;

/// <summary>
/// An action that listens to its owner's unit. A handler can still be called after an earlier handler of the same event has ended
/// the buff, so each begins by testing <see cref="BuffAction.IsActive"/>.
/// </summary>
public abstract class UnitHookAction<TMeta> : BuffAction<TMeta>
    where TMeta : class, new()
{
    private int _usesLeft;

    /// <summary>After how many uses the buff ends; 0 or less means never.</summary>
    protected virtual int UseLimit => 0;

    protected sealed override void OnStart()
    {
        _usesLeft = UseLimit;
        if (Owner.Unit is { } unit)
        {
            Hook(unit);
        }
    }

    protected sealed override void OnStop()
    {
        if (Owner.Unit is { } unit)
        {
            Unhook(unit);
        }
    }

    protected abstract void Hook(ComUnit unit);

    protected abstract void Unhook(ComUnit unit);

    protected void CountUse()
    {
        if (_usesLeft > 0 && --_usesLeft == 0)
        {
            Owner.Buff.RemoveBuff(Buff.ResId);
        }
    }

    protected bool Passes(TargetFilterRes[] filter, Entity executer, Entity target) => TargetFilter.Check(filter, Area, executer, target);

    /// <summary>Whether the attacker has the same root owner as one of the buff's sources.</summary>
    protected bool IsFromSource(Entity attacker)
    {
        Entity root = attacker.GetOwnerEntity();
        for (BuffSourceInfo source = Buff.SourceList; source != null; source = source.Next)
        {
            if (source.Entity.Value.GetOwnerEntity() == root)
            {
                return true;
            }
        }

        return false;
    }
}
